namespace Quillmark.Desktop.Tests;

using Raylib_cs;

/// <summary>Pictures are stored for the next run. If a file is damaged, they are only drawn again.</summary>
public sealed class DrawnStoreTests : IDisposable
{
    readonly DirectoryInfo home = Directory.CreateTempSubdirectory("quillmark");

    public DrawnStoreTests() => Device.PersistentPath = home.FullName;

    public void Dispose()
    {
        World.Reset();
        home.Delete(recursive: true);
    }

    [Fact]
    public void Parts_of_a_page_come_back_with_their_pixels()
    {
        // 4 x 4 pixels, each with its number.
        var page = Enumerable.Range(0, 64).Select(static i => (byte)(i / 4)).ToArray();
        var first = new DrawnStore("test", "000000000000");
        first.Keep([("corner", At(2, 1, 2, 3)), ("row", At(0, 0, 4, 1))], Block(page), 4);
        DrawnStore.Finish();
        first.Keep([("later", At(0, 3, 1, 1))], Block(page), 4);
        DrawnStore.Finish();

        var second = new DrawnStore("test", "000000000000");
        Assert.Equal([6, 7, 10, 11, 14, 15], Read(second, "corner"));
        Assert.Equal([0, 1, 2, 3], Read(second, "row"));
        Assert.Equal([12], Read(second, "later"));
        Assert.False(new DrawnStore("test", "111111111111").TryFind("row", out _));
    }

    [Theory]
    [InlineData("index", false)]
    [InlineData("index", true)]
    [InlineData("drawn", false)]
    public void A_damaged_file_is_drawn_again(string kind, bool isNoise)
    {
        var store = new DrawnStore("test", "000000000000");
        store.Keep([("one", At(0, 0, 64, 64))], Block([.. Enumerable.Range(0, 64 * 64 * 4).Select(static i => (byte)(i * i / 7))]), 64);
        DrawnStore.Finish();
        using (var file = new FileStream($"{Device.CachePath}/test-000000000000.{kind}", FileMode.Open))
            if (isNoise)
                file.Write([255, 255, 255, 255, 255]);
            else
                file.SetLength(file.Length / 2);

        var damaged = new DrawnStore("test", "000000000000");
        Assert.False(damaged.TryFind("one", out var kept) && damaged.Read(kept, new byte[kept.Bytes]));
        damaged.Keep([("one", At(0, 0, 1, 1))], Block([9, 9, 9, 9]), 1);
        DrawnStore.Finish();
        Assert.Equal([9], Read(new DrawnStore("test", "000000000000"), "one"));
    }

    [Fact]
    public void A_file_that_vanishes_is_reported_once_and_written_again()
    {
        var told = new List<string>();
        void Hear(Engine.LogLevel level, string message, Exception? cause) => told.Add(message);
        var store = new DrawnStore("test", "000000000000");
        store.Keep([("one", At(0, 0, 1, 1)), ("two", At(0, 0, 1, 1))], Block([1, 1, 1, 1]), 1);
        DrawnStore.Finish();
        File.Delete($"{Device.CachePath}/test-000000000000.drawn");

        Log.Written += Hear;
        foreach (var name in (ReadOnlySpan<string>)["one", "two"])
            Assert.False(store.TryFind(name, out var kept) && store.Read(kept, new byte[kept.Bytes]));
        store.Keep([("two", At(0, 0, 1, 1))], Block([2, 2, 2, 2]), 1);
        DrawnStore.Finish();
        Log.Written -= Hear;
        Assert.Single(told);
        Assert.Equal([2], Read(store, "two"));
        Assert.Equal([2], Read(new DrawnStore("test", "000000000000"), "two"));
    }

    [Fact]
    public void A_file_that_another_run_has_replaced_is_not_read()
    {
        var store = new DrawnStore("test", "000000000000");
        store.Keep([("wall", At(0, 0, 1, 1))], Block([1, 1, 1, 1]), 1);
        DrawnStore.Finish();
        foreach (var file in Directory.GetFiles(Device.CachePath))
            File.Delete(file);
        new DrawnStore("test", "000000000000").Keep([("gate", At(0, 0, 1, 1))], Block([2, 2, 2, 2]), 1);
        DrawnStore.Finish();

        Assert.True(store.TryFind("wall", out var kept));
        Assert.False(store.Read(kept, new byte[kept.Bytes]));
        DrawnStore.Finish();
    }

    static Sprite At(int x, int y, int width, int height) => new(default(Texture2D), x, y, width, height);

    static PixelBlock Block(byte[] pixels)
    {
        var block = new PixelBlock(pixels.Length);
        pixels.CopyTo(block.Pixels);
        return block;
    }

    static byte[] Read(DrawnStore store, string name)
    {
        Assert.True(store.TryFind(name, out var kept));
        var pixels = new byte[kept.Bytes];
        Assert.True(store.Read(kept, pixels));
        return [.. pixels.Where(static (_, i) => i % 4 == 0)];
    }
}
