namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>The pattern that fills an effect's area on the ground.</summary>
enum GroundPattern
{
    /// <summary>Blots that flow: water, mud, smoke.</summary>
    Blots,

    /// <summary>Plates with glowing gaps: embers, ice, cracked earth.</summary>
    Plates,

    /// <summary>Rays from the middle outwards.</summary>
    Rays,

    /// <summary>Rings around the middle; in a band, waves across it.</summary>
    Rings,

    /// <summary>Arrow heads in the direction in which the effect pushes.</summary>
    Arrows,

    /// <summary>A night sky.</summary>
    Stars,

    /// <summary>A magic circle: rings, a row of signs, a hexagon.</summary>
    Runes,

    /// <summary>A flower that opens again and again.</summary>
    Petals,

    /// <summary>Diamonds, like leaded glass.</summary>
    Lattice,

    /// <summary>Wavy lines across the area.</summary>
    Waves,
}

/// <summary>
/// How an area is painted: three flat colours that move by turns per second, and units per second inwards or ahead. Rough is how far the
/// edge frays, Hole the share of the radius that a black hole takes. A solid area is a thing, such as lava, and not a spell's mark.
/// </summary>
sealed record GroundPaint
{
    public GroundPattern Pattern = GroundPattern.Rings;
    public Vector3 Deep = new(0.62f), Middle = new(0.8f), Light = Vector3.One;
    public float Turn, Inwards, Ahead, Size = 1f, Rough, Hole, Faint = 0.62f;
    public bool IsSolid;
}

/// <summary>
/// Paints the exact area that an effect covers on the ground: an ink outline, a light rim, and a moving pattern. The area opens quickly and
/// dissolves when the effect is over. If the effect lasts, the rim burns down like a fuse.
/// </summary>
sealed class AreaPainter(View view) : IDisposable
{
    const int GrainSize = 256;

    /// <summary>Fullness above which an area is painted at half the resolution, which is faster without a graphics card.</summary>
    const float Large = 1.6f;

    const float Opening = 0.22f, Closing = 0.35f, Strike = 2.9f, WaySeconds = 0.5f;

    /// <summary>The largest scale that an area reaches while it opens.</summary>
    const float WidestOpen = 1.06f;

