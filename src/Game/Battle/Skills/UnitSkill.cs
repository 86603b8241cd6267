namespace Quillmark;

/// <summary>
/// One skill of a unit: its wait, and the cast that comes next. What works by itself hooks onto buses in <see cref="InitOK"/>; the hooks
/// stay over death and rebirth and go with the skill.
/// </summary>
public class UnitSkill : Ability
{
    public BattleUnit master;

    /// <summary>Prepared for the next cast; null when the skill has none.</summary>
    public SkillEffect? skillEffect;
    public float CD, accTimeForCD, accTimeForCheckSkill;
    public SkillData data;

    /// <summary>What it shows without an end goes with it.</summary>
    readonly List<Particle> endless = [];

    protected Particle? ShownSign { get; private set; }

    protected override BattleUnit Self => master;

    /// <summary>What can be seen of it as long as its owner lives.</summary>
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
            // Most have ended long before the skill goes.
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

    /// <summary>The record and the owner are there now.</summary>
    public virtual void InitOK() { }

    /// <summary>Tells the player what has just worked.</summary>
    protected void ShowName() => BattleUIManager.Instance?.ShowSkillNameLabel(name, master);

    /// <summary>Once, after so many seconds of its owner's life.</summary>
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

    /// <summary>A moment after the start, all of a kind on his side are stronger by three equal shares and a fourth of its own.</summary>
    protected void Lead(UnitTag kind, int buffId, double share, double last) => AtStart(0.1f, () =>
    {
        foreach (var ally in Allies.WithComing)
            if (ally.unitTags.Contains(kind))
                Give(ally, Buff(buffId).Worth(share, share, share, last));
    });

    /// <summary>A hit that follows from another one. It has the skill's number, so that none follows from it.</summary>
    protected void StrikeAfter(BattleUnit to, double amount)
    {
        var hit = HitOf(0, amount);
        (hit.damageType, hit.smallSID) = (DamageType.Real, id);
        BattleCore.HandlePackage(to, hit);
    }

    /// <summary>For those that cast something else besides.</summary>
    public SkillEffect? CreateSkillEffect(SkillData skilldata) => SkillEffect.Create(skilldata, master);

    public void UpdateCD(float deltaTime)
    {
        if (skillEffect == null)
            return;
        CD = (float)(1 - master.CDReduceFinal) * data.cd;
        accTimeForCD += deltaTime;
        accTimeForCheckSkill += deltaTime;
    }

    /// <summary>How long it has been ready, or -1.</summary>
    public float IsCanUseSkill()
    {
        if (skillEffect == null || CD > accTimeForCD || accTimeForCheckSkill < BattleConst.checkSkillInterval)
            return -1f;
        accTimeForCheckSkill = 0f;
        return skillEffect.CanUse() ? accTimeForCD - CD : -1f;
    }

    public void ResetCD() => accTimeForCD = accTimeForCheckSkill = 0f;

    /// <summary>At each cast: the next one is a fresh one.</summary>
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
