namespace Quillmark;

/// <summary>Odin, slot 1: fights near enemies hand to hand and shields himself; throws at distant ones, with extra damage.</summary>
public sealed class UnitSkill100011 : UnitSkill
{
    const float Near = 3f, Far = 16f;

    /// <summary>The current stance; none before the first enemy has come.</summary>
    public AttackType nowAttackType;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, ChooseStance);
        On(Ev.CauseDamageNum, (hit, _, _) => (hit.damageTag & DamageTag.Far) != 0 ? master.Dexterity * Pct(0) : 0);
        On(Ev.Attack, (blow, _) => Attack(blow));
        On(Ev.UseSkill, _ => ShieldWhenNear());
    }

    void ChooseStance()
    {
        if (Enemies.Nearest(master) is not { } enemy)
            return;
        (master.baseAttackType, master.baseAttackRange) = Gap(enemy) <= Near
            ? (AttackType.Melee, Near) : (AttackType.Ranged, master.onWall ? BattleConst.onWallAttackRange : Far);
        nowAttackType = master.baseAttackType;
    }

    void Attack(BasePackage blow)
    {
        if (blow is DamagePackage hit)
        {
            hit.directHitExtraRate = 99999999;
            hit.critical += hit.dexterity * Pct(2);
        }
        ShieldWhenNear();
    }

    void ShieldWhenNear()
    {
        if (nowAttackType == AttackType.Melee)
            Give(master, Buff(1000111).For(6f).Worth(master.Dexterity * Pct(1)));
    }
}

/// <summary>Both of Odin's casts have a form for near and one for far.</summary>
public abstract class OdinCast : SkillEffect
{
    protected bool isNear;

    public override bool CanUse()
    {
        isNear = Sibling<UnitSkill100011>()?.nowAttackType == AttackType.Melee;
        return Struck.Any();
    }

    protected void Spear(BattleUnit enemy, double times = 1, SingleBuff? with = null) =>
        Strike(enemy, Pct(1) * times, master.Dexterity * Pct(0) * times, DamageType.Direct, with);
}

/// <summary>Slot 2: near, a blast ahead that pushes all away from its middle; far, a thrust that drives a strip back.</summary>
public sealed class SkillEffect100012 : OdinCast
{
    const float BlastAhead = 7f, BlastRadius = 10f, FlightSpeed = 12f;

    protected override Targets Struck =>
        isNear ? Enemies.InCircle(Beside(ahead: BlastAhead), BlastRadius) : Enemies.InStrip(halfWidth: 3f, length: 30f);

    protected override Steps Act() => isNear ? Blast() : Thrust();

    Steps Blast()
    {
        Blend(1, 0f);
        Play(1);
        ShowHit("Odin_Skill01", master.position, master.transform.rotation);
        var middle = master.position + master.transform.forward * BlastAhead;
        yield return At(1.3f);

        Commit();
        foreach (var enemy in Enemies)
        {
            var away = enemy.position - middle;
            var distance = Space.Length(away);
            if (distance > BlastRadius)
                continue;
            var flight = distance / FlightSpeed;
            Spear(enemy, with: Stun(Sec(2) + flight));
            Push(enemy, away, 12f - distance, flight);
        }
        yield return At(1.8f);
    }

    Steps Thrust()
    {
        Blend(1, 1f);
        Play(1);
        ShowHit("Hero_Odin_Skill01_1", master.position, master.transform.rotation);
        yield return At(1.2f);

        Commit();
        foreach (var enemy in Struck)
        {
            // Enemies that can't be pushed take double damage.
            var standsFirm = enemy.IsCantBeSetForce();
            if (!standsFirm)
                Push(enemy, master.transform.forward, 10f, 0.5f);
            Spear(enemy, times: standsFirm ? 2 : 1);
        }
        yield return At(2f);
    }
}

/// <summary>Slot 3: near, a whirl that keeps hitting the enemies in a cone; far, spears that fall on random enemies.</summary>
public sealed class SkillEffect100013 : OdinCast
{
    protected override Targets Struck => isNear ? Enemies.InSector(20f, angle: 60f) : Enemies;

    protected override Steps Act() => isNear ? Whirl() : Rain();

    Steps Whirl()
    {
        ShowHit("Hero_Odin_Skill02_1", master);
        Blend(2, 1f);
        Play(2);
        for (var pulse = At(0.01f); pulse < At(3f); pulse = After(0.33f))
        {
            yield return pulse;
            foreach (var enemy in Struck)
                Spear(enemy);
        }
        yield return At(3f);
    }

    Steps Rain()
    {
        Blend(2, 0f);
        Play(2, "Odin_Skill02_1", release: 1.8f);
        yield return At(1.2f);

        Commit();
        var spears = Int(2);
        do
        {
            yield return After(0.15f);
            if (Enemies.Random() is { } enemy)
                Throw("Odin_Skill02_2", enemy.position + new Vector3(10f, 50f, 0f), enemy, Package(), speed: 30f, end: "Odin_Skill02_3");
        }
        while (--spears > 0);
    }

    DamagePackage Package()
    {
        var spear = HitOf(Pct(1), master.Dexterity * Pct(0));
        spear.damageType = DamageType.Direct;
        return spear;
    }
}
