namespace Quillmark.Desktop;

// What one sees of a blow besides the two themselves.

sealed partial class Duel
{
    /// <summary>When what he throws leaves his hand.</summary>
    const float Release = Start + 0.06f;

    /// <summary>
    /// What his blows are made of: a serpent's bite leaves venom, whatever its element, and the earth gives no weapon a fire or light of its own: it strikes
    /// sparks. He who is struck stands out from it.
    /// </summary>
    string MatterOf(FigureRenderer by, in StagePainter.Standing it, in StagePainter.Standing struck) => BlowArt.Against(struck.Figure.Text,
        it.Figure.Text is { Attack: "bite", Rig: Rig.Human } ? "venom"
        : by.Element == Throws.Earth && it.Figure.Text.Attack is "swing" or "shoot" && !IsFromAfar(it) ? "steel" : Throws.LookOf(by.Element).Matter);

    string MarkOf(FigureRenderer by, in StagePainter.Standing it) => Shoots(it) || CallsLightning(by, it.Figure) ? "hit"
        : it.Figure.Text.Attack == "bite" ? "claws" : it.Figure.Text.Mark;

    /// <summary>Behind both: the blow lights the ground, a heavy one breaks it, and dust whirls up.</summary>
    public void DrawBehind(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (Striker is not { } by || age < Start || !standing.TryGetValue(by, out var it) || !standing.TryGetValue(OtherOf(by)!, out var other))
            return;
        var ground = other.Place + new Vector2(0f, other.Air);
        blows.DrawPool(Vector2.Lerp(it.Place + new Vector2(0f, it.Air), ground, 0.6f), 2.6f * MathF.Min(it.Tall, other.Tall), Throws.LookOf(by.Element).Light,
            0.45f * Pose.Smooth(Strike - 0.05f, Strike, age) * (1f - Pose.Smooth(Cut, Free, age)));
        if (attack == Clip.Cleave && MarkOf(by, it) == "crush")
            blows.DrawGround(ground, 1.55f * other.Tall, MatterOf(by, it, other), age - Strike);
        DrawDust(it);
    }

    /// <summary>
    /// Behind everybody, so that it hides no face: the way that the weapon's head has come. What is thrust leaves a streak along its shaft, and what is swung an
    /// arc around the shoulder.
    /// </summary>
    public void DrawWay(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float level = 0.6f;
        if (Striker is not { } by || age < Strike - 0.06f || !standing.TryGetValue(by, out var it) || !standing.TryGetValue(OtherOf(by)!, out var other))
            return;
        if (age >= Strike)
            blows.DrawBits(other, by.Side, age - Strike);
        if (Shoots(it) || it.Figure.Text.Attack == "bite")
            return;
        var (place, share) = (ContactOf(by, it, OtherOf(by)!, other), Pose.Smooth(Strike - 0.06f, Strike, age) * (1f - Pose.Smooth(Cut, Off, age)));
        var matter = MatterOf(by, it, other);
        // From below, or with his whole weight, he comes behind his weapon's point: an arc would belong to another blow.
        if (it.Figure.Text.Mark == "thrust" || attack is Clip.Rise or Clip.Reach)
            blows.DrawThrust(JointOf(it, Joint.Wpn), place, matter, share);
        else
            blows.DrawArc(JointOf(it, Joint.ArmR), place, by.Side, attack == Clip.Spin ? level : 1f, matter, share);
    }

    /// <summary>Where a part of him is now. Who has no such limbs has all of them in his midst.</summary>
    static Vector2 JointOf(in StagePainter.Standing it, Joint joint) => it is { Cache: { } cache, Figure.Text.Rig: Rig.Human, Pose: var (clip, phase, yaw) }
        ? On(it, cache.PlaceOf(it.Figure, clip, phase, yaw, (int)joint, Vector3.Zero) * it.Height) : it.Middle;

    /// <summary>What flies from the one to the other, before both; its trail joins them as long as it is seen to strike.</summary>
    public void DrawMissile(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        // An arrow begins at the string, and its point is in the middle of what bursts off him.
        const float burst = 0.04f, thin = 0.35f;
        if (Striker is not { } by || !standing.TryGetValue(by, out var it) || !Shoots(it) || CallsLightning(by, it.Figure)
            || !standing.TryGetValue(OtherOf(by)!, out var other))
            return;
        // It grows thin as soon as the weapon is drawn back.
        var (from, left, matter) = (WeaponOf(by, it), LeftOf(OtherOf(by)!) * (1f - Pose.Smooth(Off, Free, age)), MatterOf(by, it, other));
        var flown = (age - Release) / (Strike - Release);
        if (flown <= 0f && IsArcher(it.Figure))
            return;
        var to = Vector2.Lerp(from, BodyOf(OtherOf(by)!, other), Math.Clamp(flown, 0f, 1f));
        var size = (it.Figure.Text.HasBow ? 0.6f : 0.9f) * it.Tall * left;
        if (it.Figure.Text.HasBow)
        {
            if (left > 0f && to != from)
                blows.DrawArrow(from, to - Vector2.Normalize(to - from) * (burst * it.Tall), size, matter);
        }
        else if (flown <= 0f)
            throws.DrawBody(by.Element, from, 0.5f * size * Pose.Smooth(-1.5f, 0f, flown), seconds * 200f);
        else
            blows.DrawShot(from, to, thin * size, matter, seconds);
    }

