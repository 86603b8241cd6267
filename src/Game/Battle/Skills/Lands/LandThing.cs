namespace Quillmark;

/// <summary>
/// What a land has on its field, and what the player's own shots and cards do to it. His wall carries it as a skill. Whatever it puts up nobody
/// fights, and it goes with the land.
/// </summary>
public abstract class LandThing : UnitSkill
{
    /// <summary>How near somebody is to what awaits him, from 0 to 1; the picture that tells it, and whether the player had better prevent it.</summary>
    public readonly record struct Brink(float Share, string Sign = "", bool IsThreat = false);

    /// <summary>However fast he fires.</summary>
    const float BetweenHits = 0.2f;

    /// <summary>Numbers that all of them have: seconds between two, and how long one waits; 0 until it is broken.</summary>
    const int Pause = 0, Patience = 1;

    /// <summary>What a boss suffers of what takes a share of others' life.</summary>
    const double OfBoss = 0.1;

    /// <summary>A cannon needs no aim: it clears the field for a breath, but brings the boss only so much nearer by those who fall in these seconds.</summary>
    const double OfCannon = 0.35;
    const float Cannonade = 1.3f;

    /// <summary>The line around what waits for the player's shots.</summary>
    protected static Vector4 Gold => FigureRenderer.Gold;

    static readonly Vector4 ember = new(1f, 0.62f, 0.16f, 1f);

    readonly List<BattleUnit> things = [];
    readonly Account won = new(LabelKind.Way), lost = new(LabelKind.Loss);
    Countdown next, end, whole, aimed, cannonade;
    Particle? sign, ground, hint;
    bool isLoaded;

    /// <summary>It stands there now.</summary>
    public BattleUnit? Thing { get; protected set; }

    /// <summary>Whether the player had better shoot at it now. A sign over it tells him.</summary>
    public virtual bool IsRipe => false;

    /// <summary>Where somebody who understands this land would shoot now; null for at the enemies.</summary>
    public virtual Vector3? Aim => IsRipe ? Thing?.position : null;

    /// <summary>So many of the player's own shots went there.</summary>
    public int Answers { get; private set; }

    /// <summary>What its tale is about isn't on the player's wall now.</summary>
    public virtual bool IsRobbed => false;

    /// <summary>Whoever shoots at it now only spoils it.</summary>
    public virtual bool IsToWaitFor => false;

    /// <summary>The name of a text that the player shall read as soon as it is so.</summary>
    public virtual string? News => null;

    /// <summary>What the land makes of somebody's looks: the share of him that is under water, and how many times as large he is.</summary>
    public virtual (float Depth, float Size) LookOf(BattleUnit unit) => (0f, 1f);

    /// <summary>Degrees by which he leans over: whoever falls tumbles.</summary>
    public virtual float SpinOf(BattleUnit unit) => 0f;

    /// <summary>What somebody is on his way to; a disc over his head fills up until it happens.</summary>
    public virtual Brink BrinkOf(BattleUnit unit) => default;

    /// <summary>So often the land's own way has struck a boss: each time is worth to be seen.</summary>
    public int Feats { get; private set; }

    /// <summary>So often he has struck the wall because nobody stopped him.</summary>
    public int Breaches { get; private set; }

    /// <summary>The line around him, where it isn't that of his side.</summary>
    public virtual Vector4? RimOf(BattleUnit unit) => null;

    /// <summary>What a tap means before all who stand there.</summary>
    public virtual IEnumerable<BattleUnit> Targets => IsForPeople && IsRipe && Thing != null ? [Thing] : [];

    /// <summary>Its deed is done to somebody whom the player taps, not to a place.</summary>
    public virtual bool IsForPeople => false;

    /// <summary>He comes with the enemies, and means no harm: he has the friends' colour.</summary>
    public virtual bool IsPeaceful(BattleUnit unit) => false;

    /// <summary>The enemy has put it there, and gains by it.</summary>
    protected virtual bool IsTheirs => false;

    /// <summary>How much of the wall was left when the waves had ended. It is mended then; but the more it was, the harder it greets their boss.</summary>
    public double Kept { get; private set; } = 1;

