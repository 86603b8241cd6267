namespace Quillmark;

// Pranks with doors, which the enemies play before they steal the player's.
public sealed partial class UnitSkill4001
{
    Prank? prank;

    /// <summary>Whether a boss is announced or there. He ends every prank, and none begins.</summary>
    bool HasBoss => Battle.boss != null || Battle.AwaitsBoss;

    void Play(Prank played)
    {
        if ((!HasBoss || played.HasLastWord) && played.Goes())
        {
            Hint(played.ShinesItself ? null : played.Ripe, "Land_Here");
            return;
        }
        Hint(null);
        played.End();
        (prank, areThievesNext) = (null, played.HasSucceeded);
        time.Set(played.HasSucceeded ? Soon : Sec(NextOne));
    }

    /// <summary>A prank with doors that the player can turn against the enemies.</summary>
    abstract class Prank(UnitSkill4001 land)
    {
        Countdown early;

        protected UnitSkill4001 Land => land;

        /// <summary>The place where a tap counts now.</summary>
        public abstract Vector3? Ripe { get; }

        /// <summary>The units that a tap hits before all others.</summary>
        public virtual IEnumerable<BattleUnit> Targets => [];

        /// <summary>Whether the prank highlights its target itself, so that it needs no other sign.</summary>
        public virtual bool ShinesItself => false;

        /// <summary>Name of the text that tells what to do, as soon as it can be done.</summary>
        public abstract string? News { get; }

        /// <summary>Whether the prank goes on when a boss comes.</summary>
        public virtual bool HasLastWord => false;

        /// <summary>Whether the prank has worked, so that the thieves come at once.</summary>
        public bool HasSucceeded { get; protected set; }

        /// <summary>Advances the prank by one tick. Returns false when it is over.</summary>
        public abstract bool Goes();

        public abstract void BeAimedAt(Vector3 point);

        public abstract void End();

        protected static bool IsNear(Vector3 point, Vector3 place, float reach) => BattleCore.GetDistance(point, place) < reach;

        /// <summary>Whether a tap is right on this place, and no other enemy is there who could be meant.</summary>
        protected bool IsOnlyAt(Vector3 point, Vector3 place) => IsNear(point, place, Meant) && !Land.Enemies.InCircle(point, Meant).Any();

        /// <summary>Remembers a tap that came too early, but only for a moment, so that its answer still fits what happens.</summary>
        protected void Wait()
        {
            const float patience = 0.8f;
            early.Set(patience);
        }

        /// <summary>
        /// Called once a tick. Returns whether a tap that came too early counts now; one that never does is answered by a message.
        /// </summary>
        protected bool HasWaited(string inVain)
        {
            if (early.IsRunning && Ripe != null)
            {
                early.Set(0f);
                return true;
            }
            if (early.Ends())
                Land.ExplainTap(inVain);
            return false;
        }

        /// <summary>Hurts a unit and pushes it aside, away from the place of what has hit it.</summary>
        protected void Hit(BattleUnit unit, Vector3 from)
        {
            Land.Show("Door_Hit", unit.position);
            Land.Wound(unit, Land.Pct(OfFall));
            Push(unit, Vector3.UnitZ * (unit.position.Z < from.Z ? -1f : 1f), 4f, 0.4f);
        }
    }
}
