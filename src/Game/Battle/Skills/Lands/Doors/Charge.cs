namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// Boars run at it, head down, so many seconds after each other. At the right moment it opens, right into their faces, and they fly
    /// back over their own people.
    /// </summary>
    sealed class Charge(UnitSkill4001 land, float between = 3f) : Prank(land)
    {
        const int Runner = 4403, Boars = 3;

        /// <summary>
        /// Seconds that the door stands open; and that the first of all scrapes the ground before it, until somebody has understood what he
        /// is there for.
        /// </summary>
        const float Open = 0.4f, Scrapes = 10f;

        /// <summary>
        /// Units a second: the first one, how much faster each of the others is, who has been tapped and shines, and through the air.
        /// </summary>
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

        /// <summary>The first who got through stands for all of them: the result counts what they did together.</summary>
        BattleUnit? rammer;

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
            Land.Breach(Land.Pct(OfDeed), rammer ??= boar);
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
            var boar = boars.Where(boar => IsWithin(boar, Soon) && IsMeant(boar, point))
                    .MinBy(boar => BattleCore.GetDistance(point, boar.position))
                ?? (IsNear(point, gate, Aimed) ? boars.Find(static boar => IsWithin(boar, Near)) : null);
            if (boar == null)
            {
                if (boars.Exists(boar => !IsWithin(boar, Soon) && IsOnlyAt(point, boar.position)))
                    Land.Answer("doorChargeSoon");
            }
            else if (!tapped.Contains(boar))
            {
                // One door for all who run side by side.
                bool RunsWithHim(BattleUnit other) => MathF.Abs(other.position.X - boar.position.X) < Beside && !tapped.Contains(other);
                foreach (var other in boars.FindAll(RunsWithHim))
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
