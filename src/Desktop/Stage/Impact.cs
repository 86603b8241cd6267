namespace Quillmark.Desktop;

/// <summary>
/// The great blow that one sees before a wall and in the sky: the enemy who leads is struck, or strikes. It bursts behind whoever suffers it, a little
/// larger than he is, so that one sees it on all sides of him, and his face as well. There is only one at a time.
/// </summary>
sealed class Impact(Blows blows)
{
    /// <summary>Seconds that it is seen, and until the same side has the next one: meanwhile whoever was struck threatens again.</summary>
    public const float Lasts = 0.55f;
    const float Pause = 1.9f;

    /// <summary>Seconds without one after which the light is everybody's again.</summary>
    const float Patience = Lasts + Pause + 0.3f;

    FigureRenderer? sufferer, striker;

    /// <summary>What bursts behind him: it stays what it is, however the light changes meanwhile.</summary>
    string? burst;

    /// <summary>Whom the last one was about.</summary>
    (FigureRenderer? By, FigureRenderer? On) before;
    Vector2 from;
    bool isHostile;
    int element;
    float began, shade, last, age = Patience;

    Vector4 Light => Throws.LookOf(element).Light;

    /// <summary>What was fired.</summary>
    string Matter => Throws.LookOf(element).Matter;

    /// <summary>How far all that is smaller steps back behind it.</summary>
    public float Hush => sufferer == null ? 0f : Pose.Smooth(0f, 0.06f, age) * (1f - Pose.Smooth(0.6f * Lasts, 0.9f * Lasts, age));

    /// <summary>The blow that one sees, and on whom.</summary>
    public (FigureRenderer By, FigureRenderer On, float Age)? Shown => age < Lasts && striker != null && sufferer != null ? (striker, sufferer, age) : null;

    /// <summary>
    /// How much of somebody lies in the shade. Light falls on the two whom the blow is about, and some of it always on the player's heroes and on the
    /// enemies' leader; between two blows there is less to see of it.
    /// </summary>
    public float ShadeOn(FigureRenderer one)
    {
        const float turning = 0.1f, onLeader = 0.35f, onHeroes = 0.2f;
        var lit = one == sufferer || one == striker || sufferer == null && one.Base == "" ? Pose.Smooth(0f, turning, age) : 0f;
        if (one == before.On || one == before.By)
            lit = MathF.Max(lit, 1f - Pose.Smooth(0f, turning, age));
        return shade * (one.Base is "" or "base.friend" ? onHeroes : one.Leads ? onLeader : 1f) * (1f - lit);
    }

    /// <summary>Nothing else strikes the enemies meanwhile.</summary>
    public bool LeavesRoom => age >= Lasts;

    /// <summary>While it is, nothing else strikes the enemies.</summary>
    public bool IsByFoe => isHostile && age < Lasts;

    /// <summary>Seconds since somebody was seen to suffer one.</summary>
    public float AgeOn(FigureRenderer one) => one == sufferer ? age : float.MaxValue;

    /// <summary>Whoever is struck looks there.</summary>
    public Vector2? StrikerOf(FigureRenderer one) => AgeOn(one) < Lasts + Pause ? from : null;

