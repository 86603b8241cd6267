namespace Quillmark;

/// <summary>
/// Chang'e, slot 1: links her, or her wall, to the ally with the most hit points. They share damage, shields, and healing that she doesn't
/// need. The link breaks when one dies, and before shared damage would kill.
/// </summary>
public sealed class UnitSkill103091 : UnitSkill
{
    const int Moonlight = 1030911;

    Particle? link;
    bool hasLinked, isSharing;

    /// <summary>The two linked units; null while there is no link.</summary>
    public BattleUnit? sourceUnit, targetUnit;

    public override void InitOK()
    {
        On(Ev.Reborn, Link);
        On(Ev.GetRecover, heal =>
        {
            var rest = heal.ATk * (1 + heal.cureMultiple) * (1 + master.RecoverMultiper) - (master.MaxHP - master.HP);
            if (rest > 0)
                Give(master, Buff(Moonlight).Worth(rest));
        });
        On(Ev.AddBuff, (_, buff) =>
        {
            ShareShield(buff);
            return true;
        });
        On(Ev.TimeUpdate, () =>
        {
            if (!hasLinked && master.currentState != UnitState.Come)
            {
                hasLinked = true;
                Link();
            }
            if (link != null)
                Stretch(link, sourceUnit!.position, targetUnit!.position);
        });
        Give(master, Buff(Moonlight).Worth(master.Dexterity * Pct(0)));
    }

    public void Link()
    {
        BreakLink();
        if (Allies.WithComing.OffWall.Except(master).Strongest() is not { } partner)
            return;
        (sourceUnit, targetUnit) = (Post, partner);
        var tie = link = Show("Hero_ChangE_lianjie", sourceUnit.position, sourceUnit.transform.rotation, Endless);
        void Break()
        {
            if (link == tie)
                BreakLink();
        }
        foreach (var end in (BattleUnit[])[sourceUnit, targetUnit])
        {
            On(end.events, Ev.SufferDamageNum, (_, guard, amount) => link == tie ? ShareHit(guard.Unit, amount) : 0);
            On(end.events, Ev.Dead, Break);
            On(end.events, Ev.DirectRemove, Break);
        }
    }

    public void BreakLink()
    {
        link?.Delete();
        (link, sourceUnit, targetUnit) = (null, null, null);
    }

    /// <summary>Passes half of a hit on to the other linked unit; returns how much the victim is spared.</summary>
    double ShareHit(BattleUnit victim, double amount)
    {
        var half = amount * 0.5;
        var partner = victim == sourceUnit ? targetUnit! : sourceUnit!;
        var passed = half * (1 - Pct(2));
        if (!partner.GhostState && passed >= partner.HP)
            BreakLink();
        else
            partner.RemoveHP(passed, master);
        return half;
    }

    void ShareShield(SingleBuff buff)
    {
        // Two units that are linked to each other would pass shields on for ever.
        if (isSharing)
            return;
        isSharing = true;
        var share = buff.effects.Sum(static effect => effect.remainShield) * Pct(1);
        if (master.onWall)
            Give(Post, Buff(Moonlight).Worth(share));
        if (targetUnit != null)
            Give(targetUnit, Buff(Moonlight).Worth(share));
        isSharing = false;
    }
}

/// <summary>Chang'e's casts are critical with fewer than three enemies, and each critical hit heals both linked units.</summary>
public abstract class ChangECast(int healing) : SkillEffect
{
    readonly HashSet<DamagePackage> hits = [];

    protected void WatchHits() => On(Ev.AfterCauseDamage, (hit, _, _) =>
    {
        if (hit.criticaled && hits.Contains(hit))
            Soothe();
    });

    protected DamagePackage Light(double factor, double plus, DamageType type, int enemies)
    {
        var hit = HitOf(factor, plus);
        hit.damageType = type;
        if (enemies < 3)
            hit.criticalExtraRate += 99999999;
        return Count(hit);
    }

    protected DamagePackage Count(DamagePackage hit)
    {
        hits.Add(hit);
        return hit;
    }

