namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>
/// Outlines around a figure, painted with it: the outer one in the colour of its side, an elite's own one inside. Zero means none.
/// </summary>
readonly record struct Lines(Vector3 Side, Vector3 Own = default, float OwnBreadth = 0f);

/// <summary>
/// Keeps figures as sprites. Each frame of a clip, seen from one of sixteen sides, is drawn once at twice its size; later pictures
/// only copy it.
/// </summary>
sealed partial class FigureCache : IDisposable
{
    /// <summary>Pitch at which figures are shown in the field: from the ground's own angle only their hats would show.</summary>
    public const float FieldPitch = 32f;

    /// <summary>Pitch for figures on show, whose faces are seen from the front.</summary>
    public const float FrontPitch = 14f;

    /// <summary>By how much a sprite may be enlarged and still be sharp.</summary>
    public const float MostEnlarged = 1.15f;

    public const int Sides = 16;
    const float SmallestSize = 76f;
    const float Oversampling = 2f;

    /// <summary>Sizes for figures that are larger than the others, as multiples of the smallest size. Giants need less.</summary>
    static readonly float[] largeSizes = [2f, 3f, 4f, 5f, 7f];
    const float MostTall = 760f, MostOfGiants = 4f * SmallestSize;

    /// <summary>Memory for what is in sight within some seconds of a full battle, and for some giants.</summary>
    public const int BytesOfBattle = 44 << 20, BytesOfGiants = 16 << 20;

    /// <summary>Stands for the clip in the key of a sprite that shows only a house's lamps.</summary>
    public const Clip Lamps = (Clip)31;

    /// <summary>Width of the side's line as a share of the figure's height. While a figure casts, it is wider and lighter.</summary>
    const float SideBreadth = 0.045f, CastBreadth = 0.075f, CastLight = 0.2f;

    /// <summary>Where copies of a silhouette lie to make a line. In a broad one, few copies of ears or spines would look like teeth.</summary>
    static readonly Vector2[] around = Circle(8), aroundBroad = Circle(32);

    /// <summary>A figure's own line is drawn with more copies above this breadth: that of a figure to tap, but not an elite's.</summary>
    const float Broad = 0.035f;

    static readonly Vector3 heroRim = new(0.24f, 0.20f, 0.12f);
    static readonly Vector3 monsterRim = new(0.16f, 0.08f, 0.20f);

    /// <summary>Rim light of a struck figure: it separates a dark sleeve from a dark coat.</summary>
    static readonly Vector3 struckRim = new(0.44f, 0.40f, 0.38f);
    static readonly int[] framesOf = [10, 12, 12, 14, 12, 6, 12, 12, 12, 8, 7, 7, 10, 5, 4, 7];

    readonly FigureBook book;
    readonly Scratch scratch;
    readonly Dictionary<(Figure, float), int> numbers = [];
    readonly Dictionary<Figure, float> ownSizes = [];
    readonly Dictionary<Lines, (int Number, string Name)> knownLines = [];
    readonly Frames known = new();
    readonly Pose pose = new();

    /// <summary>Frames that the last picture lacked, and showed others instead.</summary>
    readonly List<Wish> wishes = [];
    readonly string sources;
    SpriteSheet? sheet;

    /// <summary>The sheet of the last size. It is released page by page, as each page must be saved first.</summary>
    SpriteSheet? leaving;

    readonly float pitch;

    public FigureCache(FigureBook book, string folder, float pitch, Scratch scratch) =>
        (this.book, sources, this.pitch, this.scratch) = (book, folder, pitch, scratch);

    public FigureBook Book => book;

    /// <summary>Factor for the width of the lines: around large figures they are a smaller share.</summary>
    public float LineShare { get; init; } = 1f;

    /// <summary>Memory for the sprites. If those in sight need more, each picture draws some of them again.</summary>
    public int MostBytes { get; init; } = BytesOfBattle;

    /// <summary>Pixels for a figure height of 1, in steps from 1 to 4 times the smallest size. Sprites are drawn down from there.</summary>
    public float PixelsPerHeight { get; private set; } = SmallestSize;

