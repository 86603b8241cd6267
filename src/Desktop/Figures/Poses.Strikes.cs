namespace Quillmark.Desktop;

// How those strike who have hands. As on a poster the whole body lies in the plane of the picture, so that one sees all that it does.

sealed partial class Pose
{
    /// <summary>
    /// Degrees from straight down towards the enemy, on the picture: 90 points at him, 180 up. Only the body leans from straight up. The size is that of
    /// what he strikes with: it comes out of the picture.
    /// </summary>
    readonly record struct Stance(float Lean, float Arm, float Weapon, float Other, float Front, float Rear, float Cape, float Size = 1f)
    {
        public static Stance Lerp(in Stance a, in Stance b, float t) =>
            new(Space.Lerp(a.Lean, b.Lean, t), Space.Lerp(a.Arm, b.Arm, t), Space.Lerp(a.Weapon, b.Weapon, t), Space.Lerp(a.Other, b.Other, t),
                Space.Lerp(a.Front, b.Front, t), Space.Lerp(a.Rear, b.Rear, t), Space.Lerp(a.Cape, b.Cape, t), Space.Lerp(a.Size, b.Size, t));
    }

    /// <summary>Low, his weapon drawn back, and never still. What he holds in his other hand hides no mouth.</summary>
    static Stance Ready(float u, bool isArcher) => isArcher
        ? new Stance(2f + 2f * Sin(u), 66f + 4f * Sin(u + 0.1f), 156f, 96f, 26f, -30f, -40f - 8f * Sin(u + 0.3f))
        : new Stance(12f + 2f * Sin(u), -72f + 6f * Sin(u + 0.1f), -128f + 8f * Sin(u + 0.2f), 36f - 6f * Sin(u), 42f, -52f, -60f - 8f * Sin(u + 0.3f));

    /// <summary>
    /// Off his feet, and all of him flung apart like a star, so that one finds his face, his body and each limb at a glance. What he holds is flung up behind
    /// him, clear of his head, and he won't let go of it.
    /// </summary>
    static readonly Stance struckBack = new(-8f, 246f, 206f, 112f, 62f, -14f, -60f, 1.2f);

    /// <summary>No two fall alike: a foot kicks out, or he sits down in the air, or his heels fly up behind him.</summary>
    static Stance Falling(in Stance stance, string who) => ((who[0] + who[1]) % 3) switch
    {
        0 => stance,
        1 => stance with { Lean = -16f, Other = stance.Other + 18f, Front = 72f, Rear = 18f },
        _ => stance with { Lean = -4f, Other = stance.Other - 16f, Front = 46f, Rear = -44f },
    };

    /// <summary>What he holds besides is behind him, where it hides no face, so he holds up before him what he strikes with.</summary>
    static readonly Stance struckWithTwo = struckBack with { Arm = 126f, Weapon = 172f, Other = -108f };

    /// <summary>A shield is as large as he is: before him it would hide his face, or his step.</summary>
    static Stance BesideHim(in Stance stance) => stance with { Other = Math.Clamp(MathF.IEEERemainder(stance.Other, 360f), -100f, -45f) };

    /// <summary>What he lugs about pulls down the arm behind him.</summary>
    static readonly Stance struckLugging = struckBack with { Lean = -10f, Arm = -58f, Weapon = -66f, Other = 130f, Front = 22f, Rear = -24f, Size = 1f };

    /// <summary>A giant's head is large, and so is his crown: what he holds swings out behind him, clear of both.</summary>
    static readonly Stance struckGiant = struckBack with { Arm = 284f, Weapon = 256f, Other = 112f };

    /// <summary>A bow would stand before his eyes, and his foot in it.</summary>
    static readonly Stance struckWithBow = struckBack with { Arm = 112f, Weapon = 202f, Other = -100f, Front = 56f };

    static bool IsStrike(Clip clip) => clip is Clip.Reach or Clip.Rise or Clip.Spin or Clip.Cleave;

