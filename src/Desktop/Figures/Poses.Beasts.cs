namespace Quillmark.Desktop;

// Clips of figures without hands: those that hop, run, crawl, fly or roll, and those that bite.

sealed partial class Pose
{
    /// <summary>Rolls forward while it walks, and keeps still in every other clip.</summary>
    float Ball(Clip clip, float u)
    {
        turn[B].X = clip == Clip.Walk ? 360f * u : 0f;
        return 0f;
    }

    /// <summary>Keeps most of the face turned to the viewer: on a round body, the face alone tells where it looks.</summary>
    void ShowFace(Clip clip, float yaw, float share)
    {
        if (clip is Clip.Idle or Clip.Walk)
            return;
        if (MathF.Abs(yaw) < 85f)
            turn[0].Y = -share * yaw;
        else
            turn[H].Y = Neck(yaw);
    }

    float Blob(Clip clip, float u, float yaw)
    {
        ShowFace(clip, yaw, 0.6f);
        switch (clip)
        {
            case Clip.Idle or Clip.Guard:
                turn[P] = new Vector3(12f * Sin(u + 0.2f), 0f, 8f * Cos(u));
                return 0.07f * Sin(u);
            case Clip.Walk:
                move[0].Y = 0.30f * Hill(0.25f, 0.85f, u);
                turn[B].X = 10f * Cos(u);
                turn[P].X = -24f * Cos(u);
                return u < 0.25f ? -0.26f * MathF.Sin(MathF.PI * u / 0.25f) : 0.18f * Cos((u - 0.25f) / 0.9f);
            case Clip.Attack or Clip.Shoot:
                move[0] = new Vector3(0f, Keys(u, 0, 0, 0.3f, 0, 0.42f, 0.2f, 0.55f, 0, 1, 0),
                    Keys(u, 0, 0, 0.3f, -0.08f, 0.45f, 0.32f, 1, 0));
                turn[B].X = Keys(u, 0, 0, 0.3f, -12, 0.45f, 22, 1, 0);
                return Keys(u, 0, 0, 0.3f, -0.3f, 0.45f, 0.3f, 0.7f, -0.08f, 1, 0);
            case Clip.Reach or Clip.Rise:
                var thrown = Smooth(0.24f, 0.42f, u) * (1f - 0.5f * Smooth(0.72f, 1f, u));
                turn[B].X = -14f * Smooth(0f, 0.2f, u) + 20f * thrown;
                move[0].Y = 0.08f * thrown;
                return -0.28f * Smooth(0f, 0.2f, u) + 0.5f * thrown;
            case Clip.Cast:
                move[0].Y = 0.1f * Hill(0, 1, u);
                return 0.2f * MathF.Sin(u * MathF.PI * 3f) * (1f - u);
            case Clip.Hit or Clip.Brace:
                turn[B].X = -34f * Thrown(u);
                turn[P].X = -30f * Thrown(u);
                move[0].Y = 0.12f * Thrown(u);
                return 0.22f * Thrown(u) - 0.16f * Hill(0.75f, 1f, u);
            case Clip.Defy:
                // It rears up, and comes down on the shooter.
                var risen = Held(u);
                turn[B] = new Vector3(-16f + 26f * risen, 0f, 7f * risen);
                turn[P].X = -22f * risen;
                (turn[AR], turn[AL]) = (new Vector3(-60f, 0f, -34f) * risen, new Vector3(-60f, 0f, 34f) * risen);
                move[0] = new Vector3(0f, 0.05f, 0.06f) * risen;
                return 0.20f * risen;
            case Clip.Stun:
                turn[B] = new Vector3(8f * Sin(u), 0f, 10f * Cos(u));
                return 0.05f * Sin(u * 2f);
            case Clip.Death:
                return Keys(u, 0, 0, 0.2f, 0.25f, 0.6f, -0.75f, 1, -0.9f);
            default:
                move[0].Y = 0.2f * MathF.Abs(Sin(u));
                turn[AR].Z = -40f * MathF.Abs(Sin(u));
                turn[AL].Z = -turn[AR].Z;
                return 0.2f * Sin(u * 2f);
        }
    }

