namespace Quillmark;

/// <summary>Zeus, slot 1: every few attacks, thunder hits and stuns the target and the units around it.</summary>
public sealed class UnitSkill102011 : UnitSkill
{
    int attacks;

    public override void InitOK() => On(Ev.Attack, (package, target) =>
    {
        if (package is not DamagePackage || ++attacks < Int(1))
            return;
        attacks = 0;
        ThunderExplore(target);
    });

    public void ThunderExplore(BattleUnit targetUnit)
    {
        var struck = targetUnit.Friends.InCircle(targetUnit.position, 5f);
        Show("Hero_Zeus_Skill02_1", targetUnit.position).Over(Enemies.InCircle(targetUnit.position, 5f).Area);
        foreach (var unit in struck)
        {
            Strike(unit, Pct(2));
            Give(unit, Stun(Sec(3)));
        }
    }
}

/// <summary>Slot 2: his next few attacks deal magic damage. The cast doesn't interrupt him.</summary>
public sealed class SkillEffect102012 : SkillEffect
{
    int attacks;

    public override void StartUp()
    {
        Commit();
        ShowCast("Hero_Zeus_Skill01", seconds: Endless);
        var charge = Buff(1020121);
        Give(master, charge);
        On(Ev.Attack, (package, _) =>
        {
            if (package is DamagePackage hit)
                (hit.damageType, hit.damageNum) = (DamageType.Magic, Pct(1) * hit.damageNum + master.MagicPower * Pct(2));
            if (++attacks < Int(0))
                return;
            master.RemoveBuff(charge);
            RemoveSelf();
        });
    }
}

/// <summary>Slot 3: flies, and throws one bolt after another at random enemies, each with the thunder of slot 1.</summary>
public sealed class SkillEffect102013 : SkillEffect
{
    public override bool CanUse() => Enemies.Random() != null;

    protected override Steps Act()
    {
        Play(2);
        master.canFly = true;
        AtEnd(() => master.canFly = false);
        using (Show("Hero_Zeus_Skill02", master, seconds: Endless))
        {
            yield return At(1f);
            Animate("Skill2_2");
            var pause = 1f / Math.Max(1, Int(1));
            for (int end = After(Sec(0)), bolt = After(pause); age < end;)
            {
                yield return Math.Min(end, bolt);
                if (age < bolt)
                    continue;
                bolt = After(pause);
                if (Enemies.Random() is not { } enemy)
                    continue;
                Strike(enemy, Pct(2));
                Sibling<UnitSkill102011>()?.ThunderExplore(enemy);
            }
        }
        Commit();
        Animate("Skill2_3");
        yield return Then(0.2f);
    }
}
