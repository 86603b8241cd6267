namespace Quillmark.Desktop;

/// <summary>
/// Draws the scene through its cameras: what lies on the ground, then shadows, then everything that stands, from back to front. Places
/// are the true ones; only figures are shown from a kinder angle.
/// </summary>
sealed class StagePainter : IDisposable
{
    /// <summary>In the interface, one unit is a design pixel: there an effect's unit is as large as on the battlefield.</summary>
    const float InterfaceUnit = 38.4f;
    const string AboveInterface = "OverUI";

    static readonly Vector4 shadowColour = new(0.14f, 0.086f, 0.227f, 0.30f);

    /// <summary>How the ground's axes lie on the picture where no camera looks down on them.</summary>
    static readonly Vector3 tiltedRight = Vector3.UnitZ, tiltedUp = new(-0.766f, 0.643f, 0f);

    readonly Pictures pictures;
    readonly FigureCache figures;

    /// <summary>Giants in the field, and heroes on show.</summary>
    readonly FigureCache largeFigures, frontFigures;
    readonly Paintings paintings;
    readonly ParticleBook particles;
    readonly MotionPainter motion;
    readonly Crowds crowds = new();
    readonly List<(double Order, Renderer Renderer)> visible = [];
    readonly Dictionary<Renderer, Standing> standing = [];
    readonly List<Renderer> wanted = [];
    readonly List<Renderer> pending = [];
    readonly List<Camera> cameras = [];
    float seconds;
    float blend;

