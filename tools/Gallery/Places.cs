namespace Quillmark.Gallery;

/// <summary>Whether a fight looks as it is: whom a card strikes and whom a bullet meets, beside what the picture promises there.</summary>
sealed class Places
{
    /// <summary>How far a card's marker reaches, and half of a bullet's breadth.</summary>
    const float Reach = 5f, Bullet = 0.8f;

    int fighters, inView, promised, struck, kept, taps, surprises;

    /// <summary>One moment, with a card and a shot for every enemy whom one sees.</summary>
    public void Look(BattleManager battle, Func<Vector3, bool> isInSight)
    {
        var all = battle.unitList.Where(static unit => unit is { IsDead: false, prepareing: false, onWall: false, unitType: UnitType.Unit, modelPoints: not null }).ToList();
        // Whoever waits above the field isn't there yet; of two teams all are.
        if (!battle.Rules.IsArena)
            all.RemoveAll(unit => !isInSight(unit.position));
        var seen = all.Where(unit => unit.modelPoints!.Actor.IsShown && isInSight(unit.position)).ToList();
        (fighters, inView) = (fighters + all.Count, inView + seen.Count);
        if (battle.protagonist?.theUnit is not { } gun)
            return;
        var enemies = all.Where(static unit => !unit.isMyCamp).ToHashSet();
        seen.RemoveAll(static unit => unit.isMyCamp);
        var feet = seen.Append(gun).ToDictionary(static unit => unit, FeetOf);
        foreach (var enemy in seen)
        {
            var target = BattleCore.ScreenToBattlePoint(Vector3.Lerp(OnScreen(enemy, SocketName.Root), OnScreen(enemy, SocketName.Top), 0.4f));
            var under = seen.Where(unit => Distance(feet[unit], target) <= Reach + unit.bodyRadius).ToHashSet();
            var hit = battle.GetInRangesUnitByMarker(battle.enemyCamp, target, Reach, MarkerType.Circle, 100f, true, true).Where(enemies.Contains).ToList();
            (promised, struck, kept) = (promised + under.Count, struck + hit.Count, kept + hit.Count(under.Contains));
            taps++;
            var first = enemies.Where(unit => unit != enemy && IsInTheWay(gun.position, target, unit.position, unit.bodyRadius))
                .MinBy(unit => Distance(unit.position, gun.position));
            if (first != null && !(feet.TryGetValue(first, out var shown) && IsInTheWay(feet[gun], target, shown, BreadthOf(first))))
                surprises++;
        }
    }

    public override string ToString() => $"in view {Share(inView, fighters)}"
        + (taps == 0 ? "" : $"; seen under a card's marker, struck {Share(kept, promised)}; struck, seen there {Share(kept, struck)}"
            + $"; a bullet meets somebody who isn't seen in its way {Share(surprises, taps)}");

    /// <summary>In a duel there is nobody but the two commanders.</summary>
    static string Share(int part, int whole) => whole == 0 ? "-" : $"{100f * part / whole:0} %";

    static Vector3 OnScreen(BattleUnit unit, SocketName socket) => Camera.Main!.WorldToScreen(unit.modelPoints!.Seen(socket));

    /// <summary>On the ground: below whoever flies there is his shadow.</summary>
    static Vector3 FeetOf(BattleUnit unit) => unit.position + BattleCore.ScreenToBattlePoint(OnScreen(unit, SocketName.Root))
        - BattleCore.ScreenToBattlePoint(Camera.Main!.WorldToScreen(unit.position));

    /// <summary>Half of what one sees of him, in units of the field.</summary>
    static float BreadthOf(BattleUnit unit) =>
        MathF.Max(unit.bodyRadius, 0.3f * (OnScreen(unit, SocketName.Top).Y - OnScreen(unit, SocketName.Root).Y) / Camera.Main!.PixelsPerUnit);

    static float Distance(Vector3 one, Vector3 other) => Space.Length((one - other) with { Y = 0f });

    static bool IsInTheWay(Vector3 from, Vector3 to, Vector3 place, float breadth)
    {
        var way = (to - from) with { Y = 0f };
        var share = Space.Dot((place - from) with { Y = 0f }, way) / Space.Dot(way, way);
        return share is > 0f and < 1f && Distance(place, from + way * share) < breadth + Bullet;
    }
}
