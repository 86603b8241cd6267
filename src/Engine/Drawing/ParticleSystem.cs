namespace Quillmark.Engine;

/// <summary>One kind of effect, from content/Particles: what flies, how it moves, for how long.</summary>
public sealed record ParticleKind(string Name)
{
    /// <summary>The picture of one particle.</summary>
    public string Sprite = "p.dot";

    /// <summary>At once when it starts, then per second.</summary>
    public int Burst;
    public float Rate;

    /// <summary>Seconds that it goes on emitting; 0 for bursts, -1 without end.</summary>
    public float Duration;
    public float Life = 0.5f;

    /// <summary>Units per second away from the middle, and upwards.</summary>
    public float Speed;
    public float Rise;
    public float Gravity;

    /// <summary>Units around the middle in which particles appear.</summary>
    public float Spread;

    /// <summary>Height of a particle in units, and how it grows per second.</summary>
    public float Size = 1f;
    public float Grow;
    public float Spin;

    /// <summary>Begins at any angle; else upright.</summary>
    public bool IsTurned;

    /// <summary>Points where it flies.</summary>
    public bool IsAimed;

    /// <summary>Light adds to what lies behind.</summary>
    public bool Glows;

    /// <summary>Lies flat on the ground.</summary>
    public bool Flat;
    public Vector4 Color = Vector4.One;
}

public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Rotation;
}

/// <summary>
/// Plays effects by name when it is switched on. Moves by itself and allocates nothing while it runs. Only looks: the battle counts
/// the life of its effects on its own.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>Finds the layers of an effect by its name; set by the window, which knows the archetypes.</summary>
    public static Func<string, IReadOnlyList<ParticleKind>> Kinds { get; set; } = static _ => [];

    readonly List<(ParticleKind Kind, Particle[] Particles)> layers = [];
    readonly List<int> counts = [];
    readonly Random random = new(1);
    float time;
    float owed;

    static ParticleSystem() => World.OnReset(static () => Kinds = static _ => []);

    /// <summary>Which effect: a name of content/Particles or any effect name of the game, which a rule leads to one.</summary>
    public string Effect { get; set; } = "";
    public int MaxParticles { get; set; } = 40;

    /// <summary>0: scale follows all parents.</summary>
    public int ScalingMode { get; set; }
    public float Speed { get; set; } = 1f;
    public bool IsPaused { get; set; }

    public int LayerCount => layers.Count;

    public bool IsAlive => counts.Exists(static c => c > 0) || layers.Exists(l => time < l.Kind.Duration || l.Kind.Duration < 0f);

    public ParticleKind KindOf(int layer) => layers[layer].Kind;

    public ReadOnlySpan<Particle> ParticlesOf(int layer) => layers[layer].Particles.AsSpan(0, counts[layer]);

    /// <summary>From the start, whatever was flying.</summary>
    public void Play()
    {
        layers.Clear();
        counts.Clear();
        (time, owed, IsPaused) = (0f, 0f, false);
        foreach (var kind in Kinds(Effect))
        {
            layers.Add((kind, new Particle[Math.Max(1, MaxParticles)]));
            counts.Add(0);
            Emit(layers.Count - 1, kind.Burst);
        }
    }

    public void Clear()
    {
        for (var i = 0; i < counts.Count; i++)
            counts[i] = 0;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Play();
    }

    protected internal override void OnFrame()
    {
        if (IsPaused || Speed == 0f)
            return;
        var step = Clock.Delta * Speed;
        time += step;
        for (var i = 0; i < layers.Count; i++)
        {
            var (kind, particles) = layers[i];
            var kept = 0;
            for (var p = 0; p < counts[i]; p++)
            {
                var particle = particles[p];
                particle.Age += step;
                if (particle.Age >= particle.Life)
                    continue;
                particle.Velocity.Y -= kind.Gravity * step;
                particle.Position += particle.Velocity * step;
                particle.Size += particle.Size * kind.Grow * step;
                particle.Rotation += kind.Spin * step;
                particles[kept++] = particle;
            }
            counts[i] = kept;
            if (kind.Rate <= 0f || kind.Duration >= 0f && time > kind.Duration)
                continue;
            owed += kind.Rate * step;
            Emit(i, (int)owed);
            owed -= (int)owed;
        }
    }

    void Emit(int layer, int count)
    {
        var (kind, particles) = layers[layer];
        for (; count > 0 && counts[layer] < particles.Length; count--)
        {
            var angle = random.NextSingle() * MathF.Tau;
            var out1 = new Vector3(MathF.Cos(angle), 0f, MathF.Sin(angle));
            particles[counts[layer]++] = new Particle
            {
                Position = out1 * (kind.Spread * MathF.Sqrt(random.NextSingle())),
                Velocity = out1 * (kind.Speed * (0.5f + random.NextSingle())) + new Vector3(0f, kind.Rise * (0.6f + 0.8f * random.NextSingle()), 0f),
                Life = kind.Life * (0.75f + 0.5f * random.NextSingle()),
                Size = kind.Size * (0.8f + 0.4f * random.NextSingle()),
                Rotation = kind.IsTurned ? random.NextSingle() * 360f : 0f,
            };
        }
    }
}

/// <summary>A ribbon behind a moving object.</summary>
public sealed class Trail : Renderer
{
    readonly Vector3[] points = new Vector3[16];
    int count;

    public Trail() => Color = new Vector4(1f, 0.9f, 0.6f, 1f);

    /// <summary>Seconds after which the ribbon has closed up.</summary>
    public float Life { get; set; } = 0.3f;
    public float Width { get; set; } = 0.6f;

    /// <summary>Newest first.</summary>
    public ReadOnlySpan<Vector3> Points => points.AsSpan(0, count);

    /// <summary>Forgets the way so far: for an object that begins again elsewhere.</summary>
    public void Clear() => count = 0;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Clear();
    }

    protected internal override void OnFrame()
    {
        var wanted = Math.Clamp((int)(Life / Clock.Step), 2, points.Length);
        count = Math.Min(count + 1, wanted);
        Array.Copy(points, 0, points, 1, count - 1);
        points[0] = Transform.Position;
    }
}
