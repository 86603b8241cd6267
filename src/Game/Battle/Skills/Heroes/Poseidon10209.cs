namespace Quillmark;

/// <summary>Poseidon, slot 1: his waves hit all enemies around him once a second; during slot 3 farther, faster, and slowing.</summary>
public sealed class UnitSkill102091 : UnitSkill
{
    const float Swell = 1.5f;

    bool isStorm;
    float passed, pause = 1f;

    protected override string Sign => "Hero_Poseidon_botaozhihuan_Chest";
    protected override SocketName SignAt => SocketName.Chest;

    public override void InitOK() => On(Ev.TimeUpdate, () =>
    {
        passed += BattleConst.deltaTime2;
        if (passed < pause)
            return;
        passed = 0f;
        foreach (var enemy in Enemies.InCircle(master.position, isStorm ? 15f : 10f))
        {
            Strike(enemy, Pct(0));
            if (isStorm)
                Give(enemy, Buff(1000630));
        }
    });

    public void Skill3Begin(double pct) => Change(true, 1f / ((float)pct + 1f), Swell);

    public void Skill3End() => Change(false, 1f, 1f);

    void Change(bool storm, float seconds, float size)
    {
        (isStorm, pause) = (storm, seconds);
        if (ShownSign is not { deleteTrigger: false })
            return;
        ShownSign.gameObject.Transform.LocalScale = new Vector3(size);
        foreach (var wave in ShownSign.gameObject.GetAllInChildren<ParticleSystem>(includeInactive: true))
            wave.Speed = storm ? 2f : 1f;
    }
}

/// <summary>Slot 2: hits all in reach, pulling distant enemies closer and pushing near ones away, then stuns those near.</summary>
public sealed class SkillEffect102092 : SkillEffect
{
    const float Middle = 10f;

    Targets Near => Enemies.InCircle(master.position, Middle);

    /// <summary>All enemies in reach, also walls and units that are still coming.</summary>
    Targets Reached => Enemies.WithWalls.WithComing.InCircle(master.position, Middle * 2);

    public override bool CanUse() => Reached.Any(IsFar) || Near.Any();

    bool IsFar(BattleUnit enemy) => BattleCore.GetDistanceContainsRadius(enemy, master.position) >= Middle;

    protected override Steps Act()
    {
        Play(1, "Hero_Poseidon_Skill01");
        Over(Reached);
        yield return At(0.8f);

        var near = Near.ToList();
        foreach (var enemy in Reached)
            if (IsFar(enemy))
            {
                Strike(enemy, Pct(0));
                Push(enemy, -WayTo(enemy), 6f, 0.3f);
            }
        foreach (var enemy in near)
        {
            Push(enemy, WayTo(enemy), 6f, 0.3f);
            Strike(enemy, Pct(0));
        }
        yield return At(1.5f);

        foreach (var enemy in Near)
        {
            Strike(enemy, Pct(0));
            Give(enemy, Stun(2f));
        }
    }
}

/// <summary>Slot 3: makes the waves of slot 1 stronger for a while.</summary>
public sealed class SkillEffect102093 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Poseidon_Skill02_Chest", SocketName.Chest, Endless);
        yield return At(0.1f);

        Release();
        var waves = Sibling<UnitSkill102091>();
        waves?.Skill3Begin(Pct(1));
        try
        {
            yield return At(Sec(0));
        }
        finally
        {
            waves?.Skill3End();
        }
    }
}
