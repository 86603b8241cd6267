namespace Quillmark;

/// <summary>
/// The enemies come over a brook on two giant spoons. A shot at a spoon flings all who are on it into a pot of soup. Units that are too
/// broad wade through the brook. A boss who has come over goes back for a plate of soup whenever he is hungry.
/// </summary>
public sealed class UnitSkill4002 : LandThing
{
    /// <summary>
    /// Indexes of the row's numbers: the number of enemies in the soup that makes a meal, and what it heals the heroes; the soup's damage
    /// to a boss who falls into it, and what a plate heals him. Damage and healing are in percent of life.
    /// </summary>
    const int Guests = 2, Meal = 3, OfBoss = 4, Plate = 5;

    /// <summary>The spoon's row in Data/Monsters, and its figure after a shot.</summary>
    const int Spoon = 4021;
    const string Flung = "giant_spoon_up";

    /// <summary>Where a spoon begins, with its bowl on the far bank, and where it ends; half the width on which units walk.</summary>
    const float Bowl = -9.2f, Handle = -0.6f, HalfWidth = 1.7f;

    /// <summary>How far up the field heroes fight.</summary>
    const float Shore = Handle - 2f;

    /// <summary>
    /// Seconds for which a spoon stands up after a shot, and until another shot moves it. Meanwhile enemies cross safely.
    /// </summary>
    const float Swing = 0.8f, Rest = 3f;

    /// <summary>Seconds for which a unit flies, and for which it sits in the soup, also for a boss.</summary>
    const float Flight = 0.9f, Bath = 0.5f, BossBath = 1.8f;

    /// <summary>Units whose radius is between these two wade. Larger ones are bosses, who use the spoons.</summary>
    const float Broadest = 0.8f, Huge = 2f;

    /// <summary>Seconds until a boss is hungry again.</summary>
    const float Sated = 5f;

    /// <summary>Where the pot stands, and where the soup in it is drawn.</summary>
    static readonly Vector3 pot = new(-11.5f, 0f, 0f), soup = new(-17.5f, 0f, 0f);

    readonly Ladle[] spoons = [new(-7f), new(7f)];
    readonly List<Flyer> flyers = [];
    int eaten;
    bool comesLeft;

    sealed class Ladle(float row)
    {
        public float Row => row;
        public BattleUnit? Thing;
        public Countdown Up, Rest;

        /// <summary>Where units step onto the spoon, and where they step off.</summary>
        public Vector3 Start => new(Bowl - 1f, 0f, row);
        public Vector3 End => new(Handle + 1.5f, 0f, row);

        /// <summary>Whether a tap is meant for the spoon. A tap on a unit's head hits the ground behind it.</summary>
        public bool IsMeant(Vector3 point) => point.X is > Bowl - 3f and < Handle + 3f && MathF.Abs(point.Z - row) < HalfWidth + 1f;

        public bool Carries(BattleUnit unit) =>
            unit.position.X is > Bowl - 0.6f and < Handle && MathF.Abs(unit.position.Z - row) < HalfWidth;
    }

    sealed class Flyer(BattleUnit unit)
    {
        public BattleUnit Unit => unit;
        public readonly Vector3 From = unit.position;
        public float Time;
    }

    /// <summary>The fuller spoon, if there are many enemies on it or the first one is about to get off.</summary>
    public override Vector3? Aim => Fullest?.End;
    public override BattleUnit? Asked => Fullest?.Thing;
    protected override bool IsAnswer(Vector3 point) => Fullest?.IsMeant(point) == true;

    Ladle? Fullest
    {
        get
        {
            const float late = Handle - 3f, enough = 3f;
            var (best, most) = (default(Ladle), 0f);
            foreach (var spoon in spoons)
            {
                var worth = 0f;
                if (!spoon.Rest.IsRunning)
                    foreach (var rider in Enemies)
                        if (spoon.Carries(rider))
                            worth += rider.isBoss || rider.position.X > late ? enough : 1f;
                if (worth > most)
                    (best, most) = (spoon, worth);
            }
            return most >= enough ? best : null;
        }
    }