    float Quad(Clip clip, float u, float yaw)
    {
        var side = MathF.Sign(yaw);
        turn[T] = new Vector3(-18f + 6f * Sin(u), 20f * Sin(u), 0f);
        switch (clip)
        {
            case Clip.Idle:
                turn[H].X = 4f * Sin(u + 0.2f);
                return 0.025f * Sin(u);
            case Clip.Guard:
                turn[B].X = 12f + 3f * Sin(u);
                (turn[AR].X, turn[AL].X) = (-24f, -10f);
                return -0.05f + 0.03f * Sin(u);
            case Clip.Walk:
                (turn[AR].X, turn[AL].X, turn[LR].X, turn[LL].X) = (40f * Sin(u), 40f * Sin(u + 0.12f), 40f * Sin(u + 0.5f),
                    40f * Sin(u + 0.62f));
                move[0].Y = 0.08f * MathF.Abs(Sin(u + 0.1f));
                turn[B].X = 9f * Sin(u + 0.2f);
                turn[H].X = -8f * Sin(u + 0.15f);
                return 0f;
            case Clip.Attack or Clip.Shoot:
                turn[B].X = Keys(u, 0, 0, 0.3f, 14, 0.45f, -24, 1, 0);
                move[0] = new Vector3(0f, Keys(u, 0, 0, 0.3f, -0.02f, 0.42f, 0.14f, 0.55f, 0, 1, 0),
                    Keys(u, 0, 0, 0.3f, -0.1f, 0.45f, 0.34f, 1, 0));
                turn[H].X = Keys(u, 0, 0, 0.3f, -30, 0.45f, 26, 1, 0);
                turn[AR].X = turn[AL].X = Keys(u, 0, 0, 0.3f, 20, 0.45f, -60, 1, 0);
                return 0f;
            case Clip.Reach or Clip.Rise:
                // It crouches, and leaps at the target's throat with both paws.
                var (crouched, leapt) = (Smooth(0f, 0.2f, u), Smooth(0.24f, 0.42f, u) * (1f - 0.5f * Smooth(0.72f, 1f, u)));
                turn[B].X = 14f * crouched - 42f * leapt;
                turn[AR].X = 20f * crouched - 100f * leapt;
                turn[AL].X = 20f * crouched - 70f * leapt;
                (turn[LR].X, turn[LL].X) = (38f * leapt, 24f * leapt);
                move[0] = new Vector3(0f, 0.10f * leapt, 0f);
                return -0.10f * crouched + 0.16f * leapt;
            case Clip.Brace:
                // Thrown up on the hind legs, claws apart and head high.
                var reared = MathF.Exp(-1.5f * u);
                turn[B].X = -44f * reared;
                (turn[AR], turn[AL]) = (new Vector3(-72f + 38f * side, 0f, -30f) * reared,
                    new Vector3(-72f - 38f * side, 0f, 30f) * reared);
                (turn[LR].X, turn[LL].X) = ((40f + 40f * side) * reared, (40f - 40f * side) * reared);
                move[0] = new Vector3(0f, 0.10f, 0.16f) * reared;
                return 0.06f * reared;
            case Clip.Defy:
                // Up on the hind legs with bared teeth, both paws towards the gun. The body is seen from the side, the face from the
                // front; a rider leans ahead.
                var enraged = Held(u);
                turn[0].Y = 26f * side * enraged;
                turn[B] = new Vector3(-30f, 0f, 0f) * enraged;
                turn[H] = new Vector3(24f, -30f * side, -6f * side) * enraged;
                turn[K] = new Vector3(16f, -26f * side, -16f * side) * enraged;
                (turn[AR], turn[AL]) = (new Vector3(-95f, 0f, -24f) * enraged, new Vector3(-55f, 0f, 24f) * enraged);
                (turn[LR].X, turn[LL].X) = (72f * enraged, 46f * enraged);
                move[0].Y = 0.12f * enraged;
                return 0.04f * enraged;
            case Clip.Cast:
                turn[H].X = -40f * Hill(0, 1, u);
                return 0f;
            case Clip.Hit:
                // Off the forelegs, the head thrown aside.
                turn[B].X = -30f * Thrown(u);
                turn[H] = new Vector3(-2f, -12f * side, 14f * side) * Thrown(u);
                (turn[AR].X, turn[AL].X, turn[LR].X, turn[LL].X) = (-80f * Thrown(u), -35f * Thrown(u), 30f * Thrown(u), 12f * Thrown(u));
                move[0] = new Vector3(0f, 0.14f, -0.1f) * Thrown(u);
                return 0f;
            case Clip.Stun:
                turn[H] = new Vector3(14f, 16f * Sin(u), 12f * Cos(u));
                return 0f;
            case Clip.Death:
                turn[0].Z = 90f * Smooth(0, 0.4f, u);
                move[0].Y = 0.12f * Smooth(0, 0.4f, u) + 0.2f * Hill(0, 0.4f, u);
                return 0f;
            default:
                move[0].Y = 0.15f * MathF.Abs(Sin(u));
                turn[H].X = -25f;
                return 0f;
        }
    }

