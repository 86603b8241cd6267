namespace Quillmark;

/// <summary>Brennic, slot 1: each cast adds a layer of storm, which raises his damage. The last one weakens all enemies.</summary>
public sealed class UnitSkill105091 : UnitSkill
{
    const int Storm = 1050911;

    int Height => master.GetBuffById(Storm)?.layer ?? 0;

    public override void InitOK() => On(Ev.UseSkill, _ =>
    {
        var before = Height;
        var storm = Buff(Storm);
        Give(master, storm.With(Ev.CauseDamagePct, (_, _) => Pct(0) * storm.layer));
        if (before >= storm.maxLayer || Height != storm.maxLayer)
            return;
        foreach (var enemy in Enemies.WithComing)
            Give(enemy, Buff(1050912).For(Sec(2)).Worth(Pct(1), Pct(1), Pct(1)));
    });
}

/// <summary>Slot 2: a gust that pushes and hits the enemies ahead. Every third one hits twice, every ninth three times.</summary>
public sealed class SkillEffect105092 : SkillEffect
{
    const int Gusts = 1050921;

    protected override Targets Struck => Enemies.OffWall.InSector(20f, angle: 50f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Brennic_Skill01", master.position, master.transform.rotation);
        yield return At(0.66f);

        Commit();
        Force(master, Buff(Gusts));
        var count = master.GetBuffById(Gusts)?.layer ?? 0;
        var strikes = count % 9 == 0 ? 3 : count % 3 == 0 ? 2 : 1;
        foreach (var enemy in Struck)
        {
            Push(enemy, WayTo(enemy), 3f, 0.3f);
            for (var i = 0; i < strikes; i++)
                Strike(enemy, Pct(0));
        }
        yield return At(1f);
    }
}

/// <summary>Slot 3: pushes the enemies near him away, then throws those still in reach into the air three times.</summary>
public sealed class SkillEffect105093 : SkillEffect
{
    public override bool CanUse() => Around(10f).Any();

    protected override Steps Act()
    {
        Play(2, release: 1.9f);
        ShowHit("Hero_Brennic_Skill02", master.position, master.transform.rotation);
        Over(Around(10f));
        yield return At(0.6f);
        foreach (var enemy in Around(10f))
        {
            Push(enemy, WayTo(enemy), 15f, 0.6f);
            Strike(enemy, Pct(0));
        }
        foreach (var moment in (float[])[1.5f, 1.8f, 2.1f])
        {
            yield return At(moment);
            Commit();
            foreach (var enemy in Around(15f))
            {
                enemy.SetHitFlyByTime(0.4f);
                Strike(enemy, Pct(1));
            }
        }
    }

    Targets Around(float radius) => Enemies.InCircle(master.position, radius);
}
