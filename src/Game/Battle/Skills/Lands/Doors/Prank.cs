namespace Quillmark;

// What befalls the gate before somebody has its door.
public sealed partial class UnitSkill4001
{
    Prank? prank;

    void Play(Prank played)
    {
        if ((Battle.boss == null || played.HasLastWord) && played.Goes())
        {
            Hint(played.ShinesItself ? null : played.Ripe, "Land_Here");
            return;
        }
        Hint(null);
        played.End();
        (prank, areThievesNext) = (null, played.HasSucceeded);
        time.Set(played.HasSucceeded ? Soon : Sec(NextOne));
    }

    /// <summary>Somebody has an idea with doors, and the player a better one.</summary>
    abstract class Prank(UnitSkill4001 land)
    {
        Countdown early;

        protected UnitSkill4001 Land => land;

        /// <summary>Where a tap counts now.</summary>
        public abstract Vector3? Ripe { get; }

        /// <summary>Whom a tap means before all others.</summary>
        public virtual IEnumerable<BattleUnit> Targets => [];

        /// <summary>Light on him is sign enough.</summary>
        public virtual bool ShinesItself => false;

        /// <summary>The name of a text that tells what to do, as soon as it can be done.</summary>
        public abstract string? News { get; }

        /// <summary>A boss comes, and it still goes to its end.</summary>
        public virtual bool HasLastWord => false;

        /// <summary>It has gone as they wished: they come for the door at once.</summary>
        public bool HasSucceeded { get; protected set; }

        /// <summary>One step. False when it is over.</summary>
        public abstract bool Goes();

        public abstract void BeAimedAt(Vector3 point);

        public abstract void End();

        protected static bool IsNear(Vector3 point, Vector3 place, float reach) => BattleCore.GetDistance(point, place) < reach;

        /// <summary>A tap right on him, before it can do anything. Where somebody else stands it was a shot at that one.</summary>
        protected bool IsOnlyAt(Vector3 point, Vector3 place) => IsNear(point, place, Meant) && !Land.Enemies.InCircle(point, Meant).Any();

        /// <summary>A tap that came too early waits a moment: no longer, or its word would come when he does something else.</summary>
        protected void Wait()
        {
            const float patience = 0.8f;
            early.Set(patience);
        }

        /// <summary>Once a step: whether such a tap counts now. One for which it never was time is answered by a word.</summary>
        protected bool HasWaited(string inVain)
        {
            if (early.IsRunning && Ripe != null)
            {
                early.Set(0f);
                return true;
            }
            if (early.Ends())
                Land.Answer(inVain);
            return false;
        }

        /// <summary>Thrown over the field, or swept aside by what is.</summary>
        protected void Hit(BattleUnit unit, Vector3 from)
        {
            Land.Show("Door_Hit", unit.position);
            Land.Wound(unit, Land.Pct(OfFall));
            Push(unit, Vector3.UnitZ * (unit.position.Z < from.Z ? -1f : 1f), 4f, 0.4f);
        }
    }
}
