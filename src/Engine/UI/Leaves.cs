namespace Quillmark.Engine;

/// <summary>
/// Lays out the leaves of a screen: stacked in tall windows, side by side in wide ones, as large as the free room allows. Every child is a
/// widget around its own middle; inactive children take no room.
/// </summary>
public sealed class Leaves : Listed<Leaves>
{
    const float WideFrom = 1.2f;

    /// <summary>Minimum ratio of width to height at which leaves that stand apart are side by side.</summary>
    const float ApartFrom = 1.45f;

    /// <summary>Largest scales of stacked leaves, in tall windows and in those of medium width.</summary>
    const float LargestBelowEachOther = 1.08f, LargestInMiddle = 1.2f;

    readonly List<(Transform Place, Vector2 Size)> shown = [];
    bool wasWide, takesTouches = true;
    int seen;

    /// <summary>Free units at the upper and the lower edge of the screen, and between two leaves.</summary>
    public float Above { get; set; }
    public float Below { get; set; }
    public float Gap { get; set; } = 24f;

    /// <summary>Position of the leaves in a room that is higher than they are: 0 at its lower edge, 1 at the upper one.</summary>
    public float Pivot { get; set; } = 0.5f;
    public float LargestScale { get; set; } = 1.6f;

    /// <summary>If above 0, leaves side by side stand at the screen's edges and leave at least so many units free between them.</summary>
    public float Apart { get; set; }

    /// <summary>Called when the window has become wide, or tall again.</summary>
    public EventList OnTurned = new();

    public static bool AreSideBySide => IsWiderThan(WideFrom);

    /// <summary>Whether the window is wide, but too narrow for leaves at its edges: those stand in its middle.</summary>
    public static bool AreInMiddle => AreSideBySide && !IsWiderThan(ApartFrom);

    /// <summary>Whether these leaves stand side by side.</summary>
    public bool IsWide => IsWiderThan(Apart > 0f ? ApartFrom : WideFrom);

    static bool IsWiderThan(float share) => UIRoot.ScreenSize is var screen && screen.X > screen.Y * share;

    /// <summary>Whether a leaf that takes touches covers a place, given in units from the middle of the screen.</summary>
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

    /// <summary>Switches the touch areas of the leaves. Touches go through leaves that slide away.</summary>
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
        var all = isWide ? new Vector2(Sum(static s => s.X), Most(static s => s.Y))
            : new Vector2(Most(static s => s.X), Sum(static s => s.Y));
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
