namespace Quillmark.Desktop;

// Clips of figures with two legs and hands: a method for each, which returns how much the body is stretched.

sealed partial class Pose
{
    float Human(Clip clip, float u, float arm, float yaw)
    {
        turn[AR] = new Vector3(-16f, 0f, -arm);
        turn[AL] = new Vector3(-16f, 0f, arm);
        turn[W] = new Vector3(12f, 0f, arm + 13f);
        turn[O] = new Vector3(12f, 0f, -arm - 13f);
        turn[K] = new Vector3(6f, 0f, 0f);
        return clip switch
        {
            Clip.Idle => Rest(u),
            Clip.Walk => Stride(u),
            Clip.Attack => Swing(u, arm),
            Clip.Shoot => DrawBow(u, arm, yaw),
            Clip.Cast => Conjure(u, arm),
            Clip.Guard => Crouch(u, arm, yaw),
            Clip.Brace => Fold(u, arm, yaw),
            Clip.Defy => Challenge(u, arm, yaw),
            Clip.Hit => Reel(u, arm, yaw),
            Clip.Stun => Sway(u, yaw),
            Clip.Death => Fall(u),
            _ => Cheer(u),
        };
    }

    /// <summary>The figure breathes, and looks about.</summary>
    float Rest(float u)
    {
        turn[H] = new Vector3(2f * Sin(u - 0.15f), 4f * Sin(u), 0f);
        turn[AR].Z -= 4f * Sin(u);
        turn[AL].Z += 4f * Sin(u);
        turn[K].X += 4f * Sin(u + 0.3f);
        turn[W].X += 3f * Sin(u);
        turn[P].X = 4f * Sin(u + 0.2f);
        turn[T].Z = 12f * Sin(u);
        return 0.025f * Sin(u);
    }

    float Stride(float u)
    {
        var stride = Sin(u);
        (turn[LR].X, turn[LL].X) = (48f * stride, -48f * stride);
        (turn[AR].X, turn[AL].X) = (-36f * stride - 10f, 36f * stride - 10f);
        move[0].Y = 0.06f * MathF.Abs(Cos(u));
        turn[B] = new Vector3(9f, -9f * stride, 0f);
        turn[0].Z = 5f * stride;
        turn[H] = new Vector3(-5f, 7f * stride, -3f * stride);
        turn[K].X = 22f + 8f * Cos(u * 2f);
        turn[P].X = -10f + 9f * Cos(u * 2f);
        turn[T] = new Vector3(10f, 0f, 14f * stride);
        return 0.05f * Cos(u * 2f + 0.1f);
    }

    /// <summary>Winds up until .30, strikes at .42, settles. The weapon passes in front of the face without covering it.</summary>
    float Swing(float u, float arm)
    {
        turn[AR] = new Vector3(Keys(u, 0, -16, 0.3f, -165, 0.42f, 12, 0.6f, 6, 1, -16), Keys(u, 0, 0, 0.3f, 0, 0.37f, 60, 0.45f, 0),
            Keys(u, 0, -arm, 0.1f, -75, 0.3f, -62, 0.42f, -30, 1, -arm));
        turn[W] = new Vector3(Keys(u, 0, 12, 0.3f, 115, 0.42f, 66, 0.6f, 58, 1, 12), 0f,
            Keys(u, 0, arm + 13, 0.3f, -35, 0.42f, 0, 0.6f, 0, 1, arm + 13));
        turn[B] = new Vector3(Keys(u, 0, 0, 0.3f, -12, 0.42f, 24, 0.65f, 16, 1, 0),
            Keys(u, 0, 0, 0.3f, -34, 0.42f, 32, 0.65f, 24, 1, 0), 0f);
        turn[H] = new Vector3(Keys(u, 0, 0, 0.3f, 4, 0.42f, -16, 1, 0), Keys(u, 0, 0, 0.3f, 26, 0.42f, -22, 1, 0), 0f);
        turn[AL].X = Keys(u, 0, -16, 0.3f, -50, 0.42f, 45, 1, -16);
        move[0] = new Vector3(0f, Keys(u, 0, 0, 0.2f, 0, 0.33f, 0.07f, 0.42f, 0, 1, 0),
            Keys(u, 0, 0, 0.3f, -0.07f, 0.42f, 0.20f, 0.65f, 0.16f, 1, 0));
        turn[LR].X = Keys(u, 0, 0, 0.42f, 30, 0.7f, 26, 1, 0);
        turn[LL].X = Keys(u, 0, 0, 0.42f, -34, 0.7f, -28, 1, 0);
        turn[K].X = Keys(u, 0, 6, 0.3f, 0, 0.5f, 48, 1, 6);
        return Keys(u, 0, 0, 0.26f, -0.13f, 0.40f, 0.13f, 0.5f, -0.07f, 1, 0);
    }

