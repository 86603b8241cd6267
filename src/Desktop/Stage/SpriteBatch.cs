namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>A part of a texture. Its anchor is the pixel that lies on the place where the sprite is drawn.</summary>
readonly record struct Sprite(Texture2D Texture, float X, float Y, float Width, float Height, Vector2 Anchor = default)
{
    public bool IsEmpty => Texture.Id == 0;

    /// <summary>The sprite without its soft edge, so that areas of one colour side by side show no seam.</summary>
    public Sprite Inner => this with { X = X + 1f, Y = Y + 1f, Width = Width - 2f, Height = Height - 2f };

    public Sprite Centred => this with { Anchor = new Vector2(Width, Height) / 2f };

    /// <summary>The record's own text would contain Inner and Centred, and theirs, without end.</summary>
    public override string ToString() => $"{Width} x {Height} at {X}, {Y}";
}

enum Paint
{
    /// <summary>Colours multiplied by the tint, alpha as drawn.</summary>
    Normal,

    /// <summary>One flat colour in the sprite's shape.</summary>
    Silhouette,

    /// <summary>Light that is added to what lies behind; only half of it, as all of it would wash out to white.</summary>
    Glow,
    Grey,

    /// <summary>A figure with an outline that keeps its colour when the figure is tinted.</summary>
    Lined,
    LinedGrey,
}

/// <summary>
/// Draws sprites in the order of the calls, with premultiplied colours and as few shader changes as possible, so that light, smoke, figures
/// and text share one batch. A sprite's <see cref="Paint"/> is passed in its vertices.
/// </summary>
static class SpriteBatch
{
    /// <summary>
    /// Computes all that it can per vertex, as there are millions of pixels. No output is "flat", even if it is the same in all corners: a
    /// software renderer is slow in all places near such a sprite.
    /// </summary>
    const string vertexSource = """
        #version 330
        in vec3 vertexPosition; in vec2 vertexTexCoord; in vec4 vertexColor; in vec3 vertexNormal; uniform mat4 mvp;
        noperspective out vec2 uv; noperspective out vec4 own; noperspective out vec3 flatly; noperspective out vec2 how;
        void main() {
            float flash = vertexNormal.y / vertexNormal.x;
            vec4 tint = vec4(vertexColor.rgb, 1.) * vertexColor.a;
            float paint = vertexNormal.z / vertexNormal.x;
            uv = vertexTexCoord; how = vec2(paint > 2.5 && paint < 3.5 || paint > 4.5 ? 1. : 0., paint > 3.5 ? 17. : 0.);
            own = tint * vec4(vec3(1. - flash), paint > 1.5 && paint < 2.5 ? .55 : 1.);
            flatly = vec3(1., .985, .94) * flash * tint.a;
            if (paint > .5 && paint < 1.5) { own.rgb = vec3(0.); flatly = tint.rgb; }
            gl_Position = mvp*vec4(vertexPosition, 1.);
        }
        """;

    /// <summary>Clipping takes a tenth of a frame's time, so only clipped sprites have it.</summary>
    const string fragmentSource = """
        noperspective in vec2 uv; noperspective in vec4 own; noperspective in vec3 flatly; noperspective in vec2 how;
        uniform sampler2D texture0; out vec4 result;
        #ifdef CLIPPED
        uniform vec4 clip; uniform vec2 soft;
        float seen() { vec2 d = (clip.zw - abs(gl_FragCoord.xy - clip.xy)) / soft; return clamp(min(d.x, d.y), 0., 1.); }
        #else
        #define seen() 1.
        #endif
        void main() {
            vec4 t = texture(texture0, uv);
            vec3 c = t.rgb * own.rgb;
            if (how.x > .5) c = dot(c, vec3(.30, .52, .18)) * vec3(.86, .82, .95);
            c = mix(c + t.a * flatly, t.rgb * own.a, min((1. - t.a) * how.y, 1.));
            result = vec4(c, t.a * own.a) * seen();
        }
        """;

    /// <summary>
    /// Shaders for most sprites, which only need a texture and a tint, and for grounds, which only need a texture. A software renderer
    /// recognizes exactly these two, and draws rectangles with them several times as fast, up to 170 in a batch. It recognizes only
    /// products of whole colours: a shader that uses a single channel of a texture would be drawn wrong.
    /// </summary>
    const string tintedVertexSource = """
        #version 330
        in vec3 vertexPosition; in vec2 vertexTexCoord; in vec4 vertexColor; uniform mat4 mvp; out vec2 uv; noperspective out vec4 tint;
        void main() { uv = vertexTexCoord; tint = vertexColor; gl_Position = mvp*vec4(vertexPosition, 1.); }
        """;

