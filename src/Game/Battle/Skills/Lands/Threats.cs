namespace Quillmark;

// What the enemy has put there. It harms the player until he breaks it.

public abstract class Threat : LandThing
{
    protected override bool IsTheirs => true;
}

/// <summary>It bewitches a whole side as long as it stands. When it breaks, all who trusted in it stop short.</summary>
public abstract class Spell : Threat
{
    const float Shock = 2f;

    Interval pulse = new(1f);

    protected override void Stand()
    {
        if (pulse.Strikes())
            foreach (var unit in Allies)
                Give(unit, Buff(Int(2)));
    }

    protected override void Break()
    {
        foreach (var unit in Allies)
            Give(unit, Stun(Shock));
    }
}

/// <summary>A drum that makes them faster.</summary>
public sealed class UnitSkill4019 : Spell;

/// <summary>A cauldron that feeds those around it, and scalds them when it falls over.</summary>
public sealed class UnitSkill4014 : Threat
{
    Interval pulse = new(1f);

    protected override Targets Reach => Allies.InCircle(Place, Sec(2));
    protected override string Ground => "Land_Light";

    protected override void Stand()
    {
        if (pulse.Strikes())
            Nurse(Pct(3));
    }

    protected override void Break()
    {
        Show("Land_Spill", Place).Over(Reach.Area, 0.8f);
        foreach (var unit in Reach)
        {
            Wound(unit, Pct(4));
            Give(unit, Slow(3f));
        }
    }
}

/// <summary>Thorns that hold a hero.</summary>
public sealed class UnitSkill4018 : Threat
{
    Interval pulse = new(0.5f);
    BattleUnit? caught;

    protected override Vector3? Choose() => (caught = Enemies.OffWall.Random())?.position;

    protected override void Stand()
    {
        if (!pulse.Strikes())
            return;
        if (caught is not { IsDead: false })
        {
            Clear();
            return;
        }
        Give(caught, Stun(0.8f));
        Wound(caught, Pct(2));
    }
}
