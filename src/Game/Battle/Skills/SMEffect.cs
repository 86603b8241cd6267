namespace Quillmark;

/// <summary>
/// An effect that runs in the battle for a while. One that is over at once overrides <see cref="StartUp"/>. The others override
/// <see cref="Act"/> with an iterator that yields the number of the update at which it continues; when it ends, so does the effect.
/// </summary>
public abstract class SMEffect : Ability
{
    protected const int NotYet = int.MaxValue;

    Steps? steps;
    int wake = NotYet;
    bool isStepping;

    /// <summary>Whether the effect has ended; the battle removes it with its next update.</summary>
    public bool removeTrigger;

    /// <summary>Whether the battle has started the effect.</summary>
    public bool HasStarted { get; internal set; }

    /// <summary>Updates since the start.</summary>
    protected int age;

    protected virtual Steps? Act() => null;

    public virtual void StartUp()
    {
        if (IsScripted("StartUp"))
            return;
        steps = Act();
        if (steps == null)
            return;
        wake = 0;
        Step();
    }

    /// <summary>Called once a tick.</summary>
    public virtual void update()
    {
        if (!IsScripted("update") && ++age >= wake)
            Step();
    }

    /// <summary>Ends the effect at any point; the iterator's finally blocks run.</summary>
    public override void RemoveSelf()
    {
        if (IsScripted("RemoveSelf"))
            return;
        removeTrigger = true;
        base.RemoveSelf();
        if (!isStepping)
            steps?.Dispose();
    }

    /// <summary>Called when the iterator has ended.</summary>
    protected virtual void Finish() => RemoveSelf();

    // Seconds as update numbers, for iterators. All countdowns are computed here, in single precision, so that they agree.

    /// <summary>Returns how many updates a countdown of so many seconds takes.</summary>
    public static int Ticks(float seconds)
    {
        var ticks = 0;
        for (; seconds > 0f; ticks++)
            seconds -= BattleConst.deltaTime2;
        return ticks;
    }

    /// <summary>Returns the update so many seconds after the start.</summary>
    protected static int At(float seconds) => Ticks(seconds);

    /// <summary>Returns the update at which a countdown ends that starts with the next update.</summary>
    protected int After(float seconds) => age + Ticks(seconds);

    /// <summary>Returns the update at which a countdown ends that starts with this update.</summary>
    protected int Then(float seconds) => age + Ticks(seconds) - 1;

    protected int NextTick => age + 1;

    // For iterators that count their ticks from 1.

    protected static bool EndsSecond(int tick) => tick % Ticks(1f) == 0;

    /// <summary>True on every third tick: often enough to find units in an area, or to pull them.</summary>
    protected static bool IsThird(int tick) => tick % 3 == 0;

    void Step()
    {
        isStepping = true;
        try
        {
            while (age >= wake && !removeTrigger)
                if (steps!.MoveNext())
                    wake = steps.Current;
                else
                {
                    wake = NotYet;
                    Finish();
                }
        }
        finally
        {
            isStepping = false;
        }
        if (!removeTrigger)
            return;
        steps?.Dispose();
        // The step itself has removed the effect: handlers that it has added since are removed here.
        base.RemoveSelf();
    }
}
