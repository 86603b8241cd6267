namespace Quillmark;

// Paths around other units, for scripts: the game's own units walk straight. Each tick finds a few paths, the other requests wait.
public sealed partial class BattleManager
{
    public AStarFindPath astar;
    public int restFindNum;
    public Queue<BattleUnit> pathRequestQueue = new();
    public Dictionary<BattleUnit, (Vector3 Destination, BattleUnit? Enemy)> pathDic = [];

    /// <summary>Finds a path at once if this tick still allows it, else later. Only a waiting unit's last request counts.</summary>
    public void RequestFindPath(BattleUnit theUnit, Vector3 destination, BattleUnit? enemy)
    {
        if (restFindNum > 0)
        {
            restFindNum--;
            theUnit.SetPath(FindPath(theUnit, destination, enemy));
            return;
        }
        if (!pathDic.ContainsKey(theUnit))
            pathRequestQueue.Enqueue(theUnit);
        pathDic[theUnit] = (destination, enemy);
    }

    /// <summary>Returns a path, or null if the unit is there already. The enemy that is approached is no obstacle.</summary>
    public List<MapNode>? FindPath(BattleUnit theUnit, Vector3 destination, BattleUnit? enemy)
    {
        var obstacles = new List<MapRange>();
        if (!theUnit.canFly)
            foreach (var other in unitList)
                if (other != theUnit && other != enemy && !other.canFly)
                    obstacles.Add(new MapRange
                    {
                        x = (other.transform.position.X - minPosition.X) / BattleConst.distancePerMapNode,
                        y = (other.transform.position.Z - minPosition.Z) / BattleConst.distancePerMapNode,
                        range = (other.bodyRadius + theUnit.bodyRadius) / BattleConst.distancePerMapNode,
                    });
        var start = ConvertWorldPositionToMapPoint(theUnit.transform.position);
        var goal = ConvertWorldPositionToMapPoint(destination);
        return astar.FindPath((int)start.X, (int)start.Y, (int)goal.X, (int)goal.Y, [.. obstacles]);
    }

    public void UpdateFindPath()
    {
        restFindNum = BattleConst.FindPathNumPerFrame;
        while (restFindNum > 0 && pathRequestQueue.TryDequeue(out var unit))
        {
            pathDic.Remove(unit, out var wish);
            if (unit.currentState == UnitState.Dead)
                continue;
            restFindNum--;
            unit.SetPath(FindPath(unit, wish.Destination, wish.Enemy));
        }
    }

    /// <summary>Returns the path grid's node that is nearest to a point; halfway between two, the even one.</summary>
    public Vector2 ConvertWorldPositionToMapPoint(Vector3 position)
    {
        var inside = CheckPosInTheMap(position) - minPosition;
        return new Vector2(MathF.Round(inside.X / BattleConst.distancePerMapNode), MathF.Round(inside.Z / BattleConst.distancePerMapNode));
    }

    public Vector3 ConvertMapPointToWorldPosition(Vector2 point) => new(
        point.X * BattleConst.distancePerMapNode + minPosition.X, 0f, point.Y * BattleConst.distancePerMapNode + minPosition.Z);
}
