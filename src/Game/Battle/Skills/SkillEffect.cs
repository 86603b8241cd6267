namespace Quillmark;

/// <summary>
/// One cast of a unit's skill. Until <see cref="Commit"/> a stun, a fear, a taunt or the caster's death cancels it; after that it runs on,
/// whatever becomes of him.
/// </summary>
public abstract class SkillEffect : SMEffect
{
    /// <summary>The skill record; <see cref="Ability.id"/> is the class.</summary>
    public int skillId;
    public BattleUnit master;

    /// <summary>0 never, 1 for heroes and bosses, 2 always.</summary>
    public int showName;

    /// <summary>It has taken effect.</summary>
    public bool conjured;

    const int NotYet = int.MaxValue;

    /// <summary>Go with the cast; and those that stay once it has taken effect.</summary>
    public readonly List<Particle> actionParticles = [], hitParticles = [];

    int release = NotYet;
    bool isReleased, isActOver;

    protected override BattleUnit Self => master;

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

    protected void ShowHit(string particle, Vector3 at, Quaternion? facing = null, float seconds = UsualTime) =>
        hitParticles.Add(Show(particle, at, facing, seconds));

    /// <summary>The point of no return.</summary>
    protected void Commit() => conjured = true;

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

    /// <summary>One of several ways in which the animation of a slot can look.</summary>
    protected void Blend(int slot, float way) => master.SetAnimatorParam($"Skill{slot}Blend", way);

    protected void Animate(string state) => master.CrossFadeAnimator(state, 0.1f, -1, 0f);

    /// <summary>Another skill of the caster.</summary>
    protected T? Sibling<T>() where T : UnitSkill => master.GetUnitSkill<T>();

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
