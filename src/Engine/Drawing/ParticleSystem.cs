namespace Quillmark.Engine;

/// <summary>Where a layer's particles appear. All but <see cref="Around"/> refer to the area that the effect covers.</summary>
public enum ParticlePlace
{
    /// <summary>Around the middle of the effect, within the layer's own spread.</summary>
    Around,

    /// <summary>Anywhere in the area.</summary>
    Inside,

    /// <summary>Along the edge of the area.</summary>
    Edge,

    /// <summary>In a line that crosses the area within the particles' life, from its near side or a circle's middle.</summary>
    Front,

    /// <summary>Evenly all over the area.</summary>
    Tiled,
    Middle,

    /// <summary>In the middle of the near side, where something comes from.</summary>
    Near,

    /// <summary>From left to right across the middle of the area.</summary>
    Row,
}

/// <summary>
/// One layer of an effect, from content/Particles: what flies, how it moves, for how long. Lengths in units of the scene.
/// </summary>
public sealed record ParticleKind
{
    /// <summary>Name of the particle's picture.</summary>
    public string Sprite = "p.dot";

    /// <summary>Pictures shown in turn: so many a second in a loop, or with a pace of 0 once in the particle's life.</summary>
    public string[] Film = [];
    public float Pace;

    /// <summary>Pixels per unit of the picture.</summary>
    public float Detail = 1.5f;

    /// <summary>Name of a figure that is drawn instead of the picture, and its animation.</summary>
    public string? Figure;
    public Clip Clip;

    /// <summary>Whether an effect that reuses this layer may replace its picture.</summary>
    public bool IsOpen;

    /// <summary>Seconds before the layer begins.</summary>
    public float Delay;

    /// <summary>Number of particles at the layer's beginning, and then per second.</summary>
    public int Burst;
    public float Rate;

    /// <summary>Seconds of emission; 0 for bursts, -1 without end.</summary>
    public float Duration;
    /// <summary>Seconds that a particle lives; below 0 as long as the effect.</summary>
    public float Life = 0.5f;

    /// <summary>Units per second: away from the middle, upwards, and in the object's direction.</summary>
    public float Speed;
    public float Rise;
    public float Ahead;
    public float Gravity;

    /// <summary>Distance from the middle within which particles appear, and their height above it.</summary>
    public float Spread;
    public float Height;

    /// <summary>Distance to both sides of the object's direction within which particles appear.</summary>
    public float Breadth;

    /// <summary>Whether the particles appear evenly at the full spread, as a ring.</summary>
    public bool IsRing;

    /// <summary>Degrees per second around the middle.</summary>
    public float Orbit;

    /// <summary>Height of a particle, and the multiple of it that is added per second.</summary>
    public float Size = 1f;
    public float Grow;
    public float Spin;

    /// <summary>Whether the particle grows from nothing to its size during its life.</summary>
    public bool Swells;

    /// <summary>Whether the particle begins at a random angle; else it leans so many degrees to the right.</summary>
    public bool IsTurned;
    public float Lean;

    /// <summary>Whether the particle points in the direction of its flight, or of the object.</summary>
    public bool IsAimed;

    /// <summary>Whether the particle stands on its position, instead of being centred on it.</summary>
    public bool Stands;

    /// <summary>
    /// Whether the particle falls from its height to its place. Slant: how far aside it begins, or for "Near" how far aside its place is.
    /// </summary>
    public bool Lands;
    public float Slant;

    /// <summary>Whether the particle is thrown in an arc from the effect's position to its place.</summary>
    public bool IsTossed;

    /// <summary>Units per second at which the particle wanders about in the area.</summary>
    public float Roam;

    /// <summary>Seconds by which the farthest particles begin later than the nearest; along an edge, the last than the first.</summary>
    public float Wave;

    /// <summary>Whether the particle stays where it appeared when the object moves on.</summary>
    public bool StaysBehind;

    /// <summary>Whether the particle's light is added to what lies behind.</summary>
    public bool Glows;

