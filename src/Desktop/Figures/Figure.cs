namespace Quillmark.Desktop;

using System.Globalization;
using System.Runtime.InteropServices;

enum Joint : byte
{
    Root,
    Body,
    Head,
    ArmR,
    ArmL,
    LegR,
    LegL,
    Wpn,
    Off,
    Back,
    Tail,
    Top,

    /// <summary>Face parts that show only in a fight.</summary>
    Scowl,

    /// <summary>The open eyes. Hidden while <see cref="Wince"/> or <see cref="Pain"/> shows.</summary>
    Eyes,
    Wince,

    /// <summary>The open mouth of a figure that is struck or shouts.</summary>
    Cry,

    /// <summary>The crown that marks the most dangerous enemy.</summary>
    Crown,

    /// <summary>The eyes, brows and mouth of a figure that is struck in a duel.</summary>
    Pain,
}

/// <summary>How a part takes the light.</summary>
enum Surface : byte
{
    Plain,
    Metal,
    Glow,
    Soft,

    /// <summary>Wood, its grain along the part's x axis. Only <see cref="SolidPainter"/> shows grain and felt.</summary>
    Grain,
    Felt,
}

/// <summary>Place, normal, colour with baked shade in its alpha, joint, surface, width of the outline in percent.</summary>
[StructLayout(LayoutKind.Sequential)]
readonly record struct Vertex(Vector3 Point, Vector3 Normal, uint Colour, Joint Joint, Surface Surface, byte Outline, byte Unused);

/// <summary>A figure: its text, its joints, and the mesh that is built from the text.</summary>
sealed class Figure
{
    public static readonly int Joints = Enum.GetValues<Joint>().Length;

    static readonly Vector3 lightTone = new(1f, 0.96f, 0.84f);
    static readonly Vector3 darkTone = new(0.74f, 0.68f, 0.80f);
    static readonly Vector3 ink = new(0.17f, 0.11f, 0.24f);

    /// <summary>Colours that mark a pupil. The first one that the figure has counts.</summary>
    static readonly string[] pupils = ["$eye", "$glow", "#2B1B3D", "$white"];

    readonly FigureBook book;
    readonly string? pupil;
    readonly Vector3[] jointScales = new Vector3[Joints];
    Task<(Vertex[] Vertices, ushort[] Indices)>? mesh;

    public Figure(FigureText text, FigureBook book)
    {
        (Text, this.book) = (text, book);
        IsStiff = !text.Parts.Exists(static part => part.Line.Words[0] is "armR" or "armL");
        pupil = Array.Find(pupils, colour => text.Parts.Exists(part => IsPupil(part, colour)));
        BuildRig();
    }

    public FigureText Text { get; }

    /// <summary>Whether the figure has no parts on its arm joints.</summary>
    public bool IsStiff { get; }

    /// <summary>Whether the face can show pain. Set when the mesh is built.</summary>
    public bool ShowsPain { get; private set; }

    /// <summary>Whether the figure brings its own parts for the open mouth.</summary>
    public bool HasJaws => Text.Parts.Exists(static part => part.Line.Words[0] == "cry");

    /// <summary>Whether something below its feet carries the figure through the air.</summary>
    public bool Rides => Text is { Rig: Rig.Human, Hover: > 0f };
    public Vector3[] JointPlaces { get; } = new Vector3[Joints];
    public int[] Parents { get; } = new int[Joints];
    public Vertex[] Vertices => Built.Vertices;
    public ushort[] Indices => Built.Indices;

    /// <summary>The last kit between the figure's teeth, and the figure that was built with it.</summary>
    public (string? Kit, Figure? Figure) WithMouthful;

    /// <summary>The same figure with the crown on; null until it is first asked for.</summary>
    public Figure? Crowned;

    /// <summary>How high a blow lifts the crown to clear hair and horns that stick out of it. Set when the mesh is built.</summary>
    public float CrownFlies { get; private set; }

    /// <summary>Built on first use, as most figures come as sprites from the disk. Empty if the text has a mistake.</summary>
    (Vertex[] Vertices, ushort[] Indices) Built => (mesh ??= Task.FromResult(Build())).Result;

    /// <summary>Whether the mesh is ready. If not, builds it in the background: that takes longer than a picture may.</summary>
    public bool Prepare() => (mesh ??= Task.Run(Build)).IsCompleted;

    /// <summary>Releases the mesh, not the sprites; it is built again when a new sprite is drawn.</summary>
    public void Forget()
    {
        if (mesh is not { IsCompleted: true })
            return;
        mesh = null;
        FigureShader.Unload(this);
    }

