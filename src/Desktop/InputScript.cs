namespace Quillmark.Desktop;

using System.Globalization;

/// <summary>
/// Plays the game without a person. One line is one step:
/// <code>
/// 1.5 tap 360 900        after 1.5 seconds of playing time; places are in a view of 720 x 1280, y down
/// 1.7 press Next/Go      presses the widget whose path ends so, wherever the window's shape puts it
/// 2 every 3 20 tap 84 1152     every three seconds, until second 20
/// 2 drag 100 800 400 500 .4
/// 3 key Escape
/// 3.2 type Ada
/// 4 shot out/battle.png
/// 4.5 film out/fall 2 .1   a picture each tenth of a second for two seconds, as the player would see them
/// 5 pace 20              from here on 20 frames for each picture, to pass quickly over what needn't be seen
/// 6 measured battle        with --measure, logs how long each picture took since the last such line
/// 9 end
/// </code>
/// </summary>
sealed class InputScript
{
    readonly Queue<(double At, Action Act)> steps = new();
    readonly Queue<string> shots = new();
    string? measured;
    (string Folder, int Pictures, float Length, float Every) film;

    public InputScript(string file)
    {
        var events = new List<(double At, Action Act)>();
        foreach (var line in ContentText.Lines(File.ReadLines(file), file).SelectMany(Repeated))
        {
            var words = line.Words;
            string Word(int i) => line[i];
            float Number(int i) => line.NumberAt(i);
            double at = Number(0);
            switch (Word(1))
            {
                case "tap":
                    var place = new Vector2(Number(2), Number(3));
                    events.Add((at, () => Point(place, true)));
                    events.Add((at + 0.08, () => Point(place, false)));
                    break;
                case "press":
                    var name = Word(2);
                    var found = Vector2.Zero;
                    events.Add((at, () => Input.ReportPointer(found = PlaceOf(name), true)));
                    events.Add((at + 0.08, () => Input.ReportPointer(found, false)));
                    break;
                case "drag":
                    Vector2 from = new(Number(2), Number(3)), to = new(Number(4), Number(5));
                    var seconds = words.Length > 6 ? Number(6) : 0.3f;
                    for (var i = 0; i <= 10; i++)
                    {
                        var way = Vector2.Lerp(from, to, i / 10f);
                        events.Add((at + seconds * i / 10f, () => Point(way, true)));
                    }
                    events.Add((at + seconds + 0.04, () => Point(to, false)));
                    break;
                case "key":
                    var key = Enum.TryParse<Key>(Word(2) is [>= '0' and <= '9'] ? "Digit" + Word(2) : Word(2),
                        ignoreCase: true, out var known) ? known
                        : throw line.Mistake($"there is no key \"{words[2]}\"");
                    events.Add((at, () => Input.ReportKey(key, true)));
                    events.Add((at + 0.06, () => Input.ReportKey(key, false)));
                    break;
                case "type":
                    var text = string.Join(' ', words[2..]);
                    events.Add((at, () =>
                    {
                        foreach (var letter in text)
                            Input.ReportText(letter);
                    }));
                    break;
                case "shot":
                    var picture = Word(2);
                    events.Add((at, () => shots.Enqueue(picture)));
                    break;
                case "film":
                    var (folder, length, every) = (Word(2), Number(3), Number(4));
                    events.Add((at, () => film = (folder, 0, length, every)));
                    break;
                case "pace":
                    var frames = (int)Number(2);
                    events.Add((at, () => Pace = frames));
                    break;
                case "measured":
                    var part = Word(2);
                    events.Add((at, () => measured = part));
                    break;
                case "end":
                    events.Add((at, () => IsOver = true));
                    break;
                default:
                    throw line.Mistake($"expected tap, press, drag, key, type, shot, film, pace, measured or end, not \"{words[1]}\"");
            }
        }
        foreach (var step in events.OrderBy(static e => e.At))
            steps.Enqueue(step);
    }

    static IEnumerable<TextLine> Repeated(TextLine line)
    {
        if (line[1] != "every")
        {
            yield return line;
            yield break;
        }
        for (var at = line.NumberAt(0); at <= line.NumberAt(3); at += line.NumberAt(2))
            yield return line with { Words = [at.ToString(CultureInfo.InvariantCulture), .. line.Words[4..]] };
    }

    public bool IsOver { get; private set; }

    /// <summary>How many frames are played for each picture.</summary>
    public int Pace { get; private set; } = 1;

    /// <summary>Runs the steps that are due. Called before each frame.</summary>
    public void Play()
    {
        while (steps.TryPeek(out var step) && step.At <= Clock.Played)
            steps.Dequeue().Act();
    }

    /// <summary>Returns the file for a picture that is due, or null. Called after each picture.</summary>
    public string? TakeShot()
    {
        if (shots.TryDequeue(out var file))
            return file;
        var seen = film.Pictures * Clock.Step;
        if (seen > film.Length)
            return null;
        var isDue = film.Pictures++ % Math.Max(1, (int)MathF.Round(film.Every / Clock.Step)) == 0;
        return isDue && film.Folder != null ? string.Create(CultureInfo.InvariantCulture, $"{film.Folder}/{seen:0.00}.png") : null;
    }

    /// <summary>Returns the name of the part whose measurement ends here, or null. Called after each picture.</summary>
    public string? TakeMeasured()
    {
        var part = measured;
        measured = null;
        return part;
    }

    /// <summary>Returns the middle of the touchable widget whose path ends with this name.</summary>
    static Vector2 PlaceOf(string name)
    {
        foreach (var area in TouchArea.All)
        {
            if (!HasPath(area.Transform, name) || area.Get<Widget>() is not { } widget)
                continue;
            var middle = UIRoot.Current!.Camera!.WorldToScreen(widget.Transform.TransformPoint(widget.LocalCenter));
            var place = new Vector2(middle.X, middle.Y);
            if (Touch.Find(place)?.Transform == widget.Transform)
                return place;
        }
        Log.Error($"Nothing that could be pressed is named {name}");
        return -Vector2.One;
    }

    static bool HasPath(Transform? place, string path)
    {
        foreach (var name in path.Split('/').Reverse())
        {
            if (place?.SceneObject.Name != name)
                return false;
            place = place.Parent;
        }
        return true;
    }

    /// <summary>Reports the pointer at a place of the 720 x 1280 view, which the interface keeps in the middle of any window.</summary>
    static void Point(Vector2 place, bool down)
    {
        var pixels = MathF.Min(Screen.Width / 720f, Screen.Height / 1280f);
        var fromMiddle = new Vector2(place.X - 360f, 640f - place.Y) * pixels;
        Input.ReportPointer(new Vector2(Screen.Width, Screen.Height) / 2f + fromMiddle, down);
    }
}
