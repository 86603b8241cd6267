namespace Quillmark;

/// <summary>
/// Quennard, slot 1: compares attack and magic power of the allies at the start. He raises the damage of whichever has the highest value,
/// and is immune for a while to whichever has the higher sum.
/// </summary>
public sealed class UnitSkill103241 : UnitSkill
{
    readonly HashSet<BattleUnit> inspired = [];
    Countdown peace;
    DamageSource immunity;
    Particle? aura;

    public override void InitOK()
    {
        AtStart(0.1f, () => Inspire(Allies.WithComing.ToList()));
        On(Ev.TimeUpdate, () =>
        {
            // A revived ally doesn't get the bonus back.
            inspired.RemoveWhere(static ally => ally.IsDead);
            if (peace.Ends())
                EndPeace();
        });
        On(Ev.ImmueDamageSource, _ => immunity);
        On(Ev.Reborn, () =>
        {
            if (peace.IsRunning)
                ShowPeace();
        });
    }

    void Inspire(List<BattleUnit> side)
    {
        if (side.Count == 0)
            return;
        var raised = Greater(side.Max(static ally => ally.ATK), side.Max(static ally => ally.MagicPower));
        foreach (var ally in side)
        {
            inspired.Add(ally);
            On(ally.events, Ev.CauseDamagePct, (hit, _) => hit.damageSource == raised && inspired.Contains(ally) ? Pct(0) : 0);
        }
        immunity = Greater(side.Sum(static ally => ally.ATK), side.Sum(static ally => ally.MagicPower));
        peace.Set(Sec(1));
        ShowPeace();
    }

    void ShowPeace() =>
        aura = Show(immunity == DamageSource.Skill ? "Hero_Quennard_momian" : "Hero_Quennard_wumian", master, seconds: Endless);

    static DamageSource Greater(double attack, double magic) => attack < magic ? DamageSource.Skill : DamageSource.Attack;

    void EndPeace()
    {
        immunity = DamageSource.None;
        aura?.Delete();
    }
}

/// <summary>Slot 2: binds and drains a random enemy. His death revives a fallen ally, or else heals the weakest one.</summary>
public sealed class SkillEffect103242 : SkillEffect
{
    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        if (Enemies.OffWall.Random() is not { } victim)
            yield break;
        Animate("Skill_Start");
        for (int start = At(0.15f), drain = At(1f), end = int.MaxValue, over = int.MaxValue; age < over;)
        {
            yield return NextTick;
            if (age == start)
                end = Then(Bind(victim));
            if (victim.IsDead)
            {
                Distil();
                yield break;
            }
            if (age >= drain)
            {
                drain = After(1f);
                Strike(victim, Pct(0));
                Show("Hero_Quennard_Skill01_1", victim.position, seconds: 3f);
            }
            if (age >= end)
            {
                Animate("Skill_End");
                (end, over) = (int.MaxValue, Then(0.33f));
            }
        }
    }

    /// <summary>Binds the victim; returns for how many seconds. Victims stronger than Quennard have a duration of their own.</summary>
    float Bind(BattleUnit victim)
    {
        Play(1);
        var seconds = victim.ATK > master.ATK || victim.MagicPower > master.MagicPower ? Sec(2) : Sec(1);
        Force(victim, Buff(1032421).For(seconds));
        actionParticles.Add(Show("Hero_Quennard_Skill01", victim, seconds: Endless));
        return seconds;
    }

    void Distil()
    {
        var fallen = Battle.GetDeadUnitsByCamp(master.camp);
        if (fallen.Count > 0)
        {
            var ally = fallen[Battle.RandomRange(0, fallen.Count)];
            Battle.RebornTheUnit(ally, master, false, master.MagicPower * Pct(3));
            Show("Hero_Quennard_jindan", ally.position, seconds: 1f);
        }
        else if (Allies.WithWalls.OffWall.Weakest(byShare: true) is { } ally)
        {
            Heal(ally, master.MagicPower * Pct(4));
            Show("Hero_Quennard_jindanzhiliao", ally.position, seconds: 2f);
        }
    }
}

/// <summary>Slot 3: jumps to a random enemy and opens a circle of fire that shields allies and hits and weakens enemies.</summary>
public sealed class SkillEffect103243 : SkillEffect
{
    const float Radius = 15f;

    public override bool CanUse() => !master.onWall && Enemies.OffWall.Any();

    protected override Steps Act()
    {
        if (Enemies.OffWall.Random() is not { } enemy)
            yield break;
        var place = enemy.position + new Vector3(Battle.RandomRange(-2f, 2f), 0f, Battle.RandomRange(-2f, 2f));
        master.transform.position = place;
        Play(2);
        yield return At(1.3f);

        Commit();
        Release();
        Show("Hero_Quennard_Skill02", place, seconds: Sec(2)).Over(Enemies.InCircle(place, Radius).Area, Sec(2));
        foreach (var ally in Allies.InCircle(place, Radius))
            Give(ally, Buff(1032432).For(6f).Worth(master.MagicPower * Pct(0)));
        var end = Then(Sec(2) + 1.1f);
        var isBurning = true;
        for (var pulse = Then(1f); pulse <= end && isBurning; pulse = After(1f))
        {
            yield return pulse;
            isBurning = false;
            foreach (var victim in Enemies.InCircle(place, Radius))
            {
                isBurning = true;
                Strike(victim, Pct(1));
                Give(victim, Buff(1032434).For(0.2f));
            }
        }
        yield return end;
    }
}
