namespace Quillmark.Game.Tests;

/// <summary>The player's cards under his finger and his keys.</summary>
public class HudCardTests
{
    const float Frame = 0.02f;

    readonly HudStage stage = new HudStage().Begin();
    readonly MagicIconUI button;
    readonly Protagonist commander;

    public HudCardTests()
    {
        (button, commander) = (stage.Hud.magicIcons[1], stage.Battle.protagonist!);
        commander.manaRecoverSpd = 0;
        // Waits for an enemy to hit.
        stage.Until(() => stage.Battle.campUnitsDic[2].Exists(static unit => !unit.prepareing));
        commander.RefreshState();
        World.Frame();
    }

    Card Card => commander.magicCards[1]!;
    bool WasUsed => commander.mana < commander.maxMana;

    static Vector2 PlaceOf(Transform widget)
    {
        var pixel = UIRoot.Current!.Camera!.WorldToScreen(widget.Position);
        return new Vector2(pixel.X, pixel.Y);
    }

    void Hold(Vector2 place, float seconds)
    {
        Input.ReportPointer(place, true);
        Hold(seconds);
    }

    static void Hold(float seconds)
    {
        for (var time = 0f; time < seconds; time += Frame)
            World.Frame();
    }

    void Release(Vector2 place)
    {
        Input.ReportPointer(place, false);
        World.Frame();
        World.Frame();
    }

    [Theory]
    [InlineData(0.1f, true)]
    [InlineData(0.5f, false)]
    public void OnlyAShortTapChoosesTheTargetByItself(float seconds, bool isUsed)
    {
        var place = PlaceOf(button.Transform);
        Hold(place, seconds);
        Assert.Equal(Card.Cost, stage.Hud.PreUseMana);
        Release(place);
        Assert.Equal((isUsed, 0.0), (WasUsed, stage.Hud.PreUseMana));
    }

    [Fact]
    public void ATouchedCardShowsItsPriceInMana()
    {
        button.OnPress(true);
        Assert.Equal(Card.Cost, stage.Hud.PreUseMana);
    }

    [Fact]
    public void ACardReleasedOverTheFieldIsUsedThere()
    {
        var (from, to) = (PlaceOf(button.Transform), new Vector2(Screen.Width / 2f, Screen.Height / 2f));
        Hold(from, 0.4f);
        Hold(to, 0.4f);
        Assert.True(stage.Battle.markers[(int)Card.markerType - 1].Active);
        Release(to);
        Assert.True(WasUsed);
        Assert.False(stage.Battle.markers[(int)Card.markerType - 1].Active);
    }

    /// <summary>When another window comes to the front, the system reports that finger and keys are released.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ACardReleasedByTheSystemIsNotPlayed(bool isKey)
    {
        if (isKey)
            Input.ReportKey(Key.Digit2, true);
        else
            Hold(PlaceOf(button.Transform), 0.4f);
        Hold(new Vector2(Screen.Width / 2f, Screen.Height / 2f), 0.4f);
        Assert.True(stage.Battle.markers[(int)Card.markerType - 1].Active);
        Input.ReportKey(Key.Digit2, false);
        World.TellFocus(false);
        Input.LetGo();
        World.Frame();
        Assert.False(WasUsed);
        Assert.False(stage.Battle.markers[(int)Card.markerType - 1].Active);
    }

    /// <summary>One finger reads the next card while another one aims this card.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void AnotherFingerMayHoldAnotherCard(int finger, int other)
    {
        var (field, next) = (new Vector2(Screen.Width / 2f, Screen.Height / 2f), PlaceOf(stage.Hud.magicIcons[2].Transform));
        var marker = stage.Battle.markers[(int)Card.markerType - 1];
        Input.ReportFinger(finger, PlaceOf(button.Transform), TouchPhase.Began);
        World.Frame();
        Input.ReportFinger(finger, field, TouchPhase.Moved);
        Input.ReportFinger(other, next, TouchPhase.Began);
        Hold(0.4f);
        Assert.True(marker.Active);
        Hold(0.4f);
        Assert.StartsWith($"[ffce37]{commander.magicCards[2]!.name}[-]\n", stage.Hud.magicDescLabel.Text);
        Assert.True(stage.Hud.magicDescLabel.SceneObject.Active);
        Input.ReportFinger(other, next, TouchPhase.Ended);
        Hold(0.04f);
        Assert.Equal((true, Card.Cost), (marker.Active, stage.Hud.PreUseMana));
        Input.ReportFinger(finger, field, TouchPhase.Ended);
        World.Frame();
        Assert.True(WasUsed);
    }