    /// <summary>
    /// Once for each picture, with the one whom a commander's shot strikes: who leads the enemies, or as long as nobody does, whoever is shot. A commander
    /// may be struck by anybody. Among many heroes, it is the player's own blow that one sees.
    /// </summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, FigureRenderer? shot, FigureRenderer? gunner)
    {
        const float moment = 0.15f, between = 0.2f;
        age = seconds < began ? Patience : seconds - began;
        var wanted = age < Lasts ? 1f : age < Patience ? between : 0f;
        shade += (wanted - shade) * (1f - MathF.Exp((wanted > shade ? -25f : -3f) * Math.Clamp(seconds - last, 0f, 0.25f)));
        last = seconds;
        // Only a gun's blow is joined to whoever strikes it: nothing bursts by itself.
        bool HasGun(FigureRenderer by) => standing.TryGetValue(by, out var it) && it.Figure.Text.Attack == "gun";
        var hasLeader = standing.Keys.Any(static renderer => renderer is FigureRenderer { Leads: true, Base: not "base.friend" });
        bool IsAhead(in StagePainter.Standing it) => gunner != null && standing.TryGetValue(gunner, out var by) && it.Place.Y < by.Place.Y - by.Tall;
        // As soon as somebody leads, it is about him.
        if (hasLeader && age < Lasts && sufferer is { Leads: false, Base: not "" })
            (began, age) = (seconds - Patience, Patience);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not Clip.Death, IsBroken: false, Presence: > 0.5f } one && (one == shot || one.Blow is { Age: < moment } blow && (blow.IsHostile && one.Base == "" || HasGun(blow.By)))
                && (one.Leads ? one.Base != "base.friend" : one is { Base: "", Rim.W: > 0f } || one == shot && !hasLeader && IsAhead(it)))
            {
                var (by, isByFoe, ofElement) = one == shot ? (gunner, false, gunner?.Element ?? 0)
                    : (one.Blow?.By, one.Blow is { IsHostile: true }, one.Blow?.Element ?? 0);
                Begin(one, by, by != null && standing.TryGetValue(by, out var from) ? from.Place : it.Place + Vector2.UnitY, isByFoe, ofElement, seconds);
            }
    }

    /// <summary>Whether it is time for it; what is due waits for no pause. A wall suffers without a burst.</summary>
    public bool Begin(FigureRenderer? on, FigureRenderer? striker, Vector2 by, bool isByFoe, int element, float seconds, bool isDue = false)
    {
        if (age < Lasts + (isByFoe == isHostile && !isDue ? Pause : 0f))
            return false;
        before = (this.striker, sufferer);
        (sufferer, this.striker, from, isHostile, this.element, began, age, burst) = (on, striker, by, isByFoe, element, seconds, 0f, null);
        return true;
    }

    /// <summary>How far it throws somebody back, in pixels.</summary>
    public Vector2 PushOn(FigureRenderer one, in StagePainter.Standing it)
    {
        const float back = 0.2f;
        if (one.Base == "" && (!one.IsRival || it.Figure.Text.Rig == Rig.Static) || AgeOn(one) >= Lasts || it.Place == from)
            return default;
        var way = from - it.Place;
        // Straight on: one sees whom he shoots at.
        if (one.IsRival)
            way.X *= 0.2f;
        return Vector2.Normalize(way) * (-back * it.Height * Pose.Thrown(age / Lasts));
    }

    /// <summary>What it does to his body.</summary>
    public Dent? DentOn(FigureRenderer one, in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (age >= Lasts || striker == null || sufferer == null || !standing.TryGetValue(striker, out var by))
            return null;
        if (one != sufferer && one != striker)
            return null;
        // Its flash lights whoever fires, too.
        if (one != sufferer)
            return Dent.On(it, it.Muzzle, it.Muzzle, Light, Pose.Thrown(age / Lasts), age);
        var gun = by.Figure.Text.Attack == "gun" ? by.Muzzle : by.Middle;
        return Dent.On(it, by.Figure.Text.Attack == "gun" ? Gunfire.Front(it) : Gunfire.EdgeTo(gun, it), gun, Light, Pose.Thrown(age / Lasts), age);
    }

    /// <summary>Half of the breadth and height of what bursts behind somebody, where the picture has room for it: so many times as far beyond him as usual.</summary>
    public static Vector2 BurstOf(in StagePainter.Standing it, float room = 1f)
    {
        // How far it reaches beyond him, and how oblong it may be: shares. In heights of the picture, what is added.
        const float beyond = 1.16f, oblong = 1.35f, more = 0.03f;
        var half = new Vector2(it.Sprite.Width, it.Sprite.Height) * (it.Scale / 2f * beyond * room) + new Vector2(more * Screen.Height);
        return Vector2.Max(half, new Vector2(MathF.Max(half.X, half.Y) / oblong));
    }

    /// <summary>Before somebody is drawn himself: it bursts all around him, as far as the picture has room on both sides.</summary>
    public void DrawBehind(in StagePainter.Standing it, in Dent dent, float room, Vector3? ground)
    {
        // How oblong it may be, and how far it gives way before it is smaller: shares. In heights of the picture, what its edges and its bar take.
        const float oblong = 1.35f, aside = 0.13f, edge = 0.008f, bar = 0.07f;
        if (dent.Way == Vector2.Zero)
            return;
        blows.DrawPool(it.Place + new Vector2(0f, it.Air), 1.5f * it.Size, Light, 0.4f * dent.Force);
        var his = new Vector2(it.Sprite.Width, it.Sprite.Height) * (it.Scale / 2f);
        var half = BurstOf(it, room);
        var middle = it.Heart + dent.Way / 2f;
        var (low, high) = (new Vector2(edge, bar) * Screen.Height, new Vector2(Screen.Width - edge * Screen.Height, Screen.Height));
        var lacking = Vector2.Max(low + half - middle, Vector2.Zero) + Vector2.Min(high - half - middle, Vector2.Zero);
        middle += Vector2.Clamp(lacking, -aside * his, aside * his);
        half = Vector2.Min(half, Vector2.Min(middle - low, high - middle));
        half = Vector2.Min(half, new Vector2(MathF.Min(half.X, half.Y) * oblong));
        blows.DrawStruck(middle, half, burst ??= it.Dish != null && !isHostile ? BlowArt.Cream
            : BlowArt.Behind(it.Figure.Text, isHostile ? Matter : Gunfire.PowderOf(element, striker), isHostile, ground), age);
        // Of a machine one sees that it suffers.
        if (it.Figure.Text.Mount != null)
            blows.DrawBits(it, 1f, age, up: 1.25f);
    }
}
