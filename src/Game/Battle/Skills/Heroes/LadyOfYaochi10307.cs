namespace Quillmark;

/// <summary>The Lady of Yaochi, slot 1: gives the allies present at the start more hit points, and regularly heals all.</summary>
public sealed class UnitSkill103071 : UnitSkill
{
    Countdown harvest;
    bool hasGiven;

    public override void InitOK()
    {
        harvest.Set(Sec(2));
        On(Ev.TimeUpdate, () =>
        {
            if (!hasGiven)
            {
                hasGiven = true;
                foreach (var ally in Allies)
                    Give(ally, Buff(1030711).Worth(master.MagicPower * Pct(1)));
            }
            if (harvest.Ends())
                Feed();
        });
    }

    void Feed()
    {
        harvest.Set(Sec(2));
        foreach (var ally in Allies)
        {
            Heal(ally, master.MagicPower * Pct(3));
            Show("Hero_TheHolyVirginOfTheYaoChi_Skill00", ally);
        }
    }
}

/// <summary>Slot 2: allies nearby get more attack and more of her heals. Enemies lose attack, and most can't be revived.</summary>
public sealed class SkillEffect103072 : SkillEffect
{
    protected override Targets Struck => Everyone.InCircle(master.position, 20f);

    const int Blessing = 1030721, BossCurse = 1030722;

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_TheHolyVirginOfTheYaoChi_Skill01", master.position, master.transform.rotation);
        yield return At(2.5f);

        Commit();
        var worth = master.MagicPower * Pct(0);
        foreach (var unit in Struck)
            Give(unit, unit.camp == master.camp ? Bless(worth) : Curse(unit, worth));
        yield return At(3f);
    }

    SingleBuff Bless(double worth) => Buff(Blessing).For(Sec(1)).Worth(worth).With(Ev.GetRecover, heal =>
    {
        if (heal.source == master)
            heal.ATk *= 1 + Pct(2);
    });

    SingleBuff Curse(BattleUnit unit, double worth)
    {
        var curse = Buff(Blessing).For(Sec(1)).Worth(-worth);
        if (!unit.isBoss)
            return curse.With(Ev.CantReborn, static _ => true).With(Ev.CantTriggerDead, static _ => true);
        Give(unit, Buff(BossCurse).For(Sec(1)).Worth(worth));
        return curse;
    }
}

/// <summary>Slot 3: until it dies, a leopard takes her place, leaps at the weakest enemy and hits all around its targets.</summary>
public sealed class SkillEffect103073 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_TheHolyVirginOfTheYaoChi_Skill02_1", master.position, master.transform.rotation);
        yield return At(0.66f);
        // A unit that is off the field can't die any more.
        if (master.deathTrigger)
            yield break;

        Commit();
        master.Disappear();
        var shadow = Call();
        // At the moment of its death, since a side without any unit on the field loses.
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (dead == shadow)
                master.ComeBack();
        });
        for (int leap = After(0.4f), end = After(Sec(0)); shadow is { IsDead: false };)
        {
            yield return NextTick;
            if (age >= end)
                Kill(shadow, evenSteady: true);
            else if (age == leap)
                Leap(shadow);
        }
        master.ComeBack();
        master.GetUnitSkill(id)?.ResetCD();
    }

    BattleUnit? Call()
    {
        var (place, facing) = master.onWall
            ? (Post.transform.TransformPoint(0f, 0f, 5f), Space.LookRotation(Onward)) : (master.position, master.transform.rotation);
        var data = Likeness(master, "Hero_Leopard");
        (data.attacktype, data.attackRange) = (AttackType.Melee, 3f);
        var shadow = Battle.CreateOneUnit(master.camp, place, facing, data, true, null, true);
        if (shadow != null)
            Give(shadow, Buff(1030731).Worth(Pct(1), Pct(2)).With(Ev.Attack, (_, target) => Claw(target)));
        return shadow;
    }

    void Leap(BattleUnit shadow)
    {
        if (Enemies.Weakest(byShare: true) is { } prey)
        {
            var back = Space.Normalize((shadow.position - prey.position) with { Y = 0f });
            shadow.transform.position = prey.position + back * 5f;
            shadow.transform.forward = -back;
            shadow.targetUnit = prey;
        }
        shadow.ChangeCurrentState(UnitState.Idle, -1, false);
    }

    void Claw(BattleUnit target)
    {
        foreach (var unit in target.Friends.InCircle(target.position, 5f))
            Strike(unit, Pct(3));
        Show("Hero_TheHolyVirginOfTheYaoChi_Skill02_2", target.position, master.transform.rotation)
            .Over(Enemies.InCircle(target.position, 5f).Area);
    }
}
