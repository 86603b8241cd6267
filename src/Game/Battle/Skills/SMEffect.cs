namespace Quillmark;

/// <summary>
/// Something that runs in the battle for a while. One that is over at once overrides <see cref="StartUp"/>; the others are a timeline,
/// written as an iterator: it yields the update at which it goes on, and its end is the effect's end.
/// </summary>
public abstract class SMEffect : Ability
{
    protected const int NotYet = int.MaxValue;

    Steps? steps;
    int wake = NotYet;
    bool isStepping;

    /// <summary>Over: the battle lets it go with its next pass.</summary>
    public bool removeTrigger;

    /// <summary>It isn't just standing by: the battle has taken it up.</summary>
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

    /// <summary>Once a tick.</summary>
    public virtual void update()
    {
        if (!IsScripted("update") && ++age >= wake)
            Step();
    }

    /// <summary>Ends it, wherever it is: the timeline's finally blocks run.</summary>
    public override void RemoveSelf()
    {
        if (IsScripted("RemoveSelf"))
            return;
        removeTrigger = true;
        base.RemoveSelf();
        if (!isStepping)
            steps?.Dispose();
    }

    /// <summary>The timeline has run out.</summary>
    protected virtual void Finish() => RemoveSelf();

    // Moments of a timeline, in seconds. All countdowns go in steps of single precision, and only here.

    /// <summary>On which update a countdown from so many seconds is over.</summary>
    public static int Ticks(float seconds)
    {
        var ticks = 0;
        for (; seconds > 0f; ticks++)
            seconds -= BattleConst.deltaTime2;
        return ticks;
    }

    /// <summary>Since the start.</summary>
    protected static int At(float seconds) => Ticks(seconds);

    /// <summary>From the next update on.</summary>
    protected int After(float seconds) => age + Ticks(seconds);

    /// <summary>A countdown that begins in this very update.</summary>
    protected int Then(float seconds) => age + Ticks(seconds) - 1;

    protected int NextTick => age + 1;

    // For timelines that count their ticks from 1.

    protected static bool EndsSecond(int tick) => tick % Ticks(1f) == 0;

    /// <summary>Often enough for whoever looks who stands in an area, or pulls at them.</summary>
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
        // Thrown off by his own blow, he has still finished the step: what that has hooked on goes, too.
        base.RemoveSelf();
    }
}
