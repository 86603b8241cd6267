namespace Quillmark.Desktop;

// Around a giant those behind the player's leader strike one after the other: while one shoots, the others wind up, shout and lean towards him.

sealed partial class Melee
{
    /// <summary>
    /// Seconds of somebody's turn: until he has wound up, until what he has shot goes, until it is over, and the least that one sees of it when their leader
    /// strikes. Then the next one is so far in his own blow that both land.
    /// </summary>
    const float Begun = 0.1f, Stays = 0.85f, Over = 1f, Least = 0.5f, Ahead = 0.13f;

    /// <summary>Whose turn it is, how long it has been, and how many there were.</summary>
    (int Number, float Age, int Count) turn;
    bool wasLanding;

    /// <summary>The places around a giant.</summary>
    const int AtRight = 0, AtLeft = 1, Farthest = 2;

    /// <summary>Those around the giant, by their places.</summary>
    readonly FigureRenderer?[] besiegers = new FigureRenderer?[3];

    /// <summary>What a shot strikes: a point of the body that goes wherever the body does, until it turns so far that another one lies nearer.</summary>
    (int Point, (int Turn, Figure? Of, Clip Clip, int Lean) For) aim;
    readonly List<(Vector2 Place, Joint Joint)> body = [];

    /// <summary>Somebody strikes as their leader does, and what he has shot stays as long as one looks there.</summary>
    void TakeTurns(float passed, bool isLanding)
    {
        var setsOff = isLanding && !wasLanding;
        wasLanding = isLanding;
        turn.Age = isLanding && turn.Age <= Stays ? MathF.Min(Stays, turn.Age + passed) : turn.Age + passed;
        if (setsOff ? turn.Age > Least : turn.Age > Over && !isLanding)
            turn = (After(turn.Number), setsOff ? Ahead : 0f, turn.Count + 1);
        Array.Clear(besiegers);
    }

    /// <summary>Who strikes together with whose turn it is: somebody whose shot has free ground before it, and whose weapon doesn't cross the other one's.</summary>
    int Second => turn.Number switch { AtLeft => Farthest, AtRight => AtLeft, _ => -1 };

    /// <summary>Whoever has just struck with another one has no turn of his own, unless there is nobody else.</summary>
    int After(int number) => number switch
    {
        AtRight => First(AtLeft, Farthest, AtRight),
        AtLeft => First(AtRight, Farthest, AtLeft),
        _ => First(AtRight, AtLeft, Farthest),
    };

    int First(int one, int other, int last) => besiegers[one] != null ? one : besiegers[other] != null ? other : last;

    /// <summary>Somebody is seen there.</summary>
    void Surround(FigureRenderer one)
    {
        if (acts.TryGetValue(one, out var act) && act is { Foe: null, Clip: Clip.Plunge } && one.Base == "base.friend")
            besiegers[act.Number] = one;
    }

    /// <summary>Whoever waits for his turn aims at the giant meanwhile: a weapon that is raised would threaten his neighbour.</summary>
    Act Besiege(FigureRenderer one, int number)
    {
        const float drawn = 0.2f, struck = 0.5f, eager = 0.4f, pace = 4f;
        return number == turn.Number || number == Second
            ? new Act(Clip.Plunge, Pose.Keys(turn.Age, 0f, struck, Begun, drawn, Swing, drawn, Meet, struck), number, null,
                Pose.Smooth(Swing, Meet, turn.Age) * (1f - Pose.Smooth(Stays, Over, turn.Age)))
            : new Act(Clip.Plunge, struck, number, null, eager * (1f + MathF.Sin(pace * time + 2f * number)));
    }

