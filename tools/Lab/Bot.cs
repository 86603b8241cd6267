namespace Quillmark.Lab;

/// <summary>
/// Where a player shoots. Nearest: at the nearest enemy. Thoughtful: where the land asks for it, with his cards kept for a crowd. Deed: the
/// same, without cards and cannon. Anywhere: all over the field. Told: the same, until the land asks for something.
/// </summary>
public enum Aims { Nearest, Thoughtful, Deed, Anywhere, Told }

/// <summary>Plays the game in a player's place: fights, spends, and reaches any stage without fighting.</summary>
public static class Bot
{
    public static int Stage(GameRun game) =>
        Convert.ToInt32(game.Script("return (Player.stage.difficulty - 1) * 200 + Player.stage.small"));

    /// <summary>Wins all stages before this one without fighting. A curious player also tries every new card on the way.</summary>
    public static void Advance(GameRun game, int stage, bool buys = true, bool isCurious = false)
    {
        game.Load("Bot.lua");
        for (var next = Stage(game) + 1; next <= stage; next++)
        {
            Do(game, "Bot.Begin()");
            Do(game, "Bot.Win()");
            // The stage ends with a report of its own, after the chest's answer.
            Do(game, "");
            if (isCurious)
                Do(game, "Bot.Try()");
            if (buys)
                Do(game, "for _ = 1, 4 do Bot.Spend() end Bot.Build()");
        }
    }

    /// <summary>Raises what the player can pay, a level at a time, so that all things grow alike.</summary>
    public static void Spend(GameRun game)
    {
        for (var round = 0; round < 4; round++)
            Do(game, "Bot.Spend()");
        Do(game, "Bot.Build()");
    }

    /// <summary>Takes this many of the steps that a battle's card offers, one after the other.</summary>
    public static void TakeOffers(GameRun game, int steps)
    {
        for (var step = 0; step < steps; step++)
            Do(game, "Bot.Take()");
    }

    /// <summary>Puts everything else to use that the player has won.</summary>
    public static void Fit(GameRun game) => Do(game, "Bot.Fit()");

    /// <summary>Puts new cards into the hand, and those that suit this land.</summary>
    public static void Try(GameRun game) => Do(game, "Bot.Try()");

    /// <summary>Puts cards into the hand for the next battle.</summary>
    public static void Lend(GameRun game, IEnumerable<string> cards) => game.Script($"Bot.Lend {{ {string.Join(", ", cards)} }}");

    public static void GoHome(GameRun game)
    {
        game.Script("Game.EnterTown()");
        game.UntilScreen("MainPanel");
    }

    /// <summary>Runs a script, and waits until the server has answered all its requests.</summary>
    static void Do(GameRun game, string deed)
    {
        game.Script(deed + " Bot.Ask()");
        game.Until(() => game.Script("return IsAnswered") is true, "the server has answered");
    }

    /// <summary>Fights the next stage of the campaign, and returns to the town.</summary>
    public static (bool IsWon, double Seconds, int Stars) Fight(GameRun game, int tapEvery, Aims aims = Aims.Nearest,
        Action<BattleManager>? look = null)
    {
        var result = Watch(game, "Battles.Start(1)", tapEvery, aims, look);
        GoHome(game);
        return result;
    }

    /// <summary>Runs the battle that a script starts, and calls look at each step. With tapEvery 0 there is no input.</summary>
    public static (bool IsWon, double Seconds, int Stars) Watch(GameRun game, string start, int tapEvery, Aims aims = Aims.Nearest,
        Action<BattleManager>? look = null) =>
        Watch(game, start, battle => tapEvery == 0 ? static _ => default : Hand(battle, tapEvery, aims), look);

    public static (bool IsWon, double Seconds, int Stars) Watch(GameRun game, string start,
        Func<BattleManager, Func<int, BattleInput>> player,
        Action<BattleManager>? look = null)
    {
        var before = BattleManager.Instance;
        game.Script(start);
        game.Until(() => BattleManager.Instance.Exists() && BattleManager.Instance != before, "the battle is there");
        var (battle, screen, hud) = (BattleManager.Instance!, BattleUIManager.Instance, new SilentHud());
        BattleUIManager.Instance = hud;
        var hand = player(battle);
        BattleInput.Source = step =>
        {
            look?.Invoke(battle);
            return hand(step);
        };
        var (seconds, hasDrops) = (0f, !battle.Rules.IsCampaign);
        game.Until(() =>
        {
            // The battle waits for each answer of the server, so that its changes come at the same step every time.
            hasDrops |= battle.DropPool is { Count: > 0 };
            if (BattleTLCManager.Instance is { } halt)
                halt.interruption = battle.started && (!hasDrops || battle.gains.reportingGains != null);
            GameData.battleSpeed = battle.started ? 100 : 1;
            if (!battle.ended)
                seconds = battle.BattleTime;
            return hud.ResultScreen != null;
        }, "the battle ends");
        var result = (hud.Won, (double)seconds, hud.Won ? battle.starRemain : 0);
        BattleUIManager.Instance = screen;
        return result;
    }

    /// <summary>Taps a point as a player does: the event is raised, and the gun fires.</summary>
    public static void Tap(this Protagonist commander, Vector3 point)
    {
        commander.events.Raise(Ev.Tap, point);
        commander.Shoot(point);
    }

