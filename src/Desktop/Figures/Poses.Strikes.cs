namespace Quillmark.Desktop;

// Strikes of figures with hands. The whole body lies in the plane of the picture, so that all of it shows.

sealed partial class Pose
{
    /// <summary>
    /// Angles on the picture in degrees, from straight down towards the enemy: 90 points at the enemy, 180 up. Only Lean is measured from
    /// straight up. Size is the weapon's, which comes towards the viewer.
    /// </summary>
    readonly record struct Stance(float Lean, float Arm, float Weapon, float Other, float Front, float Rear, float Cape, float Size = 1f)
    {
        public static Stance Lerp(in Stance a, in Stance b, float t) =>
            new(Space.Lerp(a.Lean, b.Lean, t), Space.Lerp(a.Arm, b.Arm, t), Space.Lerp(a.Weapon, b.Weapon, t),
                Space.Lerp(a.Other, b.Other, t),
                Space.Lerp(a.Front, b.Front, t), Space.Lerp(a.Rear, b.Rear, t),
                Space.Lerp(a.Cape, b.Cape, t), Space.Lerp(a.Size, b.Size, t));
    }

    /// <summary>The stance between strikes: low, the weapon drawn back, never still. What the off hand holds hides no mouth.</summary>
    static Stance Ready(float u, bool isArcher) => isArcher
        ? new Stance(2f + 2f * Sin(u), 66f + 4f * Sin(u + 0.1f), 156f, 96f, 26f, -30f, -40f - 8f * Sin(u + 0.3f))
        : new Stance(12f + 2f * Sin(u), -72f + 6f * Sin(u + 0.1f), -128f + 8f * Sin(u + 0.2f), 36f - 6f * Sin(u),
            42f, -52f, -60f - 8f * Sin(u + 0.3f));

    /// <summary>
    /// A struck figure, off its feet. Its limbs are flung apart like a star, so that face, body and limbs are seen at a glance, and the
    /// weapon is flung up behind it, clear of the head.
    /// </summary>
    static readonly Stance struckBack = new(-8f, 246f, 206f, 112f, 62f, -14f, -60f, 1.2f);

    /// <summary>Varies the struck stance by the figure's name: a foot kicks out, or it sits in the air, or its heels fly up.</summary>
    static Stance Falling(in Stance stance, string who) => ((who[0] + who[1]) % 3) switch
    {
        0 => stance,
        1 => stance with { Lean = -16f, Other = stance.Other + 18f, Front = 72f, Rear = 18f },
        _ => stance with { Lean = -4f, Other = stance.Other - 16f, Front = 46f, Rear = -44f },
    };

    /// <summary>With something in both hands: the off hand is behind, where it hides no face, and the weapon is held up in front.</summary>
    static readonly Stance struckWithTwo = struckBack with { Arm = 126f, Weapon = 172f, Other = -108f };

    /// <summary>Keeps the off hand behind the figure: in front, a large shield would hide the face or the step.</summary>
    static Stance BesideHim(in Stance stance) => stance with { Other = Math.Clamp(MathF.IEEERemainder(stance.Other, 360f), -100f, -45f) };

    /// <summary>With a weapon so heavy that it pulls the arm down behind the figure.</summary>
    static readonly Stance struckLugging = struckBack with { Lean = -10f, Arm = -58f, Weapon = -66f, Other = 130f,
        Front = 22f, Rear = -24f, Size = 1f };

    /// <summary>Of a giant: the weapon swings out behind, clear of the large head and its crown.</summary>
    static readonly Stance struckGiant = struckBack with { Arm = 284f, Weapon = 256f, Other = 112f };

    /// <summary>With a bow, which is held clear of the eyes and of the front foot.</summary>
    static readonly Stance struckWithBow = struckBack with { Arm = 112f, Weapon = 202f, Other = -100f, Front = 56f };

    static bool IsStrike(Clip clip) => clip is Clip.Reach or Clip.Rise or Clip.Spin or Clip.Cleave;

