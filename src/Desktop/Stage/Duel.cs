namespace Quillmark.Desktop;

/// <summary>
/// The two who lead two teams, as a poster shows them: one winds up and leaps, his weapon lies on the other's body, who is thrown back, and a star
/// bursts behind it. Then the next blow: whose it is tells the battle, and while it is silent they take turns.
/// </summary>
sealed class Duel(Pictures pictures)
{
    /// <summary>Seconds of a blow: until he leaps, until the weapon lies on the other's body, and until it leaves it.</summary>
    const float Leap = 0.13f, Strike = 0.18f, Off = 0.74f;

    /// <summary>Then the other one strikes, sooner if the battle says so. At every moment one of them does.</summary>
    const float Cut = 0.5f, Free = 0.85f;

    /// <summary>Where a weapon meets whom it strikes, below his face: shares of his height, from his feet.</summary>
    const float Breast = 0.30f, Front = 0.13f;

    static readonly Vector4 light = new(1f, 0.96f, 0.86f, 0.4f);

    FigureRenderer? hero, rival, striker;
    float began, age = Free, last, passed;

    /// <summary>No two blows in a row look the same.</summary>
    bool isFromBelow;

    /// <summary>The first blow has fallen. As long as two stand there, there is always a next one.</summary>
    bool isOn;

    /// <summary>How far each has left his place, in heights, and how far he leans, in degrees.</summary>
    (Vector2 Way, float Lean) heroStep, rivalStep;

    /// <summary>So many times as large as they would be, both are whole in the picture.</summary>
    float fit = 1f;

    /// <summary>Of a blow that is seen now, who stands before all others: he who strikes, but never a giant.</summary>
    public FigureRenderer? InFront => Striker is { IsGiant: true } giant ? OtherOf(giant) : Striker;

    /// <summary>On whom the weapon lies.</summary>
    public FigureRenderer? Struck => Striker is { } by && age is >= Strike and < Off ? OtherOf(by) : null;

    FigureRenderer? Striker => age < Free && striker != null && OtherOf(striker) != null ? striker : null;

    public FigureRenderer? OtherOf(FigureRenderer one) => one == hero ? rival : one == rival ? hero : null;

    /// <summary>What each of the two is seen to do.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, Figure figure, Clip clip, float phase) =>
        OtherOf(one) == null || clip == Clip.Win ? (clip, phase)
        : one == Striker ? Swing(figure)
        : Striker != null && age >= Strike ? (Clip.Brace, (age - Strike) / (Free - Strike))
        : clip is Clip.Guard or Clip.Stun ? (clip, phase) : (Clip.Guard, 0f);

    (Clip, float) Swing(Figure figure) => IsArcher(figure) ? (Clip.Shoot, Pose.Keys(age, 0f, 0.3f, Strike, 0.5f, Free, 0.7f))
        : (isFromBelow ? Clip.Rise : Clip.Reach, Pose.Keys(age, 0f, 0f, Leap, 0.28f, Strike, 0.45f, Off, 0.71f, Free, 1f));

    static bool IsArcher(Figure figure) => figure.Text.Attack == "shoot";

    /// <summary>Once for each picture.</summary>
    public void Follow(List<Renderer> renderers, float seconds)
    {
        var pace = MathF.Max(1f, Clock.Scale);
        passed = Math.Clamp(seconds - last, 0f, 0.25f) / pace;
        last = seconds;
        (hero, rival) = (null, null);
        foreach (var renderer in renderers)
            if (renderer is FigureRenderer { Leads: true, Base: not "" } leader && (leader.Clip != Clip.Death || IsFalling(leader)))
            {
                ref var place = ref leader.Base == "base.friend" ? ref hero : ref rival;
                if (place == null || IsFalling(leader))
                    place = leader;
            }
        isOn &= hero != null || rival != null;
        if (hero == null || rival == null)
            return;
        var before = striker;
        age = seconds < began || striker == null || OtherOf(striker) == null ? Free : (seconds - began) / pace;
        // Whoever falls strikes no more: one sees the blow that has felled him.
        var fallen = IsFalling(hero) ? hero : IsFalling(rival) ? rival : null;
        if (fallen != null)
            (striker, began, age) = Struck == fallen ? (striker, began, age) : (OtherOf(fallen), seconds - Strike * pace, Strike);
        // Nobody winds up for nothing while the other one truly strikes.
        else if (age is < Strike or >= Cut && NextStriker(pace) is var (next, since))
            (striker, began, age) = (next, seconds - since * pace, since);
        // Each of the two changes after his own blow.
        isFromBelow ^= before != striker && striker == hero;
    }

