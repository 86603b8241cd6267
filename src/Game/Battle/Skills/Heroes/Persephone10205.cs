namespace Quillmark;

/// <summary>Persephone, slots 1 and 4: each heal gives a seed of life, each hit a seed of death.</summary>
public abstract class PersephoneSeeds : UnitSkill
{
    public const int Life = 1020511, Death = 1020512;

    public override void InitOK()
    {
        On(Ev.CauseRecover, (_, patient) => Sow(patient, Life, Pct(1)));
        On(Ev.AfterCauseDamage, (hit, victim, dealt) =>
        {
            if (dealt > 0 && hit.damageSource != DamageSource.Buff)
                Sow(victim.Unit, Death, Pct(2));
        });
    }

    protected virtual int Seeds() => 1;

    void Sow(BattleUnit unit, int kind, double share) =>
        Give(unit, Buff(kind).Layers(Seeds()).For(Sec(3)).Worth(master.MagicPower * share));
}
public sealed class UnitSkill102051 : PersephoneSeeds;

/// <summary>Sometimes gives two seeds at once.</summary>
public sealed class UnitSkill102054 : PersephoneSeeds
{
    protected override int Seeds() => Chance(Pct(4)) ? 2 : 1;
}

/// <summary>Slots 2 and 5: heals all allies and hits all enemies.</summary>
public abstract class PersephoneSeasons : SkillEffect
{
    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_Persephone_Skill01", Battle.t_Center.Position);
        Over(Everyone);
        yield return At(0.6f);

        Commit();
        foreach (var unit in Everyone)
            if (unit.camp == master.camp)
                Help(unit);
            else
                Strike(unit, Pct(1));
        yield return At(1.33f);
    }

    protected virtual void Help(BattleUnit ally) => Heal(ally, master.MagicPower * Pct(0));
}
public sealed class SkillEffect102052 : PersephoneSeasons;
public sealed class SkillEffect102055 : PersephoneSeasons
{
    protected override void Help(BattleUnit ally)
    {
        base.Help(ally);
        Give(ally, Buff(1020551).Worth(master.MagicPower * Pct(2)));
    }
}

/// <summary>Slots 3 and 6: seeds of life heal and shield, seeds of death hit, each by its number. One of each stays.</summary>
public abstract class PersephoneHarvest : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Persephone_Skill02_1", master.position, master.transform.rotation);
        yield return At(1.6f);

        Commit();
        var (power, reaped) = (master.MagicPower, 0);
        foreach (var unit in Everyone)
        {
            if (unit.GetBuffById(PersephoneSeeds.Life) is { } life)
            {
                var amount = power * Pct(0) * life.layer;
                reaped += life.layer;
                Heal(unit, amount);
                Give(unit, Buff(1020531).Worth(amount));
                life.SetLayer(1);
                Show("Hero_Persephone_Skill02_2", unit);
            }
            if (unit.GetBuffById(PersephoneSeeds.Death) is { } death)
            {
                reaped += death.layer;
                Strike(unit, Pct(1) * death.layer);
                death.SetLayer(1);
                Show("Hero_Persephone_Skill02_3", unit);
            }
        }
        Feast(reaped);
        yield return At(2.16f);
    }

    protected virtual void Feast(int reaped) { }
}
public sealed class SkillEffect102053 : PersephoneHarvest;

/// <summary>Also strengthens Persephone by the number of seeds.</summary>
public sealed class SkillEffect102056 : PersephoneHarvest
{
    protected override void Feast(int reaped) => Give(master, Buff(1020561).For(Sec(3)).Worth(Pct(2) * reaped));
}
