namespace Quillmark;

using System.Collections;

/// <summary>Handles deaths: gains, progress, victory or defeat, and revivals.</summary>
public sealed partial class BattleManager
{
    public Dictionary<BattleUnit, ToRebornArgs> toRebornUnitList = [];

    /// <summary>Chests that are shown now.</summary>
    readonly List<SceneObject> chests = [];

    /// <summary>Handles a unit's death. Each dying unit calls this once.</summary>
    public void HandleUnitDead(BattleUnit unit)
    {
        events.Raise(Ev.UnitDead, unit);
        if (unit == boss && Rules.BossDrops != null)
            unit.dropGroup = new DropGroup(Rules.BossDrops() ?? [], -1);
        if (Rules.LastOneDrops != null && GetUnitsByCamp(unit.camp, false, true, false).Count == 0)
            unit.dropGroup = new DropGroup([.. Rules.LastOneDrops() ?? []], -1);
        // The server sends the gains for the boss of a campaign stage.
        if (unit.camp == enemyCamp && Rules.KillsGiveGains && !(unit == boss && Rules.IsCampaign))
            HandleUnitGains(unit.armyID, unit.goldNum, unit.expNum, unit.dropGroup,
                unit.modelPoints?.Seen(SocketName.Root) ?? unit.position, false);
        (Rules.Death ?? DecideByDeath)(this, unit);
        if (Rules.DeathsGiveProgress)
            Progress += unit.progressProvide;
    }

    public void HandleUnitGains(int unitId, double gold, double exp, DropGroup? dg, Vector3 unitPos, bool isNormalBoss)
    {
        var levelUp = false;
        if (GameData.playerLvExpInfo is { } player)
            levelUp = player.AddExp(monsterLV, exp, out exp);
        var collecting = gains.collectingGains;
        collecting.unitDatas.Add(new UnitGEData(unitId, gold, exp));
        collecting.gold += gold;
        collecting.exp += exp;
        if (dg?.items is { } items)
        {
            foreach (var item in items)
                collecting.AddDrop(item);
            StartRoutine(ShowChest(dg, unitPos, isNormalBoss));
            BattleUI?.AddGains(items);
        }
        if (Rules.IsCampaign && !isNormalBoss && (levelUp || dg?.items is { Count: > 0 }))
            ReportGains();
    }

    public IEnumerator ShowChest(DropGroup? dg, Vector3 pos, bool isBoss)
    {
        if (dg?.items is { } items)
        {
            var level = Math.Clamp(items.Count == 0 ? 1 : items.Max(static item => item.chestLevel), 1, BattleConst.ChestNames.Length);
            var chest = BattlePool.Take(AppConst.ScenePrefabPath + BattleConst.ChestNames[level - 1]);
            chest.Transform.Position = pos;
            chest.Transform.EulerAngles = wallGO.Exists() ? -wallGO.Transform.EulerAngles : Vector3.Zero;
            // Next to several other chests this one stays hidden, and only its loot is shown.
            const int few = 3;
            const float near = 5f;
            chest.Active = isBoss || chests.Count(other => Space.Length(other.Transform.Position - pos) < near) < few;
            if (chest.Active)
                chests.Add(chest);
            // Victory waits for this chest, so it must go back to the pool even if its items can't be shown.
            if (FlightOf(items, pos) is { } flight)
            {
                var hop = Hop(chest.Transform, items.Count);
                yield return flight;
                hop.Kill();
            }
            chest.Transform.LocalScale = Vector3.One;
            chests.Remove(chest);
            BattlePool.Return(chest);
        }
        if (!isBoss)
            yield break;
        victoryAwaits &= ~StageNews.Chest;
        CheckShowEndGame();
    }

