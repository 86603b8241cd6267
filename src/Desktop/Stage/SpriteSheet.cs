namespace Quillmark.Desktop;

using System.Security.Cryptography;
using System.Text;
using Raylib_cs;

/// <summary>Premultiplied RGBA pixels; null for an empty drawing.</summary>
readonly record struct Drawing(int Width, int Height, byte[]? Pixels, Vector2 Anchor = default);

/// <summary>
/// Sprites by name, packed onto pages in graphics memory. A sprite that was drawn in an earlier run is read from disk when it is first
/// needed, unless its sources have changed.
/// </summary>
sealed unsafe class SpriteSheet(string name, string fingerprint, int mostBytes, (int Width, int Height) pageSize) : IDisposable
{
    /// <summary>
    /// Sizes of pages. Each change of page ends a batch of sprites, so all letters share a large page, as do most images of the interface.
    /// Figures need several pages in any case: small ones are quicker to allocate. After its first large page, a sheet adds middle ones. A
    /// sprite that takes more than a quarter of a page gets its own.
    /// </summary>
    public static readonly (int Width, int Height) LargePage = (2048, 1024), MiddlePage = (1024, 1024), SmallPage = (1024, 512);

    readonly Dictionary<string, Sprite> sprites = new(StringComparer.Ordinal);
    readonly List<Page> pages = [];
    readonly DrawnStore store = new(name, fingerprint);
    readonly Dictionary<string, Task<Drawing>> making = [];

    /// <summary>Sprites that are being read for the next picture; a task's result is null if the disk doesn't have them.</summary>
    readonly Dictionary<string, Task<PixelBlock?>> reading = new(StringComparer.Ordinal);

    /// <summary>The number of pages, from the first one, that are left from the last scene.</summary>
    int old;

    /// <summary>The number of the current frame.</summary>
    int now;

    /// <summary>Canvas of the last dropped page, for reuse, and the frame that dropped it: that one may still draw from it.</summary>
    Canvas? spare;
    int spareSince;

    /// <summary>Raised with the texture's id when a page and its sprites are dropped.</summary>
    public event Action<uint>? Dropped;

    /// <summary>Returns a hash of this program's build and of the given parts; for a folder, of the files in it.</summary>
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

    /// <summary>Whether a sprite is in memory.</summary>
    public bool Has(string name) => sprites.ContainsKey(name);

    public bool TryGet(string name, out Sprite sprite)
    {
        if (sprites.TryGetValue(name, out sprite))
            return true;
        if (!store.TryFind(name, out var kept))
            return false;
        using var _ = Cost.Of("read", name);
        using var work = Novelty.Begin();
        using var block = reading.Remove(name, out var begun) ? begun.GetAwaiter().GetResult() : Read(kept);
        if (block == null)
            return false;
        sprite = Place(name, kept.Width, kept.Height, block.Pixels, kept.Anchor).Sprite;
        return true;
    }

    /// <summary>Begins to read a sprite from disk on another thread, so that the next picture needn't wait for it.</summary>
    public void ReadAhead(string name)
    {
        if (!sprites.ContainsKey(name) && !reading.ContainsKey(name) && store.TryFind(name, out var kept))
            reading[name] = Task.Run(() => Read(kept));
    }

    /// <summary>Releases what was read ahead but wasn't needed.</summary>
    public void ForgetRead()
    {
        foreach (var sprite in reading.Values)
            sprite.ContinueWith(static read => read.Result?.Dispose(), TaskScheduler.Default);
        reading.Clear();
    }

    PixelBlock? Read(DrawnStore.Kept kept)
    {
        var block = new PixelBlock(kept.Bytes);
        if (store.Read(kept, block.Pixels))
            return block;
        block.Dispose();
        return null;
    }

    /// <summary>Marks a sprite as used in this frame: its page isn't dropped then.</summary>
    public void Touch(in Sprite sprite)
    {
        foreach (var page in pages)
            if (page.Canvas.Texture.Id == sprite.Texture.Id)
                page.Seen = now;
    }

