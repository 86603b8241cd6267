namespace Quillmark;

/// <summary>Holds the HUD of the running battle.</summary>
public static class BattleUIManager
{
    static BattleUIManager() => World.OnReset(static () => Instance = null);

    public static IBattleUIManager? Instance { get; set; }
}
