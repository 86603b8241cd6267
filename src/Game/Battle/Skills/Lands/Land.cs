namespace Quillmark;

/// <summary>
/// The rule of a land: the things on its field, and what the player's shots and cards do to them. It is a skill of the player's wall. Units
/// don't fight the things, which are removed with the land. This file has what the stage and the HUD read, and the land's life cycle;
/// Land.Words.cs has the methods with which lands are written.
/// </summary>
public abstract partial class Land : UnitSkill
{
    /// <summary>
    /// How near a unit is to what awaits it, from 0 to 1; the sign for that, whether the player should prevent it, and how much higher than
    /// usual the sign hangs.
    /// </summary>
    public readonly record struct Brink(float Share, string Sign = "", bool IsThreat = false, float Up = 0f);

    readonly List<BattleUnit> things = [];
    readonly List<Particle> signals = [];
    readonly Account won = new(LabelKind.Way), lost = new(LabelKind.Loss);
    Countdown aimed, telling;
    LandNews? told;

    // The land's things, and what the player does about them

    /// <summary>The thing that the land is about now, if any.</summary>
    public BattleUnit? Thing { get; protected set; }

    /// <summary>Whether the player should shoot at the thing now; a sign over it says so.</summary>
    public virtual bool IsRipe => false;

    /// <summary>Where a player who understands this land would shoot now; null for at the enemies.</summary>
    public virtual Vector3? Aim => IsRipe ? Thing?.position : null;

    /// <summary>The thing that a tap should hit now, which is highlighted; null if it should hit the ground, an enemy or nothing.</summary>
    public virtual BattleUnit? Asked
    {
        get
        {
            const float near = 1f;
            return Aim is not { } place ? null : IsRipe && Thing != null ? Thing : TargetAt(place, near);
        }
    }

    /// <summary>The number of taps by which the player did the right thing.</summary>
    public int Answers { get; protected set; }

    /// <summary>Whether the player has shown that he understands this battle.</summary>
    public virtual bool IsUnderstood => Answers >= 3;

    /// <summary>
    /// Name of a text that tells the player after the battle what he has missed; null for the land's own rule, if he hasn't understood it.
    /// </summary>
    public virtual string? Missed => null;

    /// <summary>How often the land's rule has struck a boss.</summary>
    public int Feats { get; private set; }

    /// <summary>The number of the player's deeds in this land that the result shows.</summary>
    public virtual int Deeds => Feats;

    /// <summary>The share that is left of the time in which a hit counts most; 0 if it isn't shown.</summary>
    public virtual float TimeLeft => 0f;

    /// <summary>Whether the player's commander stands where something is about to come down.</summary>
    public virtual bool IsUnderFire => false;

    /// <summary>How often the wall was breached while the boss fought.</summary>
    public int Breaches { get; private set; }

    /// <summary>The unit that has breached the wall last.</summary>
    public BattleUnit? Breacher { get; private set; }

    // Taps

    /// <summary>The units that a tap hits before all others.</summary>
    public virtual IEnumerable<BattleUnit> Targets => IsRipe && Thing != null ? [Thing] : [];

    /// <summary>The targets that are highlighted, because a tap on them does what the land asks for now.</summary>
    public virtual IEnumerable<BattleUnit> Highlighted => IsRipe ? Targets : [];

    /// <summary>Returns the thing near a point that waits for the player's shots; null if there is none.</summary>
    public BattleUnit? TargetAt(Vector3 point, float reach) =>
        things.Find(thing => thing.modelPoints?.Actor is { IsToTap: true }
            && BattleCore.GetDistance(thing.position, point) < thing.bodyRadius + reach);

    /// <summary>All things that are highlighted because a tap on them counts now.</summary>
    public IEnumerable<BattleUnit> ToTap => things.Where(static thing => thing.modelPoints?.Actor is { IsToTap: true });

    // Looks and messages

    /// <summary>Whether the advice about the boss can be followed now. It is hidden while the player can't see what to strike.</summary>
    public virtual bool IsBossOpen => true;

    /// <summary>Whether the prize that the land's tale is about has been taken from the player's wall.</summary>
    public virtual bool IsRobbed => false;

    /// <summary>Returns where the unit is drawn, so that the water's depth fits the picture.</summary>
    protected static Vector3 SeenAt(BattleUnit unit) => unit.modelPoints?.Seen(SocketName.Root) ?? unit.position;

    public virtual LandLook LookOf(BattleUnit unit) => new();

    /// <summary>Whether the unit has gone where it can't be seen.</summary>
    public bool Hides(BattleUnit unit) => LookOf(unit).Size < 0.5f;

    /// <summary>Whether the player shouldn't shoot at the unit now. Usually because it has gone where it can't be seen.</summary>
    public virtual bool IsNoTarget(BattleUnit unit) => Hides(unit);

    /// <summary>Returns what awaits a unit; a disc over its head fills up until it happens.</summary>
    public virtual Brink BrinkOf(BattleUnit unit) => default;

    /// <summary>Returns the number on a coin over the unit; 0 for no coin.</summary>
    public virtual int NumberOn(BattleUnit unit) => 0;

    /// <summary>The message that is shown now: for a moment what has just happened, else the situation.</summary>
    public LandNews? News => telling.IsRunning ? told : Situation;

    /// <summary>Whether a message still holds, even while another one is shown.</summary>
    public bool IsSo(LandNews news) => news == Situation || telling.IsRunning && news == told;

    protected virtual LandNews? Situation => null;

    /// <summary>Name of a text that is shown across the field when a part of the battle begins.</summary>
    public virtual string? Chapter => null;

    /// <summary>Whether that part begins with trouble for the player.</summary>
    public virtual bool IsChapterTrouble => false;

    // Sides

    /// <summary>Whether the enemy has put up the land's things and profits from them.</summary>
    protected virtual bool IsTheirs => false;

    protected override int Side => IsTheirs ? master.enemyCamp : master.camp;
    protected override bool IsByHand => !IsTheirs;
    protected override bool IsPlayers => true;

    /// <summary>The enemy's thing is the source of its hits, so that the player learns what has destroyed his wall.</summary>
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

    /// <summary>Places the land's things and adds its event handlers.</summary>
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
        const float flight = 0.6f;
        aimed.Set(flight);
        if (IsAnswer(point))
            Answers++;
    });

    /// <summary>Whether a tap at this place does what the land asks for now.</summary>
    protected virtual bool IsAnswer(Vector3 point)
    {
        const float near = 3f;
        return Aim is { } asked && BattleCore.GetDistance(point, asked) < near;
    }

    void Reckon()
    {
        aimed.Ends();
        telling.Ends();
        won.Tell();
        lost.Tell(master.HPPct);
    }

    /// <summary>Adds up changes that come close together and shows them as one number in percent; for the wall, what it has left.</summary>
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
            var percent = Math.Round((left ?? sum) * 100);
            // A wall that was mended meanwhile needs no alarm, and a boss who is on his way is no longer far.
            if (sum >= Worth && (left != null ? percent < 100 : Battle.boss == null && Battle.progress < Battle.progressNeed))
                BattleUIManager.Instance?.ShowDamageLabel(percent, place, kind, false);
            sum = 0;
        }
    }
}
