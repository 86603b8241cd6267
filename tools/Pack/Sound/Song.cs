namespace Quillmark.Pack;

using System.Text.RegularExpressions;

/// <summary>A chord. The root and the tones are in semitones above the key note; the bass may be another note than the root.</summary>
sealed record Chord(int Root, int Bass, int[] Tones, double Start, double Length);

sealed record Note(double Start, double Length, int Midi, double Force);

sealed class Track
{
    /// <summary>tune: degrees of the key; part and bass: steps above the chord; pad: rhythm only; beat: hits.</summary>
    public required string Kind, Name, Instrument;
    public required double Level;
    public required Layer Options;
    public readonly List<Note> Notes = [];
}

/// <summary>
/// A piece of music as text: melodies in scale degrees, chords in Roman numerals, one line per track and section. "song b = a key=d"
/// makes a new song from an old one.
/// </summary>
sealed partial class Song
{
    static readonly int[] major = [0, 2, 4, 5, 7, 9, 11], minor = [0, 2, 3, 5, 7, 8, 10];
    static readonly string[] numerals = ["I", "II", "III", "IV", "V", "VI", "VII"];
    static readonly string[] kinds = ["tune", "part", "bass", "pad", "beat"];

    readonly record struct Bar(string Text, int Line);

    readonly List<Chord> chords = [];
    Dictionary<string, Dictionary<string, List<Bar>>> sections = [];
    string head = "";
    int key, beats, bars;
    int[] scale = major;
    double tempo, swing;

    public string Name { get; private set; } = "";

    /// <summary>The line of the file in which the song begins.</summary>
    public TextLine Line { get; private set; }
    public double Loudness { get; private set; }
    public bool IsLoop { get; private set; }
    public Layer Options { get; private set; } = null!;
    public List<Track> Tracks { get; } = [];
    public double Seconds => bars * BarSeconds;
    double BarSeconds => beats * 60 / tempo;

    public static List<Song> Load(string file)
    {
        var songs = new List<Song>();
        Song? song = null;
        Dictionary<string, List<Bar>>? section = null;
        HashSet<string> begun = [];
        TextLine line = default;
        try
        {
            foreach (var next in ContentText.Read(Path.GetDirectoryName(file)!, Path.GetFileName(file)))
            {
                line = next;
                var (text, words) = (line.Text, line.Words);
                if (words[0] == "song")
                {
                    song?.Compose();
                    songs.Add(song = Begin(words, songs));
                    song.Line = line;
                    section = null;
                }
                else if (song == null)
                    throw new FormatException("expected \"song name key=.. bpm=..\"");
                else if (section == null && kinds.Contains(words[0]))
                    song.Tracks.Add(new Track { Kind = words[0], Name = words[1], Instrument = words[2],
                        Level = Notation.Number(words[3]),
                        Options = Layer.Parse("x " + string.Join(' ', words[4..])) });
                else if (text[0] == '[')
                {
                    var match = SectionName().Match(text);
                    if (!match.Success)
                        throw new FormatException("expected [A] or [B = A]");
                    section = match.Groups[2].Success
                        ? song.sections[match.Groups[2].Value].ToDictionary(static s => s.Key, static s => s.Value.ToList())
                        : [];
                    song.sections[match.Groups[1].Value] = section;
                    begun = [];
                }
                else
                    ReadTrackLine(song, section ?? throw new FormatException("notes belong under a section such as [A]"),
                        begun, words[0], text, line.Number);
            }
            song?.Compose();
        }
        catch (Exception e) when (e is FormatException and not ContentException or KeyNotFoundException
            or IndexOutOfRangeException or ArgumentException)
        {
            throw (e is BarMistake bar ? line with { Number = bar.Line } : line).Mistake(e.Message);
        }
        return songs;
    }

