namespace Quillmark;

/// <summary>
/// A duel in turns. In burst mode the rival can't steer, but hits harder: the player should fly aside. After it the rival's gun is empty
/// for a while, and the player does far more damage when he faces the rival.
/// </summary>
public sealed class UnitSkill4060 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds for which the rival's gun is empty, how much more he suffers then, and how much harder he hits
    /// in burst mode.
    /// </summary>
    const int Empty = 0, More = 1, Rage = 2;

    /// <summary>The distance to the side within which the player still faces the rival.</summary>
    const float Before = 3.5f;

    Countdown empty;
    float pace;
    bool hasRaged;

    protected override LandNews? Situation => hasRaged ? "rivalRages" : empty.IsRunning ? "rivalEmpty" : null;

    protected override void Begin()
    {
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is not { } rival)
            return;
        pace = rival.moveSpd;
        On(Ev.TimeUpdate, () => Watch(rival));
        On(rival.wall.events, Ev.SufferDamagePct, (_, _) =>
            empty.IsRunning && MathF.Abs(Gun.Z - rival.theUnit.position.Z) < Before ? -Pct(More) : 0);
        On(rival.theUnit.events, Ev.CauseDamagePct, (_, _) => hasRaged ? Pct(Rage) : 0);
    }

    void Watch(Protagonist rival)
    {
        if (empty.Ends())
            rival.aa.cantShoot = false;
        if (rival.inBurstMode == hasRaged)
            return;
        hasRaged = rival.inBurstMode;
        rival.moveSpd = hasRaged ? 0f : pace;
        if (hasRaged)
            return;
        empty.Set(Sec(Empty));
        rival.aa.cantShoot = true;
        Plainly(Show("Beast_Open", rival.theUnit, seconds: Sec(Empty))).SortingOrder = -1;
        Plainly(Show("Duel_Smoke", rival.theUnit, seconds: Sec(Empty)));
    }
}
