namespace Quillmark;

/// <summary>
/// A visual effect on loan from the pool, for some battle seconds or until it is deleted. Whoever shows one keeps this handle: once it has
/// ended, its object serves somebody else, whom a late <see cref="Delete"/> doesn't touch. A timeline has one for a while with "using".
/// </summary>
public sealed class Particle : IDisposable
{
    public string name;

    /// <summary>Its pool.</summary>
    public string path;
    public SceneObject gameObject;

    /// <summary>0 or less: without a limit.</summary>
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
    }

    /// <summary>
    /// Who casts it, of which element it is, whether the player's side had better leave its ground, and whether the player himself has
    /// called it.
    /// </summary>
    public void Belong(BattleUnit? to, int element, bool isHostile, bool isPlayers)
    {
        foreach (var system in systems)
            (system.Caster, system.Element, system.IsHostile, system.IsPlayers) = (to?.modelPoints?.Figure, element, isHostile, isPlayers);
    }

    /// <summary>What it covers has moved or grown.</summary>
    public void Move(Area area)
    {
        if (!deleteTrigger)
            foreach (var system in systems)
                system.Move(area);
    }

    /// <summary>Above 0 it is seen before all fighters of a lower one.</summary>
    public int SortingOrder
    {
        set
        {
            foreach (var system in systems)
                system.SortingOrder = value;
        }
    }

    /// <summary>A picture that takes the place of its open one.</summary>
    public string? Sign
    {
        set
        {
            foreach (var system in systems)
                system.Sign = value;
        }
    }

    /// <summary>Hides it for a while. Nothing happens once it has ended.</summary>
    public bool IsShown
    {
        set
        {
            if (!deleteTrigger)
                gameObject.Active = value;
        }
    }

    /// <summary>Shows on the ground what it covers: as long as the look says, so many seconds, or (below 0) until it ends.</summary>
    public Particle Over(Area area, float seconds = 0f)
    {
        foreach (var system in systems)
            system.Cover(area, seconds);
        return this;
    }

    /// <summary>What lasts as long as its area is over; the rest flies on.</summary>
    public void Uncover()
    {
        if (!deleteTrigger)
            foreach (var system in systems)
                system.Uncover();
    }

    public void Delete() => deleteTrigger = true;
    public void Dispose() => Delete();

    /// <summary>Once a tick.</summary>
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
