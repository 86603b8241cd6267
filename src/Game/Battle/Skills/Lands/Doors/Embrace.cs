namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>It was his cousin. But the chain still hangs on it, and its other end at the gate: one can pull anywhere between them.</summary>
    sealed class Embrace(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>Units that a tug brings, that he gives way, and that he holds out; how fast he is pulled, and walks back.</summary>
        const float Tug = 2.6f, Enough = 7f, Pulled = 20f, Back = 1f;

        float pull, way;

        /// <summary>Half-way: heroes stand at one end, and at the other whoever fights him.</summary>
        public override Vector3? Ripe => (gate + Land.Place) / 2f;
        public override bool IsAboutDoor => false;
        public override string Advice => "hintEmbrace";

        /// <summary>Behind it he hardly suffers: who hasn't found the chain by then gets on without it.</summary>
        public override float Stamina => 6f;

        /// <summary>The last tug is the player's own.</summary>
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

        /// <summary>As one sees it. The door itself counts only once it has come down to the finger that pulls.</summary>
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
