namespace Quillmark.Engine;

public readonly record struct RayHit(Collider? Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public SceneObject? SceneObject => Collider?.SceneObject;
}

/// <summary>The other collider of a contact, and its velocity relative to the listener.</summary>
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

/// <summary>A component that is told what touches the colliders of its object.</summary>
public interface IContactListener
{
    /// <summary>Called for each phase of a contact. It is a trigger contact if either collider is a trigger.</summary>
    void OnContact(ContactPhase phase, Contact contact, bool isTrigger, bool is2D);
}

/// <summary>Rays, contacts and rigid bodies in fixed steps.</summary>
public static class Physics
{
    public static readonly Vector3 Gravity = new(0f, -9.81f, 0f);

    static readonly Dictionary<(Collider, Collider), bool> touching = [];
    static readonly List<(Collider, Collider)> ended = [];

    /// <summary>Solver of all bodies outside of a <see cref="PhysicsRoom"/>.</summary>
    static readonly Solver common = new();

    static Physics() => World.OnReset(static () =>
    {
        touching.Clear();
        common.Clear();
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

    /// <summary>Has a component's solver rebuilt in the next step, because the component came, went or froze.</summary>
    internal static void Rebuild(Component changed) => SolverOf(changed).IsStale = true;

    internal static Solver SolverOf(Component it) => it.SceneObject.GetInParents<PhysicsRoom>(includeInactive: true)?.Solver ?? common;

    internal static void Step()
    {
        if (RigidBody.Running.Count > 0)
        {
            common.Step();
            foreach (var room in PhysicsRoom.Running)
                room.Solver.Step();
        }
        if (RigidBody.Running.Count > 0 || touching.Count > 0)
            FindContacts();
    }

    /// <summary>Reports contacts that begin, last or end. One side of each pair belongs to a rigid body.</summary>
    static void FindContacts()
    {
        foreach (var pair in touching.Keys)
            if (!pair.Item1.Overlaps(pair.Item2))
                ended.Add(pair);
        foreach (var pair in ended)
        {
            touching.Remove(pair);
            Tell(ContactPhase.Exit, pair.Item1, pair.Item2);
        }
        ended.Clear();
        // Every screen is a body, with hundreds of objects but hardly any colliders: so it isn't searched for them.
        var colliders = Collider.Running.ToArray();
        foreach (var body in colliders.Length < 2 ? [] : RigidBody.Running.ToArray())
            foreach (var mine in colliders.Where(collider => collider.Transform.IsUnder(body.Transform)))
                foreach (var other in colliders)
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
            if (to.SceneObject.GetInParents<IContactListener>() is not Component nearest)
                return;
            foreach (var owner in nearest.SceneObject.GetAll<IContactListener>())
                Component.Safely((Component)owner,
                    _ => owner.OnContact(phase, new Contact(about, speed), a.IsTrigger || b.IsTrigger, a.Is2D));
        }
    }
}