    /// <summary>Returns the pixels for a figure height of 1 in the sprites of this figure.</summary>
    public float SizeOf(Figure figure) => ownSizes.GetValueOrDefault(figure, PixelsPerHeight);

    /// <summary>
    /// Gives a figure that is larger than the others sprites of its own size. A small beast that leads is enlarged much more than a giant:
    /// with one size for both, one of them would be blurred.
    /// </summary>
    public void ReachSize(Figure figure, float wanted)
    {
        if (wanted <= SizeOf(figure) * MostEnlarged && ownSizes.ContainsKey(figure))
            return;
        var size = largeSizes.FirstOrDefault(size => size * SmallestSize * MostEnlarged >= wanted, largeSizes[^1]) * SmallestSize;
        ownSizes[figure] = MathF.Min(size, MathF.Max(MostOfGiants, MostTall / figure.Text.Height));
    }

    public void ChooseSize(float wanted)
    {
        var size = new[] { 1f, 1.5f, 2f, 2.5f, 3f, 4f }.FirstOrDefault(s => SmallestSize * s >= wanted - 1f, 4f) * SmallestSize;
        if (size == PixelsPerHeight)
            return;
        PixelsPerHeight = size;
        leaving?.Save();
        leaving?.Dispose();
        (leaving, sheet) = (sheet, null);
        if (leaving != null)
        {
            leaving.Dropped -= known.Drop;
            leaving.Forget();
        }
        known.Clear();
    }

    public Figure? Find(string name) => book.Find(name);

    /// <summary>A frame of a figure that is asked for.</summary>
    readonly record struct Wish(Figure Figure, Clip Clip, int Frame, int Side, Lines Lines);

    /// <summary>
    /// Returns the frame for a phase and a direction, or the nearest one that is ready. A figure without any frame gets it at once,
    /// whatever that costs, so that no figure is invisible.
    /// </summary>
    public Sprite Get(Figure figure, Clip clip, float phase, float yaw, Lines lines = default)
    {
        var wish = WishFor(figure, clip, phase, yaw, lines);
        if (Find(wish, out var sprite))
            return sprite;
        if (!Novelty.Waits && Canvas.IsForNow && known.FindOther(Key(wish), FramesOf(figure, clip), out sprite))
        {
            if (!wishes.Contains(wish))
            {
                wishes.Add(wish);
                Sheet.ReadAhead(NameOf(wish));
            }
            Sheet.Touch(sprite);
            return sprite;
        }
        return Fulfil(wish);
    }

    /// <summary>Whether this very frame is drawn, so that none stands in for it.</summary>
    public bool Has(Figure figure, Clip clip, float phase, float yaw, Lines lines) =>
        Find(WishFor(figure, clip, phase, yaw, lines), out _);

    /// <summary>A house has only one frame.</summary>
    static Wish WishFor(Figure figure, Clip clip, float phase, float yaw, Lines lines) => figure.Text.Rig == Rig.Static
        ? new Wish(figure, Clip.Idle, 0, SideOf(yaw), lines)
        : new Wish(figure, clip, FrameOf(phase, FramesOf(figure, clip)), SideOf(yaw), lines);

    /// <summary>Returns only what glows of a house: its windows and lamps.</summary>
    public Sprite GetLamps(Figure figure, float yaw)
    {
        var wish = new Wish(figure, Lamps, 0, SideOf(yaw), default);
        return Find(wish, out var sprite) ? sprite : Fulfil(wish);
    }

    /// <summary>
    /// Draws the missing frames, before anything else of a picture: without a graphics card, each canvas that is drawn on later waits for
    /// all that was drawn before. However slow the game is, each picture gets one: otherwise no figure would ever move. The last wish comes
    /// first: figures of the interface are drawn last, and would wait until all fighters behind a result have got theirs.
    /// </summary>
    void FulfilWishes()
    {
        var hasOne = false;
        for (var i = wishes.Count - 1; i >= 0; i--)
            if ((!hasOne || !Novelty.IsEnough) && (Sheet.Has(NameOf(wishes[i])) || wishes[i].Figure.Prepare()))
            {
                Fulfil(wishes[i]);
                hasOne = true;
            }
        wishes.Clear();
        sheet?.ForgetRead();
    }

