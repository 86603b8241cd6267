namespace Quillmark.Soak;

/// <summary>How the damage of the player's side in a battle was shared.</summary>
sealed class Dealt
{
    readonly double[] parts = new double[5];
    Protagonist? commander;
    int hits;
    bool isHeard;

    /// <summary>The names of the shares, in their order.</summary>
    public const string Head = "gun cards land fairies heroes";

    /// <summary>The gun's damage in hit points.</summary>
    public double Gun => parts[0];

    /// <summary>The average damage of a card in hits of the gun. Cards that only helped are counted, too.</summary>
    public double CardInHits => commander == null || hits == 0 ? 0
        : parts[1] / Math.Max(1, commander.magicCards.Sum(static card => card?.useRecord.Count ?? 0)) / (parts[0] / hits);

    public IEnumerable<double> Shares => parts.Select(part => part / Math.Max(1, parts.Sum()) * 100);

    /// <summary>Listens to the damage from the first step after the battle's start.</summary>
    public void Hear(BattleManager battle)
    {
        if (isHeard || !battle.started)
            return;
        isHeard = true;
        commander = battle.protagonist;
        commander?.theUnit.events.On(Ev.AfterCauseDamage, (hit, _, dealt) =>
        {
            var isCard = hit.smallSID is > 0 and < 10000;
            parts[isCard ? 1 : 0] += dealt;
            hits += isCard ? 0 : 1;
        });
        // A land deals its damage in the wall's name.
        Count(battle.wall, 2);
        foreach (var fairy in new[] { commander?.fairyLeft, commander?.fairyRight, commander?.fairyLeft2, commander?.fairyRight2 })
            Count(fairy?.theUnit, 3);
        foreach (var hero in battle.heros)
            Count(hero is { isMyCamp: true } ? hero : null, 4);
    }

    void Count(BattleUnit? unit, int part) => unit?.events.On(Ev.AfterCauseDamage, (_, _, dealt) => parts[part] += dealt);

    /// <summary>Returns the mean of the shares of many battles.</summary>
    public static string Mean(IEnumerable<string> battles)
    {
        var shares = battles.Select(static one => one.Split(' ').Select(int.Parse).ToArray()).ToArray();
        return string.Join(' ', shares[0].Select((_, part) => $"{shares.Average(one => one[part]),4:0}"));
    }

    public override string ToString() => string.Join(' ', Shares.Select(static share => $"{share:0}"));
}
