namespace Quillmark;

/// <summary>
/// Lady Shiji, slot 1: once, at low hit points, she turns to stone: invisible, shielded and healing until she is whole, for ten seconds at
/// most.
/// </summary>
public sealed class UnitSkill103171 : UnitSkill
{
    const int MostHeals = 10;

    Interval breath = new(1f);
    Particle? stone;
    bool isHidden, wasHidden;
    int heals;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, Watch);
        On(Ev.Sneak, () => isHidden);
        On(Ev.Reborn, () =>
        {
            if (isHidden)
                Harden();
        });
    }

    void Watch()
    {
        if (isHidden && (master.HPPct >= 1 || heals >= MostHeals))
        {
            isHidden = false;
            stone?.Delete();
        }
        else if (!isHidden && !wasHidden && master.HPPct < Pct(0))
            Hide();
        if (!isHidden || !breath.Strikes())
            return;
        heals++;
        Heal(master, master.MaxHP * Pct(1));
    }

    void Hide()
    {
        isHidden = wasHidden = true;
        Elude(master);
        Give(master, Buff(86).Worth(master.MaxHP * Pct(0)));
        Harden();
    }

    void Harden() => stone = Show("Hero_ShekJi_beidong", master, seconds: Endless);
}

/// <summary>Slot 2: chains the weakest enemy and drags him closer. Bosses and buildings don't move.</summary>
public sealed class SkillEffect103172 : SkillEffect
{
    const float Speed = 50f;

    BattleUnit? target;

    public override bool CanUse() => !master.onWall && (target = Weakest) != null;

    BattleUnit? Weakest => Enemies.WithWalls.OffWall.Weakest();

    protected override Steps Act()
    {
        Play(1);
        for (var hit = At(0.15f); age < hit;)
        {
            if (target == null || age > 0 && Gap(target) <= 1f)
                yield break;
            yield return NextTick;
        }
        target = Weakest;
        if (target == null)
            yield break;
        Strike(target, Pct(0));
        Give(target, Buff(1031421).For(Sec(1)));
        actionParticles.Add(Show("Hero_ShekJi_Skill01_1", target));
        using var chain = Show("Hero_ShekJi_Skill01", master.position, master.transform.rotation, Endless);
        for (var end = At(1.1f); ;)
        {
            Stretch(chain, master.position, target.position);
            if (target is { isBoss: false, unitType: not UnitType.Building })
                Drag(target);
            if (target.IsDead || Gap(target) <= 1f || age >= end)
                yield break;
            yield return NextTick;
        }
    }

    void Drag(BattleUnit unit)
    {
        var back = -WayTo(unit);
        unit.transform.forward = back;
        unit.transform.position += Space.Normalize(back)
            * Math.Min(Speed * BattleConst.deltaTime2, Space.Length(back) - master.bodyRadius - unit.bodyRadius);
    }
}

/// <summary>Slot 3: a cone of falling stones.</summary>
public sealed class SkillEffect103173() : AimedStrike(slot: 2, hit: 0.7f, end: 1.1f)
{
    protected override Targets Struck => Enemies.OffWall.InSector(20f, angle: 50f);

    protected override void Begin() => ShowHit("Hero_ShekJi_Skill02", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(0) * (1 + Pct(2)));
        Give(enemy, Buff(1031421).For(Sec(1)));
    }
}
