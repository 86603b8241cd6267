namespace Quillmark.Desktop;

/// <summary>
/// Two teams of nine, or nine and a boss, on their field. Each stands where he was placed until the fight begins; then one sees the front
/// row meet the enemy. All are as tall as each other, whatever they are, so that nobody hides his own row; only a boss is a giant.
/// </summary>
sealed class TeamFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    /// <summary>From this size on somebody is a giant.</summary>
    const float Giant = 1.8f;

    public override bool IsFromFront => true;
    public override float UsualHeight => 4f;

    /// <summary>
    /// Somebody strong is a little larger; who uses his own skill, for a moment clearly. When the camera goes far away to see all, they
    /// become smaller more slowly than their field.
    /// </summary>
    public override float SizeOf(Shown one)
    {
        const float strongest = 1.4f, great = 1.25f, slowly = -0.7f;
        var scale = one.Actor.Stature < Giant ? MathF.Min(1f, strongest / one.Renderer.Transform.Scale.X) : 1f;
        scale *= MathF.Pow(MathF.Min(1f, View.Zoom), slowly);
        return one.Renderer.CastsShadow ? scale * (one.Actor.IsGreat ? great : 1f) / one.Figure.Text.Height : 1f;
    }

    /// <summary>Half a body, and twice as far out from behind a giant, who goes no farther than anybody else.</summary>
    protected override Vector2? ReachOf(Shown one) => !one.Fights ? null
        : new Vector2((Cast.All.Any(other => other.Fights && Room.IsBehind(one, other)) ? 1f : 0.5f) * MathF.Min(one.Tall / View.Unit, 3.6f));

    /// <summary>In a knot each goes as far as he may.</summary>
    protected override float Apart => 1.6f;

    public override void Arrange()
    {
        base.Arrange();
        foreach (var one in Cast.All)
            if (one is { Renderer.Clip: Clip.Attack } && Cast.Find(one.Actor.Foe) is { } foe)
                one.Place += LungeAt(foe, one);
    }

    /// <summary>Whoever strikes goes into his blow, and comes back: so one sees whom he means.</summary>
    static Vector2 LungeAt(Shown foe, Shown one)
    {
        const float far = 0.24f, near = 1.6f;
        var (strike, way) = (Clip.Attack.Strike(), foe.Place - one.Place);
        if (way == Vector2.Zero || way.Length() > near * one.Height)
            return default;
        var force = Pose.Keys(one.Renderer.Phase, 0f, 0f, 0.6f * strike, -0.3f, strike, 1f, MathF.Min(0.98f, strike + 0.3f), 0f);
        return Vector2.Normalize(way) * (far * one.Height * force);
    }

    /// <summary>Their faces are worth more than the truth.</summary>
    protected override float MostTurned(Shown one) => one.Renderer.Clip is Clip.Attack or Clip.Shoot or Clip.Cast ? 62f : 45f;

    /// <summary>Nobody who fights a giant is hidden by him, nor whoever does something great by anybody.</summary>
    public override float DepthOf(Shown one) =>
        one.Place.Y + (one.Actor.IsGreat ? 2f * Screen.Height : one.Actor.Stature > Giant ? -0.6f * one.Tall : 0f);

    /// <summary>So many cast at once that all of it is pale, and thin.</summary>
    public override float ShareOf(ParticleSystem system) => 0.35f * base.ShareOf(system);
    protected override float ShareOfThrows => 0.6f;

    /// <summary>What flies between them is on the ground already.</summary>
    public override void DrawBefore() { }

    /// <summary>Whom to fear most has a light around him.</summary>
    public override void DrawOnGround()
    {
        const float broad = 2.4f, bright = 0.9f;
        base.DrawOnGround();
        foreach (var one in Cast.All)
            if (one is { IsUp: true, Actor.HasCrown: true })
                DrawGlow(one.Middle, broad * one.Tall, Actor.Gold with { W = bright });
        base.DrawBefore();
        if (BattleManager.Instance is { started: false })
            DrawRows();
    }

    /// <summary>Until the fight begins, a strip of ground under each row of three tells who stands in front.</summary>
    void DrawRows()
    {
        const float half = 7.4f, before = 0.9f, behind = 1.5f, faint = 0.16f;
        var white = Pictures.Get("white").Inner;
        foreach (var one in Cast.All)
            if (one.Actor is { Post: 1 or 4 or 7 } middle && one.Renderer.Transform.Position is var place)
            {
                Vector2 Corner(float x, float z) => View.ToPixels(place with { X = place.X + x, Z = z });
                // Towards its ends it is gone.
                foreach (var end in (ReadOnlySpan<float>)[-half, half])
                    SpriteBatch.Quad(white, Corner(-behind, 0f), Corner(-behind, end), Corner(before, end), Corner(before, 0f),
                        middle.Line with { W = faint * (4f - middle.Post / 3) }, Paint.Silhouette, 0f, middle.Line with { W = 0f });
            }
    }
}