    /// <summary>
    /// Texture coordinates are places in units of the field: x to the right, y ahead. The grain's channels hold blots, the distance to a
    /// cell's border, the cell's number, and the distance to its middle. A software renderer executes every branch, so each combination of
    /// features is compiled to a shader of its own.
    /// </summary>
    const string fragmentSource = """
        in vec2 fragTexCoord; uniform sampler2D texture0; out vec4 result;
        uniform vec4 form, deep, middle, light, flow, look, when, fuse, rim;
        #define TAU 6.28318
        #define BAND (SHAPE == 3)
        const vec3 ink = vec3(.169, .106, .239);
        float edge(vec2 p, float open) {
        #if SHAPE == 1
            return length(p) - form.x * open;
        #elif SHAPE == 2
            return max(length(p) - form.x * open, abs(p.x) * form.z - p.y * form.y);
        #endif
            vec2 d = abs(p - vec2(0., form.y * open)) - vec2(form.x, form.y * open);
        #if SPARES
            return max(max(d.x, d.y), form.z - length(p - vec2(look.w, when.w)));
        #endif
            // Its corners are round: a strip of ground, no card.
            float corner = min(form.x, 2.5);
            d += corner;
            return length(max(d, 0.)) + min(max(d.x, d.y), 0.) - corner;
        }
        float cut(float at, float n) { return clamp((n - at) * 20. + .5, 0., 1.); }
        void main() {
            vec2 p = fragTexCoord, c = BAND ? p - vec2(0., form.y) : p;
            float t = when.x, e = -edge(p, when.y), n;
        #if ROUGH
            e -= (.3 + .15 * (sin(p.x * 1.7 + p.y * .8 + t * .3) + sin(p.y * 2.3 - p.x * .9))) * look.y;
        #endif
            vec2 q = p * look.x - vec2(0., flow.z * t);
        #if TURNS
            // What turns or is drawn in lives in circles: as wide as far from the middle, so it keeps its shape.
            float a = atan(c.x, c.y) * .15915, l = log(length(c) + .3) * .15915;
            q = vec2(3. * a - flow.x * t - 2. * l * sign(flow.x), 3. * l + flow.y * t);
        #endif
        #if PATTERN == 0
            n = texture(texture0, q + .016 * sin(q.yx * 37.7 + t * 1.4)).r * 1.5 - .28;
        #elif PATTERN == 1
            vec4 g = texture(texture0, q);
            n = g.g < .13 + .04 * sin(t * 5. + g.b * 40.) ? .9 : g.b * .62;
        #elif PATTERN == 2
            // Along a band they run from its near end.
            vec2 s = BAND ? vec2(p.x, p.y + 14.) : c;
            n = abs(fract(atan(s.x, s.y) * 25.13 * look.x + t * flow.x) - .5) * 1.5 + .08;
        #elif PATTERN == 3
            // Along a band they are waves that come from somebody behind its near side.
            n = abs(fract(length(BAND ? vec2(p.x, p.y + 12.) : c) * 5. * look.x - t * (.8 + flow.z)) - .5);
            n = BAND ? smoothstep(.3, .5, n) * .5 + .45 : n * 1.5 + .05;
        #elif PATTERN == 4
            float f = fract((p.y + abs(fract(p.x * 2.9 * look.x + .5) - .5) * .34 / look.x) * 2.3 * look.x - t * flow.z);
            n = f < (SWELLS == 1 ? .2 : .13) ? .95 : .45;
        #elif PATTERN == 6
            float r = length(c) / form.x, a = atan(c.x, c.y) + t * flow.x, s = abs(fract(a * 6. / TAU) - .5) * TAU / 6.;
            r = r > 1.04 ? abs(fract(r * .5) * 2. - 1.) : r;
            float line = min(min(abs(r - .86), abs(r - .66)), min(abs(r * cos(s) - .44), abs(r - .22))) * form.x;
            n = line < .09 || r > .70 && r < .82 && abs(fract(a * 18. / TAU) - .5) < .16 ? .95 : r > .66 && r < .86 || r < .22 ? .2 : .5;
        #elif PATTERN == 7
            float r = length(c), a = atan(c.x, c.y) + t * flow.x;
            n = abs(fract(r * .22 * look.x / .075 - .55 * abs(cos(a * 3.)) - t * (.35 + flow.z)) - .5) * 1.1 + .32;
        #elif PATTERN == 8
            vec2 u = vec2(p.x + p.y, p.x - p.y) * 4.6 * look.x + vec2(0., t * flow.z), f = abs(fract(u) - .5);
            vec2 cell = floor(u);
            n = max(f.x, f.y) > .45 ? .95 : .34 + .2 * sin(cell.x * 2.4 + cell.y * 4.1 + t * 2.5);
        #elif PATTERN == 9
            n = abs(fract((p.y + .5 * sin(p.x * 1.1 + t * 1.7) + .3 * sin(p.x * .43 - t)) * 5. * look.x - t * flow.z) - .5) * 1.5 + .05;
        #else
            vec4 g = texture(texture0, q * 2.);
            n = g.a < .10 * (.7 + .5 * sin(t * 4. + g.b * 50.)) ? .95 : min(.55, texture(texture0, q).r * 1.1 - .12);
        #endif
            float first = cut(.36, n), second = cut(.62, n);
            vec3 colour = mix(mix(deep.rgb, middle.rgb, first), light.rgb, second);
        #if SWELLS
            // What runs from the near side to the edge arrives there with the blow.
            float front = -edge(p, rim.w);
            if (front > 0.) colour = mix(colour, rim.rgb, .25);
            if (abs(front - .12) < .12) colour = vec3(1., .96, .86);
        #endif
            float alpha = look.z * (.82 + .18 * first + .15 * second);
            // Each change of colour has a darker line, as the painted ground has.
            colour *= .84 + .16 * min(1., abs(n - .36) * 20.);
        #if HOLE
            float hole = length(c) / (form.x * flow.w);
            if (hole < 1.14) { colour = hole < 1. ? mix(ink * .45, light.rgb, clamp(hole * 25. - 21.5, 0., 1.)) : ink; alpha = 1.; }
        #endif
        #if SOLID
            alpha = 1.;
            if (e < .75) colour = light.rgb;
            if (e < .28) colour = mix(ink, deep.rgb, .15);
        #elif DANGER
            // Nothing else on a ground has a striped tape around it.
        #if SWELLS
            colour = mix(vec3(.80, .07, .10), vec3(1., .30, .16), front > 0. ? 1. : .35 * second);
            alpha = .62;
        #endif
            float tape = 1.05;
        #if SHAPE == 3
            // Arrows run down a lane, and it has one bright edge: who stands beside it is safe.
            colour = mix(colour, vec3(1., .80, .30), .7 * second);
            alpha = .68;
            tape = 0.;
            if (e < .42) { colour = e < .14 ? ink : vec3(1., .93, .74); alpha = middle.a; }
        #endif
            float stripe = (p.x + p.y) * .42;
        #if SHAPE == 1
            stripe = atan(p.x, p.y) / TAU * floor(form.x * 2.6 + 1.) + e * .4;
        #endif
            if (e < tape) {
                colour = fract(stripe - t * .6) < .5 ? vec3(1., .96, .86) : rim.rgb;
                if (min(e, tape - e) < .16) colour = ink;
                alpha = .96 * middle.a;
            }
        #else
            // Fullest along its edge: those who fight in the middle stay clear.
            alpha *= e < 1.1 ? 1. : .68;
            // Whose it is, one sees from a wide band; a light line sets it off from grass and water alike.
            if (e < 1.3 * deep.a) colour = mix(colour, rim.rgb, .55);
            if (abs(e - .40 * deep.a - .06) < .06) { colour = vec3(1., .96, .86); alpha = .9 * middle.a; }
            if (e < .40 * deep.a && !(deep.a > 1. && abs(e - .42) < .07)) {
                // The rim is a fuse: it burns down clockwise with the time that is left.
                bool left = fuse.x * c.y > fuse.y * c.x;
                colour = fuse.w < .5 || (fuse.z > .5 ? left || c.x >= 0. : left && c.x >= 0.)
                    ? rim.rgb : mix(ink, rim.rgb, .5);
                alpha = .95 * middle.a;
                if (e < .14 && middle.a > .5) colour = mix(ink, deep.rgb, .35);
            }
            // A long way up the field is a light without an edge, and fades into the distance.
            if (light.a > .5) alpha *= clamp(e / 1.6, 0., 1.) * (1. - min(.8, p.y / 50.));
        #if BAND
            if (form.w > 0.) alpha *= clamp((form.x - abs(p.x)) / form.w, 0., 1.) * clamp(e * .2, 0., 1.);
        #endif
            // Without an edge it ends gently.
            alpha *= mix(clamp(e * .4, 0., 1.), 1., deep.a);
        #endif
            alpha = min(alpha, 1.) * clamp(e * 20., 0., 1.) * clamp((n * .8 + .22 - when.z) * 8., 0., 1.) * (1. - when.z);
            result = vec4(colour * alpha, alpha);
        }
        """;

