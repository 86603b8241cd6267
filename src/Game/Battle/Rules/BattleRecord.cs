namespace Quillmark;

/// <summary>A hit, or hit points removed without one.</summary>
public sealed class RecordDamageData(BattleUnit source, BattleUnit target, double resultValue, double hpShield1, double hpShield2,
    bool causingDeath)
{
    public BattleUnit source = source, target = target;

    /// <summary>Whether hit points were removed without a hit. There are no packages then.</summary>
    public bool hpRemove = true;
    public DamagePackage? damagePackage;
    public DefensePackage? defensePackage;
    public double resultValue = resultValue;

    /// <summary>The target's hit points and shield before and after.</summary>
    public double hpShield1 = hpShield1, hpShield2 = hpShield2;
    public bool causingDeath = causingDeath;

    public RecordDamageData(BattleUnit source, BattleUnit target, double resultValue, double hpShield1, double hpShield2, bool causingDeath,
        DamagePackage damagePackage, DefensePackage defensePackage)
        : this(source, target, resultValue, hpShield1, hpShield2, causingDeath) =>
        (hpRemove, this.damagePackage, this.defensePackage) = (false, damagePackage, defensePackage);
}

public sealed class RecordRecoverData(BattleUnit source, BattleUnit target, RecoverPackage recoverPackage, double resultValue,
    double hpShield1, double hpShield2)
{
    public BattleUnit source = source, target = target;
    public RecoverPackage recoverPackage = recoverPackage;
    public double resultValue = resultValue;
    public double hpShield1 = hpShield1, hpShield2 = hpShield2;
}

public sealed class RecordShieldData(BattleUnit source, BattleUnit target, SingleBuff buff, double resultValue)
{
    public BattleUnit source = source, target = target;
    public SingleBuff buff = buff;
    public double resultValue = resultValue;
}

public sealed class RecordKillData(BattleUnit source, BattleUnit target)
{
    public BattleUnit source = source, target = target;
}

/// <summary>
/// What a unit has dealt and suffered. The static members are the battle's records: the best units of each side for the result screen, and
/// what is reported to the server. Single rows are kept only where they are reported: in the campaign from the boss fight on.
/// </summary>
public sealed class BattleRecord
{
    public List<RecordDamageData> causingDamageList = [], getDamageList = [];
    public List<RecordRecoverData> causingRecoverList = [], getRecoverList = [];
    public List<RecordShieldData> causingShieldList = [], getShieldList = [];
    public List<BattleUnit> killUnitList = [], beKilledList = [];

    /// <summary>The uses of each skill: sequence number and battle seconds.</summary>
    public Dictionary<int, List<(int, double)>> skillUseDic = [];
    public double causeDamageTotal, getDamageTotal, causeRecoverTotal, getRecoverTotal, causeShieldTotal, getShieldTotal;

    public static int sendPoint;
    public static List<RecordDamageData> recordDamageList = [];
    public static List<RecordRecoverData> recordRecoverList = [];
    public static List<RecordKillData> recordKillList = [];

    /// <summary>The best unit of each side, camp 1 first, and its total.</summary>
    public static BattleUnit?[] damageMaker, damageSuffer, recoverMaker;
    public static double[] damageMakerValue, damageSufferValue, recoverMakerValue;

    static BattleRecord()
    {
        ResetRecordList(false);
        World.OnReset(static () =>
        {
            ResetRecordList(false);
            sendPoint = 0;
        });
    }

    public static bool NeedRecord => !ModeRules.Current.IsCampaign || BattleManager.Instance is { boss: not null };

    public void AddCausingDamageData(RecordDamageData data) => Keep(causingDamageList, data, ref causeDamageTotal, data.resultValue);
    public void AddGetDamageData(RecordDamageData data) => Keep(getDamageList, data, ref getDamageTotal, data.resultValue);
    public void AddCausingRecoverData(RecordRecoverData data) => Keep(causingRecoverList, data, ref causeRecoverTotal, data.resultValue);
    public void AddGetRecoverData(RecordRecoverData data) => Keep(getRecoverList, data, ref getRecoverTotal, data.resultValue);
    public void AddCausingShieldData(RecordShieldData data) => Keep(causingShieldList, data, ref causeShieldTotal, data.resultValue);
    public void AddGetShieldData(RecordShieldData data) => Keep(getShieldList, data, ref getShieldTotal, data.resultValue);

    public void AddKillUnit(BattleUnit unit)
    {
        if (NeedRecord)
            killUnitList.Add(unit);
    }

    public void AddBeKilled(BattleUnit unit, bool forceAdd)
    {
        if (forceAdd || NeedRecord)
            beKilledList.Add(unit);
    }

    public void AddSkillUse(int skillId, int sequenceId, float battleTime)
    {
        if (!NeedRecord)
            return;
        if (!skillUseDic.TryGetValue(skillId, out var uses))
            skillUseDic[skillId] = uses = [];
        uses.Add((sequenceId, battleTime));
    }

