namespace Quillmark;

/// <summary>
/// A visual effect from the pool, for some battle seconds or until it is deleted. Keep this handle, not the scene object: after the end of
/// the effect the pool reuses the object, and a late <see cref="Delete"/> doesn't touch it. "using" limits an effect to a block of a
/// timeline.
/// </summary>
public sealed class Particle : IDisposable
{
    public string name;

    /// <summary>The path of its pool.</summary>
    public string path;
    public SceneObject gameObject;

    /// <summary>Battle seconds left; 0 or less for no limit.</summary>
    public float timeToDelete;
    public bool deleteTrigger;

    readonly List<ParticleSystem> systems;
    readonly List<Animator> animators;

    public Particle(string name, float deleteTime)
    {
        (this.name, timeToDelete) = (name, deleteTime);
        path = GameData.onlyLogic || string.IsNullOrWhiteSpace(name) ? AppConst.EmptyGo : AppConst.ParticlePrefabPath + name;
        gameObject = BattlePool.Take(path);
        systems = GameData.onlyLogic ? [] : gameObject.GetAllInChildren<ParticleSystem>(includeInactive: true);
        animators = GameData.onlyLogic ? [] : gameObject.GetAllInChildren<Animator>(includeInactive: true);
        Belong(to: null, element: 0, isHostile: false, isPlayers: false);
        SortingOrder = 0;
        Sign = null;
        IsOfLand = false;
    }

    /// <summary>
    /// Sets the caster, the element, whether the covered ground is dangerous for the player's side, and whether the player has called the
    /// effect.
    /// </summary>
    public void Belong(BattleUnit? to, int element, bool isHostile, bool isPlayers)
    {
        foreach (var system in systems)
            (system.Caster, system.Element, system.IsHostile, system.IsPlayers) = (to?.modelPoints?.Figure, element, isHostile, isPlayers);
    }

    /// <summary>Sets the covered area after it has moved or grown.</summary>
    public void Move(Area area)
    {
        if (!deleteTrigger)
            foreach (var system in systems)
                system.Move(area);
    }

    /// <summary>Order of drawing: an effect above 0 covers the fighters that have a lower one.</summary>
    public int SortingOrder
    {
        set
        {
            foreach (var system in systems)
                system.SortingOrder = value;
        }
    }

    /// <summary>The picture that the effect shows in place of its variable one, such as that of a card.</summary>
    public string? Sign
    {
        set
        {
            foreach (var system in systems)
                system.Sign = value;
        }
    }

    /// <summary>Whether the covered ground is a part of the land: it still lies there when the battle has ended.</summary>
    public bool IsOfLand
    {
        set
        {
            foreach (var system in systems)
                system.IsOfLand = value;
        }
    }

    /// <summary>Hides the effect for a while. Does nothing once it has ended.</summary>
    public bool IsShown
    {
        set
        {
            if (!deleteTrigger)
                gameObject.Active = value;
        }
    }

    /// <summary>
    /// Shows the covered area on the ground: for some seconds, as long as the effect defines (0), or until the effect ends (below 0).
    /// </summary>
    public Particle Over(Area area, float seconds = 0f)
    {
        foreach (var system in systems)
            system.Cover(area, seconds);
        return this;
    }

    /// <summary>Ends the parts that last as long as the area. Particles on their way fly on.</summary>
    public void Uncover()
    {
        if (!deleteTrigger)
            foreach (var system in systems)
                system.Uncover();
    }

    public void Delete() => deleteTrigger = true;
    public void Dispose() => Delete();

    /// <summary>Updates the effect, once per tick.</summary>
    public void Update()
    {
        if (Countdown.Ends(ref timeToDelete, BattleConst.deltaTime1))
            deleteTrigger = true;
        if (deleteTrigger)
            BattlePool.Return(gameObject);
    }

    public void Suspend()
    {
        foreach (var system in systems)
            system.Pause();
        SetSpeed(0f);
    }

    public void Play()
    {
        foreach (var system in systems)
            system.IsPaused = false;
        SetSpeed(1f);
    }

    void SetSpeed(float speed)
    {
        foreach (var animator in animators)
            animator.Speed = speed;
    }
}

/// <summary>A particle of a unit's entrance or death, and the socket it sits on: by number or by name.</summary>
public sealed class SocketParticleData
{
    public string? socketStr;
    public SocketName socket;
    public string particle;

    public SocketParticleData(string s, string p)
    {
        particle = p;
        if (int.TryParse(s, out var number))
            socket = (SocketName)number;
        else
            socketStr = s == "" ? "Root" : s;
    }

    public Transform SocketOn(ModelPoints model) => socketStr != null ? model.GetSocket(socketStr) : model.GetSocket(socket);
}
