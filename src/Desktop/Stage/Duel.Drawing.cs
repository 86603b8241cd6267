namespace Quillmark.Desktop;

// What one sees of a blow besides the two themselves.

sealed partial class Duel
{
    /// <summary>When what he throws leaves his hand.</summary>
    const float Release = Start + 0.06f;

    /// <summary>What a serpent's bite leaves, whatever its element.</summary>
    static readonly Throws.Look venom = new("", new(0.62f, 0.95f, 0.32f, 1f), "", 11, 0.5f);

    /// <summary>Behind both: the air is bright there, so that their outlines stand out, and dust whirls up from the ground.</summary>
    public void DrawBehind(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (Striker is not { } by || age < Start || !standing.TryGetValue(by, out var it))
            return;
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, TipOf(by, it) - new Vector2(0f, 0.2f * it.Tall), 2.6f * it.Tall / glow.Width, 0f, light, Paint.Glow);
        DrawDust(by, it);
    }

    /// <summary>What flies from the one to the other, before both; its trail joins them as long as it is seen to strike.</summary>
    public void DrawMissile(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        if (!IsFromAfar || Striker is not { } by || !standing.TryGetValue(by, out var it) || CallsLightning(by, it.Figure)
            || !standing.TryGetValue(OtherOf(by)!, out var other))
            return;
        // It grows thin as soon as the weapon is drawn back.
        throws.Hurl(On(it, new Vector2(by.Side * it.Reach, -it.Level)), BodyOf(OtherOf(by)!, other), 0.26f * it.Tall,
            MathF.Min((age - Release) / (Strike - Release), Throws.Joined) + Pose.Smooth(Off, Free, age), by.Element, by == rival, seconds);
    }

    /// <summary>Where he sets off, and where he comes down.</summary>
    void DrawDust(FigureRenderer by, in StagePainter.Standing it)
    {
        const float lasts = 0.35f;
        const int puffs = 5;
        var since = age - (attack == Attack.Charge ? Start : Strike);
        if (IsFromAfar || since is < 0f or > lasts)
            return;
        var cloud = pictures.Get("p.cloud", 2f).Centred;
        var far = MathF.Sqrt(since / lasts);
        for (var i = 0; i < puffs; i++)
        {
            // Whoever runs leaves it behind him.
            var aside = attack == Attack.Charge ? -by.Side * (0.2f + 0.22f * i) : (i - puffs / 2) * 0.3f;
            SpriteBatch.Draw(cloud, it.Place + new Vector2(aside * (0.4f + 0.6f * far), (i % 2 == 0 ? 0.02f : 0.07f) - 0.08f * far) * it.Tall,
                it.Tall * (0.16f + 0.12f * far) / cloud.Width, 0f, Vector4.One with { W = 0.85f * (1f - far * far) });
        }
    }

    /// <summary>
    /// A blow, on whom it strikes and below the weapon: the way that it has come, and a star where it meets the body, in the colour of whoever strikes and
    /// in the shape and light of his element. It comes from below, where no face is.
    /// </summary>
    public void DrawBlow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        const float bow = 0.25f, breadth = 0.19f;
        if (Struck is not { } struck)
            return;
        var (by, it, other) = (striker!, standing[striker!], standing[struck]);
        var place = ContactOf(by, it, struck, other);
        var small = MathF.Min(it.Tall, other.Tall);
        // It is gone when the weapon leaves him.
        var left = 1f - Pose.Smooth(Cut, Off, age);
        if (CallsLightning(by, it.Figure))
            throws.DrawBolt(On(it, it.Mouth), place, 0.2f * small * left, seconds);
        // Teeth are on him at once.
        else if (!IsFromAfar && !IsArcher(it.Figure) && it.Figure.Text.Attack != "bite")
            DrawWay(by, it, place, small, left);
        DrawStar(pictures, place, small * breadth * (1f + 0.4f * MathF.Exp(-18f * (age - Strike))) * (0.4f + 0.6f * left), began,
            AreaPainter.EdgeOf(by == rival), it.Figure.Text is { Attack: "bite", Rig: "human" } ? venom : Throws.LookOf(by.Element),
            IsArcher(it.Figure) ? On(it, new Vector2(by.Side * bow * it.Tall, -it.Level)) : place);
        if (IsArcher(it.Figure))
            DrawArrow(On(it, new Vector2(by.Side * it.Reach, -it.Level)), place, 0.6f * small);
    }

    /// <summary>What a blow that lands does to his body.</summary>
    public Dent? DentOn(FigureRenderer one, in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (one != Struck || !standing.TryGetValue(striker!, out var by))
            return null;
        var place = ContactOf(striker!, by, one, it);
        return Dent.On(it, place, place - new Vector2(striker!.Side, 0f), Pose.Smooth(Strike, Strike + 0.05f, age) * (1f - Pose.Smooth(Cut, Off, age)), age - Strike);
    }

    /// <summary>It sticks in whom it has struck.</summary>
    void DrawArrow(Vector2 from, Vector2 place, float size)
    {
        var (arrow, way) = (pictures.Get("god.arrow.gold", 1.5f), place - from);
        SpriteBatch.Draw(arrow with { Anchor = new Vector2(arrow.Width, arrow.Height / 2f) }, place, size / arrow.Width,
            MathF.Atan2(way.Y, way.X) * Space.RadToDeg);
    }

    /// <summary>A beast of the storm has no hand to throw it with: it comes from its mouth.</summary>
    public static bool CallsLightning(FigureRenderer by, Figure figure) => by.Element == Throws.Wind && figure.Text.Attack == "bite";

    /// <summary>From his side, where his hand was, down and up to whom he strikes.</summary>
    void DrawWay(FigureRenderer by, in StagePainter.Standing it, Vector2 place, float size, float left)
    {
        const int steps = 12;
        var from = On(it, new Vector2(0.1f * by.Side * it.Tall, -it.Level));
        var low = new Vector2((from.X + place.X) / 2f, MathF.Max(from.Y, place.Y) + 0.5f * size);
        Span<Vector2> path = stackalloc Vector2[steps + 1];
        for (var i = 0; i <= steps; i++)
            path[i] = Vector2.Lerp(Vector2.Lerp(from, low, (float)i / steps), Vector2.Lerp(low, place, (float)i / steps), (float)i / steps);
        throws.DrawComet(path, 0.17f * size * left, by.Element, by == rival);
    }

    /// <summary>Where the weapon ends, if it comes no farther; what flies goes on to the body.</summary>
    Vector2 ContactOf(FigureRenderer by, in StagePainter.Standing it, FigureRenderer struck, in StagePainter.Standing other)
    {
        if (CallsLightning(by, it.Figure))
            return On(other, new Vector2(Front / 2f * struck.Side, -Breast) * other.Tall);
        var body = BodyOf(struck, other);
        if (!IsFromAfar && !IsArcher(it.Figure) && TipOf(by, it) is var tip && (body.X - tip.X) * by.Side > 0f)
            body.X = tip.X;
        return body;
    }

    /// <summary>On the side that he turns to the other one: whatever strikes him there leaves his face free.</summary>
    public static Vector2 FrontOf(FigureRenderer one, in StagePainter.Standing it) =>
        it.Place + new Vector2(0.3f * one.Side, -0.3f) * it.Height;

    /// <summary>Ink, the colour of a side, the light of an element, and white; with a shaft from where it comes.</summary>
    public static void DrawStar(Pictures pictures, Vector2 middle, float size, float turn, Vector4 side, Throws.Look look, Vector2 from)
    {
        var white = StagePainter.Inner(pictures.Get("white"));
        Draw(size * 1.08f + 3f, StagePainter.Ink);
        Draw(size, side);
        Draw(size * 0.82f, look.Light);
        Draw(size * 0.36f, Vector4.One);

        void Draw(float size, Vector4 colour)
        {
            if (from != middle)
            {
                var way = Vector2.Normalize(middle - from) * (size * 0.3f);
                var half = new Vector2(-way.Y, way.X);
                SpriteBatch.Quad(white, from - half / 2f, middle - half, middle + half, from + half / 2f, colour, Paint.Silhouette);
            }
            for (var i = 0; i < look.Spikes; i++)
                SpriteBatch.Quad(white, middle, On(i - 0.5f, look.Depth), On(i, 0.7f + 0.3f * Noise.At(i, 3, 7)), On(i + 0.5f, look.Depth), colour,
                    Paint.Silhouette);

            Vector2 On(float spike, float far)
            {
                var (sin, cos) = MathF.SinCos(spike / look.Spikes * MathF.Tau + turn);
                return middle + new Vector2(cos, sin) * (size * far);
            }
        }
    }
}
