namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// Magic as one sees it at a glance: whoever casts holds it up, it flies from him to where it works, and strikes. Its body and its light are
/// those of its element, the trail has the colour of its side, and that of enemies has barbs. Wind is lightning.
/// </summary>
sealed class Throws(Pictures pictures)
{
    public const int Wind = 4;
    const int Fire = 3, Steps = 10, MostBolts = 3;

    /// <summary>When more cast at once, only leaders are seen to hold something.</summary>
    const int MostCharges = 1;

    /// <summary>Seconds of the white strike, of what bursts off it, and until the trail grows thin.</summary>
    const float Strike = 0.1f, Burst = 0.45f, Lag = 0.45f;

    const string Spark = "p.streak";

    /// <summary>
    /// What flies, its light, what bursts off where it strikes, and the matter of a great blow.
    /// </summary>
    internal readonly record struct Look(string Body, Vector4 Light, string Shard, string Matter);

    /// <summary>By the number of the element.</summary>
    static readonly Look[] elements =
    [
        new("throw.light", new(1f, 0.86f, 0.42f, 1f), Spark, "fire"), new("throw.earth", new(0.93f, 0.70f, 0.38f, 1f), "p.rock", "earth"),
        new("throw.water", new(0.50f, 0.85f, 1f, 1f), "p.drop", "water"), new("throw.fire", new(1f, 0.62f, 0.18f, 1f), "p.flame", "fire"),
        new("throw.wind", new(1f, 0.95f, 0.48f, 1f), Spark, "storm"), new("throw.light", new(1f, 0.94f, 0.72f, 1f), Spark, "light"),
        new("throw.dark", new(0.78f, 0.55f, 1f, 1f), "p.fire.violet", "dark"),
    ];

    internal static Look LookOf(int element) => elements[element < elements.Length ? element : 0];

    /// <summary>Something on its way, for so many seconds; the age goes on while its trail follows.</summary>
    record struct Flight(FigureRenderer By, Vector2 From, Vector2 To, float Size, float Seconds, float Age, int Element, bool IsHostile, int Struck)
    {
        /// <summary>It strikes the enemy who leads.</summary>
        public bool IsAtLeader { get; init; }

        public readonly bool IsOf(in Blow blow) => By == blow.By && Struck > 0 && MathF.Abs(Age - blow.Age) < 0.01f;
    }

    readonly List<Flight> flights = [];

    /// <summary>One at a time on each side is seen to throw, a leader before others; and until when.</summary>
    readonly (FigureRenderer? By, float Until)[] turns = new (FigureRenderer?, float)[2];

    /// <summary>When the last picture was drawn: whatever is younger has just begun.</summary>
    float last;

    /// <summary>Raised over the head; by beasts and machines right over all that one sees of them, where it hides neither face nor gun.</summary>
    static Vector2 Hand(in StagePainter.Standing it) =>
        it.Place + new Vector2(0f, it.Figure.Text.Rig == Rig.Human ? -1.25f * it.Tall : -it.Sprite.Anchor.Y * it.Scale);

    /// <summary>An enemy who leads holds it over his free hand, so that one sees whose it is.</summary>
    static Vector2 Palm(FigureRenderer figure, in StagePainter.Standing it, float size)
    {
        if (!figure.IsRival || it.Figure.Text is not { Rig: Rig.Human, HasShield: false } || it.Cache == null)
            return Hand(it);
        var (clip, phase, yaw) = it.Pose;
        return it.Place + Vector2.Transform(it.Cache.PalmOf(it.Figure, clip, phase, yaw) * it.Height, Matrix3x2.CreateRotation(it.Lean * Space.DegToRad)) - new Vector2(0f, 0.55f * size);
    }

    static Vector2 Chest(in StagePainter.Standing it) => it.Place - new Vector2(0f, it.Height * it.Figure.Text.Height * 0.45f);

    /// <summary>In pixels: half as high as who throws it; seen among many, and hiding nobody.</summary>
    static float SizeOf(in StagePainter.Standing it) => Math.Clamp(it.Height, Screen.Height * 0.09f, Screen.Height * 0.12f) * (Camera.Main is { ShowsTeams: true } ? 0.27f : 0.5f);

    /// <summary>
    /// Onto the ground that an effect covers, there as soon as it strikes. Lightning doesn't travel.
    /// </summary>
    public void Aim(ParticleSystem system, in StagePainter.Standing from, Vector2 to)
    {
        const float quick = 0.3f, slow = 1.2f;
        if (system.IsHostile && system.Element == Wind)
            return;
        var flight = system.IsHostile && system.Lasts > 0f ? MathF.Min(slow, system.Lasts) : quick;
        var hand = from.Figure.Text.Attack == "gun" ? from.Muzzle : Hand(from);
        flights.Add(new Flight(system.Caster!, hand, to, SizeOf(from) * 1.3f, flight, system.Age, system.Element, system.IsHostile, 0));
    }

