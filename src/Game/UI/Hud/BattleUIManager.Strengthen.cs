namespace Quillmark;

/// <summary>
/// The lower panel: six tabs over a drawer. Four list what can be upgraded during the battle, the fifth holds mana and cards, the sixth the
/// gains of the battle so far.
/// </summary>
public sealed partial class BattleUIManager
{
    const int Closed = 0, Equipment = 1, Heroes = 2, Treasures = 3, Fairies = 4, Magic = 5, Gains = 6;

    /// <summary>Seconds in which the list scrolls to its first row.</summary>
    const float ListTime = 0.5f;

    /// <summary>Ids of functions that the server can unlock during a battle.</summary>
    const int EquipmentFunction = 3, HeroFunction = 5;

    [RunTime] public bool[] strengthenBtnUnlockStates = [];
    [RunTime] public bool hasMagic;
    [RunTime] public int strengthenBtnDepth, strengthenTab;

    /// <summary>Index of the row that the list shows first; -1 if there was none yet.</summary>
    [RunTime] public int lastItemIndex = -1;
    [RunTime] public List<EquipStrengthenUI> equipStrengthenItems = [];
    [RunTime] public List<HeroStrengthenUI> heroStrengthenItems = [];
    [RunTime] public List<TreasureStrengthenUI> treasureStrengthenItems = [];
    [RunTime] public List<FairyStrengthenUI> fairyStrengthenItems = [];
    [RunTime] public List<GeneralItem> gainItems = [];
    public List<C_Item> gainItemList => gained.items;
    public Dictionary<int, C_Item> gainItemDatas => gained.dic;
    BattleGainData gained = new();
    [RunTime] public Tween? strengthenTweener;

    [RunTime] public bool UnlockMagic { get; set; }

    public bool IsListOpen => strengthenTab is not (Closed or Magic);

    Widget Drawer => normalBottomRoot.Get<Widget>()!;

    public void UpdateStrengthenBtnUnlockInfos(int id)
    {
        // Unlocking a function has no effect in a mode without upgrades.
        if (id == EquipmentFunction && !directlyFalse)
            Unlock(Equipment - 1);
        else if (id == HeroFunction && !directlyFalse)
            Unlock(Heroes - 1);
        if (id != 0)
            return;
        hasMagic = Battle?.protagonist?.HasMagic() ?? false;
        for (var i = 0; i < strengthenBtns.Length; i++)
        {
            if (i < Gains - 1)
                strengthenBtnUnlockStates[i] = !directlyFalse && Scripts.Ask<int, bool>("GetInBattleFunctionUnlockState", i);
            strengthenBtns[i].SetGray(i < Gains - 1 ? !strengthenBtnUnlockStates[i] : directlyFalse, true);
        }
        UnlockMagic = strengthenBtnUnlockStates[Magic - 1];

        void Unlock(int index)
        {
            strengthenBtnUnlockStates[index] = true;
            strengthenBtns[index].SetGray(false, true);
        }
    }

    public void InitStrengthenRoot()
    {
        var ids = new object?[4];
        for (var i = 0; i < ids.Length; i++)
            ids[i] = strengthenBtnUnlockStates[i] ? Scripts.AskAll("getStrengthenIdByTab", i + 1).FirstOrDefault() : null;
        Picture[] buttons = [.. strengthenBtns, homeBtn];
        Scripts.AskAll("CheckConditionHeroLead.PutInBattleInfo", buttons, ids[0], ids[1], ids[2], ids[3]);
        if (hasMagic)
            OnStrengthenBtnClick(Magic);
        else
            OnShouBtnClick();
        strengthenTweener?.Complete();
    }

    public void OnNormalBattleBtn1Click() => OnStrengthenBtnClick(Equipment);
    public void OnNormalBattleBtn2Click() => OnStrengthenBtnClick(Heroes);
    public void OnNormalBattleBtn3Click() => OnStrengthenBtnClick(Treasures);
    public void OnNormalBattleBtn4Click() => OnStrengthenBtnClick(Fairies);
    public void OnNormalBattleBtn5Click() => OnStrengthenBtnClick(Magic);
    public void OnNormalBattleBtn6Click() => OnStrengthenBtnClick(Gains);

