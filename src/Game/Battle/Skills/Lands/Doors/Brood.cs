namespace Quillmark;

public sealed partial class UnitSkill4001
{
    /// <summary>The mother holds the door while her cubs run for the open gate. Each tap on a cub costs her a lock.</summary>
    sealed class Brood(UnitSkill4001 land, BattleUnit boss) : Grip(land, boss)
    {
        /// <summary>
        /// From where on a cub is shown as the target; how near a tap must be; and seconds for which it still counts after another unit has
        /// killed the cub.
        /// </summary>
        const float InSight = -14f, Near = 5f, Late = 0.6f;

        readonly List<BattleUnit> seen = [];
        readonly List<(Vector3 Place, float Until)> felled = [];
        int yelps;

        BattleUnit? First => Land.guests.Find(static cub => cub.position.X > InSight);

        public override Vector3? Ripe => First?.position;
        public override Vector3? Shown => First is { } cub ? SeenAt(cub) : null;
        public override bool IsAboutDoor => false;
        public override string Advice => "hintBrood";

        public override void BeJolted()
        {
            if (Land.locks.Count > 1)
                Land.Unlock();
        }

        /// <summary>Counts the tap at once. Later the cub would have run on, or been killed by a hero.</summary>
        public override void BeAimedAt(Vector3 point)
        {
            if (Land.guests.Where(cub => IsAt(point, cub.position, Near)).MinBy(cub => Space.Length(point - cub.position)) is { } cub)
            {
                Land.Show("Door_Yelp", cub.position);
                Land.guests.Remove(cub);
                seen.Remove(cub);
                cub.RemoveDirectly();
                yelps++;
            }
            else if (felled.FindIndex(fallen => IsAt(point, fallen.Place, Near)) is >= 0 and var late)
            {
                felled.RemoveAt(late);
                yelps++;
            }
            else
                base.BeAimedAt(point);
        }

        protected override void Use(Vector3? tapped)
        {
            felled.RemoveAll(static fallen => fallen.Until < Battle.BattleTime);
            felled.AddRange(seen.Where(static cub => cub.HP <= 0).Select(static cub => (cub.position, Battle.BattleTime + Late)));
            seen.Clear();
            seen.AddRange(Land.guests);
            if (yelps > 0)
            {
                yelps--;
                Land.Loosen();
            }
            else
                Refuse(tapped, "doorByYoung");
        }
    }
}
