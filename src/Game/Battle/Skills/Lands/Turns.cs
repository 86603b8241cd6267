namespace Quillmark;

/// <summary>
/// A duel goes in turns. While the rival's gun rages it shakes his plane so hard that he can hardly steer: who flies aside is out of its way. Then he has
/// shot himself empty, and every blow does more until he has loaded again.
/// </summary>
public sealed class UnitSkill4060 : Land
{
    /// <summary>The row's numbers: seconds that he is empty, how much more he suffers then, and the share of his pace that is left him while his gun rages.</summary>
    const int Empty = 0, More = 1, Pace = 2;

    Countdown empty;
    float pace;
    bool hasRaged;

    /// <summary>Nobody has come to be greeted.</summary>
    public override double Salute => 0;

    public override string? News => hasRaged ? "rivalRages" : empty.IsRunning ? "rivalEmpty" : null;

    protected override void Begin()
    {
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is not { } rival)
            return;
        pace = rival.moveSpd;
        On(Ev.TimeUpdate, () => Watch(rival));
        On(rival.wall.events, Ev.SufferDamagePct, (_, _) => empty.IsRunning ? -Pct(More) : 0);
    }

    void Watch(Protagonist rival)
    {
        if (empty.Ends())
            rival.aa.cantShoot = false;
        if (rival.inBurstMode == hasRaged)
            return;
        hasRaged = rival.inBurstMode;
        rival.moveSpd = hasRaged ? pace * (float)Pct(Pace) : pace;
        if (hasRaged)
            return;
        empty.Set(Sec(Empty));
        rival.aa.cantShoot = true;
        Plainly(Show("Beast_Open", rival.theUnit, seconds: Sec(Empty))).SortingOrder = -1;
        Plainly(Show("Duel_Smoke", rival.theUnit, seconds: Sec(Empty)));
    }
}
