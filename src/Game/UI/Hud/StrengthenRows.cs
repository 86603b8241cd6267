namespace Quillmark;

/// <summary>A row of the HUD's upgrade tabs: something that can be upgraded, and the cost. The scripts run the upgrade.</summary>
public abstract class StrengthenRow : Component
{
    const int Available = 0, TooFewItems = 2;

    /// <summary>Number of levels that a button raises: one, or as many as the items last for.</summary>
    const int OneLevel = 1, ToTheEnd = -1;

    /// <summary>The highest rank whose name has a single colour.</summary>
    const int PlainRanks = 8;

    static readonly Vector4 red = new(1f, 0.19215687f, 0.10980392f, 1f), blue = new(0.13333334f, 0.6117647f, 0.8862745f, 1f),
        brown = new(0.3647059f, 0.3137255f, 0.25490198f, 1f);

    public Picture border, icon, btn1, btn2, needSp1, needSp2;
    public Label lvLabel, nameLabel, needNum1, needNum2, needGold1, needGold2;

    StrengthenData? shown;

    public bool CanBeStrengthened => shown is { btnType: Available };

    /// <summary>Shows a record of the row's own kind; another kind leaves it hidden.</summary>
    public abstract void Apply(object? record);

    public void LvUpBtnClick() => Strengthen(OneLevel);
    public void LvUpToEndBtnClick() => Strengthen(ToTheEnd);

    protected abstract (string Function, int Key) Upgrade { get; }

    public void SetIsGradientColor(Label label, bool isGradient)
    {
        label.HasGradient = isGradient;
        // The gradient is multiplied by the label's colour.
        label.Color = isGradient ? Vector4.One : brown;
        (label.GradientTop, label.GradientBottom) = (red, blue);
    }

    protected static bool IsHighRank(int bigRankLevel) => bigRankLevel > PlainRanks;

    /// <summary>Writes a value. It is hidden if it is 0: cards have no health, and most equipment gives only one thing.</summary>
    protected static void Show(Label label, int caption, double value)
    {
        label.Text = $"[5D5041]{BattleCore.LocalizationText(caption)}:{HudText.Number(value, 1)}";
        label.SceneObject.Active = value != 0;
    }

    protected void Show(string frame, string picture, int level, string name)
    {
        border.SpriteName = frame;
        icon.SpriteName = picture;
        lvLabel.Text = $"{level}";
        nameLabel.Text = name;
    }

    protected void ShowPrice(StrengthenData record)
    {
        shown = record;
        btn1.SetGray(!CanBeStrengthened, true);
        btn2.SetGray(!CanBeStrengthened, true);
        needSp1.SpriteName = needSp2.SpriteName = $"{record.needItemID}";
        needNum1.Text = HudText.Number(record.needItemNum1);
        needNum2.Text = HudText.Number(record.needItemNum2);
        needGold1.Text = HudText.Number(record.needGold1);
        needGold2.Text = HudText.Number(record.needGold2);
        // At the highest level there is nothing to buy.
        btn1.SceneObject.Active = btn2.SceneObject.Active = record.needItemNum1 > 0;
        needNum1.Color = needNum2.Color = record.btnType == TooFewItems ? red : brown;
        // A missing amount stays red on the grey buttons.
        if (record.btnType == TooFewItems)
            needNum1.IsGray = needNum2.IsGray = false;
        SceneObject.Active = true;
    }

    void Strengthen(int steps)
    {
        if (CanBeStrengthened)
            Scripts.Tell(Upgrade.Function, Upgrade.Key, steps);
    }
}

/// <summary>The common part of a row that shows one kind of record.</summary>
public abstract class StrengthenRow<T> : StrengthenRow where T : class
{
    [RunTime] public T? data;

    public sealed override void Apply(object? record)
    {
        if (record is T own)
            ApplyInfo(own);
    }

    public abstract void ApplyInfo(T record);
}

public sealed class EquipStrengthenUI : StrengthenRow<EquipStrengthenData>
{
    public Label atkLabel, dexterityLabel;

    protected override (string, int) Upgrade => ("InBattleEquipLvUpBtnClick", data!.id);

    public override void ApplyInfo(EquipStrengthenData record)
    {
        data = record;
        Show($"Equipment{record.bigRankLevel}", $"{record.id}", record.lv, record.name);
        SetIsGradientColor(nameLabel, IsHighRank(record.bigRankLevel));
        Show(atkLabel, 14, record.atk);
        Show(dexterityLabel, 51, record.hp);
        ShowPrice(record);
    }
}

public sealed class HeroStrengthenUI : StrengthenRow<HeroStrengthenData>
{
    public Label hpLabel, atkLabel;

    /// <summary>Shown on heroes who fight in this battle.</summary>
    public SceneObject? fights;

    protected override (string, int) Upgrade => ("InBattleHeroLvUpBtnClick", data!.id);

    public override void ApplyInfo(HeroStrengthenData record)
    {
        data = record;
        Show($"Hero{record.bigRankLevel}", $"{record.id}", record.lv, record.name);
        SetIsGradientColor(nameLabel, IsHighRank(record.bigRankLevel));
        Show(hpLabel, 51, record.hp);
        Show(atkLabel, 14, record.atk);
        if (fights != null)
            fights.Active = BattleManager.Instance?.heros.Any(hero => hero?.armyID == record.id) == true;
        ShowPrice(record);
    }
}

public sealed class TreasureStrengthenUI : StrengthenRow<TreasureStrengthenData>
{
    public Label magicPowerLabel, hpLabel;

    protected override (string, int) Upgrade => ("InBattleTreasureLvUpBtnClick", data!.instanceID);

    public override void ApplyInfo(TreasureStrengthenData record)
    {
        data = record;
        Show($"Treasure{record.rarity}", record.icon, record.lv, "[5D5041]" + record.name);
        Show(magicPowerLabel, 52, record.magicPower);
        Show(hpLabel, 51, record.hp);
        ShowPrice(record);
    }
}

public sealed class FairyStrengthenUI : StrengthenRow<FairyStrengthenData>
{
    public Label atkLabel, atkSpdLabel;

    protected override (string, int) Upgrade => ("InBattleFairyLvUpBtnClick", data!.instanceID);

    public override void ApplyInfo(FairyStrengthenData record)
    {
        data = record;
        Show($"Fairy{record.rarity}", record.icon, record.lv, "[5D5041]" + record.name);
        Show(atkLabel, 14, record.atk);
        Show(atkSpdLabel, 15, record.dexterity);
        ShowPrice(record);
    }
}
