namespace Quillmark.Desktop;

/// <summary>
/// What each clip does with the joints. A clip is a function of its phase u from 0 to 1: turns in degrees (x nods forward), moves in
/// figure heights, and a squash of the whole body.
/// </summary>
sealed partial class Pose
{
    const int B = (int)Joint.Body, H = (int)Joint.Head, AR = (int)Joint.ArmR, AL = (int)Joint.ArmL, LR = (int)Joint.LegR,
        LL = (int)Joint.LegL, W = (int)Joint.Wpn, O = (int)Joint.Off, K = (int)Joint.Back, T = (int)Joint.Tail, P = (int)Joint.Top, S = (int)Joint.Scowl,
        E = (int)Joint.Eyes, X = (int)Joint.Wince, C = (int)Joint.Cry, Q = (int)Joint.Crown, N = (int)Joint.Pain;

    readonly Vector3[] turn = new Vector3[Figure.Joints];
    readonly Vector3[] move = new Vector3[Figure.Joints];
    readonly float[] size = new float[Figure.Joints];
    Vector3 scale = Vector3.One;

    /// <summary>What a face doesn't show now.</summary>
    bool hidesScowl, isWincing, isCrying, isInPain;

    /// <summary>Whether his hand is on a gun that is mounted before him.</summary>
    bool holdsGun;

    /// <summary>Whether he sits upright and his gun keeps its aim, however his machine tips.</summary>
    bool isSteady;

    /// <summary>Whether his shield's face is for the viewer, wherever his arm is.</summary>
    bool showsShield;

    /// <summary>How far his face is turned from the viewer while he fights, nodding, aside and tilted: whatever his body does, one sees both of his eyes.</summary>
    Vector3? gaze;

    /// <summary>Standing still, as buildings do.</summary>
    public void Reset()
    {
        Array.Clear(turn);
        Array.Clear(move);
        Array.Fill(size, 1f);
        (hidesScowl, isWincing, isCrying, isInPain, holdsGun, isSteady, showsShield, gaze) = (false, false, false, false, false, false, false, null);
        scale = Vector3.One;
    }

