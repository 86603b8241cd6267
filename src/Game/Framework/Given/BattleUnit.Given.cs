namespace Quillmark;

public sealed partial class BattleUnit
{
    // Without effect in this game: no step is stopped or bent, and shields change with their buffs.

    public bool dMoveStoped => false;
    public Vector3 tempFianlDirection => Vector3.Zero;
    public void UpdateShieldChange() { }

    // A path that scripts have found and may lead the unit along. The unit's own steps go straight.

    public List<MapNode>? path;
    public int firstPathIndex;
    public float recalculatePathTime;

    public void SetPath(List<MapNode>? thePath) =>
        (path, firstPathIndex, recalculatePathTime) = (thePath, 0, BattleConst.RecalculatePathTime);
}
