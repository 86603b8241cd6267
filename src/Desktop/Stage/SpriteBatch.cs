namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>A part of a texture, and the pixel of it that stands on the point where it is drawn.</summary>
readonly record struct Sprite(Texture2D Texture, float X, float Y, float Width, float Height, Vector2 Anchor = default)
{
    public bool IsEmpty => Texture.Id == 0;

    /// <summary>Without its soft edge: areas of one colour that lie side by side show no seam.</summary>
    public Sprite Inner => this with { X = X + 1f, Y = Y + 1f, Width = Width - 2f, Height = Height - 2f };

    public Sprite Centred => this with { Anchor = new Vector2(Width, Height) / 2f };
}

enum Paint
{
    /// <summary>Colours multiplied by the tint, alpha as drawn.</summary>
    Normal,

    /// <summary>One flat colour in the sprite's shape.</summary>
    Silhouette,

    /// <summary>Light that adds to what lies behind, but only half: all of it would wash out to white.</summary>
    Glow,
    Grey,

    /// <summary>A figure with a line around it, which keeps its colour whatever happens to him.</summary>
    Lined,
    LinedGrey,
}

/// <summary>
/// Draws sprites in the order they come, all with one shader and premultiplied colours, so that light, smoke, figures and text share one
/// stream. How a sprite is painted travels in its corners.
/// </summary>
static class SpriteBatch
{
    /// <summary>What can be worked out for a corner isn't worked out for each pixel: there are a million of those, several times over.</summary>
    const string vertexSource = """
        #version 330
        in vec3 vertexPosition; in vec2 vertexTexCoord; in vec4 vertexColor; in vec3 vertexNormal; uniform mat4 mvp;
        noperspective out vec2 uv; noperspective out vec4 own; noperspective out vec3 flatly; flat out vec2 how;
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

    /// <summary>Only what is cut off pays for that: a tenth of a whole picture.</summary>
    const string fragmentSource = """
        noperspective in vec2 uv; noperspective in vec4 own; noperspective in vec3 flatly; flat in vec2 how;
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

    static readonly Vector4 everywhere = new(0f, 0f, 1e6f, 1e6f);

    static Shader open, clipped;
    static int clipPlace, softPlace;
    static (Vector4 Range, Vector2 Softness) clipNow = (everywhere, Vector2.One);

    static Shader Current => clipNow.Range == everywhere ? open : clipped;

    /// <summary>Of the lines around figures: by it the shader knows them.</summary>
    public const float LineAlpha = 0.94f;

    public static bool IsOpen { get; private set; }