    /// <summary>Returns a track as stereo, exactly as long as the song. What still sounds at a loop's end goes on at its start.</summary>
    public float[][] Play(Track track, Dictionary<string, Instrument> instruments, int count)
    {
        if (!instruments.TryGetValue(track.Instrument, out var instrument))
            throw new FormatException($"song {Name}: there is no instrument \"{track.Instrument}\"");
        var dice = new Dice((uint)Dice.HashOf(track.Name) + 1);
        double Share(string name) => track.Options.Number(name, 0) / 100;
        double pan = Share("pan"), span = Share("span"), wide = Share("wide");
        double gate = track.Options.Number("gate", track.Kind == "tune" ? 0.97 : 1), lag = track.Options.Number("lag", 0) / 1000;
        double loose = track.Options.Number("loose", track.Kind == "beat" ? 3 : 5) / 1000, strum = track.Options.Number("strum", 0) / 1000;
        var middle = track.Notes.Count > 0 ? track.Notes.Average(static n => n.Midi) : 60;
        float[] left = Mixer.Buffer(count), right = Mixer.Buffer(count);
        var together = 0;
        for (var k = 0; k < track.Notes.Count; k++)
        {
            var note = track.Notes[k];
            together = k > 0 && Math.Abs(note.Start - track.Notes[k - 1].Start) < 0.001 ? together + 1 : 0;
            var start = note.Start + lag + dice.Bell(loose) + strum * together;
            var force = Math.Clamp(note.Force + dice.Bell(0.04) + (note.Midi - middle) * 0.006, 0.08, 1);
            var amount = Math.Pow(force, 1.4);
            var side = pan + span * (note.Midi - middle) / 12 + dice.Around(0.04);
            foreach (var layer in instrument.Layers)
                // A wide track is played twice, left and right.
                for (var copy = wide > 0 ? -1 : 0; copy <= (wide > 0 ? 1 : 0); copy += 2)
                {
                    var (sin, cos) = Math.SinCos((Math.Clamp(side + copy * wide, -1, 1) + 1) * Math.PI / 4);
                    float toLeft = (float)(amount * cos), toRight = (float)(amount * sin);
                    var at = (int)Math.Round((start + layer.Number("at", 0)) * Synth.Rate);
                    at = IsLoop ? (at % count + count) % count : Math.Max(0, at);
                    foreach (var sample in Synth.Render(layer, Notation.PitchOf(note.Midi), note.Length * gate, force, dice))
                    {
                        if (at >= count)
                        {
                            if (!IsLoop)
                                break;
                            at = 0;
                        }
                        left[at] += sample * toLeft;
                        right[at++] += sample * toRight;
                    }
                }
        }
        return [left, right];
    }

    static Song Begin(string[] words, List<Song> earlier)
    {
        if (words is not [_, _, "=", _, ..])
        {
            var song = new Song { Name = words[1], head = string.Join(' ', words[1..]) };
            song.ReadHead();
            return song;
        }
        var old = earlier.FirstOrDefault(s => s.Name == words[3]) ?? throw new FormatException($"there is no song \"{words[3]}\" above");
        var variant = new Song { Name = words[1], head = old.head + ' ' + string.Join(' ', words[4..]), sections = old.sections };
        variant.ReadHead();
        foreach (var track in old.Tracks)
            variant.Tracks.Add(new Track { Kind = track.Kind, Name = track.Name,
                Instrument = variant.Options.Word(track.Name) ?? track.Instrument,
                Level = track.Level, Options = track.Options });
        return variant;
    }

    static void ReadTrackLine(Song song, Dictionary<string, List<Bar>> section, HashSet<string> begun, string track, string text, int line)
    {
        if (track != "chords" && song.Tracks.All(t => t.Name != track))
            throw new FormatException($"there is no track \"{track}\"; there are "
                + string.Join(", ", song.Tracks.Select(static t => t.Name)));
        if (begun.Add(track))
            section[track] = [];
        if (text.EndsWith(" off"))
            section.Remove(track);
        else
            section[track].AddRange(text[(text.IndexOf('|') + 1)..].TrimEnd('|').Split('|').Select(bar => new Bar(bar.Trim(), line)));
    }

