namespace Quillmark.Desktop;

using System.Security.Cryptography;
using System.Text;
using Raylib_cs;

/// <summary>Premultiplied RGBA pixels; none where there is nothing to see.</summary>
readonly record struct Drawing(int Width, int Height, byte[]? Pixels, Vector2 Anchor = default);

/// <summary>
/// Sprites under names, packed onto pages of graphics memory. What was drawn in an earlier run comes back from the disk when it is first
/// asked for, as long as the sources it was made from are the same.
/// </summary>
sealed unsafe class SpriteSheet(string name, string fingerprint, int mostBytes, (int Width, int Height) pageSize) : IDisposable
{
    /// <summary>
    /// Each change of the page breaks the stream of sprites: letters lie on one, and most of the interface's pictures. There are far more
    /// figures than fit on any; on small pages at least no picture waits long for a new one. So are those that follow a large one. Whatever
    /// takes more than a quarter of a page has one of its own.
    /// </summary>
    public static readonly (int Width, int Height) LargePage = (2048, 1024), MiddlePage = (1024, 1024), SmallPage = (1024, 512);

    readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal);
    readonly List<Page> pages = [];
    readonly DrawnStore store = new(name, fingerprint);
    readonly Dictionary<string, Task<Drawing>> making = [];

    /// <summary>So many of the first ones are from the last scene.</summary>
    int old;

    /// <summary>Counts pictures.</summary>
    int now;

    /// <summary>The last one that had to make room, and in which picture. That one may still show something of it.</summary>
    Canvas? spare;
    int spareSince;

    /// <summary>Called with the number of a page whose sprites had to make room.</summary>
    public event Action<uint>? Dropped;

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

    public bool IsEmpty => pages.Count == 0;

    /// <summary>Whether it needn't be read from the disk, or drawn.</summary>
    public bool Has(string name) => sprites.ContainsKey(name);

    public bool TryGet(string name, out Sprite sprite)
    {
        if (sprites.TryGetValue(name, out sprite))
            return true;
        if (!store.TryFind(name, out var kept))
            return false;
        using var _ = Cost.Of("read", name);
        using var work = Novelty.Begin();
        using var block = new PixelBlock(kept.Bytes);
        if (!store.Read(kept, block.Pixels))
            return false;
        sprite = Place(name, kept.Width, kept.Height, block.Pixels, kept.Anchor).Sprite;
        return true;
    }

    /// <summary>In this picture one sees it: its page stays, and others make room.</summary>
    public void Touch(in Sprite sprite)
    {
        foreach (var page in pages)
            if (page.Canvas.Texture.Id == sprite.Texture.Id)
                page.Seen = now;
    }

    /// <summary>
    /// One page more, until some are free. A new one takes as long as a picture, so they are there before a fight needs them; all that there may be
    /// would lie empty in most fights.
    /// </summary>
    public void MakeRoom()
    {
        const int pixelsAhead = 2 << 20;
        var page = pageSize.Width * pageSize.Height;
        if (Size + page <= mostBytes / 4 && pages.Count(static page => page.Names.Count == 0) * page < pixelsAhead)
            pages.Add(new Page(new Canvas(pageSize.Width, pageSize.Height)));
    }

    /// <summary>What the maker draws beside the game. Null until it is there; only who paints something that stays waits for it.</summary>
    public Sprite? Get(string name, Func<Drawing> make)
    {
        if (TryGet(name, out var sprite))
            return sprite;
        if (!making.TryGetValue(name, out var drawing))
            making[name] = drawing = Task.Run(make);
        if (!drawing.IsCompleted && !Novelty.Waits && Canvas.IsForNow)
            return null;
        making.Remove(name);
        return Add(name, drawing.GetAwaiter().GetResult());
    }

    /// <summary>What one can't do without, as a letter of a word: drawn at once.</summary>
    public Sprite GetNow(string name, Func<Drawing> make)
    {
        if (TryGet(name, out var sprite))
            return sprite;
        using var _ = Cost.Of("drawing", name);
        using var work = Novelty.Begin();
        return Add(name, make());
    }

    /// <summary>Makes room for a sprite; the caller then draws at its place on the canvas.</summary>
    public (Canvas Canvas, Sprite Sprite) Add(string name, int width, int height, Vector2 anchor = default)
    {
        var (page, sprite) = Place(name, width, height, default, anchor);
        page.New.Add(name);
        return (page.Canvas, sprite);
    }

    /// <summary>Adds pixels, and keeps them for the next start.</summary>
    Sprite Add(string name, in Drawing drawing)
    {
        var (width, height, pixels, anchor) = drawing;
        if (pixels == null)
            return default;
        var copy = new PixelBlock(width * height * 4);
        pixels.CopyTo(copy.Pixels);
        store.Keep([(name, new Sprite(default, 0f, 0f, width, height, anchor))], copy, width);
        return Place(name, width, height, pixels, anchor).Sprite;
    }

    /// <summary>Keeps what was drawn here for the next start.</summary>
    public void Save()
    {
        foreach (var page in pages)
            Keep(page);
    }

    /// <summary>Between two scenes: the next pictures give all pages back. What is asked for again comes from the disk.</summary>
    public void Forget()
    {
        old = pages.Count;
        making.Clear();
        // The first one is used again, as a new one takes a while.
        if (pages.FindIndex(page => page.Canvas.Size == pageSize) is > 0 and var next)
            (pages[0], pages[next]) = (pages[next], pages[0]);
    }

    /// <summary>
    /// Before each picture. Only what must be kept first takes a while: one such page goes at a time, where somebody watches.
    /// </summary>
    public void Tidy()
    {
        now++;
        for (var hasKept = store.IsBusy; old > 0 && (!hasKept || Novelty.Waits);)
        {
            hasKept = pages[0].New.Count > 0;
            var canvas = DropOldest();
            if (spare == null && canvas.Size == pageSize)
                spare = canvas;
            else
                canvas.Dispose();
        }
    }

    public void Dispose()
    {
        foreach (var page in pages)
            page.Canvas.Dispose();
        spare?.Dispose();
    }

    (Page Page, Sprite Sprite) Place(string name, int width, int height, ReadOnlySpan<byte> pixels, Vector2 anchor)
    {
        var (x, y) = (0, 0);
        var next = pageSize == LargePage && pages.FindIndex(old, static page => page.Canvas.Size == LargePage) >= 0 ? MiddlePage : pageSize;
        var isLarge = (width + 2) * (height + 2) * 4 > pageSize.Width * pageSize.Height || width + 2 > next.Width || height + 2 > next.Height;
        var place = isLarge ? -1 : pages.FindIndex(old, page => page.TryPlace(width + 2, height + 2, out x, out y));
        var page = place >= 0 ? pages[place] : new Page(NewCanvas(isLarge ? (width + 2, height + 2) : next));
        if (place < 0)
        {
            pages.Add(page);
            page.TryPlace(width + 2, height + 2, out x, out y);
        }
        page.Names.Add(name);
        page.Seen = now;
        var sprite = sprites[name] = new Sprite(page.Canvas.Texture, x, y, width, height, anchor);
        fixed (byte* data = pixels)
            if (data != null)
                Rlgl.UpdateTexture(page.Canvas.Texture.Id, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, data);
        return (page, sprite);
    }

    /// <summary>In pixels.</summary>
    int Size => pages.Sum(static page => page.Canvas.Width * page.Canvas.Height);

    Canvas NewCanvas((int Width, int Height) size)
    {
        using var _ = Cost.Of("page");
        Canvas? free = null;
        if (spare?.Size == size && spareSince < now)
            (free, spare) = (spare, null);
        // What this picture shows stays, however much that is.
        while (Size + size.Width * size.Height > mostBytes / 4 && (old > 0 || pages.Exists(page => page.Seen < now)))
        {
            spare?.Dispose();
            (spare, spareSince) = (DropOldest(isHurried: store.IsBusy), now);
        }
        free?.Draw(static () => Canvas.Clear(default));
        return free ?? new Canvas(size.Width, size.Height);
    }

    /// <summary>In a hurry nothing of it is kept for the next start.</summary>
    Canvas DropOldest(bool isHurried = false)
    {
        var oldest = old > 0 ? pages[0] : pages.MinBy(static page => page.Seen)!;
        if (!isHurried)
            Keep(oldest);
        pages.Remove(oldest);
        old = Math.Max(0, old - 1);
        foreach (var name in oldest.Names)
            sprites.Remove(name);
        Dropped?.Invoke(oldest.Canvas.Texture.Id);
        return oldest.Canvas;
    }

    void Keep(Page page)
    {
        if (page.New.Count > 0 && !store.IsFull)
            store.Keep([.. page.New.Select(name => (name, sprites[name]))], page.Canvas.ReadPixels(), page.Canvas.Width);
        page.New.Clear();
    }

    /// <summary>Filled in rows of any height; a sprite goes to the lowest row that it fits into without much waste.</summary>
    sealed class Page(Canvas canvas)
    {
        readonly List<(int Y, int Height, int Right)> rows = [];
        int bottom;

        public Canvas Canvas => canvas;
        public List<string> Names { get; } = [];

        /// <summary>The last picture in which somebody was seen who is on it.</summary>
        public int Seen { get; set; }

        /// <summary>Drawn here in this run.</summary>
        public List<string> New { get; } = [];

        public bool TryPlace(int width, int height, out int left, out int top)
        {
            (left, top) = (0, 0);
            var row = FindRow(width, height, height * 5 / 4 + 8);
            if (row < 0 && bottom + height <= canvas.Height)
            {
                var room = Math.Min((height + 7) & ~7, canvas.Height - bottom);
                rows.Add((bottom, room, 0));
                bottom += room;
                row = rows.Count - 1;
            }
            if (row < 0)
                row = FindRow(width, height, int.MaxValue);
            if (row < 0)
                return false;
            var (y, full, right) = rows[row];
            rows[row] = (y, full, right + width);
            (left, top) = (right + 1, y + 1);
            return true;
        }

        /// <summary>The lowest one with room; -1 when there is none.</summary>
        int FindRow(int width, int height, int most)
        {
            var best = -1;
            for (var i = 0; i < rows.Count; i++)
                if (rows[i].Height >= height && rows[i].Height <= most && rows[i].Right + width <= canvas.Width
                    && (best < 0 || rows[i].Height < rows[best].Height))
                    best = i;
            return best;
        }
    }
}