    /// <summary>Edge colours of the player's side (blue), of his own cards (nearly white) and of enemies (red).</summary>
    static readonly Vector4 ours = new(0.13f, 0.62f, 1f, 1f), his = new(0.80f, 0.97f, 1f, 1f), theirs = new(1f, 0.22f, 0.18f, 1f);
    const float OfCards = 1.7f, OfOthers = 1f;

    static readonly string[] uniforms = ["form", "deep", "middle", "light", "flow", "look", "when", "fuse", "rim"];

    /// <summary>Returns the colour of an area's edge, which tells whose effect it is.</summary>
    public static Vector4 EdgeOf(bool isHostile, bool isPlayers = false) => isHostile ? theirs : isPlayers ? his : ours;
    public static Vector4 EdgeOf(ParticleSystem system) => EdgeOf(system.IsHostile, system.IsPlayers);

    readonly Dictionary<(ParticleSystem, int), Shown> shown = [];
    readonly List<(ParticleSystem, int)> over = [];
    readonly Dictionary<int, (Shader Shader, int[] Places)> shaders = [];

    readonly Task<byte[]> painted = Task.Run(Grain);
    Canvas? grain;
    Canvas? half;

    /// <summary>The part of the screen with large areas, in pixels, and when they were last painted: as often as the ground.</summary>
    (Vector2 From, Vector2 To)? large;
    float paintedAt;

