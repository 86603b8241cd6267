namespace Quillmark;

// What bosses do with a door, and how each of them loses it.
public sealed partial class UnitSkill4001
{
    const int Boar = 3101, Oak = 3102, Fairy = 3311, Giant = 3001, Mother = 3304, Slick = 3308, Granny = 3309, Sergeant = 3310;

    /// <summary>How high a giant lifts it; the seconds that he aims, and that anybody can hold a door.</summary>
    const float Raised = 8f, Aiming = 1.3f, Strength = 14f;

    /// <summary>Units a second, back from a blow.</summary>
    const float Recoil = 12f;

    /// <summary>How a boss holds it: his face stays free.</summary>
    static readonly Vector3 before = new(2.4f, 0f, -3.4f);

    Grip? grip;
    Countdown recoil, raised;
    Interval swat = new(3.5f);

    /// <summary>Whom nobody disturbs doesn't get tired, and meanwhile others walk in at the open gate.</summary>
    bool IsLeftToHim => holder != null && !time.IsRunning;

    /// <summary>Null for a door that has only locks.</summary>
    Grip? GripOf(BattleUnit boss) => Way.Doors is { } doors ? new Muddle(this, boss, doors) : boss.armyID switch
    {
        Slick => new Slide(this, boss),
        Sergeant => new Heave(this, boss),
        Boar => new Ram(this, boss),
        Mother or Granny => new Brood(this, boss),
        Oak => new Embrace(this, boss),
        _ => null,
    };

    void Use(BattleUnit boss, bool isTired)
    {
        if (isTired || boss.IsDead)
        {
            Fall(isDropped: true);
            return;
        }
        Thing!.transform.position = boss.position + before;
        MoveLocks();
        recoil.Ends();
        if (recoil.IsRunning)
            boss.MoveDirectly(Onward * Recoil * BattleConst.deltaTime2);
        else if (grip != null)
            grip.Use();
        else if (boss.armyID == Fairy)
            Ride(boss);
        else if (boss.armyID == Giant)
            Swat(boss);
    }

    /// <summary>It flies as well as she does, round and round.</summary>
    static void Ride(BattleUnit boss)
    {
        var angle = Battle.BattleTime * 1.4f;
        var way = new Vector3(-7f + 5f * MathF.Cos(angle), 0f, 7f * MathF.Sin(angle)) - boss.position;
        boss.MoveDirectly(way with { Y = 0f } * 0.1f);
    }

    /// <summary>Heroes are flies.</summary>
    void Swat(BattleUnit boss)
    {
        var isBlow = raised.Ends();
        if (raised.IsRunning)
            Thing!.transform.position.Y = Raised;
        else if (isBlow && new Targets(master.camp, boss).OffWall.Nearest(boss) is { } fly)
        {
            Show("Door_Fall", fly.position);
            foreach (var hero in new Targets(master.camp, boss).OffWall.InCircle(fly.position, Beneath))
            {
                Wound(hero, Pct(OfDeed));
                Give(hero, Stun(1.5f));
            }
        }
        else if (swat.Strikes())
            raised.Set(Aiming);
    }

    /// <summary>A boss has a way of his own to hold it, and so the player one to get it back.</summary>
    abstract class Grip(UnitSkill4001 land, BattleUnit boss)
    {
        Vector3? tap;

        protected UnitSkill4001 Land => land;
        protected BattleUnit Boss => boss;

        /// <summary>Where a tap counts now; and whether that is the door.</summary>
        public abstract Vector3? Ripe { get; }
        public virtual bool IsAboutDoor => true;

        /// <summary>Where the picture shows that.</summary>
        public virtual Vector3? Shown => Ripe;

        /// <summary>The name of a text that tells what to do.</summary>
        public abstract string Advice { get; }

        /// <summary>Seconds that he can hold it.</summary>
        public virtual float Stamina => Strength;

        public virtual void BeAimedAt(Vector3 point) => tap = point;

        /// <summary>A card has struck him: a small part of the way to his door.</summary>
        public abstract void BeJolted();

        /// <summary>One step.</summary>
        public void Use()
        {
            var tapped = tap;
            tap = null;
            Use(tapped);
        }

        protected abstract void Use(Vector3? tapped);

        /// <summary>With the door against its own wall.</summary>
        protected void Charge(float pace)
        {
            Boss.MoveDirectly(-Land.Onward * pace * BattleConst.deltaTime2);
            if (Land.Place.X < gate.X - 4f)
                return;
            Land.Show("Door_Fall", Land.Place);
            Land.Breach(Land.Pct(OfDeed));
            Land.Explain(new("gateRammed"));
            Land.recoil.Set(1f);
        }

        /// <summary>
        /// A tap right on the door does nothing now: he shall know what would. Who only shoots at the boss has done nothing wrong.
        /// </summary>
        protected void Refuse(Vector3? tapped, string why)
        {
            const float atDoor = 2.5f;
            if (!IsAt(tapped, Land.Place, atDoor))
                return;
            Land.Answer(why);
            Land.Show("Door_Missed", Land.Thing!);
        }

        /// <summary>One aims at what one sees: the door, or any part of him, and his head is seen far up the field.</summary>
        protected bool IsMeant(Vector3? tapped)
        {
            const float tall = 14f;
            return IsAt(tapped, Land.Place, Aimed) || tapped is { } point && MathF.Abs(point.Z - boss.position.Z) < Aimed
                && point.X > boss.position.X - tall && point.X < boss.position.X + Aimed;
        }

        protected static bool IsAt(Vector3? tapped, Vector3 place, float reach) =>
            tapped is { } point && BattleCore.GetDistance(point, place) < reach;
    }
}
