namespace Quillmark;

/// <summary>A land where one thing comes after the other, each alone: the player shoots at it, or lets it wait until it goes.</summary>
public abstract class LandThing : Land
{
    /// <summary>Numbers that all of them have: seconds between two, and how long one waits; 0 until it is broken.</summary>
    const int Pause = 0, Patience = 1;

    Countdown next, end;
    Particle? sign, ground;

    /// <summary>Seconds until the first one.</summary>
    protected virtual float Start => 7f;

    /// <summary>Where the next one comes; null for not yet.</summary>
    protected virtual Vector3? Choose() => new(Battle.RandomRange(-13f, 0f), 0f, Battle.RandomRange(-8f, 8f));

    /// <summary>The player has to see it, whoever stands before it.</summary>
    protected virtual bool IsBeforeAll => false;

    /// <summary>Whom it reaches; the ground shows it.</summary>
    protected virtual Targets Reach => default;

    /// <summary>What that ground looks like.</summary>
    protected virtual string Ground => "Land_Reach";

    /// <summary>What is seen at its place while it is ripe.</summary>
    protected virtual string Mark => "Land_Sign";

    /// <summary>Once a tick.</summary>
    protected virtual void Stand() { }

    /// <summary>The player has laid a card on it.</summary>
    protected virtual void Suffer(MagicEffect card) { }

    /// <summary>The player has broken it.</summary>
    protected virtual void Break() { }

    protected override void Begin()
    {
        next.Set(Start);
        On(Ev.TimeUpdate, Step);
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (Thing != null && card.Covers(Thing))
                Suffer(card);
        });
    }

    protected void Appear()
    {
        if (Choose() is not { } place)
        {
            next.Set(1f);
            return;
        }
        Thing = Put(id, place, IsTarget);
        end.Set(Sec(Patience));
        sign = Signal(Mark, Place);
        ground = !Reach.IsAsked ? null : Show(Ground, Place, seconds: Endless).Over(Reach.Area, Endless);
    }

    protected void BeBroken()
    {
        Thing!.modelPoints?.Break();
        Break();
        Clear();
    }

    protected virtual void Clear()
    {
        if (Thing == null)
            return;
        sign?.Delete();
        ground?.Delete();
        TakeAway(Thing);
        Thing = null;
        next.Set(Sec(Pause));
    }

    void Step()
    {
        if (Thing == null)
        {
            if (next.Ends())
                Appear();
            return;
        }
        Stand();
        if (Thing == null)
            return;
        if (end.Ends())
            Clear();
        else
            Show();
    }

    /// <summary>What belongs to it goes with it.</summary>
    void Show()
    {
        sign!.IsShown = IsRipe;
        Lift(Thing!, IsRipe || IsBeforeAll);
        sign.gameObject.Transform.Position = Place;
        ground?.Move(Reach.Area);
    }
}