    (Vertex[], ushort[]) Build()
    {
        try
        {
            return BuildMesh();
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return ([], []);
        }
    }

    /// <summary>The vertex array in graphics memory and its two buffers; zero while the mesh isn't uploaded.</summary>
    public (uint Array, uint Vertices, uint Indices) Uploaded;

    void BuildRig()
    {
        if (!book.Rigs.TryGetValue(Text.Rig, out var rig))
            throw (Text.Parts.Count > 0 ? Text.Parts[0].Line : default)
                .Mistake($"there is no rig \"{Text.Rig}\"; there are {string.Join(", ", book.Rigs.Keys)}");
        foreach (var line in rig.Select(static part => part.Line))
        {
            var joint = (int)JointOf(line, line.Words[0]);
            Parents[joint] = (int)JointOf(line, line.Words[1]);
            JointPlaces[joint] = line.VectorOf(line.Words[2]);
        }
        JointPlaces[(int)Joint.Head].Y += Text.Neck;
        foreach (var joint in new[] { Joint.Body, Joint.LegR, Joint.LegL })
            JointPlaces[(int)joint].Y += Text.Legs;
        Parents[0] = -1;
        if (pupil != null && Text.Parts.Find(part => IsPupil(part, pupil)).Line is var eye)
            Parents[(int)Joint.Eyes] = Parents[(int)Joint.Wince]
                = Parents[(int)Joint.Cry] = Parents[(int)Joint.Pain] = (int)JointOf(eye, eye.Words[0]);
        Array.Fill(jointScales, Vector3.One);
        var limb = MathF.Sqrt(Text.Bulk);
        jointScales[(int)Joint.Body] = new Vector3(Text.Bulk, 1f, Text.Bulk);
        jointScales[(int)Joint.Head] = jointScales[(int)Joint.Top] = jointScales[(int)Joint.Scowl] = new Vector3(Text.Head);
        foreach (var joint in new[] { Joint.ArmR, Joint.ArmL, Joint.LegR, Joint.LegL })
            jointScales[(int)joint] = new Vector3(limb, 1f, limb);
        for (var i = 1; i < Joints; i++)
            if (Parents[i] is 0 or (int)Joint.Body)
                JointPlaces[i] *= new Vector3(Text.Bulk, 1f, Text.Bulk);
            else if (Parents[i] == (int)Joint.Head)
                JointPlaces[i] *= Text.Head;
        if (Text.Mount is { } mount)
            (Parents[(int)Joint.Wpn], JointPlaces[(int)Joint.Wpn]) = (0, mount);
    }

    sealed record Part(Joint Joint, Mesh Mesh, Vector3 Colour, Surface Surface, byte Outline, Vector3 Middle, Vector3 Extent,
        float Gradient, bool IsLit, bool IsPupil);

    /// <summary>Whether the part is a pupil of that colour: a ball without a full outline, off the middle, where the nose is.</summary>
    static bool IsPupil(PartLine part, string? colour) => part.Line.Words is [_, "ball", ..] words && words.Contains(colour)
        && words.Any(static word => word is "noline" or "flat" or "thin") && !words.Any(static word => word.StartsWith("@0,"));

    (Vertex[], ushort[]) BuildMesh()
    {
        var rest = new Vector3[Joints];
        for (var i = 0; i < Joints; i++)
            for (var at = i; at >= 0; at = Parents[at])
                rest[i] += JointPlaces[at];

        var parts = new List<Part>();
        foreach (var line in Text.Parts.SelectMany(Expand))
            AddPart(line, rest, parts);
        var face = Parents[(int)Joint.Eyes];
        if (Text.HasCrown)
            AddCrown(parts, rest);
        if (EyesAmong(parts.FindAll(part => part.IsPupil && (int)part.Joint == face)) is var (eye, nose))
        {
            AddWince(parts, rest, face, eye, nose);
            // A figure that is one single eye has no mouth and no brows.
            var hasFace = nose.X - eye.Middle.X > 0.06f;
            if (hasFace && !Text.Gapes)
                AddPain(parts, rest, face, eye, nose);
            if (Text.Mouthful.Count > 0)
            {
                AddMouth([.. Text.Mouthful.Where(static part => !IsOfEyes(part))], parts, rest, face, nose, 0.17f, 1f);
                foreach (var part in Text.Mouthful.Where(IsOfEyes))
                    foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                        AddPart(part with
                        {
                            Shift = part.Shift + (eye.Middle with { X = nose.X + side * MathF.Abs(eye.Middle.X - nose.X) } - rest[face])
                                / jointScales[(int)Joint.Eyes],
                        }, rest, parts);
            }
            else if (hasFace && !Text.Gapes && !HasJaws)
                AddMouth(book.Kit("cry"), parts, rest, (int)Joint.Cry, nose, 0.13f,
                    Math.Clamp((nose.X - eye.Middle.X) / 0.095f, 0.8f, 1.4f));
        }
        return Weld(parts, rest);
    }

