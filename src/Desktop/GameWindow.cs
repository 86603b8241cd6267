namespace Quillmark.Desktop;

using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_GLAttr;
using static SDL.SDL3;

/// <summary>The game's window and its events: what the player does there reaches the game in its order.</summary>
sealed unsafe class GameWindow : IDisposable
{
    const int LeastWidth = 225, LeastHeight = 400;

    /// <summary>Least width by height: in a slimmer window a land would end below the upper edge.</summary>
    const float Slimmest = 0.45f;

    const string FullScreenKey = "fullScreen", MaximizedKey = "windowMaximized", WidthKey = "windowWidth", HeightKey = "windowHeight";

    static readonly Dictionary<uint, Key> keys = new()
    {
        [SDLK_ESCAPE] = Key.Escape, [SDLK_RETURN] = Key.Enter, [SDLK_KP_ENTER] = Key.Enter, [SDLK_BACKSPACE] = Key.Backspace,
        [SDLK_DELETE] = Key.Delete, [SDLK_TAB] = Key.Tab, [SDLK_LEFT] = Key.Left, [SDLK_RIGHT] = Key.Right, [SDLK_UP] = Key.Up,
        [SDLK_DOWN] = Key.Down, [SDLK_HOME] = Key.Home, [SDLK_END] = Key.End, [SDLK_SPACE] = Key.Space, [SDLK_LCTRL] = Key.Control,
        [SDLK_RCTRL] = Key.Control, [SDLK_LSHIFT] = Key.Shift, [SDLK_RSHIFT] = Key.Shift, [SDLK_F1] = Key.F1, [SDLK_F2] = Key.F2,
        [SDLK_F3] = Key.F3, [SDLK_A] = Key.A, [SDLK_C] = Key.C, [SDLK_V] = Key.V, [SDLK_X] = Key.X, [SDLK_1] = Key.Digit1,
        [SDLK_2] = Key.Digit2, [SDLK_3] = Key.Digit3, [SDLK_4] = Key.Digit4, [SDLK_5] = Key.Digit5,
    };

    readonly SDL_Window* window;

    /// <summary>Least time from one picture to the next.</summary>
    readonly TimeSpan pause;
    long shown;

    /// <summary>Whether the window has the player's own size, which is saved for the next start.</summary>
    readonly bool isPlayers;

    /// <summary>The mouse button or finger that moves the pointer; 0 if none. Others that go down meanwhile are further fingers.</summary>
    int leader;
    bool isWriting, isFullScreen;

    /// <summary>Place of the line that is being written, beside which the system shows its list of characters.</summary>
    Vector3 writesAt;

    /// <summary>Without a size the window has the player's own. Without a pace, pictures come as fast as they can.</summary>
    public GameWindow((int Width, int Height)? size = null, bool isHidden = false, bool hasPace = false)
    {
        Begin();
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
        isPlayers = size == null;
        isFullScreen = Display.IsFullScreen = isPlayers && Preferences.GetInt(FullScreenKey) == 1;
        var (width, height) = size ?? FitScreen();
        window = SDL_CreateWindow("Quillmark"u8, width, height, (SDL_WindowFlags)(SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE
            | (isHidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_HIGH_PIXEL_DENSITY) | (isFullScreen ? SDL_WINDOW_FULLSCREEN : 0)
            | (isPlayers && Preferences.GetInt(MaximizedKey) == 1 ? SDL_WINDOW_MAXIMIZED : 0)));
        if (window == null || SDL_GL_CreateContext(window) == null)
        {
            Log.Error($"No window can be opened: the game needs a display and OpenGL 3.3 ({SDL_GetError()})");
            SDL_DestroyWindow(window);
            // A player who started the game by a click sees no log. A measured or scripted run has nobody to read a window.
            if (isPlayers && hasPace)
                NoticeWindow.Show(NoticeWindow.LacksOpenGl, static () => false);
            Environment.Exit(1);
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&HearRaylib);
        Rlgl.LoadExtensions((delegate* unmanaged[Cdecl]<byte*, nint>)&FindFunction);
        Rlgl.GlInit(width, height);
        SDL_GL_SetSwapInterval(hasPace ? 1 : 0);
        // The monitor sets the pace. Where the system doesn't wait for it, as on a virtual screen, this pause does. It is a little shorter,
        // so that the two don't interfere.
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        if (hasPace)
            pause = TimeSpan.FromSeconds(1f / (Math.Max(60f, mode == null ? 0f : mode->refresh_rate) + 4f));
        if (isHidden)
            return;
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        // SDL takes 0 for "no limit", but tells it to X11 as a ratio: KDE then presses the window flat.
        SDL_SetWindowAspectRatio(window, Slimmest, 100f);
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.Resize(width, height);
        Input.Clipboard = new SystemClipboard();
    }

    public bool IsClosed { get; private set; }

    /// <summary>Whether the window is minimised. The music's thread reads this, too.</summary>
    public static volatile bool IsPutAway;

