namespace Quillmark.Engine;

public enum Key
{
    None,
    Escape,
    Enter,
    Backspace,
    Delete,
    Tab,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Space,
    Control,
    Shift,
    F1,
    F2,
    F3,
    F4,
    F5,
    F6,
    F7,
    F8,
    F9,
    F10,
    F11,
    F12,
    A,
    C,
    V,
    X,
    Digit1,
    Digit2,
    Digit3,
    Digit4,
    Digit5,
}

public enum TouchPhase
{
    Began,
    Moved,
    Ended,
    Cancelled,
}

/// <summary>One finger, or the mouse with its left button held. Pixels, y up.</summary>
public readonly record struct TouchPoint(int Id, Vector2 Position, TouchPhase Phase)
{
    /// <summary>Where it was lifted in the same frame, before it went down anew.</summary>
    public Vector2? LiftedAt { get; init; }
}

/// <summary>Text that was copied. This one stays inside the game.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}

/// <summary>
/// What the player does, frame by frame. The window (or a test) reports events at any time; the next frame sees them.
/// </summary>
public static class Input
{
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly List<(Key Key, bool Down)> keyEvents = [];
    static readonly List<(Vector2 Position, bool Down)> pointerEvents = [];
    static readonly List<TouchPoint> touches = [];
    static readonly List<TouchPoint> fingerEvents = [];
    static readonly List<char> typedNext = [];
    static bool pointerDown;
    static float wheelNext;

    static Input() => World.OnReset(Reset);

    /// <summary>Pixels, y up.</summary>
    public static Vector2 PointerPosition { get; private set; }

    public static bool IsPointerDown => pointerDown;

    /// <summary>Touches of this frame; the mouse acts as one.</summary>
    public static IReadOnlyList<TouchPoint> Touches => touches;

    /// <summary>Text typed in this frame.</summary>
    public static string Typed { get; private set; } = "";

    public static float Wheel { get; private set; }

    /// <summary>The window puts the machine's own here.</summary>
    public static Clipboard Clipboard { get; set; } = new();

    /// <summary>True in the one frame in which the key went down.</summary>
    public static bool WentDown(Key key) => pressed.Contains(key);

    public static bool IsHeld(Key key) => held.Contains(key);

    public static void ReportKey(Key key, bool down) => keyEvents.Add((key, down));

    public static void ReportPointer(Vector2 position, bool down) => pointerEvents.Add((position, down));

    /// <summary>A finger on a touch screen; ids from 1 on, 0 is the mouse.</summary>
    public static void ReportFinger(int id, Vector2 position, TouchPhase phase) => fingerEvents.Add(new TouchPoint(id, position, phase));

    public static void ReportText(char character) => typedNext.Add(character);

    public static void ReportWheel(float steps) => wheelNext += steps;

    /// <summary>
    /// Takes over what was reported. A press and a release are each seen where they were: whatever came after them before the same frame is
    /// for the next one. Only a release and the press after it share one: there is room for fifty taps a second.
    /// </summary>
    internal static void Begin()
    {
        pressed.Clear();
        var used = 0;
        for (; used < keyEvents.Count && !pressed.Contains(keyEvents[used].Key); used++)
            if (!keyEvents[used].Down)
                held.Remove(keyEvents[used].Key);
            else if (held.Add(keyEvents[used].Key))
                pressed.Add(keyEvents[used].Key);
        keyEvents.RemoveRange(0, used);

        Typed = typedNext.Count == 0 ? "" : string.Concat(typedNext);
        typedNext.Clear();
        (Wheel, wheelNext) = (wheelNext, 0f);

        touches.Clear();
        var lift = pointerDown ? pointerEvents.FindIndex(static e => !e.Down) : -1;
        var press = pointerDown && lift < 0 ? -1 : pointerEvents.FindIndex(lift + 1, static e => e.Down);
        Vector2? liftedAt = lift < 0 ? null : pointerEvents[lift].Position;
        var last = press >= 0 ? press : lift >= 0 ? lift : pointerEvents.Count - 1;
        if (last >= 0)
            (PointerPosition, pointerDown) = pointerEvents[last];
        pointerEvents.RemoveRange(0, last + 1);
        if (pointerDown)
            touches.Add(new TouchPoint(0, PointerPosition, press < 0 ? TouchPhase.Moved : TouchPhase.Began) { LiftedAt = liftedAt });
        else if (lift >= 0)
            touches.Add(new TouchPoint(0, PointerPosition, TouchPhase.Ended));
        touches.AddRange(fingerEvents);
        fingerEvents.Clear();
    }

    static void Reset()
    {
        held.Clear();
        pressed.Clear();
        keyEvents.Clear();
        pointerEvents.Clear();
        touches.Clear();
        fingerEvents.Clear();
        typedNext.Clear();
        Clipboard = new Clipboard();
        (pointerDown, PointerPosition, Typed, Wheel, wheelNext) = (false, default, "", 0f, 0f);
    }
}
