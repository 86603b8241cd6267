namespace Quillmark.Desktop.Tests;

using System.Numerics;

public sealed class FigureTests
{
    public FigureTests() => World.Reset();

    [Theory]
    [InlineData("wings", "expected kit, rig, hero")]
    [InlineData("hero x size=2", "a figure has no \"size\"")]
    [InlineData("hero x h=tall", "expected a number, not \"tall\"")]
    [InlineData("base skin=red", "expected a colour like F0BE92")]
    [InlineData("use legs", "\"use\" belongs under a figure")]
    public void AMistakeInAFigureNamesFileAndLine(string line, string expected)
    {
        var mistake = Assert.Throws<ContentException>(
            () => new FigureBook().Read(ContentText.Lines(["// head", line], "content/Figures/x.txt")));
        Assert.Contains("content/Figures/x.txt(2)", mistake.Message);
        Assert.Contains(expected, mistake.Message);
    }

    [Fact]
    public void EveryFigureCanBeBuiltAndPosedInEveryClip()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var pose = new Pose();
        var joints = new Vector4[Figure.Joints * 3];
        foreach (var text in book.Figures.Values)
        {
            var figure = new Figure(text, book);
            Assert.True(figure.Indices.Length > 0, text.Name);
            foreach (var clip in Enum.GetValues<Clip>())
                for (var phase = 0f; phase < 1f; phase += 0.25f)
                {
                    pose.Set(figure, clip, phase, yaw: phase * 360f);
                    pose.Write(figure, 30f, Vector3.Zero, 1f, joints);
                    Assert.True(joints.All(static j => float.IsFinite(j.X + j.Y + j.Z + j.W)), $"{text.Name} {clip} {phase}");
                }
        }
    }

    [Fact]
    public void EachLevelAddsPartsAroundAHouseInItsScale()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        foreach (var house in new[] { "hall3", "tavern3", "fairies3", "harbour3" })
            for (var gains = 1; gains <= 4; gains++)
                Assert.True(book.Find($"{house}+dress{gains}")!.Vertices.Length > book.Find(house)!.Vertices.Length, house + gains);
        for (var gains = 1; gains <= 4; gains++)
            Assert.True(
                book.Find($"gate+wall{gains}")!.Vertices.Length > book.Find(gains > 1 ? $"gate+wall{gains - 1}" : "gate")!.Vertices.Length,
                $"gate {gains}");
        Assert.Equal((1f, 1.5f), (book.Find("tavern1+dress1")!.Text.Parts[^1].Size, book.Find("tavern3+dress1")!.Text.Parts[^1].Size));
    }

    [Fact]
    public void AlmostAllFiguresCanShutTheirEyes()
    {
        const int most = 15;
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        string[] staring = [.. book.Figures.Values.Where(static text => text.Kind != "prop" && text.Rig is not (Rig.Static or Rig.Ball))
            .Where(text => !new Figure(text, book).Vertices.Any(static vertex => vertex.Joint == Joint.Wince))
            .Select(static text => text.Name)];
        Assert.True(staring.Length < most, string.Join(" ", staring));
    }

    [Theory]
    [InlineData("thor", true)]
    [InlineData("storm_hound", true)]
    [InlineData("straw_thief", true)]
    [InlineData("sun_eater", false)]
    [InlineData("void_star", false)]
    public void FiguresWithAMouthHaveFacesForShoutsAndPain(string name, bool expected)
    {
        var figure = FigureBook.Load(Device.AssetsPath + "/Figures").Find(name)!;
        Assert.Equal(expected, figure.Vertices.Any(static vertex => vertex.Joint == Joint.Cry));
        Assert.Equal(expected, figure.Vertices.Any(static vertex => vertex.Joint == Joint.Pain));
    }

    [Theory]
    [InlineData("old_oak", "mouth.magic")]
    [InlineData("feathered_serpent", "mouth.magic")]
    public void AMouthfulIsBelowTheEyesAndBeforeTheFace(string name, string kit)
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var (free, full) = (book.Find(name)!, book.Find($"{name}&{kit}")!);
        var mouthful = full.Vertices[free.Vertices.Length..].Where(static vertex => vertex.Joint != Joint.Eyes).ToArray();
        Assert.NotEmpty(mouthful);
        Assert.All(mouthful, vertex => Assert.Equal(free.Parents[(int)Joint.Eyes], (int)vertex.Joint));
        var lids = free.Vertices.Where(static vertex => vertex.Joint == Joint.Wince).ToArray();
        Assert.True(mouthful.Max(static vertex => vertex.Point.Y) < lids.Average(static vertex => vertex.Point.Y));
        Assert.True(mouthful.Max(static vertex => vertex.Point.Z) > lids.Average(static vertex => vertex.Point.Z));
    }

    /// <summary>Also for figures with a hat, horns, a crest or eyes on the belly. Kings have a crown of their own.</summary>
    [Fact]
    public void ALeadersCrownIsAboveHisEyes()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        Assert.Null(book.FindCrowned(book.Find("dwarf_king")!));
        // The gun of a plane stays where it is mounted.
        var pilot = book.Find("rival_sky")!;
        Assert.Equal(pilot.JointPlaces[(int)Joint.Wpn], book.FindCrowned(pilot)!.JointPlaces[(int)Joint.Wpn]);
        string[] others = ["odin", "loki", "freya", "athena", "thanatos", "jormungand", "orochi", "old_oak", "owl_hunter", "storm_hound",
            "slime", "void_star", "great_cannon"];
        Assert.Equal("", string.Join(" ", others.Where(name => book.FindCrowned(book.Find(name)!) is var figure
            && !(HeightsOf(figure!, Joint.Crown).Average() > HeightsOf(figure!, Joint.Wince).DefaultIfEmpty().Average()))));

        static float[] HeightsOf(Figure figure, Joint joint)
        {
            var own = figure.Vertices.Where(vertex => vertex.Joint == joint).ToArray();
            var foot = 0f;
            for (var at = (int)joint; at >= 0; at = figure.Parents[at])
                foot += figure.JointPlaces[at].Y;
            return [.. own.Select(vertex => foot + vertex.Point.Y)];
        }
    }

    /// <summary>While a hero strikes or is struck, his weapon may hide at most a tenth of his head and brows.</summary>
    [Fact]
    public void NoWeaponCoversItsOwnersFaceInABlow()
    {
        const float aside = 67.5f, most = 0.1f, brow = 0.33f;
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var pose = new Pose();
        var joints = new Vector4[Figure.Joints * 3];
        var (sin, cos) = MathF.SinCos(FigureCache.FrontPitch * Space.DegToRad);
        Vector3 Seen(Joint joint, Vector3 point)
        {
            var (at, p) = ((int)joint * 3, new Vector4(point, 1f));
            var (x, y, z) = (Vector4.Dot(joints[at], p), Vector4.Dot(joints[at + 1], p), Vector4.Dot(joints[at + 2], p));
            return new Vector3(x, y * cos - z * sin, y * sin + z * cos);
        }
        List<string> covered = [];
        foreach (var text in book.Figures.Values.Where(static text =>
            text is { Kind: "hero", Rig: Rig.Human, Attack: not ("bite" or "gun") }))
        {
            var figure = book.Find(text.Name)!;
            var weapon = figure.Indices.Chunk(3).Where(corners => figure.Vertices[corners[0]].Joint is Joint.Wpn or Joint.Off)
                .Select(corners => corners.Select(corner => figure.Vertices[corner]).ToArray()).ToArray();
            foreach (var (clip, phase) in ((Clip, float)[])[(Clip.Brace, 0f), (Clip.Brace, 0.4f), (Clip.Guard, 0f),
                .. ((Clip[])[Clip.Cleave, Clip.Rise, Clip.Reach])
                .SelectMany(static clip => ((float[])[0.2f, 0.5f]).Select(phase => (clip, phase))), (Clip.Spin, 0.5f)])
                foreach (var yaw in (float[])[-aside, aside])
                {
                    pose.Set(figure, clip, phase, yaw);
                    pose.Write(figure, yaw, Vector3.Zero, 1f, joints);
                    var (hidden, all) = (0, 0);
                    var seen = Array.ConvertAll(weapon, corners => Array.ConvertAll(corners, corner => Seen(corner.Joint, corner.Point)));
                    for (var x = -0.16f; x < 0.17f; x += 0.04f)
                        for (var y = 0.02f; y < 0.47f; y += 0.04f)
                        {
                            var place = Seen(Joint.Head, new Vector3(x, y, y > brow ? 0.1f : 0.2f) * text.Head);
                            all++;
                            hidden += Array.Exists(seen, corners => Covers(corners[0], corners[1], corners[2], place)) ? 1 : 0;
                        }
                    if (hidden > most * all)
                        covered.Add($"{text.Name} {clip} {phase} {yaw}: {100 * hidden / all} %");
                }
        }
        Assert.True(covered.Count == 0, string.Join("\n", covered));

        static bool Covers(Vector3 a, Vector3 b, Vector3 c, Vector3 place)
        {
            float Side(Vector3 from, Vector3 to) => (to.X - from.X) * (place.Y - from.Y) - (to.Y - from.Y) * (place.X - from.X);
            var (u, v, w) = (Side(b, c), Side(c, a), Side(a, b));
            return (u > 0f && v > 0f && w > 0f || u < 0f && v < 0f && w < 0f) && (a.Z * u + b.Z * v + c.Z * w) / (u + v + w) > place.Z;
        }
    }

    /// <summary>With a misspelt material no pieces would fly off the figure, and nothing would report it.</summary>
    [Fact]
    public void EveryMaterialHasPiecesThatCanFlyOff()
    {
        foreach (var made in FigureBook.Load(Device.AssetsPath + "/Figures").Figures.Values.Select(static one => one.Made).Distinct()
            .Where(static made => made != ""))
            Assert.NotNull(PictureBook.Shared.Find($"bit.{made}"));
    }

    [Fact]
    public void BakedSpritesAreStaleOnceAFiguresTextChanges()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = folder.FullName + "/heroes.txt";
        File.WriteAllText(file, "hero a");
        var before = SpriteSheet.Fingerprint(folder.FullName);
        Assert.Equal(before, SpriteSheet.Fingerprint(folder.FullName));
        File.WriteAllText(file, "hero a h=1.2");
        Assert.NotEqual(before, SpriteSheet.Fingerprint(folder.FullName));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void AnAnimatorReturnsToIdleAfterAnAttackButNotAfterDeath()
    {
        var figure = new SceneObject("figure");
        var renderer = figure.Add<FigureRenderer>();
        var animator = figure.Add<Animator>();
        World.Frame();

        animator.SetTrigger("Nonsense");
        World.Frame();
        Assert.Equal("Idle", animator.State);

        animator.SetTrigger("Attack");
        World.Frame();
        Assert.Equal(("Attack", Clip.Attack), (animator.State, renderer.Clip));
        Wait(animator.Length("Attack"));
        Assert.Equal(("Idle", Clip.Idle), (animator.State, renderer.Clip));

        animator.SetTrigger("Dead");
        Wait(animator.Length("Dead") * 2f);
        Assert.Equal(("Dead", Clip.Death), (animator.State, renderer.Clip));

        static void Wait(float seconds)
        {
            for (var end = Clock.Now + seconds + 0.1f; Clock.Now < end;)
                World.Frame();
        }
    }
}
