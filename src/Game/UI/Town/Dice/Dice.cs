namespace Quillmark;

/// <summary>
/// A die that lands on a given number: a hidden throw finds the face that ends on top, the numbers are arranged accordingly, and the same
/// throw is repeated in view.
/// </summary>
public sealed class Dice : Component
{
    /// <summary>Distance above the die's middle from which its top face is searched.</summary>
    const float Reach = 2f;

    /// <summary>The least change of speed that makes a sound, in units per second, and the least seconds between two sounds.</summary>
    const float Knock = 2.2f, KnockPause = 0.2f;

    /// <summary>Speed below which the die is still, and the seconds after which it has come to rest.</summary>
    const float Still = 0.2f, RestTime = 0.4f;

    /// <summary>The numbers on the faces, each with its collider. 0 and 1 are on opposite faces, so are 2 and 3, and so on.</summary>
    public SolidRenderer[] theNums = [];

    /// <summary>Materials of the numbers 1, 2, 3 …</summary>
    public string[] materials = [];

    /// <summary>Strength that a throw stays below, in whole numbers.</summary>
    public int maxPower = 4;

    public Vector3 recordPosition;

    /// <summary>Angles of the start in degrees. The same values are the spin in radians per second.</summary>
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

    /// <summary>Plays the sounds of a throw, unless it is a hidden one.</summary>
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
        // This also stops the last movement.
        ClearState();
        rigidbody.IsFrozen = false;
        rigidbody.UseGravity = true;
        rigidbody.AddImpulse(recordForce);
        rigidbody.AngularVelocity = recordEulerAngle;
        speed = rigidbody.Velocity;
    }

    /// <summary>Returns the face on top, or another object: a die that leans on something has an edge on top.</summary>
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

    /// <summary>
    /// Puts the number on the top face, arranges the others, and moves the die back to its start. Returns false when the throw must be
    /// repeated.
    /// </summary>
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

    /// <summary>Moves the die back to the start of its throw and freezes it there.</summary>
    public void ClearState()
    {
        rigidbody.IsFrozen = true;
        rigidbody.UseGravity = false;
        Transform.LocalPosition = recordPosition;
        Transform.LocalEulerAngles = recordEulerAngle;
    }
}
