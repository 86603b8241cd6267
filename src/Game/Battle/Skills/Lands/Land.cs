namespace Quillmark;

/// <summary>
/// What a land has on its field, and what the player's own shots and cards do to it. His wall carries it as a skill. Whatever it puts up
/// nobody fights, and it goes with the land. This file holds what the picture and the HUD ask of it, and its life; Land.Words.cs the words
/// in which lands are written.
/// </summary>
public abstract partial class Land : UnitSkill
{
    /// <summary>
    /// How near somebody is to what awaits him, from 0 to 1; the picture that tells it, whether the player had better prevent it, and how
    /// much higher than usual it hangs.
    /// </summary>
    public readonly record struct Brink(float Share, string Sign = "", bool IsThreat = false, float Up = 0f);

    readonly List<BattleUnit> things = [];
    readonly List<Particle> signals = [];
    readonly Account won = new(LabelKind.Way), lost = new(LabelKind.Loss);
    Countdown aimed, telling;
    LandNews? told;

    // What stands there, and what the player does about it

    /// <summary>The one that it is about now.</summary>
    public BattleUnit? Thing { get; protected set; }

    /// <summary>Whether the player had better shoot at it now. A sign over it tells him.</summary>
    public virtual bool IsRipe => false;

    /// <summary>Where somebody who understands this land would shoot now; null for at the enemies.</summary>
    public virtual Vector3? Aim => IsRipe ? Thing?.position : null;

    /// <summary>What it is that a tap counts on now; null for the ground, an enemy or nothing. It stands out from the crowd.</summary>
    public virtual BattleUnit? Asked
    {
        get
        {
            const float near = 1f;
            return Aim is not { } place ? null : IsRipe && Thing != null ? Thing : TargetAt(place, near);
        }
    }

    /// <summary>So many of the player's taps did something about it.</summary>
    public int Answers { get; protected set; }

    /// <summary>The player has shown that he knows what this battle is about.</summary>
    public virtual bool IsUnderstood => Answers >= 3;

    /// <summary>
    /// The name of a text that tells afterwards what he has missed; null for the land's own rule, if he hasn't understood it.
    /// </summary>
    public virtual string? Missed => null;

    /// <summary>So often the land's own way has struck a boss: each time is worth to be seen.</summary>
    public int Feats { get; private set; }

    /// <summary>What the result counts of all that the player has done there.</summary>
    public virtual int Deeds => Feats;

    /// <summary>How much is left of the time in which a blow there counts most, as a share; 0 where nobody need know.</summary>
    public virtual float TimeLeft => 0f;

    /// <summary>The player stands where something is about to come down.</summary>
    public virtual bool IsUnderFire => false;

    /// <summary>So often he has struck the wall because nobody stopped him.</summary>
    public int Breaches { get; private set; }

    /// <summary>Who has struck it last.</summary>
    public BattleUnit? Breacher { get; private set; }

    // What a tap means

    /// <summary>What a tap means before all who stand there.</summary>
    public virtual IEnumerable<BattleUnit> Targets => IsRipe && Thing != null ? [Thing] : [];

    /// <summary>What waits there for the player's shots; null for nothing.</summary>
    public BattleUnit? TargetAt(Vector3 point, float reach) =>
        things.Find(thing => thing.modelPoints?.Actor is { IsToTap: true }
            && BattleCore.GetDistance(thing.position, point) < thing.bodyRadius + reach);

    /// <summary>All that shines because a tap counts on it now.</summary>
    public IEnumerable<BattleUnit> ToTap => things.Where(static thing => thing.modelPoints?.Actor is { IsToTap: true });

    // What it looks like

    /// <summary>What is told about its boss can be done now: nobody is told to strike what he doesn't see.</summary>
    public virtual bool IsBossOpen => true;

    /// <summary>What its tale is about isn't on the player's wall now.</summary>
    public virtual bool IsRobbed => false;

    /// <summary>Where the picture has him: nobody stands in water where one sees dry land.</summary>
    protected static Vector3 SeenAt(BattleUnit unit) => unit.modelPoints?.Seen(SocketName.Root) ?? unit.position;

    public virtual LandLook LookOf(BattleUnit unit) => new();

    /// <summary>Whether he has gone where nobody sees him.</summary>
    public bool Hides(BattleUnit unit) => LookOf(unit).Size < 0.5f;

    /// <summary>What somebody is on his way to; a disc over his head fills up until it happens.</summary>
    public virtual Brink BrinkOf(BattleUnit unit) => default;

    /// <summary>A coin over it tells so many; 0 for none.</summary>
    public virtual int NumberOn(BattleUnit unit) => 0;

    /// <summary>What it calls out now: for a moment what has just happened, else how things stand.</summary>
    public LandNews? News => telling.IsRunning ? told : Situation;

    /// <summary>Whether that still holds, also while something else is called out.</summary>
    public bool IsSo(LandNews news) => news == Situation || telling.IsRunning && news == told;

    protected virtual LandNews? Situation => null;

    /// <summary>The name of a text that stands across the field as soon as it is so: a part of the battle begins.</summary>
    public virtual string? Chapter => null;

    // Whose it is

    /// <summary>The enemy has put it there, and gains by it.</summary>
    protected virtual bool IsTheirs => false;

    protected override int Side => IsTheirs ? master.enemyCamp : master.camp;
    protected override bool IsByHand => !IsTheirs;
    protected override bool IsPlayers => true;

    /// <summary>Who loses his wall to it shall know.</summary>
    protected override DamagePackage HitOf(double factor, double plus) =>
        new(IsTheirs && Thing != null ? Thing : master, factor, plus, damageTag);

    public sealed override void InitOK()
    {
        CountAnswers();
        Begin();
        On(Ev.TimeUpdate, Reckon);
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (dead == Battle.boss)
                signals.ForEach(static signal => signal.IsShown = false);
        });
    }

    /// <summary>What it puts up, and what it listens to.</summary>
    protected abstract void Begin();

    public override void RemoveSelf()
    {
        while (things.Count > 0)
            TakeAway(things[^1]);
        Thing = null;
        base.RemoveSelf();
    }

    void CountAnswers() => WhenTapped(point =>
    {
        const float near = 3f, flight = 0.6f;
        aimed.Set(flight);
        if (Aim is { } asked && BattleCore.GetDistance(point, asked) < near)
            Answers++;
    });

    void Reckon()
    {
        aimed.Ends();
        telling.Ends();
        won.Tell();
        lost.Tell(master.HPPct);
    }

    /// <summary>What comes together is told as one number, in percent; of the wall what it has left.</summary>
    sealed class Account(int kind)
    {
        const double Worth = 0.02;

        Countdown rest;
        double sum;
        Vector3 place;

        public void Add(double share, Vector3 at)
        {
            (sum, place) = (sum + share, at);
            rest.Set(0.4f);
        }

        public void Tell(double? left = null)
        {
            if (!rest.Ends())
                return;
            if (sum >= Worth && (left != null || Battle.boss == null))
                BattleUIManager.Instance?.ShowDamageLabel(Math.Round((left ?? sum) * 100), place, kind, false);
            sum = 0;
        }
    }
}
