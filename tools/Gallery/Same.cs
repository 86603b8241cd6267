namespace Quillmark.Gallery;

using SkiaSharp;

/// <summary>
/// Compares the pictures of two folders: which of them differ, and in how many pixels. Shows whether a change that mustn't change any
/// picture does.
/// </summary>
static class Same
{
    /// <summary>Smaller differences are due to rounding, which depends on where a sprite lies in graphics memory.</summary>
    const int Rounded = 6;

    public static int Compare(string before, string after)
    {
        var names = Names(before).Union(Names(after)).Order().ToArray();
        var differing = 0;
        foreach (var name in names)
        {
            if (Difference($"{before}/{name}", $"{after}/{name}") is not { } difference)
                continue;
            differing++;
            Console.WriteLine($"{name}: {difference}");
        }
        Console.WriteLine($"{differing} of {names.Length} pictures differ");
        return names.Length == 0 || differing > 0 ? 1 : 0;

        static IEnumerable<string> Names(string folder) => Directory.EnumerateFiles(folder, "*.png")
            .Select(static file => Path.GetFileName(file));
    }

    /// <summary>Returns null if both pictures are the same.</summary>
    static string? Difference(string before, string after)
    {
        if (!File.Exists(before) || !File.Exists(after))
            return File.Exists(before) ? "is gone" : "is new";
        using SKBitmap one = SKBitmap.Decode(before), other = SKBitmap.Decode(after);
        if (one.Info.Size != other.Info.Size)
            return $"was {one.Width} x {one.Height}, is {other.Width} x {other.Height}";
        ReadOnlySpan<byte> old = one.GetPixelSpan(), now = other.GetPixelSpan();
        var (pixels, most, where) = (0, 0, SKRectI.Empty);
        for (var i = 0; i < old.Length; i += 4)
        {
            var largest = Math.Max(Math.Abs(old[i] - now[i]),
                Math.Max(Math.Abs(old[i + 1] - now[i + 1]), Math.Abs(old[i + 2] - now[i + 2])));
            if (largest <= Rounded)
                continue;
            var place = SKRectI.Create(i / 4 % one.Width, i / 4 / one.Width, 1, 1);
            (pixels, most, where) = (pixels + 1, Math.Max(most, largest), pixels == 0 ? place : SKRectI.Union(where, place));
        }
        return pixels == 0 ? null
            : $"{400f * pixels / old.Length:0.00} % of its pixels, by {most} of 255 at most, from {where.Location} on {where.Size}";
    }
}
