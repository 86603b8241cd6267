namespace Quillmark;

/// <summary>A commander's data from the scripts.</summary>
public sealed class ProtagonistData
{
    public UnitData unitData;
    public double manaMax, manaRecover, manaPrepare, costReduce, energyGain, energyCost, energyPrepare;
    public int burstClickAdd, burstEnergyNeed, burstSecCost;

    /// <summary>The special bullet; without one there is no burst.</summary>
    public BulletData? sbulletData;

    /// <summary>Two magics that hits of the gun can trigger, and the idle magic.</summary>
    public TriggerMagicData? triggerData1, triggerData2, triggerData3;

    /// <summary>Factors on the progress and experience that enemies give.</summary>
    public double exploreAdd, expGainAdd;
    public BulletData nbulletData;
    public double manaNow;
    public List<CustomTriggerData> customTriggers = [];
    public bool rebornOnce;

    /// <summary>How far the commander can walk: 0, 1 or 2 tens of units.</summary>
    public int moveRange;

    /// <summary>One entry for each extra fairy.</summary>
    public List<double> extraFairys = [];
}

/// <summary>
/// A side's commander: the gun that the player fires, the mana that pays for cards, the cannon that fires once, and the burst. The battle
/// updates it each step. Input and walking are in Protagonist.Input.cs.
/// </summary>
public sealed partial class Protagonist : Component
{
    public const string E_UseCannon = "UseCannon";

    public int camp;
    public double maxMana, mana, manaRecoverSpd;

    /// <summary>The cards by slot; a slot can be empty.</summary>
    public List<Card?> magicCards = [];
    public Cannon? cannon;

    /// <summary>The gun.</summary>
    public AutoAttack aa;
    public AutoAttack? fairyLeft, fairyRight, fairyLeft2, fairyRight2;
    public BattleUnit wall;

    public bool inBurstMode, canEnterBurst;
    public int burstClickAdd, burstEnergyNeed, burstSecCost;

    /// <summary>Energy that the burst uses per second.</summary>
    public int BurstSecCost;
    public double burstEnergy;

    public double costReduce, CostReduce;
    public double manaPrepare, energyGain, energyCost, energyPrepare;

    /// <summary>The idle magic. It starts when the player hasn't tapped for a while.</summary>
    public bool trigger4Have, trigger4Enable;
    public MagicEffect? workingEffect;
    public float trigger4AccTime, trigger4NeedTime;
    public EquipTriggerData? trigger4Magic;
    public BattleEvent events = new();

    public BattleUnit theUnit => aa.theUnit;
    public double atk => theUnit.ATK;
    public double magicPower => theUnit.MagicPower;
    public int BurstClickAdd => (int)((energyGain + 1) * burstClickAdd);

    /// <summary>The unit that a card for the weakest ally would help now.</summary>
    public BattleUnit? WeakestAlly => new Targets(camp, theUnit).OffWall.Weakest();

    /// <summary>The burst's energy. The burst starts when it is full and ends when it is empty.</summary>
    public double BurstEnergy
    {
        get => burstEnergy;
        set
        {
            burstEnergy = value;
            if (value >= burstEnergyNeed)
                EnterBurstMode();
            if (burstEnergy > 0)
                return;
            burstEnergy = 0;
            LeaveBurstMode();
        }
    }

    static BattleManager Battle => BattleManager.Instance;
    static IBattleUIManager? BattleUI => BattleUIManager.Instance;
    static bool IsBattleOn => Battle is { started: true, ended: false };
    static bool IsPaused => BattleTLCManager.Instance is { interruption: true };

    public IEnumerable<AutoAttack> Fairies => new[] { fairyLeft, fairyRight, fairyLeft2, fairyRight2 }.OfType<AutoAttack>();