    void ReadHead()
    {
        Options = Layer.Parse(head);
        var name = Options.Word("key") ?? throw new FormatException("a song wants key=..");
        scale = name.EndsWith('m') ? minor : major;
        key = Notation.MidiOf(Notation.Pitch(name.TrimEnd('m') + "4")) % 12;
        (tempo, beats, swing, Loudness, IsLoop) =
            (Options.Number("bpm", 100), (int)Options.Number("beats", 4), Options.Number("swing", 0),
            Options.Number("loud", -18), !Options.Has("once"));
    }

    void Compose()
    {
        var dice = new Dice(7);
        foreach (var name in (Options.Word("form") ?? throw new FormatException("a song wants form=A,B")).Split(','))
        {
            if (!sections.TryGetValue(name, out var section))
                throw new FormatException($"song {Name} has no section [{name}]");
            int count = section["chords"].Count, first = bars;
            bars += count;
            for (var b = 0; b < count; b++)
                InBar(section["chords"][b], bar =>
                {
                    foreach (var (word, at, length) in Steps(bar))
                        chords.Add(ReadChord(word, (first + b + at) * BarSeconds, length * BarSeconds));
                });
            foreach (var track in Tracks)
                if (section.TryGetValue(track.Name, out var lines))
                    for (var b = 0; b < count; b++)
                        InBar(lines[b % lines.Count], bar => ReadBar(track, bar, first + b, dice));
        }
        foreach (var track in Tracks.Where(static t => t.Kind == "pad"))
            ChooseVoicings(track);
    }

    sealed class BarMistake(string message, int line) : FormatException(message)
    {
        public int Line => line;
    }

    static void InBar(Bar bar, Action<string> read)
    {
        try
        {
            read(bar.Text);
        }
        catch (FormatException e)
        {
            throw new BarMistake(e.Message, bar.Line);
        }
    }

