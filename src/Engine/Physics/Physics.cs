namespace Quillmark.Engine;

using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

public readonly record struct RayHit(Collider? Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject? SceneObject => Collider?.SceneObject;
}

/// <summary>Whom a contact is with, and how fast they met.</summary>
public sealed record Contact(Collider Collider, Vector3 RelativeVelocity)
{
    public SceneObject SceneObject => Collider.SceneObject;
}

public enum ContactPhase
{
    Enter,
    Stay,
    Exit,
}

/// <summary>A component that wants to know what touches the colliders of its object.</summary>
public interface IContactListener
{
    /// <summary>Solid contacts come as such, overlaps with a trigger on either side as triggers.</summary>
    void OnContact(ContactPhase phase, Contact contact, bool isTrigger, bool is2D);
}

/// <summary>
/// Rays, contacts and rigid bodies in fixed steps. The solver's world is built anew whenever bodies or colliders come, go or freeze,
/// so that the same start always gives the same motion.
/// </summary>
public static class Physics
{
    public static readonly Vector3 Gravity = new(0f, -9.81f, 0f);

    static readonly Dictionary<(Collider, Collider), bool> touching = [];
    static readonly List<(Collider, Collider)> ended = [];
    static readonly List<(RigidBody Body, Jitter2.Dynamics.RigidBody Solver)> bodies = [];
    static Jitter2.World? solver;
    static bool isStale = true;

    static Physics() => World.OnReset(static () =>
    {
        touching.Clear();
        bodies.Clear();
        solver?.Dispose();
        (solver, isStale) = (null, true);
    });

    /// <summary>Nearest collider that the ray enters, triggers included only on request.</summary>
    public static RayHit? RayCast(Ray ray, float length = 1000f, int layerMask = -1, bool triggers = false)
    {
        RayHit? nearest = null;
        ray = ray with { Direction = Space.Normalize(ray.Direction) };
        foreach (var collider in Collider.Running)
            if ((layerMask >> collider.SceneObject.Layer & 1) != 0 && (triggers || !collider.IsTrigger)
                && collider.Hit(ray, out var normal) is { } distance && distance <= length
                && distance < (nearest?.Distance ?? float.PositiveInfinity))
                nearest = new RayHit(collider, ray.At(distance), normal, distance);
        return nearest;
    }

    internal static void Rebuild() => isStale = true;

    internal static void Step()
    {
        if (RigidBody.Running.Count == 0)
        {
            if (touching.Count > 0)
                FindContacts();
            return;
        }
        if (isStale)
            Build();
        if (bodies.Count > 0)
        {
            foreach (var (body, twin) in bodies)
            {
                twin.Position = ToJitter(body.Transform.Position);
                twin.Orientation = ToJitter(body.Transform.Rotation);
                twin.Velocity = ToJitter(body.Velocity);
                twin.AngularVelocity = ToJitter(Limit(body.AngularVelocity));
                twin.AffectedByGravity = body.UseGravity;
            }
            solver!.Step(Clock.Step, multiThread: false);
            foreach (var (body, twin) in bodies)
            {
                body.Transform.Position = new Vector3(twin.Position.X, twin.Position.Y, twin.Position.Z);
                body.Transform.Rotation = new Quaternion(twin.Orientation.X, twin.Orientation.Y, twin.Orientation.Z, twin.Orientation.W);
                body.Velocity = new Vector3(twin.Velocity.X, twin.Velocity.Y, twin.Velocity.Z);
                body.AngularVelocity = new Vector3(twin.AngularVelocity.X, twin.AngularVelocity.Y, twin.AngularVelocity.Z);
            }
        }
        FindContacts();
    }