    public static void Begin()
    {
        IsOpen = true;
        if (open.Id == 0)
        {
            open = Raylib.LoadShaderFromMemory(vertexSource, "#version 330\n" + fragmentSource);
            clipped = Raylib.LoadShaderFromMemory(vertexSource, "#version 330\n#define CLIPPED\n" + fragmentSource);
            (clipPlace, softPlace) = (Raylib.GetShaderLocation(clipped, "clip"), Raylib.GetShaderLocation(clipped, "soft"));
        }
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Raylib.BeginShaderMode(Current);
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    public static void End()
    {
        IsOpen = false;
        Raylib.EndBlendMode();
        Raylib.EndShaderMode();
    }

    /// <summary>For whoever paints something in between with a shader of his own.</summary>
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

    /// <summary>Shows only a rectangle (centre and half size in pixels, y up) that fades out at its edges.</summary>
    public static void Clip(Vector4 range, Vector2 softness)
    {
        Rlgl.DrawRenderBatchActive();
        // A canvas is drawn upside down.
        if (Canvas.Current is { } canvas)
            range.Y = canvas.Height - range.Y;
        SetClip(range, Vector2.Max(softness, new Vector2(0.5f)));
    }

    public static void EndClip()
    {
        Rlgl.DrawRenderBatchActive();
        SetClip(everywhere, Vector2.One);
    }

    /// <summary>For whoever draws elsewhere in between: what is clipped here is whole there.</summary>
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

    /// <summary>At a pixel place; scaled and turned (degrees) about the anchor. At its foot it may have another tint.</summary>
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

    /// <summary>Turned first, then pressed flat: something that lies on the ground, or a wheel seen at an angle.</summary>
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

    /// <summary>Leaves only a share of what is drawn in a rectangle.</summary>
    public static void Fade(float x, float y, float width, float height, float share)
    {
        const int zero = 0, sourceAlpha = 0x0302, add = 0x8006;
        Rlgl.SetBlendFactors(zero, sourceAlpha, add);
        Raylib.BeginBlendMode(BlendMode.Custom);
        var white = new Sprite(new Texture2D { Id = Rlgl.GetTextureIdDefault(), Width = 1, Height = 1 }, 0f, 0f, 1f, 1f);
        Fill(white, x, y, width, height, new Vector4(1f, 1f, 1f, share));
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
    }

    /// <summary>Corners: upper left, lower left, lower right, upper right.</summary>
    public static void Quad(in Sprite sprite, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector4 tint, Paint paint = Paint.Normal,
        float flash = 0f, Vector4? foot = null)
    {
        if (sprite.IsEmpty || IsBeside(a, b, c, d))
            return;
        float width = sprite.Texture.Width, height = sprite.Texture.Height;
        float left = sprite.X / width, right = (sprite.X + sprite.Width) / width, top = sprite.Y / height,
            bottom = (sprite.Y + sprite.Height) / height;
        Rlgl.SetTexture(sprite.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Tint(tint);
        TellHow(paint, flash);
        Rlgl.TexCoord2f(left, top);
        Rlgl.Vertex2f(a.X, a.Y);
        if (foot is { } below)
            Tint(below);
        Rlgl.TexCoord2f(left, bottom);
        Rlgl.Vertex2f(b.X, b.Y);
        Rlgl.TexCoord2f(right, bottom);
        Rlgl.Vertex2f(c.X, c.Y);
        if (foot != null)
            Tint(tint);
        Rlgl.TexCoord2f(right, top);
        Rlgl.Vertex2f(d.X, d.Y);
        Rlgl.End();
    }

    /// <summary>A near camera leaves much beside the picture: it would still break the stream.</summary>
    static bool IsBeside(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        var size = Canvas.Current is { } canvas ? new Vector2(canvas.Width, canvas.Height) : new Vector2(Screen.Width, Screen.Height);
        Vector2 least = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), most = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return most.X < 0f || most.Y < 0f || least.X > size.X || least.Y > size.Y;
    }

    static void Tint(Vector4 tint)
    {
        var colour = Vector4.Clamp(tint, Vector4.Zero, Vector4.One) * 255f;
        Rlgl.Color4ub((byte)colour.X, (byte)colour.Y, (byte)colour.Z, (byte)colour.W);
    }

    /// <summary>A triangle of a sprite; each corner with its place in pixels and its share of the sprite from the upper left.</summary>
    public static void Wedge(in Sprite sprite, (Vector2 Pixel, Vector2 Share) a, (Vector2 Pixel, Vector2 Share) b,
        (Vector2 Pixel, Vector2 Share) c, Vector4 tint, Paint paint)
    {
        if (sprite.IsEmpty)
            return;
        Rlgl.SetTexture(sprite.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Tint(tint);
        TellHow(paint, 0f);
        // The stream knows only quads: the last corner comes twice.
        foreach (var (pixel, share) in (ReadOnlySpan<(Vector2, Vector2)>)[a, b, c, c])
        {
            Rlgl.TexCoord2f((sprite.X + sprite.Width * share.X) / sprite.Texture.Width,
                (sprite.Y + sprite.Height * share.Y) / sprite.Texture.Height);
            Rlgl.Vertex2f(pixel.X, pixel.Y);
        }
        Rlgl.End();
    }

    /// <summary>Travels as the corner's normal, which the library brings to length 1: only the ratios arrive.</summary>
    static void TellHow(Paint paint, float flash) => Rlgl.Normal3f(1f, flash, (float)paint);

    /// <summary>
    /// An opaque picture, copied without reading what lies behind and without any of the shader's choices: half the cost of a drawn one.
    /// </summary>
    public static void DrawOpaque(in Sprite sprite, float x, float y, float width, float height, Vector4? tint = null,
        Func<Vector2, Vector4>? light = null)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        var isExact = width == sprite.Width && height == sprite.Height && x == MathF.Round(x) && y == MathF.Round(y);
        Raylib.SetTextureFilter(sprite.Texture, isExact ? TextureFilter.Point : TextureFilter.Bilinear);
        if (light == null)
            DrawPlain(sprite, x, y, width, height, tint);
        else
            DrawLit(sprite, new Vector2(x, y), new Vector2(width, height), tint ?? Vector4.One, light);
        Rlgl.EnableColorBlend();
    }

    /// <summary>In tiles whose corners each have the light of their place.</summary>
    static void DrawLit(in Sprite sprite, Vector2 corner, Vector2 size, Vector4 tint, Func<Vector2, Vector4> light)
    {
        const int across = 13, down = 20;
        Rlgl.DrawRenderBatchActive();
        Raylib.EndShaderMode();
        Rlgl.SetTexture(sprite.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Span<Vector4> above = stackalloc Vector4[across + 1], below = stackalloc Vector4[across + 1];
        for (var row = 0; row <= down; row++)
        {
            for (var column = 0; column <= across; column++)
                below[column] = tint * light(corner + size * new Vector2((float)column / across, (float)row / down));
            for (var column = 0; column < across && row > 0; column++)
            {
                Corner(sprite, column, row - 1, above[column]);
                Corner(sprite, column, row, below[column]);
                Corner(sprite, column + 1, row, below[column + 1]);
                Corner(sprite, column + 1, row - 1, above[column + 1]);
            }
            below.CopyTo(above);
        }
        Rlgl.End();
        Rlgl.DrawRenderBatchActive();
        Raylib.BeginShaderMode(Current);

        void Corner(in Sprite sprite, int column, int row, Vector4 colour)
        {
            var share = new Vector2((float)column / across, (float)row / down);
            Tint(colour);
            Rlgl.TexCoord2f((sprite.X + sprite.Width * share.X) / sprite.Texture.Width, (sprite.Y + sprite.Height * share.Y) / sprite.Texture.Height);
            Rlgl.Vertex2f(corner.X + size.X * share.X, corner.Y + size.Y * share.Y);
        }
    }

    /// <summary>A large picture without any of the shader's choices.</summary>
    public static void DrawPlain(in Sprite sprite, float x, float y, float width, float height, Vector4? tint = null)
    {
        Rlgl.DrawRenderBatchActive();
        Raylib.EndShaderMode();
        Fill(sprite, x, y, width, height, tint);
        Rlgl.DrawRenderBatchActive();
        Raylib.BeginShaderMode(Current);
    }
}
