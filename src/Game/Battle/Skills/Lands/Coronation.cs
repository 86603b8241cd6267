namespace Quillmark;

/// <summary>
/// Before nothing but dummies strength isn't all: now and then one of them puts on a crown, and for as long as he wears it he suffers more.
/// Whoever keeps his cards for that, and aims at him, does the most damage. A card that would help heroes or a wall brings the crown, and
/// for longer.
/// </summary>
public sealed class UnitSkill4070 : Land
{
    /// <summary>
    /// The row's numbers: seconds between two crowns, that one is worn, and how much more its bearer suffers, in percent.
    /// </summary>
    const int Pause = 0, Worn = 1, More = 2;

    Countdown next, worn;
    float whole;
    double all, crowned;

    public override bool IsRipe => Thing != null;
    public override float TimeLeft => IsRipe ? worn.Left / whole : 0f;
    protected override LandNews? Situation => IsRipe ? "crowned" : null;

    /// <summary>The share of all damage, in percent, that crowned heads took.</summary>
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
        // Where others take the dummies' place, one of them takes the crown, too.
        if (!worn.IsRunning)
            Thing = null;
        else if (Thing is not { IsDead: false } bearer || !Battle.unitList.Contains(bearer))
            Thing = FindHeir();
    }

    /// <summary>Not the one whom a gun finds by itself: who does nothing shall not have it by luck.</summary>
    BattleUnit? FindHeir() => Enemies.Except(Enemies.Nearest(Gun)).Random() ?? Enemies.First();
}
