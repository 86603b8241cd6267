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
    public static int cmp(BarrageData a, BarrageData b) => a.sendTime > b.sendTime ? 1 : -1;
}
