namespace Quillmark.Gallery;

/// <summary>
/// Compares what a fight looks like with its rules: whether cards and bullets hit the units that the picture shows there, and whether all
/// units are drawn where the rules have them.
/// </summary>
sealed class PlaceCheck
{
    /// <summary>
    /// One fight of each scene, with the bounds of its <see cref="Figures"/>: today's values, and the margin that other fights of its kind
    /// need.
    /// </summary>
    public static readonly (BattleMode Mode, int Stage, Range[] Bounds)[] Scenes =
    [
        // in view, heads, beside, middle, tall; under a marker, struck, surprises
        (BattleMode.Normal, 12, [98..100, 80..100, 0..10, 39..59, 98..136, 96..100, 96..100, 0..5]),
        (BattleMode.ClimbTower, 60, [98..100, 95..100, 0..14, 58..78, 190..238, 96..100, 96..100, 0..5]),
        (BattleMode.SkyPVE, 60, [98..100, 88..100, 0..10, 52..72, 120..168, 96..100, 96..100, 0..5]),
        // In a fight of teams the player doesn't shoot.
        (BattleMode.Hero, 60, [98..100, 92..100, 0..10, 46..66, 100..132, 0..0, 0..0, 0..0]),
    ];

    /// <summary>The radius of a card's marker, and half of a bullet's width.</summary>
    const float Reach = 5f, Bullet = 0.8f;

    int looks, inView, promised, struck, kept, taps, surprises;

    /// <summary>
    /// Sums over all looks: how much of the heads is visible, how tall the units are by the rules, how far beside and above their places
    /// they are drawn, and how tall.
    /// </summary>
    float heads, height, beside, middle, tall;

    /// <summary>In percent. Places and sizes are relative to the unit's height, and to where it has stepped aside.</summary>
    (string Name, int Value)[] Figures =>
    [
        ("in view", Share(inView, looks)), ("heads that nobody hides", Share(heads, inView)),
        ("painted beside their place", Share(beside, height)), ("with their middle above it", Share(middle, height)),
        ("as tall", Share(tall, height)),
        ("seen under a card's marker, struck", Share(kept, promised)), ("struck, seen there", Share(kept, struck)),
        ("a bullet meets somebody who isn't seen in its way", Share(surprises, taps)),
    ];

    public override string ToString() => string.Join("; ", Figures.Select(static one => $"{one.Name} {one.Value} %"));

    /// <summary>Returns a line for each value that is out of bounds.</summary>
    public IEnumerable<string> Check(Range[] bounds) => Figures.Zip(bounds)
        .Where(static pair => pair.First.Value < pair.Second.Start.Value || pair.First.Value > pair.Second.End.Value)
        .Select(static pair => $"{pair.First.Name}: {pair.First.Value} %, not {pair.Second.Start} to {pair.Second.End} %");

    /// <summary>
    /// Checks one moment, with a card and a shot for each enemy in view. One of the units, another one each time, is also checked by its
    /// pixels.
    /// </summary>
    public void Look(BattleManager battle, Func<Vector3, bool> isInSight, Func<FigureRenderer, bool[]> pixelsOf)
    {
        // The commander isn't in unitList.
        var all = battle.unitList.Append(battle.protagonist?.theUnit).OfType<BattleUnit>().Distinct()
            .Where(static unit => unit is { IsDead: false, prepareing: false, unitType: UnitType.Unit, modelPoints: not null }).ToList();
        // A unit that waits beyond the picture doesn't count yet; in a fight of teams all do.
        if (!battle.Rules.IsArena)
            all.RemoveAll(unit => !isInSight(unit.position));
        if (all.Count > 0)
            Measure(all[looks++ % all.Count], isInSight, pixelsOf);
        all.RemoveAll(static unit => unit.onWall);
        var seen = all.Where(unit => unit.modelPoints!.Actor.IsShown && isInSight(unit.position)).ToList();
        if (battle.protagonist?.theUnit is not { } gun)
            return;
        var enemies = all.Where(static unit => !unit.isMyCamp).ToHashSet();
        seen.RemoveAll(static unit => unit.isMyCamp);
        var feet = seen.Append(gun).ToDictionary(static unit => unit, FeetOf);
        foreach (var enemy in seen)
        {
            var target = BattleCore.ScreenToBattlePoint(
                Vector3.Lerp(OnScreen(enemy, SocketName.Root), OnScreen(enemy, SocketName.Top), 0.4f));
            var under = seen.Where(unit => Distance(feet[unit], target) <= Reach + unit.bodyRadius).ToHashSet();
            var hit = battle.GetInRangesUnitByMarker(battle.enemyCamp, target, Reach, MarkerType.Circle, 100f, true, true)
                .Where(enemies.Contains).ToList();
            (promised, struck, kept) = (promised + under.Count, struck + hit.Count, kept + hit.Count(under.Contains));
            taps++;
            var first = enemies.Where(unit => unit != enemy && IsInTheWay(gun.position, target, unit.position, unit.bodyRadius))
                .MinBy(unit => Distance(unit.position, gun.position));
            if (first != null && !(feet.TryGetValue(first, out var shown) && IsInTheWay(feet[gun], target, shown, BreadthOf(first))))
                surprises++;
        }
    }

