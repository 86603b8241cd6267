namespace Quillmark.Desktop;

// Which way whoever holds a gun points it, and how far one leans whom a blow throws back.

sealed partial class StagePainter
{
    /// <summary>Degrees at which one sees the player's commander fire.</summary>
    float SeenAt => isSky ? Aim.FromAside : Aim.FromFront;

    /// <summary>
    /// As soon as everybody has his place, whoever fires points his gun at whom he strikes. Each shot pushes him back along its line.
    /// </summary>
    void TakeAim()
    {
        const float pushed = 0.07f, farthest = 0.13f, shortest = 0.16f, past = 0.2f, steepest = 24f;
        gunfire.Follow(standing, impact);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer gunner && HasStance(gunner, it.Figure) && reactions.Of(gunner) == null && gunfire.TargetOf(gunner) is { } target)
            {
                var (cache, isOverFeet) = (it.Cache!, IsOverFeet(gunner, it.Figure));
                var (isOnWall, foot) = (it.Place.Y >= wallTop, it.Place);
                var aim = Aim.At((target - foot) / it.Height, cache, it.Figure, gunfire.StanceOf(gunner), SeenAt, gunner.Side, isOverFeet);
                if (isOnWall)
                {
                    foot = OnStones(it with { Lean = aim.Lean, Pose = (aim.Clip, aim.Phase, aim.Yaw) }, it.Place.Y, isOverFeet).Place;
                    aim = Aim.At((target - foot) / it.Height, cache, it.Figure, gunfire.StanceOf(gunner), SeenAt, MathF.Sign(aim.Yaw), isOverFeet);
                }
                gunner.Side = MathF.Sign(aim.Yaw);
                gunfire.Hold(gunner, aim);
                var barrel = (Aim.BarrelOf(cache, it.Figure, aim.Clip, aim.Phase, aim.Yaw, isOverFeet) * it.Height).Leaning(aim.Lean);
                var sprite = cache.Get(it.Figure, aim.Clip, aim.Phase, aim.Yaw, LinesOf(gunner));
                if (isOverFeet)
                    sprite = sprite with { Anchor = sprite.Anchor + new Vector2(cache.SwayOf(it.Figure, aim.Clip, aim.Phase, aim.Yaw) * cache.SizeOf(it.Figure), 0f) };
                var back = gunner.Rages ? pushed * it.Height * Fury.Kick(seconds) : gunner.Clip == Clip.Shoot ? pushed * it.Height * Pose.Keys(gunner.Phase, 0f, 0f, 0.45f, 0f, 0.52f, 1f, 1f, 0f) : 0f;
                // A great one throws him back as far as one needs to see it fly.
                if (impact.Shown is { Age: var age } great && great.By == gunner)
                    back = Math.Clamp(shortest * Screen.Height - Vector2.Distance(foot + barrel.Muzzle, target), pushed * it.Height, farthest * it.Height) * Pose.Thrown(age / Impact.Lasts);
                var thrown = it with { Sprite = sprite, Lean = aim.Lean, Barrel = barrel, Place = it.Place - barrel.Ahead * back, Pose = (aim.Clip, aim.Phase, aim.Yaw) };
                standing[gunner] = isOnWall ? OnStones(thrown, it.Place.Y, isOverFeet) : thrown;
            }
        foreach (var (renderer, it) in standing)
            if (it.ShootsAlong && impact.Shown is { On: var struck } && standing.TryGetValue(struck, out var foe))
                standing[renderer] = Gunfire.Aiming(it, foe);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not (Clip.Death or Clip.Win) } rival && PreyOf(rival, it.Figure) is { } prey && standing.TryGetValue(prey, out var player))
            {
                // Past the player's own gun, so that one sees both shots.
                var barrel = it.Barrel.Leaning(-it.Lean);
                var lean = Math.Clamp(barrel.LeanTo(player.Place - new Vector2(past * prey.Side * player.Height, 0f) - it.Place), -steepest, steepest);
                standing[rival] = it with { Lean = lean, Barrel = barrel.Leaning(lean) };
            }
    }

    /// <summary>Whoever holds a wall stands on it, however he leans and whatever throws him back: lower down he would be behind the interface.</summary>
    static Standing OnStones(in Standing it, float row, bool isOverFeet)
    {
        const float line = 0.05f;
        var (right, left) = it.Cache!.SolesOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw);
        var turn = Matrix3x2.CreateRotation(it.Lean * Space.DegToRad);
        if (isOverFeet && it.Cache.SwayOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) is var sway)
            (right.X, left.X) = (right.X - sway, left.X - sway);
        (right, left) = (Vector2.Transform(right * it.Height, turn), Vector2.Transform(left * it.Height, turn));
        var low = MathF.Max(right.Y, left.Y) + line * it.Height;
        return it with { Place = it.Place with { Y = row - low }, Tread = new Vector2((right.X + left.X) / 2f, low) };
    }

    /// <summary>
    /// Degrees by which he has turned over, and with what a blow adds to them. Whoever leads never lies on his side: one always reads his face.
    /// </summary>
    static (float Spin, float Lean) TiltOf(FigureRenderer one, Vector2 place, float? suffered)
    {
        // A blow also bends his body.
        const float most = 25f, bent = 15f;
        var thrown = suffered is { } phase ? Pose.Thrown(phase) : 0f;
        var recoil = thrown * RecoilOf(one, place);
        if (one is not { Leads: true, Clip: not Clip.Death })
            return (one.Spin, one.Spin + recoil);
        var (spin, room) = (most * MathF.Sin(one.Spin * Space.DegToRad), most - bent * thrown);
        return (spin, Math.Clamp(spin + recoil, -room, room));
    }

    /// <summary>Degrees by which he leans when he is struck: away from whom he looks at, but never out of the picture.</summary>
    static float RecoilOf(FigureRenderer struck, Vector2 place)
    {
        const float most = 13f, edge = 0.15f;
        // Whoever comes at a gun leans into his leap, but not a whole machine.
        if (struck.IsRival)
            return (struck.Base == "" ? -0.4f : -1f) * most * struck.Side;
        return most * Math.Clamp((0.5f * Screen.Width - place.X) / (edge * Screen.Width) - 0.5f * struck.Side, -1f, 1f);
    }
}