    const string tintedFragmentSource = """
        #version 330
        in vec2 uv; noperspective in vec4 tint; uniform sampler2D texture0; out vec4 result;
        void main() { result = texture(texture0, uv) * tint; }
        """;

    const string copyingVertexSource = """
        #version 330
        in vec3 vertexPosition; in vec2 vertexTexCoord; uniform mat4 mvp; out vec2 uv;
        void main() { uv = vertexTexCoord; gl_Position = mvp*vec4(vertexPosition, 1.); }
        """;

    const string copyingFragmentSource = """
        #version 330
        in vec2 uv; uniform sampler2D texture0; out vec4 result;
        void main() { result = texture(texture0, uv); }
        """;

    /// <summary>Pixels from which a sprite is worth a change to a faster shader, which ends the batch.</summary>
    const float Large = 1_000f;

    static readonly Vector4 everywhere = new(0f, 0f, 1e6f, 1e6f);

    static Shader open, clipped, tinted, copying;

    /// <summary>The current shader, if nothing is clipped. The shader for clipped sprites supports every paint.</summary>
    static Brush brush;

    /// <summary>The light on a ground at a few places, for DrawGround.</summary>
    static Canvas? lights;
    static int clipPlace, softPlace;
    static (Vector4 Range, Vector2 Softness) clipNow = (everywhere, Vector2.One);

    static Shader Current => clipNow.Range != everywhere ? clipped
        : brush switch { Brush.Copying => copying, Brush.Tinted => tinted, _ => open };

    /// <summary>Alpha of the outlines around figures, by which the shader recognizes them.</summary>
    public const float LineAlpha = 0.94f;

    public static bool IsOpen { get; private set; }

    public static void Begin()
    {
        IsOpen = true;
        if (open.Id == 0)
        {
            tinted = Raylib.LoadShaderFromMemory(tintedVertexSource, tintedFragmentSource);
            copying = Raylib.LoadShaderFromMemory(copyingVertexSource, copyingFragmentSource);
            open = Raylib.LoadShaderFromMemory(vertexSource, "#version 330\n" + fragmentSource);
            clipped = Raylib.LoadShaderFromMemory(vertexSource, "#version 330\n#define CLIPPED\n" + fragmentSource);
            (clipPlace, softPlace) = (Raylib.GetShaderLocation(clipped, "clip"), Raylib.GetShaderLocation(clipped, "soft"));
        }
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        brush = Brush.Tinted;
        Raylib.BeginShaderMode(Current);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    public static void End()
    {
        IsOpen = false;
        Raylib.EndBlendMode();
        Raylib.EndShaderMode();
    }

    /// <summary>Draws the batch and changes to the caller's shader, until GoOn.</summary>
    public static void Pause(Shader other)
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.BeginShaderMode(other);
    }