    static void Build()
    {
        isStale = false;
        bodies.Clear();
        solver?.Dispose();
        solver = new Jitter2.World { Gravity = ToJitter(Gravity), AllowDeactivation = false, SubstepCount = 2 };
        var free = RigidBody.Running.Where(static b => b is { IsKinematic: false, IsFrozen: false }).ToList();
        foreach (var collider in Collider.Running)
        {
            if (collider.IsTrigger || free.Any(body => collider.Transform.IsUnder(body.Transform)))
                continue;
            var ground = solver.CreateRigidBody();
            ground.AddShape(ShapeOf(collider, null));
            ground.Position = ToJitter(collider.WorldCenter);
            ground.Orientation = ToJitter(collider.Transform.Rotation);
            ground.MotionType = MotionType.Static;
        }
        foreach (var body in free)
        {
            var twin = solver.CreateRigidBody();
            foreach (var collider in Collider.Running)
                if (!collider.IsTrigger && collider.Transform.IsUnder(body.Transform))
                    twin.AddShape(ShapeOf(collider, body.Transform));
            if (twin.Shapes.Count == 0)
                twin.AddShape(new SphereShape(0.1f));
            twin.SetMassInertia(body.Mass);
            twin.Friction = 0.4f;
            twin.Restitution = 0.3f;
            bodies.Add((body, twin));
        }
    }

    static RigidBodyShape ShapeOf(Collider collider, Transform? body)
    {
        var half = Vector3.Max(collider.HalfSize, new Vector3(0.001f));
        RigidBodyShape shape = collider.Shape == ColliderShape.Sphere ? new SphereShape(half.X)
            : new BoxShape(half.X * 2f, half.Y * 2f, half.Z * 2f);
        if (body == null)
            return shape;
        var toBody = Quaternion.Conjugate(body.Rotation);
        var offset = Space.Rotate(toBody, collider.WorldCenter - body.Position);
        var turn = Space.Multiply(toBody, collider.Transform.Rotation);
        return offset == Vector3.Zero && turn == Quaternion.Identity ? shape
            : new TransformedShape(shape, ToJitter(offset), JMatrix.CreateFromQuaternion(ToJitter(turn)));
    }

    /// <summary>Only pairs with a rigid body on one side can begin to touch.</summary>
    static void FindContacts()
    {
        foreach (var pair in touching.Keys)
            if (!pair.Item1.IsActiveAndEnabled || !pair.Item2.IsActiveAndEnabled || !pair.Item1.Overlaps(pair.Item2))
                ended.Add(pair);
        foreach (var pair in ended)
        {
            touching.Remove(pair);
            Tell(ContactPhase.Exit, pair.Item1, pair.Item2);
        }
        ended.Clear();
        foreach (var body in RigidBody.Running.ToArray())
            foreach (var mine in body.SceneObject.GetAllInChildren<Collider>())
                foreach (var other in Collider.Running.ToArray())
                {
                    if (other.Transform.IsUnder(body.Transform) || mine.Is2D != other.Is2D || touching.ContainsKey((other, mine))
                        || !mine.Overlaps(other))
                        continue;
                    Tell(touching.TryAdd((mine, other), true) ? ContactPhase.Enter : ContactPhase.Stay, mine, other);
                }
    }

    static void Tell(ContactPhase phase, Collider a, Collider b)
    {
        TellOne(a, b);
        TellOne(b, a);

        void TellOne(Collider to, Collider about)
        {
            if (!to.Exists())
                return;
            var speed = (about.SceneObject.GetInParents<RigidBody>()?.Velocity ?? default)
                - (to.SceneObject.GetInParents<RigidBody>()?.Velocity ?? default);
            var owner = to.SceneObject.GetInParents<IContactListener>();
            if (owner is Component component)
                Component.Safely(component, _ => owner.OnContact(phase, new Contact(about, speed), a.IsTrigger || b.IsTrigger, a.Is2D));
        }
    }

    static Vector3 Limit(Vector3 spin)
    {
        var speed = Space.Length(spin);
        return speed > RigidBody.MaxAngularSpeed ? spin * (RigidBody.MaxAngularSpeed / speed) : spin;
    }

    static JVector ToJitter(Vector3 v) => new(v.X, v.Y, v.Z);

    static JQuaternion ToJitter(Quaternion q) => new(q.X, q.Y, q.Z, q.W);
}
