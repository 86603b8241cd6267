namespace Quillmark;

// What befalls the gate before somebody has its door.
public sealed partial class UnitSkill4001
{
    Prank? prank;

    void Play(Prank played)
    {
        if ((Battle.boss == null || played.HasLastWord) && played.Goes())
        {
            Hint(played.ShinesItself ? null : played.Ripe, "Land_Here");
            return;
        }
        Hint(null);
        played.End();
        (prank, areThievesNext) = (null, played.HasSucceeded);
        time.Set(played.HasSucceeded ? Soon : Sec(NextOne));
    }

    /// <summary>Somebody has an idea with doors, and the player a better one.</summary>
    abstract class Prank(UnitSkill4001 land)
    {
        Countdown early;

        protected UnitSkill4001 Land => land;

        /// <summary>Where a tap counts now.</summary>
        public abstract Vector3? Ripe { get; }

        /// <summary>Whom a tap means before all others.</summary>
        public virtual IEnumerable<BattleUnit> Targets => [];

        /// <summary>Light on him is sign enough.</summary>
        public virtual bool ShinesItself => false;

        /// <summary>The name of a text that tells what to do, as soon as it can be done.</summary>
        public abstract string? News { get; }

        /// <summary>A boss comes, and it still goes to its end.</summary>
        public virtual bool HasLastWord => false;

        /// <summary>It has gone as they wished: they come for the door at once.</summary>
        public bool HasSucceeded { get; protected set; }

        /// <summary>One step. False when it is over.</summary>
        public abstract bool Goes();

        public abstract void BeAimedAt(Vector3 point);

        public abstract void End();

        protected static bool IsNear(Vector3 point, Vector3 place, float reach) => Space.Length((point - place) with { Y = 0f }) < reach;

        /// <summary>A tap right on him, before it can do anything. Where somebody else stands it was a shot at that one.</summary>
        protected bool IsOnlyAt(Vector3 point, Vector3 place) => IsNear(point, place, Meant) && !Land.Enemies.InCircle(point, Meant).Any();

        /// <summary>A tap that came too early waits a moment: no longer, or its word would come when he does something else.</summary>
        protected void Wait()
        {
            const float patience = 0.8f;
            early.Set(patience);
        }

        /// <summary>Once a step: whether such a tap counts now. One for which it never was time is answered by a word.</summary>
        protected bool HasWaited(string inVain)
        {
            if (early.IsRunning && Ripe != null)
            {
                early.Set(0f);
                return true;
            }
            if (early.Ends())
                Land.Tell(inVain);
            return false;
        }

        /// <summary>Thrown over the field, or swept aside by what is.</summary>
        protected void Hit(BattleUnit unit, Vector3 from)
        {
            Land.Show("Door_Hit", unit.position);
            Land.Wound(unit, Land.Pct(OfFall));
            Push(unit, Vector3.UnitZ * (unit.position.Z < from.Z ? -1f : 1f), 4f, 0.4f);
        }
    }

    /// <summary>
    /// Boars run at it, head down, so many seconds after each other. At the right moment it opens, right into their faces, and they fly back over their
    /// own people.
    /// </summary>
    sealed class Charge(UnitSkill4001 land, float between = 3f) : Prank(land)
    {
        const int Runner = 4403, Boars = 3;

        /// <summary>Seconds that the door stands open; and that the first of all scrapes the ground before it, until somebody has understood what he
        /// is there for.</summary>
        const float Open = 0.4f, Scrapes = 10f;

        /// <summary>Units a second: the first one, how much faster each of the others is, who has been tapped and shines, and through the air.</summary>
        const float Pace = 6f, Faster = 0.8f, Rush = 20f, Flung = 30f;

        /// <summary>How near to the gate a tap already means him, he shines, the door hits him, and he hits it.</summary>
        const float Soon = 19f, Near = 13f, Swing = 5.5f, Knock = 2f;

        /// <summary>Whoever is no farther from another runs with him.</summary>
        const float Beside = 3f;

        const float Top = -24f;

        /// <summary>Who has been tapped finds the door open, whenever he gets there.</summary>
        readonly List<BattleUnit> boars = [], tapped = [], flung = [], struck = [];
        Countdown next, open, scraping;
        int come;

        public override Vector3? Ripe => boars.Find(boar => IsWithin(boar, Near) && !tapped.Contains(boar))?.position;
        public override IEnumerable<BattleUnit> Targets => boars.Where(static boar => IsWithin(boar, Soon));
        public override bool ShinesItself => true;
        public override string News => "doorCharge";

