namespace Quillmark.Desktop.Tests;

/// <summary>Which effects of a crowded fight are heard, and that everything seen has a sound to be heard.</summary>
public sealed class SoundTests
{
    [Fact]
    public void CrowdedFightStaysClear()
    {
        var desk = new SoundDesk();
        var heard = new List<(double Time, string Name, int Version)>();
        for (var step = 0; step < 100; step++)
            foreach (var name in (string[])["hit", "sword", "shot", "fire", "die_slime"])
                if (desk.Ask(name, 3, step * 0.02, 0.5, isImportant: false) is { } choice)
                    heard.Add((step * 0.02, name, choice.Version));
        Assert.InRange(heard.Count, 20, 50);
        // Never two at once, and the same one sounds different each time.
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.True(pair.Second.Time - pair.First.Time > 0.039));
        foreach (var alike in heard.GroupBy(static h => h.Name))
            Assert.All(alike.Zip(alike.Skip(1)), static pair => Assert.NotEqual(pair.First.Version, pair.Second.Version));
    }

    [Fact]
    public void WhatMattersIsHeardInAnyCrowd()
    {
        var desk = new SoundDesk();
        for (var i = 0; i < 40; i++)
            desk.Ask("effect" + i, 1, i * 0.05, 10, isImportant: false);
        Assert.Null(desk.Ask("hit", 3, 2.1, 0.5, isImportant: false));
        Assert.NotNull(desk.Ask("warning", 1, 2.1, 3, isImportant: true));
        Assert.Null(desk.Ask("silent", 0, 2.1, 3, isImportant: true));
    }

    [Fact]
    public void EffectsNameSoundsThatExist()
    {
        var book = new ParticleBook(Device.AssetsPath + "/Particles");
        var names = book.Names.SelectMany(book.Find).Select(static kind => kind.Sound).OfType<string>().Distinct().ToArray();
        Assert.True(names.Length > 15);
        Assert.All(names, static name =>
            Assert.True(File.Exists($"{Device.AssetsPath}/Android/sound/{name}{AssetBundle.Extension}"), $"there is no sound {name}"));
    }
}
