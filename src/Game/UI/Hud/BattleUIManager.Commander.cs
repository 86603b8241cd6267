namespace Quillmark;

/// <summary>
/// The commander's panel: experience, the wall's health, mana, the burst, descriptions, and the red edge when the wall is in danger.
/// </summary>
public sealed partial class BattleUIManager
{
    [RunTime] public bool showBurst, showBurstE;

    /// <summary>Offset of the burst bar from the commander's place on the field.</summary>
    public Vector3 burstBarOffset = new(80f, -10f, 0f);

    /// <summary>Offset of the bar below a commander who walks or flies. On a wall it is beside him, where nobody stands.</summary>
    static readonly Vector3 belowWalker = new(0f, -155f, 0f);

    /// <summary>Seconds that a trailing bar waits, and the share by which it shrinks per second.</summary>
    [RunTime] public float chasingWaitTimeHP = 0.1f, chasingSpeedHP = 0.3f, chasingWaitTimeMana = 0.1f, chasingSpeedMana = 0.3f;
    [RunTime] public float waitedTimeHP, waitedTimeMana, accTimeForClick, tempValue;
    [RunTime] public bool isChasingHP, isChasingMana, showMana;

    /// <summary>
    /// The last measured unit: hit points with shield, the maximum, and the shares of hit points without and with shield.
    /// </summary>
    [RunTime] public double sumvalue, maxvalue, hpvalue, shieldvalue;
    [RunTime] public Card? showCard;

    /// <summary>The share of the wall's health below which the edge turns red, and the least and greatest strength of the red.</summary>
    [RunTime] public float showDangerValue = 0.3f, minEndValue = 0.2f, maxEndValue = 1f;
    [RunTime] public Tween? dangerTweener;
    bool isInDanger;
    (double, double, double) shownWall, shownExp;
    double shownMana = double.NaN;

    /// <summary>Cost of the card under the player's finger.</summary>
    [RunTime] public double PreUseMana { get; set; }

    public void ShowMagicDesc(Card card) => showCard = card;

    public void HideMagicDesc()
    {
        showCard = null;
        HideDescription();
    }

    public void ShowManaDesc() => showMana = true;

    public void HideManaDesc()
    {
        showMana = false;
        HideDescription();
    }

    public void SetBurstEnable(bool enable, Protagonist protagonist)
    {
        var isOwn = protagonist == Battle?.protagonist;
        (isOwn ? burstBar : burstBarE).SceneObject.Active = enable;
        if (isOwn)
            showBurst = enable;
        else
            showBurstE = enable;
    }

    public void EnterBurstMode(Protagonist protagonist)
    {
        BurstParticleOf(protagonist).Active = true;
        if (protagonist == Battle?.protagonist && !protagonist.IsGunSilent)
            Scripts.Tell("SoundManager.Effect", "rage");
    }

    public void LeaveBurstMode(Protagonist protagonist) => BurstParticleOf(protagonist).Active = false;

    public void UpdatePlayerInfo()
    {
        if (Rules.Layout == HudLayout.Team || Battle is not { wall: { } wall, protagonist: { } commander } battle)
            return;
        if (GameData.playerLvExpInfo is { } level)
        {
            playerExpBar.Value = Fraction(level.exp, level.levelUpExp);
            var before = shownExp;
            if (Changed(ref shownExp, (level.exp, level.levelUpExp, level.lv)))
            {
                if (before.Item3 > 0 && level.lv > before.Item3)
                    Leap(playerLvLabel.Transform.Parent!, 0.5f, 0.5f);
                playerExpLabel.Text = $"{HudText.Number(level.exp)}/{HudText.Number(level.levelUpExp)}";
                playerLvLabel.Text = $"{level.lv}";
            }
        }
        UpdateBurstBar(showBurst, burstBar, commander);
        UpdateBurstBar(showBurstE, burstBarE, battle.protagonistE);

        // A silent gun has no burst and no rate of fire.
        clickRateLabel.Transform.Parent!.SceneObject.Active = !commander.IsGunSilent;
        burstBar.SceneObject.Active = showBurst && !commander.IsGunSilent;

        accTimeForClick += Clock.Delta;
        if (accTimeForClick > 0.3f)
        {
            accTimeForClick = 0f;
            // In modes where taps don't shoot, the gun fires only automatically.
            clickRateLabel.Text = commander.aa.autoAttackOn || !commander.ctrlShoot ? "Auto Click" : $"{commander.shootCount} Click/s";
        }

        MeasureHealth(wall);
        playerHPBar.Value = (float)hpvalue;
        playerShieldBar.Value = (float)shieldvalue;
        if (Changed(ref shownWall, (wall.HP, wall.Shield, maxvalue)))
            playerHPLabel.Text = HudText.Health(wall.HP, wall.Shield, maxvalue);
        Trail(playerHPReduceBar, playerHPBar.Value, ref isChasingHP, ref waitedTimeHP, chasingWaitTimeHP, chasingSpeedHP);

        playerManaBar.Value = Fraction(commander.mana - PreUseMana, commander.maxMana);
        tempValue = Fraction(commander.mana, commander.maxMana);
        Trail(playerManaReduceBar, tempValue, ref isChasingMana, ref waitedTimeMana, chasingWaitTimeMana, chasingSpeedMana);
        if (Math.Round(commander.mana, 1) is var mana && mana != shownMana)
            playerManaLabel.Text = (shownMana = mana).ToString("f1", HudText.Signs);
        UpdateRecordInfo();
    }

