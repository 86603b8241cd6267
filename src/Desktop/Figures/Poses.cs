namespace Quillmark.Desktop;

/// <summary>
/// What each clip does with the joints. A clip is a function of its phase u from 0 to 1: turns in degrees (x nods forward), moves in
/// figure heights, and a squash of the whole body.
/// </summary>
sealed partial class Pose
{
    const int B = (int)Joint.Body, H = (int)Joint.Head, AR = (int)Joint.ArmR, AL = (int)Joint.ArmL, LR = (int)Joint.LegR,
        LL = (int)Joint.LegL, W = (int)Joint.Wpn, O = (int)Joint.Off, K = (int)Joint.Back, T = (int)Joint.Tail, P = (int)Joint.Top,
        S = (int)Joint.Scowl,
        E = (int)Joint.Eyes, X = (int)Joint.Wince, C = (int)Joint.Cry, Q = (int)Joint.Crown, N = (int)Joint.Pain;

    readonly Vector3[] turn = new Vector3[Figure.Joints];
    readonly Vector3[] move = new Vector3[Figure.Joints];
    readonly float[] size = new float[Figure.Joints];
    Vector3 scale = Vector3.One;

    /// <summary>Which parts of the face show; see <see cref="IsHidden"/>.</summary>
    bool hidesScowl, isWincing, isCrying, isInPain;

    /// <summary>Whether a hand is on the gun that is mounted in front of the figure.</summary>
    bool holdsGun;

    /// <summary>Whether the pilot sits upright and the gun keeps its aim, however the machine tips.</summary>
    bool isSteady;

    /// <summary>Whether the shield's face is turned to the viewer, wherever the arm is.</summary>
    bool showsShield;

    /// <summary>
    /// How far the face is turned from the viewer in a fight (nod, turn, tilt), whatever the body does, so that both eyes show. Null leaves
    /// the head to the body.
    /// </summary>
    Vector3? gaze;

    /// <summary>Sets the rest pose, which is also that of buildings.</summary>
    public void Reset()
    {
        Array.Clear(turn);
        Array.Clear(move);
        Array.Fill(size, 1f);
        (hidesScowl, isWincing, isCrying, isInPain, holdsGun, isSteady, showsShield, gaze)
            = (false, false, false, false, false, false, false, null);
        scale = Vector3.One;
    }

    /// <summary>
    /// Sets the pose of a clip at phase u. The yaw from which the figure is seen decides in which hand a gun is, and how far the head turns
    /// to the viewer.
    /// </summary>
    public void Set(Figure figure, Clip clip, float u, float yaw)
    {
        Reset();
        yaw = MathF.IEEERemainder(yaw, 360f);
        var who = figure.Text;
        var fights = who is { Rig: Rig.Human, Attack: not ("gun" or "bite") };
        clip = ClipFor(who, clip, fights);
        ShowFeelings(figure, clip, u, fights);
        var squash = Move(figure, clip, u, yaw, fights);
        TurnToViewer(who, clip, u, yaw);
        Gaze(who, clip, u, yaw);
        if (clip == Clip.Defy)
            Defy(figure, u, yaw);
        showsShield = who.HasShield && clip is Clip.Defy or Clip.Hit or Clip.Stun or Clip.Cast or Clip.Attack;
        if (who.Mount is { } mount)
            Swivel(clip, u, MathF.Sign(yaw), yaw, isInNose: mount.Z > 0.5f);
        if (who is { Rig: Rig.Human, Attack: "bite" })
        {
            Bite(clip, u, yaw, who.Neck > 0f);
            if (who.Neck == 0f)
                PlaceFurtherHeads(figure, u, yaw);
        }
        if (clip is Clip.Brace or Clip.Hit)
            LoseHat(figure, Thrown(u), MathF.Sign(yaw));
        if (figure.Rides && clip == Clip.Death)
            move[0].Y -= who.Hover * Smooth(0f, 0.45f, u);
        else if (figure.Rides)
            Ride(clip, u, yaw);
        if (scale == Vector3.One)
            scale = new Vector3(1f - squash * 0.5f, 1f + squash, 1f - squash * 0.5f);
    }

    /// <summary>Returns the clip that the figure can play: without a weapon to swing, a turn would only show its back.</summary>
    static Clip ClipFor(FigureText who, Clip clip, bool fights) => clip switch
    {
        Clip.Cleave or Clip.Spin when !fights => Clip.Reach,
        _ => clip,
    };

