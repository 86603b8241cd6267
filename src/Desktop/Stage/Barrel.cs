namespace Quillmark.Desktop;

/// <summary>Where a gun's breech and muzzle are seen, to the right of the feet of the figure that holds it, and below them.</summary>
readonly record struct Barrel(Vector2 Breech, Vector2 Muzzle)
{
    /// <summary>Degrees by which a figure is turned while it aims: towards the viewer, or to show a flying machine's side.</summary>
    public const float FromFront = 22.5f, FromAside = 67.5f;

    /// <summary>Number of poses in which a gun is raised, from straight up to level. Leaning the whole figure does the rest.</summary>
    const int Raised = 7;

    public Vector2 Ahead => Vector2.Normalize(Muzzle - Breech);

    public static Barrel operator *(in Barrel barrel, float size) => new(barrel.Breech * size, barrel.Muzzle * size);

    public Barrel Leaning(float degrees)
    {
        var turn = Matrix3x2.CreateRotation(degrees * Space.DegToRad);
        return new Barrel(Vector2.Transform(Breech, turn), Vector2.Transform(Muzzle, turn));
    }

    /// <summary>Returns the degrees to the right by which the figure has to lean until the barrel points at a target.</summary>
    public float LeanTo(Vector2 target)
    {
        // The barrel's line passes the feet at the same distance, however the figure leans.
        var (ahead, far) = (Ahead, target.Length());
        var beside = Breech.X * ahead.Y - Breech.Y * ahead.X;
        var turn = MathF.Atan2(target.Y, target.X) - MathF.Atan2(ahead.Y, ahead.X);
        return MathF.IEEERemainder((turn + MathF.Asin(Math.Clamp(beside / MathF.Max(1e-3f, far), -1f, 1f))) * Space.RadToDeg, 360f);
    }

    /// <summary>
    /// Returns the stance in which a figure's gun points at a target, which is given in heights from its feet. The figure uses the hand for
    /// which it leans least, so that no shot crosses its own hat.
    /// </summary>
    public static Stance Aim(Vector2 target, FigureCache cache, Figure figure, Clip clip, float seen, float facing)
    {
        // Changing hands counts as extra degrees: for targets straight ahead, the gun stays in its hand.
        const float changing = 14f;
        var (least, best) = (float.MaxValue, default(Stance));
        for (var hand = -1; hand <= 1; hand += 2)
            for (var way = 0; way < Raised; way++)
            {
                var (phase, yaw) = ((way + 0.5f) / Raised, hand * seen);
                var lean = cache.BarrelOf(figure, clip, phase, yaw).LeanTo(target);
                var effort = MathF.Abs(lean) + (hand == facing ? 0f : changing);
                if (effort < least)
                    (least, best) = (effort, new Stance(clip, phase, yaw, lean));
            }
        return best;
    }
}
