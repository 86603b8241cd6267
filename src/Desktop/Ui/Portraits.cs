namespace Quillmark.Desktop;

/// <summary>
/// Figures as pictures of the interface. "portrait:name" is head and shoulders, "portrait:name/red" on a disc of that colour, as cards
/// show it; "figure:name" is the whole figure.
/// </summary>
sealed class Portraits : IDisposable
{
    const int Size = 208;
    const int Oversampling = 2;

    /// <summary>Pixels of the smallest face that the interface shows.</summary>
    const int Smallest = 26;

    readonly SpriteSheet sheet = new("people", SpriteSheet.Fingerprint(Device.AssetsPath + "/Figures", Device.AssetsPath + "/Pictures"),
        16 << 20, SpriteSheet.SmallPage);
    readonly Dictionary<(string Name, int Size), Sprite?> known = [];
    readonly FigureCache figures;
    readonly Pictures pictures;
    Canvas? scratch;

    /// <summary>Whether this picture has drawn a new portrait. Each picture may draw one, however busy it is.</summary>
    bool hadOne;

    public Portraits(FigureCache figures, Pictures pictures)
    {
        (this.figures, this.pictures) = (figures, pictures);
        sheet.Dropped += _ => known.Clear();
    }

    public void BeginDrawing()
    {
        hadOne = false;
        sheet.Tidy();
    }

    /// <summary>Releases all portraits between two scenes. They are read from the disk when they are shown again.</summary>
    public void Forget() => sheet.Forget();

    /// <summary>Returns a portrait of about that many pixels: a much larger one would have jagged edges. Null for other names.</summary>
    public Sprite? Find(string name, float pixels)
    {
        if (!name.StartsWith("portrait:", StringComparison.Ordinal) && !name.StartsWith("figure:", StringComparison.Ordinal))
            return null;
        var size = Size;
        while (size / 2 >= MathF.Max(pixels, Smallest))
            size /= 2;
        return Find(name, size);
    }

    Sprite? Find(string name, int size)
    {
        if (known.TryGetValue((name, size), out var sprite))
            return sprite;
        if (sheet.TryGet(size == Size ? name : $"{name}@{size}", out var kept))
            return known[(name, size)] = kept;
        if (size < Size)
        {
            var larger = Find(name, size * 2);
            return larger is { IsEmpty: false } whole ? known[(name, size)] = HalfOf(whole, name, size) : larger;
        }
        var words = name[(name.IndexOf(':') + 1)..].Split('/');
        if (figures.Find(words[0]) is not { } figure)
            return known[(name, size)] = null;
        // Too busy now: a later picture draws the portrait.
        if (!Novelty.Waits && (!figure.Prepare() || Novelty.IsTooMuch && hadOne))
            return default(Sprite);
        hadOne = true;
        return known[(name, size)] = Draw(name, figure, words.Length > 1 ? words[1] : "");
    }

    public void Dispose()
    {
        sheet.Save();
        sheet.Dispose();
        scratch?.Dispose();
    }

