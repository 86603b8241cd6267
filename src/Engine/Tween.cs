namespace Quillmark.Engine;

/// <summary>How a tween's value runs from start to end.</summary>
public enum Ease
{
    /// <summary>The default: fast at first, then slowing down.</summary>
    OutQuad,
    Linear,
    InQuad,
    InOutQuad,
    InSine,
    OutSine,
    InOutSine,
    InCubic,
    OutCubic,
    InBack,
    OutBack,
    OutElastic,
    OutBounce,
}

/// <summary>
/// Changes a value over scaled time. All members are safe to call after its end. <see cref="Sequence"/> combines several tweens.
/// </summary>
public class Tween
{
    static readonly List<Tween> all = [];

    readonly float duration;
    Action<float>? apply;
    Action? begin;
    Action? onComplete;
    Action? onKill;
    EngineObject? target;
    float delay;
    int loops = 1;
    bool yoyo;
    bool hasBegun, isAdopted;
    float time;
    private protected Ease ease;

    protected Tween(float duration) => this.duration = Math.Max(0f, duration);

    public bool IsPlaying => IsAlive && !IsPaused;
    public bool IsAlive { get; private set; } = true;
    public bool IsPaused { get; set; }
    public bool IsComplete { get; private set; }

    internal virtual float Length => loops < 0 ? float.PositiveInfinity : delay + duration * loops;

    /// <summary>Tweens a value through a getter and a setter. The start value is read when the tween begins.</summary>
    public static Tween To(Func<float> get, Action<float> set, float end, float duration) =>
        Value(get, end, duration, (from, to, t) => set(from + (to - from) * t));

    public static Tween To(Func<Vector3> get, Action<Vector3> set, Vector3 end, float duration) =>
        Value(get, end, duration, (from, to, t) => set(from + (to - from) * t));

    public static Tween To(Func<Vector4> get, Action<Vector4> set, Vector4 end, float duration) =>
        Value(get, end, duration, (from, to, t) => set(from + (to - from) * t));

    /// <summary>Adds a change to a value step by step, so that other tweens can change the same value.</summary>
    public static Tween By(Action<Vector3> add, Vector3 change, float duration)
    {
        var done = Vector3.Zero;
        return Start(new Tween(duration)
        {
            apply = t =>
            {
                var now = change * t;
                add(now - done);
                done = now;
            },
        });
    }

    /// <summary>Calls back with the eased progress, from 0 to 1.</summary>
    public static Tween Run(float duration, Action<float> apply) => Start(new Tween(duration) { apply = apply });

    public static Tween Call(float delay, Action call) => Start(new Tween(0f)).After(delay).OnComplete(call);

    public static Tween Move(Transform t, Vector3 localPosition, float duration) =>
        To(() => t.LocalPosition, v => t.LocalPosition = v, localPosition, duration).On(t);

    public static Tween MoveBy(Transform t, Vector3 change, float duration) => By(v => t.LocalPosition += v, change, duration).On(t);

    public static Tween Scale(Transform t, Vector3 localScale, float duration) =>
        To(() => t.LocalScale, v => t.LocalScale = v, localScale, duration).On(t);

    public static Tween ScaleBy(Transform t, Vector3 change, float duration) => By(v => t.LocalScale += v, change, duration).On(t);

    /// <summary>Turns by an angle in degrees; more than 360 makes several turns.</summary>
    public static Tween Spin(Transform t, Vector3 degrees, float duration)
    {
        var start = Quaternion.Identity;
        return Start(new Tween(duration)
        {
            begin = () => start = t.LocalRotation,
            apply = x => t.LocalRotation = Space.Multiply(start, Space.FromEuler(degrees * x)),
        }).On(t);
    }

