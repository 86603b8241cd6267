namespace Quillmark.Desktop;

/// <summary>
/// Draws the scene through its cameras: what lies on the ground, then shadows, then everything that stands, from back to front. Places
/// are the true ones; only figures are shown from a kinder angle.
/// </summary>
sealed class StagePainter : IDisposable
{
    static readonly Vector4 shadowColour = new(0.14f, 0.086f, 0.227f, 0.30f);

    readonly Pictures pictures;
    readonly FigureCache figures;
    readonly Paintings paintings;
    readonly ParticleBook particles;
    readonly List<(float Order, Renderer Renderer)> visible = [];
    readonly Dictionary<Renderer, (Sprite Sprite, Vector2 Place, float Scale)> standing = [];
    readonly MotionPainter motion;
    float seconds;

    public StagePainter(Pictures pictures)
    {
        this.pictures = pictures;
        figures = new FigureCache(Device.AssetsPath + "/Figures");
        paintings = new Paintings(figures, pictures);
        particles = new ParticleBook(Device.AssetsPath + "/Particles");
        motion = new MotionPainter(pictures);
        ParticleSystem.Kinds = particles.Find;
    }

    public FigureCache Figures => figures;
    public ParticleBook Particles => particles;

    /// <summary>Seconds drive what moves by itself.</summary>
    public void Draw(float blend, float seconds)
    {
        this.seconds = seconds;
        figures.BeginPicture();
        foreach (var camera in Camera.Running.OrderBy(static c => c.Depth))
            if (camera != UIRoot.Current?.Camera)
                Draw(camera, blend, static _ => true);
    }

    /// <summary>Effects and figures that lie between the panels of the interface.</summary>
    public void DrawBetweenPanels(Camera camera, int order, float blend)
    {
        foreach (var renderer in Renderer.Running)
            if (renderer.SortingOrder == order && (camera.LayerMask >> renderer.SceneObject.Layer & 1) != 0)
            {
                Draw(camera, blend, r => r.SortingOrder == order);
                return;
            }
    }

    public void Save() => figures.Save();

    public void Dispose()
    {
        figures.Dispose();
        paintings.Dispose();
    }

