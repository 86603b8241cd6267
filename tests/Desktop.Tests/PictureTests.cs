namespace Quillmark.Desktop.Tests;

/// <summary>The book of pictures: everything in it can be drawn, and it knows the names that the game asks for.</summary>
public class PictureTests
{
    [Fact]
    public void Every_picture_and_symbol_shows_something()
    {
        var (book, art) = (PictureBook.Shared, new PictureArt(Device.AssetsPath + "/Pictures"));
        var all = book.Names.Concat(art.Symbols.Keys.Select(static s => $"icon:{s}/red/plain")).Select(name => book.Find(name)!).ToArray();
        Assert.Empty(all.AsParallel().Where(picture => art.Rasterise(picture, 24, 24).All(static b => b == 0)).Select(static p => p.Name));
        Assert.True(art.Symbols.Count >= 150);
    }

    [Theory]
    [InlineData("Play Suspend X1 X2 X3 Star StarGray CriticalIcon TimeIcon TimeOut RankRaise ScoreRaise heroRarity app_icon crack")]
    [InlineData("progress_red progress.PNG box_small_close box_small_open box_mid_close box_mid_open box_big_close box_big_open")]
    [InlineData("01 02 03 04 05 Info1 Info2 Info3 Info4 Info5 Info6 Info7 Info8 Info9")]
    [InlineData("Hero0 Hero9 Equipment0 Equipment9 Treasure0 Treasure9 Fairy0 Fairy9")]
    public void The_game_finds_its_pictures_by_their_names(string names)
    {
        var book = PictureBook.Load(Device.AssetsPath + "/Pictures");
        Assert.All(names.Split(' '), name => Assert.NotNull(book.Find(name)));
        Assert.Null(book.Find("null"));
        book.AddName("1001", "icon:flame/red");
        Assert.NotNull(book.Find("1001"));
    }

    /// <summary>A picture with a wrong name would leave a gap on the screen, and nothing would report it.</summary>
    [Fact]
    public void EveryTemplateShowsPicturesThatExist()
    {
        var book = PictureBook.Load(Device.AssetsPath + "/Pictures");
        ComponentTypes.Register(typeof(BattleManager).Assembly);
        var shown = from file in Directory.EnumerateFiles($"{Device.AssetsPath}/Android/prefabs/ui")
                    let screen = AssetBundle.Open(file)?.Load<SceneObject>(Path.GetFileNameWithoutExtension(file))
                    where screen != null
                    from picture in screen.GetAllInChildren<Picture>(includeInactive: true)
                    where picture.SpriteName is { Length: > 0 } name && !name.StartsWith("portrait:") && !name.StartsWith("figure:")
                    select (screen.Name, picture.SpriteName);
        var all = shown.Distinct().ToArray();
        Assert.Contains(all, static it => it.SpriteName == "fill.lost");
        Assert.DoesNotContain(all, it => book.Find(it.SpriteName) == null);
    }
}