    /// <summary>Joins all parts in one mesh. Each vertex keeps how much light the other parts leave it.</summary>
    static (Vertex[], ushort[]) Weld(List<Part> parts, Vector3[] rest)
    {
        var vertices = new List<Vertex>();
        var indices = new List<ushort>();
        foreach (var part in parts)
        {
            var first = vertices.Count;
            for (var i = 0; i < part.Mesh.Points.Count; i++)
            {
                var point = part.Mesh.Points[i];
                var normal = part.Mesh.Normals[i];
                var world = point + rest[(int)part.Joint];
                var height = part.Extent.Y > 0f ? (world.Y - part.Middle.Y) / part.Extent.Y : 0f;
                var colour = part.Colour * (1f + part.Gradient * 0.5f * height);
                // The lower end of a part is tinted violet.
                if (part.Gradient > 0f && height < 0f)
                    colour = Vector3.Lerp(colour, colour * new Vector3(0.86f, 0.74f, 0.98f), -height * 0.55f);
                colour = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255f;
                var shade = (uint)(Occlusion(part, parts, world, normal) * 255f);
                vertices.Add(new Vertex(point, normal, (uint)colour.X | (uint)colour.Y << 8 | (uint)colour.Z << 16 | shade << 24,
                    part.Joint, part.Surface, part.Outline, 0));
            }
            foreach (var index in part.Mesh.Indices)
                indices.Add(checked((ushort)(first + index)));
        }
        return ([.. vertices], [.. indices]);
    }

    /// <summary>Whether a part of a mouthful replaces the eyes: it is placed on each of them.</summary>
    static bool IsOfEyes(PartLine part) => part.Line.Words[0] == "eyes";

    /// <summary>
    /// Puts the crown on the figure's head or hat. It rests on it all around and tilts with it; hair, horns and feathers stick out.
    /// </summary>
    void AddCrown(List<Part> parts, Vector3[] rest)
    {
        const int sides = 12;
        const float ofHead = 0.31f, largest = 0.155f, least = 0.07f, deepest = 0.25f, uneven = 0.05f, sunk = 0.012f,
            nod = 8f, steepest = 0.35f, air = 0.03f, lowest = 0.13f, highest = 0.30f;
        // First near the middle, then on the higher one of two heads, then on the body of a figure without a head.
        if ((BrimOf(parts, rest, 0.06f) ?? BrimOf(parts, rest, 0.35f)
            ?? BrimOf(parts, rest, 0.35f, isHeadless: true)) is not var (joint, middle, width))
            return;
        var around = parts.FindAll(part => part.Joint is Joint.Head or Joint.Top or Joint.Body);
        var (radius, heights) = (Math.Clamp(ofHead * width, least, largest), new float[sides]);
        for (var i = 0; i < sides; i++)
            heights[i] = TopAt(around, rest, middle.X + radius * MathF.Sin(i * MathF.Tau / sides),
                middle.Z + radius * MathF.Cos(i * MathF.Tau / sides), middle.Y - deepest);
        var (usual, right, ahead, sum) = (heights.Order().ElementAt(sides / 2), 0f, 0f, 0f);
        for (var i = 0; i < sides; i++)
        {
            var high = Math.Clamp(heights[i], usual - uneven, usual + uneven);
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
            (sum, right, ahead) = (sum + high / sides, right + 2f * high * sin / (sides * radius),
                ahead + 2f * high * cos / (sides * radius));
        }
        var own = (int)Joint.Crown;
        rest[own] = middle with { Y = sum - sunk };
        (Parents[own], JointPlaces[own]) = ((int)joint, rest[own] - rest[(int)joint]);
        var tallest = around.SelectMany(part => part.Mesh.Points.Select(point => point + rest[(int)part.Joint]))
            .Where(point => MathF.Abs(point.X - middle.X) < radius && MathF.Abs(point.Z - middle.Z) < radius)
            .Select(static point => point.Y).DefaultIfEmpty().Max();
        CrownFlies = Math.Clamp(tallest - rest[own].Y + air, lowest, highest);
        var first = parts.Count;
        foreach (var line in book.Crown)
            AddPart(line with { Size = radius }, rest, parts);
        // The crown nods forward, so that a little of its inside shows.
        var turn = Matrix4x4.CreateRotationX(nod * Space.DegToRad - MathF.Atan(Math.Clamp(ahead, -steepest, steepest)))
            * Matrix4x4.CreateRotationZ(MathF.Atan(Math.Clamp(right, -steepest, steepest)));
        foreach (var part in parts[first..])
        {
            for (var i = 0; i < part.Mesh.Points.Count; i++)
                part.Mesh.Points[i] = Vector3.Transform(part.Mesh.Points[i], turn);
            part.Mesh.ComputeNormals();
        }
    }

