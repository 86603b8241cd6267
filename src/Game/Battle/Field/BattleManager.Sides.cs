namespace Quillmark;

/// <summary>Sets up both sides: commanders with wall and fairies, and heroes. Also applies upgrades made during the battle.</summary>
public sealed partial class BattleManager
{
    /// <summary>Sorting order of models on the wall. The ground has 0, the wall's picture 1.</summary>
    public const int AboveWall = 2;

    /// <summary>Whether each side's wall may revive once, and whether it has. E stands for the enemy.</summary>
    public bool canWallRebornOnce, hadWallRebornOnce, canWallRebornOnceE, hadWallRebornOnceE;

    /// <summary>Raised after upgrades have reset units to their records, so that rules can apply their changes again.</summary>
    [ScriptHidden] public Action? Upgraded;

    public void SetProtagonist(bool isMy, bool moveType, int pType, Transform parent, int mType, bool haveFairy, bool haveCannon)
    {
        var camp = isMy ? myCamp : enemyCamp;
        if (haveFairy)
            SetFairies(isMy, camp);

        var pdata = BattleCore.GetPlayerBattleInfo(pType)
            ?? throw new InvalidOperationException($"getPlayerBattleInfo({pType}) gave no commander for {GameData.BattleMode}");
        var model = Mount(pdata.unitData.prefabName, parent);
        if (moveType)
            model.Transform.SetParent(null);
        else
            ShowOnWall(model);
        var commander = model.Add<Protagonist>();
        if (isMy)
            protagonist = commander;
        else
            protagonistE = commander;

        var cards = new List<Card?>();
        for (var index = 1; index <= 5; index++)
            cards.Add(BattleCore.GetMagicCardWithProtagonist(index, commander, mType));

        var wallUnit = SetWall(isMy, moveType, camp, pdata.unitData, model.Transform);
        if (haveFairy)
            SetExtraFairies(isMy, camp, pdata.extraFairys.Count);

        var cannon = haveCannon ? BattleCore.GetCannon(commander) : null;
        AutoAttack?[] fairies = isMy ? [fairyLeft, fairyRight, fairyLeft2, fairyRight2]
            : [fairyLeftE, fairyRightE, fairyLeft2E, fairyRight2E];
        commander.Init(camp, pdata, cards, cannon, fairies[0], fairies[1], wallUnit, fairies[2], fairies[3]);
        commander.theUnit.icon = pdata.unitData.icon;
        normalSpecialList.Add(commander.theUnit);
        if (moveType)
        {
            wallUnit.SetFollowUnit(commander.theUnit);
            foreach (var fairy in fairies)
                fairy?.theUnit.SetFollowUnit(commander.theUnit);
        }

        if (!isMy)
        {
            canWallRebornOnceE = pdata.rebornOnce;
            hadWallRebornOnceE = false;
            return;
        }
        canWallRebornOnce = pdata.rebornOnce;
        hadWallRebornOnce = false;
        exploreAdd = pdata.exploreAdd;
        expGainAdd = pdata.expGainAdd;
        if (moveType && GameData.climbTowerShowArrow)
            PointAt(commander.theUnit.position, isRing: pdata.moveRange >= 1);
    }

    /// <summary>Marks the commander's position with an arrow, and with a ring if he can walk.</summary>
    static void PointAt(Vector3 place, bool isRing)
    {
        BattleCore.AttachParticleToWorldPos("zhizhen", place + new Vector3(4f, 0f, -1f), Quaternion.Identity, 2f);
        if (isRing)
            BattleCore.AttachParticleToWorldPos("zhizhen_01", place, Quaternion.Identity, 2f);
    }

    void SetFairies(bool isMy, int camp)
    {
        if (!isMy)
        {
            SetFairy(5, -7, ref fairyLeftE, fairyLeftParentE, camp);
            SetFairy(6, -8, ref fairyRightE, fairyRighParentE, camp);
            return;
        }
        var (left, right) = Rules.FairyPlaces(this);
        SetFairy(1, -3, ref fairyLeft, left, camp);
        SetFairy(2, -4, ref fairyRight, right, camp);
    }

