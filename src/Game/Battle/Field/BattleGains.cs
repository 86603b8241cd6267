namespace Quillmark;

/// <summary>Items, gold and experience of a battle or a part of it.</summary>
public sealed class BattleGainData
{
    public List<C_Item> items = [];

    /// <summary>The entries of <see cref="items"/> to which equal items are added.</summary>
    public Dictionary<int, C_Item> dic = [];
    public double gold, exp;
    public List<UnitGEData> unitDatas = [];

    /// <summary>Returns the key under which equal items merge. Items with a special tag don't merge with plain ones.</summary>
    public static int KeyOf(C_Item item) => item.specialTag == 0 ? item.id : unchecked(-item.id - item.specialTag * 100000000);

    /// <summary>Adds a copy of the item, or its number to an equal one.</summary>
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

/// <summary>The gains of a campaign battle: collected, reported to the server one report at a time, confirmed, and kept by stage.</summary>
public sealed class BattleGains
{
    public int gainedStarNum;
    public bool[] gainedStarState = [];
    public Dictionary<int, BattleGainData> recordGains = [];

    /// <summary>Gains that the server has confirmed for the current stage.</summary>
    public BattleGainData reportedGains = new();

    /// <summary>Gains in the pending report; null when there is none.</summary>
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
