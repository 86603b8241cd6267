namespace Quillmark.Desktop.Tests;

using Raylib_cs;

public sealed class FrameTests
{
    static readonly Frame wanted = new(Who: 1, Lines: 0, Clip.Attack, Number: 5, Side: 3);

    static Sprite On(uint page, float x) => new(new Texture2D { Id = page }, x, 0f, 8f, 8f);

    /// <summary>The frames come from the worst stand-in to the best: each new one has to be preferred.</summary>
    [Fact]
    public void TheMostSimilarFrameStandsInUntilAPoseIsPainted()
    {
        var frames = new Frames();
        frames[wanted with { Who = 2 }] = On(1, 1f);
        frames[wanted with { Clip = Clip.Death }] = On(1, 2f);
        Assert.False(frames.FindOther(wanted, 12, out _));
        Frame[] better = [wanted with { Clip = Clip.Walk, Lines = 4 }, wanted with { Clip = Clip.Walk },
            wanted with { Clip = Clip.Idle, Number = 0, Side = 9 }, wanted with { Number = 6 }, wanted with { Number = 4 }];
        for (var i = 0; i < better.Length; i++)
        {
            frames[better[i]] = On(1, 10f + i);
            Assert.True(frames.FindOther(wanted, 12, out var sprite));
            Assert.Equal(10f + i, sprite.X);
        }
    }

    /// <summary>Otherwise figures on the field would vanish when frames of others are dropped.</summary>
    [Fact]
    public void FreeingAPageKeepsTheFramesOfOtherPages()
    {
        var frames = new Frames();
        frames[wanted] = On(1, 1f);
        frames[wanted with { Number = 4 }] = On(2, 2f);
        frames.Drop(1);
        Assert.False(frames.TryGetValue(wanted, out _));
        Assert.True(frames.FindOther(wanted, 12, out var sprite) && sprite.X == 2f);
    }
}
