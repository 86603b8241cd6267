namespace Quillmark;

/// <summary>Surtr, slot 1: invulnerable at first, and less protected with each kill. Strengthens the fairies on his side.</summary>
public sealed class UnitSkill100221 : UnitSkill
{
    public override void InitOK()
    {
        var ward = Buff(1002212).Layers(3).For(Sec(0));
        Force(master, ward
            .With(Ev.WuDi, _ => ward.layer == 3)
            .With(Ev.ImmueDamageType, _ => ward.layer == 2 ? DamageType.Physics | DamageType.Magic : DamageType.None)
            .With(Ev.SufferDamagePct, (_, _) => ward.layer == 1 ? Pct(3) : 0)
            .With(Ev.Kill, (_, _) =>
            {
                if (--ward.layer == 0)
                    master.RemoveBuff(ward);
            }));
        var glow = Show("Hero_Suter_wudi", master, seconds: Endless);
        On(Ev.TimeUpdate, () =>
        {
            if (ward.layer != 3 || !master.IsTheBuffExist(ward))
                glow.Delete();
        });
        BuffKind(UnitTag.Fairy, 1002211, Pct(1), Pct(2));
    }
}

/// <summary>Slot 2, passive part: each attack also sends fire at another enemy.</summary>
public sealed class UnitSkill100222 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (_, target) =>
    {
        if (Enemies.InCircle(master.position, 20f).Except(target).Random() is { } other)
            Throw("Trail_daoguang_huo", master.positionMid, other, null, speed: 30f,
                then: () => Strike(other, 0, plus: master.MagicPower * Pct(0)));
    });
}

/// <summary>Surtr's two cuts: a physical one, and one of fire that also gives a buff. Their direction is relative to him.</summary>
public abstract class SurtrCast : SkillEffect
{
    protected Targets Along(Vector3 way) =>
        Enemies.OffWall.InMarker(MarkerType.Direction, master.transform.TransformPoint(way), range: 5f, length: 20f);

    protected void Steel(Vector3 way, double share)
    {
        ShowCut("Hero_Suter_Skill01_2", way);
        foreach (var enemy in Along(way))
            Strike(enemy, 0, plus: master.ATK * share, DamageType.Physics);
    }

    protected void Fire(Vector3 way, double factor, float seconds)
    {
        ShowCut("Hero_Suter_Skill01_1", way);
        foreach (var enemy in Along(way))
            Strike(enemy, factor, with: Buff(1002221).For(seconds));
    }

    void ShowCut(string particle, Vector3 way) =>
        Show(particle, master.position, Space.LookRotation(master.transform.TransformDirection(way))).Over(Along(way).Area);
}

/// <summary>Slot 2: the physical cut ahead, then the one of fire.</summary>
public sealed class SkillEffect100222 : SurtrCast
{
    public override bool CanUse() => Along(Vector3.UnitZ).Any();

    protected override Steps Act()
    {
        Play(1, "Hero_Suter_Skill01");
        yield return At(0.4f);
        Steel(Vector3.UnitZ, Pct(1));
        yield return Then(1f);
        Fire(Vector3.UnitZ, Pct(2), Sec(3));
        yield return At(1.6f);
    }
}

/// <summary>Slot 3: keeps hitting the enemies near him, and makes both cuts in random directions.</summary>
public sealed class SkillEffect100223 : SurtrCast
{
    const float SpinTime = 0.33f, CutTime = 0.16f;

    protected override Targets Struck => Enemies.InCircle(master.position, 5f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Suter_Skill02", seconds: Sec(5));
        var isSteel = false;
        for (int end = At(Sec(5)), spin = At(SpinTime), cut = At(CutTime); age < end;)
        {
            yield return Math.Min(end, Math.Min(spin, cut));
            if (age >= spin)
            {
                foreach (var enemy in Struck)
                    Blow(enemy, times: 0, plus: master.MagicPower * Pct(1) + master.ATK * Pct(0));
                spin = After(SpinTime);
            }
            if (age < cut)
                continue;
            var way = new Vector3(Battle.RandomRange(-360, 360), 0f, Battle.RandomRange(-360, 360));
            if (isSteel)
                Steel(way, Pct(2));
            else
                Fire(way, Pct(3), Sec(4));
            (isSteel, cut) = (!isSteel, After(CutTime));
        }
        Commit();
    }
}
