namespace Quillmark;

/// <summary>
/// What the player does in one step of a battle, wherever it comes from. The steps of one frame all see its touch, and each fires; but a
/// press starts only in the first of them.
/// </summary>
public readonly record struct BattleInput(bool Starts, bool WentDown, bool WentUp, bool IsHeld, Vector3 Point, bool IsOverHud)
{
    static BattleInput() => World.OnReset(static () => Source = FromPointer);

    /// <summary>Asked once a step with the step's number. A recording or a bot puts its own here.</summary>
    public static Func<int, BattleInput> Source { get; set; } = FromPointer;

    /// <summary>Where the enemy stands whom the player sees under his finger.</summary>
    public Vector3? Foe { get; init; }

    static BattleInput FromPointer(int step)
    {
        var touch = Input.Touches.Count > 0 ? Input.Touches[0] : default;
        var isTouched = Input.Touches.Count > 0;
        if (!isTouched)
            return default;
        return Of(touch, isFirstStep: step == BattleManager.Instance.fixedNumLast + 1, Touch.IsOverUI);
    }

    /// <summary>What a finger does there.</summary>
    public static BattleInput Of(TouchPoint touch, bool isFirstStep, bool isOverHud = false)
    {
        var (point, foe) = isOverHud ? (Vector3.Zero, null) : WhatItMeets(touch.Position);
        var wentDown = touch.Phase == TouchPhase.Began;
        var wentUp = touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled;
        // A finger that lets go, of a card as well, holds the gun no more.
        return new BattleInput(wentDown && isFirstStep, wentDown, wentUp, !wentUp, point, isOverHud) { Foe = foe?.position };
    }

    /// <summary>Where only damage counts, a tap means a dummy, wherever it falls: the nearest.</summary>
    static Vector3 Beside(Vector3 point)
    {
        var battle = BattleManager.Instance;
        return battle.Rules.Record == HudRecord.Damage && battle.GetTheNearestUnit(point, battle.enemyCamp, out _, true, false) is { } dummy
            ? dummy.position : point;
    }

    /// <summary>
    /// The place that a tap means, and the enemy whom one sees there. What waits for a tap comes first, whoever stands before it; where a land's deed is
    /// done to people, or one only aims, it is that enemy, wherever he truly stands. Hunters mean the dearest.
    /// </summary>
    static (Vector3 Point, BattleUnit? Foe) WhatItMeets(Vector2 touch)
    {
        var (battle, land, foe) = (BattleManager.Instance, BattleManager.Instance.Land, ForemostAt(touch, isOwn: false));
        var meant = ThingAt(land?.Targets ?? [], touch) ?? (land is { IsForPeople: true } || battle.Rules.IsHerd ? foe : null);
        return (meant?.position ?? Beside(BattleCore.ScreenToBattlePoint(new Vector3(touch, 0f))), foe);
    }

    /// <summary>A finger is broad, and what one is told to tap may lie flat.</summary>
    static BattleUnit? ThingAt(IEnumerable<BattleUnit> things, Vector2 touch) =>
        things.FirstOrDefault(thing => IsOn(thing, touch, out _, reach: 0.045f * Screen.Height));

    /// <summary>Whom a card means that is let go there, and where its marker lies and it strikes: at who is seen there of those for whom it is, else right there.</summary>
    public static (Vector3 Place, BattleUnit? Meant) AimOfCard(Vector2 touch, Card card) => ForemostAt(touch, card.isForHeroes) is { } foremost
        ? (foremost.position, foremost) : (BattleCore.ScreenToBattlePoint(new Vector3(touch, 0f)), null);

    public static Vector3 CardPlace(Vector2 touch, Card card) => AimOfCard(touch, card).Place;

    static BattleUnit? ForemostAt(Vector2 touch, bool isOwn)
    {
        var (foremost, lowest) = (default(BattleUnit), float.MaxValue);
        foreach (var unit in BattleManager.Instance.unitList)
            if (unit.isMyCamp == isOwn && unit.unitType != UnitType.Building && IsOn(unit, touch, out var foot)
                && (foremost == null || unit.num1 > foremost.num1 || unit.num1 == foremost.num1 && foot < lowest))
                (foremost, lowest) = (unit, foot);
        return foremost;
    }

    static bool IsOn(BattleUnit unit, Vector2 touch, out float foot, float reach = 0f)
    {
        const float breadth = 0.36f;
        foot = 0f;
        if (unit.modelPoints is not { } model || Camera.Main is not { } camera)
            return false;
        Vector3 low = camera.WorldToScreen(model.Seen(SocketName.Root)), high = camera.WorldToScreen(model.OverHat);
        foot = low.Y;
        return touch.Y > low.Y - reach / 2f && touch.Y < high.Y + reach / 2f && MathF.Abs(touch.X - low.X) < MathF.Max(reach, breadth * (high.Y - low.Y));
    }
}

