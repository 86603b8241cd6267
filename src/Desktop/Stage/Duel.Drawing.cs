namespace Quillmark.Desktop;

// What one sees of a blow besides the two themselves.

sealed partial class Duel
{
    /// <summary>When what he throws leaves his hand.</summary>
    const float Release = Start + 0.06f;

    /// <summary>The way that the weapon has come, and what whirls up from the ground: behind both, so that it hides nobody.</summary>
    public void DrawSwing(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float end = 0.05f, broadest = 0.34f;
        if (Striker is not { } by || age < Start || !standing.TryGetValue(by, out var it))
            return;
        // The air behind them is bright, so that their outlines stand out.
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, TipOf(by, it) - new Vector2(0f, 0.2f * it.Tall), 2.6f * it.Tall / glow.Width, 0f, light, Paint.Glow);
        DrawDust(by, it);
        DrawFlash(standing, 0.5f);
        if (IsFromAfar || IsArcher(it.Figure) || age < Strike - 0.06f)
            return;
        var begin = attack switch { Attack.Charge => 2.1f, Attack.Spin => -5.6f, _ => -2.1f };
        DrawArc(by, On(it, new Vector2(0f, -it.Level)), it.Reach, attack == Attack.Spin ? 0.35f : 1f,
            begin + (end - begin) * (0.35f * Pose.Smooth(Strike, Off, age) + 0.65f * Pose.Smooth(Off, Free, age)),
            begin + (end - begin) * Pose.Smooth(Strike - 0.06f, Strike, age), broadest);
    }

    /// <summary>What flies from the one to the other, before both; its trail joins them as long as it is seen to strike.</summary>
    public void DrawMissile(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        if (!IsFromAfar || Striker is not { } by || !standing.TryGetValue(by, out var it)
            || !standing.TryGetValue(OtherOf(by)!, out var other))
            return;
        // It grows thin as soon as the weapon is drawn back.
        throws.Hurl(On(it, new Vector2(by.Side * it.Reach, -it.Level)), BodyOf(OtherOf(by)!, other), 0.26f * it.Tall,
            MathF.Min((age - Release) / (Strike - Release), Throws.Joined) + Pose.Smooth(Off, Free, age), by.Element, by == rival, seconds);
    }

    /// <summary>In ink, the colour of his side and the light of his element: broadest at its end.</summary>
    void DrawArc(FigureRenderer by, Vector2 middle, float reach, float flat, float first, float last, float broadest)
    {
        const int steps = 14;
        var white = StagePainter.Inner(pictures.Get("white"));
        Draw(1.06f, StagePainter.Ink);
        Draw(1f, AreaPainter.EdgeOf(by == rival));
        Draw(0.62f, Throws.LookOf(by.Element).Light);

        void Draw(float share, Vector4 colour)
        {
            var (outer, inner) = (default(Vector2), default(Vector2));
            for (var i = 0; i <= steps; i++)
            {
                var t = (float)i / steps;
                var (sin, cos) = MathF.SinCos(first + (last - first) * t);
                var (way, breadth) = (new Vector2(cos * by.Side, sin * flat) * reach, broadest * share * t);
                var (nextOuter, nextInner) = (middle + way * (1f - broadest / 2f + breadth / 2f), middle + way * (1f - broadest / 2f - breadth / 2f));
                if (i > 0)
                    SpriteBatch.Quad(white, outer, inner, nextInner, nextOuter, colour, Paint.Silhouette);
                (outer, inner) = (nextOuter, nextInner);
            }
        }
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
    /// Where the weapon meets the body, in the colour of whoever strikes and in the shape and light of his element: a small one on the body, and before
    /// that a great one behind both, which hides neither face nor weapon. So large, in heights of the smaller one.
    /// </summary>
    public void DrawFlash(Dictionary<Renderer, StagePainter.Standing> standing, float breadth = 0.2f)
    {
        const float bow = 0.25f;
        if (Struck is not { } struck)
            return;
        var by = striker!;
        var place = ContactOf(by, standing[by], struck, standing[struck]);
        // It bursts, and is gone when the weapon leaves him.
        var burst = (1f + 0.4f * MathF.Exp(-18f * (age - Strike))) * (1f - 0.6f * Pose.Smooth(Cut, Off, age));
        var size = MathF.Min(standing[by].Tall, standing[struck].Tall) * breadth * burst;
        DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(by == rival), Throws.LookOf(by.Element),
            IsArcher(standing[by].Figure) ? On(standing[by], new Vector2(by.Side * bow * standing[by].Tall, -standing[by].Level)) : place);
    }

    /// <summary>Where the weapon ends, if it comes no farther; what flies goes on to the body.</summary>
    Vector2 ContactOf(FigureRenderer by, in StagePainter.Standing it, FigureRenderer struck, in StagePainter.Standing other)
    {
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
