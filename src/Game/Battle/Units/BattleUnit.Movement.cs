namespace Quillmark;

// How a unit walks, turns, is pushed and is thrown up. The battle itself keeps units apart and on the map.
public sealed partial class BattleUnit
{
    public Vector3 destination, targetForward;

    /// <summary>A turn begins slowly: 0 to 3 times the degrees of a tick.</summary>
    public int rotateAccCount;
    public float rotateSpeed = BattleConst.deltaTime1 * 240f;

    /// <summary>The push of this tick from those it overlaps.</summary>
    public Vector3 steeringForce;

    /// <summary>A push by a skill, and how long it lasts.</summary>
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

    /// <summary>The way there, on the ground.</summary>
    public Vector3 tempDirection => (destination - transform.position) with { Y = 0f };

    /// <summary>Where it turns to; zero for nowhere. A sharp turn begins slowly again.</summary>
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

    /// <summary>A step toward its destination when it moves, and a turn in any case.</summary>
    public void UpdateTransMove()
    {
        if (actionNum == UnitAIController.Move && !CantMove)
        {
            var way = tempDirection;
            transform.position += Space.Normalize(way) * (MoveSpeed * BattleConst.deltaTime1);
            TargetForward = way;
            if (currentState != UnitState.Move)
                ChangeCurrentState(UnitState.Move, -1, false);
            // What he has thrown on his way is thrown: his feet go on.
            else if (anim?.State == BattleConst.AnimAtorParamName.Idle)
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Move, 0.1f, -1, 0f);
        }
        UpdateRotation();
    }

    /// <summary>By so much, but not off the map.</summary>
    public void MoveDirectly(Vector3 distance)
    {
        transform.Translate(distance, RelativeTo.World);
        Battle.CheckUnitInTheMap(this, false);
    }

    /// <summary>Keeps its distance from the other from now on.</summary>
    public void SetFollowUnit(BattleUnit unit) => (followUnit, followDeltaPos) = (unit, unit.transform.position - transform.position);

    public void FollowTheUnit()
    {
        if (followUnit != null)
            transform.position = followUnit.transform.position - followDeltaPos;
    }

    /// <summary>The model follows, once per frame.</summary>
    public void UpdateBehaivour()
    {
        PlaceModel();
        if (gameObject.Exists())
            gameObject.Transform.LocalScale = transform.localScale;
    }

    /// <summary>Its size stays: a commander grows in his burst.</summary>
    public void PlaceModel()
    {
        if (gameObject.Exists())
            (gameObject.Transform.Position, gameObject.Transform.Rotation) = (transform.position with { Y = groundY + ShownLift }, transform.rotation);
    }

    /// <summary>How high one sees it above its ground. A heavy blow throws people far out of sight: there one sees them only a little higher.</summary>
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

    /// <summary>Pushed over a distance within a time, and stunned meanwhile.</summary>
    public void SetExternalForce(Vector3 direction, float totalDistance, float time)
    {
        if (IsCantBeSetForce() || time <= 0f)
            return;
        eForceExistTime = time;
        externalForce = Space.Normalize(direction) * (totalDistance / time);
        ChangeCurrentState(UnitState.Stun, -1, false);
    }

    /// <summary>Thrown up so that it lands again after the time.</summary>
    public void SetHitFlyByTime(float time) => SetHitFlyBySpeed(-(time * 0.5f * BattleConst.gravity));

    public void SetHitFlyBySpeed(float speed)
    {
        if (IsCantBeSetForce())
            return;
        hitFlySpeed = speed;
        ChangeCurrentState(UnitState.Stun, -1, false);
    }

    /// <summary>On the ground at once, and nothing throws or pushes it on.</summary>
    internal void ComeToRest()
    {
        transform.position.Y = MathF.Min(position.Y, groundY);
        (hitFlySpeed, eForceExistTime, externalForce) = (0f, 0f, Vector3.Zero);
    }

    /// <summary>Where it looks, on the ground.</summary>
    public Vector3 transformForward => transform.forward with { Y = 0f };

    /// <summary>Degrees that are left to turn, and those of this tick.</summary>
    public float destAngle => Space.Angle(transformForward, targetForward);
    public float rotateAngle => rotateSpeed * rotateAccCount;

    /// <summary>Right behind it there is none, but for the traces that rounding leaves.</summary>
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
