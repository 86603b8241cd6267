namespace Quillmark;

// A way that scripts have found for it, and may lead it along. Its own steps go straight.
public sealed partial class BattleUnit
{
    public List<MapNode>? path;
    public int firstPathIndex;
    public float recalculatePathTime;

    public void SetPath(List<MapNode>? thePath) =>
        (path, firstPathIndex, recalculatePathTime) = (thePath, 0, BattleConst.RecalculatePathTime);
}
