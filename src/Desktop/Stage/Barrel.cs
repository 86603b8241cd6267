namespace Quillmark.Desktop;

/// <summary>A gun as one sees it, from its breech to its muzzle; both from the feet of who holds it, to the right and down.</summary>
readonly record struct Barrel(Vector2 Breech, Vector2 Muzzle)
{
    /// <summary>Degrees at which one sees who aims it: in the face, and of a flying machine wings and tail.</summary>
    public const float FromFront = 22.5f, FromAside = 67.5f;

    /// <summary>So many ways he has to raise it, from straight up to level; his whole body does the rest.</summary>
    const int Raised = 7;

    public Vector2 Ahead => Vector2.Normalize(Muzzle - Breech);

    public static Barrel operator *(in Barrel barrel, float size) => new(barrel.Breech * size, barrel.Muzzle * size);

    public Barrel Leaning(float degrees)
    {
        var turn = Matrix3x2.CreateRotation(degrees * Space.DegToRad);
        return new Barrel(Vector2.Transform(Breech, turn), Vector2.Transform(Muzzle, turn));
    }

    /// <summary>Degrees, to the right, that he has to lean on his feet until the barrel's line leads to a target.</summary>
    public float LeanTo(Vector2 target)
    {
        // The line passes his feet at the same distance, however he leans.
        var (ahead, far) = (Ahead, target.Length());
        var beside = Breech.X * ahead.Y - Breech.Y * ahead.X;
        var turn = MathF.Atan2(target.Y, target.X) - MathF.Atan2(ahead.Y, ahead.X);
        return MathF.IEEERemainder((turn + MathF.Asin(Math.Clamp(beside / MathF.Max(1e-3f, far), -1f, 1f))) * Space.RadToDeg, 360f);
    }

    /// <summary>
    /// How somebody holds his gun so that it points at a target, so many heights from his feet: in the hand on its side, for no shot
    /// crosses his own hat.
    /// </summary>
    public static Stance Aim(Vector2 target, FigureCache cache, Figure figure, Clip clip, float seen, float facing)
    {
        // Straight ahead of him he doesn't pass it from hand to hand.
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
