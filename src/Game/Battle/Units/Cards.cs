namespace Quillmark;

/// <summary>The common data of a commander's active and passive cards.</summary>
public abstract class CardBase
{
    /// <summary>Number of the class that implements the card's effect.</summary>
    public int id;

    /// <summary>Id of the player's own copy, for the server.</summary>
    public int instId;
    public string name, desc;
    public int quality;

    /// <summary>Stats that are added to the commander's own.</summary>
    public double magicPower, directHit, critical, pierce, directHitRate, criticalRate;
    public int property;
    public double[] propertyRestrain = new double[6];
    public DamageTag damageTag;
    public MarkerType markerType;
    public float markerRadius = 3f;

    /// <summary>Whom the card helps: "heroes", "wall" or "commander"; null for a card that attacks.</summary>
    public string? helps;
    public double value1, value2, value3;

    /// <summary>Which value is based on the commander's own power, without the card's addition: 1 to 3, or 0 for none.</summary>
    public int ownValue;

    /// <summary>Cost in mana, or in percent of the commander's maximum when <see cref="isPCT"/>.</summary>
    public double cost;
    public bool isPCT;
    public float cd;
    public bool cantReduceCD;

    /// <summary>Which value is the time for which the card's buffs are shown: 1 to 3, -1 for no end, 0 for none.</summary>
    public int forceShow;
    public int slotIndex;

    /// <summary>Seconds since the last use. The card is ready when they reach <see cref="CD"/>.</summary>
    public float accTimeForCD;

    /// <summary>The card is sealed while this is above 0.</summary>
    public int sealCount;
    public Protagonist? master;

    /// <summary>The current cost and cooldown.</summary>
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

    /// <summary>Whether the card has no effect in this mode, as there is nobody whom it could help.</summary>
    public bool isIdle;

    /// <summary>The uses of the card: sequence number and battle seconds.</summary>
    public List<(int, double)> useRecord = [];

    /// <summary>Updates the card once per tick, also before the battle starts.</summary>
    public void RefreshData()
    {
        Cost = (isPCT ? cost / 100 * master!.maxMana : cost) * (1 - master!.CostReduce);
        CD = (float)(1 - master.theUnit.CDReduceFinal) * cd;
        passiveCard?.RefreshData();
        Ripen();
    }

    /// <summary>Returns a copy that shares the lists and records.</summary>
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

/// <summary>Which units a card's buffs have reached and how long they last, for the HUD.</summary>
public sealed class CardBuffRecord
{
    const float Endless = -1f;

    /// <summary>Seconds for which the card shows a time of its own instead of its buffs.</summary>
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

    // Called every tick: reuse the list.
    List<BattleUnit> Emptied()
    {
        heros?.Clear();
        return heros ?? [];
    }
}

/// <summary>The data of a fairy on the wall.</summary>
public sealed class FairyData
{
    public UnitData unitData;
    public BulletData normalBullet;

    /// <summary>
    /// When the special bullet is used: 1 once after a number of shots (the parameter), 2 once when the burst starts, 3 during the whole
    /// burst.
    /// </summary>
    public int specialBulletTrigger, specialBulletParam;
    public BulletData? specialBullet;
    public List<CustomTriggerData> customTriggers = [];
}

/// <summary>An additional effect that a gun's shots can trigger.</summary>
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
    /// <summary>Number of the class that implements the effect.</summary>
    public int id;
    public double value1, value2, value3;
    public float markerradius;
    public DamageTag damageTag;

    /// <summary>Element that the gun's shots show; 0 for none.</summary>
    public int element;
}

/// <summary>A slot for equipment magic on the commander's gun.</summary>
public sealed class TriggerMagicData
{
    public int triggerType;
    public double triggerRate;
    public float triggerCD, accTimeCD;

    /// <summary>Hits so far, for a trigger on every nth hit.</summary>
    public int accCount;
    public EquipTriggerData? magicData;
}
