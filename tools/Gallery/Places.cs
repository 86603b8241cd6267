namespace Quillmark.Gallery;

/// <summary>
/// Whether a fight looks as it is: whom a card strikes and whom a bullet meets, beside what the picture promises there; and by the picture itself,
/// whether everybody is painted where the rules have him.
/// </summary>
sealed class Places
{
    /// <summary>
    /// One fight of each scene, and from where to where its <see cref="Figures"/> may go: what they are today, with as much air as other fights of its kind
    /// need.
    /// </summary>
    public static readonly (BattleMode Mode, int Stage, Range[] Bounds)[] Scenes =
    [
        // in view, heads, beside, middle, tall; under a marker, struck, surprises
        (BattleMode.Normal, 12, [98..100, 80..100, 0..10, 39..59, 98..136, 96..100, 96..100, 0..5]),
        (BattleMode.ClimbTower, 60, [98..100, 95..100, 0..14, 58..78, 190..238, 96..100, 96..100, 0..5]),
        (BattleMode.SkyPVE, 60, [98..100, 88..100, 0..10, 52..72, 120..168, 96..100, 96..100, 0..5]),
        // Of teams one strikes nobody by hand.
        (BattleMode.Hero, 60, [98..100, 92..100, 0..10, 46..66, 100..132, 0..0, 0..0, 0..0]),
    ];

    /// <summary>How far a card's marker reaches, and half of a bullet's breadth.</summary>
    const float Reach = 5f, Bullet = 0.8f;

    int looks, inView, promised, struck, kept, taps, surprises;

    /// <summary>Of all heads, how much one sees; and of all fighters, in units, how tall they are, and how they are painted.</summary>
    float heads, height, beside, middle, tall;

    /// <summary>In per cent. Where they are painted, and how tall, is told in parts of their height; whoever has stepped aside is measured there.</summary>
    (string Name, int Value)[] Figures =>
    [
        ("in view", Share(inView, looks)), ("heads that nobody hides", Share(heads, inView)),
        ("painted beside their place", Share(beside, height)), ("with their middle above it", Share(middle, height)),
        ("as tall", Share(tall, height)),
        ("seen under a card's marker, struck", Share(kept, promised)), ("struck, seen there", Share(kept, struck)),
        ("a bullet meets somebody who isn't seen in its way", Share(surprises, taps)),
    ];

    public override string ToString() => string.Join("; ", Figures.Select(static one => $"{one.Name} {one.Value} %"));

    /// <summary>What lies out of its bounds.</summary>
    public IEnumerable<string> Check(Range[] bounds) => Figures.Zip(bounds)
        .Where(static pair => pair.First.Value < pair.Second.Start.Value || pair.First.Value > pair.Second.End.Value)
        .Select(static pair => $"{pair.First.Name}: {pair.First.Value} %, not {pair.Second.Start} to {pair.Second.End} %");

    /// <summary>
    /// One moment, with a card and a shot for every enemy whom one sees. Of all who fight one is looked at more closely, by turns: the pixels are asked
    /// for that he takes.
    /// </summary>
    public void Look(BattleManager battle, Func<Vector3, bool> isInSight, Func<FigureRenderer, bool[]> pixelsOf)
    {
        // The commander stands in no list.
        var all = battle.unitList.Append(battle.protagonist?.theUnit).OfType<BattleUnit>().Distinct()
            .Where(static unit => unit is { IsDead: false, prepareing: false, unitType: UnitType.Unit, modelPoints: not null }).ToList();
        // Whoever waits above the field isn't there yet; of two teams all are.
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

    /// <summary>In a duel there is nobody but the two commanders.</summary>
    static int Share(float part, float whole) => whole == 0f ? 0 : (int)MathF.Round(100f * part / whole);

    static Vector3 OnScreen(BattleUnit unit, SocketName socket) => Camera.Main!.WorldToScreen(unit.modelPoints!.Seen(socket));

    /// <summary>On the ground: below whoever flies there is his shadow.</summary>
    static Vector3 FeetOf(BattleUnit unit) => unit.position + BattleCore.ScreenToBattlePoint(OnScreen(unit, SocketName.Root))
        - BattleCore.ScreenToBattlePoint(Camera.Main!.WorldToScreen(unit.position));

    /// <summary>Half of what one sees of him, in units of the field.</summary>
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
