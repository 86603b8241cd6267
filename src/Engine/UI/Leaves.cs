namespace Quillmark.Engine;

/// <summary>
/// The leaves of a screen: below each other in tall windows, side by side in wide ones, as large as the room between the screen's strips
/// lets them be. Every child is a widget around its own middle; one that is switched off takes no room.
/// </summary>
public sealed class Leaves : Listed<Leaves>
{
    const float WideFrom = 1.2f;

    /// <summary>Where something is to be seen between them, a narrower window has them below each other, too.</summary>
    const float ApartFrom = 1.45f;

    /// <summary>In tall windows the leaves have their own size, or a little more.</summary>
    const float LargestBelowEachOther = 1.08f, LargestInMiddle = 1.2f;

    readonly List<(Transform Place, Vector2 Size)> shown = [];
    bool wasWide, takesTouches = true;
    int seen;

    /// <summary>Units that stay free at the upper and the lower edge of the screen, and between two leaves.</summary>
    public float Above { get; set; }
    public float Below { get; set; }
    public float Gap { get; set; } = 24f;

    /// <summary>Where the leaves stand in a room that is higher than they are: 0 at its lower edge, 1 at the upper one.</summary>
    public float Pivot { get; set; } = 0.5f;
    public float LargestScale { get; set; } = 1.6f;

    /// <summary>Side by side, they stand at the screen's edges and leave so many units of its middle free.</summary>
    public float Apart { get; set; }

    /// <summary>The window has become wide, or tall again.</summary>
    public EventList OnTurned = new();

    public static bool AreSideBySide => IsWiderThan(WideFrom);

    /// <summary>There is no room between them: those that would stand at a wide window's edges are in its middle.</summary>
    public static bool AreInMiddle => AreSideBySide && !IsWiderThan(ApartFrom);

    /// <summary>Whether these ones are.</summary>
    public bool IsWide => IsWiderThan(Apart > 0f ? ApartFrom : WideFrom);

    static bool IsWiderThan(float share) => UIRoot.ScreenSize is var screen && screen.X > screen.Y * share;

    /// <summary>One of them lies before this place of the screen, from its middle, and doesn't glide away.</summary>
    public static bool Cover(Vector3 place) => running.Any(leaves => leaves.takesTouches && leaves.shown.Any(leaf =>
        leaf.Place.SceneObject.Active && Vector3.Abs(place - leaf.Place.LocalPosition) / leaf.Place.LocalScale is var way
        && way.X < leaf.Size.X / 2f && way.Y < leaf.Size.Y / 2f));

    protected internal override void OnEnabled()
    {
        (seen, wasWide) = (0, IsWide);
        base.OnEnabled();
    }

    protected internal override void OnFrame()
    {
        if (wasWide != IsWide)
        {
            wasWide = !wasWide;
            OnTurned.Run(this);
        }
        var state = HashCode.Combine(UIRoot.ScreenSize);
        foreach (var child in Transform.Children)
            if (child.SceneObject.Active && child.SceneObject.Get<Widget>() is { } leaf)
                state = HashCode.Combine(state, leaf.Width, leaf.Height, leaf.SceneObject.Name);
        if (state != seen)
            Reposition();
        seen = state;
    }

    /// <summary>What glides away is only looked at: a touch goes through it.</summary>
    public void TakeTouches(bool doThey)
    {
        takesTouches = doThey;
        foreach (var area in SceneObject.GetAllInChildren<TouchArea>(includeInactive: true))
            area.Enabled = doThey;
    }

    public void Reposition()
    {
        shown.Clear();
        foreach (var child in Transform.Children)
            if (child.SceneObject.Active && child.SceneObject.Get<Widget>() is { } leaf)
                shown.Add((child, new Vector2(leaf.Width, leaf.Height)));
        if (shown.Count == 0)
            return;
        var (isWide, screen) = (IsWide, UIRoot.ScreenSize);
        var gaps = Gap * (shown.Count - 1);
        var room = screen with { Y = screen.Y - Above - Below };
        float Sum(Func<Vector2, float> side) => shown.Sum(leaf => side(leaf.Size)) + gaps;
        float Most(Func<Vector2, float> side) => shown.Max(leaf => side(leaf.Size));
        var all = isWide ? new Vector2(Sum(static s => s.X), Most(static s => s.Y)) : new Vector2(Most(static s => s.X), Sum(static s => s.Y));
        var largest = isWide ? LargestScale : AreInMiddle ? LargestInMiddle : LargestBelowEachOther;
        var scale = MathF.Min(largest, MathF.Min((room.X - 2f * Gap - (isWide ? Apart : 0f)) / all.X, room.Y / all.Y));

        var bottom = -screen.Y / 2f + Below;
        var between = Gap * scale;
        if (isWide && Apart > 0f && shown.Count > 1)
            between += (room.X - 2f * Gap - all.X * scale) / (shown.Count - 1);
        var x = -(Sum(static s => s.X) * scale + (between - Gap * scale) * (shown.Count - 1)) / 2f;
        var y = bottom + room.Y * Pivot + all.Y * scale * (1f - Pivot);
        foreach (var (place, leaf) in shown)
        {
            var size = leaf * scale;
            place.LocalPosition = isWide ? new Vector3(x + size.X / 2f, bottom + (room.Y - size.Y) * Pivot + size.Y / 2f, 0f)
                : new Vector3(0f, y - size.Y / 2f, 0f);
            place.LocalScale = new Vector3(scale, scale, 1f);
            x += size.X + between;
            y -= size.Y + between;
        }
    }
}