    /// <summary>Lies flat on the ground.</summary>
    public bool Flat;

    /// <summary>Whether the particle is a ring or a sign in the colour of its caster.</summary>
    public bool IsMark;
    public Vector4 Color = Vector4.One;
    public ParticlePlace Place;

    /// <summary>
    /// Whether one picture lies over the area, its top ahead. Size: a factor of the area's size. Most: the largest size in units.
    /// </summary>
    public bool Fits;
    public float Most = float.MaxValue;

    /// <summary>Pattern that paints the area instead of a picture. OnlyIfTold: only for an area that the caller has given.</summary>
    public string? Ground;
    public bool OnlyIfTold;

    /// <summary>Whether particles appear where one of the layer above ends, or along its way, instead of at a time of their own.</summary>
    public bool Follows, IsTrail;

    /// <summary>Whether the layer keeps the ground's measures, whatever the size of the object.</summary>
    public bool KnowsArea => Place != ParticlePlace.Around || Fits || Follows || Ground != null;

    /// <summary>Sound that is played when the layer begins, and the pixels by which the field shakes.</summary>
    public string? Sound;
    public float Shake;

    /// <summary>Returns the index of the picture in the film for a particle.</summary>
    public int StateAt(in Particle particle) =>
        Pace > 0f ? (int)((particle.Age + particle.Size) * Pace) % Film.Length
            : Math.Clamp((int)(particle.Age / particle.Life * Film.Length), 0, Film.Length - 1);
}

public struct Particle
{
    /// <summary>Relative to the middle of the effect.</summary>
    public Vector3 Position;
    public Vector3 Velocity;

    /// <summary>Seconds since the particle began; below 0 while it waits.</summary>
    public float Age;
    public float Life;
    public float Size;
    public float Rotation;
}

/// <summary>
/// Plays an effect by name when it is switched on, without allocations while it runs. It is only visual: the battle times its own effects.
/// </summary>
public sealed class ParticleSystem : Renderer
{
    /// <summary>The state of a layer between frames.</summary>
    struct Layer
    {
        public ParticleKind Kind;
        public Particle[] Particles;
        public int Count;
        public bool HasBegun, IsHeard;
        public float Owed;
    }

    static uint chance = 1;

    Layer[] layers = [];
    string effect = "";
    string played = "";
    int capacity;
    float time;
    float lasts;
    bool hasGround;
    Vector3 lastPlace;

    static ParticleSystem() => World.OnReset(static () => (Kinds, chance) = (static _ => [], 1));

    /// <summary>Returns the layers of an effect by its name; set by the window, which knows the archetypes.</summary>
    public static Func<string, ParticleKind[]> Kinds { get; set; } = static _ => [];

    /// <summary>Name of the effect: one of content/Particles, or any other, for which a rule chooses one of those.</summary>
    public string Effect
    {
        get => effect;
        set
        {
            if (value == effect)
                return;
            effect = value;
            if (IsRunning)
                Play();
        }
    }

    /// <summary>The ground that the effect covers, if the caller has given one.</summary>
    public Area Area { get; private set; }

    /// <summary>Whether the effect's ground is dangerous for the player's side.</summary>
    [RunTime] public bool IsHostile { get; set; }

    /// <summary>Whether the player has called the effect or has to react to it; effects of others are drawn weaker.</summary>
    [RunTime] public bool IsPlayers { get; set; }

    /// <summary>Whether the covered ground is a part of the land, and not a spell's mark.</summary>
    [RunTime] public bool IsOfLand { get; set; }

    /// <summary>The figure that casts the effect, if any.</summary>
    [RunTime] public FigureRenderer? Caster { get; set; }

    /// <summary>Number of the effect's element, from 1 on; 0 for none.</summary>
    [RunTime] public int Element { get; set; }

    /// <summary>Picture for the effect's open layers, such as a card's own.</summary>
    [RunTime] public string? Sign { get; set; }

    /// <summary>The figure whose gun has fired this shot, or null.</summary>
    [RunTime] public FigureRenderer? Gunner { get; set; }

