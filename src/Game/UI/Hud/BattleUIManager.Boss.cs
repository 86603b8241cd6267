namespace Quillmark;

/// <summary>The upper part of the HUD: progress toward the boss, the boss, clocks, stage names, warnings, records.</summary>
public sealed partial class BattleUIManager
{
    /// <summary>Distance between a warning and the screen's edge.</summary>
    const float WarningMargin = 20f;

    /// <summary>Text between a boss's name and his level. In the PeakHard mode the level is a rank.</summary>
    const string Level = " Lv.", Rank = " Rank.";

    [RunTime] public bool[] starsFall = [];
    [RunTime] public float bossTalkRestTime;

    /// <summary>The longest time for which a boss's line waits until he is in sight.</summary>
    float bossTalkPatience;
    SpeechBubble? speech;

    [RunTime] public Vector3 bossTalkLastPos;
    [RunTime] public ActionTI? WarningOverATI;
    [RunTime] public double totalDamage;
    [RunTime] public int score, damageLadderIndex, guildHuntIndex;
    [RunTime] public List<double> damageLadderNeedDamages = [];
    [RunTime] public List<int> guildHuntNeedScores = [];
    [RunTime] public Tween? huntTimeTween;
    int shownPercent = -1;
    (double, double, double) shownBoss;

    public void UpdateBossInfo()
    {
        if (Battle is not { } battle)
            return;
        if (Rules.ShowsWay && !bossBattle)
        {
            var share = Fraction(battle.progress, battle.progressNeed);
            bossProgressBar.Value = share;
            if (Changed(ref shownPercent, (int)Math.Floor(battle.progressNeed > 0 ? battle.progress / battle.progressNeed * 100 : 0)))
                bossProgressLabel.Text = HudText.Told("percent", shownPercent);
            var isReady = battleStarted && battle.progress >= battle.progressNeed;
            if (isReady != canChallengeBoss)
            {
                bossBtn.SetGray(!isReady, true);
                bossBtnParticle.Active = isReady;
            }
            canChallengeBoss = isReady;
            return;
        }
        if (boss != null)
        {
            MeasureHealth(boss);
            bossHPBar.Value = (float)hpvalue;
            bossShieldBar.Value = (float)shieldvalue;
            if (Changed(ref shownBoss, (boss.HP, boss.Shield, maxvalue)))
                bossHPLabel.Text = HudText.Health(boss.HP, boss.Shield, maxvalue);
            if (normalStarRoot.Active)
                bossSummonedTime.Text = BattleCore.GetTimeStringBySec(battle.bossSummonedTime);
        }
        var clock = Rules.Layout == HudLayout.Team ? heroBattleTime
            : Rules.IsForRecord ? damageLadderTimeLabel
            : Rules is { Layout: HudLayout.Commander, ShowsWay: false } ? climbTowerTimeLabel : null;
        if (clock != null)
            clock.Text = BattleCore.GetTimeStringBySec(battle.battleRestTime);
    }

    // The boss's name and values

    public void InitBossRoot()
    {
        SetBoss(Battle?.boss);
        bossRoot.Active = normalStarRoot.Active = true;
        // The frame may freeze as the boss enters: it must show his values, not those of an earlier boss.
        UpdateBossInfo();
        bossSummonedTime.Text = "0'0\"";
        if (!Rules.ShowsWay)
            return;
        // Without stars the clock takes their place.
        var hasStars = Rules.HasStars;
        normalStarRoot.Transform.LocalPosition = normalStarRoot.Transform.LocalPosition with { X = hasStars ? -344f : -524f };
        if (hasStars)
            starsFall = new bool[bossStars.Length];
        foreach (var star in bossStars)
        {
            star.Enabled = hasStars;
            if (hasStars)
                star.Color = Vector4.One;
        }
    }

    public void InitHardBattleBoss(BattleUnit unit) => ShowBoss(unit, withClock: false);
    public void InitPeakHardBattleBoss(BattleUnit unit) => ShowBoss(unit, withClock: false, Rank);
    public void InitClimbTowerBattleBoss(BattleUnit unit) => ShowBoss(unit, withClock: true);
    public void InitHuntBattleBoss(BattleUnit unit) => ShowBoss(unit, withClock: true);

    public void InitSkyPVPBattleBoss()
    {
        SetBoss(Battle?.wallE, caption: null);
        bossRoot.Active = climbTowerRoot.Active = true;
    }

    public void RefreshBossInfo() => SetBoss(Battle?.boss);

    /// <summary>Greys out the star with the number of stars that remain.</summary>
    public void FlowOneStar(int remainStarNum)
    {
        if (remainStarNum < 0 || remainStarNum >= bossStars.Length)
            return;
        if (remainStarNum < starsFall.Length)
            starsFall[remainStarNum] = true;
        var star = bossStars[remainStarNum];
        Tween.To(() => star.Color, color => star.Color = color, new Vector4(0.26f, 0.26f, 0.26f, 1f), 1f).With(Ease.OutSine).On(star);
    }

