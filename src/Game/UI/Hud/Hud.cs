namespace Quillmark;

/// <summary>
/// The part of the screen that the battle's interface leaves free, in design pixels from the middle: between the signs at both edges, above
/// the lower strip, below the upper strip, and below the messages there (Called).
/// </summary>
public readonly record struct FreeField(float Left, float Right, float Foot, float Top, float Called)
{
    /// <summary>The generated method would also print <see cref="InWindow"/>, and its InWindow, without end.</summary>
    public override string ToString() => $"{Left} to {Right}, {Foot} to {Top}, called {Called}";

    /// <summary>The same in pixels of the window, from its upper left corner.</summary>
    public FreeField InWindow
    {
        get
        {
            var (unit, middle) = (Screen.Height / UIRoot.ScreenSize.Y, new Vector2(Screen.Width, Screen.Height) / 2f);
            return new(middle.X + Left * unit, middle.X + Right * unit,
                middle.Y - Foot * unit, middle.Y - Top * unit, middle.Y - Called * unit);
        }
    }
}

/// <summary>Finds free room on the field for labels, messages and pictures.</summary>
public static class Hud
{
    /// <summary>The battle's interface, even when scripts control it.</summary>
    public static BattleUIManager? OfBattle =>
        BattleUIManager.Instance as BattleUIManager ?? (BattleUIManager.Instance as Component)?.Get<BattleUIManager>();

    /// <summary>The free part of the screen: all of it when no battle has an interface.</summary>
    public static FreeField Free
    {
        get
        {
            if (OfBattle is { } hud)
                return hud.Free;
            var half = UIRoot.ScreenSize / 2f;
            return new(-half.X, half.X, -half.Y, half.Y, half.Y);
        }
    }

    static readonly List<(Vector2 Min, Vector2 Max, float Weight)> figures = [];
    static readonly List<(Vector2 Min, Vector2 Max)> messages = [];

    /// <summary>Whether a message covers a part of this rectangle, in the units of an object. One message can be left out.</summary>
    internal static bool IsUnderMessage(Transform parent, Vector2 middle, Vector2 size, Widget? except = null) =>
        FindMessages(parent, except).Exists(message => Covered(middle, size, message.Min, message.Max) > 0f);

    /// <summary>Returns the areas of all messages that are shown now, in the units of an object. The next call changes the list.</summary>
    internal static List<(Vector2 Min, Vector2 Max)> FindMessages(Transform parent, Widget? except)
    {
        messages.Clear();
        foreach (var message in OfBattle?.messages ?? [])
            if (message.IsActiveAndEnabled && message != except)
                messages.Add(Bounds.Of(message.SceneObject, parent));
        return messages;
    }

    /// <summary>
    /// Whether a text covers the unit that it is about, which is seen from foot to head, a unit that waits for a tap, or a message.
    /// </summary>
    public static bool Hides(Widget words, Vector3 whom, float foot, float head)
    {
        var place = words.Transform.LocalPosition;
        return LieOn(whom.X, foot, head)
            || IsUnderMessage(words.Transform.Parent!, new(place.X, place.Y), new(words.Width, words.Height), words)
            || RipeUnits.Any(IsCovered);

        bool LieOn(float middle, float low, float high) => MathF.Abs(place.X - middle) < words.Width / 2f
            && place.Y + words.Height / 2f > low && place.Y - words.Height / 2f < high;

        bool IsCovered(BattleUnit unit) => unit is { IsDead: false, modelPoints: { IsDestroyed: false } model }
            && UIFollow.PlaceIn(words.Transform.Parent, model.Seen(SocketName.Mid)) is var seen && LieOn(seen.X, seen.Y, seen.Y);
    }

    /// <summary>The units that wait for a tap. Many of them belong to the land, and aren't in the list of those who fight.</summary>
    static IEnumerable<BattleUnit> RipeUnits =>
        BattleManager.Instance?.allUnitList.Where(static unit => unit.modelPoints is { Actor.IsRipe: true }) ?? [];

