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

    /// <summary>An enemy who strikes at the wall right before somebody is seen through him.</summary>
    public override float PresenceOf(Shown one)
    {
        const float clear = 0.5f, haste = 0.1f;
        if (one.Actor is not { Side: Side.Own, Part: Part.Commander or Part.Holder or Part.Fairy })
            return 1f;
        var hides = Cast.All.Any(foe => foe.Actor.Side == Side.Foe && foe.Fights && MathF.Abs(foe.Place.X - one.Place.X) < 0.3f * one.Height
            && foe.Place.Y - 0.5f * foe.Tall > one.Place.Y - one.Tall && foe.Place.Y < one.Place.Y);
        return one.Presence + Math.Clamp((hides ? clear : 1f) - one.Presence, -haste, haste);
    }
}
