namespace Quillmark;

/// <summary>How a bullet flies, hits and what it leaves behind.</summary>
public sealed class BulletData
{
    public int id;
    public string name, desc;

    /// <summary>Turns back after so far; 0 or less: never.</summary>
    public float backDistance = -1f;

    /// <summary>Volleys, and bullets in each.</summary>
    public int repeatTime = 1, scatterNum = 1;

    /// <summary>Hits all around every so many seconds instead of by touch.</summary>
    public float autoTriggerTime = -1f;
    public BulletTrigger? trigger;
    public BulletExplore? explore;
    public BulletSplit? split;

    /// <summary>Degrees per tick by which its way bends.</summary>
    public float extraForce;

    /// <summary>Whole percent of the shooter's damage.</summary>
    public double damagePct = 100;

    public BulletBuff? buff;
    public float speed = 60f, radius = 1f;
    public string bulletParticle = "", exploreParticle = "";
    public float scale;

    /// <summary>Shares its parts with this one.</summary>
    public BulletData Clone() => (BulletData)MemberwiseClone();
}

/// <summary>After a hit that isn't its last a bullet of type 1 turns to the next enemy; others fly on.</summary>
public sealed class BulletTrigger(int type, int num, double damageReduce)
{
    public int type = type;

    /// <summary>0 or less: without a limit.</summary>
    public int num = num;

    /// <summary>Share that the damage loses with each hit.</summary>
    public double damageReduce = damageReduce;
}

/// <summary>Types: 0 a circle, 1 a sector ahead (its angle is range2), 2 a strip ahead (its length is range2).</summary>
public sealed class BulletExplore(float range, double damagePct, float range2, int type)
{
    public float range = range;

    /// <summary>A factor.</summary>
    public double damagePct = damagePct;
    public float range2 = range2;
    public int type = type;
}

/// <summary>Children of a hit, spread all around. Id 0 is a smaller copy.</summary>
public sealed class BulletSplit(int num, double damagePct, int id)
{
    public int num = num;
    public double damagePct = damagePct;
    public int id = id;
}

public sealed class BulletBuff(double buffAddRate, int buffId, int buffLayer, float duration)
{
    /// <summary>0 to 1.</summary>
    public double buffAddRate = buffAddRate;
    public int buffId = buffId, buffLayer = buffLayer;
    public float duration = duration;
}
