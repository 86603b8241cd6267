namespace Quillmark.Engine;

using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;

/// <summary>The letter forms of a language: Chinese, Japanese and Korean write some characters differently.</summary>
public sealed class FontAsset : DataAsset
{
    /// <summary>Language tag, such as "ja" or "zh-Hant".</summary>
    public string Language = "en";
}

/// <summary>
/// Letters from the machine's font files, with a substitute for each one that the first font lacks. Widths are known without a window.
/// </summary>
public static class FontBook
{
    const float MeasuredSize = 100f;

    /// <summary>Extra width of spaces, as the outline of the letters narrows them.</summary>
    const float WiderSpace = 0.06f;

    /// <summary>Files to look for, best first. A collection holds one face per language, in the order given.</summary>
    static readonly (string File, string[] Languages)[] wanted =
    [
        ("NotoSansCJK-Bold.ttc", ["ja", "ko", "zh-Hans", "zh-Hant"]),
        ("NotoSansCJK-Regular.ttc", ["ja", "ko", "zh-Hans", "zh-Hant"]),
        ("SourceHanSans-Bold.ttc", ["ja", "ko", "zh-Hans", "zh-Hant"]),
        ("msyhbd.ttc", ["zh-Hans"]), ("msjhbd.ttc", ["zh-Hant"]), ("YuGothB.ttc", ["ja"]), ("malgunbd.ttf", ["ko"]),
        ("PingFang.ttc", []), ("Hiragino Sans GB.ttc", []), ("AppleSDGothicNeo.ttc", []),
        ("wqy-zenhei.ttc", []), ("wqy-microhei.ttc", []), ("DroidSansFallbackFull.ttf", []),
        ("NotoSans-Bold.ttf", []), ("segoeuib.ttf", []), ("DejaVuSans-Bold.ttf", []), ("LiberationSans-Bold.ttf", []),
        ("Arial Bold.ttf", []), ("arialbd.ttf", []),
    ];

    static readonly ConcurrentDictionary<string, Letters> languages = new();
    static readonly Lazy<Dictionary<string, string>> files = new(FindFiles);
    static int hasWarned;

    /// <summary>Language of texts without a font.</summary>
    public static string DefaultLanguage { get; set; } = "en";

    static FontBook() => World.OnReset(static () => DefaultLanguage = "en");

    /// <summary>Advance width of a letter at font size 1.</summary>
    public static float Advance(string language, Rune letter) => Of(language).Find(letter).Advance;

    public static SKTypeface FaceOf(string language, Rune letter) => Of(language).Find(letter).Face;

    static Letters Of(string language) => languages.GetOrAdd(language, static name => new Letters(FacesFor(name)));

    /// <summary>The measured letters of a language, in pages of 256: all texts are measured letter by letter.</summary>
    sealed class Letters(SKTypeface[] choices)
    {
        public sealed record Measured(SKTypeface Face, float Advance);

        readonly Measured?[]?[] pages = new Measured?[]?[0x1100];

        public Measured Find(Rune letter) => (pages[letter.Value >> 8] ??= new Measured?[256])[letter.Value & 255] ??= Measure(letter);

        Measured Measure(Rune letter)
        {
            foreach (var face in choices)
            {
                using var font = new SKFont(face, MeasuredSize) { Subpixel = true, Hinting = SKFontHinting.None };
                if (font.ContainsGlyph(letter.Value))
                    return new Measured(face,
                        font.MeasureText(letter.ToString()) / MeasuredSize + (letter.Value is ' ' or 0xA0 ? WiderSpace : 0f));
            }
            if (letter.Value >= 0x2E80 && Interlocked.Exchange(ref hasWarned, 1) == 0)
                Log.Warning("No font on this machine has Chinese, Japanese or Korean letters; those texts stay incomplete");
            return new Measured(choices[0], 0.6f);
        }
    }

    /// <summary>Returns the fonts for a language: those with its own forms first, then all others as substitutes.</summary>
    static SKTypeface[] FacesFor(string language)
    {
        var found = new List<SKTypeface>();
        foreach (var (file, languages) in wanted.OrderByDescending(font => font.Languages.Contains(language)))
            if (files.Value.TryGetValue(file, out var path)
                && SKTypeface.FromFile(path, Math.Max(0, Array.IndexOf(languages, language))) is { } face)
                found.Add(face);
        if (found.Count == 0)
            found.AddRange(files.Value.Values.Take(20).Select(static path => SKTypeface.FromFile(path)).Where(static face => face != null));
        if (found.Count == 0)
        {
            Log.Warning("This machine has no fonts: texts can't be shown");
            found.Add(SKTypeface.Default);
        }
        return [.. found];
    }

    static Dictionary<string, string> FindFiles()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        string[] folders = ["/usr/share/fonts", "/usr/local/share/fonts", home + "/.fonts", home + "/.local/share/fonts",
            "/System/Library/Fonts", "/Library/Fonts",
            Environment.GetFolderPath(Environment.SpecialFolder.Fonts)];
        var found = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var folder in folders.Where(Directory.Exists))
            foreach (var file in Directory.EnumerateFiles(folder, "*.*", options))
                if (Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".ttc" or ".otf")
                    found.TryAdd(Path.GetFileName(file), file);
        return found;
    }
}
