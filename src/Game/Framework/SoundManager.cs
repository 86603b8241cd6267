namespace Quillmark;

/// <summary>
/// Plays music, effects and hero voices, if the player wants to hear them. Clips stay in memory once they were played. The scripts have a
/// module of the same name that decides what is played when.
/// </summary>
public sealed class SoundManager : Manager
{
    readonly Dictionary<string, AudioClip> sounds = [];
    AudioSource audio;
    AudioSource audioUI;
    AudioSource audioHero;
    ScriptFunction? uiClickFun;
    bool isInLogin;
    int lastClick = -1;
    Tween? audioTween;

    public bool CanPlayBackSound() => Setting(ref AppConst.bgVolume, "BackSound") > 0f;

    public bool CanPlaySoundEffect() => Setting(ref AppConst.efVolume, "SoundEffect") > 0f;

    public void SetBackSound(float volume)
    {
        if (volume == AppConst.bgVolume)
            return;
        AppConst.bgVolume = volume;
        Keep("BackSound", volume);
        if (volume > 0f)
            audio.Play();
        else
            audio.Stop();
    }

    public void SetSoundEffect(float volume)
    {
        audioHero.Volume = volume;
        if (volume == AppConst.efVolume)
            return;
        AppConst.efVolume = volume;
        Keep("SoundEffect", volume);
    }

    /// <summary>Plays background music from the built-in resources. If the same music is playing, it goes on.</summary>
    public void PlayBacksound(string name, bool canPlay)
    {
        if (!canPlay)
        {
            audio.Stop();
            audio.Clip = null;
            Util.ClearMemory();
            return;
        }
        if (audio.Clip is { } playing && name.Contains(playing.Name))
            return;
        KillAudioTween();
        (audio.Loop, audio.Clip) = (true, LoadAudioClip(name));
        audio.Play();
    }

    /// <summary>Plays a sound. Type 0 is an effect, played that many times in a row; any other type is music.</summary>
    public void PlaySound(string name, string ext, float volume, int type, int times)
    {
        if (type == 0 && !CanPlaySoundEffect())
            return;
        var clip = Clip(name, ext);
        if (type == 0)
        {
            PlayOnce(clip, volume);
            if (times > 1 && clip != null)
                StartRoutine(Repeat(clip, volume, times - 1));
            return;
        }
        KillAudioTween();
        (audio.Clip, audio.Volume) = (clip, volume);
        if (CanPlayBackSound() || isInLogin)
            audio.Play();
        else
            audio.Stop();
    }

    public void PlayHeroSound(string name, string ext, float volume)
    {
        if (!CanPlaySoundEffect())
            return;
        audioHero.Stop();
        (audioHero.Clip, audioHero.Volume) = (Clip(name, ext), volume);
        audioHero.Play();
    }

    public void StopHeroMusic() => audioHero.Pause();

    public void Play(AudioClip clip, Vector3 position)
    {
        if (CanPlaySoundEffect())
            Audio.PlayAt(clip, position, AppConst.efVolume);
    }

    public void StoreSound(string name, string ext)
    {
        if (Clip(name, ext) is { } clip)
            Audio.Speaker?.Prepare(clip);
    }

    /// <summary>Returns a clip of the built-in resources, or else the sound that has the path's last name.</summary>
    public AudioClip? LoadAudioClip(string path) =>
        Get(path) ?? Keep(path, BuiltIn.Load<AudioClip>(path) ?? ResManager?.LoadAudioClip(path[(path.LastIndexOf('/') + 1)..]));

    public void Add(string name, AudioClip? clip)
    {
        if (clip != null && !sounds.GetValueOrDefault(name).Exists())
            sounds[name] = clip;
    }

    public AudioClip? Get(string name) => sounds.GetValueOrDefault(name).OrNull();

    public void FadeOutBG(float time)
    {
        KillAudioTween();
        audioTween = Tween.To(() => audio.Volume, volume => audio.Volume = volume, 0f, time);
    }

    public void KillAudioTween() => audioTween?.Kill();

    public void SetUIClickFun(ScriptFunction func) => uiClickFun = func;

    public void OnClickUI(SceneObject thing)
    {
        if (uiClickFun != null)
            uiClickFun.Call(thing);
        else
            Log.Warning($"uiClickFun is null:{thing.Name} by click");
    }

    public void EnterLogin() => isInLogin = true;

    public void LeaveLogin() => isInLogin = false;

    protected override void OnCreated()
    {
        audio = SceneObject.GetOrAdd<AudioSource>();
        audio.Loop = true;
        audioUI = new SceneObject("UI sounds", Transform).Add<AudioSource>();
        audioHero = new SceneObject("Hero voices", Transform).Add<AudioSource>();
        Audio.PlayNamed = (name, place) =>
        {
            // The units in the field go on behind a battle's result, but they aren't heard there.
            var isHidden = place != Vector3.Zero && Hud.OfBattle is { resultRoot.SceneObject.ActiveInHierarchy: true };
            if (!isHidden && CanPlaySoundEffect() && Clip(name, "") is { } clip)
                Play(clip, place);
        };
        TouchListener.AnyClick = thing =>
        {
            // Several parts of a button report the same click.
            if (lastClick == Clock.FrameCount)
                return;
            lastClick = Clock.FrameCount;
            OnClickUI(thing);
        };
    }

    protected override void OnDestroyed() => (Audio.PlayNamed, TouchListener.AnyClick) = (null, null);

    AudioClip? Clip(string name, string ext) => Get(name) ?? Keep(name, ResManager?.LoadAudioClip(name, ext));

    AudioClip? Keep(string name, AudioClip? clip)
    {
        Add(name, clip);
        return clip;
    }

    void PlayOnce(AudioClip? clip, float volume)
    {
        audioUI.Volume = volume;
        audioUI.PlayOneShot(clip);
    }

    System.Collections.IEnumerator Repeat(AudioClip clip, float volume, int times)
    {
        for (; times > 0; times--)
        {
            yield return Wait.Seconds(clip.Length);
            PlayOnce(clip, volume);
        }
    }

    static float Setting(ref float value, string key) => value == -1f ? value = Preferences.GetFloat(AppConst.AppPrefix + key, 1f) : value;

    static void Keep(string key, float value)
    {
        Preferences.Set(AppConst.AppPrefix + key, value);
        Preferences.Save();
    }
}
