namespace Quillmark.Engine;

using System.Collections;

/// <summary>Something a routine can wait for: a download, an asset, a scene.</summary>
public abstract class Request
{
    public bool IsDone { get; private set; }

    protected void Complete() => IsDone = true;
}

/// <summary>What a routine yields. Null waits for the next frame; another routine, an iterator or a request waits for its end.</summary>
public abstract class Wait
{
    /// <summary>Waits for the end of all callbacks, tweens and layout of this frame.</summary>
    public static readonly Wait EndOfFrame = new EndOfFrameWait();

    /// <summary>Waits for scaled seconds; 0 waits for the next frame.</summary>
    public static Wait Seconds(float seconds) => new SecondsWait(seconds);

    public static Wait Frames(int frames) => new FramesWait(frames);

    /// <summary>Waits for a condition. It is checked at once, then at each interval of scaled seconds (0: every frame).</summary>
    public static Wait Until(Func<bool> condition, float interval = 0f) => new UntilWait(condition, interval);

    internal abstract bool IsOver();

    internal virtual bool IsOverAtOnce => false;

    sealed class EndOfFrameWait : Wait
    {
        internal override bool IsOver() => true;
    }

    sealed class SecondsWait(float seconds) : Wait
    {
        readonly double end = Clock.Now + seconds - 0.00001;

        internal override bool IsOver() => Clock.Now >= end;
    }

    sealed class FramesWait(int frames) : Wait
    {
        readonly int end = Clock.FrameCount + frames;

        internal override bool IsOver() => Clock.FrameCount >= end;
    }

    sealed class UntilWait(Func<bool> condition, float interval) : Wait
    {
        double next = Clock.Now;

        internal override bool IsOverAtOnce => IsOver();

        internal override bool IsOver()
        {
            if (Clock.Now < next - 0.00001)
                return false;
            next = Clock.Now + interval;
            return condition();
        }
    }
}

/// <summary>A running iterator. Started by <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine
{
    readonly Component host;
    readonly Stack<IEnumerator> calls = new();
    object? waitingFor;
    int steppedAt = -1;

    internal Routine(Component host, IEnumerator steps)
    {
        this.host = host;
        calls.Push(steps);
    }

    /// <summary>Whether the routine ran to its end. A stopped routine never does, and the routines that wait for it stop, too.</summary>
    public bool IsDone { get; private set; }

    public bool IsStopped { get; private set; }

    /// <summary>Whether an exception stopped the routine; the log names it.</summary>
    public bool HasFailed { get; private set; }

    public bool IsRunning => !IsDone && !IsStopped;

    internal bool WaitsForEndOfFrame => ReferenceEquals(waitingFor, Wait.EndOfFrame);

    public void Stop() => IsStopped = true;

    internal void Resume()
    {
        // A routine that a callback of this frame started has had its step already.
        if (!IsRunning || steppedAt == Clock.FrameCount && !WaitsForEndOfFrame)
            return;
        try
        {
            if (!IsReady())
                return;
            steppedAt = Clock.FrameCount;
            while (IsRunning)
            {
                var steps = calls.Peek();
                if (!steps.MoveNext())
                {
                    calls.Pop();
                    if (calls.Count == 0)
                        IsDone = !IsStopped;
                    waitingFor = null;
                    if (calls.Count == 0)
                        return;
                    continue;
                }
                waitingFor = steps.Current;
                if (waitingFor is IEnumerator inner)
                {
                    calls.Push(inner);
                    waitingFor = null;
                    continue;
                }
                // A condition that already holds, or a request that is already done, costs no frame.
                if (waitingFor is Routine { IsDone: true } or Request { IsDone: true } or Wait { IsOverAtOnce: true })
                    continue;
                return;
            }
        }
        catch (Exception e)
        {
            IsStopped = HasFailed = true;
            Log.Error($"A routine of {host.GetType().Name} on \"{host.SceneObject.Name}\" broke off: {e.Message}", e);
        }
    }

    bool IsReady()
    {
        switch (waitingFor)
        {
            case Wait wait:
                return wait.IsOver();
            case Request request:
                return request.IsDone;
            case Routine routine:
                if (routine.IsStopped)
                    IsStopped = true;
                return routine.IsDone;
            default:
                return true;
        }
    }
}

/// <summary>The routines of one component; the static methods run those of all components.</summary>
sealed class RoutineList
{
    static readonly List<Routine> all = [];
    readonly List<Routine> own = [];

    public Routine Start(Component host, IEnumerator steps)
    {
        var routine = new Routine(host, steps);
        if (!host.SceneObject.ActiveInHierarchy || host.IsDestroyed)
        {
            Log.Error($"{host.GetType().Name} can't start a routine: \"{host.SceneObject.Name}\" is switched off");
            routine.Stop();
            return routine;
        }
        own.RemoveAll(static r => !r.IsRunning);
        own.Add(routine);
        routine.Resume();
        if (routine.IsRunning)
            all.Add(routine);
        return routine;
    }

    public void StopAll()
    {
        foreach (var routine in own)
            routine.Stop();
        own.Clear();
    }

    public static void RunAll() => Run(endOfFrame: false);

    public static void RunEndOfFrame() => Run(endOfFrame: true);

    public static void Reset() => all.Clear();

    static void Run(bool endOfFrame)
    {
        // Routines started during the pass have had their first step and wait for the next frame.
        var count = all.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var routine = all[i];
            if (routine.WaitsForEndOfFrame == endOfFrame)
                routine.Resume();
            if (routine.IsRunning)
                all[kept++] = routine;
        }
        all.RemoveRange(kept, count - kept);
    }
}