    /// <summary>
    /// Shows an effect's area in this frame; without another call, it closes in the next one. A small share makes it fainter and removes
    /// its edge. A danger has striped tape around it. In a wide window, an area over the whole field fades out beyond both sides.
    /// </summary>
    public void Show(ParticleSystem system, int layer, Area ground, GroundPaint paint, Vector4 tint, float share, float seconds,
        bool isDanger, bool isRaised)
    {
        const float beyond = 22f;
        var (kind, it) = (system.KindOf(layer), system.ParticlesOf(layer)[0]);
        shown[(system, layer)] = new Shown(ground, system.IsHostile, system.IsPlayers, paint, tint, it.Age,
            kind.Grow > 0f ? kind.Grow : Opening, it.Life is > Strike and < float.MaxValue ? it.Life : 0f,
            kind.Swells && it.Life < float.MaxValue ? it.Life : 0f, share, seconds, isDanger, isRaised, view.IsWide ? beyond : 0f);
    }

    /// <summary>Paints large areas on their own canvas, before anything is drawn: changing the target later costs more.</summary>
    public void Prepare(float seconds)
    {
        large = null;
        if (shown.Count == 0)
            return;
        if (grain == null)
        {
            grain = new Canvas(GrainSize, GrainSize, pixels: painted.Result);
            Raylib.SetTextureWrap(grain.Texture, TextureWrap.Repeat);
        }
        foreach (var (key, it) in shown)
            if (seconds - it.Seen is > Closing or < 0f)
                over.Add(key);
        foreach (var key in over)
            shown.Remove(key);
        over.Clear();
        foreach (var it in shown.Values)
            if (it.IsLarge && it.IsSeenAt(seconds))
                foreach (var (x, y) in CornersOf(it.Ground, WidestOpen))
                {
                    var pixel = view.ToPixels(it.Area.Place + it.Area.Right * x + it.Area.Ahead * y);
                    var (from, to) = large ?? (pixel, pixel);
                    large = (Vector2.Min(from, pixel), Vector2.Max(to, pixel));
                }
        if (large == null || seconds - paintedAt is >= 0f and < KeptGround.Lasts)
            return;
        paintedAt = seconds;
        Canvas.Fit(ref half, (Screen.Width + 1) / 2, (Screen.Height + 1) / 2);
        half.Draw(() =>
        {
            Canvas.Clear(default);
            SpriteBatch.Begin();
            foreach (var it in shown.Values)
                if (it.IsLarge)
                    Paint(it, seconds, 0.5f);
            SpriteBatch.End();
        });
    }

    public void Draw(float seconds, bool areRaised)
    {
        if (shown.Count == 0)
            return;
        if (!areRaised && large is var (from, to))
        {
            // Whole pixels of the half-size canvas, within the window.
            from = Vector2.Max(Vector2.Zero, new Vector2(MathF.Floor(from.X / 2f), MathF.Floor(from.Y / 2f)));
            var size = Vector2.Min(new Vector2(half!.Width, half.Height), to / 2f + Vector2.One) - from;
            if (size.X > 0f && size.Y > 0f)
                SpriteBatch.Fill(new Sprite(half.Texture, from.X, from.Y, size.X, size.Y),
                    from.X * 2f, from.Y * 2f, size.X * 2f, size.Y * 2f);
        }
        foreach (var it in shown.Values)
            if (!it.IsLarge && it.IsRaised == areRaised)
                Paint(it, seconds, 1f);
        SpriteBatch.GoOn();
    }

    /// <summary>Frees the shaders between two scenes: each takes a megabyte.</summary>
    public void Forget()
    {
        shown.Clear();
        foreach (var (shader, _) in shaders.Values)
            Raylib.UnloadShader(shader);
        shaders.Clear();
    }

    public void Dispose()
    {
        Forget();
        half?.Dispose();
        grain?.Dispose();
    }

