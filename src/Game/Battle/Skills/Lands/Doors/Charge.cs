namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// Boars run at the door, one after the other. A tap at the right moment opens it in their faces, and they fly back over the other
    /// enemies.
    /// </summary>
    sealed class Charge(UnitSkill4001 land, float between = 3f) : Prank(land)
    {
        const int Runner = 4403, Boars = 3;

        /// <summary>
        /// Seconds for which the door stays open; and for which, in the first stages, the first boar waits before the gate, so that the
        /// player understands it.
        /// </summary>
        const float Open = 0.4f, Scrapes = 10f;

        /// <summary>Speeds: of the first boar, what each of the others adds, of one that was tapped, and through the air.</summary>
        const float Pace = 6f, Faster = 0.8f, Rush = 20f, Flung = 30f;

        /// <summary>
        /// The distances from the gate at which a tap already counts, at which a boar shines, at which the door hits it, and at which it
        /// hits the door.
        /// </summary>
        const float Soon = 19f, Near = 13f, Swing = 5.5f, Knock = 2f;

        /// <summary>The distance within which boars run together.</summary>
        const float Beside = 3f;

        const float Top = -24f;

        /// <summary>
        /// The boars on their way; those of them that were tapped and will run into the door; those that fly; and the units that they have
        /// hit.
        /// </summary>
        readonly List<BattleUnit> boars = [], tapped = [], flung = [], struck = [];
        Countdown next, open, scraping;
        int come;

        /// <summary>The first boar that got through. All damage is attributed to it, so that the result shows the sum.</summary>
        BattleUnit? rammer;

        public override Vector3? Ripe => boars.Find(boar => IsWithin(boar, Near) && !tapped.Contains(boar))?.position;
        public override IEnumerable<BattleUnit> Targets => boars.Where(static boar => IsWithin(boar, Soon));
        public override bool ShinesItself => true;
        public override string News => "doorCharge";

        /// <summary>Whether the others wait for the first boar.</summary>
        bool IsFirst => Number <= EarlyStages && come == 1 && boars.Count > 0;

        public override bool Goes()
        {
            next.Ends();
            scraping.Ends();
            if (come < Boars && !next.IsRunning && !IsFirst)
            {
                boars.Add(Come(Runner, new Vector3(-20f, 0f, gate.Z + (come - 1) * 5f)));
                next.Set(between);
                scraping.Set(come++ == 0 && Number <= EarlyStages ? Scrapes : 0f);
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
            Land.Breach(Land.Pct(OfDeed), rammer ??= boar);
            Leave(boars, boar);
        }

        void Slam()
        {
            Land.Answers++;
            open.Set(Open);
            Land.ReplaceThing(Upright, gate - Vector3.UnitX * 3f);
            Land.Show("Door_Fall", Land.Place);
        }

        /// <summary>Throws back the boars that run into the open door. They don't shine any more.</summary>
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
            var boar = boars.Where(boar => IsWithin(boar, Soon) && IsMeant(boar, point))
                    .MinBy(boar => BattleCore.GetDistance(point, boar.position))
                ?? (IsNear(point, gate, Aimed) ? boars.Find(static boar => IsWithin(boar, Near)) : null);
            if (boar == null)
            {
                if (boars.Exists(boar => !IsWithin(boar, Soon) && IsOnlyAt(point, boar.position)))
                    Land.ExplainTap("doorChargeSoon");
            }
            else if (!tapped.Contains(boar))
            {
                // The door hits all boars that run side by side.
                bool RunsWithHim(BattleUnit other) => MathF.Abs(other.position.X - boar.position.X) < Beside && !tapped.Contains(other);
                foreach (var other in boars.FindAll(RunsWithHim))
                {
                    tapped.Add(other);
                    other.modelPoints?.Flash();
                }
                Land.Show("Door_Knock", gate);
            }
        }

        /// <summary>Whether a tap is meant for the boar: it is right on it, or no other enemy is nearer to it.</summary>
        bool IsMeant(BattleUnit boar, Vector3 point)
        {
            const float rightOnHim = 1f;
            var way = BattleCore.GetDistance(point, boar.position);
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
}
