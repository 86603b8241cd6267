namespace Quillmark;

/// <summary>
/// Battles of two teams of nine heroes, which the player can't influence: the last side that stands within 90 seconds wins. All team modes
/// share this clock and end; the arenas against other players are only in this file.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules HeroRow = new()
    {
        Mode = BattleMode.Hero,
        Field = BattleField.Arena,
        CampIsGiven = true,
        Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
        Clocks = ArenaClock,
        End = static (b, win, delay) => b.SendHeroBattleEnd(win, delay),
        KillWeight = static () => BattleConst.SendRecordHeroKillPoint,
        Layout = HudLayout.Team,
        BackTo = 4,
        Again = static loader => loader.StartHeroBattle(),
    };

    internal static readonly ModeRules PeakHeroRow = new()
    {
        Mode = BattleMode.PeakHero,
        Field = BattleField.Arena,
        CampIsGiven = true,
        Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
        Clocks = ArenaClock,
        End = static (b, win, delay) => b.SendPeakHeroBattleEnd(win, delay),
        Layout = HudLayout.Team,
        IsMainWorld = false,
        HasSmallData = true,
        BackTo = 10,
        Again = static loader => loader.StartPeakHeroBattle(GameData.randomSeed, GameData.HeroBattleCamp, GameData.heroDatas!,
            GameData.battleSceneName!),
    };

    internal static readonly ModeRules WorldPVPRow = new()
    {
        Mode = BattleMode.WorldPVP,
        Field = BattleField.Arena,
        CampIsGiven = true,
        Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
        Clocks = ArenaClock,
        End = static (b, win, delay) => b.SendWorldPVPBattleEnd(win, delay),
        IsMainWorld = false,
        Again = static loader => loader.StartWorldPVPBattle(GameData.randomSeed, GameData.HeroBattleCamp, GameData.heroDatas!,
            GameData.battleFilter, GameData.battleSceneName!),
    };

    static Action<BattleManager>[] ArenaClock => [static b => b.UpdateHeroBattleTime()];

    /// <summary>Ends the battle when the time is up. That is a loss, unless the enemy side has fallen in the same tick.</summary>
    public void UpdateHeroBattleTime()
    {
        if (RunsOut(ref battleRestTime) && !CheckHeroBattleEnd(enemyCamp))
            Rules.End!(this, false, 0f);
    }

    /// <summary>Ends the battle when a side has no units left. Returns whether it has ended.</summary>
    public bool CheckHeroBattleEnd(int camp)
    {
        if (ended)
            return true;
        if (campUnitsDic[camp].Count > 0)
            return false;
        var win = camp != myCamp;
        CountStars(win);
        Rules.End!(this, win, 2f);
        return true;
    }

    public void SendHeroBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendHeroBattleEnd2);

    public void SendHeroBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.AreaBattleResult(win);
        else
            ReceiveHeroBattleEnd(GameData.heroResult, GameData.heroRankNew, GameData.heroRankRaise, GameData.heroItems ?? []);
    }

    public void ReceiveHeroBattleEnd(int result, int rankNew, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        (GameData.heroResult, GameData.heroRankNew, GameData.heroRankRaise, GameData.heroItems) = (result, rankNew, rankRaise, items);
        BattleUI?.EndGameForHeroBattle(winTemp, result, rankNew, rankRaise, GainsOf(items));
    }

    public void SendPeakHeroBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendPeakHeroBattleEnd2);

    public void SendPeakHeroBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.PeakHeroBattleEnd(win);
        else
            ReceivePeakHeroBattleEnd(GameData.heroResult, GameData.peakScoreBefore, GameData.peakScoreDelta, GameData.peakRankBefore,
                GameData.peakRankRaise, GameData.heroItems ?? []);
    }

    public void ReceivePeakHeroBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        KeepPeakResult(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items);
        BattleUI?.EndGameForPeakHeroBattle(winTemp, result, scoreBefore, scoreDelta, rankBefore, rankRaise, GainsOf(items));
    }

    public void SendWorldPVPBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendWorldPVPBattleEnd2);

    public void SendWorldPVPBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.WorldPVPBattleEnd(win);
        else
            ReceiveWorldPVPBattleEnd(GameData.heroResult, GameData.peakScoreBefore, GameData.peakScoreDelta, GameData.peakRankBefore,
                GameData.peakRankRaise, GameData.heroItems ?? []);
    }

    public void ReceiveWorldPVPBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        KeepPeakResult(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items);
        BattleUI?.EndGameForWorldPVPBattle(winTemp, result, scoreBefore, scoreDelta, rankBefore, rankRaise, GainsOf(items));
    }

    static void KeepPeakResult(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        (GameData.heroResult, GameData.heroItems) = (result, items);
        (GameData.peakScoreBefore, GameData.peakScoreDelta) = (scoreBefore, scoreDelta);
        (GameData.peakRankBefore, GameData.peakRankRaise) = (rankBefore, rankRaise);
    }

    /// <summary>The timer that reports the result after the last blow has been shown.</summary>
    ActionTI<bool>? outcome;

    /// <summary>Reports the result when the player leaves early: as decided if the fight is over, otherwise as a loss.</summary>
    public void TellOutcome()
    {
        if (!started || GameData.battleSended)
            return;
        Rules.End?.Invoke(this, false, 0f);
        if (outcome is not { delete: false })
            return;
        outcome.restTime = 0f;
        outcome.Update();
    }

    void EndAfter(bool win, float delayTime, Action<bool> report)
    {
        if (ended)
            return;
        ended = true;
        answered = false;
        winTemp = win;
        if (win)
            SetAnimationVictory();
        if (GameData.jumping)
            report(win);
        else
            BattleTimerManager.Instance.SetTimer(outcome = new ActionTI<bool>(delayTime, report, win));
    }

    /// <summary>Whether the result must be reported. That of a replay is known.</summary>
    bool MustReport(bool win)
    {
        winTemp = win;
        if (GameData.battleSended)
            return false;
        CheckSendRecordPoint();
        SendSkillUse();
        return true;
    }

    static BattleGainData GainsOf(C_Item[] items)
    {
        var result = new BattleGainData();
        foreach (var item in items)
            result.AddDrop(item);
        return result;
    }

    void KeepHPPcts(int count)
    {
        remainHPPcts = new double[count];
        for (var i = 0; i < Math.Min(count, heros.Length); i++)
            remainHPPcts[i] = heros[i]?.HPPct ?? 0;
    }

    List<(BattleUnit, double)> HeroPcts(int first, double[] pcts)
    {
        var pairs = new List<(BattleUnit, double)>();
        for (var i = first; i < Math.Min(first + 9, pcts.Length); i++)
            if (i < heros.Length && heros[i] is { } hero)
                pairs.Add((hero, pcts[i]));
        return pairs;
    }
}