    /// <summary>
    /// Adds an empty page, until there is a small reserve. A new page takes as long as a frame, so it is made before a fight needs it.
    /// </summary>
    public void MakeRoom()
    {
        const int pixelsAhead = 2 << 20;
        var page = pageSize.Width * pageSize.Height;
        if (Size + page <= mostBytes / 4 && pages.Count(static page => page.Names.Count == 0) * page < pixelsAhead)
            pages.Add(new Page(new Canvas(pageSize.Width, pageSize.Height)));
    }

    /// <summary>Returns a sprite; draws a missing one on another thread. Null meanwhile, except on a canvas that is kept.</summary>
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

    /// <summary>Returns a sprite; draws a missing one at once, as for a letter, without which a word can't be read.</summary>
    public Sprite GetNow(string name, Func<Drawing> make)
    {
        if (TryGet(name, out var sprite))
            return sprite;
        using var _ = Cost.Of("drawing", name);
        using var work = Novelty.Begin();
        return Add(name, make());
    }

    /// <summary>Reserves a place for a sprite on a canvas, where the caller draws it.</summary>
    public (Canvas Canvas, Sprite Sprite) Add(string name, int width, int height, Vector2 anchor = default)
    {
        var (page, sprite) = Place(name, width, height, default, anchor);
        page.New.Add(name);
        return (page.Canvas, sprite);
    }

    /// <summary>Adds a drawing, and stores it on disk for the next start.</summary>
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

    /// <summary>Stores all new sprites on disk for the next start.</summary>
    public void Save()
    {
        foreach (var page in pages)
            Keep(page);
    }

    /// <summary>Called between two scenes: the next frames free all pages. Sprites needed again are read from disk.</summary>
    public void Forget()
    {
        old = pages.Count;
        making.Clear();
        ForgetRead();
        // Tidy reuses the first page's canvas if it has the usual size, as a new one takes a while.
        if (pages.FindIndex(page => page.Canvas.Size == pageSize) is > 0 and var next)
            (pages[0], pages[next]) = (pages[next], pages[0]);
    }

    /// <summary>
    /// Called before each frame: frees the last scene's pages. Only one that has to be stored first goes per frame, as this takes a while.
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
        var isLarge = (width + 2) * (height + 2) * 4 > pageSize.Width * pageSize.Height
            || width + 2 > next.Width || height + 2 > next.Height;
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

    /// <summary>Pixels of all pages.</summary>
    int Size => pages.Sum(static page => page.Canvas.Width * page.Canvas.Height);

    Canvas NewCanvas((int Width, int Height) size)
    {
        using var _ = Cost.Of("page");
        Canvas? free = null;
        if (spare?.Size == size && spareSince < now)
            (free, spare) = (spare, null);
        // Pages with sprites of this frame stay, even beyond the limit.
        while (Size + size.Width * size.Height > mostBytes / 4 && (old > 0 || pages.Exists(page => page.Seen < now)))
        {
            spare?.Dispose();
            (spare, spareSince) = (DropOldest(isHurried: store.IsBusy), now);
        }
        free?.Draw(static () => Canvas.Clear(default));
        return free ?? new Canvas(size.Width, size.Height);
    }

    /// <summary>Removes the page that was unused for longest. If it is hurried, its new sprites aren't stored on disk.</summary>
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

    /// <summary>A canvas that is filled in rows. A sprite goes into the row of least height that it fits into without much waste.</summary>
    sealed class Page(Canvas canvas)
    {
        readonly List<(int Y, int Height, int Right)> rows = [];
        int bottom;

        public Canvas Canvas => canvas;
        public List<string> Names { get; } = [];

        /// <summary>The last frame in which a sprite of this page was used.</summary>
        public int Seen { get; set; }

        /// <summary>Sprites that were drawn in this run and aren't stored on disk yet.</summary>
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

        /// <summary>Returns the row of least height that has room, or -1.</summary>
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