    public void OnStrengthenBtnClick(int tab)
    {
        if (CanOpen(tab))
            Open(tab);
    }

    bool CanOpen(int tab) => tab < Gains ? strengthenBtnUnlockStates[tab - 1] : !directlyFalse;

    public void OnShouBtnClick()
    {
        strengthenTab = Closed;
        SetBtnFocus(-1);
        CloseStrengthenRoot();
    }

    public void OpenStrengthenRoot(int tab)
    {
        gainsRoot.Active = tab == Gains;
        manaMagicRoot.Active = tab == Magic;
        strengthenRoot.Active = tab is not (Gains or Magic);
        var list = (tab == Gains ? gainsGrid : strengthenGrid).Get<Widget>();
        Slide(tab == Magic ? normalBottomMaxHeight : normalBottomMaxHeight2, () =>
        {
            if (list != null)
                list.UpdatesAnchors = false;
            MovestrengthenSV();
        });
        if (list != null && strengthenTweener != null)
            list.UpdatesAnchors = true;
    }

    public void CloseStrengthenRoot()
    {
        Slide(normalBottomMinHeight, Hide);
        if (strengthenTweener == null)
            Hide();

        void Hide() => strengthenRoot.Active = manaMagicRoot.Active = gainsRoot.Active = false;
    }

    /// <summary>Moves the plate behind the open tab. A tap on the plate closes the tab.</summary>
    public void SetBtnFocus(int index)
    {
        var isShown = !Rules.IsForRecord && index >= 0 && index < strengthenBtns.Length;
        shouBtn.Active = hpShouBtn.Active = isShown;
        if (isShown)
            shouBtn.Transform.Position = shouBtn.Transform.Position with { X = strengthenBtns[index].Transform.Position.X };
    }

    /// <summary>Fills the open list with current data. It scrolls only if another row is now the first that can be upgraded.</summary>
    public void ApplyStrengthenData(bool Reposition)
    {
        if (strengthenTab is Closed or Magic or Gains)
            return;
        foreach (var child in strengthenGrid.Transform.Children)
            child.SceneObject.Active = false;
        var answer = Scripts.AskAll("getStrengthenDataByTab", strengthenTab);
        battlePowerLabel.Text = HudText.Number(NumberAt(answer, 0));
        needItemSP.SpriteName = $"{(int)NumberAt(answer, 1)}";
        needItemLabel.Text = HudText.Number(NumberAt(answer, 2));
        var records = RecordsOf(answer.ElementAtOrDefault(3));
        var first = strengthenTab switch
        {
            Equipment => Fill(equipStrengthenItems, records),
            Heroes => Fill(heroStrengthenItems, records),
            Treasures => Fill(treasureStrengthenItems, records),
            _ => Fill(fairyStrengthenItems, records),
        };
        if (Reposition)
            strengthenGrid.Reposition();
        if (lastItemIndex != -1 && (first == -1 || first == lastItemIndex))
            return;
        lastItemIndex = Math.Max(0, first);
        MovestrengthenSV();
    }

    /// <summary>Scrolls the list until the row is at the top.</summary>
    public void MovestrengthenSV()
    {
        if (strengthenTab is Closed or Magic or Gains)
            return;
        var panel = strengthenSV.Panel;
        var (place, start) = (panel.Transform.LocalPosition, panel.ClipOffset);
        strengthenSV.ResetPosition();
        var (top, home) = (panel.ClipOffset.Y, panel.Transform.LocalPosition.Y);
        (panel.ClipOffset, panel.Transform.LocalPosition) = (start, place);
        var line = Math.Max(0, lastItemIndex) / Math.Max(1, strengthenGrid.MaxPerLine);
        var way = strengthenGrid.CellHeight * strengthenGrid.Transform.LocalScale.Y * line;
        Tween.To(() => panel.ClipOffset.Y, y => panel.ClipOffset = panel.ClipOffset with { Y = y }, top - way, ListTime).On(panel);
        Tween.To(() => panel.Transform.LocalPosition.Y, y => panel.Transform.LocalPosition = panel.Transform.LocalPosition with { Y = y },
            home + way, ListTime)
            .On(panel)
            // Don't scroll past the end of the list.
            .OnComplete(() => strengthenSV.MoveRelative(Vector2.Zero));
    }

