namespace Quillmark.Desktop;

/// <summary>
/// The two who lead two teams, as a poster shows them: one strikes, his weapon lies on the other's body, who reels, and a star bursts right there.
/// Then the next blow: whose it is tells the battle, and while it is silent they take turns.
/// </summary>
sealed class Duel(Pictures pictures)
{
    /// <summary>Seconds of a blow: until the weapon has come down, and until the next one begins. At every moment one of them strikes.</summary>
    const float Strike = 0.07f, Free = 0.85f;

    /// <summary>How high a stretched weapon is, and where it meets whom it strikes: shares of each one's height, the latter from his middle.</summary>
    const float Weapon = 0.40f, Breast = 0.37f, Front = 0.13f;

    static readonly Vector4 light = new(1f, 0.90f, 0.66f, 0.45f);

    FigureRenderer? hero, rival, striker;
    float began, age = Free, last, passed;

    /// <summary>Whoever comes to the front is there before he strikes.</summary>
    bool areNear;

    /// <summary>The first blow has fallen. As long as both stand, there is always a next one.</summary>
    bool isOn;

    /// <summary>How far each has left his place, in heights, and how far he leans, in degrees.</summary>
    (Vector2 Way, float Lean) heroStep, rivalStep;

    /// <summary>Of a blow that is seen now, who stands before all others: he who strikes, but never a giant.</summary>
    public FigureRenderer? InFront => Striker is { IsGiant: true } giant ? OtherOf(giant) : Striker;

    FigureRenderer? Striker => age < Free && striker != null && OtherOf(striker) != null ? striker : null;

    public FigureRenderer? OtherOf(FigureRenderer one) => one == hero ? rival : one == rival ? hero : null;

    /// <summary>What each of the two is seen to do.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, Figure figure, Clip clip, float phase) =>
        OtherOf(one) == null || clip is Clip.Death or Clip.Win ? (clip, phase)
        : one == Striker ? Swing(figure)
        : Striker != null ? (Clip.Hit, 0.2f * age / Free)
        : clip is Clip.Guard or Clip.Stun ? (clip, phase) : (Clip.Guard, 0f);

    (Clip, float) Swing(Figure figure) => IsArcher(figure) ? (Clip.Shoot, age < Strike ? 0.45f : 0.55f)
        : (Clip.Reach, age < Strike / 2f ? 0.5f : 1f);

    static bool IsArcher(Figure figure) => figure.Text.Attack == "shoot";

    /// <summary>Once for each picture.</summary>
    public void Follow(List<Renderer> renderers, float seconds)
    {
        var pace = MathF.Max(1f, Clock.Scale);
        passed = Math.Clamp(seconds - last, 0f, 0.25f) / pace;
        last = seconds;
        (hero, rival) = (null, null);
        foreach (var renderer in renderers)
            if (renderer is FigureRenderer { Leads: true, Base: not "", Clip: not Clip.Death } leader)
                (hero, rival) = leader.Base == "base.friend" ? (leader, rival) : (hero, leader);
        isOn &= hero != null && rival != null;
        if (hero == null || rival == null)
            return;
        age = seconds < began ? Free : (seconds - began) / pace;
        // However few pictures there are, the blows keep their pace.
        if (NextStriker() is { } next)
            (striker, began, age) = (next, seconds - Math.Clamp(age - Free, 0f, passed) * pace, Math.Clamp(age - Free, 0f, passed));
    }

    /// <summary>Whoever strikes in the battle, but one blow is seen to its end; while nobody does, they take turns.</summary>
    FigureRenderer? NextStriker()
    {
        if (age < Free || !areNear)
            return null;
        var (next, last) = striker == hero ? (rival!, hero!) : (hero!, rival!);
        isOn |= Strikes(next) || Strikes(last);
        return Strikes(next) ? next : Strikes(last) ? last : !isOn ? null : next.Clip == Clip.Stun ? last : next;
    }

    static bool Strikes(FigureRenderer one) =>
        one is { Clip: Clip.Attack or Clip.Shoot or Clip.Cast } && one.Phase < one.Clip.Strike() + 0.2f;

