namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>
/// Draws things that turn freely, such as dice on a table: in perspective, in three flat tones, with ink outlines, and with shadows that
/// get softer with distance. The image is a square in the middle of the view; where the camera looks at the ground, its side is twice the
/// camera's size. The nearer the camera, the stronger the perspective.
/// </summary>
sealed unsafe class SolidPainter(FigureCache figures) : IDisposable
{
    const int Oversampling = 2;
    const int MostShadows = 8;

    /// <summary>Width of outlines in pixels of an image of 720 x 720.</summary>
    const float Outline = 3.2f;

    const string vertexSource = """
        #version 330
        layout(location=0) in vec3 point; layout(location=1) in vec3 normal;
        layout(location=2) in vec4 kind; layout(location=3) in vec4 colour;
        uniform vec4 place[3]; uniform vec4 eye[4]; uniform vec2 hull;
        out vec3 spot; out vec3 world; out vec3 facing; out vec4 partColour; flat out float surface;
        void main() {
            vec4 q = vec4(point, 1.);
            spot = point; world = vec3(dot(place[0], q), dot(place[1], q), dot(place[2], q));
            facing = vec3(dot(place[0].xyz, normal), dot(place[1].xyz, normal), dot(place[2].xyz, normal));
            vec4 w = vec4(world, 1.), p = vec4(dot(eye[0], w), dot(eye[1], w), dot(eye[2], w), dot(eye[3], w));
            if (hull.x > 0.) {
                vec2 side = vec2(dot(eye[0].xyz, facing) / length(eye[0].xyz), dot(eye[1].xyz, facing) / length(eye[1].xyz));
                p.xy += side / max(length(side), .25) * hull * p.w * (kind.z / 100.);
                p.z += .004 * p.w;
                if (kind.z < 1.) p = vec4(0., 0., -2., 1.);
            }
            gl_Position = p; partColour = colour; surface = kind.y;
        }
        """;

    const string fragmentSource = """
        #version 330
        in vec3 spot; in vec3 world; in vec3 facing; in vec4 partColour; flat in float surface; out vec4 result;
        uniform vec2 hull; uniform vec3 sun; uniform vec3 shine; uniform vec4 boxes[32]; uniform int count; uniform int self;
        void main() {
            vec3 b = partColour.rgb;
            if (hull.x > 0.) { result = vec4(mix(b*vec3(.30,.20,.38), vec3(.169,.106,.239), .80), 1.); return; }
            vec3 n = normalize(facing);
            // Along the light every box is the meeting of three bands: how far outside of them is how far from its shadow.
            float lit = 1., open = 1.;
            for (int i = 0; i < count; i++) {
                if (i == self) continue;
                vec4 x = boxes[i*4], y = boxes[i*4+1], z = boxes[i*4+2], c = boxes[i*4+3];
                vec3 way = c.xyz - world;
                float above = way.y/sun.y, soft = .07 + .13*max(above, 0.);
                vec3 d = abs(vec3(dot(way, x.xyz), dot(way, y.xyz), dot(way, z.xyz))) - vec3(x.w, y.w, z.w);
                // From high above any box throws a round shadow.
                float outside = mix(max(d.x, max(d.y, d.z)), length(way - sun*dot(way, sun)) - 1.15*c.w, smoothstep(.25, .7, soft));
                lit *= mix(1., smoothstep(-soft, soft, outside), smoothstep(.0, .5, above));
                float near = length(way);
                open *= 1. - .55 * smoothstep(1.9*c.w, .8*c.w, near) * clamp(dot(n, way)/near + .35, 0., 1.);
            }
            if (surface > 3.5) {
                // Grain runs along the plank, in flat darker lines; felt has blades and worn places.
                bool isWood = surface < 4.5;
                float bend = sin(spot.x*.6 + spot.z*(isWood ? 1.3 : .8)), wave = spot.y*2.1 + spot.z*2.6 + bend*.9 + spot.x*.12;
                float line = abs(fract(wave*.5)*2. - 1.), fine = abs(fract(wave*1.17 + .3)*2. - 1.);
                float blade = fract(sin(dot(floor(spot.xz*22.), vec2(12.99, 78.23))) * 43758.5);
                b *= isWood ? 1. - .13*smoothstep(.62, .76, line) - .07*smoothstep(.58, .72, fine) : .965 + .07*blade + .03*bend;
            }
            float light = dot(n, sun);
            float tone = (.5*smoothstep(-.02, .16, light) + .5*smoothstep(.52, .68, light)) * lit;
            vec3 c = b * mix(vec3(.54,.47,.70), vec3(1.03,1.01,.98), tone) * mix(vec3(.55,.42,.66), vec3(1.), open);
            float gloss = surface > 4.5 ? 0. : surface > .5 && surface < 1.5 ? 1.6 : 1.;
            c = c * mix(.8, 1., partColour.a) + vec3(.30,.28,.22) * gloss * smoothstep(.962, .978, dot(n, shine)) * lit;
            if (surface > .5 && surface < 1.5) c = mix(c, c*.74, 1.-smoothstep(-.1, .3, n.y));
            result = vec4(c, 1.);
        }
        """;