    /// <summary>Adds up to two more fairies, after the commander.</summary>
    void SetExtraFairies(bool isMy, int camp, int count)
    {
        if (count >= 1 && isMy)
            SetFairy(3, -9, ref fairyLeft2, fairyLeft2Parent, camp);
        else if (count >= 1)
            SetFairy(7, -11, ref fairyLeft2E, fairyLeft2ParentE, camp);
        if (count >= 2 && isMy)
            SetFairy(4, -10, ref fairyRight2, fairyRigh2Parent, camp);
        else if (count >= 2)
            SetFairy(8, -12, ref fairyRight2E, fairyRigh2ParentE, camp);
    }

    /// <summary>Creates a fairy. The slot keeps its value when the scripts have none of this type.</summary>
    public void SetFairy(int type, int fid, ref AutoAttack? fairy, Transform fairyParent, int camp)
    {
        if (BattleCore.GetFairyData(type) is not { } data)
            return;
        fairy = Mount(data.unitData.prefabName, fairyParent).Add<AutoAttack>();
        data.unitData.id = fid;
        fairy.Init(camp, data.unitData, data.normalBullet, data.specialBulletTrigger, data.specialBulletParam, data.specialBullet,
            null, null, data.customTriggers, true);
        normalSpecialList.Add(fairy.theUnit);
    }

    /// <summary>
    /// Creates the player's five heroes: slots 1 and 3 stand on the wall and add to its hit points, the others on the ground.
    /// </summary>
    public void SetHero1(bool haveHero, float restTime)
    {
        heros = new BattleUnit?[5];
        if (haveHero)
        {
            for (var slot = 1; slot <= 3; slot += 2)
            {
                if (BattleCore.GetHeroData(1, slot + 1) is not { } data
                    || CreateOneUnit(1, slot, Vector3.Zero, data, false) is not { } hero)
                    continue;
                heros[slot] = hero;
                hero.SetOnWall();
                ShowOnWall(hero.gameObject!);
                wall!.baseHP += hero.baseHP * BattleConst.WallHeroHpFactor / 100;
            }
            leftHero = heros[1];
            rightHero = heros[3];
            wall!.HP = wall.baseHP;
        }
        if (restTime > 0f)
            battleRestTime = restTime;
        BattleUI?.Init();
        if (haveHero)
            for (var slot = 0; slot <= 4; slot += 2)
                heros[slot] = CreateHero(1, slot, BattleCore.GetHeroData(1, slot + 1));
    }

    /// <summary>Creates the player's formation of up to nine heroes; the opponents come when the battle starts.</summary>
    public void SetHero2(int num, int fId, double[]? hpPcts, int[]? formationIds, float restTime)
    {
        battleRestTime = restTime;
        BattleUI?.Init();
        heros = new BattleUnit?[num];
        for (var slot = 0; slot < 9; slot++)
            if (hpPcts == null || hpPcts[slot] > 0)
                heros[slot] = CreateHero(1, slot, BattleCore.GetHeroData(fId, formationIds?[slot] ?? slot + 1), hpPcts?[slot]);
        leftHero = rightHero = null;
    }

    /// <summary>Creates both formations from <see cref="GameData.heroDatas"/>.</summary>
    public void SetHero3(float restTime) => SetHero4(restTime, null);

    public void SetHero4(float restTime, double[]? hpPcts)
    {
        battleRestTime = restTime;
        BattleUI?.Init();
        heros = new BattleUnit?[18];
        var datas = GameData.heroDatas ?? [];
        for (var i = 0; i < Math.Min(datas.Length, 18); i++)
            if (hpPcts == null || hpPcts[i] > 0)
                heros[i] = CreateHero(i <= 8 ? 1 : 2, i % 9, datas[i], hpPcts?[i]);
    }

    /// <summary>Fills the model pools ahead, so that a wave loads nothing.</summary>
    public void PreLoadUnitPools()
    {
        var ids = monsterGroups.SelectMany(static g => g.monsterIDs).Concat(huntGroups.Select(static g => g.monsterId));
        foreach (var id in ids.Distinct())
            if (BattleCore.GetUnitData(id) is { } data)
                BattlePool.Prepare(AppConst.CharacterPrefabPath + data.prefabName, 10);
    }