    /// <summary>
    /// Wound up, as it lands, and swung on. As it lands no two look alike: down from a leap, up from below, level with both feet on the ground, or the
    /// whole body behind the point.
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
        // Only a spear has a body behind it that flies; with a blade it would be a knot. That comes down from over his head.
        _ => (thrusts ? new(-18f, -75f, 80f, 80f, 30f, -50f, -50f) : new(-18f, 150f, 176f, 80f, 30f, -50f, -50f),
            thrusts ? new(38f, 84f, 76f, -125f, 34f, -100f, -130f, 1.3f) : new(26f, 92f, 80f, -118f, 36f, -86f, -120f, 1.3f),
            new(38f, 70f, 60f, -90f, 50f, -60f, -80f, 1.1f)),
    };

    /// <summary>
    /// The same with a bow: up, level, or down, but always low over a bent front knee, his whole weight in the shot, and his cloak blown back. The bow stands
    /// across the stretched arm, and the other hand is at his cheek.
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

    /// <summary>Off his feet, with all that he holds where it hides nothing of him.</summary>
    static Stance StruckBack(FigureText who)
    {
        const float giant = 2f, swung = 14f;
        var back = who.Lugs ? struckLugging : who.HasSecond ? struckWithTwo : who.IsArcher ? struckWithBow : who.Height >= giant ? struckGiant : struckBack;
        if (who.Height < giant && !who.Lugs)
            back = Falling(back, who.Name);
        // Raised, it would be beside his cheek: he holds it out behind him.
        if (who.HoldsShort)
            back = back with { Weapon = back.Arm + swung, Size = 1f };
        if (who.HasGown)
            back = back with { Front = 52f, Rear = -16f };
        return back;
    }

    /// <summary>How far he has struck, and then swung on, are shares of one.</summary>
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
        // Nor does what he holds besides pass before it.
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
        // What he strikes with is in the hand that is nearer to the enemy; what he lugs stays behind him until then.
        var (armed, free, weapon) = who.HasBow ? (AL, AR, O) : (AR, AL, W);
        if ((armed == AR) == (side > 0f) != (clip == Clip.Brace ? !who.HasSecond && !isArcher : who.Lugs && !IsStrike(clip)))
            (move[AR].X, move[AL].X) = (2f * shoulder, -2f * shoulder);
        var across = side * (90f - shown);
        (turn[armed], turn[free]) = (Limb(now.Arm), Limb(now.Other));
        turn[O] = new Vector3(12f, 0f, -30f);
        // A shield stays upright, wherever his arm is, and holds it far out.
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
            Reel(who, who.HasSecond || isArcher ? (armed, free) : (free, armed), side, 1f - Smooth(0.6f, 1f, u));
        // Out of a barrel comes what strikes.
        size[weapon] = isArcher && !who.HasBow ? 1f : now.Size;
        turn[K] = new Vector3(14f, 0f, side * (now.Cape + now.Lean));
        turn[T] = new Vector3(20f, 0f, 0f);
        turn[P].X = -14f * struck;
        gaze = new Vector3(-6f, side * (clip == Clip.Brace ? facing : aside), -side * with * now.Lean);
        return clip == Clip.Guard ? -0.04f + 0.04f * Sin(u) : -0.10f * (1f - struck) + 0.10f * struck * (1f - past);

        Vector3 Limb(float angle) => new(-(angle + now.Lean), across, 0f);
    }

    /// <summary>His arms apart, and down on his knee: what he shoots rises.</summary>
    void Shoot(int armed, int free, float side, float struck, float past)
    {
        const float stretched = 0.06f, kneeling = 0.12f;
        move[armed].X += side * stretched * struck;
        move[free] += new Vector3(0f, 0.05f, 0.06f) * struck;
        move[0].Y = -kneeling * struck * (1f - past);
    }

    /// <summary>Off the ground, his limbs longer for it, his arms far from his body, and his chin off his chest.</summary>
    void Reel(FigureText who, (int Near, int Far) arms, float side, float reeling)
    {
        const float flung = 0.05f, away = 195f;
        move[arms.Near].X += side * flung * reeling;
        move[arms.Far].X -= side * flung * reeling;
        size[AR] = size[AL] = size[LR] = size[LL] = 1f + 0.22f * reeling;
        (move[H].Y, move[0].Y) = (0.035f * reeling, 0.06f * reeling);
        // What he holds besides points away from him, too, not across his legs.
        if (who.HasSecond && !who.HasShield)
            turn[O] = Vector3.Lerp(turn[O], new Vector3(away, 0f, 0f), reeling);
    }

    static Matrix4x4 Turned(Vector3 degrees)
    {
        var r = degrees * Space.DegToRad;
        return Matrix4x4.CreateRotationZ(r.Z) * Matrix4x4.CreateRotationX(r.X) * Matrix4x4.CreateRotationY(r.Y);
    }

    /// <summary>The turn that makes it.</summary>
    static Vector3 AnglesOf(in Matrix4x4 turned) => new Vector3(MathF.Asin(Math.Clamp(-turned.M32, -1f, 1f)), MathF.Atan2(turned.M31, turned.M33),
        MathF.Atan2(turned.M12, turned.M22)) / Space.DegToRad;
}
