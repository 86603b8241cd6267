namespace Quillmark.Desktop;

/// <summary>All figures in a frame, and those with a special part in it. Filled anew for each frame.</summary>
sealed class Cast
{
    /// <summary>The actor of all figures that take part in no battle.</summary>
    static readonly Actor nobody = new();

    readonly Dictionary<Renderer, Shown> known = [];
    readonly List<Shown> all = [];
    int came;

    public IReadOnlyList<Shown> All => all;

    /// <summary>The player's commander, his main opponent, and the target of his next shot.</summary>
    public Shown? Gunner { get; private set; }
    public Shown? Rival { get; private set; }
    public Shown? Aimed { get; private set; }

    /// <summary>Whether any enemy is on its feet.</summary>
    public bool HasFoes { get; private set; }

    /// <summary>Effects with an area that the player or his enemies have cast.</summary>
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
        // The golden ratio: figures that come one after the other don't walk in step.
        const float golden = 0.618f;
        // Some figures get their actor only after they were first drawn.
        if (!known.TryGetValue(renderer, out var one) || one.Actor == nobody && renderer.SceneObject.Get<Actor>() != null)
            known[renderer] = one = new Shown(renderer, renderer.SceneObject.Get<Actor>() ?? nobody, came++ * golden % 1f);
        one.IsSeen = true;
        all.Add(one);
        var actor = one.Actor;
        HasFoes |= actor.Side == Side.Foe && actor.Part != Part.Thing && one.IsUp;
        if (actor is { Part: Part.Commander, Side: Side.Own })
            Gunner = one;
        if (actor.IsRival && one.IsUp && Rival?.Actor.Part != Part.Boss)
            Rival = one;
        if (actor.IsAimedAt && one.IsUp)
            Aimed = one;
        return one;
    }

    /// <summary>Returns a renderer's figure; null if it isn't in this frame.</summary>
    public Shown? Find(Renderer? renderer) => renderer != null && known.TryGetValue(renderer, out var one) && one.IsSeen ? one : null;

    public Shown? Find(Actor? actor) => actor == null ? null : all.Find(one => one.Actor == actor);
}