    /// <summary>Yaw tells from where it will be seen: from behind a gun is held where one sees it, and a hero shows an eye.</summary>
    public void Set(Figure figure, Clip clip, float u, float yaw)
    {
        const float behind = 85f;
        var fights = figure.Text is { Rig: "human", Attack: not ("gun" or "bite") };
        // Who has no weapon to swing would only show his back as he turns.
        if (clip is Clip.Cleave or Clip.Spin or Clip.Plunge && !fights)
            clip = Clip.Reach;
        if (clip == Clip.Loft && !figure.Text.HasBow)
            clip = Clip.Rise;
        Reset();
        // One sees that it hurts, until he thinks of his own blow; but the eyes never shut before he falls.
        isInPain = clip == Clip.Brace && u < 0.8f && figure.ShowsPain && figure.Text is not { Rig: "human", Attack: "bite" };
        isCrying = clip is Clip.Hit or Clip.Defy || clip == Clip.Brace && u < 0.8f && (!isInPain || figure.HasJaws) || (fights || figure.HasJaws) && IsStrike(clip) && u is > 0.15f and < 0.9f || fights && clip == Clip.Win;
        isWincing = clip == Clip.Death;
        hidesScowl = isWincing || isInPain || clip is Clip.Idle or Clip.Walk or Clip.Stun or Clip.Win;
        var squash = figure.Text.Rig switch
        {
            "blob" => Blob(clip, u, MathF.IEEERemainder(yaw, 360f)),
            "quad" => Quad(clip, u, MathF.IEEERemainder(yaw, 360f)),
            "crawl" => Crawl(clip, u, MathF.IEEERemainder(yaw, 360f)),
            "fly" => Fly(clip, u, figure.Text.Hover, MathF.IEEERemainder(yaw, 360f)),
            "static" => 0f,
            "ball" => Ball(clip, u),
            _ when fights && (clip is Clip.Guard or Clip.Brace || IsStrike(clip)) => Strike(figure.Rides && IsStrike(clip) && clip != Clip.Plunge ? Clip.Reach : clip, u, MathF.IEEERemainder(yaw, 360f), figure.Text),
            _ => Human(clip, u, figure.Text.Arm, MathF.IEEERemainder(yaw, 360f)),
        };
        yaw = MathF.IEEERemainder(yaw, 360f);
        if (clip == Clip.Brace && figure.Text is { Rig: "quad", Made: "scale" or "machine" })
            // A tortoise is known by what is on his back, not by his belly.
            if (figure.Text.Kind == "hero")
                turn[B].X *= 0.4f;
            // Claws or wheels as broad as he is long would hide his face from the side.
            else
                turn[0].Y = -0.6f * yaw;
        if (figure.Text is { Rig: "human", Attack: "gun" } && clip is Clip.Attack or Clip.Reach or Clip.Rise or Clip.Guard)
            Flourish(clip, u, MathF.Sign(yaw), yaw, figure.Text.Made == "machine", figure.Text.Legs > 0f);
        else if (figure.Text.Kind == "hero" && MathF.Abs(yaw) > behind)
            if (figure.Text.Attack != "gun")
                LookBack(clip, MathF.Sign(yaw));
            else if (clip is Clip.Idle or Clip.Walk or Clip.Attack or Clip.Shoot or Clip.Cast or Clip.Guard)
                Aim(clip, u, MathF.Sign(yaw));
        // A face on the belly stays with the viewer, too, and so do arms that are one with the body.
        if (figure.Text.Rig == "human" && clip == Clip.Defy && (figure.Parents[E] == B || figure.IsStiff))
            (turn[B], turn[H]) = (new Vector3(-10f, -0.8f * yaw, 0f) * Held(u), new Vector3(-6f, 0f, -6f * MathF.Sign(yaw)) * Held(u));
        // A long muzzle is read from a little aside; and of who is struck one sees most.
        var aside = (figure.Text.Rig == "quad" ? 34f : 24f) - (clip == Clip.Brace ? 18f : 0f);
        if (figure.Text is { Rig: "human" or "quad", Attack: not "gun" } && clip is Clip.Guard or Clip.Reach or Clip.Rise or Clip.Brace)
            gaze ??= new Vector3(-4f, Math.Clamp(yaw, -aside, aside), clip == Clip.Brace ? 8f * MathF.Sign(yaw) * MathF.Exp(-2f * u) : -5f * MathF.Sign(yaw));
        // Whose legs one shall see has them apart.
        if (figure.Text.Legs > 0f && clip == Clip.Defy)
            (turn[LR], turn[LL]) = (new Vector3(-22f, 0f, -36f) * Thrown(u), new Vector3(10f, 0f, 34f) * Thrown(u));
        if (figure.Text is { Rig: "human", Attack: "gun" } && clip == Clip.Defy)
            if (figure.Text.Made == "machine")
                Dive(u, MathF.Sign(yaw), yaw);
            else
                ShootBack(Held(u));
        else if (figure.Text is { Rig: "human", Height: < 1.6f } && clip == Clip.Defy)
            ThrowOutChest(Held(u), figure.Text.Arm, yaw);
        if (figure.Text is { Rig: "human", Height: >= 1.6f, IsUnarmed: true } && !figure.IsStiff && clip == Clip.Defy)
            Loom(Held(u), figure.Text.Arm, yaw);
        showsShield = figure.Text.HasShield && clip is Clip.Defy or Clip.Hit or Clip.Stun or Clip.Cast or Clip.Attack;
        if (figure.Text.Mount is { } mount)
            Swivel(clip, u, MathF.Sign(yaw), yaw, isInNose: mount.Z > 0.5f);
        if (figure.Text is { Rig: "human", Attack: "bite" })
        {
            Bite(clip, u, yaw, figure.Text.Neck > 0f);
            if (figure.Text.Neck == 0f)
                Spread(figure, u, yaw);
        }
        if (figure.Text.HasLooseHat && clip is Clip.Brace or Clip.Hit)
            (move[P], turn[P].Z) = (new Vector3(0f, 0.2f, 0f) * Thrown(u), 16f * MathF.Sign(yaw) * Thrown(u));
        if (figure.Text.HasCrown && clip is Clip.Brace or Clip.Hit)
            (move[Q], turn[Q].Z) = (new Vector3(0.06f * MathF.Sign(yaw), figure.CrownFlies, 0f) * Thrown(u), -24f * MathF.Sign(yaw) * Thrown(u));
        if (figure.Rides && clip == Clip.Death)
            move[0].Y -= figure.Text.Hover * Smooth(0f, 0.45f, u);
        else if (figure.Rides)
            Ride(clip, u, yaw);
        if (scale == Vector3.One)
            scale = new Vector3(1f - squash * 0.5f, 1f + squash, 1f - squash * 0.5f);
    }

