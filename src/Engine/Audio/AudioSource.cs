namespace Quillmark.Engine;

/// <summary>Plays sounds: the window's loudspeaker. Without one, sources are silent, but their time passes.</summary>
public interface ISpeaker
{
    /// <summary>Plays a source from its current time until it stops, changes its clip or is destroyed. Its volume may change.</summary>
    void Play(AudioSource source);
    void Stop(AudioSource source);

    /// <summary>Side: -1 left, 1 right.</summary>
    void PlayOnce(AudioClip clip, float volume, float side);

    /// <summary>Decodes the clip in the background, so that it is ready when it is played.</summary>
    void Prepare(AudioClip clip);
}

public static class Audio
{
    static Audio() => World.OnReset(static () => (Speaker, PlayNamed) = (null, null));

    public static ISpeaker? Speaker { get; set; }

    /// <summary>Plays a sound effect by its name at a place of the scene; null without sounds.</summary>
    public static Action<string, Vector3>? PlayNamed { get; set; }

    /// <summary>Plays a clip from the side on which the place is seen.</summary>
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

    /// <summary>Resumes a paused clip, else starts it. A loop that is playing isn't disturbed.</summary>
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