    /// <summary>
    /// Returns the stances of a strike: wound up, as it lands, and swung on. Each clip lands differently: down from a leap, up from below,
    /// level with both feet on the ground, or with the whole body behind the point.
    /// </summary>
    static (Stance Drawn, Stance Held, Stance Past) StancesOf(Clip clip, bool thrusts) => clip switch
    {
        Clip.Cleave => (new(-22f, 148f, 174f, -70f, 60f, -70f, -60f),
            new(30f, 68f, 46f, 240f, 16f, -92f, -125f, 1.3f),
            new(38f, 10f, -20f, 220f, 50f, -60f, -90f, 1.1f)),
        Clip.Rise => (new(28f, -50f, -75f, 60f, 40f, -55f, -40f),
            new(-16f, 116f, 124f, -80f, 56f, -84f, -70f, 1.3f),
            new(-18f, 165f, 190f, -60f, 25f, -50f, -40f, 1.1f)),
        Clip.Spin => (new(-8f, -80f, -90f, 80f, 30f, -40f, -80f),
            new(12f, 96f, 90f, -112f, 44f, -74f, -85f, 1.3f),
            new(14f, 120f, 150f, -80f, 30f, -60f, -80f, 1.1f)),
        // Only behind a spear does the body fly; a blade comes down from over the head.
        _ => (thrusts ? new(-18f, -75f, 80f, 80f, 30f, -50f, -50f) : new(-18f, 150f, 176f, 80f, 30f, -50f, -50f),
            thrusts ? new(38f, 84f, 76f, -125f, 34f, -100f, -130f, 1.3f) : new(26f, 92f, 80f, -118f, 36f, -86f, -120f, 1.3f),
            new(38f, 70f, 60f, -90f, 50f, -60f, -80f, 1.1f)),
    };

    /// <summary>
    /// Returns the same stances for an archer, who shoots up, level or down, but always low over a bent front knee, with the cape blown
    /// back. The bow stands across the stretched arm, and the other hand is at the cheek.
    /// </summary>
    static (Stance Drawn, Stance Held, Stance Past) ShotsOf(Clip clip)
    {
        var held = clip switch
        {
            Clip.Cleave => new Stance(24f, 94f, 184f, 118f, 66f, -66f, -125f, 1.3f),
            Clip.Rise => new Stance(16f, 106f, 196f, 122f, 72f, -60f, -115f, 1.3f),
            _ => new Stance(20f, 100f, 190f, 114f, 70f, -64f, -120f, 1.3f),
        };
        return (held with { Arm = 62f, Weapon = 152f, Other = 76f, Size = 1.1f }, held, held with { Other = 84f, Size = 1.1f });
    }

    /// <summary>Returns the stance of a struck figure, with its weapons where they hide nothing of it.</summary>
    static Stance StruckBack(FigureText who)
    {
        const float giant = 2f, swung = 14f;
        var back = who.Lugs ? struckLugging : who.HasSecond ? struckWithTwo
            : who.IsArcher ? struckWithBow : who.Height >= giant ? struckGiant : struckBack;
        if (who.Height < giant && !who.Lugs)
            back = Falling(back, who.Name);
        // A raised weapon of this kind would be beside the cheek: it is held out behind.
        if (who.HoldsShort)
            back = back with { Weapon = back.Arm + swung, Size = 1f };
        if (who.HasGown)
            back = back with { Front = 52f, Rear = -16f };
        return back;
    }

    /// <summary>Returns the stance at phase u. How far the figure has struck, and then swung on, are shares of one.</summary>
    static Stance StanceOf(FigureText who, Clip clip, float u, float struck, float past)
    {
        var ready = Ready(clip == Clip.Guard ? u : 0f, who.IsArcher);
        if (who.HasShield || who.HasSecond)
            ready = BesideHim(ready);
        if (clip == Clip.Guard)
            return ready;
        if (clip == Clip.Brace)
            return Stance.Lerp(StruckBack(who), ready, Smooth(0.6f, 1f, u));
        var (drawn, held, over) = who.IsArcher ? ShotsOf(clip) : StancesOf(clip, who.Hover > 0f || who.Mark == "thrust");
        if (who.HasShield)
            (drawn, held, over) = (BesideHim(drawn), BesideHim(held), BesideHim(over));
        // What the off hand holds doesn't pass in front of the figure while it winds up.
        else if (who.HasSecond)
            drawn = BesideHim(drawn);
        if (who.Lugs)
            drawn = drawn with { Arm = -60f, Weapon = -60f };
        return Stance.Lerp(Stance.Lerp(drawn, held, struck), over, past);
    }