    /// <summary>Reads the frame from the disk, or draws it.</summary>
    Sprite Fulfil(Wish wish) => known[Key(wish)] = Sheet.TryGet(NameOf(wish), out var sprite) ? sprite : Bake(wish);

    static int FramesOf(Figure figure, Clip clip) => figure.Text.Rig == Rig.Static ? 1 : framesOf[(int)clip];
    static int FrameOf(float phase, int count) => Math.Clamp((int)(phase * count), 0, count - 1);
    static float PhaseOf(Clip clip, int frame, int count) => (frame + (clip.Loops() ? 0f : 0.5f)) / count;

    static int SideOf(float yaw) => ((int)MathF.Round(yaw / (360f / Sides)) % Sides + Sides) % Sides;

    /// <summary>Releases all sprites. They are read from the disk when they are seen again.</summary>
    public void Forget()
    {
        sheet?.Forget();
        wishes.Clear();
    }

    public void Tidy()
    {
        sheet?.Tidy();
        FulfilWishes();
        leaving?.Tidy();
        if (leaving is { IsEmpty: true })
        {
            leaving.Dispose();
            leaving = null;
        }
    }

    public void MakeRoom() => sheet?.MakeRoom();

    public void Dispose()
    {
        leaving?.Save();
        leaving?.Dispose();
        sheet?.Save();
        sheet?.Dispose();
    }

    /// <summary>Draws one figure at any size, for portraits and sheets, with its feet at the given place of the canvas.</summary>
    public void DrawLarge(Canvas target, Figure figure, Clip clip, float phase, float yaw, Vector2 feet, float pixelsPerHeight,
        float pitch = 12f)
    {
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        pose.Set(figure, clip, phase, yaw);
        pose.Write(figure, yaw, Vector3.Zero, 1f, joints);
        var view = new Vector4(2f * pixelsPerHeight / target.Width, -2f * pixelsPerHeight / target.Height, feet.X * 2f / target.Width - 1f,
            feet.Y * 2f / target.Height - 1f);
        DrawMesh(figure, joints, view, pitch, 0.1f, 2f / pixelsPerHeight, FigureShader.FigureShade);
    }

    /// <summary>Returns the bounds of what <see cref="DrawLarge"/> draws: right of the feet and above them, in figure heights.</summary>
    public (Vector2 Min, Vector2 Max) ExtentOf(Figure figure, Clip clip, float phase, float yaw, float pitch = 12f)
    {
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        pose.Set(figure, clip, phase, yaw);
        pose.Write(figure, yaw, Vector3.Zero, 1f, joints);
        return Filled(figure, joints, pitch);
    }