    protected override float Start => 0.1f;
    protected override bool IsTarget => false;

    protected override void Begin()
    {
        base.Begin();
        WhenAimed(point =>
        {
            if (Array.Find(spoons, spoon => spoon.IsMeant(point)) is not { } spoon)
                return;
            if (!spoon.Rest.IsRunning)
                Fling(spoon);
            else if (!spoon.Up.IsRunning && Enemies.ToList().Exists(spoon.Carries))
            {
                spoon.Thing!.modelPoints?.Flash();
                ExplainTap("notReady");
            }
        });
        ForEverybody(Welcome);
    }

    /// <summary>Units in the soup are half hidden, and a boss is drawn smaller, so that he fits into the pot.</summary>
    public override LandLook LookOf(BattleUnit unit)
    {
        const float brook = -4.9f, halfWidth = 2.6f, wading = 0.25f;
        if (flyers.Find(flyer => flyer.Unit == unit) is { } flyer)
            return new() { Submerged = flyer.Time < Flight ? 0f : 0.35f, Size = unit.isBoss ? 0.6f : 1f };
        var isWet = MathF.Abs(SeenAt(unit).X - brook) < halfWidth && !Array.Exists(spoons, spoon => spoon.Carries(unit));
        return new() { Submerged = isWet ? wading : 0f };
    }

    protected override Vector3? Choose()
    {
        foreach (var spoon in spoons)
            spoon.Thing = Put(Spoon, new Vector3((Bowl + Handle) / 2f, 0f, spoon.Row), isTarget: true);
        return soup;
    }

    protected override void Stand()
    {
        foreach (var spoon in spoons)
        {
            if (spoon.Up.Ends())
                spoon.Thing!.modelPoints?.DressUp(null);
            if (spoon.Rest.Ends())
                spoon.Thing!.modelPoints?.StandAs(Part.Thing, isToTap: true);
        }
        foreach (var enemy in Enemies)
            if (!IsFlying(enemy))
                Lead(enemy);
        for (var i = flyers.Count - 1; i >= 0; i--)
            Fly(flyers[i]);
        Advise(Aim);
    }

    void Welcome(BattleUnit unit)
    {
        if (unit.camp == Side)
            Keep(unit, new Waiting(unit.ai, static () => Shore));
        else if (unit.bodyRadius is <= Broadest or >= Huge)
            unit.SetAI(new Guest(this, unit.ai, spoons[(comesLeft = !comesLeft) ? 0 : 1]));
    }

    bool IsFlying(BattleUnit unit) => flyers.Exists(flyer => flyer.Unit == unit);

    /// <summary>Leads a unit around the pot, and lifts it while it walks on a spoon, which rises toward its end.</summary>
    void Lead(BattleUnit unit)
    {
        const float Height = 1.6f, Ground = 0.1f, Aside = 5f, HalfPot = 3f;
        if (unit.position.X > soup.X - 1f && unit.position.X < pot.X + 2f && MathF.Abs(unit.position.Z) < HalfPot)
        {
            var way = unit.Destination.Z - unit.position.Z;
            unit.transform.position.Z += MathF.CopySign(Aside, MathF.Abs(way) > 1f ? way : unit.position.Z) * BattleConst.deltaTime2;
        }
        var isUp = Array.Exists(spoons, spoon => spoon.Carries(unit));
        unit.groundY = isUp ? Ground + Height * (unit.position.X - Bowl) / (Handle - Bowl) : Ground;
        if (isUp || unit.isBoss)
            unit.transform.position.Y = unit.groundY;
    }