        /// <summary>The others wait for him.</summary>
        bool IsFirst => Number <= Lessons && come == 1 && boars.Count > 0;

        public override bool Goes()
        {
            next.Ends();
            scraping.Ends();
            if (come < Boars && !next.IsRunning && !IsFirst)
            {
                boars.Add(Come(Runner, new Vector3(-20f, 0f, gate.Z + (come - 1) * 5f)));
                next.Set(between);
                scraping.Set(come++ == 0 && Number <= Lessons ? Scrapes : 0f);
            }
            for (var i = boars.Count - 1; i >= 0; i--)
                Run(boars[i], Pace + Faster * (come - 1));
            for (var i = flung.Count - 1; i >= 0; i--)
                Fly(flung[i]);
            if (open.Ends())
                Land.Hang();
            if (!open.IsRunning && tapped.Exists(static boar => IsWithin(boar, Swing)))
                Slam();
            if (open.IsRunning)
                Fling();
            return come < Boars || boars.Count + flung.Count > 0 || open.IsRunning;
        }

        static bool IsWithin(BattleUnit boar, float reach) => gate.X - boar.position.X < reach;

        void Run(BattleUnit boar, float pace)
        {
            if (IsWithin(boar, Near) && tapped.Contains(boar))
                pace = Rush;
            boar.transform.forward = Space.Normalize(gate - boar.position);
            if (!scraping.IsRunning || !IsWithin(boar, Swing - 0.5f))
                boar.transform.position += boar.transform.forward * pace * BattleConst.deltaTime2;
            var isNear = IsWithin(boar, Near);
            MarkFoe(boar, isNear);
            Shine(boar, isNear);
            if (!IsNear(boar.position, gate, Knock))
                return;
            Land.Tell("doorChargeLate");
            Land.Show("Door_Fall", gate);
            Land.Breach(Land.Pct(OfDeed));
            Leave(boars, boar);
        }

        void Slam()
        {
            Land.Answers++;
            open.Set(Open);
            Land.Become(Upright, gate - Vector3.UnitX * 3f);
            Land.Show("Door_Fall", Land.Place);
        }

        /// <summary>Whoever runs into it. He has had his tap, and shines no more.</summary>
        void Fling()
        {
            foreach (var boar in boars.FindAll(static boar => IsWithin(boar, Swing)))
            {
                boars.Remove(boar);
                flung.Add(boar);
                MarkFoe(boar);
                Shine(boar, false);
            }
        }

        void Fly(BattleUnit boar)
        {
            var place = boar.position - Vector3.UnitX * Flung * BattleConst.deltaTime2;
            boar.transform.position = place with { Y = 4f * MathF.Sin(Math.Clamp((gate.X - place.X) / 30f, 0f, 1f) * MathF.PI) };
            boar.transform.forward = new Vector3(MathF.Cos(place.X), 0f, MathF.Sin(place.X));
            foreach (var unit in Land.Enemies.InCircle(place, HalfWidth))
                if (!struck.Contains(unit))
                {
                    struck.Add(unit);
                    Hit(unit, place);
                }
            if (place.X > Top)
                return;
            Land.Tally(place with { X = -14f }, struck.Count);
            Leave(flung, boar);
        }

        void Leave(List<BattleUnit> herd, BattleUnit boar)
        {
            herd.Remove(boar);
            Land.Dismiss(boar);
        }

        public override void BeAimedAt(Vector3 point)
        {
            var boar = boars.Where(boar => IsWithin(boar, Soon) && IsMeant(boar, point)).MinBy(boar => Space.Length((point - boar.position) with { Y = 0f }))
                ?? (IsNear(point, gate, Aimed) ? boars.Find(static boar => IsWithin(boar, Near)) : null);
            if (boar == null)
            {
                if (boars.Exists(boar => !IsWithin(boar, Soon) && IsOnlyAt(point, boar.position)))
                    Land.Tell("doorChargeSoon");
            }
            else if (!tapped.Contains(boar))
            {
                // One door for all who run side by side.
                foreach (var other in boars.FindAll(other => MathF.Abs(other.position.X - boar.position.X) < Beside && !tapped.Contains(other)))
                {
                    tapped.Add(other);
                    other.modelPoints?.Flash();
                }
                Land.Show("Door_Knock", gate);
            }
        }

