namespace Quillmark.Desktop;

// Clips of figures with a gun, in their hands or mounted on a machine.

sealed partial class Pose
{
    /// <summary>Degrees from the viewer at which a pilot sits, however his machine flies.</summary>
    const float seated = 22f;

    /// <summary>
    /// Keeps the gun on the enemy, raised beside the head in the hand on the side that the figure looks to. The face shows over the
    /// shoulder, the cape flies, and each shot throws the figure back.
    /// </summary>
    void Aim(Clip clip, float u, float side)
    {
        const float raised = 30f, shoulder = 0.155f, aside = 0.07f, neck = 70f, lean = 6f;
        var kick = clip is Clip.Attack or Clip.Shoot or Clip.Cast ? Keys(u, 0, 0, 0.45f, 0, 0.52f, 1, 1, 0) : 0f;
        turn[0].Z = -lean * side;
        turn[B] = new Vector3(6f - 20f * kick, 0f, 0f);
        turn[H] = new Vector3(-6f, -neck * side, 0f);
        turn[K] = new Vector3(30f + 9f * Sin(u) + 26f * kick, 0f, 8f * Sin(u + 0.3f));
        turn[P].X = 6f * Sin(u) - 22f * kick;
        if (clip != Clip.Walk)
            (turn[LR].X, turn[LL].X) = (30f * side, -30f * side);
        move[0].Z = -0.1f * kick;
        turn[AR] = new Vector3(-100f - 14f * kick, 0f, 0f);
        turn[W] = new Vector3(100f - raised, 0f, 0f);
        turn[AL] = new Vector3(-80f, 0f, 0f);
        move[AR] = new Vector3(shoulder - side * (shoulder + aside), 0.02f, -0.06f * kick);
        move[AL].X = (side - 1f) * shoulder;
    }

