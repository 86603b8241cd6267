namespace Quillmark;

public sealed partial class BattleUnit
{
    // Nothing here halts a step or bends it, and shields change with their buffs.

    public bool dMoveStoped => false;
    public Vector3 tempFianlDirection => Vector3.Zero;
    public void UpdateShieldChange() { }

    // A way that scripts have found for it, and may lead it along. Its own steps go straight.

    public List<MapNode>? path;
    public int firstPathIndex;
    public float recalculatePathTime;

    public void SetPath(List<MapNode>? thePath) =>
        (path, firstPathIndex, recalculatePathTime) = (thePath, 0, BattleConst.RecalculatePathTime);
}
