namespace Quillmark.Desktop;

// Where those who fight are seen: how far from their true places, and where they look.

sealed partial class StagePainter
{
    /// <summary>What lies below those who fight, the pixel of its view's corner, and pixels for each of its own.</summary>
    (MapText Map, Vector2 View, float Zoom)? GroundOf(Camera camera)
    {
        if (wanted.Find(static renderer => renderer is PictureRenderer { LiesOnGround: true, Painting: not "" }) is not PictureRenderer ground
            || paintings.MapOf(PaintingOf(ground)) is not { } map)
            return null;
        var zoom = camera.PixelsPerUnit / 25.6f;
        return (map, ToPixels(camera, ground.PositionAt(blend)) + (Paintings.Origin - new Vector2(Paintings.Width, Paintings.Height) / 2f) * zoom, zoom);
    }

    /// <summary>One sees more than the field: what covers it from side to side has its sides in sight, so it stays in the middle and fades out there.</summary>
    bool IsWide => Screen.Width / unit > 30f;

    /// <summary>Whatever belongs to somebody goes along with him.</summary>
    void SpreadCrowd(Camera camera)
    {
        // Nobody hides the wall.
        const float belowItsMiddle = 236f;
        wallTop = wanted.Find(IsWall) is { } wall ? ToPixels(camera, wall.PositionAt(blend)).Y + belowItsMiddle * camera.PixelsPerUnit / 25.6f : null;
        crowds.Spread(standing, seconds, unit, camera.WholeOnScreen);
        (carried, carriedBefore) = (carriedBefore, carried);
        carried.Clear();
        gunfire.LookAgain();
        // A shot flies straight from the gun that one sees to whom it will strike, and bends when that is somebody else now.
        var bending = 1f - MathF.Exp(-14f * Math.Clamp(seconds - carriedAt, 0f, 0.25f));
        carriedAt = seconds;
        foreach (var renderer in wanted)
            if (renderer is ParticleSystem { LayerCount: > 0, IsCarried: true } system && !(IsWide && system.GroundArea.IsField))
                carried[system] = OwnerOf(system) is { } owner ? ToPixels(owner.Aside) / unit
                    : !carriedBefore.TryGetValue(system, out var known) ? MuzzleOf(system) ?? default
                    : system.PreviousPosition == system.Transform.Position ? known
                    : Vector2.Lerp(known, WayOf(system) ?? default, system.Gunner != null ? bending : 0.3f);

        // Between the gun that one sees and the body that one sees it is as far as it has truly come.
        Vector2? WayOf(ParticleSystem shot)
        {
            const float broad = 0.45f;
            if (shot.Gunner is not { } gunner || !standing.TryGetValue(gunner, out var from) || from.Figure.Text.Attack != "gun")
                return null;
            Vector2 foot = FootOf(shot), ahead = ToPixels(shot.Transform.Forward);
            if (ahead == Vector2.Zero)
                return null;
            ahead = Vector2.Normalize(ahead);
            var (nearest, goal) = (float.MaxValue, default(Vector2));
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, IsBroken: false } foe && foe.Rim != gunner.Rim)
                {
                    var way = it.Place - crowds.AsideOf(foe) - foot;
                    var (far, beside) = (Vector2.Dot(way, ahead), way.X * ahead.Y - way.Y * ahead.X);
                    if (far > 0f && far < nearest && MathF.Abs(beside) < broad * it.Height)
                        (nearest, goal) = (far, Gunfire.Front(it) - new Vector2(ahead.Y, -ahead.X) * (beside * 0.6f));
                }
            if (nearest == float.MaxValue)
                return null;
            gunfire.Lead(shot, goal);
            var flown = Vector2.Distance(foot, ToPixels(camera, gunner.Transform.Position));
            return (Vector2.Lerp(from.Muzzle, goal, flown / (flown + nearest)) - ToPixels(camera, shot.Transform.Position)) / unit;
        }

        // Shots leave the gun that one sees.
        Vector2? MuzzleOf(ParticleSystem shot) =>
            shot.Gunner is { } gunner && standing.TryGetValue(gunner, out var it) && it.Figure.Text.Attack == "gun"
                ? (it.Muzzle - ToPixels(camera, shot.Transform.Position)) / unit : null;

        Vector2 FootOf(ParticleSystem system) => ToPixels(camera, system.Transform.Position with { Y = 0f });
    }

    /// <summary>What belongs to fairies goes along with them.</summary>
    void FlyBesideLeaders(Camera camera)
    {
        escorts.Follow(standing, seconds, hasWall && GroundOf(camera) is var (_, view, zoom) ? (view, zoom * Paintings.ViewHeight) : null);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Escorts: not null } fairy && ToPixels(camera, fairy.PositionAt(blend)) is var place)
                fairy.Aside = ToWorld(camera, place, it.Place - place);
    }

    /// <summary>Fairies choose their places when all others have theirs, but not while the camera is near to somebody.</summary>
    void LookForFairies(Camera camera)
    {
        // Lower down, the interface has its signs, and heroes on a wall have their feet.
        const float lowest = 0.86f, onWall = 0.775f;
        if (nearness == 0f && escorts.IsTimeToLook(seconds))
            escorts.Look(standing, seconds, (hasWall ? onWall : lowest) * Screen.Height, OnlookersOf(camera));
    }

    /// <summary>Whoever watches the fight, and what stands on the wall: their middles, and half of their breadth and height.</summary>
    IEnumerable<(Vector2 Middle, Vector2 Half)> OnlookersOf(Camera camera)
    {
        if (GroundOf(camera) is not var (map, view, zoom))
            yield break;
        foreach (var (name, place, size, _) in map.Onlookers)
            if (figures.Find(name) is { } figure)
                yield return BodyOf(figure, place, size);
        if (map.Prize is { } prize && figures.Find(prize.Figure) is { } kept)
            yield return BodyOf(kept, prize.Place, prize.Size);
        if (hasWall)
            foreach (var foot in Paintings.Turrets)
                yield return (view + (foot + MotionPainter.Flag + MotionPainter.Cloth / 2f) * zoom, MotionPainter.Cloth * (0.6f * zoom));

        (Vector2, Vector2) BodyOf(Figure figure, Vector2 place, float size)
        {
            var sprite = figures.Get(figure, Clip.Idle, 0f, figure.Text.Rig == Rig.Static ? 0f : place.X < 360f ? 50f : -50f);
            var (half, scale) = (new Vector2(sprite.Width, sprite.Height) / 2f, size * zoom * Paintings.PixelsPerHeight / figures.PixelsPerHeight);
            return (view + place * zoom + (half - sprite.Anchor) * scale, half * scale);
        }
    }

    /// <summary>The way from one place of the picture, in the field's units.</summary>
    static Vector3 ToWorld(Camera camera, Vector2 from, Vector2 way) => way == Vector2.Zero ? Vector3.Zero
        : ToWorld(camera, from + way) - ToWorld(camera, from);

    /// <summary>Some place that is seen at this pixel.</summary>
    static Vector3 ToWorld(Camera camera, Vector2 pixel) => camera.ScreenToWorld(new Vector3(pixel.X, Screen.Height - pixel.Y, 0f));

    /// <summary>The ground that it covers, moved with whom it belongs to.</summary>
    Area AreaOf(Camera camera, ParticleSystem system) => system.GroundArea.Moved(ToWorld(camera, ToPixels(camera, system.GroundArea.Place), AsideOf(system)));

    /// <summary>How far something is drawn from its true place.</summary>
    Vector2 AsideOf(Renderer renderer) => renderer is ParticleSystem system ? carried.GetValueOrDefault(system) * unit : crowds.AsideOf(renderer);

    /// <summary>The figure that an effect hangs on.</summary>
    static FigureRenderer? OwnerOf(ParticleSystem system)
    {
        for (var place = system.Transform.Parent; place != null; place = place.Parent)
            if (place.Get<FigureRenderer>() is { } figure)
                return figure;
        return null;
    }

    /// <summary>0 faces the viewer, 90 to the right.</summary>
    static float YawOf(Camera camera, Transform transform, Figure figure)
    {
        var forward = transform.Forward;
        var right = camera.Transform.Right;
        var away = Space.Normalize(camera.Transform.Up + camera.Transform.Forward
            - Vector3.UnitY * Space.Dot(camera.Transform.Up + camera.Transform.Forward, Vector3.UnitY));
        var yaw = MathF.Atan2(Space.Dot(forward, right), -Space.Dot(forward, away)) * Space.RadToDeg;
        var most = figure.Text.Turn;
        return MathF.Abs(yaw) > most ? most * (MathF.Abs(yaw) > 179f ? 1f : MathF.Sign(yaw)) : yaw;
    }

    /// <summary>
    /// Whoever fights looks at the one he fights, as the picture shows them: up the field half from behind, and over the shoulder of who aims
    /// a gun. Enemies never turn their backs to the viewer, and a leader shows most of his face. One keeps to one side while the other is
    /// straight ahead. Of two teams one sees all faces.
    /// </summary>
    float Face(Camera camera, FigureRenderer fighter, Figure figure, float yaw, Vector2 place)
    {
        const float foreshortened = 0.77f, straight = 20f, threatening = 27f, down = 45f, beyond = 0.12f, inside = 0.2f, aside = Aim.FromAside, up = 112.5f;
        // A rival in the sky points his machine and his gun at the player. He turns round only when the player has clearly passed below him.
        if (PreyOf(fighter, figure) is { } prey)
        {
            var way = ToPixels(camera, prey.PositionAt(blend)) + crowds.AsideOf(prey) - place - crowds.AsideOf(fighter);
            if (fighter.Side == 0f || MathF.Abs(way.X) > beyond * Screen.Width)
                fighter.Side = way.X < 0f ? -1f : 1f;
            // Nor does his gun stick out of the picture.
            else if (MathF.Abs(place.X - Screen.Width / 2f) > inside * Screen.Width)
                fighter.Side = place.X > Screen.Width / 2f ? -1f : 1f;
            return fighter.Side * Aim.FromFront;
        }
        var aim = gunfire.TargetOf(fighter) ?? impact.StrikerOf(fighter)
            ?? (fighter.Foe is { Base: not "" } foe ? ToPixels(camera, foe.PositionAt(blend)) + crowds.AsideOf(foe) : null);
        if (aim is { } there)
        {
            var way = there - place - crowds.AsideOf(fighter);
            yaw = MathF.Atan2(way.X, way.Y / foreshortened) * Space.RadToDeg;
        }
        var turned = MathF.Abs(yaw);
        // A gun is held on one side: it would point past who stands a little to the other.
        var ahead = figure.Text.Attack == "gun" ? straight / 5f : straight;
        if (turned > ahead && turned < 180f - ahead)
            fighter.Side = MathF.Sign(yaw);
        else if (fighter.Side == 0f)
            fighter.Side = place.X < Screen.Width / 2f ? 1f : -1f;
        // What is flat has no side to show.
        if (figure.Text.Turn < down)
            return fighter.Side * MathF.Min(turned, figure.Text.Turn);
        // However far up the field his foe is, one sees his face.
        const float striking = 62f;
        if (isField)
            return fighter.Side * MathF.Min(turned, fighter.Clip is Clip.Attack or Clip.Shoot or Clip.Cast ? striking : down);
        if (figure.Text.Attack == "gun")
            turned = MathF.Max(turned, down);
        // Of those beside the gunner one sees the faces, too.
        if (HoldsWall(fighter, figure))
            return (fighter.Side = place.X < Screen.Width / 2f ? 1f : -1f) * threatening;
        turned = MathF.Min(turned, fighter.Base is "" or "base.friend" ? up : fighter.Leads ? threatening : aside);
        return fighter.Side * turned;
    }

    Vector2 ToPixels(Camera camera, Vector3 world)
    {
        var p = camera.WorldToScreen(world);
        return new Vector2(p.X, Screen.Height - p.Y) + shaken;
    }

    /// <summary>A way from some place, in pixels.</summary>
    Vector2 ToPixels(Vector3 way) => new Vector2(Space.Dot(way, right), -Space.Dot(way, up)) * unit;

    /// <summary>On the ground, not in some picture of the interface.</summary>
    internal static bool Stands(Renderer renderer) => renderer.CastsShadow || renderer is FigureRenderer { Base: not "" };
}
