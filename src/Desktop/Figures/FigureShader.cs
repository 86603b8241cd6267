namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>Draws figure meshes: two soft tones, a rim of light, and the same hull again behind it as an ink outline.</summary>
static unsafe class FigureShader
{
    static readonly string vertexSource = $$"""
        #version 330
        layout(location=0) in vec3 point; layout(location=1) in vec3 normal; layout(location=2) in vec4 kind; layout(location=3) in vec4 colour;
        uniform vec4 bones[{{Figure.Joints * 3}}]; uniform vec4 view; uniform vec4 tilt; uniform float hull;
        out vec3 viewNormal; out vec4 partColour; flat out float surface;
        void main() {
            int j = int(kind.x) * 3; vec4 q = vec4(point, 1.);
            vec3 w = vec3(dot(bones[j], q), dot(bones[j+1], q), dot(bones[j+2], q));
            vec3 m = normalize(vec3(dot(bones[j].xyz, normal), dot(bones[j+1].xyz, normal), dot(bones[j+2].xyz, normal)));
            vec3 v = vec3(m.x, m.y*tilt.x - m.z*tilt.y, m.y*tilt.y + m.z*tilt.x);
            vec2 place = vec2(w.x, w.y*tilt.x - w.z*tilt.y) * view.xy + view.zw;
            float depth = w.y*tilt.y + w.z*tilt.x;
            if (hull > 0.) {
                place += v.xy / max(length(v.xy), .25) * hull * view.xy * (kind.z / 100.);
                depth -= .012;
                if (kind.z < 1.) depth = -50.;
            }
            gl_Position = vec4(place, -depth*tilt.z, 1.); viewNormal = v; partColour = colour; surface = kind.y;
        }
        """;

    const string fragmentSource = """
        #version 330
        in vec3 viewNormal; in vec4 partColour; flat in float surface; out vec4 result;
        uniform float hull; uniform vec3 rim; uniform vec3 shade; uniform float lamps;
        void main() {
            vec3 b = partColour.rgb;
            if (lamps > 0.) { result = surface > 1.5 && surface < 2.5 ? vec4(b*1.08, 1.) : vec4(0.); return; }
            if (hull > 0.) { result = vec4(mix(b*vec3(.30,.20,.38), vec3(.169,.106,.239), .72), 1.); return; }
            if (surface > 1.5 && surface < 2.5) { result = vec4(b*1.08, 1.); return; }
            vec3 n = normalize(viewNormal);
            float light = (dot(n, vec3(-.50,.62,.60))*.5 + .5) * (.35 + .65*partColour.a);
            float lit = smoothstep(.50, .62, light), high = smoothstep(.86, .93, light);
            vec3 c = mix(b*shade + vec3(.02,0.,.05)*(1.-n.y), b, lit);
            c = mix(c, b*1.06 + vec3(.07,.06,.035), high*.8) * mix(.80, 1., partColour.a);
            c += rim * smoothstep(.58, .80, 1.-max(n.z, 0.)) * smoothstep(0., .5, n.y*.7 + n.x*.4 + .1) * (.35 + .65*lit);
            if (surface > .5 && surface < 1.5) {
                c = mix(c, c*.72, 1.-smoothstep(-.5, .1, n.y)) + vec3(.36,.34,.28)*smoothstep(.80, .88, dot(n, vec3(-.34,.58,.74)));
            }
            if (surface > 2.5) c += vec3(.10,.09,.07)*smoothstep(.90, .97, dot(n, vec3(-.38,.68,.63)));
            result = vec4(c, 1.);
        }
        """;

    public static readonly Vector3 FigureShade = new(0.66f, 0.55f, 0.80f);

    /// <summary>The shade of buildings: with that of figures, stone turns purple.</summary>
    public static readonly Vector3 BuildingShade = new(0.70f, 0.63f, 0.72f);

    static Shader shader;
    static int bones, view, tilt, hull, rim, shade, lamps;

