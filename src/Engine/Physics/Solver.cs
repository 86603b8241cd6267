namespace Quillmark.Engine;

using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

/// <summary>A physics world of its own for the objects below: what comes or goes outside doesn't influence their motion.</summary>
public sealed class PhysicsRoom : Listed<PhysicsRoom>
{
    internal Solver Solver { get; } = new();

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Solver.Clear();
    }
}

/// <summary>
/// One world of rigid bodies. When something in it comes, goes or freezes, it is rebuilt, always in the same order: the same start gives
/// the same motion to the last bit.
/// </summary>
sealed class Solver
{
    readonly List<(RigidBody Body, Jitter2.Dynamics.RigidBody Twin)> bodies = [];
    Jitter2.World? world;

    public bool IsStale { get; set; } = true;

    public void Clear()
    {
        bodies.Clear();
        world?.Dispose();
        (world, IsStale) = (null, true);
    }

    public void Step()
    {
        if (IsStale)
            Build();
        if (bodies.Count == 0)
            return;
        foreach (var (body, twin) in bodies)
        {
            twin.Position = ToJitter(body.Transform.Position);
            twin.Orientation = ToJitter(body.Transform.Rotation);
            twin.Velocity = ToJitter(body.Velocity);
            twin.AngularVelocity = ToJitter(Limit(body.AngularVelocity, body.MaxAngularSpeed));
            twin.AffectedByGravity = body.UseGravity;
        }
        world!.Step(Clock.Step, multiThread: false);
        foreach (var (body, twin) in bodies)
        {
            body.Transform.Position = new Vector3(twin.Position.X, twin.Position.Y, twin.Position.Z);
            body.Transform.Rotation = new Quaternion(twin.Orientation.X, twin.Orientation.Y, twin.Orientation.Z, twin.Orientation.W);
            body.Velocity = new Vector3(twin.Velocity.X, twin.Velocity.Y, twin.Velocity.Z);
            body.AngularVelocity = new Vector3(twin.AngularVelocity.X, twin.AngularVelocity.Y, twin.AngularVelocity.Z);
        }
    }

    void Build()
    {
        Clear();
        IsStale = false;
        var free = RigidBody.Running.Where(b => b is { IsKinematic: false, IsFrozen: false } && IsMine(b)).OrderBy(static b => b.Id)
            .ToList();
        if (free.Count == 0)
            return;
        world = new Jitter2.World { Gravity = ToJitter(Physics.Gravity), AllowDeactivation = false, SubstepCount = 2 };
        var solids = Collider.Running.Where(c => !c.IsTrigger && IsMine(c)).OrderBy(static c => c.Id).ToList();
        foreach (var collider in solids)
        {
            if (free.Any(body => collider.Transform.IsUnder(body.Transform)))
                continue;
            var ground = world.CreateRigidBody();
            ground.AddShape(ShapeOf(collider, null));
            ground.Position = ToJitter(collider.WorldCenter);
            ground.Orientation = ToJitter(collider.Transform.Rotation);
            ground.MotionType = MotionType.Static;
        }
        foreach (var body in free)
        {
            var twin = world.CreateRigidBody();
            foreach (var collider in solids)
                if (collider.Transform.IsUnder(body.Transform))
                    twin.AddShape(ShapeOf(collider, body.Transform));
            if (twin.Shapes.Count == 0)
                twin.AddShape(new SphereShape(0.1f));
            twin.SetMassInertia(body.Mass);
            twin.Friction = body.Friction;
            twin.Restitution = body.Bounce;
            bodies.Add((body, twin));
        }
    }

    bool IsMine(Component it) => Physics.SolverOf(it) == this;

    static RigidBodyShape ShapeOf(Collider collider, Transform? body)
    {
        var half = Vector3.Max(collider.HalfSize, new Vector3(0.001f));
        RigidBodyShape shape = collider.Shape == ColliderShape.Sphere ? new SphereShape(half.X)
            : collider.EdgeRadius > 0f ? new RoundedBox(half, collider.EdgeRadius)
            : new BoxShape(half.X * 2f, half.Y * 2f, half.Z * 2f);
        if (body == null)
            return shape;
        var toBody = Quaternion.Conjugate(body.Rotation);
        var offset = Space.Rotate(toBody, collider.WorldCenter - body.Position);
        var turn = Space.Multiply(toBody, collider.Transform.Rotation);
        return collider.Transform == body && collider.Center == Vector3.Zero ? shape
            : new TransformedShape(shape, ToJitter(offset), JMatrix.CreateFromQuaternion(ToJitter(turn)));
    }

    static Vector3 Limit(Vector3 spin, float most)
    {
        var speed = Space.Length(spin);
        return speed > most ? spin * (most / speed) : spin;
    }

    static JVector ToJitter(Vector3 v) => new(v.X, v.Y, v.Z);

    static JQuaternion ToJitter(Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    /// <summary>A box with round edges, which rolls where a sharp one would catch.</summary>
    sealed class RoundedBox : RigidBodyShape
    {
        readonly JVector inner;
        readonly float radius;

        public RoundedBox(Vector3 half, float radius)
        {
            (inner, this.radius) = (ToJitter(half - new Vector3(radius)), radius);
            UpdateWorldBoundingBox();
        }

        public override void SupportMap(in JVector direction, out JVector result)
        {
            var length = MathF.Sqrt(direction.X * direction.X + direction.Y * direction.Y + direction.Z * direction.Z);
            result = direction * (length > 0f ? radius / length : 0f) + new JVector(MathF.CopySign(inner.X, direction.X),
                MathF.CopySign(inner.Y, direction.Y), MathF.CopySign(inner.Z, direction.Z));
        }

        public override void GetCenter(out JVector point) => point = JVector.Zero;
    }
}
