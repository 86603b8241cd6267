namespace Quillmark.Game.Tests;

using Quillmark.Lab;

/// <summary>The real HUD over a battle of the lab: the template is the packed one, and the test answers calls to scripts.</summary>
sealed class HudStage
{
    readonly BattleLab lab;

    public HudStage(BattleMode mode = BattleMode.Normal, Action<HudStage>? prepare = null)
    {
        lab = new BattleLab(new LabBattle(mode, 7) { Strength = 1000 });
        BattleInput.Source = static _ => default;
        // A player who has come far enough to see all signs.
        if (GameData.normalBattleInfo is { } stage)
            stage.smallStageID = 6;
        ComponentTypes.Register(typeof(Main).Assembly);
        new SceneObject("GameManager").IsPersistent = true;
        AppFacade.Instance.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        AssetBundleMgr.abLoadFunc = static _ => { };
        AssetBundleMgr.PreInit(Managers.Pools!);
        Scripts["TransLateNumberToGString"] = string? (double number, bool isLong, int style) =>
            number == double.MaxValue ? "most" : $"{number:0}";
        Scripts["GetInBattleFunctionUnlockState"] = bool (int index) => true;
        Scripts["GetInBattleTreasureUnlockState"] = bool (int index) => true;
        Scripts["Texts.Joined"] = string? (string name, int number) => $"{name} {number}";
        Scripts["Texts.Get"] = string? (string name, int number) => $"{name} {number}";
        Scripts["LocalizationText"] = string? (int id) => $"<{id}>";
        prepare?.Invoke(this);

        var root = new SceneObject("GUI") { Layer = TemplateReader.LayerOf(UIRoot.Layer), Tag = "GUIRoot" };
        root.Add<UIRoot>();
        BattleUIManager.Instance = null;
        var bundle = (AppConst.UIPrefabPath + "BattleUIManagerNew" + AppConst.ExtName).ToLowerInvariant();
        Hud = ((SceneObject)AssetBundleMgr.LoadObjectFromFile(bundle)!).Copy(root.Transform).Get<BattleUIManager>()!;
    }

    public BattleUIManager Hud { get; }
    public BattleManager Battle => lab.Battle;
    public BattleResultUIManager Result => Hud.resultRoot;
    public Dictionary<string, Delegate> Scripts => Quillmark.Scripts.StandIns!;

    /// <summary>The script functions that were called, of those that a test listens to.</summary>
    public List<string> Told { get; } = [];

    public HudStage Listen(params string[] functions)
    {
        foreach (var function in functions)
            Scripts[function] = () => Told.Add(function);
        return this;
    }

    /// <summary>Runs until the battle has started.</summary>
    public HudStage Begin()
    {
        Until(() => Battle.started);
        return this;
    }

    public void Until(Func<bool> condition)
    {
        for (var frame = 0; !condition(); frame++)
        {
            Assert.True(frame < 5000, "It never comes");
            World.Frame();
        }
    }

    public static void Seconds(float seconds)
    {
        for (var frame = 0; frame < (int)MathF.Round(seconds / 0.02f); frame++)
            World.Frame();
    }

    /// <summary>The visible sections from top to bottom.</summary>
    public string Sections => string.Join(' ',
        Result.table.Transform.Children.Where(static t => t.SceneObject.Active).Select(static t => t.Name));
}
