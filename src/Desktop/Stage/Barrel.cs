namespace Quillmark.Desktop;

/// <summary>A gun as one sees it, from its breech to its muzzle; both from the feet of who holds it, to the right and down.</summary>
readonly record struct Barrel(Vector2 Breech, Vector2 Muzzle)
{
    public Vector2 Ahead => Vector2.Normalize(Muzzle - Breech);

    public static Barrel operator *(in Barrel barrel, float size) => new(barrel.Breech * size, barrel.Muzzle * size);

    public Barrel Moved(Vector2 way) => new(Breech + way, Muzzle + way);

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
        var turn = MathF.Atan2(target.Y, target.X) - MathF.Atan2(ahead.Y, ahead.X) + MathF.Asin(Math.Clamp(beside / MathF.Max(1e-3f, far), -1f, 1f));
        return MathF.IEEERemainder(turn * Space.RadToDeg, 360f);
    }
}

/// <summary>How somebody holds his gun so that its line leads to whom he strikes.</summary>
readonly record struct Aim(Clip Clip, float Phase, float Yaw, float Lean)
{
    /// <summary>Degrees at which one sees him: in the face, and of a flying machine wings and tail.</summary>
    public const float FromFront = 22.5f, FromAside = 67.5f;

    /// <summary>So many ways he has to raise the barrel, from straight up to level; his whole body does the rest.</summary>
    const int Raised = 7;

    /// <summary>Straight ahead of him he doesn't pass the gun from hand to hand.</summary>
    const float Changing = 14f;

    /// <summary>At a target so many heights from his feet, in the hand on its side: no shot crosses his own hat.</summary>
    public static Aim At(Vector2 target, FigureCache cache, Figure figure, Clip stance, float seen, float side, bool isOverFeet = false)
    {
        var (least, best) = (float.MaxValue, default(Aim));
        for (var hand = -1; hand <= 1; hand += 2)
            for (var way = 0; way < Raised; way++)
            {
                var (phase, yaw) = ((way + 0.5f) / Raised, hand * seen);
                var lean = BarrelOf(cache, figure, stance, phase, yaw, isOverFeet).LeanTo(target);
                var effort = MathF.Abs(lean) + (hand == side ? 0f : Changing);
                if (effort < least)
                    (least, best) = (effort, new Aim(stance, phase, yaw, lean));
            }
        return best;
    }

    /// <summary>As he holds it before he leans. Some keep their heads over their feet.</summary>
    public static Barrel BarrelOf(FigureCache cache, Figure figure, Clip clip, float phase, float yaw, bool isOverFeet) =>
        cache.BarrelOf(figure, clip, phase, yaw).Moved(isOverFeet ? new Vector2(-cache.SwayOf(figure, clip, phase, yaw), 0f) : default);
}