    /// <summary>Where he has leapt off.</summary>
    void DrawDust(in StagePainter.Standing it)
    {
        const float lasts = 0.25f;
        const int puffs = 5;
        var since = age - Start;
        if (IsFromAfar(it) || since is < 0f or > lasts)
            return;
        var (cloud, far) = (pictures.Get("p.cloud", 2f).Centred, MathF.Sqrt(since / lasts));
        for (var i = 0; i < puffs; i++)
        {
            var way = new Vector2((i - puffs / 2) * 0.3f * (0.4f + 0.6f * far), (i % 2 == 0 ? 0.02f : 0.07f) - 0.08f * far);
            SpriteBatch.Draw(cloud, it.Place + new Vector2(0f, it.Air) + way * it.Tall, it.Tall * (0.16f + 0.12f * far) / cloud.Width, 0f,
                Vector4.One with { W = 0.85f * (1f - far * far) });
        }
    }

    /// <summary>A blow, on whom it strikes and below the weapon: its mark where it meets the body.</summary>
    public void DrawBlow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        // Of the other's height: his face is free.
        const float breadth = 0.4f, below = 0.28f, arrows = 1.2f, ahead = 0.03f, hammer = 0.08f;
        if (Struck is not { } struck)
            return;
        var (by, it, other) = (striker!, standing[striker!], standing[struck]);
        var (place, matter, mark) = (ContactOf(by, it, struck, other), MatterOf(by, it, other), MarkOf(by, it));
        var small = MathF.Min(it.Tall, other.Tall);
        // It is gone when the weapon leaves him.
        var left = LeftOf(struck) * (1f - Pose.Smooth(Cut, Off, age));
        if (CallsLightning(by, it.Figure))
        {
            var mouth = On(it, it.Mouth);
            throws.DrawBolt(mouth, place, 0.16f * small * left, seconds);
            blows.DrawFlash(mouth, place, 0.4f * small * left, matter);
        }
        // A weapon doesn't hide it, and a hammer's head isn't lost in its light.
        place.X += Shoots(it) ? 0f : by.Side * (mark == "crush" ? hammer : ahead) * small;
        // Claws tear a broad piece: so far down none of it is his beard.
        place.Y += mark == "claws" ? 0.07f * other.Tall : 0f;
        blows.DrawMark(mark, place, by.Side, MathF.Min(small * breadth, other.Tall * below) * (IsArcher(it.Figure) ? arrows : 1f), matter, age - Strike, left);
    }

    /// <summary>What a blow that lands does to his body.</summary>
    public Dent? DentOn(FigureRenderer one, in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (Struck is not { } struck || one != struck && one != striker || !standing.TryGetValue(striker!, out var by)
            || !standing.TryGetValue(struck, out var other))
            return null;
        // Its light falls on both, but only one is bent.
        var place = ContactOf(striker!, by, struck, other);
        return Dent.On(it, place, one == struck ? place - new Vector2(striker!.Side, 0f) : place, Throws.LookOf(striker!.Element).Light,
            Pose.Smooth(Strike, Strike + 0.05f, age) * (1f - Pose.Smooth(Cut, Off, age)), age - Strike);
    }

    /// <summary>A beast of the storm has no hand to throw it with: it comes from its mouth.</summary>
    public static bool CallsLightning(FigureRenderer by, Figure figure) => by.Element == Throws.Wind && figure.Text.Attack == "bite";

    /// <summary>Where the weapon ends, if it comes no farther, or on a giant's flank; what flies goes on to the body.</summary>
    Vector2 ContactOf(FigureRenderer by, in StagePainter.Standing it, FigureRenderer struck, in StagePainter.Standing other)
    {
        if (CallsLightning(by, it.Figure))
            return On(other, new Vector2(Front * struck.Side, -Breast) * other.Tall);
        var body = BodyOf(struck, other);
        if (!Shoots(it) && TipOf(by, it) is var tip && (struck.IsGiant || (body.X - tip.X) * by.Side > 0f))
            body.X = tip.X;
        return body;
    }

    /// <summary>Where it ends; of who has none, his hand.</summary>
    static Vector2 WeaponOf(FigureRenderer by, in StagePainter.Standing it) => it.Reach == 0f ? FrontOf(by, it) : On(it, new Vector2(by.Side * it.Reach, -it.Level));

    /// <summary>On the side that he turns to the other one: whatever strikes him there leaves his face free.</summary>
    public static Vector2 FrontOf(FigureRenderer one, in StagePainter.Standing it) =>
        it.Place + new Vector2(0.3f * one.Side, -0.3f) * it.Height;
}
