namespace Quillmark;

/// <summary>
/// A die that lands on the number it is told to: a throw out of sight shows which face ends on top, the numbers move to suit, and the same
/// throw runs again in view.
/// </summary>
public sealed class Dice : Component
{
    /// <summary>How far above a die's middle its top face is looked for.</summary>
    const float Reach = 2f;

    /// <summary>A change of speed that is heard, in units per second, and the shortest time between two knocks.</summary>
    const float Knock = 2.2f, KnockPause = 0.2f;

    /// <summary>Slower than this for so long, it has come to rest.</summary>
    const float Still = 0.2f, RestTime = 0.4f;

    /// <summary>One per face, each with its collider; 0 and 1 are opposite, so are 2 and 3, and so on.</summary>
    public SolidRenderer[] theNums = [];

    /// <summary>What a face looks like that shows 1, 2, 3 ...</summary>
    public string[] materials = [];

    /// <summary>Throws are weaker than this, in whole numbers.</summary>
    public int maxPower = 4;

    public Vector3 recordPosition;

    /// <summary>The start's angles in degrees, and its spin in radians per second.</summary>
    public Vector3 recordEulerAngle;
    public Vector3 recordForce;
    public RigidBody rigidbody;
    Vector3 speed;
    float untilKnock, stillFor;

    protected override void OnFirstFrame()
    {
        rigidbody = Get<RigidBody>()!;
        recordPosition = Transform.LocalPosition;
        ClearState();
    }

    /// <summary>In view one hears it knock.</summary>
    protected override void OnPhysicsStep()
    {
        if (!rigidbody.Exists() || Clock.Scale > 10f)
            return;
        var change = Space.Length(rigidbody.Velocity - speed);
        speed = rigidbody.Velocity;
        untilKnock -= Clock.Step;
        var wasStill = stillFor >= RestTime;
        stillFor = rigidbody.IsFrozen || Space.Length(speed) > Still ? 0f : stillFor + Clock.Step;
        if (stillFor >= RestTime && !wasStill)
            Audio.PlayNamed?.Invoke("dice_rest", Vector3.Zero);
        if (change < Knock || untilKnock > 0f)
            return;
        untilKnock = KnockPause;
        Audio.PlayNamed?.Invoke("dice", Vector3.Zero);
    }

    public void RollFirstTime()
    {
        RandomParams();
        StartRoll();
    }

    public void RollSecondTime() => StartRoll();

    public void Hide() => SceneObject.Active = false;

    public void RandomParams()
    {
        recordEulerAngle = new Vector3(Util.Random(0f, 360f), Util.Random(0f, 360f), Util.Random(0f, 360f));
        var direction = new Vector3(Util.Random(-1f, 1f), Util.Random(-1f, 1f), Util.Random(-1f, 1f));
        recordForce = direction * Util.Random(1, maxPower);
    }

    public void StartRoll()
    {
        SceneObject.Active = true;
        // Held first: whatever it did before is forgotten.
        ClearState();
        rigidbody.IsFrozen = false;
        rigidbody.UseGravity = true;
        rigidbody.AddImpulse(recordForce);
        rigidbody.AngularVelocity = recordEulerAngle;
        speed = rigidbody.Velocity;
    }

    /// <summary>The face on top, or whatever else lies there: a die that leans on something shows an edge.</summary>
    public SceneObject? GetTheTopSurface()
    {
        var hit = Physics.RayCast(new Ray(Transform.Position + Vector3.UnitY * Reach, -Vector3.UnitY), Reach, triggers: true);
        if (hit?.SceneObject is not { } top)
        {
            Log.Error("居然没有检测到面？！！！");
            return null;
        }
        Log.Info(top.Name);
        return top;
    }

    /// <summary>Puts the number on the top face, the others around it, and the die back to its start. False: throw again.</summary>
    public bool PrepareForSecondRoll(int num)
    {
        var top = GetTheTopSurface();
        var face = Array.FindIndex(theNums, it => it.SceneObject == top);
        if (face < 0)
        {
            Log.Error("no such surface :" + top?.Name);
            return false;
        }
        int count = theNums.Length, half = count / 2, opposite = face ^ 1;
        Show(num);
        var low = num > half ? count + 1 - num : num;
        for (var pair = 1; pair < half; pair++)
        {
            (face, opposite) = ((face + 2) % count, (opposite + 2) % count);
            low = low % half + 1;
            Show(low);
        }
        ClearState();
        return true;

        void Show(int number) =>
            (theNums[face].Figure, theNums[opposite].Figure) = (materials[number - 1], materials[count - number]);
    }

    /// <summary>Back to the start of its throw, and held there.</summary>
    public void ClearState()
    {
        rigidbody.IsFrozen = true;
        rigidbody.UseGravity = false;
        Transform.LocalPosition = recordPosition;
        Transform.LocalEulerAngles = recordEulerAngle;
    }
}
