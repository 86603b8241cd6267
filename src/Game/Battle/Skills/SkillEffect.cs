namespace Quillmark;

/// <summary>
/// One cast of a unit's skill. Until <see cref="Commit"/> a stun, a fear, a taunt or the caster's death cancels it; after that it runs on
/// even without the caster.
/// </summary>
public abstract class SkillEffect : SMEffect
{
    /// <summary>Skills of monsters and bosses have lower numbers.</summary>
    const int FirstOfHeroes = 100000;

    /// <summary>Number of the skill's record; <see cref="Ability.id"/> is that of the class.</summary>
    public int skillId;
    public BattleUnit master;

    /// <summary>When the skill's name is shown: 0 never, 1 for heroes and bosses, 2 always.</summary>
    public int showName;

    /// <summary>Whether the cast has taken effect and can't be cancelled any more.</summary>
    public bool conjured;

    /// <summary>Particles that are deleted with the cast; and those that stay if it has taken effect.</summary>
    public readonly List<Particle> actionParticles = [], hitParticles = [];

    Particle? ground;
    int release = NotYet;
    bool isReleased, isActOver;

    protected override BattleUnit Self => master;

    /// <summary>Whether the caster has neither struck nor been freed yet.</summary>
    public bool HoldsCaster => !conjured && !isReleased;

    /// <summary>The units that the cast hits. If they are in an area, the ground shows it during the whole cast.</summary>
    protected virtual Targets Struck => default;

    /// <summary>Seconds for which the area is shown as a threat; unlimited unless the cast knows when it strikes.</summary>
    protected virtual float Warning => Endless;

    /// <summary>Returns null when the skill has neither a class nor a script.</summary>
    public static SkillEffect? Create(SkillData sd, BattleUnit master)
    {
        var effect = Behaviours.CreateSkillEffect(sd.effectID);
        effect?.Init(sd, master);
        return effect;
    }

    public void Init(SkillData sd, BattleUnit unit)
    {
        (skillId, id, level, master, name) = (sd.id, sd.effectID, sd.lv, unit, sd.name);
        (args, damageTag, showName) = (sd.args ?? [], sd.damageTag, sd.showName);
        InitOK();
    }

    /// <summary>Called when the record and the caster are set.</summary>
    public virtual void InitOK() { }

    /// <summary>Whether the skill should be cast now. Called ten times a second, so it must be fast.</summary>
    public virtual bool CanUse() => true;

    public override void update()
    {
        if (age + 1 >= release && !isReleased)
        {
            Release();
            if (isActOver)
                RemoveSelf();
        }
        base.update();
        if (!removeTrigger && !GameData.onlyLogic)
            ShowGround();
    }

    /// <summary>Cancels the cast, unless it has taken effect.</summary>
    public void StopConjure()
    {
        if (conjured)
            return;
        master.ConjureMandatory = false;
        master.ChangeCurrentState(UnitState.Idle, -1, false);
        if (!removeTrigger)
            RemoveSelf();
    }

    public override void RemoveSelf()
    {
        Unlock();
        ground?.Uncover();
        foreach (var particle in actionParticles)
            particle.Delete();
        if (!conjured)
            foreach (var particle in hitParticles)
                particle.Delete();
        actionParticles.Clear();
        hitParticles.Clear();
        base.RemoveSelf();
    }

    // Methods for the course of a cast

    /// <summary>
    /// Starts the animation of a slot, with a particle that is deleted with the cast. If the effect lasts longer than the animation,
    /// release is the second at which the caster is free again.
    /// </summary>
    protected void Play(int slot, string? particle = null, float release = 0f)
    {
        master.ChangeCurrentState(UnitState.Conjure, slot, false);
        if (particle != null)
            ShowCast(particle);
        (this.release, isReleased) = (release <= 0f ? NotYet : age == 0 ? At(release) : Then(release), false);
    }

