namespace Quillmark;

/// <summary>Yuki-onna, slot 1: her hits can chill; chilled enemies take extra damage, and weakened ones critical hits.</summary>
public sealed class UnitSkill104111 : UnitSkill
{
    const int Chill = 1000630, Weakness = 1000621;

    public override void InitOK()
    {
        On(Ev.BeforeCauseDamage, static (hit, guard) =>
        {
            if (guard.Unit.IsTheBuffExist(Weakness))
                hit.criticalExtraRate = 1;
        });
        On(Ev.AfterCauseDamage, (hit, victim, dealt) =>
        {
            if (hit.smallSID == id || hit.dodged || hit.immued || dealt < 1)
                return;
            if (victim.Unit.IsTheBuffExist(Chill))
                StrikeAfter(victim.Unit, master.Dexterity * Pct(0));
            if (Chance(Pct(1)))
                Give(victim.Unit, Buff(Chill).For(5f));
        });
    }
}

/// <summary>Both of Yuki-onna's casts aim at the enemy with the highest attack.</summary>
public abstract class YukiOnnaCast(int slot) : SkillEffect
{
    protected BattleUnit target = null!;

    public override bool CanUse() => (target = Enemies.Most(static enemy => enemy.ATK)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(slot);
        yield return At(0.6f);
        Commit();
        Freeze();
        yield return At(1f);
    }

    protected abstract void Freeze();

    protected static Targets Near(Targets enemies, BattleUnit unit) => enemies.InCircle(unit.position, 8f);
}

/// <summary>Slot 2: weakens the target and hits all enemies around him.</summary>
public sealed class SkillEffect104112() : YukiOnnaCast(slot: 1)
{
    protected override void Freeze()
    {
        Give(target, Buff(1000621).For(Sec(1)));
        foreach (var enemy in Near(Enemies, target))
            Strike(enemy, Pct(0));
        Show("Hero_Yukionna_Skill01", target.position, target.transform.rotation).Over(Near(Enemies, target).Area);
    }
}

/// <summary>Slot 3: hits all enemies around the target, then all around each of those who was hit critically.</summary>
public sealed class SkillEffect104113() : YukiOnnaCast(slot: 2)
{
    protected override void Freeze()
    {
        foreach (var echo in Burst(target))
            Burst(echo);
    }

    List<BattleUnit> Burst(BattleUnit middle)
    {
        var echoes = new List<BattleUnit>();
        foreach (var enemy in Near(Enemies, middle))
        {
            var hit = HitOf(Pct(0), 0);
            BattleCore.HandlePackage(enemy, hit);
            if (hit.criticaled)
                echoes.Add(enemy);
        }
        Show("Hero_Yukionna_Skill02", middle.position, middle.transform.rotation).Over(Near(Enemies, middle).Area);
        return echoes;
    }
}
