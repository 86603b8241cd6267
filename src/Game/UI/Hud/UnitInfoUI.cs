namespace Quillmark;

/// <summary>
/// The small health bar over a unit. It appears with the first damage or shield, and returns to its pool when the unit is gone.
/// </summary>
public sealed class UnitInfoUI : Component
{
    public static string hpBarRed = "progress_red", hpBarBlue = "progress.PNG";

    /// <summary>The bars of hit points and shield. The shield's bar is the longer one, so it lies behind.</summary>
    public Slider hpSlider, shieldSlider;

    /// <summary>A disc that fills up until something happens, and the sign for that.</summary>
    public Picture brink, brinkFill, brinkSign;

    /// <summary>A coin with the points that a hunted animal gives, or with another number of the unit.</summary>
    public Picture coin;
    public Label worth;
    int shownWorth;

    /// <summary>The least share of the bar that is shown while the unit lives.</summary>
    const float Alive = 0.09f;

    [RunTime] public BattleUnit? target;
    [RunTime] public bool hasShowed;
    [RunTime] public double maxvalue, hpvalue, shieldvalue;

    public void Init(BattleUnit unit)
    {
        hasShowed = false;
        target = unit;
        hpSlider.Foreground!.SpriteName = unit.camp == BattleManager.Instance.myCamp ? hpBarBlue : hpBarRed;
        // Of eighteen fighters in a throng, faces matter more than bars.
        Transform.LocalScale = new Vector3(ModeRules.Current.IsArena ? 0.75f : 1f);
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
        // A hunted animal that has crossed the field walks off it and gives no points any more.
        var isThere = model.Actor.IsShown && land?.Hides(target) != true && !(isHerd && model.Actor.Side == Side.None);
        var isShown = hasShowed && isThere;
        SetVisible(isShown);
        ShowWorth(!isThere ? 0
            : isHerd ? (int)target.num1 : land?.NumberOn(target) ?? 0);
        var awaited = Moment.Spot > 0f ? default : land?.BrinkOf(target) ?? default;
        ShowBrink(awaited);
        if (!isShown && awaited.Share <= 0f && !coin.SceneObject.Active)
            return;
        hpSlider.Value = MathF.Max(Alive, (float)hpvalue);
        shieldSlider.Value = target.Shield > 0 ? (float)shieldvalue : 0f;
        Follow(model, isHerd);
    }

    /// <summary>
    /// Places the bar above the unit's hat. Leaders and valuable animals have it below their feet, which leaves face and crown free; in the
    /// sky it is in front of them.
    /// </summary>
    void Follow(ModelPoints model, bool isHerd)
    {
        const float above = 10f, below = -24f;
        var (place, up) = !model.Actor.Leads && !(isHerd && model.Actor.HasCrown)
            ? (isHerd ? model.Seen(SocketName.Top) : model.OverHat, above)
            : BattleManager.Instance.Rules.GroundMoves ? (Vector3.Lerp(model.Seen(SocketName.Root), model.Seen(SocketName.Mid), 0.4f), 0f)
            : (model.UnderFeet, below);
        UIFollow.Place(Transform, place, new Vector3(0f, up, 0f));
    }

    /// <summary>Shows the coin, larger for more points.</summary>
    void ShowWorth(int points)
    {
        coin.SceneObject.Active = points > 0;
        if (points <= 0 || points == shownWorth)
            return;
        shownWorth = points;
        worth.Text = $"{points}";
        coin.Transform.LocalScale = new Vector3(points < Leaders.Dear ? 1f : points < 2 * Leaders.Dear ? 1.4f : 1.7f);
    }

    void ShowBrink(in Land.Brink awaited)
    {
        brink.SceneObject.Active = awaited.Share > 0f;
        if (awaited.Share <= 0f)
            return;
        brinkFill.SpriteName = awaited.IsThreat ? "disc.red" : "disc.gold";
        brinkFill.FillAmount = awaited.Share;
        brinkSign.SpriteName = awaited.Sign;
        // Above a boss there is no room on the screen, and below him stand those on the wall: his disc is beside him, or before him if he
        // stands at the field's edge, and always above the commander. A threat to the player throbs.
        const float beside = -240f, up = 40f, radius = 80f;
        var isBoss = target!.isBoss;
        var throb = awaited.IsThreat ? 1f + 0.1f * MathF.Sin(Clock.SinceSceneLoad * 12f) : 1f;
        var overHat = isBoss && BattleManager.Instance?.protagonist?.theUnit.modelPoints is { IsDestroyed: false } own
            ? UIFollow.PlaceIn(Transform.Parent, own.OverHat).Y : float.NegativeInfinity;
        brink.Transform.LocalPosition = isBoss
            ? new Vector3(MathF.Max(beside, Hud.Free.Left + radius - Transform.LocalPosition.X),
                MathF.Max(up, overHat + radius - Transform.LocalPosition.Y), 0f)
            : new Vector3(0f, 44f + awaited.Up, 0f);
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
