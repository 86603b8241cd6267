namespace Quillmark.Desktop;

/// <summary>
/// A fight in the air, far above the ground. The commander flies at the lower end of the view; enemies fly towards him and past him.
/// </summary>
sealed class SkyFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    public override bool MustBeLeft => true;
    protected override float SeenFrom => Barrel.FromAside;

    /// <summary>An enemy commander's machine and gun point at the player.</summary>
    public override Stance StanceOf(Shown one)
    {
        const float aiming = 1f, steepest = 24f;
        if (one is not { HasGun: true, IsUp: true } || one != Cast.Rival || Cast.Gunner is not { } player)
            return base.StanceOf(one);
        one.Facing = player.Place.X < one.Place.X ? -1f : 1f;
        var yaw = one.Facing * Barrel.FromFront;
        var lean = (one.Cache.BarrelOf(one.Figure, Clip.Defy, aiming, yaw) * one.Height).LeanTo(player.Place - one.Place);
        return new Stance(Clip.Defy, aiming, yaw, Math.Clamp(lean, -steepest, steepest));
    }

    /// <summary>Enemies fade out once they have passed the commander: the interface below would half hide them.</summary>
    public override float PresenceOf(Shown one) => one.Actor.Side != Side.Foe || Cast.Gunner is not { } gunner ? base.PresenceOf(one)
        : 1f - Pose.Smooth(0f, 0.5f, (one.Place.Y - gunner.Place.Y) / gunner.Height);

    /// <summary>Things such as isles aren't darkened: they are as bright as the sky.</summary>
    public override Vector4 LightOn(Shown one) => one.Actor.Side == Side.None ? Vector4.One : base.LightOn(one);

    /// <summary>Draws small, pale shadows of all figures on the clouds far below.</summary>
    public override void DrawOnGround()
    {
        base.DrawOnGround();
        var aside = new Vector2(70f, 150f) * View.Unit / Paintings.PixelsPerUnit;
        foreach (var one in Cast.All)
            if (one.Renderer.CastsShadow)
                SpriteBatch.Draw(one.Sprite, one.Place + aside, new Vector2(one.Scale * 0.7f), 0f,
                    StagePainter.Shadow with { W = 0.07f }, Paint.Silhouette);
    }

    /// <summary>Draws a cloud under a figure that has no wings.</summary>
    public override void DrawBefore(Shown one)
    {
        if (!one.Fights || one.HasGun || one.Figure.Text.Rig is Rig.Fly or Rig.Static)
            return;
        var cloud = Pictures.Get("p.cloud", 2f).Centred;
        var width = MathF.Min(one.Sprite.Width * one.Scale, 0.75f * one.Tall);
        var place = new Vector2(one.Middle.X + 0.03f * one.Height * MathF.Sin(View.Seconds * 2f + one.Height),
            one.Place.Y + 0.06f * one.Tall);
        SpriteBatch.Draw(cloud, place, width / cloud.Width, 0f, Vector4.One with { W = one.Presence });
    }
}
