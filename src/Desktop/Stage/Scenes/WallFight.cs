namespace Quillmark.Desktop;

/// <summary>
/// The player's commander holds a wall, with heroes beside him and in the field before it; the enemies come down the field.
/// </summary>
sealed class WallFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    /// <summary>Whoever holds the wall steps only to the side.</summary>
    protected override Vector2? ReachOf(Shown one) =>
        one.Actor is { Side: Side.Own, Part: Part.Holder } ? new Vector2(3f, 0f) : base.ReachOf(one);

    /// <summary>The commander's hat and cape hide none of those beside him.</summary>
    public override float DepthOf(Shown one) => base.DepthOf(one) + (one.Actor.Part == Part.Holder ? Screen.Height : 0f);
}
