namespace Quillmark;

/// <summary>The events and questions of a battle, each with the type of its handlers. Scripts use the same events by name.</summary>
public static class Ev
{
    /// <summary>
    /// Creates the handler of a buff's effect, by event name. Other events need a handler from the skill: <see cref="SingleBuff.With"/>.
    /// </summary>
    static readonly Dictionary<string, Func<SingleBuffEffect, IBattleEventSystem>> buffs = [];

    // Raised by a buff, a shooter, a commander or the battle. Remove comes first: its low id keeps the handler arrays of the many buffs
    // short.

    public static readonly Event<Action<SingleBuff>> Remove = Moment<SingleBuff>("Remove");
    public static readonly Event<Action<Vector3, BattleUnit>> Shoot = Moment<Vector3, BattleUnit>("Attack");
    public static readonly Event<Func<BulletData?>> NormalAttack = Question<BulletData?>("NormalAttack");
    public static readonly Event<Action<Vector3>> Tap = Moment<Vector3>("Tap");
    public static readonly Event<Action<Protagonist, CannonEffect?>> UseCannon = Moment<Protagonist, CannonEffect?>("UseCannon");
    public static readonly Event<Action<BattleUnit>>
        UnitCreate = Moment<BattleUnit>("UnitCreate"), UnitDead = Moment<BattleUnit>("UnitDead"),
        UnitReborn = Moment<BattleUnit>("UnitReborn"),
        UnitEnterGhostState = Moment<BattleUnit>("UnitEnterGhostState");
    public static readonly Event<Action> EnterBossBattle = Moment("EnterBossBattle"), LeaveBossBattle = Moment("LeaveBossBattle");
    public static readonly Event<Action<MagicEffect>> UseMagic = Moment<MagicEffect>("UseMagic");

    // Raised by a unit

    public static readonly Event<Action> TimeUpdate = Moment("TimeUpdate");
    public static readonly Event<Action<SkillEffect>> UseSkill = Moment<SkillEffect>("UseSkill");
    public static readonly Event<Action<BasePackage, BattleUnit>> Attack = Moment<BasePackage, BattleUnit>("Attack");
    public static readonly Event<Action> AfterAttack = Moment("AfterAttack");
    public static readonly Event<Action>
        Dead = Moment("Dead"), DeadOver = Moment("DeadOver"), DirectRemove = Moment("DirectRemove"), Reborn = Moment("Reborn");
    public static readonly Event<Action<BattleUnit>>
        EnterGhostState = Moment<BattleUnit>("EnterGhostState"), LeaveGhostState = Moment<BattleUnit>("LeaveGhostState");

    /// <summary>Raised on the killer, with killer and victim.</summary>
    public static readonly Event<Action<BattleUnit, BattleUnit>> Kill = Moment<BattleUnit, BattleUnit>("Kill");

    /// <summary>Raised on the victim, with victim and killer.</summary>
    public static readonly Event<Action<BattleUnit, BattleUnit>> BeKill = Moment<BattleUnit, BattleUnit>("BeKill");

    /// <summary>Raised on the unit that gives the buff, with receiver and buff.</summary>
    public static readonly Event<Action<BattleUnit, SingleBuff>> PushBuff = Moment<BattleUnit, SingleBuff>("PushBuff");

    // Raised while a hit or a heal is resolved

    public static readonly Event<Action<DamagePackage>> CreateDP = Moment<DamagePackage>("CreateDP");
    public static readonly Event<Action<DamagePackage, DefensePackage>>
        BeforeCauseDamage = Hit("BeforeCauseDamage"), BeforeSufferDamage = Hit("BeforeSufferDamage"), DirectHit = Hit("DirectHit"),
        WhenBeDirectHit = Hit("WhenBeDirectHit"),
        WhenCritical = Hit("WhenCritical"), WhenBeCritical = Hit("WhenBeCritical"), WhenDodge = Hit("WhenDodge"),
        WhenBeDodge = Hit("WhenBeDodge"),
        WhenBlock = Hit("WhenBlock"), WhenBeBlock = Hit("WhenBeBlock"), WhenCounter = Hit("WhenCounter"),
        WhenBeCounter = Hit("WhenBeCounter"),
        WhenImmue = Hit("WhenImmue"), WhenBeImmue = Hit("WhenBeImmue");
    public static readonly Event<Action<DamagePackage, DefensePackage, double>>
        AfterCauseDamage = Moment<DamagePackage, DefensePackage, double>("AfterCauseDamage"),
        AfterSufferDamage = Moment<DamagePackage, DefensePackage, double>("AfterSufferDamage");
    public static readonly Event<Func<DamagePackage, DefensePackage, double>>
        CauseDamagePct = Share("CauseDamagePct"), SufferDamagePct = Share("SufferDamagePct");
    public static readonly Event<Func<DamagePackage, DefensePackage, double, double>>
        CauseDamageNum = Question<DamagePackage, DefensePackage, double, double>("CauseDamageNum"),
        SufferDamageNum = Question<DamagePackage, DefensePackage, double, double>("SufferDamageNum");
    public static readonly Event<Action<RecoverPackage, BattleUnit>> CauseRecover = Moment<RecoverPackage, BattleUnit>("CauseRecover");
    public static readonly Event<Action<RecoverPackage>> GetRecover = Moment<RecoverPackage>("GetRecover");

