namespace Quillmark;

/// <summary>Loki, slots 1 and 4: every hit adds a mark. A marked enemy's death gives Loki attack by its number of marks.</summary>
public abstract class LokiMark(int extra) : UnitSkill
{
    const int Scar = 1000411, Reward = 1000412;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (!hit.dodged)
                AddBuff(victim.Unit, 1);
        });
        On(Battle.events, Ev.UnitDead, Reap);
    }

    public void AddBuff(BattleUnit unit, int layer) =>
        Give(unit, Buff(Scar).Layers(layer + extra).For(Sec(2)).Worth(master.MagicPower * Pct(3)));

    void Reap(BattleUnit dead)
    {
        if (dead.camp != master.camp && dead.GetBuffById(Scar) is { } scar)
            Give(master, Buff(Reward).Worth(master.MagicPower * Pct(4) * scar.layer));
    }
}
public sealed class UnitSkill100041() : LokiMark(extra: 0);
public sealed class UnitSkill100044() : LokiMark(extra: 1);

/// <summary>
/// Slots 2 and 5: the victim can't shoot any more and dies when an ally touches him, which hits the allies around him. With heroes and
/// units that can't be pushed, only the hit on their allies happens.
/// </summary>
public abstract class LokiSpell<TMark> : SkillEffect where TMark : LokiMark
{
    const int Spell = 1000421;

    BattleUnit victim = null!;
    bool isOver;

    /// <summary>The longest time for which the spell works on heroes and units that can't be pushed; null if it doesn't.</summary>
    protected virtual float? LongestForStrong => null;

    public override bool CanUse() => (victim = Enemies.Within(20f).Random()!) != null;

    public override void update()
    {
        if (!conjured && victim.IsDead)
            Abort();
        else
            base.update();
    }

    protected override Steps Act()
    {
        Face(victim);
        Play(1, "Loki_Skill01", release: 1.7f);
        yield return At(1f);

        Commit();
        Sibling<TMark>()?.AddBuff(victim, Int(0));
        var isStrong = victim.BKB || victim.isHero;
        if (isStrong && LongestForStrong == null)
        {
            Blast();
            yield break;
        }
        var spell = Buff(Spell);
        Give(victim, spell);
        victim.baseAttackRange = 0f;
        if (!isStrong)
            On(victim.events, Ev.Dead, Blast);
        var left = LongestForStrong ?? 0f;
        do
        {
            yield return After(0.1f);
            left -= 0.1f;
        }
        while (isStrong ? !IsTouched() && left > 0f : IsBound());
        if (isStrong)
            victim.RemoveBuff(spell);
        isOver = true;
    }

    bool IsTouched() => victim.Friends.WithWalls.Within(1f).Any();

    bool IsBound()
    {
        if (isOver || victim.IsDead || victim.GetBuffById(Spell) == null)
            return false;
        if (IsTouched())
            Kill(victim);
        return true;
    }

    void Blast()
    {
        if (isOver)
            return;
        isOver = true;
        foreach (var friend in victim.Friends.WithWalls.Within(5f))
            Strike(friend, Pct(1));
    }
}
public sealed class SkillEffect100042 : LokiSpell<UnitSkill100041>;
public sealed class SkillEffect100045 : LokiSpell<UnitSkill100044>
{
    protected override float? LongestForStrong => Sec(2);
}

/// <summary>Slots 3 and 6: keeps hitting and marking all enemies in a band across the field, at the nearest one's place.</summary>
public abstract class LokiBand<TMark> : SkillEffect where TMark : LokiMark
{
    float x;

    public override bool CanUse()
    {
        var nearest = Enemies.Nearest(master);
        if (nearest != null)
            x = nearest.position.X;
        return nearest != null;
    }

    protected override Steps Act()
    {
        FaceAhead();
        ShowHit("Loki_Skill02", master);
        Play(2);
        yield return At(0.9f);

        ShowHit("Loki_Skill02_1", Battle.centerPosition with { X = x }, Space.LookRotation(Onward), seconds: 10f);
        Over(Enemies.InColumn(x, 5f), Sec(1));
        Land();
        var pulses = (int)(Sec(1) / 0.33f);
        do
        {
            yield return After(0.33f);
            foreach (var enemy in Enemies.InColumn(x, 5f))
            {
                Strike(enemy, Pct(0));
                Sibling<TMark>()?.AddBuff(enemy, 1);
            }
        }
        while (--pulses > 0);
    }

    protected virtual void Land() { }
}
public sealed class SkillEffect100043 : LokiBand<UnitSkill100041>;
public sealed class SkillEffect100046 : LokiBand<UnitSkill100044>
{
    /// <summary>Frees Loki at once; the band goes on without him.</summary>
    protected override void Land()
    {
        Commit();
        Release();
    }
}