    float Strike(Clip clip, float u, float yaw, FigureText who)
    {
        const float shown = 30f, shoulder = 0.155f, bowTurned = 48f, aside = 24f, facing = 14f, with = 0.5f;
        var (side, isArcher) = (yaw < 0f ? -1f : 1f, who.IsArcher);
        var (struck, past) = clip is Clip.Guard or Clip.Brace ? default : (Smooth(0.24f, 0.42f, u), Smooth(0.72f, 1f, u));
        var now = StanceOf(who, clip, u, struck, past);
        var whirl = clip == Clip.Spin ? 360f * side * (1f - Smooth(0.05f, 0.42f, u)) : 0f;
        turn[0] = new Vector3(0f, side * shown - yaw - whirl, -side * now.Lean);
        // The weapon is in the hand nearer to the enemy; a heavy one stays behind until the strike.
        var (armed, free, weapon) = who.HasBow ? (AL, AR, O) : (AR, AL, W);
        if ((armed == AR) == (side > 0f) != (clip == Clip.Brace ? !who.HasSecond && !isArcher : who.Lugs && !IsStrike(clip)))
            (move[AR].X, move[AL].X) = (2f * shoulder, -2f * shoulder);
        var across = side * (90f - shown);
        (turn[armed], turn[free]) = (Limb(now.Arm), Limb(now.Other));
        turn[O] = new Vector3(12f, 0f, -30f);
        // A shield stays upright, wherever the arm is, and is held far out.
        if (who.HasShield)
            (turn[O], move[O].Y) = (new Vector3(0f, -90f * side, -side * now.Other), -0.06f);
        turn[weapon] = new Vector3(180f + now.Arm - now.Weapon, 0f, 0f);
        if (isArcher)
            Shoot(armed, free, side, struck, past);
        if (who.HasBow)
            turn[O] = AnglesOf(Turned(new Vector3(0f, -bowTurned, 0f)) * Turned(turn[O]));
        var (ahead, behind) = side > 0f ? (LL, LR) : (LR, LL);
        (turn[ahead], turn[behind]) = (Limb(now.Front), Limb(now.Rear));
        size[K] = size[ahead] = size[behind] = 1f + 0.2f * struck * (1f - past);
        if (clip == Clip.Brace)
            FlingLimbs(who, who.HasSecond || isArcher ? (armed, free) : (free, armed), side, 1f - Smooth(0.6f, 1f, u));
        // A gun isn't enlarged: its bullets strike, not the gun itself.
        size[weapon] = isArcher && !who.HasBow ? 1f : now.Size;
        turn[K] = new Vector3(14f, 0f, side * (now.Cape + now.Lean));
        turn[T] = new Vector3(20f, 0f, 0f);
        turn[P].X = -14f * struck;
        gaze = new Vector3(-6f, side * (clip == Clip.Brace ? facing : aside), -side * with * now.Lean);
        return clip == Clip.Guard ? -0.04f + 0.04f * Sin(u) : -0.10f * (1f - struck) + 0.10f * struck * (1f - past);

        Vector3 Limb(float angle) => new(-(angle + now.Lean), across, 0f);
    }

    /// <summary>Spreads the archer's arms, and lowers him on one knee.</summary>
    void Shoot(int armed, int free, float side, float struck, float past)
    {
        const float stretched = 0.06f, kneeling = 0.12f;
        move[armed].X += side * stretched * struck;
        move[free] += new Vector3(0f, 0.05f, 0.06f) * struck;
        move[0].Y = -kneeling * struck * (1f - past);
    }

    /// <summary>Lifts a struck figure off the ground, with longer limbs, the arms far from the body, and the chin off the chest.</summary>
    void FlingLimbs(FigureText who, (int Near, int Far) arms, float side, float reeling)
    {
        const float flung = 0.05f, away = 195f;
        move[arms.Near].X += side * flung * reeling;
        move[arms.Far].X -= side * flung * reeling;
        size[AR] = size[AL] = size[LR] = size[LL] = 1f + 0.22f * reeling;
        (move[H].Y, move[0].Y) = (0.035f * reeling, 0.06f * reeling);
        // What the off hand holds points away from the figure, too, not across its legs.
        if (who.HasSecond && !who.HasShield)
            turn[O] = Vector3.Lerp(turn[O], new Vector3(away, 0f, 0f), reeling);
    }

    static Matrix4x4 Turned(Vector3 degrees)
    {
        var r = degrees * Space.DegToRad;
        return Matrix4x4.CreateRotationZ(r.Z) * Matrix4x4.CreateRotationX(r.X) * Matrix4x4.CreateRotationY(r.Y);
    }

    /// <summary>Returns the degrees from which <see cref="Turned"/> makes this rotation.</summary>
    static Vector3 AnglesOf(in Matrix4x4 turned) =>
        new Vector3(MathF.Asin(Math.Clamp(-turned.M32, -1f, 1f)), MathF.Atan2(turned.M31, turned.M33),
        MathF.Atan2(turned.M12, turned.M22)) / Space.DegToRad;
}
