namespace Quillmark.Desktop;

/// <summary>
/// What all fights have in common. Figures are drawn where the rules have them, so that the player hits what he sees. They face their
/// opponents and reel under blows, and what they cast or shoot flies from them to the target.
/// </summary>
abstract class Fight(Props props, Limelight limelight) : Scene(props)
{
    /// <summary>Darkest tint of things that take no part, and tint outside the spotlight while a boss is introduced.</summary>
    static readonly Vector4 darkest = new(0.58f, 0.57f, 0.72f, 1f), inTheDark = new(0.45f, 0.40f, 0.62f, 1f);

    readonly Throws throws = new(props.Pictures);
    readonly Blows blows = new(props.Pictures);
    readonly AimMark aim = new(props.Pictures);

    public override float UsualHeight => 5.8f;

    /// <summary>Enemies of one kind differ in size.</summary>
    public override float SizeOf(Shown one) => one.Actor is { Side: Side.Foe, Part: Part.Fighter } ? 0.9f + 0.3f * one.Gait : 1f;

    /// <summary>How far a figure may be moved to make room for others, in units of the field; null if it is in nobody's way.</summary>
    protected virtual Vector2? ReachOf(Shown one) => !one.Fights || one.Actor.Part == Part.Fairy ? null
        : one.Actor is { Side: Side.Own, Part: Part.Fighter or Part.Copy, Margin: var margin } ? new Vector2(MathF.Min(3f, margin), 3f)
        : Vector2.Zero;

    /// <summary>The distance that figures keep from each other where possible, in their heights.</summary>
    protected virtual float Apart => 0.95f;

    readonly Room room = new();

    public override void Arrange()
    {
        room.Make(View, Cast, one => ReachOf(one) * View.Unit, Apart);
        foreach (var one in Cast.All)
        {
            one.Place = Keep(one);
            one.Actor.Aside = View.WayBetween(one.True, one.Place);
        }
    }

    /// <summary>Returns the nearest place to the figure's own at which it may be drawn.</summary>
    protected virtual Vector2 Keep(Shown one) => one.Place;

    public override Stance StanceOf(Shown one)
    {
        var (clip, phase) = DoneBy(one);
        var stance = new Stance(clip, phase, FaceOf(one), one.Renderer.Spin);
        return one == Cast.Gunner && one.Renderer.Clip is Clip.Idle or Clip.Shoot && clip == one.Renderer.Clip ? Aiming(one) : stance;
    }

    static readonly Clip[] strikes = [Clip.Cleave, Clip.Reach, Clip.Rise, Clip.Spin];

    /// <summary>Returns the clip in which a figure is shown: between two blows it is on its guard, not idle.</summary>
    protected virtual (Clip Clip, float Phase) DoneBy(Shown one)
    {
        const float cheers = 1.6f, roars = 0.3f, raised = 0.42f;
        var (clip, phase) = (one.Renderer.Clip, one.Renderer.Phase);
        if (one.Actor.Side == Side.None || clip is Clip.Death or Clip.Stun or Clip.Win)
            return (clip, phase);
        // A boss rears up and looks at the player while he is introduced.
        if (Moment.Spot > 0f && one.Actor.IsRival)
            return (Clip.Defy, roars * Moment.Spot);
        if (Moment.IsWon && !Cast.HasFoes && !one.HasGun)
            return (Clip.Win, (View.Seconds / cheers + one.Gait) % 1f);
        if (ReelingOf(one) is { } reeling)
            return (one.Actor.Leads ? Clip.Defy : Clip.Brace, reeling);
        return clip switch
        {
            // Arms stay raised as long as the cast lasts.
            Clip.Idle when one.Actor.Casting > 0 => (Clip.Cast, raised),
            Clip.Idle when one.Actor.Foe != null => (Clip.Guard, (phase + one.Gait) % 1f),
            Clip.Idle or Clip.Walk => (clip, (phase + one.Gait) % 1f),
            // People strike in different ways.
            Clip.Attack when one.Figure.Text is { Rig: Rig.Human, Attack: not ("gun" or "bite") } =>
                (strikes[(int)(one.Gait * strikes.Length)], phase),
            _ => (clip, phase),
        };
    }

    /// <summary>
    /// How far a figure is in reeling under a blow, from 0 to 1; null if it isn't. Under many blows it reels only now and then, and never
    /// during a blow of its own.
    /// </summary>
    public float? ReelingOf(Shown one)
    {
        const float lasts = 0.45f, pause = 1.6f, fresh = 0.1f;
        if (one.Actor is { Part: not Part.Commander, Blow.Age: < fresh } && MathF.Abs(View.Seconds - one.ReeledAt) > lasts + pause)
            one.ReeledAt = View.Seconds;
        var phase = (View.Seconds - one.ReeledAt) / lasts;
        return phase is >= 0f and < 1f && one.Renderer.Clip is Clip.Idle or Clip.Walk or Clip.Guard or Clip.Hit ? phase : null;
    }

