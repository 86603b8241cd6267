namespace Quillmark.Desktop;

/// <summary>
/// Those behind the two who lead. Each fights the one before him: two blades cross, press on each other and spring apart; whoever shoots strikes the other one's body,
/// and of two who do now the one is struck and now the other.
/// Whoever has nobody before him helps his neighbour, or attacks who leads the other team; at a giant all of them do. No two neighbours spring apart at once.
/// </summary>
sealed partial class Melee(Throws throws, Blows blows, Func<FigureRenderer, Figure?> figureOf)
{
    /// <summary>Seconds of an exchange, which begins as they spring apart: until the blow, until it lands, and until the next one.</summary>
    const float Swing = 0.16f, Meet = 0.22f, Again = 1.9f;

    /// <summary>Seconds between two shots, or showers of sparks, and until a shot is there.</summary>
    const float Reload = 0.8f, Flight = 0.14f;

    /// <summary>
    /// Seconds of a small blow between two exchanges: until he has drawn back, until it lands, and until it is somebody else's turn. It is over before the leaders'
    /// next one can land.
    /// </summary>
    const float Drawn = 0.09f, Taps = 0.17f, Next = 0.42f;

    /// <summary>Blades don't meet with their points: so much of his reach is before the other's.</summary>
    const float Crossed = 0.9f;

    /// <summary>Two blades come up from below, so that they lie across each other before free ground, and hide neither a face nor those who fight nearer by.</summary>
    const Clip Way = Clip.Rise;

    /// <summary>What somebody does; in which place and before whom, if there is anybody; and how much of his strength lies in his weapon, from 0 to 1.</summary>
    readonly record struct Act(Clip Clip, float Phase, int Number = 0, FigureRenderer? Foe = null, float Force = 0f);

    readonly Dictionary<FigureRenderer, Act> acts = [];

    /// <summary>Of each place: the seconds of its exchange, and how many there were.</summary>
    readonly (float Age, int Count)[] rounds = [(0f, 0), (Again / 3f, 1), (Again / 1.5f, 0)];

    /// <summary>In which place the last small blow has been struck, how long ago it began, and how many there were.</summary>
    (int Number, float Age, int Count) tap;
    float time, last, sinceLast;
    bool isWaiting;

    /// <summary>Who shoots at somebody nearer by, who would hide the shot: it is drawn after him.</summary>
    (FigureRenderer By, FigureRenderer Prey)? late;

    /// <summary>Who leads each team.</summary>
    StagePainter.Standing? hero, rival;

    /// <summary>Against whom all of the player's fight.</summary>
    public Figure? Giant { get; private set; }

    /// <summary>
    /// Once for each picture. However fast a battle runs, one sees the blows. Before it begins nobody strikes; nobody springs away as a leader's blow lands, nor while
    /// others do. In between they strike in turn, but not in the moment in which a leader does.
    /// </summary>
    public void Follow(float seconds, bool isWaiting, bool isLanding, bool isStriking)
    {
        this.isWaiting = isWaiting;
        var passed = Math.Clamp(seconds - last, 0f, 0.25f) / MathF.Max(1f, Clock.Scale);
        (time, last, sinceLast) = (time + passed, seconds, passed);
        var mayBegin = !isLanding && !Array.Exists(rounds, static round => round.Age < Meet);
        foreach (ref var round in rounds.AsSpan())
            if ((round.Age += passed) > Again && mayBegin)
                (round, mayBegin) = ((0f, round.Count + 1), false);
        tap.Age += passed;
        if (tap.Age > Next && !isStriking && !Array.Exists(rounds, static round => round.Age < Meet))
            tap = (AfterTap(), 0f, tap.Count + 1);
        TakeTurns(passed, isLanding);
        acts.Clear();
        late = null;
    }

    /// <summary>The next place at which two fight each other.</summary>
    int AfterTap()
    {
        for (var i = 1; i < rounds.Length; i++)
            foreach (var act in acts.Values)
                if (act.Foe != null && act.Number == (tap.Number + i) % rounds.Length)
                    return act.Number;
        return tap.Number;
    }

