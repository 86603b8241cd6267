namespace Quillmark.Soak;

/// <summary>
/// Two random teams of nine at the same level, in the arena, with the shipped rows: how often each hero's side wins. Half of the battles are
/// fought by the awakened.
/// </summary>
static class LineUps
{
    public const int Side = 9;

    /// <summary>A line for each battle: who wins, and who fought on either side. Nobody wins when time runs out.</summary>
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
            tell($"{(!isDecided ? 0 : lab.Hud.Won ? 1 : 2)} {lab.Battle.BattleTime:0} {string.Join(' ', teams.SelectMany(static team => team).Select(static hero => hero.id))}");
        }
    }

    /// <summary>As players place them: who fights at close quarters stands in front.</summary>
    static UnitData[] InRanks(UnitData[] team) => [.. team.OrderBy(static hero => hero.attackRange)];
}
