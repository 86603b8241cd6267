namespace Quillmark;

/// <summary>Indra, slot 1: attack by magic power. His hits remove shields and positive buffs, which strengthens him.</summary>
public sealed class UnitSkill105051 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.ATKNum, _ => master.baseMagicPower * Pct(0));
        On(Ev.BeforeCauseDamage, (_, guard) =>
        {
            if (guard.Unit.Shield <= 0 && !guard.Unit.IsTheBuffTypeExist(BuffTag.Positive))
                return;
            guard.Unit.DispelAllBuffs(BuffTag.Positive);
            Give(master, Buff(1050511).Worth(Pct(1)));
        });
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (hit.directHited)
                Strike(victim.Unit, 0, master.Dexterity * Pct(2), DamageType.Real);
        });
    }
}

/// <summary>Slot 2: hits along three sides of a triangle ahead, then all inside. Indra is invulnerable on his way.</summary>
public sealed class SkillEffect105052 : SkillEffect
{
    public override bool CanUse() => master.targetUnit is { } foe && Gap(foe) <= 20f;

    protected override Steps Act()
    {
        Play(1);
        var start = master.position;
        ShowHit("Hero_Indra_Skill01", start, master.transform.rotation);
        yield return At(0.46f);
        On(Ev.WuDi, _ => !conjured);
        yield return At(0.66f);
        var left = Beside(right: -9f, ahead: 22f);
        Cut(start, left);
        yield return At(0.86f);
        var far = Beside(right: 3.4f, ahead: 35f);
        Cut(left, far);
        yield return At(1f);
        Cut(start, far);

        Commit();
        Release();
        yield return At(1.3f);
        foreach (var enemy in Enemies.OffWall)
            if (IsInside(enemy.position, start, left, far))
                Strike(enemy, 0, 3 * master.ATK * Pct(0), DamageType.Physics);
    }

    void Cut(Vector3 from, Vector3 to)
    {
        foreach (var enemy in Enemies.OffWall.InMarker(MarkerType.Direction, to, master.bodyRadius, Space.Length(to - from), from))
            Strike(enemy, 0, master.ATK * Pct(0), DamageType.Physics);
    }

    /// <summary>Returns whether a point is inside a triangle, not on its sides: seen from there, all sides turn the same way.</summary>
    static bool IsInside(Vector3 point, Vector3 a, Vector3 b, Vector3 c)
    {
        int Turn(Vector3 from, Vector3 to)
        {
            var turn = (from.Z - point.Z) * (to.X - point.X) - (from.X - point.X) * (to.Z - point.Z);
            return Math.Abs(turn) <= 1e-5f ? 0 : Math.Sign(turn);
        }
        return Turn(a, b) is not 0 and var way && Turn(b, c) == way && Turn(c, a) == way;
    }
}

/// <summary>Slot 3: leaps at the weakest enemy, invulnerable until he hits. Then lightning hits random enemies there.</summary>
public sealed class SkillEffect105053 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => !master.onWall && (target = Enemies.OffWall.Weakest(byShare: true)!) != null;

    protected override Steps Act()
    {
        Play(2, release: 1.83f);
        On(Ev.WuDi, _ => !conjured);
        ShowHit("Hero_Indra_Skill02", master.position, master.transform.rotation);
        for (var leap = LeapAt(target, 0.6f); leap.MoveNext();)
            yield return leap.Current;
        yield return At(1.3f);

        Commit();
        var place = master.position;
        if (!target.IsDead)
            Strike(target, 0, master.ATK * Pct(0), DamageType.Physics);
        var bolts = Int(1);
        do
        {
            yield return After(0.2f);
            if (Enemies.InCircle(place, 8f).Random() is { } enemy)
                Call(enemy);
        }
        while (--bolts > 0);
    }

    void Call(BattleUnit enemy)
    {
        Show("Hero_Indra_Skill02_1", enemy);
        In(0.4f, () =>
        {
            if (enemy is { deathTrigger: false, IsDead: false })
                Strike(enemy, 0, master.ATK * Pct(2), DamageType.Physics);
        });
    }
}