    void Paint(in Shown it, float seconds, float size)
    {
        if (!it.IsSeenAt(seconds))
            return;
        var (age, gone) = (it.AgeAt(seconds), it.GoneAt(seconds));
        var (area, paint, tint) = (it.Ground, it.Paint, it.Tint);
        var isBand = area.Shape == AreaShape.Band;
        // Large areas and those of heroes are fainter. An area over the whole field needs no edge.
        var isField = area.IsField;
        var thin = Math.Clamp(1.5f / it.Area.Fullness, 0.35f, 1f) * (it.IsHostile || it.IsPlayers ? 1f : isField ? 0.4f : 0.75f);
        // A faded area has no edge: edges that cross each other can't be read.
        var edge = Math.Clamp((it.Share - 0.4f) * 2f, 0f, 1f);
        var open = it.OpenAt(seconds);
        Vector4 Tinted(Vector3 colour) => new Vector4(colour, 1f) * tint;
        var turns = paint.Inwards != 0f || paint.Turn != 0f && paint.Pattern < GroundPattern.Runes && paint.Pattern != GroundPattern.Rays;
        var (sin, cos) = MathF.SinCos(area.Reach * Space.DegToRad / 2f);
        var left = it.Life > 0f ? MathF.Max(0f, 1f - age / it.Life) : 1f;
        var (burntSin, burntCos) = MathF.SinCos(left * MathF.Tau);
        var spared = area.SparedPlace - area.Place;
        // The grain repeats after 13 units.
        var scale = 0.075f / paint.Size;
        ReadOnlySpan<Vector4> values =
        [
            isBand ? new(area.Size, area.Reach / 2f, area.SparedSize, area.Size - it.Area.Size) : new(area.Size, sin, cos, 0f),
            Tinted(paint.Deep) with { W = isField || it.IsWay ? 0f : edge * (it.IsPlayers ? OfCards : OfOthers) },
            Tinted(paint.Middle) with { W = edge }, Tinted(paint.Light) with { W = it.IsWay ? 1f : 0f },
            new(paint.Turn, paint.Inwards * 0.12f, paint.Ahead * (paint.Pattern == GroundPattern.Rings ? 1f : scale * 2.3f), paint.Hole),
            new(scale, paint.Rough, paint.Faint * tint.W * thin * it.Share, Space.Dot(spared, area.Right)),
            new(age, open, gone, Space.Dot(spared, area.Ahead)),
            new(burntSin, burntCos, left > 0.5f ? 1f : 0f, it.Life > 0f ? 1f : 0f),
            EdgeOf(it.IsHostile, it.IsPlayers) with { W = MathF.Min(1f, age / it.Swelling) },
        ];
        var (shader, places) = ShaderOf(area.Shape, paint.Pattern, turns, paint.Rough > 0f, paint.Hole > 0f,
            area.SparedSize > 0f, it.Swelling > 0f, paint.IsSolid, it.IsDanger && !isField);
        SpriteBatch.Pause(shader);
        for (var i = 0; i < values.Length; i++)
            Raylib.SetShaderValue(shader, places[i], values[i], ShaderUniformDataType.Vec4);
        Rlgl.SetTexture(grain!.Texture.Id);
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.Color4ub(255, 255, 255, 255);
        foreach (var (x, y) in CornersOf(area, open))
        {
            var pixel = view.ToPixels(area.Place + area.Right * x + area.Ahead * y) * size;
            Rlgl.TexCoord2f(x, y);
            Rlgl.Vertex2f(pixel.X, pixel.Y);
        }
        Rlgl.End();
        Rlgl.DrawRenderBatchActive();
    }

    /// <summary>Returns the corners of quads, right and ahead, that fit an area closely: transparent pixels cost time, too.</summary>
    static (float X, float Y)[] CornersOf(in Area area, float open)
    {
        var side = area.Size * open;
        if (area.Shape == AreaShape.Band)
            return [(-area.Size, area.Reach * open), (-area.Size, 0f), (area.Size, 0f), (area.Size, area.Reach * open)];
        if (area.Shape == AreaShape.Circle)
        {
            var cut = side * (MathF.Sqrt(2f) - 1f);
            return
            [
                (-cut, side), (-side, cut), (side, cut), (cut, side), (-side, cut), (-side, -cut), (side, -cut), (side, cut),
                (-side, -cut), (-cut, -side), (cut, -side), (side, -cut),
            ];
        }
        var (sin, cos) = MathF.SinCos(MathF.Min(area.Reach, 180f) * Space.DegToRad / 2f);
        var (wide, high) = (side * sin, side * cos);
        return [(-wide, side), (-wide, high), (wide, high), (wide, side), (-wide, high), (0f, 0f), (0f, 0f), (wide, high)];
    }

