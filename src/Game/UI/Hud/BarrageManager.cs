namespace Quillmark;

/// <summary>
/// Other players' lines, flying across a normal battle from right to left, and the bar in which one is written. Runs beside the battle: it
/// has its own time and its own chance.
/// </summary>
public sealed class BarrageManager : Component
{
    const float BatchTime = 0.5f;
    const int BatchSize = 4, Rows = 20;

    static readonly List<BarrageData> barrages = [];

    static BarrageManager() => World.OnReset(barrages.Clear);

    // Set by the HUD's template.
    public Toggle toggle;
    public SceneObject writeBtn, mask;
    public Widget bottomRoot;
    public TextInput input;
    public SceneObject labelTemplate;

    readonly List<(SceneObject Thing, Tween Flight)> labels = [];
    readonly Random chance = new();
    float accTime, seenHeight;

    static ObjectPoolManager? Pool => Managers.Pools;

    /// <summary>All of it: on a screen taller or wider than usual, too.</summary>
    static Vector2 windowSize => UIRoot.ScreenSize;

    /// <summary>At the window's foot while the player writes, else below it.</summary>
    Vector3 PlaceOfBar => bottomRoot.Transform.LocalPosition with { Y = -windowSize.Y / 2f - (mask.Active ? 0f : bottomRoot.Height) };

    /// <summary>Lines from the server, earlier ones first.</summary>
    public static void SetBarrages(BarrageData[] lines)
    {
        barrages.Clear();
        // Keeps the order of lines of the same second.
        barrages.AddRange(lines.OrderBy(static line => line.sendTime));
    }

    /// <summary>Shown next.</summary>
    public static void AddBarrage(BarrageData line) => barrages.Insert(0, line);

    /// <summary>Only normal battles have it, and only when the player's edition does.</summary>
    public void Init()
    {
        SceneObject.Active = ModeRules.Current.IsCampaign && !BattleScripts.IsChatHidden;
        if (SceneObject.Active)
            HideBarrageBottomRoot(true);
    }

    protected override void OnFrame()
    {
        if (seenHeight != windowSize.Y)
            (seenHeight, bottomRoot.Transform.LocalPosition) = (windowSize.Y, PlaceOfBar);
        accTime += Clock.Delta;
        if (accTime >= BatchTime)
        {
            accTime = 0f;
            for (var i = Math.Min(barrages.Count, BatchSize); i > 0; i--)
            {
                var line = barrages[0];
                barrages.RemoveAt(0);
                HandleBarrageMessage(line);
            }
        }
        for (var i = labels.Count - 1; i >= 0; i--)
            if (!labels[i].Flight.IsAlive)
                Remove(i);
    }

    public void HandleBarrageMessage(BarrageData line)
    {
        if (!toggle.Value || Pool is not { } pool)
            return;
        var thing = pool.Get(labelTemplate, !AppConst.releaseABMode);
        thing.Transform.SetParent(Transform, keepWorld: false);
        thing.Transform.LocalScale = Vector3.One;
        thing.Active = true;
        var label = thing.Get<Label>()!;
        label.Text = line.isSelf ? "[34ef38]" + line.content : line.content;
        var start = (windowSize.X + label.TextSize.X) / 2f + 100f;
        var place = new Vector3(start, 500f - 40f * chance.Next(Rows), 0f);
        thing.Transform.LocalPosition = place;
        var flight = Tween.Move(thing.Transform, place with { X = -start }, 3f + chance.NextSingle() * 7f).With(Ease.Linear);
        labels.Add((thing, flight));
    }

    public void OnBarrageToggle()
    {
        writeBtn.Active = toggle.Value;
        if (toggle.Value)
            return;
        HideBarrageBottomRoot(false);
        ClearAllBarrages();
    }

    public void ClearAllBarrages()
    {
        for (var i = labels.Count - 1; i >= 0; i--)
            Remove(i);
    }

    public void OnBarrageWriteBtnClick()
    {
        mask.Active = true;
        bottomRoot.SceneObject.Active = true;
        SlideBar();
    }

    public void HideBarrageBottomRoot(bool immediately)
    {
        mask.Active = false;
        if (immediately)
            bottomRoot.Transform.LocalPosition = PlaceOfBar;
        else
            SlideBar();
    }

    /// <summary>The line comes back from the server like everybody else's.</summary>
    public void OnBarrageSendBtnClick()
    {
        var text = input.Value.Trim();
        if (text.Length == 0)
            return;
        var filter = Managers.Keywords;
        BattleScripts.SendEnterChat(filter?.FilterIllegalityWords(text) ?? text);
        input.Value = "";
    }

    void SlideBar() => Tween.Move(bottomRoot.Transform, PlaceOfBar, 0.3f);

    void Remove(int index)
    {
        var (thing, flight) = labels[index];
        labels.RemoveAt(index);
        flight.Kill();
        Pool?.Release(labelTemplate, !AppConst.releaseABMode, thing);
    }
}
