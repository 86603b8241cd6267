namespace Quillmark.Desktop;

/// <summary>
/// The player's commander holds a wall, with heroes beside him and in the field before it; the enemies come down the field.
/// </summary>
sealed class WallFight(Props props, Limelight limelight) : Fight(props, limelight)
{
    public override bool HasWall => true;

    /// <summary>
    /// Heroes on the wall only move sideways, and not as far as the cannon's button. So do fairies, which a large commander would hide.
    /// </summary>
    protected override Vector2? ReachOf(Shown one) => one.Actor switch
    {
        { Side: Side.Own, Part: Part.Holder } => new Vector2(1f, 0f),
        { Side: Side.Own, Part: Part.Fairy } => new Vector2(3f, 0f),
        _ => base.ReachOf(one),
    };

    /// <summary>
    /// Enemies that leap at somebody on the wall are drawn in front of it. Heroes who come near it or are thrown behind it are drawn farther
    /// up the field, or the commander and those beside him would hide them.
    /// </summary>
    protected override Vector2 Keep(Shown one)
    {
        const float wall = 14.5f, clear = 11f;
        return one is { Fights: true, Actor: { Side: Side.Foe } or { Part: Part.Fighter } }
            ? one.Place with { Y = MathF.Min(one.Place.Y, View.ToPixels(Vector3.UnitX * (one.Actor.Side == Side.Foe ? wall : clear)).Y) }
            : one.Place;
    }

    /// <summary>Heroes on the wall are drawn over the commander, whose hat and cape would hide them.</summary>
    public override float DepthOf(Shown one) => base.DepthOf(one) + (one.Actor.Part == Part.Holder ? Screen.Height : 0f);
}
