namespace Quillmark;

// Hit points, death and revival. A deadly hit only marks the unit: it dies at the end of the tick, so that everything else in that tick
// still sees it. A ghost fights on without hit points until its time is over.
public sealed partial class BattleUnit
{
    const float ParticleTime = 5f;

    Particle? ghost, gravestone;
    Tween? fade;

    /// <summary>The handler that protects the unit while it is off the field; null while it is on the field.</summary>
    public IBattleEventSystem? funcDisappearWuDi;

    /// <summary>Whether a particle of the unit's death was shown. The body then fades instead of vanishing.</summary>
    public bool deadParticlePlayed;

    public bool GhostState { get; private set; }

    /// <summary>The gravestone at the place of the unit's death, or null.</summary>
    public SceneObject? grave => gravestone?.gameObject;
    public SceneObject? ghostParticle => ghost?.gameObject;

    /// <summary>Updates once per tick what needs no decision: stun, regeneration, cooldowns.</summary>
    public void UpdateCommonChange()
    {
        recalculatePathTime -= BattleConst.deltaTime2;
        if (GhostState && (ghostTime -= BattleConst.deltaTime2) <= 0f)
            LeaveGhostState();
        UpdateSneakStateChange();
        CheckStunState();
        FollowMaxHP();
        if (!CantRecover)
            HP = Math.Min(MaxHP, HP + Recovery * BattleConst.deltaTime2);
        UpdateSkillsCD();
        UpdateShareTarget();
    }

    /// <summary>Adapts the hit points to a new maximum: they rise by the same amount, or fall by the same share.</summary>
    public void FollowMaxHP()
    {
        if (MaxHP == maxHpLastFrame)
            return;
        HP = Math.Min(MaxHP, MaxHP > maxHpLastFrame ? HP + MaxHP - maxHpLastFrame : HP * MaxHP / maxHpLastFrame);
        maxHpLastFrame = MaxHP;
    }

    public void UpdateBuffInfo()
    {
        buffManager.Update();
        RefreshData();
    }

    public void UpdateTimeUpdate() => events.Raise(Ev.TimeUpdate);

    /// <summary>Takes the damage of a resolved hit. Returns -1 when nothing was taken, 1 when it kills, otherwise 0.</summary>
    public int CauseDamage(double damage, DamageType type, bool criticaled, TransformPRS? sourceT, BattleUnit source)
    {
        if (!IsBattleOn || deathTrigger || IsDead)
            return -1;
        if (this == Battle.wall)
        {
            Battle.ShakeBattleCamera();
            if (sourceT != null)
                Battle.ShowWallBeAttacked(sourceT);
        }
        else
            BattleUI?.ShowDamageLabel(damage, LabelPlace, (int)type, criticaled);
        HP -= buffManager.ReduceDamageByShield(damage);
        FallAtZero();
        if (source.camp != camp && !Assault && !deathTrigger && !source.Sneak && targetUnit is null or { IsDead: true })
            targetUnit = source;
        return deathTrigger ? 1 : 0;
    }

    /// <summary>Removes hit points past shields, without a number on the screen.</summary>
    public void RemoveHP(double removeNum, BattleUnit source)
    {
        if (!IsBattleOn || deathTrigger || IsDead)
            return;
        var before = HP;
        HP -= removeNum;
        FallAtZero();
        BattleRecord.RecordDamage(source, this, new RecordDamageData(source, this, removeNum, before, HP, deathTrigger));
        if (deathTrigger)
            TellKill(source);
    }

    public void GetRecover(double recover)
    {
        if (!IsBattleOn || IsDead)
            return;
        HP = Math.Min(MaxHP, HP + recover);
        BattleUI?.ShowDamageLabel(recover, LabelPlace, LabelKind.Heal, false);
    }

    /// <summary>Replaces the base hit points. The current ones change only with withHpNow.</summary>
    public void ResetBaseHp(double hpNum, bool withHpNow)
    {
        MaxHP -= baseHP - hpNum;
        baseHP = hpNum;
        maxHpLastFrame = MaxHP;
        if (withHpNow)
            HP = MaxHP;
    }

    // Death

    public bool CheckDie()
    {
        if (!deathTrigger)
            return false;
        GoDie();
        return true;
    }

    public void GoDie()
    {
        // The wall can't fall any more when the boss is dead.
        if (this == Battle.wall && Battle.boss is { IsDead: true })
            return;
        Battle.LogUnitDead(this);
        ClearGhostState();
        deathTrigger = false;
        HP = 0;
        ChangeCurrentState(UnitState.Dead, -1, false);
        if (!CantTriggerDead)
            events.Raise(Ev.Dead);
        PlayDeadParticle();
        BattleSounds.Fall(this);
        if (deathShowGrave && !IsCanReborn)
            BattleUI?.ShowSkillNameLabel("Finish!", this);
        Battle.RemoveUnit(this);
        Battle.HandleUnitDead(this);
    }