    Sprite Draw(string name, Figure figure, string disc)
    {
        using var cost = Cost.Of("portrait", name);
        using var work = Novelty.Begin();
        var isWhole = name.StartsWith("figure:", StringComparison.Ordinal);
        scratch ??= new Canvas(Size * Oversampling, Size * Oversampling, hasDepth: true);
        // A head fills the picture whatever the figure's height; a whole figure stands on its lower edge.
        var extent = figure.Text.Rig == Rig.Static ? Extent(figure) : figure.Text.Height;
        var height = scratch.Height * (isWhole ? 0.74f / MathF.Max(0.9f, extent) : 1.12f / figure.Text.Height);
        // Where the face is, as shares of the height: up, and towards the side that the figure looks to.
        var (up, aside) = figure.Text switch
        {
            { Face: > 0f } => (figure.Text.Face, 0f), { IsRidden: true } => (0.95f, 0f), { Rig: Rig.Quad } => (0.52f, 0.10f),
            { Rig: Rig.Crawl } => (0.40f, 0f), { Rig: Rig.Blob } => (0.34f, 0f),
            { Rig: Rig.Fly } => (0.36f, 0f), _ => (0.64f, 0f),
        };
        var yaw = figure.Text.Rig == Rig.Static ? 0f : 20f;
        var ground = 0.94f;
        if (isWhole)
        {
            // Nothing that the figure wears or stands on is cut off.
            const float edge = 0.02f;
            var (min, max) = figures.ExtentOf(figure, Clip.Idle, 0.1f, yaw);
            var room = scratch.Height * (1f - 2f * edge);
            height = MathF.Min(height, MathF.Min(room / (max.Y - min.Y), room / 2f / MathF.Max(max.X, -min.X)));
            ground = MathF.Min(ground, 1f - edge + min.Y * height / scratch.Height);
            ground = MathF.Max(ground, edge + max.Y * height / scratch.Height);
        }
        var feet = isWhole ? new Vector2(0.5f, ground) * scratch.Height
            : new Vector2(0.5f - aside * 1.12f, 0.5f + up * 1.12f) * scratch.Height + new Vector2(0f, figure.Text.Hover * height * 0.98f);
        scratch.Draw(() =>
        {
            Canvas.Clear(default);
            figures.DrawLarge(scratch, figure, Clip.Idle, 0.1f, yaw, feet, height);
        });
        var (page, sprite) = sheet.Add(name, Size, Size);
        var source = new Sprite(scratch.Texture, 0f, 0f, scratch.Width, scratch.Height);
        page.Draw(() =>
        {
            SpriteBatch.Begin();
            if (disc != "")
                SpriteBatch.Fill(pictures.Get("disc." + disc, 2f), sprite.X + 6f, sprite.Y + 6f, Size - 12f, Size - 12f);
            if (isWhole)
                SpriteBatch.Fill(source, sprite.X, sprite.Y, Size, Size);
            else
                DrawRound(source, sprite);
            SpriteBatch.End();
        });
        return sprite;
    }

    Sprite HalfOf(Sprite whole, string name, int size)
    {
        using var work = Novelty.Begin();
        // Copied by way of another canvas, as both may lie on the same page.
        scratch ??= new Canvas(Size * Oversampling, Size * Oversampling, hasDepth: true);
        scratch.Draw(() =>
        {
            Canvas.Clear(default);
            SpriteBatch.Begin();
            SpriteBatch.Fill(whole, 0f, 0f, size, size);
            SpriteBatch.End();
        });
        var (page, sprite) = sheet.Add($"{name}@{size}", size, size);
        page.Draw(() =>
        {
            SpriteBatch.Begin();
            SpriteBatch.Fill(new Sprite(scratch.Texture, 0f, 0f, size, size), sprite.X, sprite.Y, size, size);
            SpriteBatch.End();
        });
        return sprite;
    }

    /// <summary>Returns the extent of a house, which may be wider than high.</summary>
    static float Extent(Figure figure) => figure.Vertices.Max(static v => MathF.Max(MathF.Abs(v.Point.X) * 1.6f, v.Point.Y));

    /// <summary>Draws a sprite cut to a circle, row by row.</summary>
    static void DrawRound(in Sprite source, in Sprite target)
    {
        const float radius = Size / 2f - 7f;
        for (var y = 0; y < Size; y++)
        {
            var up = y + 0.5f - Size / 2f;
            if (MathF.Abs(up) >= radius)
                continue;
            var half = MathF.Sqrt(radius * radius - up * up);
            var left = Size / 2f - half;
            var row = source with { X = left * Oversampling, Y = y * Oversampling, Width = half * 2f * Oversampling,
                Height = Oversampling };
            SpriteBatch.Fill(row, target.X + left, target.Y + y, half * 2f, 1f);
        }
    }
}