    /// <summary>
    /// Moves many legs, in two groups on each side that step by turns. Whatever the body does, they show on both sides of the face.
    /// </summary>
    float Crawl(Clip clip, float u, float yaw)
    {
        ShowFace(clip, yaw, 0.7f);
        switch (clip)
        {
            case Clip.Idle or Clip.Guard:
                move[B].Y = 0.02f * Sin(u);
                Lift(clip == Clip.Guard ? 10f + 8f * Sin(u) : 0f, 0f);
                return 0f;
            case Clip.Walk:
                const float stride = 20f, step = 22f;
                var (right, left) = (step * MathF.Max(0f, Cos(u)), step * MathF.Max(0f, -Cos(u)));
                (turn[AR], turn[LL]) = (new Vector3(0f, stride * Sin(u), -right), new Vector3(0f, -stride * Sin(u), right));
                (turn[AL], turn[LR]) = (new Vector3(0f, stride * Sin(u), left), new Vector3(0f, -stride * Sin(u), -left));
                move[B].Y = 0.03f * MathF.Abs(Sin(u));
                turn[B].Z = 5f * Sin(u);
                return 0f;
            case Clip.Attack or Clip.Shoot or Clip.Cast or Clip.Reach or Clip.Rise:
                // It ducks, and leaps with its foremost legs high.
                var (ducked, leapt) = (Smooth(0f, 0.2f, u), Smooth(0.24f, 0.42f, u) * (1f - Smooth(0.72f, 1f, u)));
                move[B].Y = -0.10f * ducked * (1f - leapt) * (1f - Smooth(0.72f, 1f, u)) + 0.08f * leapt;
                move[0] = new Vector3(0f, 0.10f * leapt, 0.16f * leapt);
                turn[B].X = -10f * leapt;
                Lift(38f * leapt, -6f * leapt);
                return 0.06f * leapt;
            case Clip.Hit or Clip.Brace:
                // Thrown off the ground, all its legs in the air.
                var thrown = clip == Clip.Brace ? MathF.Exp(-1.5f * u) : Thrown(u);
                move[0].Y = 0.14f * thrown;
                turn[B] = new Vector3(-14f, 0f, 8f * MathF.Sign(yaw)) * thrown;
                Lift(36f * thrown, 20f * thrown);
                return 0.04f * thrown;
            case Clip.Defy:
                var risen = Held(u);
                move[B].Y = 0.08f * risen;
                turn[B].X = -8f * risen;
                Lift(40f * risen, 0f);
                return 0.05f * risen;
            case Clip.Stun:
                turn[B].Z = 12f * Cos(u);
                move[B] = new Vector3(0.03f * Sin(u), -0.04f, 0f);
                return 0f;
            case Clip.Death:
                // Its legs give way to all sides.
                var fallen = Smooth(0.1f, 0.45f, u);
                move[0].Y = 0.16f * Hill(0f, 0.3f, u);
                move[B].Y = -0.13f * fallen;
                turn[B].Z = 14f * fallen;
                Lift(26f * fallen, 30f * fallen);
                return -0.12f * fallen;
            default:
                move[0].Y = 0.15f * MathF.Abs(Sin(u));
                Lift(38f * MathF.Abs(Sin(u)), 0f);
                return 0f;
        }

        void Lift(float front, float rear) => (turn[AR].Z, turn[AL].Z, turn[LR].Z, turn[LL].Z) = (-front, front, -rear, rear);
    }

