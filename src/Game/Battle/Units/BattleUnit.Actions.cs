namespace Quillmark;

// What a unit decides and does, once per tick. Entrance, cast, stun and death prevent both until they are over.
public sealed partial class BattleUnit
{
    const float SneakAlpha = 120f / 255f;

    /// <summary>
    /// Whether the unit can't start anything new. A unit that cheers during its cast is still moved by it: a second cast would pull it
    /// somewhere else.
    /// </summary>
    bool IsHeld => currentState is UnitState.Come or UnitState.Conjure or UnitState.Stun or UnitState.Dead
        || currentState == UnitState.Win && conjureSkillEffect is { HoldsCaster: true };

    /// <summary>
    /// Changes the state, unless the current state forbids it. The number is the blend of an attack animation, -1 for a random one, or the
    /// slot of a cast.
    /// </summary>
    public void ChangeCurrentState(UnitState state, int number, bool mandatory)
    {
        if (IsRefused(state, mandatory))
            return;
        if (currentState == UnitState.Attack && state != UnitState.Attack)
            FinishAttack();
        currentState = state;
        switch (state)
        {
            case UnitState.Come:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Come, 0f, -1, 0f);
                comeAccTime = Math.Max(0.01f, ud.comeTime);
                break;
            case UnitState.Idle:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Idle, 0.1f, -1, 0f);
                break;
            case UnitState.Move:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Move, 0.1f, -1, 0f);
                break;
            case UnitState.Attack:
                PlayAttack(number);
                break;
            case UnitState.Conjure:
                if (number >= 1 && number <= BattleConst.AnimAtorParamName.skills.Length)
                    CrossFadeAnimator(BattleConst.AnimAtorParamName.skills[number - 1], 0.1f, -1, 0f);
                break;
            case UnitState.Stun:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Stun, 0.1f, -1, 0f);
                StopConjure();
                break;
            case UnitState.Dead:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Dead, 0.1f, -1, 0f);
                StopConjure();
                ConjureMandatory = false;
                SetRelease(ud.deadTime);
                break;
            case UnitState.Win:
                CrossFadeAnimator(BattleConst.AnimAtorParamName.Win, 0.1f, -1, 0f);
                break;
        }
    }

    public void CrossFadeAnimator(string name, float normalizedTransitionDuration, int layer, float normalizedTimeOffset)
    {
        if (!GameData.onlyLogic && anim.Exists())
            anim.CrossFade(name, normalizedTransitionDuration, layer == -1 ? defaultLayer : layer, normalizedTimeOffset);
    }

    public void SetAnimatorParam(string name, float value)
    {
        if (!GameData.onlyLogic && anim.Exists())
            anim.SetFloat(name, value);
    }

    public void SetAnimatorLayer(int layer) => defaultLayer = layer;
    public void SuspendAnim() => SetAnimSpeed(0f);
    public void ResumeAnim() => SetAnimSpeed(1f);

    // Entrance

    public void Come()
    {
        if (comeParticles != null && modelPoints != null)
            foreach (var data in comeParticles)
                BattleCore.ShowParticle(data.particle, modelPoints, data.SocketOn(modelPoints), ParticleTime);
        ChangeCurrentState(UnitState.Come, -1, false);
    }

    public void ComeOver()
    {
        if (!IsDead)
            ChangeCurrentState(UnitState.Idle, -1, false);
    }

    public void ComeConjure(SkillData data)
    {
        if (SkillEffect.Create(data, this) is not { } entrance)
        {
            Come();
            return;
        }
        ConjureSkillMandatory(entrance);
        currentState = UnitState.Come;
    }

    public void UpdateComeOver()
    {
        if (Countdown.Ends(ref comeAccTime, BattleConst.deltaTime2))
            ComeOver();
    }

    // Decision

    public void JudgeAction()
    {
        actionNum = UnitAIController.Nothing;
        if (IsHeld)
            return;
        actionNum = Decide();
        if (actionNum == UnitAIController.Attack)
            Approach();
        lastTargetUnit = targetUnit;
    }

    public void DoAction()
    {
        CountIdleTime();
        if (IsHeld)
        {
            actionNum = UnitAIController.Nothing;
            return;
        }
        switch (actionNum)
        {
            case UnitAIController.Attack:
                StepAttack();
                break;
            case UnitAIController.Idle when currentState != UnitState.Idle:
                ChangeCurrentState(UnitState.Idle, -1, false);
                break;
            case UnitAIController.Cast:
                CastChosenSkill();
                break;
        }
    }

    public bool IsCanUseSkill() => !IsFear && !prepareing && currentState is (UnitState.Idle or UnitState.Move or UnitState.Attack);

    // Attack: one hit each time, at the end of its front swing

    public void StartAttack(float offset)
    {
        if (CantAttack)
            return;
        TargetForward = AimPoint(targetUnit!) - transform.position;
        ChangeCurrentState(UnitState.Attack, events.First(Ev.StartAttack, this, -1), false);
        (accumulatedAttackTime, startAttacked, hasAttacked, finishAttacked) = (offset, true, false, false);
    }

    public void DoAttack()
    {
        var target = targetUnit!;
        if (!events.Any(Ev.AttackReplace, target))
        {
            BasePackage package = target.camp != camp || IsConfuse ? new DamagePackage(this) : new RecoverPackage(this);
            events.Raise(Ev.Attack, package, target);
            if (nowAttackType == AttackType.Melee || package is RecoverPackage && instantCure)
            {
                BattleSounds.Blow(this, target);
                BattleCore.HandlePackage(target, package);
            }
            else if (nowAttackType == AttackType.Ranged)
            {
                BattleSounds.Shot(this, bulletName);
                CreateAttackProjectile(target, package, bulletName, null, null);
            }
        }
        hasAttacked = true;
        events.Raise(Ev.AfterAttack);
    }

    public void FinishAttack() => (startAttacked, finishAttacked, accumulatedAttackTime) = (false, true, 0f);

    /// <summary>Shoots a missile that follows the target. Without a given hit particle it uses the missile's own.</summary>
    public void CreateAttackProjectile(BattleUnit? target, BasePackage bp, string bulletParticleName, string? hitPartticleName, Action? a)
    {
        if (target?.modelPoints == null)
            return;
        var shot = BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + bulletParticleName, positionBullet, transform.rotation,
            Vector3.One);
        var hit = hitPartticleName ?? BattleCore.GetBulletHitParticleName(bulletParticleName);
        if (target == theWall || target == theWallE)
        {
            var aim = new TransformPRS { position = target.transform.position with { Z = transform.position.Z } };
            shot.Init(target, aim, bp, missileSpeed, false, null, hit, a);
        }
        else
            shot.Init(target, bp, missileSpeed, false, null, hit, a);
    }

    public bool IsTargetInAttackRange(BattleUnit unit) => DistanceTo(unit) <= maxAttackRange;

    public bool IsTargetInAttackRange(Vector3 worldPos) => BattleCore.GetDistanceContainsRadius(this, worldPos) <= maxAttackRange;

    // Cast

    /// <summary>Returns the skill that has been ready for the longest time, or null.</summary>
    public UnitSkill? CheckUseSkills()
    {
        if (!IsCanUseSkill())
            return null;
        var (chosen, longest) = (default(UnitSkill), -0.1f);
        for (var i = 0; i < skills.Count; i++)
        {
            var waited = skills[i].IsCanUseSkill();
            if (waited > longest)
                (chosen, longest) = (skills[i], waited);
        }
        return chosen;
    }

    /// <summary>Interrupts the current action and casts a skill at once.</summary>
    public void ConjureSkillMandatory(SkillEffect se)
    {
        if (currentState is UnitState.Stun or UnitState.Dead)
            return;
        StopConjure();
        actionNum = UnitAIController.Nothing;
        Begin(se);
    }

    public void StopConjure()
    {
        var cast = conjureSkillEffect;
        conjureSkillEffect = null;
        cast?.StopConjure();
    }

    /// <summary>Without a target, the unit takes the nearest one that a comrade has chosen.</summary>
    public void UpdateShareTarget()
    {
        if (Assault || targetUnit is { IsDead: false })
            return;
        var nearest = float.MaxValue;
        var comrades = Battle.GetAllUnitsInOneCamp(camp);
        for (var i = 0; i < comrades.Count; i++)
        {
            if (comrades[i].targetUnit is not { IsDead: false } target || target == targetUnit || !YiSha && target.camp == camp)
                continue;
            var distance = BattleCore.GetDistanceContainsRadius(this, target);
            if (distance < nearest)
                (targetUnit, nearest) = (target, distance);
        }
    }

    bool IsRefused(UnitState state, bool mandatory)
    {
        var isFixed = currentState == UnitState.Conjure && ConjureMandatory;
        return state switch
        {
            UnitState.Dead => IsDead && !mandatory,
            UnitState.Stun => isFixed || IsDead && !mandatory,
            _ => isFixed || (IsDead || currentState == UnitState.Stun) && !mandatory,
        };
    }

    void PlayAttack(int blend)
    {
        if (overrideAttack)
        {
            CrossFadeAnimator(BattleConst.AnimAtorParamName.OverrideAttack, 0.1f, -1, 0f);
            return;
        }
        if (nowAttackType != AttackType.Melee)
            blend = 0;
        else if (blend == -1)
            blend = Battle.RandomRange(0, 2);
        animAttackBlend = blend;
        SetAnimatorParam(BattleConst.AnimAtorParamName.AttackType, (float)nowAttackType);
        SetAnimatorParam(BattleConst.AnimAtorParamName.AttackBlend, blend);
        CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
    }

    void SetAnimSpeed(float speed)
    {
        if (anim.Exists())
            anim.Speed = speed;
    }

    /// <summary>Returns the next action. Fear, a taunt and confusion override the AI.</summary>
    int Decide()
    {
        if (IsFear)
            return UnitAIController.Move;
        if (LockTarget)
        {
            targetUnit = LockedUnit;
            return targetUnit is { IsDead: false } ? UnitAIController.Attack : UnitAIController.Idle;
        }
        if (!IsConfuse)
            return ai.JudgeAction();
        targetUnit = Battle.GetTheNearestUnit(this, camp, out _, true, false);
        return targetUnit != null ? UnitAIController.Attack : UnitAIController.Idle;
    }

    /// <summary>Turns an attack on a target out of reach into a walk toward it. An attack that has begun goes on.</summary>
    void Approach()
    {
        if (targetUnit is not { } target || startAttacked && target == lastTargetUnit)
            return;
        var distance = DistanceTo(target);
        if (distance > maxAttackRange)
        {
            Destination = AimPoint(target);
            actionNum = UnitAIController.Move;
        }
        else
            overrideAttack = overrideAttackType != AttackType.None && distance <= overrideAttackRange;
    }

    float DistanceTo(BattleUnit unit) => unit == theWall || unit == theWallE
        ? Battle.GetTheWallDistance(this, unit.camp) - bodyRadius : BattleCore.GetDistanceContainsRadius(this, unit);

    /// <summary>Returns the point at which to aim: the part of a wall that is straight ahead, or the target's position.</summary>
    Vector3 AimPoint(BattleUnit target) =>
        target == theWall || target == theWallE ? Battle.GetTheWallPos(this, target.camp) : target.transform.position;

    /// <summary>Sends a unit back to its post when it has been idle for a while.</summary>
    void CountIdleTime()
    {
        if (needGoBack)
        {
            if (targetUnit is { IsDead: false } || BattleCore.GetDistance(transform.position, backPos) <= BattleConst.distancePerMapNode)
                (needGoBack, idleAccTime) = (false, 0f);
        }
        else if (actionNum == UnitAIController.Idle)
            needGoBack = (idleAccTime += BattleConst.deltaTime2) >= BattleConst.GoBackDelayTime;
        else
            idleAccTime = 0f;
    }

    void StepAttack()
    {
        if (CantAttack)
        {
            FinishAttack();
            // It has reached its target, and would go on walking on the spot.
            if (currentState == UnitState.Move)
                ChangeCurrentState(UnitState.Idle, -1, false);
            return;
        }
        if (currentState != UnitState.Attack || finishAttacked)
        {
            if (targetUnit != null)
                StartAttack(0f);
            return;
        }
        accumulatedAttackTime += BattleConst.deltaTime2;
        if (!hasAttacked)
        {
            if (targetUnit is not { IsDead: false } || LockTarget && targetUnit != LockedUnit)
            {
                FinishAttack();
                return;
            }
            if (accumulatedAttackTime >= AttackFrontSwing)
                DoAttack();
        }
        if (accumulatedAttackTime >= AttackTime)
            FinishAttack();
    }

    void CastChosenSkill()
    {
        if (CantUseMaigc || conjureUnitSkill is not { skillEffect: { } effect } skill)
            return;
        skill.ResetTimer();
        conjureUnitSkill = null;
        Begin(effect);
    }

    void Begin(SkillEffect effect)
    {
        TargetForward = Vector3.Zero;
        conjureSkillEffect = effect;
        if (Battle.UseSkill(effect) == null)
        {
            conjureSkillEffect = null;
            return;
        }
        Battle.LogUnitUseSkill(this, effect);
        events.Raise(Ev.UseSkill, effect);
        record.AddSkillUse(effect.id, Battle.SequenceId, Battle.BattleTime);
    }

    /// <summary>Ends a stun when its buff, the push and the flight are over.</summary>
    void CheckStunState()
    {
        if (currentState == UnitState.Stun && !IsStun && eForceExistTime <= 0f && transform.position.Y <= groundY)
            ChangeCurrentState(UnitState.Idle, -1, true);
    }

    void UpdateSneakStateChange()
    {
        var sneaks = events.Any(Ev.Sneak);
        if (sneaks == Sneak)
            return;
        Sneak = sneaks;
        SetAnimatorParam(MoveBlendStr, sneaks ? 1f : 0f);
        ShowSneak();
    }

    /// <summary>Makes the model of a sneaking unit half transparent.</summary>
    internal void ShowSneak() => modelPoints?.SetPropertyBlockColorAlpha(Sneak ? SneakAlpha : 1f);
}
