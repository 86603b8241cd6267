namespace Quillmark;

// What bosses do with a door, and how each of them loses it.
public sealed partial class UnitSkill4001
{
    const int Boar = 3101, Oak = 3102, Fairy = 3311, Giant = 3001, Mother = 3304, Slick = 3308, Granny = 3309, Sergeant = 3310;

    /// <summary>How high the giant lifts the door; seconds for which he aims, and for which a boss can hold a door.</summary>
    const float Raised = 8f, Aiming = 1.3f, Strength = 14f;

    /// <summary>The speed at which a boss is thrown back by a blow.</summary>
    const float Recoil = 12f;

    /// <summary>The door's place relative to the boss, which leaves his face free.</summary>
    static readonly Vector3 before = new(2.4f, 0f, -3.4f);

    Grip? grip;
    Countdown recoil, raised;
    Interval swat = new(3.5f);

    /// <summary>
    /// Whether a boss still has the door although his time is over, as the player hasn't disturbed him. Then others come in at the open
    /// gate.
    /// </summary>
    bool IsLeftToHim => holder != null && !time.IsRunning;

    /// <summary>Returns how the boss holds the door; null if it has only locks.</summary>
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

    /// <summary>Flies with the door in circles.</summary>
    static void Ride(BattleUnit boss)
    {
        var angle = Battle.BattleTime * 1.4f;
        var way = new Vector3(-7f + 5f * MathF.Cos(angle), 0f, 7f * MathF.Sin(angle)) - boss.position;
        boss.MoveDirectly(way with { Y = 0f } * 0.1f);
    }

    /// <summary>Makes the giant strike at the nearest hero with the door.</summary>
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

    /// <summary>The way in which a boss holds the door, and in which the player gets it back.</summary>
    abstract class Grip(UnitSkill4001 land, BattleUnit boss)
    {
        Vector3? tap;

        protected UnitSkill4001 Land => land;
        protected BattleUnit Boss => boss;

        /// <summary>The place where a tap counts now, and whether that is the door.</summary>
        public abstract Vector3? Ripe { get; }
        public virtual bool IsAboutDoor => true;

        /// <summary>Where this place is drawn.</summary>
        public virtual Vector3? Shown => Ripe;

        /// <summary>Name of the text that tells the player what to do.</summary>
        public abstract string Advice { get; }

        /// <summary>Seconds for which the boss can hold the door.</summary>
        public virtual float Stamina => Strength;

        public virtual void BeAimedAt(Vector3 point) => tap = point;

        /// <summary>Called when a card has hit the boss, which is a small step toward getting the door back.</summary>
        public abstract void BeJolted();

        /// <summary>Called once a tick.</summary>
        public void Use()
        {
            var tapped = tap;
            tap = null;
            Use(tapped);
        }

        protected abstract void Use(Vector3? tapped);

        /// <summary>Runs with the door against the player's wall.</summary>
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

        /// <summary>Tells the player that a tap right on the door does nothing now. Shots at the boss need no answer.</summary>
        protected void Refuse(Vector3? tapped, string why)
        {
            const float atDoor = 2.5f;
            if (!IsAt(tapped, Land.Place, atDoor))
                return;
            Land.ExplainTap(why);
            Land.Show("Door_Missed", Land.Thing!);
        }

        /// <summary>Whether a tap is meant for the door or the boss, who is tall: his head is seen far up the field.</summary>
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
