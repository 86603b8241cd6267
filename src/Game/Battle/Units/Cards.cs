namespace Quillmark;

/// <summary>What a commander's active and passive cards have in common.</summary>
public abstract class CardBase
{
    /// <summary>Number of the class that is the card's effect.</summary>
    public int id;

    /// <summary>The player's own copy, for the server.</summary>
    public int instId;
    public string name, desc;
    public int quality;

    /// <summary>Added to the commander's own.</summary>
    public double magicPower, directHit, critical, pierce, directHitRate, criticalRate;
    public int property;
    public double[] propertyRestrain = new double[6];
    public DamageTag damageTag;
    public MarkerType markerType;
    public float markerRadius = 3f;

    /// <summary>"heroes", "wall" or "commander"; what strikes has none.</summary>
    public string? helps;
    public double value1, value2, value3;

    /// <summary>Which value comes from the commander's own power alone, whatever is added to it: 1 to 3, else none.</summary>
    public int ownValue;

    /// <summary>Mana, or percent of the commander's most when <see cref="isPCT"/>.</summary>
    public double cost;
    public bool isPCT;
    public float cd;
    public bool cantReduceCD;

    /// <summary>Which value is the time that the card's buffs are shown: 1 to 3, -1 without end, else none.</summary>
    public int forceShow;
    public int slotIndex;

    /// <summary>Ready when it reaches <see cref="CD"/>.</summary>
    public float accTimeForCD;

    /// <summary>Sealed while above 0.</summary>
    public int sealCount;
    public Protagonist? master;

    /// <summary>What it costs and how long it takes now.</summary>
    public double Cost;
    public float CD;

    protected void Ripen()
    {
        if (CD > accTimeForCD)
            accTimeForCD += BattleConst.deltaTime1;
    }
}

/// <summary>One of the commander's magic cards.</summary>
public sealed class Card : CardBase
{
    public PassiveCard? passiveCard;
    public CardBuffRecord buffRecord = new();

    /// <summary>When it was used: number in the battle's sequence, battle seconds.</summary>
    public List<(int, double)> useRecord = [];

    /// <summary>Once a tick, also before the battle starts.</summary>
    public void RefreshData()
    {
        Cost = (isPCT ? cost / 100 * master!.maxMana : cost) * (1 - master!.CostReduce);
        CD = (float)(1 - master.theUnit.CDReduceFinal) * cd;
        passiveCard?.RefreshData();
        Ripen();
    }

    /// <summary>Shares all but its plain values with this one.</summary>
    public Card Clone() => (Card)MemberwiseClone();
}

/// <summary>The part of a card that works by itself.</summary>
public sealed class PassiveCard : CardBase
{
    public void RefreshData()
    {
        CD = cd;
        Ripen();
    }

    public PassiveCard Clone() => (PassiveCard)MemberwiseClone();
}

/// <summary>Whom a card's buffs have reached and how long they last, for the HUD.</summary>
public sealed class CardBuffRecord
{
    const float Endless = -1f;

    /// <summary>While above 0 the card shows a time of its own, whatever its buffs do.</summary>
    public float restForceTime;
    public float maxBuffTime;
    public List<BattleUnit>? heros;
    public int enemyCount;
    public float finalTime;

    public void Update()
    {
        if (restForceTime > 0f)
        {
            restForceTime = Math.Max(restForceTime - BattleConst.deltaTime2, 0f);
            heros = restForceTime > 0f ? null : Emptied();
            finalTime = restForceTime;
            return;
        }
        (maxBuffTime, finalTime, enemyCount) = (0f, 0f, 0);
        heros = Emptied();
    }

    public void AddRetinue(float buffTime, BattleUnit unit)
    {
        if (restForceTime > 0f)
            return;
        (heros ??= []).Add(unit);
        Extend(buffTime);
    }

    public void AddEnemy(float buffTime)
    {
        if (restForceTime > 0f)
            return;
        enemyCount++;
        Extend(buffTime);
    }

    void Extend(float time) =>
        finalTime = maxBuffTime = time == Endless || maxBuffTime == Endless ? Endless : Math.Max(maxBuffTime, time);

    // Every tick: an emptied list is as good as a new one.
    List<BattleUnit> Emptied()
    {
        heros?.Clear();
        return heros ?? [];
    }
}

/// <summary>A fairy on the wall.</summary>
public sealed class FairyData
{
    public UnitData unitData;
    public BulletData normalBullet;

    /// <summary>When the special bullet flies: 1 every so many shots, 2 once on entering the burst, 3 all through the burst.</summary>
    public int specialBulletTrigger, specialBulletParam;
    public BulletData? specialBullet;
    public List<CustomTriggerData> customTriggers = [];
}

/// <summary>Something extra that a shooter's shots can start.</summary>
public sealed class CustomTriggerData(int triggerType, int triggerId, double triggerRate, int triggerLv)
{
    public int triggerType = triggerType, triggerId = triggerId;
    public double triggerRate = triggerRate;
    public int triggerLv = triggerLv;

    public CustomTriggerData(int triggerType, int triggerId, double triggerRate) : this(triggerType, triggerId, triggerRate, 1) { }
}

/// <summary>The magic of a piece of equipment.</summary>
public sealed class EquipTriggerData
{
    /// <summary>Number of the class that is the effect.</summary>
    public int id;
    public double value1, value2, value3;
    public float markerradius;
    public DamageTag damageTag;

    /// <summary>As one sees it in the gun's shots; 0 for plain powder.</summary>
    public int element;
}

/// <summary>One of the slots for such magic on the commander's gun.</summary>
public sealed class TriggerMagicData
{
    public int triggerType;
    public double triggerRate;
    public float triggerCD, accTimeCD;

    /// <summary>For those that work every so many shots.</summary>
    public int accCount;
    public EquipTriggerData? magicData;
}
