namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>With the door on his tusks, against its own wall. He sees nothing: right before it a tap trips him.</summary>
    sealed class Ram(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// Units a second, and where one learns it, when he is so near to the gate that he can be tripped; and the seconds that a tap waits
        /// for that. Whoever only shoots at him has done nothing wrong.
        /// </summary>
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
}