    /// <summary>Reads a bar such as "5-- 6 . 2'-", in which every - or . is one more step. A bar of 7 or 9 steps is a mistake.</summary>
    static IEnumerable<(string Word, double Start, double Length)> Steps(string bar)
    {
        var steps = bar.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static word =>
        {
            var body = word.TrimEnd('-');
            if (body.Length > 0 && body.All(static c => c == '.'))
                return (Word: ".", Count: body.Length);
            return body == "" ? (Word: "-", Count: word.Length) : (Word: body, Count: 1 + word.Length - body.Length);
        }).ToArray();
        double total = CheckSteps(steps.Sum(static s => s.Count), bar), at = 0;
        foreach (var (word, count) in steps)
        {
            yield return (word, at / total, count / total);
            at += count;
        }
    }

    static int CheckSteps(int total, string bar) =>
        total > 0 && 48 % total == 0 ? total
        : throw new FormatException($"a bar of {total} steps doesn't divide evenly: \"{bar}\"");

    Chord ReadChord(string word, double start, double length)
    {
        var match = ChordName().Match(word);
        if (!match.Success)
            throw new FormatException($"\"{word}\" is no chord");
        string roman = match.Groups[2].Value, kind = match.Groups[3].Value;
        var degree = Array.IndexOf(numerals, roman.ToUpperInvariant());
        var root = scale[degree] + (match.Groups[1].Value == "b" ? -1 : match.Groups[1].Value == "#" ? 1 : 0);
        int third = char.IsUpper(roman[0]) ? 4 : 3, fifth = kind == "o" ? 6 : 7,
            seventh = (scale[(degree + 6) % 7] - scale[degree] + 24) % 12;
        int[] tones = kind switch
        {
            "maj7" => [0, third, fifth, 11],
            "7" => [0, third, fifth, seventh],
            "6" => [0, third, fifth, 9],
            "sus4" => [0, 5, fifth],
            "sus2" => [0, 2, fifth],
            "add9" => [0, third, fifth, 14],
            "5" => [0, 7],
            _ => [0, third, fifth],
        };
        return new Chord(root, match.Groups[4].Success ? Degree(match.Groups[4].Value) : root, tones, start, length);
    }

    /// <summary>Returns a scale degree in semitones above the key note: "b7'" is the flat seventh an octave up.</summary>
    int Degree(string word)
    {
        var match = DegreeName().Match(word);
        if (!match.Success)
            throw new FormatException($"\"{word}\" is no scale degree");
        var n = int.Parse(match.Groups[2].ValueSpan) - 1;
        return scale[n % 7] + 12 * (n / 7) + match.Groups[1].Value.Sum(static c => c == '#' ? 1 : -1)
            + match.Groups[3].Value.Sum(static c => c == '\'' ? 12 : -12);
    }

    /// <summary>
    /// Returns a step of the chord, counted from its root: 1 3 5 7 are its own tones, 8 10 12 those an octave up, others steps of the
    /// scale.
    /// </summary>
    int ChordStep(Chord chord, int n)
    {
        int octave = (n - 1) / 7, step = (n - 1) % 7 + 1, tone;
        if (step == 1)
            tone = 0;
        else if (step == 3)
            tone = chord.Tones.FirstOrDefault(static t => t is 3 or 4, chord.Tones[1]);
        else if (step == 5)
            tone = chord.Tones.First(static t => t is 6 or 7);
        else if (step == 7 && chord.Tones.Length > 3 && chord.Tones[3] < 12)
            tone = chord.Tones[3];
        else
        {
            var degree = Array.FindIndex(scale, v => v == (chord.Root + 12) % 12);
            if (degree < 0)
                degree = Array.FindIndex(scale, v => v >= chord.Root);
            tone = (scale[(degree + step - 1) % 7] - chord.Root + 24) % 12;
        }
        return tone + 12 * octave;
    }

    void ReadBar(Track track, string bar, int index, Dice dice)
    {
        var start = index * BarSeconds;
        if (track.Kind == "beat")
        {
            var hits = bar.Replace(" ", "");
            CheckSteps(hits.Length, bar);
            for (var i = 0; i < hits.Length; i++)
                if (hits[i] is 'X' or 'x' or 'o' || hits[i] == '?' && dice.Next() < 0.5)
                    Add(track, start + BarSeconds * i / hits.Length, BarSeconds / hits.Length, 60,
                        hits[i] switch { 'X' => 1, 'x' => 0.75, _ => 0.45 });
            return;
        }
        foreach (var (word, share, part) in Steps(bar))
        {
            double at = start + share * BarSeconds, length = part * BarSeconds;
            if (word == ".")
                continue;
            if (word == "-")
            {
                if (track.Notes.Count > 0)
                    track.Notes[^1] = track.Notes[^1] with { Length = track.Notes[^1].Length + length };
                continue;
            }
            var hasGrace = word[0] == '~';
            var body = hasGrace ? word[1..] : word;
            var times = 1;
            if (body.IndexOf('*') is > 0 and var star)
                (times, body) = ((int)Notation.Number(body[(star + 1)..]), body[..star]);
            var force = body.EndsWith('!') ? 1 : body.EndsWith('?') ? 0.5 : 0.78;
            for (var k = 0; k < times; k++)
                foreach (var tone in body.TrimEnd('!', '?').Split('+'))
                {
                    var moment = at + length * k / times;
                    var midi = MidiOf(track, tone, moment);
                    if (hasGrace)
                        Add(track, moment - 0.05, 0.06, midi + (scale.Contains((midi + 2 - key) % 12) ? 2 : 1), force * 0.6, isGrace: true);
                    Add(track, moment, length / times, midi, force);
                }
        }
    }

    int MidiOf(Track track, string word, double moment)
    {
        if (track.Kind == "pad")
            return 0;
        if (track.Kind == "tune")
            return key + 12 * ((int)track.Options.Number("oct", 4) + 1) + Degree(word);
        var match = ChordStepName().Match(word);
        if (!match.Success)
            throw new FormatException($"\"{word}\" is no step of a chord");
        var chord = chords.FindLast(c => c.Start <= moment + 1e-6) ?? chords[0];
        var low = Notation.MidiOf((track.Options.Curve("low") ?? throw new FormatException($"{track.Name} wants low=..")).At(0, 1));
        var n = int.Parse(match.Groups[1].ValueSpan);
        var root = key + (track.Kind == "bass" && n is 1 or 8 ? chord.Bass : chord.Root);
        while (root < low)
            root += 12;
        while (root >= low + 12)
            root -= 12;
        return root + ChordStep(chord, n) + match.Groups[2].Value.Sum(static c => c == '\'' ? 12 : -12);
    }

    /// <summary>Adds a note as a player would: beat one is stronger, every four bars swell and sink, swung eighths come late.</summary>
    void Add(Track track, double at, double length, int midi, double force, bool isGrace = false)
    {
        double beat = at / BarSeconds * beats, inBar = beat % beats;
        if (swing > 0 && Math.Abs(beat * 2 % 2 - 1) < 0.01)
            at += swing * 30 / tempo;
        if (track.Kind != "beat")
            force += 0.06 * Math.Sin(Math.PI * (at / BarSeconds % 4) / 4) - 0.03;
        if (!isGrace)
            force += inBar < 0.01 ? 0.06 : Math.Abs(inBar - Math.Round(inBar)) < 0.01 ? 0.02 : -0.03;
        track.Notes.Add(new Note(at, length, midi, Math.Clamp(force, 0.1, 1)));
    }

    /// <summary>Pads are written as rhythm only. This gives each chord the voicing that is nearest to the one before.</summary>
    void ChooseVoicings(Track track)
    {
        var centre = Notation.MidiOf((track.Options.Curve("mid") ?? throw new FormatException($"{track.Name} wants mid=..")).At(0, 1));
        int[]? last = null;
        var made = new List<Note>();
        foreach (var note in track.Notes)
            foreach (var chord in chords.Where(c => c.Start < note.Start + note.Length - 0.01 && c.Start + c.Length > note.Start + 0.01))
            {
                int[] classes = [.. chord.Tones.Select(t => (key + chord.Root + t) % 12).Distinct()];
                int[] best = [];
                var cost = double.MaxValue;
                for (var lowest = centre - 12; lowest < centre + 4; lowest++)
                {
                    if (!classes.Contains(lowest % 12))
                        continue;
                    int[] voicing = [.. classes.Select(c => lowest + (c - lowest % 12 + 12) % 12).Order()];
                    var own = Math.Abs(voicing.Average() - centre) * 0.7
                        + (last == null ? 0 : voicing.Sum(v => last.Min(l => Math.Abs(v - l))));
                    if (voicing.Zip(voicing.Skip(1)).Any(static pair => pair.Second - pair.First == 1))
                        own += 1.5;
                    if (own < cost)
                        (cost, best) = (own, voicing);
                }
                last = best;
                double start = Math.Max(note.Start, chord.Start), end = Math.Min(note.Start + note.Length, chord.Start + chord.Length);
                made.AddRange(best.Select(midi => new Note(start, end - start, midi, note.Force)));
            }
        track.Notes.Clear();
        track.Notes.AddRange(made);
    }

    [GeneratedRegex(@"^\[(\w+)(?:\s*=\s*(\w+))?\]$")]
    private static partial Regex SectionName();

    [GeneratedRegex(@"^([b#]?)(VII|VI|IV|V|III|II|I|vii|vi|iv|v|iii|ii|i)(o|maj7|7|6|sus4|sus2|add9|5)?(?:/([b#]?\d))?$")]
    private static partial Regex ChordName();

    [GeneratedRegex(@"^([b#]*)(\d+)(['\,]*)$")]
    private static partial Regex DegreeName();

    [GeneratedRegex(@"^(\d+)([',]*)$")]
    private static partial Regex ChordStepName();
}
