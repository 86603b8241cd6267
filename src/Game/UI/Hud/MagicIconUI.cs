namespace Quillmark;

/// <summary>
/// One of the commander's cards: held, it aims; let go over the field, it is used there; tapped, it finds its target itself. A key works
/// like a finger.
/// </summary>
public sealed class MagicIconUI : Component, IPressable, IClickable
{
    /// <summary>Pixels squared beyond which a finger has moved.</summary>
    const float MovedDistance = 1000f;
    const float TapSeconds = 0.3f;

    /// <summary>A tap that comes so many seconds before its card is ready, or before an enemy is there, counts then.</summary>
    const float Soon = 1f, Arrival = 2.5f;

    /// <summary>Seconds to read why it does nothing.</summary>
    const float ToldFor = 1.5f;

    /// <summary>Place in the commander's list.</summary>
    public int index;
    public Picture border, maskCD;
    public Picture? icon;
    public SceneObject maskMana, lockGo, sealGo;
    public Label sealCountLabel;

    /// <summary>Price and its drop; not there for an empty place.</summary>
    public Label? costLabel;
    public SceneObject? costRoot;
    public Label? nameLabel;

    /// <summary>Shines while the card can be used.</summary>
    public SceneObject? readyGo;

    [RunTime] public Protagonist? protagonist;
    [RunTime] public Card? cardCache;
    [RunTime] public bool pressed, manaEnough, cantuse;
    [RunTime] public UITouch? touch;
    [RunTime] public float accTimeForDesc, cd;
    [RunTime] public double needMana;
    [RunTime] public Vector3 worldPos;
    double shownCost = -1;
    Vector3? wantedAt;
    float wantedUntil, toldUntil;
    Tween? beat;

    public bool IsTouchMoved => touch != null && touch.TotalDelta.LengthSquared() > MovedDistance;

    /// <summary>A key has no place of its own: the pointer shows where its card is to go.</summary>
    bool IsOverField => touch is { Id: < 0 } ? Touch.Find(touch.Position) == null : !Touch.isOverUI01;