    public void Init(int _camp, ProtagonistData pdata, List<Card?> magiccards, Cannon? _cannon, AutoAttack? fleft, AutoAttack? fright,
        BattleUnit _wall, AutoAttack? fleft2, AutoAttack? fright2)
    {
        var control = Battle.Rules.Control;
        (ctrlShoot, ctrlFixAttack, ctrlMove) =
            (control == CommanderControl.Shoot, control == CommanderControl.Aim, control == CommanderControl.Walk);
        camp = _camp;
        canEnterBurst = pdata.sbulletData != null;
        BattleUI?.SetBurstEnable(canEnterBurst, this);

        costReduce = pdata.costReduce;
        CostReduce = BattleUnit.Reduction(costReduce, GameData.MainWorld ? BattleConst.CostReduceA : BattleConst.CostReduceB);
        (manaPrepare, energyGain, energyCost, energyPrepare) = (pdata.manaPrepare, pdata.energyGain, pdata.energyCost, pdata.energyPrepare);
        (burstClickAdd, burstEnergyNeed, burstSecCost) = (pdata.burstClickAdd, pdata.burstEnergyNeed, pdata.burstSecCost);
        burstEnergy = energyPrepare;
        BurstSecCost = (int)(burstSecCost / (energyCost + 1));
        (maxMana, mana, manaRecoverSpd) = (pdata.manaMax, Math.Min(pdata.manaNow, pdata.manaMax), pdata.manaRecover);
        (magicCards, cannon, wall) = (magiccards, _cannon, _wall);

        var from = Transform.Position.X;
        var to = (Transform.Position + Transform.Forward * (pdata.moveRange switch { 1 => 10f, 2 => 20f, _ => 0f })).X;
        moveRange = new Vector2(Math.Min(from, to), Math.Max(from, to));
        PrepareIdleMagic(pdata.triggerData3);

        (fairyLeft, fairyRight, fairyLeft2, fairyRight2) = (fleft, fright, fleft2, fright2);
        foreach (var fairy in Fairies)
            fairy.master = this;
        if (!aa.Exists())
            aa = SceneObject.Add<AutoAttack>();
        pdata.unitData.id = camp == Battle.myCamp ? -2 : -6;
        aa.master = this;
        aa.Init(camp, pdata.unitData, pdata.nbulletData, 3, 0, pdata.sbulletData, pdata.triggerData1, pdata.triggerData2,
            pdata.customTriggers, false);
        aa.PrepareBullet();
        aa.cantShoot = (GameData.battleFilter & 1) != 0;
    }

    /// <summary>Applies an upgrade.</summary>
    public void ApplyNewProperty(ProtagonistData pdata)
    {
        (maxMana, manaRecoverSpd) = (pdata.manaMax, pdata.manaRecover);
        pdata.unitData.id = -2;
        aa.UpdateProperty(pdata.unitData, 0f);
    }

    public void ApplyMagics()
    {
        for (var index = 0; index < magicCards.Count; index++)
            ApplyNewMagicCardData(index);
    }

    public void ApplyNewMagicCardData(int index)
    {
        if (CardAt(index) is { } card && BattleScripts.GetMagicValues(index + 1) is { } values)
            (card.value1, card.value2, card.value3) = values;
    }

    public bool HasMagic() => magicCards.Exists(static card => card != null);

    /// <summary>Runs one step. Mana and cards also recharge before the battle starts.</summary>
    public void MyUpdate()
    {
        while (shootTimes.Count > 0 && Battle.BattleTime - shootTimes[0] > 1f)
            shootTimes.RemoveAt(0);
        UpdateBehaviour();
        if (IsPaused || !Battle.ticking1)
            return;
        mana = Math.Min(mana + manaRecoverSpd * BattleConst.deltaTime1, maxMana);
        UpdateMagicCardInfo();
        UpdateMagicBuffRecord();
        if (!IsBattleOn)
            return;
        if (inBurstMode)
            BurstEnergy = burstEnergy - BattleConst.deltaTime1 * BurstSecCost;
        if (trigger4Have && !trigger4Enable && (trigger4AccTime += BattleConst.deltaTime1) >= trigger4NeedTime)
            EnableTrigger4Effect();
        aa.MyUpdate();
        fairyLeft.OrNull()?.MyUpdate();
        fairyRight.OrNull()?.MyUpdate();
        fairyLeft2.OrNull()?.MyUpdate();
        fairyRight2.OrNull()?.MyUpdate();
    }

