namespace Quillmark.Battle.Tests;

public class VisualsTests
{
    public VisualsTests() => World.Reset();

    [Fact]
    public void AScrollingTextureMovesByItsSpeed()
    {
        var thing = new SceneObject("water") { Active = false };
        var picture = thing.Add<PictureRenderer>();
        var scroll = thing.Add<UvScrollAnimation>();
        (scroll.fScrollSpeedX, scroll.fTilingX) = (0.5f, 2f);
        thing.Active = true;
        Frames(50);
        Assert.Equal(2f, picture.TextureScale.X);
        Assert.Equal(0.5f, picture.TextureOffset.X, 0.011f);
        scroll.isEnable = false;
        Frames(10);
        Assert.Equal(0.5f, picture.TextureOffset.X, 0.011f);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(0f, true)]
    [InlineData(-1f, true)]
    public void AnObjectDisappearsAfterAPositiveLifetime(float seconds, bool stays)
    {
        var thing = new SceneObject("spark");
        thing.Add<ObjectLifeTime>().lifeTime = seconds;
        Frames(30);
        Assert.Equal(stays, thing.Exists());
    }

    [Fact]
    public void ATimelinePlaysItsPartsAndStartsAnewFromThePool()
    {
        var thing = new SceneObject("burst") { Active = false };
        var system = thing.Add<ParticleSystem>();
        var line = thing.Add<ParticleMaster>();
        (line.particleArray, line.particleDelay, line.particleLastTime, line.destroyTime) = ([system], [0.5f], [1f], 0.5f);
        for (var use = 0; use < 2; use++)
        {
            thing.Active = true;
            Assert.False(system.Emits);
            Frames(30);
            Assert.True(system.Emits);
            Frames(50);
            Assert.False(system.Emits);
            Frames(25);
            Assert.False(thing.Active);
        }
    }

    [Fact]
    public void AnAnimationPlaysOnceThoughItsTimelineRepeatsAndPauses()
    {
        var thing = new SceneObject("banner") { Active = false };
        var animator = thing.Add<Animator>();
        var line = thing.Add<ParticleMaster>();
        (line.animArray, line.animDelay, line.repeat, line.repeatInterval) = ([animator], [0.1f], true, 0.1f);
        var plays = 0;
        animator.Entered += _ => plays++;
        thing.Active = true;
        Frames(3);
        Assert.Equal(0, plays);
        Frames(7);
        animator.Speed = 0f;
        Frames(500);
        Assert.Equal((1, 0f), (plays, animator.Speed));
    }

    [Fact]
    public void EverySwarmOfSoulsReachesItsTarget()
    {
        for (var swarm = 0; swarm < 2; swarm++)
        {
            var target = new SceneObject("heart");
            var first = new SceneObject("soul") { Active = false };
            first.Add<RigidBody>().UseGravity = false;
            var soul = first.Add<SoulCircleFly>();
            (soul.target, soul.soulNum, soul.minRadius, soul.maxRadius, soul.rand) = (target, 3, 2f, 3f, 0f);
            first.Active = true;
            for (var i = 0; i < 2000 && target.Exists(); i++)
                World.Frame();
            Assert.False(target.Exists(), $"Swarm {swarm + 1} never came home");
        }
    }

    [Fact]
    public void SwordsFallAndShatter()
    {
        var rain = new SceneObject("SwordRain") { Active = false };
        rain.Transform.Position = new Vector3(0f, 20f, 0f);
        var swords = rain.Add<SwordRain>();
        swords.swordPrefab = new SceneObject("sword");
        swords.splitPrefab = new SceneObject("splinter");
        (swords.time, swords.interval, swords.density) = (0.5f, 0.2f, 2f);
        rain.Active = true;
        Frames(15);
        Assert.Equal(2, rain.Transform.Children.Count(static child => child.Get<SwordExplosion>() != null));
        Frames(500);
        Assert.Empty(rain.Transform.Children);
    }

    /// <summary>An elite is recognised by his outline, which has to come back after another one.</summary>
    [Fact]
    public void AnElitesOutlineComesBackAfterAnotherOne()
    {
        Vector4 blue = new(0f, 0f, 1f, 1f), ember = new(1f, 0.6f, 0.2f, 1f);
        var body = new SceneObject("elite");
        var figure = body.Add<FigureRenderer>();
        var look = body.Add<ModelPoints>();
        look.SetDefaultProperty(Vector4.One, blue, 1f, 6f);
        foreach (var light in (Vector4?[])[ember, null])
        {
            look.Tint(Vector4.One, light, 6f);
            Assert.Equal(light ?? blue, figure.Properties.Get(ShaderManager.OutlineColorID));
        }
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }
}
