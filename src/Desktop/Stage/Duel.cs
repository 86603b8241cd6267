namespace Quillmark.Desktop;

/// <summary>
/// The two who lead two teams: one winds up, comes at the other in one of several ways, and strikes; the other one is thrown back. Then the next blow:
/// whose it is tells the battle, and while it is silent they take turns.
/// </summary>
sealed partial class Duel(Pictures pictures, Throws throws, Blows blows)
{
    /// <summary>How somebody comes at the other one. Each has his own order.</summary>
    static readonly Clip[] ways = [Clip.Cleave, Clip.Reach, Clip.Spin, Clip.Rise], waysToGiant = [Clip.Reach, Clip.Spin];

    /// <summary>Seconds of a blow: until he sets off, until he strikes, until the other one flies back, and until the weapon leaves him.</summary>
    const float Start = 0.05f, Strike = 0.21f, Halt = 0.9f, Off = 1.05f;

    /// <summary>Then it is over. Whoever has struck may strike again a little sooner, and the player's hero answers at once.</summary>
    const float Parry = 0.55f, Cut = 0.85f, Free = 1.2f;

    /// <summary>Where a weapon meets whom it strikes, below his face: shares of his height, from his feet.</summary>
    const float Breast = 0.22f, Front = 0.09f, BeforeGiant = 0.24f;

    /// <summary>So far in his fall somebody is gone.</summary>
    public const float Fallen = 0.5f;

    FigureRenderer? hero, rival, striker;

    /// <summary>Those of the two who are seen.</summary>
    readonly List<FigureRenderer> shown = [];
    float began, age = Free, last, passed;
    Clip attack = Clip.Reach;

    /// <summary>He truly casts something.</summary>
    bool isSpell;

    /// <summary>So many blows have fallen, of each side.</summary>
    int heroBlows, rivalBlows;

    /// <summary>Of the player's side, since the other one has struck.</summary>
    int inARow;

    /// <summary>How far each has left his place, in heights, and how far he leans, in degrees.</summary>
    (Vector2 Way, float Lean) heroStep, rivalStep;

    /// <summary>So many times as large as they would be, both are whole in the picture.</summary>
    float fit = 1f;

    /// <summary>Of a blow that is seen now, who stands before all others: he who strikes, but never a giant.</summary>
    public FigureRenderer? InFront => Striker is { IsGiant: true } giant ? OtherOf(giant) : Striker;

    /// <summary>On whom the weapon lies.</summary>
    public FigureRenderer? Struck => Striker is { } by && age is >= Strike and < Off ? OtherOf(by) : null;

    /// <summary>Only one of the teams is led any more, and who led the other one is gone.</summary>
    public bool IsWon { get; private set; }

    /// <summary>How far all that is smaller steps back while the weapon lies on somebody.</summary>
    public float Hush => Striker == null ? 0f : Pose.Smooth(Strike - 0.06f, Strike, age) * (1f - Pose.Smooth(Off, Free, age));

    /// <summary>Somebody strikes now, and one hasn't seen yet what it does.</summary>
    public bool IsLanding => Striker != null && age < Parry;

    /// <summary>He comes at the other one, or the weapon has just struck: nobody looks anywhere else.</summary>
    public bool IsStriking => Striker != null && age < Strike + 0.12f;

    FigureRenderer? Striker => age < Free && striker != null && OtherOf(striker) != null ? striker : null;

    /// <summary>
    /// What he does leaves him; he himself keeps his feet on the ground. Whoever holds a blade, a hammer or a staff strikes also with magic: one sees who does it.
    /// </summary>
    bool IsFromAfar(in StagePainter.Standing it) => it.Figure.Text is { Rig: Rig.Human, Attack: "cast" or "swing" }
        ? it.Figure.Text.Attack == "cast" && !HoldsStaff(it) : it.Figure.Text.Attack == "cast" || isSpell;

    /// <summary>Long enough that he needn't stand in the other one's arms.</summary>
    static bool HoldsStaff(in StagePainter.Standing it)
    {
        const float shortest = 0.8f, aside = 67.5f;
        return it.Cache == null || it.Cache.TipOf(it.Figure, Clip.Reach, aside).X > shortest * it.Figure.Text.Height;
    }

    /// <summary>How far he is on his way to the other one.</summary>
    float Flown => Math.Clamp((age - Start) / (Strike - Start), 0f, 1f);

    public FigureRenderer? OtherOf(FigureRenderer one) => one == hero ? rival : one == rival ? hero : null;

