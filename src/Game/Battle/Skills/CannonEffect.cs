namespace Quillmark;

/// <summary>A commander's cannon: it fires once in a battle.</summary>
public sealed class Cannon
{
    /// <summary>Number of the class that is its effect.</summary>
    public int id;
    public int instId, lv;
    public float radius;

    /// <summary>Percent of the target's hit points, percent of the magic power, and one of its own.</summary>
    public double[] args = new double[6];
    public Protagonist master;

    /// <summary>Half the width of what it strikes.</summary>
    public double markerRadius;
    public bool canUse = true, used;

    public Cannon Clone() => (Cannon)MemberwiseClone();
}

/// <summary>What a cannon does. The own wall is where it stands.</summary>
public abstract class CannonEffect : SMEffect
{
    /// <summary>What a script shows until its effect ends.</summary>
    public List<SceneObject>? particles;
    public Protagonist master;
    public double effectRadius;
    public Cannon cannon;

    protected override BattleUnit Self => master.theUnit;
    protected override bool IsByHand => true;

    /// <summary>Ahead of the wall, walls included.</summary>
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

    /// <summary>Kills, but bosses and the enemy's wall only suffer. True when it killed.</summary>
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

    /// <summary>By its hit points, then by the commander's magic power.</summary>
    protected void Hurt(BattleUnit unit)
    {
        BattleCore.HandlePackage(unit, new DamagePackage(Self, 0, unit.MaxHP * Pct(0), damageTag, cannon));
        BattleCore.HandlePackage(unit, new DamagePackage(Self, Pct(1), 0, damageTag, cannon));
    }

    /// <summary>It stands at the wall's end, before all who fight, and so does what it does to them.</summary>
    protected static Particle BeforeAll(Particle shot)
    {
        shot.SortingOrder = BattleManager.AboveWall + 1;
        return shot;
    }

    /// <summary>So far ahead of the wall.</summary>
    protected Particle ShowAtWall(string particle, float ahead, float seconds = UsualTime)
    {
        var wall = master.wall.transform;
        return Show(particle, wall.position + wall.forward * ahead, wall.rotation, seconds);
    }
}