    /// <summary>Animates a chest: it pops up, and shrinks after the last item has flown out.</summary>
    static Tween Hop(Transform chest, int items)
    {
        const float comes = 0.25f, opens = 1.5f, between = 0.3f, goes = 0.25f, high = 1.2f, least = 0.05f;
        var (foot, leaves) = (chest.Position, opens + between * Math.Max(0, items - 1));
        return Tween.Run(leaves + goes, share =>
        {
            var now = share * (leaves + goes);
            chest.LocalScale = new Vector3(Math.Clamp(MathF.Min(now / comes, (leaves + goes - now) / goes), least, 1f));
            chest.Position = foot + Vector3.UnitY * (high * MathF.Sin(MathF.PI * Math.Clamp(now / (2f * comes), 0f, 1f)));
        }).On(chest).OnComplete(() => chest.SceneObject.Active = false);
    }

    /// <summary>Kills all enemies except the boss. The battle itself counts as the killer.</summary>
    public void KillAllSmallMonster(bool removeDrop)
    {
        for (var i = unitList.Count - 1; i >= 0; i--)
            if (i < unitList.Count && unitList[i] is var unit && unit.camp != myCamp && unit != boss)
                unit.KillDirectly(managerProxy, removeDrop, true, true);
    }

    /// <summary>Removes all enemies at once: no deaths, no drops, no progress.</summary>
    public void RemoveAllEnemy()
    {
        for (var i = unitList.Count - 1; i >= 0; i--)
            if (i < unitList.Count && unitList[i].camp != myCamp)
                unitList[i].RemoveDirectly();
    }

    public void AddDeadUnit(BattleUnit unit) => deadUnitList.Add(unit);
    public bool RemoveDeadUnit(BattleUnit unit) => deadUnitList.Remove(unit);

    /// <summary>Returns the dead units that can revive; a camp of -1 means both.</summary>
    public List<BattleUnit> GetDeadUnitsByCamp(int camp) =>
        deadUnitList.FindAll(unit => (camp == -1 || unit.camp == camp) && unit.IsCanReborn && !unit.isPhantom);

    public List<BattleUnit> GetAllDeadUnitsByCamp(int camp) => deadUnitList.FindAll(unit => camp == -1 || unit.camp == camp);

    /// <summary>Schedules a revival. Returns false when the unit already has one.</summary>
    public bool AddToRebornUnit(BattleUnit unit, BattleUnit mahdi, double num, Action? a) =>
        toRebornUnitList.TryAdd(unit, new ToRebornArgs(mahdi, num, a));

    public bool RemoveToRebornUnit(BattleUnit unit) => toRebornUnitList.Remove(unit);
    public void TriggerRebornAction(BattleUnit unit) => events.Raise(Ev.UnitReborn, unit);

    public void CheckUnitReborn()
    {
        if (toRebornUnitList.Count == 0)
            return;
        for (var i = deadUnitList.Count - 1; i >= 0; i--)
        {
            if (i >= deadUnitList.Count || !toRebornUnitList.Remove(deadUnitList[i], out var wish))
                continue;
            RebornTheUnit(deadUnitList[i], wish.mahdi, false, wish.num);
            wish.action?.Invoke();
        }
    }

    public void CheckUnitDead()
    {
        for (var i = unitList.Count - 1; i >= 0; i--)
            if (i < unitList.Count)
                unitList[i].CheckDie();
    }

    /// <summary>
    /// Ends the battle if a death decides it. In most modes a fallen wall loses and a fallen boss wins; in the arena the last unit of a
    /// side decides.
    /// </summary>
    static void DecideByDeath(BattleManager battle, BattleUnit unit)
    {
        if (battle.Rules.IsArena)
        {
            if (battle.Rules.BossRulesHisSide && unit == battle.boss)
                battle.KillAllSmallMonster(false);
            battle.CheckHeroBattleEnd(unit.camp);
            return;
        }
        if (unit == battle.wall)
            battle.Rules.End!(battle, false, 0f);
        else if (unit == battle.boss || unit == battle.wallE)
            battle.Rules.End!(battle, true, 0f);
    }

    static IEnumerator? FlightOf(List<C_Item> items, Vector3 pos)
    {
        try
        {
            return BattleUI?.FlyDrops(pos, items);
        }
        catch (Exception e)
        {
            Log.Error($"Drops could not be shown: {e.Message}", e);
            return null;
        }
    }
}