    /// <summary>Returns the height of the parts above (x, z), or the floor if none is there.</summary>
    static float TopAt(List<Part> parts, Vector3[] rest, float x, float z, float floor)
    {
        foreach (var part in parts)
            for (var i = 0; i < part.Mesh.Indices.Count; i += 3)
            {
                var at = rest[(int)part.Joint];
                var (a, b, c) = (part.Mesh.Points[part.Mesh.Indices[i]] + at, part.Mesh.Points[part.Mesh.Indices[i + 1]] + at,
                    part.Mesh.Points[part.Mesh.Indices[i + 2]] + at);
                var area = (b.X - a.X) * (c.Z - a.Z) - (c.X - a.X) * (b.Z - a.Z);
                var (u, v) = (((x - a.X) * (c.Z - a.Z) - (c.X - a.X) * (z - a.Z)) / area,
                    ((b.X - a.X) * (z - a.Z) - (x - a.X) * (b.Z - a.Z)) / area);
                if (u >= 0f && v >= 0f && u + v <= 1f)
                    floor = MathF.Max(floor, a.Y + u * (b.Y - a.Y) + v * (c.Y - a.Y));
            }
        return floor;
    }

    /// <summary>
    /// Returns joint, top and width of the broadest part near the top of a head or hat. Plumes and spines are too thin to carry a crown.
    /// </summary>
    (Joint Joint, Vector3 Middle, float Width)? BrimOf(List<Part> parts, Vector3[] rest, float aside, bool isHeadless = false)
    {
        const float half = 0.07f, least = 0.1f, near = 0.16f, thick = 0.3f;
        var brims = new List<(Joint Joint, Vector3 Middle, float Width, float Centre)>();
        foreach (var part in parts)
            if ((part.Joint is Joint.Head or Joint.Top || (int)part.Joint == Parents[(int)Joint.Eyes]
                || isHeadless && part.Joint == Joint.Body)
                && part.Extent is { X: > least, Z: > least } && MathF.Abs(part.Middle.X) < aside)
            {
                List<Part> own = [part];
                var highest = MathF.Max(TopAt(own, rest, part.Middle.X - half, part.Middle.Z, float.MinValue),
                    TopAt(own, rest, part.Middle.X + half, part.Middle.Z, float.MinValue));
                if (highest > float.MinValue)
                    brims.Add((part.Joint, part.Middle with { Y = highest }, 2f * part.Extent.X, part.Middle.Y));
            }
        if (brims.Count == 0)
            return null;
        var top = brims.Max(static brim => brim.Middle.Y);
        var (joint, middle, width, _) = brims.Where(brim => brim.Middle.Y >= top - near && brim.Centre >= top - thick)
            .DefaultIfEmpty(brims.MaxBy(static brim => brim.Middle.Y))
            .MaxBy(static brim => brim.Width);
        // A small hat doesn't make the crown smaller.
        if (joint != Joint.Body)
            width = brims.Where(static brim => brim.Joint != Joint.Body).Max(static brim => brim.Width);
        return (joint, middle with { Y = top }, width);
    }

    /// <summary>Returns how much light the other parts, taken as ellipsoids, leave a point.</summary>
    static float Occlusion(Part part, List<Part> parts, Vector3 point, Vector3 normal)
    {
        var light = 1f;
        if (part.Surface != Surface.Glow)
            foreach (var other in parts)
            {
                if (ReferenceEquals(other, part) || other.Extent.LengthSquared() < 0.0012f)
                    continue;
                var way = other.Middle - point;
                var distance = (way / (other.Extent + new Vector3(0.02f))).LengthSquared();
                var facing = MathF.Max(0f, Vector3.Dot(normal, Vector3.Normalize(way + new Vector3(1e-5f))) * 0.5f + 0.5f);
                light *= 1f - 0.5f * facing * facing / MathF.Max(1f, distance * distance * 1.2f);
            }
        light = MathF.Max(light, 0.35f);
        if (part.IsLit)
            light = 0.55f + 0.45f * light;
        return light * (1f - MathF.Max(0f, -normal.Y) * 0.12f);
    }

