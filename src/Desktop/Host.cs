namespace Quillmark.Desktop;

using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>The window: runs the frames that are due, hands over what the player does, and draws in between.</summary>
sealed class Host(HostOptions options)
{
    /// <summary>After a halt, no more than this is caught up.</summary>
    const int MostFramesAtOnce = 3;

    static readonly Vector4 background = new(0.08f, 0.05f, 0.13f, 1f);

    readonly Measure? measure = options.Measures || options.TourRounds > 0 ? new() : null;

    /// <summary>Frames that the game is behind. Begins with one, so that the first picture shows something.</summary>
    double due = 1;
    float sinceSceneLoad;
    bool isNewScene;
    volatile bool isToldToEnd;
    Tour? tour;

    /// <summary>Opens the window and stays until it is closed. Build makes the first scene.</summary>
    public int Run(Action build)
    {
        if (!File.Exists(Device.AssetsPath + "/version.txt"))
        {
            Log.Error($"The game's files are missing: there is no {Device.AssetsPath}/version.txt. Build it again, or install it again.");
            return 1;
        }
        // What was drawn before is read while the system opens the window.
        var painters = Task.Run(static () =>
        {
            var pictures = new Pictures();
            var stage = new StagePainter(pictures);
            stage.Begin();
            return (Pictures: pictures, Stage: stage);
        });
        OpenWindow();
        button = options.Script == null ? MouseWatch.Begin() : null;
        // Whoever ends the process from outside gets the same farewell as the window's own button.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoon);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoon);
        try
        {
            Play(build, painters);
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return 1;
        }
        finally
        {
            DrawnStore.Finish();
            Raylib.CloseWindow();
        }
        measure?.Report();
        return 0;
    }

