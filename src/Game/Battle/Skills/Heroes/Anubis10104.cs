namespace Quillmark;

/// <summary>Anubis, slot 1: each death gives him a soul, which raises his recovery. He loses them when a boss comes or goes.</summary>
public sealed class UnitSkill101041 : UnitSkill
{
    int soul;

    public int Soul
    {
        get => soul;
        set => soul = Math.Clamp(value, 0, 99);
    }

    public override void InitOK()
    {
        On(Battle.events, Ev.EnterBossBattle, () => Soul = 0);
        On(Battle.events, Ev.LeaveBossBattle, () => Soul = 0);
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (dead != master)
                Soul++;
        });
        On(Ev.RecoveryNum, _ => master.MagicPower * Pct(1) * Soul);
    }
}

/// <summary>Slot 2: gets a soul and hits the target. The more souls he has, the more often that hit is critical.</summary>
public sealed class SkillEffect101042 : SkillEffect
{
    public override bool CanUse() => master.targetUnit is { IsDead: false } foe && Gap(foe) <= 3f;

    protected override Steps Act()
    {
        Play(1, "Anubis_Skill01");
        ShowCast("Anubis_Skill01_wuqi", SocketName.Weapon);
        yield return At(1f);

        Commit();
        var souls = Sibling<UnitSkill101041>();
        if (souls != null)
            souls.Soul++;
        if (master.targetUnit is { } foe)
            Strike(foe, Pct(1), master.ATK * Pct(0), DamageType.Physics, keen: Pct(2) * (souls?.Soul ?? 0));
        yield return At(1.1f);
    }
}

/// <summary>Slot 3: revives a fallen ally as a ghost, with more hit points the more souls Anubis has.</summary>
public sealed class SkillEffect101043 : SkillEffect
{
    public override bool CanUse() => Fallen != null;

    protected override Steps Act()
    {
        Play(2);
        var fallen = Fallen;
        if (fallen != null)
            ShowHit("Anubis_Skill02", fallen.position);
        ShowCast("Anubis_Skill02_1");
        ShowCast("Anubis_Skill02_wuqi", SocketName.Weapon);
        yield return At(0.6f);

        Commit();
        if (fallen != null && Sibling<UnitSkill101041>() is { } souls)
        {
            Battle.RebornTheUnit(fallen, master, false, Math.Max(1, master.MagicPower * Pct(0) * souls.Soul));
            fallen.EnterGhostState(Sec(2));
        }
        yield return At(1.3f);
    }
}