    (Shader Shader, int[] Places) ShaderOf(AreaShape shape, GroundPattern pattern, bool turns, bool isRough, bool hasHole,
        bool spares, bool swells, bool isSolid, bool isDanger)
    {
        var index = (isDanger ? 4096 : 0) + ((int)shape << 10) + ((int)pattern << 6)
            + (isSolid ? 32 : 0) + (swells ? 16 : 0) + (spares ? 8 : 0) + (turns ? 4 : 0) + (isRough ? 2 : 0) + (hasHole ? 1 : 0);
        if (shaders.TryGetValue(index, out var known))
            return known;
        var shader = Raylib.LoadShaderFromMemory(null, $"#version 330\n#define SHAPE {(int)shape}\n#define PATTERN {(int)pattern}\n"
            + $"#define TURNS {(turns ? 1 : 0)}\n#define ROUGH {(isRough ? 1 : 0)}\n#define HOLE {(hasHole ? 1 : 0)}\n"
            + $"#define SPARES {(spares ? 1 : 0)}\n#define SWELLS {(swells ? 1 : 0)}\n"
            + $"#define SOLID {(isSolid ? 1 : 0)}\n#define DANGER {(isDanger ? 1 : 0)}\n{fragmentSource}");
        return shaders[index] = (shader, [.. uniforms.Select(name => Raylib.GetShaderLocation(shader, name))]);
    }

    /// <summary>Returns the pixels of the noise texture, which tiles without a seam.</summary>
    static byte[] Grain()
    {
        const int cells = 8;
        var pixels = new byte[GrainSize * GrainSize * 4];
        for (var y = 0; y < GrainSize; y++)
            for (var x = 0; x < GrainSize; x++)
            {
                float u = x / (float)GrainSize, v = y / (float)GrainSize;
                var blots = 0f;
                for (int octave = 0, period = 4; octave < 4; octave++, period *= 2)
                    blots += Wrapped(u * period, v * period, period, octave) / (2 << octave);
                var (edge, cell, middle) = Noise.Cells(u * cells, v * cells, 11, cells);
                var at = (y * GrainSize + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) =
                    (Byte(blots / 0.94f), Byte(edge), Byte(cell), Byte(middle));
            }
        return pixels;

        static byte Byte(float share) => (byte)(Math.Clamp(share, 0f, 1f) * 255f);

        static float Wrapped(float x, float y, int period, int seed)
        {
            int xi = (int)x, yi = (int)y;
            float fx = x - xi, fy = y - yi;
            (fx, fy) = (fx * fx * (3f - 2f * fx), fy * fy * (3f - 2f * fy));
            float At(int i, int j) => Noise.At((xi + i) % period, (yi + j) % period, 20 + seed);
            return Space.Lerp(Space.Lerp(At(0, 0), At(1, 0), fx), Space.Lerp(At(0, 1), At(1, 1), fx), fy);
        }
    }

    readonly record struct Shown(Area Area, bool IsHostile, bool IsPlayers, GroundPaint Paint, Vector4 Tint,
        float Age, float Opening, float Life, float Swelling, float Share, float Seen,
        bool IsDanger, bool IsRaised, float Beyond)
    {
        /// <summary>The area as it is painted: wider than the true one if it covers the whole field.</summary>
        public Area Ground => Area.IsField && MathF.Abs(Area.Ahead.X) > 0.5f ? Area with { Size = Area.Size + Beyond } : Area;

        public bool IsLarge => Area.Fullness > Large;

        /// <summary>
        /// Whether this is a long band up the field, which is only shown for a moment. Bands of enemies aren't: they warn until the strike.
        /// </summary>
        public bool IsWay => Area.IsWay && !IsHostile && !Paint.IsSolid;

        public float AgeAt(float seconds) => Age + seconds - Seen;

        /// <summary>How far the area has dissolved, from 0 to 1.</summary>
        public float GoneAt(float seconds) => MathF.Max(seconds - Seen, IsWay ? AgeAt(seconds) - WaySeconds : 0f) / Closing;

        /// <summary>Whether anything of the area is visible. Without a graphics card, invisible pixels cost as much as others.</summary>
        public bool IsSeenAt(float seconds) => GoneAt(seconds) < 1f && (Paint.IsSolid || Tint.W * Share > 0.01f);

        /// <summary>The area's scale while it opens: a circle or a sector opens a little too far, then settles.</summary>
        public float OpenAt(float seconds)
        {
            var u = MathF.Min(1f, AgeAt(seconds) / Opening) - 1f;
            return Area.Shape == AreaShape.Band ? 1f + u : 1f + 2.2f * u * u * u + 1.2f * u * u;
        }
    }
}