// Starts the arena's battles.
public sealed partial class LoadingManager
{
    const int HeroSlots = 18;

    public void StartHeroBattle(int randomSeed, int myCamp, ScriptTable heroDatas, CustomLoading? cl = null)
    {
        var heroes = new UnitData?[HeroSlots];
        for (var i = 0; i < HeroSlots; i++)
            heroes[i] = heroDatas.Get<UnitData>(i + 1);
        SetHeroes(randomSeed, myCamp, heroes);
        (GameData.battleSceneName, GameData.battleFilter) = ("Map_Arena", NoFilter);
        StartHeroBattle(cl);
    }

    /// <summary>Starts a battle whose parameters the scripts have written to <see cref="GameData"/>.</summary>
    public void StartHeroBattle(CustomLoading? cl = null) => Start(BattleMode.Hero, GameData.battleSceneName, null, cl);

    public void StartPeakHeroBattle(int randomSeed, int myCamp, UnitData?[] heroDatas, string map, CustomLoading? cl = null)
    {
        SetHeroes(randomSeed, myCamp, heroDatas);
        Start(BattleMode.PeakHero, map, NoFilter, cl);
    }

    public void StartWorldPVPBattle(int randomSeed, int myCamp, UnitData?[] heroDatas, int filter, string map, CustomLoading? cl = null)
    {
        SetHeroes(randomSeed, myCamp, heroDatas);
        Start(BattleMode.WorldPVP, map, filter, cl);
    }

    static void SetHeroes(int randomSeed, int myCamp, UnitData?[] heroDatas) =>
        (GameData.randomSeed, GameData.HeroBattleCamp, GameData.heroDatas) = (randomSeed, myCamp, heroDatas);
}
