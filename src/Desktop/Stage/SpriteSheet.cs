namespace Quillmark.Desktop;

using System.Security.Cryptography;
using System.Text;
using Raylib_cs;

/// <summary>
/// Sprites under names, packed onto pages of graphics memory. What was drawn once is kept on the disk: the next start begins with it,
/// as long as the sources it was made from are the same.
/// </summary>
sealed unsafe class SpriteSheet : IDisposable
{
    const int PageSize = 2048;

    readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal);
    readonly List<Page> pages = [];
    readonly string name;
    readonly string fingerprint;
    readonly int mostPages;
    Task<List<StoredPage>>? stored;
    bool isChanged;

    sealed record StoredPage((int X, int Y, int Row) Place, (string Name, float[] Numbers)[] Sprites, Task<byte[]> Pixels);

    /// <summary>The fingerprint stands for everything that the sprites depend on.</summary>
    public SpriteSheet(string name, string fingerprint, int mostPages)
    {
        (this.name, this.fingerprint, this.mostPages) = (name, fingerprint, mostPages);
        stored = Task.Run(Read);
    }

    /// <summary>Called with the names of sprites that had to make room.</summary>
    public event Action? Dropped;

    /// <summary>Of folders with sources, and of this program.</summary>
    public static string Fingerprint(params string[] parts)
    {
        var text = new StringBuilder(typeof(SpriteSheet).Assembly.ManifestModule.ModuleVersionId.ToString("N"));
        foreach (var part in parts)
            if (Directory.Exists(part))
                foreach (var source in Directory.EnumerateFiles(part).Order(StringComparer.Ordinal))
                    text.Append(source).Append(new FileInfo(source).Length).Append(File.GetLastWriteTimeUtc(source).Ticks);
            else
                text.Append(part);
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text.ToString())))[..12];
    }

    public bool TryGet(string name, out Sprite sprite)
    {
        TakeStored();
        return sprites.TryGetValue(name, out sprite);
    }

    /// <summary>Makes room for a sprite; the caller then draws at its place on the canvas.</summary>
    public (Canvas Canvas, Sprite Sprite) Add(string name, int width, int height, Vector2 anchor = default)
    {
        TakeStored();
        isChanged = true;
        if (pages.Count == 0 || !pages[^1].TryPlace(width + 2, height + 2, out var x, out var y))
        {
            if (pages.Count == mostPages)
                DropOldest();
            pages.Add(new Page(new Canvas(PageSize, PageSize)));
            pages[^1].TryPlace(width + 2, height + 2, out x, out y);
        }
        var canvas = pages[^1].Canvas;
        return (canvas, sprites[name] = new Sprite(canvas.Texture, x, y, width, height, anchor));
    }

    /// <summary>Adds premultiplied RGBA pixels.</summary>
    public Sprite Add(string name, int width, int height, ReadOnlySpan<byte> pixels, Vector2 anchor = default)
    {
        var (canvas, sprite) = Add(name, width, height, anchor);
        Rlgl.DrawRenderBatchActive();
        fixed (byte* data = pixels)
            Rlgl.UpdateTexture(canvas.Texture.Id, (int)sprite.X, (int)sprite.Y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
        return sprite;
    }

    /// <summary>Keeps the pages for the next start.</summary>
    public void Save()
    {
        if (!isChanged)
            return;
        isChanged = false;
        var kept = pages.Select(page => (page.Place, Sprites: sprites.Where(s => s.Value.Texture.Id == page.Canvas.Texture.Id).ToArray(),
            Pixels: page.Canvas.ReadPixels())).ToArray();
        DrawnFiles.Keep(name, fingerprint, writer =>
        {
            writer.Write(kept.Length);
            foreach (var (place, own, pixels) in kept)
            {
                foreach (var number in new[] { place.X, place.Y, place.Row, own.Length })
                    writer.Write(number);
                foreach (var (sprite, s) in own)
                {
                    writer.Write(sprite);
                    foreach (var number in new[] { s.X, s.Y, s.Width, s.Height, s.Anchor.X, s.Anchor.Y })
                        writer.Write(number);
                }
                // Below its last row a page is empty.
                DrawnFiles.WritePixels(writer, pixels.AsSpan(0, SizeOfRows(place)));
            }
        });
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Canvas.Dispose();
    }

    /// <summary>Beside the game: the first who asks for a sprite waits for what is left of it.</summary>
    List<StoredPage> Read()
    {
        var read = new List<StoredPage>();
        using var reader = DrawnFiles.Open(name, fingerprint);
        for (var left = reader?.ReadInt32() ?? 0; left > 0; left--)
        {
            var place = (reader!.ReadInt32(), reader.ReadInt32(), reader.ReadInt32());
            var own = new (string, float[])[reader.ReadInt32()];
            for (var i = 0; i < own.Length; i++)
                own[i] = (reader.ReadString(), [.. Enumerable.Range(0, 6).Select(_ => reader.ReadSingle())]);
            read.Add(new StoredPage(place, own, DrawnFiles.ReadPixels(reader, SizeOfRows(place))));
        }
        return read;
    }

    static int SizeOfRows((int X, int Y, int Row) place) => Math.Clamp(place.Y + place.Row, 0, PageSize) * PageSize * 4;

    void TakeStored()
    {
        if (stored is not { } reading)
            return;
        stored = null;
        try
        {
            foreach (var page in reading.GetAwaiter().GetResult())
            {
                var canvas = new Canvas(PageSize, PageSize, pixels: page.Pixels.GetAwaiter().GetResult());
                pages.Add(new Page(canvas, page.Place));
                foreach (var (name, n) in page.Sprites)
                    sprites[name] = new Sprite(canvas.Texture, n[0], n[1], n[2], n[3], new Vector2(n[4], n[5]));
            }
        }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Warning($"The kept sprites are damaged and are drawn again: {e.Message}");
        }
    }

    void DropOldest()
    {
        var oldest = pages[0];
        pages.RemoveAt(0);
        foreach (var name in sprites.Where(s => s.Value.Texture.Id == oldest.Canvas.Texture.Id).Select(static s => s.Key).ToArray())
            sprites.Remove(name);
        oldest.Canvas.Dispose();
        Dropped?.Invoke();
    }

    /// <summary>Filled in rows, as high as their highest sprite.</summary>
    sealed class Page(Canvas canvas, (int X, int Y, int Row) place = default)
    {
        public Canvas Canvas => canvas;
        public (int X, int Y, int Row) Place => place;

        public bool TryPlace(int width, int height, out int left, out int top)
        {
            if (place.X + width > PageSize)
                place = (0, place.Y + place.Row, 0);
            (left, top) = (place.X + 1, place.Y + 1);
            if (place.Y + height > PageSize)
                return false;
            place = (place.X + width, place.Y, Math.Max(place.Row, height));
            return true;
        }
    }
}