    public void AddGains(List<C_Item> items)
    {
        foreach (var item in items)
            gained.AddDrop(item, GainKeyOf(item));
        if (strengthenTab == Gains)
            ApplyGainsData();
    }

    /// <summary>
    /// Returns the key by which scripts find a gain. Items with special tags can have equal keys: then the later one gets the next free
    /// key.
    /// </summary>
    int GainKeyOf(C_Item item)
    {
        var key = item.specialTag == 0 ? item.id : unchecked(item.specialTag * -100000000 * item.id);
        while (gainItemDatas.TryGetValue(key, out var other) && (other.id, other.specialTag) != (item.id, item.specialTag))
            key++;
        return key;
    }

    public void ApplyGainsData()
    {
        SortItems(gainItemList);
        itemTemplate.SceneObject.Fill(gainsGrid.Transform, gainItems, gainItemList,
            static (slot, item) => slot.ApplyInfo(item, false, false, 0));
        var place = gainsSV.Transform.LocalPosition;
        gainsSV.ResetPosition();
        gainsGrid.Reposition();
        var back = place - gainsSV.Transform.LocalPosition;
        gainsSV.MoveRelative(new Vector2(back.X, back.Y));
    }

    internal static double NumberAt(object?[] answer, int index) => answer.ElementAtOrDefault(index) is double number ? number : 0;

    static object?[] RecordsOf(object? records) => records switch
    {
        ScriptTable rows => [.. Enumerable.Range(1, rows.Length).Select(i => rows[i])],
        System.Collections.IEnumerable list => [.. list.Cast<object?>()],
        _ => [],
    };

    void Open(int tab)
    {
        OpenStrengthenRoot(tab);
        SetBtnFocus(tab - 1);
        strengthenTab = tab;
        lastItemIndex = -1;
        HideDescription();
        // The help would cover the part of the field that the list leaves free.
        if (IsListOpen && explainContainer.Active)
            OnExplainHide();
        if (tab == Gains)
            ApplyGainsData();
        else if (tab != Magic)
            ApplyStrengthenData(true);
    }

    /// <summary>Shows one row per record. Returns the index of the first row that can be upgraded now, or -1.</summary>
    int Fill<T>(List<T> rows, object?[] records) where T : StrengthenRow
    {
        var isLonger = rows.Count < records.Length;
        while (rows.Count < records.Length)
            rows.Add(strengthenTemplates[strengthenTab - 1].SpawnIn(strengthenGrid.Transform).Get<T>()!);
        for (var i = rows.Count - 1; i >= records.Length; i--)
        {
            rows[i].SceneObject.Destroy();
            rows.RemoveAt(i);
        }
        for (var i = 0; i < records.Length; i++)
            rows[i].Apply(records[i]);
        // Place new rows below the others.
        if (isLonger)
            strengthenGrid.Reposition();
        return rows.FindIndex(static row => row.CanBeStrengthened);
    }

    /// <summary>
    /// Animates the drawer to a height and ends a running animation. Starts none when the drawer already has that height.
    /// </summary>
    void Slide(int height, Action atEnd)
    {
        strengthenTweener?.Kill();
        strengthenTweener = null;
        var drawer = Drawer;
        var way = Math.Abs(height - drawer.Height);
        if (way == 0)
            return;
        strengthenTweener = Tween.To(() => drawer.Height, value => drawer.Height = (int)MathF.Round(value), height, way / normalBottomSpd)
            .With(Ease.OutSine).On(drawer).OnComplete(() =>
            {
                strengthenTweener = null;
                atEnd();
            });
    }
}