    void Soothe()
    {
        var amount = master.Dexterity * Pct(healing);
        if (Sibling<UnitSkill103091>() is { sourceUnit: { } self, targetUnit: { } partner })
        {
            Heal(self, amount);
            Heal(partner, amount);
        }
        else
            Heal(Post, amount);
    }
}

/// <summary>Slot 2: three moonbeams, each of which starts at another enemy and hits up to three in turn.</summary>
public sealed class SkillEffect103092() : ChangECast(healing: 2)
{
    const int Beams = 3, Leaps = 3;
    const float Pause = 0.16f;

    readonly List<BattleUnit> opened = [];
    int flying;

    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        WatchHits();
        Play(1, "Hero_ChangE_Skill01", release: 1.33f);
        yield return At(0.33f);
        for (int beam = 0, moment = Then(Pause); beam < Beams; beam++, moment = After(Pause))
        {
            yield return moment;
            flying++;
            Leap(Show("Hero_ChangE_Skill01_1", master.position, master.transform.rotation, Endless),
                Light(Pct(1), master.ATK * Pct(0), DamageType.Physics, Enemies.Count()), []);
        }
        Commit();
        while (flying > 0)
            yield return NextTick;
    }

    void Leap(Particle beam, DamagePackage hit, List<BattleUnit> struck)
    {
        var isFirst = struck.Count == 0;
        var left = Enemies.ToList();
        left.RemoveAll((isFirst ? opened : struck).Contains);
        if (struck.Count == Leaps || left.Count == 0)
        {
            beam.Delete();
            flying--;
            return;
        }
        var next = left[Battle.RandomRange(0, left.Count)];
        if (isFirst)
            opened.Add(next);
        struck.Add(next);
        Send(beam, next, Count(new DamagePackage(hit)), speed: 30f, then: () => Leap(beam, hit, struck));
    }
}

/// <summary>Slot 3: the moon rolls ahead and hits the enemies it passes, then explodes by the strength of all her shields.</summary>
public sealed class SkillEffect103093() : ChangECast(healing: 3)
{
    const float Start = 1f, Burst = 3.66f, Near = 8f, Far = 28f, Speed = (Far - Near) / (Burst - Start);

    BattleUnit? target;

    BattleUnit? Nearest => Enemies.OffWall.Nearest(master) is { } enemy && Gap(enemy) <= 25f ? enemy : null;

    public override bool CanUse() => (target = Nearest) != null;

    protected override Steps Act()
    {
        if ((target ?? Nearest) is not { } enemy)
            yield break;
        WatchHits();
        Face(enemy);
        Play(2);
        ShowCast("Hero_ChangE_Skill02(Bone043)", SocketName.Weapon);
        yield return At(Start);

        var (moon, step) = (Beside(ahead: Near), master.transform.forward * Speed * BattleConst.deltaTime2);
        using var rolling = Show("Hero_ChangE_Skill02_1", moon, seconds: Endless).Over(Enemies.InCircle(moon, 7f).Area, Endless);
        for (int pulse = NextTick, burst = At(Burst); age < burst;)
        {
            yield return NextTick;
            moon += step;
            rolling.gameObject.Transform.Position = moon;
            rolling.Move(Enemies.InCircle(moon, 7f).Area);
            if (age < pulse)
                continue;
            pulse = After(0.33f);
            Shine(Enemies.InCircle(moon, 7f), Pct(1), master.ATK * Pct(0), DamageType.Magic);
        }
        Commit();
        Show("Hero_ChangE_Skill02", moon).Over(Enemies.InCircle(moon, 7f).Area);
        Shine(Enemies, 0, master.Shield * Pct(2), DamageType.Real);
        yield return At(4f);
    }

    void Shine(Targets targets, double factor, double plus, DamageType type)
    {
        var count = targets.Count();
        foreach (var enemy in targets)
            BattleCore.HandlePackage(enemy, Light(factor, plus, type, count));
    }
}
