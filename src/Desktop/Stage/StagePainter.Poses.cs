namespace Quillmark.Desktop;

// How one sees somebody before the others push him aside: how large, and what he does.

sealed partial class StagePainter
{
    Standing Portray(Camera camera, FigureRenderer shown, Figure plain, Vector2 place)
    {
        var height = HeightOf(shown, plain);
        // When the camera comes near for a moment, only those whom it comes for get larger pictures.
        var usual = nearness == 0f || LightOn(camera, place + crowds.AsideOf(shown)) == 1f ? height : height / enlarged;
        // Two teams are seen from lower down, as on a poster: below each hat there is a face.
        var cache = isLevel || isField && Stands(shown) ? frontFigures : usual > figures.PixelsPerHeight * FigureCache.MostEnlarged ? largeFigures : figures;
        var figure = Dressed(shown, plain);
        if (cache != figures)
            cache.ReachSize(figure, height);
        var turned = TurnOf(camera, shown, figure, place);
        var suffered = reactions.Of(shown);
        var aim = suffered == null && HasStance(shown, figure) ? gunfire.AimOf(shown) ?? new Aim(gunfire.StanceOf(shown), 0.2f, shown.Side * SeenAt, 0f) : default(Aim?);
        var (clip, phase, yaw) = PoseOf(shown, figure, aim?.Yaw ?? turned, aim is { } taken ? (taken.Clip, taken.Phase) : suffered ?? ToldTo(shown, figure), suffered != null);
        // While the camera is near to one, the others keep their places beside the picture.
        Sprite sprite = default;
        if (!IsBeside(place + crowds.AsideOf(shown), default, new Vector2(Screen.Width, Screen.Height)))
        {
            sprite = cache.Get(figure, clip, phase, yaw, LinesOf(shown));
            // What sticks in his mouth and his crown may be seen a moment later, but he himself is always there.
            if (sprite.IsEmpty && figure != plain)
                sprite = cache.Get(figure = plain, clip, phase, yaw, LinesOf(shown));
            // Into the light one steps out of the water.
            sprite = Above(sprite, shown.Depth * (shown.IsRival ? 1f - Moment.Spot : 1f) * figure.Text.Height * cache.SizeOf(figure));
        }
        if (shown.IsRival)
            height *= crowds.FitOf(shown, sprite.Width * height / (cache.SizeOf(figure) * MathF.Max(1f, enlarged)));
        // Where he has to leave the ground that burns, he is seen where that counts: however he fires, his body stays over his feet.
        var (spin, lean) = TiltOf(shown, place, suffered?.Phase);
        lean = aim?.Lean ?? lean;
        if (IsOverFeet(shown, figure))
        {
            var sway = cache.SwayOf(figure, clip, phase, yaw) * height;
            if (!hasWall)
                (spin, lean) = (0f, 0f);
            sprite = sprite with { Anchor = sprite.Anchor + new Vector2(sway * cache.SizeOf(figure) / height, 0f) };
        }
        return new Standing(figure, sprite, Turn(place, height * figure.Text.Height / 2f, spin), height / cache.SizeOf(figure), height)
        {
            Lean = lean, Belly = shown.IsRival && figure.Text.Rig is not (Rig.Static or Rig.Ball)
                ? cache.BellyOf(figure, clip, phase, yaw) * height : default,
            Barrel = figure.Text.Attack == "gun" ? (Aim.BarrelOf(cache, figure, clip, phase, yaw, IsOverFeet(shown, figure)) * height).Leaning(lean) : default,
            Cache = cache, Pose = (clip, phase, yaw), ShootsAlong = impact.Shown is { By.Base: "" } && clip == Clip.Loft,
        };
    }

    /// <summary>Pixels for a figure height of 1.</summary>
    float HeightOf(FigureRenderer shown, Figure figure)
    {
        // Of many alike no two are of one size.
        const float smallest = 0.9f, largest = 1.25f;
        var scale = shown.Transform.Scale.X;
        if (scale > 1f)
            scale = 1f + (scale - 1f) * figure.Text.Swell;
        // Of two teams all are of one height, whatever their kind and however strong: nobody hides his own row.
        const float strongest = 1.15f, ofGiant = 1.8f;
        if (isField && shown.Stature < ofGiant)
            scale = MathF.Min(scale, strongest);
        var build = isField && Stands(shown) ? 1f / figure.Text.Height
            : !isField && shown is { Leads: false, Rim.W: > 0f, Base: not ("" or "base.friend") } ? smallest + (largest - smallest) * crowds.GaitOf(shown) : 1f;
        var height = scale * shown.UnitsPerHeight * shown.Stature * shown.Nearness * unit * build;
        return shown.Room == default ? height : MathF.Min(height, Fitting(figure, shown.Room * scale * unit));
    }

