namespace Quillmark.Desktop;

using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;
using SDL;

/// <summary>
/// Plays music and sounds. Music (clips that loop) is streamed and cross-faded on a thread of its own, so that it goes on while the
/// game loads; other clips start at once, if <see cref="SoundDesk"/> allows it. All clips are decoded in the background. Without an
/// audio device everything stays silent.
/// </summary>
sealed unsafe class Speaker : ISpeaker, IDisposable
{
    /// <summary>Seconds after which a sound that wasn't loaded in time is dropped: its blow is no longer seen.</summary>
    const double Late = 0.15;

    /// <summary>Milliseconds that the device may take to open. A sound server that hangs must not keep the game from starting.</summary>
    const int Patience = 5000;

    /// <summary>Sounds of rare large events, which lower the music for a moment.</summary>
    static readonly string[] large = ["explosion_big", "wall_alarm", "cannon", "levelup", "new_level", "chest", "warning",
        "wall_fall", "boss_enter",
        "die_boss", "last_hit", "prize", "feast", "house", "hero_won", "card_won"];
    static readonly string[] important =
        [.. large, "button", "card_", "call_", "count_go", "star", "stage_won", "victory", "defeat", "upgrade", "panel_", "coins",
        "door", "rage", "roar", "loading", "warhorn"];

    sealed class Tune
    {
        public required AudioSource Source;
        public Music Music;
        public byte* Data;
        public bool IsReady, IsLeaving;
        public float Level;

        /// <summary>Follows the source's volume gradually: a jump would click.</summary>
        public float Volume = 1f;
    }

    /// <summary>Accessed under a lock, as the music's thread changes the list, too.</summary>
    readonly List<Tune> tunes = [];
    readonly Dictionary<AudioSource, Sound> voices = [];
    readonly Dictionary<AudioClip, Task<Sound[]>> sounds = [];
    readonly SoundDesk desk = new();
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly bool hasDevice;
    readonly Thread? music;
    volatile bool isClosing;
    double duckUntil;

    public Speaker()
    {
        SilenceAlsa();
        // By default PulseAudio buffers 25 ms, and crackles on a busy machine. Native libraries don't see variables that .NET sets.
        SDL3.SDL_setenv_unsafe("PULSE_LATENCY_MSEC"u8, "80"u8, overwrite: 0);
        // A large buffer, so that the music has no gaps on a busy machine.
        Raylib.SetAudioStreamBufferSizeDefault(8192);
        var opening = new Thread(Raylib.InitAudioDevice) { IsBackground = true, Name = "Sound device" };
        opening.Start();
        hasDevice = opening.Join(Patience) && Raylib.IsAudioDeviceReady();
        if (!hasDevice)
            Log.Info("There is no audio device: the game plays without sound");
        else
        {
            music = new Thread(PlayMusic) { IsBackground = true, Name = "Music" };
            music.Start();
        }
        Audio.Speaker = this;
    }

