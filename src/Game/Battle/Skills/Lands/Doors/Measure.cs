namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>An imp measures the way to the door. If he is tapped, his tape snaps back, and hits all enemies along it.</summary>
    sealed class Measure(UnitSkill4001 land) : Prank(land)
    {
        const int Imp = 4404;

        /// <summary>
        /// The imp's speed on his way there, and back on his tape; half the width in which the tape hits units, and seconds for which he
        /// writes at the gate.
        /// </summary>
        const float Pace = 5.5f, Snap = 38f, HalfTape = 3f, Writes = 4f;

        /// <summary>A tap counts if so many enemies are along the tape and it is so long, or if the imp is so near to the gate.</summary>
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

        public override Vector3? Ripe => !hasSnapped
            && (!IsNear(imp.position, reel, Long) && Along.Count() >= Few || IsNear(imp.position, gate, Nearly))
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

        /// <summary>Moves the imp back to his reel, through all enemies along the tape. Returns false when he is there.</summary>
        bool Fly()
        {
            var (way, step) = ((reel - imp.position) with { Y = 0f }, Snap * BattleConst.deltaTime2);
            var left = Space.Length(way);
            var place = imp.position + Space.Normalize(way) * step;
            imp.transform.position = place with { Y = 3f * MathF.Sin(Math.Min(1f, left / 20f) * MathF.PI) };
            imp.transform.forward = new Vector3(MathF.Cos(place.X), 0f, MathF.Sin(place.X));
            Stretch(tape, reel, imp.position);
            for (var i = swept.Count - 1; i >= 0; i--)
                if (BattleCore.GetDistance(swept[i].position, reel) > left - step || left <= step)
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
}