    /// <summary>
    /// Degrees by which a figure is turned: towards its opponent, but never so far that its face is hidden. It keeps to one side while the
    /// opponent is straight ahead.
    /// </summary>
    float FaceOf(Shown one)
    {
        const float foreshortened = 0.77f, straight = 20f;
        var yaw = View.YawOf(one.Renderer.Transform, one.Figure);
        if (!one.Fights || one.IsStatic || one.Figure.Text.Rig == Rig.Ball)
            return yaw;
        if (Cast.Find(one.Actor.Foe) is { } foe && foe.Place != one.Place)
            yaw = MathF.Atan2(foe.Place.X - one.Place.X, (foe.Place.Y - one.Place.Y) / foreshortened) * Space.RadToDeg;
        var turned = MathF.Abs(yaw);
        if (turned is > straight and < 180f - straight)
            one.Facing = MathF.Sign(yaw);
        else if (one.Facing == 0f)
            one.Facing = one.Place.X < Screen.Width / 2f ? 1f : -1f;
        return one.Facing * MathF.Min(turned, MathF.Min(one.Figure.Text.Turn, MostTurned(one)));
    }

    /// <summary>Most degrees of a figure's turn. The player's own are seen half from behind, but fairies and leaders never.</summary>
    protected virtual float MostTurned(Shown one) => one.Actor.Part == Part.Fairy || one.Actor.Leads ? 27f
        : one.Actor.Side == Side.Own ? 112.5f : Barrel.FromAside;

    /// <summary>Degrees by which the commander is turned when he fires.</summary>
    protected virtual float SeenFrom => Barrel.FromFront;

    /// <summary>The ways in which a commander holds his gun, by the element of his magic.</summary>
    public static readonly Clip[] Stances = [Clip.Attack, Clip.Rise, Clip.Reach, Clip.Guard];

    /// <summary>Returns the stance in which the commander's gun points at the target of his next shot.</summary>
    Stance Aiming(Shown gunner)
    {
        const float far = 4f;
        var target = Cast.Aimed is { } aimed ? (aimed.Place - new Vector2(0f, 0.45f * aimed.Tall) - gunner.Place) / gunner.Height
            : new Vector2(0f, -far);
        var held = Stances[gunner.Actor.Element % Stances.Length];
        var stance = Barrel.Aim(target, gunner.Cache, gunner.Figure, held, SeenFrom, gunner.Facing);
        gunner.Facing = MathF.Sign(stance.Yaw);
        return stance;
    }

    /// <summary>Nothing covers a boss while he is introduced: neither a figure nor a land's thing, a sign or a wall.</summary>
    public override int OrderOf(Shown one)
    {
        const int beforeAll = 5;
        return Moment.Debut > 0f && one.Actor.IsRival ? beforeAll : base.OrderOf(one);
    }

    /// <summary>
    /// In a crowd, the player's fighters are drawn over their opponents, and a leader over his followers. Figures at a giant's feet are
    /// drawn over the giant.
    /// </summary>
    public override float DepthOf(Shown one)
    {
        const float feet = 0.45f, behind = 0.15f, throng = 0.8f;
        var nearer = IsTall(one) ? one.Actor.Part == Part.Leader ? feet : -behind
            : one.Actor is { Side: Side.Own, Part: Part.Fighter } ? throng : 0f;
        return one.Place.Y + nearer * one.Tall + Screen.Height * LayerOf(one);
    }

    bool IsTall(Shown one) => one.Actor.IsRival && one.Tall > 5f * View.Unit;

    /// <summary>Figures in a higher layer are drawn over all others, wherever they stand.</summary>
    float LayerOf(Shown one) => one.Actor switch
    {
        _ when one.Figure.Text.Lies => -1f,
        // Figures to tap or to stop now, and the most valuable one of a herd; small leaders; a commander who walks.
        { IsRipe: true } or { IsSought: true } or { HasCrown: true, IsRival: false } => 2f,
        { IsRival: true } when !IsTall(one) => 2f,
        _ when MustBeLeft && one == Cast.Gunner => 2f,
        { Part: Part.Fairy } => 1f,
        _ => 0f,
    };

