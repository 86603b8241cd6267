namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>The oak embraces the door. A chain still connects it with the gate, and the player can pull at any part of that.</summary>
    sealed class Embrace(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// How far a tug pulls the boss, and how far he must be pulled to lose the door; his speed while he is pulled, and on his way back.
        /// </summary>
        const float Tug = 2.6f, Enough = 7f, Pulled = 20f, Back = 1f;

        float pull, way;

        /// <summary>The middle of the chain, away from the heroes at one end and the boss's attackers at the other.</summary>
        public override Vector3? Ripe => (gate + Land.Place) / 2f;
        public override bool IsAboutDoor => false;
        public override string Advice => "hintEmbrace";

        /// <summary>Short, as the boss hardly suffers behind the door: the player gets on even if he doesn't find the chain.</summary>
        public override float Stamina => 6f;

        /// <summary>A card can't be the last tug, which is left to the player.</summary>
        public override void BeJolted() => pull = MathF.Max(pull, MathF.Min(pull + Tug, Enough - 1f));

        protected override void Use(Vector3? tapped)
        {
            if (IsAtChain(tapped))
            {
                Land.Answers++;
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

        /// <summary>
        /// Whether a tap is on the chain, as it is drawn. The door itself counts only when it has been pulled down to the tap.
        /// </summary>
        bool IsAtChain(Vector3? tapped)
        {
            const float door = 1f;
            if (tapped is not { } point || point.X < Land.Place.X - way + door)
                return false;
            var share = Math.Clamp((point.X - Land.Place.X) / (gate.X - Land.Place.X), 0f, 1f);
            return MathF.Abs(point.Z - Space.Lerp(Land.Place.Z, gate.Z, share)) < Meant;
        }
    }
}
