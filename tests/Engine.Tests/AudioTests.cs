namespace Quillmark.Engine.Tests;

public sealed class AudioTests
{
    static short[] Tone(int count, int channels) =>
        [.. Enumerable.Range(0, count * channels)
            .Select(i => (short)(12000 * Math.Sin(i / channels * (i % channels == 0 ? 0.05 : 0.013))))];

    [Theory]
    [InlineData(1, 1)]
    [InlineData(12345, 1)]
    [InlineData(5120, 2)]
    [InlineData(20001, 2)]
    public void PackedSoundComesBackAlmostAsItWas(int count, int channels)
    {
        var samples = Tone(count, channels);
        var clip = new AudioClip("tone", AudioClip.Pack([Qoa.Encode(samples, channels, 44100, isLoop: false)]));
        var back = clip.Decode(0, out var c, out var rate);
        Assert.Equal((samples.Length, channels, 44100), (back!.Length, c, rate));
        Assert.True(samples.Zip(back, static (a, b) => Math.Abs(a - b)).Max() < 1500);
        Assert.True(samples.Zip(back, static (a, b) => Math.Abs(a - b)).Average() < 200);
    }

    [Fact]
    public void DamagedSoundIsRefusedNotPlayed()
    {
        var data = AudioClip.Pack([Qoa.Encode(Tone(9000, 1), 1, 44100, isLoop: false)]);
        Assert.Throws<InvalidDataException>(() => new AudioClip("cut", data.AsMemory(0, data.Length / 2)));
        data[5] = (byte)'x';
        Assert.Null(new AudioClip("wrong", data).Decode(0, out _, out _));
    }

    sealed class Ear : ISpeaker
    {
        public List<string> Heard { get; } = [];
        public void Play(AudioSource source) => Heard.Add($"play {source.Clip!.Name} from {source.Time:0.##}");
        public void Stop(AudioSource source) => Heard.Add("stop");
        public void PlayOnce(AudioClip clip, float volume, float side) => Heard.Add($"once {clip.Name} {volume}");
        public void Prepare(AudioClip clip) => Heard.Add($"prepare {clip.Name}");
    }

    [Fact]
    public void ASourceReportsItsChangesAndStopsAtTheClipsEnd()
    {
        World.Reset();
        var now = 1.0;
        Clock.RealTimeSource = () => now;
        var ear = new Ear();
        Audio.Speaker = ear;
        var clip = new AudioClip("song", AudioClip.Pack([Qoa.Encode(new short[441], 1, 44100, isLoop: false)]));
        var source = new SceneObject("music").Add<AudioSource>();
        source.Play();
        Assert.False(source.IsPlaying);
        source.Clip = clip;
        source.Play();
        source.Volume = 0.5f;
        source.PlayOneShot(clip, 0.5f);
        source.Clip = null;
        Assert.Equal(["play song from 0", "once song 0.25", "stop"], ear.Heard);
        source.Clip = clip;
        source.Play();
        Assert.True(source.IsPlaying);
        now += 1;
        Assert.False(source.IsPlaying);
        source.Loop = true;
        source.Play();
        now += 1;
        Assert.True(source.IsPlaying);
        source.SceneObject.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void MusicGoesOnWhereItWasPaused()
    {
        World.Reset();
        var now = 1.0;
        Clock.RealTimeSource = () => now;
        var ear = new Ear();
        Audio.Speaker = ear;
        var source = new SceneObject("music").Add<AudioSource>();
        source.Clip = new AudioClip("song", AudioClip.Pack([Qoa.Encode(new short[441000], 1, 44100, isLoop: true)]));
        source.Loop = true;
        source.Play();
        now += 13;
        source.Pause();
        now += 5;
        source.Play();
        source.Play();
        source.Stop();
        source.Play();
        Assert.Equal(["play song from 0", "stop", "play song from 3", "stop", "play song from 0"], ear.Heard);
    }
}
