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
    /// <summary>Where and how the finger was lifted in this frame, even if it went down again in the same frame.</summary>
    public (Vector2 Position, TouchPhase Phase)? Lifted { get; init; }
}

/// <summary>The clipboard. This base class keeps the text inside the game.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}

/// <summary>What the player does, frame by frame. The window (or a test) reports events at any time; the next frame sees them.</summary>
public static class Input
{
    static readonly HashSet<Key> held = [];
    static readonly HashSet<Key> pressed = [];
    static readonly List<(Key Key, bool Down)> keyEvents = [];
    static readonly List<TouchPoint> touches = [];
    static readonly List<char> typedNext = [];
    static readonly Finger mouse = new(0);

    /// <summary>All fingers with events or on the screen, and the mouse. The finger that went down last is at the end.</summary>
    static readonly List<Finger> fingers = [mouse];
    static float wheelNext;

    static Input() => World.OnReset(Reset);

    /// <summary>Pixels, y up.</summary>
    public static Vector2 PointerPosition => mouse.Position;

    public static bool IsPointerDown => mouse.IsDown;

    /// <summary>Touches of this frame; the mouse acts as one. At most one of them began in this frame: the last one.</summary>
    public static IReadOnlyList<TouchPoint> Touches => touches;

    /// <summary>Text typed in this frame.</summary>
    public static string Typed { get; internal set; } = "";

    public static float Wheel { get; private set; }

    /// <summary>The window replaces it with the system's clipboard.</summary>
    public static Clipboard Clipboard { get; set; } = new();

    /// <summary>Whether the key went down in this frame.</summary>
    public static bool WentDown(Key key) => pressed.Contains(key);

    /// <summary>Whether any key went down in this frame.</summary>
    public static bool AnyWentDown => pressed.Count > 0;

    public static bool IsHeld(Key key) => held.Contains(key);

    /// <summary>Whether events of the key are still queued for the next frames.</summary>
    public static bool IsWaiting(Key key) => keyEvents.Exists(e => e.Key == key);

    public static void ReportKey(Key key, bool down) => keyEvents.Add((key, down));

    public static void ReportPointer(Vector2 position, bool down) => ReportFinger(0, position, down ? TouchPhase.Began : TouchPhase.Ended);

    /// <summary>Reports a finger on a touch screen; 0 is the mouse, or acts as one. A finger that is down already only moves.</summary>
    public static void ReportFinger(int id, Vector2 position, TouchPhase phase)
    {
        if (fingers.Find(f => f.Id == id) is not { } finger)
            fingers.Add(finger = new Finger(id));
        finger.Events.Add((position, phase));
    }

    public static void ReportText(char character) => typedNext.Add(character);

    public static void ReportWheel(float steps) => wheelNext += steps;

    /// <summary>Drops presses, text and wheel steps that were meant for the last scene; keeps which keys and fingers are down.</summary>
    public static void Skip()
    {
        foreach (var (key, down) in keyEvents)
            _ = down ? held.Add(key) : held.Remove(key);
        keyEvents.Clear();
        typedNext.Clear();
        wheelNext = 0f;
        foreach (var finger in fingers)
            finger.Skip();
    }

    /// <summary>Cancels all touches: the system doesn't report releases while another window is in front.</summary>
    public static void LetGo()
    {
        foreach (var finger in fingers)
            finger.Events.Add((finger.Events.Count > 0 ? finger.Events[^1].Position : finger.Position, TouchPhase.Cancelled));
    }

    /// <summary>
    /// Takes the reported events into this frame. A press or release is seen at the place where it happened: events after it wait for the
    /// next frame. Only a release and the press after it share a frame, which leaves room for fifty taps a second.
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

        Finger? pressing = null;
        foreach (var finger in fingers)
        {
            finger.Advance(canPress: pressing == null);
            if (finger.Now is { Phase: TouchPhase.Began })
                pressing = finger;
        }
        if (pressing != null && fingers.Remove(pressing))
            fingers.Add(pressing);
        touches.Clear();
        foreach (var finger in fingers)
            if (finger.Now is { } touch)
                touches.Add(touch);
        fingers.RemoveAll(static f => f != mouse && !f.IsDown && f.Events.Count == 0);
    }

    static void Reset()
    {
        held.Clear();
        pressed.Clear();
        keyEvents.Clear();
        touches.Clear();
        fingers.RemoveAll(static f => f != mouse);
        mouse.Forget();
        typedNext.Clear();
        Clipboard = new Clipboard();
        (Typed, Wheel, wheelNext) = ("", 0f, 0f);
    }

    /// <summary>The queued events of one finger, and its state in this frame.</summary>
    sealed class Finger(int id)
    {
        public int Id => id;
        public List<(Vector2 Position, TouchPhase Phase)> Events { get; } = [];
        public Vector2 Position { get; private set; }
        public bool IsDown { get; private set; }

        /// <summary>The finger's touch in this frame, or null if it isn't on the screen.</summary>
        public TouchPoint? Now { get; private set; }

        public void Advance(bool canPress)
        {
            var lift = IsDown ? Events.FindIndex(static e => e.Phase >= TouchPhase.Ended) : -1;
            var press = IsDown && lift < 0 ? -1 : Events.FindIndex(lift + 1, static e => e.Phase == TouchPhase.Began);
            var isPress = press >= 0 && canPress;
            var last = isPress ? press : lift >= 0 ? lift : press >= 0 ? press - 1 : Events.Count - 1;
            (Vector2 Position, TouchPhase Phase)? lifted = lift < 0 ? null : Events[lift];
            if (last >= 0)
                Position = Events[last].Position;
            Events.RemoveRange(0, last + 1);
            IsDown = isPress || IsDown && lift < 0;
            Now = isPress ? new TouchPoint(id, Position, TouchPhase.Began) { Lifted = lifted }
                : IsDown ? new TouchPoint(id, Position, TouchPhase.Moved)
                : lifted is { } end ? new TouchPoint(id, Position, end.Phase) { Lifted = lifted } : null;
        }

        public void Skip()
        {
            if (Events.Count == 0)
                return;
            var (position, isLifted) = (Events[^1].Position, Events.Exists(static e => e.Phase >= TouchPhase.Ended));
            Events.Clear();
            Events.Add((position, isLifted ? TouchPhase.Ended : TouchPhase.Moved));
        }

        public void Forget()
        {
            Events.Clear();
            (Position, IsDown, Now) = (default, false, null);
        }
    }
}
