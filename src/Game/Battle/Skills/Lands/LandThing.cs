namespace Quillmark;

/// <summary>A land with one thing at a time, at which the player shoots or which goes after a while.</summary>
public abstract class LandThing : Land
{
    /// <summary>
    /// Indexes of the row's first numbers: seconds between two things, and seconds for which one stays; 0 until it is broken.
    /// </summary>
    const int Pause = 0, Patience = 1;

    Countdown next, end;
    Particle? sign, ground;

    /// <summary>Seconds until the first thing appears.</summary>
    protected virtual float Start => 7f;

    /// <summary>Returns where the next thing appears; null for not yet.</summary>
    protected virtual Vector3? Choose() => new(Battle.RandomRange(-13f, 0f), 0f, Battle.RandomRange(-8f, 8f));

    /// <summary>Whether the thing is always drawn in front of all units.</summary>
    protected virtual bool IsBeforeAll => false;

    /// <summary>The units that the thing reaches; the ground shows their area.</summary>
    protected virtual Targets Reach => default;

    /// <summary>Name of the particle that shows this area.</summary>
    protected virtual string Ground => "Land_Reach";

    /// <summary>Name of the sign over the thing while it is ripe.</summary>
    protected virtual string Mark => "Land_Sign";

    /// <summary>Called once a tick while the thing stands.</summary>
    protected virtual void Stand() { }

    /// <summary>Called when the player has covered the thing with a card.</summary>
    protected virtual void Suffer(MagicEffect card) { }

    /// <summary>Called when the player has broken the thing.</summary>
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

    /// <summary>Keeps the sign and the area at the thing's place.</summary>
    void Show()
    {
        sign!.IsShown = IsRipe;
        Lift(Thing!, IsRipe || IsBeforeAll);
        sign.gameObject.Transform.Position = Place;
        ground?.Move(Reach.Area);
    }
}
