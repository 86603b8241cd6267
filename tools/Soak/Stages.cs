namespace Quillmark.Soak;

/// <summary>
/// Measures how evenly the campaign gets harder, and how strong each stage's enemies should be for a calm player to win as many battles as
/// intended. Each player fights each stage once. The result is "even" in Data/Stages.
/// </summary>
static class Stages
{
    const int Land = 10;

    /// <summary>
    /// The standard deviation, as a logarithm, of the strength at which the same battle is just won on different days. If a stage's enemies
    /// are three percent stronger, seven in a hundred fewer battles are won.
    /// </summary>
    const double Luck = 0.12;

    /// <summary>
    /// By how many of these deviations a stage should be easier than a draw: nearly all battles are won in the first stages, while the
    /// player learns, and nearly four of five later.
    /// </summary>
    const double First = 2.3, Later = 0.8;
    const int Learning = 12;

    /// <summary>The intended result counts as much as this many battles.</summary>
    const double Expected = 4;

    /// <summary>By how many points of a hundred a stage may differ from its neighbours, two on each side.</summary>
    const double Beside = 15;
    const int Near = 2;

    public static async Task<int> Show(string stages, int players)
    {
        var (fights, errors) = await Campaign.Fights(Enumerable.Range(1, players)
            .Select(player => (string[])[$"{player}", "calm", "once", stages]));
        var shares = fights.GroupBy(static one => one.Stage).OrderBy(static one => one.Key)
            .Select(static one => (Stage: one.Key, Won: one.Average(static fight => fight.IsWon ? 1.0 : 0), Count: one.Count())).ToArray();
        if (shares.Length == 0)
            return Workers.Conclude(errors, false);

        foreach (var land in shares.GroupBy(static one => (one.Stage - 1) / Land))
            Console.WriteLine($"{land.Key + 1,2}: {land.Average(static one => one.Won) * 100,3:0} %  "
                + string.Concat(land.Select(static one => $"{one.Won * 100,4:0}")) + "   so many percent of its row:"
                + string.Concat(land.Select(static one =>
                    $"{Math.Exp(Luck * (StepsFor(one.Won, one.Count, one.Stage) - Aim(one.Stage))) * 100,4:0}")));
        TellSpread(shares, errors);
        return Workers.Conclude(errors);
    }

    static double Aim(int stage) => stage <= Learning ? First : Later;

    /// <summary>Returns how many standard deviations of luck belong to a share of victories.</summary>
    static double StepsFor(double won, int count, int stage)
    {
        var share = (won * count + Below(Aim(stage)) * Expected) / (count + Expected);
        var (low, high) = (-4.0, 4.0);
        while (high - low > 0.001)
            (low, high) = Below((low + high) / 2) < share ? ((low + high) / 2, high) : (low, (low + high) / 2);
        return low;
    }

    /// <summary>Approximates the normal distribution.</summary>
    static double Below(double steps) => 1 / (1 + Math.Exp(-1.5976 * steps - 0.07057 * steps * steps * steps));

    /// <summary>
    /// Reports how much the stages differ. With few battles any stage looks uneven, but what chance alone does is known: the rest is due to
    /// the stages. If that has a standard deviation of half the allowed difference, nineteen of twenty stages keep to the limit.
    /// </summary>
    static void TellSpread((int Stage, double Won, int Count)[] shares, List<string> errors)
    {
        var (seen, chance, count) = (0.0, 0.0, 0);
        foreach (var one in shares)
        {
            var near = shares.Where(other => other.Stage != one.Stage && Math.Abs(other.Stage - one.Stage) <= Near).ToArray();
            if (near.Length < Near)
                continue;
            var usual = near.Average(static other => other.Won);
            var off = one.Won - usual;
            var luck = usual * (1 - usual) * (1.0 / one.Count + 1.0 / near.Sum(static other => other.Count));
            (seen, chance, count) = (seen + off * off, chance + luck, count + 1);
            // Among two hundred stages, chance alone makes one differ that much.
            if (Math.Abs(off) * 100 > Beside + 200 * Math.Sqrt(luck))
                errors.Add($"Stage {one.Stage}: {one.Won * 100:0} % won, {usual * 100:0} % around it");
        }
        if (count == 0)
            return;
        var own = Math.Sqrt(Math.Max(0, seen - chance) / count) * 100;
        Console.WriteLine($"A stage lies {Math.Sqrt(seen / count) * 100:0.0} points beside its neighbours; {Math.Sqrt(chance / count) * 100:0.0} are chance, {own:0.0} its own");
        if (own > Beside / 2)
            errors.Add($"Its own shall be no more than {Beside / 2} points");
    }
}
