namespace Quillmark;

/// <summary>
/// One of the commander's cards. While it is held, it aims; released over the field, it is used there; tapped, it finds its target itself.
/// A key works like a finger.
/// </summary>
public sealed class MagicIconUI : Component, IPressable, IClickable
{
    /// <summary>Squared distance in pixels beyond which a finger has moved.</summary>
    const float MovedDistance = 1000f;
    const float TapSeconds = 0.3f;

    /// <summary>Seconds for which a refused card shows the reason.</summary>
    const float ToldFor = 1.5f;

    /// <summary>Index in the commander's list of cards.</summary>
    public int index;
    public Picture border, maskCD;
    public Picture? icon;
    public SceneObject maskMana, lockGo, sealGo;
    public Label sealCountLabel;

    /// <summary>The cost and its icon, which an empty slot doesn't show.</summary>
    public Label? costLabel;
    public SceneObject? costRoot;
    public Label? nameLabel;

    /// <summary>Shown while the card can be used.</summary>
    public SceneObject? readyGo;

    [RunTime] public Protagonist? protagonist;
    [RunTime] public Card? cardCache;
    [RunTime] public bool pressed, manaEnough, cantuse, cantusetemp;
    [RunTime] public UITouch? touch;
    [RunTime] public float accTimeForDesc, cd;
    [RunTime] public double needMana;
    [RunTime] public Vector3 worldPos;
    double shownCost = -1;
    double toldUntil;

    /// <summary>Whether the last tap found no target, because the enemies are still entering.</summary>
    bool isAimless;

    /// <summary>Whether this card shows its marker on the field.</summary>
    bool isMarking;

    public bool IsTouchMoved => touch != null && touch.TotalDelta.LengthSquared() > MovedDistance;

    bool IsKey => touch is { Id: < 0 };

    /// <summary>Whether this card's own finger is over the field. A key has no place: the pointer's counts.</summary>
    bool IsOverField => touch != null && Touch.Find(touch.Position) == null;

    static BattleManager Battle => BattleManager.Instance;
    static bool IsBattleOn => BattleManager.Instance is { started: true, ended: false };
    static IBattleUIManager? BattleUI => BattleUIManager.Instance;

    public void Init()
    {
        icon ??= Get<Picture>()!;
        protagonist = Battle.protagonist;
        cardCache = protagonist != null && index < protagonist.magicCards.Count ? protagonist.magicCards[index] : null;
        border.SpriteName = $"Treasure{cardCache?.quality ?? 0}";
        icon.SpriteName = cardCache == null ? "null" : $"{cardCache.id}";
        maskCD.FillAmount = 0f;
        maskMana.Active = sealGo.Active = sealCountLabel.SceneObject.Active = false;
        lockGo.Active = !Scripts.Ask<int, bool>("GetInBattleTreasureUnlockState", index);
        icon.Transform.LocalPosition = icon.Transform.LocalPosition with { Y = 0f };
        icon.Transform.LocalScale = Vector3.One;
        (cantuse, pressed, toldUntil) = (false, false, 0f);
        if (costRoot != null)
            costRoot.Active = cardCache != null;
        if (nameLabel != null)
            nameLabel.Text = cardCache?.name ?? "";
    }

    public void OnPress(bool isPressed)
    {
        if (cardCache is not { } card || pressed == isPressed)
            return;
        pressed = isPressed;
        Lift(isPressed ? 1f : -1f);
        if (!isPressed)
        {
            Release(card);
            return;
        }
        (touch, isMarking) = (Touch.CurrentTouch, false);
        if (BattleUI is { } hud)
            hud.PreUseMana = card.Cost;
        accTimeForDesc = BattleConst.MagicDescPopNeedTime;
    }

    /// <summary>Removes one seal. This comes after the release, so the tap that removes the last seal doesn't use the card.</summary>
    public void OnClick()
    {
        if (cardCache is { sealCount: > 0 } card)
            card.sealCount--;
    }

    protected override void OnFrame()
    {
        if (cardCache is not { } card || protagonist == null)
            return;
        needMana = card.Cost;
        manaEnough = protagonist.mana >= needMana;
        cd = card.CD > 0f ? card.accTimeForCD / card.CD : 1f;
        cantusetemp = !manaEnough || cd < 1f;
        if (cantuse && !cantusetemp && !card.isIdle)
            Tween.ScaleBy(Transform, new Vector3(0.1f, 0.1f, 0f), 0.2f).Loop(2, backAndForth: true);
        cantuse = cantusetemp;
        if (readyGo != null)
            readyGo.Active = !cantuse && !card.isIdle && card.sealCount <= 0 && IsBattleOn;

        maskCD.FillAmount = Math.Clamp(1f - cd, 0f, 1f);
        maskMana.Active = !manaEnough;
        sealGo.Active = sealCountLabel.SceneObject.Active = card.sealCount > 0;
        // A count from 100 on means that the card stays sealed, and isn't shown.
        if (card.sealCount > 0)
            sealCountLabel.Text = card.sealCount < 100 ? $"{card.sealCount}" : "";
        if (costLabel != null && shownCost != needMana)
            costLabel.Text = $"{Math.Ceiling(shownCost = needMana)}";
        if (toldUntil > 0)
            Tell(card);
        if (pressed)
            Aim(card);
    }

