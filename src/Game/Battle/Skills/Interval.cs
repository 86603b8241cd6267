namespace Quillmark;

/// <summary>
/// A clock that counts up and strikes every so many battle seconds, for passives that hear <see cref="Ev.TimeUpdate"/>. Most begin anew at 0; those that
/// carry the rest never drift.
/// </summary>
public struct Interval(float seconds, bool carry = false)
{
    float elapsed;

    public bool Strikes()
    {
        elapsed += BattleConst.deltaTime2;
        if (elapsed < seconds)
            return false;
        elapsed = carry ? elapsed - seconds : 0f;
        return true;
    }
}
