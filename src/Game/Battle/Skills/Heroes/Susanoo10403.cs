namespace Quillmark;

/// <summary>Susanoo, slots 1 and 4: stronger the more enemies there are. A single enemy and a duel count as the maximum.</summary>
public abstract class SusanooFury : UnitSkill
{
    /// <summary>Whether the bonus is at its maximum, as in a duel.</summary>
    public bool beMax;

    public override void InitOK()
    {
        On(Ev.ATKNum, _ => (master.baseMagicPower + master.baseDexterity) * Pct(1) * Count());
        On(Ev.ExtraCriticalRate, _ => Pct(0) * Count());
    }

    int Count() => beMax ? Int(2) : Enemies.Count() is var enemies && enemies == 1 ? Int(2) : enemies;
}
public sealed class UnitSkill104031 : SusanooFury;
public sealed class UnitSkill104034 : SusanooFury
{
    public override void InitOK()
    {
        base.InitOK();
        Give(master, Buff(1040341).Worth(Pct(3)));
    }
}

/// <summary>
/// Slots 2 and 5, also of his phantoms: a duel with a random enemy who isn't in one. Each has to attack the other until one dies or the
/// time is up; a victory heals the caster.
/// </summary>
public abstract class SusanooDuel<TFury> : SkillEffect where TFury : SusanooFury
{
    const int Bond = 1040321;

    protected BattleUnit target = null!;

    public void SetByOut(BattleUnit unit, Action<BattleUnit>? action)
    {
        (target, IsShadow) = (unit, true);
        AtEnd(() => action?.Invoke(master));
    }

    /// <summary>Whether the caster is a phantom.</summary>
    protected bool IsShadow { get; private set; }

    /// <summary>Whether the cast lasts until the time is up, even if the opponent has died.</summary>
    protected virtual bool Lingers => false;

    bool IsDecided => target.IsDead || master.IsDead;

    public override bool CanUse()
    {
        var free = 0;
        if (!master.onWall)
            foreach (var enemy in Enemies)
                free += enemy.LockTarget ? 0 : 1;
        if (free == 0)
            return false;
        var pick = Battle.RandomRange(0, free);
        foreach (var enemy in Enemies)
            if (!enemy.LockTarget && pick-- == 0)
                target = enemy;
        return true;
    }

    protected override Steps Act()
    {
        Play(1);
        Watch();
        ShowHit("Hero_VegetarianCalyx_Skill01_1", master);
        ShowHit("Hero_VegetarianCalyx_Skill01_2", master, SocketName.Mid, 0.6f);
        yield return At(0.1f);

        Commit();
        master.transform.position = target.transform.TransformPoint(new Vector3(0f, 0f, target.bodyRadius + master.bodyRadius));
        master.transform.forward = WayTo(target);
        var start = Then(1.5f);
        while (!IsDecided && age < start)
            yield return NextTick;
        Release();
        var (end, isDuel, mine, his) = (Then(Sec(0)), !IsDecided, Buff(Bond).From(target), Buff(Bond));
        if (isDuel)
        {
            Force(master, mine);
            Force(target, his);
            SetFury(true);
            while (!IsDecided && age < end)
                yield return NextTick;
            if (target.IsDead)
                Heal(master, master.MagicPower * Pct(1));
        }
        while (Lingers && !master.IsDead && age < end)
            yield return NextTick;
        if (!isDuel)
            yield break;
        master.RemoveBuff(mine);
        target.RemoveBuff(his);
        SetFury(false);
    }

    protected virtual void Watch() { }

    void SetFury(bool isDuel)
    {
        if (Sibling<TFury>() is { } fury)
            fury.beMax = isDuel;
    }
}
public sealed class SkillEffect104032 : SusanooDuel<UnitSkill104031>;

/// <summary>Each critical hit also takes a share of the opponent's hit points.</summary>
public sealed class SkillEffect104035 : SusanooDuel<UnitSkill104034>
{
    protected override bool Lingers => IsShadow;

    protected override void Watch() => On(Ev.WhenCritical, (_, _) =>
        Strike(target, 0, Math.Min(target.MaxHP * Pct(2), master.Dexterity * Pct(3)), DamageType.Real));
}

/// <summary>Slots 3 and 6: creates phantoms one after the other, each for a duel of its own, with which it ends.</summary>
public abstract class SusanooPhantoms<TFury>(int fury, int duel) : SkillEffect where TFury : SusanooFury
{
    public override bool CanUse() => !master.onWall && Enemies.Any();

    protected override Steps Act()
    {
        Play(2, release: 1.1f);
        yield return At(0.7f);

        Commit();
        var opponents = new Queue<BattleUnit>();
        for (var made = 0; made < Int(0); made++)
        {
            if (made > 0)
                yield return NextTick;
            if (opponents.Count == 0)
                opponents = new Queue<BattleUnit>(Enemies.ToList());
            if (opponents.Count == 0)
                yield break;
            Send(opponents.Dequeue());
        }
    }

    void Send(BattleUnit opponent)
    {
        Show("Hero_VegetarianCalyx_Skill02", master.position);
        var phantom = Phantom(master, data => (data.hp, data.atk) = (master.MagicPower * Pct(1), master.ATK * Pct(1)), regardless: true);
        if (phantom == null)
            return;
        phantom.AddSkill(fury, level);
        if (Prepare<SusanooDuel<TFury>>(phantom, duel) is not { } fight)
            return;
        fight.SetByOut(opponent, static self => self.deathTrigger = true);
        phantom.ConjureSkillMandatory(fight);
    }
}
public sealed class SkillEffect104033() : SusanooPhantoms<UnitSkill104031>(fury: 104031, duel: 104032);
public sealed class SkillEffect104036() : SusanooPhantoms<UnitSkill104034>(fury: 104034, duel: 104035);
