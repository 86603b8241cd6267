namespace Quillmark;

/// <summary>Amaterasu, slot 1: her direct hits are also critical, and every third attack hits all enemies in a strip ahead.</summary>
public sealed class UnitSkill104011 : UnitSkill
{
    int attacks;

    public override void InitOK()
    {
        double power = master.baseMagicPower, quickness = master.baseDexterity, attack = master.baseATK;
        Give(master, Buff(1040111).Worth(Pct(0) * (power + quickness), Pct(0) * (quickness + attack), Pct(0) * (power + attack)));
        On(Ev.DirectHit, (hit, _) => hit.criticalExtraRate += 999999);
        On(Ev.AfterAttack, Count);
    }

    void Count()
    {
        if (++attacks < 3)
            return;
        attacks = 0;
        var ray = Enemies.InStrip(halfWidth: 5f, length: 100f);
        Show("Hero_Amaterasu_beidong", master.position, master.transform.rotation).Over(ray.Area);
        foreach (var enemy in ray)
            Strike(enemy, Pct(1));
    }
}

/// <summary>Slot 2: one arrow, then three, each of which hits a whole line; then all enemies around the target are hit.</summary>
public sealed class SkillEffect104012 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = master.targetUnit!) != null;

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Amaterasu_Skill01", master.position, master.transform.rotation);
        yield return At(0.6f);
        Arrow(0f);
        yield return At(1.6f);
        Arrow(0f);
        Arrow(30f);
        Arrow(-30f);
        yield return At(2.6f);

        Commit();
        var blaze = Enemies.InCircle(target.position, 10f);
        Show("Hero_Amaterasu_Skill01_1", target.position).Over(blaze.Area);
        foreach (var enemy in blaze)
            Strike(enemy, Pct(3), plus: master.ATK * Pct(2), DamageType.Physics);
    }

    void Arrow(float turned)
    {
        var way = Space.Rotate(Space.AngleAxis(turned, Vector3.UnitY), WayTo(target));
        var line = Enemies.InMarker(MarkerType.Direction, master.position + way, range: 5f, length: 100f);
        Show("Hero_Amaterasu_Skill01_2", master.position, Space.LookRotation(way)).Over(line.Area);
        foreach (var enemy in line)
            Strike(enemy, Pct(1), plus: master.ATK * Pct(0), DamageType.Physics);
    }
}

/// <summary>Slot 3: stuns and hits all enemies. Amaterasu is invulnerable meanwhile.</summary>
public sealed class SkillEffect104013 : SkillEffect
{
    const float Share = 0.33f;

    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        Play(2);
        On(Ev.WuDi, static _ => true);
        On(Ev.BKB, static _ => true);
        ShowHit("Hero_Amaterasu_Skill02", master.position, master.transform.rotation);
        Over(Enemies);
        yield return At(1.3f);

        foreach (var enemy in Enemies)
            Give(enemy, Stun(2f));
        yield return Then(0.5f);
        var end = After(0.4f);
        yield return After(0.33f);
        foreach (var enemy in Enemies)
            Strike(enemy, Pct(1) * Share, plus: master.ATK * Pct(0) * Share, DamageType.Physics);
        yield return end;

        Commit();
        yield return Then(0.1f);
    }
}
