namespace Quillmark;

// Time for skills that work by themselves, one step per tick. The steps have 32 bits, so that every machine fires on the same one.

/// <summary>Fires once after so many seconds; at rest until it is set again.</summary>
public struct Countdown
{
    float left;

    public readonly bool IsRunning => left > 0f;
    public readonly float Left => MathF.Max(0f, left);

    /// <summary>It ends within so many seconds.</summary>
    public readonly bool IsNearly(float seconds) => left > 0f && left < seconds;

    public void Set(float seconds) => left = seconds;

    /// <summary>Nearer to its end. True when it has reached it.</summary>
    public bool Hasten(float seconds) => (left -= seconds) <= 0f;

    /// <summary>One step. True when it ends now.</summary>
    public bool Ends() => Ends(ref left, BattleConst.deltaTime2);

    /// <summary>The same for seconds that others read as a plain number.</summary>
    public static bool Ends(ref float left, float step)
    {
        if (left <= 0f)
            return false;
        left -= step;
        return left <= 0f;
    }
}

/// <summary>Strikes every so many seconds. Most begin anew at 0; those that carry the rest never drift.</summary>
public struct Interval(float seconds, bool carry = false)
{
    float passed;

    /// <summary>How much of the time until it strikes is over.</summary>
    public readonly float Share => passed / seconds;

    /// <summary>It strikes with the next step.</summary>
    public void Fill() => passed = seconds;

    /// <summary>One step. True when it strikes.</summary>
    public bool Strikes()
    {
        passed += BattleConst.deltaTime2;
        if (passed < seconds)
            return false;
        passed = carry ? passed - seconds : 0f;
        return true;
    }
}
