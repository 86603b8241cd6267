namespace Quillmark.Soak;

/// <summary>
/// Has two random teams of nine heroes of the same level fight in the arena, with the shipped rows, and counts how often each hero's side
/// wins. In half of the battles the heroes are awakened.
/// </summary>
static class LineUps
{
    const int Side = 9;

    /// <summary>The percentage of his battles that each hero should win.</summary>
    const int Least = 35, Most = 65;

    public static async Task<int> Show(int count)
    {
        var names = new Dictionary<string, string>();
        var (wins, fights) = (new Dictionary<string, double>(), new Dictionary<string, int>());
        var (undecided, seconds) = (0, 0.0);
        var errors = await Workers.Run(Workers.Count, i => ["work", "lineups", $"{i}", $"{count}", $"{Workers.Count}"], line =>
        {
            if (line.Split('\t') is [var id, var name])
                names[id] = name;
            else if (line.Split(' ') is [var winner, var lasted, .. { Length: Side * 2 } heroes])
            {
                undecided += winner == "0" ? 1 : 0;
                seconds += Workers.Number(lasted);
                for (var i = 0; i < heroes.Length; i++)
                {
                    fights[heroes[i]] = fights.GetValueOrDefault(heroes[i]) + 1;
                    wins[heroes[i]] = wins.GetValueOrDefault(heroes[i]) + (winner == "0" ? .5 : winner == (i < Side ? "1" : "2") ? 1 : 0);
                }
            }
            else
                return false;
            return true;
        });
        double Share(string hero) => 100 * wins[hero] / fights[hero];
        bool IsOutside(string hero) => Share(hero) is < Least or > Most;
        foreach (var hero in fights.Keys.OrderByDescending(Share))
            Console.WriteLine($"{hero} {names.GetValueOrDefault(hero),-20}{Share(hero),4:0} % of {fights[hero]}{(IsOutside(hero) ? "  !" : "")}");
        var outside = fights.Keys.Count(IsOutside);
        var answer = Workers.Conclude(errors, outside == 0);
        Console.WriteLine($"{fights.Count} heroes, {outside} outside of {Least} to {Most} %; "
            + $"{undecided} of {count} battles undecided, {seconds / count:0} s each");
        return answer;
    }

    /// <summary>A worker's share. Reports for each battle who won, if anybody did in time, and who fought on either side.</summary>
    public static void Play(int from, int to, int step, Action<string> tell)
    {
        var rows = new ShippedRows();
        var all = rows.Heroes.ToArray();
        if (from == 0)
            foreach (var id in all)
                tell($"{id}\t{rows.Hero(id, ShippedRows.HeroLevels[0]).name}");
        for (var number = from; number < to; number += step)
        {
            var dice = new BattleRandom(number);
            var level = ShippedRows.HeroLevels[1 + number % 2];
            var drawn = all.OrderBy(_ => dice.NextReal()).Take(Side * 2).Select(id => rows.Hero(id, level)).ToArray();
            UnitData[][] teams = [InRanks(drawn[..Side]), InRanks(drawn[Side..])];
            foreach (var hero in drawn)
                hero.hp *= rows.MatchLife;
            var lab = new BattleLab(new LabBattle(BattleMode.Hero, number));
            rows.Rule();
            GameData.heroDatas = [.. teams[0], .. teams[1]];
            var isDecided = lab.Run(everyFrame: static _ => GameData.battleSpeed = 25) && lab.Battle.battleRestTime > 0f;
            var winner = !isDecided ? 0 : lab.Hud.Won ? 1 : 2;
            tell($"{winner} {lab.Battle.BattleTime:0} {string.Join(' ', teams.SelectMany(static team => team).Select(static hero => hero.id))}");
        }
    }

    /// <summary>Places the team as players do, with short-range heroes in front.</summary>
    static UnitData[] InRanks(UnitData[] team) => [.. team.OrderBy(static hero => hero.attackRange)];
}
