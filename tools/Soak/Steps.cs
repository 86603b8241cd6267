namespace Quillmark.Soak;

/// <summary>Any step of any mode, whatever the server says of the player's way there.</summary>
static class Steps
{
    public static void Load(GameRun game) => Load(game, "Steps.lua");

    public static void Load(GameRun game, string script) =>
        game.Script(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, script)));

    public static int Count(GameRun game, int mode) => Convert.ToInt32(game.Script($"return Steps.Count({mode})"));
}
