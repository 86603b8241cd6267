namespace Quillmark;

/// <summary>
/// Practice on dummies, one of which now and then wears a crown and suffers more. The player does the most damage by saving his cards for
/// that time and aiming at its bearer. Cards that help heroes or the wall bring the crown, for longer than usual.
/// </summary>
public sealed class UnitSkill4070 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds between two crowns, seconds for which one is worn, and percent by which its bearer suffers
    /// more.
    /// </summary>
    const int Pause = 0, Worn = 1, More = 2;

    Countdown next, worn;
    float whole;
    double all, crowned;

    public override bool IsRipe => Thing != null;
    public override float TimeLeft => IsRipe ? worn.Left / whole : 0f;
    protected override LandNews? Situation => IsRipe ? "crowned" : null;

    /// <summary>The percentage of all damage that was dealt to crowned units.</summary>
    public override int Deeds => (int)(100 * crowned / Math.Max(1, all));

    protected override void Begin()
    {
        const float first = 0.8f, longer = 1.5f;
        next.Set(first);
        On(Ev.TimeUpdate, Pass);
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (IsHelp(card) && Battle.started)
                Crown(Sec(Worn) * longer);
        });
        ForEverybody(unit =>
        {
            On(unit.events, Ev.SufferDamagePct, (_, _) => unit == Thing ? -Pct(More) : 0);
            On(unit.events, Ev.AfterSufferDamage, (_, _, amount) => Count(amount, unit == Thing));
        });
    }

    void Count(double amount, bool isCrowned)
    {
        all += amount;
        crowned += isCrowned ? amount : 0;
    }

    void Crown(float seconds)
    {
        worn.Set(whole = seconds);
        next.Set(0f);
    }

    void Pass()
    {
        if (!Battle.started)
            return;
        if (next.Ends())
            Crown(Sec(Worn));
        if (worn.Ends())
            next.Set(Sec(Pause));
        // If the bearer has fallen or was replaced, another unit gets the crown.
        if (!worn.IsRunning)
            Thing = null;
        else if (Thing is not { IsDead: false } bearer || !Battle.unitList.Contains(bearer))
            Thing = FindHeir();
    }

    /// <summary>Chooses the next bearer, not the enemy at which the gun fires by itself: the bonus has to be earned by aiming.</summary>
    BattleUnit? FindHeir() => Enemies.Except(Enemies.Nearest(Gun)).Random() ?? Enemies.First();
}