    /// <summary>
    /// More ways to fire, each with an outline of its own; all of them show a grim face. The gun is in the hand on the side that the
    /// figure looks to. A pilot turns to the viewer while his machine flies on, and leans out of it. The phase tells how far the barrel is
    /// lowered, from straight up to level.
    /// </summary>
    void Flourish(Clip clip, float lowered, float side, float yaw, bool isSeated, bool hasLegs)
    {
        // The face turns towards the target, but both eyes stay in sight.
        const float glance = 32f, leaping = 8f, apart = 0.05f;
        var twist = isSeated ? seated * side - yaw : 0f;
        yaw += twist;
        isCrying = true;
        // The cape flies on the other side.
        turn[K] = new Vector3(-12f, 180f, 84f * side);
        turn[P].X = -10f;
        TakeGun(side);
        // The gun passes beside the hat, not before it.
        move[AR].X += apart * side;
        move[H].X = -apart * side;
        switch (clip)
        {
            case Clip.Attack:
                // Facing the viewer, the gun in one hand high over the shoulder, legs apart.
                turn[0].Z = Space.Lerp(14f, 0f, lowered) * side;
                turn[B] = new Vector3(-12f, 0f, 0f);
                turn[H] = new Vector3(-24f, glance * side - yaw, -4f * side);
                (turn[AR], turn[W]) = (new Vector3(0f, 0f, side * Space.Lerp(174f, 90f, lowered)), new Vector3(90f, 0f, 0f));
                (turn[AL], turn[O]) = (new Vector3(-36f, 0f, -52f * side), default);
                (turn[LR], turn[LL]) = (new Vector3(12f, 0f, -22f), new Vector3(-12f, 0f, 22f));
                break;
            case Clip.Rise:
                // In a leap, aslant in the air: heels, body and gun are one line.
                turn[0].Z = Space.Lerp(4f, -44f, lowered) * side;
                turn[B] = new Vector3(-16f, 0f, 0f);
                turn[H] = new Vector3(-20f, leaping * side - yaw, 14f * side);
                (turn[AR], turn[W]) = (new Vector3(0f, 0f, side * Space.Lerp(172f, 136f, lowered)), new Vector3(90f, 0f, 0f));
                (turn[AL], turn[O]) = (new Vector3(-20f, 0f, -95f * side), default);
                (turn[LR], turn[LL]) = (new Vector3(-60f, 0f, -10f), new Vector3(50f, 0f, 16f));
                move[0].Y = 0.10f;
                break;
            case Clip.Guard:
                // From the hip, leaning far back.
                turn[0].Z = 20f * side;
                turn[B] = new Vector3(-18f, 0f, 0f);
                turn[H] = new Vector3(-18f, glance * side - yaw, -10f * side);
                (turn[AR], turn[W]) = (new Vector3(-30f, 0f, side * Space.Lerp(148f, 76f, lowered)), new Vector3(90f, 0f, 0f));
                (turn[AL], turn[O]) = (new Vector3(-30f, 0f, -130f * side), default);
                (turn[LR], turn[LL]) = (new Vector3(20f, 0f, -34f), new Vector3(-20f, 0f, 34f));
                break;
            default:
                // On one knee, the other hand far behind.
                turn[0].Z = 8f * side;
                turn[B] = new Vector3(-8f, 0f, 0f);
                turn[H] = new Vector3(-16f, glance * side - yaw, -4f * side);
                (turn[AR], turn[W]) = (new Vector3(0f, 0f, side * Space.Lerp(172f, 84f, lowered)), new Vector3(90f, 0f, 0f));
                (turn[AL], turn[O]) = (new Vector3(-10f, 0f, -84f * side), default);
                (turn[LR], turn[LL]) = (new Vector3(-78f, 0f, 10f), new Vector3(64f, 0f, 0f));
                move[0].Y = -0.10f;
                break;
        }
        if (isSeated)
            turn[B] += new Vector3(0f, twist, turn[0].Z);
        // A figure whose legs show stands on both of them, however far it leans.
        else if (hasLegs)
        {
            var far = clip == Clip.Rise ? 34f : clip == Clip.Reach ? 20f : 28f;
            (turn[LR], turn[LL], move[0].Y) = (new Vector3(8f, 0f, -far - turn[0].Z), new Vector3(-8f, 0f, far - turn[0].Z), 0f);
        }
    }

    /// <summary>
    /// Turns a mounted gun beside the machine's nose, from straight up to level; the phase tells how far it is lowered. A gun in the nose
    /// points where the machine flies. In a dive it points a little lower, and a gun beside the nose hangs down. Both wings stay in sight.
    /// </summary>
    void Swivel(Clip clip, float u, float side, float yaw, bool isInNose)
    {
        const float highest = 120f, lowest = 40f, resting = 56f, beside = 0.1f, large = 1.3f;
        const float bank = 18f, climb = 18f, tipped = 40f, high = 0.27f, low = -0.1f,
            down = 20f, aside = 26f, hanging = 48f, outboard = 0.74f;
        isSteady = clip != Clip.Death;
        holdsGun = !isInNose && clip is not (Clip.Win or Clip.Death or Clip.Defy);
        // The pilot sits higher and further back, so that his face shows behind the gun.
        move[B] += new Vector3(0f, 0.06f, -0.12f);
        if (clip == Clip.Defy)
        {
            (turn[W], move[W], move[0]) = isInNose ? (new Vector3(down, aside * side - yaw, 0f), default, new Vector3(0f, low, 0f))
                : (new Vector3(hanging, -yaw, 0f), new Vector3(outboard * side, 0f, 0f), new Vector3(0f, low, 0f));
            return;
        }
        var raised = clip is Clip.Attack or Clip.Rise or Clip.Reach or Clip.Guard ? Space.Lerp(highest, lowest, u) : resting;
        (turn[W], move[W], size[W]) = isInNose ? (default, default, 1f)
            : (new Vector3(-raised, 0f, 0f), new Vector3(beside * side, 0f, 0f), large);
        if (isSteady)
            (turn[0], move[0]) = (new Vector3(-climb, 0f, (clip == Clip.Hit ? bank - tipped * Thrown(u) : bank) * side),
                new Vector3(0f, high, 0f));
    }

