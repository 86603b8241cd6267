namespace Quillmark.Desktop;

/// <summary>
/// Draws magic between figures: the caster holds it up, it flies to its target and bursts there. Its body and light show its element, its
/// trail has the colour of its side, and trails of enemies have barbs. Wind is drawn as lightning.
/// </summary>
sealed class Throws(Pictures pictures)
{
    const int Wind = 4, Steps = 10;

    /// <summary>Seconds of a hit's white flash, seconds of flash and shards together, and seconds until a trail gets thinner.</summary>
    const float Strike = 0.1f, Burst = 0.45f, Lag = 0.45f;

    const string Spark = "p.streak";

    /// <summary>
    /// How an element looks: the flying body, its light, the shards of a hit, and the material of its <see cref="Blows"/>.
    /// </summary>
    internal readonly record struct Look(string Body, Vector4 Light, string Shard, string Matter);

    /// <summary>The looks, by the element's number.</summary>
    static readonly Look[] elements =
    [
        new("throw.light", new(1f, 0.86f, 0.42f, 1f), Spark, "fire"), new("throw.earth", new(0.93f, 0.70f, 0.38f, 1f), "p.rock", "earth"),
        new("throw.water", new(0.50f, 0.85f, 1f, 1f), "p.drop", "water"), new("throw.fire", new(1f, 0.62f, 0.18f, 1f), "p.flame", "fire"),
        new("throw.wind", new(1f, 0.95f, 0.48f, 1f), Spark, "storm"), new("throw.light", new(1f, 0.94f, 0.72f, 1f), Spark, "light"),
        new("throw.dark", new(0.78f, 0.55f, 1f, 1f), "p.fire.violet", "dark"),
    ];

    internal static Look LookOf(int element) => elements[element < elements.Length ? element : 0];

    /// <summary>Magic that flies for so many seconds. Its age goes on after its arrival, until its trail is gone.</summary>
    readonly record struct Flight(Vector2 From, Vector2 To, float Size, float Seconds, float Age, int Element, bool IsHostile);

    /// <summary>Casters whose magic is already drawn in this frame: if it strikes many at once, it only flies to the first.</summary>
    readonly HashSet<Actor> thrown = [];
    readonly Blows blows = new(pictures);

    /// <summary>Factor for the breadth of all that flies, and for the size of hits.</summary>
    float share, ofHits;
    bool areTrails;

    /// <summary>Where a figure holds its magic: at its gun's muzzle, over a human's head, or over all of a beast or machine.</summary>
    static Vector2 Hand(Shown it) => it.HasGun ? it.Muzzle
        : it.Place + new Vector2(0f, it.Figure.Text.Rig == Rig.Human ? -1.25f * it.Tall : -it.Sprite.Anchor.Y * it.Scale);

    /// <summary>Size of a figure's magic in pixels: large enough to be seen in a crowd, small enough to hide nobody.</summary>
    float SizeOf(Shown it) => share * 0.36f * Math.Clamp(it.Height, Screen.Height * 0.07f, Screen.Height * 0.12f);

    /// <summary>
    /// Draws either the trails, over which figures stand, or what flies ahead of them and strikes, which is seen in front of all figures.
    /// </summary>
    public void Draw(Cast cast, View view, float share, bool areTrails)
    {
        // The more are struck at once, the smaller each hit, or a crowd would vanish behind them.
        const float few = 3f, smallest = 0.45f;
        (this.share, this.areTrails) = (share, areTrails);
        ofHits = Math.Clamp(few / cast.All.Count(static one => one.Actor.Blow != null), smallest, 1f);
        thrown.Clear();
        foreach (var one in cast.All)
        {
            if (!areTrails && one is { IsUp: true, Actor.Casting: > 0 and var element })
                DrawBody(element, Hand(one), 0.9f * SizeOf(one) * (1f + 0.08f * MathF.Sin(view.Seconds * 20f)), view.Seconds * 200f);
            if (one.Actor.Blow is { } blow)
                Draw(blow, cast.Find(blow.By), one, view.Seconds);
        }
        foreach (var spell in cast.Spells)
            if (cast.Find(spell.Caster) is { } caster)
                DrawOnto(spell, caster, view);
    }

