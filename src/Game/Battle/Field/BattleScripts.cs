namespace Quillmark;

/// <summary>The calls from the battle to the scripts, in one place.</summary>
public static class BattleScripts
{
    // Tables

    /// <summary>Returns a table's row, or null if there is none.</summary>
    public static TableRow? Row(string table, object? key)
    {
        if (key == null)
            return null;
        var row = Scripts.StandIns != null
            ? Scripts.Ask<string, object, TableRow>("GetTableData", table, key)
            : Scripts.Ask<string, object, ScriptTable>("GetTableData", table, key) is { } cells
                ? new TableRow($"{table}[{key}]", field => cells[field]) : null;
        if (row == null)
            Scripts.Report($"The table {table} has no row {key}");
        return row;
    }

    /// <summary>Returns a whole number from a row; the cell must exist.</summary>
    public static int Int(string table, int key, string field) => Row(table, key)?.Int(field) ?? 0;

    /// <summary>Returns one number of a cell that holds a list; the index counts from 1.</summary>
    public static int Int(string table, int key, string field, int index) => Row(table, key)?.Int(field, index) ?? 0;

    /// <summary>Returns the line that a monster or skill speaks, or null.</summary>
    public static string? Word(string table, int key) => Scripts.StandIns != null
        ? Scripts.Ask<string, object, TableRow>("GetTableData", table, key)?.Text("word")
        : Scripts.Ask<string, object, string, string>("GetTableData", table, key, "word");

    // Sounds

    public static void PrepareBattleSound() => Scripts.Tell("SoundManager.PrepareBattleSound");

    /// <summary>Starts music by the name of its script function: SoundManager.PlaySmallBattle or SoundManager.PlayBossBattle.</summary>
    public static void PlayMusic(string function) => Scripts.Tell(function);
    public static void FadeOutMusic(float seconds)
    {
        if (Scripts.StandIns == null)
            Managers.Sound?.FadeOutBG(seconds);
    }

    public static void PlayBattleWarn() => Scripts.Tell("SoundManager.PlayBattleWarn");
    public static void PlayUseSkill(int effectId) => TellUnlessSkipped("SoundManager.PlayUseSkill", effectId);
    public static void PlayUseCard(int cardId) => TellUnlessSkipped("SoundManager.PlayUseCard", cardId);

    /// <summary>Plays the sound of a volley.</summary>
    public static void PlayZiDanBiu() => TellUnlessSkipped("SoundManager.PlayZiDanBiu");

    // The course of a battle

    public static void OnBattleStarted() => Scripts.Tell("BattleEventHandler.OnBattleStarted");
    public static void OnBattleNextStage() => Scripts.Tell("BattleEventHandler.OnBattleNextStage");

    /// <summary>Tells the scripts that a monster has come into view.</summary>
    public static void CheckMonsterNew(int armyId) => Scripts.Tell("CheckMonsterNew", armyId);
    public static void HandleNextOpenActive(int fairyStep) => Scripts.Tell("HandleNextOpenActive", fairyStep);

    /// <summary>Shows a lesson; the callback runs when it is over.</summary>
    public static void CheckTutorial(int id, Action? callback)
    {
        if (Scripts.StandIns != null && !Scripts.StandIns.ContainsKey("TutorialManager.CheckTutorial"))
            callback?.Invoke();
        else
            Scripts.Tell("TutorialManager.CheckTutorial", id, true, callback);
    }

    public static int PlayerLevel => Player("lv") is double level ? (int)level : 0;

    /// <summary>The level of the town's first building; 0 before it is built.</summary>
    public static int TownLevel => Player("buildings", 1, "level") is double level ? (int)level : 0;

    public static bool HasFourthEquipment => Player("equipedEquipments", 4) != null;
    public static bool IsTutorialTriggered(int id) => Player("guideList", id) is true;

    /// <summary>Whether the player's edition hides the chat lines of other players.</summary>
    public static bool IsChatHidden => Scripts.Ask<int, bool>("CheckIsHideFun", 88);
    public static void SendEnterChat(string text) => Scripts.Tell("Network.SendEnterChat", 3, text);

    public static void RegisterText(string s) => Scripts.Tell("LabelPopUpManager.RegisterText", s);
    public static void HandleNormalBattleOver(int difficulty, int bigStage, int smallStage, int starRemain) =>
        Scripts.Tell("handleNormalBattleOver", difficulty, bigStage, smallStage, starRemain);