    void Draw(Camera camera, float blend, Func<Renderer, bool> isWanted)
    {
        if (camera == Camera.Main)
            figures.ChooseSize(camera.PixelsPerUnit * 3f);
        Collect(camera, blend, isWanted);
        SpriteBatch.Begin();
        string? air = null;
        foreach (var (_, renderer) in visible)
            if (renderer is PictureRenderer { LiesOnGround: true } ground)
            {
                DrawPicture(camera, ground, blend);
                if (paintings.MapOf(ground.Painting) is { } map)
                    air = map.Air;
            }
        foreach (var (_, renderer) in visible)
            if (renderer is ParticleSystem system)
                DrawParticles(camera, system, blend, isFlat: true);
        DrawShadows(camera);
        foreach (var (_, renderer) in visible)
            switch (renderer)
            {
                case FigureRenderer figure:
                    DrawFigure(figure);
                    break;
                case PictureRenderer { LiesOnGround: false } picture:
                    DrawPicture(camera, picture, blend);
                    break;
                case ParticleSystem system:
                    DrawParticles(camera, system, blend, isFlat: false);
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
    void Collect(Camera camera, float blend, Func<Renderer, bool> isWanted)
    {
        visible.Clear();
        standing.Clear();
        foreach (var renderer in Renderer.Running)
        {
            if ((camera.LayerMask >> renderer.SceneObject.Layer & 1) == 0 || !isWanted(renderer))
                continue;
            var place = ToPixels(camera, renderer.PositionAt(blend));
            visible.Add((renderer.SortingOrder * 1e7f + (renderer.RenderQueue - 3000) * 1e5f + place.Y, renderer));
            if (renderer is not FigureRenderer shown || figures.Find(shown.Figure) is not { } figure)
                continue;
            var scale = renderer.Transform.Scale.X * shown.UnitsPerHeight * camera.PixelsPerUnit / figures.PixelsPerHeight;
            if (place.X < -200f || place.X > Screen.Width + 200f || place.Y < -100f || place.Y > Screen.Height + 400f)
                continue;
            standing[renderer] = (figures.Get(figure, shown.Clip, shown.Phase, YawOf(camera, renderer.Transform, figure)), place, scale);
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>0 faces the viewer, 90 to the right. Heroes never show a plain back: at most three quarters of it.</summary>
    static float YawOf(Camera camera, Transform transform, Figure figure)
    {
        var forward = transform.Forward;
        var right = camera.Transform.Right;
        var away = Space.Normalize(camera.Transform.Up + camera.Transform.Forward - Vector3.UnitY * Space.Dot(camera.Transform.Up + camera.Transform.Forward, Vector3.UnitY));
        var yaw = MathF.Atan2(Space.Dot(forward, right), -Space.Dot(forward, away)) * Space.RadToDeg;
        const float most = 118f;
        return figure.Text.Kind == "hero" && MathF.Abs(yaw) > most ? most * (MathF.Abs(yaw) > 179f ? 1f : MathF.Sign(yaw)) : yaw;
    }

    static Vector2 ToPixels(Camera camera, Vector3 world)
    {
        var p = camera.WorldToScreen(world);
        return new Vector2(p.X, Screen.Height - p.Y);
    }

    void DrawShadows(Camera camera)
    {
        var blob = pictures.Get("shadow", 2f);
        foreach (var (renderer, (_, place, scale)) in standing)
        {
            if (!renderer.CastsShadow || figures.Find(((FigureRenderer)renderer).Figure) is not { } figure)
                continue;
            var width = figure.Text.Radius * 2.5f * figures.PixelsPerHeight * scale * (figure.Text.Hover > 0f ? 0.8f : 1f);
            SpriteBatch.Fill(blob, place.X - width / 2f + 2f, place.Y - width * 0.23f + 1f, width, width * 0.46f);
        }
        // The sprite itself, laid down towards the upper right, looks like a true shadow.
        foreach (var (renderer, (sprite, place, scale)) in standing)
        {
            if (!renderer.CastsShadow || renderer.SortingOrder > 0)
                continue;
            Vector2 Lay(float x, float up) => new(place.X + (x + up * 0.62f) * scale, place.Y - up * 0.42f * scale);
            float left = -sprite.Anchor.X, right = sprite.Width - sprite.Anchor.X, top = sprite.Anchor.Y, bottom = sprite.Anchor.Y - sprite.Height;
            SpriteBatch.Quad(sprite, Lay(left, top), Lay(left, bottom), Lay(right, bottom), Lay(right, top), shadowColour, Paint.Silhouette);
        }
    }

    void DrawFigure(FigureRenderer renderer)
    {
        if (!standing.TryGetValue(renderer, out var shown))
            return;
        var (sprite, place, scale) = shown;
        place = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        var colour = renderer.Properties.Get(ShaderProperty.Color) ?? Vector4.One;
        var brightness = renderer.Properties.GetFloat(ShaderProperty.Brightness, 1f);
        var isGrey = renderer.Properties.GetFloat(ShaderProperty.IsGray) > 0f;
        // Elites carry a coloured line around them: the shape itself, a little aside in four directions.
        if (renderer.Properties.Get(ShaderProperty.OutlineColor) is { W: > 0f } line && line.X + line.Y + line.Z > 0.1f)
            foreach (var side in outlineSides)
                SpriteBatch.Draw(sprite, place + side * 2.5f, new Vector2(scale), 0f, line with { W = colour.W }, Paint.Silhouette);
        var squash = renderer.Flash * 0.10f;
        SpriteBatch.Draw(sprite, place, new Vector2(1f + squash, 1f - squash) * scale, 0f, colour, isGrey ? Paint.Grey : Paint.Normal,
            MathF.Min(1f, renderer.Flash * 0.85f + MathF.Max(0f, brightness - 1f) * 0.5f));
    }

    static readonly Vector2[] outlineSides = [new(-1f, 0f), new(1f, 0f), new(0f, -1f), new(0f, 1f)];

    void DrawPicture(Camera camera, PictureRenderer picture, float blend)
    {
        var place = ToPixels(camera, picture.PositionAt(blend));
        var colour = (picture.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * picture.Color;
        if (picture.Painting != "")
        {
            DrawPainting(camera, picture, place, colour);
            return;
        }
        if (picture.Texture.OrNull() is not { } texture)
            return;
        var size = picture.Size * camera.PixelsPerUnit * picture.Transform.Scale.X;
        var flat = pictures.Get(texture, size.X / Math.Max(1, texture.Width));
        SpriteBatch.Fill(flat, place.X - size.X / 2f, place.Y - (picture.LiesOnGround ? size.Y / 2f : size.Y), size.X, size.Y, colour);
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
            DrawGround(sprite, corner, width, height, picture.TextureOffset.Y);
            if (picture.TextureOffset.Y == 0f)
                motion.DrawGround(map, view, zoom, seconds);
            return;
        }
        // Most of a wall's painting is empty.
        float top = Paintings.Origin.Y + Paintings.WallTop, rows = Paintings.WallBottom - Paintings.WallTop, step = sprite.Height / Paintings.Height;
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
            float edge = MathF.Round(width - i * width / steps * 0.6f), next = i == steps - 1 ? 0f : MathF.Round(width - (i + 1) * width / steps * 0.6f);
            var dark = new Vector4(0.09f, 0.05f, 0.16f, 0.88f * (i + 1) / steps);
            SpriteBatch.Fill(white, next, 0f, edge - next, Screen.Height, dark, Paint.Silhouette);
            SpriteBatch.Fill(white, Screen.Width - edge, 0f, edge - next, Screen.Height, dark, Paint.Silhouette);
        }
    }

    /// <summary>
    /// A moving ground repeats: the part that left below comes in above. Beside it, in wide windows, it goes on as its own mirror image.
    /// </summary>
    static void DrawGround(in Sprite sprite, Vector2 corner, float width, float height, float offset)
    {
        var shift = MathF.Round((offset - MathF.Floor(offset)) * height);
        for (var top = shift > 0f ? shift - height : 0f; top <= shift; top += height)
        {
            SpriteBatch.DrawOpaque(sprite, corner.X, corner.Y + top, width, height);
            var mirrored = sprite with { X = sprite.X + sprite.Width, Width = -sprite.Width };
            for (var side = 1; corner.X - (side - 1) * width > 0f; side++)
            {
                SpriteBatch.DrawOpaque(side % 2 == 1 ? mirrored : sprite, corner.X - side * width, corner.Y + top, width, height);
                SpriteBatch.DrawOpaque(side % 2 == 1 ? mirrored : sprite, corner.X + side * width, corner.Y + top, width, height);
            }
        }
    }

    void DrawParticles(Camera camera, ParticleSystem system, float blend, bool isFlat)
    {
        Vector3 now = system.Transform.Position, between = system.PositionAt(blend);
        var scale = system.ShownScale;
        var tint = (system.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * system.Color;
        tint.W *= system.Properties.GetFloat(ShaderProperty.PanelAlpha, 1f);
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
                var size = particle.Size * pop * scale * camera.PixelsPerUnit / sprite.Height;
                var at = ToPixels(camera, place + particle.Position * scale);
                var rotation = particle.Rotation;
                if (kind.IsAimed)
                {
                    var way = particle.Velocity == Vector3.Zero ? system.Transform.Forward : particle.Velocity;
                    var end = ToPixels(camera, place + (particle.Position + way) * scale) - at;
                    rotation += MathF.Atan2(end.Y, end.X) * Space.RadToDeg;
                }
                var colour = kind.Color * tint;
                colour.W *= fade;
                if (isFlat)
                    SpriteBatch.DrawFlat(sprite, at, new Vector2(size, size * 0.77f), rotation, colour, kind.Glows ? Paint.Glow : Paint.Normal);
                else
                    SpriteBatch.Draw(sprite, at, new Vector2(size), rotation, colour, kind.Glows ? Paint.Glow : Paint.Normal);
            }
        }
    }

    void DrawTrail(Camera camera, Trail trail)
    {
        var points = trail.Points;
        var sprite = pictures.Get("p.dot", 1f) with { Anchor = default };
        for (var i = 0; i < points.Length - 1; i++)
        {
            Vector2 a = ToPixels(camera, points[i]), b = ToPixels(camera, points[i + 1]);
            var way = b - a;
            if (way.LengthSquared() < 0.5f)
                continue;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * trail.Width * camera.PixelsPerUnit / 2f;
            float from = 1f - (float)i / points.Length, to = 1f - (float)(i + 1) / points.Length;
            var middle = sprite with { X = sprite.X + sprite.Width / 2f - 1f, Width = 2f };
            SpriteBatch.Quad(middle, a - side * from, a + side * from, b + side * to, b - side * to, trail.Color with { W = from * 0.6f }, Paint.Glow);
        }
    }
}