    /// <summary>
    /// Whoever strikes in the battle, so that his blow is seen to land as it does there; while nobody does, they take turns. And since when: however few
    /// pictures there are, the blows keep their pace.
    /// </summary>
    (FigureRenderer, float)? NextStriker(float pace)
    {
        // The eye is a little ahead of the ear: a share of the battle's own blow.
        const float ahead = 0.12f;
        var (next, last) = striker == hero ? (rival!, hero!) : (hero!, rival!);
        foreach (var one in (ReadOnlySpan<FigureRenderer>)(age < Strike ? [last, next] : [next, last]))
            if (Strikes(one) && Strike + (one.Phase - one.Clip.Strike() + ahead) * one.Clip.Seconds() / pace is >= 0f and var since)
            {
                isOn = true;
                return (one, since);
            }
        return age < Free || !isOn ? null : (next.Clip == Clip.Stun ? last : next, Math.Clamp(age - Free, 0f, passed));
    }

    /// <summary>For a moment, before another one takes his place.</summary>
    static bool IsFalling(FigureRenderer one) => one is { Clip: Clip.Death, Phase: < 0.15f };

    static bool Strikes(FigureRenderer one) =>
        one is { Clip: Clip.Attack or Clip.Shoot or Clip.Cast } && one.Phase < one.Clip.Strike() + 0.2f;

    /// <summary>
    /// They come so near that the weapon lies on the other's body, but never stand in each other's arms. The smaller one has the longer way.
    /// </summary>
    public void Meet(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float hasty = 25f, back = 9f, reeling = 5f, forward = 7f, drawn = 0.12f, pushed = 0.08f, room = 0.3f, edge = 0.01f;
        if (hero == null || rival == null || !standing.TryGetValue(hero, out var left) || !standing.TryGetValue(rival, out var right)
            || left.Height * right.Height == 0f)
            return;
        var (leftStep, rightStep) = ((Way: Vector2.Zero, Lean: forward), (Way: Vector2.Zero, Lean: -forward));
        var wanted = 1f;
        if (Striker is { } by)
        {
            var (striking, struck) = age < Leap ? (-reeling, forward) : (forward, -reeling);
            left = left with { Lean = by == hero ? striking : struck };
            right = right with { Lean = by == hero ? -struck : -striking };
            var gap = by == hero ? BodyOf(rival, right) - TipOf(hero, left) : TipOf(rival, right) - BodyOf(hero, left);
            gap.X = MathF.Min(gap.X, right.Place.X - left.Place.X - room * (left.Tall + right.Tall));
            var share = right.Tall / (left.Tall + right.Tall);
            var (leftWay, rightWay) = (gap * share, gap * (share - 1f));
            // Both are in the middle of the picture, and nobody is cut by its edge.
            var thrown = pushed * left.Height;
            var start = left.Place.X + leftWay.X - RearOf(hero, left) - (by == hero ? 0f : thrown);
            var end = right.Place.X + rightWay.X + RearOf(rival, right) + (by == hero ? thrown : 0f);
            wanted = MathF.Min(1f, (1f - 2f * edge) * Screen.Width / (end - start));
            var inside = new Vector2((Screen.Width - start - end) / 2f, 0f);
            // He draws back before he leaps; whom he strikes is thrown back at once.
            var step = new Vector2(by.Side * left.Height, 0f);
            var (own, others) = age < Leap ? (step * -drawn, Vector2.Zero)
                : (Vector2.Zero, step * (pushed * (1f - MathF.Exp(-14f * MathF.Max(0f, age - Strike)))));
            leftStep = ((leftWay + inside + (by == hero ? own : others)) / left.Height, left.Lean);
            rightStep = ((rightWay + inside + (by == hero ? others : own)) / right.Height, right.Lean);
        }
        var speed = 1f - MathF.Exp(-(Striker != null && age >= Leap ? hasty : back) * passed);
        fit += (wanted - fit) * (1f - MathF.Exp(-back * passed));
        standing[hero] = Fit(Go(left, ref heroStep, leftStep, speed));
        standing[rival] = Fit(Go(right, ref rivalStep, rightStep, speed));

        // About the ground between them.
        StagePainter.Standing Fit(in StagePainter.Standing it)
        {
            var middle = new Vector2(Screen.Width / 2f, MathF.Max(left.Place.Y, right.Place.Y));
            return it with
            {
                Place = middle + (it.Place - middle) * fit, Scale = it.Scale * fit, Height = it.Height * fit,
                Reach = it.Reach * fit, Level = it.Level * fit, Nod = it.Nod * fit,
            };
        }
    }

