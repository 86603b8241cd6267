namespace Quillmark.Gallery;

using SkiaSharp;
using Quillmark.Lab;

/// <summary>
/// Each mode when most happens at once, as a player sees it who has come some way: with heroes whom he didn't choose for their looks, and a hand
/// that plays every card it can pay. Whoever looks at the sheet should tell friend from foe at a glance.
/// </summary>
sealed class Hardest : IDisposable
{
    public const int Width = 720, Height = 1280;

    /// <summary>How far he has come when he tries the other modes.</summary>
    const int Stage = 60;

    /// <summary>Battle seconds between two looks, and until it won't get worse.</summary>
    const float Every = 0.25f, Longest = 70f;

    readonly StagePainter stage;
    readonly UiPainter ui;
    readonly Canvas canvas;
    readonly GameRun game = new();

    public Hardest(StagePainter stage, UiPainter ui)
    {
        (this.stage, this.ui) = (stage, ui);
        ParticleSystem.Kinds = stage.Particles.Find;
        Screen.Resize(Width, Height);
        canvas = new Canvas(Width, Height);
        game.StartServices().Start().LogIn("Ada");
        // He needs no hints any more.
        game.Script("for hint = 31, 33 do TutorialManager.CheckTutorial(hint, true, nil) end");
    }

    public SKBitmap DrawStage(int number)
    {
        Bot.Advance(game, number);
        return Fight(BattleMode.Normal);
    }

    public SKBitmap Draw(BattleMode mode)
    {
        Bot.Advance(game, Stage);
        return Fight(mode);
    }

    /// <summary>How a stage begins, its first wave, somewhere in the middle, its boss as he comes, and when he has lost half of his life.</summary>
    public List<SKBitmap> Tell(int number)
    {
        Bot.Advance(game, number);
        var battle = Begin(BattleMode.Normal);
        Func<bool>[] moments =
        [
            () => battle.BattleTime > 1.5, () => battle.BattleTime > 9, () => battle.BattleTime > 24, static () => Moment.Spot >= 1f,
            () => battle.boss is { HPPct: < 0.5 },
        ];
        List<SKBitmap> pictures = [];
        for (; pictures.Count < moments.Length && battle.Exists() && !battle.ended; World.Frame())
        {
            Moment.Pass(Clock.Step);
            if (moments[pictures.Count]() && Moment.Shadow <= 0f)
                pictures.Add(Shoot());
        }
        Leave();
        return pictures;
    }

    SKBitmap Fight(BattleMode mode)
    {
        var battle = Begin(mode);
        SKBitmap? picture = null;
        var most = 0;
        for (var next = 0f; battle.Exists() && !battle.ended && battle.BattleTime < Longest; World.Frame())
        {
            Moment.Pass(Clock.Step);
            if (battle.BattleTime < next)
                continue;
            next = (float)battle.BattleTime + Every;
            var now = battle.GetAllUnitsInOneCamp(battle.myCamp).Count() + battle.GetAllUnitsInOneCamp(battle.enemyCamp).Count()
                + Renderer.Running.OfType<ParticleSystem>().Count();
            if (now <= most || Moment.Shadow > 0f)
                continue;
            most = now;
            picture?.Dispose();
            picture = Shoot();
        }
        Leave();
        return picture!;
    }

    BattleManager Begin(BattleMode mode)
    {
        BattleManager.TimeSeed = () => (int)mode;
        game.Script($$"""
            for place = 1, 9 do
              Network.Place("formation", Player.heroes[({{(int)mode}} * 5 + place * 2) % #Player.heroes + 1].id, place)
            end
            """);
        game.Fight(mode);
        game.Until(static () => BattleManager.Instance is { started: true }, "the battle has begun");
        var battle = BattleManager.Instance!;
        BattleInput.Source = Bot.Hand(battle, tapEvery: 25);
        // What the last battle ended with is over.
        Moment.Pass(10f);
        return battle;
    }

    void Leave()
    {
        BattleUIManager.Instance!.BackToMainScene(2);
        game.UntilScreen("MainPanel");
        // What a battle has paid after he left it is told in the town.
        GameRun.Frames(120);
        if (GameRun.IsOpen("PrizePanel"))
            game.Click("PrizePanel/Leaves/Gains/Ways/Next");
    }

    public void Dispose()
    {
        canvas.Dispose();
        game.Dispose();
    }

    /// <summary>As it would look by now to somebody who has seen the pictures before it: fighters have stepped aside from each other.</summary>
    SKBitmap Shoot()
    {
        for (var ago = 9; ago >= 0; ago--)
            canvas.Draw(() => stage.Draw(1f, (float)Clock.Now - ago * 0.02f));
        canvas.Draw(() =>
        {
            ui.Draw();
            stage.DrawAboveInterface();
        });
        return canvas.ToBitmap();
    }
}
