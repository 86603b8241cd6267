namespace Quillmark;

/// <summary>A commander's cannon: it fires once in a battle.</summary>
public sealed class Cannon
{
    /// <summary>Number of the effect's class.</summary>
    public int id;
    public int instId, lv;
    public float radius;

    /// <summary>Percent of the target's hit points, percent of the magic power, and a number whose meaning depends on the cannon.</summary>
    public double[] args = new double[6];
    public Protagonist master;

    /// <summary>Half the width of the strip that it hits.</summary>
    public double markerRadius;
    public bool canUse = true, used;

    public Cannon Clone() => (Cannon)MemberwiseClone();
}

/// <summary>The effect of a cannon, which stands at the commander's wall.</summary>
public abstract class CannonEffect : SMEffect
{
    /// <summary>Objects that a script shows until its effect ends.</summary>
    public List<SceneObject>? particles;
    public Protagonist master;
    public double effectRadius;
    public Cannon cannon;

    protected override BattleUnit Self => master.theUnit;
    protected override bool IsByHand => true;

    /// <summary>The enemies in the strip ahead of the wall, walls included.</summary>
    protected Targets Strip
    {
        get
        {
            var wall = master.wall.transform;
            return Enemies.WithWalls.InMarker(MarkerType.Direction, wall.position + wall.forward, (float)effectRadius, 100f, wall.position);
        }
    }

    public void Init(Cannon cannon)
    {
        (this.cannon, id, level, master) = (cannon, cannon.id, cannon.lv, cannon.master);
        (args, effectRadius) = (cannon.args, cannon.markerRadius);
        InitOK();
    }

    public virtual void InitOK() { }

    public virtual bool CanUse() => true;

    /// <summary>Kills a unit, but only damages bosses and the enemy's wall. Returns whether it killed.</summary>
    protected bool KillOrHurt(BattleUnit unit)
    {
        if (!unit.isBoss && unit != Battle.protagonistE.OrNull()?.wall)
        {
            unit.KillDirectly(Self, false, true, false);
            return true;
        }
        Hurt(unit);
        return false;
    }

    /// <summary>Deals damage by the unit's hit points, then by the commander's magic power.</summary>
    protected void Hurt(BattleUnit unit)
    {
        BattleCore.HandlePackage(unit, new DamagePackage(Self, 0, unit.MaxHP * Pct(0), damageTag, cannon));
        BattleCore.HandlePackage(unit, new DamagePackage(Self, Pct(1), 0, damageTag, cannon));
    }

    /// <summary>Draws a particle in front of all units, as the cannon itself is.</summary>
    protected static Particle BeforeAll(Particle shot)
    {
        shot.SortingOrder = BattleManager.AboveWall + 1;
        return shot;
    }

    /// <summary>Shows a particle at a distance ahead of the wall.</summary>
    protected Particle ShowAtWall(string particle, float ahead, float seconds = UsualTime)
    {
        var wall = master.wall.transform;
        return Show(particle, wall.position + wall.forward * ahead, wall.rotation, seconds);
    }
}