    // Questions to a unit's handlers

    /// <summary>The blend of the attack's animation; -1 for the usual one.</summary>
    public static readonly Event<Func<BattleUnit, int>> StartAttack = Question<BattleUnit, int>("StartAttack");
    public static readonly Event<Func<BattleUnit, SingleBuff, bool>> AddBuff = Question<BattleUnit, SingleBuff, bool>("AddBuff")
        .OfBuff(static effect => (_, other) => !effect.LoseEffect && (other.tag & (BuffTag)(int)effect.value1) == 0);
    public static readonly Event<Func<bool>> Sneak = Question<bool>("Sneak").OfBuff(static effect => () => !effect.LoseEffect);
    public static readonly Event<Func<BattleUnit?>> Taunt = Question<BattleUnit?>("Taunt")
        .OfBuff(static effect => () => effect.buff.source is { IsDead: false } source ? source : null);
    public static readonly Event<Func<BattleUnit, DamageType>> ImmueDamageType = Question<BattleUnit, DamageType>("ImmueDamageType");
    public static readonly Event<Func<BattleUnit, DamageSource>>
        ImmueDamageSource = Question<BattleUnit, DamageSource>("ImmueDamageSource");
    public static readonly Event<Func<BattleUnit, DamageTag>> ImmueDamageTag = Question<BattleUnit, DamageTag>("ImmueDamageTag");
    public static readonly Event<Func<BattleUnit, BuffTag>> ImmueBuff = Question<BattleUnit, BuffTag>("ImmueBuff");
    public static readonly Event<Func<BattleUnit, bool>>
        AttackReplace = Question<BattleUnit, bool>("AttackReplace"), Damage2Recover = Flag("Damage2Recover"), Assault = Flag("Assault"),
        YiSha = Flag("YiSha"),
        Barrier = Flag("Barrier"), BKB = Flag("BKB"), WuDi = Flag("WuDi"), Stun = Flag("Stun"),
        Fear = Flag("Fear"), Confuse = Flag("Confuse"), CantBePush = Flag("CantBePush"), CantReborn = Flag("CantReborn"),
        CantTriggerDead = Flag("CantTriggerDead"), CantAttack = Flag("CantAttack"), CantRecover = Flag("CantRecover"),
        CantMove = Flag("CantMove"),
        CanEnterGhostState = Flag("CanEnterGhostState"), CanLeaveGhostState = Flag("CanLeaveGhostState"),
        CantUseMagic = Flag("CantUseMaigc");

    // Added up into a unit's stats: Num is a plain amount, Pct a share of the base value