    /// <summary>Shows a particle that is deleted with the cast.</summary>
    protected void ShowCast(string particle, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        actionParticles.Add(Show(particle, master, at, seconds));

    protected void ShowCast(string particle, Vector3 at, Quaternion? facing = null) => actionParticles.Add(Show(particle, at, facing));

    /// <summary>Shows a particle that is deleted only if the cast is cancelled.</summary>
    protected void ShowHit(string particle, BattleUnit on, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        hitParticles.Add(Show(particle, on, at, seconds));

    protected void ShowHit(string particle, BattleUnit on, string bone) => hitParticles.Add(Show(particle, on, bone));

    protected void ShowHit(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        hitParticles.Add(Show(particle, at, facing, seconds));

    /// <summary>Shows the strike itself on the whole area that it hits.</summary>
    protected void ShowBlow(string particle)
    {
        if (Struck is { IsAsked: true } struck)
            Show(particle, master).Over(struck.Area, 0.4f);
    }

    /// <summary>Returns the enemies on the ground under one enemy.</summary>
    protected Targets Under(BattleUnit? enemy) => enemy is { IsDead: false, unitType: not UnitType.Building }
        ? Enemies.InCircle(enemy.position, enemy.bodyRadius + 0.8f) : default;

    /// <summary>Spreads the particle that was shown last over the area of these targets.</summary>
    protected void Over(Targets targets, float seconds = 0f) =>
        (hitParticles.Count > 0 ? hitParticles : actionParticles)[^1].Over(targets.Area, seconds);

    /// <summary>Whether the player is warned of the cast, even if it has no area.</summary>
    protected virtual bool IsThreat => id < FirstOfHeroes;

    /// <summary>Whether the player can do something against the cast.</summary>
    public virtual bool IsForPlayer => false;

    /// <summary>Name of the text that tells the player what to do; null for the usual one.</summary>
    public virtual string? Advice => null;

    /// <summary>Whether the player should be told about the cast now.</summary>
    public virtual bool IsTold => true;

    /// <summary>How far the caster has charged up, from 0 to 1. The caster is drawn larger by that.</summary>
    public virtual float Fullness => 0f;

    /// <summary>
    /// Shows the cast's area under its first particle. A cast without particles gets one by its number, or by its hero's element.
    /// </summary>
    void ShowGround()
    {
        var struck = Struck;
        var isArea = (struck.HasShape || struck.IsAsked && Warning > 0f)
            && (Battle.Rules.ShowsEachThreat || IsForPlayer || master.isMyCamp);
        if (ground != null)
        {
            if (isArea)
                ground.Move(struck.Area);
            return;
        }
        // A cast that only helps its own side, or finds no enemy, isn't a threat.
        isArea = isArea && !(IsThreat && struck.HasShape && !struck.Anywhere.Any(unit => unit.camp != master.camp));
        if (actionParticles.Count + hitParticles.Count == 0 && (isArea || IsThreat))
            ShowCast($"Cast_{(IsThreat ? id : master.ud.property)}", seconds: Endless);
        if (isArea)
            ground = (actionParticles.FirstOrDefault() ?? hitParticles[0]).Over(struck.Area, Warning);
    }

    /// <summary>From here on the cast can't be cancelled.</summary>
    protected void Commit() => conjured = true;

    /// <summary>Ends the effect when the caster dies or is removed, even after <see cref="Commit"/>.</summary>
    protected void EndWithCaster()
    {
        On(Ev.Dead, RemoveSelf);
        On(Ev.DirectRemove, RemoveSelf);
    }

    /// <summary>Frees the caster while the effect goes on.</summary>
    protected void Release()
    {
        if (isReleased)
            return;
        isReleased = true;
        Unlock();
        master.ChangeCurrentState(UnitState.Idle, -1, false);
    }

    /// <summary>Frees the caster and ends the effect.</summary>
    protected void Abort()
    {
        Release();
        RemoveSelf();
    }

    protected void Face(BattleUnit unit) => master.TargetForward = unit.position - master.position;
    protected void FaceAhead() => master.TargetForward = BattleCore.GetForwardByCamp(master.camp);

    /// <summary>Moves the caster right behind the target.</summary>
    protected void StepBehind(BattleUnit target)
    {
        master.transform.position = target.transform.TransformPoint(new Vector3(0f, 0f, -target.bodyRadius - master.bodyRadius));
        master.transform.forward = master.TargetForward = target.transform.forward;
    }

    /// <summary>Moves the caster one step toward the target. Returns true when the target is within reach.</summary>
    protected bool Reaches(BattleUnit target, float speed = 100f, float reach = 1f)
    {
        if (Gap(target) <= reach)
            return true;
        var way = WayTo(target);
        master.transform.forward = way;
        master.transform.position += Space.Normalize(way)
            * Math.Min(speed * BattleConst.deltaTime2, Space.Length(way) - master.bodyRadius - target.bodyRadius);
        return false;
    }

    /// <summary>Leaps to the target within the given seconds, also if it moves, until the bodies touch.</summary>
    protected Steps LeapAt(BattleUnit target, float seconds)
    {
        var from = master.position;
        for (var flown = 0f; flown < seconds;)
        {
            yield return NextTick;
            flown += BattleConst.deltaTime2;
            var back = -WayTo(target);
            var goal = target.position + Space.Normalize(back) * (master.bodyRadius + target.bodyRadius);
            master.transform.position = Space.Lerp(from, goal, flown / seconds);
            ShowLeap(from);
            master.transform.forward = -back;
            master.TargetForward = master.transform.forward;
        }
    }

    void ShowLeap(Vector3 from) => master.modelPoints?.Actor.Leap = (from, Actor.LeapSeen);

    /// <summary>Crouches, takes aim, and leaps to where the prey was then.</summary>
    protected Steps Pounce(BattleUnit prey)
    {
        const float Crouch = 0.16f;
        var (speed, way, from) = (0f, Vector3.Zero, master.position);
        master.transform.LookAt(prey.transform);
        for (int tick = 1, start = Ticks(Crouch), land = Ticks(2 * Crouch); tick <= land; tick++)
        {
            yield return NextTick;
            if (tick == start)
            {
                way = WayTo(prey);
                speed = Space.Length(way) / Crouch;
                way = Space.Normalize(way);
            }
            master.transform.position += way * speed * BattleConst.deltaTime2;
            if (tick > start)
                ShowLeap(from);
            master.transform.LookAt(prey.transform);
        }
    }

    /// <summary>Whether the caster's current target is alive and in range.</summary>
    protected bool HasTargetWithin(float range) => master.targetUnit is { IsDead: false } target && Gap(target) <= range;

    protected bool IsAttacking => master.currentState == UnitState.Attack;

    /// <summary>Shoots a bullet, straight ahead unless told otherwise.</summary>
    protected void Shoot(int bullet, Vector3? at = null)
    {
        if (BattleCore.GetBulletData(bullet, 1) is { } data)
            BattleCore.ShootAtPoint(at ?? Beside(ahead: 1f), master, data);
    }

    /// <summary>Returns a random point near the place where the caster entered the field.</summary>
    protected Vector3 NearHome(float aside = 10f) =>
        master.backPos + new Vector3(Battle.RandomRange(-10f, 20f), 0f, Battle.RandomRange(-aside, 10f));

    /// <summary>Creates a cast of another skill, which the caller sets up and has the unit start.</summary>
    protected T? Prepare<T>(BattleUnit unit, int skill, int? atLevel = null) where T : SkillEffect =>
        BattleCore.GetSkillData(skill, atLevel ?? level) is { } data ? SkillEffect.Create(data, unit) as T : null;

    /// <summary>Selects one of several variants of a slot's animation.</summary>
    protected void Blend(int slot, float way) => master.SetAnimatorParam($"Skill{slot}Blend", way);

    protected void Animate(string state) => master.CrossFadeAnimator(state, 0.1f, -1, 0f);

    /// <summary>Makes the caster interruptible again, unless a newer cast holds it.</summary>
    void Unlock()
    {
        if (master.conjureSkillEffect == null || master.conjureSkillEffect == this)
            master.ConjureMandatory = false;
    }

    /// <summary>
    /// Keeps the effect until the caster is free. A caster that was freed earlier is left alone: it may be attacking by now.
    /// </summary>
    protected override void Finish()
    {
        isActOver = true;
        if (!isReleased && release != NotYet && age < release)
            return;
        Release();
        RemoveSelf();
    }
}
