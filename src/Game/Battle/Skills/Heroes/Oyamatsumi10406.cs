namespace Quillmark;

/// <summary>Oyamatsumi, slot 1: gives the other allies attack and critical rate; alone, he gets attack and dodge rate.</summary>
public sealed class UnitSkill104061 : UnitSkill
{
    Interval look = new(0.1f);
    Aura? strength;
    bool isAlone;

    Targets Others => Allies.WithComing.OffWall.Except(master);

    public override void InitOK()
    {
        strength = new Aura(() => Others).Gives(Ev.ATKNum, _ => master.MagicPower * Pct(1)).Gives(Ev.ExtraCriticalRate, _ => Pct(0));
        On(Ev.ATKNum, _ => isAlone ? master.MagicPower * Pct(2) : 0);
        On(Ev.ExtraDodgeRate, _ => isAlone ? Pct(3) : 0);
        On(Ev.TimeUpdate, () =>
        {
            if (!look.Strikes())
                return;
            strength.Refresh();
            isAlone = !Others.Any();
        });
        On(Ev.Dead, Fade);
        AtEnd(Fade);
    }

    void Fade()
    {
        strength?.Dispose();
        isAlone = false;
    }
}

/// <summary>Slot 2: a landslide ahead.</summary>
public sealed class SkillEffect104062() : AimedStrike(slot: 1, hit: 1.3f, end: 1.4f)
{
    protected override Targets Struck => Enemies.InSector(25f, angle: 90f);

    protected override void Begin() => ShowHit("Hero_DashanAndTianjin_Skill01", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => Strike(enemy, Pct(1), plus: master.ATK * Pct(0));
}

/// <summary>Slot 3, passive part: the death of an ally makes the skill ready at once.</summary>
public sealed class UnitSkill104063 : UnitSkill
{
    public override void InitOK() => On(Battle.events, Ev.UnitDead, dead =>
    {
        if (dead != master && dead.camp == master.camp)
            ReduceCD(true, 1f);
    });
}

/// <summary>Slot 3: shields the allies near him, and hits and slows the enemies.</summary>
public sealed class SkillEffect104063 : SkillEffect
{
    protected override Targets Struck => Everyone.InCircle(master.position, 10f);

    public override bool CanUse() => Struck.OffWall.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_DashanAndTianjin_Skill02", master.position, master.transform.rotation);
        yield return At(0.5f);

        Commit();
        var worth = master.MagicPower * Pct(0) + master.MaxHP * Pct(1);
        foreach (var unit in Struck)
            if (unit.camp == master.camp)
                Give(unit, Buff(1040631).For(Sec(2)).Worth(worth));
            else
            {
                Strike(unit, 0, plus: worth);
                Give(unit, Slow(Sec(2)).Layers(2));
            }
        yield return At(0.9f);
    }
}