    /// <summary>Applies the current records to the player's side, except the third and fourth fairy, which scripts upgrade.</summary>
    public void UpdateAllBattlePropertys()
    {
        AutoAttack?[] fairies = [fairyLeft, fairyRight];
        for (var place = 0; place < fairies.Length; place++)
            if (fairies[place].OrNull() is { } fairy && BattleCore.GetFairyData(place + 1)?.unitData is { } record)
            {
                // Damage is recorded by id, so the fairy keeps the one it has.
                record.id = fairy.theUnit.armyID;
                fairy.UpdateProperty(record, record.attacktime);
            }
        UpdatePlayerBattleInfo();
        // Only the five heroes at the wall are looked up by slot.
        if (heros.Length != 5)
            return;
        for (var slot = 0; slot < heros.Length; slot++)
        {
            if (heros[slot] is not { } hero || BattleCore.GetHeroData(1, slot + 1) is not { } data)
                continue;
            data.deathShowGrave = data.deathStay = true;
            hero.ApplyNewData(data);
            if (slot is 1 or 3 && wall != null)
                wall.baseHP += hero.baseHP * BattleConst.WallHeroHpFactor / 100;
        }
        Upgraded?.Invoke();
    }

    public void UpdatePlayerBattleInfo()
    {
        // A mode without a commander may still receive the confirmation of an upgrade.
        if (!protagonist.Exists() || BattleCore.GetPlayerBattleInfo(0) is not { } pdata)
            return;
        protagonist.ApplyNewProperty(pdata);
        wall?.ApplyNewData(WallData(pdata.unitData, true, protagonist.ctrlMove));
    }

    public void ReceiveEquipLvUped() => TakeUpgrade();
    public void ReceiveHeroLvUped() => TakeUpgrade();
    public void ReceiveTreasureLvUped() => TakeUpgrade();
    public void ReceiveFairyLvUped() => TakeUpgrade();

    void TakeUpgrade()
    {
        UpdateAllBattlePropertys();
        if (protagonist.Exists())
            protagonist.ApplyMagics();
        // The battle may be paused while the player looks at the wall's health bar: update it now.
        wall?.RefreshData();
        wall?.FollowMaxHP();
        BattleUI?.ApplyStrengthenData(false);
    }

    BattleUnit SetWall(bool isMy, bool moveType, int camp, UnitData commander, Transform place)
    {
        SceneObject? body = isMy ? wallGO : wallGOE;
        if (moveType || !body.Exists())
        {
            body = new SceneObject("Wall");
            body.Transform.Position = place.Position;
            body.Transform.Rotation = place.Rotation;
        }
        var unit = new BattleUnit(body, new FoolishAI());
        if (isMy)
            (wallGO, wall) = (body, unit);
        else
            (wallGOE, wallE) = (body, unit);
        unit.Init(camp, WallData(commander, isMy, moveType), null, false, false);
        unit.icon = commander.icon;
        AddUnit(unit);
        return unit;
    }

    static UnitData WallData(UnitData commander, bool isMy, bool moveType)
    {
        var data = commander.Clone();
        data.id = isMy ? -1 : -5;
        if (isMy)
            data.name = "城墙";
        data.debutSkill = null;
        data.skills = [];
        data.unitType = UnitType.Building;
        data.radius = moveType ? 0.5f : 0f;
        return data;
    }

    BattleUnit? CreateHero(int camp, int slot, UnitData? data, double? hpPct = null)
    {
        if (data == null)
            return null;
        data.deathShowGrave = data.deathStay = true;
        var hero = CreateOneUnit(camp, slot, Vector3.Zero, data, false);
        if (hero != null && hpPct is { } pct)
            hero.HP = hero.MaxHP * pct;
        return hero;
    }

    static void ShowOnWall(SceneObject model)
    {
        foreach (var renderer in model.GetAllInChildren<Renderer>(includeInactive: true))
            renderer.SortingOrder = AboveWall;
    }

    static SceneObject Mount(string prefabName, Transform parent)
    {
        var model = BattlePool.Create(AppConst.CharacterPrefabPath + prefabName);
        model.Transform.SetParent(parent, keepWorld: false);
        model.Transform.LocalPosition = Vector3.Zero;
        model.Transform.LocalRotation = Quaternion.Identity;
        model.Transform.LocalScale = Vector3.One;
        return model;
    }
}
