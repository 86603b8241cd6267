namespace Quillmark;

/// <summary>
/// The small bar over a fighting unit. It shows itself with the first wound or shield, and goes back to its pool when the unit is gone.
/// </summary>
public sealed class UnitInfoUI : Component
{
    public static string hpBarRed = "progress_red", hpBarBlue = "progress.PNG";

    /// <summary>The shield's reaches beyond the hit points, so it lies behind.</summary>
    public Slider hpSlider, shieldSlider;

    /// <summary>A disc that fills up, and the sign of what happens then.</summary>
    public Picture brink, brinkFill, brinkSign;

    /// <summary>A coin that tells hunters what he is worth, or how many are there.</summary>
    public Picture coin;
    public Label worth;
    int shownWorth;

    /// <summary>Of a hero's life, what is worth a look to somebody who has much else to learn.</summary>
    const float Frail = 0.5f;

    /// <summary>Points from which on somebody is more than one of a herd.</summary>
    const int Dear = 30;

    [RunTime] public BattleUnit? target;
    [RunTime] public bool hasShowed;
    [RunTime] public double maxvalue, hpvalue, shieldvalue;

    public void Init(BattleUnit unit)
    {
        hasShowed = false;
        target = unit;
        hpSlider.Foreground!.SpriteName = unit.camp == BattleManager.Instance.myCamp ? hpBarBlue : hpBarRed;
    }

    protected override void OnFrame()
    {
        if (target is not { IsDead: false } || !target.modelPoints.Exists())
        {
            Release();
            return;
        }
        var (model, land, isHerd) = (target.modelPoints, BattleManager.Instance.Land, BattleManager.Instance.Rules.IsHerd);
        maxvalue = Math.Max(target.HP + target.Shield, target.MaxHP);
        hpvalue = BattleUIManager.Fraction(target.HP, maxvalue);
        shieldvalue = BattleUIManager.Fraction(target.HP + target.Shield, maxvalue);
        hasShowed |= hpvalue != shieldvalue || hpvalue < 1;
        var isShown = IsLifeSeen(target, model, isHerd);
        SetVisible(isShown);
        ShowWorth(!model.IsShown || Moment.Hush > 0f && (isHerd || model.Figure is { Blow: not null }) ? 0
            : isHerd ? (int)target.num1 : land?.NumberOn(target) ?? 0);
        var awaited = Moment.Hush > 0f || Moment.Spot > 0f ? default : land?.BrinkOf(target) ?? default;
        ShowBrink(awaited);
        if (!isShown && awaited.Share <= 0f && !coin.SceneObject.Active)
            return;
        hpSlider.Value = (float)hpvalue;
        shieldSlider.Value = target.Shield > 0 ? (float)shieldvalue : 0f;
        Follow(model, isHerd);
        if (!BattleManager.Instance.Rules.IsArena && BattleUIManager.Instance is BattleUIManager hud && hud.HidesLeader(Transform.Position, model))
        {
            SetVisible(false);
            ShowWorth(0);
        }
    }

    bool IsLifeSeen(BattleUnit unit, ModelPoints model, bool isHerd)
    {
        // Nothing lies between a great blow and whom it strikes, nor on who comes into the light; and when all cheer, nobody's wounds matter any more.
        if (!model.IsShown || Moment.Hush != 0f || Moment.Spot > 0f || Moment.Cheer != null)
            return false;
        if (BattleManager.Instance.Rules.IsArena)
            return !Statures.IsCopy(unit) && unit != (BattleUIManager.Instance as BattleUIManager)?.boss;
        // Copies are gone soon.
        if (!hasShowed || unit.isPhantom || IsLed(unit))
            return false;
        // A boss's life is told above, too.
        if (!isHerd && (unit == (BattleUIManager.Instance as BattleUIManager)?.boss || model.Leads && unit.isBoss))
            return false;
        return !BattleUIManager.IsLesson || (unit.isMyCamp ? hpvalue < Frail : model.Leads);
    }

    void Follow(ModelPoints model, bool isHerd)
    {
        var above = new Vector3(0f, 10f, 0f);
        // Of two teams everybody is as tall as the others, and each has his bar.
        const float hat = 1.28f, large = 1.35f;
        var isArena = BattleManager.Instance.Rules.IsArena;
        Transform.LocalScale = new Vector3(isArena ? large : 1f);
        if (isArena && Camera.Main is { } camera)
            UIFollow.Place(Transform, model.Seen(SocketName.Root) + camera.Transform.Up * (3f * hat * model.Stature), above);
        // Whoever leads keeps his face free.
        else if (model.Leads)
            UIFollow.Place(Transform, model.Seen(SocketName.Root), new Vector3(0f, -24f, 0f));
        // In a herd it has to be clear whose it is.
        else if (isHerd)
            UIFollow.Place(Transform, Vector3.Lerp(model.Seen(SocketName.Root), model.Seen(SocketName.Top), 1.15f), above);
        else
            UIFollow.Place(Transform, model.OverHat, above);
    }

    /// <summary>Of a boss's company one looks at him.</summary>
    static bool IsLed(BattleUnit unit) => BattleManager.Instance is { boss: { IsDead: false, prepareing: false } boss } battle && unit != boss
        && unit.camp == boss.camp && !battle.Rules.IsHerd;

    /// <summary>The dearer, the larger.</summary>
    void ShowWorth(int points)
    {
        coin.SceneObject.Active = points > 0;
        if (points <= 0 || points == shownWorth)
            return;
        shownWorth = points;
        worth.Text = $"{points}";
        coin.Transform.LocalScale = new Vector3(points < Dear ? 1f : points < 2 * Dear ? 1.4f : 1.7f);
    }

    void ShowBrink(in Land.Brink awaited)
    {
        brink.SceneObject.Active = awaited.Share > 0f;
        if (awaited.Share <= 0f)
            return;
        brinkFill.SpriteName = awaited.IsThreat ? "disc.red" : "disc.gold";
        brinkFill.FillAmount = awaited.Share;
        brinkSign.SpriteName = awaited.Sign;
        // Above a boss's head the screen ends. What threatens the wall throbs.
        var isBoss = target!.isBoss;
        var throb = awaited.IsThreat ? 1f + 0.1f * MathF.Sin((float)Clock.Now * 12f) : 1f;
        brink.Transform.LocalPosition = isBoss ? new Vector3(-180f, -110f, 0f) : new Vector3(0f, 44f + awaited.Up, 0f);
        brink.Transform.LocalScale = new Vector3((isBoss ? 2.3f : 1f) * throb);
    }

    void Release()
    {
        SetVisible(false);
        brink.SceneObject.Active = coin.SceneObject.Active = false;
        var unit = target;
        target = null;
        if (BattleUIManager.Instance is not { } hud)
        {
            SceneObject.Destroy();
            return;
        }
        hud.ReleaseHPBar(SceneObject);
        if (unit != null)
            hud.RemoveUIHP(unit);
    }

    void SetVisible(bool isVisible) => hpSlider.SceneObject.Active = shieldSlider.SceneObject.Active = isVisible;
}
