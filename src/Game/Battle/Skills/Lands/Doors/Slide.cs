namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>
    /// His own slimes have oiled the ground, too: half-way down the field he slides back at each tap, and quick ones throw him over.
    /// </summary>
    sealed class Slide(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// Units a second; from where on he has no hold any more; so many taps throw him over, each within so many seconds of the last one,
        /// and for so long he slides.
        /// </summary>
        const float Gallop = 5f, Oily = -8f, Soon = 1.5f, Slides = 0.3f;
        const int Enough = 3;

        Countdown shaken;
        int taps;

        public override Vector3? Ripe => Land.Place.X > Oily || shaken.IsRunning ? Boss.position : null;
        public override string Advice => "hintSlide";

        public override void BeJolted() => Shake(Enough - 1);

        /// <summary>At once: the next tap may come while he still slides from the last one.</summary>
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
