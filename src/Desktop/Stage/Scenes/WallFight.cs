namespace Quillmark.Desktop;

/// <summary>
/// The player's commander holds a wall, with heroes beside him and in the field before it; the enemies come down the field.
/// </summary>
sealed class WallFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    public override bool HasWall => true;

    /// <summary>Whoever holds the wall steps only to the side; so do fairies, out from behind a large commander.</summary>
    protected override Vector2? ReachOf(Shown one) =>
        one.Actor is { Side: Side.Own, Part: Part.Holder or Part.Fairy } ? new Vector2(3f, 0f) : base.ReachOf(one);

    /// <summary>
    /// Who leaps at somebody on the wall comes as far as the wall, and so does a hero whom a blow throws behind it: nobody is lost from sight.
    /// </summary>
    protected override Vector2 Keep(Shown one)
    {
        const float wall = 14.5f;
        return one is { Fights: true, Actor: { Side: Side.Foe } or { Part: Part.Fighter } }
            ? one.Place with { Y = MathF.Min(one.Place.Y, View.ToPixels(Vector3.UnitX * wall).Y) } : one.Place;
    }

    /// <summary>The commander's hat and cape hide none of those beside him.</summary>
    public override float DepthOf(Shown one) => base.DepthOf(one) + (one.Actor.Part == Part.Holder ? Screen.Height : 0f);
}
