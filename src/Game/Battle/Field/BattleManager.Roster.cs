namespace Quillmark;

/// <summary>Creates units, and adds them to and removes them from the battle's lists.</summary>
public sealed partial class BattleManager
{
    /// <summary>
    /// The most units that a battle holds; more are refused. Otherwise units that summon others when they die could fill the field without
    /// end.
    /// </summary>
    const int MostUnits = 300;

    static readonly Vector4 white = Vector4.One, black = new(0f, 0f, 0f, 1f), blue = new(0f, 0f, 1f, 1f), yellow = new(1f, 1f, 0f, 1f);
    static readonly Vector4 phantomColor = new(0f, 0.7f, 1f, 0.8f);

    /// <summary>
    /// Creates a unit at a place of the mode: 0 to 99 are entrances, 100 and up places of bosses. Returns null when the unit is refused.
    /// </summary>
    public BattleUnit? CreateOneUnit(int camp, int summonpos, Vector3 offset, UnitData ud, bool ignoreOverflow)
    {
        var needCome = true;
        if (Rules.ScattersDebut)
        {
            needCome = camp == myCamp || summonpos > 2;
            if (camp != myCamp && summonpos <= 5)
                offset += Vector3.UnitX * RandomRange(-3f, 3f);
        }
        var takesDrops = Rules.IsCampaign && camp == enemyCamp && summonpos < 100;
        return CreateOneUnit(camp, AnchorOf(camp, summonpos), offset, ud, ignoreOverflow, takesDrops, needCome);
    }

    public BattleUnit? CreateOneUnit(int camp, Transform source, Vector3 offset, UnitData ud, bool ignoreOverflow, bool canBeMF,
        bool needCome) =>
        CreateOneUnit(camp, new TransformPRS(source), offset, ud, ignoreOverflow, canBeMF, needCome);

    public BattleUnit? CreateOneUnit(int camp, TransformPRS source, Vector3 offset, UnitData ud, bool ignoreOverflow, bool canBeMF,
        bool needCome)
    {
        if (!canBeMF || DropPool is not { Count: > 0 } pool)
            return CreateOneUnit(camp, source, offset, ud, ignoreOverflow, (DropGroup?)null, needCome);
        var drops = pool[0];
        pool.RemoveAt(0);
        var unit = CreateOneUnit(camp, source, offset, ud, ignoreOverflow, drops, needCome);
        // A refused unit leaves its drops to the next one.
        if (unit == null)
            pool.Insert(0, drops);
        return unit;
    }

    public BattleUnit? CreateOneUnit(int camp, Transform source, Vector3 offset, UnitData ud, bool ignoreOverflow, DropGroup? dg,
        bool needCome) =>
        CreateOneUnit(camp, new TransformPRS(source), offset, ud, ignoreOverflow, dg, needCome);

    public BattleUnit? CreateOneUnit(int camp, TransformPRS source, Vector3 offset, UnitData ud, bool ignoreOverflow, DropGroup? dg,
        bool needCome) =>
        CreateOneUnit(camp, source.TransformPoint(offset), source.rotation, ud, ignoreOverflow, dg, needCome);

    public BattleUnit? CreateOneUnit(int camp, Vector3 position, Quaternion rotation, UnitData ud, bool ignoreOverflow, DropGroup? dg,
        bool needCome)
    {
        if (!HasRoom(camp, position, ud, ignoreOverflow))
            return null;
        var strength = dg?.monsterType switch { 0 => 2, 1 => 3, _ => 1 };
        if (strength > 1)
            ud.ApplyLVMultiper(strength, strength, strength, strength, strength, strength, 1, 1);
        ud.progress *= exploreAdd;
        ud.exp = Math.Floor(ud.exp * expGainAdd);
        return Place(camp, position, rotation, ud, strength - 1, dg, needCome);
    }

    /// <summary>Creates a copy of a unit that only attacks: no skills, no rewards, no revival.</summary>
    public BattleUnit? CreateUnitPhantom(int camp, Vector3 position, Quaternion rotation, UnitData ud, bool ignoreOverflow)
    {
        if (!HasRoom(camp, position, ud, ignoreOverflow))
            return null;
        ud.canRebornTimes = 0;
        ud.deathShowGrave = ud.deathStay = false;
        ud.deadParticles = [];
        ud.isPhantom = true;
        ud.debutSkill = null;
        ud.skills = [];
        ud.exp = ud.progress = 0;
        return Place(camp, position, rotation, ud, -1, null, false);
    }

    public bool IsMonsterOverflow() => campUnitsDic[enemyCamp].Count >= BattleConst.maxMonsterNum;

    /// <summary>Places an object that no unit finds when it looks for an enemy or a friend.</summary>
    public BattleUnit PlaceThing(int camp, Vector3 position, UnitData ud)
    {
        var thing = Make(camp, position, Space.LookRotation(BattleCore.GetForwardByCamp(enemyCamp)), ud, 0, null, true);
        normalSpecialList.Add(thing);
        events.Raise(Ev.UnitCreate, thing);
        return thing;
    }