    /// <summary>Maximum number of particles in a layer that refers to the area.</summary>
    const int MostInArea = 90;

    /// <summary>Maximum seconds for which the ground outlasts its life while particles are still above it.</summary>
    const float Aftermath = 0.7f;

    /// <summary>Share of its way at which a tossed particle begins.</summary>
    const float Crater = 0.35f;

    /// <summary>Maximum number of particles in any other layer.</summary>
    public int MaxParticles { get; set; } = 40;

    /// <summary>What scales the effect: 0 the object and all its parents, 1 only the object itself.</summary>
    public int ScalingMode { get; set; }
    public float Speed { get; set; } = 1f;
    public bool IsPaused { get; set; }

    /// <summary>Whether new particles appear; those in the air always go on.</summary>
    public bool Emits { get; set; } = true;

    /// <summary>Whether hiding the effect ends it: it begins again when its own object is switched on, but not when its parents return.</summary>
    public bool EndsHidden { get; set; }

    public int LayerCount => layers.Length;

    /// <summary>Seconds since the effect began.</summary>
    public float Age => time;

    /// <summary>Seconds that the covered ground stays; 0 or less when unknown.</summary>
    public float Lasts => lasts;

    /// <summary>Scale of the picture: an effect with a ground of its own keeps the scene's measures.</summary>
    public float ShownScale => hasGround ? 1f : ScalingMode == 0 ? Transform.Scale.X : Transform.LocalScale.X;

    public bool IsAlive
    {
        get
        {
            foreach (ref readonly var layer in layers.AsSpan())
                if (layer.Count > 0 || Emits && !layer.Kind.Follows && (!layer.HasBegun || IsEmitting(layer)))
                    return true;
            return false;
        }
    }

    /// <summary>Sets the covered area. Its ground stays for so many seconds: 0 as its layer says, below 0 as long as the effect.</summary>
    public void Cover(Area area, float seconds = 0f)
    {
        (Area, lasts) = (area, seconds);
        if (!IsRunning || area.Shape == AreaShape.None)
            return;
        // Layers that have begun start again in the right place, but their sounds aren't repeated.
        time = 0f;
        Prepare();
        Advance(0f);
    }

    /// <summary>Ends the emission. The ground disappears as soon as no particles are above it.</summary>
    public void Uncover()
    {
        Emits = false;
        var isStruck = HasBodies;
        foreach (ref var layer in layers.AsSpan())
            if (layer.Kind.Ground != null && isStruck)
                foreach (ref var ground in layer.Particles.AsSpan(0, layer.Count))
                    ground.Life = MathF.Min(ground.Life, ground.Age);
            else if (layer.Kind.Ground != null || layer.Kind.Life < 0f)
                layer.Count = 0;
    }

    /// <summary>Moves or resizes the covered area; the effect goes on.</summary>
    public void Move(Area area) => Area = area;

    public ParticleKind KindOf(int layer) => layers[layer].Kind;

    public ReadOnlySpan<Particle> ParticlesOf(int layer) => layers[layer].Particles.AsSpan(0, layers[layer].Count);

    /// <summary>Resumes after a pause; else starts from the beginning.</summary>
    public void Play()
    {
        if (IsPaused)
        {
            IsPaused = false;
            return;
        }
        (time, Emits, lastPlace) = (0f, true, Transform.Position);
        Prepare();
        foreach (ref var layer in layers.AsSpan())
            layer.IsHeard = false;
        Advance(0f);
    }

    void Prepare()
    {
        if (played != effect || capacity < MaxParticles)
        {
            var kinds = Kinds(effect);
            layers = new Layer[kinds.Length];
            for (var i = 0; i < kinds.Length; i++)
                layers[i] = new Layer { Kind = kinds[i], Particles = new Particle[Capacity(kinds[i])] };
            capacity = MaxParticles;
            hasGround = Array.Exists(kinds, static kind => kind is { Ground: not null, OnlyIfTold: false });
            // Before the window has set Kinds there are no layers: a later start asks again.
            played = kinds.Length > 0 ? effect : "";
        }
        foreach (ref var layer in layers.AsSpan())
            (layer.Count, layer.HasBegun, layer.Owed) = (0, false, 0f);
    }