    /// <summary>Joint matrices as three rows each. Yaw in degrees, 0 faces the viewer.</summary>
    public void Write(Figure figure, float yaw, Vector3 place, float height, Span<Vector4> rows)
    {
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Figure.Joints];
        for (var i = 0; i < Figure.Joints; i++)
        {
            if (i == S && hidesScowl || i == C && !isCrying || i == E && (isWincing || isInPain) || i == X && !isWincing || i == N && !isInPain)
            {
                // A speck inside the head.
                joints[i] = Matrix4x4.CreateScale(0.01f) * Matrix4x4.CreateTranslation(0f, 0.1f, 0f) * joints[figure.Parents[i]];
                Write(joints[i], rows[(i * 3)..]);
                continue;
            }
            var own = Matrix4x4.CreateScale(size[i]) * Turned(turn[i]);
            own.Translation = figure.JointPlaces[i] + move[i];
            if (i == 0)
            {
                own = Matrix4x4.CreateScale(scale) * own * Matrix4x4.CreateScale(height * figure.Text.Height) * Matrix4x4.CreateRotationY(yaw * Space.DegToRad);
                own.Translation += new Vector3(0f, figure.Text.Hover * height, 0f) + place;
                joints[0] = own;
            }
            else
            {
                if (i == H && gaze is { } seen)
                    own = Facing(seen * Space.DegToRad, joints[figure.Parents[i]]) with { Translation = own.Translation };
                if (i == O && showsShield)
                    own = Facing(new Vector3(-8f, 0f, 10f) * Space.DegToRad, joints[figure.Parents[i]]) with { Translation = own.Translation };
                if (isSteady && i is B or W)
                    own = Steady(i) with { Translation = own.Translation };
                if (i == AR && holdsGun)
                    own = Reaching(figure, joints[B], joints[0], MathF.Sign(MathF.IEEERemainder(yaw, 360f)));
                joints[i] = own * joints[figure.Parents[i]];
                if (i == W && figure.Text.HasFlatWeapon)
                    joints[i] = Broadside(joints[i]);
            }
            Write(joints[i], rows[(i * 3)..]);
        }

        // Turned about its own shaft, until one sees as much of its face as there is to see.
        static Matrix4x4 Broadside(in Matrix4x4 held)
        {
            const float least = 0.05f;
            var viewer = new Vector3(0f, 0.4f, 0.92f);
            var y = new Vector3(held.M21, held.M22, held.M23);
            var size = y.Length();
            y /= size;
            var z = viewer - y * Vector3.Dot(viewer, y);
            if (z.LengthSquared() < least)
                return held;
            z = Vector3.Normalize(z);
            var x = Vector3.Cross(y, z) * size;
            (y, z) = (y * size, z * size);
            return new Matrix4x4(x.X, x.Y, x.Z, 0f, y.X, y.Y, y.Z, 0f, z.X, z.Y, z.Z, 0f, held.M41, held.M42, held.M43, 1f);
        }

        // What turns a head to the viewer that sits on a body turned somewhere else.
        static Matrix4x4 Facing(Vector3 r, in Matrix4x4 body)
        {
            Vector3 x = Vector3.Normalize(new(body.M11, body.M12, body.M13)), y = Vector3.Normalize(new(body.M21, body.M22, body.M23)), z = Vector3.Cross(x, y);
            return Matrix4x4.CreateRotationX(r.X) * Matrix4x4.CreateRotationY(r.Y) * Matrix4x4.CreateRotationZ(r.Z)
                * new Matrix4x4(x.X, y.X, z.X, 0f, x.Y, y.Y, z.Y, 0f, x.Z, y.Z, z.Z, 0f, 0f, 0f, 0f, 1f);
        }

