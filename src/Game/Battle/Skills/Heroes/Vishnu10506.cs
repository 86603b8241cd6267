namespace Quillmark;

/// <summary>Vishnu, slot 1: takes a share of the damage of allies on the ground. His first death revives the fallen ones.</summary>
public sealed class UnitSkill105061 : UnitSkill
{
    public const int Patience = 1050621;

    Interval look = new(0.1f, carry: true);
    bool hasGiven;

    /// <summary>Additional share of the damage, from slot 3.</summary>
    public double ExtraPct;

    public override void InitOK()
    {
        var care = new Aura(() => Allies.WithComing.OffWall.Except(master)).Gives(Ev.SufferDamageNum, Bear);
        On(Ev.Dead, GiveLife);
        On(Ev.TimeUpdate, () =>
        {
            if (look.Strikes())
                care.Refresh();
        });
        AtEnd(care.Dispose);
    }

    double Bear(DamagePackage hit, DefensePackage guard, double amount)
    {
        if (amount <= 1)
            return 0;
        var share = (Pct(0) + ExtraPct) * amount;
        var patience = (master.GetBuffById(Patience)?.layer ?? 0) * 0.05;
        var borne = new DamagePackage(hit.source, 0, share * (1 - patience), damageTag) { damageType = DamageType.Real };
        BattleCore.HandlePackage(master, borne);
        return share;
    }

    void GiveLife()
    {
        if (hasGiven)
            return;
        hasGiven = true;
        foreach (var fallen in Battle.GetAllDeadUnitsByCamp(master.camp))
            Battle.RebornTheUnit(fallen, master, false, master.MaxHP * Pct(1) + master.MagicPower * Pct(2));
    }
}

/// <summary>Slot 2: heals Vishnu and adds patience, which reduces the damage he takes. With all layers he is stronger.</summary>
public sealed class SkillEffect105062 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Vishnu_Skill01", master);
        yield return At(0.6f);

        Commit();
        Heal(master, master.MaxHP * Pct(0) + master.MagicPower * Pct(1));
        var patience = Buff(UnitSkill105061.Patience);
        Give(master, patience.With(Ev.SufferDamagePct, (_, _) => Pct(2) * patience.layer));
        if (master.GetBuffById(UnitSkill105061.Patience) is { } all && all.layer == all.maxLayer)
            Give(master, Buff(1050622).Worth(Pct(3), Pct(3), Pct(3), master.baseHP * Pct(3)));
        yield return At(1f);
    }
}

/// <summary>Slot 3, passive part: the skill is ready from the start.</summary>
public sealed class UnitSkill105063 : UnitSkill
{
    public override void InitOK() => ReduceCD(true, 1f);
}

/// <summary>Slot 3: Vishnu takes more damage for allies, each hit on him deals less, and his side gets no negative buffs.</summary>
public sealed class SkillEffect105063 : SkillEffect
{
    /// <summary>Holds the cooldown at its start until the effect has ended.</summary>
    public override void update()
    {
        master.GetUnitSkill(id)?.ResetCD();
        base.update();
    }

    protected override Steps Act()
    {
        Play(2, "Hero_Vishnu_Skill02", release: 2.1f);
        actionParticles.Add(Show("Hero_Vishnu_Skill02(Bip001 Prop2)", master, "Bip001 Prop2"));
        yield return At(1.5f);

        Commit();
        var care = Sibling<UnitSkill105061>();
        if (care != null)
            care.ExtraPct += Pct(1);
        On(Ev.SufferDamageNum, (_, _, _) => master.MaxHP * Pct(2));
        foreach (var ally in Allies.WithComing)
        {
            On(ally.events, Ev.ImmueBuff, static _ => BuffTag.Negative);
            Show("Hero_Vishnu_Skill02_1", ally, seconds: Sec(0));
        }
        yield return Then(Sec(0));
        if (care != null)
            care.ExtraPct -= Pct(1);
    }
}
