namespace Quillmark;

/// <summary>
/// One skill of a unit: its cooldown and its next cast. Passive skills add event handlers in <see cref="InitOK"/>. The handlers outlast
/// death and rebirth, and are removed with the skill.
/// </summary>
public class UnitSkill : Ability
{
    public BattleUnit master;

    /// <summary>The cast that comes next; null if the skill has none.</summary>
    public SkillEffect? skillEffect;
    public float CD, accTimeForCD, accTimeForCheckSkill;
    public SkillData data;

    /// <summary>Particles without an end, which are deleted with the skill.</summary>
    readonly List<Particle> endless = [];

    protected Particle? ShownSign { get; private set; }

    protected override BattleUnit Self => master;

    /// <summary>Name of a particle that is shown on the owner as long as it lives.</summary>
    protected virtual string? Sign => null;
    protected virtual SocketName SignAt => SocketName.Root;

    public void Init(SkillData sd, BattleUnit unit)
    {
        (id, name, master, args, damageTag, data) = (sd.effectID, sd.name, unit, sd.args ?? [], sd.damageTag, sd);
        skillEffect = SkillEffect.Create(sd, unit);
        (CD, accTimeForCD, accTimeForCheckSkill) = (sd.cd, Math.Max(0, sd.cd - sd.firstCD), BattleConst.checkSkillInterval);
        if (Sign is { } look)
        {
            void Wear() => ShownSign = Show(look, master, SignAt, Endless);
            Wear();
            On(Ev.Dead, () => ShownSign?.Delete());
            On(Ev.Reborn, Wear);
        }
        InitOK();
    }

    protected override Particle Claim(Particle particle)
    {
        if (particle.timeToDelete <= 0f)
        {
            // Most particles are deleted long before the skill is removed.
            endless.RemoveAll(static shown => shown.deleteTrigger);
            endless.Add(particle);
        }
        return base.Claim(particle);
    }

    public override void RemoveSelf()
    {
        base.RemoveSelf();
        endless.ForEach(static shown => shown.Delete());
    }

    /// <summary>Called when the record and the owner are set.</summary>
    public virtual void InitOK() { }

    /// <summary>Shows the player the skill's name when it has worked.</summary>
    protected void ShowName() => BattleUIManager.Instance?.ShowSkillNameLabel(name, master);

    /// <summary>Runs an action once, after so many seconds of the owner's life.</summary>
    protected void AtStart(float seconds, Action then)
    {
        var start = new Countdown();
        start.Set(seconds);
        On(Ev.TimeUpdate, () =>
        {
            if (start.Ends())
                then();
        });
    }

    /// <summary>Shortly after the start, gives a buff to all allies of a kind. Its first three values are the same.</summary>
    protected void BuffKind(UnitTag kind, int buffId, double share, double last) => AtStart(0.1f, () =>
    {
        foreach (var ally in Allies.WithComing)
            if (ally.unitTags.Contains(kind))
                Give(ally, Buff(buffId).Worth(share, share, share, last));
    });

    /// <summary>
    /// Deals damage in response to another hit. It carries the skill's number, so that the skill doesn't respond to it again.
    /// </summary>
    protected void StrikeAfter(BattleUnit to, double amount)
    {
        var hit = HitOf(0, amount);
        (hit.damageType, hit.smallSID) = (DamageType.Real, id);
        BattleCore.HandlePackage(to, hit);
    }

    /// <summary>Creates a cast of another skill by the same unit.</summary>
    public SkillEffect? CreateSkillEffect(SkillData skilldata) => SkillEffect.Create(skilldata, master);

    public void UpdateCD(float deltaTime)
    {
        if (skillEffect == null)
            return;
        CD = (float)(1 - master.CDReduceFinal) * data.cd;
        accTimeForCD += deltaTime;
        accTimeForCheckSkill += deltaTime;
    }

    /// <summary>Returns for how many seconds the skill has been ready, or -1 if it isn't.</summary>
    public float IsCanUseSkill()
    {
        if (skillEffect == null || CD > accTimeForCD || accTimeForCheckSkill < BattleConst.checkSkillInterval)
            return -1f;
        accTimeForCheckSkill = 0f;
        return skillEffect.CanUse() ? accTimeForCD - CD : -1f;
    }

    public void ResetCD() => accTimeForCD = accTimeForCheckSkill = 0f;

    /// <summary>Restarts the cooldown and prepares the next cast.</summary>
    public void ResetTimer()
    {
        ResetCD();
        skillEffect = SkillEffect.Create(data, master);
    }

    public void ReduceCD(bool pct, float num)
    {
        accTimeForCheckSkill = BattleConst.checkSkillInterval;
        accTimeForCD += pct ? CD * num : num;
    }
}
