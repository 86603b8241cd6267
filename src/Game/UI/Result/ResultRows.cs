namespace Quillmark;

/// <summary>The reason for which a result names a unit.</summary>
public enum BRItemType
{
    NormalLose_WallDestroy = 0,
    NormalLose_DamageMaker = 1,
    Win1_MVP = 2,
    Win1_Supporter = 3,
    Win1_Tank = 4,
    Lose1_DamageMax = 5,
    Lose1_Tank = 6,
    Lose1_Supporter = 7,
    NormalLose_TimeOut = 8,
}

/// <summary>A row of the result: the unit that decided the battle, with a title, a portrait and a text.</summary>
public sealed class BattleResultItemUI : Component
{
    /// <summary>By kind: the title's sprite, the key and the material of its translated text, and the id of the row's text.</summary>
    static readonly (string Sprite, string Key, string Material, int Line)[] kinds =
    [
        ("Info2", "BattleEndAtlas_Info2_11", "13", 658),
        ("Info1", "BattleEndAtlas_Info1_10", "12", 659),
        ("Info3", "BattleEndAtlas_Info1_12", "14", 660),
        ("Info4", "BattleEndAtlas_Info1_13", "15", 661),
        ("Info5", "BattleEndAtlas_Info1_14", "13", 662),
        ("Info6", "BattleEndAtlas_Info1_15", "14", 663),
        ("Info7", "BattleEndAtlas_Info1_16", "16", 664),
        ("Info8", "BattleEndAtlas_Info1_17", "17", 665),
        ("Info9", "BattleEndAtlas_Info1_18", "18", 666),
    ];

    public Picture Icon, Title;
    public LocaliTMP TitleTMP;
    public Label descLabel;

    public void ApplyInfo(BRItemType type, BattleUnit? unit)
    {
        SceneObject.Active = true;
        Icon.SpriteName = type == BRItemType.NormalLose_TimeOut ? "TimeOut" : unit?.Face ?? "";
        if (Edition.IsLumenfall)
            SetTitleTMP(type);
        else
            SetTitle(type);
        SetDescLabel(type, unit);
    }

    void SetTitle(BRItemType type)
    {
        Title.SpriteName = kinds[(int)type].Sprite;
        Title.MakePixelPerfect();
    }

    void SetTitleTMP(BRItemType type) => TitleTMP.SetKeyWithMaterial(kinds[(int)type].Key, kinds[(int)type].Material);

    void SetDescLabel(BRItemType type, BattleUnit? unit)
    {
        var name = $"[{(Edition.IsHollowmere ? "a40a0e" : "fdd794")}]{unit?.unitName}[-]";
        var limit = ModeRules.Current.IsArena ? BattleConst.HeroBattleTime : BattleConst.NormalBattleTime;
        var record = unit?.record;
        var line = kinds[(int)type].Line;
        var text = type switch
        {
            BRItemType.NormalLose_WallDestroy => HudText.Text(line, name),
            BRItemType.NormalLose_TimeOut => HudText.Text(line, limit),
            BRItemType.Win1_Supporter or BRItemType.Lose1_Supporter => With(record?.causeRecoverTotal),
            BRItemType.Win1_Tank or BRItemType.Lose1_Tank => With(record?.getDamageTotal),
            _ => With(record?.causeDamageTotal),
        };
        descLabel.Text = Edition.IsHollowmere ? $"[3f2c1d]{text}[-]" : text;
        // Outside of Hollowmere, light text on light paper needs an outline.
        descLabel.HasOutline = !Edition.IsHollowmere;

        string With(double? value) => HudText.Text(line, name, HudText.Number(value ?? 0, 1));
    }
}

/// <summary>A hero after an adventure, with the hit points that he has left.</summary>
public sealed class BattleResultHPRemainUI : Component
{
    public Picture border, icon, hpSprite;
    public Label nameLabel;
    public Slider hpSlider;

    public void ApplyInfo(bool win, BattleUnit unit, double pct)
    {
        SceneObject.Active = true;
        border.SpriteName = $"Hero{BattleScripts.Int("HeroRankConfig", unit.ud.rankLevel, "bigRankLevel")}";
        icon.SpriteName = unit.icon ?? "";
        icon.SetGray(pct <= 0, true);
        nameLabel.Text = unit.unitName ?? "";
        hpSlider.Value = (float)pct;
        hpSprite.SpriteName = win ? UnitInfoUI.hpBarBlue : UnitInfoUI.hpBarRed;
    }
}
