namespace Quillmark;

// The battle's clock. A frame first shows what the last one left, then runs whole steps. Every second step is a tick of 0.04 battle
// seconds, whose passes always run in this order: the same seed and input give the same battle at any speed, also when it is skipped.
public sealed partial class BattleManager
{
    /// <summary>The most steps, ten minutes, that a skipped battle runs in one frame. After that it is shown again.</summary>
    const int MaxSkippedSteps = 30000;

    /// <summary>Seconds of one step.</summary>
    public const float StepTime = 0.02f;

    public int fixedNumLast, fixedNum, sequenceId;
    public bool ticking1, ticking2, interrupedLastFrame, enableLog;

    /// <summary>Battle seconds since the first step.</summary>
    public float BattleTime => StepTime * fixedNum;

    /// <summary>Battle seconds since the current stage began; several stages can follow each other in one battle.</summary>
    public float StageTime => StepTime * (fixedNum - stageBegan);
    int stageBegan;

    /// <summary>Battle seconds between the start and the end of the fight.</summary>
    public float FightTime => StepTime * foughtSteps;
    int foughtSteps;

    /// <summary>Returns a new number at each read. Skills and cards are numbered in the order of their use.</summary>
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

    /// <summary>Returns a random number in [min, max), in single precision.</summary>
    [ScriptHidden]
    public float RandomRange(float min, float max)
    {
        if (random != null)
            return (max - min) * (float)random.NextReal() + min;
        Log.Error("RandomRange null!");
        return 0f;
    }

    /// <summary>Returns a random number in [min, max), or min when both are equal.</summary>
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

    /// <summary>
    /// Whether the battle is paused. Also suspends animations and particles in the first paused frame and resumes them after the last.
    /// </summary>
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
    /// Runs one step. Returns false when no further step may run in this frame: before the start and after the end each frame has one. So
    /// the frame in which a battle ends stops at its last step, at every speed.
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

    /// <summary>Starts lessons that depend on the health of the boss or the wall.</summary>
    public void CheckTutorial()
    {
        if (Rules.IsCampaign && wall != null)
            BattleTutorialManager.On(LessonMoment.SomebodyHurt);
    }

    /// <summary>
    /// Runs a pass over all units in order of creation. Units added during the pass wait for the next one; when a unit is removed, the one
    /// after it misses this pass.
    /// </summary>
    void ForEachUnit(Action<BattleUnit> pass)
    {
        for (int i = 0, count = unitList.Count; i < count && i < unitList.Count; i++)
            pass(unitList[i]);
        for (int i = 0, count = normalSpecialList.Count; i < count && i < normalSpecialList.Count; i++)
            pass(normalSpecialList[i]);
    }
}