    /// <summary>Returns where a unit's feet and the top of its head are seen, in the units of a widget's parent.</summary>
    internal static (Vector3 Foot, Vector3 Top) SpanOf(ModelPoints model, Transform? parent) =>
        (UIFollow.PlaceIn(parent, model.Seen(SocketName.Root)), UIFollow.PlaceIn(parent, model.Seen(SocketName.Top)));

    /// <summary>Returns the area of a rectangle that a text covers.</summary>
    internal static float Covered(Vector2 middle, Vector2 size, Vector2 min, Vector2 max)
    {
        var common = Vector2.Max(Vector2.Zero, Vector2.Min(middle + size / 2f, max) - Vector2.Max(middle - size / 2f, min));
        return common.X * common.Y;
    }

    /// <summary>
    /// Finds a place for a text about a unit, which is seen from foot to head: beside the unit, where the text hides nobody, neither now
    /// nor when enemies have come closer or the unit has moved by the stride. With a stride of 0 the text stays near the unit.
    /// </summary>
    public static Vector3 FindRoom(Widget words, Vector3 whom, float foot, float head, float stride)
    {
        const float halfHim = 120f, leader = 6f, columns = 6f, rows = 18f;
        var way = stride > 0f ? 12f : 80f;
        var (free, size) = (Free, new Vector2(words.Width, words.Height));
        FindFigures(words.Transform.Parent!);
        foreach (var (min, max) in FindMessages(words.Transform.Parent!, except: words))
            figures.Add((min, max, leader));
        figures.Add((new(whom.X - halfHim, foot), new(whom.X + halfHim, head), leader));
        figures.Add((new(whom.X - halfHim / 2f, foot - stride), new(whom.X + halfHim / 2f, head + stride), 2f));
        var (low, high) = (new Vector2(free.Left, free.Foot) + size / 2f, new Vector2(free.Right, free.Called) - size / 2f);
        var (best, least) = (low, float.MaxValue);
        for (var column = 0f; column <= columns; column++)
            for (var row = 0f; row <= rows; row++)
            {
                var next = low + (high - low) * new Vector2(column / columns, row / rows);
                var hidden = Hidden(next);
                if (hidden < least)
                    (best, least) = (next, hidden);
            }
        return new(best, 0f);

        float Hidden(Vector2 middle)
        {
            var hidden = way * Vector2.Distance(middle, new(whom.X, (foot + head) / 2f));
            foreach (var (min, max, weight) in figures)
                hidden += weight * Covered(middle, size, min, max);
            return hidden;
        }
    }

    static void FindFigures(Transform parent)
    {
        const float half = 0.4f, plume = 0.35f, coming = 110f, written = 60f, leader = 6f, fighter = 3f;
        figures.Clear();
        var battle = BattleManager.Instance;
        // The commander isn't in the list of units.
        foreach (var unit in battle?.unitList.Union(battle.Land?.ToTap ?? []).Union(RipeUnits).Append(battle.protagonist?.theUnit) ?? [])
            if (unit is { IsDead: false, modelPoints: { IsDestroyed: false } model })
            {
                var (foot, top) = (UIFollow.PlaceIn(parent, model.Seen(SocketName.Root)), UIFollow.PlaceIn(parent, model.OverHat));
                var height = MathF.Abs(top.Y - foot.Y);
                var width = half * height;
                var isMain = unit.isBoss || model.Actor.Leads || model.Actor.IsToTap || model.Actor.IsRipe;
                figures.Add((new(foot.X - width, MathF.Min(foot.Y, top.Y) - (unit.isMyCamp || isMain ? 0f : coming)),
                    new(foot.X + width, MathF.Max(foot.Y, top.Y) + plume * height), isMain ? leader : fighter));
            }
        if (OfBattle is { } hud)
            foreach (var sign in (Component[])[hud.clickRateLabel, hud.burstBar, hud.cannonSign])
            {
                var (min, max) = Bounds.Of(sign.SceneObject, parent);
                figures.Add((min, max, written));
            }
    }
}