    /// <summary>Two have met, and he is none of them.</summary>
    public bool IsWaiting(FigureRenderer one) => hero != null && rival != null && OtherOf(one) == null;

    /// <summary>How much one sees of somebody else: whoever walks to another place doesn't pass before the two.</summary>
    public float ClearOf(in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float before = 0.5f, beside = 0.65f;
        var nearest = beside;
        foreach (var one in (ReadOnlySpan<FigureRenderer?>)[hero, rival])
            if (one != null && standing.TryGetValue(one, out var leader))
                nearest = MathF.Min(nearest, ((it.Middle - leader.Middle) / ((SizeOf(it) + SizeOf(leader)) / 2f)).Length());
        return Pose.Smooth(before, beside, nearest);

        static Vector2 SizeOf(in StagePainter.Standing it) => new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale;
    }

    /// <summary>What each of the two is seen to do.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, Figure figure, Clip clip, float phase) =>
        clip == Clip.Win ? (clip, phase)
        : clip == Clip.Death ? (clip, phase)
        : IsWon ? (Clip.Win, last / Clip.Win.Seconds() % 1f)
        : OtherOf(one) == null ? (clip is Clip.Idle or Clip.Walk ? Clip.Guard : clip, phase)
        : one == Striker ? Swing()
        : Striker != null && age >= Strike ? (Clip.Brace, (age - Strike) / (Free - Strike))
        : clip is Clip.Guard or Clip.Stun ? (clip, phase) : (Clip.Guard, 0f);

    (Clip, float) Swing() => (attack, Pose.Keys(age, 0f, 0f, Start, 0.2f, Strike - 0.06f, 0.24f, Strike, 0.45f, Off, 0.71f, Free, 1f));

    /// <summary>How he strikes now; or would, as long as he doesn't.</summary>
    public Clip StrikeOf(FigureRenderer one) => one == Striker ? attack : Clip.Reach;

    static bool IsArcher(Figure figure) => figure.Text.Attack == "shoot";

    /// <summary>Magic or an arrow flies to the other one.</summary>
    bool Shoots(in StagePainter.Standing it) => IsFromAfar(it) || IsArcher(it.Figure);

    /// <summary>Once for each picture.</summary>
    public void Follow(List<Renderer> renderers, float seconds)
    {
        var pace = MathF.Max(1f, Clock.Scale);
        passed = Math.Clamp(seconds - last, 0f, 0.25f) / pace;
        last = seconds;
        var met = (hero, rival);
        (hero, rival) = (null, null);
        var (isOursLed, isTheirsLed) = (false, false);
        foreach (var renderer in renderers)
            if (renderer is FigureRenderer { Leads: true, Base: not "" } leader && (leader.Clip != Clip.Death || IsFalling(leader)))
            {
                (isOursLed, isTheirsLed) = leader.Base == "base.friend" ? (true, isTheirsLed) : (isOursLed, true);
                // Magic makes some vanish for a moment: nobody strikes them there.
                if (leader.Transform.Scale.X <= 0.5f)
                    continue;
                ref var place = ref leader.Base == "base.friend" ? ref hero : ref rival;
                if (place == null || IsFalling(leader))
                    place = leader;
            }
        IsWon = isOursLed != isTheirsLed;
        if (hero == null || rival == null)
            return;
        // Whoever has just come to the front isn't struck by a blow that was another's.
        if (met != (hero, rival))
            striker = null;
        var (before, ageBefore) = (striker, age);
        age = seconds < began || striker == null || OtherOf(striker) == null ? Free : (seconds - began) / pace;
        // Whoever falls strikes no more: one sees the blow that has felled him.
        var fallen = IsFalling(hero) ? hero : IsFalling(rival) ? rival : null;
        if (fallen != null)
            (striker, began, age) = Struck == fallen ? (striker, began, age) : (OtherOf(fallen), seconds - Strike * pace, Strike);
        else if (NextStriker(pace) is var (next, since))
            (striker, began, age) = (next, seconds - since * pace, since);
        if (striker != null && (striker != before || ageBefore >= Parry && age < ageBefore))
            (attack, isSpell, inARow) = (Choose(striker), striker.Clip == Clip.Cast, striker == hero ? inARow + 1 : 0);
    }

    /// <summary>
    /// No two blows in a row look the same. From below one would strike a giant's face, and down from above one would lie on his arm and his body: a weapon that
    /// is stretched out keeps both apart.
    /// </summary>
    Clip Choose(FigureRenderer by)
    {
        var against = OtherOf(by) is { IsGiant: true } ? waysToGiant : ways;
        return against[(by.Figure.Sum(static letter => letter) + (by == hero ? heroBlows++ : rivalBlows++)) % against.Length];
    }