    /// <summary>Keeps the system's sound library from filling the console when there is no device: the game logs one line.</summary>
    static void SilenceAlsa()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
        static void Ignore() { }
    }

    public void Play(AudioSource source)
    {
        if (!hasDevice || source.Clip is not { } clip)
            return;
        if (source.Loop)
            Stream(source, clip);
        else if (source.Time > 0.01f && voices.TryGetValue(source, out var paused))
            Raylib.ResumeSound(paused);
        else if (desk.Ask(clip.Name, clip.Versions, Now, clip.Length, isImportant: true) is { } choice)
            WhenReady(clip, versions =>
            {
                if (source.Exists() && source.IsPlaying && source.Clip == clip)
                    Start(voices[source] = versions[choice.Version], source.Volume, 0f);
            });
    }

    public void Stop(AudioSource source)
    {
        lock (tunes)
            foreach (var tune in tunes)
                tune.IsLeaving |= tune.Source == source;
        if (voices.TryGetValue(source, out var voice))
            Raylib.PauseSound(voice);
    }

    public void PlayOnce(AudioClip clip, float volume, float side)
    {
        var isImportant = IsImportant(clip.Name);
        if (!hasDevice || volume <= 0f || desk.Ask(clip.Name, clip.Versions, Now, clip.Length, isImportant) is not { } choice)
            return;
        var asked = Now;
        WhenReady(clip, versions =>
        {
            if (Now - asked > Late && !isImportant)
                return;
            Start(versions[choice.Version], choice.Volume * volume, side);
            if (large.Contains(clip.Name))
                duckUntil = Now + clip.Length * 0.6;
        });
    }

    public void Prepare(AudioClip clip)
    {
        if (!hasDevice || sounds.ContainsKey(clip))
            return;
        // A restart of the game brings new clips: those of the last run are unloaded.
        foreach (var (gone, old) in sounds.Where(static s => !s.Key.Exists() && s.Value.IsCompleted).ToArray())
        {
            Unload(old);
            sounds.Remove(gone);
        }
        sounds[clip] = Task.Run(() => Enumerable.Range(0, clip.Versions).Select(version => Load(clip, version)).ToArray());
    }

    /// <summary>Follows what the sources do. Called once per picture.</summary>
    public void Update()
    {
        lock (tunes)
            foreach (var tune in tunes)
                tune.IsLeaving |= !tune.Source.Exists() || !tune.Source.IsPlaying;
        foreach (var (source, voice) in voices)
            if (!source.Exists())
                voices.Remove(source);
            else
                Raylib.SetSoundVolume(voice, source.Volume);
    }

    public void Dispose()
    {
        isClosing = true;
        music?.Join();
        lock (tunes)
        {
            foreach (var tune in tunes)
                Free(tune);
            tunes.Clear();
        }
        foreach (var loaded in sounds.Values)
            Unload(loaded);
        // Closing never returns if the sound server has gone meanwhile, and the next start would find the game still open.
        if (hasDevice)
            Task.Run(Raylib.CloseAudioDevice).Wait(1000);
        Audio.Speaker = null;
    }

    /// <summary>Whether the sound must be heard in any crowd.</summary>
    internal static bool IsImportant(string name) => Array.Exists(important, name.StartsWith);

    double Now => clock.Elapsed.TotalSeconds;

    void Stream(AudioSource source, AudioClip clip)
    {
        var tune = new Tune { Source = source };
        var start = source.Time;
        lock (tunes)
            tunes.Add(tune);
        // Not on the thread pool: while a scene is painted, it is busy for seconds.
        new Thread(Unpack) { IsBackground = true, Name = "Music unpacking" }.Start();

        void Unpack()
        {
            var wav = clip.Decode(0, out var channels, out var rate) is { } samples ? Wav(samples, channels, rate) : null;
            lock (tunes)
            {
                // The tune may be stopped before it has begun.
                if (wav == null || tune.IsLeaving)
                    tunes.Remove(tune);
                if (wav == null || !tunes.Contains(tune))
                    return;
                // The stream reads from these bytes while it plays.
                tune.Data = (byte*)NativeMemory.Alloc((nuint)wav.Length);
                wav.CopyTo(new Span<byte>(tune.Data, wav.Length));
                fixed (byte* kind = ".wav\0"u8)
                    tune.Music = Raylib.LoadMusicStreamFromMemory((sbyte*)kind, tune.Data, wav.Length);
                tune.Music.Looping = true;
                Raylib.SetMusicVolume(tune.Music, 0f);
                Raylib.PlayMusicStream(tune.Music);
                Raylib.SeekMusicStream(tune.Music, start);
                tune.IsReady = true;
            }
        }
    }

    void PlayMusic()
    {
        var duck = 1f;
        for (var last = Now; !isClosing; Thread.Sleep(20))
        {
            var now = Now;
            var seconds = (float)(now - last);
            last = now;
            duck += Math.Clamp((GameWindow.IsPutAway ? 0f : now < duckUntil ? 0.5f : 1f) - duck, -seconds / 0.08f, seconds / 0.6f);
            lock (tunes)
            {
                // A tune fades out only when the next one is ready.
                var isNextThere = tunes.TrueForAll(static t => t.IsReady);
                for (var i = tunes.Count - 1; i >= 0; i--)
                {
                    var tune = tunes[i];
                    if (tune.IsReady)
                    {
                        var change = !tune.IsLeaving ? seconds / 0.3f : isNextThere ? -seconds / 0.8f : 0f;
                        tune.Level = Math.Clamp(tune.Level + change, 0f, 1f);
                        // A tune that leaves only gets softer: the source's volume already belongs to the next one.
                        tune.Volume += Math.Clamp(tune.Source.Volume - tune.Volume, -seconds / 0.2f, tune.IsLeaving ? 0f : seconds / 0.2f);
                        // Equal power: the volume doesn't drop in the middle of a cross-fade.
                        Raylib.SetMusicVolume(tune.Music, MathF.Sin(tune.Level * MathF.PI / 2f) * tune.Volume * 0.85f * duck);
                        Raylib.UpdateMusicStream(tune.Music);
                    }
                    if (!tune.IsLeaving || !tune.IsReady || tune.Level > 0f)
                        continue;
                    Free(tune);
                    tunes.RemoveAt(i);
                }
            }
        }
    }

    void WhenReady(AudioClip clip, Action<Sound[]> play)
    {
        Prepare(clip);
        var loading = sounds[clip];
        if (loading.IsCompleted)
            play(loading.Result);
        else
            Pending.Add(loading, () => play(loading.Result));
    }

    static void Start(Sound sound, float volume, float side)
    {
        Raylib.SetSoundVolume(sound, volume);
        Raylib.SetSoundPan(sound, 0.5f - side * 0.35f);
        Raylib.PlaySound(sound);
    }

    static void Unload(Task<Sound[]> loaded)
    {
        foreach (var sound in loaded.Result)
            Raylib.UnloadSound(sound);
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
            return Raylib.LoadSoundFromWave(new Wave { SampleCount = (uint)(samples.Length / Math.Max(1, channels)),
                SampleRate = (uint)rate, SampleSize = 16, Channels = (uint)channels, Data = data });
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
