namespace Quillmark;

/// <summary>
/// Inari, slot 1: every six seconds a hit does nothing. It leaves a phantom, which explodes later, while she moves invisibly behind the
/// farthest enemy.
/// </summary>
public sealed class UnitSkill104251 : UnitSkill
{
    const float Pause = 6f, PhantomTime = 6f;

    float last = -Pause;

    public override void InitOK() => On(Ev.BeforeSufferDamage, (_, guard) =>
    {
        if (Battle.BattleTime - last < Pause)
            return;
        last = Battle.BattleTime;
        Show("Hero_Inari_Skill0", master.position + new Vector3(0f, 2f, 0f));
        Escape(master, guard);
    });

    /// <summary>Lets the next hit on Inari do nothing, without the wait.</summary>
    public void Renew() => last = -Pause;

    /// <summary>Cancels a hit on a unit: leaves a phantom in its place, hides the unit and moves it behind the farthest enemy.</summary>
    public void Escape(BattleUnit unit, DefensePackage guard)
    {
        guard.immueDamageType = DamageType.All;
        if (unit.onWall)
            CreatePhantom(unit, Battle.centerPosition, Space.LookRotation(Onward));
        else
            CreatePhantom(unit, unit.position, unit.transform.rotation);
        Hide(unit);
        Elude(unit);
        if (unit.onWall || FarthestFoe(unit) is not { } farthest)
            return;
        unit.transform.position = BehindOf(farthest, unit);
        unit.transform.forward = farthest.transform.forward;
    }

    public BattleUnit? CreatePhantom(BattleUnit of, Vector3 place, Quaternion facing)
    {
        var data = of.ud.Clone();
        data.hp = of.MagicPower * Pct(1) + of.MaxHP * Pct(0);
        var phantom = Battle.CreateUnitPhantom(of.camp, place, facing, data, true);
        if (phantom != null)
            In(PhantomTime, () => Burst(phantom));
        return phantom;
    }

    /// <summary>Returns the farthest enemy, but never one that touches the unit.</summary>
    public static BattleUnit? FarthestFoe(BattleUnit unit) => Battle.GetTheFarthestUnit(unit, unit.enemyCamp, out _, true, true);

    public static Vector3 BehindOf(BattleUnit unit, BattleUnit who) =>
        unit.position - unit.transform.forward * (unit.bodyRadius + who.bodyRadius);

    /// <summary>Hides a unit until the next hit that it doesn't dodge. That may be the very hit that it has just escaped.</summary>
    static void Hide(BattleUnit unit)
    {
        var (sneak, seen) = (unit.events.On(Ev.Sneak, static () => true), default(IBattleEventSystem));
        seen = unit.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (hit.dodged)
                return;
            unit.events.Off(Ev.Sneak, sneak);
            unit.events.Off(Ev.AfterSufferDamage, seen);
        });
    }

    void Burst(BattleUnit phantom)
    {
        var left = phantom.HP;
        phantom.KillDirectly(phantom, true, true, true);
        foreach (var enemy in phantom.Foes.Within(8f))
            BattleCore.HandlePackage(enemy, new DamagePackage(phantom, 0, left, damageTag) { damageType = DamageType.Real });
        Show("Hero_Inari_Skill1", phantom.transform.TransformPoint(0f, 3f, 0f));
    }
}

/// <summary>Slot 2: a phantom behind the farthest enemy, which taunts the enemies near it and keeps hitting them.</summary>
public sealed class SkillEffect104252 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = UnitSkill104251.FarthestFoe(master)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(1, release: 1.4f);
        yield return At(0.8f);

        Commit();
        var place = UnitSkill104251.BehindOf(target, master);
        var phantom = Sibling<UnitSkill104251>()?.CreatePhantom(master, place, Space.LookRotation(target.transform.forward));
        if (phantom == null)
            yield break;
        Targets Near() => phantom.Foes.OffWall.Within(8f);
        using var lure = new Aura(Near).Gives(Ev.Taunt, () => phantom.IsDead ? null : phantom);
        lure.Refresh();
        for (var pulse = Then(0.5f); !phantom.IsDead;)
        {
            if (age >= pulse)
            {
                pulse = After(0.5f);
                foreach (var enemy in Near())
                    Strike(enemy, Pct(0));
                Show("Hero_Inari_Skill1", phantom.transform.TransformPoint(0f, 3f, 0f));
                lure.Refresh();
            }
            yield return NextTick;
        }
    }
}

/// <summary>Slot 3: the next hit on Inari, and on each other hero of her side, does nothing and leaves a phantom.</summary>
public sealed class SkillEffect104253 : SkillEffect
{
    const int Guard = 1042531;

    protected override Steps Act()
    {
        Play(2, "Hero_Inari_Skill2");
        yield return At(1f);

        Commit();
        var passive = Sibling<UnitSkill104251>();
        passive?.Renew();
        var worth = master.MagicPower * Pct(1);
        foreach (var ally in Allies.Except(master))
            if (ally is { isHero: true, isPhantom: false })
                Give(ally, Buff(Guard).For(Sec(0)).Worth(worth, worth, worth).With(Ev.BeforeSufferDamage, (_, guard) =>
                {
                    Unbuff(ally, Guard);
                    passive?.Escape(ally, guard);
                }));
        yield return At(1.46f);
    }
}