    /// <summary>With his crown, and with what he has in his mouth or in his face.</summary>
    Figure Dressed(FigureRenderer shown, Figure figure)
    {
        if (shown.Base == "base.champion")
            figure = figures.Book.FindCrowned(figure) ?? figure;
        if (shown is { Mouthful.Kit: var kit, Clip: not Clip.Death })
            figure = figures.Book.FindBiting(figure, kit) ?? figure;
        // Ready before it is thrown.
        return (shown == served.Dish?.Guest || smash.IsInFaceOf(shown)) && shown.Clip != Clip.Death && figures.Book.FindBiting(figure, Smash.Cream) is { } creamed
            && smash.IsInFaceOf(shown) ? creamed : figure;
    }

    /// <summary>Degrees by which he is turned from the viewer, whatever he does.</summary>
    float TurnOf(Camera camera, FigureRenderer shown, Figure figure, Vector2 place)
    {
        var yaw = YawOf(camera, shown.Transform, figure);
        if (shown.Rim.W > 0f && figure.Text.Rig is not (Rig.Static or Rig.Ball))
            yaw = Face(camera, shown, figure, yaw, place);
        return shown.Escorts is { Number: var number } ? number % 2 == 0 ? 25f : -25f : yaw;
    }

    /// <summary>What the battle has him do.</summary>
    (Clip Clip, float Phase) ToldTo(FigureRenderer shown, Figure figure) =>
        IsPilot(shown, figure) && shown.IsRival && shown.Clip is not (Clip.Death or Clip.Win) ? (Clip.Defy, Aiming)
            // Arms stay raised as long as the cast lasts.
            : shown is { Casting: > 0, Clip: Clip.Idle } ? (Clip.Cast, 0.42f)
            : (isField && shown is { Clip: Clip.Idle, Foe: not null } ? Clip.Guard : shown.Clip, shown.Phase);

    /// <summary>What one sees him do instead, as nobody ever stands about, and how far he is turned meanwhile.</summary>
    (Clip Clip, float Phase, float Yaw) PoseOf(FigureRenderer shown, Figure figure, float yaw, (Clip Clip, float Phase) told, bool suffers)
    {
        var (clip, phase) = InCrowd(shown, figure, told, suffers);
        (clip, phase) = onslaught.Hold(shown, clip, phase);
        if (isWon && Celebrates(shown, figure))
            (clip, phase) = Cheer(shown);
        // Whoever cheers shows that he does.
        if (clip == Clip.Win && shown is { Leads: false, Rim.W: > 0f })
            yaw = Math.Clamp(MathF.IEEERemainder(yaw, 360f), -Cheering, Cheering);
        // As he comes into the light he rears up and roars, and looks at the player.
        if (Moment.Spot > 0f && shown.IsRival && clip is not (Clip.Death or Clip.Stun))
            (clip, phase) = (Clip.Defy, Roaring * Moment.Spot);
        return (clip, phase, yaw);
    }

    /// <summary>What one of many does, so that no two do the same.</summary>
    (Clip Clip, float Phase) InCrowd(FigureRenderer shown, Figure figure, (Clip Clip, float Phase) told, bool suffers)
    {
        var (clip, phase) = told;
        // A herd doesn't march.
        if (clip is Clip.Walk or Clip.Idle && shown is { Leads: false, Base: not "" })
            phase = (phase + crowds.GaitOf(shown)) % 1f;
        // Nor does it stand about where nothing is between them and the player.
        if (IsInTheOpen && !suffers && clip is (Clip.Idle or Clip.Cast) && shown is { Leads: false, Base: "base.foe" })
            (clip, phase) = Threaten(seconds / Threat + crowds.GaitOf(shown));
        if (HoldsWall(shown, figure) && clip is Clip.Idle or Clip.Guard)
            (clip, phase) = Support(seconds / Threat + crowds.GaitOf(shown));
        if ((smash.IsSeen || impact.Shown is { By.Base: "" }) && HoldsWall(shown, figure) && clip is not (Clip.Death or Clip.Stun))
            (clip, phase) = impact.Shown is { } blow && !gunfire.HoldsBack(shown) ? (Clip.Loft, StrikeAlong(blow.Age)) : Cheer(shown);
        return (clip, phase);
    }