// In battle the player taps to shoot, sets an aim, or drags the commander along the wall: the mode decides which.
public sealed partial class Protagonist
{
    const string movex = "movex", movez = "movez";

    public bool ctrlShoot, ctrlFixAttack, ctrlMove, isPressing;
    public double pressedTime;

    /// <summary>Whom the player has pointed at where he only aims, or where nobody falls.</summary>
    public BattleUnit? Hunted { get; private set; }

    /// <summary>He has pointed at empty ground: the gun fires there for a moment, and then at somebody.</summary>
    Countdown atNobody;

    /// <summary>Between which x the commander can walk, and how fast.</summary>
    public Vector2 moveRange;
    public float moveSpd = 30f;
    public Vector2 moveXZNow, moveXZTarget;

    /// <summary>The taps of the last second, in battle time.</summary>
    public List<float> shootTimes = [];
    public int shootCount => shootTimes.Count;

    /// <summary>A held button fires as often as the fastest taps, evenly.</summary>
    bool IsLoaded => shootTimes.Count == 0 || Battle.BattleTime - shootTimes[^1] >= 1f / BattleConst.maxShootTimes;

    /// <summary>How many plain shots the next tapped one is worth, and when that was counted.</summary>
    double load = 1;
    float loadedAt;

    /// <summary>
    /// The gun loads somewhat faster than it fires by itself, and every shot takes from that: a tapped one all there is. So it hits for what the gun would
    /// have fired while it rests after a tap, and for more: his own hand is always worth the same, however fast it is.
    /// </summary>
    double Load()
    {
        const double better = 1.25, most = 1.2;
        if (BattleConst.loadingTime <= 0f)
            return 1;
        var alone = trigger4Have && trigger4Magic is { } idle ? idle.value1 * (1 + aa.autoAttackSpeedMultiper) / Math.Max(theUnit.SpeedScale, 0.1) : 0;
        load += Math.Max(1 / BattleConst.loadingTime, alone * better) * (Battle.BattleTime - loadedAt);
        loadedAt = Battle.BattleTime;
        return load = Math.Min(load, Math.Max(most, alone * better));
    }

    /// <summary>The gun has fired a shot that is worth so many.</summary>
    internal void Unload(double shots)
    {
        load = Math.Max(0, Load() - shots);
        ShootCallBack(Math.Max(1, shots));
    }

    /// <summary>Does what the player wants: once a step, before all else. (What only shows a state has its letters the other way: UpdateBehaivour.)</summary>
    public void UpdateBehaviour()
    {
        if (!IsBattleOn || IsPaused)
            return;
        moveXZTarget = Vector2.Zero;
        if (Battle.protagonist == this)
            FollowPlayer(BattleInput.Source(Battle.fixedNum));
        else if (Battle.Rules.IsDuel && Battle.protagonist is { } other)
        {
            var aside = other.theUnit.position.Z - theUnit.position.Z;
            MoveSelf(theUnit.position + new Vector3(BattleConst.skyEFollowValue - aside, 0f, aside));
        }
        if (Battle.Rules.FacesEnemy)
            FaceEnemy();
        else
            FollowHunted();
        SetMoveXZ();
    }

    public void ShootPress()
    {
        (isPressing, pressedTime) = (true, 0);
        ResetIdleMagic();
    }

    public void CancelShootPress() => (isPressing, pressedTime) = (false, 0);

    /// <summary>One shot, unless the last second has seen as many as the gun can fire.</summary>
    public void Shoot(Vector3 point) => Shoot(point, point);

    /// <summary>The field hears that he has shot there; the bullet flies at whom he meant.</summary>
    void Shoot(Vector3 point, Vector3 aim)
    {
        // Who has stored his shots for a good moment shall not do better than who never lets go.
        const double eager = 0.05;
        if (shootTimes.Count >= BattleConst.maxShootTimes)
            return;
        shootTimes.Add(Battle.BattleTime);
        aa.ShootAtPoint(point, Load() + (BattleConst.loadingTime > 0f ? eager : 0), aim);
        ResetIdleMagic();
    }

    void Shoot(BattleInput input) => Shoot(input.Foe ?? input.Point, input.Foe ?? Near(input.Point));

