namespace Quillmark.Desktop.Tests;

public sealed class BarrelTests
{
    /// <summary>For all stances, on foot and in the flying machine, with targets all over the field before the gunner.</summary>
    [Theory]
    [InlineData("commander", Barrel.FromFront)]
    [InlineData("commander_sky", Barrel.FromAside)]
    public void TheBarrelPointsAtTheTargetAndTheShotPassesTheGunnersHat(string name, float seen)
    {
        const float mostLean = 32f, hat = 0.2f;
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures[name], book);
        using var cache = new FigureCache(book, Device.AssetsPath + "/Figures", FigureCache.FieldPitch, new Scratch());
        foreach (var stance in Fight.Stances)
            for (var x = -4f; x <= 4f; x += 0.25f)
                for (var y = -5f; y <= -2f; y += 0.5f)
                    foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                    {
                        var (target, where) = (new Vector2(x, y), $"{stance} at {x} {y} from {side}");
                        var aim = Barrel.Aim(target, cache, figure, stance, seen, side);
                        var gun = cache.BarrelOf(figure, aim.Clip, aim.Phase, aim.Yaw).Leaning(aim.Lean);
                        var flight = target - gun.Muzzle;
                        Assert.True(Vector2.Dot(Vector2.Normalize(flight), gun.Ahead) > 0.9999f, where);
                        Assert.True(MathF.Abs(aim.Lean) < mostLean, $"{where} leans {aim.Lean}");
                        // The plume is the highest part of the figure, and the hat is below it.
                        var crown = cache.PlaceOf(figure, aim.Clip, aim.Phase, aim.Yaw, (int)Joint.Top, new Vector3(0f, hat, 0f));
                        crown = Vector2.Transform(crown, Matrix3x2.CreateRotation(aim.Lean * Space.DegToRad)) - gun.Muzzle;
                        var beside = crown.X * gun.Ahead.Y - crown.Y * gun.Ahead.X;
                        Assert.True(MathF.Abs(beside) > hat, $"{where} passes his hat at {beside}");
                    }
    }

    /// <summary>A blow tips his machine, but must not turn his gun away.</summary>
    [Fact]
    public void ARivalInTheSkyKeepsAimingAtThePlayerWhenHit()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["rival_sky"], book);
        using var cache = new FigureCache(book, Device.AssetsPath + "/Figures", FigureCache.FieldPitch, new Scratch());
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            for (var phase = 0f; phase <= 1f; phase += 0.125f)
                Assert.True(cache.BarrelOf(figure, Clip.Defy, phase, side * Barrel.FromFront).Ahead.Y > 0.85f, $"{phase} from {side}");
    }
}