    /// <summary>
    /// Kills the unit without a hit. Invincibility and the wall's second life don't prevent it. A unit that is already dying in this tick
    /// isn't killed again, but still loses its drops and skills if they are to be removed.
    /// </summary>
    public bool KillDirectly(BattleUnit source, bool removeDrop, bool ignoreBKB, bool removeSkill)
    {
        if (IsDead || isLasting || !ignoreBKB && (unitType == UnitType.Building || BKB))
            return false;
        if (removeDrop)
            (progressProvide, goldNum, expNum, dropGroup) = (0, 0, 0, null);
        if (removeSkill)
            ClearSkills();
        if (deathTrigger)
            return false;
        // Mark the unit first: handlers that kill each other's units would never end. They still see its last hit points, but can't save
        // it.
        deathTrigger = true;
        TellKill(source);
        (deathTrigger, HP) = (true, 0);
        return true;
    }

    /// <summary>Removes the unit without a death and without gains.</summary>
    public void RemoveDirectly()
    {
        Battle.LogUnitRemoveDirectly(this);
        events.Raise(Ev.DirectRemove);
        ClearGhostState();
        StopConjure();
        (currentState, deadDisappearTime, releaseAccTime) = (UnitState.Dead, 0f, 0f);
        Battle.RemoveUnit(this);
        ReleaseModel();
    }

    /// <summary>Sets when the body vanishes and when the unit is released.</summary>
    public void SetRelease(float time)
    {
        deadDisappearTime = Math.Max(0.01f, time);
        releaseAccTime = deadDisappearTime + deadTime;
    }

    public void UpdateDisappearAndRelease()
    {
        ComeDown();
        if (Countdown.Ends(ref deadDisappearTime, BattleConst.deltaTime2))
            DeadDisappear();
        if (Countdown.Ends(ref releaseAccTime, BattleConst.deltaTime2))
            Release();
    }

    /// <summary>Ends the unit's fall at once, so that it can be revived.</summary>
    public void FallAtOnce()
    {
        if (releaseAccTime <= 0f)
            return;
        (deadDisappearTime, releaseAccTime) = (0f, 0f);
        Release();
    }

    // Ghosts, rebirth, time off the field

    public bool EnterGhostState(float time)
    {
        if (!IsCanReborn || !CanEnterGhostState)
            return false;
        ghostTime = Math.Max(ghostTime, time);
        if (!GhostState)
        {
            if (modelPoints != null)
            {
                ghost = BattleCore.ShowParticle("Osiris_mingjiexingtai", modelPoints, SocketName.Root, 0f);
                modelPoints.SetPropertyBlock(ghostColor, 1.5f, -1f);
            }
            deathTrigger = false;
            GhostState = true;
        }
        Battle.LogUnitEnterGhostState(this);
        events.Raise(Ev.EnterGhostState, this);
        Battle.events.Raise(Ev.UnitEnterGhostState, this);
        return true;
    }

    /// <summary>Ends the ghost state. A ghost without hit points then dies and counts as its own killer.</summary>
    public bool LeaveGhostState()
    {
        if (!CanLeaveGhostState)
            return false;
        if (!GhostState)
            return true;
        ClearGhostState();
        ShowSneak();
        Battle.LogUnitLeaveGhostState(this);
        events.Raise(Ev.LeaveGhostState, this);
        if (deathTrigger || HP > 0)
            return true;
        CheckWallRebornOnce();
        if (HP > 0)
            return true;
        deathTrigger = true;
        TellKill(this);
        return true;
    }

    public void ClearGhostState()
    {
        // A unit that dies while it sneaks becomes visible again, too.
        modelPoints?.SetPropertyBlock();
        if (!GhostState)
            return;
        (GhostState, ghostTime) = (false, 0f);
        ghost?.Delete();
        ghost = null;
    }

    /// <summary>Lifts a ban on revival: it holds for one stage only.</summary>
    public void Forgive()
    {
        foreach (var curse in events.Handlers(Ev.CantReborn))
            events.Off(Ev.CantReborn, curse);
        IsCanReborn = canRebornTimes != 0;
    }

    public void Reborn(BattleUnit mahdi, bool pct, double recoverHp, SceneObject go)
    {
        rebornedTimes++;
        raisedBy = mahdi;
        BindModel(go);
        ShowSneak();
        BattleCore.ShowParticle("fuhuo", modelPoints!, SocketName.Root, ParticleTime);
        go.Active = true;
        RemoveGrave();
        buffManager = new BuffManager(this);
        HP = Math.Min(MaxHP, pct ? MaxHP * recoverHp : recoverHp);
        ChangeCurrentState(UnitState.Idle, -1, true);
        actionNum = 0;
        Battle.LogUnitReborn(this, mahdi, HP);
        events.Raise(Ev.Reborn);
    }

    public void RemoveGrave()
    {
        gravestone?.Delete();
        gravestone = null;
    }