    public static void GoOn()
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.BeginShaderMode(Current);
    }

    /// <summary>Clips sprites to a rectangle (centre and half size in pixels, y up) with soft edges, until EndClip.</summary>
    public static void Clip(Vector4 range, Vector2 softness)
    {
        Rlgl.DrawRenderBatchActive();
        // A canvas is drawn upside down.
        range.Y = Canvas.Current.Height - range.Y;
        SetClip(range, Vector2.Max(softness, new Vector2(0.5f)));
    }

    public static void EndClip()
    {
        Rlgl.DrawRenderBatchActive();
        SetClip(everywhere, Vector2.One);
    }

    /// <summary>Sets another clip, or none, and returns the former one: a canvas that is drawn in between isn't clipped.</summary>
    public static (Vector4 Range, Vector2 Softness) ExchangeClip((Vector4 Range, Vector2 Softness)? clip = null)
    {
        var before = clipNow;
        if (clipped.Id != 0 && before != (clip ??= (everywhere, Vector2.One)))
            SetClip(clip.Value.Range, clip.Value.Softness);
        return before;
    }

    static void SetClip(Vector4 range, Vector2 softness)
    {
        clipNow = (range, softness);
        Raylib.SetShaderValue(clipped, clipPlace, range, ShaderUniformDataType.Vec4);
        Raylib.SetShaderValue(clipped, softPlace, softness, ShaderUniformDataType.Vec2);
        if (IsOpen)
            Raylib.BeginShaderMode(Current);
    }

    /// <summary>Draws a sprite at a pixel, scaled and turned (in degrees) about its anchor. Foot tints its lower edge.</summary>
    public static void Draw(in Sprite sprite, Vector2 place, Vector2 scale, float rotation = 0f, Vector4? tint = null,
        Paint paint = Paint.Normal, float flash = 0f, Vector4? foot = null)
    {
        var from = -sprite.Anchor * scale;
        var to = from + new Vector2(sprite.Width, sprite.Height) * scale;
        Vector2 a = from, b = new(from.X, to.Y), c = to, d = new(to.X, from.Y);
        if (rotation != 0f)
        {
            var (sin, cos) = MathF.SinCos(rotation * Space.DegToRad);
            Vector2 Turn(Vector2 v) => new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
            (a, b, c, d) = (Turn(a), Turn(b), Turn(c), Turn(d));
        }
        Quad(sprite, place + a, place + b, place + c, place + d, tint ?? Vector4.One, paint, flash, foot);
    }

    /// <summary>Draws a sprite that is turned first, then scaled: one that lies on the ground, or a wheel seen at an angle.</summary>
    public static void DrawFlat(in Sprite sprite, Vector2 place, Vector2 scale, float rotation, Vector4 tint, Paint paint)
    {
        var (sin, cos) = MathF.SinCos(rotation * Space.DegToRad);
        Vector2 Corner(float x, float y) => place + new Vector2(x * cos - y * sin, x * sin + y * cos) * scale;
        float left = -sprite.Anchor.X, top = -sprite.Anchor.Y, right = left + sprite.Width, bottom = top + sprite.Height;
        Quad(sprite, Corner(left, top), Corner(left, bottom), Corner(right, bottom), Corner(right, top), tint, paint);
    }

    public static void Draw(in Sprite sprite, Vector2 place, float scale = 1f, float rotation = 0f, Vector4? tint = null,
        Paint paint = Paint.Normal) =>
        Draw(sprite, place, new Vector2(scale), rotation, tint, paint);

    /// <summary>Fills a rectangle of pixels.</summary>
    public static void Fill(in Sprite sprite, float x, float y, float width, float height, Vector4? tint = null,
        Paint paint = Paint.Normal) =>
        Quad(sprite, new Vector2(x, y), new Vector2(x, y + height), new Vector2(x + width, y + height), new Vector2(x + width, y),
            tint ?? Vector4.One, paint, 0f);

    /// <summary>Multiplies all that is drawn in a rectangle by a share.</summary>
    public static void Fade(float x, float y, float width, float height, float share)
    {
        const int zero = 0, sourceAlpha = 0x0302, add = 0x8006;
        Rlgl.SetBlendFactors(zero, sourceAlpha, add);
        Raylib.BeginBlendMode(BlendMode.Custom);
        var white = new Sprite(new Texture2D { Id = Rlgl.GetTextureIdDefault(), Width = 1, Height = 1 }, 0f, 0f, 1f, 1f);
        Fill(white, x, y, width, height, new Vector4(1f, 1f, 1f, share));
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    /// <summary>Draws a sprite between four corners: upper left, lower left, lower right, upper right.</summary>
    public static void Quad(in Sprite sprite, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 tint, Paint paint = Paint.Normal,
        float flash = 0f, Vector4? foot = null)
    {
        if (sprite.IsEmpty || IsBeside(a, b, c, d))
            return;
        float width = sprite.Texture.Width, height = sprite.Texture.Height;
        float left = sprite.X / width, right = (sprite.X + sprite.Width) / width, top = sprite.Y / height,
            bottom = (sprite.Y + sprite.Height) / height;
        Choose(paint, flash, tint, foot, MathF.Abs((c.X - a.X) * (c.Y - a.Y)));
        Rlgl.SetTexture(sprite.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Tint(tint, paint);
        TellHow(paint, flash);
        Rlgl.TexCoord2f(left, top);
        Rlgl.Vertex2f(a.X, a.Y);
        if (foot is { } below)
            Tint(below, paint);
        Rlgl.TexCoord2f(left, bottom);
        Rlgl.Vertex2f(b.X, b.Y);
        Rlgl.TexCoord2f(right, bottom);
        Rlgl.Vertex2f(c.X, c.Y);
        if (foot != null)
            Tint(tint, paint);
        Rlgl.TexCoord2f(right, top);
        Rlgl.Vertex2f(d.X, d.Y);
        Rlgl.End();
    }

    /// <summary>Whether a quad lies outside of the canvas. Many do while the camera is near, and each could still end the batch.</summary>
    static bool IsBeside(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var size = new Vector2(Canvas.Current.Width, Canvas.Current.Height);
        Vector2 least = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), most = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return most.X < 0f || most.Y < 0f || least.X > size.X || least.Y > size.Y;
    }

    /// <summary>The shaders: each can also draw what those before it can.</summary>
    enum Brush
    {
        Copying,
        Tinted,
        Any,
    }

    static void Choose(Paint paint, float flash, Vector4 tint, Vector4? foot, float pixels)
    {
        // Without a tint, an outline keeps its colour by itself.
        if (paint == Paint.Lined && tint is { X: 1f, Y: 1f, Z: 1f } && foot == null)
            paint = Paint.Normal;
        var needed = clipNow.Range != everywhere || flash != 0f || paint is not (Paint.Normal or Paint.Glow) ? Brush.Any
            : paint == Paint.Normal && tint == Vector4.One && foot == null ? Brush.Copying : Brush.Tinted;
        if (needed == brush || needed < brush && pixels < Large)
            return;
        brush = needed;
        if (IsOpen)
            Raylib.BeginShaderMode(Current);
    }

    static void Tint(Vector4 tint, Paint paint = Paint.Normal)
    {
        if (brush != Brush.Any)
            tint = new Vector4(tint.X, tint.Y, tint.Z, paint == Paint.Glow ? 0.55f : 1f) * tint.W;
        var colour = Bytes(tint);
        Rlgl.Color4ub((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
    }

    static Vector4 Bytes(Vector4 colour) => Vector4.Clamp(colour, Vector4.Zero, Vector4.One) * 255f;

    /// <summary>Draws a triangle of a sprite. Each corner has its place in pixels and its share of the sprite's size.</summary>
    public static void Wedge(in Sprite sprite, (Vector2 Pixel, Vector2 Share) a, (Vector2 Pixel, Vector2 Share) b,
        (Vector2 Pixel, Vector2 Share) c, Vector4 tint, Paint paint)
    {
        if (sprite.IsEmpty)
            return;
        Choose(paint, 0f, tint, null, 0f);
        Rlgl.SetTexture(sprite.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Tint(tint, paint);
        TellHow(paint, 0f);
        // A batch has only quads: the last corner comes twice.
        foreach (var (pixel, share) in (ReadOnlySpan<(Vector2, Vector2)>)[a, b, c, c])
        {
            Rlgl.TexCoord2f((sprite.X + sprite.Width * share.X) / sprite.Texture.Width,
                (sprite.Y + sprite.Height * share.Y) / sprite.Texture.Height);
            Rlgl.Vertex2f(pixel.X, pixel.Y);
        }
        Rlgl.End();
    }

    /// <summary>Passes paint and flash as the vertex's normal. The library normalizes it, so only the ratios arrive.</summary>
    static void TellHow(Paint paint, float flash) => Rlgl.Normal3f(1f, flash, (float)paint);

    /// <summary>Fills a rectangle without blending.</summary>
    public static void FillOpaque(in Sprite sprite, float x, float y, float width, float height, Vector4? tint = null)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        Fill(sprite, x, y, width, height, tint);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();
    }

    /// <summary>Fills a rectangle with the colours that a sprite has where its alpha is 0.</summary>
    public static void FillWhereClear(in Sprite sprite, float x, float y, float width, float height)
    {
        const int zero = 0, one = 1, sourceAlpha = 0x0302, restOfIt = 0x0303, add = 0x8006;
        Rlgl.SetBlendFactorsSeparate(restOfIt, sourceAlpha, zero, one, add, add);
        Raylib.BeginBlendMode(BlendMode.CustomSeparate);
        Fill(sprite, x, y, width, height);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    /// <summary>Multiplies the colours in a rectangle by the sprite's.</summary>
    public static void Light(in Sprite sprite, float x, float y, float width, float height)
    {
        Raylib.BeginBlendMode(BlendMode.Multiplied);
        Fill(sprite, x, y, width, height);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    /// <summary>Draws a ground, multiplied by the light at each place, which is computed for a few places and interpolated.</summary>
    public static void DrawGround(in Sprite sprite, float x, float y, float width, float height, Vector4 tint,
        Func<Vector2, Vector4>? light)
    {
        var isExact = width == sprite.Width && height == sprite.Height && x == MathF.Round(x) && y == MathF.Round(y);
        Raylib.SetTextureFilter(sprite.Texture, isExact ? TextureFilter.Point : TextureFilter.Bilinear);
        FillOpaque(sprite, x, y, width, height, light == null ? tint : null);
        if (light == null)
            return;
        // One more on each side: reading beyond a texture's edge is slow.
        const int across = 15, down = 22;
        Span<byte> pixels = stackalloc byte[across * down * 4];
        for (var i = 0; i < across * down; i++)
        {
            var share = new Vector2((i % across - 0.5f) / (across - 2), (i / across - 0.5f) / (down - 2));
            var colour = Bytes(tint * light(new Vector2(x, y) + new Vector2(width, height) * share));
            for (var channel = 0; channel < 4; channel++)
                pixels[i * 4 + channel] = (byte)colour[channel];
        }
        lights ??= new Canvas(across, down);
        lights.Write(pixels);
        Light(new Sprite(lights.Texture, 1f, 1f, across - 2, down - 2), x, y, width, height);
    }
}