    void Measure(BattleUnit unit, Func<Vector3, bool> isInSight, Func<FigureRenderer, bool[]> pixelsOf)
    {
        const int before = 1000;
        var (figure, order) = (unit.modelPoints!.Figure!, unit.modelPoints.Figure!.SortingOrder);
        var seen = pixelsOf(figure);
        figure.SortingOrder = before;
        var whole = pixelsOf(figure).Index().Where(static pixel => pixel.Item).Select(static pixel => pixel.Index).ToArray();
        figure.SortingOrder = order;
        if (whole.Length == 0 || !isInSight(unit.position))
            return;
        inView++;
        var (top, bottom) = (whole[0] / Hardest.Width, whole[^1] / Hardest.Width);
        var head = whole.Where(pixel => pixel / Hardest.Width <= top + (bottom - top) / 3).ToArray();
        heads += (float)head.Count(pixel => seen[pixel]) / head.Length;
        var actor = unit.modelPoints.Actor;
        var (foot, size) = (Camera.Main!.WorldToScreen(unit.position + actor.Aside), Camera.Main.PixelsPerUnit);
        height += (unit.positionTop.Y - unit.position.Y) * actor.Stature;
        beside += MathF.Abs((float)whole.Average(static pixel => pixel % Hardest.Width) - foot.X) / size;
        middle += (Hardest.Height - foot.Y - (float)whole.Average(static pixel => pixel / Hardest.Width)) / size;
        tall += (bottom - top) / size;
    }

    /// <summary>Returns a share in percent; 0 if there is nothing to compare, as in a duel.</summary>
    static int Share(float part, float whole) => whole == 0f ? 0 : (int)MathF.Round(100f * part / whole);

    static Vector3 OnScreen(BattleUnit unit, SocketName socket) => Camera.Main!.WorldToScreen(unit.modelPoints!.Seen(socket));

    /// <summary>The place on the ground below the unit as it is drawn: for a flying unit, that of its shadow.</summary>
    static Vector3 FeetOf(BattleUnit unit) => unit.position + BattleCore.ScreenToBattlePoint(OnScreen(unit, SocketName.Root))
        - BattleCore.ScreenToBattlePoint(Camera.Main!.WorldToScreen(unit.position));

    /// <summary>Half of the unit's width in the picture, in units of the field.</summary>
    static float BreadthOf(BattleUnit unit) =>
        MathF.Max(unit.bodyRadius,
            0.3f * (OnScreen(unit, SocketName.Top).Y - OnScreen(unit, SocketName.Root).Y) / Camera.Main!.PixelsPerUnit);

    static float Distance(Vector3 one, Vector3 other) => Space.Length((one - other) with { Y = 0f });

    static bool IsInTheWay(Vector3 from, Vector3 to, Vector3 place, float breadth)
    {
        var way = (to - from) with { Y = 0f };
        var share = Space.Dot((place - from) with { Y = 0f }, way) / Space.Dot(way, way);
        return share is > 0f and < 1f && Distance(place, from + way * share) < breadth + Bullet;
    }
}