    /// <summary>The left arm points, the right one draws; the shot leaves at .52 with a kick back.</summary>
    float DrawBow(float u, float arm, float yaw)
    {
        turn[AL] = new Vector3(Keys(u, 0, -16, 0.25f, -86, 0.8f, -86, 1, -16), 0f, Keys(u, 0, arm, 0.25f, 6, 0.8f, 6, 1, arm));
        turn[O] = new Vector3(Keys(u, 0, 12, 0.25f, 80, 0.8f, 80, 1, 12), 0f,
            Keys(u, 0, -arm - 13, 0.25f, 0, 0.8f, 0, 1, -arm - 13));
        turn[AR] = new Vector3(Keys(u, 0, -16, 0.25f, -84, 0.45f, -80, 0.52f, -70, 1, -16),
            Keys(u, 0, 0, 0.25f, 20, 0.45f, 48, 0.52f, -20, 1, 0), -14f);
        turn[W] = new Vector3(Keys(u, 0, 12, 0.25f, 78, 0.8f, 78, 1, 12), 0f, 0f);
        turn[B] = new Vector3(Keys(u, 0, 0, 0.45f, -3, 0.52f, -13, 1, 0), Keys(u, 0, 0, 0.3f, -28, 0.52f, -24, 1, 0), 0f);
        turn[H].Y = MathF.Abs(yaw) < 85f ? FaceViewer(yaw + turn[B].Y) : -turn[B].Y;
        move[0].Z = Keys(u, 0, 0, 0.47f, 0, 0.53f, -0.08f, 1, 0);
        turn[K].X = Keys(u, 0, 6, 0.5f, 6, 0.6f, 30, 1, 6);
        return 0f;
    }

    /// <summary>Casts in a leap: one hand is high behind the head, the other points at the target; then both change places.</summary>
    float Conjure(float u, float arm)
    {
        var lift = Smooth(0, 0.35f, u) * (1f - Smooth(0.75f, 1, u));
        turn[AR] = new Vector3(Keys(u, 0, -16, 0.35f, -172, 0.47f, -176, 0.58f, -22, 0.75f, -18, 1, -16),
            Keys(u, 0, 0, 0.47f, 0, 0.53f, 60, 0.6f, 0),
            Keys(u, 0, -arm, 0.1f, -75, 0.35f, -62, 0.47f, -62, 0.58f, -10, 1, -arm));
        turn[W] = new Vector3(Keys(u, 0, 12, 0.35f, 130, 0.47f, 130, 0.58f, 80, 0.75f, 74, 1, 12), 0f,
            Keys(u, 0, arm + 13, 0.35f, -35, 0.47f, -35, 0.58f, 0, 0.75f, 0, 1, arm + 13));
        turn[AL] = new Vector3(Keys(u, 0, -16, 0.35f, -88, 0.47f, -92, 0.58f, 40, 0.75f, 36, 1, -16), 0f, arm * (1f - lift) + 12f * lift);
        turn[O] = new Vector3(12f + 60f * lift, 0f, -(arm + 13f) * (1f - lift));
        turn[B] = new Vector3(Keys(u, 0, 0, 0.35f, -14, 0.47f, -16, 0.58f, 20, 0.75f, 16, 1, 0),
            Keys(u, 0, 0, 0.35f, -26, 0.47f, -28, 0.58f, 26, 0.75f, 22, 1, 0), 0f);
        turn[H] = new Vector3(-0.6f * turn[B].X, -0.8f * turn[B].Y, 0f);
        move[0].Y = 0.10f * lift + 0.015f * Sin(u * 3f) * lift;
        (turn[LR].X, turn[LL].X) = (38f * lift, -42f * lift);
        turn[K].X = 6f + 42f * lift + 8f * Sin(u * 3f) * lift;
        turn[P].X = -18f * lift;
        return 0.07f * lift;
    }