    void Play(Action build, Task<(Pictures Pictures, StagePainter Stage)> painters)
    {
        using var speaker = new Speaker();
        var made = painters.GetAwaiter().GetResult();
        using var pictures = made.Pictures;
        using var stage = made.Stage;
        using var ui = new UiPainter(pictures, stage);
        Camera.CaptureSource = (camera, width, height) => Capture(stage, ui, camera, width, height);
        build();
        if (options.TourRounds > 0)
        {
            tour = new SceneObject("Tour").Add<Tour>();
            (tour.Rounds, tour.Measure) = (options.TourRounds, measure!);
        }
        SetIcon(pictures);
        while (!Raylib.WindowShouldClose() && !isToldToEnd && !IsOver())
        {
            measure?.Begin();
            var begun = Stopwatch.GetTimestamp();
            var blend = RunFrames();
            TidyUp(stage, ui);
            speaker.Update();
            measure?.BeginDrawing();
            Novelty.BeginPicture(Stopwatch.GetElapsedTime(begun));
            Draw(stage, ui, blend);
            measure?.End();
            if (options.Script?.TakeMeasured() is { } part)
                measure?.Report(part);
            // Only the first picture is worth waiting for; later ones must not halt the game.
            Novelty.Waits = options.InStep;
        }
        World.TellQuit();
        Preferences.Save();
        // Its end keeps what was drawn for the next start; nobody has to watch that.
        Raylib.SetWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>
    /// Between two scenes the memory of the last one goes back to the system: by themselves neither heap would do it as long as the machine has
    /// enough. The loading screen hides the moment that it takes.
    /// </summary>
    void TidyUp(StagePainter stage, UiPainter ui)
    {
        // The last scene's pictures went with the first one of this.
        if (isNewScene)
            NativeHeap.Trim();
        isNewScene = Clock.SinceSceneLoad < sinceSceneLoad;
        sinceSceneLoad = Clock.SinceSceneLoad;
        if (!isNewScene)
            return;
        using var _ = Cost.Of("tidying up");
        stage.ForgetScene();
        ui.ForgetScene();
        Canvas.LetGo();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        NativeHeap.Trim();
    }

    sealed class SystemClipboard : Clipboard
    {
        public override string Text
        {
            get => Raylib.GetClipboardText_();
            set => Raylib.SetClipboardText(value);
        }
    }

    void EndSoon(PosixSignalContext signal)
    {
        signal.Cancel = true;
        isToldToEnd = true;
    }

    unsafe void OpenWindow()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&HearRaylib);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | (options.InStep || options.Measures ? 0 : ConfigFlags.VSyncHint));
        var (width, height) = options.Size ?? (720, 1280);
        Raylib.InitWindow(width, height, "Quillmark");
        Raylib.SetExitKey(KeyboardKey.Null);
        // The monitor sets the pace. Where nothing waits for it, as on a virtual screen, this does; a little faster, so that the two don't
        // quarrel.
        if (options is { InStep: false, Measures: false })
            Raylib.SetTargetFPS(Math.Max(60, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor())) + 4);
        Raylib.SetWindowMinSize(225, 400);
        FitWindow();
        Input.Clipboard = new SystemClipboard();
        Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
    }

    /// <summary>Drawn beside the first frames: the window doesn't wait for it.</summary>
    static void SetIcon(Pictures pictures)
    {
        const int size = 128;
        if (PictureBook.Shared.Find("icon:tower/violet/item") is not { } source)
            return;
        var drawing = Task.Run(() => pictures.Art.Rasterise(source, size, size));
        Pending.Add(drawing, () =>
        {
            unsafe
            {
                fixed (byte* pixels = drawing.Result)
                    Raylib.SetWindowIcon(new Image { Data = pixels, Width = size, Height = size, Mipmaps = 1,
                        Format = PixelFormat.UncompressedR8G8B8A8 });
            }
        });
    }

    /// <summary>
    /// The library goes on without a window and then reads what isn't there: the message is the last moment to end in order.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    internal static unsafe void HearRaylib(int level, sbyte* format, sbyte* values)
    {
        var message = Logging.GetLogMessage((nint)format, (nint)values);
        // 65542 and 65543: no OpenGL, or too old a version.
        if (message.StartsWith("GLFW: Failed to initialize", StringComparison.Ordinal) || message.Contains("Error: 65542")
            || message.Contains("Error: 65543"))
        {
            Log.Error("No window can be opened: the game needs a display and OpenGL 3.3");
            Environment.Exit(1);
        }
        // The game itself says in plain words that there is no sound or no window.
        if (!message.StartsWith("GLFW: Error", StringComparison.Ordinal) && !message.StartsWith("AUDIO:", StringComparison.Ordinal))
            Log.Warning(message);
    }

    bool IsOver() => options.EndsAfter is { } end && Clock.Played >= end || options.Script is { IsOver: true } || tour is { IsOver: true };

    void FitWindow()
    {
        if (options.Size != null)
            return;
        var monitor = Raylib.GetCurrentMonitor();
        int wide = Raylib.GetMonitorWidth(monitor), high = (int)(Raylib.GetMonitorHeight(monitor) * 0.92f);
        var height = Math.Min(1280, Math.Min(high, wide * 16 / 9));
        if (height is > 0 and < 1280)
            Raylib.SetWindowSize(height * 9 / 16, height);
    }

    /// <summary>Answers how far the picture lies between the last two frames.</summary>
    float RunFrames()
    {
        if (Raylib.IsWindowResized())
            Screen.Resize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (Raylib.IsWindowFocused() != hadFocus)
            World.TellFocus(hadFocus = !hadFocus);
        ReadInput();
        if (Display.IsFullScreen != isFullScreen)
        {
            isFullScreen = !isFullScreen;
            Raylib.ToggleBorderlessWindowed();
        }
        var pace = options.InStep ? options.Script?.Pace ?? tour?.Pace ?? 1 : 1;
        var seconds = options.InStep ? pace * Clock.Step : Raylib.GetFrameTime();
        Moment.Pass(seconds);
        if (options.InStep)
        {
            for (due += Moment.Pace * pace; due > 1.0001; due--)
            {
                options.Script?.Play();
                World.Frame();
            }
            return (float)due;
        }
        due = Math.Min(due + seconds / Clock.Step * Moment.Pace, MostFramesAtOnce);
        for (; due >= 1.0; due--)
        {
            options.Script?.Play();
            World.Frame();
        }
        return (float)due;
    }

    bool hadFocus = true, isFullScreen;

    static readonly (KeyboardKey Raylib, Key Key)[] keys =
    [
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.Backspace, Key.Backspace),
        (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up),
        (KeyboardKey.Down, Key.Down),
        (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End), (KeyboardKey.Space, Key.Space), (KeyboardKey.LeftControl, Key.Control),
        (KeyboardKey.LeftShift, Key.Shift), (KeyboardKey.F1, Key.F1), (KeyboardKey.F2, Key.F2), (KeyboardKey.F3, Key.F3),
        (KeyboardKey.A, Key.A),
        (KeyboardKey.C, Key.C), (KeyboardKey.V, Key.V), (KeyboardKey.X, Key.X), (KeyboardKey.One, Key.Digit1),
        (KeyboardKey.Two, Key.Digit2),
        (KeyboardKey.Three, Key.Digit3), (KeyboardKey.Four, Key.Digit4), (KeyboardKey.Five, Key.Digit5),
    ];

    void ReadInput()
    {
        // A script plays alone: the real pointer would lift its finger.
        if (options.Script != null)
            return;
        ReadKeys();
        if (Raylib.GetMouseWheelMove() is not 0f and var wheel)
            Input.ReportWheel(wheel);
        ReadPointer();
    }

    static void ReadKeys()
    {
        if (Raylib.IsKeyPressed(KeyboardKey.F11))
            Display.IsFullScreen = !Display.IsFullScreen;
        // A key that was pressed since the last picture may already be up again.
        for (KeyboardKey pressed; (pressed = (KeyboardKey)Raylib.GetKeyPressed()) != KeyboardKey.Null;)
            if (Array.Find(keys, key => key.Raylib == pressed) is { Key: not Key.None and var key })
            {
                Input.ReportKey(key, true);
                if (!Raylib.IsKeyDown(pressed))
                    Input.ReportKey(key, false);
            }
        foreach (var (from, to) in keys)
            if (Raylib.IsKeyPressedRepeat(from))
                Input.ReportKey(to, true);
            else if (Raylib.IsKeyReleased(from))
                Input.ReportKey(to, false);
        for (int character; (character = Raylib.GetCharPressed()) > 0;)
            foreach (var half in char.ConvertFromUtf32(character))
                Input.ReportText(half);
    }

    void ReadPointer()
    {
        var isHere = Raylib.IsCursorOnScreen() || Raylib.IsWindowFocused();
        while (button?.TryTake(out var place, out var isPressed) == true)
            if (place - Raylib.GetWindowPosition() is var inWindow && (!isPressed || isHere && IsInside(inWindow)))
                Report(inWindow, isPressed);
        var isDown = button is { Hears: true } ? isHeld : Raylib.IsMouseButtonDown(MouseButton.Left) || Raylib.IsMouseButtonDown(MouseButton.Right);
        if (isDown != isHeld || Raylib.GetMouseDelta() != Vector2.Zero)
            Report(Raylib.GetMousePosition(), isDown);

        static bool IsInside(Vector2 place) => place is { X: >= 0f, Y: >= 0f } && place.X < Screen.Width && place.Y < Screen.Height;

        void Report(Vector2 place, bool isPressed) => Input.ReportPointer(new Vector2(place.X, Screen.Height - place.Y), isHeld = isPressed);
    }

    /// <summary>As it was reported last.</summary>
    bool isHeld;
    MouseWatch? button;

    void Draw(StagePainter stage, UiPainter ui, float blend)
    {
        Raylib.BeginDrawing();
        Canvas.DrawWindow(() =>
        {
            Canvas.Clear(background);
            stage.Draw(blend, Clock.SinceSceneLoad - (1f - blend) * Clock.Delta);
            OpenGl.Flush();
            ui.Draw();
            stage.DrawAboveInterface();
        });
        foreach (var shot in options.Shots.Where(s => Clock.Played >= s.At).ToArray())
        {
            options.Shots.Remove(shot);
            Save(shot.File);
        }
        if (options.Script?.TakeShot() is { } file)
            Save(file);
        using var _ = Cost.Of("showing");
        Raylib.EndDrawing();
    }

    /// <summary>The middle of what a camera sees, cut to the picture's shape.</summary>
    static unsafe byte[] Capture(StagePainter stage, UiPainter ui, Camera camera, int width, int height)
    {
        using var canvas = new Canvas(Screen.Width, Screen.Height);
        if (camera == UIRoot.Current?.Camera)
            canvas.Draw(ui.Draw);
        else
            stage.DrawView(camera, canvas);
        using var drawn = canvas.ReadPixels();
        fixed (byte* pixels = drawn.Pixels)
        {
            var seen = new Image { Data = pixels, Width = canvas.Width, Height = canvas.Height, Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8 };
            var scale = MathF.Min((float)seen.Width / width, (float)seen.Height / height);
            var (cutWidth, cutHeight) = (width * scale, height * scale);
            var image = Raylib.ImageFromImage(seen,
                new Rectangle((seen.Width - cutWidth) / 2f, (seen.Height - cutHeight) / 2f, cutWidth, cutHeight));
            Raylib.ImageResize(&image, width, height);
            Raylib.ImageFormat(&image, PixelFormat.UncompressedR8G8B8);
            fixed (byte* kind = ".png\0"u8)
            {
                int size;
                var file = Raylib.ExportImageToMemory(image, (sbyte*)kind, &size);
                var png = new Span<byte>(file, size).ToArray();
                Raylib.MemFree(file);
                Raylib.UnloadImage(image);
                return png;
            }
        }
    }

    static void Save(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var image = Raylib.LoadImageFromScreen();
        if (!Raylib.ExportImage(image, file))
            Log.Error($"The picture {file} can't be written");
        Raylib.UnloadImage(image);
    }
}
