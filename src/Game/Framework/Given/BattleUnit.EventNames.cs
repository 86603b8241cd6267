namespace Quillmark;

// The names under which scripts add handlers to a unit's bus. The game itself uses the typed events of Ev.
public sealed partial class BattleUnit
{
    // Additions to the unit's stats
    public const string
        E_HPNum = "HPNum", E_Shield = "Shield", E_DEFNum = "DEFNum", E_RecoveryNum = "RecoveryNum", E_ATKNum = "ATKNum",
        E_ATKPct = "ATKPct", E_MagicPowerNum = "MagicPowerNum", E_MagicPowerPct = "MagicPowerPct", E_DexterityNum = "DexterityNum",
        E_DexterityPct = "DexterityPct", E_DirectHitNum = "DirectHitNum", E_DirectHitPct = "DirectHitPct", E_CriticalNum = "CriticalNum",
        E_CriticalPct = "CriticalPct", E_ToughnessNum = "ToughnessNum", E_ToughnessPct = "ToughnessPct", E_RollOverNum = "RollOverNum",
        E_RollOverPct = "RollOverPct", E_DodgeNum = "DodgeNum", E_DodgePct = "DodgePct", E_BlockNum = "BlockNum",
        E_BlockPct = "BlockPct", E_CounterNum = "CounterNum", E_CounterPct = "CounterPct", E_AttackMasteryNum = "AttackMasteryNum",
        E_AttackMasteryPct = "AttackMasteryPct", E_SkillMasteryNum = "SkillMasteryNum", E_SkillMasteryPct = "SkillMasteryPct",
        E_PierceNum = "PierceNum", E_PiercePct = "PiercePct", E_ArmorNum = "ArmorNum", E_ArmorPct = "ArmorPct",
        E_ExtraCriticalRate = "ExtraCriticalRate", E_ExtraDirectHitRate = "ExtraDirectHitRate", E_ExtraDodgeRate = "ExtraDodgeRate",
        E_ExtraBlockRate = "ExtraBlockRate", E_ExtraCounterRate = "ExtraCounterRate", E_WillNum = "WillNum", E_WillPct = "WillPct",
        E_VerySpeedNum = "VerySpeedNum", E_VerySpeedPct = "VerySpeedPct", E_CDReduceNum = "CDReduceNum", E_CDReducePct = "CDReducePct",
        E_ExtraCDReduce = "ExtraCDReduce", E_CureNum = "CureNum", E_CurePct = "CurePct", E_CriticalMultiper = "CriticalMultiper",
        E_CureMultiper = "CureMultiper", E_RecoverMultiper = "RecoverMultiper", E_AttackSpeed = "AttackSpeed",
        E_MoveSpeedNum = "MoveSpeedNum", E_MoveSpeedPct = "MoveSpeedPct";

    // States, immunities and buffs
    public const string
        E_Sneak = "Sneak", E_Assault = "Assault", E_YiSha = "YiSha", E_Barrier = "Barrier", E_BKB = "BKB", E_WuDi = "WuDi",
        E_IsStun = "Stun", E_IsFear = "Fear", E_IsConfuse = "Confuse", E_IsTaunt = "Taunt", E_CantBePush = "CantBePush",
        E_CantReborn = "CantReborn", E_ImmueDamageType = "ImmueDamageType", E_ImmueDamageSource = "ImmueDamageSource",
        E_ImmueDamageTag = "ImmueDamageTag", E_ImmueBuff = "ImmueBuff", E_CanEnterGhostState = "CanEnterGhostState",
        E_CanLeaveGhostState = "CanLeaveGhostState", E_CantTriggerDead = "CantTriggerDead", E_CantAttack = "CantAttack",
        E_CantUseMagic = "CantUseMaigc", E_CantRecover = "CantRecover", E_CantMove = "CantMove", E_AddBuff = "AddBuff",
        E_PushBuff = "PushBuff";

    // Moments of the unit's life
    public const string
        E_TimeUpdate = "TimeUpdate", E_UseSkill = "UseSkill", E_StartAttack = "StartAttack", E_AttackReplace = "AttackReplace",
        E_Attack = "Attack", E_AfterAttack = "AfterAttack", E_Dead = "Dead", E_DeadOver = "DeadOver", E_DirectRemove = "DirectRemove",
        E_Reborn = "Reborn", E_Kill = "Kill", E_BeKill = "BeKill", E_EnterGhostState = "EnterGhostState",
        E_LeaveGhostState = "LeaveGhostState";

    // Hits and heals
    public const string
        E_CreateDP = "CreateDP", E_Damage2Recover = "Damage2Recover", E_CauseRecover = "CauseRecover", E_GetRecover = "GetRecover",
        E_BeforeCauseDamage = "BeforeCauseDamage", E_BeforeSufferDamage = "BeforeSufferDamage", E_WhenImmue = "WhenImmue",
        E_WhenBeImmue = "WhenBeImmue", E_WhenDirectHit = "DirectHit", E_WhenBeDirectHit = "WhenBeDirectHit", E_WhenDodge = "WhenDodge",
        E_WhenBeDodge = "WhenBeDodge", E_WhenBlock = "WhenBlock", E_WhenBeBlock = "WhenBeBlock", E_WhenCounter = "WhenCounter",
        E_WhenBeCounter = "WhenBeCounter", E_WhenCritical = "WhenCritical", E_WhenBeCritical = "WhenBeCritical",
        E_CauseDamagePct = "CauseDamagePct", E_SufferDamagePct = "SufferDamagePct", E_CauseDamageNum = "CauseDamageNum",
        E_SufferDamageNum = "SufferDamageNum", E_AfterCauseDamage = "AfterCauseDamage", E_AfterSufferDamage = "AfterSufferDamage";

    /// <summary>Event names by element, earth first.</summary>
    public static readonly string[]
        E_PropertyRestrainNum = [.. Ev.PropertyRestrainNum.Select(static e => e.Name)],
        E_PropertyRestrainPct = [.. Ev.PropertyRestrainPct.Select(static e => e.Name)];
}