    /// <summary>The figure waits low, one foot ahead, with the weapon drawn back.</summary>
    float Crouch(float u, float arm, float yaw)
    {
        turn[AR] = new Vector3(-75f + 8f * Sin(u), 0f, -arm - 18f);
        turn[W] = new Vector3(-20f + 6f * Sin(u + 0.2f), 0f, arm + 20f);
        turn[AL] = new Vector3(-62f - 6f * Sin(u), 0f, arm);
        turn[B] = new Vector3(16f + 3f * Sin(u), -20f * MathF.Sign(yaw), 0f);
        turn[H] = new Vector3(-12f, FaceViewer(yaw + turn[B].Y), 0f);
        (turn[LR].X, turn[LL].X) = (32f, -34f);
        turn[K].X = 24f + 6f * Sin(u + 0.3f);
        turn[P].X = 5f * Sin(u + 0.2f);
        turn[T].Z = 12f * Sin(u);
        return -0.04f + 0.04f * Sin(u);
    }

    /// <summary>The figure folds over the blow, off its feet, its face to the viewer; then it draws back for its own blow.</summary>
    float Fold(float u, float arm, float yaw)
    {
        const float shown = 37.5f;
        var bent = MathF.Exp(-2f * u);
        turn[B] = new Vector3(22f * bent, shown * MathF.Sign(yaw) - yaw, 0f);
        turn[H] = new Vector3(8f - 44f * bent, FaceViewer(yaw + turn[B].Y) - 18f * MathF.Sign(yaw) * bent, 0f);
        // The weapon trails behind, where it hides neither a face nor the blow.
        turn[AR] = new Vector3(80f, 0f, -10f);
        turn[W] = new Vector3(110f, 0f, 0f);
        turn[AL] = new Vector3(-70f - 55f * bent, 0f, arm + 20f + 25f * bent);
        (turn[LR].X, turn[LL].X) = (-34f - 46f * bent, 30f - 78f * bent);
        turn[K].X = 20f + 40f * bent;
        turn[P].X = 20f * bent;
        move[0] = new Vector3(0f, 0.11f, 0f) * bent;
        return -0.06f * bent;
    }

    /// <summary>A wide step with one shoulder ahead, the weapon over the head.</summary>
    float Challenge(float u, float arm, float yaw)
    {
        var defiant = Held(u);
        turn[B] = new Vector3(12f, 36f - 0.6f * yaw, 0f) * defiant;
        turn[H] = new Vector3(-16f, -36f - 0.2f * yaw, -8f * MathF.Sign(yaw)) * defiant;
        turn[AR] = Vector3.Lerp(new(-16f, 0f, -arm), new(-158f, 0f, -66f), defiant);
        turn[W] = Vector3.Lerp(new(12f, 0f, arm + 13f), new(112f, 0f, -38f), defiant);
        turn[AL] = Vector3.Lerp(new(-16f, 0f, arm), new(-58f, 0f, arm + 46f), defiant);
        (turn[LR], turn[LL]) = (new Vector3(-46f, 0f, -14f) * defiant, new Vector3(44f, 0f, 14f) * defiant);
        turn[K].X = 6f + 40f * defiant;
        turn[P].X = -16f * defiant;
        turn[T].X = 20f * defiant;
        return 0.05f * defiant;
    }

    /// <summary>The figure is thrown off its feet, arms and legs ahead, with its face to the viewer.</summary>
    float Reel(float u, float arm, float yaw)
    {
        var thrown = Thrown(u);
        turn[B].X = -36f * thrown;
        turn[H] = new Vector3(2f * thrown, MathF.Abs(yaw) < 85f ? FaceViewer(yaw) : -70f * MathF.Sign(yaw),
            -12f * MathF.Sign(yaw) * thrown);
        turn[AR] = new Vector3(-16f - 50f * thrown, 0f, -arm - 40f * thrown);
        turn[AL] = new Vector3(-16f - 50f * thrown, 0f, arm + 40f * thrown);
        (turn[LR].X, turn[LL].X) = (-62f * thrown, -28f * thrown);
        turn[K].X = 6f + 40f * thrown;
        turn[P].X = -26f * thrown;
        move[0] = new Vector3(0f, 0.15f, -0.10f) * thrown;
        return 0.05f * thrown - 0.08f * Hill(0.75f, 1f, u);
    }

    float Sway(float u, float yaw)
    {
        turn[H] = new Vector3(-14f + 6f * Cos(u), MathF.Abs(yaw) < 85f ? FaceViewer(yaw) : 0f, 15f * Sin(u));
        turn[B] = new Vector3(-4f, 0f, 5f * Sin(u - 0.1f));
        turn[AR] = new Vector3(14f + 6f * Sin(u), 0f, -24f);
        turn[AL] = new Vector3(14f - 6f * Sin(u), 0f, 24f);
        return 0f;
    }

