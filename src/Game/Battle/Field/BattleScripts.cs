namespace Quillmark;

/// <summary>
/// What a battle asks of the scripts and tells them, in one place. A script that fails or answers nothing is reported once, and the battle
/// goes on without the answer.
/// </summary>
public static class BattleScripts
{
    static readonly HashSet<string> reported = [];

    static BattleScripts() => World.OnReset(static () =>
    {
        StandIns = null;
        reported.Clear();
    });

    /// <summary>
    /// Methods in place of script functions, by the functions' names, for battles without scripts. While there are any, functions without a
    /// stand-in do nothing. Tables come from "GetTableData": (table, key) to a row.
    /// </summary>
    public static Dictionary<string, Delegate>? StandIns { get; set; }

    /// <summary>Logs what content is missing, once each.</summary>
    public static void Report(string problem)
    {
        if (reported.Add(problem))
            Log.Error(problem);
    }

    // Tables

    /// <summary>Null when the table has no such row.</summary>
    public static TableRow? Row(string table, object? key)
    {
        if (key == null)
            return null;
        var row = StandIns != null
            ? Ask<string, object, TableRow>("GetTableData", table, key)
            : Ask<string, object, ScriptTable>("GetTableData", table, key) is { } cells
                ? new TableRow($"{table}[{key}]", field => cells[field]) : null;
        if (row == null)
            Report($"The table {table} has no row {key}");
        return row;
    }

    /// <summary>A whole number that has to be there.</summary>
    public static int Int(string table, int key, string field) => Row(table, key)?.Int(field) ?? 0;

    /// <summary>One of the numbers of a cell that is a list.</summary>
    public static int Int(string table, int key, string field, int index) => Row(table, key)?.Int(field, index) ?? 0;

    /// <summary>What a monster or a skill says, or null.</summary>
    public static string? Word(string table, int key) => StandIns != null
        ? Ask<string, object, TableRow>("GetTableData", table, key)?.Text("word")
        : Ask<string, object, string, string>("GetTableData", table, key, "word");

    // Sounds

    public static void PrepareBattleSound() => Tell("SoundManager.PrepareBattleSound");

    /// <summary>PlaySmallBattle or PlayBossBattle.</summary>
    public static void PlayMusic(string name) => Tell("SoundManager." + name);
    public static void FadeOutMusic(float seconds)
    {
        if (StandIns == null)
            Managers.Sound?.FadeOutBG(seconds);
    }

    public static void PlayBattleWarn() => Tell("SoundManager.PlayBattleWarn");
    public static void PlayUseSkill(int effectId) => TellUnlessSkipped("SoundManager.PlayUseSkill", effectId);
    public static void PlayUseCard(int cardId) => TellUnlessSkipped("SoundManager.PlayUseCard", cardId);

    /// <summary>Every volley.</summary>
    public static void PlayZiDanBiu() => TellUnlessSkipped("SoundManager.PlayZiDanBiu");

    // The course of a battle

    public static void OnBattleStarted() => Tell("BattleEventHandler.OnBattleStarted");
    public static void OnBattleNextStage() => Tell("BattleEventHandler.OnBattleNextStage");

    /// <summary>A monster was seen.</summary>
    public static void CheckMonsterNew(int armyId) => Tell("CheckMonsterNew", armyId);
    public static void HandleNextOpenActive(int fairyStep) => Tell("HandleNextOpenActive", fairyStep);

    /// <summary>Shows a lesson; the callback runs when it is over.</summary>
    public static void CheckTutorial(int id, Action? callback)
    {
        if (StandIns != null && !StandIns.ContainsKey("TutorialManager.CheckTutorial"))
            callback?.Invoke();
        else
            Tell("TutorialManager.CheckTutorial", id, true, callback);
    }

    /// <summary>Of the town's first building; 0 before there is one.</summary>
    public static int PlayerLevel => Player("lv") is double level ? (int)level : 0;
    public static int TownLevel => Player("buildings", 1, "level") is double level ? (int)level : 0;

    public static bool HasFourthEquipment => Player("equipedEquipments", 4) != null;
    public static bool IsTutorialTriggered(int id) => Player("guideList", id) is true;

    /// <summary>Whether the player's edition goes without the lines of others.</summary>
    public static bool IsChatHidden => Ask<int, bool>("CheckIsHideFun", 88);
    public static void SendEnterChat(string text) => Tell("Network.SendEnterChat", 3, text);

    public static void RegisterText(string s) => Tell("LabelPopUpManager.RegisterText", s);
    public static void HandleNormalBattleOver(int difficulty, int bigStage, int smallStage, int starRemain) =>
        Tell("handleNormalBattleOver", difficulty, bigStage, smallStage, starRemain);

