namespace Quillmark;

// Finds units for skills, shots and AI. All searches go through the live units in order of creation, which decides ties. Most skip units
// that are still entering. Returned lists are new; a camp of -1 means both.
public sealed partial class BattleManager
{
    const float NoWall = 9999f, BesideTheWall = 100000000f;

    public List<BattleUnit> GetUnitsByCamp(int camp, bool ignorePrepareing, bool ignoreWall, bool ignoreOnWall) =>
        unitList.FindAll(unit => !(ignorePrepareing && unit.prepareing) && IsMeant(unit, camp, ignoreWall, ignoreOnWall));

    /// <summary>Returns the live list; don't change it.</summary>
    public List<BattleUnit> GetAllUnitsInOneCamp(int camp) => campUnitsDic[camp];

    /// <summary>Returns the other units within range, measured from edge to edge: enemies or friends.</summary>
    public List<BattleUnit> GetInRangesUnit(BattleUnit source, float range, bool isEnemy, bool ignoreWall, bool ignoreOnWall) =>
        GetUnitsByCamp(-1, true, ignoreWall, ignoreOnWall).FindAll(unit => unit != source && unit.camp != source.camp == isEnemy
            && BattleCore.GetDistanceContainsRadius(unit, source) <= range);

    /// <summary>Returns the units in a marker that is aimed from the player's wall.</summary>
    public List<BattleUnit> GetInRangesUnitByMarker(int camp, Vector3 pos, float range, MarkerType markerType, float distance,
        bool ignoreWall, bool ignoreOnWall) =>
            GetInRangesUnitByMarker(camp, pos, range, markerType, WallPlace, distance, ignoreWall, ignoreOnWall);

    /// <summary>Returns the units in a marker that is aimed from one point toward another.</summary>
    public List<BattleUnit> GetInRangesUnitByMarker(int camp, Vector3 pos, float range, MarkerType markerType, Vector3 directionBasePos,
        float distance, bool ignoreWall, bool ignoreOnWall) =>
            GetUnitsByCamp(camp, true, ignoreWall, ignoreOnWall)
                .FindAll(unit => IsInMarker(unit, pos, range, markerType, directionBasePos, distance));

    public BattleUnit? GetTheNearestUnit(BattleUnit source, int camp, out float distance, bool ignoreWall, bool ignoreOnWall) =>
        Outermost(1, unit => unit == source ? float.MaxValue : BattleCore.GetDistanceContainsRadius(unit, source), camp, out distance,
            ignoreWall, ignoreOnWall);

    public BattleUnit? GetTheNearestUnit(Vector3 pos, int camp, out float distance, bool ignoreWall, bool ignoreOnWall) =>
        Outermost(1, unit => BattleCore.GetDistanceContainsRadius(unit, pos), camp, out distance, ignoreWall, ignoreOnWall);

    public BattleUnit? GetTheFarthestUnit(BattleUnit source, int camp, out float distance, bool ignoreWall, bool ignoreOnWall) =>
        Outermost(-1, unit => BattleCore.GetDistanceContainsRadius(unit, source), camp, out distance, ignoreWall, ignoreOnWall);

    public BattleUnit? GetTheFarthestUnit(Vector3 pos, int camp, out float distance, bool ignoreWall, bool ignoreOnWall) =>
        Outermost(-1, unit => BattleCore.GetDistanceContainsRadius(unit, pos), camp, out distance, ignoreWall, ignoreOnWall);

    /// <summary>
    /// Returns the nearest unit for sign 1, the farthest for -1. The farthest is never the source itself or a unit that touches it.
    /// </summary>
    BattleUnit? Outermost(int sign, Func<BattleUnit, float> way, int camp, out float distance, bool ignoreWall, bool ignoreOnWall)
    {
        var found = default(BattleUnit);
        distance = sign > 0 ? float.MaxValue : 0f;
        foreach (var unit in unitList)
            if (!unit.prepareing && IsMeant(unit, camp, ignoreWall, ignoreOnWall) && way(unit) is var far && sign * far < sign * distance)
                (found, distance) = (unit, far);
        return found;
    }

    /// <summary>Returns the unit with the most hit points, or with the largest share of them left.</summary>
    public BattleUnit? GetTheStrongestUnit(int camp, bool isPCT, bool ignoreWall, bool ignoreOnWall)
    {
        var (strongest, most) = (default(BattleUnit), -double.MaxValue);
        foreach (var unit in unitList)
            if (!unit.prepareing && IsMeant(unit, camp, ignoreWall, ignoreOnWall) && Life(unit, isPCT) is var life && life > most)
                (strongest, most) = (unit, life);
        return strongest;
    }

