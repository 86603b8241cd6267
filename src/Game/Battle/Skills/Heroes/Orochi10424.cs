namespace Quillmark;

/// <summary>
/// Orochi, slot 1: critical hits and dead heroes give him souls, which strengthen his critical hits and revive him at a growing price. He
/// deals more damage to beasts and takes less from them.
/// </summary>
public sealed class UnitSkill104241 : UnitSkill
{
    const int Most = 20;

    int soul = 8, rebornCount;

    /// <summary>Number of souls that the next revival costs.</summary>
    public int SoulReborn => rebornCount * 4 + 8;

    public override void InitOK()
    {
        On(Ev.CauseDamagePct, (_, victim) => IsFuSang(victim.Unit) ? Pct(0) : 0);
        On(Ev.SufferDamagePct, (hit, _) => IsFuSang(hit.source) ? Pct(1) : 0);
        On(Ev.AfterCauseDamage, (hit, _, _) =>
        {
            if (hit.criticaled)
                AddSoul();
        });
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (dead != master && dead.isHero)
                AddSoul();
        });
        On(Ev.CriticalMultiper, _ => Pct(2) * soul);
        On(Ev.ExtraCriticalRate, _ => Pct(4) * rebornCount);
        On(Ev.Dead, Return);
    }

    public void AddSoul() => soul = Math.Min(Most, soul + 1);

    /// <summary>Whether a unit is a beast.</summary>
    public bool IsFuSang(BattleUnit unit) => unit.unitTags.Contains(UnitTag.Beast);

    void Return()
    {
        if (soul < SoulReborn)
            return;
        soul -= SoulReborn;
        rebornCount++;
        Revive(master, master.MaxHP * Pct(3), then: () => Force(master, Buff(3).For(3f)));
    }
}

/// <summary>Slot 2: hits the enemies in a strip ahead and heals by the damage.</summary>
public sealed class SkillEffect104242 : SkillEffect
{
    protected override Targets Struck => Enemies.InStrip(halfWidth: 3f, length: 20f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        master.TargetForward = master.transform.forward;
        Play(1);
        ShowCast("Hero_Orochi_Skill01_1", seconds: 2f);
        ShowCast("Hero_Orochi_Skill01_2", seconds: 2f);
        ShowHit("Hero_Orochi_Skill01", master);
        yield return At(0.9f);
        var eaten = 0.0;
        foreach (var enemy in Struck)
            eaten += Strike(enemy, Pct(1), plus: master.ATK * Pct(0));
        yield return At(1.6f);

        Commit();
        Heal(master, Math.Min(eaten * Pct(2), master.MaxHP * Pct(3)));
        yield return At(2.2f);
    }
}

/// <summary>Slot 3: a wave of poison over the field. Enemies killed by a critical hit can't be revived.</summary>
public sealed class SkillEffect104243 : SkillEffect
{
    const float Speed = 92f;

    public override bool CanUse() => Enemies.InStrip(halfWidth: 5f, length: 100f).Any();

    protected override Steps Act()
    {
        Play(2);
        var (place, step) = (master.position, master.transform.forward * Speed * BattleConst.deltaTime2);
        using (Show("Hero_Orochi_Skill02", master.position, master.transform.rotation, Endless)
            .Over(Enemies.InStrip(halfWidth: 5f, length: 100f).Area))
        {
            yield return At(0.6f);

            Commit();
            var struck = new HashSet<BattleUnit>();
            for (var end = After(1f); age < end;)
            {
                yield return NextTick;
                place += step;
                foreach (var enemy in Enemies.InCircle(place, 5f))
                    if (struck.Add(enemy))
                        Poison(enemy);
            }
        }
        yield return At(2f);
    }

    void Poison(BattleUnit enemy)
    {
        var hit = HitOf(0, Math.Min(enemy.MaxHP * Pct(2), master.ATK * Pct(0) + master.MagicPower * Pct(1)));
        hit.damageType = DamageType.Physics;
        BattleCore.HandlePackage(enemy, hit);
        if (hit.criticaled && enemy.deathTrigger)
            Doom(enemy);
    }
}