    void Fling(Ladle spoon)
    {
        spoon.Up.Set(Swing);
        spoon.Rest.Set(Rest);
        spoon.Thing!.modelPoints?.DressUp(Flung);
        spoon.Thing.modelPoints?.StandAs(Part.Thing);
        Show("Soup_Fling", spoon.End);
        foreach (var rider in Enemies)
            if (spoon.Carries(rider) && !IsFlying(rider))
                flyers.Add(new Flyer(rider));
    }

    void Fly(Flyer flyer)
    {
        const float Height = 9f;
        var unit = flyer.Unit;
        if (unit.IsDead)
        {
            flyers.Remove(flyer);
            return;
        }
        var isLanding = flyer.Time < Flight;
        flyer.Time += BattleConst.deltaTime2;
        var way = MathF.Min(1f, flyer.Time / Flight);
        unit.transform.position = Vector3.Lerp(flyer.From, soup - Onward * 0.2f, way) with { Y = Height * 4f * way * (1f - way) };
        unit.hitFlySpeed = 0f;
        if (isLanding && way == 1f)
        {
            Show("Soup_Splash", soup);
            if (unit.isBoss)
                WoundInFull(unit, Pct(OfBoss));
        }
        if (flyer.Time < Flight + (unit.isBoss ? BossBath : Bath))
            return;
        flyers.Remove(flyer);
        if (unit.isBoss)
            LeapTo(unit, pot - Onward * 3f);
        else
            Cook(unit);
    }

    void Cook(BattleUnit guest)
    {
        DoubleProgress(guest);
        Kill(guest, evenSteady: true);
        if (++eaten % Int(Guests) == 0)
            Feast(Pct(Meal));
    }

    /// <summary>The AI of enemies who cross on a spoon: they wait while it is up. Beyond the brook they use their own AI.</summary>
    sealed class Guest(UnitSkill4002 feast, UnitAIController mind, Ladle spoon) : UnitAIController
    {
        const float Table = 3.4f;

        Ladle way = spoon;

        /// <summary>Seconds since the last plate. A boss who leaps over the brook hasn't had one yet.</summary>
        float fasting = Sated;
        bool isHungry;

        public override int JudgeAction()
        {
            if (feast.IsFlying(Unit))
                return Nothing;
            if (Unit.isBoss && feast.Thing != null)
                Dine();
            if (isHungry)
            {
                var hasReached = Unit.position.X < way.End.X + 1f && MathF.Abs(Unit.position.Z - way.Row) < 1f;
                return GoTo(Unit.position.X < Bowl ? pot : hasReached ? way.Start : way.End);
            }
            if (Unit.position.X > Handle)
                return mind.JudgeAction();
            fasting = 0f;
            if (way.Carries(Unit) || Unit.position.X > Bowl + 1f)
                return GoTo(way.End);
            if (!IsAt(way.Start))
                return GoTo(way.Start);
            return way.Up.IsRunning ? Idle : GoTo(way.End);
        }

        bool IsAt(Vector3 place) => BattleCore.GetDistance(Unit.position, place) < 1.3f;

        int GoTo(Vector3 place)
        {
            // Effects that slow a boss down don't keep him from his soup.
            if (Unit.isBoss)
                Unit.MoveDirectly(Space.Normalize(place - Unit.position)
                    * (MathF.Max(0f, Unit.baseMoveSpeed - Unit.MoveSpeed) * BattleConst.deltaTime2));
            Unit.Destination = place;
            return Move;
        }

        void Dine()
        {
            if (!isHungry)
            {
                isHungry = Unit.position.X > Handle && (fasting += BattleConst.deltaTime2) > Sated;
                return;
            }
            if (BattleCore.GetDistance(Unit, pot) > Table)
                return;
            isHungry = false;
            way = Array.Find(feast.spoons, other => other != way)!;
            fasting = 0f;
            feast.Show("Land_Feast", Unit);
            feast.Heal(Unit, Unit.MaxHP * feast.Pct(Plate));
        }
    }
}
