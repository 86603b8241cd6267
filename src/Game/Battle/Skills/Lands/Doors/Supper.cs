namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>A mother calls her cubs to supper, and pulls the door off by its chain, so that they can come in.</summary>
    sealed class Supper(UnitSkill4001 land) : Prank(land)
    {
        Countdown howl;

        public override Vector3? Ripe => null;
        public override string News => "doorSupper";

        public override bool Goes()
        {
            if (!howl.IsRunning)
            {
                Land.Show("Door_Warning", gate);
                howl.Set(Sneaking);
            }
            if (!howl.Ends())
                return true;
            Land.Unhinge();
            return false;
        }

        public override void BeAimedAt(Vector3 point) { }

        public override void End() { }
    }
}
