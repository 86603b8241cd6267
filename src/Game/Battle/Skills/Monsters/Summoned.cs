namespace Quillmark;

// Casts that strengthen the caster or his side.

public sealed class SkillEffect8 : SkillEffect
{
    public override void StartUp()
    {
        Give(master, Buff(1001).Worth(Pct(0), Pct(1), Pct(2)));
        RemoveSelf();
    }
}

/// <summary>Replaces the caster by his grown-up form, which keeps his drops.</summary>
public abstract class GrowUp : SkillEffect
{
    public override void StartUp()
    {
        if (ReplaceSelf(Int(0), Arrival.Silent, master.transform.rotation) is { } grown)
            Show("xiaoguai_shujingling_chengzhang", grown);
        RemoveSelf();
    }
}
public sealed class SkillEffect12 : GrowUp;
public sealed class SkillEffect34 : GrowUp;
public sealed class SkillEffect35 : GrowUp;

/// <summary>Adds layers to UnitSkill14 of all allies.</summary>
public sealed class SkillEffect15() : StrikeCast(slot: 1, hit: 0.5f, end: 0.86f)
{
    protected override Targets Struck => Allies;
    protected override float Warning => 0f;

    protected override void Land() { }
    protected override void Hit(BattleUnit ally) => ally.GetUnitSkill<UnitSkill14>()?.TriggerEffect(Int(0));
}

/// <summary>Raises the attack of nearby allies for good.</summary>
public sealed class SkillEffect36() : StrikeCast(slot: 2, hit: 1f, end: 1.4f)
{
    protected override Targets Struck => Allies.Within(5f);

    protected override void Begin() => ShowCast("xiaoguai_LizardmanWarlock_Skill01");
    protected override void Land() { }
    protected override void Hit(BattleUnit ally) => Give(ally, Buff(36).For(Endless).Worth(master.MagicPower * Pct(0), Pct(1)));
}

/// <summary>Gives the caster a shield that doesn't expire.</summary>
public sealed class SkillEffect37 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, "xiaoguai_LizardmanWarlock_Skill01");
        yield return At(0.4f);
        Give(master, Buff(37).For(Endless).Worth(master.MaxHP * Pct(0)));
    }
}

/// <summary>The unicorn removes the negative buffs of allies around it.</summary>
public sealed class SkillEffect41() : StrikeCast(slot: 1, hit: 0.66f, end: 1f)
{
    protected override Targets Struck => Allies.InCircle(master.position, 3f);

    public override bool CanUse()
    {
        foreach (var ally in Struck)
            if (ally.IsTheBuffTypeExist(BuffTag.Negative))
                return true;
        return false;
    }

    protected override void Land()
    {
        Commit();
        Show("xiaoguai_Unicorn_skill01", master);
    }

    protected override void Hit(BattleUnit ally) => ally.DispelAllBuffs(BuffTag.Negative);
}

/// <summary>Taunts all enemies.</summary>
public sealed class SkillEffect87() : StrikeCast(slot: 1, hit: 0.1f, end: 1f)
{
    protected override Targets Struck => Enemies;

    protected override void Begin() => ShowHit("BOSS_Ares_Skill02", master, seconds: 1f);
    protected override void Hit(BattleUnit enemy) => Give(enemy, Buff(Taunted));
}

/// <summary>Raises the attack of the nearest ally.</summary>
public sealed class SkillEffect102 : SkillEffect
{
    BattleUnit? friend;

    public override bool CanUse()
    {
        friend = Allies.OffWall.Nearest(master);
        if (friend != null && Gap(friend) > 20f)
            friend = null;
        return friend != null;
    }

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.28f);
        if (friend is { IsDead: false })
            Give(friend, Buff(102).Worth(master.MagicPower * Pct(0)));
        yield return At(0.53f);
    }
}