    public void Pause() => IsPaused = true;

    public void Stop() => Emits = false;

    public void Clear()
    {
        foreach (ref var layer in layers.AsSpan())
            layer.Count = 0;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        IsPaused = false;
        Play();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        (Area, lasts, Gunner) = (default, 0f, null);
        if (EndsHidden)
            SceneObject.Active = false;
    }

    protected internal override void OnFrame()
    {
        if (!IsPaused && Speed != 0f)
            Advance(Clock.Delta * Speed);
    }

    /// <summary>Maximum number of particles that the layer can have at the same time.</summary>
    int Capacity(ParticleKind kind) => kind.KnowsArea && kind.Burst + kind.Rate != 1f ? MostInArea
        : Math.Clamp(kind.Burst + (int)MathF.Ceiling(kind.Rate * kind.Life * 1.3f) + 1, 1, Math.Max(1, MaxParticles));

    bool IsEmitting(in Layer layer) => layer.Kind.Rate > 0f
        // The last particles have to end with the ground.
        && (layer.Kind.Duration < 0f ? lasts <= 0f || time + layer.Kind.Life * 0.7f < lasts
            : time <= layer.Kind.Delay + layer.Kind.Duration);

    void Advance(float step)
    {
        time += step;
        var place = Transform.Position;
        var moved = place - lastPlace;
        lastPlace = place;
        if (moved != Vector3.Zero)
            moved /= MathF.Max(0.01f, ShownScale);
        for (var i = 0; i < layers.Length; i++)
        {
            ref var layer = ref layers[i];
            Move(i, step, layer.Kind.StaysBehind ? moved : Vector3.Zero);
            if (layer.Kind.IsTrail)
                Trail(i, step);
            if (layer.Kind.Follows)
                continue;
            if (!Emits || time < layer.Kind.Delay)
                continue;
            if (!layer.HasBegun)
            {
                layer.HasBegun = true;
                Announce(ref layer);
                Emit(ref layer, layer.Kind.Burst <= 1 ? layer.Kind.Burst : (int)MathF.Round(layer.Kind.Burst * FullnessFor(layer.Kind)));
            }
            if (!IsEmitting(layer))
                continue;
            layer.Owed += layer.Kind.Rate * step * FullnessFor(layer.Kind);
            Emit(ref layer, (int)layer.Owed);
            layer.Owed -= (int)layer.Owed;
        }
    }

    /// <summary>Plays the layer's sound and shakes the field, once per layer.</summary>
    void Announce(ref Layer layer)
    {
        if (layer.IsHeard)
            return;
        layer.IsHeard = true;
        if (layer.Kind.Sound is { } sound)
        {
            // Effects of the interface have no place in the field.
            var isInField = SceneObject.Layer != TemplateReader.LayerOf(UIRoot.Layer);
            Audio.PlayNamed?.Invoke(sound, isInField ? Transform.Position : Vector3.Zero);
        }
        // Heroes cast too often to shake the field.
        if (layer.Kind.Shake > 0f && (IsPlayers || IsHostile))
            Moment.Shake(layer.Kind.Shake);
    }