    public void UpdateShowCardInfo()
    {
        if (showCard is not { } card)
            return;
        var text = card.desc ?? "";
        ReadOnlySpan<double> values = [card.value1, card.value2, card.value3];
        var own = Battle?.protagonist?.magicPower ?? 0;
        for (var i = 0; i < values.Length; i++)
        {
            // Some battles and rules give a card power of its own, which one of the values may ignore.
            var power = i + 1 == card.ownValue ? own : own + card.magicPower;
            text = text.Replace($"{{{i + 1}}}", values[i].ToString("0.##", HudText.Signs))
                .Replace($"{{{"xyz"[i]}}}", HudText.Number(values[i] * power));
        }
        Describe($"[ffce37]{card.name}[-]\n{text}");
    }

    public void UpdateShowManaInfo()
    {
        if (showMana && Battle?.protagonist is { } commander)
            Describe(HudText.Text(693, (int)commander.mana, (int)commander.maxMana, (int)commander.manaRecoverSpd));
    }

    public void UpdateMagicBuffInfo()
    {
        if (Battle?.protagonist is not { } commander)
        {
            magicBuffGrid.SceneObject.Active = false;
            return;
        }
        for (var i = 0; i < magicBuffUIs.Length; i++)
            magicBuffUIs[i].ApplyInfo(i < commander.magicCards.Count ? commander.magicCards[i] : null);
        magicBuffGrid.SceneObject.Active = true;
        magicBuffGrid.Reposition();
    }

    /// <summary>Shows one pulse of the red edge, stronger the weaker the wall is. The next pulse measures the wall again.</summary>
    public void SetDanger()
    {
        var left = playerShieldBar.Value;
        var end = left > showDangerValue ? 0f : MathF.Max(minEndValue, maxEndValue * (1f - left / showDangerValue));
        if (end > 0f && !isInDanger)
            Audio.PlayNamed?.Invoke("wall_alarm", Vector3.Zero);
        isInDanger = end > 0f;
        dangerTweener = Tween.Run(1.2f, share => dangerMask.Alpha = end * share).With(Ease.OutSine).Loop(2, backAndForth: true)
            .On(dangerMask).OnComplete(SetDanger);
    }

    public void CancelDanger()
    {
        dangerTweener?.Rewind();
        dangerTweener?.Kill();
        dangerTweener = null;
    }

    static bool Changed<T>(ref T shown, T now) where T : struct, IEquatable<T>
    {
        if (shown.Equals(now))
            return false;
        shown = now;
        return true;
    }

    void MeasureHealth(BattleUnit unit)
    {
        sumvalue = unit.HP + unit.Shield;
        maxvalue = Math.Max(sumvalue, unit.MaxHP);
        hpvalue = Fraction(unit.HP, maxvalue);
        shieldvalue = Fraction(sumvalue, maxvalue);
    }

    /// <summary>Lets a bar follow the one in front of it: a loss stays visible for a moment, a gain is followed at once.</summary>
    static void Trail(Slider bar, float front, ref bool isChasing, ref float waited, float wait, float speed)
    {
        if (isChasing && waited < wait)
            waited += Clock.Delta;
        else if (isChasing)
            bar.Value -= speed * Clock.Delta;
        if (bar.Value < front)
            (bar.Value, isChasing) = (front, false);
        else if (bar.Value > front && !isChasing)
            (isChasing, waited) = (true, 0f);
    }

    void UpdateBurstBar(bool isShown, Slider bar, Protagonist? commander)
    {
        if (!isShown || commander == null)
            return;
        bar.Value = Fraction(commander.burstEnergy, commander.burstEnergyNeed);
        if (commander.ctrlMove)
            PlaceBurstBar(bar, commander);
    }

    void PlaceBurstBar(Slider bar, Protagonist? commander)
    {
        if (commander == null)
            return;
        UIFollow.Place(bar.Transform, commander.theUnit.position, commander.ctrlMove ? belowWalker : burstBarOffset);
        if (!commander.ctrlMove || !cannonSign.SceneObject.Active)
            return;
        // Keep the bar beside the cannon's sign, however far to the side the commander walks.
        var (place, half) = (bar.Transform.LocalPosition, bar.Get<Widget>()!.Width * bar.Transform.LocalScale.X / 2f);
        bar.Transform.LocalPosition = place with { X = MathF.Min(place.X, Edge(cannonSign, 0f, 0f).X - half) };
    }

    SceneObject BurstParticleOf(Protagonist commander) => commander == Battle?.protagonist ? burstParticle : burstParticleE;

    void Describe(string text)
    {
        magicDescLabel.SceneObject.Active = true;
        magicDescLabel.Text = text;
        magicDescBorderAnchor.UpdateAnchors();
    }

    void HideDescription()
    {
        if (showCard == null && !showMana)
            magicDescLabel.SceneObject.Active = false;
    }
}