    /// <summary>The player clicks on another tab while he holds the card's key.</summary>
    [Fact]
    public void ClosingTheDrawerReleasesACardHeldByItsKey()
    {
        Input.ReportPointer(new Vector2(Screen.Width / 2f, Screen.Height / 2f), false);
        Input.ReportKey(Key.Digit2, true);
        Hold(0.1f);
        stage.Hud.OnNormalBattleBtn2Click();
        Hold(1f);
        Assert.Equal((false, false, 0.0), (button.pressed, WasUsed, stage.Hud.PreUseMana));
        Assert.False(stage.Battle.markers[(int)Card.markerType - 1].Active);
    }

    /// <summary>The finger goes down, moves and is lifted between two frames.</summary>
    [Fact]
    public void ADragBetweenTwoFramesPlaysTheCard()
    {
        Vector2 from = PlaceOf(button.Transform), to = new(Screen.Width / 2f, Screen.Height * 0.6f);
        for (var i = 0; i <= 5; i++)
            Input.ReportPointer(Vector2.Lerp(from, to, i / 5f), true);
        Input.ReportPointer(to, false);
        Input.ReportPointer(from, false);
        for (var i = 0; i < 4; i++)
            World.Frame();
        Assert.True(WasUsed);
    }

    /// <summary>
    /// Released over the field, a card hits that place even if no enemy is there; tapped, a card that has to be aimed needs an enemy. A
    /// card that isn't ready isn't used later.
    /// </summary>
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    public void ADraggedCardHitsEmptyGroundButATappedOneNeedsAnEnemy(bool isOverField, bool isReady, bool isUsed)
    {
        Card.markerType = MarkerType.Circle;
        Card.accTimeForCD = isReady ? Card.CD : Card.CD - 0.3f;
        var place = isOverField ? new Vector2(Screen.Width / 2f, Screen.Height / 2f) : PlaceOf(button.Transform);
        var struck = default(Vector3?);
        stage.Battle.events.On(Ev.UseMagic, card => struck = card.thePos);
        stage.Battle.unitList.RemoveAll(static unit => unit.camp == 2);
        Hold(PlaceOf(button.Transform), 0.04f);
        Hold(place, 0.04f);
        Release(place);
        for (var time = 0f; time < 1f; time += Frame)
            World.Frame();
        Assert.Equal(isUsed ? BattleCore.ScreenToBattlePoint(new Vector3(place, 0f)) : null, struck);
    }

    /// <summary>Where a card helps nobody, a tap on it costs no mana.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ATapDoesNotWasteACardThatHelpsNobody(bool isIdle, bool isUsed)
    {
        Card.isIdle = isIdle;
        var place = PlaceOf(button.Transform);
        Hold(place, 0.1f);
        Assert.Equal(!isIdle, button.readyGo!.Active);
        Release(place);
        Assert.Equal(isUsed, WasUsed);
    }

    [Fact]
    public void AKeyUsesItsCardWhereThePointerStands()
    {
        Input.ReportPointer(new Vector2(Screen.Width / 2f, Screen.Height / 2f), false);
        World.Frame();
        Input.ReportKey(Key.Digit2, true);
        World.Frame();
        World.Frame();
        Assert.True(stage.Battle.markers[(int)Card.markerType - 1].Active);
        Input.ReportKey(Key.Digit2, false);
        World.Frame();
        World.Frame();
        Assert.True(WasUsed);
    }

