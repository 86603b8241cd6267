namespace Quillmark;

/// <summary>
/// A duel goes in turns. While the rival's gun rages it shakes his plane so hard that he can't steer, and each shot is a heavy one: who
/// flies aside is out of its way. Then he has shot himself empty, and until he has loaded again whoever faces him does far more.
/// </summary>
public sealed class UnitSkill4060 : Land
{
    /// <summary>
    /// The row's numbers: seconds that he is empty, how much more he suffers then, and how much harder he hits while his gun rages.
    /// </summary>
    const int Empty = 0, More = 1, Rage = 2;

    /// <summary>So far beside him somebody still faces him.</summary>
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