        /// <summary>Unless somebody else stands nearer to it. Whoever is tapped himself is meant, however many crowd around him.</summary>
        bool IsMeant(BattleUnit boar, Vector3 point)
        {
            const float rightOnHim = 1f;
            var way = Space.Length((point - boar.position) with { Y = 0f });
            return way < rightOnHim || way < Aimed && !Land.Enemies.InCircle(point, way).Any();
        }

        public override void End()
        {
            while (boars.Count > 0)
                Leave(boars, boars[^1]);
            while (flung.Count > 0)
                Leave(flung, flung[^1]);
            Land.Hang();
        }
    }

    /// <summary>An imp measures it, right through the field. Struck, his tape snaps back, through all who stand in its way.</summary>
    sealed class Measure(UnitSkill4001 land) : Prank(land)
    {
        const int Imp = 4404;

        /// <summary>Units a second, there and back on his tape; how far beside it somebody still feels it, and the seconds in which he writes down what he
        /// has measured.</summary>
        const float Pace = 5.5f, Snap = 38f, HalfTape = 3f, Writes = 4f;

        /// <summary>So many in its way are worth a tap, when it is so long; or he has it nearly.</summary>
        const int Few = 2;
        const float Long = 17f, Nearly = 9f;

        static readonly Vector3 reel = new(-16f, 0f, 10f);

        readonly BattleUnit imp = Come(Imp, reel);
        readonly Particle tape = land.Show("Door_Tape", reel, seconds: Endless);
        readonly List<BattleUnit> swept = [];
        Countdown writing;
        int count;
        bool hasWritten, hasSnapped;

        Targets Along => Land.Enemies.InMarker(MarkerType.Direction, imp.position, HalfTape, Space.Length(imp.position - reel), reel);

        public override Vector3? Ripe => !hasSnapped && (!IsNear(imp.position, reel, Long) && Along.Count() >= Few || IsNear(imp.position, gate, Nearly))
            ? imp.position : null;
        public override IEnumerable<BattleUnit> Targets => Ripe == null ? [] : [imp];
        public override string? News => Ripe == null ? null : "doorMeasured";

        public override bool Goes()
        {
            if (HasSucceeded)
                return false;
            if (!hasWritten && IsNear(imp.position, gate, Nearly))
            {
                writing.Set(Writes);
                hasWritten = true;
            }
            writing.Ends();
            if (hasSnapped)
                return Fly();
            if (HasWaited("doorChargeSoon"))
            {
                SnapBack();
                return true;
            }
            imp.transform.forward = Space.Normalize(gate - imp.position);
            if (!writing.IsRunning)
                imp.transform.position += imp.transform.forward * Pace * BattleConst.deltaTime2;
            Stretch(tape, reel, imp.position);
            Lift(tape);
            MarkFoe(imp, Ripe != null);
            Shine(imp, Ripe != null);
            if (IsNear(imp.position, gate, 2f))
            {
                Land.Show("Door_Fits", gate);
                HasSucceeded = true;
            }
            return true;
        }

        /// <summary>Head over heels, back through them all, and into his own reel.</summary>
        bool Fly()
        {
            var (way, step) = ((reel - imp.position) with { Y = 0f }, Snap * BattleConst.deltaTime2);
            var left = Space.Length(way);
            var place = imp.position + Space.Normalize(way) * step;
            imp.transform.position = place with { Y = 3f * MathF.Sin(Math.Min(1f, left / 20f) * MathF.PI) };
            imp.transform.forward = new Vector3(MathF.Cos(place.X), 0f, MathF.Sin(place.X));
            Stretch(tape, reel, imp.position);
            for (var i = swept.Count - 1; i >= 0; i--)
                if (Space.Length((swept[i].position - reel) with { Y = 0f }) > left - step || left <= step)
                {
                    Hit(swept[i], OnTape(swept[i].position));
                    swept.RemoveAt(i);
                }
            if (left > step)
                return true;
            Land.Show("Door_Fall", reel);
            Land.Tally(reel, count);
            return false;
        }

        public override void BeAimedAt(Vector3 point)
        {
            if (Ripe != null && IsNear(point, OnTape(point), HalfTape))
                SnapBack();
            else if (Ripe == null && !hasSnapped && IsOnlyAt(point, imp.position))
                Wait();
        }

        void SnapBack()
        {
            foreach (var unit in Along)
            {
                swept.Add(unit);
                Give(unit, Land.Stun(1f));
            }
            count = swept.Count;
            Land.Show("Door_Snap", imp.position);
            Shine(imp, false);
            hasSnapped = true;
        }

