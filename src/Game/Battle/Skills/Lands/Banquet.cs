namespace Quillmark;

/// <summary>
/// Two large dishes stand on the field, and enemies who smell one stop to eat. A shot bursts a dish over all who eat there. When a dish is
/// eaten up, its guests become balls that roll at the wall. After three courses the boss comes.
/// </summary>
public sealed class UnitSkill4030 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds until a dish is served again; seconds in which one guest eats it; a burst's damage to enemies
    /// and to a boss; what a whole dish heals a boss; and a rolling enemy's damage to the wall. Damage and healing are in percent of life.
    /// </summary>
    const int Service = 0, Bites = 1, OfLife = 2, OfBoss = 3, Meal = 4, OfWall = 5;

    /// <summary>Each course is a row of Data/Monsters; all leave the same bones.</summary>
    const int Courses = 3;
    const string Bones = "feast_bones";

    /// <summary>The distances for eating at a dish, for being hit by its burst, and for smelling it.</summary>
    const float Edge = 2.2f, Splash = 4.6f, Smell = 11f;

    /// <summary>The number of guests that a boss counts for.</summary>
    const int BossBites = 3;

    /// <summary>How far above a dish the disc hangs that shows how much of it is eaten.</summary>
    const float OverCandle = 36f;

    /// <summary>Seconds for which a boss doesn't eat again.</summary>
    const float Sated = 7f;

    /// <summary>The share by which rolling is faster than walking, and degrees a second.</summary>
    const float Haste = 0.7f, Spin = 420f;

    readonly List<Dish> dishes = [new(new Vector3(-7f, 0f, -6.2f)), new(new Vector3(-7f, 0f, 6.2f))];
    readonly HashSet<BattleUnit> round = [];
    Countdown sated;
    float age;

    sealed class Dish(Vector3 place)
    {
        public Vector3 Place => place;
        public BattleUnit? Thing;
        public Countdown Next;

        /// <summary>Runs while the player's shot is on its way to the dish.</summary>
        public Countdown Meant;

        /// <summary>The share of the dish that is eaten, and the units that eat there.</summary>
        public float Eaten;
        public readonly List<BattleUnit> Guests = [];

        public int Worth => Guests.Sum(static guest => guest.isBoss ? BossBites : 1);

        /// <summary>Whether a shot is worth it: there are guests, and waiting for more would gain little.</summary>
        public bool IsRipe => Thing != null && (Worth >= 3 || Guests.Count > 0 && Eaten > 0.6f);
    }

    public override Vector3? Aim => Ripest?.Place;

    /// <summary>Enemies grow rounder while they eat. A boss is drawn smaller, to leave room for his dish and the heroes.</summary>
    public override LandLook LookOf(BattleUnit unit)
    {
        const float full = 0.35f, atTable = 0.86f, nod = 9f, bites = 13f;
        var (isRound, dish) = (round.Contains(unit), DishOf(unit));
        return new()
        {
            Size = unit.isBoss ? atTable : 1f + full * (isRound ? 1f : dish?.Eaten ?? 0f),
            // Eating units nod at each bite.
            Spin = isRound ? age * Spin % 360f : dish != null ? nod * MathF.Sin(age * bites) : 0f,
        };
    }

    /// <summary>
    /// All guests show how much of their dish is eaten, so that the player sees whom a shot would hit. For a boss the dish shows it.
    /// </summary>
    public override Brink BrinkOf(BattleUnit unit)
    {
        var dish = unit.isBoss ? null
            : DishOf(unit) ?? dishes.Find(dish => dish.Thing == unit && dish.Guests.Exists(static guest => guest.isBoss));
        return dish == null ? default
            : new Brink(dish.Eaten, "icon:meat/red/plain", IsThreat: true, Up: dish.Thing == unit ? OverCandle : 0f);
    }

    /// <summary>The text of the current course: starter, roast or cake.</summary>
    public override string? Chapter => Battle.boss != null ? null : $"course{Course + 1}";

    /// <summary>The dishes and their guests: a tap on a guest who hides a dish is meant for the dish.</summary>
    public override IEnumerable<BattleUnit> Targets =>
        dishes.Select(static dish => dish.Thing).OfType<BattleUnit>().Concat(dishes.SelectMany(static dish => dish.Guests));

    /// <summary>The number of guests whom a shot would hit, from two on.</summary>
    public override int NumberOn(BattleUnit unit) =>
        dishes.Find(dish => dish.Thing == unit) is { Guests.Count: > 1 and var guests } ? guests : 0;

    /// <summary>Whether the boss is eating.</summary>
    public override bool IsBossOpen => Boss is { } boss && DishOf(boss) != null;

    int Course => Battle.boss != null ? Courses - 1 : Math.Min(Courses - 1, (int)(Battle.progress / Battle.progressNeed * Courses));

    Dish? Ripest => dishes.Where(static dish => dish.IsRipe).MaxBy(static dish => dish.Worth);

    protected override void Begin()
    {
        const float first = 0.5f, second = 3f;
        dishes[0].Next.Set(first);
        dishes[1].Next.Set(second);
        On(Ev.TimeUpdate, Serve);
        WhenCovered(dishes, static dish => dish.Thing, Burst);
        WhenTapped(point =>
        {
            const float flight = 0.3f;
            if (DishAt(point) is { Meant.IsRunning: false } dish)
                dish.Meant.Set(flight);
        });
        ForEveryEnemy(unit => unit.SetAI(new Guest(this, unit.ai)));
    }

    /// <summary>Returns the dish that a shot at this point is meant for, also if it is at one of the guests.</summary>
    Dish? DishAt(Vector3 point)
    {
        const float near = 3f, atHim = 1f;
        return dishes.Find(dish => dish.Thing != null
            && (IsNear(dish.Place, near) || dish.Guests.Exists(guest => IsNear(guest.position, atHim))));

        bool IsNear(Vector3 place, float reach) => BattleCore.GetDistance(place, point) < reach;
    }

    Dish? DishOf(BattleUnit unit) => dishes.Find(dish => dish.Guests.Contains(unit));

    /// <summary>Returns the dish to which the unit is drawn now, unless it has passed it.</summary>
    Dish? Smelt(BattleUnit unit)
    {
        const int seats = 5;
        if (round.Contains(unit) || unit.isBoss && sated.IsRunning)
            return null;
        float Away(Dish dish) => BattleCore.GetDistance(unit.position, dish.Place);
        return dishes.Where(dish => dish.Thing != null && unit.position.X < dish.Place.X + Edge
            && (dish.Guests.Contains(unit) || dish.Guests.Count < seats) && Away(dish) < Smell).MinBy(Away);
    }

    void Serve()
    {
        age += BattleConst.deltaTime2;
        sated.Ends();
        foreach (var dish in dishes)
            if (dish.Meant.Ends() && dish.Thing != null)
                Burst(dish);
            else if (dish.Next.Ends())
            {
                dish.Thing = Lay(id + Course, dish.Place, isTarget: true);
                dish.Eaten = 0f;
                Show("Feast_Served", dish.Place);
            }
            else if (dish.Thing != null)
            {
                Eat(dish);
                Present(dish);
            }
        round.RemoveWhere(static ball => ball.IsDead);
        foreach (var ball in round.ToArray())
            Roll(ball);
        Advise(Ripest?.Place);
    }

    void Eat(Dish dish)
    {
        dish.Guests.Clear();
        foreach (var enemy in Enemies.OffWall)
            if (!enemy.prepareing && Smelt(enemy) == dish && IsAt(enemy, dish))
                dish.Guests.Add(enemy);
        var before = dish.Eaten;
        dish.Eaten += dish.Worth * BattleConst.deltaTime2 / Sec(Bites);
        if ((int)(before * 8f) < (int)(dish.Eaten * 8f))
            Show("Feast_Bite", dish.Place);
        // A shot that is on its way comes before the last bite.
        if (dish.Eaten < 1f || dish.Meant.IsRunning)
            return;
        foreach (var guest in dish.Guests)
            if (guest.isBoss)
            {
                Show("Land_Feast", guest);
                Heal(guest, guest.MaxHP * Pct(Meal));
                sated.Set(Sated);
            }
            else
                round.Add(guest);
        Show("Feast_Eaten", dish.Place);
        dish.Thing!.modelPoints?.DressUp(Bones);
        Clear(dish, rest: 1f);
    }

    /// <summary>
    /// Draws dishes small beside a boss. The one from which he eats is larger and outlined in gold; the other one isn't highlighted.
    /// </summary>
    static void Present(Dish dish)
    {
        const float besideBoss = 0.48f, beforeBoss = 0.85f, changes = 4f;
        if (dish.Thing?.modelPoints is not { Actor: var actor } model)
            return;
        var wanted = dish.Guests.Exists(static guest => guest.isBoss) ? beforeBoss : Boss == null ? 1f : besideBoss;
        var step = changes * BattleConst.deltaTime2;
        actor.Stature += Math.Clamp(wanted - actor.Stature, -step, step);
        model.StandAs(Part.Thing, isToTap: Boss == null || dish.Guests.Count > 0);
    }

    static bool IsAt(BattleUnit unit, Dish dish) =>
        BattleCore.GetDistance(unit.position, dish.Place) < Edge + unit.bodyRadius + 0.4f;

    /// <summary>Removes the dish; its bones may stay for a while.</summary>
    void Clear(Dish dish, float rest = 0f)
    {
        var thing = dish.Thing!;
        dish.Thing = null;
        dish.Guests.Clear();
        dish.Next.Set(Sec(Service) + rest);
        thing.modelPoints?.StandAs(Part.Thing);
        if (rest > 0f)
            In(rest, () => Dismiss(thing));
        else
            Dismiss(thing);
    }

    void Burst(Dish dish)
    {
        const float flies = 0.6f;
        var hit = Enemies.OffWall.InCircle(dish.Place, Splash).ToList();
        if (hit.Count == 0)
        {
            dish.Thing!.modelPoints?.Flash();
            Tell(new LandNews(dishes.Exists(static other => other.Guests.Count > 0) ? "dishOther" : "dishWaits", IsPassing: true));
            return;
        }
        Show("Feast_Burst", dish.Place);
        var felled = 0;
        foreach (var enemy in hit)
        {
            Show("Feast_Splat", enemy);
            if (enemy.isBoss)
            {
                WoundInFull(enemy, Pct(OfBoss));
                sated.Set(Sated);
                continue;
            }
            Push(enemy, Onward, 5f, 0.4f);
            Wound(enemy, Pct(OfLife));
            felled += enemy.deathTrigger ? 1 : 0;
        }
        Tally(dish.Place, felled);
        // The dish stays until it has flown into the boss's face.
        Clear(dish, rest: dish.Guests.Exists(static guest => guest.isBoss) ? flies : 0f);
    }

    void Roll(BattleUnit ball)
    {
        Hasten(ball, Haste);
        if (ball.position.X < master.position.X - 3f)
            return;
        round.Remove(ball);
        Arrive(ball, Pct(OfWall), "Feast_Thud");
    }

    /// <summary>Goes to the dish that it smells. After a whole one it only rolls at the wall.</summary>
    sealed class Guest(UnitSkill4030 feast, UnitAIController mind) : UnitAIController
    {
        public override int JudgeAction()
        {
            if (Unit.prepareing)
                return mind.JudgeAction();
            if (feast.round.Contains(Unit))
            {
                Unit.Destination = Unit.position with { X = feast.master.position.X };
                return Move;
            }
            if (feast.Smelt(Unit) is not { } dish || Unit.isBoss && HasSkillToCast())
                return mind.JudgeAction();
            if (IsAt(Unit, dish))
                return Idle;
            Unit.Destination = dish.Place;
            return Move;
        }
    }
}