    /// <summary>How far he is seen behind his feet, in this pose and as he strikes.</summary>
    static float RearOf(FigureRenderer one, in StagePainter.Standing it) =>
        MathF.Max(it.Rear, (one.Side > 0f ? it.Sprite.Anchor.X : it.Sprite.Width - it.Sprite.Anchor.X) * it.Scale);

    static StagePainter.Standing Go(in StagePainter.Standing it, ref (Vector2 Way, float Lean) step, (Vector2 Way, float Lean) wanted, float speed)
    {
        step = (Vector2.Lerp(step.Way, wanted.Way, speed), Space.Lerp(step.Lean, wanted.Lean, speed));
        return it with { Place = it.Place + step.Way * it.Height, Lean = step.Lean };
    }

    /// <summary>Of what he strikes with: nothing of him reaches farther. An arrow has some way to fly.</summary>
    static Vector2 TipOf(FigureRenderer by, in StagePainter.Standing it)
    {
        const float flight = 0.4f;
        return On(it, new Vector2(by.Side * (it.Reach + (IsArcher(it.Figure) ? flight * it.Tall : 0f)), -it.Level));
    }

    static Vector2 BodyOf(FigureRenderer struck, in StagePainter.Standing it) =>
        On(it, new Vector2(struck.Side * Front, -Breast) * it.Tall);

    /// <summary>However he leans.</summary>
    static Vector2 On(in StagePainter.Standing it, Vector2 way)
    {
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        return it.Place + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
    }

    /// <summary>The way that the weapon has come, from behind his head to the other's body: behind both, so that it hides nobody.</summary>
    public void DrawSwing(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const int steps = 12;
        const float end = 0.05f, broadest = 0.34f;
        var begin = isFromBelow ? 2.1f : -2.1f;
        if (Striker is not { } by || age < Leap || !standing.TryGetValue(by, out var it))
            return;
        // The air behind them is bright, so that their outlines stand out.
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, TipOf(by, it) - new Vector2(0f, 0.2f * it.Tall), 2.6f * it.Tall / glow.Width, 0f, light, Paint.Glow);
        DrawFlash(standing, 0.46f);
        if (IsArcher(it.Figure))
            return;
        var white = StagePainter.Inner(pictures.Get("white"));
        var shoulder = On(it, new Vector2(0f, -it.Level));
        var (first, last) = (begin + (end - begin) * (0.35f * Pose.Smooth(Strike, Off, age) + 0.65f * Pose.Smooth(Off, Free, age)),
            begin + (end - begin) * Pose.Smooth(Leap, Strike, age));
        Draw(1.06f, StagePainter.Ink);
        Draw(1f, AreaPainter.EdgeOf(by == rival));
        Draw(0.62f, Throws.LookOf(by.Element).Light);

        void Draw(float share, Vector4 colour)
        {
            var (outer, inner) = (default(Vector2), default(Vector2));
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos(first + (last - first) * i / steps);
                var (way, breadth) = (new Vector2(cos * by.Side, sin) * it.Reach, broadest * share * i / steps);
                var (nextOuter, nextInner) = (shoulder + way * (1f - broadest / 2f + breadth / 2f), shoulder + way * (1f - broadest / 2f - breadth / 2f));
                if (i > 0)
                    SpriteBatch.Quad(white, outer, inner, nextInner, nextOuter, colour, Paint.Silhouette);
                (outer, inner) = (nextOuter, nextInner);
            }
        }
    }

    /// <summary>
    /// Where the weapon meets the body, in the colour of whoever strikes and in the shape and light of his element: a small one on the body, and before
    /// that a great one behind both, which hides neither face nor weapon. So large, in heights of the smaller one.
    /// </summary>
    public void DrawFlash(Dictionary<Renderer, StagePainter.Standing> standing, float breadth = 0.15f)
    {
        const float bow = 0.25f;
        if (Struck is not { } struck)
            return;
        var by = striker!;
        var place = BodyOf(struck, standing[struck]);
        // It bursts, and is gone when the weapon leaves him.
        var burst = (1f + 0.4f * MathF.Exp(-18f * (age - Strike))) * (1f - 0.6f * Pose.Smooth(Cut, Off, age));
        var size = MathF.Min(standing[by].Tall, standing[struck].Tall) * breadth * burst;
        DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(by == rival), Throws.LookOf(by.Element),
            IsArcher(standing[by].Figure) ? On(standing[by], new Vector2(by.Side * bow * standing[by].Tall, -standing[by].Level)) : place);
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
                SpriteBatch.Wedge(white, (from, default), (middle - half, default), (middle + half, default), colour, Paint.Silhouette);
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
