namespace Quillmark;

using System.Collections;

/// <summary>A light that bursts away from a core and then comes home to its target, faster and faster.</summary>
public abstract class Soul : Component
{
    static SceneObject? soulParent;

    public SceneObject? target;

    /// <summary>Radii of the shell around the core on which souls begin.</summary>
    public float minRadius = 20f, maxRadius = 30f;
    public int soulNum = 15;
    public float initSpeed = 20f, speed = 20f, maxSpeed = 80f, speedUpFactor = 5f, rand = 100f;

    protected RigidBody? body;
    protected Vector3 core;
    bool hasBurst;

    static Soul() => World.OnReset(static () => soulParent = null);

    /// <summary>Distance at which the soul has reached its target.</summary>
    protected abstract float ArriveDistance { get; }

    protected static Transform Parent => (soulParent = soulParent.OrNull() ?? new SceneObject("soulParent")).Transform;

    protected override void OnCreated() => body = SceneObject.Get<RigidBody>();

    protected override void OnPhysicsStep()
    {
        if (!hasBurst || !body.Exists() || !target.Exists())
            return;
        var way = target.Transform.Position - Transform.Position;
        // A fast soul would fly past its target within one step.
        if (Space.Length(way) <= Math.Max(ArriveDistance, Space.Length(body.Velocity) * Clock.Step))
        {
            Arrive(target);
            return;
        }
        speed = Math.Min(speed + Clock.Step * speedUpFactor, maxSpeed);
        var noise = new Vector3(Util.Random(-rand, rand), Util.Random(-rand, rand), Util.Random(-rand, rand));
        body.AddAcceleration(Space.Normalize(way) * speed - body.Velocity + noise);
    }

    protected Vector3 ShellPoint() => core + VisualRandom.Direction() * Util.Random(minRadius, maxRadius);

    protected void Burst()
    {
        hasBurst = true;
        if (body.Exists())
            body.Velocity = Space.Normalize(Transform.Position - core) * initSpeed;
    }

    protected virtual void Arrive(SceneObject at)
    {
        body!.Destroy();
        body = null;
        Transform.SetParent(at.Transform, keepWorld: false);
        Transform.LocalPosition = Vector3.Zero;
        // The trail runs out first.
        var self = SceneObject;
        Tween.Call(self.GetInChildren<Trail>()?.Life ?? 0f, self.Destroy).On(self);
    }
}

/// <summary>One soul; <see cref="Split"/> makes it many.</summary>
public sealed class SoulSphereSingle : Soul
{
    public SceneObject? emitCore;

    protected override float ArriveDistance => 1f;

    protected override void OnFirstFrame()
    {
        FindCore();
        Transform.SetParent(Parent);
        Transform.Position = ShellPoint();
        Burst();
    }

    /// <summary>Adds the other souls, one in each frame.</summary>
    public IEnumerator Split()
    {
        FindCore();
        for (var i = 1; i < soulNum; i++)
        {
            SceneObject.Copy(ShellPoint(), Quaternion.Identity, Parent).Active = true;
            yield return null;
        }
    }

    void FindCore() => core = emitCore.Exists() ? emitCore.Transform.Position : Transform.Position;
}

/// <summary>Makes a whole swarm from one template. The target is destroyed when the last soul has reached it.</summary>
public sealed class SoulCircleFly : Soul
{
    /// <summary>What the souls of one swarm share.</summary>
    sealed class Swarm
    {
        public Vector3 Core;
        public int Left;
    }

    Swarm? swarm;

    protected override float ArriveDistance => 0.5f;

    protected override void OnFirstFrame()
    {
        if (swarm == null)
        {
            if (!target.Exists())
                return;
            swarm = new Swarm { Core = target.Transform.Position, Left = soulNum };
            core = swarm.Core;
            for (var i = 1; i < soulNum; i++)
            {
                var soul = SceneObject.Copy(ShellPoint(), Quaternion.Identity, Parent);
                soul.Get<SoulCircleFly>()!.swarm = swarm;
                soul.Active = true;
            }
            Transform.SetParent(Parent);
            Transform.Position = ShellPoint();
        }
        core = swarm.Core;
        Burst();
    }

    protected override void Arrive(SceneObject at)
    {
        base.Arrive(at);
        if (--swarm!.Left == 0)
            at.Destroy();
    }
}

/// <summary>Sends out a burst of souls again and again.</summary>
public sealed class RepeatGenerater : Component
{
    public int repeatNum = 1;
    public float interval = 1f;
    public SceneObject? obPrefab;

    float gathered;

    protected override void OnFirstFrame()
    {
        if (obPrefab.Exists())
            obPrefab.Active = false;
    }

    protected override void OnFrame()
    {
        if (repeatNum <= 0 || !obPrefab.Exists())
            return;
        gathered += Clock.Delta;
        if (gathered <= interval)
            return;
        gathered = 0f;
        repeatNum--;
        var burst = obPrefab.Copy(Transform.Position, Transform.Rotation);
        burst.Active = true;
        if (burst.Get<SoulSphereSingle>() is { } soul)
            soul.StartRoutine(soul.Split());
    }
}
