namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>The boss counts: he makes two short runs, then one with all his weight, in which a tap trips him.</summary>
    sealed class Heave : Grip
    {
        /// <summary>
        /// The boss's speed in the short runs, and in the last one; seconds of a short run each way, and for which his counting is shown.
        /// </summary>
        const float Pace = 7f, Hurry = 9f, Short = 0.6f, Heard = 1.1f;

        static readonly string[] words = ["countOne", "countTwo", "countHeave"];

        Countdown run;
        int count = -1;

        /// <summary>While he counts, his number stays in place of the words of his skill.</summary>
        public Heave(UnitSkill4001 land, BattleUnit boss) : base(land, boss) => land.On(boss.events, Ev.UseSkill, _ =>
        {
            if (land.grip == this && count >= 0 && !IsLast)
                Say(run.Left);
        });

        bool IsLast => count == words.Length - 1;

        public override Vector3? Ripe => IsLast && !Land.recoil.IsRunning ? Boss.position : null;
        public override string Advice => "hintHeaves";

        /// <summary>Makes the boss count on at once, which is in the player's favour.</summary>
        public override void BeJolted() => run.Set(0f);

        void Say(float seconds) => BattleUIManager.Instance?.BossTalk(HudText.Told(words[count], 0), seconds);

        protected override void Use(Vector3? tapped)
        {
            if (IsLast && IsMeant(tapped))
            {
                Land.Fall();
                return;
            }
            Refuse(tapped, "notReady");
            if (IsLast)
            {
                Charge(Hurry);
                if (Land.recoil.IsRunning)
                    count = -1;
                return;
            }
            run.Ends();
            if (!run.IsRunning)
            {
                run.Set(2f * Short);
                count++;
                Say(Heard);
            }
            else
                Boss.MoveDirectly((run.Left > Short ? -Land.Onward : Land.Onward) * Pace * BattleConst.deltaTime2);
        }
    }
}
