namespace Quillmark;

/// <summary>Sirelle, slot 1: gets a tail by each kill and each hit on her, up to nine. She stuns each new attacker once.</summary>
public sealed class UnitSkill103131 : UnitSkill
{
    readonly HashSet<BattleUnit> awed = [];
    int tailCount;

    public int TailCount
    {
        get => tailCount;
        set => tailCount = Math.Min(value, 9);
    }

    public override void InitOK()
    {
        On(Ev.Kill, (_, _) => TailCount++);
        On(Ev.AfterSufferDamage, (hit, _, suffered) =>
        {
            if (suffered <= 0)
                return;
            TailCount++;
            if (awed.Add(hit.source))
                Force(hit.source, Stun(Sec(0)));
        });
    }
}

/// <summary>A kill during one of Sirelle's casts resets the cooldown of slot 2.</summary>
public abstract class SirelleCast : SkillEffect
{
    protected void WatchKills() => On(Ev.Kill, (_, _) => master.ReduceSkillCD(103132, true, 1f));
}

/// <summary>Slot 2: a narrow fire ahead.</summary>
public sealed class SkillEffect103132 : SirelleCast
{
    protected override Targets Struck => Enemies.InStrip(halfWidth: 3f, length: 50f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        WatchKills();
        Play(1);
        ShowHit("Hero_Sirelle_Skill01", master.position, Space.LookRotation(master.transform.forward));
        yield return At(1f);
        Commit();
        foreach (var enemy in Struck)
            Strike(enemy, Pct(0));
    }
}

/// <summary>Slot 3: hits all enemies by the number of her tails, which are spent.</summary>
public sealed class SkillEffect103133 : SirelleCast
{
    public override bool CanUse() => Sibling<UnitSkill103131>() is { TailCount: > 0 } && Enemies.OffWall.Any();

    protected override Steps Act()
    {
        WatchKills();
        Play(2);
        yield return At(1.8f);
        Show("Hero_Sirelle_Skill02", Battle.centerPosition).Over(Enemies.Area);
        if (Sibling<UnitSkill103131>() is not { } tails)
            yield break;
        foreach (var enemy in Enemies.OffWall)
            Strike(enemy, Pct(0) * tails.TailCount);
        tails.TailCount = 0;
    }
}
