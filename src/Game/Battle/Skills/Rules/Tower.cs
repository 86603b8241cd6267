namespace Quillmark;

// Rules of the tower, each a skill of one of its units. They apply to the player's side, whoever has the skill, unless said otherwise.

public abstract class TowerRule : DayRule
{
    protected override IEnumerable<BattleUnit> Touched => new Targets(Battle.myCamp, master).WithComing.ToList();

    protected void ShowInTheMiddle(string particle, float seconds) => Show(particle, Battle.centerPosition, seconds: seconds);
}

/// <summary>Gives each unit a buff with one value.</summary>
public abstract class TowerBuff(int buffAt = 1) : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(buffAt)).Worth(Pct(0)));
}
public sealed class SkillEffect30001 : TowerBuff;
public sealed class SkillEffect30003 : TowerBuff;
public sealed class SkillEffect30004 : TowerBuff;
public sealed class SkillEffect30011 : TowerBuff;
public sealed class SkillEffect30012 : TowerBuff;
public sealed class SkillEffect30304() : TowerBuff(buffAt: 2);

public sealed class SkillEffect30002 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(1)).Worth(unit.baseHP * Pct(0)));
}

/// <summary>Gives each unit a buff with two values.</summary>
public abstract class TowerPair : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(2)).Worth(Pct(0), Pct(1)));
}
public sealed class SkillEffect30006 : TowerPair;
public sealed class SkillEffect30007 : TowerPair;
public sealed class SkillEffect30008 : TowerPair;
public sealed class SkillEffect30009 : TowerPair;
public sealed class SkillEffect30010 : TowerPair;

/// <summary>Raises hit points, attack, magic power and dexterity.</summary>
public abstract class TowerStrength : TowerRule
{
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(1), Pct(0));
}
public sealed class SkillEffect30005 : TowerStrength;
public sealed class SkillEffect30303 : TowerStrength;

/// <summary>Raises hit points, attack, magic power and dexterity, but the units' heals have no effect.</summary>
public sealed class SkillEffect30301 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit,
        Buff(Int(1)).Worth(unit.baseHP * Pct(0), Pct(0), Pct(0), Pct(0)).With(Ev.CauseRecover, static (heal, _) => heal.ATk = 0));
}

/// <summary>Lowers hit points, attack, magic power and dexterity.</summary>
public sealed class SkillEffect30302 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(2), -Pct(1));
}

/// <summary>Strengthens the units of one element, on both sides.</summary>
public sealed class SkillEffect30111 : TowerRule
{
    protected override IEnumerable<BattleUnit> Touched => All.ToList().Where(unit => unit.property == Int(2));
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(1), Pct(0));
}

/// <summary>Gives each unit a buff for a while.</summary>
public sealed class SkillEffect30015 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(1)).For(Sec(0)));
}

/// <summary>Gives all units the same element.</summary>
public sealed class SkillEffect30104 : TowerRule
{
    protected override void Touch(BattleUnit unit) => unit.property = Int(1);
}

/// <summary>A leader boss starts with fewer hit points.</summary>
public sealed class SkillEffect30016 : TowerRule
{
    protected override void Rule()
    {
        if (!BattleScripts.IsGodTowerBossLeader || Battle.boss is not { } boss)
            return;
        Show("GodtowerSkill_016", boss, SocketName.Mid);
        var hit = HitOf(0, boss.MaxHP * Pct(0));
        // The wound is older than the battle: the records don't count it as a hero's damage.
        (hit.damageType, hit.Doer) = (DamageType.Real, boss);
        BattleCore.HandlePackage(boss, hit);
    }
}

/// <summary>A boss who isn't a leader dies after two seconds.</summary>
public sealed class SkillEffect30109 : TowerRule
{
    /// <summary>Shows the glow of the ground as soon as the skill is prepared.</summary>
    public override void InitOK() => ShowInTheMiddle("GodtowerSkill_109", 3f);

    protected override void Rule()
    {
        if (!BattleScripts.IsGodTowerBossLeader)
            In(2f, () => Battle.boss?.KillDirectly(master, false, true, true));
    }
}

/// <summary>Adds a hero who isn't in the battle to the side of the unit with this skill.</summary>
public sealed class SkillEffect30017 : TowerRule
{
    protected override void Rule()
    {
        if (BattleScripts.StrongestMagicianAtHome is not { } data)
            return;
        data.deathShowGrave = data.deathStay = true;
        ShowInTheMiddle("GodtowerSkill_017", UsualTime);
        if (Battle.CreateOneUnit(master.camp, Battle.centerPosition, Space.LookRotation(Onward), data, false, null, false) is { } hero)
            BattleUIManager.Instance?.ShowSkillNameLabel(name, hero);
    }
}