    // The boss's entrance

    public void OnChallengeBossBtnClick()
    {
        if (canChallengeBoss)
            Battle?.StartSummonBoss();
    }

    public void SummonBoss()
    {
        bossBattle = true;
        bossBtn.SceneObject.Active = bossProgressBar.SceneObject.Active = false;
        bossWarningAnim.SceneObject.Active = true;
        WarningOverATI = StartTimer(bossWarningAnim.Length, WarningOver);
    }

    public void WarningOver()
    {
        bossWarningAnim.SceneObject.Active = false;
        // The wall may have fallen meanwhile.
        if (Battle is not { ended: true })
            Scripts.Tell("SoundManager.PlayBossBattle");
    }

    public void BossTalk(string word, float time)
    {
        bossTalkRoot.Active = true;
        bossTalkLabel.Text = word;
        speech = new SpeechBubble(bossTalkRoot.Get<Picture>()!, bossTalkLabel, SceneObject.GetAllInChildren<TouchArea>());
        (bossTalkRestTime, bossTalkPatience) = (time, 5f);
        // Place the bubble now: otherwise it would show for one frame where the last speaker stood.
        UpdateBossTalkInfo();
    }

    public void UpdateBossTalkInfo()
    {
        // Height of the mouth, as a share of the boss's height.
        const float mouth = 0.75f;
        if (!bossTalkRoot.Active)
            return;
        // The line waits while a list covers the field, and until the boss is in sight.
        var waits = IsListOpen || boss is { IsDead: false } && Battle is { Rules.IsArena: false } && !Outlook.IsInSight(boss)
            && (bossTalkPatience -= Clock.Delta) > 0f;
        bossTalkRoot.Transform.LocalScale = waits ? Vector3.Zero : Vector3.One;
        if (waits)
            return;
        bossTalkRestTime -= Clock.Delta;
        if (bossTalkRestTime <= 0f || boss is not { IsDead: false })
            bossTalkRoot.Active = false;
        else if (boss.modelPoints is { IsDestroyed: false } model)
        {
            bossTalkLastPos = Vector3.Lerp(model.Seen(SocketName.Root), model.Seen(SocketName.Top), mouth);
            // In an arena the bubble is above the boss's head.
            speech?.Follow(model, bossTalkLastPos, Battle?.Land?.ToTap ?? [], Rules.IsArena);
        }
    }

    /// <summary>Shows a blinking sign where a wave will enter, or at the nearest edge of the screen.</summary>
    public void ShowWarning(Vector3 worldpos)
    {
        if (GameData.onlyLogic)
            return;
        var thing = TakeFromPool(warningTemplate.SceneObject, warningRoot);
        var sign = thing.Get<Picture>()!;
        UIFollow.Place(sign.Transform, worldpos, Vector3.Zero);
        var limit = (windowSize - new Vector2(sign.Width, sign.Height)) * 0.5f - new Vector2(WarningMargin);
        var place = sign.Transform.LocalPosition;
        sign.Transform.LocalPosition = new Vector3(Within(place.X, limit.X), Within(place.Y, limit.Y), place.Z);
        Tween.Run(0.3f, share => sign.Alpha = 1f - share).Loop(4, backAndForth: true).On(sign)
            .OnKill(() => GiveToPool(warningTemplate.SceneObject, thing));

        static float Within(float value, float limit) => Math.Clamp(value, -Math.Max(0f, limit), Math.Max(0f, limit));
    }

    // From stage to stage

    public void StartNextStage()
    {
        bossBattle = false;
        boss = null;
        bossRoot.Active = normalStarRoot.Active = false;
        bossProgressBar.SceneObject.Active = bossBtn.SceneObject.Active = true;
        bossProgressBar.Value = 0f;
        bossProgressLabel.Text = HudText.Told("percent", 0);
        shownPercent = 0;
        SetNormalStageName();
        CancelDanger();
        SetDanger();
    }

    public void ShowNextStageInfo()
    {
        if (GameData.normalBattleInfo is not { } stage)
            return;
        var index = GetStageIndex(stage.bigStageID, stage.smallStageID);
        if (Edition.IsHollowmere)
            nextLabel.Text = $"{NameOf(stage.bigStageID, index)}/{StagesOf(stage.bigStageID).Length}";
        else
        {
            nextName.SpriteName = Cell("StageBigConfig", stage.bigStageID, "map");
            nextNum.SpriteName = $"{index:D2}";
        }
        nextNameAnim.SceneObject.Active = true;
        StartTimer(nextNameAnim.Length, HideNextStageInfo);
    }

    public void HideNextStageInfo() => nextNameAnim.SceneObject.Active = false;

    public void SetNormalStageName()
    {
        if (GameData.normalBattleInfo is { } stage)
            // The label breaks only between the difficulty and the name.
            normalStageLabel.Text = $"【{Cell("StageDifficultyConfig", stage.difficulty, "name")}】"
                + NameOf(stage.bigStageID, GetStageIndex(stage.bigStageID, stage.smallStageID)).Replace(' ', '\u00A0');
    }

