namespace Quillmark.Desktop;

/// <summary>Everybody in a picture, by what he is in it. Made once for each picture; whoever draws something asks here.</summary>
sealed class Cast
{
    /// <summary>As whom all are seen who take part in no battle.</summary>
    static readonly Actor nobody = new();

    readonly Dictionary<Renderer, Shown> known = [];
    readonly List<Shown> all = [];
    int came;

    public IReadOnlyList<Shown> All => all;

    /// <summary>The player's commander; whom he fights before all others; and whom his next shot is for.</summary>
    public Shown? Gunner { get; private set; }
    public Shown? Rival { get; private set; }
    public Shown? Aimed { get; private set; }

    /// <summary>Enemies who are on their feet.</summary>
    public bool HasFoes { get; private set; }

    /// <summary>What the player or his enemies cast upon some ground.</summary>
    public List<ParticleSystem> Spells { get; } = [];

    public void Clear()
    {
        foreach (var one in all)
            one.IsSeen = false;
        all.Clear();
        Spells.Clear();
        (Gunner, Rival, Aimed, HasFoes) = (null, null, null, false);
        foreach (var renderer in known.Keys)
            if (!renderer.IsActiveAndEnabled)
                known.Remove(renderer);
    }

    public Shown Enter(FigureRenderer renderer)
    {
        // No two who come after each other walk in step.
        const float golden = 0.618f;
        // Some stand there before it is told as whom.
        if (!known.TryGetValue(renderer, out var one) || one.Actor == nobody && renderer.SceneObject.Get<Actor>() != null)
            known[renderer] = one = new Shown(renderer, renderer.SceneObject.Get<Actor>() ?? nobody, came++ * golden % 1f);
        one.IsSeen = true;
        all.Add(one);
        var actor = one.Actor;
        HasFoes |= actor.Side == Side.Foe && actor.Part != Part.Thing && one.IsUp;
        if (actor is { Part: Part.Commander, Side: Side.Own })
            Gunner = one;
        if (actor.IsRival && one.IsUp && Rival?.Actor.Part != Part.Giant)
            Rival = one;
        if (actor.IsAimedAt && one.IsUp)
            Aimed = one;
        return one;
    }

    /// <summary>Null for whoever isn't in this picture.</summary>
    public Shown? Find(Renderer? renderer) => renderer != null && known.TryGetValue(renderer, out var one) && one.IsSeen ? one : null;

    public Shown? Find(Actor? actor) => actor == null ? null : all.Find(one => one.Actor == actor);
}