    /// <summary>Returns the system's language, such as "zh-TW".</summary>
    public static string FindLocale()
    {
        using var all = SDL_GetPreferredLocales();
        return all is not { Count: > 0 } ? ""
            : $"{Marshal.PtrToStringUTF8((nint)all[0].language)}-{Marshal.PtrToStringUTF8((nint)all[0].country)}";
    }

    /// <summary>Starts SDL. Called before any window is opened.</summary>
    public static void Begin()
    {
        // The click that brings the window to the front counts in the game, too.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // With XInput2, a quick click comes twice if the desktop looks at it first. This hint is undocumented: ".ci/clicks" tells when it
        // no longer works. Without XInput2, X11 knows one finger, as a mouse.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // Some Linux desktops leave the window's frame to this library. Where it is missing, X11 draws a frame, though pictures are soft
        // on a scaled screen.
        if (OperatingSystem.IsLinux() && !NativeLibrary.TryLoad("libdecor-0.so.0", out _))
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland"u8);
        // Each event comes once: fingers as fingers, pens as a mouse.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"u8);
        SDL_SetHint(SDL_HINT_PEN_TOUCH_EVENTS, "0"u8);
        // The compositor stays on, and with it the desktop's shadows.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>Closes the window. May be called from any thread.</summary>
    public static void Close()
    {
        var end = new SDL_Event { type = (uint)SDL_EVENT_QUIT };
        SDL_PushEvent(&end);
    }

    public void Hide() => SDL_HideWindow(window);

    public void SetIcon(ReadOnlySpan<byte> pixels, int size)
    {
        fixed (byte* data = pixels)
        {
            var icon = SDL_CreateSurfaceFrom(size, size, SDL_PIXELFORMAT_RGBA32, (nint)data, size * 4);
            SDL_SetWindowIcon(window, icon);
            SDL_DestroySurface(icon);
        }
    }

    /// <summary>Shows the drawn picture, and waits until the next one is due.</summary>
    public void Show()
    {
        SDL_GL_SwapWindow(window);
        if (pause - Stopwatch.GetElapsedTime(shown) is { Ticks: > 0 } rest)
            SDL_DelayPrecise((ulong)rest.TotalNanoseconds);
        shown = Stopwatch.GetTimestamp();
    }

    /// <summary>Passes the events since the last picture to the game. Waits as long as the window is minimised.</summary>
    public void Hear(bool isPlayed)
    {
        ListenForText();
        SDL_Event what;
        do
            while (SDL_PollEvent(&what))
                if (isPlayed || what.Type < SDL_EVENT_KEY_DOWN)
                    Hear(what, isPlayed);
        while (!IsClosed && (IsPutAway = Is(SDL_WINDOW_MINIMIZED)) && SDL_WaitEvent(null));
        if (isFullScreen == Display.IsFullScreen)
            return;
        Keep();
        Preferences.Save();
        SDL_SetWindowFullscreen(window, isFullScreen = !isFullScreen);
    }

    /// <summary>Saves for the next start whether the window is maximised or fills the screen.</summary>
    public void Keep()
    {
        if (!isPlayers)
            return;
        Preferences.Set(FullScreenKey, Display.IsFullScreen ? 1 : 0);
        if (!Is(SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED))
            Preferences.Set(MaximizedKey, Is(SDL_WINDOW_MAXIMIZED) ? 1 : 0);
    }

    /// <summary>Saves the window's size. A maximised or full-screen window returns to the size that it had before.</summary>
    void KeepSize(int width, int height)
    {
        if (!isPlayers || Is(SDL_WINDOW_FULLSCREEN | SDL_WINDOW_MINIMIZED | SDL_WINDOW_MAXIMIZED))
            return;
        Preferences.Set(WidthKey, width);
        Preferences.Set(HeightKey, height);
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(SDL_GL_GetCurrentContext());
        SDL_Quit();
    }

    /// <summary>Returns the saved size. At the first start the window is as high as there is room, and three quarters as wide.</summary>
    static (int Width, int Height) FitScreen()
    {
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room))
            return (720, 1280);
        // Leaves room for the window's frame.
        var most = (int)(room.h * 0.92f);
        int width = Preferences.GetInt(WidthKey, most * 3 / 4), height = Preferences.GetInt(HeightKey, most);
        return (Math.Clamp(width, LeastWidth, Math.Max(LeastWidth, room.w)), height > room.h ? most : Math.Max(height, LeastHeight));
    }

    /// <summary>Whether the window is in any of these states.</summary>
    bool Is(ulong states) => ((ulong)SDL_GetWindowFlags(window) & states) != 0;

    /// <summary>Pixels per point: some desktops count in points, and a sharp screen has more than one pixel in each.</summary>
    float Density => SDL_GetWindowPixelDensity(window);

    void Hear(in SDL_Event what, bool isPlayed)
    {
        switch (what.Type)
        {
            case SDL_EVENT_QUIT: IsClosed = true; break;
            case SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Screen.Resize(what.window.data1, what.window.data2); break;
            case SDL_EVENT_WINDOW_RESIZED: KeepSize(what.window.data1, what.window.data2); break;
            case SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                isFullScreen = Display.IsFullScreen = what.Type == SDL_EVENT_WINDOW_ENTER_FULLSCREEN;
                break;
            case SDL_EVENT_WINDOW_FOCUS_GAINED: World.TellFocus(true); break;
            case SDL_EVENT_WINDOW_FOCUS_LOST:
                World.TellFocus(false);
                if (isPlayed)
                    Input.LetGo();
                leader = 0;
                break;
            case SDL_EVENT_KEY_DOWN or SDL_EVENT_KEY_UP: HearKey(what.key); break;
            case SDL_EVENT_MOUSE_WHEEL: Input.ReportWheel(what.wheel.y); break;
            case SDL_EVENT_MOUSE_MOTION when leader <= (int)SDL_BUTTON_RIGHT:
                HearFinger(0, new Vector2(what.motion.x, what.motion.y) * Density, TouchPhase.Moved);
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EVENT_MOUSE_BUTTON_UP when what.button.button is SDL_BUTTON_LEFT or SDL_BUTTON_RIGHT:
                HearFinger(what.button.button, new Vector2(what.button.x, what.button.y) * Density,
                    what.button.down ? TouchPhase.Began : TouchPhase.Ended);
                break;
            case SDL_EVENT_FINGER_DOWN: HearFinger(what.tfinger, TouchPhase.Began); break;
            case SDL_EVENT_FINGER_MOTION: HearFinger(what.tfinger, TouchPhase.Moved); break;
            case SDL_EVENT_FINGER_UP: HearFinger(what.tfinger, TouchPhase.Ended); break;
            case SDL_EVENT_FINGER_CANCELED: HearFinger(what.tfinger, TouchPhase.Cancelled); break;
            case SDL_EVENT_TEXT_INPUT:
                foreach (var letter in what.text.GetText() ?? "")
                    Input.ReportText(letter);
                break;
        }
    }

    void HearFinger(in SDL_TouchFingerEvent what, TouchPhase phase)
    {
        // Fingers on a touchpad move the mouse.
        if (SDL_GetTouchDeviceType(what.touchID) is SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_ABSOLUTE
            or SDL_TouchDeviceType.SDL_TOUCH_DEVICE_INDIRECT_RELATIVE)
            return;
        const int afterButtons = 8;
        HearFinger(afterButtons + (int)((ulong)what.fingerID & 0xFFFFFF),
            new Vector2(what.x * Screen.Width, what.y * Screen.Height), phase);
    }

    void HearFinger(int who, Vector2 place, TouchPhase phase)
    {
        if (phase == TouchPhase.Began && leader == 0)
            leader = who;
        Input.ReportFinger(who == leader ? 0 : who, place with { Y = Screen.Height - place.Y }, phase);
        if (phase >= TouchPhase.Ended && who == leader)
            leader = 0;
    }

    void HearKey(in SDL_KeyboardEvent what)
    {
        if ((uint)what.key == SDLK_F11 && what.down && !what.repeat)
            Display.IsFullScreen = !Display.IsFullScreen;
        if (!keys.TryGetValue((uint)what.key, out var key))
            return;
        // A held key repeats only while text is written, and no faster than the game handles it.
        if (what.repeat && (!isWriting || Input.IsWaiting(key)))
            return;
        if (what.repeat)
            Input.ReportKey(key, false);
        Input.ReportKey(key, what.down);
    }

    /// <summary>Turns on the system's text input, with its list of characters beside the line, only while a line is edited.</summary>
    void ListenForText()
    {
        var line = Touch.Line;
        // The line may still move: the chat's slides in from below the window.
        if (line != null && UIRoot.Current?.Camera?.WorldToScreen(line.Transform.Position) is { } middle && middle != writesAt)
        {
            writesAt = middle;
            var (x, y, height) = (middle.X / Density, (Screen.Height - middle.Y) / Density, Screen.Height / 40 / Density);
            var place = new SDL_Rect { x = (int)x, y = (int)y, w = 1, h = (int)height };
            SDL_SetTextInputArea(window, &place, 0);
        }
        if (isWriting == (line != null))
            return;
        isWriting = line != null;
        _ = isWriting ? SDL_StartTextInput(window) : SDL_StopTextInput(window);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint FindFunction(byte* name) => SDL_GL_GetProcAddress(name);

    /// <summary>Logs Raylib's messages, except those about audio: the game itself tells when there is no sound.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void HearRaylib(int level, sbyte* format, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)values);
        if (!message.StartsWith("AUDIO:", StringComparison.Ordinal))
            Log.Warning(message);
    }

    sealed class SystemClipboard : Clipboard
    {
        public override string Text
        {
            get => SDL_GetClipboardText() ?? "";
            set => SDL_SetClipboardText(value);
        }
    }
}