    /// <summary>Clears everything but the totals.</summary>
    public void ClearCache()
    {
        causingDamageList.Clear();
        getDamageList.Clear();
        causingRecoverList.Clear();
        getRecoverList.Clear();
        causingShieldList.Clear();
        getShieldList.Clear();
        killUnitList.Clear();
        beKilledList.Clear();
        skillUseDic.Clear();
    }

    public void Clear()
    {
        ClearCache();
        causeDamageTotal = getDamageTotal = causeRecoverTotal = getRecoverTotal = causeShieldTotal = getShieldTotal = 0;
    }

    public static void RecordDamage(BattleUnit source, BattleUnit target, RecordDamageData data)
    {
        source.record.AddCausingDamageData(data);
        target.record.AddGetDamageData(data);
        if (NeedRecord)
            recordDamageList.Add(data);
        sendPoint += BattleConst.SendRecordDamagePoint;
        UpdateLeader(damageMaker, damageMakerValue, source, source.record.causeDamageTotal);
        UpdateLeader(damageSuffer, damageSufferValue, target, target.record.getDamageTotal);
    }

    public static void RecordRecover(BattleUnit source, BattleUnit target, RecordRecoverData data)
    {
        source.record.AddCausingRecoverData(data);
        target.record.AddGetRecoverData(data);
        if (NeedRecord)
            recordRecoverList.Add(data);
        sendPoint += BattleConst.SendRecordRecoverPoint;
        UpdateLeader(recoverMaker, recoverMakerValue, source, source.record.causeRecoverTotal + source.record.causeShieldTotal);
    }

    public static void RecordShield(BattleUnit source, BattleUnit target, RecordShieldData data)
    {
        source.record.AddCausingShieldData(data);
        target.record.AddGetShieldData(data);
        UpdateLeader(recoverMaker, recoverMakerValue, source, source.record.causeRecoverTotal + source.record.causeShieldTotal);
    }

    public static void RecordKill(BattleUnit source, BattleUnit target)
    {
        source.record.AddKillUnit(target);
        // The wall's destroyer is always recorded: the result screen shows him.
        target.record.AddBeKilled(source, target == BattleManager.Instance.wall);
        if (NeedRecord)
            recordKillList.Add(new RecordKillData(source, target));
        sendPoint += target == BattleManager.Instance.boss ? BattleConst.SendRecordBossKillPoint
            : ModeRules.Current.KillWeight();
    }

    public static int GetSendPoint() => sendPoint;

    /// <summary>
    /// Collects the rows worth reporting: each side's greatest hit and heal, and how the boss fell. Returns their number.
    /// </summary>
    public static int PutInRecordData(out List<RecordDamageData> damages, out List<RecordRecoverData> recovers,
        out List<RecordKillData> kills)
    {
        sendPoint = 0;
        var boss = BattleManager.Instance.boss;
        damages = recordDamageList.FindAll(row => row.causingDeath && row.target == boss);
        for (var camp = 1; camp <= 2; camp++)
            if (Greatest(recordDamageList, camp, static row => row.source, static row => row.resultValue) is { } hit
                && !damages.Contains(hit))
                damages.Add(hit);
        recovers = [];
        for (var camp = 1; camp <= 2; camp++)
            if (Greatest(recordRecoverList, camp, static row => row.source, static row => row.resultValue) is { } heal)
                recovers.Add(heal);
        kills = recordKillList.FindAll(row => row.target == boss);
        return damages.Count + recovers.Count + kills.Count;
    }

    /// <summary>Clears the records of all units in the report; with onlyCache they keep their totals.</summary>
    public static void ClearRecordData(bool onlyCache)
    {
        foreach (var unit in recordDamageList.Select(static row => row.source).Union(recordRecoverList.Select(static row => row.source))
            .Union(recordKillList.Select(static row => row.source)))
            if (onlyCache)
                unit.record.ClearCache();
            else
                unit.record.Clear();
        ResetRecordList(onlyCache);
    }

    public static void ResetRecordList(bool onlyCache)
    {
        recordDamageList.Clear();
        recordRecoverList.Clear();
        recordKillList.Clear();
        if (onlyCache)
            return;
        (damageMaker, damageSuffer, recoverMaker) = (new BattleUnit?[2], new BattleUnit?[2], new BattleUnit?[2]);
        (damageMakerValue, damageSufferValue, recoverMakerValue) = (new double[2], new double[2], new double[2]);
    }

    static void Keep<T>(List<T> rows, T row, ref double total, double value)
    {
        total += value;
        if (NeedRecord)
            rows.Add(row);
    }

    /// <summary>Makes a unit its side's leader if its value is greater. The battle's own unit has no side.</summary>
    static void UpdateLeader(BattleUnit?[] leaders, double[] values, BattleUnit unit, double value)
    {
        if (unit.camp is not (1 or 2) || value <= values[unit.camp - 1])
            return;
        leaders[unit.camp - 1] = unit;
        values[unit.camp - 1] = value;
    }

    static T? Greatest<T>(List<T> rows, int camp, Func<T, BattleUnit> source, Func<T, double> value) where T : class
    {
        var (best, most) = (default(T), 0.0);
        foreach (var row in rows)
            if (source(row).camp == camp && value(row) > most)
                (best, most) = (row, value(row));
        return best;
    }
}