    /// <summary>Sets the face: pain until the figure prepares its own blow, and shut eyes only in death.</summary>
    void ShowFeelings(Figure figure, Clip clip, float u, bool fights)
    {
        var isStruck = clip == Clip.Brace && u < 0.8f;
        isInPain = isStruck && figure.ShowsPain && figure.Text is not { Rig: Rig.Human, Attack: "bite" };
        isCrying = clip is Clip.Hit or Clip.Defy || isStruck && (!isInPain || figure.HasJaws) || fights && clip == Clip.Win
            || (fights || figure.HasJaws) && IsStrike(clip) && u is > 0.15f and < 0.9f;
        isWincing = clip == Clip.Death;
        hidesScowl = isWincing || isInPain || clip is Clip.Idle or Clip.Walk or Clip.Stun or Clip.Win;
    }

    /// <summary>Moves the joints as the figure's rig requires. Returns the share by which the body is stretched or squashed.</summary>
    float Move(Figure figure, Clip clip, float u, float yaw, bool fights) => figure.Text.Rig switch
    {
        Rig.Blob => Blob(clip, u, yaw),
        Rig.Quad => Quad(clip, u, yaw),
        Rig.Crawl => Crawl(clip, u, yaw),
        Rig.Fly => Fly(clip, u, figure.Text.Hover, yaw),
        Rig.Static => 0f,
        Rig.Ball => Ball(clip, u),
        _ when fights && IsStrike(clip) => Strike(figure.Rides ? Clip.Reach : clip, u, yaw, figure.Text),
        _ when fights && clip is Clip.Guard or Clip.Brace => Strike(clip, u, yaw, figure.Text),
        _ => Human(clip, u, figure.Text.Arm, yaw),
    };

    /// <summary>Turns the figure so that its face and weapon show.</summary>
    void TurnToViewer(FigureText who, Clip clip, float u, float yaw)
    {
        const float behind = 85f;
        var side = MathF.Sign(yaw);
        if (clip == Clip.Brace && who is { Rig: Rig.Quad, Made: "scale" or "machine" })
            // A tortoise is known by its shell, not by its belly.
            if (who.Kind == "hero")
                turn[B].X *= 0.4f;
            // From the side, broad claws or wheels would hide the face.
            else
                turn[0].Y = -0.6f * yaw;
        if (who is { Rig: Rig.Human, Attack: "gun" } && clip is Clip.Attack or Clip.Reach or Clip.Rise or Clip.Guard)
            Flourish(clip, u, side, yaw, who.Made == "machine", who.Legs > 0f);
        else if (who.Kind == "hero" && MathF.Abs(yaw) > behind)
            if (who.Attack != "gun")
                LookBack(clip, side);
            else if (clip is Clip.Idle or Clip.Walk or Clip.Attack or Clip.Shoot or Clip.Cast or Clip.Guard)
                Aim(clip, u, side);
    }

    /// <summary>Turns the face to the viewer in a fight: a long muzzle less, the face of a struck figure more.</summary>
    void Gaze(FigureText who, Clip clip, float u, float yaw)
    {
        if (who is not { Rig: Rig.Human or Rig.Quad, Attack: not "gun" }
            || clip is not (Clip.Guard or Clip.Reach or Clip.Rise or Clip.Brace))
            return;
        var (side, isStruck) = (MathF.Sign(yaw), clip == Clip.Brace);
        var aside = (who.Rig == Rig.Quad ? 34f : 24f) - (isStruck ? 18f : 0f);
        gaze ??= new Vector3(-4f, Math.Clamp(yaw, -aside, aside), isStruck ? 8f * side * MathF.Exp(-2f * u) : -5f * side);
    }

    /// <summary>Lets a struck figure threaten its attacker at once, in the way of its kind.</summary>
    void Defy(Figure figure, float u, float yaw)
    {
        var (who, side) = (figure.Text, MathF.Sign(yaw));
        // A face on the belly turns to the viewer, too, and so do arms that are one with the body.
        if (who.Rig == Rig.Human && (figure.Parents[E] == B || figure.IsStiff))
            (turn[B], turn[H]) = (new Vector3(-10f, -0.8f * yaw, 0f) * Held(u), new Vector3(-6f, 0f, -6f * side) * Held(u));
        // Legs that are meant to show stand apart.
        if (who.Legs > 0f)
            (turn[LR], turn[LL]) = (new Vector3(-22f, 0f, -36f) * Thrown(u), new Vector3(10f, 0f, 34f) * Thrown(u));
        if (who.Rig != Rig.Human)
            return;
        if (who is { Attack: "gun", Made: "machine" })
            Dive(u, side, yaw);
        else if (who.Attack == "gun")
            ShootBack(Held(u));
        else if (who.Height < 1.6f)
            ThrowOutChest(Held(u), who.Arm, yaw);
        if (who is { Height: >= 1.6f, IsUnarmed: true } && !figure.IsStiff)
            Loom(Held(u), who.Arm, yaw);
    }

