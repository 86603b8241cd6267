namespace Quillmark;

/// <summary>Something that waits in battle time.</summary>
public class BattleTimerInfo
{
    /// <summary>Fired or cancelled: it leaves the list at the end of the tick.</summary>
    public bool delete;

    public virtual void Update() { }
}

/// <summary>Runs an action once after so many battle seconds.</summary>
public sealed class ActionTI(float restTime, Action? action) : BattleTimerInfo
{
    public const float Tick = 0.04f;

    public float restTime = restTime;
    public Action? action = action;

    // Counted down in steps of 32 bits, so that every machine fires on the same tick.
    public override void Update()
    {
        restTime -= Tick;
        if (restTime > 0f)
            return;
        delete = true;
        action?.Invoke();
    }
}

/// <summary>The battle's pending timers. They stand still while the battle does.</summary>
public sealed class BattleTimerManager
{
    static BattleTimerManager? instance;

    readonly List<BattleTimerInfo> timers = [];

    static BattleTimerManager() => World.OnReset(Dispose);

    public static BattleTimerManager Instance => instance ??= new BattleTimerManager();

    public void SetTimer(BattleTimerInfo info)
    {
        if (!timers.Contains(info))
            timers.Add(info);
    }

    public void RemoveTimer(BattleTimerInfo info) => info.delete = true;

    /// <summary>One tick. What a timer adds has its first tick next time.</summary>
    public void Update()
    {
        var count = timers.Count;
        for (var i = 0; i < count && i < timers.Count; i++)
            if (!timers[i].delete)
                timers[i].Update();
        timers.RemoveAll(static timer => timer.delete);
    }

    public static void Dispose()
    {
        instance?.timers.Clear();
        instance = null;
    }
}

/// <summary>Holds the battle's pause flag.</summary>
public sealed class BattleTLCManager : Component
{
    static BattleTLCManager? instance;

    static BattleTLCManager() => World.OnReset(static () => instance = null);

    public static BattleTLCManager? Instance => instance.OrNull();

    [RunTime] public bool interruption;

    protected override void OnCreated() => instance = instance.OrNull() ?? this;

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
    }
}