    /// <summary>
    /// Shoots at the nearest enemy, or flies to where he is before the gun; plays each card as soon as it can be paid, one at a time; keeps
    /// the cannon for the boss. A thoughtful player keeps his cards for a crowd, and shoots where the land asks for it.
    /// </summary>
    public static Func<int, BattleInput> Hand(BattleManager battle, int tapEvery, Aims aims = Aims.Nearest) => step =>
    {
        var phase = step % tapEvery;
        var flies = battle.Rules.Control == CommanderControl.Walk;
        var breath = battle.boss?.conjureSkillEffect as SkillEffect9406;
        var breathes = breath is { conjured: false, IsRipe: true };
        if (phase > 3 && !flies && !breathes || battle.protagonist is not { } commander)
            return default;
        var enemy = battle.GetTheNearestUnit(commander.theUnit.position, battle.enemyCamp, out _, false, false);
        var thinks = aims == Aims.Thoughtful;
        var asked = thinks || aims is Aims.Deed or Aims.Told ? battle.Land?.Aim : null;
        var target = asked ?? enemy?.position ?? battle.Land?.Aim ?? Vector3.Zero;
        // Against a boss whom a card can choke, some mana is saved for it.
        var spares = (battle.boss?.IsSkillExist(9406) == true || battle.boss?.IsSkillExist(9407) == true) && !breathes
            && (commander.mana < Spare || breath is { conjured: false });
        if ((phase == 0 || breathes && phase % 10 == 0) && enemy != null && aims != Aims.Deed && !spares)
        {
            if (battle.boss != null)
                commander.UseCannon(target);
            for (var place = 0; place < commander.magicCards.Count; place++)
                if (commander.magicCards[place] is { sealCount: <= 0 } card && card.accTimeForCD >= card.CD && card.Cost <= commander.mana
                    && (thinks ? BestPlace(battle, card) : target) is { } aim)
                {
                    commander.UseMagic(place, aim);
                    break;
                }
        }
        // Only the shots change their target. Cards are played as if they were tapped.
        if (aims == Aims.Anywhere || aims == Aims.Told && asked == null)
            target = SomewhereIn(BattleManager.TimeSeed(1000) % TapPlaces + step / tapEvery);
        if (battle.boss?.conjureSkillEffect is SkillEffect9405 { conjured: false } beam
            && beam.RefugeFrom(commander.theUnit.position) is { } refuge)
            return new BattleInput(false, false, false, true, refuge, false);
        if (battle.Rules.IsDuel)
            return battle.protagonistE is { inBurstMode: true } rival ? Dodge(rival.theUnit, commander.theUnit) : default;
        // The gun goes on firing at the tapped point, so the bot taps where the most valuable beast will be when the shots arrive.
        if (battle.Rules.Control == CommanderControl.Aim
            && battle.unitList.Where(beast => beast.camp == battle.enemyCamp && !beast.prepareing)
            .OrderByDescending(static beast => beast.num1).ThenBy(beast => Vector3.Distance(beast.position, commander.theUnit.position))
            .FirstOrDefault() is { } dearest)
            target = dearest.position + dearest.transform.forward * (dearest.MoveSpeed * Flight);
        return new BattleInput(phase == 0, phase == 0, phase == 3 && !flies, true,
            flies ? target with { X = commander.theUnit.position.X } : target, false);
    };

    const double Spare = 70;
    const float Flight = 0.5f;

    /// <summary>Flies to the side with more room, out of the way of a rival's gun that can't turn.</summary>
    static BattleInput Dodge(BattleUnit rival, BattleUnit flyer) =>
        new(false, false, false, true,
            flyer.position with { Z = rival.position.Z > 0f ? rival.position.Z - 8f : rival.position.Z + 8f }, false);

    const int TapPlaces = 570;

    /// <summary>Returns another point of the field for each tap. Each battle begins with another one.</summary>
    static Vector3 SomewhereIn(int tap) => new(10f - tap * 7 % 30, 0f, tap * 5 % 19 - 9f);

    /// <summary>
    /// Returns where the card hits most enemies, if there are at least three or a boss; otherwise null. A card that isn't aimed waits until
    /// it is needed.
    /// </summary>
    static Vector3? BestPlace(BattleManager battle, Card card)
    {
        if (card.markerType == MarkerType.None)
            return IsNeeded(battle, card) ? Vector3.Zero : null;
        const int crowd = 3;
        var (best, most) = (default(Vector3?), crowd - 1);
        foreach (var enemy in battle.unitList.FindAll(unit => unit.camp == battle.enemyCamp && !unit.prepareing))
        {
            var reached = battle.GetInRangesUnitByMarker(battle.enemyCamp, enemy.position, card.markerRadius,
                card.markerType, 100f, true, false);
            if (reached.Sum(static unit => unit.isBoss ? crowd : 1) is var count && count > most)
                (best, most) = (enemy.position, count);
        }
        return best;
    }

    /// <summary>Whether the wall has lost half of its life, if the card's text names it, or else one of the heroes.</summary>
    static bool IsNeeded(BattleManager battle, Card card) => card.desc.Contains("wall")
        ? battle.wall is { HPPct: < .5 }
        : battle.unitList.Exists(unit => unit.camp != battle.enemyCamp && unit != battle.wall && unit.HPPct < .5);
}