    /// <summary>The player's people on a wall are translucent while a fighter is right behind them.</summary>
    public override float PresenceOf(Shown one)
    {
        const float clear = 0.55f, haste = 0.1f;
        if (one.Actor is not { Side: Side.Own, Part: Part.Commander or Part.Holder or Part.Fairy })
            return 1f;
        // A raised gun hides more than a head.
        var high = (one.HasGun ? 0.75f : 0.55f) * one.Tall;
        var hides = Cast.All.Any(other => other is { Fights: true, Actor: { Side: Side.Foe } or { Part: Part.Fighter } }
            && (OrderOf(other), DepthOf(other)).CompareTo((OrderOf(one), DepthOf(one))) < 0
            && Vector2.Abs(other.Chest - one.Chest) is var way && way.X < HalfOf(one) + 0.5f * HalfOf(other) && way.Y < high);
        return one.Presence + Math.Clamp((hides ? clear : 1f) - one.Presence, -haste, haste);

        static float HalfOf(Shown one) => MathF.Max(0.3f, one.Figure.Text.Radius) * one.Height;
    }

    public override Vector4 LightOn(Shown one)
    {
        var light = one.Actor.Side != Side.None || one.Actor.IsRipe ? Vector4.One
            : Vector4.Max(darkest, Vector4.Lerp(Vector4.One, limelight.At(one.Place), 0.7f));
        if (Moment.Spot <= 0f || one.Actor.IsRival)
            return light;
        var away = Vector2.Distance(one.Place, View.ToPixels(Moment.SpotPlace)) / View.Unit - Moment.SpotReach;
        return light * Vector4.Lerp(Vector4.One, inTheDark, Moment.Spot * Pose.Smooth(0f, 4f, away));
    }

    /// <summary>
    /// Dangers and the player's own effects stay clear. Other areas are bright at first, then fade so that the fighters stand out.
    /// </summary>
    public override float ShareOf(ParticleSystem system)
    {
        const float fresh = 0.35f, stain = 0.35f;
        if (system.IsPlayers || system.Gunner != null)
            return 1f;
        var isClear = system.Area.Shape == AreaShape.None || system.IsHostile && MustBeLeft;
        return (1f - Moment.Spot) * (isClear ? 1f : Space.Lerp(1f, stain, Pose.Smooth(fresh, 2f * fresh, system.Age)));
    }

    /// <summary>
    /// Draws the glow of magic below all figures, as it would make them pale, and the trails of all that flies, as they would hide them.
    /// </summary>
    public override void DrawOnGround()
    {
        foreach (var one in Cast.All)
        {
            if (one is { IsUp: true, Actor.IsGreat: true })
                DrawGlow(one.Middle, 3f * one.Height, Vector4.One with { W = 0.8f });
            if (one is { IsUp: true, Actor.Casting: > 0 })
                DrawGlow(one.Middle, 1.6f * one.Height, Throws.LookOf(one.Actor.Element).Light with { W = 0.5f });
        }
        throws.Draw(Cast, View, ShareOfThrows, areTrails: true);
    }

    public override void DrawBehind(Shown one)
    {
        DrawLeap(one);
        if (one.Actor.Rages)
            blows.DrawFlames(one, View.Seconds);
    }

    protected void DrawGlow(Vector2 middle, float width, Vector4 colour)
    {
        var glow = Pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, middle, width / glow.Width, 0f, colour, Paint.Glow);
    }

    /// <summary>Factor for the breadth of all that flies between figures.</summary>
    protected virtual float ShareOfThrows => 1f;

    public override void DrawBefore()
    {
        throws.Draw(Cast, View, ShareOfThrows, areTrails: false);
        aim.Draw(Cast, View.Seconds);
    }

    /// <summary>Draws a trail of light behind a figure that leaps.</summary>
    void DrawLeap(Shown one)
    {
        const float longest = 1.9f, breadth = 0.7f, bright = 0.75f;
        if (one.Actor.Leap is not var (from, seconds) || View.ToPixels(from) - one.Place is var way && way.Length() < 1f)
            return;
        var (share, ahead) = (seconds / Actor.LeapSeen, Vector2.Normalize(way));
        var end = one.Chest + ahead * MathF.Min(way.Length(), longest * one.Tall * share);
        var half = new Vector2(-ahead.Y, ahead.X) * (0.5f * breadth * one.Tall);
        // The trail is soft on both sides and fades out at its end.
        var soft = Pictures.Get("p.dot", 2f);
        var colour = new Vector4(Vector3.Lerp(one.Figure.Text.Palette.GetValueOrDefault("main", Vector3.One), Vector3.One, 0.6f),
            bright * share);
        SpriteBatch.Quad(soft with { Y = soft.Y + soft.Height / 2f - 1f, Height = 2f },
            one.Chest - half, end - 0.4f * half, end + 0.4f * half, one.Chest + half,
            colour, Paint.Silhouette, 0f, colour with { W = 0f });
    }
}