    public static void ShowMessageBox(string title, string content)
    {
        if (Scripts.StandIns == null)
            GeneralPopUpPanel.Instance?.PopUpSingleBtnMessageBox(title, content);
    }

    // Lists that the scripts fill

    public static void GetMonsterGroups(int smallStageId, List<MonsterGroup> groups) =>
        Scripts.Tell("getMonsterGroups", smallStageId, groups);
    public static void GetSkyPVEGroups(int smallStageId, List<MonsterGroup> groups) =>
        Scripts.Tell("getSkyPVEGroups", smallStageId, groups);
    public static void GetHuntGroups(int huntId, List<HuntGroup> groups) => Scripts.Tell("getHuntGroups", huntId, groups);

    // The tower

    public static bool IsGodTowerBossLeader => Scripts.Ask<int, bool>("getGodTowerBossIsLeader", GameData.godTowerRoomId);

    /// <summary>Id of a monster that the player has fought on a lower floor; 0 for none.</summary>
    public static int GodTowerFoughtMonster => (int)Scripts.Ask<double>("getGodTowerFightedMonsterId");

    /// <summary>Returns the ids of the player's heroes with the highest magic power.</summary>
    public static HashSet<int> StrongestMagicians(int count) =>
        [.. (Scripts.Ask<int, double[]>("getHeroHighestMagicPower", count) ?? []).Select(static hero => (int)hero)];

    /// <summary>The hero with the highest magic power outside the formation.</summary>
    public static UnitData? StrongestMagicianAtHome => Scripts.Ask<UnitData>("getHeroHighestMagicPowerNotInformation");

    // Skills, buffs, cards

    /// <summary>Whether a script replaces a behaviour. Kinds: 1 unit skill, 2 skill effect, 3 magic effect, 4 cannon effect.</summary>
    public static bool IsSkillNeedHotFix(int kind, int id) => Scripts.Ask<int, int, bool>("IsSkillNeedHotFix", kind, id);
    public static SingleBuff? GetSingleBuff(int id, BattleUnit? source) =>
        Scripts.Ask<int, BattleUnit?, SingleBuff>("GetSingleBuffByIdAndUnit", id, source);
    public static EquipTriggerData? GetSkyDefaultMagicData() => Scripts.Ask<EquipTriggerData>("GetSkyDefaultMagicData");
    public static EquipTriggerData? GetClimbTowerDefaultMagicData() => Scripts.Ask<EquipTriggerData>("GetClimbTowerDefaultMagicData");

    /// <summary>Returns the three values of the card in slot 1 to 5, or null when the scripts have none.</summary>
    public static (double, double, double)? GetMagicValues(int place)
    {
        if (Scripts.StandIns != null)
            return Scripts.Ask<int, (double, double, double)?>("getMagicValuesByIndex", place);
        return Scripts.AskAll("getMagicValuesByIndex", place) is [double a, double b, double c, ..] ? (a, b, c) : null;
    }

    public static void SendTreasureUse(int instId, double cost, float cd) => Scripts.Tell("Network.SendTreasureUse", instId, cost, cd);
    public static void SendManaRecover(int instId, double amount) => Scripts.Tell("Network.SendManaRecover", instId, amount);
    public static void SendTreasureCDReduce(int instId, int targetInstId, double seconds) =>
        Scripts.Tell("Network.SendTreasureCDReduce", instId, targetInstId, seconds);

    public static void SendCannonUse(int instId) => Scripts.Tell("Network.SendCannonUse", instId);

    // Reports. The server's answer reaches the battle later.

    public static void ReportNormalBattleGains(BattleGainData gains) => Scripts.Tell("Network.ReportNormalBattleGains", gains);
    public static void SendDefeatedNormalBattle(double percent) => Scripts.Tell("Network.SendDefeatedNormalBattle", percent);
    public static void RequestBossDrop() => Scripts.Tell("Network.RequestBossDrop");
    public static void SendOverNormalBattle(int stars, BattleGainData gains) => Scripts.Tell("Network.SendOverNormalBattle", stars, gains);