        static void Write(in Matrix4x4 m, Span<Vector4> rows) => (rows[0], rows[1], rows[2]) =
            (new Vector4(m.M11, m.M21, m.M31, m.M41), new Vector4(m.M12, m.M22, m.M32, m.M42), new Vector4(m.M13, m.M23, m.M33, m.M43));
    }

    public static float Smooth(float from, float to, float x)
    {
        x = Math.Clamp((x - from) / (to - from), 0f, 1f);
        return x * x * (3f - 2f * x);
    }

    /// <summary>How much of a blow one sees in whoever suffers it: it throws him up and back, and then he finds his feet.</summary>
    public static float Thrown(float u) => Smooth(0f, 0.12f, u) * (1f - Smooth(0.55f, 1f, u));

    /// <summary>How far he is in it, who answers a blow at once and threatens until its end.</summary>
    static float Held(float u) => Smooth(-0.1f, 0.2f, u) * (1f - 0.5f * Smooth(0.8f, 1f, u));

    static float Sin(float x) => MathF.Sin(x * MathF.Tau);
    static float Cos(float x) => MathF.Cos(x * MathF.Tau);
    static float Hill(float from, float to, float x) => MathF.Sin(MathF.PI * Math.Clamp((x - from) / (to - from), 0f, 1f));

    /// <summary>Pairs of (time, value), smooth in between.</summary>
    public static float Keys(float t, params ReadOnlySpan<float> keys)
    {
        for (var i = 0; i < keys.Length - 2; i += 2)
            if (t <= keys[i + 2])
                return keys[i + 1] + (keys[i + 3] - keys[i + 1]) * Smooth(keys[i], keys[i + 2], t);
        return keys[^1];
    }

    /// <summary>It rolls, whatever it is told to do.</summary>
    float Ball(Clip clip, float u)
    {
        turn[B].X = clip == Clip.Walk ? 360f * u : 0f;
        return 0f;
    }

    float Blob(Clip clip, float u, float yaw)
    {
        // It is round: nobody sees that it has turned, but that it has a face.
        if (clip is not (Clip.Idle or Clip.Walk))
            if (MathF.Abs(yaw) < 85f)
                turn[0].Y = -0.6f * yaw;
            else
                turn[H].Y = Neck(yaw);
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
                // It rears up, and comes down on whoever has shot.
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
                // He crouches, and leaps at the other's throat with both paws.
                var (crouched, leapt) = (Smooth(0f, 0.2f, u), Smooth(0.24f, 0.42f, u) * (1f - 0.5f * Smooth(0.72f, 1f, u)));
                turn[B].X = 14f * crouched - 42f * leapt;
                turn[AR].X = 20f * crouched - 100f * leapt;
                turn[AL].X = 20f * crouched - 70f * leapt;
                (turn[LR].X, turn[LL].X) = (38f * leapt, 24f * leapt);
                move[0] = new Vector3(0f, 0.10f * leapt, 0f);
                return -0.10f * crouched + 0.16f * leapt;
            case Clip.Brace:
                // Thrown up on his hind legs, claws apart and head high: he howls, and will leap.
                var reared = MathF.Exp(-1.5f * u);
                turn[B].X = -44f * reared;
                (turn[AR], turn[AL]) = (new Vector3(-72f + 38f * side, 0f, -30f) * reared, new Vector3(-72f - 38f * side, 0f, 30f) * reared);
                (turn[LR].X, turn[LL].X) = ((40f + 40f * side) * reared, (40f - 40f * side) * reared);
                move[0] = new Vector3(0f, 0.10f, 0.16f) * reared;
                return 0.06f * reared;
            case Clip.Defy:
                // Thrown up on his hind legs, he bares his teeth, and both paws reach for the gun. One sees him from the side, but his face from the front;
                // who rides on him leans ahead.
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
                // Off his forelegs, his head thrown aside: one sees how it hurts.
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

    /// <summary>Many legs, two groups of them on each side: they step by turns, and in all that its body does they are seen on both sides of its face.</summary>
    float Crawl(Clip clip, float u, float yaw)
    {
        // As round as it is, nobody misses its side.
        if (clip is not (Clip.Idle or Clip.Walk))
            if (MathF.Abs(yaw) < 85f)
                turn[0].Y = -0.7f * yaw;
            else
                turn[H].Y = Neck(yaw);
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
        // From the side one would see neither of its wings.
        if (clip is Clip.Guard or Clip.Reach or Clip.Rise && MathF.Abs(yaw) < 85f)
            turn[0].Y = -0.6f * yaw;
        switch (clip)
        {
            case Clip.Walk:
                turn[B].X = 14f;
                break;
            case Clip.Reach or Clip.Rise:
                // Out of a climb he comes down, claws first and head up.
                var stoop = Smooth(0.24f, 0.42f, u) * (1f - 0.5f * Smooth(0.72f, 1f, u));
                turn[B].X = -30f * Smooth(0f, 0.2f, u) + 30f * stoop;
                turn[AR].X = turn[AL].X = -110f * stoop;
                turn[LR].X = turn[LL].X = -80f * stoop;
                Spread(-24f);
                break;
            case Clip.Attack or Clip.Cast or Clip.Shoot:
                // Wings high, claws first: leaning back, it shows its face to who looks from above.
                turn[B].X = Keys(u, 0, 0, 0.3f, 16, 0.42f, -26, 0.65f, -20, 1, 0);
                turn[H].X = Keys(u, 0, 0, 0.42f, 12, 0.65f, 10, 1, 0);
                move[0].Z = Keys(u, 0, 0, 0.3f, -0.1f, 0.45f, 0.2f, 1, 0);
                turn[AR].X = turn[AL].X = Keys(u, 0, 0, 0.3f, -120, 0.45f, -70, 1, 0);
                turn[LR].X = turn[LL].X = Keys(u, 0, 18, 0.3f, 40, 0.42f, -62, 0.65f, -50, 1, 18);
                Spread(Keys(u, 0, 8, 0.26f, -30, 0.65f, -22, 1, 8));
                break;
            case Clip.Hit or Clip.Brace:
                // Its wings stay open: it tries to hold itself in the air. From the side one would see neither of them.
                turn[0].Y = -0.7f * yaw * Thrown(u);
                turn[B] = new Vector3(-22f, 0f, 6f) * Thrown(u);
                turn[H].X = -10f * Thrown(u);
                turn[LR].X = turn[LL].X = -60f * Thrown(u);
                move[0].Y = 0.10f * Thrown(u);
                Spread(8f - 34f * Thrown(u));
                break;
            case Clip.Defy:
                // Its wings high and its claws apart, it stoops at the gun in spite of the shot, and holds itself up against it.
                var stooping = Held(u);
                turn[B] = new Vector3(-24f, 0f, -8f * MathF.Sign(yaw)) * stooping;
                turn[H].X = 12f * stooping;
                turn[AR].X = turn[AL].X = -75f * stooping;
                (turn[LR], turn[LL]) = (new Vector3(18f + 12f * stooping, 0f, -26f * stooping), new Vector3(18f + 12f * stooping, 0f, 26f * stooping));
                Spread(8f - 28f * stooping);
                break;
            case Clip.Stun:
                turn[H].Z = 16f * Sin(u);
                break;
            case Clip.Death:
                move[0].Y = -hover * Smooth(0, 0.5f, u);
                turn[0].X = -90f * Smooth(0, 0.5f, u);
                break;
            case Clip.Win:
                // Up and down, and from side to side: one always sees who is glad.
                (move[0].Y, turn[0].Z) = (0.08f * MathF.Abs(Sin(u)), 12f * Sin(u));
                break;
        }
        return 0f;

        void Spread(float down) => (turn[W].Z, turn[O].Z) = (down, -down);
    }

    /// <summary>Low and aside, as on a board: from wherever he is seen, one foot is ahead of the other, and below each is what carries him.</summary>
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

    /// <summary>
    /// A serpent draws back its neck, and is at the other's throat. Struck, its neck gives way to the blow, its head is flung over, and its eyes, which always scowl, make
    /// room for others.
    /// </summary>
    void Bite(Clip clip, float u, float yaw, bool hasTail)
    {
        var side = MathF.Sign(yaw);
        if (clip is Clip.Brace or Clip.Hit && isCrying)
            size[E] = 0.01f;
        if (clip == Clip.Brace)
        {
            // From the other side its tail would be before its face: there the coil lies the other way round.
            var (flung, isTurned) = (MathF.Exp(-1.2f * u), hasTail && side > 0f);
            var away = isTurned ? 1f : -1f;
            turn[0] = new Vector3(0f, isTurned ? -2f * yaw : 0f, -8f * side * flung);
            // One of many heads stays between the others.
            turn[B].X = (hasTail ? 40f : 6f) * away * flung;
            move[B] = new Vector3(0f, 0.03f, 0.06f * away) * flung;
            gaze = new Vector3(-14f * flung, 12f * side, 24f * side * flung);
        }
        if (clip is not (Clip.Attack or Clip.Reach or Clip.Rise))
            return;
        var (back, throat) = (Smooth(0f, 0.2f, u) * (1f - Smooth(0.24f, 0.42f, u)), Smooth(0.24f, 0.42f, u) * (1f - 0.7f * Smooth(0.72f, 1f, u)));
        turn[B] = new Vector3(-26f * back + 50f * throat, 0f, 0f);
        move[B] = new Vector3(0f, 0.05f * throat, -0.05f * back + 0.13f * throat);
        turn[H] = new Vector3(16f * back - 46f * throat, 0f, 0f);
    }

    /// <summary>
    /// Further heads rise out of the coil where others have legs: however he turns, one sees them on both sides of his own. Where that one leans, they make room.
    /// </summary>
    void Spread(Figure figure, float u, float yaw)
    {
        const float sway = 4f, steepest = 50f;
        var (side, turned, leant) = (MathF.Sign(yaw), -yaw - turn[0].Y, Math.Clamp(turn[B].X / steepest, -1f, 1f));
        foreach (var (joint, at) in ((int, float)[])[(LR, -1f), (LL, 1f)])
        {
            // Before him, until he is so far down that there is more room behind him.
            var room = at == side ? new Vector3(Keys(leant, 0f, 0f, 0.32f, 0.14f, 1f, -0.44f), 0.12f * MathF.Max(0f, leant), 0f) : new Vector3(-Keys(-leant, 0f, 0f, 0.12f, 0.1f, 1f, 0.2f), 0f, 0f);
            turn[joint] = new Vector3(0f, turned, sway * at * Sin(u + 0.2f * at));
            move[joint] = Vector3.Transform(figure.JointPlaces[joint] + room * new Vector3(side, 1f, 1f), Matrix4x4.CreateRotationY(turned * Space.DegToRad))
                - figure.JointPlaces[joint];
        }
    }

    /// <summary>Whoever fights shows the viewer his face, as far as a beast's neck turns.</summary>
    static float Neck(float yaw) => Math.Clamp(-0.6f * yaw, -27f, 27f);

    /// <summary>However far he has turned to his enemy, the viewer sees both of his eyes, and his mouth.</summary>
    static float FaceViewer(float yaw) => Math.Clamp(yaw, -36f, 36f) - yaw;

    /// <summary>Whoever turns to an enemy up the field still shows the viewer half of his face.</summary>
    void LookBack(Clip clip, float side)
    {
        const float neck = 55f;
        if (clip is Clip.Idle or Clip.Walk or Clip.Attack or Clip.Shoot or Clip.Cast)
            turn[H].Y -= neck * side;
    }

    /// <summary>
    /// The gun stays on the enemy, raised beside the head, in the hand on the side to which he looks. His face is seen over the shoulder, his cape
    /// flies, and each shot throws him back.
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

    /// <summary>Degrees from the viewer at which a pilot sits, however his machine flies.</summary>
    const float seated = 22f;

    /// <summary>
    /// More ways to fire, each with an outline of its own; all of them show the viewer how grim he looks. The gun is in the hand on the side to which he
    /// looks, the other one is that of the far shoulder. In a machine he turns to the viewer while it flies on, and leans out of it. The phase tells how
    /// far he lowers the barrel, from straight up to level.
    /// </summary>
    void Flourish(Clip clip, float lowered, float side, float yaw, bool isSeated, bool hasLegs)
    {
        // He looks where he aims, but one sees both of his eyes.
        const float glance = 32f, leaping = 8f, apart = 0.05f;
        var twist = isSeated ? seated * side - yaw : 0f;
        yaw += twist;
        isCrying = true;
        // It flies on the other side.
        turn[K] = new Vector3(-12f, 180f, 84f * side);
        turn[P].X = -10f;
        TakeGun(side);
        // Beside his hat, not before it.
        move[AR].X += apart * side;
        move[H].X = -apart * side;
        switch (clip)
        {
            case Clip.Attack:
                // Facing the viewer, in one hand high over the shoulder, legs apart.
                turn[0].Z = Space.Lerp(14f, 0f, lowered) * side;
                turn[B] = new Vector3(-12f, 0f, 0f);
                turn[H] = new Vector3(-24f, glance * side - yaw, -4f * side);
                (turn[AR], turn[W]) = (new Vector3(0f, 0f, side * Space.Lerp(174f, 90f, lowered)), new Vector3(90f, 0f, 0f));
                (turn[AL], turn[O]) = (new Vector3(-36f, 0f, -52f * side), default);
                (turn[LR], turn[LL]) = (new Vector3(12f, 0f, -22f), new Vector3(-12f, 0f, 22f));
                break;
            case Clip.Rise:
                // In a leap, aslant in the air: one line from his heels to the muzzle.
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
                // On one knee, his other hand far behind him.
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
        // Whose legs one sees stands on both of them, however far he leans.
        else if (hasLegs)
        {
            var far = clip == Clip.Rise ? 34f : clip == Clip.Reach ? 20f : 28f;
            (turn[LR], turn[LL], move[0].Y) = (new Vector3(8f, 0f, -far - turn[0].Z), new Vector3(-8f, 0f, far - turn[0].Z), 0f);
        }
    }

    /// <summary>
    /// A mounted gun turns beside its machine's nose, from straight up to level; the phase tells how far it is lowered. One that is in the nose points wherever the
    /// machine flies, and a little further down at whom it dives at; another one hangs beside the nose meanwhile. A machine shows the viewer both of its wings.
    /// </summary>
    void Swivel(Clip clip, float u, float side, float yaw, bool isInNose)
    {
        const float highest = 120f, lowest = 40f, resting = 56f, beside = 0.1f, large = 1.3f;
        const float bank = 18f, climb = 18f, tipped = 40f, high = 0.27f, low = -0.1f, down = 20f, aside = 26f, hanging = 48f, outboard = 0.74f;
        isSteady = clip != Clip.Death;
        holdsGun = !isInNose && clip is not (Clip.Win or Clip.Death or Clip.Defy);
        // Behind it one sees his face.
        move[B] += new Vector3(0f, 0.06f, -0.12f);
        if (clip == Clip.Defy)
        {
            (turn[W], move[W], move[0]) = isInNose ? (new Vector3(down, aside * side - yaw, 0f), default, new Vector3(0f, low, 0f))
                : (new Vector3(hanging, -yaw, 0f), new Vector3(outboard * side, 0f, 0f), new Vector3(0f, low, 0f));
            return;
        }
        var raised = clip is Clip.Attack or Clip.Rise or Clip.Reach or Clip.Guard ? Space.Lerp(highest, lowest, u) : resting;
        (turn[W], move[W], size[W]) = isInNose ? (default, default, 1f) : (new Vector3(-raised, 0f, 0f), new Vector3(beside * side, 0f, 0f), large);
        if (isSteady)
            (turn[0], move[0]) = (new Vector3(-climb, 0f, (clip == Clip.Hit ? bank - tipped * Thrown(u) : bank) * side), new Vector3(0f, high, 0f));
    }

    /// <summary>How a joint is turned on a machine that tips below it.</summary>
    Matrix4x4 Steady(int joint) => Matrix4x4.CreateScale(size[joint]) * Turned(turn[joint]) * Matrix4x4.Transpose(Turned(turn[0]));

    /// <summary>How far a pilot's machine is tipped over, which flies straight again at the end of his answer.</summary>
    static float Torn(float u) => 1f - Smooth(0.6f, 0.9f, u);

    /// <summary>An arm whose hand is on the gun, wherever that has turned to.</summary>
    Matrix4x4 Reaching(Figure figure, in Matrix4x4 body, in Matrix4x4 machine, float side)
    {
        const float arm = 0.165f, thick = 1.05f;
        // Raised, it stands before him, and he holds the barrel; else his hand is on the ball.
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

    /// <summary>Into the viewer's right hand if he looks to the right.</summary>
    void TakeGun(float side)
    {
        const float across = 0.155f;
        (move[AR].X, move[AL].X) = (across + side * across, -across - side * across);
    }

    /// <summary>Whoever is not much larger than his head would hide behind it: he leans back, and one sees all of him.</summary>
    void ThrowOutChest(float share, float arm, float yaw)
    {
        turn[B] = new Vector3(-30f, -0.8f * yaw, 0f) * share;
        turn[H] = default;
        (turn[AR], turn[AL]) = (new Vector3(-16f - 50f * share, 0f, -arm - 40f * share), new Vector3(-16f - 50f * share, 0f, arm + 40f * share));
        // What he holds stands up beside him, its blade outside.
        turn[W] = Vector3.Lerp(new(12f, 0f, arm + 13f), new(-20f, -118f, -115f), share);
        (turn[LR], turn[LL]) = (new Vector3(-46f, 0f, -14f) * share, new Vector3(-10f, 0f, 14f) * share);
        move[0].Y = 0.08f * share;
    }

    /// <summary>Whose hands are all that he fights with shows both: one is high over his head, the other reaches for the gun.</summary>
    void Loom(float share, float arm, float yaw)
    {
        var side = MathF.Sign(yaw);
        turn[B] = new Vector3(6f, -0.8f * yaw, 0f) * share;
        turn[H] = new Vector3(-10f, 0f, -6f * side) * share;
        (turn[AR], turn[AL]) = (Vector3.Lerp(new(-16f, 0f, -arm), new(-20f, 0f, side > 0f ? -130f : -88f), share),
            Vector3.Lerp(new(-16f, 0f, arm), new(-20f, 0f, side > 0f ? 88f : 130f), share));
    }

    /// <summary>Struck himself, he aims at who has struck him: straight ahead and down, beside his face.</summary>
    void ShootBack(float share)
    {
        (turn[AR], turn[W]) = (new Vector3(-70f, 0f, -8f) * share, new Vector3(105f, 0f, 0f) * share);
        (turn[AL], turn[O]) = (new Vector3(-40f, 0f, 60f) * share, default);
        (turn[B], turn[H]) = (new Vector3(8f, 0f, 0f) * share, new Vector3(-6f, 0f, 0f) * share);
    }

    /// <summary>Degrees by which a machine that comes at the viewer flies past him.</summary>
    const float Quartering = 30f;

    /// <summary>His machine comes down at the viewer, and he leans over its rim with a fist in the air. A blow tips it over.</summary>
    void Dive(float u, float side, float yaw)
    {
        const float steep = 4f, thrown = -6f, tipped = 6f;
        // One sees both of its wings, and that it has a tail.
        turn[0] = new Vector3(Space.Lerp(steep, thrown, Torn(u)), Quartering * side - yaw, -tipped * side * Torn(u));
        (turn[B], turn[H]) = (new Vector3(10f, 6f * side - yaw, -8f * side), new Vector3(-14f, 0f, 6f * side));
        (turn[AR], turn[AL]) = (new Vector3(-20f, 0f, -40f), new Vector3(-20f, 0f, 40f));
        turn[side > 0f ? AL : AR].Z = 140f * side;
        isCrying = Torn(u) > 0.5f;
    }

    float Human(Clip clip, float u, float arm, float yaw)
    {
        turn[AR] = new Vector3(-16f, 0f, -arm);
        turn[AL] = new Vector3(-16f, 0f, arm);
        turn[W] = new Vector3(12f, 0f, arm + 13f);
        turn[O] = new Vector3(12f, 0f, -arm - 13f);
        turn[K] = new Vector3(6f, 0f, 0f);
        switch (clip)
        {
            case Clip.Idle:
                turn[H] = new Vector3(2f * Sin(u - 0.15f), 4f * Sin(u), 0f);
                turn[AR].Z -= 4f * Sin(u);
                turn[AL].Z += 4f * Sin(u);
                turn[K].X += 4f * Sin(u + 0.3f);
                turn[W].X += 3f * Sin(u);
                turn[P].X = 4f * Sin(u + 0.2f);
                turn[T].Z = 12f * Sin(u);
                return 0.025f * Sin(u);
            case Clip.Walk:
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
            case Clip.Attack:
                // Wind up until .30, strike at .42, settle. The weapon passes before his face, not over it.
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
            case Clip.Shoot:
                // The left arm points, the right one draws; the shot leaves at .52 with a kick back.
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
            case Clip.Cast:
                // In a leap: one hand high behind him, the other one shows where it will strike; then both change.
                var lift = Smooth(0, 0.35f, u) * (1f - Smooth(0.75f, 1, u));
                turn[AR] = new Vector3(Keys(u, 0, -16, 0.35f, -172, 0.47f, -176, 0.58f, -22, 0.75f, -18, 1, -16), Keys(u, 0, 0, 0.47f, 0, 0.53f, 60, 0.6f, 0),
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
            case Clip.Guard:
                // Low, one foot ahead, the weapon drawn back.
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
            case Clip.Brace:
                // He folds over the blow, off his feet, and his arms fly apart; his face stays with the viewer. Then he draws back for his own.
                const float shown = 37.5f;
                var bent = MathF.Exp(-2f * u);
                turn[B] = new Vector3(22f * bent, shown * MathF.Sign(yaw) - yaw, 0f);
                turn[H] = new Vector3(8f - 44f * bent, FaceViewer(yaw + turn[B].Y) - 18f * MathF.Sign(yaw) * bent, 0f);
                // His weapon trails behind him, where it hides neither a face nor the blow.
                turn[AR] = new Vector3(80f, 0f, -10f);
                turn[W] = new Vector3(110f, 0f, 0f);
                turn[AL] = new Vector3(-70f - 55f * bent, 0f, arm + 20f + 25f * bent);
                (turn[LR].X, turn[LL].X) = (-34f - 46f * bent, 30f - 78f * bent);
                turn[K].X = 20f + 40f * bent;
                turn[P].X = 20f * bent;
                move[0] = new Vector3(0f, 0.11f, 0f) * bent;
                return -0.06f * bent;
            case Clip.Defy:
                // In a wide step he throws one shoulder ahead, and over his head is what he strikes with.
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
            case Clip.Hit:
                // Off his feet, arms and legs ahead of him; one looks him in the face.
                var thrown = Thrown(u);
                turn[B].X = -36f * thrown;
                turn[H] = new Vector3(2f * thrown, MathF.Abs(yaw) < 85f ? FaceViewer(yaw) : -70f * MathF.Sign(yaw), -12f * MathF.Sign(yaw) * thrown);
                turn[AR] = new Vector3(-16f - 50f * thrown, 0f, -arm - 40f * thrown);
                turn[AL] = new Vector3(-16f - 50f * thrown, 0f, arm + 40f * thrown);
                (turn[LR].X, turn[LL].X) = (-62f * thrown, -28f * thrown);
                turn[K].X = 6f + 40f * thrown;
                turn[P].X = -26f * thrown;
                move[0] = new Vector3(0f, 0.15f, -0.10f) * thrown;
                return 0.05f * thrown - 0.08f * Hill(0.75f, 1f, u);
            case Clip.Stun:
                turn[H] = new Vector3(-14f + 6f * Cos(u), MathF.Abs(yaw) < 85f ? FaceViewer(yaw) : 0f, 15f * Sin(u));
                turn[B] = new Vector3(-4f, 0f, 5f * Sin(u - 0.1f));
                turn[AR] = new Vector3(14f + 6f * Sin(u), 0f, -24f);
                turn[AL] = new Vector3(14f - 6f * Sin(u), 0f, 24f);
                return 0f;
            case Clip.Death:
                var fall = Smooth(0, 0.45f, u);
                turn[0] = new Vector3(-88f * fall, 0f, 0f);
                move[0] = new Vector3(0f, 0.11f * fall + 0.30f * Hill(0, 0.45f, u), -0.25f * fall);
                turn[AR] = new Vector3(-100f * fall, 0f, -50f * fall);
                turn[AL] = new Vector3(-100f * fall, 0f, 50f * fall);
                (turn[LR].X, turn[LL].X, turn[H].X) = (-25f * fall, -45f * fall, -12f * fall);
                scale = new Vector3(1f, 1f, 1f - 0.22f * MathF.Exp(-60f * (u - 0.45f) * (u - 0.45f)));
                return 0f;
            default:
                var jump = Hill(0, 0.7f, u);
                move[0].Y = 0.24f * jump;
                // Far apart: beside a large head one sees both.
                turn[AR] = new Vector3(-176f + 6f * Sin(u * 2f), 0f, -42f);
                turn[AL] = new Vector3(-176f - 6f * Sin(u * 2f), 0f, 42f);
                (turn[W], turn[O]) = (new Vector3(150f, 0f, -44f), new Vector3(150f, 0f, 44f));
                size[AR] = size[AL] = 1.25f;
                (turn[LR].X, turn[LL].X, turn[K].X) = (-26f * jump, 22f * jump, 10f + 25f * jump);
                turn[H] = new Vector3(-12f, 0f, 8f * Sin(u));
                turn[P].X = -14f * jump;
                return u > 0.7f ? -0.16f * Hill(0.7f, 1, u) : 0.06f * jump;
        }
    }
}
