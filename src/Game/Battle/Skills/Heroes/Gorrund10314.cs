namespace Quillmark;

/// <summary>Gorrund, slot 1: enters behind a shield of rock.</summary>
public sealed class UnitSkill103141 : UnitSkill
{
    public override void InitOK() => master.ConjureSkillMandatory(skillEffect!);
}

/// <summary>The shield of rock: for a while he can't be pushed and takes less damage. The cast doesn't interrupt him.</summary>
public sealed class SkillEffect103141 : SkillEffect
{
    public override bool CanUse() => false;

    protected override Steps Act()
    {
        Show("Hero_Gorrund_beidong_FX-Chest", master, SocketName.Chest, Sec(0));
        On(Ev.BKB, static _ => true);
        On(Ev.SufferDamageNum, (_, _, amount) => Pct(1) * amount);
        yield return At(Sec(0));
    }

    protected override void Finish() => RemoveSelf();
}

/// <summary>Slot 2: a blow ahead that reaches walls, too.</summary>
public sealed class SkillEffect103142 : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.InSector(10f, angle: 60f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Gorrund_Skill01", master);
        yield return At(1f);
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(0));
            Give(enemy, Buff(1031421).For(Sec(1)));
        }
        yield return Then(0.5f);
    }
}

/// <summary>Slot 3: lands in the middle of the field and hits all enemies around. No damage reaches him for a while.</summary>
public sealed class SkillEffect103143 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(Battle.centerPosition, 20f);

    public override bool CanUse() => !master.onWall && Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_Gorrund_Skill02", Battle.centerPosition);
        ShowHit("Hero_Gorrund_beidong_FX-Chest", master, SocketName.Chest, Sec(0));
        On(Ev.ImmueDamageType, static _ => DamageType.All);
        On(Ev.BKB, static _ => true);
        yield return At(1f);
        master.transform.position = Battle.centerPosition;
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(1));
            Give(enemy, Buff(1031431).For(Sec(2)));
        }
        yield return Then(0.5f);
        Release();
        yield return At(Sec(0));
    }
}