    public static void ShowMessageBox(string title, string content)
    {
        if (StandIns == null)
            GeneralPopUpPanel.Instance?.PopUpSingleBtnMessageBox(title, content);
    }

    // Lists that the scripts fill

    public static void GetMonsterGroups(int smallStageId, List<MonsterGroup> groups) => Tell("getMonsterGroups", smallStageId, groups);
    public static void GetSkyPVEGroups(int smallStageId, List<MonsterGroup> groups) => Tell("getSkyPVEGroups", smallStageId, groups);
    public static void GetHuntGroups(int huntId, List<HuntGroup> groups) => Tell("getHuntGroups", huntId, groups);

    // The tower

    public static bool IsGodTowerBossLeader => Ask<int, bool>("getGodTowerBossIsLeader", GameData.godTowerRoomId);

    /// <summary>A monster of a lower floor; 0 for none.</summary>
    public static int GodTowerFoughtMonster => (int)Ask<double>("getGodTowerFightedMonsterId");

    /// <summary>Ids of so many of the player's heroes.</summary>
    public static HashSet<int> StrongestMagicians(int count) =>
        [.. (Ask<int, double[]>("getHeroHighestMagicPower", count) ?? []).Select(static hero => (int)hero)];

    /// <summary>A hero who isn't in the field.</summary>
    public static UnitData? StrongestMagicianAtHome => Ask<UnitData>("getHeroHighestMagicPowerNotInformation");

    // Skills, buffs, cards

    /// <summary>Kinds: 1 unit skill, 2 skill effect, 3 magic effect, 4 cannon effect.</summary>
    public static bool IsSkillNeedHotFix(int kind, int id) => Ask<int, int, bool>("IsSkillNeedHotFix", kind, id);
    public static SingleBuff? GetSingleBuff(int id, BattleUnit? source) =>
        Ask<int, BattleUnit?, SingleBuff>("GetSingleBuffByIdAndUnit", id, source);
    public static EquipTriggerData? GetSkyDefaultMagicData() => Ask<EquipTriggerData>("GetSkyDefaultMagicData");
    public static EquipTriggerData? GetClimbTowerDefaultMagicData() => Ask<EquipTriggerData>("GetClimbTowerDefaultMagicData");

    /// <summary>The three values of a card, from its place 1 to 5. Null when the scripts have none.</summary>
    public static (double, double, double)? GetMagicValues(int place)
    {
        if (StandIns != null)
            return Ask<int, (double, double, double)?>("getMagicValuesByIndex", place);
        try
        {
            return Util.CallMethod("getMagicValuesByIndex", [place]) is [double a, double b, double c, ..] ? (a, b, c) : null;
        }
        catch (ScriptException e)
        {
            Failed("getMagicValuesByIndex", e);
            return null;
        }
    }

    public static void SendTreasureUse(int instId, double cost, float cd) => Tell("Network.SendTreasureUse", instId, cost, cd);
    public static void SendManaRecover(int instId, double amount) => Tell("Network.SendManaRecover", instId, amount);
    public static void SendTreasureCDReduce(int instId, int targetInstId, double seconds) =>
        Tell("Network.SendTreasureCDReduce", instId, targetInstId, seconds);

    public static void SendCannonUse(int instId) => Tell("Network.SendCannonUse", instId);

    // Reports. The server's answer comes back to the battle later.

    public static void ReportNormalBattleGains(BattleGainData gains) => Tell("Network.ReportNormalBattleGains", gains);
    public static void SendDefeatedNormalBattle(double percent) => Tell("Network.SendDefeatedNormalBattle", percent);
    public static void RequestBossDrop() => Tell("Network.RequestBossDrop");
    public static void SendOverNormalBattle(int stars, BattleGainData gains) => Tell("Network.SendOverNormalBattle", stars, gains);

    /// <summary>0 for a victory, 1 for a defeat.</summary>
    public static void HardStageBattleEnd(int lost, int stars) => Tell("Network.HardStageBattleEnd", lost, stars);
    public static void PeakHardBattleEnd(int lost, int stars) => Tell("Network.PeakHardBattleEnd", lost, stars);
    public static void AreaBattleResult(bool win) => Tell("AreaBattleComponent.HandleBattleResult", win);
    public static void PeakHeroBattleEnd(bool win) => Tell("Network.PeakHeroBattleEnd", win);
    public static void WorldPVPBattleEnd(bool win) => Tell("Network.SendWorldPVPBattleEnd", win);
    public static void AdventureBattleResult(int[] formation, double[] hpPcts, bool win) =>
        Tell("HandleAdventureBattleResult", formation, hpPcts, win);
    public static void AdventurePVPBattleResult(int[] formation, double[] hpPcts, bool win) =>
        Tell("HandleAdventurePVPBattleResult", formation, hpPcts, win);