    void Move(int index, float step, Vector3 moved)
    {
        ref var layer = ref layers[index];
        var kind = layer.Kind;
        var (sin, cos) = kind.Orbit == 0f ? (0f, 1f) : MathF.SinCos(kind.Orbit * step * Space.DegToRad);
        var kept = 0;
        for (var i = 0; i < layer.Count; i++)
        {
            var particle = layer.Particles[i];
            particle.Age += step;
            if (particle.Age < 0f)
            {
                layer.Particles[kept++] = particle;
                continue;
            }
            if (particle.Age >= particle.Life && !(kind.Ground != null && particle.Age < particle.Life + Aftermath && HasBodies))
            {
                for (var next = index + 1; next < layers.Length && layers[next].Kind.Follows; next++)
                    if (!layers[next].Kind.IsTrail)
                        EmitAfter(ref layers[next], particle.Position with { Y = layers[next].Kind.Height - Transform.Position.Y });
                continue;
            }
            if (kind.Roam > 0f)
                Roam(ref particle, kind.Roam, step);
            particle.Velocity.Y -= kind.Gravity * step;
            particle.Position += particle.Velocity * step - moved;
            if (kind.Orbit != 0f)
            {
                Turn(ref particle.Position, sin, cos);
                Turn(ref particle.Velocity, sin, cos);
            }
            particle.Size = kind.Swells ? kind.Size * particle.Age / particle.Life
                : MathF.Max(0f, particle.Size + kind.Size * kind.Grow * step);
            particle.Rotation += kind.Spin * step;
            layer.Particles[kept++] = particle;
        }
        layer.Count = kept;
    }

    /// <summary>Whether a burst in the area still has particles, or is about to begin.</summary>
    bool HasBodies
    {
        get
        {
            foreach (ref readonly var layer in layers.AsSpan())
                if ((layer.Count > 0 || Emits && !layer.HasBegun)
                    && layer.Kind is { Place: not ParticlePlace.Around, Rate: 0f, Life: > 0f })
                    return true;
            return false;
        }
    }

    /// <summary>Lets a particle wander in bends; outside of the area it turns back to the middle.</summary>
    void Roam(ref Particle particle, float speed, float step)
    {
        var area = GroundArea;
        var place = particle.Position + Transform.Position;
        var own = particle.Size * 977f % 6f;
        var (sin, cos) = MathF.SinCos(
            (MathF.Sin(particle.Age * 3.1f + own) + 0.6f * MathF.Sin(particle.Age * 7.3f + own * 2f)) * 4f * step);
        var way = particle.Velocity with { Y = 0f };
        Turn(ref way, sin, cos);
        if (!area.Contains(place))
            way += Space.Normalize((area.Heart - place) with { Y = 0f }) * (speed * 8f * step);
        particle.Velocity = Space.Normalize(way) * speed;
    }

    /// <summary>Emits particles along the way of those in the nearest layer above that has times of its own.</summary>
    void Trail(int index, float step)
    {
        ref var layer = ref layers[index];
        var source = index - 1;
        while (source > 0 && layers[source].Kind.Follows)
            source--;
        var made = layers[Math.Max(0, source)].Particles.AsSpan(0, layers[Math.Max(0, source)].Count);
        if (made.Length == 0)
            return;
        layer.Owed += layer.Kind.Rate * step * made.Length;
        for (; layer.Owed >= 1f; layer.Owed--)
            if (made[(int)(Chance() * made.Length)] is { Age: >= 0f } one)
                EmitAfter(ref layer, layer.Kind.Flat ? one.Position with { Y = -Transform.Position.Y } : one.Position);
    }

    static void Turn(ref Vector3 v, float sin, float cos) => (v.X, v.Z) = (v.X * cos - v.Z * sin, v.X * sin + v.Z * cos);

    /// <summary>The area given by the caller, else a small circle around the object.</summary>
    public Area GroundArea => Area.Shape != AreaShape.None ? Area
        : Area.Circle(IsRaised ? Transform.Position : Transform.Position with { Y = 0f }, 2.4f);

    /// <summary>Whether the effect has no area of its own and its object stands on a wall.</summary>
    public bool IsRaised => Area.Shape == AreaShape.None && Transform.Position.Y > 1.9f;

    /// <summary>Whether the area can be seen on the ground now.</summary>
    public bool ShowsGround
    {
        get
        {
            foreach (ref readonly var layer in layers.AsSpan())
                if (layer.Kind.Ground != null && layer.Count > 0)
                    return true;
            return false;
        }
    }