    void Draw(in Blow blow, Shown? by, Shown struck, float seconds)
    {
        var (flies, size) = (0f, SizeOf(struck));
        if (blow.IsThrown && by != null)
        {
            var (from, to) = (Hand(by), struck.Chest);
            flies = blow.Element == Wind ? 0.02f : Math.Clamp(Vector2.Distance(from, to) / (size * 80f), 0.06f, 0.2f);
            if (thrown.Add(blow.By))
                DrawFlight(new Flight(from, to, size, flies, blow.Age, blow.Element, blow.By.Side == Side.Foe), seconds);
        }
        DrawStrike(struck.Chest, blow.Age - flies, (blow.IsThrown ? 2f : 1.5f) * size * ofHits, blow.Element);
    }

    /// <summary>Draws an effect's flight to its area, where it arrives when it strikes. Hostile lightning has none.</summary>
    void DrawOnto(ParticleSystem spell, Shown caster, View view)
    {
        const float quick = 0.3f, slow = 1.2f;
        if (spell.IsHostile && spell.Element == Wind)
            return;
        var flies = spell.IsHostile && spell.Lasts > 0f ? MathF.Min(slow, spell.Lasts) : quick;
        var (from, to, size) = (Hand(caster), view.ToPixels(spell.Area.Heart), 1.3f * SizeOf(caster));
        DrawFlight(new Flight(from, to, size, flies, spell.Age, spell.Element, spell.IsHostile), view.Seconds);
        DrawStrike(to, spell.Age - flies, 1.5f * size, spell.Element);
    }

    /// <summary>Draws lightning: white inside, then yellow, with a violet edge.</summary>
    void DrawLightning(ReadOnlySpan<Vector2> path, float width)
    {
        const float even = 1f;
        var white = pictures.Get("white").Inner;
        Ribbon.Draw(white, path, width + 8f, StagePainter.Ink, even);
        Ribbon.Draw(white, path, width + 2f, new Vector4(0.40f, 0.28f, 0.90f, 1f), even);
        Ribbon.Draw(white, path, width * 0.8f, new Vector4(1f, 0.84f, 0.16f, 1f), even);
        Ribbon.Draw(white, path, width * 0.30f, Vector4.One, even);
    }

    void DrawBody(int element, Vector2 place, float size, float turn)
    {
        var sprite = pictures.Get(LookOf(element).Body, 1.5f).Centred;
        SpriteBatch.Draw(sprite, place, size / sprite.Height, turn);
    }

    void DrawFlight(in Flight it, float seconds)
    {
        // Lightning is there at once.
        var isLightning = it.Element == Wind;
        float head = isLightning ? 1f : MathF.Min(1f, it.Age / it.Seconds),
            left = 1f - MathF.Max(0f, (it.Age - Lag) / MathF.Max(0.15f, it.Seconds));
        if (left <= 0f || !areTrails && head >= 1f)
            return;
        var way = it.To - it.From;
        var aside = way.LengthSquared() < 1f ? Vector2.UnitX : Vector2.Normalize(new Vector2(-way.Y, way.X));
        // Slow magic is thrown high.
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
        if (!areTrails)
        {
            DrawBody(it.Element, path[steps], it.Size, it.Age * 700f);
            return;
        }
        var (side, light) = (AreaPainter.EdgeOf(it.IsHostile), LookOf(it.Element).Light);
        var width = it.Size * (isLightning ? 0.36f : 0.45f) * left;
        if (isLightning)
        {
            DrawLightning(path, width * 1.3f);
            return;
        }
        // The trail is thin at its start and pointed at its end.
        const float thinnest = 0.4f;
        var white = pictures.Get("white").Inner;
        Ribbon.Draw(white, path, width * 1.3f + 4f, StagePainter.Ink, thinnest, it.IsHostile);
        Ribbon.Draw(white, path, width * 1.2f, side, thinnest, it.IsHostile);
        Ribbon.Draw(white, path, width * 0.6f, light, thinnest);
    }

    /// <summary>Draws a hit: a white flash for a moment, then shards.</summary>
    void DrawStrike(Vector2 place, float age, float size, int element)
    {
        if (areTrails || age is < 0f or > Burst)
            return;
        if (age < Strike)
            blows.DrawHit(place, size, LookOf(element).Matter, age);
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
            var at = place + new Vector2(cos, sin * 0.8f) * (size * (0.35f + 0.55f * MathF.Sqrt(flown)));
            at.Y += size * 0.5f * flown * flown;
            var isSpark = shard == Spark;
            SpriteBatch.Draw(sprite, at, size * (1f - flown * flown) * (isSpark ? 0.4f / sprite.Width : 0.28f / sprite.Height),
                isSpark ? MathF.Atan2(sin, cos) * Space.RadToDeg : i * 70f + flown * 200f, isSpark ? light : null);
        }
    }
}