    /// <summary>He throws himself at the giant so that what he holds points at his head, wherever he stands, and his body stays where it is.</summary>
    static StagePainter.Standing Dive(FigureRenderer one, in StagePainter.Standing it, in Act act, in StagePainter.Standing giant)
    {
        const float least = -12f, most = 30f, high = 0.06f, phase = 0.5f;
        if (it.Cache == null || !HasHands(it))
            return Leap(one, it, act);
        var yaw = it.Pose.Yaw;
        var (to, hand, tip) = (HeadOf(giant), it.Cache.PlaceOf(it.Figure, Clip.Plunge, phase, yaw, (int)(it.Figure.Text.HasBow ? Joint.ArmL : Joint.Wpn), Vector3.Zero),
            it.Cache.PointOf(it.Figure, Clip.Plunge, phase, yaw));
        if (hand == tip)
            hand = it.Cache.PlaceOf(it.Figure, Clip.Plunge, phase, yaw, (int)Joint.ArmR, Vector3.Zero);
        var (own, wanted) = (tip - hand, to - it.Middle);
        var turned = MathF.IEEERemainder((MathF.Atan2(wanted.Y, wanted.X) - MathF.Atan2(own.Y, own.X)) / Space.DegToRad, 360f);
        var moved = it with { Lean = one.Side * Math.Clamp(one.Side * turned, least, most) };
        var way = it.Middle - moved.Middle - new Vector2(0f, high * it.Height * act.Force);
        return moved with { Place = it.Place + way, Air = MathF.Max(0f, -way.Y) };
    }