    /// <summary>Where his feet are when he turns over around his middle.</summary>
    static Vector2 Turn(Vector2 foot, float middle, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * Space.DegToRad);
        return foot + new Vector2(-sin, cos - 1f) * middle;
    }

    /// <summary>Pixels for a figure height of 1 with which all that he wears and holds has room.</summary>
    float Fitting(Figure figure, Vector2 room)
    {
        if (!extents.TryGetValue(figure, out var extent))
        {
            if (!figure.Prepare() || figure.Vertices.Length == 0)
                return float.MaxValue;
            var (min, max) = figures.ExtentOf(figure, Clip.Idle, 0.1f, 0f);
            extent = extents[figure] = new Vector2(MathF.Max(max.X, -min.X), max.Y);
        }
        return MathF.Min(room.X / extent.X, room.Y / extent.Y);
    }

    /// <summary>Who walks there has nothing before him, and no heroes.</summary>
    bool IsInTheOpen => !isField && !hasWall && !isSky;

    /// <summary>Each in his own turn swings at the player, hops with his arms up, and thrusts from below: however one looks, somebody is in the air.</summary>
    static (Clip Clip, float Phase) Threaten(float turn) => turn % 1f * 3f is var step && step < 1f ? (Clip.Cleave, step)
        : step < 2f ? (Clip.Win, 0.7f * (step - 1f)) : (Clip.Rise, step - 2f);

    /// <summary>A hero at the commander's side.</summary>
    bool HoldsWall(FigureRenderer one, Figure figure) =>
        hasWall && one is { Base: "", Rim.W: > 0f, IsCopy: false } && figure.Text is { Kind: "hero", Attack: not "gun" };

    /// <summary>Nobody looks on idly: in turn he throws his magic, and strikes at the enemy.</summary>
    static (Clip Clip, float Phase) Support(float turn) => turn % 1f * 2f is var step && step < 1f ? (Clip.Cast, step) : (Clip.Rise, step - 1f);

    /// <summary>The commander, where he has no wall before him.</summary>
    bool WalksAlone(FigureRenderer one, Figure figure) => IsInTheOpen && one is { Base: "", Rim.W: > 0f } && figure.Text.Attack == "gun";

    /// <summary>
    /// The player's commander on the ground and on a wall: to whichever side he turns, his body stays where it was, and before none of his neighbours.
    /// </summary>
    bool IsOverFeet(FigureRenderer one, Figure figure) =>
        WalksAlone(one, figure) || hasWall && one is { Base: "", Rim.W: > 0f, IsRival: false } && figure.Text.Attack == "gun";

    /// <summary>Degrees by which one turns away from the viewer at most who cheers.</summary>
    const float Cheering = 22.5f;

    /// <summary>Whoever led the enemies has fallen, and nobody is left to be fought, or the battle is over.</summary>
    bool IsVictory()
    {
        var isOver = BattleManager.Instance is { ended: true };
        return (Moment.IsWon || isWon && isOver) && !wanted.Exists(one => one is FigureRenderer { Base: not "base.friend", Clip: not Clip.Death, IsBroken: false } foe
            && (foe.IsRival || !isOver && foe.Rim == FigureRenderer.Red));
    }

    /// <summary>One of the player's heroes, on the wall or before it, who is still on his feet. His commander's gun is in the air anyway.</summary>
    static bool Celebrates(FigureRenderer one, Figure figure) =>
        one is { Base: "base.friend" or "", Rim.W: > 0f, IsRival: false, Escorts: null, Clip: not Clip.Death } && figure.Text is { Rig: not Rig.Static, Attack: not "gun" };

    /// <summary>With both arms in the air, and no two at once.</summary>
    (Clip Clip, float Phase) Cheer(FigureRenderer one) => (Clip.Win, (seconds / Threat + crowds.GaitOf(one)) % 1f);

    /// <summary>The commander's great blow is everybody's: his heroes strike with him, and shout.</summary>
    static float StrikeAlong(float age)
    {
        const float swung = 0.5f;
        return Pose.Keys(age, 0f, 0.1f, 0.08f, swung, 0.8f * Impact.Lasts, swung, Impact.Lasts, 0.8f);
    }

    bool IsPilot(FigureRenderer one, Figure figure) => isSky && one.Base == "" && figure.Text.Attack == "gun";

    /// <summary>The player, at whom a rival in the sky flies.</summary>
    FigureRenderer? PreyOf(FigureRenderer one, Figure figure) => !IsPilot(one, figure) || !one.IsRival ? null
        : wanted.Find(static other => other is FigureRenderer { Base: "" } player && player.Rim == FigureRenderer.Blue) as FigureRenderer;

    /// <summary>The player's commander fires in more than one way, and stands still for a great shot.</summary>
    bool HasStance(FigureRenderer one, Figure figure) =>
        one is { Base: "", Rim.W: > 0f, IsRival: false } && figure.Text.Attack == "gun"
            && (one.Clip is Clip.Idle or Clip.Shoot || one.Clip is Clip.Walk or Clip.Attack or Clip.Cast && impact.Shown?.By == one);

    /// <summary>Into which phase of his defiance a boss is at his largest.</summary>
    const float Roaring = 0.3f;

    /// <summary>As he comes into the light one sees who he is, whatever he has dressed up as.</summary>
    static string LookOf(FigureRenderer one) => Moment.Spot > 0f && one.IsRival ? one.Figure : one.Seen;

    /// <summary>So far that not even a giant would be seen.</summary>
    static bool IsBeside(Vector2 place, Vector2 corner, Vector2 size) =>
        place.X < corner.X - 200f || place.X > corner.X + size.X + 200f || place.Y < corner.Y - 100f || place.Y > corner.Y + size.Y + 400f;

    /// <summary>What looks out of the water, which stands so high on the picture: so much of him is below it, however broad he sits there.</summary>
    static Sprite Above(in Sprite sprite, float water) => water <= 0f ? sprite : sprite with
    {
        Height = MathF.Max(1f, MathF.Min(sprite.Height, MathF.Max(sprite.Height, sprite.Anchor.Y) - water)), Anchor = sprite.Anchor with { Y = MathF.Max(1f, sprite.Anchor.Y - water) },
    };
}