    /// <summary>
    /// Whoever strikes in the battle, so that his blow is seen to land as it does there: there is none that wasn't. While both do, one sees more of the
    /// player's. And since when: however few pictures there are, the blows keep their pace.
    /// </summary>
    (FigureRenderer, float)? NextStriker(float pace)
    {
        // The eye is a little ahead of the ear: a share of the battle's own blow.
        const float ahead = 0.12f, late = 0.1f, shortest = 0.15f;
        const int most = 2;
        foreach (var one in (ReadOnlySpan<FigureRenderer>)(inARow < most ? [hero!, rival!] : [rival!, hero!]))
            if (age >= PatienceOf(one) && Strikes(one)
                && Strike + (one.Phase - one.Clip.Strike() + ahead) * one.Clip.Seconds() / pace is >= 0f and < Strike + late and var since)
                return (one, MathF.Min(since, Strike - shortest));
        return null;
    }

    /// <summary>How much of the last blow one sees before his.</summary>
    float PatienceOf(FigureRenderer one) => striker == null || striker == one ? Cut : one == hero ? Parry : Free;

    /// <summary>One sees it before another one takes his place. Of whoever goes to pieces there is nothing left to see.</summary>
    static bool IsFalling(FigureRenderer one) => one.Clip == Clip.Death && one.Phase < (one.IsBroken ? 0.15f : Fallen);

    /// <summary>How much one still sees of whoever falls, and of what has felled him.</summary>
    public static float LeftOf(FigureRenderer one) => one.Clip == Clip.Death ? 1f - Pose.Smooth(Fallen - 0.15f, Fallen, one.Phase) : 1f;

    static bool Strikes(FigureRenderer one) => one is { Clip: Clip.Attack or Clip.Shoot or Clip.Cast };

    public void Meet(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        shown.Clear();
        foreach (var one in (ReadOnlySpan<FigureRenderer?>)[hero, rival])
            if (one != null && standing.TryGetValue(one, out var it) && it.Height > 0f)
                shown.Add(one);
        if (shown.Count == 2)
            Clash(standing);
        if (shown.Count > 0)
            KeepInside(standing);
    }

