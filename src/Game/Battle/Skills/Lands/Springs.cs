namespace Quillmark;

// What knows neither friend nor foe: it is up to the player whom it serves.

/// <summary>A lantern that heals whoever stands in its light.</summary>
public sealed class UnitSkill4015 : LandThing
{
    Interval pulse = new(1f);

    public override bool IsRipe => Enemies.InCircle(Place, Sec(2)).Count() > Allies.OffWall.InCircle(Place, Sec(2)).Count();

    protected override Targets Reach => Everyone.OffWall.InCircle(Place, Sec(2));
    protected override string Ground => "Land_Light";

    protected override void Stand()
    {
        if (pulse.Strikes())
            Nurse(Pct(3));
    }
}
