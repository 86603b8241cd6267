namespace Quillmark;

// How a unit walks, turns, is pushed and is thrown up. The battle itself keeps units apart and on the map.
public sealed partial class BattleUnit
{
    public Vector3 destination, targetForward;

    /// <summary>Speed level of a turn, 0 to 3: a turn begins slowly.</summary>
    public int rotateAccCount;
    public float rotateSpeed = BattleConst.deltaTime1 * 240f;

    /// <summary>This tick's push by overlapping units.</summary>
    public Vector3 steeringForce;

    /// <summary>A push by a skill, and the seconds that are left of it.</summary>
    public Vector3 externalForce;
    public float eForceExistTime;
    public float groundY, hitFlySpeed;

    public BattleUnit? followUnit;
    public Vector3 followDeltaPos;
    public bool destinationChanged;

    public Vector3 Destination
    {
        get => destination;
        set
        {
            if (destination == value)
                return;
            destination = value;
            destinationChanged = true;
        }
    }

    /// <summary>The way to the destination, on the ground.</summary>
    public Vector3 tempDirection => (destination - transform.position) with { Y = 0f };

    /// <summary>The direction to which it turns; zero for none. A turn by 45 degrees or more begins slowly again.</summary>
    public Vector3 TargetForward
    {
        get => targetForward;
        set
        {
            value.Y = 0f;
            if (Space.Angle(value, targetForward) >= 45f)
                rotateAccCount = 0;
            targetForward = value;
        }
    }

    /// <summary>Walks one tick toward the destination if the unit moves, and turns it in any case.</summary>
    public void UpdateTransMove()
    {
        if (actionNum == UnitAIController.Move && !CantMove)
        {
            var way = tempDirection;
            transform.position += Space.Normalize(way) * (MoveSpeed * BattleConst.deltaTime1);
            TargetForward = way;
            if (currentState != UnitState.Move)
                ChangeCurrentState(UnitState.Move, -1, false);
            // Whoever is held on the spot stands. A throw during a walk ends in the idle animation, too: go back to the walking one.
            else if (MoveSpeed == 0f && anim?.State == BattleConst.AnimAtorParamName.Move)
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Idle, 0.1f, -1, 0f);
            else if (MoveSpeed > 0f && anim?.State == BattleConst.AnimAtorParamName.Idle)
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Move, 0.1f, -1, 0f);
        }
        UpdateRotation();
    }

    /// <summary>Moves the unit by a vector, but not off the map.</summary>
    public void MoveDirectly(Vector3 distance)
    {
        transform.Translate(distance, RelativeTo.World);
        Battle.CheckUnitInTheMap(this, false);
    }

    /// <summary>Makes the unit follow another one at the current distance.</summary>
    public void SetFollowUnit(BattleUnit unit) => (followUnit, followDeltaPos) = (unit, unit.transform.position - transform.position);

    public void FollowTheUnit()
    {
        if (followUnit != null)
            transform.position = followUnit.transform.position - followDeltaPos;
    }

    /// <summary>Updates the model, once per frame.</summary>
    public void UpdateBehaivour()
    {
        PlaceModel();
        if (gameObject.Exists())
            gameObject.Transform.LocalScale = transform.localScale;
    }

    /// <summary>Updates position and rotation of the model, but not its size: a commander grows in his burst.</summary>
    public void PlaceModel()
    {
        if (gameObject.Exists())
            (gameObject.Transform.Position, gameObject.Transform.Rotation) =
                (transform.position with { Y = groundY + ShownLift }, transform.rotation);
    }

    /// <summary>
    /// Height at which the model is shown above its ground. A heavy blow throws units far up: great heights are shown much smaller.
    /// </summary>
    public float ShownLift
    {
        get
        {
            const float plain = 5f, more = 4f;
            var lift = transform.position.Y - groundY;
            var beyond = MathF.Max(0f, lift - plain);
            return MathF.Min(lift, plain) + more * beyond / (beyond + more);
        }
    }

    public bool IsCantBeSetForce() => CantBePush || BKB || unitType == UnitType.Building;

    /// <summary>Pushes the unit over a distance within a time, and stuns it meanwhile.</summary>
    public void SetExternalForce(Vector3 direction, float totalDistance, float time)
    {
        if (IsCantBeSetForce() || time <= 0f)
            return;
        eForceExistTime = time;
        externalForce = Space.Normalize(direction) * (totalDistance / time);
        ChangeCurrentState(UnitState.Stun, -1, false);
    }

    /// <summary>Throws the unit up so that it lands after the time.</summary>
    public void SetHitFlyByTime(float time) => SetHitFlyBySpeed(-(time * 0.5f * BattleConst.gravity));

    public void SetHitFlyBySpeed(float speed)
    {
        if (IsCantBeSetForce())
            return;
        hitFlySpeed = speed;
        ChangeCurrentState(UnitState.Stun, -1, false);
    }

    /// <summary>Puts the unit on the ground and ends its flight and push.</summary>
    internal void ComeToRest()
    {
        transform.position.Y = MathF.Min(position.Y, groundY);
        (hitFlySpeed, eForceExistTime, externalForce) = (0f, 0f, Vector3.Zero);
    }

    /// <summary>The direction in which it looks, on the ground.</summary>
    public Vector3 transformForward => transform.forward with { Y = 0f };

    /// <summary>Degrees left to turn, and degrees for this tick.</summary>
    public float destAngle => Space.Angle(transformForward, targetForward);
    public float rotateAngle => rotateSpeed * rotateAccCount;

    /// <summary>The axis of the turn. For a turn by 180 degrees it is the vertical one.</summary>
    public Vector3 rotateAxis =>
        Space.Normalize(Space.Cross(transformForward, targetForward)) is var axis && axis != Vector3.Zero ? axis : Vector3.UnitY;

    void UpdateRotation()
    {
        if (targetForward == Vector3.Zero || transform.forward == targetForward)
            return;
        var turn = rotateAngle;
        if (rotateAccCount <= 2)
            rotateAccCount++;
        if (destAngle <= turn)
            transform.forward = targetForward;
        else
            transform.Rotate(rotateAxis, turn, RelativeTo.World);
    }
}