    /// <summary>Prepares the state for drawing figures. The depth scale tells how much of the depth range a unit takes.</summary>
    public static void Begin(float pitch, Vector4 viewOnTarget, float depthScale, Vector3 shadeColour, bool onlyLamps = false)
    {
        if (shader.Id == 0)
            Load();
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableShader(shader.Id);
        var angle = pitch * Space.DegToRad;
        Uniform(tilt, new Vector4(MathF.Cos(angle), MathF.Sin(angle), depthScale, 0f));
        Uniform(shade, shadeColour);
        Uniform(lamps, onlyLamps ? 1f : 0f);
        Uniform(view, viewOnTarget);
    }

    /// <summary>Draws a figure. The outline's width is in figure units.</summary>
    public static void Draw(Figure figure, ReadOnlySpan<Vector4> joints, float outline, Vector3 rimColour)
    {
        if (figure.Indices.Length == 0)
            return;
        Bind(figure);
        fixed (Vector4* rows = joints)
            Rlgl.SetUniform(bones, rows, (int)ShaderUniformDataType.Vec4, joints.Length);
        Uniform(rim, rimColour);
        Uniform(hull, 0f);
        // Canvases run downwards, which turns every triangle over: front and back change places.
        const int front = 0, back = 1;
        Rlgl.SetCullFace(front);
        Rlgl.DrawVertexArrayElements(0, figure.Indices.Length, null);
        Rlgl.SetCullFace(back);
        if (outline <= 0f)
            return;
        Uniform(hull, outline);
        Rlgl.DrawVertexArrayElements(0, figure.Indices.Length, null);
    }

    /// <summary>Binds the figure's mesh for the next draw call, and uploads it if needed.</summary>
    public static void Bind(Figure figure)
    {
        if (figure.Uploaded.Array == 0)
            Upload(figure);
        Rlgl.EnableVertexArray(figure.Uploaded.Array);
    }

    public static void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.DisableDepthTest();
        Rlgl.EnableColorBlend();
    }

    static void Load()
    {
        shader = Raylib.LoadShaderFromMemory(vertexSource, fragmentSource);
        int Find(string name) => Raylib.GetShaderLocation(shader, name);
        (bones, view, tilt, hull, rim, shade, lamps) =
            (Find("bones"), Find("view"), Find("tilt"), Find("hull"), Find("rim"), Find("shade"), Find("lamps"));
    }

    static void Upload(Figure figure)
    {
        const int single = 0x1406, unsignedByte = 0x1401;
        var size = sizeof(Vertex);
        figure.Uploaded.Array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(figure.Uploaded.Array);
        fixed (Vertex* vertices = figure.Vertices)
            figure.Uploaded.Vertices = Rlgl.LoadVertexBuffer(vertices, figure.Vertices.Length * size, false);
        void Attribute(uint index, int count, int type, bool isNormalized, int offset)
        {
            Rlgl.SetVertexAttribute(index, count, type, isNormalized, size, offset);
            Rlgl.EnableVertexAttribute(index);
        }
        Attribute(0, 3, single, false, 0);
        Attribute(1, 3, single, false, 12);
        Attribute(3, 4, unsignedByte, true, 24);
        Attribute(2, 4, unsignedByte, false, 28);
        fixed (ushort* indices = figure.Indices)
            figure.Uploaded.Indices = Rlgl.LoadVertexBufferElement(indices, figure.Indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public static void Unload(Figure figure)
    {
        if (figure.Uploaded.Array == 0)
            return;
        Rlgl.UnloadVertexArray(figure.Uploaded.Array);
        Rlgl.UnloadVertexBuffer(figure.Uploaded.Vertices);
        Rlgl.UnloadVertexBuffer(figure.Uploaded.Indices);
        figure.Uploaded = default;
    }

    static void Uniform(int place, float value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Float, 1);
    static void Uniform(int place, Vector3 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec3, 1);
    static void Uniform(int place, Vector4 value) => Rlgl.SetUniform(place, &value, (int)ShaderUniformDataType.Vec4, 1);
}