    /// <summary>Factor for the number of particles in the area, limited so that fighters stay visible on a full field.</summary>
    float FullnessFor(ParticleKind kind) => kind.Place switch
    {
        ParticlePlace.Around => 1f,
        ParticlePlace.Front => MathF.Min(2.2f, GroundArea.Fullness),
        // Many cast at the same time: full effects over the whole field would hide everybody.
        _ when GroundArea.IsField && !IsPlayers => 0.6f,
        _ => MathF.Min(1.6f, GroundArea.Fullness),
    };

    void Emit(ref Layer layer, int count)
    {
        var kind = layer.Kind;
        if (kind.KnowsArea)
        {
            EmitInArea(ref layer, count);
            return;
        }
        var ahead = kind.Ahead == 0f ? Vector3.Zero : Transform.Forward * kind.Ahead;
        var aside = kind.Breadth == 0f ? Vector3.Zero : Transform.Right * kind.Breadth;
        for (var i = 0; i < count && layer.Count < layer.Particles.Length && layer.Count < MaxParticles; i++)
        {
            var (sin, cos) = MathF.SinCos((kind.IsRing && count > 1 ? i / (float)count : Chance()) * MathF.Tau);
            var outwards = new Vector3(cos, 0f, sin);
            layer.Particles[layer.Count++] = new Particle
            {
                Position = outwards * (kind.Spread * (kind.IsRing ? 1f : MathF.Sqrt(Chance()))) + new Vector3(0f, kind.Height, 0f)
                    + (aside == Vector3.Zero ? aside : aside * (Chance() * 2f - 1f)),
                Velocity = outwards * (kind.Speed * (0.5f + Chance())) + new Vector3(0f, kind.Rise * (0.6f + 0.8f * Chance()), 0f) + ahead,
                Life = kind.Life < 0f ? float.MaxValue : kind.Life * (kind.IsRing || kind.Burst == 1 ? 1f : 0.75f + 0.5f * Chance()),
                Size = kind.Size * (kind.IsRing || kind.Burst == 1 ? 1f : 0.8f + 0.4f * Chance()),
                Rotation = kind.IsTurned ? Chance() * 360f : 0f,
            };
        }
    }

    void EmitAfter(ref Layer layer, Vector3 place)
    {
        var kind = layer.Kind;
        Announce(ref layer);
        for (var i = Math.Max(1, kind.Burst); i > 0 && layer.Count < layer.Particles.Length; i--)
        {
            var (sin, cos) = MathF.SinCos(Chance() * MathF.Tau);
            layer.Particles[layer.Count++] = new Particle
            {
                Position = place,
                Velocity = new Vector3(cos, 0f, sin) * kind.Speed + new Vector3(0f, kind.Rise * (0.7f + 0.6f * Chance()), 0f),
                Life = kind.Life * (0.85f + 0.3f * Chance()),
                Size = kind.Size,
                Rotation = kind.IsTurned ? Chance() * 360f : 0f,
            };
        }
    }

    void EmitInArea(ref Layer layer, int count)
    {
        var (kind, area) = (layer.Kind, GroundArea);
        if (kind.OnlyIfTold && Area.Shape == AreaShape.None)
            return;
        for (var i = 0; i < count && layer.Count < layer.Particles.Length; i++)
        {
            var around = kind.IsRing ? (i + 0.5f) / count : Chance();
            var life = LifeInArea(kind, count);
            var (place, far) = PlaceIn(area, kind.Place, around, i, count);
            if (kind.Place == ParticlePlace.Near)
                place += area.Right * kind.Slant;
            if (kind.Ground == null && area.Spares(place))
                continue;
            var (start, velocity) = WayFrom(place, area, kind, around, life);
            layer.Particles[layer.Count++] = new Particle
            {
                Position = start,
                Velocity = velocity,
                Age = -far * kind.Wave,
                Life = life,
                Size = kind.Size * (kind.IsRing || kind.Burst == 1 ? 1f : 0.8f + 0.4f * Chance()),
                Rotation = kind.IsTurned ? Chance() * 360f : kind.Lean,
            };
        }
    }

