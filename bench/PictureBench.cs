namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;
using Quillmark.Desktop;
using Quillmark.Lab;

/// <summary>
/// Draws a whole frame of a battle with spells on the field, and waits for its last pixel. Needs a display. The figures that count are
/// those of a virtual one, where no graphics card draws:
/// xvfb-run -a dotnet run -c Release --project bench -- --filter '*Picture*'
/// </summary>
public class PictureBench
{
    const int Stage = 95;
    const float Second = 18f;

    GameWindow window = null!;
    GameRun game = null!;
    Pictures pictures = null!;
    StagePainter stage = null!;
    UiPainter ui = null!;
    Canvas canvas = null!;

    [GlobalSetup]
    public void SetUp()
    {
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") == null)
            throw new InvalidOperationException("There is no display here. A virtual one will do: xvfb-run -a");
        window = new GameWindow((64, 64), isHidden: true);
        game = new GameRun();
        pictures = new Pictures();
        stage = new StagePainter(pictures);
        ui = new UiPainter(pictures, stage);
        Screen.Resize(720, 1280);
        canvas = new Canvas(Screen.Width, Screen.Height);
        game.StartServices().Start().LogIn("Ada");
        Bot.Advance(game, Stage);
        BattleManager.TimeSeed = static _ => 7;
        game.Fight(BattleMode.Normal);
        game.Until(static () => BattleManager.Instance is { started: true }, "the battle has begun");
        var battle = BattleManager.Instance!;
        BattleInput.Source = Bot.Hand(battle, tapEvery: 25);
        while (battle.BattleTime < Second)
        {
            World.Frame();
            canvas.Draw(() => stage.Draw(1f, (float)Clock.Now));
        }
    }

    [Benchmark]
    public void Battle()
    {
        canvas.Draw(() =>
        {
            stage.Draw(1f, (float)Clock.Now);
            OpenGl.Flush();
            ui.Draw();
        });
        canvas.ReadPixels().Dispose();
    }

    [GlobalCleanup]
    public void CleanUp()
    {
        canvas.Dispose();
        ui.Dispose();
        stage.Dispose();
        pictures.Dispose();
        DrawnStore.Finish();
        game.Dispose();
        window.Dispose();
    }
}
