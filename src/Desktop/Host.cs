namespace Quillmark.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>Runs the frames that are due, and draws in between.</summary>
sealed class Host(HostOptions options)
{
    /// <summary>The most frames that are caught up after a halt.</summary>
    const int MostFramesAtOnce = 3;

    static readonly Vector4 background = new(0.08f, 0.05f, 0.13f, 1f);

    readonly Measure? measure = options.Measures || options.TourRounds > 0 ? new() : null;

    /// <summary>Frames that the game is behind. Begins with one, so that the first picture shows something.</summary>
    double due = 1;
    float sinceSceneLoad;
    bool isNewScene;
    Tour? tour;

    /// <summary>Opens the window and returns when it is closed. Build makes the first scene.</summary>
    public int Run(Action build)
    {
        if (!File.Exists(Device.AssetsPath + "/version.txt"))
        {
            Log.Error($"The game's files are missing: there is no {Device.AssetsPath}/version.txt. Build it again, or install it again.");
            return 1;
        }
        // Sprites of earlier runs are read while the system opens the window.
        var painters = Task.Run(static () =>
        {
            var pictures = new Pictures();
            var stage = new StagePainter(pictures);
            stage.Begin();
            return (Pictures: pictures, Stage: stage);
        });
        // Scripts and tours have the same window on every machine.
        var size = options.Size ?? (options.Script != null || options.TourRounds > 0 ? (720, 1280) : null);
        var window = new GameWindow(size, hasPace: options is { InStep: false, Measures: false });
        // A signal from outside ends the game in the same way as the window's own button.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndSoon);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndSoon);
        using var abandoned = PosixSignalRegistration.Create(PosixSignal.SIGHUP, EndSoon);
        try
        {
            Play(window, build, painters);
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return 1;
        }
        finally
        {
            DrawnStore.Finish();
            window.Dispose();
        }
        measure?.Report();
        return 0;
    }

    void Play(GameWindow window, Action build, Task<(Pictures Pictures, StagePainter Stage)> painters)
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
        SetIcon(window, pictures);
        for (var begun = Stopwatch.GetTimestamp(); !window.IsClosed && !IsOver();)
        {
            measure?.Begin();
            var sinceLast = Stopwatch.GetElapsedTime(begun);
            begun = Stopwatch.GetTimestamp();
            // While a script plays, the real pointer is ignored: it would lift the script's finger.
            window.Hear(isPlayed: options.Script == null);
            // Taps made while the scene loaded were meant for the last one.
            if (isNewScene)
                Input.Skip();
            var blend = RunFrames((float)sinceLast.TotalSeconds);
            TidyUp(stage, ui);
            speaker.Update();
            measure?.BeginDrawing();
            Novelty.BeginDrawing(Stopwatch.GetElapsedTime(begun));
            Draw(stage, ui, blend);
            using (Cost.Of("showing"))
                window.Show();
            measure?.End();
            if (options.Script?.TakeMeasured() is { } part)
                measure?.Report(part);
            // Only the first picture may wait for everything to be drawn; later ones must not halt the game.
            Novelty.Waits = options.InStep;
        }
        World.TellQuit();
        window.Keep();
        Preferences.Save();
        // The end of the process saves what was drawn for the next start; the window needn't stay for that.
        window.Hide();
    }

    /// <summary>
    /// Returns the last scene's memory to the system: neither heap does so by itself as long as the machine has enough. The loading screen
    /// hides the pause.
    /// </summary>
    void TidyUp(StagePainter stage, UiPainter ui)
    {
        // The last scene's canvases were released with the first picture of this scene.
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

    static void EndSoon(PosixSignalContext signal)
    {
        signal.Cancel = true;
        GameWindow.Close();
    }

    /// <summary>Draws the icon in the background, so that the window doesn't wait for it.</summary>
    static void SetIcon(GameWindow window, Pictures pictures)
    {
        const int size = 128;
        if (PictureBook.Shared.Find("icon:tower/violet/item") is not { } source)
            return;
        var drawing = Task.Run(() => pictures.Art.Rasterise(source, size, size));
        Pending.Add(drawing, () => window.SetIcon(drawing.Result, size));
    }

    bool IsOver() => options.EndsAfter is { } end && Clock.Played >= end || options.Script is { IsOver: true } || tour is { IsOver: true };

    /// <summary>Runs the frames that are due. Returns how far the picture lies between the last two frames.</summary>
    float RunFrames(float seconds)
    {
        var pace = options.InStep ? options.Script?.Pace ?? tour?.Pace ?? 1 : 1;
        Moment.Pass(options.InStep ? pace * Clock.Step : seconds);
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

    void Draw(StagePainter stage, UiPainter ui, float blend)
    {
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
    }

    /// <summary>Returns the middle of a camera's view as PNG, cut to the picture's shape.</summary>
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

    static unsafe void Save(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var (width, height) = (Screen.Width, Screen.Height);
        var image = new Image { Data = Rlgl.ReadScreenPixels(width, height), Width = width, Height = height, Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8 };
        if (!Raylib.ExportImage(image, file))
            Log.Error($"The picture {file} can't be written");
        Raylib.UnloadImage(image);
    }
}
