namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// The enemies stand up all the doors that they took by mistake in a row. A tap makes the row fall on them; without one it falls toward
    /// the wall.
    /// </summary>
    sealed class Row(UnitSkill4001 land) : Prank(land)
    {
        const int Doors = 6, Few = 5;

        /// <summary>
        /// Seconds between two doors that are set up, for which the whole row stands, between two that fall, and for which they lie there.
        /// </summary>
        const float SetUp = 1f, Stands = 5f, Domino = 0.14f, Lies = 0.8f;

        /// <summary>The distance between two doors, the radius in which one falls on units, and where the row begins.</summary>
        const float Apart = 4.4f, Under = 3.8f, Top = -14f;

        /// <summary>The factor of the damage to enemies, high enough to reward the player for waiting.</summary>
        const double Heavy = 1.7;

        readonly List<BattleUnit> doors = [], fallen = [];
        readonly List<BattleUnit> struck = [];
        Countdown next;
        float way;

        BattleUnit Front => doors[^1];

        public override Vector3? Ripe => way == 0f && doors.Count >= Few ? Front.position : null;
        public override IEnumerable<BattleUnit> Targets => Ripe == null ? [] : [Front];
        public override string? News => Ripe == null ? null : "doorRow";

        /// <summary>A row that is ready still falls when the boss comes, on the other enemies.</summary>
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

        /// <summary>Makes the row fall up the field, or down to the wall.</summary>
        void Tip(float towards)
        {
            way = towards;
            next.Set(Domino);
            ShowFront();
        }

        /// <summary>Highlights the door that tips the others, while a tap does it.</summary>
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
            var beneath = new Targets(way > 0f ? Land.master.camp : Land.master.enemyCamp, Land.master).OffWall.InCircle(place, Under);
            foreach (var unit in beneath)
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
            // A tap on the door that shone a moment ago also counts.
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
