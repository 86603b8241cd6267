namespace Quillmark.Desktop;

/// <summary>
/// What leaves the commander's gun leads the eye: a line from its muzzle to the shot, and to the body that it strikes, where light bursts. One at a
/// time, however fast he shoots.
/// </summary>
sealed class Gunfire(Blows blows, Fury fury)
{
    /// <summary>Seconds that one sees who was struck.</summary>
    const float Flash = 0.8f;

    /// <summary>Seconds that a gun points at whom it has struck.</summary>
    const float Kept = 1.2f;

    /// <summary>The blow that one sees, and on whom.</summary>
    Blow? blow;

    public FigureRenderer? Struck { get; private set; }
    public FigureRenderer? Gunner => blow?.By;

    /// <summary>Of each gun's shots on their way, the one that will land first.</summary>
    readonly Dictionary<FigureRenderer, (float Age, Vector2 Place)> flying = [];

    /// <summary>Who fires at the player in this picture, and where to.</summary>
    readonly Dictionary<FigureRenderer, Vector2> flares = [];

    /// <summary>Whom each gun points at, and for how long the shot has flown that tells it; and how it is held.</summary>
    readonly Dictionary<FigureRenderer, (float Age, Vector2 Place)> targets = [];
    readonly Dictionary<FigureRenderer, (Aim Aim, float At)> aims = [];

    /// <summary>How he holds himself who fires.</summary>
    public static readonly Clip[] Stances = [Clip.Attack, Clip.Rise, Clip.Reach, Clip.Guard];
    int stance;
    float stands, now;

    /// <summary>Whoever has a gun looks where his shot will strike, and not yet at the next enemy.</summary>
    public Vector2? TargetOf(FigureRenderer gunner) => targets.TryGetValue(gunner, out var target) ? target.Place : null;

    /// <summary>Until his next shot he keeps his gun as it was. Where none comes for a while, he doesn't go on pointing at nobody.</summary>
    public Aim? AimOf(FigureRenderer gunner) => aims.TryGetValue(gunner, out var held) && now - held.At < Kept ? held.Aim : null;

    public void Hold(FigureRenderer gunner, Aim aim) => aims[gunner] = (aim, now);

    /// <summary>Before the shots of a new picture have told whom they will strike.</summary>
    public void LookAgain() => targets.Clear();

    /// <summary>A shot on its way there. The gun still points at whom the first one will strike.</summary>
    public void Lead(ParticleSystem shot, Vector2 goal)
    {
        if (!targets.TryGetValue(shot.Gunner!, out var first) || shot.Age > first.Age)
            targets[shot.Gunner!] = (shot.Age, goal);
    }

    /// <summary>Each magic begins with another one.</summary>
    public Clip StanceOf(FigureRenderer gunner) => Stances[(stance + gunner.Element) % Stances.Length];

    /// <summary>What he fires: water flies as ice, and without magic it is plain iron. In his burst all of it is golden fire.</summary>
    public static string PowderOf(int element, FigureRenderer? gunner) => gunner is { Rages: true } ? Fury.Matter : element == 0 ? "steel" : Throws.LookOf(element).Matter is "water" ? "ice" : Throws.LookOf(element).Matter;

    /// <summary>Somewhere on its way, in this picture.</summary>
    public void Follow(ParticleSystem shot, Vector2 place)
    {
        if (!flying.TryGetValue(shot.Gunner!, out var first) || shot.Age > first.Age)
            flying[shot.Gunner!] = (shot.Age, place);
    }

    /// <summary>A rival's gun flashes with each shot.</summary>
    public void Flare(ParticleSystem shot, Vector2 place)
    {
        const float moment = 0.16f;
        if (shot.Age < moment)
            flares[shot.Gunner!] = place;
    }

    /// <summary>Once for each picture, before anybody is drawn.</summary>
    public void Aim(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        const float patience = 2.5f, moment = 0.1f;
        now = seconds;
        (blow, Struck) = StruckOne(standing) is not { Blow: { } newest } victim ? default
            : (newest, LeaderInWay(standing[newest.By].Place, Front(standing[victim]), newest.By, standing) ?? victim);
        // He moves on with a shot, when nobody looks at him.
        if (seconds < stands || seconds > stands + patience && blow is { Age: < moment })
            (stance, stands) = seconds < stands ? (0, 0f) : ((stance + 1) % Stances.Length, seconds);
    }

    /// <summary>A great blow of the commander's is joined to him, whatever he has struck with: all of him is behind it.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, Impact impact)
    {
        if (impact.Shown is { By: var by, On: var on, Age: var age } && !impact.IsByFoe)
            (blow, Struck) = standing.TryGetValue(by, out var gunner) && gunner.Figure.Text.Attack == "gun" && IsBefore(gunner, on, standing)
                ? ((Blow?)new Blow(by, IsHostile: false, by.Element, IsThrown: false, age), on) : (null, null);
        // Between two great blows one sees the shots fly, not whom each of them strikes.
        else
            (blow, Struck) = (null, null);
        foreach (var gunner in aims.Keys)
            if (!standing.ContainsKey(gunner))
                aims.Remove(gunner);
        if (blow is { } hit && Struck is { } struck)
            targets[hit.By] = (float.MaxValue, Front(standing[struck]));
    }

