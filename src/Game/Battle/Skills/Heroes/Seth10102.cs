namespace Quillmark;

/// <summary>Seth, slot 1: hits harder the more hit points the target has lost. Once, he fights on as a ghost instead of dying.</summary>
public sealed class UnitSkill101021 : UnitSkill
{
    bool hasFallen;

    public override void InitOK()
    {
        On(Ev.CauseDamagePct, (_, victim) => Math.Min(Num(1), 1 - victim.Unit.HPPct));
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (hasFallen || !master.deathTrigger)
                return;
            hasFallen = true;
            master.EnterGhostState(Sec(0));
        });
    }
}

/// <summary>Seth's casts cost a share of his hit points.</summary>
public abstract class SethCast : SkillEffect
{
    protected double Bleed()
    {
        var blood = Math.Max(0, master.HP * Pct(0));
        master.RemoveHP(blood, master);
        return blood;
    }
}

/// <summary>Slot 2: a wave of blood down the field that hits everybody on its way.</summary>
public sealed class SkillEffect101022 : SethCast
{
    const float Speed = 30f;

    public override bool CanUse() => Enemies.InStrip(halfWidth: 5f, length: 100f).Count() > 2;

    protected override Steps Act()
    {
        Play(1, release: 1f);
        var blood = Bleed();
        ShowCast("Seth_Skill01_2");
        yield return At(0.35f);

        Commit();
        using var wave = Show("Seth_Skill01_1", master.position, master.transform.rotation, Endless);
        var (place, struck) = (wave.gameObject.Transform, new HashSet<BattleUnit>());
        for (var end = After(2f); age < end;)
        {
            yield return NextTick;
            place.Position += place.Forward * Speed * BattleConst.deltaTime2;
            var attack = master.ATK * Pct(1);
            foreach (var enemy in Enemies.InCircle(place.Position, 5f))
                if (struck.Add(enemy))
                {
                    Strike(enemy, Pct(2), plus: attack);
                    Strike(enemy, 0, plus: blood * Pct(3));
                }
        }
    }
}

/// <summary>Slot 3: a shield. What is left of it in the end hits all enemies around him.</summary>
public sealed class SkillEffect101023 : SethCast
{
    protected override Targets Struck => Enemies.InCircle(master.position, 15f);

    protected override Steps Act()
    {
        Play(2, "Seth_Skill02", release: 1f);
        yield return At(0.55f);

        Commit();
        Bleed();
        var shield = Buff(1010231).For(Sec(3)).Worth(master.MagicPower * Pct(2) + master.MaxHP * Pct(1));
        Give(master, shield);
        if (!master.IsTheBuffExist(shield))
        {
            Release();
            yield break;
        }
        for (var end = Then(Sec(3)); ;)
        {
            if (!master.IsTheBuffExist(shield))
                yield break;
            if (age >= end)
                break;
            yield return NextTick;
        }
        Show("Seth_Skill02_2", master.position, master.transform.rotation).Over(Struck.Area);
        var left = shield.ShieldLeft();
        foreach (var enemy in Struck)
            Strike(enemy, 0, plus: left, DamageType.Real);
        master.RemoveBuff(shield);
    }
}