    public static void GodTowerBattleResult(int roomId, int[] formation, double[] hpPcts, bool win) =>
        Tell("HandleGodTowerBattleResult", roomId, formation, hpPcts, win);

    public static void AbyssBattleResult(bool win) => Tell("AbyssComponent.HandleBattleResult", win);
    public static void HuntBattleResult(bool win) => Tell("HuntComponent.BatleResult", win);
    public static void SkyPVEBattleEnd(bool win) => Tell("Network.SendSkyPVEBattleEnd", win);
    public static void SkyPVPBattleEnd(bool win) => Tell("Network.SendSkyPVPBattleEnd", win);
    public static void WorldPVEBattleEnd(bool win, double bossHpPct) => Tell("Network.SendWorldPVEBattleEnd", win, bossHpPct);
    public static void GuardWallBattleEnd(bool win, int stars, double progress) =>
        Tell("Network.SendGuardWallBattleEnd", win, stars, progress);
    public static void GuildBattleEnd() => Tell("Network.SendGuildBattleEnd");
    public static void DamageLadderEnd(double damage) => Tell("Network.SendDamageLadderEnd", damage);
    public static void GuildHuntBattleEnd(int huntId, Dictionary<int, int> kills) => Tell("HandleGuildHuntBattleEnd", huntId, kills);
    public static void SendBattleRecordData(List<RecordDamageData> damages, List<RecordRecoverData> recovers, List<RecordKillData> kills) =>
        Tell("Network.SendBattleRecordData", damages, recovers, kills);

    public static void SendSkillUse(List<BattleUnit> units, List<Card?> cards) => Tell("Network.SendSkillUse", units, cards);

    // The way itself

    internal static void Tell(string function)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action)standIn)();
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A>(string function, A a)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A>)standIn)(a);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A, B>(string function, A a, B b)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a, b);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A, B>)standIn)(a, b);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A, B, C>(string function, A a, B b, C c)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a, b, c);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A, B, C>)standIn)(a, b, c);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    static void Tell<A, B, C, D>(string function, A a, B b, C c, D d)
    {
        try
        {
            if (StandIns == null)
                Util.CallMethod(function, [a, b, c, d]);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A, B, C, D>)standIn)(a, b, c, d);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static R? Ask<R>(string function)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<R>(function);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<R?>)standIn)() : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, R>(string function, A a)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, R>(function, a);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, R?>)standIn)(a) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, B, R>(string function, A a, B b)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, B, R>(function, a, b);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, B, R?>)standIn)(a, b) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, B, C, R>(string function, A a, B b, C c)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, B, C, R>(function, a, b, c);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, B, C, R?>)standIn)(a, b, c) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    /// <summary>With any number of values, and all that the function answers; nothing when there is none.</summary>
    internal static object?[] AskAll(string function, params object?[] values)
    {
        try
        {
            if (StandIns == null)
                return Util.CallMethod(function, values) ?? [];
            return StandIns.TryGetValue(function, out var standIn) ? standIn.DynamicInvoke(values) as object?[] ?? [] : [];
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return [];
        }
    }

    /// <summary>A cell of what the scripts know about the player.</summary>
    static object? Player(params object?[] cell)
    {
        if (StandIns != null)
            return null;
        try
        {
            return Util.CallMethod("GetTableData", ["playerInfo", .. cell])?.FirstOrDefault();
        }
        catch (ScriptException e)
        {
            Failed("GetTableData", e);
            return null;
        }
    }

    /// <summary>Nobody hears the shots of a battle that is skipped.</summary>
    static void TellUnlessSkipped(string function)
    {
        if (!GameData.onlyLogic)
            Tell(function);
    }

    static void TellUnlessSkipped<A>(string function, A a)
    {
        if (!GameData.onlyLogic)
            Tell(function, a);
    }

    static void Failed(string function, ScriptException e) => Report($"The script function {function} failed: {e.Message}");
}

/// <summary>One row of the scripts' tables.</summary>
public sealed class TableRow(string name, Func<string, object?> cell)
{
    /// <summary>A number that has to be there.</summary>
    public double Number(string field)
    {
        if (cell(field) is { } value && value is IConvertible and not string)
            return Convert.ToDouble(value);
        BattleScripts.Report($"{name} has no number \"{field}\"");
        return 0;
    }

    public int Int(string field) => (int)Number(field);

    /// <summary>From a list in the cell, counted from 1.</summary>
    public int Int(string field, int index)
    {
        double? number = cell(field) switch
        {
            ScriptTable list => list.Get<double?>(index),
            int[] list => list.ElementAtOrDefault(index - 1),
            _ => null,
        };
        if (number != null)
            return (int)number;
        BattleScripts.Report($"{name} has no number {index} in \"{field}\"");
        return 0;
    }

    public string? Text(string field) => cell(field) as string;
    public bool Flag(string field) => cell(field) is true;
}