    /// <summary>Takes the unit off the field for a while.</summary>
    public void Disappear()
    {
        if (funcDisappearWuDi != null)
            return;
        funcDisappearWuDi = events.On(Ev.WuDi, static _ => true);
        // Handlers aren't asked while the unit is off the field, but a shot may still arrive: protect it directly.
        (WuDi, immueDamageType) = (true, DamageType.All);
        currentState = UnitState.Idle;
        Battle.RemoveUnit(this);
        ShowModel(false);
    }

    public void ComeBack()
    {
        if (funcDisappearWuDi == null)
            return;
        actionNum = 0;
        events.Off(Ev.WuDi, funcDisappearWuDi);
        funcDisappearWuDi = null;
        Battle.AddUnit(this);
        ShowModel(true);
    }

    public void ClearAllParticles() => modelPoints?.ClearAllParticles();

    /// <summary>Where damage numbers appear: at the middle of the model, however tall it is.</summary>
    public Vector3 LabelPlace =>
        modelPoints is { } model && model.GetSocket(SocketName.Mid) is var middle && middle != model.Transform
            ? middle.Position : positionMid;

    void ShowModel(bool shown)
    {
        if (gameObject.Exists())
            gameObject.Active = shown;
        BattleUI?.SetUIHPActive(this, shown);
    }

    void FallAtZero()
    {
        if (HP > 0 || GhostState)
            return;
        (HP, deathTrigger) = (0, true);
        CheckWallRebornOnce();
    }

    /// <summary>Revives a wall that may revive once.</summary>
    public void CheckWallRebornOnce()
    {
        if (this == Battle.wall && Battle is { canWallRebornOnce: true, hadWallRebornOnce: false })
            Battle.hadWallRebornOnce = true;
        else if (this == Battle.wallE && Battle is { canWallRebornOnceE: true, hadWallRebornOnceE: false })
            Battle.hadWallRebornOnceE = true;
        else
            return;
        (deathTrigger, HP) = (false, MaxHP);
    }

    internal void TellKill(BattleUnit source)
    {
        Battle.LogUnitKill(source, this);
        events.Raise(Ev.BeKill, this, source);
        source.events.Raise(Ev.Kill, source, this);
        BattleRecord.RecordKill(source, this);
    }

    void PlayDeadParticle()
    {
        if (deadParticles is not { Count: > 0 } || modelPoints is not { } model)
            return;
        deadParticlePlayed = true;
        foreach (var data in deadParticles)
        {
            var socket = data.SocketOn(model);
            if (socket == model.Transform)
                BattleCore.ShowParticle(data.particle, transform.position, transform.rotation, ParticleTime);
            else
                BattleCore.ShowParticle(data.particle, model, socket, ParticleTime);
        }
        if (!GameData.onlyLogic)
            fade = Tween.Run(1f, model.SetFade).On(model);
    }

    /// <summary>Lowers the body of a unit that died in the air to the ground. Only its model moves.</summary>
    void ComeDown()
    {
        const float pace = 20f;
        if (!IsDead || !deathShowGrave || !gameObject.Exists() || gameObject.Transform.Position is var place && place.Y <= groundY)
            return;
        place.Y = MathF.Max(groundY, place.Y - pace * BattleConst.deltaTime2);
        gameObject.Transform.Position = place;
        modelPoints?.Figure?.Lift = place.Y - groundY;
    }

    void DeadDisappear()
    {
        ClearAllParticles();
        if (deadParticlePlayed)
            return;
        BattleCore.ShowParticle("Monster_Die", transform.position, transform.rotation, ParticleTime);
        if (gameObject is { } body)
            BattleTimerManager.Instance.SetTimer(new ActionTI(0.2f, () =>
            {
                // By now the body may belong to another unit, or to this one again.
                if (IsDead && gameObject == body && body.Exists())
                    body.Active = false;
            }));
    }

    void Release()
    {
        foreach (var buff in buffManager.buffList.ToArray())
            buff.DestroySelf();
        buffManager = new BuffManager(this);
        ComeToRest();
        if (deathShowGrave && IsCanReborn)
            gravestone = BattleCore.ShowParticle("Death_mubei", transform.position, transform.rotation, 0f);
        if (deathStay)
            Battle.AddDeadUnit(this);
        // The fallen wall stays: the result may come late and still reads the land's skill from it.
        else if (this != Battle.wall)
            Battle.RemoveFromAllUnitList(this);
        events.Raise(Ev.DeadOver);
        ReleaseModel();
    }

    void ReleaseModel()
    {
        fade?.Kill();
        (fade, deadParticlePlayed) = (null, false);
        ClearAllParticles();
        if (armyID > 0 && !string.IsNullOrEmpty(prefabPath))
            Battle.ReleaseUnit(prefabPath, gameObject);
        (gameObject, anim, modelPoints) = (null, null, null);
    }
}