    static (Vector2 Min, Vector2 Max) Filled(Figure figure, ReadOnlySpan<Vector4> joints, float pitch)
    {
        var (sin, cos) = MathF.SinCos(pitch * Space.DegToRad);
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (ref readonly var vertex in figure.Vertices.AsSpan())
        {
            var j = (int)vertex.Joint * 3;
            var q = new Vector4(vertex.Point, 1f);
            var p = new Vector2(Vector4.Dot(joints[j], q), Vector4.Dot(joints[j + 1], q) * cos - Vector4.Dot(joints[j + 2], q) * sin);
            (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        }
        return (min, max);
    }

    /// <summary>Opened for the first figure, so that the title screen doesn't wait for it.</summary>
    SpriteSheet Sheet
    {
        get
        {
            if (sheet == null)
            {
                sheet = new SpriteSheet($"figures{PixelsPerHeight:0}-{pitch:0}-{LineShare * 10f:0}", SpriteSheet.Fingerprint(sources),
                    MostBytes, SpriteSheet.SmallPage);
                sheet.Dropped += known.Drop;
            }
            return sheet;
        }
    }

    string NameOf(Wish wish) =>
        $"{wish.Figure.Text.Name}/{SizeOf(wish.Figure):0}/{wish.Clip}/{wish.Frame}/{wish.Side}{Find(wish.Lines).Name}";

    (int Number, string Name) Find(Lines lines)
    {
        if (!knownLines.TryGetValue(lines, out var found))
            knownLines[lines] = found = (knownLines.Count,
                lines == default ? "" : FormattableString.Invariant($"/{lines.Side:0.00}{lines.Own:0.00}{lines.OwnBreadth:0.000}"));
        return found;
    }

    /// <summary>Finds a sprite that is in memory; doesn't load any.</summary>
    bool Find(Wish wish, out Sprite sprite)
    {
        var key = Key(wish);
        if (!known.TryGetValue(key, out sprite))
        {
            var name = NameOf(wish);
            if (!Sheet.Has(name) || !Sheet.TryGet(name, out sprite))
                return false;
            known[key] = sprite;
        }
        Sheet.Touch(sprite);
        return true;
    }

    Frame Key(Wish wish)
    {
        var pictured = (wish.Figure, SizeOf(wish.Figure));
        if (!numbers.TryGetValue(pictured, out var number))
            numbers[pictured] = number = numbers.Count;
        return new Frame(number, Find(wish.Lines).Number, wish.Clip, wish.Frame, wish.Side);
    }

    Sprite Bake(Wish wish)
    {
        var (figure, clip, _, side, lines) = wish;
        using var cost = Cost.Of("figure", figure.Text.Name);
        using var work = Novelty.Begin();
        if (figure.Vertices.Length == 0)
            return default;
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        var yaw = side * (360f / Sides);
        pose.Set(figure, clip == Lamps ? Clip.Idle : clip, clip == Lamps ? 0f : PhaseOf(clip, wish.Frame, FramesOf(figure, clip)), yaw);
        pose.Write(figure, yaw, Vector3.Zero, 1f, joints);

        // The sprite is cut to what the pose fills.
        var (min, max) = Filled(figure, joints, pitch);
        var size = SizeOf(figure);
        var sideBreadth = lines.Side == default ? 0f : LineShare * (clip == Clip.Cast ? CastBreadth : SideBreadth);
        var margin = 4 + (int)MathF.Ceiling((sideBreadth + lines.OwnBreadth) * size);
        // Houses and giants in a large window get as much oversampling as the canvas has room for.
        var largest = MathF.Max(max.X - min.X, max.Y - min.Y);
        var oversampling = Math.Clamp(Scratch.Size / (largest * size + 2 * margin + 2), 1f, Oversampling);
        var scale = MathF.Min(size, (Scratch.Size / oversampling - 2 * margin - 2) / largest);
        int originX = (int)MathF.Ceiling(-min.X * scale) + margin, originY = (int)MathF.Ceiling(max.Y * scale) + margin;
        int width = originX + (int)MathF.Ceiling(max.X * scale) + margin, height = originY + (int)MathF.Ceiling(-min.Y * scale) + margin;

        var target = scratch.For(Math.Min(Scratch.Size, (int)MathF.Ceiling(Math.Max(width, height) * oversampling)));
        var outline = 1.35f / 76f;
        var view = new Vector4(2f * scale * oversampling / target.Width, -2f * scale * oversampling / target.Height,
            originX * oversampling * 2f / target.Width - 1f, originY * oversampling * 2f / target.Height - 1f);
        var copy = joints.ToArray();
        target.Draw(() =>
        {
            Canvas.ClearCorner((int)(width * oversampling) + 2, (int)(height * oversampling) + 2);
            DrawMesh(figure, copy, view, pitch, 0.12f, clip == Lamps ? 0f : outline,
                figure.Text.Rig == Rig.Static ? FigureShader.BuildingShade : FigureShader.FigureShade, clip == Lamps, clip == Clip.Brace);
        });

        var (page, sprite) = Sheet.Add(NameOf(wish), width, height, new Vector2(originX, originY));
        var drawn = new Sprite(target.Texture, 0f, 0f, width * oversampling, height * oversampling);
        var shape = lines == default ? default : scratch.ShapeOf(drawn, width, height);
        page.Draw(() =>
        {
            SpriteBatch.Begin();
            if (sideBreadth > 0f)
                DrawLine(clip == Clip.Cast ? Vector3.Lerp(lines.Side, Vector3.One, CastLight) : lines.Side, sideBreadth + lines.OwnBreadth);
            if (lines.OwnBreadth > 0f)
                DrawLine(lines.Own, lines.OwnBreadth);
            if (lines != default)
                SpriteBatch.Fade(sprite.X, sprite.Y, width, height, SpriteBatch.LineAlpha);
            SpriteBatch.Fill(drawn, sprite.X, sprite.Y, width, height);
            SpriteBatch.End();
        });
        return sprite;

        // Draws copies of the silhouette, each a little aside.
        void DrawLine(Vector3 colour, float breadth)
        {
            foreach (var way in lines.OwnBreadth > Broad ? aroundBroad : around)
                SpriteBatch.Fill(shape, sprite.X + way.X * breadth * scale, sprite.Y + way.Y * breadth * scale,
                    width, height, new Vector4(colour, 1f));
        }
    }

    static Vector2[] Circle(int places) =>
        [.. Enumerable.Range(0, places).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / places), MathF.Sin(i * MathF.Tau / places)))];

    static void DrawMesh(Figure figure, ReadOnlySpan<Vector4> joints, Vector4 view, float pitch, float depthScale, float outline,
        Vector3 shade, bool onlyLamps = false, bool isStruck = false)
    {
        FigureShader.Begin(pitch, view, depthScale, shade, onlyLamps);
        FigureShader.Draw(figure, joints, outline, isStruck ? struckRim : figure.Text.Kind == "monster" ? monsterRim : heroRim);
        FigureShader.End();
    }
}