    /// <summary>Surfaces by their flag in the text. If a part has several flags, the first in this order counts.</summary>
    static readonly OrderedDictionary<string, Surface> surfaces = new()
    {
        ["metal"] = Surface.Metal, ["glow"] = Surface.Glow, ["grain"] = Surface.Grain, ["felt"] = Surface.Felt, ["soft"] = Surface.Soft,
    };

    /// <summary>Varies the colour of a wall's stone a little by its place, so that it is always the same.</summary>
    static Vector3 Weathered(Vector3 colour, Vector3 place, float jitter)
    {
        var k = MathF.Abs(MathF.Sin(place.X * 91.7f + place.Y * 47.3f + place.Z * 13.1f)) * 43758.5f % 1f * 2f - 1f;
        return Vector3.Clamp(colour * (1f + k * jitter) + new Vector3(0.5f, 0.1f, -0.4f) * jitter * k * 0.25f, Vector3.Zero, Vector3.One);
    }

    static readonly HashSet<string> marks = ["mir", "noline", "thin", "flat", "lit", "hard", "uncrowned"];

    void AddPart(PartLine part, Vector3[] rest, List<Part> parts)
    {
        var line = part.Line;
        var words = line.Words;
        if (words.Length < 3)
            throw line.Mistake("expected joint, shape and size");
        var joint = JointOf(line, words[0]);
        var numbers = new List<string>();
        var options = new Dictionary<string, float>();
        var flags = new HashSet<string>();
        string? path = null;
        Vector3 place = default, turn = default, colour = Vector3.One;
        foreach (var word in words[2..])
        {
            if (word[0] == '@')
                place = line.VectorOf(word[1..]);
            else if (word[0] == '^')
                turn = line.VectorOf(word[1..]);
            else if (word[0] is '$' or '#')
                colour = ColourOf(line, word[1..]);
            else if (word.IndexOf('=') is > 0 and var equals)
                options[word[..equals]] = line.NumberOf(word[(equals + 1)..]);
            else if (marks.Contains(word) || surfaces.ContainsKey(word))
                flags.Add(word);
            else if (book.Paths.TryGetValue(word, out var known))
                path = known;
            else
                numbers.Add(word);
        }
        float Option(string name, float otherwise) => options.GetValueOrDefault(name, otherwise);

        if (Option("j", 0f) is > 0f and var jitter)
            colour = Weathered(colour, place, jitter);
        var mesh = MakeShape(line, words[1], numbers, path, Option);
        mesh.Deform(Option("curl", 0f), Option("bow", 0f));
        var rotation = Matrix4x4.CreateRotationX(turn.X * Space.DegToRad) * Matrix4x4.CreateRotationY(turn.Y * Space.DegToRad)
            * Matrix4x4.CreateRotationZ(turn.Z * Space.DegToRad);
        var surface = surfaces.FirstOrDefault(surface => flags.Contains(surface.Key)).Value;
        var outline = (byte)(flags.Contains("noline") ? 0 : flags.Contains("thin") ? 55 : 100);

        for (var copy = 0; copy < (flags.Contains("mir") ? 2 : 1); copy++)
        {
            var (own, side) = copy == 0 ? (joint, Vector3.One) : (Opposite(joint), new Vector3(-1f, 1f, 1f));
            var twin = new Mesh { Indices = [.. mesh.Indices] };
            foreach (var point in mesh.Points)
                twin.Points.Add(((Vector3.Transform(point, rotation) + place) * side * part.Size + part.Shift) * jointScales[(int)own]);
            if (copy == 1)
                twin.Flip();
            if (flags.Contains("hard"))
                twin.Split();
            twin.ComputeNormals();
            Vector3 min = twin.Points.Aggregate(Vector3.Min), max = twin.Points.Aggregate(Vector3.Max);
            parts.Add(new Part(own, twin, colour, surface, outline, (min + max) / 2f + rest[(int)own], (max - min) / 2f,
                flags.Contains("flat") ? 0f : 0.14f, flags.Contains("lit"), IsPupil(part, pupil)));
        }
    }

