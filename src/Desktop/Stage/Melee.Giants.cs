namespace Quillmark.Desktop;

// Around a giant those behind the player's leader strike one after the other: while one shoots, the others wind up, shout and lean towards him.

sealed partial class Melee
{
    /// <summary>
    /// Seconds of somebody's turn: until he has wound up, until what he has shot goes, until it is over, and the least that one sees of it when their leader
    /// strikes. Then the next one is so far in his own blow that both land.
    /// </summary>
    const float Begun = 0.1f, Stays = 0.85f, Over = 1f, Least = 0.5f, Ahead = 0.13f;

    /// <summary>So far flies what one shoots, in his heights: a stub looks like nothing.</summary>
    const float Shortest = 0.65f;

    /// <summary>Whose turn it is, how long it has been, and how many there were.</summary>
    (int Number, float Age, int Count) turn;
    bool wasLanding;

    /// <summary>It began as their leader struck: then one looks there, and the two who are nearest strike.</summary>
    bool isWithLeader;

    /// <summary>The places around a giant.</summary>
    const int AtRight = 0, AtLeft = 1, Farthest = 2;

    /// <summary>Those around the giant, by their places.</summary>
    readonly FigureRenderer?[] besiegers = new FigureRenderer?[3];

    /// <summary>
    /// What each of them strikes: a point of the giant's body, which goes wherever the body does until he stands otherwise. -1 if no way to him is free.
    /// </summary>
    readonly int?[] aims = new int?[3];
    (int Turn, Figure? Of, Clip Clip, int Lean) aimed;

    /// <summary>Where the weapons of those lie on the giant who are too near to shoot, like the aims; and how far each of them has come for it, in his heights.</summary>
    readonly int?[] contacts = new int?[3];
    readonly Vector2[] steps = new Vector2[3];

    /// <summary>Who had no free way to the giant when it was his turn.</summary>
    readonly bool[] isBarred = new bool[3];
    readonly List<(Vector2 Place, Joint Joint)> body = [], others = [];

    /// <summary>How much of the way to the giant's head nobody bars the farthest, who is behind all others; 0 if it is too short to show what flies there.</summary>
    float? clear;

    /// <summary>What flies to the giant in this picture.</summary>
    readonly List<(Vector2 From, Vector2 To)> shots = [];

    /// <summary>Of the giant's face, which no weapon hides.</summary>
    readonly List<Vector2> features = [];

    /// <summary>Somebody strikes as their leader does, and what he has shot stays as long as one looks there.</summary>
    void TakeTurns(float passed, bool isLanding)
    {
        var setsOff = isLanding && !wasLanding;
        wasLanding = isLanding;
        turn.Age = isLanding && turn.Age <= Stays ? MathF.Min(Stays, turn.Age + passed) : turn.Age + passed;
        if (setsOff ? turn.Age > Least || !isWithLeader : turn.Age > Over && !isLanding)
            (turn, isWithLeader) = ((After(turn.Number), setsOff ? Ahead : 0f, turn.Count + 1), setsOff);
        Array.Clear(besiegers);
    }

    /// <summary>Whose turn it is, who strikes together with him, and who does if one of them has no free way.</summary>
    ReadOnlySpan<int> Order => turn.Number switch
    {
        AtRight => [AtRight, AtLeft, Farthest],
        AtLeft => isWithLeader ? [AtLeft, AtRight, Farthest] : [AtLeft, Farthest, AtRight],
        _ => [Farthest, AtLeft, AtRight],
    };