    /// <summary>Shakes a transform and returns it to its position. The movement depends on the time alone.</summary>
    public static Tween Shake(Transform t, float duration, float strength, int vibrato = 10)
    {
        var rest = Vector3.Zero;
        var swings = Math.Max(1f, vibrato * duration);
        return Start(new Tween(duration)
        {
            ease = Ease.Linear,
            begin = () => rest = t.LocalPosition,
            apply = x =>
            {
                var angle = MathF.Floor(x * swings) * 2.4f;
                var reach = strength * (1f - x) * MathF.Sin(x * swings % 1f * MathF.PI);
                t.LocalPosition = x >= 1f ? rest : rest + new Vector3(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach, 0f);
            },
        }).On(t);
    }

    /// <summary>Kills the tween when the owner is destroyed.</summary>
    public Tween On(EngineObject owner)
    {
        target = owner;
        return this;
    }

    public Tween With(Ease newEase)
    {
        ease = newEase;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Repeats the tween; -1 repeats it for ever. With backAndForth, every second run goes backwards.</summary>
    public Tween Loop(int times, bool backAndForth = false)
    {
        (loops, yoyo) = (times, backAndForth);
        return this;
    }

    public Tween OnComplete(Action action)
    {
        onComplete += action;
        return this;
    }

    /// <summary>Called exactly once: at the natural end or at an early kill.</summary>
    public Tween OnKill(Action action)
    {
        onKill += action;
        return this;
    }

    /// <summary>Stops where it is, without the completion callback.</summary>
    public void Kill()
    {
        if (!IsAlive)
            return;
        IsAlive = false;
        KillItems();
        onKill?.Invoke();
    }

    /// <summary>Jumps to the end and runs the completion callback now.</summary>
    public void Complete()
    {
        if (!IsAlive)
            return;
        Seek(float.IsInfinity(Length) ? delay + duration : Length);
        Finish();
    }

    /// <summary>Returns to the start value and plays again from there.</summary>
    public void Rewind()
    {
        if (hasBegun && IsAlive)
            Seek(delay);
        time = 0f;
    }

    internal static void RunAll()
    {
        var count = all.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var tween = all[i];
            if (tween is { IsPlaying: true, isAdopted: false })
                tween.Advance();
            if (tween is { IsAlive: true, isAdopted: false })
                all[kept++] = tween;
        }
        all.RemoveRange(kept, count - kept);
    }

    internal static void Reset() => all.Clear();

    protected static T Start<T>(T tween) where T : Tween
    {
        all.Add(tween);
        return tween;
    }

    /// <summary>Hands the tween over to a sequence, which moves it from now on.</summary>
    internal void Adopt() => isAdopted = true;

    internal virtual void Seek(float seconds)
    {
        if (seconds < delay)
            return;
        if (!hasBegun)
        {
            hasBegun = true;
            begin?.Invoke();
        }
        if (duration == 0f)
        {
            apply?.Invoke(1f);
            return;
        }
        var rounds = (seconds - delay) / duration;
        var round = (int)rounds;
        var part = rounds - round;
        if (loops >= 0 && round >= loops)
            (round, part) = (loops - 1, 1f);
        apply?.Invoke(Curve(ease, yoyo && round % 2 == 1 ? 1f - part : part));
    }

    internal void Finish()
    {
        // A callback of the last step may have killed the tween.
        if (!IsAlive)
            return;
        IsComplete = true;
        IsAlive = false;
        try
        {
            onComplete?.Invoke();
        }
        finally
        {
            onKill?.Invoke();
        }
    }

    internal bool HasLostTarget => target is { IsDestroyed: true };

    private protected virtual void KillItems() { }

    static Tween Value<T>(Func<T> get, T end, float duration, Action<T, T, float> set) where T : struct
    {
        var start = default(T);
        return Start(new Tween(duration) { begin = () => start = get(), apply = t => set(start, end, t) });
    }

    void Advance()
    {
        try
        {
            Step();
        }
        catch (Exception e)
        {
            Log.Error($"A tween broke off: {e.Message}", e);
        }
    }

