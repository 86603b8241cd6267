namespace Quillmark;

// Timers for passive skills, advanced once a tick. They count in 32 bits, so that they end in the same tick on every machine.

/// <summary>Ends once after so many seconds, and rests until it is set again.</summary>
public struct Countdown
{
    float left;

    public readonly bool IsRunning => left > 0f;
    public readonly float Left => MathF.Max(0f, left);

    /// <summary>Whether it ends within so many seconds.</summary>
    public readonly bool IsNearly(float seconds) => left > 0f && left < seconds;

    public void Set(float seconds) => left = seconds;

    /// <summary>Shortens the countdown. Returns true if it has ended by that.</summary>
    public bool Hasten(float seconds) => (left -= seconds) <= 0f;

    /// <summary>Advances by one tick. Returns true if the countdown ends now.</summary>
    public bool Ends() => Ends(ref left, BattleConst.deltaTime2);

    /// <summary>Advances a countdown in a plain field by one step. Returns true if it ends now.</summary>
    public static bool Ends(ref float left, float step)
    {
        if (left <= 0f)
            return false;
        left -= step;
        return left <= 0f;
    }
}

/// <summary>Fires every so many seconds. With carry the excess counts toward the next interval, so that it doesn't drift.</summary>
public struct Interval(float seconds, bool carry = false)
{
    float passed;

    /// <summary>The share of the current interval that is over.</summary>
    public readonly float Share => passed / seconds;

    /// <summary>Makes it fire with the next tick.</summary>
    public void Fill() => passed = seconds;

    /// <summary>Advances by one tick. Returns true if it fires now.</summary>
    public bool Strikes()
    {
        passed += BattleConst.deltaTime2;
        if (passed < seconds)
            return false;
        passed = carry ? passed - seconds : 0f;
        return true;
    }
}