    /// <summary>
    /// He comes so near that the weapon lies on the other's body, but they never stand in each other's arms.
    /// </summary>
    void Clash(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float back = 9f, reeling = 18f, forward = 7f, drawn = 0.12f, pushed = 0.3f, room = 0.23f, face = 0.40f, eager = 0.25f, driven = 0.16f, bolt = 0.32f, pounce = 16f, overHim = 0.7f;
        var (left, right) = (Lower(standing[hero!]), Lower(standing[rival!]));
        var (by, struck) = Striker == rival ? (rival!, hero!) : (hero!, rival!);
        var (his, others) = by == hero ? (left, right) : (right, left);
        // However large they are, there is air between their faces. A giant's is over the other one's.
        var air = by.IsGiant || struck.IsGiant ? overHim : 1f;
        var lacking = MathF.Max(0f, air * face * (his.Tall + others.Tall) - MathF.Abs(others.Place.X - his.Place.X)) / 2f;
        var (own, its) = ((Way: new Vector2(-by.Side * lacking / his.Height, 0f), Lean: forward * by.Side),
            (Way: new Vector2(-struck.Side * lacking / others.Height, 0f), Lean: forward * struck.Side));
        var speed = (Own: 1f - MathF.Exp(-back * passed), Its: 1f - MathF.Exp(-back * passed));
        if (Striker != null && age < Start)
            own = (own.Way with { X = own.Way.X - drawn * by.Side }, -forward * by.Side);
        else if (Striker != null)
        {
            var apart = own.Way;
            // From above: so both are large in a picture that is higher than broad, and his weight is in the blow.
            if (attack is Clip.Reach or Clip.Spin && !Shoots(his) && his.Figure.Text.Rig == Rig.Human)
                own.Lean = pounce * by.Side;
            his = his with { Lean = own.Lean };
            var gap = BodyOf(struck, others) - TipOf(by, his);
            // Lightning goes to him wherever he stands.
            if (CallsLightning(by, his.Figure))
                gap = new Vector2(struck.Side * bolt * his.Tall + BodyOf(struck, others).X - On(his, his.Mouth).X, 0f);
            // An archer keeps both feet on the ground: his arrow finds its way.
            if (IsArcher(his.Figure))
                gap.Y = 0f;
            gap.X = by.Side * MathF.Min(gap.X * by.Side, MathF.Abs(others.Place.X - his.Place.X) - air * room * (his.Tall + others.Tall));
            // He will lean away from it: the higher he flies, the farther.
            var reel = reeling * by.Side * (struck.IsGiant ? 0.8f : 1f);
            gap.X += BodyOf(struck, others with { Lean = reel }).X - BodyOf(struck, others).X;
            var share = MathF.Min(1f, others.Tall / (his.Tall + others.Tall) + eager);
            // The weapon drives the other one before it.
            var drive = new Vector2(by.Side * driven * his.Tall * Pose.Smooth(Strike, Halt, age), 0f);
            // A giant doesn't stoop, nor does anybody lift him: the other one leaves the ground. From below one is thrown up.
            var part = new Vector2(share, by.IsGiant ? 0f : struck.IsGiant ? 1f : attack == Clip.Rise ? 0f : 0.8f);
            (own.Way, its.Way) = ((gap * part + drive) / his.Height, (gap * (part - Vector2.One) + drive) / others.Height);
            // He is there in the moment in which he strikes.
            if (age < Strike)
                speed = (passed / (Strike - age + passed), passed / (Strike - age + passed));
            else
            {
                // The smaller one flies farther.
                var force = 1f - MathF.Exp(-9f * MathF.Max(0f, age - Halt));
                its.Way.X += by.Side * pushed * force * Math.Clamp(his.Tall / others.Tall, 0.4f, 1.3f);
                its.Lean = reel;
                speed.Its = 1f - MathF.Exp(-25f * passed);
                if (age > Off)
                    own = (apart, forward * by.Side);
            }
        }
        his = Go(his, ref by == hero ? ref heroStep : ref rivalStep, own, speed.Own);
        others = Go(others, ref by == hero ? ref rivalStep : ref heroStep, its, speed.Its);
        if (Striker != null && !Shoots(his))
        {
            var high = attack switch
            {
                Clip.Cleave => 0.45f, Clip.Spin => 0.12f, _ => 0.03f,
            };
            his = Raise(his, high * 4f * Flown * (1f - Flown));
        }
        if (Striker != null && !struck.IsGiant && Math.Clamp((age - Halt) / 0.3f, 0f, 1f) is > 0f and < 1f and var thrown)
            others = Raise(others, 0.5f * thrown * (1f - thrown));
        (standing[by], standing[struck]) = (his, others);
    }

    /// <summary>
    /// Whoever leads stands whole between the strips, however a blow throws him and wherever the camera looks: they move together, and where that isn't
    /// enough, both become smaller.
    /// </summary>
    void KeepInside(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float growth = 0.5f;
        var (covered, ground) = (FrameOf(shown[0], standing[shown[0]]), 0f);
        foreach (var one in shown)
            if (standing[one] is var it)
                (covered, ground) = (covered.With(FrameOf(one, it)), MathF.Max(ground, it.Place.Y + it.Air));
        // Too large, they would be cut at once; but they hardly grow again before the next blow.
        var (room, largest) = (Frame.OfFight, Frame.OfFight.Fit(covered));
        fit = MathF.Min(largest, fit + (largest - fit) * (1f - MathF.Exp(-growth * passed)));
        var middle = new Vector2(Screen.Width / 2f, ground);
        var aside = covered.Scaled(middle, fit).WayInto(room);
        foreach (var one in shown)
            if (standing[one] is var it)
                standing[one] = it with
                {
                    Place = middle + (it.Place - middle) * fit + aside, Scale = it.Scale * fit, Height = it.Height * fit,
                    Reach = it.Reach * fit, Rear = it.Rear * fit, Mouth = it.Mouth * fit, Belly = it.Belly * fit, Level = it.Level * fit, Air = it.Air * fit,
                };
    }

    /// <summary>Who flies comes down to where the other one's face is.</summary>
    static StagePainter.Standing Lower(in StagePainter.Standing it) => it with { Place = it.Place + new Vector2(0f, 0.8f * it.Figure.Text.Hover * it.Height) };

    /// <summary>So many of his heights into the air.</summary>
    static StagePainter.Standing Raise(in StagePainter.Standing it, float high) =>
        it with { Place = it.Place - new Vector2(0f, high * it.Height), Air = it.Air + high * it.Height };

