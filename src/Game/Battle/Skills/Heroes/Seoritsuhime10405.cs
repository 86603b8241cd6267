namespace Quillmark;

/// <summary>Seoritsuhime, slot 1: each critical hit by her, on her or on the wall on which she stands shortens all her cooldowns.</summary>
public sealed class UnitSkill104051 : UnitSkill
{
    // Whether she stands on the wall is only certain after this moment.
    public override void InitOK() => In(0.01f, () =>
    {
        On(Ev.WhenCritical, (_, _) => Hasten());
        On(Post.events, Ev.WhenBeCritical, (_, _) => Hasten());
    });

    void Hasten() => master.ReduceSkillCD(-1, false, Sec(1));
}

/// <summary>Seoritsuhime's casts do more the fewer hit points she, or the wall on which she stands, has left.</summary>
public abstract class SeoritsuhimeCast : SkillEffect
{
    /// <summary>From 0 with most hit points left to 3 with hardly any.</summary>
    protected int Tide => Post.HPPct switch { < 0.1 => 3, < 0.4 => 2, < 0.7 => 1, _ => 0 };
}

/// <summary>Slot 2: hits the enemies around her; by Tide it also removes buffs, adds damage over time, or stuns.</summary>
public sealed class SkillEffect104052 : SeoritsuhimeCast
{
    Vector3 place;
    int tide;

    protected override Targets Struck => Enemies.InCircle(place, 10f);

    public override bool CanUse()
    {
        (place, tide) = (Post.position, Tide);
        return Struck.Any();
    }

    protected override Steps Act()
    {
        Play(1);
        Blend(1, tide switch { 3 => 1f, 2 => 0.5f, _ => 0f });
        ShowHit($"Hero_SetoZindziFabric_Skill01_{Math.Max(1, tide)}", place);
        yield return At(0.8f);

        Commit();
        var curse = master.MagicPower * Pct(1);
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(0));
            if (tide == 3)
                Give(enemy, Stun(2f));
            else if (tide == 2)
                Give(enemy, Buff(1040521).For(6f).Worth(curse));
            else if (tide == 1)
                enemy.DispelAllBuffs(BuffTag.Positive);
        }
        yield return At(1.33f);
    }
}

/// <summary>Slot 3: a flood over the whole field.</summary>
public sealed class SkillEffect104053 : SeoritsuhimeCast
{
    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        Play(2);
        var factor = Pct(0) + (Tide is > 0 and var tide ? Pct(tide) : 0);
        ShowHit("Hero_SetoZindziFabric_Skill02", master.position);
        Over(Enemies);
        yield return At(0.7f);

        Commit();
        foreach (var enemy in Enemies)
            Strike(enemy, factor);
        yield return At(1.33f);
    }
}
