namespace Quillmark;

/// <summary>Which stage a battle is about, and how far the player has come in it.</summary>
public sealed class NormalBattleInfo(int difficulty, int bigStageID, int smallStageID, double progress, double progressNeed, int starNum)
{
    public int difficulty = difficulty;
    public int bigStageID = bigStageID;
    public int smallStageID = smallStageID;
    public double progress = progress;
    public double progressNeed = progressNeed;
    public int starNum = starNum;

    public bool IsTheStage(int difficulty, int big, int small) => (this.difficulty, bigStageID, smallStageID) == (difficulty, big, small);
}

/// <summary>What one monster carries. Kinds 0 and 1 make it stronger; -1 is a plain list.</summary>
public sealed class DropGroup(List<C_Item> items, int monsterType)
{
    public List<C_Item> items = items;
    public int monsterType = monsterType;

    /// <summary>Adds equal items to the first of them.</summary>
    public void MergeItems()
    {
        var first = new Dictionary<int, C_Item>();
        foreach (var item in items)
            if (!first.TryAdd(BattleGainData.KeyOf(item), item))
                first[BattleGainData.KeyOf(item)].num += item.num;
        items = [.. first.Values];
    }
}

/// <summary>One line of the battle's chat.</summary>
public sealed class BarrageData(int playerId, string playerName, string content, long sendTime, bool isSelf)
{
    public int playerId = playerId;
    public string playerName = playerName;
    public string content = content;
    public long sendTime = sendTime;
    public bool isSelf = isSelf;

    /// <summary>Earlier lines first.</summary>
    public static int cmp(BarrageData a, BarrageData b) => a.sendTime.CompareTo(b.sendTime);
}

/// <summary>One wave. Places and monsters are numbers with ";" between them; places count from 1.</summary>
public sealed class MonsterGroup
{
    public int id;

    /// <summary>Counted from 0.</summary>
    public int[] debutPos;
    public int[] monsterIDs;
    public int repeatTime;

    /// <summary>0 or 1 at the same place, 2 each time at another.</summary>
    public int repeatPos;
    public float repeatCD;

    /// <summary>0 draws one.</summary>
    public int nextWave;
    public int weight;

    /// <summary>Wait after the wave.</summary>
    public float extraCD;

    /// <summary>From which progress on it can be drawn.</summary>
    public int progress;
    public bool needWarn;

    public MonsterGroup(int id, string debutpos, string monsterids, int repeattime, int repeatpos, float repeatcd, int nextwave, int weight,
        float extracd, int progress, bool needwarn)
    {
        this.id = id;
        debutPos = [.. debutpos.Split(';').Select(static place => int.Parse(place) - 1)];
        Log.Info("MonsterGroup     " + id);
        monsterIDs = [.. monsterids.Split(';').Select(int.Parse)];
        (repeatTime, repeatPos, repeatCD) = (repeattime, repeatpos, repeatcd);
        (nextWave, this.weight, extraCD, this.progress, needWarn) = (nextwave, weight, extracd, progress, needwarn);
    }
}

/// <summary>One monster of the hunts. Places count from 1.</summary>
public sealed class HuntGroup(int id, float appearTime, int monsterId, int summonPos, int rewardPoint, float rewardTime)
{
    public int id = id;
    public float appearTime = appearTime;
    public int monsterId = monsterId, summonPos = summonPos, rewardPoint = rewardPoint;
    public float rewardTime = rewardTime;
}

/// <summary>The player's level and what he gains toward the next one.</summary>
public sealed class PlayerLvExpInfo
{
    /// <summary>Share of a kill's experience by level difference. The scripts' table never changes.</summary>
    public static Dictionary<int, double> decayCache = [];

    static PlayerLvExpInfo() => World.OnReset(static () => decayCache = []);

    public int lv;
    public double exp, levelUpExp;

    /// <summary>Whether the next level is reached. Strong monsters give more, weak ones less.</summary>
    public bool AddExp(int monsterLV, double expNum, out double finalExp)
    {
        var difference = monsterLV - lv;
        if (!decayCache.TryGetValue(difference, out var share))
            decayCache[difference] = share = BattleCore.GetExpDecay(difference);
        finalExp = share * expNum;
        return CoverExp(finalExp);
    }

    public bool CoverExp(double expNum)
    {
        exp += expNum;
        return levelUpExp <= exp;
    }
}

/// <summary>A rebirth to come.</summary>
public sealed class ToRebornArgs(BattleUnit mahdi, double num, Action? action)
{
    /// <summary>Who grants it.</summary>
    public BattleUnit mahdi = mahdi;
    public double num = num;
    public Action? action = action;
}