    /// <summary>
    /// They come so near that the weapon lies on the other's body, but never stand in each other's arms. The smaller one has the longer way.
    /// </summary>
    public void Meet(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float hasty = 25f, back = 9f, reeling = 7f, forward = 7f, pushed = 0.07f, room = 0.3f, strikes = 0.42f, reels = 0.65f, near = 1.5f,
            broadest = 1.3f;
        if (hero == null || rival == null || !standing.TryGetValue(hero, out var left) || !standing.TryGetValue(rival, out var right)
            || left.Height * right.Height == 0f)
            return;
        areNear = (right.Place - left.Place).Length() < near * (left.Tall + right.Tall);
        var (leftStep, rightStep) = ((Way: Vector2.Zero, Lean: forward), (Way: Vector2.Zero, Lean: -forward));
        if (Striker is { } by)
        {
            left = left with { Lean = by == hero ? forward : -reeling };
            right = right with { Lean = by == hero ? reeling : -forward };
            var gap = by == hero ? BodyOf(rival, right) - TipOf(hero, left) : TipOf(rival, right) - BodyOf(hero, left);
            gap.X = MathF.Min(gap.X, right.Place.X - left.Place.X - room * (left.Tall + right.Tall));
            var share = right.Tall / (left.Tall + right.Tall);
            var push = new Vector2(by.Side * pushed * left.Height * MathF.Max(0f, age - Strike) / (Free - Strike), 0f);
            var (leftWay, rightWay) = (gap * share + push, gap * (share - 1f) + push);
            var (leftRoom, rightRoom) = by == hero ? (strikes, reels) : (reels, strikes);
            // Both are in the middle of the picture.
            var start = left.Place.X + leftWay.X - leftRoom * left.Tall;
            var end = right.Place.X + rightWay.X + rightRoom * MathF.Min(right.Tall, broadest * left.Tall);
            var inside = new Vector2((Screen.Width - start - end) / 2f, 0f);
            (leftStep, rightStep) = (((leftWay + inside) / left.Height, left.Lean), ((rightWay + inside) / right.Height, right.Lean));
        }
        var speed = 1f - MathF.Exp(-(Striker != null ? hasty : back) * passed);
        standing[hero] = Go(left, ref heroStep, leftStep, speed);
        standing[rival] = Go(right, ref rivalStep, rightStep, speed);
    }

    static StagePainter.Standing Go(in StagePainter.Standing it, ref (Vector2 Way, float Lean) step, (Vector2 Way, float Lean) wanted, float speed)
    {
        step = (Vector2.Lerp(step.Way, wanted.Way, speed), Space.Lerp(step.Lean, wanted.Lean, speed));
        return it with { Place = it.Place + step.Way * it.Height, Lean = step.Lean };
    }

    /// <summary>Of what he strikes with: nothing of him reaches farther. An arrow has some way to fly.</summary>
    static Vector2 TipOf(FigureRenderer by, in StagePainter.Standing it)
    {
        const float flight = 0.4f;
        return On(it, new Vector2(by.Side * (it.Reach + (IsArcher(it.Figure) ? flight * it.Tall : 0f)), -Weapon * it.Tall));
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
        const float begin = -2.1f, end = 0.05f, broadest = 0.34f;
        if (Striker is not { } by || !standing.TryGetValue(by, out var it))
            return;
        // The air behind them is bright, so that their outlines stand out.
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, TipOf(by, it) - new Vector2(0f, 0.2f * it.Tall), 2.6f * it.Tall / glow.Width, 0f, light, Paint.Glow);
        if (IsArcher(it.Figure))
            return;
        var white = StagePainter.Inner(pictures.Get("white"));
        var shoulder = On(it, new Vector2(0f, -Weapon * it.Tall));
        var first = begin + (end - begin) * 0.35f * Pose.Smooth(Strike, Free, age);
        Draw(1.06f, StagePainter.Ink);
        Draw(1f, AreaPainter.EdgeOf(by == rival));
        Draw(0.62f, Throws.LookOf(by.Element).Light);

        void Draw(float share, Vector4 colour)
        {
            var (outer, inner) = (default(Vector2), default(Vector2));
            for (var i = 0; i <= steps; i++)
            {
                var (sin, cos) = MathF.SinCos(first + (end - first) * i / steps);
                var (way, breadth) = (new Vector2(cos * by.Side, sin) * it.Reach, broadest * share * i / steps);
                var (nextOuter, nextInner) = (shoulder + way * (1f - broadest / 2f + breadth / 2f), shoulder + way * (1f - broadest / 2f - breadth / 2f));
                if (i > 0)
                    SpriteBatch.Quad(white, outer, inner, nextInner, nextOuter, colour, Paint.Silhouette);
                (outer, inner) = (nextOuter, nextInner);
            }
        }
    }

    /// <summary>Where the weapon meets the body, in the colour of whoever strikes and in the shape and light of his element.</summary>
    public void DrawFlash(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float bow = 0.25f;
        if (Striker is not { } by)
            return;
        var struck = OtherOf(by)!;
        var place = BodyOf(struck, standing[struck]);
        var size = MathF.Min(standing[by].Tall, standing[struck].Tall) * 0.25f;
        DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(by == rival), Throws.LookOf(by.Element),
            IsArcher(standing[by].Figure) ? On(standing[by], new Vector2(by.Side * bow, -Weapon) * standing[by].Tall) : place);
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