    /// <summary>While the enemy strikes, one sees only where he aims.</summary>
    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, Impact impact)
    {
        foreach (var (gunner, place) in flares)
            if (standing.TryGetValue(gunner, out var rival))
                blows.DrawFlash(rival.Muzzle, place, Screen.Height * 0.08f, "fire");
        flares.Clear();
        if (impact.IsByFoe)
        {
            flying.Clear();
            return;
        }
        DrawVolleys(standing);
        if (blow is { } hit && Struck is { } struck)
        {
            flying.Remove(hit.By);
            if (standing[hit.By].Figure.Text.Mount != null)
                FireAlong(standing, standing[struck], hit.Age);
            var (it, gun) = (standing[struck], standing[hit.By].Muzzle);
            var fading = 1f - 0.5f * Pose.Smooth(Flash * 0.75f, Flash, hit.Age);
            // His body gives way.
            var body = Contact(it, gun) + (impact.DentOn(struck, it, standing)?.Way ?? default);
            DrawMissile(hit.By, gun, body, fading * Math.Clamp(it.Size / (0.22f * Screen.Height), 0.5f, 1f), hit.Age, standing[hit.By].Figure.Text.Mount != null,
                // Others shoot at his flanks.
                forks: !standing.Values.Any(static one => one.ShootsAlong));
        }
        foreach (var (gunner, shot) in flying)
            if (impact.ShadeOn(gunner) < 0.5f && standing.TryGetValue(gunner, out var it))
            {
                var far = Vector2.Distance(it.Muzzle, shot.Place);
                // In the sky no shot is seen to cross the face of who leads.
                if (it.Figure.Text.Mount != null && LeaderInWay(it.Muzzle, it.Muzzle + it.Barrel.Ahead * far, gunner, standing) is { } leader)
                    far = MathF.Min(far, Vector2.Distance(it.Muzzle, Front(standing[leader])));
                DrawMissile(gunner, it.Muzzle, it.Muzzle + it.Barrel.Ahead * far, 0.6f);
            }
        flying.Clear();
    }

    /// <summary>Where a free isle fires from: its mill's hub, its storm, its highest tree or its tower.</summary>
    static readonly Vector3 tower = new(-0.22f, 1.5f, 0.25f);

    /// <summary>A flyer's great blow is everybody's: the free isles that answer for him fire with him, from both sides.</summary>
    void FireAlong(Dictionary<Renderer, StagePainter.Standing> standing, in StagePainter.Standing struck, float age)
    {
        const float size = 0.034f, begins = 0.45f, lands = 0.12f, deep = 0.2f, burst = 0.05f, flash = 0.014f, apart = 0.06f;
        var share = 1f - Pose.Smooth(0.75f * Impact.Lasts, Impact.Lasts, age);
        foreach (var (renderer, isle) in standing)
            if (renderer is FigureRenderer { FiresAlong: > 0f, IsBroken: false } && share > 0f)
            {
                var from = isle.Cache is { } cache ? isle.Place + cache.PlaceOf(isle.Figure, isle.Pose.Clip, isle.Pose.Phase, isle.Pose.Yaw, (int)Joint.Root, tower) * isle.Height : isle.Middle;
                // One sees that it is he who is struck, and not the isle.
                var to = Vector2.Lerp(EdgeTo(from, struck), struck.Middle, deep);
                blows.DrawTail(from, Vector2.Lerp(from, to, Space.Lerp(begins, 1f, Pose.Smooth(0f, lands, age))), size * Screen.Height * share, "ice");
                blows.DrawHit(from, flash * Screen.Height * share, "ice", age);
                if (age > lands / 2f)
                    blows.DrawHit(to, burst * Screen.Height * share, "ice", age);
                // One after the other.
                age -= apart;
            }
    }

    /// <summary>Where the weapon ends that somebody shoots with, as he holds it now; of a bow it is the hand on which the arrow lies.</summary>
    public static Vector2 TipOf(in StagePainter.Standing it) =>
        StagePainter.On(it, it.Cache!.PointOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) * it.Height);

    /// <summary>On his own side of the enemy's body, beside the commander's great shot and below the face.</summary>
    static Vector2 FlankOf(in StagePainter.Standing struck, in StagePainter.Standing hero)
    {
        const float ofHuman = 0.24f, ofBeast = 0.32f, high = 0.1f;
        return Front(struck) + new Vector2(MathF.CopySign(struck.Figure.Text is { Rig: Rig.Human, HasSecond: true } ? ofHuman : ofBeast, hero.Place.X - struck.Place.X), -high) * struck.Height;
    }

    /// <summary>A hero on the wall leans back until what he holds points at whom he shoots at, as far as he can: an archer's whole body is behind his arrow.</summary>
    public static StagePainter.Standing Aiming(in StagePainter.Standing hero, in StagePainter.Standing struck)
    {
        const float most = 18f, chest = 0.4f;
        var (clip, phase, yaw) = hero.Pose;
        var shoulder = hero.Figure.Text.HasBow ? hero.Cache!.PlaceOf(hero.Figure, clip, phase, yaw, (int)Joint.ArmL, Vector3.Zero) * hero.Height : new Vector2(0f, -chest * hero.Tall);
        var lean = new Barrel(shoulder, TipOf(hero with { Lean = 0f }) - hero.Place).LeanTo(FlankOf(struck, hero) - hero.Place);
        return hero with { Lean = Math.Clamp(lean, -most, most) };
    }

    /// <summary>Whose shot would be behind the commander, or lead nowhere: until his next great one it isn't seen at all.</summary>
    readonly HashSet<FigureRenderer> hidden = [];
    float followed;

    /// <summary>The commander's great shot is everybody's: those beside him on the wall shoot, too, each with what is his, and smaller; but never past his face.</summary>
    public void ShootAlong(Dictionary<Renderer, StagePainter.Standing> standing, Impact impact)
    {
        if (blow is not { By: var by, Age: var age } || Struck is not { } one || impact.IsByFoe || !standing.TryGetValue(one, out var struck))
            return;
        const float trail = 0.024f, arrow = 0.5f, burst = 0.045f, begins = 0.4f, lands = 0.1f;
        var share = 1f - Pose.Smooth(0.75f * Impact.Lasts, Impact.Lasts, age);
        if (age < followed)
            hidden.Clear();
        followed = age;
        foreach (var (renderer, it) in standing)
            if (it.ShootsAlong && share > 0f && renderer is FigureRenderer hero)
            {
                var (from, to, matter) = (TipOf(it), FlankOf(struck, it), Throws.LookOf(hero.Element).Matter);
                // Nothing leaves a weapon before it is swung. Who is so near that it is past his aim then would shoot back at himself.
                if (it.Pose.Phase < it.Pose.Clip.Strike() || hidden.Contains(hero) || (Vector2.Dot(to - from, from - it.Middle) < 0f || IsCrossed(standing[by], from, to)) && hidden.Add(hero))
                    continue;
                var tip = Vector2.Lerp(from, to, Space.Lerp(begins, 1f, Pose.Smooth(0f, lands, age)));
                if (it.Figure.Text.HasBow)
                    blows.DrawArrow(from, tip, arrow * it.Height * share, matter);
                else
                    blows.DrawShot(from, tip, trail * Screen.Height * share, matter, age);
                if (age > lands / 2f)
                    blows.DrawHit(to, burst * Screen.Height * share, matter, age);
            }
    }

    /// <summary>He would strike at the air.</summary>
    public bool HoldsBack(FigureRenderer hero) => hidden.Contains(hero);

    /// <summary>Whether a shot would vanish behind him, or behind the feather on his hat.</summary>
    static bool IsCrossed(in StagePainter.Standing it, Vector2 from, Vector2 to)
    {
        const int steps = 40;
        if (it.Cache?.ShapeOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) is not { } shape)
            return false;
        var half = new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f;
        var upright = Matrix3x2.CreateRotation(-it.Lean * Space.DegToRad);
        for (var i = 0; i <= steps; i++)
            if (Vector2.Transform(Vector2.Lerp(from, to, i / (float)steps) - it.Middle, upright) / half is { X: > -0.99f and < 0.99f, Y: > -0.99f and < 0.99f } place
                && (shape[(int)((place.Y + 1f) / 2f * FigureCache.Parts)] >> (int)((place.X + 1f) / 2f * FigureCache.Parts) & 1) != 0)
                return true;
        return false;
    }

    /// <summary>Who leads, before all others.</summary>
    static FigureRenderer? StruckOne(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        FigureRenderer? best = null;
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer { Blow: { IsShot: true, IsHostile: false, Age: < Flash } blow, Clip: not Clip.Death, IsBroken: false } one
                && standing.TryGetValue(blow.By, out var by) && by.Figure.Text.Attack == "gun" && IsBefore(by, one, standing)
                && (best == null || one.Leads && !best.Leads || one.Leads == best.Leads && blow.Age < best.Blow!.Value.Age))
                best = one;
        return best;
    }

    /// <summary>In the sky whoever has passed the gunner is gone.</summary>
    static bool IsBefore(in StagePainter.Standing gunner, FigureRenderer one, Dictionary<Renderer, StagePainter.Standing> standing) =>
        standing.TryGetValue(one, out var it) && it.Place.Y < gunner.Place.Y;

    /// <summary>No line runs across who leads to somebody behind him: there it ends, on his body.</summary>
    static FigureRenderer? LeaderInWay(Vector2 from, Vector2 to, FigureRenderer gunner, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Leads: true, Clip: not Clip.Death, IsBroken: false } leader && leader.Rim != gunner.Rim
                && (Front(it).Y - from.Y) / (to.Y - from.Y) is > 0f and < 1f and var way
                && (from.X + (to.X - from.X) * way - it.Place.X) / it.Scale + it.Sprite.Anchor.X is var across && across > 0f && across < it.Sprite.Width)
                return leader;
        return null;
    }

    /// <summary>In the midst of what one sees of him, below his face, however he leans.</summary>
    public static Vector2 Front(in StagePainter.Standing it)
    {
        if (it.Belly != default)
            return it.Place + Vector2.Transform(it.Belly, Matrix3x2.CreateRotation(it.Lean * Space.DegToRad));
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        var (x, y) = ((it.Sprite.Width * 0.5f - it.Sprite.Anchor.X) * it.Scale, (it.Sprite.Height * 0.76f - it.Sprite.Anchor.Y) * it.Scale);
        return it.Place + new Vector2(x * cos - y * sin, x * sin + y * cos);
    }

    /// <summary>Where a great shot ends: so far before the midst of him that its burst hides neither his face nor most of his body.</summary>
    static Vector2 Contact(in StagePainter.Standing it, Vector2 gun)
    {
        const float near = 0.1f, ofRest = 0.4f;
        // Beasts are nearly all face; of everybody else there is a chest below it.
        var before = it.Figure.Text.Rig == Rig.Human ? 0.01f : 0.035f;
        var (front, way) = (Front(it), gun - Front(it));
        // Over a short way it is small, and he is large.
        return front + way * (Math.Clamp(ofRest * (way.Length() / Screen.Height - near), 0f, before) * Screen.Height / MathF.Max(1f, way.Length()));
    }

    /// <summary>At the edge of what one sees of him, on the side from which it comes: his face stays free.</summary>
    public static Vector2 EdgeTo(Vector2 from, in StagePainter.Standing it)
    {
        const float inside = 0.74f;
        var way = from - it.Middle;
        return way.LengthSquared() < 1f ? it.Middle
            : it.Middle + Vector2.Normalize(way) * new Vector2(it.Sprite.Width, it.Sprite.Height) * (it.Scale * inside / 2f);
    }

    /// <summary>How far whoever is in his burst has last been seen to shoot, and when.</summary>
    readonly Dictionary<FigureRenderer, (float Far, float At)> lines = [];

    /// <summary>In a burst there is no pause between two shots. A great blow has its own.</summary>
    void DrawVolleys(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float pause = 0.9f;
        foreach (var (gunner, (far, at)) in lines)
            if (!gunner.Rages || !standing.TryGetValue(gunner, out var it) || now < at || now > at + pause)
                lines.Remove(gunner);
            else if (blow?.By != gunner)
            {
                // Whoever leads has moved meanwhile: none of them flies into his face.
                var to = it.Muzzle + it.Barrel.Ahead * far;
                fury.DrawVolley(it.Muzzle, LeaderInWay(it.Muzzle, to + it.Barrel.Ahead * far, gunner, standing) is { } leader ? Contact(standing[leader], it.Muzzle) : to, now);
            }
    }

    /// <summary>In the sky one looks at the two of them: there it is smaller.</summary>
    void DrawMissile(FigureRenderer gunner, Vector2 from, Vector2 to, float share, float? age = null, bool isInTheSky = false, bool forks = true)
    {
        const float longest = 0.17f, aloft = 0.8f;
        var length = longest * Screen.Height * share * (isInTheSky ? aloft : 1f);
        if (gunner.Rages)
        {
            // As far as to whom he shoots at, however far this one has come.
            lines[gunner] = (Vector2.Distance(from, age == null && TargetOf(gunner) is { } target ? target : to), now);
            if (age == null)
                return;
        }
        blows.DrawMissile(from, to, length, PowderOf(gunner.Element, gunner), now, age, forks);
    }

    /// <summary>What flies on to nowhere would lead the eye there.</summary>
    public static bool LeadsToFoe(Vector2 place, Vector2 muzzle, FigureRenderer gunner, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        var ahead = Vector2.Normalize(place - muzzle);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, IsBroken: false } foe && foe.Rim != gunner.Rim
                && Front(it) - place is var way && Vector2.Dot(way, ahead) > 0f
                && MathF.Abs(way.X * ahead.Y - way.Y * ahead.X) < 0.6f * it.Height)
                return true;
        return false;
    }
}