    /// <summary>Reports the end of a hard stage; <c>lost</c> is 0 for a victory, 1 for a defeat.</summary>
    public static void HardStageBattleEnd(int lost, int stars) => Scripts.Tell("Network.HardStageBattleEnd", lost, stars);
    public static void PeakHardBattleEnd(int lost, int stars) => Scripts.Tell("Network.PeakHardBattleEnd", lost, stars);
    public static void AreaBattleResult(bool win) => Scripts.Tell("AreaBattleComponent.HandleBattleResult", win);
    public static void PeakHeroBattleEnd(bool win) => Scripts.Tell("Network.PeakHeroBattleEnd", win);
    public static void WorldPVPBattleEnd(bool win) => Scripts.Tell("Network.SendWorldPVPBattleEnd", win);
    public static void AdventureBattleResult(int[] formation, double[] hpPcts, bool win) =>
        Scripts.Tell("HandleAdventureBattleResult", formation, hpPcts, win);
    public static void AdventurePVPBattleResult(int[] formation, double[] hpPcts, bool win) =>
        Scripts.Tell("HandleAdventurePVPBattleResult", formation, hpPcts, win);

    public static void GodTowerBattleResult(int roomId, int[] formation, double[] hpPcts, bool win) =>
        Scripts.Tell("HandleGodTowerBattleResult", roomId, formation, hpPcts, win);

    public static void AbyssBattleResult(bool win) => Scripts.Tell("AbyssComponent.HandleBattleResult", win);
    public static void HuntBattleResult(bool win) => Scripts.Tell("HuntComponent.BatleResult", win);
    public static void SkyPVEBattleEnd(bool win) => Scripts.Tell("Network.SendSkyPVEBattleEnd", win);
    public static void SkyPVPBattleEnd(bool win) => Scripts.Tell("Network.SendSkyPVPBattleEnd", win);
    public static void WorldPVEBattleEnd(bool win, double bossHpPct) => Scripts.Tell("Network.SendWorldPVEBattleEnd", win, bossHpPct);
    public static void GuardWallBattleEnd(bool win, int stars, double progress) =>
        Scripts.Tell("Network.SendGuardWallBattleEnd", win, stars, progress);
    public static void GuildBattleEnd() => Scripts.Tell("Network.SendGuildBattleEnd");
    public static void DamageLadderEnd(double damage) => Scripts.Tell("Network.SendDamageLadderEnd", damage);
    public static void GuildHuntBattleEnd(int huntId, Dictionary<int, int> kills) =>
        Scripts.Tell("HandleGuildHuntBattleEnd", huntId, kills);
    public static void SendBattleRecordData(List<RecordDamageData> damages, List<RecordRecoverData> recovers, List<RecordKillData> kills) =>
        Scripts.Tell("Network.SendBattleRecordData", damages, recovers, kills);

    public static void SendSkillUse(List<BattleUnit> units, List<Card?> cards) => Scripts.Tell("Network.SendSkillUse", units, cards);

    /// <summary>Returns a cell of the scripts' playerInfo table, or null.</summary>
    static object? Player(params object?[] cell) =>
        Scripts.StandIns != null ? null : Scripts.AskAll("GetTableData", ["playerInfo", .. cell]).FirstOrDefault();

    /// <summary>Calls a script function unless the battle is being skipped: then nothing is heard.</summary>
    static void TellUnlessSkipped(string function)
    {
        if (!GameData.onlyLogic)
            Scripts.Tell(function);
    }

    static void TellUnlessSkipped<A>(string function, A a)
    {
        if (!GameData.onlyLogic)
            Scripts.Tell(function, a);
    }
}

/// <summary>One row of the scripts' tables.</summary>
public sealed class TableRow(string name, Func<string, object?> cell)
{
    /// <summary>Returns the number in a cell, which must exist.</summary>
    public double Number(string field)
    {
        if (cell(field) is { } value && value is IConvertible and not string)
            return Convert.ToDouble(value);
        Scripts.Report($"{name} has no number \"{field}\"");
        return 0;
    }

    public int Int(string field) => (int)Number(field);

    /// <summary>Returns a number of the list in a cell; the index counts from 1.</summary>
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
        Scripts.Report($"{name} has no number {index} in \"{field}\"");
        return 0;
    }

    public string? Text(string field) => cell(field) as string;
    public bool Flag(string field) => cell(field) is true;
}
