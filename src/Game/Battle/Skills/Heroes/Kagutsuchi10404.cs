namespace Quillmark;

/// <summary>
/// Kagutsuchi, slot 1, and his phantoms': hit points by magic power, and never hit critically. His death hits and burns all enemies nearby,
/// his killer three times as much.
/// </summary>
public sealed class UnitSkill104041 : UnitSkill
{
    public override void InitOK()
    {
        var extra = master.MagicPower * Pct(2);
        On(Ev.HPNum, _ => extra);
        On(Ev.BeforeSufferDamage, static (_, guard) => guard.canBeCritical = false);
        On(Ev.BeKill, (_, killer) => Burst(killer));
    }

    void Burst(BattleUnit killer)
    {
        var (amount, burning) = (master.MaxHP * Pct(1), master.MagicPower * Pct(3));
        Strike(killer, 0, plus: 3 * amount);
        Give(killer, Burn(5f).Layers(3).Worth(burning));
        foreach (var enemy in Enemies.Within(20f).Except(killer))
        {
            Strike(enemy, 0, plus: amount);
            Give(enemy, Burn(5f).Worth(burning));
        }
        Show("Hero_HinoKaguTsuchi_Die", master.position);
    }
}

/// <summary>Slot 2, passive part: each hit that damages him shortens the cooldown.</summary>
public sealed class UnitSkill104042 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, suffered) =>
    {
        if (suffered > 0)
            ReduceCD(false, Sec(2));
    });
}

/// <summary>Slot 2: hits and burns the enemies around him, harder the more hit points he has lost.</summary>
public sealed class SkillEffect104042 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(master.position, 10f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_HinokaguTsuchi_Skill01", master.position, master.transform.rotation);
        yield return At(0.8f);

        Commit();
        var (amount, burning) = ((1 - Math.Min(master.HPPct, Pct(1))) * master.MaxHP * Pct(0), master.MagicPower * Pct(3));
        foreach (var enemy in Struck)
        {
            Strike(enemy, 0, plus: amount);
            Give(enemy, Burn(5f).Worth(burning));
        }
        yield return At(1.66f);
    }
}

/// <summary>Slot 3: phantoms take his place for a while. If all of them die, so does he, where the last one stood.</summary>
public sealed class SkillEffect104043 : SkillEffect
{
    const int Passive = 104041;

    readonly List<BattleUnit> phantoms = [];

    public override bool CanUse() => !master.onWall;

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_HinoKaguTsuchi_Skill02", master.position, master.transform.rotation);
        yield return At(0.6f);
        // A unit that is off the field can't die any more.
        if (master.deathTrigger)
            yield break;

        Commit();
        master.Disappear();
        for (var i = 0; i < Int(1); i++)
            if (Phantom(master, data => (data.hp, data.atk) = (master.HP * Pct(0), master.ATK * Pct(0)), regardless: true) is { } phantom)
            {
                phantom.transform.localScale *= 0.8f;
                phantom.AddSkill(Passive, level);
                phantoms.Add(phantom);
            }
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (phantoms.Remove(dead) && phantoms.Count == 0)
                Fall(dead.position);
        });
        yield return Then(Sec(2));

        foreach (var phantom in phantoms)
            phantom.RemoveDirectly();
        master.ComeBack();
    }

    void Fall(Vector3 place)
    {
        master.ComeBack();
        master.transform.position = place;
        Abort();
        Kill(master, evenSteady: true);
    }
}
