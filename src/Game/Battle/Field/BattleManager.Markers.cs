namespace Quillmark;

// Target markers of cards and skills: shown on the ground while the player aims, and used to find the units inside.
public sealed partial class BattleManager
{
    /// <summary>Colour of a marker whose card can't be used now.</summary>
    static readonly Vector4 notReady = new(0.42f, 0.38f, 0.55f, 0.8f);

    public void ShowMarker(MarkerType type, Vector3 worldpos, float radius, bool isReady = true)
    {
        HideMarkers();
        if (markers[(int)type - 1].OrNull() is not { Transform: var marker } sign)
            return;
        sign.Active = true;
        foreach (var picture in sign.GetAllInChildren<PictureRenderer>())
            picture.Color = isReady ? Vector4.One : notReady;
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

    /// <summary>Marks the targets of a card that needs no aim: a ring around each unit, or a band over the wall.</summary>
    public void ShowMeant(Card card, bool isReady)
    {
        ShowMarker(MarkerType.None, Vector3.Zero, 0f, isReady);
        var own = card.master!.theUnit;
        var isForWall = card.helps == "wall" && Rules.HasWall;
        BattleUnit[] meant = isForWall ? [] : card.helps switch
        {
            "heroes" => Themselves(own.camp),
            null => Themselves(3 - own.camp),
            _ => [own],
        };
        // A card for heroes marks the commander when his side has none.
        if (meant.Length == 0 && card.helps == "heroes")
            meant = [own];
        foreach (var (i, sign) in markers[(int)MarkerType.None - 1].Transform.Children.Index())
        {
            sign.SceneObject.Active = i == 0 ? isForWall : i <= meant.Length;
            if (i > 0 && i <= meant.Length)
                sign.Position = meant[i - 1].position + (meant[i - 1].modelPoints?.Actor.Aside ?? default);
        }

        // Copies get no ring, since too many rings would hide the targets.
        BattleUnit[] Themselves(int camp) => [.. new Targets(camp, own).ToList().Where(static unit => !Statures.IsCopy(unit))];
    }

    /// <summary>
    /// Whether the card would only cover enemies that are still entering and can't be hit. It then looks as if it weren't ready.
    /// </summary>
    public bool IsTooSoon(Card card, Vector3 place) =>
        card.helps == null && Under(card, place) is { Count: > 0 } under && under.TrueForAll(static unit => unit.prepareing);

    /// <summary>Returns the enemy at whom a commander's tapped card aims: the nearest one, but no harmless guest.</summary>
    public BattleUnit? NearestTo(BattleUnit commander) => GetUnitsByCamp(commander.enemyCamp, true, true, false)
        .Where(unit => !IsPeaceful(unit))
        .MinBy(unit => BattleCore.GetDistanceContainsRadius(unit, commander.position));

    /// <summary>Returns the enemies that a card's marker covers at a place.</summary>
    public List<BattleUnit> Under(Card card, Vector3 place)
    {
        var own = card.master!.theUnit;
        return unitList.FindAll(unit => unit.camp != own.camp
            && IsInMarker(unit, place, card.markerRadius, card.markerType, wall?.position ?? own.position, 100f));
    }

    public void HideMarkers()
    {
        foreach (var marker in markers)
            if (marker.Exists())
                marker.Active = false;
    }

    /// <summary>Whether a unit's body reaches into a marker of the given range, aimed from one point toward another.</summary>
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