    /// <summary>How much of their strength lies in what they shoot now, from 0 to 1.</summary>
    float Force => Pose.Smooth(Swing, Meet, turn.Age) * (1f - Pose.Smooth(Stays, Over, turn.Age));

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
        if (acts.TryGetValue(one, out var act) && act is { Foe: null, Clip: Clip.Plunge or Clip.Win } && one.Base == "base.friend")
            besiegers[act.Number] = one;
    }

    /// <summary>
    /// Whoever waits for his turn aims at the giant meanwhile: a weapon that is raised would threaten his neighbour. But the farthest would strike at the air: he
    /// cheers the others on, and there is nobody above him.
    /// </summary>
    Act Besiege(FigureRenderer one, int number)
    {
        const float drawn = 0.2f, struck = 0.5f, eager = 0.4f, pace = 4f, bounce = 0.06f;
        // With their leader all of them strike: one looks there, and nobody stands idle behind him.
        var strikes = isWithLeader || Order[..2].Contains(number);
        if (number == Farthest && (isBarred[number] && !isWithLeader || !strikes) && figureOf(one) is { Text.HasBow: false })
            return new Act(Clip.Win, bounce * (1f + MathF.Sin(2f * pace * time)), number);
        return strikes
            ? new Act(Clip.Plunge, Pose.Keys(turn.Age, 0f, struck, Begun, drawn, Swing, drawn, Meet, struck), number, null, Force)
            : new Act(Clip.Plunge, struck, number, null, eager * (1f + MathF.Sin(pace * time + 2f * number)));
    }

    /// <summary>He throws himself at the giant so that what he holds points at his head, wherever he stands, and his body stays where it is.</summary>
    static StagePainter.Standing Dive(FigureRenderer one, in StagePainter.Standing it, in Act act, in StagePainter.Standing giant)
    {
        const float least = -12f, most = 30f, high = 0.06f, phase = 0.5f, apart = 0.12f, between = 0.8f;
        if (it.Cache == null || !HasHands(it))
            return Leap(one, it, act);
        var yaw = it.Pose.Yaw;
        // Each at his own side of it: two weapons that met above his head would strike each other.
        var to = HeadOf(giant) - new Vector2(one.Side * apart * giant.Tall, 0f);
        var (hand, tip) = (it.Cache.PlaceOf(it.Figure, Clip.Plunge, phase, yaw, (int)(it.Figure.Text.HasBow ? Joint.ArmL : Joint.Wpn), Vector3.Zero),
            it.Cache.PointOf(it.Figure, Clip.Plunge, phase, yaw));
        if (hand == tip)
            hand = it.Cache.PlaceOf(it.Figure, Clip.Plunge, phase, yaw, (int)Joint.ArmR, Vector3.Zero);
        var (own, wanted) = (tip - hand, to - it.Middle);
        var turned = MathF.IEEERemainder((MathF.Atan2(wanted.Y, wanted.X) - MathF.Atan2(own.Y, own.X)) / Space.DegToRad, 360f);
        var moved = it with { Lean = one.Side * Math.Clamp(one.Side * turned, least, most) };
        var way = it.Middle - moved.Middle - new Vector2(0f, high * it.Height * act.Force);
        // Between those before the farthest there is room for his weapon, but not beside it.
        if (act.Number == Farthest)
            way.X -= between * (Gunfire.TipOf(moved).X + way.X - it.Middle.X);
        return moved with { Place = it.Place + way, Air = MathF.Max(0f, -way.Y) };
    }

    /// <summary>Whose weapon nearly reaches the giant comes so near that it does: nobody strikes at the air before him.</summary>
    StagePainter.Standing Touch(in StagePainter.Standing it, in Act act, in StagePainter.Standing giant)
    {
        const float haste = 25f, deep = 0.02f, comes = 1f;
        ref var step = ref steps[act.Number];
        var (wanted, tip) = (Vector2.Zero, it.Cache != null && HasHands(it) && !it.Figure.Text.HasBow && act.Phase > Clip.Plunge.Strike() - 0.1f ? Gunfire.TipOf(it) : default);
        // As soon as the giant is near enough, unless he shoots already.
        if (tip != default && contacts[act.Number] is not >= 0 && aims[act.Number] is not >= 0)
            contacts[act.Number] = Nearest(giant, tip, act.Number, (act.Number == Farthest ? Shortest : comes) * it.Height);
        if (tip != default && contacts[act.Number] is >= 0 and var point)
            wanted = (Before(giant, point, tip, -deep) - tip) / it.Height;
        // The giant has leapt away.
        if (wanted.Length() > 1.3f * comes)
            (wanted, contacts[act.Number]) = (default, null);
        step += (wanted - step) * (1f - MathF.Exp(-haste * sinceLast));
        return it with { Place = it.Place + step * it.Height };
    }

    /// <summary>
    /// Of the giant's head, hat or back, beside his face and whatever else touches him, and on one's own side of him: so there is room for the others' shots. -1 if he is
    /// farther away than that.
    /// </summary>
    int Nearest(in StagePainter.Standing giant, Vector2 tip, int number, float farthest)
    {
        const float free = 0.12f, apart = 0.24f;
        var (best, least) = (-1, farthest);
        // As he reels now, not as he stood.
        var (eyes, count) = (Vector2.Zero, 0);
        features.Clear();
        foreach (var (place, joint) in body)
            if (joint is Joint.Eyes or Joint.Scowl or Joint.Cry or Joint.Pain)
            {
                features.Add(place);
                if (joint == Joint.Eyes)
                    (eyes, count) = (eyes + place, count + 1);
            }
        var middle = Duel.On(giant, eyes / Math.Max(1, count) * giant.Height).X;
        for (var i = 0; i < body.Count; i++)
            if (body[i].Joint is Joint.Head or Joint.Top or Joint.Body or Joint.Back && Duel.On(giant, body[i].Place * giant.Height) is var there
                && Vector2.Distance(tip, there) is var far && far < least
                && (number == Farthest || there.X < middle == (number == AtLeft)) && IsClear(body[i].Place, giant.Figure.Text.Height))
                (best, least) = (i, far);
        return best;

        bool IsClear(Vector2 place, float tall)
        {
            foreach (var other in features)
                if (Vector2.Distance(place, other) < free * tall)
                    return false;
            for (var i = 0; i < contacts.Length; i++)
                if (i != number && contacts[i] is >= 0 and var taken && Vector2.Distance(place, body[taken].Place) < apart * tall)
                    return false;
            return true;
        }
    }

    static Vector2 HeadOf(in StagePainter.Standing it) =>
        Duel.On(it, it.Cache!.CrestOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) * it.Height);

    /// <summary>Before all of them: what flies to the giant, from two at a time, or with their leader's blow from all.</summary>
    public void DrawShot(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float star = 0.2f, onEdge = 0.025f, thinnest = 0.6f, there = 0.35f;
        var strength = Force;
        if (Giant == null || isWaiting || turn.Age < Meet || strength < thinnest || rival is not { Cache: not null } giant)
            return;
        shots.Clear();
        foreach (var number in Order)
        {
            if (besiegers[number] is not { } by || !standing.TryGetValue(by, out var it))
                continue;
            // Who cheers strikes as soon as he finds a way.
            var (clip, phase, yaw) = it.Pose;
            var strikes = clip == Clip.Plunge && phase >= Clip.Plunge.Strike();
            var from = Gunfire.TipOf(strikes ? it : Dive(by, it with { Pose = (Clip.Plunge, Clip.Plunge.Strike(), yaw) }, default, giant));
            if (strikes && contacts[number] is >= 0 and var touched)
            {
                if (Vector2.Distance(from, Duel.On(giant, body[touched].Place * giant.Height)) < there * it.Height)
                    blows.DrawMark("hit", from, by.Side, star * it.Height, MatterOf(by), turn.Age - Meet, strength);
                continue;
            }
            var point = aims[number] ??= Choose(giant, by, it, from, standing);
            isBarred[number] = point < 0;
            if (point < 0 && strikes && isWithLeader && number == Farthest && (clear ??= ClearWay(giant, by, from, standing)) is > 0f and var far)
                Draw(by, it, from, Vector2.Lerp(from, HeadOf(giant), far * MathF.Min(1f, (turn.Age - Meet) / Flight)), strength);
            if (point < 0 || !strikes)
                continue;
            // What bursts there lies on his outline.
            var to = Before(giant, point, from, onEdge);
            var flown = by.Element == Throws.Wind && !it.Figure.Text.HasBow ? 1f : MathF.Min(1f, (turn.Age - Meet) / Flight);
            Draw(by, it, from, Vector2.Lerp(from, to, flown), strength);
            if (flown >= 1f)
                blows.DrawMark("hit", to, to.X < from.X ? -1f : 1f, star * it.Height, MatterOf(by), MathF.Max(0f, turn.Age - Meet - Flight), strength);
            shots.Add((from, to));
            if (shots.Count == 2 && !isWithLeader)
                return;
        }

        void Draw(FigureRenderer one, in StagePainter.Standing it, Vector2 from, Vector2 tip, float force)
        {
            const float arrow = 0.5f, shot = 0.32f, bolt = 0.45f;
            if (it.Figure.Text.HasBow && tip != from)
                blows.DrawArrow(from, tip, arrow * it.Height * force, MatterOf(one));
            // Lightning doesn't travel.
            else if (one.Element == Throws.Wind)
                blows.DrawLightning(from, tip, bolt * it.Height * force);
            else
                blows.DrawShot(from, tip, shot * it.Height * force, MatterOf(one), turn.Age, flashes: false);
        }
    }

    /// <summary>Up to the weapons of those before him: what he has shot is seen on its way.</summary>
    float ClearWay(in StagePainter.Standing giant, FigureRenderer by, Vector2 from, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float air = 0.13f, shortest = 0.3f;
        const int steps = 24;
        List<Vector2> things = [];
        foreach (var friend in besiegers)
            if (friend != null && friend != by && standing.TryGetValue(friend, out var it) && it is { Cache: { } cache, Pose: var (clip, phase, yaw) })
            {
                cache.PointsOf(it.Figure, clip, phase, yaw, others);
                foreach (var (place, _) in others)
                    things.Add(Duel.On(it, place * it.Height));
                things.Add(Gunfire.TipOf(it));
            }
        foreach (var (begin, end) in shots)
            things.AddRange([begin, (begin + end) / 2f, end]);
        var (head, least) = (HeadOf(giant), air * giant.Tall);
        for (var i = 1; i <= steps; i++)
            if (things.Exists(thing => Vector2.Distance(thing, Vector2.Lerp(from, head, i / (float)steps)) < least))
                return (i - 1f) / steps is > shortest and var share ? share : 0f;
        return 1f;
    }

    /// <summary>Where the giant's body is now. What has been chosen holds until somebody else's turn, or until he stands otherwise.</summary>
    void TakeAim(in StagePainter.Standing giant)
    {
        const float turned = 8f;
        var (clip, phase, yaw) = giant.Pose;
        giant.Cache!.PointsOf(giant.Figure, clip, phase, yaw, body);
        var now = (turn.Count, giant.Figure, clip, (int)MathF.Round(giant.Lean / turned));
        if (aimed != now)
        {
            Array.Clear(aims);
            Array.Clear(contacts);
            clear = null;
        }
        aimed = now;
    }

    /// <summary>So far before that point of him, in his heights.</summary>
    Vector2 Before(in StagePainter.Standing giant, int point, Vector2 from, float before)
    {
        var place = Duel.On(giant, body[point].Place * giant.Height);
        return place + Vector2.Normalize(from - place) * (before * giant.Tall);
    }

    /// <summary>
    /// From wherever somebody shoots, the nearest point of the giant's head, hat or back to which there is a free way, long enough that one sees what flies: it leads
    /// over nothing of him, nor of anybody around him, nor over another shot. Whose weapon is nearly there leaves it to the others: a stub looks like nothing. What
    /// bursts there leaves his face free, before and below which only the leader strikes him. -1 if there is none.
    /// </summary>
    int Choose(in StagePainter.Standing giant, FigureRenderer by, in StagePainter.Standing his, Vector2 from, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float near = 0.05f, thin = 0.045f, burst = 0.14f, around = 0.12f, steep = 0.06f;
        const int steps = 16;
        var least = Shortest * his.Height;
        List<Vector2> things = [], face = [];
        foreach (var (place, joint) in body)
            (joint is Joint.Eyes or Joint.Scowl or Joint.Cry or Joint.Pain ? face : things).Add(Duel.On(giant, place * giant.Height));
        var own = things.Count;
        if (hero is { } lead)
            Avoid(lead);
        foreach (var friend in besiegers)
            if (friend != null && friend != by && standing.TryGetValue(friend, out var it))
                Avoid(it);
        var middle = face.Count == 0 ? HeadOf(giant) : face.Aggregate(static (sum, place) => sum + place) / face.Count;
        foreach (var (begin, end) in shots)
            for (var i = 0; i <= steps; i++)
                face.Add(Vector2.Lerp(begin, end, i / (float)steps));
        // Where somebody's weapon lies on him, no shot strikes.
        foreach (var contact in contacts)
            if (contact is >= 0 and var taken)
                face.Add(Duel.On(giant, body[taken].Place * giant.Height));
        var him = giant;
        return Enumerable.Range(0, body.Count).Where(i => body[i].Joint is Joint.Head or Joint.Top or Joint.Crown or Joint.Body or Joint.Back)
            .OrderBy(i => Vector2.DistanceSquared(from, Duel.On(him, body[i].Place * him.Height))).FirstOrDefault(IsFree, -1);

        void Avoid(in StagePainter.Standing one)
        {
            if (one is not { Cache: { } cache, Pose: var (clip, phase, yaw) })
                return;
            cache.PointsOf(one.Figure, clip, phase, yaw, others);
            foreach (var (place, _) in others)
                things.Add(Duel.On(one, place * one.Height));
        }

        bool IsFree(int point)
        {
            var to = Before(him, point, from, near);
            return to.X - middle.X > to.Y - middle.Y && Vector2.Distance(from, to) > least && IsFar(face, to, burst) && IsFar(things, to, thin) && IsEdge(point);
        }

        // Nothing of the giant beside it stands out much farther to him who shoots.
        bool IsEdge(int point)
        {
            var place = Duel.On(him, body[point].Place * him.Height);
            var back = Vector2.Normalize(from - place);
            return things.Take(own).All(other => Vector2.Distance(place, other) > around * him.Tall || Vector2.Dot(other - place, back) < steep * him.Tall);
        }

        bool IsFar(List<Vector2> places, Vector2 to, float least)
        {
            var way = to - from;
            foreach (var place in places)
                if (Vector2.Distance(place, from + way * Math.Clamp(Vector2.Dot(place - from, way) / way.LengthSquared(), 0f, 1f)) < least * him.Tall)
                    return false;
            return true;
        }
    }
}