    void Aim(Card card)
    {
        if (!IsBattleOn)
        {
            OnPress(false);
            return;
        }
        var marks = card.sealCount <= 0 && IsOverField;
        // Hide only this card's marker: another card may show one for another finger.
        if (isMarking && !marks)
            Battle.HideMarkers();
        isMarking = marks;
        if (marks && card.markerType == MarkerType.None)
            Battle.ShowMeant(card, !cantuse);
        else if (marks)
        {
            worldPos = FieldPoint;
            Battle.ShowMarker(card.markerType, worldPos, card.markerRadius, !cantuse && !Battle.IsTooSoon(card, worldPos));
        }
        if (IsTouchMoved)
        {
            accTimeForDesc = 0f;
            HideDesc(card);
        }
        else if (Countdown.Ends(ref accTimeForDesc, Clock.Delta))
            BattleUI?.ShowMagicDesc(card);
    }

    void Release(Card card)
    {
        // Another finger may still hold another card.
        if (BattleUI is { } hud)
            hud.PreUseMana = Hud.OfBattle?.magicIcons.FirstOrDefault(static icon => icon.pressed)?.cardCache?.Cost ?? 0;
        HideDesc(card);
        if (BattleManager.Instance is not { } battle)
            return;
        battle.HideMarkers();
        if (card.sealCount > 0 || !IsBattleOn)
            return;
        if (touch is { IsLost: true } || !IsOverField && !IsTap)
            return;
        var place = IsOverField && !IsStray(card, battle) ? FieldPoint : Nearest(card, battle);
        isAimless = place == null;
        if (cantuse || isAimless)
            Refuse();
        else
            protagonist!.UseMagic(index, place!.Value);
    }

    /// <summary>Hides the description, unless it is that of another card under another finger.</summary>
    static void HideDesc(Card card)
    {
        if (Hud.OfBattle is not { showCard: { } read } || read == card)
            BattleUI?.HideMagicDesc();
    }

    /// <summary>Whether this was a short tap on the card, which then finds its target itself.</summary>
    bool IsTap => touch is { HeldFor: <= TapSeconds } && !IsTouchMoved;

    /// <summary>Shakes the card and shows the reason in place of its name. If mana is missing, the cost is highlighted, too.</summary>
    void Refuse()
    {
        toldUntil = Clock.Now + ToldFor;
        Tell(cardCache!);
        Tween.MoveBy(icon!.Transform, new Vector3(9f, 0f, 0f), 0.05f).Loop(6, backAndForth: true);
        if (!manaEnough && costRoot != null)
            Tween.ScaleBy(costRoot.Transform, new Vector3(0.5f, 0.5f, 0f), 0.15f).Loop(2, backAndForth: true);
        Audio.PlayNamed?.Invoke("panel_close", Vector3.Zero);
    }

    /// <summary>Shows what is missing, counted down, and the name again when that is over.</summary>
    void Tell(Card card)
    {
        if (Clock.Now >= toldUntil || !cantuse && !isAimless)
            toldUntil = 0f;
        if (nameLabel != null)
            nameLabel.Text = toldUntil == 0f ? card.name ?? "" : "[ff9a80]" + (card.isIdle ? HudText.Told("cardIdle", 0)
                : cd < 1f ? HudText.Told("cardWaits", Math.Ceiling(card.CD - card.accTimeForCD))
                : manaEnough ? HudText.Told("cardAimless", 0) : HudText.Told("cardPoor", Math.Ceiling(needMana - protagonist!.mana)));
    }

    /// <summary>Whether a short press of a key would aim at the empty ground where the pointer happens to be, or waste an idle card.</summary>
    bool IsStray(Card card, BattleManager battle) => IsKey && IsTap
        && (card.isIdle || IsToStrike(card, battle) && !battle.Under(card, FieldPoint).Exists(static unit => !unit.prepareing));

    /// <summary>Whether the card is meant for enemies. Where the commander is alone, this also holds for one that helps heroes.</summary>
    static bool IsToStrike(Card card, BattleManager battle) =>
        card.helps == null || card.helps == "heroes" && Array.TrueForAll(battle.heros, static hero => hero == null);

    Vector3? Nearest(Card card, BattleManager battle)
    {
        if (card.isIdle)
            return null;
        return battle.NearestTo(card.master!.theUnit)?.transform.position ?? (card.markerType == MarkerType.None ? FieldPoint : null);
    }

    /// <summary>The ground under the finger.</summary>
    Vector3 FieldPoint => touch == null ? Vector3.Zero : BattleCore.ScreenToBattlePoint(new Vector3(touch.Position, 0f));

    void Lift(float way)
    {
        Tween.MoveBy(icon!.Transform, new Vector3(0f, 15f * way, 0f), 0.4f);
        Tween.ScaleBy(icon.Transform, new Vector3(0.2f * way), 0.4f);
    }
}
