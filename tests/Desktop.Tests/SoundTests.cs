namespace Quillmark.Desktop.Tests;

/// <summary>Which effects of a crowded fight are played, and whether everything on the screen has its sound.</summary>
public sealed class SoundTests
{
    [Fact]
    public void SoundsOfACrowdedFightAreSpreadOut()
    {
        var desk = new SoundDesk();
        string[] names = ["hit", "sword", "shot", "fire", "die_slime"];
        for (var i = 0; i < names.Length; i++)
            desk.Ask(names[i], 3, i * 0.1 - 1, 0.5, isImportant: false);
        var heard = new List<(double Time, string Name, int Version)>();
        for (var step = 0; step < 100; step++)
            foreach (var name in names)
                if (desk.Ask(name, 3, step * 0.02, 0.5, isImportant: false) is { } choice)
                    heard.Add((step * 0.02, name, choice.Version));
        Assert.InRange(heard.Count, 20, 50);
        // Never two at once, and the same one sounds different each time.
        Assert.All(heard.Zip(heard.Skip(1)), static pair => Assert.True(pair.Second.Time - pair.First.Time > 0.039));
        foreach (var alike in heard.GroupBy(static h => h.Name))
            Assert.All(alike.Zip(alike.Skip(1)), static pair => Assert.NotEqual(pair.First.Version, pair.Second.Version));
    }

    [Fact]
    public void ImportantSoundsPlayInAnyCrowd()
    {
        var desk = new SoundDesk();
        for (var i = 0; i < 40; i++)
            desk.Ask("effect" + i, 1, i * 0.05, 10, isImportant: false);
        Assert.Null(desk.Ask("hit", 3, 2.1, 0.5, isImportant: false));
        Assert.NotNull(desk.Ask("warning", 1, 2.1, 3, isImportant: true));
        Assert.Null(desk.Ask("silent", 0, 2.1, 3, isImportant: true));
    }

    [Fact]
    public void ARareSoundIsHeardBesideCommonOnes()
    {
        var desk = new SoundDesk();
        for (var time = 0.0; time < 10; time += 0.05)
            desk.Ask("gun", 3, time, 0.3, isImportant: false);
        Assert.NotNull(desk.Ask("heal", 3, 9.96, 0.9, isImportant: false));
        Assert.NotNull(desk.Ask("gun", 3, 10.05, 0.3, isImportant: false));
        Assert.Null(desk.Ask("heal", 3, 10.06, 0.9, isImportant: false));
    }

    /// <summary>With an effect sixty times a second, a falling boss and the cannon, no sample may leave its range.</summary>
    [Fact]
    public void TheHardestBattleDoesntDistort()
    {
        // The audio library's volume for a sound in the middle, and the music's volume.
        const float middle = 0.684f, musicVolume = 0.85f;
        const int rate = 44100, seconds = 20;
        string[] names = ["hit", "sword", "shot", "gun", "arrow", "wall_hit", "fire", "thunder", "explosion", "explosion_big", "quake",
            "crit", "die_golem", "die_boss", "wall_fall", "boss_enter", "last_hit", "cannon", "card_fire", "card_wind", "call_north", "warhorn"];
        var clips = names.Select(Open).ToArray();
        var mix = new float[rate * seconds];
        Add(Open("boss"), 0, 0, musicVolume * middle);
        var (desk, dice) = (new SoundDesk(), new Random(1));
        for (var time = 0.0; time < seconds; time += 1 / 60.0)
        {
            var clip = clips[dice.Next(clips.Length)];
            if (desk.Ask(clip.Name, clip.Versions, time, clip.Length, Speaker.IsImportant(clip.Name)) is { } choice)
                Add(clip, choice.Version, time, choice.Volume * middle);
        }
        Assert.InRange(mix.Max(MathF.Abs), 0.3f, 0.95f);

        static AudioClip Open(string name) =>
            AssetBundle.Open($"{Device.AssetsPath}/Android/sound/{name}{AssetBundle.Extension}")!.Load<AudioClip>(name)!;

        void Add(AudioClip clip, int version, double time, float volume)
        {
            var samples = clip.Decode(version, out var channels, out _)!;
            for (int i = 0, at = (int)(time * rate); i < samples.Length / channels && at < mix.Length; i++, at++)
                mix[at] += samples[i * channels] / 32768f * volume;
        }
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