    /// <summary>
    /// Adds shut eyes: two thick lids each, pressed together towards the nose, dark on a light face and light on a dark one. Brows and
    /// lashes join the open eyes, and are hidden with them.
    /// </summary>
    void AddWince(List<Part> parts, Vector3[] rest, int joint, Part eye, Vector3 nose)
    {
        const float least = 0.055f, largest = 0.1f, thick = 0.32f, thinnest = 0.024f, roundness = 0.6f, before = 0.02f, dim = 0.44f;
        const float small = 0.13f, flat = 0.1f, brow = 0.05f;
        var apart = MathF.Abs(eye.Middle.X - nose.X);
        // Narrower on a beast, whose muzzle is between its eyes.
        var half = Math.Clamp((Text.Rig == Rig.Quad ? 0.5f : 0.7f) * apart, least, largest);
        var aside = MathF.Max(1.1f * apart, 1.65f * half);
        var face = parts.Where(part => ((int)part.Joint == joint || part.Joint == Joint.Body) && part.Extent.X > small)
            .MinBy(part => MathF.Abs(1f - ((eye.Middle - part.Middle) / part.Extent).Length()));
        // The lids stay within the width of the head.
        var share = face == null ? 1f : MathF.Min(1f, 0.92f * face.Extent.X / (aside + half));
        (half, aside) = (half * share, aside * share);
        var isDark = face != null && Vector3.Dot(face.Colour, new Vector3(0.3f, 0.59f, 0.11f)) < dim;
        var front = nose.Z + eye.Extent.Z + before;
        for (var i = 0; i < parts.Count; i++)
            if (parts[i] is var part && (int)part.Joint == joint && part.Extent is { X: < small, Z: < flat }
                && part.Middle.Z + 2f * flat > nose.Z
                && MathF.Abs(part.Middle.X - nose.X) < aside + half + 0.5f * part.Extent.X
                && (part.Middle.Y > nose.Y || MathF.Abs(part.Middle.X - nose.X) > aside - half)
                && MathF.Abs(part.Middle.Y - nose.Y - brow) < half + brow)
                parts[i] = part with { Joint = Joint.Eyes };
        foreach (var (side, lid) in ((float, float)[])[(-1f, -1f), (-1f, 1f), (1f, -1f), (1f, 1f)])
        {
            var mesh = Shapes.Tube([Corner(1.1f, 0.9f * lid), Corner(-0.9f, 0f)], 6, 1, 1f);
            mesh.ComputeNormals();
            parts.Add(eye with
            {
                Joint = Joint.Wince, Mesh = mesh, Outline = 0,
                Colour = isDark ? Vector3.Lerp(face!.Colour, Vector3.One, 0.85f) : ink,
                Surface = Surface.Plain,
            });

            // Faces are round: the outer corners lie further back.
            Vector4 Corner(float outwards, float up) => new(new Vector3(nose.X + side * (aside + outwards * half), nose.Y + up * half,
                front - roundness * (aside + outwards * half - apart)) - rest[joint],
                MathF.Max(thinnest, thick * half) * (outwards < 0f ? 1f : 0.8f));
        }
    }

    /// <summary>
    /// Adds wide eyes with small pupils, and brows that rise towards the middle. A figure without jaws of its own also gets a mouth.
    /// </summary>
    void AddPain(List<Part> parts, Vector3[] rest, int joint, Part eye, Vector3 nose)
    {
        const float usual = 0.092f;
        var apart = MathF.Abs(eye.Middle.X - nose.X);
        var size = Math.Clamp(apart / usual, 0.8f, 1.4f);
        ShowsPain = true;
        // The top of the forehead. Above it a brow would lie on the ears, so it is lowered before the eye, but not over the pupil.
        const float big = 0.13f, above = 0.125f, ahead = 0.03f, thick = 0.03f, lowest = 0.055f;
        var top = parts.Where(part => (int)part.Joint == joint && part.Extent is { X: > big, Z: > big })
            .SelectMany(part => part.Mesh.Points.Select(point => point + rest[joint]))
            .Where(point => MathF.Abs(point.X - nose.X) > apart).Select(static point => point.Y).DefaultIfEmpty(float.MaxValue).Max();
        var lower = Math.Clamp(nose.Y + (above + thick) * size - top, 0f, lowest);
        foreach (var line in book.Kit("pain.eyes"))
        {
            var place = nose with { Z = eye.Middle.Z }
                + (lower > 0f && line.Line.Words[1] == "box" ? new Vector3(0f, -lower, ahead) : default);
            AddPart(line with { Shift = line.Shift + (place - rest[joint]) / jointScales[(int)Joint.Pain], Size = size }, rest, parts);
        }
        if (!HasJaws)
            AddMouth(book.Kit("pain.mouth"), parts, rest, (int)Joint.Pain, nose, 0.13f, size);
    }