/// <summary>Adds a monster that was beaten on a lower floor to the player's side.</summary>
public sealed class SkillEffect30022 : TowerRule
{
    protected override void Rule()
    {
        var army = BattleScripts.GodTowerFoughtMonster;
        if (army <= 0 || BattleCore.GetUnitData(army) is not { } data)
            return;
        data.progress = 0;
        Battle.ApplyLVMultiperNoGE(data);
        data.ApplyLVMultiper(Pct(0), Pct(0), Pct(0), Pct(0), Pct(0), Pct(0), Pct(0), Pct(0));
        var onward = BattleCore.GetForwardByCamp(Battle.myCamp);
        var place = Battle.centerPosition - onward * 25f;
        var turncoat = Battle.CreateOneUnit(Battle.myCamp, place, Space.LookRotation(onward), data, true, null, false);
        turncoat?.events.On(Ev.UseSkill, Hush);
    }

    /// <summary>Hides the words of the monster's skill: the only speech bubble is that of the boss whom it fights.</summary>
    static void Hush(SkillEffect cast)
    {
        if (BattleScripts.Word("SkillConfig", cast.skillId) is { Length: > 0 })
            BattleUIManager.Instance?.BossTalk("", 0f);
    }
}

/// <summary>Strengthens all but the player's five strongest magicians.</summary>
public sealed class SkillEffect30023 : TowerRule
{
    protected override void Rule()
    {
        var magicians = BattleScripts.StrongestMagicians(5);
        foreach (var unit in Touched)
            if (!magicians.Contains(unit.armyID))
                Scale(unit, Int(1), Pct(0));
    }
}

/// <summary>Enemies killed by the player's units can't be revived.</summary>
public sealed class SkillEffect30020 : TowerRule
{
    protected override void Touch(BattleUnit unit) => unit.events.On(Ev.AfterCauseDamage, static (_, victim, _) =>
    {
        if (victim.Unit is { deathTrigger: true } dead && dead.camp != Battle.myCamp)
            Doom(dead);
    });
}

/// <summary>The units can't be pushed, nor killed without a hit.</summary>
public sealed class SkillEffect30103 : TowerRule
{
    protected override void Touch(BattleUnit unit)
    {
        unit.events.On(Ev.BKB, static _ => true);
        Show("GodtowerSkill_103_FX-Chest", unit, SocketName.Chest, Endless);
    }
}

/// <summary>A rule that waits for an event on its units, and ends with it.</summary>
public abstract class TowerWatch : TowerRule
{
    public override void StartUp()
    {
        Commit();
        Rule();
    }
}

/// <summary>When a hit kills the last hero, he fights on for a while as a ghost.</summary>
public sealed class SkillEffect30019 : TowerWatch
{
    readonly List<BattleUnit> heroes = [];

    protected override void Touch(BattleUnit unit)
    {
        if (!unit.isHero)
            return;
        heroes.Add(unit);
        On(unit.events, Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (!unit.deathTrigger || heroes.Exists(static hero => !hero.IsDead && !hero.deathTrigger))
                return;
            unit.EnterGhostState(Sec(0));
            RemoveSelf();
        });
    }
}

/// <summary>One dragon heals all heroes once any of them is badly wounded; the other hits all enemies once any of them is.</summary>
public sealed class SkillEffect30201 : TowerWatch
{
    bool IsHealer => Int(5) == 0;

    protected override void Rule()
    {
        foreach (var unit in All)
            if (IsHealer ? unit.camp == Battle.myCamp && unit.isHero : unit.camp == Battle.enemyCamp)
                On(unit.events, Ev.AfterSufferDamage, (_, _, _) =>
                {
                    if (removeTrigger || unit.HPPct > Pct(IsHealer ? 0 : 2))
                        return;
                    RemoveSelf();
                    Awake();
                });
    }

    void Awake()
    {
        ShowInTheMiddle(IsHealer ? "GodtowerSkill_201_S01" : "GodtowerSkill_201_S02", 2f);
        foreach (var unit in All)
            if (IsHealer && unit.camp == Battle.myCamp && unit.isHero)
                Heal(unit, unit.MaxHP * Pct(1));
            else if (!IsHealer && unit.camp == Battle.enemyCamp)
                Strike(unit, 0, plus: (unit.MaxHP - unit.HP) * Pct(3), DamageType.Real);
    }
}
