namespace Quillmark;

/// <summary>
/// Films the battle: chooses what of the camera's view fills the screen. At a wall that is all of it. Two teams are seen as near as they fit.
/// When something great happens, the camera comes closer to it for a moment. The battle itself never notices.
/// </summary>
sealed class Director(Camera camera)
{
    /// <summary>How far the painted ground reaches from the middle, in units of a view whose height is 50.</summary>
    static readonly Vector2 ground = new(20f, 32f);

    /// <summary>How fast it follows those who fight, and how fast it comes to a great moment and leaves it.</summary>
    const float Calm = 3f, Hasty = 7f;

    /// <summary>Of middle and nearness, in a second of the player's.</summary>
    Vector3 speed;

    /// <summary>Once a frame: what one sees when nothing great happens.</summary>
    public void Film(Shot usual)
    {
        var wanted = Moment.IsClose ? new Shot(MiddleOf(Moment.ClosePlace), usual.Zoom * Moment.Closeness) : usual;
        Follow(Limit(wanted), Moment.IsClose ? Hasty : Calm);
    }

    Vector2 MiddleOf(Vector3 world) => camera.InView(world) is var place ? new Vector2(place.X, place.Y) : default;

    /// <summary>Nobody sees where the ground ends.</summary>
    Shot Limit(Shot shot)
    {
        var half = new Vector2(MathF.Min(camera.LeastWidth, camera.HeightInSight * camera.Aspect), camera.HeightInSight) / (2f * shot.Zoom);
        var furthest = Vector2.Max(Vector2.Zero, ground - half);
        return shot with { Middle = Vector2.Clamp(shot.Middle, -furthest, furthest) };
    }

    /// <summary>It starts and halts softly, however often somebody changes his mind. It comes to rest: a view that moves costs more than one that stands.</summary>
    void Follow(Shot wanted, float haste)
    {
        const float still = 0.002f;
        var (from, to) = (AsVector(camera.Shot), AsVector(wanted));
        var seconds = Clock.Step / Moment.Pace;
        var (away, slowing) = (from - to, MathF.Exp(-haste * seconds));
        var pull = (speed + away * haste) * seconds;
        speed = (speed - pull * haste) * slowing;
        away = (away + pull) * slowing;
        if (away.Length() < still && speed.Length() < still)
            (away, speed) = (Vector3.Zero, Vector3.Zero);
        camera.Shot = away == Vector3.Zero ? wanted : new Shot(new Vector2(to.X + away.X, to.Y + away.Y), MathF.Exp((to.Z + away.Z) / Depth));
    }

    /// <summary>So many units aside are as much as coming e times closer.</summary>
    const float Depth = 20f;

    static Vector3 AsVector(Shot shot) => new(shot.Middle, Depth * MathF.Log(shot.Zoom));
}