    void Step()
    {
        if (HasLostTarget)
        {
            Kill();
            return;
        }
        time += Clock.Delta;
        try
        {
            Seek(MathF.Min(time, Length));
        }
        catch
        {
            Kill();
            throw;
        }
        if (time >= Length - 0.00001f)
            Finish();
    }

    private protected static float Curve(Ease ease, float t)
    {
        const float overshoot = 1.70158f;
        switch (ease)
        {
            case Ease.Linear: return t;
            case Ease.InQuad: return t * t;
            case Ease.OutQuad: return t * (2f - t);
            case Ease.InOutQuad: return t < 0.5f ? 2f * t * t : 1f - 2f * (1f - t) * (1f - t);
            case Ease.InSine: return 1f - MathF.Cos(t * MathF.PI / 2f);
            case Ease.OutSine: return MathF.Sin(t * MathF.PI / 2f);
            case Ease.InOutSine: return 0.5f - 0.5f * MathF.Cos(t * MathF.PI);
            case Ease.InCubic: return t * t * t;
            case Ease.OutCubic: return 1f - (1f - t) * (1f - t) * (1f - t);
            case Ease.InBack: return t * t * ((overshoot + 1f) * t - overshoot);
            case Ease.OutBack:
                t -= 1f;
                return t * t * ((overshoot + 1f) * t + overshoot) + 1f;
            case Ease.OutElastic:
                return t <= 0f ? 0f : t >= 1f ? 1f : MathF.Pow(2f, -10f * t) * MathF.Sin((t * 10f - 0.75f) * MathF.Tau / 3f) + 1f;
            case Ease.OutBounce: return Bounce(t);
            default: return t;
        }
    }

    static float Bounce(float t)
    {
        const float n = 7.5625f, d = 2.75f;
        if (t < 1f / d)
            return n * t * t;
        if (t < 2f / d)
            return n * (t -= 1.5f / d) * t + 0.75f;
        if (t < 2.5f / d)
            return n * (t -= 2.25f / d) * t + 0.9375f;
        return n * (t -= 2.625f / d) * t + 0.984375f;
    }
}

/// <summary>Tweens and calls on one time line; may hold other sequences, and may have an ease as a whole.</summary>
public sealed class Sequence : Tween
{
    readonly List<(float At, Tween Item)> items = [];
    float lastStart;
    float length;

    Sequence() : base(0f) => ease = Ease.Linear;

    internal override float Length => length;

    public static Sequence New() => Start(new Sequence());

    /// <summary>Adds a tween that begins when all items so far have ended.</summary>
    public Sequence Append(Tween tween) => Insert(length, tween);

    /// <summary>Adds a tween that begins together with the item added last.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    public Sequence Pause(float seconds)
    {
        length += seconds;
        return this;
    }

    public Sequence AppendCall(Action call) => InsertCall(length, call);

    public Sequence InsertCall(float at, Action call) => Insert(at, Call(0f, call));

    public Sequence Insert(float at, Tween tween)
    {
        tween.Adopt();
        // Sorted by time, so that a long step runs the items in the right order.
        var place = items.FindIndex(item => item.At > at);
        items.Insert(place < 0 ? items.Count : place, (at, tween));
        lastStart = at;
        length = MathF.Max(length, at + tween.Length);
        return this;
    }

    internal override void Seek(float seconds)
    {
        if (ease != Ease.Linear && length > 0f)
            seconds = Curve(ease, seconds / length) * length;
        foreach (var (at, item) in items)
        {
            // A callback may have killed the whole sequence, and with it the remaining items.
            if (!item.IsAlive || seconds < at)
                continue;
            if (item.HasLostTarget)
            {
                item.Kill();
                continue;
            }
            item.Seek(MathF.Min(seconds - at, item.Length));
            if (seconds - at >= item.Length - 0.00001f)
                item.Finish();
        }
    }

    private protected override void KillItems()
    {
        foreach (var (_, item) in items)
            item.Kill();
    }
}