    /// <summary>Whether somebody of that place shoots at whom he fights now: who helps that one holds back, or two shots would pass each other.</summary>
    public bool IsShooting(FigureRenderer? one, int number, FigureRenderer? foe) => Giant == null && one != null && foe != null && IsStruck(foe, number, one);

    /// <summary>What one sees of him, who has the place of that number, and before whom he stands.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, int number, FigureRenderer? foe, Clip clip, float phase, bool holdsBack = false)
    {
        const float shallow = 0.2f, light = 0.7f;
        var age = rounds[number].Age;
        // Whoever stands dazed by some magic would look as if the fight were no matter of his.
        var act = clip is Clip.Death or Clip.Win ? new Act(clip, phase)
            : isWaiting || holdsBack && foe == null ? new Act(Clip.Guard, (time / Again + number / 3f) % 1f)
            : Giant != null && foe == null ? Besiege(one, number)
            : new Act(StrikeOf(one, foe), Pose.Keys(age, Swing, 0.2f, Meet, 0.5f) - shallow * DrawnIn(number), number, foe,
                (1f - Pose.Smooth(0f, 0.1f, age) + Pose.Smooth(Swing, Meet, age)) * (1f - light * DrawnIn(number)));
        // Between two shots he finds his feet.
        if (act.Foe != null && IsStruck(one, number, foe))
            act = age < Swing ? act with { Clip = Clip.Guard, Phase = 0f } : act with { Clip = Clip.Brace, Phase = 0f };
        acts[one] = act;
        return (act.Clip, act.Phase);
    }

    /// <summary>How far those of that place have drawn back for a small blow, from 0 to 1.</summary>
    float DrawnIn(int number) => number != tap.Number || rounds[number].Age < Meet ? 0f : Pose.Keys(tap.Age, 0f, 0f, Drawn, 1f, Taps, 0f);

    /// <summary>How he strikes now at the one before him; or from above, as he stands behind whom he attacks.</summary>
    public Clip StrikeOf(FigureRenderer one, FigureRenderer? foe) =>
        foe == null ? Clip.Plunge : Shoots(one) || Shoots(foe) ? Clip.Reach : Way;

    bool Shoots(FigureRenderer one) => figureOf(one) is { } figure && ShotOf(figure) > 0f;

    /// <summary>What the other one shoots strikes him now.</summary>
    bool IsStruck(FigureRenderer one, int number, FigureRenderer? foe) =>
        foe != null && Shoots(foe) && (!Shoots(one) || rounds[number].Count % 2 == 0 != (one.Base == "base.friend"));

    /// <summary>So far what he shoots has to fly, in heights: an arrow is longer than magic, which leaves a staff; 0 for whoever strikes with what he holds.</summary>
    static float ShotOf(Figure figure) => figure.Text.Attack is "swing" or "bite" ? 0f : figure.Text.HasBow ? 1.3f : 0.7f;

