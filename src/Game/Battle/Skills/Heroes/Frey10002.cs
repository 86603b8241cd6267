namespace Quillmark;

/// <summary>Frey, slot 1: attacks deal extra damage by his shield. After his first death he returns with a new one.</summary>
public sealed class UnitSkill100021 : UnitSkill
{
    bool hasRisen;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (blow, victim, _) => Cut(blow, victim.Unit));
        On(Ev.Dead, Rise);
    }

    void Cut(DamagePackage blow, BattleUnit victim)
    {
        if (blow.damageSource == DamageSource.Attack && !blow.dodged)
            Strike(victim, 0, plus: master.Shield * Pct(2), DamageType.Real);
    }

    void Rise()
    {
        if (!hasRisen)
            hasRisen = Revive(master, hp: 1, then: Harden);
    }

    void Harden() => Give(master, Buff(37).Worth(master.MaxHP * Pct(3) + master.MagicPower * Pct(4)));
}

/// <summary>Slot 2: a sweep ahead that gives him a shield by a share of its damage.</summary>
public sealed class SkillEffect100022() : AimedStrike(slot: 1, hit: 0.8f, end: 1.2f)
{
    double dealt;

    protected override Targets Struck => Enemies.InSector(8f, angle: 120f);

    protected override void Begin() => ShowCast("Frey_Skill01");

    protected override void Hit(BattleUnit enemy)
    {
        Show("Frey_Skill01_1", enemy, SocketName.Mid);
        dealt += Strike(enemy, Pct(1), plus: master.ATK * Pct(0), DamageType.Physics);
    }

    protected override void Close() => Give(master, Buff(1).For(4f).Worth(dealt * Pct(2)));
}

/// <summary>Slot 3: shields all allies and fills the commander's burst.</summary>
public sealed class SkillEffect100023 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2, "Frey_Skill02");
        yield return At(0.26f);

        Commit();
        var shield = master.MaxHP * Pct(0) + master.MagicPower * Pct(1);
        foreach (var ally in Allies)
        {
            Show("Frey_Skill02_1", ally, SocketName.Mid);
            Give(ally, Buff(1).Worth(shield));
        }
        if (Commander is { } commander)
            commander.BurstEnergy += commander.burstEnergyNeed;
        yield return At(0.7f);
    }
}
