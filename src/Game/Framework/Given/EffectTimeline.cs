namespace Quillmark;

/// <summary>
/// Switches the parts of a composite effect on and off, each at its time, and fades the effect out at the end. The effect may come from a
/// pool: each activation plays it from the start.
/// </summary>
public sealed class ParticleMaster : Component
{
    // Set by the template, part by part, in seconds from the start.
    public ParticleSystem[] particleArray = [];
    public float[] particleDelay = [], particleLastTime = [];
    public Animator[] animArray = [];
    public float[] animDelay = [];
    public Trail[] trailArray = [];
    public float[] trailDelay = [], trailLastTime = [];

    /// <summary>Figures and pictures that fade out.</summary>
    public Renderer[] meshRenderers = [];
    public float destroyTime = 1.2f;
    public bool repeat;
    public float repeatInterval = 1f;

    // Left by the tool that has filled the arrays above.
    public List<Transform> childsList = [];
    public int count;
    public bool once = true;

    public float t, maxLastTime;

    /// <summary>Whether each animation has still to play. Each plays once, even if the rest repeats.</summary>
    public bool[] animOnces = [];

    protected override void OnEnabled()
    {
        maxLastTime = 0f;
        for (var i = 0; i < particleArray.Length; i++)
            maxLastTime = Math.Max(maxLastTime, particleDelay[i] + particleLastTime[i]);
        for (var i = 0; i < trailArray.Length; i++)
            maxLastTime = Math.Max(maxLastTime, trailDelay[i] + trailLastTime[i]);
        for (var i = 0; i < animArray.Length; i++)
            maxLastTime = Math.Max(maxLastTime, animDelay[i] + animArray[i].Length(animArray[i].State));
        animOnces = [.. animArray.Select(static _ => true)];
        foreach (var animator in animArray)
            animator.Speed = 0f;
        Restart();
    }

    protected override void OnFrame()
    {
        t += Clock.Delta;
        Switch();
        var fading = (t - maxLastTime) / destroyTime;
        if (fading is > 0f and < 1f)
            foreach (var renderer in meshRenderers)
                renderer.Color = renderer.Color with { W = renderer.Color.W * (1f - fading) };
        if (repeat && t > maxLastTime + repeatInterval)
            Restart();
        else if (!repeat && fading >= 1f)
            SceneObject.Active = false;
    }

    static bool IsOn(float t, float delay, float last) => t > delay && t < delay + last;

    void Restart()
    {
        t = 0f;
        SetAlpha(1f);
        Switch();
    }

    void Switch()
    {
        for (var i = 0; i < particleArray.Length; i++)
            particleArray[i].Emits = IsOn(t, particleDelay[i], particleLastTime[i]);
        for (var i = 0; i < trailArray.Length; i++)
            trailArray[i].Enabled = IsOn(t, trailDelay[i], trailLastTime[i]);
        for (var i = 0; i < animArray.Length; i++)
            if (animOnces[i] && t >= animDelay[i])
            {
                animOnces[i] = false;
                animArray[i].Speed = 1f;
                animArray[i].CrossFade(animArray[i].State);
            }
    }

    void SetAlpha(float alpha)
    {
        foreach (var renderer in meshRenderers)
            renderer.Color = renderer.Color with { W = alpha };
    }
}

/// <summary>Shows an effect each time the figure enters a state of its animation.</summary>
public sealed class PlayParticleBehaviour : Component
{
    const int OverInterface = 8;

    public const string sortingLayerName = "OverUI";

    public string state = "Attack", particleName = "";

    /// <summary>Name of the figure's part that carries the effect; empty or "Root" for the figure itself.</summary>
    public string parentNode = "";

    [RunTime] public SceneObject? particle;

    protected override void OnCreated()
    {
        if (SceneObject.GetInChildren<Animator>(includeInactive: true) is { } animator)
            animator.Entered += Play;
    }

    void Play(string entered)
    {
        if (entered != state)
            return;
        if (!particle.Exists())
            particle = Make();
        if (particle == null)
            return;
        // Switched off and on again, the effect starts anew.
        particle.Active = false;
        particle.Active = true;
    }

    SceneObject? Make()
    {
        var pool = Managers.Pools;
        if (pool == null)
            return null;
        var parent = Transform;
        if (parentNode is not ("" or "Root"))
            if (Util.SearchChild(Transform, parentNode) is { } node)
                parent = node.Transform;
            else
                Log.Error("parentNode not found in " + SceneObject.Name);
        var made = pool.Get(AppConst.ParticlePrefabPath + particleName, !AppConst.releaseABMode);
        made.Transform.SetParent(parent, keepWorld: false);
        (made.Transform.LocalPosition, made.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        made.Transform.LocalScale = Vector3.One;
        Util.SetAllChildLayer(made, parent.SceneObject.Layer);
        if (parent.SceneObject.Layer == OverInterface)
            foreach (var system in made.GetAllInChildren<ParticleSystem>(includeInactive: true))
                system.SortingLayer = sortingLayerName;
        return made;
    }
}

// Markers of the states in which a model enters and dies.
public sealed class ComeStateBehaviour : Component;
public sealed class DeadStateBehaviour : Component;

/// <summary>Plays an effect's own sound, once for each object.</summary>
public sealed class PlaySoundParticle : Component
{
    public AudioClip? clip;
    public float volume = 1f;

    [RunTime] public AudioSource? audioSource;

    protected override void OnEnabled()
    {
        if (audioSource != null || clip == null)
            return;
        audioSource = SceneObject.Add<AudioSource>();
        audioSource.Clip = clip;
        audioSource.Volume = volume * Math.Max(0f, AppConst.efVolume);
        audioSource.Play();
    }
}