    /// <summary>
    /// Of the camera that is being drawn: pixels per unit of an effect, its axes, and how far it lags behind its last frame.
    /// </summary>
    float unit;
    Vector3 right, up;
    Vector2 lag;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        var folder = Device.AssetsPath + "/Figures";
        var book = FigureBook.Load(folder);
        figures = new FigureCache(book, folder, FigureCache.FieldPitch);
        largeFigures = new FigureCache(book, folder, FigureCache.FieldPitch);
        frontFigures = new FigureCache(book, folder, FigureCache.FrontPitch);
        paintings = new Paintings(figures, pictures);
        particles = new ParticleBook(Device.AssetsPath + "/Particles");
        motion = new MotionPainter(pictures);
        ParticleSystem.Kinds = particles.Find;
    }

    internal readonly record struct Standing(Figure Figure, Sprite Sprite, Vector2 Place, float Scale, float Height);

    public FigureCache Figures => figures;

    /// <summary>Whether a picture rather comes late than incomplete.</summary>
    public bool Waits
    {
        get => paintings.Waits;
        set => paintings.Waits = value;
    }
    public ParticleBook Particles => particles;

    /// <summary>
    /// All cameras but the interface's. Blend tells how far the picture lies between the last two frames; seconds drive what moves by
    /// itself.
    /// </summary>
    public void Draw(float blend, float seconds)
    {
        (this.blend, this.seconds) = (blend, seconds);
        figures.BeginPicture();
        largeFigures.BeginPicture();
        frontFigures.BeginPicture();
        cameras.Clear();
        foreach (var camera in Camera.Running)
            if (camera != UIRoot.Current?.Camera && !camera.IsForWidgets)
                cameras.Add(camera);
        if (cameras.Count > 1)
            cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
        foreach (var camera in cameras)
            Draw(camera, isAbove: false);
    }

    /// <summary>What one camera sees, on a canvas as large as the window.</summary>
    public void DrawView(Camera camera, Canvas canvas) => canvas.Draw(() =>
    {
        Canvas.Clear(camera.Background);
        Draw(camera, isAbove: false);
    });

    /// <summary>What is sorted above everything, the interface included.</summary>
    public void DrawAboveInterface()
    {
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (Renderer.Running[i].SortingLayer == AboveInterface)
            {
                foreach (var camera in cameras)
                    Draw(camera, isAbove: true);
                return;
            }
    }

    /// <summary>Effects and figures of the interface wait for their turn between its draw calls.</summary>
    public void BeginInterface(Camera camera)
    {
        pending.Clear();
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (IsSeen(camera, Renderer.Running[i]))
                pending.Add(Renderer.Running[i]);
        if (pending.Count > 1)
            pending.Sort(static (a, b) => (b.SortingOrder, b.RenderQueue).CompareTo((a.SortingOrder, a.RenderQueue)));
    }

    public bool IsDue(int order, int queue) => pending.Count > 0
        && (pending[^1].SortingOrder, pending[^1].RenderQueue).CompareTo((order, queue)) < 0;

    /// <summary>Everything that lies below a draw call with these numbers and wasn't drawn yet.</summary>
    public void DrawDue(Camera camera, int order, int queue)
    {
        wanted.Clear();
        for (; IsDue(order, queue); pending.RemoveAt(pending.Count - 1))
            wanted.Add(pending[^1]);
        DrawWanted(camera);
    }

    /// <summary>A ground as a picture of the interface: the field between the strips of a battle's view, 720 x 916.</summary>
    public Sprite ViewOf(string painting) => paintings.MapOf(painting) == null
        || paintings.Get(painting) is not { IsEmpty: false } whole ? default
        : whole with { X = Paintings.Origin.X, Y = Paintings.Origin.Y + 84f, Width = 720f, Height = 916f };

    public void Save() => figures.Save();

    public void Dispose()
    {
        figures.Dispose();
        largeFigures.Dispose();
        frontFigures.Dispose();
        paintings.Dispose();
    }

    static bool IsSeen(Camera camera, Renderer renderer) => (camera.LayerMask >> renderer.SceneObject.Layer & 1) != 0;

    void Draw(Camera camera, bool isAbove)
    {
        if (camera == Camera.Main)
            figures.ChooseSize(camera.PixelsPerUnit * 3f);
        wanted.Clear();
        for (var i = 0; i < Renderer.Running.Count; i++)
            if (IsSeen(camera, Renderer.Running[i]) && Renderer.Running[i].SortingLayer == AboveInterface == isAbove)
                wanted.Add(Renderer.Running[i]);
        DrawWanted(camera);
    }

    void DrawWanted(Camera camera)
    {
        var isInterface = camera == UIRoot.Current?.Camera;
        unit = camera.PixelsPerUnit * (isInterface ? InterfaceUnit : 1f);
        (right, up) = isInterface ? (tiltedRight, tiltedUp) : (camera.Transform.Right, camera.Transform.Up);
        var behind = (camera.Transform.Position - camera.PositionAt(blend)) * camera.PixelsPerUnit;
        lag = new Vector2(Space.Dot(behind, camera.Transform.Right), -Space.Dot(behind, camera.Transform.Up));
        Collect(camera);
        SpriteBatch.Begin();
        string? air = null;
        foreach (var (_, renderer) in visible)
            if (renderer is PictureRenderer { LiesOnGround: true } ground)
            {
                DrawPicture(camera, ground);
                if (paintings.MapOf(ground.Painting) is { } map)
                    air = map.Air;
            }
        foreach (var (_, renderer) in visible)
            if (renderer is ParticleSystem system)
                DrawParticles(camera, system, isFlat: true);
        DrawShadows();
        foreach (var (_, renderer) in visible)
            switch (renderer)
            {
                case FigureRenderer figure:
                    DrawFigure(figure);
                    break;
                case PictureRenderer { LiesOnGround: false } picture:
                    DrawPicture(camera, picture);
                    break;
                case ParticleSystem system:
                    DrawParticles(camera, system, isFlat: false);
                    break;
                case Trail trail:
                    DrawTrail(camera, trail);
                    break;
            }
        if (air != null)
        {
            DrawWings(Screen.Width / 2f - Paintings.Width * camera.PixelsPerUnit / 51.2f);
            motion.DrawAir(air, seconds);
        }
        SpriteBatch.End();
    }

    /// <summary>In drawing order: by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Collect(Camera camera)
    {
        visible.Clear();
        standing.Clear();
        var isLevel = camera.Transform.Forward.Y > -0.3f;
        foreach (var renderer in wanted)
        {
            var place = ToPixels(camera, renderer.PositionAt(blend));
            visible.Add((renderer.SortingOrder * 1e9 + renderer.RenderQueue * 1e5 + place.Y, renderer));
            if (renderer is not FigureRenderer shown || figures.Find(shown.Figure) is not { } figure)
                continue;
            if (place.X < -200f || place.X > Screen.Width + 200f || place.Y < -100f || place.Y > Screen.Height + 400f)
                continue;
            var height = renderer.Transform.Scale.X * shown.UnitsPerHeight * unit;
            var cache = isLevel ? frontFigures : height > figures.PixelsPerHeight * 1.6f ? largeFigures : figures;
            if (cache != figures)
            {
                cache.ReachSize(height);
                figure = cache.Find(shown.Figure)!;
            }
            standing[renderer] = new Standing(figure,
                cache.Get(figure, shown.Clip, shown.Phase, YawOf(camera, renderer.Transform, figure), Waits),
                place, height / cache.PixelsPerHeight, height);
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
        if (!isLevel)
            crowds.Spread(standing, seconds);
    }

    /// <summary>0 faces the viewer, 90 to the right. Heroes never show a plain back: at most three quarters of it.</summary>
    static float YawOf(Camera camera, Transform transform, Figure figure)
    {
        var forward = transform.Forward;
        var right = camera.Transform.Right;
        var away = Space.Normalize(camera.Transform.Up + camera.Transform.Forward
            - Vector3.UnitY * Space.Dot(camera.Transform.Up + camera.Transform.Forward, Vector3.UnitY));
        var yaw = MathF.Atan2(Space.Dot(forward, right), -Space.Dot(forward, away)) * Space.RadToDeg;
        const float most = 118f;
        return figure.Text.Kind == "hero" && MathF.Abs(yaw) > most ? most * (MathF.Abs(yaw) > 179f ? 1f : MathF.Sign(yaw)) : yaw;
    }

    Vector2 ToPixels(Camera camera, Vector3 world)
    {
        var p = camera.WorldToScreen(world);
        return new Vector2(p.X, Screen.Height - p.Y) + lag;
    }

    /// <summary>A way from some place, in pixels.</summary>
    Vector2 ToPixels(Vector3 way) => new Vector2(Space.Dot(way, right), -Space.Dot(way, up)) * unit;

    void DrawShadows()
    {
        var blob = pictures.Get("shadow", 2f);
        foreach (var (renderer, it) in standing)
        {
            if (!renderer.CastsShadow)
                continue;
            var width = it.Figure.Text.Radius * 2.5f * it.Height * (it.Figure.Text.Hover > 0f ? 0.8f : 1f);
            SpriteBatch.Fill(blob, it.Place.X - width / 2f + 2f, it.Place.Y - width * 0.23f + 1f, width, width * 0.46f);
        }
        // The sprite itself, laid down towards the upper right, looks like a true shadow.
        foreach (var (renderer, (_, sprite, place, scale, _)) in standing)
        {
            if (!renderer.CastsShadow || renderer.SortingOrder > 0)
                continue;
            Vector2 Lay(float x, float high) => new(place.X + (x + high * 0.62f) * scale, place.Y - high * 0.42f * scale);
            float left = -sprite.Anchor.X, end = sprite.Width - sprite.Anchor.X, top = sprite.Anchor.Y,
                bottom = sprite.Anchor.Y - sprite.Height;
            SpriteBatch.Quad(sprite, Lay(left, top), Lay(left, bottom), Lay(end, bottom), Lay(end, top), shadowColour, Paint.Silhouette);
        }
    }

    void DrawFigure(FigureRenderer renderer)
    {
        if (!standing.TryGetValue(renderer, out var shown))
            return;
        var (_, sprite, place, scale, _) = shown;
        place = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        var colour = ColourOf(renderer);
        var brightness = renderer.Properties.GetFloat(ShaderProperty.Brightness, 1f);
        var isGrey = renderer.Properties.GetFloat(ShaderProperty.IsGray) > 0f;
        // Elites carry a coloured line around them: the shape itself, a little aside in four directions.
        if (renderer.Properties.Get(ShaderProperty.OutlineColor) is { W: > 0f } line && line.X + line.Y + line.Z > 0.1f)
        {
            var width = renderer.Properties.GetFloat(ShaderProperty.Outline, 6f) * 0.4f * shown.Height / 77f;
            // A little paler than asked: pure colours don't belong to this world.
            var soft = Vector4.Lerp(line, Vector4.One, 0.25f) with { W = colour.W };
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, place + side * width, new Vector2(scale), 0f, soft, Paint.Silhouette);
        }
        var squash = renderer.Flash * 0.10f;
        SpriteBatch.Draw(sprite, place, new Vector2(1f + squash, 1f - squash) * scale, 0f, colour, isGrey ? Paint.Grey : Paint.Normal,
            MathF.Min(1f, renderer.Flash * 0.85f + MathF.Max(0f, brightness - 1f) * 0.5f));
    }

    static Vector4 ColourOf(Renderer renderer)
    {
        var colour = (renderer.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * renderer.Color;
        colour.W *= renderer.Properties.GetFloat(ShaderProperty.PanelAlpha, 1f);
        return colour;
    }

    static readonly Vector2[] outlineSides = [new(-1f, 0f), new(1f, 0f), new(0f, -1f), new(0f, 1f)];

    void DrawPicture(Camera camera, PictureRenderer picture)
    {
        var place = ToPixels(camera, picture.PositionAt(blend));
        var colour = ColourOf(picture);
        if (picture.Painting != "")
        {
            DrawPainting(camera, picture, place, colour);
            return;
        }
        if (picture.Texture.OrNull() is not { } texture)
            return;
        // On the ground z lies across the screen and x up it.
        var scale = picture.Transform.Scale;
        var size = picture.Size * camera.PixelsPerUnit * (picture.LiesOnGround ? new Vector2(scale.Z, scale.X) : new Vector2(scale.X));
        var flat = pictures.Get(texture, size.X / Math.Max(1, texture.Width));
        DrawTiles(flat, new Vector2(place.X - size.X / 2f, place.Y - (picture.LiesOnGround ? size.Y / 2f : size.Y)), size,
            picture.TextureOffset, picture.TextureScale, colour);
    }

    /// <summary>As often as the scale says, moved by the offset; what leaves on one side comes in on the other.</summary>
    static void DrawTiles(in Sprite sprite, Vector2 corner, Vector2 size, Vector2 offset, Vector2 scale, Vector4 colour)
    {
        if (scale.X <= 0f || scale.Y <= 0f)
            return;
        // In pictures across and down; the offset counts from below.
        float startX = offset.X - MathF.Floor(offset.X), startY = -offset.Y - scale.Y;
        startY -= MathF.Floor(startY);
        for (var y = 0f; y < scale.Y - 1e-4f;)
        {
            var fromY = (startY + y) % 1f;
            var stepY = MathF.Min(1f - fromY, scale.Y - y);
            for (var x = 0f; x < scale.X - 1e-4f;)
            {
                var fromX = (startX + x) % 1f;
                var stepX = MathF.Min(1f - fromX, scale.X - x);
                var part = sprite with { X = sprite.X + sprite.Width * fromX, Y = sprite.Y + sprite.Height * fromY };
                part = part with { Width = sprite.Width * stepX, Height = sprite.Height * stepY };
                Vector2 at = corner + size * new Vector2(x, y) / scale, extent = size * new Vector2(stepX, stepY) / scale;
                SpriteBatch.Fill(part, at.X, at.Y, extent.X, extent.Y, colour);
                x += MathF.Max(stepX, 1e-3f);
            }
            y += MathF.Max(stepY, 1e-3f);
        }
    }

    /// <summary>Painted for a view of 1280 pixels' height; larger windows show it enlarged in steps.</summary>
    void DrawPainting(Camera camera, PictureRenderer picture, Vector2 place, Vector4 colour)
    {
        var zoom = camera.PixelsPerUnit / 25.6f;
        var sprite = paintings.Get(picture.Painting, zoom > 1.3f ? 2f : 1f);
        float width = Paintings.Width * zoom, height = Paintings.Height * zoom;
        var corner = place - new Vector2(width, height) / 2f;
        if (zoom == 1f)
            corner = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        var view = corner + Paintings.Origin * zoom;
        if (paintings.MapOf(picture.Painting) is { } map)
        {
            if (sprite.IsEmpty)
            {
                SpriteBatch.Fill(pictures.Get("white"), 0f, 0f, Screen.Width, Screen.Height, new Vector4(map.Grass[1] * map.Light, 1f),
                    Paint.Silhouette);
                return;
            }
            DrawGround(sprite, corner, width, height, picture.TextureOffset.Y);
            if (picture.TextureOffset.Y == 0f)
                motion.DrawGround(map, view, zoom, seconds);
            return;
        }
        // Most of a wall's painting is empty.
        float top = Paintings.Origin.Y + Paintings.WallTop, rows = Paintings.WallBottom - Paintings.WallTop;
        var step = sprite.Height / Paintings.Height;
        var part = sprite with { Y = top * step, Height = rows * step };
        SpriteBatch.Fill(part, corner.X, corner.Y + top * zoom, width, rows * zoom, colour);
        for (var side = 1; corner.X - (side - 1) * width > 0f; side++)
        {
            SpriteBatch.Fill(part, corner.X - side * width, corner.Y + top * zoom, width, rows * zoom, colour);
            SpriteBatch.Fill(part, corner.X + side * width, corner.Y + top * zoom, width, rows * zoom, colour);
        }
        motion.DrawFlags(paintings.WallOf(picture.Painting), view, zoom, seconds);
    }

    /// <summary>In windows wider than the field, what lies beside it sinks into the dark, like the wings of a stage.</summary>
    void DrawWings(float width)
    {
        const int steps = 12;
        var white = pictures.Get("white");
        for (var i = 0; i < steps && width > 0f; i++)
        {
            // The innermost strips are narrow: a soft edge.
            float edge = MathF.Round(width - i * width / steps * 0.6f),
                next = i == steps - 1 ? 0f : MathF.Round(width - (i + 1) * width / steps * 0.6f);
            var dark = new Vector4(0.09f, 0.05f, 0.16f, 0.88f * (i + 1) / steps);
            SpriteBatch.Fill(white, next, 0f, edge - next, Screen.Height, dark, Paint.Silhouette);
            SpriteBatch.Fill(white, Screen.Width - edge, 0f, edge - next, Screen.Height, dark, Paint.Silhouette);
        }
    }

    /// <summary>
    /// Where the ground ends, it goes on as its own mirror image: beside the field in wide windows, and behind it when it moves along.
    /// </summary>
    static void DrawGround(in Sprite sprite, Vector2 corner, float width, float height, float offset)
    {
        var passed = (int)MathF.Floor(offset);
        var shift = MathF.Round((offset - passed) * height);
        for (var row = 0; row <= (shift > 0f ? 1 : 0); row++)
            for (var column = 0; corner.X - (column - 1) * width > 0f; column++)
            {
                var part = sprite;
                if (column % 2 != 0)
                    part = part with { X = part.X + part.Width, Width = -part.Width };
                if ((passed + row) % 2 != 0)
                    part = part with { Y = part.Y + part.Height, Height = -part.Height };
                var y = corner.Y + shift - row * height;
                SpriteBatch.DrawOpaque(part, corner.X - column * width, y, width, height);
                if (column > 0)
                    SpriteBatch.DrawOpaque(part, corner.X + column * width, y, width, height);
            }
    }

    void DrawParticles(Camera camera, ParticleSystem system, bool isFlat)
    {
        Vector2 now = ToPixels(camera, system.Transform.Position), between = ToPixels(camera, system.PositionAt(blend));
        var scale = system.ShownScale;
        var tint = ColourOf(system);
        for (var layer = 0; layer < system.LayerCount; layer++)
        {
            var kind = system.KindOf(layer);
            if (kind.Flat != isFlat || system.ParticlesOf(layer).Length == 0)
                continue;
            var sprite = pictures.Get(kind.Sprite, 1.5f);
            sprite = kind.Stands ? sprite with { Anchor = new Vector2(sprite.Width / 2f, sprite.Height) } : sprite.Centred;
            var place = kind.StaysBehind ? now : between;
            foreach (ref readonly var particle in system.ParticlesOf(layer))
            {
                var age = particle.Age / particle.Life;
                // Grows out of nothing within a moment, and fades at the end.
                var pop = MathF.Min(1f, 0.45f + particle.Age / 0.06f * 0.55f);
                var fade = MathF.Min(1f, (1f - age) * 2.2f);
                var size = particle.Size * pop * scale * unit / sprite.Height;
                var at = place + ToPixels(particle.Position * scale);
                var rotation = particle.Rotation;
                if (kind.IsAimed)
                {
                    var way = particle.Velocity == Vector3.Zero ? system.Transform.Forward : particle.Velocity;
                    var ahead = ToPixels(way);
                    rotation += MathF.Atan2(ahead.Y, ahead.X) * Space.RadToDeg;
                }
                var colour = kind.Color * tint;
                colour.W *= fade;
                if (isFlat)
                    SpriteBatch.DrawFlat(sprite, at, new Vector2(size, size * 0.77f), rotation, colour,
                        kind.Glows ? Paint.Glow : Paint.Normal);
                else
                    SpriteBatch.Draw(sprite, at, new Vector2(size), rotation, colour, kind.Glows ? Paint.Glow : Paint.Normal);
            }
        }
    }

    void DrawTrail(Camera camera, Trail trail)
    {
        var points = trail.Points;
        var colour = ColourOf(trail);
        var sprite = pictures.Get("p.dot", 1f) with { Anchor = default };
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector2 a = ToPixels(camera, points[i]), b = ToPixels(camera, points[i + 1]);
            var way = b - a;
            if (way.LengthSquared() < 0.5f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * trail.Width * unit / 2f;
            float from = 1f - (float)i / points.Length, to = 1f - (float)(i + 1) / points.Length;
            var middle = sprite with { X = sprite.X + sprite.Width / 2f - 1f, Width = 2f };
            SpriteBatch.Quad(middle, a - side * from, a + side * from, b + side * to, b - side * to,
                colour with { W = colour.W * from * 0.6f }, Paint.Glow);
        }
    }
}