    /// <summary>Adds a mouth that far below the eyes, on the foremost part there: a chin or a muzzle.</summary>
    void AddMouth(IReadOnlyList<PartLine> kit, List<Part> parts, Vector3[] rest, int joint, Vector3 nose, float below, float size)
    {
        const float near = 0.04f;
        var mouth = nose with { Y = nose.Y - below * size };
        foreach (var part in parts)
            if ((int)part.Joint == Parents[(int)Joint.Eyes])
                foreach (var point in part.Mesh.Points)
                    if (point + rest[joint] is var at && MathF.Abs(at.X - mouth.X) < near && MathF.Abs(at.Y - mouth.Y) < near)
                        mouth.Z = MathF.Max(mouth.Z, at.Z);
        foreach (var line in kit)
            AddPart(line with
            {
                Line = line.Line with { Words = [((Joint)joint).ToString(), .. line.Line.Words[1..]] },
                Shift = line.Shift + (mouth - rest[joint]) / jointScales[joint], Size = size,
            }, rest, parts);
    }

    /// <summary>
    /// Returns one of the two eyes, and the place between them. Of several pairs it takes the highest near the middle: nostrils are lower,
    /// further heads are aside. A single pupil is taken as one of two.
    /// </summary>
    static (Part Eye, Vector3 Nose)? EyesAmong(List<Part> pupils)
    {
        const float level = 0.03f;
        var pairs = from left in pupils
                    from right in pupils
                    where left.Middle.X < right.Middle.X && MathF.Abs(left.Middle.Y - right.Middle.Y) < level
                    orderby left.Middle.Y - MathF.Abs(left.Middle.X + right.Middle.X) descending
                    select ((Part, Vector3)?)(left, (left.Middle + right.Middle) / 2f);
        return pairs.FirstOrDefault() ?? (pupils is [var only, ..] ? (only, only.Middle with { X = 0f }) : null);
    }

    Mesh MakeShape(TextLine line, string shape, List<string> numbers, string? path, Func<string, float, float> option)
    {
        if (numbers.Count == 0)
            throw line.Mistake($"\"{shape}\" wants a size");
        float[] Size(int count)
        {
            var parts = numbers[0].Split(',');
            return parts.Length >= count ? [.. parts.Select(line.NumberOf)]
                : throw line.Mistake($"\"{shape}\" wants {count} numbers, not \"{numbers[0]}\"");
        }
        var taper = option("t", 1f);
        // Giants are seen from close by, and need finer meshes.
        var (detail, sides) = Text.Height >= 1.8f ? (2, 1.6f) : (0, 1f);
        switch (shape)
        {
            case "box":
                return Shapes.Box(line.VectorOf(numbers[0]), option("r", 0.05f), taper, 2 + detail / 2);
            case "ball":
                var size = line.VectorOf(numbers[0]);
                return Shapes.Box(size, 9f, taper, (int)option("n", (MathF.Max(size.X, size.Y) > 0.2f ? 3 : 2) + detail));
            case "cap":
                return Size(2) is var c ? Shapes.Box(new Vector3(c[0], c[1], c[0]), c[0] / 2f, taper, 2 + detail) : null!;
            case "lathe":
                return Shapes.Lathe([.. numbers.Select(Ring)], option("zs", 1f), (int)option("n", 14f * sides));
            case "tube":
                return Shapes.Tube([.. numbers.Select(Point)], (int)option("n", 7f * sides), 3, option("fl", 1f));
            case "plate":
                return Size(2) is var s ? Shapes.Plate(path ?? throw line.Mistake("a plate wants the name of a path"),
                    new Vector2(s[0], s[1]), option("th", 0.04f)) : null!;
            case "cloth":
                return Size(3) is var k ? Shapes.Cloth(k[0], k[1], k[2], option("th", 0.04f), k.Length > 3 ? k[3] : 0f,
                    (int)option("n", 4f)) : null!;
            default:
                throw line.Mistake($"there is no shape \"{shape}\"; there are box, ball, cap, lathe, tube, plate, cloth, bricks, tiles");
        }

        Vector2 Ring(string ring) => ring.Split(':') is [var r, var y] ? new Vector2(line.NumberOf(r), line.NumberOf(y))
            : throw line.Mistake($"a lathe wants radius:height, not \"{ring}\"");

        Vector4 Point(string point) => point.Split(',') is { Length: 4 } p
            ? new Vector4(line.NumberOf(p[0]), line.NumberOf(p[1]), line.NumberOf(p[2]),
                line.NumberOf(p[3]))
            : throw line.Mistake($"a tube wants x,y,z,radius, not \"{point}\"");
    }

