namespace Quillmark;

/// <summary>
/// One cast of a unit's skill. Until <see cref="Commit"/> a stun, a fear, a taunt or the caster's death cancels it; after that it runs on,
/// whatever becomes of him.
/// </summary>
public abstract class SkillEffect : SMEffect
{
    /// <summary>Skills of monsters and bosses have lower numbers.</summary>
    const int FirstOfHeroes = 100000;

    /// <summary>The skill record; <see cref="Ability.id"/> is the class.</summary>
    public int skillId;
    public BattleUnit master;

    /// <summary>0 never, 1 for heroes and bosses, 2 always.</summary>
    public int showName;

    /// <summary>It has taken effect.</summary>
    public bool conjured;

    /// <summary>Go with the cast; and those that stay once it has taken effect.</summary>
    public readonly List<Particle> actionParticles = [], hitParticles = [];

    Particle? ground;
    int release = NotYet;
    bool isReleased, isActOver;

    protected override BattleUnit Self => master;

    /// <summary>Whom the cast reaches. If that is an area, the ground shows it from the first moment to the last.</summary>
    protected virtual Targets Struck => default;

    /// <summary>For so many seconds it only threatens. Without a limit unless the cast knows when it strikes.</summary>
    protected virtual float Warning => Endless;

    /// <summary>Null when there is neither a class nor a script for the skill.</summary>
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

    /// <summary>The record and the caster are there now.</summary>
    public virtual void InitOK() { }

    /// <summary>Whether it makes sense now. Asked every tenth of a second, so it must be quick.</summary>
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

    /// <summary>The caster can't go on.</summary>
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

    // The words of a cast

    /// <summary>
    /// Starts the animation of a slot, with a particle that goes with the cast. When the effect outlives the animation, release is the
    /// second at which the caster is free again.
    /// </summary>
    protected void Play(int slot, string? particle = null, float release = 0f)
    {
        master.ChangeCurrentState(UnitState.Conjure, slot, false);
        if (particle != null)
            ShowCast(particle);
        (this.release, isReleased) = (release <= 0f ? NotYet : age == 0 ? At(release) : Then(release), false);
    }

