namespace Quillmark.Desktop;

/// <summary>
/// A fight of two teams of nine, or of nine against a boss. All figures are equally tall, whatever they are, so that nobody hides his own
/// row; only a boss is a giant.
/// </summary>
sealed class TeamFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    /// <summary>Stature from which a figure is a giant.</summary>
    const float Giant = 1.8f;

    /// <summary>Factor on figures in a wide window: there, the field is shown smaller, but has free room on both sides.</summary>
    static float Enlarged => Leaves.AreSideBySide ? 1.3f : 1f;

    static bool HasBegun => BattleManager.Instance is not { started: false };

    public override bool IsFromFront => true;
    public override float UsualHeight => 4f;

    /// <summary>
    /// Strong figures are a little larger, and those that use their named skill are much larger for a moment. When the camera zooms out to
    /// show all, figures shrink more slowly than the field.
    /// </summary>
    public override float SizeOf(Shown one)
    {
        const float strongest = 1.4f, great = 1.25f, slowly = -0.7f;
        var scale = one.Actor.Stature < Giant ? Enlarged * MathF.Min(1f, strongest / one.Renderer.Transform.Scale.X) : 1f;
        scale *= MathF.Pow(MathF.Min(1f, View.Zoom), slowly);
        return one.Renderer.CastsShadow ? scale * (one.Actor.IsGreat ? great : 1f) / one.Figure.Text.Height : 1f;
    }

    /// <summary>
    /// Half of a figure's height, or all of it behind a giant; in a wide window, twice as much sideways. Giants themselves move no farther
    /// than others.
    /// </summary>
    protected override Vector2? ReachOf(Shown one) => !one.Fights ? null
        : new Vector2(Leaves.AreSideBySide ? 2f : 1f, 1f)
            * ((Cast.All.Any(other => other.Fights && Room.IsBehind(one, other)) ? 1f : 0.5f) * MathF.Min(one.Tall / View.Unit, 3.6f));

    /// <summary>Great, so that figures in a crowd move as far as they may. Until the fight begins, they stay in their rows.</summary>
    protected override float Apart => HasBegun ? 1.6f : 1.6f / Enlarged;

    public override void Arrange()
    {
        base.Arrange();
        foreach (var one in Cast.All)
            if (one is { Renderer.Clip: Clip.Attack } && Cast.Find(one.Actor.Foe) is { } foe)
                one.Place += LungeAt(foe, one);
    }

    /// <summary>Returns how far a striking figure lunges at its opponent, before it comes back: this shows whom it strikes.</summary>
    static Vector2 LungeAt(Shown foe, Shown one)
    {
        const float far = 0.24f, near = 1.6f;
        var (strike, way) = (Clip.Attack.Strike(), foe.Place - one.Place);
        if (way == Vector2.Zero || way.Length() > near * one.Height)
            return default;
        var force = Pose.Keys(one.Renderer.Phase, 0f, 0f, 0.6f * strike, -0.3f, strike, 1f, MathF.Min(0.98f, strike + 0.3f), 0f);
        return Vector2.Normalize(way) * (far * one.Height * force);
    }

    /// <summary>Figures turn less than they should, so that their faces are seen.</summary>
    protected override float MostTurned(Shown one) => one.Renderer.Clip is Clip.Attack or Clip.Shoot or Clip.Cast ? 62f : 45f;

    /// <summary>A giant is drawn behind his opponents, and a figure that uses its named skill over all others.</summary>
    public override float DepthOf(Shown one) =>
        one.Place.Y + (one.Actor.IsGreat ? 2f * Screen.Height : one.Actor.Stature > Giant ? -0.6f * one.Tall : 0f);

    /// <summary>So many figures cast at once that effects are faint, and all that flies is thin.</summary>
    public override float ShareOf(ParticleSystem system) => 0.35f * base.ShareOf(system);
    protected override float ShareOfThrows => 0.6f;

    /// <summary>Draws nothing: DrawOnGround has already drawn all that flies between figures.</summary>
    public override void DrawBefore() { }

    /// <summary>Draws a glow around figures with a crown, and all that flies between figures, below all of them.</summary>
    public override void DrawOnGround()
    {
        const float broad = 2.4f, bright = 0.9f;
        base.DrawOnGround();
        foreach (var one in Cast.All)
            if (one is { IsUp: true, Actor.HasCrown: true })
                DrawGlow(one.Middle, broad * one.Tall, Actor.Gold with { W = bright });
        base.DrawBefore();
        if (!HasBegun)
            DrawRows();
    }

    /// <summary>Draws a strip of ground under each row of three, brightest under the front row, until the fight begins.</summary>
    void DrawRows()
    {
        const float half = 7.4f, before = 0.9f, behind = 1.5f, faint = 0.16f;
        var white = Pictures.Get("white").Inner;
        foreach (var one in Cast.All)
            if (one.Actor is { Post: 1 or 4 or 7 } middle && one.Renderer.Transform.Position is var place)
            {
                Vector2 Corner(float x, float z) => View.ToPixels(place with { X = place.X + x, Z = z });
                // The strip fades out towards both ends.
                foreach (var end in (ReadOnlySpan<float>)[-half, half])
                    SpriteBatch.Quad(white, Corner(-behind, 0f), Corner(-behind, end), Corner(before, end), Corner(before, 0f),
                        middle.Line with { W = faint * (4f - middle.Post / 3) }, Paint.Silhouette, 0f, middle.Line with { W = 0f });
            }
    }
}