    float Fly(Clip clip, float u, float hover, float yaw)
    {
        var beat = u * (clip is Clip.Idle or Clip.Stun ? 4f : 2f);
        turn[W] = new Vector3(0f, 10f, 38f * Sin(beat) + 8f);
        turn[O] = new Vector3(0f, -10f, -38f * Sin(beat) - 8f);
        move[0].Y = 0.05f * Sin(u) - 0.02f * Sin(beat);
        turn[LR].X = turn[LL].X = 18f + 8f * Sin(u);
        turn[T].X = 10f * Sin(u);
        // From the side, neither wing would show.
        if (clip is Clip.Guard or Clip.Reach or Clip.Rise && MathF.Abs(yaw) < 85f)
            turn[0].Y = -0.6f * yaw;
        switch (clip)
        {
            case Clip.Walk:
                turn[B].X = 14f;
                break;
            case Clip.Reach or Clip.Rise:
                // It climbs, and comes down claws first with its head up.
                var stoop = Smooth(0.24f, 0.42f, u) * (1f - 0.5f * Smooth(0.72f, 1f, u));
                turn[B].X = -30f * Smooth(0f, 0.2f, u) + 30f * stoop;
                turn[AR].X = turn[AL].X = -110f * stoop;
                turn[LR].X = turn[LL].X = -80f * stoop;
                TiltWings(-24f);
                break;
            case Clip.Attack or Clip.Cast or Clip.Shoot:
                // Wings high, claws first. The body leans back, so that the face shows from above.
                turn[B].X = Keys(u, 0, 0, 0.3f, 16, 0.42f, -26, 0.65f, -20, 1, 0);
                turn[H].X = Keys(u, 0, 0, 0.42f, 12, 0.65f, 10, 1, 0);
                move[0].Z = Keys(u, 0, 0, 0.3f, -0.1f, 0.45f, 0.2f, 1, 0);
                turn[AR].X = turn[AL].X = Keys(u, 0, 0, 0.3f, -120, 0.45f, -70, 1, 0);
                turn[LR].X = turn[LL].X = Keys(u, 0, 18, 0.3f, 40, 0.42f, -62, 0.65f, -50, 1, 18);
                TiltWings(Keys(u, 0, 8, 0.26f, -30, 0.65f, -22, 1, 8));
                break;
            case Clip.Hit or Clip.Brace:
                // The wings stay open, as it tries to stay in the air. From the side, neither of them would show.
                turn[0].Y = -0.7f * yaw * Thrown(u);
                turn[B] = new Vector3(-22f, 0f, 6f) * Thrown(u);
                turn[H].X = -10f * Thrown(u);
                turn[LR].X = turn[LL].X = -60f * Thrown(u);
                move[0].Y = 0.10f * Thrown(u);
                TiltWings(8f - 34f * Thrown(u));
                break;
            case Clip.Defy:
                // Wings high and claws apart, it stoops at the gun in spite of the shot.
                var stooping = Held(u);
                turn[B] = new Vector3(-24f, 0f, -8f * MathF.Sign(yaw)) * stooping;
                turn[H].X = 12f * stooping;
                turn[AR].X = turn[AL].X = -75f * stooping;
                (turn[LR], turn[LL]) = (new Vector3(18f + 12f * stooping, 0f, -26f * stooping),
                    new Vector3(18f + 12f * stooping, 0f, 26f * stooping));
                TiltWings(8f - 28f * stooping);
                break;
            case Clip.Stun:
                turn[H].Z = 16f * Sin(u);
                break;
            case Clip.Death:
                move[0].Y = -hover * Smooth(0, 0.5f, u);
                turn[0].X = -90f * Smooth(0, 0.5f, u);
                break;
            case Clip.Win:
                // Bobs up and down and rolls from side to side, which shows from every direction.
                (move[0].Y, turn[0].Z) = (0.08f * MathF.Abs(Sin(u)), 12f * Sin(u));
                break;
        }
        return 0f;

        void TiltWings(float down) => (turn[W].Z, turn[O].Z) = (down, -down);
    }