    /// <summary>A particle that goes with the cast.</summary>
    protected void ShowCast(string particle, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        actionParticles.Add(Show(particle, master, at, seconds));

    protected void ShowCast(string particle, Vector3 at, Quaternion? facing = null) => actionParticles.Add(Show(particle, at, facing));

    /// <summary>A particle that a cancelled cast takes back.</summary>
    protected void ShowHit(string particle, BattleUnit on, SocketName at = SocketName.Root, float seconds = UsualTime) =>
        hitParticles.Add(Show(particle, on, at, seconds));

    protected void ShowHit(string particle, BattleUnit on, string bone) => hitParticles.Add(Show(particle, on, bone));

    protected void ShowHit(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        hitParticles.Add(Show(particle, at, facing, seconds));

    /// <summary>The blow itself, over all whom it reaches.</summary>
    protected void ShowBlow(string particle)
    {
        if (Struck is { IsAsked: true } struck)
            Show(particle, master).Over(struck.Area, 0.4f);
    }

    /// <summary>The ground under one enemy.</summary>
    protected Targets Under(BattleUnit? enemy) => enemy is { IsDead: false, unitType: not UnitType.Building }
        ? Enemies.InCircle(enemy.position, enemy.bodyRadius + 0.8f) : default;

    /// <summary>What the cast has shown last covers this ground.</summary>
    protected void Over(Targets targets, float seconds = 0f) =>
        (hitParticles.Count > 0 ? hitParticles : actionParticles)[^1].Over(targets.Area, seconds);

    /// <summary>Whether the player is warned of it, even where it has no ground.</summary>
    protected virtual bool IsThreat => id < FirstOfHeroes;

    /// <summary>The player himself can do something about it.</summary>
    public virtual bool IsForPlayer => false;

    /// <summary>The name of a text that tells him what, where it isn't always the same.</summary>
    public virtual string? Advice => null;

    /// <summary>It is time for it.</summary>
    public virtual bool IsTold => true;

    /// <summary>How full the caster has drawn himself, from 0 to 1. He swells by it.</summary>
    public virtual float Fullness => 0f;

    /// <summary>
    /// Under what the cast shows first. One that shows nothing has a picture by its number, or by its hero's element. It goes with the caster.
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
        // Who blesses his own side, or finds nobody of the other one, threatens nobody.
        isArea = isArea && !(IsThreat && struck.HasShape && !struck.Anywhere.Any(unit => unit.camp != master.camp));
        if (actionParticles.Count + hitParticles.Count == 0 && (isArea || IsThreat))
            ShowCast($"Cast_{(IsThreat ? id : master.ud.property)}", seconds: Endless);
        if (isArea)
            ground = (actionParticles.FirstOrDefault() ?? hitParticles[0]).Over(struck.Area, Warning);
    }

    /// <summary>The point of no return.</summary>
    protected void Commit() => conjured = true;

    /// <summary>Whatever becomes of the cast, it ends when he falls or is gone.</summary>
    protected void EndWithCaster()
    {
        On(Ev.Dead, RemoveSelf);
        On(Ev.DirectRemove, RemoveSelf);
    }

    /// <summary>The caster is free; the effect goes on.</summary>
    protected void Release()
    {
        if (isReleased)
            return;
        isReleased = true;
        Unlock();
        master.ChangeCurrentState(UnitState.Idle, -1, false);
    }

    /// <summary>All for nothing.</summary>
    protected void Abort()
    {
        Release();
        RemoveSelf();
    }

    protected void Face(BattleUnit unit) => master.TargetForward = unit.position - master.position;
    protected void FaceAhead() => master.TargetForward = BattleCore.GetForwardByCamp(master.camp);

    /// <summary>Right behind somebody's back.</summary>
    protected void StepBehind(BattleUnit target)
    {
        master.transform.position = target.transform.TransformPoint(new Vector3(0f, 0f, -target.bodyRadius - master.bodyRadius));
        master.transform.forward = master.TargetForward = target.transform.forward;
    }

    /// <summary>One step of a run at somebody. True when he is within reach.</summary>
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

    /// <summary>A leap that takes so long, to where the bodies touch. It follows whom it is aimed at.</summary>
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

    /// <summary>A wolf's leap: it crouches, takes aim, and lands where its prey was.</summary>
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

    /// <summary>Whom he fights is there to be reached.</summary>
    protected bool HasTargetWithin(float range) => master.targetUnit is { IsDead: false } target && Gap(target) <= range;

    protected bool IsAttacking => master.currentState == UnitState.Attack;

    /// <summary>Straight ahead, unless told otherwise.</summary>
    protected void Shoot(int bullet, Vector3? at = null)
    {
        if (BattleCore.GetBulletData(bullet, 1) is { } data)
            BattleCore.ShootAtPoint(at ?? Beside(ahead: 1f), master, data);
    }

    /// <summary>Somewhere around the place where he came.</summary>
    protected Vector3 NearHome(float aside = 10f) =>
        master.backPos + new Vector3(Battle.RandomRange(-10f, 20f), 0f, Battle.RandomRange(-aside, 10f));

    /// <summary>Something else that a unit is told to cast, as soon as it is ready for it.</summary>
    protected T? Prepare<T>(BattleUnit unit, int skill, int? atLevel = null) where T : SkillEffect =>
        BattleCore.GetSkillData(skill, atLevel ?? level) is { } data ? SkillEffect.Create(data, unit) as T : null;

    /// <summary>One of several ways in which the animation of a slot can look.</summary>
    protected void Blend(int slot, float way) => master.SetAnimatorParam($"Skill{slot}Blend", way);

    protected void Animate(string state) => master.CrossFadeAnimator(state, 0.1f, -1, 0f);

    /// <summary>Nothing else would free the caster from a cast that can't be interrupted. A newer cast holds him for itself.</summary>
    void Unlock()
    {
        if (master.conjureSkillEffect == null || master.conjureSkillEffect == this)
            master.ConjureMandatory = false;
    }

    /// <summary>
    /// A caster who isn't free yet keeps it alive until he is; one who was freed long ago may be in his next attack by now.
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
