namespace Quillmark;

// Skills of the giant octopus.

/// <summary>Each cast brings the tide and the caster farther up the field. The fourth kills all enemies, the fifth the wall, too.</summary>
public sealed class SkillEffect2022 : SkillEffect
{
    const int LastStage = 4;
    const float Crest = 5f, Speed = 29.166666f;

    static readonly (float From, float To)[] ways = [(-54f, -19f), (-43f, -8f), (-32f, 3f), (-21f, 14f), (-9f, 26f)];

    int stage;

    /// <summary>The water of the previous cast, and how far it came.</summary>
    (Particle Water, float End)? ebb;

    public void SetConjureIndex(int index) => stage = Math.Min(index, LastStage);

    protected override Steps Act()
    {
        Play(3);
        FaceAhead();
        var (from, to) = ways[stage];
        var water = Show($"BOSS_GiantOctopus_dengcheng_{stage}", Vector3.Zero, seconds: Endless);
        hitParticles.Add(water);
        // After the caster's death no later cast would delete the water.
        master.events.On(Ev.Dead, water.Delete);
        Over(Enemies.InMarker(MarkerType.Direction, new Vector3(to, 0f, 0f), 13.4f, to + Crest - from, new Vector3(from, 0f, 0f)), Endless);
        Commit();
        if (master.GetSkillEffect(id) is SkillEffect2022 next)
        {
            next.SetConjureIndex(stage + 1);
            next.ebb = (water, to);
        }
        var struck = new HashSet<BattleUnit>();
        for (var x = from; ; x += Speed * BattleConst.deltaTime2)
        {
            yield return NextTick;
            foreach (var enemy in Enemies)
                if (enemy.position.X <= x + Crest && struck.Add(enemy))
                {
                    Strike(enemy, Pct(0));
                    Push(enemy, Onward, x + Crest - enemy.position.X, 0.6f);
                }
            master.transform.position.X = Math.Max(master.position.X, x - Crest);
            if (x >= ebb?.End)
                ebb.Value.Water.Delete();
            if (x >= to)
                break;
        }
        if (stage < 3)
            yield break;
        foreach (var enemy in Enemies.OffWall)
            Kill(enemy, evenSteady: true);
        if (stage == LastStage && Battle.GetWall(master.enemyCamp) is { } wall)
            Kill(wall, evenSteady: true);
    }
}

/// <summary>A cloud of ink in front of the wall: enemies in it often miss.</summary>
public sealed class SkillEffect2024 : SkillEffect
{
    BattleUnit? target;

    public override bool CanUse() => IsAttacking && (target = Battle.GetWall(master.enemyCamp) ?? Enemies.First()) != null;

    protected override Steps Act()
    {
        Play(1, "BOSS_GiantOctopus_Skill01_1", release: 1f);
        FaceAhead();
        yield return At(0.4f);
        Commit();
        if (target == null)
            yield break;
        var hasLanded = false;
        var ink = Show("BOSS_GiantOctopus_Skill01_2", master.position, master.transform.rotation, Endless);
        new Projectile(ink.gameObject).Init(target.transform.TransformPoint(new Vector3(0f, 2f, 0f)), 30f, false, () =>
        {
            hasLanded = true;
            ink.Delete();
        });
        while (!hasLanded)
            yield return NextTick;

        Targets Inside() => Enemies.InMarker(MarkerType.WallForward, master.position, 16f, 100f);
        using var cloud = Show("BOSS_GiantOctopus_Skill01_3", new Vector3(0f, 0.1f, 0f), seconds: Endless).Over(Inside().Area, Endless);
        using var blind = new Aura(Inside).Gives(Ev.BeforeCauseDamage, (_, guard) =>
        {
            if (Chance(Pct(0)))
                guard.dodgeExtraRate = 999;
        });
        for (var end = Then(Sec(1)); age < end;)
        {
            blind.Refresh();
            yield return Math.Min(After(0.1f), end);
        }
    }
}
