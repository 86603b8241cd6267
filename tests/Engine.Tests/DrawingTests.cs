namespace Quillmark.Engine.Tests;

public sealed class DrawingTests
{
    public DrawingTests() => World.Reset();

    [Fact]
    public void PositionsAreInterpolatedExceptAfterALeap()
    {
        var renderer = new SceneObject("Walker").Add<PictureRenderer>();
        var camera = new SceneObject("Camera").Add<Camera>();
        World.Frame();
        renderer.Transform.Position = camera.Transform.Position = new Vector3(2f, 0f, 0f);
        Assert.Equal(0.5f, renderer.PositionAt(0.25f).X);
        camera.Blend = 0.25f;
        Assert.Equal(-0.5f, camera.InView(default).X, 4);
        World.Frame();
        Assert.Equal(2f, renderer.PositionAt(0f).X);
        renderer.Transform.Position = new Vector3(6f, 0f, 0f);
        Assert.Equal(6f, renderer.PositionAt(0.25f).X);
    }

    [Fact]
    public void AShaderPropertyBelongsToOneRenderer()
    {
        var (one, other) = (new SceneObject("One").Add<PictureRenderer>(), new SceneObject("Other").Add<PictureRenderer>());
        Assert.Equal(ShaderProperty.Color, ShaderProperty.Id("_Color"));
        Assert.NotEqual(ShaderProperty.Color, ShaderProperty.Id("_ClipRange0"));
        one.Properties.Set(ShaderProperty.Outline, 6f);
        one.Properties.Set(ShaderProperty.Outline, 7f);
        Assert.Equal(7f, one.Properties.GetFloat(ShaderProperty.Outline));
        Assert.Null(other.Properties.Get(ShaderProperty.Outline));
    }

    [Fact]
    public void ALoadedScenesObjectsReplaceTheOldOnes()
    {
        var file = Path.GetTempFileName();
        var xml = "<Object name=\"Yard\"><Object name=\"Gate\"><PictureRenderer SortingOrder=\"4\"/></Object></Object>"u8.ToArray();
        File.WriteAllBytes(file, AssetBundle.Write([new AssetEntry("Yard", "map/Yard", AssetKind.Scene, xml)]));
        var (old, kept) = (new SceneObject("Old"), new SceneObject("Kept") { IsPersistent = true });
        AssetBundle.Open(file);
        var load = World.LoadScene("Yard");
        World.Frame();
        Assert.True(load.IsLoaded);
        Assert.Equal(["Kept", "Gate"], World.Roots.Select(static r => r.Name));
        Assert.Equal(4, World.Find("Gate")!.Get<PictureRenderer>()!.SortingOrder);
        Assert.False(old.Exists());
        Assert.True(kept.Exists());
        File.Delete(file);
    }
}