        Vector3 OnTape(Vector3 point)
        {
            var way = imp.position - reel;
            return reel + way * Math.Clamp(Space.Dot(point - reel, way) / Space.Dot(way, way), 0f, 1f);
        }

        public override void End()
        {
            tape.Delete();
            Land.Dismiss(imp);
        }
    }

    /// <summary>They bring back all the doors that they took by mistake, and stand them up in a row. Who tips it first decides which way it falls.</summary>
    sealed class Row(UnitSkill4001 land) : Prank(land)
    {
        const int Doors = 6, Few = 5;

        /// <summary>Seconds between two that are set up, that the whole row stands, between two that fall, and that they lie there.</summary>
        const float SetUp = 1f, Stands = 5f, Domino = 0.14f, Lies = 0.8f;

        /// <summary>From door to door, and whom one falls on.</summary>
        const float Apart = 4.4f, Under = 3.8f, Top = -14f;

        /// <summary>Who waits for a whole row to stand shall see nobody get up again.</summary>
        const double Heavy = 1.7;

        readonly List<BattleUnit> doors = [], fallen = [];
        readonly List<BattleUnit> struck = [];
        Countdown next;
        float way;

        BattleUnit Front => doors[^1];

        public override Vector3? Ripe => way == 0f && doors.Count >= Few ? Front.position : null;
        public override IEnumerable<BattleUnit> Targets => Ripe == null ? [] : [Front];
        public override string? News => Ripe == null ? null : "doorRow";

        /// <summary>Where it stands ready, his first step tips it, right through his own people.</summary>
        public override bool HasLastWord => way < 0f || Ripe != null;

        public override bool Goes()
        {
            if (way == 0f && Battle.boss != null)
                Tip(-1f);
            if (way == 0f && HasWaited("notReady"))
                Tip(-1f);
            var isTime = next.Ends() || !next.IsRunning;
            if (!isTime)
                return true;
            if (way != 0f)
                return Topple();
            if (doors.Count == Doors)
            {
                Tip(1f);
                return true;
            }
            var place = new Vector3(Top + doors.Count * Apart, 0f, 2.5f * MathF.Sin(doors.Count * 1.1f));
            doors.Add(Land.Put(others[doors.Count % others.Length], place));
            ShowFront();
            Lift(Front);
            Land.Show("Door_Knock", Front);
            next.Set(doors.Count == Doors ? Stands : SetUp);
            return true;
        }

        /// <summary>Up the field, or down to the wall.</summary>
        void Tip(float towards)
        {
            way = towards;
            next.Set(Domino);
            ShowFront();
        }

        /// <summary>Only the one that tips the others shines, and only for as long as a tap does it.</summary>
        void ShowFront()
        {
            foreach (var door in doors)
            {
                door.modelPoints?.StandAs(Part.Thing, isToTap: Ripe != null && door == Front);
                Shine(door, Ripe != null && door == Front);
            }
        }

        bool Topple()
        {
            if (doors.Count == 0)
                return false;
            var door = way > 0f ? doors[0] : Front;
            var place = door.position + Vector3.UnitX * way * 2.2f;
            doors.Remove(door);
            Land.Dismiss(door);
            fallen.Add(Land.Lay(othersLying[Array.IndexOf(others, door.armyID)], place));
            Land.Show("Door_Fall", place);
            foreach (var unit in new Targets(way > 0f ? Land.master.camp : Land.master.enemyCamp, Land.master).OffWall.InCircle(place, Under))
                if (!struck.Contains(unit))
                {
                    struck.Add(unit);
                    Land.Wound(unit, way > 0f ? Land.Pct(OfDeed) : Land.Pct(OfFall) * Heavy);
                    Give(unit, Land.Stun(1f));
                }
            if (doors.Count == 0)
            {
                if (way > 0f)
                    Land.Breach(Land.Pct(OfDeed));
                else
                    Land.Tally(place, struck.Count);
            }
            next.Set(doors.Count == 0 ? Lies : Domino);
            return true;
        }

        public override void BeAimedAt(Vector3 point)
        {
            // Also the one that shone a moment ago.
            if (Ripe != null && doors[^2..].Exists(door => IsNear(point, door.position - Vector3.UnitX * 2f, Aimed)))
                Tip(-1f);
            else if (way == 0f && Ripe == null && doors.Exists(door => IsOnlyAt(point, door.position)))
                Wait();
        }

        public override void End()
        {
            foreach (var door in (BattleUnit[])[.. doors, .. fallen])
                Land.Dismiss(door);
        }
    }
}