    // Cards

    /// <summary>Uses a card. Does nothing while the card isn't ready or costs too much.</summary>
    public void UseMagic(int index, Vector3 worldPos)
    {
        if (CardAt(index) is not { } card || card.accTimeForCD < card.CD || card.Cost > mana)
            return;
        mana -= card.Cost;
        card.accTimeForCD = 0f;
        card.buffRecord.restForceTime = card.forceShow switch
        {
            1 => (float)card.value1,
            2 => (float)card.value2,
            3 => (float)card.value3,
            -1 => -1f,
            _ => 0f,
        };
        if (Battle.Rules.TellsCards)
            BattleScripts.SendTreasureUse(card.instId, card.Cost, card.CD);
        card.useRecord.Add((Battle.SequenceId, Battle.BattleTime));
        Battle.UseMagic(card.Clone(), worldPos);
    }

    /// <summary>Fires the passive part of a card, which repeats by itself while the card is ready.</summary>
    public void TriggerPassiveMagic(int index)
    {
        if (CardAt(index) is not { sealCount: <= 0, passiveCard: { } passive } card || card.accTimeForCD < card.CD
            || passive.accTimeForCD < passive.CD)
            return;
        passive.accTimeForCD = 0f;
        Battle.TriggerCardMagic(passive.Clone(), Transform.Position);
    }

    public void RecoverMana(bool pct, double num, Card? source)
    {
        var amount = pct ? maxMana * num : num;
        mana = Math.Min(mana + amount, maxMana);
        if (source != null && Battle.Rules.TellsCards)
            BattleScripts.SendManaRecover(source.instId, amount);
    }

    /// <summary>Shortens a card's cooldown by seconds or by a share of it.</summary>
    public void ReduceCD(Card? source, Card target, bool pct, double num)
    {
        var amount = pct ? target.CD * num : num;
        target.accTimeForCD += (float)amount;
        if (source != null && Battle.Rules.TellsCards)
            BattleScripts.SendTreasureCDReduce(source.instId, target.instId, amount);
    }

    public Card? GetTheLongestCDCard(bool containCantReduceCD) => magicCards.OfType<Card>()
        .Where(card => containCantReduceCD || !card.cantReduceCD).MaxBy(static card => card.CD - card.accTimeForCD);

    public void ReduceTheLongestCardCD(bool pct, double num, Card? source)
    {
        if (GetTheLongestCDCard(false) is { } card)
            ReduceCD(source, card, pct, num);
    }

    public void ReduceAllCardsCD(bool pct, double num, Card? source)
    {
        foreach (var card in magicCards)
            if (card is { cantReduceCD: false })
                ReduceCD(source, card, pct, num);
    }

    public void SealMagicCard(int index, int count)
    {
        if (CardAt(index) is { } card)
            card.sealCount += count;
    }

    public void UnsealMagicCard(int index)
    {
        if (CardAt(index) is { } card)
            card.sealCount = 0;
    }

    /// <summary>Fills up the mana and makes all cards ready.</summary>
    public void RefreshState()
    {
        mana = maxMana;
        foreach (var card in magicCards)
            if (card != null)
                card.accTimeForCD = card.CD;
    }

    /// <summary>Fires the cannon, once per battle, even if the battle has several stages.</summary>
    public void UseCannon(Vector3 worldPos)
    {
        if (cannon is not { canUse: true, used: false })
            return;
        cannon.used = true;
        BattleScripts.SendCannonUse(cannon.instId);
        events.Raise(Ev.UseCannon, this, Battle.UseCannon(cannon.Clone()));
    }

    // The burst

    /// <summary>Adds the burst energy for a shot of the gun.</summary>
    public void ShootCallBack()
    {
        if (!inBurstMode)
            BurstEnergy += BurstClickAdd;
    }

    public void EnterBurstMode()
    {
        if (!canEnterBurst || inBurstMode)
            return;
        inBurstMode = true;
        aa.OnEnterBurstMode();
        foreach (var fairy in Fairies)
            fairy.OnEnterBurstMode();
        BattleUI?.EnterBurstMode(this);
        ShowRage(true);
    }