/// <summary>The canvases on which figures are drawn, larger than they are kept. Shared: one figure is drawn at a time.</summary>
sealed class Scratch : IDisposable
{
    public const int Size = 1280;

    static readonly int[] sizes = [256, 384, 512, 800, Size];

    readonly Canvas?[] canvases = new Canvas?[sizes.Length];
    Canvas? shapes;

    /// <summary>Pictures since the largest canvas was last used.</summary>
    int sinceLargest;

    /// <summary>
    /// Releases the largest canvas when it wasn't used for a while: it takes more memory than all others, and only giants need it. Called
    /// before each picture.
    /// </summary>
    public void Tidy()
    {
        const int aWhile = 100;
        if (++sinceLargest != aWhile)
            return;
        canvases[^1]?.Dispose();
        canvases[^1] = null;
    }

    public Canvas For(int pixels)
    {
        var size = Array.FindIndex(sizes, size => size >= pixels);
        if (sizes[size] == Size)
            sinceLargest = 0;
        return canvases[size] ??= new Canvas(sizes[size], sizes[size], hasDepth: true);
    }

    /// <summary>
    /// Returns the sprite's white silhouette in its final size. Lines are made of many copies of it: to tint white costs much less than to
    /// remove the colours of a picture each time.
    /// </summary>
    public Sprite ShapeOf(Sprite drawn, int width, int height)
    {
        if (shapes == null || shapes.Width < width || shapes.Height < height)
        {
            var size = Array.Find(sizes, size => size >= Math.Max(width, height));
            shapes?.Dispose();
            shapes = new Canvas(size, size);
        }
        shapes.Draw(() =>
        {
            Canvas.ClearCorner(width + 2, height + 2);
            SpriteBatch.Begin();
            SpriteBatch.Fill(drawn, 0f, 0f, width, height, Vector4.One, Paint.Silhouette);
            SpriteBatch.End();
        });
        return new Sprite(shapes.Texture, 0f, 0f, width, height);
    }

    public void Dispose()
    {
        shapes?.Dispose();
        shapes = null;
        foreach (var canvas in canvases)
            canvas?.Dispose();
        Array.Clear(canvases);
    }
}
