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
    public const string Head = $"won  boss  end stars  {Dealt.Head}  in field  wall: waves  boss  at 30 s: way  wall";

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
            var (dealt, steps, standing, bossAt) = (new Dealt(), 0, 0, 0f);
            var wall = new[] { 1.0, 1.0 };
            var (way, left) = (0.0, 0.0);
            var (isWon, seconds, stars) = Bot.Watch(game, "Battles.Start(1)", tapEvery, aims, battle =>
            {
                if (!battle.started || battle.ended)
                    return;
                dealt.Hear(battle);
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
            tell(FormattableString.Invariant($"{who} {stage} {(isWon ? 100 : 0)} {bossAt:0.0} {seconds:0.0} {stars} {dealt} {(double)standing / steps:0.00} {wall[0] * 100:0} {wall[1] * 100:0} {way * 100:0} {left * 100:0}"));
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