    /// <summary>Starts the burst for about the given seconds.</summary>
    public void EnterBurstMode(float second)
    {
        BurstEnergy += BurstSecCost * second;
        EnterBurstMode();
    }

    /// <summary>Starts the burst with the given share of full energy.</summary>
    public void EnterBurstMode2(double pct)
    {
        BurstEnergy += burstEnergyNeed * pct;
        EnterBurstMode();
    }

    public void LeaveBurstMode()
    {
        if (!inBurstMode)
            return;
        inBurstMode = false;
        aa.OnLeaveBurstMode();
        foreach (var fairy in Fairies)
            fairy.OnLeaveBurstMode();
        BattleUI?.LeaveBurstMode(this);
        ShowRage(false);
    }

    /// <summary>Starts the gun's automatic fire. Its triggers stay active.</summary>
    public void SetStartAutoAttack(float interval) => aa.SetStartAutoAttack(interval, false);

    /// <summary>For scripts. disableTrigger is ignored: the gun's triggers stay active.</summary>
    public void SetStartAutoAttack(float _interval, bool disableTrigger) => SetStartAutoAttack(_interval);

    public void SetStopAutoAttack() => aa.SetStopAutoAttack();

    public void EnableTrigger4Effect()
    {
        trigger4Enable = true;
        if (trigger4Magic != null)
            workingEffect = Battle.TriggerMagic(trigger4Magic, null, this);
    }

    public void DisableTrigger4Effect()
    {
        trigger4Enable = false;
        workingEffect?.RemoveSelf();
        workingEffect = null;
    }

    Card? CardAt(int index) => index >= 0 && index < magicCards.Count ? magicCards[index] : null;

    void ShowRage(bool begins)
    {
        if (GameData.onlyLogic)
            return;
        Tween.ScaleBy(Transform, begins ? Vector3.One : -Vector3.One, 1f);
    }

    /// <summary>Sets up the idle magic. It first starts at once, unless the player taps before.</summary>
    void PrepareIdleMagic(TriggerMagicData? data)
    {
        if (data != null)
            (trigger4Have, trigger4NeedTime, trigger4Magic) = (true, (float)data.triggerRate / 10f, data.magicData);
        if (Battle.Rules.IdleMagic is { } given && (data == null || Battle.Rules.IsIdleSoon))
        {
            (trigger4Have, trigger4NeedTime) = (true, 1f);
            trigger4Magic ??= given();
        }
        trigger4AccTime = trigger4NeedTime;
    }

    void UpdateMagicCardInfo()
    {
        for (var index = 0; index < magicCards.Count; index++)
            magicCards[index]?.RefreshData();
        for (var index = 0; index < magicCards.Count; index++)
            TriggerPassiveMagic(index);
    }

    /// <summary>Updates which units the buffs of each card have reached, for the HUD.</summary>
    void UpdateMagicBuffRecord()
    {
        if (!HasMagic())
            return;
        foreach (var card in magicCards)
            card?.buffRecord.Update();
        var enemy = theUnit.enemyCamp;
        foreach (var unit in Battle.unitList)
            if (unit.camp == enemy && !unit.prepareing && unit != Battle.wall && unit != Battle.wallE)
                CreditCards(unit);
        foreach (var hero in Battle.heros)
            if (hero is { IsDead: false })
                CreditCards(hero);
        CreditCards(theUnit);
        CreditCards(wall);
    }

    void CreditCards(BattleUnit unit)
    {
        foreach (var buff in unit.buffManager.buffList)
        {
            if (buff.sourceMagicIndex < 0 || CardAt(buff.sourceMagicIndex) is not { } card)
                continue;
            var rest = buff.duration == SingleBuff.Endless ? -1f : buff.duration - buff.accTime;
            if (unit.camp == theUnit.camp)
                card.buffRecord.AddRetinue(rest, unit);
            else
                card.buffRecord.AddEnemy(rest);
        }
    }
}