    /// <summary>Lifts a loose hat or the crown off the head.</summary>
    void LoseHat(Figure figure, float thrown, int side)
    {
        if (figure.Text.HasLooseHat)
            (move[P], turn[P].Z) = (new Vector3(0f, 0.2f, 0f) * thrown, 16f * side * thrown);
        if (figure.Text.HasCrown)
            (move[Q], turn[Q].Z) = (new Vector3(0.06f * side, figure.CrownFlies, 0f) * thrown, -24f * side * thrown);
    }

    /// <summary>Whether a joint of the face is hidden: a face has parts for every expression.</summary>
    bool IsHidden(int joint) => joint switch
    {
        S => hidesScowl,
        C => !isCrying,
        E => isWincing || isInPain,
        X => !isWincing,
        N => !isInPain,
        _ => false,
    };

    /// <summary>Writes the joint matrices as three rows each. Yaw is in degrees; 0 faces the viewer.</summary>
    public void Write(Figure figure, float yaw, Vector3 place, float height, Span<Vector4> rows)
    {
        Span<Matrix4x4> joints = stackalloc Matrix4x4[Figure.Joints];
        for (var i = 0; i < Figure.Joints; i++)
        {
            if (IsHidden(i))
            {
                // Shrinks the part to a speck inside the head.
                joints[i] = Matrix4x4.CreateScale(0.01f) * Matrix4x4.CreateTranslation(0f, 0.1f, 0f) * joints[figure.Parents[i]];
                Write(joints[i], rows[(i * 3)..]);
                continue;
            }
            var own = Matrix4x4.CreateScale(size[i]) * Turned(turn[i]);
            own.Translation = figure.JointPlaces[i] + move[i];
            if (i == 0)
            {
                own = Matrix4x4.CreateScale(scale) * own * Matrix4x4.CreateScale(height * figure.Text.Height)
                    * Matrix4x4.CreateRotationY(yaw * Space.DegToRad);
                own.Translation += new Vector3(0f, figure.Text.Hover * height, 0f) + place;
                joints[0] = own;
            }
            else
            {
                if (i == H && gaze is { } seen)
                    own = Facing(seen * Space.DegToRad, joints[figure.Parents[i]]) with { Translation = own.Translation };
                if (i == O && showsShield)
                    own = Facing(new Vector3(-8f, 0f, 10f) * Space.DegToRad, joints[figure.Parents[i]])
                        with { Translation = own.Translation };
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

        // Turns a weapon about its own shaft, until its flat side faces the viewer.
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

        // Returns the rotation that turns a joint to the viewer, whichever way its parent is turned.
        static Matrix4x4 Facing(Vector3 r, in Matrix4x4 body)
        {
            Vector3 x = Vector3.Normalize(new(body.M11, body.M12, body.M13)), y = Vector3.Normalize(new(body.M21, body.M22, body.M23)),
                z = Vector3.Cross(x, y);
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

    /// <summary>How far a blow has thrown the figure up and back at phase u: from 0 to 1, and back to 0.</summary>
    public static float Thrown(float u) => Smooth(0f, 0.12f, u) * (1f - Smooth(0.55f, 1f, u));

    /// <summary>How far the figure is in its threatening pose at phase u. It keeps most of it until the end.</summary>
    static float Held(float u) => Smooth(-0.1f, 0.2f, u) * (1f - 0.5f * Smooth(0.8f, 1f, u));

    static float Sin(float x) => MathF.Sin(x * MathF.Tau);
    static float Cos(float x) => MathF.Cos(x * MathF.Tau);
    static float Hill(float from, float to, float x) => MathF.Sin(MathF.PI * Math.Clamp((x - from) / (to - from), 0f, 1f));

    /// <summary>Interpolates smoothly between pairs of (time, value).</summary>
    public static float Keys(float t, params ReadOnlySpan<float> keys)
    {
        for (var i = 0; i < keys.Length - 2; i += 2)
            if (t <= keys[i + 2])
                return keys[i + 1] + (keys[i + 3] - keys[i + 1]) * Smooth(keys[i], keys[i + 2], t);
        return keys[^1];
    }

    /// <summary>Degrees by which a beast's neck turns the face to the viewer.</summary>
    static float Neck(float yaw) => Math.Clamp(-0.6f * yaw, -27f, 27f);

    /// <summary>Degrees by which the head turns so that the viewer sees both eyes and the mouth.</summary>
    static float FaceViewer(float yaw) => Math.Clamp(yaw, -36f, 36f) - yaw;
}
