namespace Quillmark;

/// <summary>
/// Shiva, slot 1: starts as a fighter; the first fatal hit makes him an archer with full hit points, where he started. His hits kill weak
/// enemies at once, and every fourth one on others deals extra damage.
/// </summary>
public sealed class UnitSkill105071 : UnitSkill
{
    const int Wound = 1050711;

    bool hasRisen;

    public override void InitOK()
    {
        (master.baseAttackType, master.baseAttackRange) = (AttackType.Melee, 3f);
        var (home, strength, spirit) = (master.position, master.baseMagicPower * Pct(0), master.ATK * Pct(1));
        On(Ev.AfterCauseDamage, (_, victim, dealt) =>
        {
            if (dealt > 0)
                Wear(victim.Unit);
        });
        On(Ev.ATKNum, _ => hasRisen ? 0 : strength);
        On(Ev.DEFNum, _ => hasRisen ? 0 : strength);
        On(Ev.MagicPowerNum, _ => hasRisen ? spirit : 0);
        On(Ev.DexterityNum, _ => hasRisen ? spirit : 0);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (hasRisen || !Spare(master, master.MaxHP))
                return;
            (hasRisen, master.transform.position) = (true, home);
            (master.baseAttackType, master.baseAttackRange) = (AttackType.Ranged, 16f);
        });
    }

    void Wear(BattleUnit unit)
    {
        if (unit is { isBoss: false, isHero: false, unitType: not UnitType.Building } && unit.HP <= master.MaxHP * Pct(5))
            Kill(unit, evenSteady: true);
        else if (unit.GetBuffById(Wound) is { layer: >= 3 } wound)
        {
            unit.RemoveBuff(wound);
            Strike(unit, 0, Math.Min((unit.MaxHP - unit.HP) * Pct(2), master.ATK * Pct(3) + master.Dexterity * Pct(4)), DamageType.Real);
        }
        else
            Force(unit, Buff(Wound));
    }
}

/// <summary>Both of Shiva's casts have a form for the fighter and one for the archer.</summary>
public abstract class ShivaCast : SkillEffect
{
    protected bool IsArcher => master.baseAttackType == AttackType.Ranged;

    /// <summary>Deals damage by attack as a fighter, by magic power as an archer, and by dexterity as both.</summary>
    protected void Cut(BattleUnit enemy, double strength, double quickness)
    {
        var (power, type) = IsArcher ? (master.MagicPower, default(DamageType?)) : (master.ATK, DamageType.Physics);
        Strike(enemy, 0, power * strength + master.Dexterity * quickness, type);
    }
}

/// <summary>Slot 2: one strike ahead, in a cone as a fighter, in a long strip as an archer.</summary>
public sealed class SkillEffect105072 : ShivaCast
{
    protected override Targets Struck => IsArcher
        ? Enemies.WithWalls.InStrip(halfWidth: 2f, length: 40f) : Enemies.WithWalls.InSector(10f, angle: 60f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit(IsArcher ? "Hero_Shiva_Skill01_2" : "Hero_Shiva_Skill01_1", master);
        yield return At(1.5f);
        foreach (var enemy in Struck)
            Cut(enemy, Pct(2), Pct(1));
        yield return Then(0.5f);
    }
}

/// <summary>Slot 3: keeps hitting the enemies around him as a fighter, around random enemies as an archer.</summary>
public sealed class SkillEffect105073 : ShivaCast
{
    protected override Targets Struck => Enemies.InCircle(master.position, 7f);

    public override bool CanUse() => IsArcher || Struck.Any();

    protected override Steps Act()
    {
        Play(IsArcher ? 3 : 2);
        ShowCast(IsArcher ? "Hero_Shiva_Skill02_2" : "Hero_Shiva_Skill02_1", seconds: Endless);
        var end = At(Sec(2));
        for (var pulse = At(0.1f); pulse <= end; pulse = After(0.33f))
        {
            yield return pulse;
            foreach (var enemy in IsArcher ? Anywhere() : Struck)
                Cut(enemy, Pct(0), Pct(1));
        }
        yield return end;
    }

    Targets Anywhere()
    {
        if (Enemies.Random() is not { } enemy)
            return Enemies;
        Show("Hero_Shiva_Skill02_3", enemy.position).Over(Enemies.InCircle(enemy.position, 3f).Area);
        return Enemies.InCircle(enemy.position, 3f);
    }
}
