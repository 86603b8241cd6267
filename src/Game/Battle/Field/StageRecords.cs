namespace Quillmark;

/// <summary>A stage, and the player's progress in it.</summary>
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

/// <summary>The drops of one monster. Type 0 doubles the monster's strength, type 1 triples it; -1 is a plain list of items.</summary>
public sealed class DropGroup(List<C_Item> items, int monsterType)
{
    public List<C_Item> items = items;
    public int monsterType = monsterType;

    /// <summary>Merges equal items into one.</summary>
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

    /// <summary>Compares by time, earlier lines first.</summary>
    public static int cmp(BarrageData a, BarrageData b) => a.sendTime.CompareTo(b.sendTime);
}

/// <summary>One wave of monsters. The constructor takes places and monster ids separated by ";"; its places count from 1.</summary>
public sealed class MonsterGroup
{
    public int id;

    /// <summary>Indices of the places where the wave enters, counted from 0.</summary>
    public int[] debutPos;
    public int[] monsterIDs;
    public int repeatTime;

    /// <summary>Where repetitions enter: 0 or 1 at the same place, 2 at another one each time.</summary>
    public int repeatPos;
    public float repeatCD;

    /// <summary>Id of the wave that follows; 0 draws one at random.</summary>
    public int nextWave;
    public int weight;

    /// <summary>Extra seconds before the next wave.</summary>
    public float extraCD;

    /// <summary>The progress from which this wave can be drawn.</summary>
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

/// <summary>One monster of a guild hunt. Places count from 1.</summary>
public sealed class HuntGroup(int id, float appearTime, int monsterId, int summonPos, int rewardPoint, float rewardTime)
{
    public int id = id;
    public float appearTime = appearTime;
    public int monsterId = monsterId, summonPos = summonPos, rewardPoint = rewardPoint;
    public float rewardTime = rewardTime;
}

/// <summary>The player's level, and his experience toward the next one.</summary>
public sealed class PlayerLvExpInfo
{
    /// <summary>Shares of a kill's experience by level difference. Cached, as the scripts' table never changes.</summary>
    public static Dictionary<int, double> decayCache = [];

    static PlayerLvExpInfo() => World.OnReset(static () => decayCache = []);

    public int lv;
    public double exp, levelUpExp;

    /// <summary>
    /// Adds a kill's experience: more for stronger monsters, less for weaker ones. Returns whether the next level is reached.
    /// </summary>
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

/// <summary>A scheduled revival.</summary>
public sealed class ToRebornArgs(BattleUnit mahdi, double num, Action? action)
{
    /// <summary>The unit that grants the revival.</summary>
    public BattleUnit mahdi = mahdi;
    public double num = num;
    public Action? action = action;
}
