namespace Quillmark.Engine;

public enum AnimatorParameterKind
{
    Trigger,
    Float,
    Bool,
}

public readonly record struct AnimatorParameter(string Name, AnimatorParameterKind Kind);

/// <summary>
/// Plays the clips of its figure by state and parameter names. A state without a clip of its own shows the nearest one; an unknown
/// trigger does nothing.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>State and trigger names, with what a figure shows for them. "Skill" stands for every numbered skill.</summary>
    static readonly (string Name, Clip Clip)[] states =
    [
        ("Idle", Clip.Idle), ("Come", Clip.Walk), ("Move", Clip.Walk), ("Run", Clip.Walk), ("Attack", Clip.Attack),
        ("OverrideAttack", Clip.Attack), ("Skill", Clip.Cast),
        ("Conjure", Clip.Cast), ("Shoot", Clip.Shoot), ("Hit", Clip.Hit), ("Stun", Clip.Stun), ("Dead", Clip.Death), ("Win", Clip.Win),
    ];

    static readonly AnimatorParameter[] parameters =
    [
        .. states.Select(static s => new AnimatorParameter(s.Name, AnimatorParameterKind.Trigger)),
        .. Enumerable.Range(1, 9).Select(static i => new AnimatorParameter("Skill" + i, AnimatorParameterKind.Trigger)),
        new("Speed", AnimatorParameterKind.Float),
    ];

    FigureRenderer? figure;
    float elapsed;

    /// <summary>Raised when a state begins, even if it was shown already.</summary>
    public event Action<string>? Entered;

    /// <summary>Playing speed: 1 is normal, 0 halts the animation.</summary>
    public float Speed { get; set; } = 1f;

    /// <summary>How the figure attacks: "swing", "shoot", "gun" or "cast" choose the clip of the state "Attack".</summary>
    public string AttackStyle { get; set; } = "swing";

    /// <summary>Whether the animation advances with the physics steps, instead of the frames.</summary>
    public bool UpdatesWithPhysics { get; set; }

    [RunTime] public string State { get; private set; } = "Idle";

    [RunTime] public string Pending { get; private set; } = "";

    /// <summary>0 to 1 within the state's clip; above 1 for further rounds.</summary>
    public float Progress => elapsed / Length(State);

    public IReadOnlyList<AnimatorParameter> Parameters => parameters;

    /// <summary>Seconds of the clip that a state shows, at speed 1.</summary>
    public float Length(string state) => ClipOf(state).Seconds();

    /// <summary>Starts the state in the next frame; of several triggers, the last one wins.</summary>
    public void SetTrigger(string name)
    {
        if (Find(name) != null)
            Pending = name;
    }

    public void ResetTrigger(string name)
    {
        if (Pending == name)
            Pending = "";
    }

    public void SetFloat(string name, float value)
    {
        if (name == "Speed")
            Speed = value;
    }

    /// <summary>Shows a state at once, from a share of its clip on. Sprites change without blending.</summary>
    public void CrossFade(string state, float duration = 0f, int layer = -1, float offset = 0f)
    {
        if (Find(state) == null)
            return;
        (State, Pending) = (state, "");
        elapsed = offset * Length(state);
        Show(ClipOf(State));
        Entered?.Invoke(state);
    }

    protected internal override void OnCreated() => figure = SceneObject.GetInChildren<FigureRenderer>(includeInactive: true);

    protected internal override void OnEnabled()
    {
        elapsed = 0f;
        Show(ClipOf(State));
    }

    protected internal override void OnFrame()
    {
        if (!UpdatesWithPhysics)
            Advance(Clock.Delta);
    }

    protected internal override void OnPhysicsStep()
    {
        if (UpdatesWithPhysics)
            Advance(Clock.Step);
    }

    static Clip? Find(string name)
    {
        foreach (var (known, clip) in states)
            if (name.StartsWith(known, StringComparison.Ordinal) && (name.Length == known.Length || known == "Skill"))
                return clip;
        return null;
    }

    Clip ClipOf(string state)
    {
        var clip = Find(state) ?? Clip.Idle;
        return clip != Clip.Attack ? clip : AttackStyle switch { "shoot" or "gun" => Clip.Shoot, "cast" => Clip.Cast, _ => Clip.Attack };
    }

    void Advance(float seconds)
    {
        if (Pending != "")
            CrossFade(Pending);
        elapsed += seconds * Speed;
        // A clip that doesn't loop is followed by Idle, except for a death.
        var clip = ClipOf(State);
        if (!clip.Loops() && clip != Clip.Death && elapsed >= clip.Seconds())
            (State, clip, elapsed) = ("Idle", Clip.Idle, 0f);
        Show(clip);
    }

    void Show(Clip clip)
    {
        if (figure == null)
            return;
        figure.Clip = clip;
        var phase = elapsed / clip.Seconds();
        figure.Phase = clip.Loops() ? phase - MathF.Floor(phase) : MathF.Min(phase, 0.999f);
    }
}
