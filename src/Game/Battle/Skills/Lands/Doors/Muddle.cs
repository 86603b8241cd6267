namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>The boss has many doors, and tries one after the other. He loses them only while he holds the player's own.</summary>
    sealed class Muddle(UnitSkill4001 land, BattleUnit boss, int[] doors) : Grip(land, boss)
    {
        /// <summary>Seconds for which the boss holds another door, and the right one; and by which a tap may be late.</summary>
        const float Others = 0.9f, Ours = 1.6f, Late = 0.5f;

        Countdown next, since;
        int turn;
        bool isOurs;

        public override Vector3? Ripe => isOurs ? Land.Place : null;
        public override string Advice => "hintMuddle";

        /// <summary>Makes the boss take the right door next.</summary>
        public override void BeJolted()
        {
            if (!isOurs)
                (turn, next) = (2, default);
        }

        protected override void Use(Vector3? tapped)
        {
            since.Ends();
            if (IsMeant(tapped))
            {
                if (isOurs || since.IsRunning)
                {
                    Land.Fall();
                    return;
                }
                Refuse(tapped, "doorNotYours");
            }
            if (!next.Ends() && next.IsRunning)
                return;
            since.Set(isOurs ? Late : 0f);
            isOurs = turn++ % 3 == 2;
            Land.ReplaceThing(isOurs ? Upright : doors[turn % doors.Length], Land.Place);
            next.Set(isOurs ? Ours : Others);
        }
    }
}
