namespace Quillmark;

// What the player breaks when the enemies stand right.

/// <summary>Whoever is in its reach loses a share of his life.</summary>
public abstract class FieldBlast(string look) : LandThing
{
    public override bool IsRipe => Reach.Count() > 1;

    protected override void Break()
    {
        Show(look, Place, Space.LookRotation(Onward)).Over(Reach.Area, 0.6f);
        foreach (var unit in Reach)
        {
            Wound(unit, Pct(3));
            Shake(unit);
        }
    }

    protected virtual void Shake(BattleUnit unit) { }
}

/// <summary>A mushroom: all around it fall asleep, friend or foe.</summary>
public sealed class UnitSkill4009() : FieldBlast("Land_Sleep")
{
    public override bool IsRipe => Enemies.InCircle(Place, Sec(2)).Count() > Allies.InCircle(Place, Sec(2)).Count() + 1;

    protected override Targets Reach => Everyone.OffWall.InCircle(Place, Sec(2));
    protected override void Shake(BattleUnit unit) => Give(unit, Stun(Sec(4)));
}
