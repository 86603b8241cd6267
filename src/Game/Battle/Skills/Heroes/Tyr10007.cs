namespace Quillmark;

/// <summary>Tyr, slot 1: each second in which he is damaged adds a layer of wrath, which adds damage to all his hits.</summary>
public sealed class UnitSkill100071 : UnitSkill
{
    public const int Wrath = 1000711;

    Countdown rest;

    public override void InitOK()
    {
        On(Ev.HPNum, _ => master.MagicPower * Pct(2));
        On(Ev.TimeUpdate, () => rest.Ends());
        On(Ev.AfterSufferDamage, (_, _, suffered) =>
        {
            if (suffered <= 0 || rest.IsRunning)
                return;
            AddBuff(1);
            rest.Set(1f);
        });
    }

    public void AddBuff(int layer)
    {
        var wrath = Buff(Wrath).Layers(layer);
        Give(master, wrath.With(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (!hit.dodged && hit.smallSID != id)
                StrikeAfter(victim.Unit, master.MaxHP * Pct(3) * wrath.layer);
        }));
    }
}

/// <summary>Slot 2: four sweeps that hit and root the enemies ahead. A boss or hero among them adds wrath and a shield.</summary>
public sealed class SkillEffect100072 : SkillEffect
{
    protected override Targets Struck => Enemies.InSector(20f, angle: 80f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Tyr_Skill01", master);
        foreach (var moment in (float[])[0.85f, 1.45f, 2.4f, 3.4f])
        {
            yield return At(moment);
            Sweep();
        }
        Commit();
        yield return At(3.8f);
    }

    void Sweep()
    {
        var isWorthy = false;
        foreach (var enemy in Struck)
        {
            Blow(enemy, Pct(0));
            Give(enemy, Root(Sec(1)));
            isWorthy |= enemy.isBoss || enemy.isHero;
        }
        if (!isWorthy)
            return;
        Sibling<UnitSkill100071>()?.AddBuff(Int(2));
        Give(master, Buff(1000721).Worth(master.MaxHP * Pct(3)));
    }
}

/// <summary>Slot 3, only with full wrath: six quick cuts hit all enemies near him, and the wrath becomes a shield.</summary>
public sealed class SkillEffect100073 : SkillEffect
{
    static readonly float[] cuts = [0.6f, 0.68f, 0.76f, 0.84f, 0.92f, 1f];

    protected override Targets Struck => Enemies.Within(10f);

    public override bool CanUse() =>
        master.GetBuffById(UnitSkill100071.Wrath) is { } wrath && wrath.layer >= wrath.maxLayer && Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_Tyr_Skill02", master);
        var last = 0f;
        foreach (var cut in cuts)
        {
            yield return After(cut - last);
            last = cut;
            foreach (var enemy in Struck)
                Blow(enemy, Pct(0));
        }
        Commit();
        Unbuff(master, UnitSkill100071.Wrath);
        Give(master, Buff(1000731).For(Sec(2)).Worth(master.MaxHP * Pct(1)));
        yield return After(1.16f - last);
    }
}
