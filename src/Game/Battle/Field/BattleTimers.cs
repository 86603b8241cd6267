namespace Quillmark;

/// <summary>A timer in battle time.</summary>
public class BattleTimerInfo
{
    /// <summary>Whether the timer has fired or was cancelled. It leaves the list at the end of the tick.</summary>
    public bool delete;

    public virtual void Update() { }
}

/// <summary>A timer that fires once after some battle seconds.</summary>
public abstract class CountdownTI(float restTime) : BattleTimerInfo
{
    public float restTime = restTime;

    // Counts down in single precision, so that every machine fires on the same tick.
    public sealed override void Update()
    {
        restTime -= BattleConst.deltaTime1;
        if (restTime > 0f)
            return;
        delete = true;
        Fire();
    }

    protected abstract void Fire();
}

public sealed class ActionTI(float restTime, Action? action) : CountdownTI(restTime)
{
    public Action? action = action;

    protected override void Fire() => action?.Invoke();
}

public sealed class ActionTI<A>(float restTime, Action<A>? action, A a) : CountdownTI(restTime)
{
    public Action<A>? action = action;
    public A a = a;

    protected override void Fire() => action?.Invoke(a);
}

public sealed class ActionTI<A, B>(float restTime, Action<A, B>? action, A a, B b) : CountdownTI(restTime)
{
    public Action<A, B>? action = action;
    public A a = a;
    public B b = b;

    protected override void Fire() => action?.Invoke(a, b);
}

public sealed class ActionTI<A, B, C>(float restTime, Action<A, B, C>? action, A a, B b, C c) : CountdownTI(restTime)
{
    public Action<A, B, C>? action = action;
    public A a = a;
    public B b = b;
    public C c = c;

    protected override void Fire() => action?.Invoke(a, b, c);
}

/// <summary>The battle's pending timers. They stop while the battle is paused.</summary>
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

    /// <summary>Runs one tick. A timer added meanwhile has its first tick next time.</summary>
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
    public static BattleTLCManager? instance;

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