    /// <summary>
    /// Holding the key shows where the card would hit; a short press chooses the target by itself. A card for heroes goes where the pointer
    /// is, but strikes like the others when the commander is alone.
    /// </summary>
    [Theory]
    [InlineData(0.04f, null, false, true)]
    [InlineData(0.5f, null, false, false)]
    [InlineData(0.04f, "heroes", false, false)]
    [InlineData(0.04f, "heroes", true, true)]
    public void AShortPressOfAKeyChoosesTheTargetByItself(float seconds, string? helps, bool isAlone, bool findsItsTarget)
    {
        (Card.markerType, Card.markerRadius, Card.helps) = (MarkerType.Circle, 1f, helps);
        if (isAlone)
            Array.Clear(stage.Battle.heros);
        var (corner, struck) = (new Vector2(Screen.Width * 0.9f, Screen.Height * 0.6f), default(Vector3?));
        stage.Battle.events.On(Ev.UseMagic, card => struck = card.thePos);
        Input.ReportPointer(corner, false);
        Input.ReportKey(Key.Digit2, true);
        for (var time = 0f; time < seconds; time += Frame)
            World.Frame();
        Input.ReportKey(Key.Digit2, false);
        stage.Until(() => struck != null);
        Assert.Equal(findsItsTarget, struck != BattleCore.ScreenToBattlePoint(new Vector3(corner, 0f)));
    }

    [Fact]
    public void ASealBreaksWithATapAndTheNextTapUsesTheCard()
    {
        Card.sealCount = 1;
        var place = PlaceOf(button.Transform);
        World.Frame();
        Assert.True(button.sealGo.Active);
        Hold(place, 0.1f);
        Release(place);
        Assert.Equal((0, false), (Card.sealCount, WasUsed));
        Hold(place, 0.1f);
        Release(place);
        Assert.True(WasUsed);
    }

    [Fact]
    public void TheDescriptionComesOnceAndGoesWhenTheFingerMoves()
    {
        var label = stage.Hud.magicDescLabel;
        var place = PlaceOf(button.Transform);
        Hold(place, 0.5f);
        Assert.False(label.SceneObject.Active);
        Hold(place, 0.2f);
        Assert.True(label.SceneObject.Active);
        Assert.StartsWith($"[ffce37]{Card.name}[-]\n", label.Text);
        Hold(place + new Vector2(0f, 45f), 0.1f);
        Assert.False(label.SceneObject.Active);
        Hold(place, 1f);
        Assert.False(label.SceneObject.Active);
    }

    /// <summary>The text has the card's strength in this battle, with two decimals at most.</summary>
    [Fact]
    public void AHeldCardTellsWhatItDoesInThisBattle()
    {
        (Card.desc, Card.value1, Card.value2, Card.magicPower) = ("{x}, {2}%", 1, 20.523157651784484, 700 - commander.magicPower);
        stage.Hud.ShowMagicDesc(Card);
        stage.Hud.UpdateShowCardInfo();
        Assert.EndsWith("\n700, 20.52%", stage.Hud.magicDescLabel.Text);
    }

    [Fact]
    public void TheEndOfTheBattleReleasesAHeldCard()
    {
        var place = PlaceOf(button.Transform);
        Hold(place, 0.1f);
        stage.Battle.ended = true;
        Hold(place, 0.1f);
        Assert.Equal((false, 0.0), (button.pressed, stage.Hud.PreUseMana));
        Release(place);
        Assert.False(WasUsed);
    }

    [Fact]
    public void AChipShowsTheRestOfACardsEffect()
    {
        stage.Battle.ended = true;
        var chip = stage.Hud.magicBuffUIs[0];
        BattleTLCManager.Instance!.interruption = true;
        var heroes = stage.Battle.heros.OfType<BattleUnit>().Take(3).ToList();
        var record = new CardBuffRecord { finalTime = 3.2f, enemyCount = 2, heros = heroes };
        var card = new Card { id = 7, buffRecord = record };
        chip.ApplyInfo(card);
        Assert.Equal(("4S", "X2", 3), (chip.timeLabel.Text, chip.enemyNumLabel.Text,
            chip.heros.Count(static hero => hero.SceneObject.Active)));
        (record.finalTime, record.enemyCount, record.heros) = (-1f, 0, null);
        chip.ApplyInfo(card);
        Assert.Equal(("NA", false, 0), (chip.timeLabel.Text, chip.enemyRoot.Active,
            chip.heros.Count(static hero => hero.SceneObject.Active)));
        record.finalTime = 0f;
        chip.ApplyInfo(card);
        Assert.False(chip.SceneObject.Active);
    }
}