    public static readonly Event<Func<BattleUnit, double>>
        HPNum = Stat("HPNum"), Shield = Stat("Shield"), DEFNum = Stat("DEFNum"), RecoveryNum = Stat("RecoveryNum"),
        ExtraCriticalRate = Stat("ExtraCriticalRate"), ExtraDirectHitRate = Stat("ExtraDirectHitRate"),
        ExtraDodgeRate = Stat("ExtraDodgeRate"), ExtraBlockRate = Stat("ExtraBlockRate"),
        ExtraCounterRate = Stat("ExtraCounterRate"), ExtraCDReduce = Stat("ExtraCDReduce"), CriticalMultiper = Stat("CriticalMultiper"),
        CureMultiper = Stat("CureMultiper"),
        RecoverMultiper = Stat("RecoverMultiper"), AttackSpeed = Stat("AttackSpeed"), ATKNum = Stat("ATKNum"), ATKPct = Stat("ATKPct"),
        MagicPowerNum = Stat("MagicPowerNum"), MagicPowerPct = Stat("MagicPowerPct"), DexterityNum = Stat("DexterityNum"),
        DexterityPct = Stat("DexterityPct"),
        DirectHitNum = Stat("DirectHitNum"), DirectHitPct = Stat("DirectHitPct"), CriticalNum = Stat("CriticalNum"),
        CriticalPct = Stat("CriticalPct"),
        ToughnessNum = Stat("ToughnessNum"), ToughnessPct = Stat("ToughnessPct"), RollOverNum = Stat("RollOverNum"),
        RollOverPct = Stat("RollOverPct"),
        DodgeNum = Stat("DodgeNum"), DodgePct = Stat("DodgePct"), BlockNum = Stat("BlockNum"), BlockPct = Stat("BlockPct"),
        CounterNum = Stat("CounterNum"), CounterPct = Stat("CounterPct"), AttackMasteryNum = Stat("AttackMasteryNum"),
        AttackMasteryPct = Stat("AttackMasteryPct"),
        SkillMasteryNum = Stat("SkillMasteryNum"), SkillMasteryPct = Stat("SkillMasteryPct"), PierceNum = Stat("PierceNum"),
        PiercePct = Stat("PiercePct"),
        ArmorNum = Stat("ArmorNum"), ArmorPct = Stat("ArmorPct"), WillNum = Stat("WillNum"), WillPct = Stat("WillPct"),
        VerySpeedNum = Stat("VerySpeedNum"), VerySpeedPct = Stat("VerySpeedPct"), CDReduceNum = Stat("CDReduceNum"),
        CDReducePct = Stat("CDReducePct"),
        CureNum = Stat("CureNum"), CurePct = Stat("CurePct"), MoveSpeedNum = Stat("MoveSpeedNum"), MoveSpeedPct = Stat("MoveSpeedPct");

    /// <summary>One for each element, earth first.</summary>
    public static readonly Event<Func<BattleUnit, double>>[]
        PropertyRestrainNum = [.. Enumerable.Range(1, 6).Select(static n => Stat($"PropertyRestrainNum{n}"))],
        PropertyRestrainPct = [.. Enumerable.Range(1, 6).Select(static n => Stat($"PropertyRestrainPct{n}"))];

    static Event<Action> Moment(string name) => new(name, static h => new BattleAction(h));
    static Event<Action<A>> Moment<A>(string name) => new(name, static h => new BattleAction<A>(h));
    static Event<Action<A, B>> Moment<A, B>(string name) => new(name, static h => new BattleAction<A, B>(h));
    static Event<Action<A, B, C>> Moment<A, B, C>(string name) => new(name, static h => new BattleAction<A, B, C>(h));
    static Event<Func<R>> Question<R>(string name) => new(name, static h => new BattleFunc<R>(h));
    static Event<Func<A, R>> Question<A, R>(string name) => new(name, static h => new BattleFunc<A, R>(h));
    static Event<Func<A, B, R>> Question<A, B, R>(string name) => new(name, static h => new BattleFunc<A, B, R>(h));
    static Event<Func<A, B, C, R>> Question<A, B, C, R>(string name) => new(name, static h => new BattleFunc<A, B, C, R>(h));
    static Event<Action<DamagePackage, DefensePackage>> Hit(string name) => Moment<DamagePackage, DefensePackage>(name);

    /// <summary>Creates a question that a buff answers with true while its effect is switched on.</summary>
    static Event<Func<BattleUnit, bool>> Flag(string name) =>
        Question<BattleUnit, bool>(name).OfBuff(static effect => _ => !effect.LoseEffect);

    static Event<Func<BattleUnit, double>> Stat(string name) =>
        Question<BattleUnit, double>(name).OfBuff(static effect => _ => effect.GetValue());

    /// <summary>Creates a question for a share of a hit's damage.</summary>
    static Event<Func<DamagePackage, DefensePackage, double>> Share(string name) =>
        Question<DamagePackage, DefensePackage, double>(name).OfBuff(static effect => (_, _) => effect.GetValue());

    static Event<T> OfBuff<T>(this Event<T> e, Func<SingleBuffEffect, T> answer) where T : Delegate
    {
        buffs[e.Name] = effect => e.Wrap(answer(effect));
        return e;
    }

    public static bool IsKnownToBuffs(string effect) => buffs.ContainsKey(effect) || SingleBuffEffect.IsRead(effect);

    /// <summary>Returns the handler of a buff's effect. An unknown effect is reported and only returns its value.</summary>
    internal static IBattleEventSystem HandlerOf(SingleBuffEffect effect)
    {
        if (buffs.TryGetValue(effect.effect, out var make))
            return make(effect);
        if (!IsKnownToBuffs(effect.effect))
            Scripts.Report($"Buff {effect.buff.buffID} has an effect that nobody knows: \"{effect.effect}\"");
        return new BattleFunc<BattleUnit, double>(_ => effect.GetValue());
    }
}
