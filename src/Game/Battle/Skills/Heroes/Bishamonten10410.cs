namespace Quillmark;

/// <summary>
/// Bishamonten, slot 1: shares a bonus with the allies of three kinds present at the start: less damage with satyrs, more critical hits
/// with beasts, heals with elementals.
/// </summary>
public sealed class UnitSkill104101 : UnitSkill
{
    const float Pause = 3f;

    readonly List<BattleUnit> healed = [];
    Countdown clock;
    bool hasLooked;

    public override void InitOK()
    {
        clock.Set(0.1f);
        On(Ev.TimeUpdate, () =>
        {
            if (!clock.Ends())
                return;
            if (!hasLooked)
                Look(Allies.WithComing.Except(master).ToList());
            else
                foreach (var unit in healed)
                    Heal(unit, master.MagicPower * Pct(2));
            hasLooked = true;
            if (healed.Count > 0)
                clock.Set(Pause);
        });
    }

    void Look(List<BattleUnit> allies)
    {
        foreach (var unit in WithMe(allies, UnitTag.Satyr))
            On(unit.events, Ev.SufferDamagePct, (_, _) => Pct(0));
        foreach (var unit in WithMe(allies, UnitTag.Beast))
            On(unit.events, Ev.ExtraCriticalRate, _ => Pct(1));
        healed.AddRange(WithMe(allies, UnitTag.Elemental));
    }

    /// <summary>Returns the allies of a kind and Bishamonten, or nobody if there are none of that kind.</summary>
    List<BattleUnit> WithMe(List<BattleUnit> allies, UnitTag kind)
    {
        var found = allies.FindAll(ally => ally.unitTags.Contains(kind));
        if (found.Count > 0)
            found.Add(master);
        return found;
    }
}

/// <summary>Slot 2: while his shield holds, takes a share of the damage of allies near him.</summary>
public sealed class SkillEffect104102 : SkillEffect
{
    const int Shelter = 1041021;

    protected override Steps Act()
    {
        Play(1, "Hero_BiSyaMonTen_Skill01", release: 0.96f);
        yield return At(0.6f);

        Commit();
        Give(master, Buff(Shelter).Worth(master.MaxHP * Pct(0)));
        using var shelter = new Aura(() => Allies.OffWall.Within(10f)).Gives(Ev.SufferDamageNum, Bear);
        while (master.IsTheBuffExist(Shelter))
        {
            shelter.Refresh();
            yield return NextTick;
        }
    }

    double Bear(DamagePackage hit, DefensePackage guard, double amount)
    {
        if (hit.isShare)
            return 0;
        BattleCore.HandlePackage(master, new DamagePackage(hit) { damageNum = amount * Pct(1), isShare = true });
        return amount * Pct(1);
    }
}

/// <summary>Slot 3, passive part: hits that damage him shorten the cooldown, at most three a second.</summary>
public sealed class UnitSkill104103 : UnitSkill
{
    const int Most = 3;

    readonly Queue<float> wounds = new();

    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, suffered) =>
    {
        if (suffered <= 0)
            return;
        var now = Battle.BattleTime;
        if (wounds.Count == Most && now - wounds.Peek() > 1f)
            wounds.Dequeue();
        if (wounds.Count == Most)
            return;
        wounds.Enqueue(now);
        ReduceCD(false, 0.5f);
    });
}

/// <summary>Slot 3: a wide sweep that silences the enemies it hits.</summary>
public sealed class SkillEffect104103() : AimedStrike(slot: 2, hit: 0.66f, end: 1.66f)
{
    protected override Targets Struck => Enemies.InSector(8f, angle: 160f);

    protected override void Begin() => ShowHit("Hero_BiSyaMonTen_Skill02", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(1), plus: master.ATK * Pct(0));
        Give(enemy, Silence(2f));
    }
}
