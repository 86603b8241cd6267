namespace Quillmark;

using System.Text;

// For developers: F1 logs every unit's numbers and, in development builds, each event of the battle from then on.
public sealed partial class BattleManager
{
    static readonly Dictionary<int, string> fixedNames = new()
    {
        [-1] = "城墙", [-2] = "主角", [-3] = "左精灵", [-4] = "右精灵", [-5] = "敌方城墙", [-6] = "敌方主角", [-7] = "敌方左精灵",
        [-8] = "敌方右精灵", [-9] = "左精灵2", [-10] = "右精灵2", [-11] = "敌方左精灵2", [-12] = "敌方右精灵2",
    };

    /// <summary>Whether events may be logged. Development tools set it, players' builds never do.</summary>
    public static bool IS_EDITOR { get; set; }

    public bool EnableLog => IS_EDITOR && enableLog;

    public static string GetUnitName(BattleUnit unit) => fixedNames.GetValueOrDefault(unit.armyID, unit.unitName);

    public void LogUnitCauseDamage(BattleUnit source, BattleUnit target, double resultValue, double hpShield1, double hpShield2,
        bool causingDeath, DamagePackage damagePackage, DefensePackage defensePackage)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(source)} 对 {TargetName(source, target)} 造成 {resultValue} 伤害, "
                + $"血量 {hpShield1} -> {hpShield2},伤害包信息:\n{Describe(damagePackage)}\n防御包信息:\n{Describe(damagePackage, defensePackage)}");
    }

    public void LogUnitCauseRecover(BattleUnit source, BattleUnit target, RecoverPackage recoverPackage, double resultValue,
        double hpShield1, double hpShield2)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(source)} 对 {TargetName(source, target)} 造成 {resultValue} 治疗, "
                + $"血量 {hpShield1} -> {hpShield2},治疗包信息:\n"
                + $"基础值:{recoverPackage.ATk}, 治疗倍率:{recoverPackage.cureMultiple}, 受疗倍率:{recoverPackage.targetRecoverMultiper}");
    }

    public void LogUnitKill(BattleUnit source, BattleUnit target)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(source)} 击杀了 {TargetName(source, target)}");
    }

    public void LogUnitUseSkill(BattleUnit unit, SkillEffect skillEffect)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(unit)} 释放技能 {skillEffect.name}");
    }

    public void LogUnitReborn(BattleUnit unit, BattleUnit mahdi, double hp)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(unit)} 以 {hp} 血量被 {GetUnitName(mahdi)} 复活");
    }

    public void LogUnitDead(BattleUnit unit) => LogEvent(unit, "阵亡");
    public void LogUnitRemoveDirectly(BattleUnit unit) => LogEvent(unit, "被直接移除");
    public void LogUnitEnterGhostState(BattleUnit unit) => LogEvent(unit, "进入冥界形态");
    public void LogUnitLeaveGhostState(BattleUnit unit) => LogEvent(unit, "离开冥界形态");

    /// <summary>
    /// Logs the numbers of all units: the player's heroes, both commanders with their fairies and walls, then the enemies.
    /// </summary>
    public void LogBattleData()
    {
        var units = new List<BattleUnit>(heros.OfType<BattleUnit>());
        units.AddRange(allUnitList.Where(unit => unit.camp == myCamp && unit.isHero && !units.Contains(unit)).ToList());
        units.AddRange(new[]
        {
            fairyLeft?.theUnit, fairyRight?.theUnit, protagonist?.theUnit, protagonist?.wall, fairyLeft2?.theUnit, fairyRight2?.theUnit,
            fairyLeftE?.theUnit, fairyRightE?.theUnit, protagonistE?.theUnit, protagonistE?.wall,
            fairyLeft2E?.theUnit, fairyRight2E?.theUnit,
        }.OfType<BattleUnit>());
        units.AddRange(GetUnitsByCamp(enemyCamp, true, true, false));
        var text = new StringBuilder("战斗数据统计：\n");
        foreach (var unit in units)
            text.Append(LogOneUnit(unit));
        Log.Error(text.ToString());
    }

    public static string LogOneUnit(BattleUnit unit)
    {
        var record = unit.record;
        return $"单位名称：{GetUnitName(unit)}，伤害输出：{Short(record.causeDamageTotal)}，伤害承受：{Short(record.getDamageTotal)}，"
            + $"治疗输出：{Short(record.causeRecoverTotal)}，治疗承受：{Short(record.getRecoverTotal)}，"
            + $"护盾输出：{Short(record.causeShieldTotal)}，护盾承受：{Short(record.getShieldTotal)}，"
            + $"当前血量：{unit.HP}，最大血量：{unit.MaxHP}，护盾值：{unit.Shield}，攻击：{unit.ATK}，魔力：{unit.MagicPower}，"
            + $"灵巧：{unit.Dexterity}，防御：{unit.DEF}，恢复：{unit.Recovery}，暴击：{unit.Critical}，"
            + $"基础暴击率：{unit.baseCriticalRate}，额外暴击率：{unit.ExtraCriticalRate}，直击：{unit.DirectHit}，"
            + $"基础直击率：{unit.baseDirectHitRate}，额外直击率：{unit.ExtraDirectHitRate}，闪避：0，"
            + $"基础闪避率：{unit.baseDodgeRate}，额外闪避率：{unit.ExtraDodgeRate}，格挡：{unit.Block}，"
            + $"基础格挡率：{unit.baseBlockRate}，额外格挡率：{unit.ExtraBlockRate}，反制：{unit.Counter}，"
            + $"基础反制率：{unit.baseCounterRate}，额外反制率：{unit.ExtraCounterRate}，韧性：{unit.Toughness}，"
            + $"碾压：{unit.RollOver}，破击：{unit.Pierce}，装甲{unit.Armor}，攻击专精：{unit.AttackMastery}，"
            + $"技能专精：{unit.SkillMastery}，意志：{unit.Will}，急速：{unit.VerySpeed}，调息：{unit.CDReduceFinal}，"
            + $"治疗：{unit.Cure}，治疗他人倍率：{unit.CureMultiper}，受治疗倍率：{unit.RecoverMultiper}，"
            + $"攻击前摇：{unit.AttackFrontSwing}，攻击间隔：{unit.AttackTime}，移速：{unit.MoveSpeed}，"
            + $"克地：{unit.PropertyRestrain[0]}，克水：{unit.PropertyRestrain[1]}，克火：{unit.PropertyRestrain[2]}，"
            + $"克风：{unit.PropertyRestrain[3]}，克光：{unit.PropertyRestrain[4]}，克暗：{unit.PropertyRestrain[5]}\n";

        static string Short(double number) => BattleCore.TransLateNumberToGString(number, 2);
    }

    static string TargetName(BattleUnit source, BattleUnit target) => source == target ? "自己" : GetUnitName(target);

    static string Describe(DamagePackage hit) =>
        $"伤害类型:{hit.damageType}, 伤害来源:{hit.damageSource}, 伤害标签:{hit.damageTag}, 基础伤害值:{hit.damageNum}, "
            + $"直击:{hit.directHit}, 基础直击率:{hit.directHitBaseRate}, 额外直接率:{hit.directHitExtraRate}, 暴击:{hit.critical}, "
            + $"基础暴击率:{hit.criticalBaseRate}, 额外暴击率:{hit.criticalExtraRate}, 灵巧:{hit.dexterity}, 碾压:{hit.rollOver}, "
            + $"暴击倍率:{hit.criticalDamageFactor}, 攻击专精:{hit.attackMastery}, 技能专精:{hit.skillMastery}, 破击:{hit.pierce}, "
            + $"元素属性:{hit.property}, 克地:{hit.propertyRestrain[0]}, 克水:{hit.propertyRestrain[1]}, "
            + $"克火:{hit.propertyRestrain[2]}, 克风:{hit.propertyRestrain[3]}, 克光:{hit.propertyRestrain[4]}, "
            + $"克暗:{hit.propertyRestrain[5]}, 无视免疫:{hit.ignoreImmue}, 可以直击:{hit.canDirectHit}, 无视闪避:{hit.ignoreDodge}, "
            + $"无视格挡:{hit.ignoreBlock}, 无视反制:{hit.ignoreCounter}, 可以暴击:{hit.canCritical}\n结果:\n"
            + $"免疫:{hit.immued}, 直击:{hit.directHited}, 闪避:{hit.dodged}, 格挡:{hit.blocked}, 反制:{hit.countered}, "
            + $"暴击:{hit.criticaled}, 子弹被挡:{hit.bulletLoseEffect}";

    static string Describe(DamagePackage hit, DefensePackage guard) =>
        $"免疫伤害类型:{guard.immueDamageType}, 免疫伤害来源:{guard.immueDamageSource}, 免疫伤害标签:{guard.immueDamageTag}, "
            + $"防御:{guard.def}, 防御倍率:{guard.defFactor}, 基础闪避率:{guard.dodgeBaseRate}, 额外闪避率:{guard.dodgeExtraRate}, "
            + $"格挡:{guard.block}, 基础格挡率:{guard.blockBaseRate}, 额外格挡率:{guard.blockExtraRate}, 反制:{guard.counter}, "
            + $"基础反制率:{guard.counterBaseRate}, 额外反制率:{guard.counterExtraRate},韧性:{guard.toughness}, "
            + $"攻击专精:{guard.attackMastery}, 技能专精:{guard.skillMastery}, 装甲:{guard.armor}, 元素属性:{hit.property}, "
            + $"克地:{guard.propertyRestrain[0]}, 克水:{guard.propertyRestrain[1]}, 克火:{guard.propertyRestrain[2]}, "
            + $"克风:{guard.propertyRestrain[3]}, 克光:{guard.propertyRestrain[4]}, 克暗:{guard.propertyRestrain[5]}, "
            + $"可被直击:{guard.canBeDirectHit}, 可以闪避:{guard.canDodge}, 可以格挡:{guard.canBlock}, 可以反制:{guard.canCounter}, "
            + $"可被暴击:{guard.canBeCritical}";

    void LogEvent(BattleUnit unit, string what)
    {
        if (EnableLog)
            Log.Info($"Tick:{fixedNum}, {GetUnitName(unit)} {what}");
    }
}
