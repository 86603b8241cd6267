namespace Quillmark.Desktop.Tests;

public sealed class ParticleTests
{
    static readonly PictureArt art = new(Device.AssetsPath + "/Pictures");

    readonly ParticleBook book;

    public ParticleTests()
    {
        World.Reset();
        book = new ParticleBook(Device.AssetsPath + "/Particles");
        ParticleSystem.Kinds = book.Find;
    }

    [Theory]
    [InlineData("Hero_Matsu_huifu", "heal")]
    [InlineData("BOSS_Phoenix_come", "arrival")]
    [InlineData("TreasureSkill_315_longhuo", "fire")]
    [InlineData("TreasureSkill_312_bumie_wall", "wallhit")]
    [InlineData("Hero_Suter_Skill01", "fire")]
    [InlineData("Hero_Suter_Skill02", "meteor")]
    [InlineData("Hero_Suter_Skill01_1", "blaze")]
    [InlineData("Hero_Brahman_Skill01", "fire")] // "an" and "man" in it mean nothing
    [InlineData("something new", "burst")]
    public void AnEffectIsChosenByTheWordsInItsName(string name, string effect) => Assert.Equal(effect, book.Choose(name).Effect);

    [Fact]
    public void EveryEffectTheGameAsksForHasPicturesToShow()
    {
        var names = File.ReadLines(Device.AssetsPath + "/Particles/names.txt").Where(static n => !n.StartsWith("//")).ToArray();
        var figures = FigureBook.Load(Device.AssetsPath + "/Figures").Figures;
        var missing = names.Concat(book.Names)
            .SelectMany(name => book.Find(name).Where(static kind => kind.Ground == null)
                .SelectMany(kind => kind.Film.Append(kind.Sprite).Select(picture => (name, kind.Figure, picture))))
            .Where(layer => layer.Item2 != null ? !figures.ContainsKey(layer.Item2) : !IsDrawn(layer.Item3)).Distinct().ToArray();
        Assert.Empty(missing);
        Assert.Empty(names.Intersect(book.Names, StringComparer.OrdinalIgnoreCase));
        Assert.True(book.Names.Count > 600);
    }

    [Fact]
    public void EffectsRunWithoutAllocatingAndObeyPauseStopAndClear()
    {
        var system = new SceneObject("Effect").Add<ParticleSystem>();
        system.Effect = "aura";
        Run(100);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(100);
        system.Play();
        Run(50);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        system.Pause();
        var (count, age) = (system.ParticlesOf(1).Length, system.ParticlesOf(1)[0].Age);
        Run(10);
        Assert.Equal((count, age), (system.ParticlesOf(1).Length, system.ParticlesOf(1)[0].Age));

        system.Play();
        system.Stop();
        Assert.True(system.IsAlive);
        Run(100);
        Assert.False(system.IsAlive);

        system.MaxParticles = 3;
        system.Play();
        Run(60);
        Assert.Equal(3, system.ParticlesOf(1).Length);
        system.Clear();
        Assert.Equal(0, system.ParticlesOf(1).Length);
    }

    [Fact]
    public void AnEffectFillsTheGivenAreaForTheGivenTime()
    {
        var system = new SceneObject("Effect").Add<ParticleSystem>();
        system.Effect = "TreasureSkill_404_zhetianbiri";
        var middle = new Vector3(-5f, 0f, 3f);
        system.Transform.Position = middle;
        system.Cover(Area.Circle(middle, 8f), seconds: 3f);
        Run(100);
        for (var layer = 0; layer < system.LayerCount; layer++)
            foreach (var particle in system.ParticlesOf(layer))
                Assert.InRange(Space.Length(particle.Position with { Y = 0f }), 0f, 8.01f);
        Assert.Equal("swamp", system.KindOf(0).Ground);
        Assert.Single(system.ParticlesOf(0).ToArray());
        Run(60);
        Assert.Empty(system.ParticlesOf(0).ToArray());
    }

    /// <summary>The king of slimes lands after 0.66 seconds, and the water that he throws up stays a little longer.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMarkedGroundStaysUntilTheSplashIsOver(bool isUncovered)
    {
        const float blow = 0.66f;
        var system = new SceneObject("Effect").Add<ParticleSystem>();
        system.Effect = "BOSS_LizardmanDragonHighlord_Skill02";
        system.Cover(Area.Circle(Vector3.Zero, 10f), blow);
        while (system.Age < blow + 0.3f)
            World.Frame();
        if (isUncovered)
            system.Uncover();
        World.Frame();
        Assert.True(system.ParticlesOf(1).Length > 0 && system.ShowsGround);
        while (system.Age < blow + 1.5f)
            World.Frame();
        Assert.False(system.ShowsGround);
    }

    /// <summary>A unit that is stunned for eight seconds has its stars for eight seconds.</summary>
    [Fact]
    public void TheStarsOfAStunLastAsLongAsTheStun()
    {
        const float late = 7f, clear = 0.5f;
        var system = new SceneObject("Effect").Add<ParticleSystem>();
        system.Effect = "stun";
        while (system.Age < late)
            World.Frame();
        Assert.True(system.ParticlesOf(0).Length > 0);
        Assert.InRange(StagePainter.ShareOfSign(system.Age), clear, 1f);
    }

    [Fact]
    public void ABandWithANegativeReachCoversNothing()
    {
        var area = Area.Band(new Vector3(-27.4f, 0f, 0f), -Vector3.UnitX, 2f, -0.4f);
        Assert.Equal((0f, area.Place), (area.Reach, area.Middle));
    }

    [Fact]
    public void ACopiedEffectTemplatePlaysItsEffect()
    {
        var bundle = AssetBundle.Open(Device.AssetsPath + "/Android/prefabs/particles/hero_zeus_skill02" + AssetBundle.Extension);
        var copy = bundle!.Load<SceneObject>("Hero_Zeus_Skill02")!.Copy();
        Run(5);
        Assert.True(copy.Get<ParticleSystem>()!.ParticlesOf(0).Length > 0);
    }

    /// <summary>Whether the sprite exists. An icon with an unknown symbol would be drawn as a star.</summary>
    static bool IsDrawn(string sprite) => PictureBook.Shared.Find(sprite) != null
        && (!sprite.StartsWith("icon:") || art.Symbols.ContainsKey(sprite[5..sprite.IndexOf('/')]));

    static void Run(int frames)
    {
        for (; frames > 0; frames--)
            World.Frame();
    }
}
