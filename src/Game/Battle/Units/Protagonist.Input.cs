namespace Quillmark;

/// <summary>
/// The player's input for one step of a battle. All steps of a frame get the frame's touch, and each fires a shot, but only the first of
/// them starts a press.
/// </summary>
public readonly record struct BattleInput(bool Starts, bool WentDown, bool WentUp, bool IsHeld, Vector3 Point, bool IsOverHud)
{
    static BattleInput() => World.OnReset(static () => Source = FromPointer);

    /// <summary>Returns the input for a step, by the step's number. Recordings and bots replace it.</summary>
    public static Func<int, BattleInput> Source { get; set; } = FromPointer;

    /// <summary>The position of the thing or enemy that the player sees under his finger. Its tall top may cover other ground.</summary>
    public Vector3? Meant { get; init; }

    /// <summary>Reads the finger that went down last on the field: another one may hold a card while this one shoots or walks.</summary>
    public static BattleInput FromPointer(int step)
    {
        if (Input.Touches is not [.., var finger])
            return default;
        foreach (var touch in Input.Touches)
            if (!Touch.IsOverUI(touch))
                finger = touch;
        return Of(finger, isFirstStep: step == BattleManager.Instance.fixedNumLast + 1, Touch.IsOverUI(finger));
    }

    /// <summary>Returns the input of one touch.</summary>
    public static BattleInput Of(TouchPoint touch, bool isFirstStep, bool isOverHud = false)
    {
        var point = isOverHud ? default : BattleCore.ScreenToBattlePoint(new Vector3(touch.Position, 0f));
        var wentDown = touch.Phase == TouchPhase.Began;
        var isUp = touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled;
        return new BattleInput(wentDown && isFirstStep, wentDown, isUp || isFirstStep && touch.Lifted != null, !isUp, point, isOverHud)
        {
            Meant = wentDown && !isOverHud ? SeenAt(touch.Position)?.position : null,
        };
    }

    /// <summary>Returns the unit under a touch: first a thing that waits for a tap, otherwise the foremost enemy.</summary>
    static BattleUnit? SeenAt(Vector2 touch)
    {
        // A finger is broad, and a thing that waits for a tap may lie flat.
        var reach = 0.045f * Screen.Height;
        var battle = BattleManager.Instance;
        return battle.Land?.Targets.FirstOrDefault(thing => FootUnder(touch, thing, reach) != null)
            ?? battle.unitList.Where(unit => !unit.isMyCamp && !unit.IsThing && FootUnder(touch, unit) != null)
                .MinBy(unit => FootUnder(touch, unit));
    }

    /// <summary>Returns the height of a unit's feet on the screen, or null when the unit isn't under the touch.</summary>
    static float? FootUnder(Vector2 touch, BattleUnit unit, float reach = 0f)
    {
        const float breadth = 0.36f, generous = 1.5f;
        if (unit.modelPoints is not { } model || Camera.Main is not { } camera)
            return null;
        var root = model.Seen(SocketName.Root);
        // Some things reach far beyond their figure's height, such as the weathercock on its pole.
        var top = Vector3.Lerp(root, model.Seen(SocketName.Top), generous * model.Actor.Hat);
        Vector3 low = camera.WorldToScreen(root), high = camera.WorldToScreen(top);
        return touch.Y > low.Y - reach / 2f && touch.Y < high.Y + reach / 2f
            && MathF.Abs(touch.X - low.X) < MathF.Max(reach, breadth * (high.Y - low.Y)) ? low.Y : null;
    }
}

// In battle the player taps to shoot, sets an aim, or drags the commander along the wall: the mode decides which.
public sealed partial class Protagonist
{
    public const string movex = "movex", movez = "movez";

    public bool ctrlShoot, ctrlFixAttack, ctrlMove, isPressing;
    public double pressedTime;

    /// <summary>Whether the gun never fires in this battle: neither at a tap nor while the player is idle.</summary>
    public bool IsGunSilent => !ctrlShoot && !ctrlFixAttack && !ctrlMove && !trigger4Have;

    /// <summary>Range of x in which the commander can walk, and his speed.</summary>
    public Vector2 moveRange;
    public float moveSpd = 30f;
    public Vector2 moveXZNow, moveXZTarget;

    /// <summary>The taps of the last second, in battle time.</summary>
    public List<float> shootTimes = [];
    public int shootCount => shootTimes.Count;

    /// <summary>
    /// Carries out the player's input, at the start of each step. (UpdateBehaivour, spelled differently, only shows the current state.)
    /// </summary>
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
        SetMoveXZ();
    }

    public void ShootPress()
    {
        (isPressing, pressedTime) = (true, 0);
        ResetIdleMagic();
    }

    public void CancelShootPress() => (isPressing, pressedTime) = (false, 0);

    /// <summary>Fires one shot, unless the gun has reached its maximum within the last second.</summary>
    public void Shoot(Vector3 point)
    {
        if (shootTimes.Count >= BattleConst.maxShootTimes)
            return;
        shootTimes.Add(Battle.BattleTime);
        aa.ShootAtPoint(point);
        ResetIdleMagic();
    }

    public void SetFixAttack(Vector3 point)
    {
        aa.SetFixAttack(point);
        foreach (var fairy in Fairies)
            fairy.SetFixAttack(point);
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
        // A finger that is lifted over the HUD ends the press, too.
        if (isPressing && (input.WentUp || !input.IsHeld))
            CancelShootPress();
        if (input.IsOverHud)
            return;
        // Raised for the tap itself, whether or not a shot arrives.
        if (input.Starts)
            events.Raise(Ev.Tap, input.Meant ?? input.Point);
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
            Shoot(input.Point);
        }
        else if (input.WentDown && ctrlFixAttack)
            SetFixAttack(input.Point);
        if (ctrlMove && input.IsHeld)
            MoveSelf(input.Point);
    }

    /// <summary>Ends the idle magic and restarts its waiting time.</summary>
    void ResetIdleMagic()
    {
        if (!trigger4Have)
            return;
        trigger4AccTime = 0f;
        if (trigger4Enable)
            DisableTrigger4Effect();
    }
}
