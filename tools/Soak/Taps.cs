namespace Quillmark.Soak;

/// <summary>
/// Measures what a tap is worth: the damage of the player's side in the first seconds of a battle, without cards or cannon, compared with a
/// player who never touches the screen. Playing should pay, and faster taps should do more.
/// </summary>
static class Taps
{
    const float Seconds = 15f;

    /// <summary>Steps between two taps; a second has 50.</summary>
    static readonly (string Name, int Every)[] paces = [("none", 0), ("calm", 40), ("brisk", 17), ("fast", 6)];

    static readonly string[] modes = ["normal", "damageLadder", "worldPVE", "guardWall", "guild"];

    /// <summary>The stages that the players have reached.</summary>
    static readonly int[] stages = [3, 19, 60, 150];

    /// <summary>The number of workers that share the days of a stage.</summary>
    const int Parts = 2;

    public static async Task<int> Show(int tries, string[] names)
    {
        var rows = new List<(string Mode, int Stage, string Pace, double Damage, double Gun)>();
        var errors = await Workers.Run(Parts * stages.Length, i => ["work", "taps", $"{i}", $"{tries}", .. names], line =>
        {
            if (line.Split(' ') is not [var mode, var stage, var pace, var damage, var gun])
                return false;
            rows.Add((mode, int.Parse(stage), pace, Workers.Number(damage), Workers.Number(gun)));
            return true;
        });
        var head = $"{"none",9}" + string.Concat(paces[1..].Select(static pace => $"{pace.Name,6}"));
        Console.WriteLine($"{"",-18}{head}{head} by the gun alone");
        foreach (var battle in rows.GroupBy(static row => (row.Mode, row.Stage)).OrderBy(static one => one.Key))
        {
            string Shares(Func<(string Mode, int Stage, string Pace, double Damage, double Gun), double> part)
            {
                var none = battle.Where(static row => row.Pace == "none").Average(part);
                return $"{none,9:0}" + string.Concat(paces[1..].Select(pace =>
                    $"{battle.Where(row => row.Pace == pace.Name).Average(part) / Math.Max(1, none) * 100,6:0}"));
            }
            Console.WriteLine($"{battle.Key.Mode,-14}{battle.Key.Stage,4}{Shares(static row => row.Damage)}{Shares(static row => row.Gun)}");
        }
        return Workers.Conclude(errors, rows.Count > 0);
    }

    /// <summary>A worker's share of the battles: a player who has reached one of the stages, on some of the days.</summary>
    public static void Play(int worker, int tries, string[] names, Action<string> tell)
    {
        var stage = stages[worker % stages.Length];
        int[] days = [.. Enumerable.Range(1, tries).Where(day => day % Parts == worker / stages.Length)];
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Player");
        game.Load("Steps.lua");
        Bot.Advance(game, stage);
        for (var mode = 1; mode <= 18; mode++)
        {
            var name = (string)game.Script($"return Battles[{mode}].mode")!;
            if (!modes.Contains(name) || names.Length > 0 && !names.Contains(name)
                || Convert.ToInt32(game.Script($"return Battles[{mode}].opens")) >= stage)
                continue;
            if (mode > 1)
                game.Script("if not Steps.report then Steps.report = {} Steps.KeepNothing() end");
            var step = mode == 1 ? stage
                : Convert.ToInt32(game.Script($"return Battles[{mode}].steps and Battles[{mode}].stepAt({stage}) or 0"));
            foreach (var (day, (pace, every)) in from day in days from pace in paces select (day, pace))
            {
                Util.Dice = new Random(day);
                BattleManager.TimeSeed = _ => day;
                var (damage, dealt, gun) = (0.0, new Dealt(), 0.0);
                Bot.Watch(game, $"Steps.Go({mode}, {step}, {day}) Battles.Start({mode})", battle => Finger(battle, every), battle =>
                {
                    dealt.Hear(battle);
                    if (battle is { started: true, BattleTime: < Seconds })
                        (damage, gun) = (battle.GetTotalDamage(true), dealt.Gun);
                    // The rest isn't needed. A defeat gives nothing that would change the next try.
                    else if (battle is { started: true, ended: false, wall: { } wall })
                        wall.RemoveHP(1e12, wall);
                });
                tell(FormattableString.Invariant($"{name} {stage} {pace} {damage:0} {gun:0}"));
            }
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    /// <summary>Touches the screen at the nearest enemy, where he is drawn.</summary>
    static Func<int, BattleInput> Finger(BattleManager battle, int every) => step =>
    {
        if (every == 0 || step % every != 0 || !battle.started || battle.protagonist is not { } commander || Camera.Main is not { } camera
            || battle.GetTheNearestUnit(commander.theUnit.position, battle.enemyCamp, out _, true, false) is not { modelPoints: { } model })
            return default;
        var (foot, head) = (camera.WorldToScreen(model.Seen(SocketName.Root)), camera.WorldToScreen(model.OverHat));
        return BattleInput.Of(new TouchPoint(0, new Vector2(foot.X, (foot.Y + head.Y) / 2f), TouchPhase.Began), isFirstStep: true);
    };
}