    /// <summary>A finger is broad: what flies past somebody by so little was meant for him, unless something of the land's stands there.</summary>
    Vector3 Near(Vector3 point)
    {
        const float near = 4f;
        return Battle.Land?.HasThingAt(point, near) != true && Battle.GetTheNearestUnit(point, theUnit.enemyCamp, out var distance, true, false) is { } enemy
            && distance < enemy.bodyRadius + near && Battle.Land?.IsPeaceful(enemy) != true ? enemy.position : point;
    }

    public void SetFixAttack(Vector3 point)
    {
        aa.SetFixAttack(point);
        foreach (var fairy in Fairies)
            fairy.SetFixAttack(point);
    }

    /// <summary>Near a beast, the aim goes with it until it is down or gone; then the gun finds its own again.</summary>
    void Aim(Vector3 point)
    {
        const float near = 5f, patience = 0.5f;
        Hunted = Battle.GetTheNearestUnit(point, theUnit.enemyCamp, out var distance, true, false);
        if (distance > near)
            Hunted = null;
        SetFixAttack(Hunted?.position ?? point);
        atNobody.Set(Hunted == null ? patience : 0f);
    }

    /// <summary>A boss off his balance before all others: then a shot flies past whoever stands in its way.</summary>
    void FaceEnemy()
    {
        Hunted = Battle.boss is { IsDead: false, currentState: UnitState.Stun } boss && boss.camp == theUnit.enemyCamp ? boss : null;
        if ((Hunted ?? aa.GetTheNearstUnit()) is { } enemy)
            theUnit.transform.LookAt(BattleCore.GetTargetPosByTwoPoint(theUnit.position, enemy.position));
    }

    /// <summary>The gun aims where the beast will be when the shot comes there.</summary>
    void FollowHunted()
    {
        if (Hunted is not { } beast)
        {
            if (atNobody.Ends())
                FindOwnAim();
            return;
        }
        if (!beast.IsDead && Battle.unitList.Contains(beast))
        {
            var flight = Space.Length(beast.position - theUnit.position) / aa.normalBulletData.speed;
            var way = beast.currentState == UnitState.Move ? Space.Normalize((beast.Destination - beast.position) with { Y = 0f }) : default;
            SetFixAttack(beast.position + way * (beast.MoveSpeed * flight));
            return;
        }
        Hunted = null;
        FindOwnAim();
    }

    void FindOwnAim()
    {
        aa.CancelFixAttack();
        foreach (var fairy in Fairies)
            fairy.CancelFixAttack();
    }

    public void MoveSelf(Vector3 pos)
    {
        var unit = theUnit;
        var from = unit.transform.position;
        var way = (pos - from) with { Y = 0f };
        var most = moveSpd * BattleManager.StepTime;
        if (Space.Length(way) > most)
            way = Space.Normalize(way) * most;
        unit.MoveDirectly(way);
        unit.transform.position.X = Math.Clamp(unit.transform.position.X, moveRange.X, moveRange.Y);
        var walked = Space.Normalize(unit.transform.InverseTransformDirection(unit.transform.position - from));
        moveXZTarget = new Vector2(walked.X, walked.Z);
    }

    public void SetMoveXZ()
    {
        if (!ctrlMove)
            return;
        moveXZNow += (moveXZTarget - moveXZNow) * 0.1f;
        theUnit.SetAnimatorParam(movex, moveXZNow.X);
        theUnit.SetAnimatorParam(movez, moveXZNow.Y);
    }

    void FollowPlayer(BattleInput input)
    {
        // A finger that is lifted over the HUD is lifted all the same.
        if (isPressing && (input.WentUp || !input.IsHeld))
            CancelShootPress();
        if (input.IsOverHud)
            return;
        if (input.Starts)
            Battle.Land?.Touch(input.Point);
        if (isPressing)
        {
            pressedTime += BattleConst.deltaTime1;
            if (aa.EquipTriggersCallPress(pressedTime))
                CancelShootPress();
        }
        if (input.WentDown && ctrlShoot)
        {
            if (input.Starts && isPressing)
                CancelShootPress();
            else if (input.Starts)
                ShootPress();
            if (Battle.Rules.Record == HudRecord.Damage)
                Aim(input.Point);
            Shoot(input);
        }
        else if (input.WentDown && ctrlFixAttack)
            Aim(input.Point);
        else if (ctrlShoot && input.IsHeld && IsLoaded)
            Shoot(input);
        if (ctrlMove && input.IsHeld)
            MoveSelf(input.Point);
    }

    /// <summary>A tap ends what began while the player rested.</summary>
    void ResetIdleMagic()
    {
        if (!trigger4Have)
            return;
        trigger4AccTime = 0f;
        if (trigger4Enable)
            DisableTrigger4Effect();
    }
}