    /// <summary>The share of his life that a whole wall takes of a boss when he comes.</summary>
    public virtual double Salute => 0.18;

    protected override int Side => IsTheirs ? master.enemyCamp : master.camp;
    protected override bool IsByHand => !IsTheirs;
    protected override bool IsPlayers => true;
    protected override bool LiesWhereAimed => !IsTheirs;

    /// <summary>It has a line of gold around it.</summary>
    protected virtual bool IsTarget => true;

    /// <summary>The player has to see it, whoever stands before it.</summary>
    protected virtual bool IsBeforeAll => false;

    /// <summary>Whom it reaches; the ground shows it.</summary>
    protected virtual Targets Reach => default;

    /// <summary>What that ground looks like.</summary>
    protected virtual string Ground => "Land_Reach";

    /// <summary>What is seen at its place while it is ripe.</summary>
    protected virtual string Mark => "Land_Sign";

    /// <summary>Seconds until the first one.</summary>
    protected virtual float Start => 7f;

    /// <summary>What the gun's shots strike now, they strike by the player's will: it fires by itself, too, and that does nothing for him here.</summary>
    protected bool IsAimed => aimed.IsRunning;

    protected Vector3 Place => Thing!.position with { Y = 0f };

    /// <summary>Where the player shoots from.</summary>
    protected Vector3 Gun => (Commander?.theUnit ?? master).position;

    /// <summary>As soon as he fights.</summary>
    protected static BattleUnit? Boss => Battle.boss is { IsDead: false, prepareing: false } boss ? boss : null;

    public sealed override void InitOK()
    {
        CountAnswers();
        Begin();
        On(Ev.TimeUpdate, Reckon);
        On(Battle.events, Ev.EnterBossBattle, () => isLoaded = Salute > 0);
        if (Commander is { } commander)
            On(commander.events, Ev.UseCannon, (_, _) => cannonade.Set(Cannonade));
        On(Battle.events, Ev.UnitDead, unit =>
        {
            if (cannonade.IsRunning && unit.camp != master.camp)
                unit.progressProvide *= OfCannon;
        });
    }

