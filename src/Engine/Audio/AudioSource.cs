namespace Quillmark.Engine;

/// <summary>What makes sound: the window's loudspeaker. Without one, time passes all the same.</summary>
public interface ISpeaker
{
    /// <summary>From the source's time, until it stops, changes its clip or is gone. Its volume may change meanwhile.</summary>
    void Play(AudioSource source);
    void Stop(AudioSource source);

    /// <summary>Side: -1 left, 1 right.</summary>
    void PlayOnce(AudioClip clip, float volume, float side);

    /// <summary>Unpacks the clip beside the game, so that it is there when it is wanted.</summary>
    void Prepare(AudioClip clip);
}

public static class Audio
{
    static Audio() => World.OnReset(static () => (Speaker, PlayNamed) = (null, null));

    public static ISpeaker? Speaker { get; set; }

    /// <summary>Plays an effect by its name at a place of the scene; set by whoever has the sounds.</summary>
    public static Action<string, Vector3>? PlayNamed { get; set; }

    /// <summary>At a place of the scene: louder in the middle of the picture, from the side where it is seen.</summary>
    public static void PlayAt(AudioClip? clip, Vector3 place, float volume = 1f)
    {
        if (!clip.Exists())
            return;
        var side = Camera.Main is { } camera ? Math.Clamp(camera.WorldToViewport(place).X * 2f - 1f, -1f, 1f) : 0f;
        Speaker?.PlayOnce(clip, volume, side);
    }
}

/// <summary>Plays one clip at a time, and any number of short ones on top. Without a clip it is silent.</summary>
public sealed class AudioSource : Component
{
    AudioClip? clip;
    float volume = 1f;
    double startedAt;
    double pausedAt;

    public AudioClip? Clip
    {
        get => clip;
        set
        {
            if (clip == value)
                return;
            Stop();
            clip = value;
        }
    }

    public float Volume { get => volume; set => volume = Math.Clamp(value, 0f, 1f); }

    public bool Loop { get; set; }
    public bool PlaysWhenEnabled { get; set; }

    public bool IsPlaying => startedAt > 0 && clip.Exists() && (Loop || Clock.RealTime - startedAt < clip.Length);

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time
    {
        get
        {
            var time = startedAt > 0 ? Clock.RealTime - startedAt : pausedAt;
            return clip is { Length: > 0f } ? (float)(Loop ? time % clip.Length : Math.Min(time, clip.Length)) : 0f;
        }
    }

    /// <summary>Goes on from where it was paused, otherwise begins. Music that plays isn't disturbed.</summary>
    public void Play()
    {
        if (!clip.Exists() || Loop && IsPlaying)
            return;
        startedAt = pausedAt > 0 ? Clock.RealTime - pausedAt : Math.Max(1e-6, Clock.RealTime);
        pausedAt = 0;
        Audio.Speaker?.Play(this);
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        pausedAt = Clock.RealTime - startedAt;
        startedAt = 0;
        Audio.Speaker?.Stop(this);
    }

    public void Stop()
    {
        if (startedAt > 0)
            Audio.Speaker?.Stop(this);
        (startedAt, pausedAt) = (0, 0);
    }

    public void PlayOneShot(AudioClip? sound, float volumeScale = 1f)
    {
        if (sound.Exists())
            Audio.Speaker?.PlayOnce(sound, volume * volumeScale, 0f);
    }

    protected internal override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            Play();
    }

    protected internal override void OnDisabled() => Stop();
}
