namespace Quillmark.Desktop;

/// <summary>Two dice that land on one pair of numbers after the other, over a town at rest.</summary>
sealed class DemoDice : Component
{
    const float Pause = 0.6f;

    rollSender? sender;
    int rolls;
    float untilNext = 0.5f;

    public static void Build(SceneObject panel, SceneObject table)
    {
        DemoTown.Build("");
        var root = new SceneObject("GUI") { Tag = "GUIRoot", Layer = TemplateReader.LayerOf(UIRoot.Layer) };
        root.Add<UIRoot>();
        panel.Transform.SetParent(root.Transform);
        var demo = panel.Add<DemoDice>();
        demo.sender = panel.Get<rollSender>();
        demo.sender!.theM = table.Get<RollDiceManager>()!;
        demo.sender.thetexture.View = table.GetInChildren<Camera>();
    }

    protected override void OnFrame()
    {
        if (sender!.theM.IsBusy || (untilNext -= Clock.Delta) > 0f)
            return;
        untilNext = Pause;
        sender.RollDice(1 + rolls * 5 % 6, 6 - rolls % 6, null);
        rolls++;
    }
}