    /// <summary>For whatever comes one after the other, and is there alone. Lands with another order have their own beginning.</summary>
    protected virtual void Begin()
    {
        next.Set(Start);
        On(Ev.TimeUpdate, Step);
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (Thing != null && card.Covers(Thing))
                Suffer(card);
        });
    }

    public override void RemoveSelf()
    {
        Clear();
        hint?.Delete();
        while (things.Count > 0)
            TakeAway(things[^1]);
        base.RemoveSelf();
    }

    void CountAnswers() => WhenShot(point =>
    {
        const float near = 3f, flight = 0.6f;
        aimed.Set(flight);
        if (Aim is { } asked && Space.Length((point - asked) with { Y = 0f }) < near)
            Answers++;
    });

    /// <summary>Something of Data/Monsters that only stands there.</summary>
    protected BattleUnit Put(int row, Vector3 at, bool isTarget = false)
    {
        var thing = Battle.PlaceThing(Side, at, BattleCore.GetUnitData(row)!);
        thing.modelPoints?.StandOn("", isTarget ? Gold : default);
        things.Add(thing);
        return thing;
    }

    /// <summary>What waits there for the player's shots; null for nothing.</summary>
    public BattleUnit? TargetAt(Vector3 point, float reach) =>
        things.Find(thing => thing.modelPoints?.Figure is { IsToTap: true } && Space.Length((thing.position - point) with { Y = 0f }) < thing.bodyRadius + reach);

    /// <summary>Nobody hides it, not even a hero on the wall.</summary>
    protected static void Lift(BattleUnit thing, bool isUp = true)
    {
        const int aboveWall = 3;
        if (thing.modelPoints?.Figure is { } figure)
            figure.SortingOrder = isUp ? aboveWall : 0;
    }

    /// <summary>The same, and everybody else stands on it.</summary>
    protected BattleUnit Lay(int row, Vector3 at)
    {
        var floor = Put(row, at);
        if (floor.modelPoints?.Figure is { } figure)
            figure.SortingOrder = -1;
        return floor;
    }

    /// <summary>Another figure in its place; one never sees both.</summary>
    protected void Become(int row, Vector3 at)
    {
        if (Thing is { } former)
            Dismiss(former);
        Thing = Put(row, at, IsTarget);
    }

    /// <summary>Nobody sees it lie there.</summary>
    protected void Dismiss(BattleUnit thing)
    {
        TakeAway(thing);
        thing.SetRelease(0f);
    }

    protected void TakeAway(BattleUnit thing)
    {
        things.Remove(thing);
        Battle.RemoveThing(thing);
    }

    /// <summary>Everybody, once: those who are there, and whoever comes.</summary>
    protected void ForEverybody(Action<BattleUnit> then)
    {
        void Meet(BattleUnit unit)
        {
            if (unit.unitType != UnitType.Building)
                then(unit);
        }
        On(Battle.events, Ev.UnitCreate, Meet);
        foreach (var unit in Everyone.WithComing)
            Meet(unit);
    }

    /// <summary>Something lies across the field, and ends here: the heroes wait behind it, and whoever comes on foot has a mind of his own for it.</summary>
    protected void Divide(float end, Func<UnitAIController, UnitAIController> mind) => ForEverybody(unit =>
    {
        if (!unit.onWall && !unit.canFly)
            unit.SetAI(unit.camp == master.camp ? new Guard(unit.ai, end) : mind(unit.ai));
    });

    /// <summary>As long as it is so, a boss suffers so much more. Nobody is one yet when he comes.</summary>
    protected void Soften(double share, Func<BattleUnit, bool> isSo) => ForEverybody(unit =>
        On(unit.events, Ev.SufferDamagePct, (_, _) => unit.isBoss && isSo(unit) ? -share : 0));

    /// <summary>A card of the player's does to them what a shot does.</summary>
    protected void WhenCovered<T>(List<T> all, Func<T, BattleUnit?> look, Action<T> then) => On(Battle.events, Ev.UseMagic, card =>
    {
        foreach (var one in all.ToArray())
            if (look(one) is { } unit && card.Covers(unit))
                then(one);
    });

    /// <summary>A sign hangs over what is worth a shot now.</summary>
    protected void Hint(Vector3? place, string look = "Land_Sign")
    {
        if (place is { } there)
            (hint ??= Show(look, there, seconds: Endless)).gameObject.Transform.Position = there;
        if (hint != null)
            hint.IsShown = place != null;
    }

    /// <summary>The same for where the player has a choice: once he has made it a few times, he needs no advice.</summary>
    protected void Advise(Vector3? place, string look = "Land_Sign")
    {
        const int lessons = 3;
        Hint(Answers < lessons ? place : null, look);
    }

    /// <summary>He walks faster than he can, by this share of his pace. Once for each step.</summary>
    protected static void Hasten(BattleUnit unit, float share) =>
        unit.transform.position += unit.transform.forward * unit.MoveSpeed * share * BattleConst.deltaTime2;

    /// <summary>How hot somebody is, from 0 to 1: the hotter, the more light is around him.</summary>
    protected static void Glow(BattleUnit unit, float heat, Vector4? skin = null)
    {
        const float line = 6f;
        var wide = unit.isBoss ? 40f : 12f;
        unit.modelPoints?.SetDefaultProperty(skin ?? Vector4.Lerp(Vector4.One, ember, heat * 0.6f), heat > 0f ? ember : default, 1f, line + wide * heat);
        unit.modelPoints?.SetPropertyBlock();
    }

    /// <summary>What somebody wears as long as it matters: it is seen before him, in any crowd.</summary>
    protected static void Wear(Particle? badge, BattleUnit unit)
    {
        if (badge != null)
            badge.gameObject.Transform.Position = (unit.modelPoints?.Seen(SocketName.Root) ?? unit.position) + Vector3.UnitX * 0.5f;
    }

    /// <summary>Where the next one comes; null for not yet.</summary>
    protected virtual Vector3? Choose() => new(Battle.RandomRange(-13f, 0f), 0f, Battle.RandomRange(-8f, 8f));

    /// <summary>Once a tick.</summary>
    protected virtual void Stand() { }

    /// <summary>Whether a shot of the player's gun ends at it.</summary>
    protected virtual bool Stops(Projectile shot) => false;

    /// <summary>The player's gun has hit it.</summary>
    protected virtual void Suffer(Projectile shot) { }

    /// <summary>The player has laid a card on it.</summary>
    protected virtual void Suffer(MagicEffect card) { }

    /// <summary>The player has broken it.</summary>
    protected virtual void Break() { }

    /// <summary>A share of its life, whatever protects it.</summary>
    protected void Wound(BattleUnit unit, double share)
    {
        var wasFalling = unit.deathTrigger;
        Strike(unit, 0, unit.MaxHP * share * (unit.isBoss ? OfBoss : 1), DamageType.Real);
        if (unit.deathTrigger && !wasFalling)
            Praise(unit);
    }

    /// <summary>The land's own way strikes somebody by a share of his life. To do it to a boss is worth to be seen.</summary>
    protected void Punish(BattleUnit unit, double share)
    {
        Feats += unit.isBoss ? 1 : 0;
        Strike(unit, 0, unit.MaxHP * share, DamageType.Real);
    }

    /// <summary>Who falls by the land's own way brings the boss nearer than others do.</summary>
    protected void Praise(BattleUnit fallen)
    {
        fallen.progressProvide *= 2;
        won.Add(fallen.progressProvide / Battle.progressNeed, fallen.position);
    }

    /// <summary>What the player has done there brings the boss so much nearer, without anybody's fall.</summary>
    protected void Advance(double share, Vector3 at)
    {
        Battle.Progress += Battle.progressNeed * share;
        won.Add(share, at);
    }

    /// <summary>Nobody has stopped it: it costs a share of the wall's life.</summary>
    protected void Breach(double share)
    {
        Breaches += Boss == null ? 0 : 1;
        Strike(master, 0, master.MaxHP * share, DamageType.Real);
        lost.Add(share, master.position + new Vector3(-4f, 0f, 5f));
    }

    void Reckon()
    {
        aimed.Ends();
        cannonade.Ends();
        won.Tell();
        lost.Tell();
        if (Battle.boss == null)
            Kept = master.HPPct;
        else if (isLoaded && Boss is { } boss)
        {
            isLoaded = false;
            Greet(boss);
        }
    }

    void Greet(BattleUnit boss)
    {
        const int balls = 3;
        const float breadth = 5f, between = 0.15f;
        for (var i = 0; i < balls; i++)
        {
            var from = master.position + new Vector3(0f, 3f, (i - balls / 2) * breadth);
            In(between * i, () => Throw("Wall_Ball", from, boss, null, 30f, "Siege_Hit",
                () => Strike(boss, 0, boss.MaxHP * Salute * Kept / balls, DamageType.Real)));
        }
    }

    /// <summary>What comes together is told as one number, in percent.</summary>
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

        public void Tell()
        {
            if (!rest.Ends())
                return;
            if (sum >= Worth && (kind == LabelKind.Loss || Battle.boss == null))
                BattleUIManager.Instance?.ShowDamageLabel(Math.Round(sum * 100), place, kind, false);
            sum = 0;
        }
    }

    /// <summary>So many at once are worth a cheer.</summary>
    protected void Tally(Vector3 at, int count)
    {
        const int few = 3;
        if (count < few)
            return;
        Show("Land_Triumph", at);
        BattleUIManager.Instance?.ShowDamageLabel(count, at, LabelKind.Tally, false);
    }

    /// <summary>An enemy whom the land itself leads to the wall: he doesn't fight, and others hurt him only by a share of their blows.</summary>
    protected BattleUnit? Lead(int army, Vector3 from, double blows, double progress)
    {
        if (BattleCore.GetUnitData(army) is not { } data)
            return null;
        Battle.ApplyLVMultiper(data);
        (data.skills, data.unitType) = ([], UnitType.Building);
        var forward = Space.LookRotation(BattleCore.GetForwardByCamp(master.enemyCamp));
        if (Battle.CreateOneUnit(master.enemyCamp, from, forward, data, true, null, false) is not { } unit)
            return null;
        unit.SetAI(new FoolishAI());
        Shield(unit, blows);
        unit.ChangeCurrentState(UnitState.Move, -1, true);
        unit.progressProvide = Battle.progressNeed * progress;
        return unit;
    }

    /// <summary>What is struck in the land's own way goes through; of all else this share is left.</summary>
    protected static void Shield(BattleUnit unit, double share) =>
        unit.events.On(Ev.SufferDamageNum, (_, _, amount) => amount * (1 - share));

    /// <summary>The same for whoever is the boss.</summary>
    protected void ShieldBosses(double share) => ForEverybody(unit =>
        On(unit.events, Ev.SufferDamageNum, (_, _, amount) => unit.isBoss ? amount * (1 - share) : 0));

    /// <summary>He has come to the wall, takes a share of its life, and is gone.</summary>
    protected void Arrive(BattleUnit unit, double share, string look)
    {
        Show(look, unit.position);
        Breach(share);
        unit.RemoveDirectly();
    }

    /// <summary>Where something else leads to the boss, kills bring only this share of their progress.</summary>
    protected void Discount(double share) => On(Battle.events, Ev.UnitCreate, unit =>
    {
        if (unit.camp != master.camp)
            unit.progressProvide *= share;
    });

    /// <summary>All heroes eat, and get a share of their life back.</summary>
    protected void Feast(double share)
    {
        foreach (var hero in Allies)
        {
            Show("Land_Feast", hero);
            Heal(hero, hero.MaxHP * share);
        }
    }

    /// <summary>Hears where the player aims his own shots. The gun fires by itself, too.</summary>
    protected void WhenShot(Action<Vector3> then)
    {
        if (Commander is { } commander)
            On(commander.aa.events, Ev.Shoot, (point, _) =>
            {
                if (commander.shootTimes is [.., var last] && last == Battle.BattleTime)
                    then(point);
            });
    }

    /// <summary>The same, when the shot is there, whoever flies in its way.</summary>
    protected void WhenAimed(Action<Vector3> then)
    {
        const float flight = 0.3f;
        WhenShot(point => In(flight, () =>
        {
            if (master.skills.Contains(this))
                then(point);
        }));
    }

    /// <summary>Of what is seen at its place.</summary>
    protected void Resize(float size) => sign!.gameObject.Transform.LocalScale = new Vector3(size);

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

    /// <summary>Who loses his wall to it shall know.</summary>
    protected override DamagePackage HitOf(double factor, double plus) => new(IsTheirs && Thing != null ? Thing : master, factor, plus, damageTag);

    void Step()
    {
        whole.Ends();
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
        else if (CatchShot() is { } shot && !whole.IsRunning)
        {
            whole.Set(BetweenHits);
            Thing.modelPoints?.Flash();
            Suffer(shot);
        }
        else
            Show();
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
        sign = Show(Mark, Place, seconds: Endless);
        ground = !Reach.IsAsked ? null : Show(Ground, Place, seconds: Endless).Over(Reach.Area, Endless);
    }

    /// <summary>What belongs to it goes with it.</summary>
    void Show()
    {
        sign!.IsShown = IsRipe;
        Lift(Thing!, IsRipe || IsBeforeAll);
        sign.gameObject.Transform.Position = Place;
        ground?.Move(Reach.Area);
    }

    protected void BeBroken()
    {
        Thing!.modelPoints?.Break();
        Break();
        Clear();
    }

    /// <summary>Whether a shot of the player's at somebody would meet him before.</summary>
    protected bool IsInTheWay(BattleUnit unit, BattleUnit other)
    {
        const float Breadth = 1.2f;
        var from = Gun;
        var way = (other.position - from) with { Y = 0f };
        var along = Space.Dot((unit.position - from) with { Y = 0f }, way) / Space.Dot(way, way);
        return unit != other && along is > 0f and < 1f && Space.Length((unit.position - from - way * along) with { Y = 0f }) < unit.bodyRadius + Breadth;
    }

    /// <summary>The one that it stops now.</summary>
    protected Projectile? CatchShot()
    {
        var gun = Commander?.theUnit;
        foreach (var shot in Battle.bulletList)
            if (!shot.destroyed && shot.basePackage?.source == gun && Stops(shot))
            {
                shot.BeEliminated();
                return shot;
            }
        return null;
    }
}
