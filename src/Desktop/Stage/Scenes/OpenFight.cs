namespace Quillmark.Desktop;

/// <summary>
/// The commander walks alone, with no wall before him: he has to leave the ground on which something will strike, so one sees where he
/// stands.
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
