namespace Quillmark.Desktop;

using System.Collections.Concurrent;
using System.Runtime.InteropServices;

/// <summary>
/// The window tells with each picture whether the mouse's button is down. A click that begins and ends in between would be lost, so this asks the
/// system itself all the time, beside the game.
/// </summary>
sealed partial class MouseWatch
{
    const int Pause = 8;

    readonly ConcurrentQueue<(Vector2 Place, bool IsDown)> changes = [];

    MouseWatch(Func<(Vector2 Place, bool IsDown)> ask) => new Thread(() =>
    {
        for (var wasDown = ask().IsDown; ; Thread.Sleep(Pause))
            if (ask() is var now && now.IsDown != wasDown)
            {
                wasDown = now.IsDown;
                changes.Enqueue(now);
            }
    }) { IsBackground = true, Priority = ThreadPriority.AboveNormal, Name = "mouse" }.Start();

    /// <summary>Until the system has told of a first click, the window's word has to do: some keep the mouse to themselves.</summary>
    public bool Hears { get; private set; }

    /// <summary>Null where the system can't be asked at all.</summary>
    public static MouseWatch? Begin()
    {
        if (OperatingSystem.IsWindows())
            return new MouseWatch(static () => (GetCursorPos(out var place) ? new Vector2((int)place, (int)(place >> 32)) : default,
                (GetAsyncKeyState(1) | GetAsyncKeyState(2)) < 0));
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libX11.so.6", out _) || XOpenDisplay(null) is not (not 0 and var display))
            return null;
        const uint left = 1 << 8, right = 1 << 10;
        var root = XDefaultRootWindow(display);
        return new MouseWatch(() =>
        {
            XQueryPointer(display, root, out _, out _, out var x, out var y, out _, out _, out var mask);
            return (new Vector2(x, y), (mask & (left | right)) != 0);
        });
    }

    /// <summary>The next press or release, and where it was on the screen.</summary>
    public bool TryTake(out Vector2 place, out bool isDown)
    {
        var isThere = changes.TryDequeue(out var change);
        (place, isDown) = change;
        Hears |= isThere;
        return isThere;
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int rootX, out int rootY, out int x, out int y,
        out uint mask);

    [LibraryImport("user32")]
    private static partial short GetAsyncKeyState(int key);

    [LibraryImport("user32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetCursorPos(out long place);
}