    public void RemoveThing(BattleUnit thing)
    {
        normalSpecialList.Remove(thing);
        thing.ChangeCurrentState(UnitState.Dead, -1, true);
    }

    /// <summary>Takes a unit's model from the pool. Types: -1 phantom, 0 ordinary, 1 and 2 the two kinds of elite.</summary>
    public SceneObject CreateUnitGO(string path, int type)
    {
        var (color, outline) = type switch
        {
            -1 => (phantomColor, black),
            1 => (white, blue),
            2 => (white, yellow),
            _ => (white, black),
        };
        var model = BattlePool.Take(AppConst.CharacterPrefabPath + path);
        model.Active = true;
        var look = model.GetOrAdd<ModelPoints>();
        // The pooled model may still have the sorting order of its last unit.
        if (look.Figure is { } figure)
            figure.SortingOrder = 0;
        look.SetDefaultProperty(color, outline, 1f, 6f);
        look.SetPropertyBlock();
        return model;
    }

    /// <summary>Returns a unit's model to its pool.</summary>
    public void ReleaseUnit(string path, SceneObject? go) => BattlePool.Return(go);

    public void AddUnit(BattleUnit unit)
    {
        campUnitsDic[unit.camp].Add(unit);
        unitList.Add(unit);
    }

    public bool RemoveUnit(BattleUnit unit)
    {
        if (campUnitsDic.TryGetValue(unit.camp, out var side))
            side.Remove(unit);
        return unitList.Remove(unit);
    }

    public void AddToAllUnitList(BattleUnit unit) => allUnitList.Add(unit);

    public void RemoveFromAllUnitList(BattleUnit unit)
    {
        unit.Dispose();
        allUnitList.Remove(unit);
    }

    public void RebornTheUnit(BattleUnit unit, BattleUnit mahdi, bool pct, double recoverHp)
    {
        // In an arena nobody revives once the fight is decided.
        if (ended && Rules.IsArena || !unit.IsCanReborn || !deadUnitList.Contains(unit))
            return;
        unit.Reborn(mahdi, pct, recoverHp, CreateUnitGO(unit.prefabPath, 0));
        deadUnitList.Remove(unit);
        toRebornUnitList.Remove(unit);
        AddUnit(unit);
        TriggerRebornAction(unit);
    }

    public void ApplyLVMultiper(UnitData ud) => ud.ApplyLVMultiper(monsterATKMultiper, monsterHPMultiper, monsterMagicPowerMultiper,
        monsterDexterityMultiper, monsterZZMultiper, monsterLVMultiper, monsterGoldMultiper, monsterExpMultiper);

    /// <summary>Applies the monster multipliers, but gives no gold or experience: the reward comes another way.</summary>
    public void ApplyLVMultiperNoGE(UnitData ud) => ud.ApplyLVMultiper(monsterATKMultiper, monsterHPMultiper, monsterMagicPowerMultiper,
        monsterDexterityMultiper, monsterZZMultiper, monsterLVMultiper, 0, 0);

    Transform AnchorOf(int camp, int place) => Rules.Anchor?.Invoke(this, camp, place) ?? (Rules.IsArena, camp) switch
    {
        (true, 1) => heroFormations1[place],
        (true, _) => heroFormations2[place],
        (false, 1) => heroTransforms[place],
        _ => place >= 100 ? bossTransforms[place - 100] : summonTransforms[place],
    };

    bool HasRoom(int camp, Vector3 position, UnitData ud, bool ignoreOverflow)
    {
        if (!ignoreOverflow && camp != myCamp && IsMonsterOverflow())
            return false;
        if (unitList.Count >= MostUnits)
        {
            Scripts.Report($"The field holds {MostUnits} units; nobody else can come");
            return false;
        }
        if (ud.unitType != UnitType.Building)
            return true;
        foreach (var other in unitList)
            if (other.unitType == UnitType.Building && Space.Length(other.position - position) < other.bodyRadius)
                return false;
        return true;
    }

    BattleUnit Place(int camp, Vector3 position, Quaternion rotation, UnitData ud, int look, DropGroup? drops, bool needCome)
    {
        var unit = Make(camp, position, rotation, ud, look, drops, needCome);
        AddUnit(unit);
        events.Raise(Ev.UnitCreate, unit);
        return unit;
    }

    BattleUnit Make(int camp, Vector3 position, Quaternion rotation, UnitData ud, int look, DropGroup? drops, bool needCome)
    {
        var model = CreateUnitGO(ud.prefabName, look);
        model.Transform.Position = position;
        model.Transform.Rotation = rotation;
        model.Transform.LocalScale = Vector3.One * ud.prefabScale;
        var unit = new BattleUnit(model, Rules.CreateAI(camp == myCamp));
        unit.Init(camp, ud, drops, needCome, true);
        return unit;
    }
}
