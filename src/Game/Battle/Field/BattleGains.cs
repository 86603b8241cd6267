namespace Quillmark;

/// <summary>Items, gold and experience of a battle or a part of it.</summary>
public sealed class BattleGainData
{
    public List<C_Item> items = [];

    /// <summary>Those of <see cref="items"/> that equal ones are added to.</summary>
    public Dictionary<int, C_Item> dic = [];
    public double gold, exp;
    public List<UnitGEData> unitDatas = [];

    /// <summary>Special ones of a kind never mix with plain ones.</summary>
    public static int KeyOf(C_Item item) => item.specialTag == 0 ? item.id : unchecked(-item.id - item.specialTag * 100000000);

    /// <summary>Keeps a copy.</summary>
    public void AddDrop(C_Item item) => AddDrop(item, KeyOf(item));

    internal void AddDrop(C_Item item, int key)
    {
        if (item.needMix && dic.TryGetValue(key, out var same))
        {
            same.num += item.num;
            return;
        }
        var copy = item.Clone();
        items.Add(copy);
        if (item.needMix)
            dic[key] = copy;
    }
}

/// <summary>
/// A normal battle's gains on their way: collected, reported to the server one report at a time, confirmed, filed by stage.
/// </summary>
public sealed class BattleGains
{
    public int gainedStarNum;
    public bool[] gainedStarState = [];
    public Dictionary<int, BattleGainData> recordGains = [];

    /// <summary>Confirmed for the current stage.</summary>
    public BattleGainData reportedGains = new();

    /// <summary>Null when no report is under way.</summary>
    public BattleGainData? reportingGains;
    public BattleGainData collectingGains = new();

    public void PrepareToReport() => (reportingGains, collectingGains) = (collectingGains, new BattleGainData());

    public void ComfirmReported()
    {
        if (reportingGains is not { } report)
            return;
        foreach (var item in report.items)
            reportedGains.AddDrop(item);
        reportedGains.gold += report.gold;
        reportedGains.exp += report.exp;
        reportedGains.unitDatas.AddRange(report.unitDatas);
        reportingGains = null;
    }

    public void RecordGains(int key) => (recordGains[key], reportedGains) = (reportedGains, new BattleGainData());
}
