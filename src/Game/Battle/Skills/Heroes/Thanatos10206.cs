namespace Quillmark;

/// <summary>Thanatos, slot 1: kills targets that have few hit points left after his hit. Units he kills can't be revived.</summary>
public sealed class UnitSkill102061 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.DexterityNum, _ => master.MagicPower * Pct(0));
        On(Ev.AfterCauseDamage, (_, victim, _) =>
        {
            if (victim.Unit is { BKB: false, IsDead: false } wounded && wounded.HP < master.Dexterity * Pct(1))
                Kill(wounded);
        });
        On(Ev.Kill, static (_, victim) => Doom(victim));
    }
}

/// <summary>Slot 2: his scythe cuts a wide arc.</summary>
public sealed class SkillEffect102062() : AimedStrike(slot: 1, hit: 1.3f, end: 1.66f)
{
    protected override Targets Struck => Enemies.InSector(25f, angle: 90f);

    protected override void Begin() => ShowHit("Hero_Thanatos_Skill01", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) =>
        Strike(enemy, 0, plus: master.ATK * Pct(0) + master.Dexterity * Pct(1), DamageType.Physics);
}

/// <summary>Slot 3: steps behind the weakest enemy and hits him twice. A kill resets the cooldown.</summary>
public sealed class SkillEffect102063 : SkillEffect
{
    BattleUnit victim = null!;

    public override bool CanUse() => !master.onWall && (victim = Enemies.Weakest()!) != null;

    protected override Steps Act()
    {
        Face(victim);
        Play(2);
        yield return At(0.32f);
        if (victim.IsDead)
            yield break;

        ShowCast("Hero_Thanatos_Skill01_1", master.position);
        StepBehind(victim);
        ShowCast("Hero_Thanatos_Skill01_2", master.position);
        var (second, end) = (Then(0.1f), Then(0.66f));
        Strike(victim, 0, plus: master.ATK * Pct(0) + master.Dexterity * Pct(1), DamageType.Physics);
        Reap();
        yield return second;

        Commit();
        if (!victim.IsDead)
        {
            Blow(victim);
            Reap();
        }
        yield return end;
    }

    void Reap()
    {
        if (victim.deathTrigger || victim.IsDead)
            master.ReduceSkillCD(id, true, 1f);
    }
}