    /// <summary>
    /// Moves a serpent's neck: it draws back, and strikes at the target's throat. When struck, the neck gives way, the head is flung over,
    /// and the eyes, which always scowl, are hidden while the face cries.
    /// </summary>
    void Bite(Clip clip, float u, float yaw, bool hasTail)
    {
        var side = MathF.Sign(yaw);
        if (clip is Clip.Brace or Clip.Hit && isCrying)
            size[E] = 0.01f;
        if (clip == Clip.Brace)
        {
            // Seen from this side, the tail would hide the face: the coil is turned round.
            var (flung, isTurned) = (MathF.Exp(-1.2f * u), hasTail && side > 0f);
            var away = isTurned ? 1f : -1f;
            turn[0] = new Vector3(0f, isTurned ? -2f * yaw : 0f, -8f * side * flung);
            // One head of several bends less, and stays between the others.
            turn[B].X = (hasTail ? 40f : 6f) * away * flung;
            move[B] = new Vector3(0f, 0.03f, 0.06f * away) * flung;
            gaze = new Vector3(-14f * flung, 12f * side, 24f * side * flung);
        }
        if (clip is not (Clip.Attack or Clip.Reach or Clip.Rise))
            return;
        var (back, throat) = (Smooth(0f, 0.2f, u) * (1f - Smooth(0.24f, 0.42f, u)),
            Smooth(0.24f, 0.42f, u) * (1f - 0.7f * Smooth(0.72f, 1f, u)));
        turn[B] = new Vector3(-26f * back + 50f * throat, 0f, 0f);
        move[B] = new Vector3(0f, 0.05f * throat, -0.05f * back + 0.13f * throat);
        turn[H] = new Vector3(16f * back - 46f * throat, 0f, 0f);
    }

    /// <summary>
    /// Places the further heads, which rise out of the coil on the leg joints, on both sides of the middle one as the viewer sees it. They
    /// make room where the middle one leans.
    /// </summary>
    void PlaceFurtherHeads(Figure figure, float u, float yaw)
    {
        const float sway = 4f, steepest = 50f;
        var (side, turned, leant) = (MathF.Sign(yaw), -yaw - turn[0].Y, Math.Clamp(turn[B].X / steepest, -1f, 1f));
        foreach (var (joint, at) in ((int, float)[])[(LR, -1f), (LL, 1f)])
        {
            // In front of the middle head, until it is so low that there is more room behind it.
            var room = at == side
                ? new Vector3(Keys(leant, 0f, 0f, 0.32f, 0.14f, 1f, -0.44f), 0.12f * MathF.Max(0f, leant), 0f)
                : new Vector3(-Keys(-leant, 0f, 0f, 0.12f, 0.1f, 1f, 0.2f), 0f, 0f);
            turn[joint] = new Vector3(0f, turned, sway * at * Sin(u + 0.2f * at));
            move[joint] = Vector3.Transform(figure.JointPlaces[joint] + room * new Vector3(side, 1f, 1f),
                Matrix4x4.CreateRotationY(turned * Space.DegToRad))
                - figure.JointPlaces[joint];
        }
    }
}
