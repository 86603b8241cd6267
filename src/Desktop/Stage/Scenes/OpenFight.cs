namespace Quillmark.Desktop;

/// <summary>
/// A fight without a wall. The commander walks and has to leave ground that will be struck, so a ring shows where he stands.
/// </summary>
sealed class OpenFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    public override bool MustBeLeft => true;

    public override void DrawOnGround()
    {
        const float breadth = 0.7f;
        base.DrawOnGround();
        if (Cast.Gunner is not { } gunner)
            return;
        var ring = Pictures.Get("foot.ring", 1.5f).Centred;
        SpriteBatch.Draw(ring, gunner.Place, breadth * gunner.Height / ring.Width, 0f, Vector4.One);
    }
}