    public void SetSkyPVEStageName() =>
        normalStageLabel.Text = Scripts.Ask<NormalBattleInfo?, string>("GetSkyPVEStageName", GameData.skyPVEBattleInfo) ?? "";

    /// <summary>Returns the stage's number within its chapter, from 1 on; 0 when the chapter doesn't contain it.</summary>
    public int GetStageIndex(int bigStageId, int smallStageId) =>
        Array.FindIndex(StagesOf(bigStageId), part => int.TryParse(part, out var id) && id == smallStageId) + 1;

    // Records and what is needed for the next reward

    public void GetDamageLadderNeedDamages()
    {
        damageLadderNeedDamages = [];
        damageLadderIndex = 0;
        Scripts.Tell("getDamageLadderRankInfo", damageLadderNeedDamages, GameData.damageLadderRecordDamage);
    }

    /// <summary>
    /// Shows the damage that the next reward needs. It goes on by one reward per call, so that the player sees each one that he passes.
    /// </summary>
    public void SetDamageLadderNeedDamageLabel(double damage, bool forceSet)
    {
        if (NextOf(damageLadderNeedDamages, ref damageLadderIndex, damage, forceSet, double.MaxValue) is { } next)
            damageLadderNeedLabel.Text = Caption(695, HudText.Number(next, Edition.IsHollowmere ? 1 : 2));
    }

    public void GetGuildHuntNeedScores()
    {
        guildHuntNeedScores = [];
        guildHuntIndex = 0;
        Scripts.Tell("getHuntRankInfo", guildHuntNeedScores, Battle?.huntScore ?? 0);
    }

    public void SetGuildHuntNeedScoreLabel(double score, bool forceSet)
    {
        if (NextOf(guildHuntNeedScores, ref guildHuntIndex, (int)score, forceSet, int.MaxValue) is { } next)
            guildHuntNeedLabel.Text = Caption(1525, $"{next}");
    }

    /// <summary>For scripts: blinks when the hunt's time runs out.</summary>
    public void FlashHuntTime()
    {
        if (huntTimeTween is not { IsPlaying: true })
            huntTimeTween = Tween.Run(0.3f, share => huntTimeLabel.Alpha = 1f - 0.7f * share).With(Ease.OutSine).Loop(2, backAndForth: true)
                .On(huntTimeLabel);
    }

    void UpdateRecordInfo()
    {
        if (Rules.Record == HudRecord.Damage)
        {
            totalDamage = Battle!.GetTotalDamage(true);
            damageLadderRecordLabel.Text = Caption(690, HudText.Number(totalDamage, Edition.IsHollowmere ? 1 : 2));
            damageLadderNewRecord.Active = totalDamage > GameData.damageLadderRecordDamage;
            SetDamageLadderNeedDamageLabel(totalDamage, false);
        }
        if (Rules.Record == HudRecord.Score)
        {
            score = Battle!.huntScore;
            guildHuntRecordLabel.Text = Caption(1524, $"{score}");
            SetGuildHuntNeedScoreLabel(score, false);
        }
    }

    static string NameOf(int bigStage, int index) =>
        Scripts.Ask<string, int, string>("Texts.Joined", Cell("StageBigConfig", bigStage, "name"), index) ?? "";

    static string[] StagesOf(int bigStage) => Cell("StageBigConfig", bigStage, "containSmallStageid").Split(';');

    static T? NextOf<T>(List<T> needs, ref int index, T reached, bool forceSet, T end) where T : struct, IComparable<T>
    {
        var next = At(index);
        if (reached.CompareTo(next) < 0)
            return forceSet ? next : null;
        return At(++index);

        T At(int i) => i < needs.Count ? needs[i] : end;
    }

    static string Caption(int id, string value) =>
        Edition.IsHollowmere ? $"{BattleCore.LocalizationText(id)}：{value}" : $"[fee112]{BattleCore.LocalizationText(id)}[-] {value}";

    static string Cell(string table, int key, string field) => BattleScripts.Row(table, key)?.Text(field) ?? "";

    static ActionTI StartTimer(float seconds, Action action)
    {
        var timer = new ActionTI(seconds, action);
        BattleTimerManager.Instance.SetTimer(timer);
        return timer;
    }

    void ShowBoss(BattleUnit unit, bool withClock, string caption = Level)
    {
        SetBoss(unit, caption);
        bossRoot.Active = true;
        if (withClock)
            climbTowerRoot.Active = true;
        RefreshUI();
    }

    void SetBoss(BattleUnit? unit, string? caption = Level)
    {
        boss = unit;
        bossName = unit?.unitName ?? "";
        bossNameLabel.Text = unit != null && caption != null ? $"{bossName}{caption}{Battle?.monsterLV}" : bossName;
        shownBoss = default;
    }
}