    /// <summary>Life of a particle in the area. The ground lasts as told; lives vary, unless the particles form one shape.</summary>
    float LifeInArea(ParticleKind kind, int count)
    {
        if (kind.Life < 0f || kind.Ground != null && lasts != 0f)
            return lasts <= 0f ? float.MaxValue : MathF.Max(0.1f, lasts - kind.Delay);
        var isOne = kind.IsRing || kind.IsTossed || kind.Place == ParticlePlace.Front || count == 1 && kind.Burst == 1;
        return kind.Life * (isOne ? 1f : 0.75f + 0.5f * Chance());
    }

    /// <summary>Returns the place of one of several particles, and the share of the layer's wave by which it begins later.</summary>
    static (Vector3 Place, float Far) PlaceIn(in Area area, ParticlePlace kind, float around, int number, int count)
    {
        var isBand = area.Shape == AreaShape.Band;
        switch (kind)
        {
            case ParticlePlace.Inside:
                var inside = isBand ? Chance() : MathF.Sqrt(Chance()) * 0.94f;
                return (area.At(around, inside), inside);
            case ParticlePlace.Tiled:
                // In the order of a sunflower's seeds: evenly, but not in rows.
                var far = (number + 0.5f) / count;
                return (area.At((number * 0.618034f + 0.1f) % 1f, isBand ? far : MathF.Sqrt(far) * 0.94f), far);
            case ParticlePlace.Edge:
                return (area.OnEdge(around), around);
            case ParticlePlace.Front:
                // Slightly uneven: not all in one line.
                return (area.At(around, Chance() * 0.05f), 0f);
            case ParticlePlace.Row:
                return (area.At(around, 0.5f), MathF.Abs(around * 2f - 1f));
            case ParticlePlace.Near:
                return (area.Shape == AreaShape.Circle ? area.At(0f, 1f) : area.At(0.5f, 0f), 0f);
            default:
                return (area.Heart, 0f);
        }
    }

    /// <summary>Returns a particle's start, relative to the effect's middle, and the velocity that its kind needs.</summary>
    (Vector3 Start, Vector3 Velocity) WayFrom(Vector3 place, in Area area, ParticleKind kind, float around, float life)
    {
        var origin = Transform.Position;
        var start = place - origin + new Vector3(0f, kind.Height, 0f);
        if (kind.Lands)
            return (start + area.Right * kind.Slant, (new Vector3(0f, -kind.Height, 0f) - area.Right * kind.Slant) / life);
        if (kind.IsTossed)
        {
            // Particles begin some way from the middle, as out of a crater.
            var thrown = (place - origin) with { Y = 0f };
            return (thrown * Crater + new Vector3(0f, kind.Height - origin.Y, 0f),
                ((thrown * (1f - Crater)) with { Y = -kind.Height }) / life + new Vector3(0f, kind.Gravity * life / 2f, 0f));
        }
        if (kind.Roam > 0f)
            return (start, new Vector3(Chance() - 0.5f, 0f, Chance() - 0.5f));
        var outwards = Space.Normalize((place - area.Middle) with { Y = 0f });
        var way = kind.Place == ParticlePlace.Front ? (area.At(around, 1f) - area.At(around, 0f)) / MathF.Abs(kind.Life) : Vector3.Zero;
        return (start, way + outwards * kind.Speed + area.Ahead * kind.Ahead + new Vector3(0f, kind.Rise, 0f));
    }

    /// <summary>Restarts the random numbers, so that the same battle looks the same again.</summary>
    public static void Seed(int seed) => chance = (uint)seed;

    /// <summary>Returns a random number from 0 to 1. Visual effects have their own generator: they must not influence the battle.</summary>
    public static float Chance()
    {
        chance = chance * 1664525u + 1013904223u;
        return (chance >> 8) / 16777216f;
    }
}

/// <summary>A ribbon behind a moving object.</summary>
public sealed class Trail : Renderer
{
    readonly Vector3[] points = new Vector3[16];
    int count;

    public Trail() => Color = new Vector4(1f, 0.9f, 0.6f, 1f);

    /// <summary>Seconds of movement that the ribbon covers.</summary>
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
