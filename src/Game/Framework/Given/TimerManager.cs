namespace Quillmark;

/// <summary>A component that <see cref="TimerManager"/> calls once per interval.</summary>
public interface ITimerBehaviour
{
    void TimerUpdate();
}

public sealed class TimerInfo(string className, SceneObject target)
{
    public long tick;
    public bool stop;
    public bool delete;
    public readonly SceneObject target = target;
    public readonly string className = className;
}

/// <summary>Calls its listed targets at a steady interval of scaled time.</summary>
public sealed class TimerManager : Manager
{
    readonly List<TimerInfo> objects = [];
    Routine? running;

    public float Interval { get; set; }

    public void StartTimer(float value)
    {
        StopTimer();
        Interval = value;
        running = StartRoutine(Repeat());

        System.Collections.IEnumerator Repeat()
        {
            while (true)
            {
                Run();
                yield return Wait.Seconds(value);
            }
        }
    }

    public void StopTimer() => running?.Stop();

    public void AddTimerEvent(TimerInfo info)
    {
        if (!objects.Contains(info))
            objects.Add(info);
    }

    public void RemoveTimerEvent(TimerInfo info) => info.delete |= objects.Contains(info);

    public void StopTimerEvent(TimerInfo info) => info.stop |= objects.Contains(info);

    /// <summary>Takes back a stop, or a removal that wasn't carried out yet.</summary>
    public void ResumeTimerEvent(TimerInfo info)
    {
        if (objects.Contains(info))
            info.stop = info.delete = false;
    }

    protected override void OnFirstFrame() => StartTimer(AppConst.TimerInterval);

    void Run()
    {
        foreach (var info in objects.ToArray())
        {
            if (info.stop || info.delete)
                continue;
            if (!info.target.Exists())
            {
                info.delete = true;
                continue;
            }
            info.target.Get<ITimerBehaviour>()?.TimerUpdate();
            info.tick++;
        }
        objects.RemoveAll(static info => info.delete);
    }
}
