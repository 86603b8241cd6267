namespace Quillmark.Engine;

public enum ColliderShape
{
    Box,
    Sphere,
}

/// <summary>A solid shape or a trigger, for rays, contacts and rigid bodies.</summary>
public sealed class Collider : Listed<Collider>
{
    public ColliderShape Shape { get; set; }
    public Vector3 Center { get; set; }
    public Vector3 Size { get; set; } = Vector3.One;
    public float Radius { get; set; } = 0.5f;

    /// <summary>Radius of a box's edges, for rigid bodies; rays meet a sharp box.</summary>
    public float EdgeRadius { get; set; }

    /// <summary>Whether the collider only reports overlaps and stops nothing.</summary>
    public bool IsTrigger { get; set; }

    /// <summary>Whether depth is ignored; contacts are then reported as 2D.</summary>
    public bool Is2D { get; set; }

    internal Vector3 WorldCenter => Transform.TransformPoint(Center);
    internal Vector3 HalfSize => Shape == ColliderShape.Box ? Vector3.Abs(Size * Transform.Scale) / 2f : new Vector3(WorldRadius);

    internal float WorldRadius
    {
        get
        {
            var scale = Vector3.Abs(Transform.Scale);
            return Radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Physics.Rebuild(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Physics.Rebuild(this);
    }

    /// <summary>Returns the distance along the ray, or null if the ray misses.</summary>
    internal float? Hit(Ray ray, out Vector3 normal)
    {
        normal = default;
        var toCenter = WorldCenter - ray.Origin;
        if (Shape == ColliderShape.Sphere)
        {
            var along = Space.Dot(toCenter, ray.Direction);
            var r = WorldRadius;
            var rest = r * r - (Space.Dot(toCenter, toCenter) - along * along);
            if (rest < 0f || along - MathF.Sqrt(rest) < 0f)
                return null;
            var distance = along - MathF.Sqrt(rest);
            normal = Space.Normalize(ray.At(distance) - WorldCenter);
            return distance;
        }
        var (near, far) = (0f, float.PositiveInfinity);
        var half = HalfSize;
        var entered = false;
        for (var axis = 0; axis < 3; axis++)
        {
            var direction = Axis(axis);
            var offset = Space.Dot(direction, toCenter);
            var speed = Space.Dot(direction, ray.Direction);
            if (MathF.Abs(speed) < 1e-7f)
            {
                if (MathF.Abs(offset) > half[axis])
                    return null;
                continue;
            }
            var (enter, leave) = ((offset - half[axis]) / speed, (offset + half[axis]) / speed);
            var facing = -direction;
            if (enter > leave)
                (enter, leave, facing) = (leave, enter, direction);
            if (enter > near)
                (near, normal, entered) = (enter, facing, true);
            far = MathF.Min(far, leave);
            if (near > far)
                return null;
        }
        // A ray that begins inside doesn't meet the box.
        return entered ? near : null;
    }

    /// <summary>Tests boxes by separating axes; for a sphere, the nearest point of the other shape counts.</summary>
    internal bool Overlaps(Collider other)
    {
        // A contact callback may have switched off one of them just before.
        if (!IsRunning || !other.IsRunning)
            return false;
        var flat = Is2D || other.Is2D;
        var between = other.WorldCenter - WorldCenter;
        if (flat)
            between.Z = 0f;
        if (Shape == ColliderShape.Sphere && other.Shape == ColliderShape.Sphere)
            return Space.Length(between) <= WorldRadius + other.WorldRadius;
        if (Shape == ColliderShape.Sphere)
            return other.Overlaps(this);
        if (other.Shape == ColliderShape.Sphere)
        {
            var outside = Vector3.Zero;
            for (var axis = 0; axis < (flat ? 2 : 3); axis++)
                outside[axis] = MathF.Max(0f, MathF.Abs(Space.Dot(Axis(axis), between)) - HalfSize[axis]);
            return Space.Length(outside) <= other.WorldRadius;
        }
        for (var axis = 0; axis < (flat ? 2 : 3); axis++)
            if (Separates(Axis(axis)) || Separates(other.Axis(axis)))
                return false;
        if (flat)
            return true;
        for (var a = 0; a < 3; a++)
            for (var b = 0; b < 3; b++)
                if (Separates(Space.Cross(Axis(a), other.Axis(b))))
                    return false;
        return true;

        bool Separates(Vector3 axis) => Space.Dot(axis, axis) > 1e-6f
            && MathF.Abs(Space.Dot(axis, between)) > Reach(axis) + other.Reach(axis);
    }

    float Reach(Vector3 axis)
    {
        var half = HalfSize;
        return half.X * MathF.Abs(Space.Dot(Axis(0), axis)) + half.Y * MathF.Abs(Space.Dot(Axis(1), axis))
            + half.Z * MathF.Abs(Space.Dot(Axis(2), axis));
    }

    Vector3 Axis(int index) => index switch { 0 => Transform.Right, 1 => Transform.Up, _ => Transform.Forward };
}

/// <summary>Lets physics move the object: gravity, impulses, bounces. A kinematic body is moved by the game instead.</summary>
public sealed class RigidBody : Listed<RigidBody>
{
    bool isKinematic;
    bool isFrozen;

    public float Mass { get; set; } = 1f;
    public float Friction { get; set; } = 0.4f;

    /// <summary>What is left of the speed after a bounce, 0 to 1.</summary>
    public float Bounce { get; set; } = 0.3f;

    /// <summary>Highest angular speed, in radians per second.</summary>
    public float MaxAngularSpeed { get; set; } = 50f;
    public bool UseGravity { get; set; } = true;

    public bool IsKinematic
    {
        get => isKinematic;
        set
        {
            if (Changes(ref isKinematic, value))
                Physics.Rebuild(this);
        }
    }

    /// <summary>
    /// Whether the body is held in place. Freezing resets speed and contacts, so that a throw from the same pose always runs the same way.
    /// </summary>
    public bool IsFrozen
    {
        get => isFrozen;
        set
        {
            if (isFrozen == value)
                return;
            isFrozen = value;
            Velocity = AngularVelocity = Vector3.Zero;
            Physics.Rebuild(this);
        }
    }

    [RunTime] public Vector3 Velocity { get; set; }

    [RunTime] public Vector3 AngularVelocity { get; set; }

    public void AddImpulse(Vector3 impulse) => Velocity += impulse / Mass;

    /// <summary>Changes the speed by acceleration times one step, whatever the mass.</summary>
    public void AddAcceleration(Vector3 acceleration) => Velocity += acceleration * Clock.Step;

    /// <summary>Pushes the body away from a centre, weaker with distance. Upwards lowers the centre for the push's direction.</summary>
    public void AddExplosion(float power, Vector3 center, float radius, float upwards = 0f)
    {
        var way = Transform.Position - center;
        var distance = Space.Length(way);
        if (radius > 0f && distance > radius)
            return;
        var push = Space.Normalize(way + new Vector3(0f, upwards, 0f));
        AddImpulse(push * power * (radius > 0f ? 1f - distance / radius : 1f));
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Physics.Rebuild(this);
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Physics.Rebuild(this);
    }
}