    /// <summary>Returns the nearest enemy that the unit can see, reach and hurt. Only ranged units reach flying ones.</summary>
    public BattleUnit? SearchEnemy(BattleUnit source)
    {
        var shoots = source.overrideAttackType == AttackType.Ranged || source.baseAttackType == AttackType.Ranged;
        var (nearest, distance) = (default(BattleUnit), float.MaxValue);
        foreach (var unit in unitList)
        {
            if (unit.camp == source.camp || unit.prepareing || unit.Sneak || unit.WuDi || (unit.immueDamageType & source.damageType) != 0
                || unit.canFly && !shoots)
                continue;
            var near = BattleCore.GetDistance(unit, source);
            if (near < distance)
                (nearest, distance) = (unit, near);
        }
        return distance <= Math.Max(searchRange, source.maxAttackRange) ? nearest : null;
    }

    /// <summary>
    /// Returns the nearest wounded friend, or the unit itself. Only life below both the base and the current maximum counts: temporary
    /// extra life needs no healing, and a rule may lower the maximum.
    /// </summary>
    public BattleUnit? SearchTeammate(BattleUnit source)
    {
        var (nearest, distance) = (default(BattleUnit), float.MaxValue);
        foreach (var unit in unitList)
            if (unit.camp == source.camp && !unit.prepareing && unit.HP < Math.Min(unit.baseHP, unit.MaxHP)
                && BattleCore.GetDistance(unit, source) is var near && near < distance)
                (nearest, distance) = (unit, near);
        return distance <= searchRange + source.maxAttackRange ? nearest : null;
    }

    public BattleUnit? GetWall(int camp) => camp == myCamp ? wall : wallE;

    /// <summary>The special rules of the stage's land, if it has any.</summary>
    public Land? Land => wall?.GetUnitSkill<Land>();

    /// <summary>Whether a unit comes with the enemies but is harmless, as some lands have it.</summary>
    public bool IsPeaceful(BattleUnit unit) => Land?.LookOf(unit).IsPeaceful == true;

    public Protagonist? GetProtagonist(int camp) => camp == myCamp ? protagonist : protagonistE;

    public BattleUnit? GetProtagonistUnit(int camp) =>
        camp == myCamp ? protagonist.OrNull()?.theUnit : camp == enemyCamp ? protagonistE.OrNull()?.theUnit : null;

    /// <summary>Returns the point of a camp's wall that a unit walks to: straight ahead when the wall is a line.</summary>
    public Vector3 GetTheWallPos(BattleUnit source, int camp)
    {
        var place = GetWall(camp)!.transform.position;
        return WallIsLine ? place with { Z = source.transform.position.Z } : place;
    }

    public float GetTheWallDistance(BattleUnit source, int camp) => WallDistance(source.transform.position, camp);

    /// <summary>
    /// Returns the distance to a camp's wall. A point more than 10 behind a line wall counts as in front of it, by the excess over 10.
    /// </summary>
    public float GetTheWallDistance(Vector3 pos, int camp)
    {
        var distance = WallDistance(pos, camp);
        return WallIsLine && distance < -10f ? -10f - distance : distance;
    }

    /// <summary>Whether the unit has crossed the centre line, in the direction that it faced at the start.</summary>
    public bool IsUnitOverCenterLine(BattleUnit unit) => unit.backForward.X * (unit.transform.position.X - t_Center.Position.X) >= 0f;

    /// <summary>The wall's position. In an arena the wall is only part of the scene.</summary>
    Vector3 WallPlace => wall?.transform.position ?? (wallGO.Exists() ? wallGO.Transform.Position : Vector3.Zero);

    static double Life(BattleUnit unit, bool isPCT) => isPCT ? unit.HP / unit.MaxHP : unit.HP;

    bool IsMeant(BattleUnit unit, int camp, bool ignoreWall, bool ignoreOnWall) => (camp == -1 || unit.camp == camp)
        && !(ignoreWall && (unit == wall || unit == wallE)) && !(ignoreOnWall && unit.onWall);

    /// <summary>Returns the distance to a camp's wall; negative behind a wall that is a line.</summary>
    float WallDistance(Vector3 pos, int camp)
    {
        if (GetWall(camp) is not { } target)
            return NoWall;
        if (!WallIsLine)
            return BattleCore.GetDistance(pos, target.transform.position);
        if (pos.Z < minPosition.Z || pos.Z > maxPosition.Z)
            return BesideTheWall;
        var gap = target.transform.position.X - pos.X;
        return camp == 2 ? -gap : gap;
    }
}
