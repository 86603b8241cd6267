namespace Quillmark;

// The battle's clock. A frame first shows what the last one left, then runs whole steps. Every second step is a tick of 0.04 battle
// seconds, whose passes always run in this order: the same seed and input give the same battle at any speed, also when it is skipped.
public sealed partial class BattleManager
{
    /// <summary>A skipped battle that hasn't ended after so many steps, ten minutes, can't: the player gets it back.</summary>
    const int MaxSkippedSteps = 30000;

    /// <summary>Seconds of one step.</summary>
    public const float StepTime = 0.02f;

    public int fixedNumLast, fixedNum, sequenceId;
    public bool ticking1, ticking2, interrupedLastFrame, enableLog;

    /// <summary>Battle seconds since the first step.</summary>
    public float BattleTime => StepTime * fixedNum;

    /// <summary>The same since the step that began this stage: one follows the other in the same battle.</summary>
    public float StageTime => StepTime * (fixedNum - stageBegan);
    int stageBegan;

    /// <summary>Without what comes before the fight and after it.</summary>
    public float FightTime => StepTime * foughtSteps;
    int foughtSteps;

    /// <summary>A new number with every reading: skills and cards are numbered in the order of their use.</summary>
    public int SequenceId => ++sequenceId;

    protected override void OnFrame()
    {
        UpdateBehaivour();
        if (IsPaused())
            return;
        fixedNumLast = fixedNum;
        while (Step() && (GameData.jumping || fixedNum - fixedNumLast < GameData.battleSpeed))
        {
            if (fixedNum - fixedNumLast < MaxSkippedSteps)
                continue;
            Log.Warning($"A skipped battle of {GameData.BattleMode} has no end");
            GameData.jumping = GameData.onlyLogic = false;
        }
    }

    /// <summary>In [min, max), in single precision.</summary>
    [ScriptHidden]
    public float RandomRange(float min, float max)
    {
        if (random != null)
            return (max - min) * (float)random.NextReal() + min;
        Log.Error("RandomRange null!");
        return 0f;
    }

    /// <summary>In [min, max); min when both are equal.</summary>
    [ScriptHidden]
    public int RandomRange(int min, int max)
    {
        if (random != null)
            return random.Next(min, max);
        Log.Error("RandomRange null!");
        return 0;
    }

    /// <summary>Shows the state that the last step left, also while paused and after the end.</summary>
    public void UpdateBehaivour()
    {
        for (var i = allProjectileList.Count - 1; i >= 0; i--)
            allProjectileList[i].UpdateBehaivour();
        for (var i = unitList.Count - 1; i >= 0; i--)
            unitList[i].UpdateBehaivour();
        for (var i = normalSpecialList.Count - 1; i >= 0; i--)
            normalSpecialList[i].PlaceModel();
        foreach (var unit in leavingUnits)
            unit.UpdateBehaivour();
        if (needMoveBg)
            MoveBg();
        if (Input.WentDown(Key.F1))
        {
            LogBattleData();
            enableLog = true;
        }
    }

    public void MoveBg()
    {
        if (groundRender.Exists())
            groundRender.TextureOffset += bgMoveValue;
    }

    public void SuspendAllThings()
    {
        foreach (var unit in allUnitList)
            unit.SuspendAnim();
        SuspendAllParticle();
    }

    public void ResumeAllThings()
    {
        foreach (var unit in allUnitList)
            unit.ResumeAnim();
        PlayAllParticle();
    }

    /// <summary>The first paused frame halts all that moves, the first free one wakes it and goes on at once.</summary>
    bool IsPaused()
    {
        var isPaused = BattleTLCManager.Instance is { interruption: true };
        if (isPaused != interrupedLastFrame)
        {
            if (isPaused)
                SuspendAllThings();
            else
                ResumeAllThings();
            interrupedLastFrame = BattleTLCManager.Instance is { interruption: true };
        }
        return interrupedLastFrame;
    }

    /// <summary>
    /// False when no further step may run in this frame: before the start and after the end there is one for each. So a battle's last frame
    /// ends with its last step at every speed.
    /// </summary>
    bool Step()
    {
        fixedNum++;
        ticking1 = fixedNum % BattleConst.deltaCount1 == 0;
        ticking2 = fixedNum % BattleConst.deltaCount2 == 0;
        if (ticking1)
        {
            BattleTimerManager.Instance.Update();
            UpdateAllProjectile();
            UpdateAllParticle();
        }
        protagonist.OrNull()?.MyUpdate();
        protagonistE.OrNull()?.MyUpdate();
        if (ticking2)
        {
            UpdateUnitComeOver();
            UpdateUnitDisappearAndRelease();
        }
        if (!started || ended)
            return false;

        foughtSteps++;
        if (ticking2)
            for (var i = 0; i < Rules.Clocks.Count; i++)
                Rules.Clocks[i](this);
        if (ticking1)
        {
            UpdateBulletCollide();
            DoUnitsCollisionRejection();
            DoUnitsHitFly();
            CheckUnitsInTheMap();
            CheckUnitOverLine();
            UpdateFindPath();
        }
        if (ticking2)
        {
            UpdateUnitBuffInfo();
            UpdateUnitCommonChange();
            UpdateUnitJudgeAction();
            UpdateUnitTimeUpdate();
            UpdateSMEffectList();
            UpdateDoUnitAction();
        }
        if (ticking1)
            UpdateUnitTransMove();
        UpdateFollowUnit();
        if (ticking2)
        {
            CheckUnitReborn();
            CheckUnitDead();
            if (checkUnitDead2)
                CheckUnitDead();
            checkUnitDead2 = false;
            CheckTutorial();
        }
        return !ended;
    }

    public void UpdateUnitComeOver() => ForEachUnit(static unit => unit.UpdateComeOver());
    public void UpdateUnitBuffInfo() => ForEachUnit(static unit => unit.UpdateBuffInfo());
    public void UpdateUnitCommonChange() => ForEachUnit(static unit => unit.UpdateCommonChange());
    public void UpdateUnitJudgeAction() => ForEachUnit(static unit => unit.JudgeAction());
    public void UpdateUnitTimeUpdate() => ForEachUnit(static unit => unit.UpdateTimeUpdate());
    public void UpdateDoUnitAction() => ForEachUnit(static unit => unit.DoAction());
    public void UpdateUnitTransMove() => ForEachUnit(static unit => unit.UpdateTransMove());
    public void UpdateFollowUnit() => ForEachUnit(static unit => unit.FollowTheUnit());

    public void UpdateUnitDisappearAndRelease()
    {
        for (var i = allUnitList.Count - 1; i >= 0; i--)
            if (i < allUnitList.Count)
                allUnitList[i].UpdateDisappearAndRelease();
    }

    /// <summary>The lessons for whoever sees the boss or his own wall hurt.</summary>
    public void CheckTutorial()
    {
        if (Rules.IsCampaign && wall != null)
            BattleTutorialManager.On(LessonMoment.SomebodyHurt);
    }

    /// <summary>
    /// In the order of their creation. Who comes during the pass waits for the next one; when one goes, the next in line misses this pass.
    /// </summary>
    void ForEachUnit(Action<BattleUnit> pass)
    {
        for (int i = 0, count = unitList.Count; i < count && i < unitList.Count; i++)
            pass(unitList[i]);
        for (int i = 0, count = normalSpecialList.Count; i < count && i < normalSpecialList.Count; i++)
            pass(normalSpecialList[i]);
    }
}