    float Fall(float u)
    {
        var fall = Smooth(0, 0.45f, u);
        turn[0] = new Vector3(-88f * fall, 0f, 0f);
        move[0] = new Vector3(0f, 0.11f * fall + 0.30f * Hill(0, 0.45f, u), -0.25f * fall);
        turn[AR] = new Vector3(-100f * fall, 0f, -50f * fall);
        turn[AL] = new Vector3(-100f * fall, 0f, 50f * fall);
        (turn[LR].X, turn[LL].X, turn[H].X) = (-25f * fall, -45f * fall, -12f * fall);
        scale = new Vector3(1f, 1f, 1f - 0.22f * MathF.Exp(-60f * (u - 0.45f) * (u - 0.45f)));
        return 0f;
    }

    float Cheer(float u)
    {
        var jump = Hill(0, 0.7f, u);
        move[0].Y = 0.24f * jump;
        // The arms are far apart, so that both show beside a large head.
        turn[AR] = new Vector3(-176f + 6f * Sin(u * 2f), 0f, -42f);
        turn[AL] = new Vector3(-176f - 6f * Sin(u * 2f), 0f, 42f);
        (turn[W], turn[O]) = (new Vector3(150f, 0f, -44f), new Vector3(150f, 0f, 44f));
        size[AR] = size[AL] = 1.25f;
        (turn[LR].X, turn[LL].X, turn[K].X) = (-26f * jump, 22f * jump, 10f + 25f * jump);
        turn[H] = new Vector3(-12f, 0f, 8f * Sin(u));
        turn[P].X = -14f * jump;
        return u > 0.7f ? -0.16f * Hill(0.7f, 1, u) : 0.06f * jump;
    }

    /// <summary>Turns the head of a figure that faces up the field, so that half of its face shows.</summary>
    void LookBack(Clip clip, float side)
    {
        const float neck = 55f;
        if (clip is Clip.Idle or Clip.Walk or Clip.Attack or Clip.Shoot or Clip.Cast)
            turn[H].Y -= neck * side;
    }

    /// <summary>Leans a small figure back, as its large head would hide the body.</summary>
    void ThrowOutChest(float share, float arm, float yaw)
    {
        turn[B] = new Vector3(-30f, -0.8f * yaw, 0f) * share;
        turn[H] = default;
        (turn[AR], turn[AL]) = (new Vector3(-16f - 50f * share, 0f, -arm - 40f * share),
            new Vector3(-16f - 50f * share, 0f, arm + 40f * share));
        // The weapon stands upright beside the figure, its blade outside.
        turn[W] = Vector3.Lerp(new(12f, 0f, arm + 13f), new(-20f, -118f, -115f), share);
        (turn[LR], turn[LL]) = (new Vector3(-46f, 0f, -14f) * share, new Vector3(-10f, 0f, 14f) * share);
        move[0].Y = 0.08f * share;
    }

    /// <summary>Shows both hands of an unarmed figure: one is high over the head, the other reaches for the gun.</summary>
    void Loom(float share, float arm, float yaw)
    {
        var side = MathF.Sign(yaw);
        turn[B] = new Vector3(6f, -0.8f * yaw, 0f) * share;
        turn[H] = new Vector3(-10f, 0f, -6f * side) * share;
        (turn[AR], turn[AL]) = (Vector3.Lerp(new(-16f, 0f, -arm), new(-20f, 0f, side > 0f ? -130f : -88f), share),
            Vector3.Lerp(new(-16f, 0f, arm), new(-20f, 0f, side > 0f ? 88f : 130f), share));
    }

    /// <summary>Lowers and turns a rider as on a board: from every side one foot is ahead of the other, each on what carries it.</summary>
    void Ride(Clip clip, float u, float yaw)
    {
        yaw = MathF.IEEERemainder(yaw + turn[0].Y, 360f);
        var side = yaw < 0f ? -1f : 1f;
        if (clip == Clip.Walk)
            (turn[0].Z, turn[B]) = (-18f * side, new Vector3(12f, 0f, 0f));
        var (ahead, behind) = side > 0f ? (LL, LR) : (LR, LL);
        (turn[ahead], turn[behind]) = (Foot(32f + 4f * Sin(u)), Foot(-40f + 4f * Sin(u + 0.3f)));

        Vector3 Foot(float angle) => new(-(angle - side * turn[0].Z), side * 90f - yaw, 0f);
    }
}
