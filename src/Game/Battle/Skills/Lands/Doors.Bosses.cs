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
            Land.Explain("gateRammed");
            Land.recoil.Set(1f);
        }

        /// <summary>A tap right on the door does nothing now: he shall know what would. Who only shoots at the boss has done nothing wrong.</summary>
        protected void Refuse(Vector3? tapped, string why)
        {
            const float atDoor = 2.5f;
            if (!IsAt(tapped, Land.Place, atDoor))
                return;
            Land.Tell(why);
            Land.Show("Door_Missed", Land.Thing!);
        }

        /// <summary>One aims at what one sees: the door, or any part of him, and his head is seen far up the field.</summary>
        protected bool IsMeant(Vector3? tapped)
        {
            const float tall = 14f;
            return IsAt(tapped, Land.Place, Aimed)
                || tapped is { } point && MathF.Abs(point.Z - boss.position.Z) < Aimed && point.X > boss.position.X - tall && point.X < boss.position.X + Aimed;
        }

        protected static bool IsAt(Vector3? tapped, Vector3 place, float reach) =>
            tapped is { } point && Space.Length((point - place) with { Y = 0f }) < reach;
    }

    /// <summary>With the door on his tusks, against its own wall. He sees nothing: right before it a tap trips him.</summary>
    sealed class Ram(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Units a second, and where one learns it, when he is so near to the gate that he can be tripped; and the seconds that a tap waits for
        /// that. Whoever only shoots at him has done nothing wrong.</summary>
        const float Gallop = 6f, Learnt = 3f, Near = 13f, Patience = 0.7f;

        Countdown early;

        bool IsNear => gate.X - Land.Place.X < Near;

        public override Vector3? Ripe => IsNear && !Land.recoil.IsRunning ? Boss.position : null;
        public override string Advice => "hintRam";

        public override void BeJolted() => Land.recoil.Set(0.5f);

        protected override void Use(Vector3? tapped)
        {
            if (IsMeant(tapped))
                early.Set(Patience);
            if (early.IsRunning && IsNear)
            {
                Land.Fall();
                return;
            }
            early.Ends();
            Refuse(tapped, "notReady");
            Charge(IsNear && Number <= Lessons ? Learnt : Gallop);
        }
    }

    /// <summary>His own slimes have oiled the ground, too: half-way down the field he slides back at each tap, and quick ones throw him over.</summary>
    sealed class Slide(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Units a second; from where on he has no hold any more; so many taps throw him over, each within so many seconds of the last one, and for
        /// so long he slides.</summary>
        const float Gallop = 5f, Oily = -8f, Soon = 1.5f, Slides = 0.3f;
        const int Enough = 3;

        Countdown shaken;
        int taps;

        public override Vector3? Ripe => Land.Place.X > Oily || shaken.IsRunning ? Boss.position : null;
        public override string Advice => "hintSlide";

        public override void BeJolted() => Shake(Enough - 1);

        /// <summary>At once: the next tap may come while he still slides from the last one.</summary>
        public override void BeAimedAt(Vector3 point)
        {
            if (Ripe == null)
                Refuse(point, "notReady");
            else if (IsMeant(point))
                Shake(Enough);
        }

        void Shake(int most)
        {
            taps = Math.Min((shaken.IsRunning ? taps : 0) + 1, most);
            shaken.Set(Soon);
            Land.recoil.Set(Slides);
            Land.Show("Door_Oil", Boss.position);
            Land.Show("Door_Knock", Land.Thing!);
        }

        protected override void Use(Vector3? tapped)
        {
            shaken.Ends();
            if (taps >= Enough)
                Land.Fall();
            else if (!Land.recoil.IsRunning)
                Charge(Gallop);
        }
    }

    /// <summary>He counts, as his three friends do: two short runs, then one with all his weight, and that is when a tap trips him.</summary>
    sealed class Heave(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Units a second, to and fro and at last; seconds of a short run each way, and that one hears him count.</summary>
        const float Pace = 7f, Hurry = 9f, Short = 0.6f, Heard = 1.1f;

        static readonly string[] words = ["countOne", "countTwo", "countHeave"];

        Countdown run;
        int count = -1;

        bool IsLast => count == words.Length - 1;

        public override Vector3? Ripe => IsLast && !Land.recoil.IsRunning ? Boss.position : null;
        public override string Advice => "hintHeaves";

        /// <summary>He loses count, in the player's favour.</summary>
        public override void BeJolted() => run.Set(0f);

        protected override void Use(Vector3? tapped)
        {
            if (IsLast && IsMeant(tapped))
            {
                Land.Fall();
                return;
            }
            Refuse(tapped, "notReady");
            if (IsLast)
            {
                Charge(Hurry);
                if (Land.recoil.IsRunning)
                    count = -1;
                return;
            }
            run.Ends();
            if (!run.IsRunning)
            {
                run.Set(2f * Short);
                BattleUIManager.Instance?.BossTalk(HudText.Told(words[++count], 0), Heard);
            }
            else
                Boss.MoveDirectly((run.Left > Short ? -Land.Onward : Land.Onward) * Pace * BattleConst.deltaTime2);
        }
    }

    /// <summary>Her hands are full, and her young run for the open gate. Whenever one of them yelps, she loses a lock.</summary>
    sealed class Brood(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Who runs is hard to hit: so near is near enough, and so many seconds after somebody else has felled him a tap still counts.</summary>
        const float InSight = -14f, Near = 5f, Late = 0.6f;

        readonly List<BattleUnit> seen = [];
        readonly List<(Vector3 Place, float Until)> felled = [];
        int yelps;

        BattleUnit? First => Land.guests.Find(static cub => cub.position.X > InSight);

        public override Vector3? Ripe => First?.position;
        public override Vector3? Shown => First is { } cub ? SeenAt(cub) : null;
        public override bool IsAboutDoor => false;
        public override string Advice => "hintBrood";

        public override void BeJolted()
        {
            if (Land.locks.Count > 1)
                Land.Unlock();
        }

        /// <summary>At once: while she still reels from the last one, he would run on, or fall to another's arrow.</summary>
        public override void BeAimedAt(Vector3 point)
        {
            if (Land.guests.Where(cub => IsAt(point, cub.position, Near)).MinBy(cub => Space.Length(point - cub.position)) is { } cub)
            {
                Land.Show("Door_Yelp", cub.position);
                Land.guests.Remove(cub);
                seen.Remove(cub);
                cub.RemoveDirectly();
                yelps++;
            }
            else if (felled.FindIndex(fallen => IsAt(point, fallen.Place, Near)) is >= 0 and var late)
            {
                felled.RemoveAt(late);
                yelps++;
            }
            else
                base.BeAimedAt(point);
        }

        protected override void Use(Vector3? tapped)
        {
            felled.RemoveAll(static fallen => fallen.Until < Battle.BattleTime);
            felled.AddRange(seen.Where(static cub => cub.HP <= 0).Select(static cub => (cub.position, Battle.BattleTime + Late)));
            seen.Clear();
            seen.AddRange(Land.guests);
            if (yelps > 0)
            {
                yelps--;
                Land.Loosen();
            }
            else
                Refuse(tapped, "doorByYoung");
        }
    }

    /// <summary>It was his cousin. But the chain still hangs on it, and its other end at the gate: there one can pull.</summary>
    sealed class Embrace(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Units that a tug brings, that he gives way, and that he holds out; how fast he is pulled, and walks back.</summary>
        const float Tug = 2.6f, Enough = 7f, Pulled = 20f, Back = 1f;

        float pull, way;

        public override Vector3? Ripe => gate;
        public override Vector3? Shown => opening;
        public override bool IsAboutDoor => false;
        public override string Advice => "hintEmbrace";

        /// <summary>Behind it he hardly suffers: who hasn't found the chain by then gets on without it.</summary>
        public override float Stamina => 6f;

        /// <summary>The last tug is the player's own.</summary>
        public override void BeJolted() => pull = MathF.Max(pull, MathF.Min(pull + Tug, Enough - 1f));

        protected override void Use(Vector3? tapped)
        {
            if (IsAt(tapped, gate, Aimed))
            {
                pull += Tug;
                Land.Show("Door_Tug", gate);
                Land.Show("Door_Knock", Land.Thing!);
            }
            else
                Refuse(tapped, "doorByGate");
            pull = MathF.Max(0f, pull - Back * BattleConst.deltaTime2);
            var step = Math.Clamp(pull - way, -Back * BattleConst.deltaTime2, Pulled * BattleConst.deltaTime2);
            way += step;
            Boss.MoveDirectly(-Land.Onward * step);
            if (way > Enough)
                Land.Fall();
        }
    }

    /// <summary>He has a whole pile of them, and tries one after the other. Only the player's own obeys him.</summary>
    sealed class Muddle(UnitSkill4001 land, BattleUnit boss, int[] doors) : Grip(land, boss)
    {
        /// <summary>Seconds that he holds one of others, and the right one; and that a tap may be late.</summary>
        const float Others = 0.9f, Ours = 1.6f, Late = 0.5f;

        Countdown next, since;
        int turn;
        bool isOurs;

        public override Vector3? Ripe => isOurs ? Land.Place : null;
        public override string Advice => "hintMuddle";

        /// <summary>He lets go of what isn't his to take, and picks up the right one.</summary>
        public override void BeJolted()
        {
            if (!isOurs)
                (turn, next) = (2, default);
        }

        protected override void Use(Vector3? tapped)
        {
            since.Ends();
            if (IsMeant(tapped))
            {
                if (isOurs || since.IsRunning)
                {
                    Land.Fall();
                    return;
                }
                Refuse(tapped, "doorNotYours");
            }
            if (!next.Ends() && next.IsRunning)
                return;
            since.Set(isOurs ? Late : 0f);
            isOurs = turn++ % 3 == 2;
            Land.Become(isOurs ? Upright : doors[turn % doors.Length], Land.Place);
            next.Set(isOurs ? Ours : Others);
        }
    }
}
