namespace Quillmark;

/// <summary>How a bullet flies, hits and what it leaves behind.</summary>
public sealed class BulletData
{
    public int id;
    public string name, desc;

    /// <summary>Distance after which the bullet turns back; 0 or less for never.</summary>
    public float backDistance = -1f;

    /// <summary>Volleys, and bullets in each.</summary>
    public int repeatTime = 1, scatterNum = 1;

    /// <summary>Seconds between two hits in place; 0 or less for a bullet that hits by touch.</summary>
    public float autoTriggerTime = -1f;
    public BulletTrigger? trigger;
    public BulletExplore? explore;
    public BulletSplit? split;

    /// <summary>Degrees per tick by which the course bends.</summary>
    public float extraForce;

    /// <summary>Damage in percent of the shooter's.</summary>
    public double damagePct = 100;

    public BulletBuff? buff;
    public float speed = 60f, radius = 1f;
    public string bulletParticle = "", exploreParticle = "";
    public float scale;

    /// <summary>Returns a copy that shares the parts below.</summary>
    public BulletData Clone() => (BulletData)MemberwiseClone();
}

/// <summary>What a bullet does after a hit that isn't its last: type 1 turns to the next enemy, others fly on.</summary>
public sealed class BulletTrigger(int type, int num, double damageReduce)
{
    public int type = type;

    /// <summary>Number of hits; 0 or less for no limit.</summary>
    public int num = num;

    /// <summary>Share of the damage that is lost with each hit.</summary>
    public double damageReduce = damageReduce;
}

/// <summary>A bullet's blast. Types: 0 a circle, 1 a sector ahead (its angle is range2), 2 a strip ahead (its length is range2).</summary>
public sealed class BulletExplore(float range, double damagePct, float range2, int type)
{
    public float range = range;

    /// <summary>Factor on the bullet's damage.</summary>
    public double damagePct = damagePct;
    public float range2 = range2;
    public int type = type;
}

/// <summary>Bullets that a hit creates, spread all around. Id 0 is a smaller copy of the bullet.</summary>
public sealed class BulletSplit(int num, double damagePct, int id)
{
    public int num = num;
    public double damagePct = damagePct;
    public int id = id;
}

public sealed class BulletBuff(double buffAddRate, int buffId, int buffLayer, float duration)
{
    /// <summary>Probability, from 0 to 1.</summary>
    public double buffAddRate = buffAddRate;
    public int buffId = buffId, buffLayer = buffLayer;
    public float duration = duration;
}