    /// <summary>While a great blow is seen, nothing else strikes the enemies.</summary>
    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, Attention attention, Impact impact)
    {
        // In a dense crowd nobody looks at what somebody holds up.
        const float noticed = 0.6f;
        var bolts = MostBolts;
        var (seesCharges, ofHeroes) = (attention.ShareOf(Rank.Rest) > noticed, attention.SizeOf(Rank.GreatCast));
        var casters = 0;
        foreach (var renderer in standing.Keys)
            casters += renderer is FigureRenderer { Casting: > 0 } ? 1 : 0;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer figure)
            {
                // A great blow strikes it out of his hand.
                if (figure is { Casting: > 0, Clip: not Clip.Death } && impact.AgeOn(figure) >= Impact.Lasts && (figure.Leads || seesCharges && casters <= MostCharges))
                {
                    var size = MathF.Min(it.Height * 0.36f, Screen.Height * 0.045f);
                    DrawBody(figure.Casting, Palm(figure, it, size), size * (1f + 0.08f * MathF.Sin(seconds * 20f)), seconds * 200f);
                }
                if (figure.Blow is { IsThrown: true } blow && standing.TryGetValue(blow.By, out var from))
                    Throw(blow, Hand(from), SizeOf(from) * (blow.IsHostile ? 1f : ofHeroes), Chest(it), blow.Element == Wind, figure.Leads && !blow.IsHostile);
            }
        foreach (ref var flight in CollectionsMarshal.AsSpan(flights))
        {
            if (flight.Seconds == 0f)
                flight.Seconds = flight.Element == Wind ? 0.02f : Math.Clamp((flight.To - flight.From).Length() / (flight.Size * 80f), 0.06f, 0.2f);
            TakeTurn(flight, seconds);
        }
        last = seconds;
        // Of lightning that strikes many, one sees the bolt that is for who leads them.
        var hasLeader = flights.Exists(static flight => flight.IsAtLeader);
        foreach (ref readonly var flight in CollectionsMarshal.AsSpan(flights))
        {
            if (!flight.IsHostile && !impact.LeavesRoom || turns[flight.IsHostile ? 1 : 0].By != flight.By
                || flight.Element == Wind && flight.Struck > 0 && (hasLeader && flight is { IsHostile: false, IsAtLeader: false } || bolts-- <= 0))
                continue;
            DrawFlight(flight, seconds);
            DrawStrike(flight.To, flight.Age - flight.Seconds, flight.Size * (flight.Struck == 1 ? 1.5f : 2.2f), flight.Element);
        }
        flights.Clear();
    }

    /// <summary>Many at once are struck in their midst, but lightning strikes everybody himself.</summary>
    void Throw(in Blow blow, Vector2 from, float size, Vector2 to, bool strikesEach, bool isAtLeader)
    {
        foreach (ref var flight in CollectionsMarshal.AsSpan(flights))
        {
            // What has just come down isn't thrown again.
            if (flight.By == blow.By && flight.Struck == 0 && flight.Age < flight.Seconds + Lag)
                return;
            if (!strikesEach && flight.IsOf(blow))
            {
                flight.Struck++;
                flight.To += (to - flight.To) / flight.Struck;
                return;
            }
        }
        flights.Add(new Flight(blow.By, from, to, size, 0f, blow.Age, blow.Element, blow.IsHostile, 1) { IsAtLeader = isAtLeader });
    }

    /// <summary>White inside, then yellow, and a violet edge.</summary>
    void DrawLightning(ReadOnlySpan<Vector2> path, float width)
    {
        const float even = 1f;
        var white = StagePainter.Inner(pictures.Get("white"));
        Ribbon.Draw(white, path, width + 8f, StagePainter.Ink, even, isPointed: true);
        Ribbon.Draw(white, path, width + 2f, new Vector4(0.40f, 0.28f, 0.90f, 1f), even, isPointed: true);
        Ribbon.Draw(white, path, width * 0.8f, new Vector4(1f, 0.84f, 0.16f, 1f), even, isPointed: true);
        Ribbon.Draw(white, path, width * 0.30f, Vector4.One, even, isPointed: true);
    }

    void TakeTurn(in Flight flight, float seconds)
    {
        ref var turn = ref turns[flight.IsHostile ? 1 : 0];
        if (flight.Age <= seconds - last + 0.03f
            && (turn.By == flight.By || seconds > turn.Until || flight.By is { Leads: true } && turn.By is { Leads: false }))
            turn = (flight.By, seconds + flight.Seconds + Lag);
    }

    /// <summary>Light around the one who casts, behind him; most around who leads.</summary>
    public void DrawGlow(FigureRenderer caster, in StagePainter.Standing it)
    {
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, it.Middle, it.Height * (caster.Leads ? 2f : 1.3f) / glow.Width, 0f, LookOf(caster.Casting).Light with { W = 0.5f }, Paint.Glow);
    }

    public void DrawBody(int element, Vector2 place, float size, float turn)
    {
        var sprite = pictures.Get(LookOf(element).Body, 1.5f).Centred;
        SpriteBatch.Draw(sprite, place, size / sprite.Height, turn);
    }

    void DrawFlight(in Flight it, float seconds)
    {
        float head = MathF.Min(1f, it.Age / it.Seconds), left = 1f - MathF.Max(0f, (it.Age - Lag) / MathF.Max(0.15f, it.Seconds));
        if (left <= 0f)
            return;
        var isLightning = it.Element == Wind && it.Struck > 0;
        var way = it.To - it.From;
        var aside = way.LengthSquared() < 1f ? Vector2.UnitX : Vector2.Normalize(new Vector2(-way.Y, way.X));
        // What takes its time is thrown high.
        var arc = way.Length() * (it.Seconds > 0.25f ? 1f : 0.5f);
        // Lightning over a short way has few corners.
        var steps = isLightning ? Math.Clamp((int)(way.Length() / it.Size * 1.5f), 3, Steps) : Steps;
        Span<Vector2> path = stackalloc Vector2[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var t = head * i / steps;
            path[i] = it.From + way * t;
            // Lightning ends in a straight line.
            if (isLightning)
                path[i] += aside * (i == 0 || i == steps ? 0f : (i % 2 == 0 ? 1f : -1f) * (1f - t * t * t)
                    * (0.3f + Noise.At(i, (int)(seconds * 16f), 5)) * it.Size * 0.35f);
            else
                path[i].Y -= arc * t * (1f - t);
        }
        var (side, light) = (AreaPainter.EdgeOf(it.IsHostile), LookOf(it.Element).Light);
        var width = it.Size * (isLightning ? 0.36f : 0.45f) * left;
        if (isLightning)
        {
            DrawLightning(path, width * 1.3f);
            return;
        }
        // Thin where it comes from, and pointed where it strikes.
        const float thinnest = 0.4f;
        var white = StagePainter.Inner(pictures.Get("white"));
        Ribbon.Draw(white, path, width * 1.3f + 4f, StagePainter.Ink, thinnest, isPointed: true, it.IsHostile);
        Ribbon.Draw(white, path, width * 1.2f, side, thinnest, isPointed: true, it.IsHostile);
        Ribbon.Draw(white, path, width * 0.6f, light, thinnest, isPointed: true);
        if (head < 1f)
            DrawBody(it.Element, path[steps], it.Size, it.Age * 700f);
    }

    /// <summary>White for a moment, then what bursts off.</summary>
    void DrawStrike(Vector2 place, float age, float size, int element)
    {
        if (age is < 0f or > Burst)
            return;
        if (age < Strike)
        {
            var star = pictures.Get($"blow.hit.{LookOf(element).Matter}", 1.5f).Centred;
            SpriteBatch.Draw(star, place, size * (1f + age / Strike * 0.6f) / star.Height, place.X);
        }
        else
            DrawShards(place, (age - Strike) / (Burst - Strike), size, element);
    }

    void DrawShards(Vector2 place, float flown, float size, int element)
    {
        const int shards = 6;
        var (light, shard) = (LookOf(element).Light, LookOf(element).Shard);
        var sprite = pictures.Get(shard, 1.5f).Centred;
        for (var i = 0; i < shards; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.3f * Noise.At(i, (int)place.X, 8)) * MathF.Tau / shards);
            var at = place + new Vector2(cos, sin * 0.8f) * (size * (0.35f + 0.55f * MathF.Sqrt(flown))) + new Vector2(0f, size * 0.5f * flown * flown);
            var isSpark = shard == Spark;
            SpriteBatch.Draw(sprite, at, size * (1f - flown * flown) * (isSpark ? 0.4f / sprite.Width : 0.28f / sprite.Height),
                isSpark ? MathF.Atan2(sin, cos) * Space.RadToDeg : i * 70f + flown * 200f, isSpark ? light : null);
        }
    }
}
