namespace Quillmark;

/// <summary>Dorvanek, slot 1: his hits add marks, which raise all damage to their target, and his own attack against it.</summary>
public sealed class UnitSkill105121 : UnitSkill
{
    public const int Mark = 1051211;
    const int Zeal = 1051212;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (_, victim, dealt) =>
        {
            if (dealt <= 0)
                return;
            var mark = Buff(Mark).For(Sec(1));
            mark.maxLayer = Int(2);
            Give(victim.Unit, mark.With(Ev.SufferDamagePct, (_, _) => -Pct(0) * mark.layer));
        });
        On(Ev.Attack, (_, target) =>
        {
            Unbuff(target, Zeal);
            if (target.GetBuffById(Mark) is { } mark)
                Give(master, Buff(Zeal).Worth(Pct(3) * mark.layer));
        });
    }
}

/// <summary>Slot 2: a volley on the enemy or wall with the most hit points, and on all around.</summary>
public sealed class SkillEffect105122 : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.OffWall;

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Dorvanek_Skill01_1", master);
        yield return At(1.33f);

        Commit();
        if (Struck.Strongest() is not { } target)
            yield break;
        var near = Struck.InCircle(target.position, 5f);
        Show("Hero_Dorvanek_Skill01", target.position).Over(near.Area);
        foreach (var enemy in near)
        {
            for (var arrow = 0; arrow < Int(0); arrow++)
                Strike(enemy, 0, master.ATK * Pct(1), DamageType.Physics);
            Give(enemy, Buff(1051221).For(Sec(2)));
        }
    }
}

/// <summary>Slot 3, once an enemy has five marks: removes all marks from all enemies and damages them by their number.</summary>
public sealed class SkillEffect105123 : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.OffWall;

    public override bool CanUse() => Struck.Any(static enemy => enemy.GetBuffById(UnitSkill105121.Mark) is { layer: >= 5 });

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_Dorvanek_Skill02_1", master);
        Give(master, Buff(1051231).For(Sec(4)).Worth(Pct(2)));
        yield return At(1.2f);

        Commit();
        foreach (var enemy in Struck)
            if (enemy.GetBuffById(UnitSkill105121.Mark) is { } mark)
                Burst(enemy, mark);
    }

    void Burst(BattleUnit enemy, SingleBuff mark)
    {
        var share = (enemy.isBoss || enemy.isHero ? Pct(1) : Pct(0)) * mark.layer;
        enemy.RemoveBuff(mark);
        Strike(enemy, 0, Math.Min(share * enemy.MaxHP, master.ATK * Pct(3)), DamageType.Real);
        Show("Hero_Dorvanek_Skill02", enemy, seconds: 2f);
    }
}