    /// <summary>Returns a joint's rotation without the tilt of the machine below it.</summary>
    Matrix4x4 Steady(int joint) => Matrix4x4.CreateScale(size[joint]) * Turned(turn[joint]) * Matrix4x4.Transpose(Turned(turn[0]));

    /// <summary>How far a struck machine is tipped over at phase u: it flies straight again at the end of the clip.</summary>
    static float Torn(float u) => 1f - Smooth(0.6f, 0.9f, u);

    /// <summary>Returns the matrix of an arm whose hand stays on the mounted gun, wherever the gun has turned.</summary>
    Matrix4x4 Reaching(Figure figure, in Matrix4x4 body, in Matrix4x4 machine, float side)
    {
        const float arm = 0.165f, thick = 1.05f;
        // A raised gun stands in front of the pilot, whose hand is on the barrel; else it is on the ball.
        var upright = Smooth(20f, 80f, -turn[W].X);
        var grip = Vector3.Lerp(new Vector3(-0.03f * side, 0.14f, -0.05f), new Vector3(-0.05f * side, 0.09f, 0.20f), upright);
        var gun = Steady(W) * Matrix4x4.CreateTranslation(figure.JointPlaces[W] + move[W]) * machine;
        Matrix4x4.Invert(body, out var seen);
        var shoulder = new Vector3(0.09f * side, 0.17f, 0.04f);
        var way = Vector3.Transform(grip, gun * seen) - shoulder;
        var y = -Vector3.Normalize(way);
        var x = Vector3.Normalize(Vector3.Cross(y, Vector3.UnitZ));
        var z = Vector3.Cross(x, y);
        return Matrix4x4.CreateScale(thick, way.Length() / arm, thick)
            * new Matrix4x4(x.X, x.Y, x.Z, 0f, y.X, y.Y, y.Z, 0f, z.X, z.Y, z.Z, 0f, 0f, 0f, 0f, 1f) with { Translation = shoulder };
    }

    /// <summary>Puts the gun in the hand on the side that the figure looks to.</summary>
    void TakeGun(float side)
    {
        const float across = 0.155f;
        (move[AR].X, move[AL].X) = (across + side * across, -across - side * across);
    }

    /// <summary>Lets a struck gunner aim at the attacker: straight ahead and down, beside his face.</summary>
    void ShootBack(float share)
    {
        (turn[AR], turn[W]) = (new Vector3(-70f, 0f, -8f) * share, new Vector3(105f, 0f, 0f) * share);
        (turn[AL], turn[O]) = (new Vector3(-40f, 0f, 60f) * share, default);
        (turn[B], turn[H]) = (new Vector3(8f, 0f, 0f) * share, new Vector3(-6f, 0f, 0f) * share);
    }

    /// <summary>Degrees by which a machine in a dive flies past the viewer.</summary>
    const float Quartering = 30f;

    /// <summary>The machine dives at the viewer, and the pilot leans over its rim with a raised fist. A blow tips it over.</summary>
    void Dive(float u, float side, float yaw)
    {
        const float steep = 4f, thrown = -6f, tipped = 6f;
        // Both wings and the tail show.
        turn[0] = new Vector3(Space.Lerp(steep, thrown, Torn(u)), Quartering * side - yaw, -tipped * side * Torn(u));
        (turn[B], turn[H]) = (new Vector3(10f, 6f * side - yaw, -8f * side), new Vector3(-14f, 0f, 6f * side));
        (turn[AR], turn[AL]) = (new Vector3(-20f, 0f, -40f), new Vector3(-20f, 0f, 40f));
        turn[side > 0f ? AL : AR].Z = 140f * side;
        isCrying = Torn(u) > 0.5f;
    }
}
