namespace Quillmark;

/// <summary>
/// Makami, slot 1: strengthens the beasts of his side and marks his targets. A hit on a marked unit heals the attacker, or a commander's
/// wall.
/// </summary>
public sealed class UnitSkill104211 : UnitSkill
{
    public const int Mark = 1042112;

    public override void InitOK()
    {
        BuffKind(UnitTag.Beast, 1042111, Pct(0), Pct(1));
        On(Ev.Attack, (_, target) => AddBuff(target));
    }

    public void AddBuff(BattleUnit unit) => Give(unit, Buff(Mark).With(Ev.AfterSufferDamage, (hit, victim, suffered) =>
    {
        if (victim.Unit.GetBuffById(Mark) is { } mark)
            Heal(WallOfGunner(hit.source) ?? hit.source, Pct(2) * mark.layer * suffered);
    }));

    static BattleUnit? WallOfGunner(BattleUnit unit) =>
        unit == Battle.GetProtagonistUnit(1) ? Battle.GetWall(1) : unit == Battle.GetProtagonistUnit(2) ? Battle.GetWall(2) : null;
}

/// <summary>Slot 2: weakens all enemies and shields Makami or his wall. Whoever damages it meanwhile is marked.</summary>
public sealed class SkillEffect104212 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        ShowCast("Hero_Makami_Skill01", seconds: Endless);
        var guarded = Post;
        yield return At(1f);

        Commit();
        foreach (var enemy in Enemies)
        {
            var fear = Buff(1042122).For(Sec(1));
            fear.source = guarded;
            Give(enemy, fear);
        }
        Give(guarded, Buff(1042121).For(Sec(1)).Worth(master.MagicPower * Pct(0)).With(Ev.AfterSufferDamage, (hit, _, suffered) =>
        {
            if (suffered > 0)
                Sibling<UnitSkill104211>()?.AddBuff(hit.source);
        }));
        yield return At(1.33f);
    }
}

/// <summary>Slot 3: spends all marks on a hit on all enemies. Many marks also heal Makami, and even revive a fallen ally.</summary>
public sealed class SkillEffect104213 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_Makami_Skill02", master.position, master.transform.rotation);
        yield return At(0.4f);

        Commit();
        var enemies = Enemies.WithComing.WithWalls.ToList();
        var marks = enemies.Sum(Unmark);
        if (marks > 0)
            Reap(enemies, marks);
        yield return At(1.16f);
    }

    static int Unmark(BattleUnit enemy)
    {
        if (enemy.GetBuffById(UnitSkill104211.Mark) is not { } mark)
            return 0;
        enemy.RemoveBuff(mark);
        return mark.layer;
    }

    void Reap(List<BattleUnit> enemies, int marks)
    {
        var amount = (master.MagicPower * Pct(0) + master.ATK * Pct(1)) * marks;
        foreach (var enemy in enemies)
        {
            Strike(enemy, 0, plus: amount);
            Show("Hero_Makami_Skill02_1", enemy);
        }
        if (marks >= Int(2))
            Heal(master, master.MaxHP);
        if (marks < Int(3))
            return;
        var fallen = Battle.GetDeadUnitsByCamp(master.camp);
        if (fallen.Count > 0)
            Battle.RebornTheUnit(fallen[Battle.RandomRange(0, fallen.Count)], master, true, 1);
        else if (Allies.OffWall.Weakest() is { } weakest)
            Heal(weakest, weakest.MaxHP);
    }
}