    static Vector2 HeadOf(in StagePainter.Standing it) =>
        Duel.On(it, it.Cache!.CrestOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) * it.Height);

    /// <summary>Before all of them: what flies from those whose turn it is to the giant.</summary>
    public void DrawShot(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float star = 0.24f;
        if (Giant == null || isWaiting || turn.Age < Meet || rival is not { Cache: not null } giant)
            return;
        foreach (var number in (ReadOnlySpan<int>)[turn.Number, Second])
        {
            if (Find(number) is not var (by, it, strength) || MuzzleOf(it) is var from && Target(giant, number, from) is not { } to)
                continue;
            var flown = by.Element == Throws.Wind && !it.Figure.Text.HasBow ? 1f : MathF.Min(1f, (turn.Age - Meet) / Flight);
            Draw(by, it, from, Vector2.Lerp(from, to, flown), strength);
            if (flown >= 1f)
                blows.DrawMark("hit", to, to.X < from.X ? -1f : 1f, star * it.Height, MatterOf(by), MathF.Max(0f, turn.Age - Meet - Flight), strength);
        }

        (FigureRenderer, StagePainter.Standing, float)? Find(int number)
        {
            const float thinnest = 0.6f;
            return number >= 0 && besiegers[number] is { } one && acts.TryGetValue(one, out var act) && act.Force >= thinnest && standing.TryGetValue(one, out var his) ? (one, his, act.Force) : null;
        }

        static Vector2 MuzzleOf(in StagePainter.Standing it) => Duel.On(it, it.Cache!.PointOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) * it.Height);

        void Draw(FigureRenderer one, in StagePainter.Standing it, Vector2 from, Vector2 tip, float force)
        {
            const float arrow = 0.5f, shot = 0.32f, bolt = 0.6f;
            if (it.Figure.Text.HasBow && tip != from)
                blows.DrawArrow(from, tip, arrow * it.Height * force, MatterOf(one));
            // Lightning doesn't travel.
            else if (one.Element == Throws.Wind)
                blows.DrawLightning(from, tip, bolt * it.Height * force);
            else
                blows.DrawShot(from, tip, shot * it.Height * force, MatterOf(one), turn.Age, flashes: false);
        }
    }

    /// <summary>
    /// From behind, the top of his head. From beside him it is shoulder, back or hip: what is nearest to who shoots, but neither beside the leader's blow nor on what
    /// the giant wears on his head or holds; and nothing flies over a face.
    /// </summary>
    Vector2? Target(in StagePainter.Standing giant, int number, Vector2 from)
    {
        const float turned = 8f, before = 0.05f;
        var (clip, phase, yaw) = giant.Pose;
        giant.Cache!.PointsOf(giant.Figure, clip, phase, yaw, body);
        // It ends before it: his brows stay free.
        if (number != AtLeft)
        {
            var him = giant;
            var top = body.Where(static point => point.Joint == Joint.Head).Select(point => Duel.On(him, point.Place * him.Height)).DefaultIfEmpty(HeadOf(giant)).MinBy(static place => place.Y);
            return top + Vector2.Normalize(from - top) * (before * giant.Tall);
        }
        var now = (turn.Count, giant.Figure, clip, (int)MathF.Round(giant.Lean / turned));
        if (aim.For != now)
            aim = (Choose(giant, from), now);
        return aim.Point < 0 ? null : Duel.On(giant, body[aim.Point].Place * giant.Height);
    }

    /// <summary>Of all points of his body, the one that costs least: all distances in his heights. -1 if there is a face before each.</summary>
    int Choose(in StagePainter.Standing giant, Vector2 from)
    {
        const float crossing = 20f, besideFace = 1.6f, onHead = 1.1f, near = 0.14f, nearBlow = 0.32f, hidden = 1.5f, heroHead = 0.3f, burst = 0.22f, onFace = 2f, tangled = 3.5f;
        var (best, least) = (0, float.MaxValue);
        var (face, head) = (Around(static joint => joint is Joint.Eyes or Joint.Scowl or Joint.Cry or Joint.Pain), Around(static joint => joint is Joint.Head or Joint.Top or Joint.Crown));
        var (foot, turned, height) = (giant.Place, Matrix3x2.CreateRotation(-giant.Lean * Space.DegToRad), giant.Height);
        // There the leader strikes him, who stands at his left.
        var blow = Seen(Duel.TrunkOf(giant, -1f));
        var start = Seen(from);
        // Whoever leads the player's stands between some of them and him.
        var before = hero is { Cache: { } own, Pose: var (his, at, side) } lead ? new Round(Seen(Duel.On(lead, (own.CrestOf(lead.Figure, his, at, side)
            + own.PlaceOf(lead.Figure, his, at, side, (int)Joint.Head, Vector3.Zero)) / 2f * lead.Height)), new Vector2(heroHead * lead.Tall / giant.Height)) : default;
        // Nor does what bursts there cover any of it.
        var bursting = face.Half == Vector2.Zero ? face : face with { Half = face.Half + new Vector2(burst) };
        for (var i = 0; i < body.Count; i++)
        {
            var (place, joint) = body[i];
            if (joint is not (Joint.Body or Joint.ArmR or Joint.ArmL or Joint.LegR or Joint.LegL or Joint.Head or Joint.Tail))
                continue;
            var cost = Vector2.Distance(start, place) + (joint == Joint.Head || head.Holds(place) ? onHead : 0f) + besideFace * head.Covers(start, place)
                + (face.IsCrossed(start, place) || before.IsCrossed(start, place) ? crossing : 0f)
                + (Vector2.Distance(place, blow) < nearBlow * giant.Figure.Text.Height ? tangled : 0f)
                + (bursting.Holds(place) ? onFace : 0f);
            if (cost >= least)
                continue;
            foreach (var (other, held) in body)
                if (held is Joint.Wpn or Joint.Off or Joint.Top or Joint.Crown && Vector2.Distance(place, other) < near * giant.Figure.Text.Height)
                {
                    cost += hidden;
                    break;
                }
            if (cost < least)
                (best, least) = (i, cost);
        }
        return least < crossing ? best : -1;

        Vector2 Seen(Vector2 place) => Vector2.Transform(place - foot, turned) / height;

        Round Around(Func<Joint, bool> isPart)
        {
            var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var (place, joint) in body)
                if (isPart(joint))
                    (low, high) = (Vector2.Min(low, place), Vector2.Max(high, place));
            return low.X > high.X ? default : new Round((low + high) / 2f, (high - low) / 2f);
        }
    }

    /// <summary>What is as round as a face.</summary>
    readonly record struct Round(Vector2 Middle, Vector2 Half)
    {
        const float Air = 1.2f;

        public bool Holds(Vector2 place) => IsCrossed(place, place);

        public bool IsCrossed(Vector2 from, Vector2 to) => Covers(from, to) > 0f;

        /// <summary>How near to its middle a way leads over it: 1 right through it, and 0 past it.</summary>
        public float Covers(Vector2 from, Vector2 to)
        {
            if (Half.X <= 0f || Half.Y <= 0f)
                return 0f;
            var (start, way) = ((from - Middle) / (Half * Air), (to - from) / (Half * Air));
            var along = way == Vector2.Zero ? 0f : Math.Clamp(-Vector2.Dot(start, way) / way.LengthSquared(), 0f, 1f);
            return MathF.Max(0f, 1f - (start + way * along).Length());
        }
    }
}
