namespace Quillmark;

/// <summary>
/// The chat lines of other players, which fly across a campaign battle from right to left, and the bar for writing one. It runs
/// independently of the battle, with its own time and random numbers.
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

    /// <summary>The size of the whole screen, also when it is taller or wider than usual.</summary>
    static Vector2 windowSize => UIRoot.ScreenSize;

    /// <summary>The place of the input bar: at the bottom of the window while the player writes, otherwise below it.</summary>
    Vector3 PlaceOfBar => bottomRoot.Transform.LocalPosition with { Y = -windowSize.Y / 2f - (mask.Active ? 0f : bottomRoot.Height) };

    /// <summary>Replaces all lines with those from the server, earlier ones first.</summary>
    public static void SetBarrages(BarrageData[] lines)
    {
        barrages.Clear();
        // The sort is stable: lines of the same second keep their order.
        barrages.AddRange(lines.OrderBy(static line => line.sendTime));
    }

    /// <summary>Adds a line, which is shown next.</summary>
    public static void AddBarrage(BarrageData line) => barrages.Insert(0, line);

    /// <summary>Shows the chat in campaign battles, if the player's edition has it.</summary>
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
        input.OnClick();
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

    /// <summary>Sends the written line. It comes back from the server like those of other players.</summary>
    public void OnBarrageSendBtnClick()
    {
        var text = input.Value.Trim();
        if (text.Length == 0)
            return;
        var filter = Managers.Keywords;
        BattleScripts.SendEnterChat(filter?.FilterIllegalityWords(text) ?? text);
        input.Value = "";
        input.OnClick();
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