    static readonly Vector3 sunlight = Vector3.Normalize(new Vector3(-0.45f, 0.80f, -0.40f));

    static Shader shader;
    static int place, eye, hull, sun, shine, boxes, count, self;

    readonly List<SolidRenderer> seen = [];
    readonly List<SolidRenderer> throwing = [];
    readonly Vector4[] shadows = new Vector4[MostShadows * 4];
    readonly Dictionary<string, float> radii = [];

    /// <summary>The things on the canvas. Only the areas in which something has moved are drawn again.</summary>
    readonly Dictionary<SolidRenderer, Look> drawn = [];
    readonly List<Area> stale = [];
    View drawnFrom;
    Canvas? scratch;

    /// <summary>The pose in which a thing was last drawn, and the areas of the thing and of its shadow on the canvas.</summary>
    readonly record struct Look(string Figure, Vector3 Place, Quaternion Turn, Area Area, Area Shadow);

    /// <summary>A rectangle on the canvas, in pixels.</summary>
    readonly record struct Area(Vector2 Min, Vector2 Max)
    {
        public float Pixels => (Max.X - Min.X) * (Max.Y - Min.Y);

        public bool Meets(Area other) => Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

        public Area With(Area other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));
    }

    /// <summary>The camera's axes and place, the distance at which it looks at the ground, and the pixels per unit there.</summary>
    readonly record struct View(Vector3 Right, Vector3 Up, Vector3 Ahead, Vector3 From, float Focus, float Scale, Vector2 Size)
    {
        public Area AreaOf(Vector3 place, float radius)
        {
            var way = place - From;
            var scale = Scale * Focus / MathF.Max(Space.Dot(way, Ahead), Focus * 0.1f);
            var middle = Size / 2f + new Vector2(Space.Dot(way, Right), -Space.Dot(way, Up)) * scale;
            return new Area(middle - new Vector2(radius * scale), middle + new Vector2(radius * scale));
        }
    }

    public void Draw(Camera camera, float blend)
    {
        seen.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is SolidRenderer solid && (camera.LayerMask >> solid.SceneObject.Layer & 1) != 0)
                seen.Add(solid);
        if (seen.Count == 0)
            return;
        // The nearest first: pixels that they hide aren't drawn then.
        var (from, ahead) = (camera.Transform.Position, camera.Transform.Forward);
        seen.Sort((a, b) => Space.Dot(a.Transform.Position - b.Transform.Position, ahead).CompareTo(0f));
        // Widgets show only the middle of the view.
        var size = new Vector2(Math.Min(Screen.Width, Screen.Height)) * Oversampling;
        if (Canvas.Fit(ref scratch, (int)size.X, (int)size.Y, hasDepth: true))
            drawnFrom = default;
        var focus = new Engine.Ray(from, ahead).HitGround() is { } ground ? Vector3.Distance(ground, from) : 60f;
        var scale = size.X / (2f * camera.OrthographicSize);
        FindStale(new View(camera.Transform.Right, camera.Transform.Up, ahead, from, focus, scale, size), blend);
        if (stale.Count > 0)
            scratch.Draw(() => DrawStale(blend));
        // A soft edge: things that come in from outside appear gradually.
        Vector2 middle = new Vector2(Screen.Width, Screen.Height) / 2f, half = size / (2f * Oversampling);
        SpriteBatch.Begin();
        SpriteBatch.Clip(new Vector4(middle, half.X, half.Y), new Vector2(0f, half.Y * 0.12f));
        SpriteBatch.Fill(new Sprite(scratch.Texture, 0f, 0f, size.X, size.Y), middle.X - half.X, middle.Y - half.Y, half.X * 2f,
            half.Y * 2f);
        SpriteBatch.EndClip();
        SpriteBatch.End();
    }

    public void Dispose()
    {
        scratch?.Dispose();
        scratch = null;
    }

    void FindStale(in View view, float blend)
    {
        stale.Clear();
        var isNew = view != drawnFrom || drawn.Count != seen.Count || !seen.TrueForAll(drawn.ContainsKey);
        if (isNew)
            drawn.Clear();
        drawnFrom = view;
        foreach (var solid in seen)
        {
            var (place, turn) = solid.PoseAt(blend);
            if (drawn.TryGetValue(solid, out var before))
            {
                // Ignore the tiny movements of a thing at rest.
                if (before.Figure == solid.Figure && Vector3.Distance(before.Place, place) < 0.002f
                    && MathF.Abs(Quaternion.Dot(before.Turn, turn)) > 0.999999f)
                    continue;
                AddStale(before.Area);
                AddStale(before.Shadow);
            }
            var radius = RadiusOf(solid.Figure) + 0.35f;
            // The shadow lies on the ground, and is a little wider than the thing.
            var look = new Look(solid.Figure, place, turn, view.AreaOf(place, radius), solid.ShadowSize == Vector3.Zero ? default
                : view.AreaOf(place - sunlight * (place.Y / sunlight.Y), radius + place.Y * 0.15f));
            drawn[solid] = look;
            AddStale(look.Area);
            AddStale(look.Shadow);
        }
        if (!isNew)
            return;
        stale.Clear();
        stale.Add(new Area(Vector2.Zero, view.Size));
    }

    void AddStale(Area area)
    {
        area = new Area(Vector2.Max(area.Min, Vector2.Zero), Vector2.Min(area.Max, drawnFrom.Size));
        if (area.Min.X >= area.Max.X || area.Min.Y >= area.Max.Y)
            return;
        // Merges two areas where this leaves fewer pixels to draw.
        int Near() => stale.FindIndex(other => area.With(other).Pixels <= (area.Pixels + other.Pixels) * 1.05f);
        for (var i = Near(); i >= 0; i = Near())
        {
            area = area.With(stale[i]);
            stale.RemoveAt(i);
        }
        stale.Add(area);
    }

    float RadiusOf(string name)
    {
        if (!radii.TryGetValue(name, out var radius))
            radii[name] = radius = figures.Find(name) is { Vertices.Length: > 0 } figure
                ? figure.Vertices.Max(static vertex => vertex.Point.Length()) : 0f;
        return radius;
    }

    void DrawStale(float blend)
    {
        if (shader.Id == 0)
            Load();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableScissorTest();
        Rlgl.EnableShader(shader.Id);
        var view = drawnFrom;
        float near = view.Focus * 0.3f, far = view.Focus * 3f;
        Vector4 Row(Vector3 axis, float by) => new Vector4(axis, -Space.Dot(axis, view.From)) * by;
        var depth = Row(view.Ahead, (far + near) / (far - near) / view.Focus);
        depth.W -= 2f * far * near / (far - near) / view.Focus;
        // The rows of a canvas run downwards.
        Set(eye, [Row(view.Right, 2f * view.Scale / view.Size.X), Row(view.Up, -2f * view.Scale / view.Size.Y), depth,
            Row(view.Ahead, 1f / view.Focus)]);
        Set(sun, sunlight);
        Set(shine, Space.Normalize(sunlight - view.Ahead));
        CollectShadows(blend);
        Set(count, throwing.Count);
        Set(boxes, shadows);
        foreach (var area in stale)
        {
            Rlgl.Scissor((int)area.Min.X, (int)area.Min.Y, (int)MathF.Ceiling(area.Max.X) - (int)area.Min.X,
                (int)MathF.Ceiling(area.Max.Y) - (int)area.Min.Y);
            Canvas.Clear(default);
            foreach (var solid in seen)
                if (drawn[solid].Area.Meets(area))
                    DrawSolid(solid, blend);
        }
        Rlgl.DisableScissorTest();
        FigureShader.End();
    }

    void DrawSolid(SolidRenderer solid, float blend)
    {
        if (figures.Find(solid.Figure) is not { Indices.Length: > 0 } figure)
            return;
        FigureShader.Bind(figure);
        var (at, turn) = solid.PoseAt(blend);
        var size = solid.Transform.Scale;
        Vector3 x = Space.Rotate(turn, Vector3.UnitX) * size.X, y = Space.Rotate(turn, Vector3.UnitY) * size.Y,
            z = Space.Rotate(turn, Vector3.UnitZ) * size.Z;
        Set(place, [new(x.X, y.X, z.X, at.X), new(x.Y, y.Y, z.Y, at.Y), new(x.Z, y.Z, z.Z, at.Z)]);
        // A thing's own shadow doesn't fall on it.
        Set(self, throwing.IndexOf(solid));
        const int front = 0, back = 1;
        Set(hull, Vector2.Zero);
        Rlgl.SetCullFace(back);
        Rlgl.DrawVertexArrayElements(0, figure.Indices.Length, null);
        Set(hull, new Vector2(Outline * 2f / 720f));
        Rlgl.SetCullFace(front);
        Rlgl.DrawVertexArrayElements(0, figure.Indices.Length, null);
        Rlgl.SetCullFace(back);
    }

    /// <summary>Fills the shadow boxes: for each, three axes across the light with half widths, then middle and radius.</summary>
    void CollectShadows(float blend)
    {
        throwing.Clear();
        foreach (var solid in seen)
        {
            if (solid.ShadowSize == Vector3.Zero || throwing.Count == MostShadows)
                continue;
            var half = solid.ShadowSize / 2f;
            var (place, turn) = solid.PoseAt(blend);
            Span<Vector3> axes = [Space.Rotate(turn, Vector3.UnitX), Space.Rotate(turn, Vector3.UnitY), Space.Rotate(turn, Vector3.UnitZ)];
            var box = shadows.AsSpan(throwing.Count * 4, 4);
            for (var i = 0; i < 3; i++)
            {
                var across = Space.Normalize(Space.Cross(sunlight, axes[i]));
                box[i] = new Vector4(across, 0f);
                for (var k = 0; k < 3; k++)
                    box[i].W += half[k] * MathF.Abs(Space.Dot(across, axes[k]));
            }
            box[3] = new Vector4(place, MathF.Min(half.X, MathF.Min(half.Y, half.Z)));
            throwing.Add(solid);
        }
    }

    static void Load()
    {
        shader = Raylib.LoadShaderFromMemory(vertexSource, fragmentSource);
        int Find(string name) => Raylib.GetShaderLocation(shader, name);
        (place, eye, hull, sun) = (Find("place"), Find("eye"), Find("hull"), Find("sun"));
        (shine, boxes, count, self) = (Find("shine"), Find("boxes"), Find("count"), Find("self"));
    }

    static void Set(int at, ReadOnlySpan<Vector4> rows)
    {
        fixed (Vector4* first = rows)
            Rlgl.SetUniform(at, first, (int)ShaderUniformDataType.Vec4, rows.Length);
    }

    static void Set(int at, Vector3 value) => Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Vec3, 1);
    static void Set(int at, Vector2 value) => Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Vec2, 1);
    static void Set(int at, int value) => Rlgl.SetUniform(at, &value, (int)ShaderUniformDataType.Int, 1);
}
