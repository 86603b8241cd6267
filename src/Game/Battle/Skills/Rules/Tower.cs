namespace Quillmark;

// Rules of the tower, carried as a skill by one of its units. Whoever carries them, they concern the player's side, unless it is said.

public abstract class TowerRule : DayRule
{
    protected override IEnumerable<BattleUnit> Touched => new Targets(Battle.myCamp, master).WithComing.ToList();

    protected void ShowInTheMiddle(string particle, float seconds) => Show(particle, Battle.centerPosition, seconds: seconds);
}

/// <summary>A buff of one value.</summary>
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

/// <summary>A buff of two values.</summary>
public abstract class TowerPair : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(2)).Worth(Pct(0), Pct(1)));
}
public sealed class SkillEffect30006 : TowerPair;
public sealed class SkillEffect30007 : TowerPair;
public sealed class SkillEffect30008 : TowerPair;
public sealed class SkillEffect30009 : TowerPair;
public sealed class SkillEffect30010 : TowerPair;

/// <summary>Stronger in every respect.</summary>
public abstract class TowerStrength : TowerRule
{
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(1), Pct(0));
}
public sealed class SkillEffect30005 : TowerStrength;
public sealed class SkillEffect30303 : TowerStrength;

/// <summary>Stronger in every respect, but what they heal comes to nothing.</summary>
public sealed class SkillEffect30301 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit,
        Buff(Int(1)).Worth(unit.baseHP * Pct(0), Pct(0), Pct(0), Pct(0)).With(Ev.CauseRecover, static (heal, _) => heal.ATk = 0));
}

/// <summary>Weaker in every respect.</summary>
public sealed class SkillEffect30302 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(2), -Pct(1));
}

/// <summary>One element is stronger, on both sides.</summary>
public sealed class SkillEffect30111 : TowerRule
{
    protected override IEnumerable<BattleUnit> Touched => All.ToList().Where(unit => unit.property == Int(2));
    protected override void Touch(BattleUnit unit) => Scale(unit, Int(1), Pct(0));
}

/// <summary>A buff for a while.</summary>
public sealed class SkillEffect30015 : TowerRule
{
    protected override void Touch(BattleUnit unit) => Force(unit, Buff(Int(1)).For(Sec(0)));
}

/// <summary>All have the same element.</summary>
public sealed class SkillEffect30104 : TowerRule
{
    protected override void Touch(BattleUnit unit) => unit.property = Int(1);
}

/// <summary>A leader begins with a wound.</summary>
public sealed class SkillEffect30016 : TowerRule
{
    protected override void Rule()
    {
        if (!BattleScripts.IsGodTowerBossLeader || Battle.boss is not { } boss)
            return;
        Show("GodtowerSkill_016", boss, SocketName.Mid);
        Strike(boss, 0, plus: boss.MaxHP * Pct(0), DamageType.Real);
    }
}

/// <summary>Who isn't a leader falls after a moment.</summary>
public sealed class SkillEffect30109 : TowerRule
{
    /// <summary>The ground glows already when the skill is made ready.</summary>
    public override void InitOK() => ShowInTheMiddle("GodtowerSkill_109", 3f);

    protected override void Rule()
    {
        if (!BattleScripts.IsGodTowerBossLeader)
            In(2f, () => Battle.boss?.KillDirectly(master, false, true, true));
    }
}

/// <summary>A hero who stayed at home comes to the carrier's side.</summary>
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

/// <summary>Somebody who was beaten on a lower floor fights for the player.</summary>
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
        Battle.CreateOneUnit(Battle.myCamp, Battle.centerPosition - onward * 25f, Space.LookRotation(onward), data, true, null, false);
    }
}

/// <summary>All but the five strongest in magic are stronger.</summary>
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

/// <summary>Whom they kill can't be called back.</summary>
public sealed class SkillEffect30020 : TowerRule
{
    protected override void Touch(BattleUnit unit) => unit.events.On(Ev.AfterCauseDamage, static (_, victim, _) =>
    {
        if (victim.Unit is { deathTrigger: true } dead && dead.camp != Battle.myCamp)
            Doom(dead);
    });
}

/// <summary>Nothing holds them up.</summary>
public sealed class SkillEffect30103 : TowerRule
{
    protected override void Touch(BattleUnit unit)
    {
        unit.events.On(Ev.BKB, static _ => true);
        Show("GodtowerSkill_103_FX-Chest", unit, SocketName.Chest, Endless);
    }
}

/// <summary>Waits for something to happen to certain units, and ends with it.</summary>
public abstract class TowerWatch : TowerRule
{
    public override void StartUp()
    {
        Commit();
        Rule();
    }
}

/// <summary>The last hero whom a hit kills fights on for a while as a ghost.</summary>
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

/// <summary>
/// Two dragons. One heals all heroes when the first of them is badly wounded; the other burns all enemies when one of them is.
/// </summary>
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
