namespace Quillmark;

/// <summary>A drum that makes the enemies faster as long as it stands. When it breaks, all who marched to it stop short.</summary>
public sealed class UnitSkill4019 : LandThing
{
    const float Shock = 2f;

    Interval pulse = new(1f);

    public override bool IsRipe => true;
    protected override bool IsTheirs => true;

    protected override void Stand()
    {
        if (pulse.Strikes())
            foreach (var unit in Allies)
                Give(unit, Buff(Int(2)));
    }

    protected override bool Stops(Projectile shot) => Touches(shot, Thing!);

    protected override void Suffer(Projectile shot)
    {
        if (--Thing!.HP <= 0)
            BeBroken();
    }

    protected override void Break()
    {
        foreach (var unit in Allies)
            Give(unit, Stun(Shock));
    }
}