    /// <summary>As long as one sees all of them, the picture's edge cuts nobody.</summary>
    public void Move(Dictionary<Renderer, StagePainter.Standing> standing, bool areWhole)
    {
        (hero, rival, Giant) = (null, null, null);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Leads: true, Base: not "", Clip: not Clip.Death } leader)
            {
                (leader.Base == "base.friend" ? ref hero : ref rival) = it;
                Giant = leader.IsGiant ? it.Figure : Giant;
            }
        if (Giant != null && rival is { Cache: not null } giant)
            TakeAim(giant);
        foreach (var (one, act) in acts)
            if (!standing.TryGetValue(one, out var it))
                continue;
            else if (act.Foe == null)
            {
                // Whoever waits unseen for a place has none around him.
                var dives = Giant != null && rival != null && act.Clip == Clip.Plunge && one is { Base: "base.friend", Presence: > 0f };
                var moved = dives ? Touch(Dive(one, it, act, rival!.Value), act, rival.Value) : Leap(one, it, act);
                standing[one] = areWhole ? Aside(moved, WayInside(moved, isRound: dives)) : moved;
            }
            else if (one.Base == "base.friend" && standing.TryGetValue(act.Foe, out var other))
            {
                // They go together: their weapons still meet.
                var (left, right) = Cross(it, other, act);
                var way = areWhole ? WayInside(left) + WayInside(right) : 0f;
                (standing[one], standing[act.Foe]) = (Aside(left, way), Aside(right, way));
            }

        static StagePainter.Standing Aside(in StagePainter.Standing it, float way) => it with { Place = it.Place + new Vector2(way, 0f) };
    }

    /// <summary>How far to the right somebody has to go until the picture's edge cuts nothing of him, however he leans. The corners around who is round are empty.</summary>
    static float WayInside(in StagePainter.Standing it, bool isRound = false)
    {
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        var (broad, high) = (it.Sprite.Width * cos, it.Sprite.Height * MathF.Abs(sin));
        var half = MathF.Min(Screen.Width, (isRound ? MathF.Sqrt(broad * broad + high * high) : broad + high) * it.Scale) / 2f;
        return Math.Clamp(it.Middle.X, half, Screen.Width - half) - it.Middle.X;
    }

    /// <summary>At somebody farther down: he leans to him, and his blow takes him off the ground.</summary>
    static StagePainter.Standing Leap(FigureRenderer one, in StagePainter.Standing it, in Act act)
    {
        const float leaning = 8f, high = 0.1f;
        var air = high * it.Height * act.Force;
        return it with { Place = it.Place - new Vector2(0f, air), Air = air, Lean = leaning * one.Side * act.Force };
    }

    /// <summary>
    /// Two who fight each other, the player's at the left: their weapons cross, now the one presses on and now the other, and they draw back before the next blow.
    /// Whoever is struck reels with each shot.
    /// </summary>
    (StagePainter.Standing, StagePainter.Standing) Cross(StagePainter.Standing left, StagePainter.Standing right, in Act act)
    {
        const float back = 0.16f, driven = 0.06f, pace = 2.6f, leaning = 4f, bent = 5f, farthest = 0.3f, reeling = 6f, jolt = 1.6f;
        var (isShot, isAnswered) = (ShotOf(left.Figure) > 0f, ShotOf(right.Figure) > 0f);
        if (isShot || isAnswered)
        {
            var reel = reeling * act.Force * MathF.Exp(-3f * StruckFor(act));
            return (left with { Lean = left.Pose.Clip == Clip.Brace ? -reel : 0f }, right with { Lean = right.Pose.Clip == Clip.Brace ? reel : 0f });
        }
        var press = MathF.Sin(pace * time + 2f * act.Number) * act.Force;
        // Now the one drives the other back with it, and now the other him.
        if (act.Number == tap.Number && tap.Age > Taps)
            press += (tap.Count % 2 == 0 ? jolt : -jolt) * MathF.Exp(-9f * (tap.Age - Taps));
        (left, right) = (left with { Lean = leaning * act.Force + bent * press }, right with { Lean = -leaning * act.Force + bent * press });
        var small = MathF.Min(left.Height, right.Height);
        // However short a weapon is, no other one lies on whoever holds it; but beasts go for each other's throats.
        const float apart = 1.2f, high = 0.12f;
        var nearer = MathF.Max(0f, right.Place.X - left.Place.X - (HasHands(left) || HasHands(right) ? apart * small : left.Reach + right.Reach)) / 2f;
        var way = Vector2.Clamp((BladeOf(right, -1f, left) - BladeOf(left, 1f, right)) / 2f, new(-farthest * small, -high * small), new(MathF.Min(nearer, farthest * small), high * small)) * act.Force;
        var (drive, draw) = (new Vector2(driven * press * small, 0f), new Vector2(back * (1f - act.Force) * small, 0f));
        return (Go(left, way + drive - draw), Go(right, drive + draw - way));

        // Whoever strikes from higher up has leapt.
        static StagePainter.Standing Go(in StagePainter.Standing it, Vector2 way) => it with { Place = it.Place + way, Air = MathF.Max(0f, -way.Y) };
    }

    /// <summary>Where another weapon meets his: near its end, so that one sees both from the hand on. A hammer's head stops whatever strikes it, and a beast is struck with the point.</summary>
    static Vector2 BladeOf(in StagePainter.Standing it, float side, in StagePainter.Standing other)
    {
        const float usual = 0.82f;
        var (hand, tip) = WeaponOf(it, side);
        return HasHands(other) && it.Figure.Text.Mark != "crush" && other.Figure.Text.Mark != "crush" ? Vector2.Lerp(hand, tip, usual) : tip;
    }

    /// <summary>Where two weapons truly lie across each other; or between them.</summary>
    static Vector2 CrossingOf(in StagePainter.Standing left, in StagePainter.Standing right)
    {
        var ((hand, tip), (its, end)) = (WeaponOf(left, 1f), WeaponOf(right, -1f));
        // A hammer strikes with its head.
        if (left.Figure.Text.Mark == "crush")
            return tip;
        if (right.Figure.Text.Mark == "crush")
            return end;
        var (one, other, between) = (tip - hand, end - its, its - hand);
        var share = (between.X * other.Y - between.Y * other.X) / (one.X * other.Y - one.Y * other.X);
        return share is > 0f and < 1f ? hand + one * share : (BladeOf(left, 1f, right) + BladeOf(right, -1f, left)) / 2f;
    }

    /// <summary>From his hand to its end; of a beast only that.</summary>
    static (Vector2 Hand, Vector2 Tip) WeaponOf(in StagePainter.Standing it, float side)
    {
        var tip = Duel.On(it, new Vector2(side * it.Reach, -it.Level));
        return HasHands(it) && it.Pose is var (clip, phase, yaw)
            ? (Duel.On(it, it.Cache!.PlaceOf(it.Figure, clip, phase, yaw, (int)Joint.Wpn, Vector3.Zero) * it.Height), tip) : (tip, tip);
    }

    static bool HasHands(in StagePainter.Standing it) => it is { Cache: not null, Figure.Text: { Rig: Rig.Human, Attack: not "bite" } };

    /// <summary>Below his face, on the side from which he is struck. A beast's may be as low as that: then it is beside its mouth.</summary>
    static Vector2 BodyOf(in StagePainter.Standing it, float side)
    {
        const float human = 0.13f, beast = 0.2f, high = 0.13f, free = 0.29f, low = 0.05f;
        var isHuman = it.Figure.Text.Rig == Rig.Human;
        var place = Duel.On(it, new Vector2(side * (isHuman ? human : beast), -high) * it.Tall - new Vector2(0f, it.Figure.Text.Hover * it.Height));
        if (isHuman || it.Cache == null)
            return place;
        var (clip, phase, yaw) = it.Pose;
        var mouth = Duel.On(it, it.Cache.PointOf(it.Figure, clip, phase, yaw) * it.Height);
        return Vector2.Distance(place, mouth) < free * it.Height ? mouth + new Vector2(side * free, low) * it.Height : place;
    }

    /// <summary>Where two weapons cross, or what he shoots leaves him, on the side to which he strikes.</summary>
    static Vector2 EdgeOf(in StagePainter.Standing it, float side) => Duel.On(it, new Vector2(side * ReachOf(it), -it.Level));

    /// <summary>How far before his feet that is.</summary>
    static float ReachOf(in StagePainter.Standing it) => (ShotOf(it.Figure) > 0f ? 1f : Crossed) * it.Reach;

    /// <summary>How far he is from where he meets somebody.</summary>
    public static float RoomOf(in StagePainter.Standing it) => ReachOf(it) + FlightOf(it);

    /// <summary>How much of that what he shoots flies.</summary>
    public static float FlightOf(in StagePainter.Standing it) => ShotOf(it.Figure) * it.Height / 2f;

    /// <summary>Seconds since he has shot, and since it has struck.</summary>
    float SinceShot(in Act act) => (time + act.Number * 0.4f * Reload) % Reload;
    float StruckFor(in Act act) => (SinceShot(act) + Reload - Flight) % Reload is var age && act.Number == tap.Number && tap.Age > Taps ? MathF.Min(age, tap.Age - Taps) : age;

    /// <summary>Before him: what flies from him, and the sparks where it strikes, or where two weapons meet. The prey is whom he attacks if he has no foe.</summary>
    public void Draw(FigureRenderer one, FigureRenderer? prey, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (prey != null && acts.TryGetValue(one, out var act) && act.Foe == null && standing.TryGetValue(one, out var it) && standing.TryGetValue(prey, out var near)
            && near.Place.Y > it.Place.Y)
        {
            late = (one, prey);
            return;
        }
        DrawBlow(one, prey, standing);
        if (late is var (by, struck) && struck == one)
        {
            late = null;
            DrawBlow(by, struck, standing);
        }
    }

    void DrawBlow(FigureRenderer one, FigureRenderer? prey, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float star = 0.28f, onBody = 0.24f, touching = 0.15f;
        if (Giant != null)
            Surround(one);
        if (Giant != null || !acts.TryGetValue(one, out var act) || act.Force == 0f || !standing.TryGetValue(one, out var it))
            return;
        // What one shot has struck shines until the next one does.
        var (isFriend, since, struckFor) = (one.Base == "base.friend", SinceShot(act), StruckFor(act));
        if (act.Foe == null && (prey != null && standing.TryGetValue(prey, out var near) ? near : isFriend ? rival : hero) is { } struck)
        {
            // On top of his head: his face stays free.
            var (clip, phase, yaw) = struck.Pose;
            var to = Duel.On(struck, struck.Cache!.CrestOf(struck.Figure, clip, phase, yaw) * struck.Height);
            Shoot(one, it, EdgeOf(it, one.Side), to, since);
            if (since >= Flight)
                blows.DrawMark("hit", to, one.Side, star * it.Height * act.Force, MatterOf(one), struckFor, act.Force);
        }
        // Both stand there when the player's does.
        if (act.Foe is not { } foe || !isFriend || !standing.TryGetValue(foe, out var other))
            return;
        var small = MathF.Min(it.Height, other.Height);
        if (ShotOf(it.Figure) == 0f && ShotOf(other.Figure) == 0f)
        {
            // Somebody who is still on his way has nothing to strike at.
            if (BladeOf(other, -1f, it).X - BladeOf(it, 1f, other).X < touching * small)
                blows.DrawMark("hit", CrossingOf(it, other), 1f, star * small * act.Force, "steel", struckFor, act.Force);
            return;
        }
        var (by, shooter, body) = it.Pose.Clip == Clip.Brace ? (foe, other, it) : (one, it, other);
        // What he shoots has struck, and the next one is on his string.
        if (DrawnIn(act.Number) > 0f)
            return;
        var place = BodyOf(body, -by.Side);
        Shoot(by, shooter, EdgeOf(shooter, by.Side), place, since);
        // Nothing bursts off him before it is there.
        if (since >= Flight)
            blows.DrawMark("hit", place, by.Side, onBody * small * act.Force, MatterOf(by), struckFor, act.Force);
    }

    void Shoot(FigureRenderer by, in StagePainter.Standing it, Vector2 from, Vector2 to, float since)
    {
        // One never sees it half-way, where it would strike nobody.
        const float arrow = 0.5f, shot = 0.3f, first = 0.85f, bolt = 0.07f;
        var tip = Vector2.Lerp(from, to, Math.Clamp(since / Flight, first, 1f));
        if (it.Figure.Text.HasBow && tip != from)
            blows.DrawArrow(from, tip, arrow * it.Height, MatterOf(by));
        // Lightning doesn't travel.
        else if (by.Element == Throws.Wind)
            throws.DrawBolt(from, to, bolt * it.Height, time);
        else
            blows.DrawShot(from, tip, shot * it.Height, MatterOf(by), since);
    }

    static string MatterOf(FigureRenderer by) => Throws.LookOf(by.Element).Matter;
}
