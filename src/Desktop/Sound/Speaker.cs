namespace Quillmark.Desktop;

using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>
/// The loudspeaker. Long clips (music) are unpacked beside the game and fade into each other; short ones go through the desk. Without an
/// audio device everything stays silent.
/// </summary>
sealed unsafe class Speaker : ISpeaker, IDisposable
{
    /// <summary>Longer clips are streamed.</summary>
    const float LongClip = 6f;

    static readonly string[] important = ["card_use", "mana_full", "explosion_big", "wall_alarm", "count_go", "star", "cannon"];

    sealed class Tune
    {
        public required AudioSource Source;
        public required AudioClip Clip;
        public Music Music;
        public byte* Data;
        public bool IsReady, IsLeaving;
        public float Level;
    }

    readonly List<Tune> tunes = [];
    readonly Dictionary<AudioClip, Sound[]> sounds = [];
    readonly SoundDesk desk = new();
    readonly bool hasDevice;
    double now;
    double duckUntil;
    float duck = 1f;

    public Speaker()
    {
        SilenceAlsa();
        // A busy main thread must not make holes in the music.
        Raylib.SetAudioStreamBufferSizeDefault(8192);
        Raylib.InitAudioDevice();
        hasDevice = Raylib.IsAudioDeviceReady();
        if (!hasDevice)
            Log.Info("There is no audio device: the game plays without sound");
        Audio.Speaker = this;
    }

    /// <summary>Where no device is, the system's sound library fills the console with what we say in one line.</summary>
    static void SilenceAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library) && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
        static void Ignore() { }
    }

    public void Play(AudioSource source)
    {
        if (!hasDevice || source.Clip is not { } clip || tunes.Exists(t => t.Source == source && t.Clip == clip && !t.IsLeaving))
            return;
        Stop(source);
        var tune = new Tune { Source = source, Clip = clip };
        tunes.Add(tune);
        var unpacking = Task.Run(() => clip.Decode(0, out var channels, out var rate) is { } samples ? Wav(samples, channels, rate) : null);
        Pending.Add(unpacking, () =>
        {
            if (unpacking.Result is not { } wav || !tunes.Contains(tune))
                return;
            // The stream reads from these bytes while it plays.
            tune.Data = (byte*)NativeMemory.Alloc((nuint)wav.Length);
            wav.CopyTo(new Span<byte>(tune.Data, wav.Length));
            fixed (byte* kind = ".wav\0"u8)
                tune.Music = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, tune.Data, wav.Length);
            tune.Music.Looping = source.Loop;
            Raylib.SetMusicVolume(tune.Music, 0f);
            Raylib.PlayMusicStream(tune.Music);
            tune.IsReady = true;
        });
    }

    public void Stop(AudioSource source)
    {
        foreach (var tune in tunes)
            tune.IsLeaving |= tune.Source == source;
    }

    public void PlayOnce(AudioClip clip, float volume, float side)
    {
        if (!hasDevice || volume <= 0f || clip.Length >= LongClip)
            return;
        if (!sounds.TryGetValue(clip, out var versions))
            sounds[clip] = versions = [.. Enumerable.Range(0, clip.Versions).Select(v => Load(clip, v))];
        var isImportant = Array.Exists(important, clip.Name.StartsWith);
        if (desk.Ask(clip.Name, versions.Length, now, clip.Length, isImportant) is not { } choice || versions.Length == 0)
            return;
        var sound = versions[choice.Version];
        Raylib.SetSoundVolume(sound, choice.Volume * volume);
        Raylib.SetSoundPan(sound, 0.5f - side * 0.35f);
        Raylib.PlaySound(sound);
        // Rare large events push the music down for a moment.
        if (clip.Name is "explosion_big" or "wall_alarm" or "cannon")
            duckUntil = now + clip.Length * 0.6;
    }

    /// <summary>Once per picture.</summary>
    public void Update(float seconds)
    {
        now += seconds;
        duck += Math.Clamp((now < duckUntil ? 0.5f : 1f) - duck, -seconds / 0.08f, seconds / 0.6f);
        for (var i = tunes.Count - 1; i >= 0; i--)
        {
            var tune = tunes[i];
            tune.IsLeaving |= !tune.Source.Exists() || !tune.Source.IsPlaying;
            if (tune.IsReady)
            {
                tune.Level = Math.Clamp(tune.Level + (tune.IsLeaving ? -seconds / 0.8f : seconds / 0.5f), 0f, 1f);
                // Equal power: no hole in the middle of a change.
                Raylib.SetMusicVolume(tune.Music, MathF.Sin(tune.Level * MathF.PI / 2f) * tune.Source.Volume * 0.85f * duck);
                Raylib.UpdateMusicStream(tune.Music);
            }
            if (tune.IsLeaving && tune.Level <= 0f)
            {
                Free(tune);
                tunes.RemoveAt(i);
            }
        }
    }

    public void Dispose()
    {
        foreach (var tune in tunes)
            Free(tune);
        foreach (var sound in sounds.Values.SelectMany(static s => s))
            Raylib.UnloadSound(sound);
        if (hasDevice)
            Raylib.CloseAudioDevice();
        Audio.Speaker = null;
    }

    static void Free(Tune tune)
    {
        if (!tune.IsReady)
            return;
        Raylib.StopMusicStream(tune.Music);
        Raylib.UnloadMusicStream(tune.Music);
        NativeMemory.Free(tune.Data);
        tune.IsReady = false;
    }

    static Sound Load(AudioClip clip, int version)
    {
        var samples = clip.Decode(version, out var channels, out var rate) ?? [];
        fixed (short* data = samples)
            return Raylib.LoadSoundFromWave(new Wave { SampleCount = (uint)(samples.Length / Math.Max(1, channels)), SampleRate = (uint)rate, SampleSize = 16, Channels = (uint)channels, Data = data });
    }

    static byte[] Wav(short[] samples, int channels, int rate)
    {
        using var stream = new MemoryStream(44 + samples.Length * 2);
        using var writer = new BinaryWriter(stream);
        writer.Write("RIFF"u8);
        writer.Write(36 + samples.Length * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * channels * 2);
        writer.Write((short)(channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length * 2);
        writer.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
        return stream.ToArray();
    }
}
