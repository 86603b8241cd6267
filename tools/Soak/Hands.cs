namespace Quillmark.Soak;

/// <summary>
/// What a player's own hand does in a stage: when the boss comes, who deals the damage, how many heroes stand in the field, how much
/// is left of the wall at its worst, and how far all is after half a minute. Somebody who does nothing, who does only what the land asks for, who is
/// calm, who thinks, and who taps all over the field fight it alike.
/// </summary>
static class Hands
{
    public static readonly string[] Players = ["idle", "deed", "calm", "thoughtful", "spraying"];

    /// <summary>In this order, the numbers of a battle.</summary>
    public const string Head = "won  boss  end stars  gun cards land fairies heroes  in field  wall: waves  boss  at 30 s: way  wall";

    /// <summary>Who leaves a land alone for so long shall see what it costs.</summary>
    const float Half = 30f;

    public static void Play(int player, int first, int last, string who, Action<string> tell)
    {
        var (tapEvery, _, aims, _) = Campaign.Players[who];
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        for (var stage = first; stage <= last; stage++)
        {
            Bot.Advance(game, stage);
            BattleManager.TimeSeed = () => player * 7919 + stage;
            var (isHeard, steps, standing, bossAt) = (false, 0, 0, 0f);
            var wall = new[] { 1.0, 1.0 };
            var (way, left) = (0.0, 0.0);
            double gun = 0, cards = 0, land = 0, fairies = 0, heroes = 0;
            var (isWon, seconds, stars) = Bot.Watch(game, "Battles.Start(1)", tapEvery, aims, battle =>
            {
                if (!battle.started || battle.ended)
                    return;
                if (!isHeard)
                {
                    isHeard = true;
                    var commander = battle.protagonist!;
                    commander.theUnit.events.On(Ev.AfterCauseDamage, (hit, _, dealt) =>
                    {
                        if (hit.smallSID is > 0 and < 10000)
                            cards += dealt;
                        else
                            gun += dealt;
                    });
                    // What the land's own way of fighting does is the wall's.
                    battle.wall!.events.On(Ev.AfterCauseDamage, (_, _, dealt) => land += dealt);
                    foreach (var fairy in new[] { commander.fairyLeft, commander.fairyRight, commander.fairyLeft2, commander.fairyRight2 })
                        fairy?.theUnit.events.On(Ev.AfterCauseDamage, (_, _, dealt) => fairies += dealt);
                    foreach (var hero in battle.heros)
                        hero?.events.On(Ev.AfterCauseDamage, (_, _, dealt) => heroes += dealt);
                }
                ref var worst = ref wall[battle.boss == null ? 0 : 1];
                worst = Math.Min(worst, battle.wall!.HPPct);
                if (battle.BattleTime < Half)
                    (way, left) = (battle.boss != null ? 1 : battle.Progress / battle.progressNeed, battle.wall.HPPct);
                if (battle.boss != null)
                {
                    bossAt = bossAt == 0 ? battle.BattleTime : bossAt;
                    return;
                }
                steps++;
                standing += battle.heros.Count(static hero => hero is { IsDead: false, onWall: false });
            });
            var all = (gun + cards + land + fairies + heroes) / 100;
            tell(FormattableString.Invariant($"{who} {stage} {(isWon ? 100 : 0)} {bossAt:0.0} {seconds:0.0} {stars} {gun / all:0} {cards / all:0} {land / all:0} {fairies / all:0} {heroes / all:0} {(double)standing / steps:0.00} {wall[0] * 100:0} {wall[1] * 100:0} {way * 100:0} {left * 100:0}"));
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
