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