    /// <summary>
    /// Expands "bricks w,h,thickness,rows" into a wall of single stones that stands on its place, and "tiles w,length,angle,rows" into
    /// shingles that run down from the ridge.
    /// </summary>
    static IEnumerable<PartLine> Expand(PartLine part)
    {
        var line = part.Line;
        if (line.Words.Length < 3 || line.Words[1] is not ("bricks" or "tiles"))
            return [part];
        var q = line.Words[2].Split(',').Select(line.NumberOf).ToArray();
        var at = line.VectorOf(line.Words.First(static w => w[0] == '@')[1..]);
        var random = new Random((int)(at.X * 100f + at.Y * 37f + q[0] * 11f));
        float Jitter(float by) => (random.NextSingle() - 0.5f) * by;
        string[] rest = [.. line.Words[3..].Where(static w => w[0] != '@')];
        var boxes = new List<PartLine>();
        void Box(Vector3 size, Vector3 place, float turn, float jitter) => boxes.Add(part with
        {
            Line = line with
            {
                Words = [line.Words[0], "box", Text(size), "r=.03", "@" + Text(place), $"^{Text(new Vector3(turn, 0f, 0f))}",
                    string.Create(CultureInfo.InvariantCulture, $"j={jitter}"), .. rest],
            },
        });
        var rows = (int)q[3];
        if (line.Words[1] == "bricks")
        {
            var height = q[1] / rows;
            for (var y = 0; y < rows; y++)
                for (var x = -q[0] / 2f - y % 2 * 0.16f; x < q[0] / 2f - 0.04f;)
                {
                    var width = 0.32f + Jitter(0.10f);
                    float a = MathF.Max(-q[0] / 2f, x), b = MathF.Min(q[0] / 2f, x + width);
                    if (b - a > 0.06f)
                        Box(new Vector3(b - a - 0.012f, height - 0.012f, q[2]),
                            at + new Vector3((a + b) / 2f, (y + 0.5f) * height, Jitter(0.02f)), 0f, 0.10f);
                    x += width;
                }
            return boxes;
        }
        float cos = MathF.Cos(q[2] * Space.DegToRad), sin = MathF.Sin(q[2] * Space.DegToRad), length = q[1] / rows;
        for (var y = rows - 1; y >= 0; y--)
        {
            var count = (int)MathF.Round(q[0] / 0.27f);
            var width = q[0] / count;
            for (var i = 0; i <= count; i++)
            {
                if (y % 2 == 0 && i == count)
                    continue;
                var x = -q[0] / 2f + (i + (y % 2 == 0 ? 0.5f : 0f)) * width;
                var isHalf = y % 2 == 1 && (i == 0 || i == count);
                if (isHalf)
                    x += i == 0 ? width / 4f : -width / 4f;
                var down = (y + 0.5f) * length;
                Box(new Vector3((isHalf ? width / 2f : width) - 0.014f, 0.07f, length * 1.35f),
                    at + new Vector3(x, -down * sin + 0.02f, down * cos), q[2] - 7f, 0.13f);
            }
        }
        return boxes;

        static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X},{v.Y},{v.Z}");
    }

    /// <summary>Reads a name of the palette or a hex colour; each + after it lightens, each - darkens.</summary>
    Vector3 ColourOf(TextLine line, string word)
    {
        var name = word.TrimEnd('+', '-');
        var colour = Text.Palette.TryGetValue(name, out var known) ? known : line.ColourOf(name);
        foreach (var step in word[name.Length..])
            colour = step == '+' ? Vector3.Lerp(colour, lightTone, 0.28f) : colour * darkTone;
        return colour;
    }

    static Joint JointOf(TextLine line, string word) => Enum.TryParse<Joint>(word, ignoreCase: true, out var joint) ? joint
        : throw line.Mistake($"there is no joint \"{word}\"; there are {string.Join(", ", Enum.GetNames<Joint>().Select(static j => char.ToLowerInvariant(j[0]) + j[1..]))}");

    static Joint Opposite(Joint joint) => joint switch
    {
        Joint.ArmR => Joint.ArmL,
        Joint.ArmL => Joint.ArmR,
        Joint.LegR => Joint.LegL,
        Joint.LegL => Joint.LegR,
        Joint.Wpn => Joint.Off,
        Joint.Off => Joint.Wpn,
        _ => joint,
    };
}