    /// <summary>All that one sees of him, however he leans; with his back as he strikes.</summary>
    Frame FrameOf(FigureRenderer one, in StagePainter.Standing it)
    {
        const float farthest = 0.35f;
        // Who flies is high above the place around which he leans.
        var high = MathF.Max(it.Tall, it.Sprite.Anchor.Y * it.Scale);
        // His head, which leans most, is less broad than he is.
        const float upper = 0.6f;
        var lean = Math.Clamp(MathF.Sin(it.Lean * Space.DegToRad), -farthest, farthest) * high * upper;
        var (left, right) = (it.Sprite.Anchor.X * it.Scale, (it.Sprite.Width - it.Sprite.Anchor.X) * it.Scale);
        // Whoever leans far has a foot, a shield or his cloak below the place on which he stands.
        const float corner = 0.75f;
        var (sin, below) = (MathF.Sin(it.Lean * Space.DegToRad), (it.Sprite.Height - it.Sprite.Anchor.Y) * it.Scale);
        below = MathF.Max(0f, below + corner * MathF.Max(right * sin, -left * sin));
        // The blow bends him away from who strikes.
        if (one == Struck)
            lean -= one.Side * Dent.Bent * it.Size;
        (left, right) = one.Side > 0f ? (MathF.Max(it.Rear, left), right) : (left, MathF.Max(it.Rear, right));
        var top = it.Place.Y - it.Sprite.Anchor.Y * it.Scale;
        return new(new Vector2(it.Place.X - left + MathF.Min(0f, lean), top),
            new Vector2(it.Place.X + right + MathF.Max(0f, lean), it.Place.Y + below));
    }

    static StagePainter.Standing Go(in StagePainter.Standing it, ref (Vector2 Way, float Lean) step, (Vector2 Way, float Lean) wanted, float speed)
    {
        step = (Vector2.Lerp(step.Way, wanted.Way, speed), Space.Lerp(step.Lean, wanted.Lean, speed));
        return it with { Place = it.Place + step.Way * it.Height, Lean = step.Lean, Air = it.Air + MathF.Max(0f, -step.Way.Y) * it.Height };
    }

    /// <summary>
    /// Where what he strikes with ends: nothing of him reaches farther. An arrow has a long way to fly; magic flies down, as he is in the air; and before
    /// teeth one sees them bite.
    /// </summary>
    Vector2 TipOf(FigureRenderer by, in StagePainter.Standing it)
    {
        var flight = !Shoots(it) ? new Vector2(it.Figure.Text.Attack == "bite" ? 0.13f : 0f, 0f)
            : by.IsGiant ? new Vector2(0.12f, 0f) : IsArcher(it.Figure) ? new Vector2(1.15f, 0f) : new Vector2(0.6f, attack == Clip.Rise ? -0.2f : 0.24f);
        return On(it, new Vector2(by.Side * (it.Reach + flight.X * it.Tall), flight.Y * it.Tall - it.Level));
    }

    /// <summary>A giant's head would hide the other one's face: he comes less near. A beast's is far ahead of its body. Of who flies there is little below his own.</summary>
    Vector2 BodyOf(FigureRenderer struck, in StagePainter.Standing it)
    {
        if (struck.IsGiant)
            return TrunkOf(it, struck.Side);
        var ahead = it.Figure.Text.Rig == Rig.Quad || OtherOf(struck) is { IsGiant: true } ? BeforeGiant : Front;
        // Whoever is taller than others isn't struck at his feet.
        const float tall = 1.2f, neck = 1.5f * Breast;
        var high = it.Figure.Text switch { { Rig: Rig.Fly } => 0.3f * Breast, { Height: > tall } => neck, _ => Breast };
        return On(it, new Vector2(struck.Side * ahead, -high) * it.Tall - new Vector2(0f, it.Figure.Text.Hover * it.Height));
    }

    /// <summary>
    /// Of a giant, where a blow from that side lands on him: of one on two legs it is his flank, however stout or slim he is below his head. So one sees the weapon,
    /// and his beard and his arm are clear of it.
    /// </summary>
    static Vector2 TrunkOf(in StagePainter.Standing it, float side)
    {
        const float struck = 0.3f;
        return it is { Cache: { } cache, Figure.Text.Rig: Rig.Human }
            ? On(it, cache.FlankOf(it.Figure, Clip.Brace, struck, it.Pose.Yaw, side) * it.Height)
            : On(it, new Vector2(side * BeforeGiant, -(it.Figure.Text.Rig == Rig.Fly ? 0.3f : 1f) * Breast) * it.Tall - new Vector2(0f, it.Figure.Text.Hover * it.Height));
    }

    /// <summary>However he leans.</summary>
    public static Vector2 On(in StagePainter.Standing it, Vector2 way)
    {
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        return it.Place + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
    }
}
