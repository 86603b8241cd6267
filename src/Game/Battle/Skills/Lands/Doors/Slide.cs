namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// The lower half of the field is oily. There the boss slides back at each tap, and several quick ones throw him over.
    /// </summary>
    sealed class Slide(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// The boss's speed; from where on the ground is oily; seconds within which the next tap must follow, and for which he slides; and
        /// the number of taps that throws him over.
        /// </summary>
        const float Gallop = 5f, Oily = -8f, Soon = 1.5f, Slides = 0.3f;
        const int Enough = 3;

        Countdown shaken;
        int taps;

        public override Vector3? Ripe => Land.Place.X > Oily || shaken.IsRunning ? Boss.position : null;
        public override string Advice => "hintSlide";

        public override void BeJolted() => Shake(Enough - 1);

        /// <summary>Counts the tap at once, as the next one may come while the boss still slides.</summary>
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
}