    static BattleManager Battle => BattleManager.Instance;
    static bool IsBattleOn => BattleManager.Instance is { started: true, ended: false };
    static IBattleUIManager? Hud => BattleUIManager.Instance;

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
        (cantuse, pressed, wantedUntil, toldUntil) = (false, false, 0f, 0f);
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
        touch = Touch.CurrentTouch;
        if (Hud is { } hud)
            hud.PreUseMana = card.Cost;
        accTimeForDesc = BattleConst.MagicDescPopNeedTime;
    }

    /// <summary>Comes after the release: the tap that breaks the last seal doesn't use the card.</summary>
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
        var cantusetemp = !manaEnough || cd < 1f;
        if (cantuse && !cantusetemp)
            Tween.ScaleBy(Transform, new Vector3(0.1f, 0.1f, 0f), 0.2f).Loop(2, backAndForth: true);
        cantuse = cantusetemp;
        if (readyGo != null)
            readyGo.Active = !cantuse && card.sealCount <= 0 && IsBattleOn;

        maskCD.FillAmount = Math.Clamp(1f - cd, 0f, 1f);
        maskMana.Active = !manaEnough;
        sealGo.Active = sealCountLabel.SceneObject.Active = card.sealCount > 0;
        // Nobody counts down to the end of a battle.
        if (card.sealCount > 0)
            sealCountLabel.Text = card.sealCount < 100 ? $"{card.sealCount}" : "";
        if (costLabel != null && shownCost != needMana)
            costLabel.Text = $"{Math.Ceiling(shownCost = needMana)}";
        if (toldUntil > 0f && Clock.Now >= toldUntil)
            (nameLabel!.Text, toldUntil) = (card.name ?? "", 0f);
        if (pressed)
            Aim(card);
        if (wantedUntil > 0f)
            UseLater(card);
    }

    /// <summary>
    /// It waits for its time and for an enemy, also for a boss who still speaks; until then it beats. Where nobody comes, it isn't spent. While the
    /// fight is halted nobody can come: then it waits until that goes on, and says so.
    /// </summary>
    void UseLater(Card card)
    {
        if (BattleTLCManager.Instance is { interruption: true })
        {
            wantedUntil = (float)Clock.Now + Arrival;
            Tell("[ffe08a]" + HudText.Told("cardNext", 0), seconds: 0.2f);
        }
        if (!cantuse && IsBattleOn && ((card.meant is { IsDead: false, prepareing: false } meant ? meant.position : wantedAt) ?? Nearest(card, Battle)) is { } place)
        {
            wantedUntil = 0f;
            if (wantedAt == null)
                card.meant = null;
            protagonist!.UseMagic(index, place);
        }
        else if (Clock.Now >= wantedUntil && Battle.boss is not { prepareing: true })
        {
            wantedUntil = 0f;
            Refuse();
        }
        else if (beat is not { IsAlive: true })
            beat = Tween.ScaleBy(icon!.Transform, new Vector3(0.16f, 0.16f, 0f), 0.2f).Loop(2, backAndForth: true);
    }

    /// <summary>No enemy is on the field, nor his wall or what the land has for a blow, and nobody of one's own in its circle.</summary>
    bool IsWasted(Card card, Vector3 place) => card.markerType != MarkerType.None && Nearest(card, Battle) == null
        && Battle.wallE == null && Battle.Land?.Thing == null
        && !(card.markerType == MarkerType.Circle && Battle.GetTheNearestUnit(place, card.master!.theUnit.camp, out var away, true, false) != null
            && away < card.markerRadius);

    void Aim(Card card)
    {
        if (!IsBattleOn)
        {
            OnPress(false);
            return;
        }
        if (card.sealCount > 0 || !IsOverField)
            Battle.HideMarkers();
        else
        {
            worldPos = touch == null ? Vector3.Zero : BattleInput.CardPlace(touch.Position, card);
            Battle.ShowMarker(card.markerType, worldPos, card.markerRadius);
        }
        if (IsTouchMoved)
        {
            accTimeForDesc = 0f;
            Hud?.HideMagicDesc();
        }
        else if (accTimeForDesc > 0f && (accTimeForDesc -= Clock.Delta) <= 0f)
            Hud?.ShowMagicDesc(card);
    }

    void Release(Card card)
    {
        if (Hud is { } hud)
        {
            hud.PreUseMana = 0;
            hud.HideMagicDesc();
        }
        if (BattleManager.Instance is not { } battle)
            return;
        battle.HideMarkers();
        if (card.sealCount > 0 || !IsBattleOn)
            return;
        (var target, card.meant) = TargetOf(card, battle);
        if (target == null && !IsTap)
            return;
        // A boss who still speaks can't be hurt yet.
        if (card.meant is { prepareing: true } || target is { } point && IsWasted(card, point))
            target = null;
        if (target is { } place && !cantuse)
            protagonist!.UseMagic(index, place);
        else if (manaEnough && card.CD - card.accTimeForCD < Soon)
            (wantedAt, wantedUntil) = (target, (float)Clock.Now + Arrival);
        else
            Refuse();
    }

    bool IsTap => touch is { HeldFor: <= TapSeconds } && !IsTouchMoved;

    /// <summary>Shakes its head, and its name says for a moment why. Where mana is missing, the price stands out.</summary>
    void Refuse()
    {
        var card = cardCache!;
        Tell("[ff9a80]" + (cd < 1f ? HudText.Told("cardWaits", Math.Ceiling(card.CD - card.accTimeForCD))
            : !manaEnough ? HudText.Told("cardPoor", Math.Ceiling(needMana - protagonist!.mana)) : HudText.Told("cardIdle", 0)), ToldFor);
        Tween.MoveBy(icon!.Transform, new Vector3(9f, 0f, 0f), 0.05f).Loop(6, backAndForth: true);
        if (!manaEnough && costRoot != null)
            Tween.ScaleBy(costRoot.Transform, new Vector3(0.5f, 0.5f, 0f), 0.15f).Loop(2, backAndForth: true);
        Audio.PlayNamed?.Invoke("panel_close", Vector3.Zero);
    }

    /// <summary>In place of its name.</summary>
    void Tell(string line, float seconds)
    {
        if (nameLabel != null)
            (nameLabel.Text, toldUntil) = (line, (float)Clock.Now + seconds);
    }

    /// <summary>Over the field, whom or what one sees under the finger. On the card, only a short tap counts: then the nearest enemy.</summary>
    (Vector3? Place, BattleUnit? Meant) TargetOf(Card card, BattleManager battle)
    {
        if (IsOverField)
            return touch == null ? (Vector3.Zero, null) : BattleInput.AimOfCard(touch.Position, card);
        return (IsTap ? Nearest(card, battle) : null, null);
    }

    Vector3? Nearest(Card card, BattleManager battle)
    {
        var own = card.master!.theUnit;
        return battle.GetTheNearestUnit(own.position, 3 - own.camp, out _, true, false)?.transform.position
            ?? (card.markerType == MarkerType.None ? FieldPoint() : null);
    }

    Vector3 FieldPoint() => touch == null ? Vector3.Zero : BattleInput.CardPlace(touch.Position, cardCache!);

    void Lift(float way)
    {
        Tween.MoveBy(icon!.Transform, new Vector3(0f, 15f * way, 0f), 0.4f);
        Tween.ScaleBy(icon.Transform, new Vector3(0.2f * way), 0.4f);
    }
}
