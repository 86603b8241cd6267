namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// The boss runs with the door on his tusks against the wall. He sees nothing, and right before the gate a tap trips him.
    /// </summary>
    sealed class Ram(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// The boss's speed, and that near the gate in the first stages; how near to the gate he can be tripped; and seconds for which an
        /// earlier tap still counts then.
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
            Charge(IsNear && Number <= EarlyStages ? Learnt : Gallop);
        }
    }
}
