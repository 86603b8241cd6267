namespace Quillmark;

// The shapes that cards and skills aim with: what the ground shows while a finger chooses the place, and who stands in them.
public sealed partial class BattleManager
{
    public void ShowMarker(MarkerType type, Vector3 worldpos, float radius)
    {
        HideMarkers();
        if (!markers[(int)type - 1].Exists())
            return;
        markers[(int)type - 1].Active = true;
        var marker = markers[(int)type - 1].Transform;
        var (place, scale, size) = (marker.Position, marker.LocalScale, Math.Min(10f, radius / 10f));
        switch (type)
        {
            case MarkerType.Direction:
                marker.Rotation = Space.LookRotation((worldpos - place) with { Y = 0f });
                break;
            case MarkerType.Circle:
                marker.Position = worldpos with { Y = place.Y };
                marker.LocalScale = new Vector3(size, scale.Y, size);
                break;
            case MarkerType.WallForward:
                marker.LocalScale = scale with { X = size };
                break;
            case MarkerType.Sector:
                marker.Rotation = Space.LookRotation((worldpos - place) with { Y = 0f });
                marker.LocalScale = new Vector3(size, scale.Y, size);
                break;
            case MarkerType.Horizontal:
                marker.Position = place with { X = worldpos.X };
                marker.LocalScale = scale with { X = size };
                break;
            case MarkerType.Vertical:
                marker.Position = place with { Z = worldpos.Z };
                marker.LocalScale = scale with { Z = size };
                break;
        }
    }

    public void HideMarkers()
    {
        foreach (var marker in markers)
            if (marker.Exists())
                marker.Active = false;
    }

    /// <summary>Whether a unit's body reaches into a shape of so much range, aimed from a point toward another.</summary>
    public bool IsInMarker(BattleUnit unit, Vector3 pos, float range, MarkerType markerType, Vector3 directionBasePos, float distance)
    {
        var aim = (pos - directionBasePos) with { Y = 0f };
        var way = (unit.transform.position - directionBasePos) with { Y = 0f };
        var isLineWall = unit == wall && WallIsLine;
        switch (markerType)
        {
            case MarkerType.Direction when isLineWall:
                return DoesBandReachWall(directionBasePos, Space.Normalize(aim), range, distance);
            case MarkerType.Direction:
                var aside = Space.Angle(aim, way);
                var length = Space.Length(way);
                return aside <= 90f && length * Trig.Sin(aside * Space.DegToRad) - unit.bodyRadius <= range
                    && length * Trig.Cos(aside * Space.DegToRad) - unit.bodyRadius <= distance;
            case MarkerType.Circle:
                return BattleCore.GetDistanceContainsRadius(unit, pos) <= range;
            case MarkerType.None:
                return true;
            case MarkerType.WallForward:
                return WallPlace.X - unit.transform.position.X <= unit.bodyRadius + range;
            case MarkerType.Sector when isLineWall:
                var turn = Space.Angle(aim, Vector3.UnitX);
                var reach = turn <= distance / 2f ? range : range * Trig.Cos((turn - distance / 2f) * Space.DegToRad);
                return reach >= GetTheWallDistance(directionBasePos, unit.camp);
            case MarkerType.Sector:
                return Space.Angle(aim, way) <= distance / 2f && Space.Length(way) - unit.bodyRadius <= range;
            case MarkerType.Horizontal:
                return MathF.Abs(pos.X - unit.transform.position.X) <= unit.bodyRadius + range;
            case MarkerType.Vertical:
                return isLineWall || MathF.Abs(pos.Z - unit.transform.position.Z) <= unit.bodyRadius + range;
            default:
                return false;
        }
    }

    bool DoesBandReachWall(Vector3 from, Vector3 ahead, float halfWidth, float length)
    {
        var left = from + Space.Rotate(Space.AngleAxis(90f, Vector3.UnitY), ahead) * halfWidth;
        var right = from + Space.Rotate(Space.AngleAxis(-90f, Vector3.UnitY), ahead) * halfWidth;
        var (farLeft, farRight) = (left + ahead * length, right + ahead * length);
        var place = wall!.transform.position;
        return BattleCore.IsTheLineCutWall(place, left, right) || BattleCore.IsTheLineCutWall(place, left, farLeft)
            || BattleCore.IsTheLineCutWall(place, right, farRight) || BattleCore.IsTheLineCutWall(place, farLeft, farRight);
    }
}
