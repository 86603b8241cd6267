namespace Quillmark;

// Skills of the first bosses: boar, wolf, bear, lizards and forest spirits.

/// <summary>The boar stamps: hits and slows the enemies around it.</summary>
public sealed class SkillEffect2001() : StrikeCast(slot: 2, hit: 0.22f, end: 1f)
{
    protected override Targets Struck => Enemies.Within(Sec(0));

    protected override void Land()
    {
        Commit();
        ShowHit("BOSS_yezhu_Skill01", master.position, master.transform.rotation);
    }

    protected override void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(1));
        Give(enemy, Slow());
    }
}

/// <summary>The wolf leaps at the weakest enemy and stuns him, and has to attack him for as long.</summary>
public sealed class SkillEffect2002 : SkillEffect
{
    BattleUnit? victim;

    protected override Targets Struck => Under(victim);

    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        Play(2);
        if (Weakest() is not { } prey)
            yield break;
        victim = prey;
        for (var leap = Pounce(prey); leap.MoveNext();)
            yield return leap.Current;
        Commit();
        ShowHit("BOSS_langwang_Skill01_1", prey.position, prey.transform.rotation);
        Give(prey, Stun(Sec(0)));
        var hold = Buff(Taunted).For(Sec(0));
        hold.source = prey;
        Give(master, hold);
        yield return At(0.66f);
    }

    BattleUnit? Weakest()
    {
        var (weakest, least) = (default(BattleUnit), double.MaxValue);
        foreach (var enemy in Enemies.OffWall)
            if ((enemy.HP + enemy.Shield) / enemy.MaxHP is var life && life < least)
                (weakest, least) = (enemy, life);
        return weakest;
    }
}

/// <summary>The bear on its hind legs: a swipe ahead, then it drops onto all fours.</summary>
public sealed class SkillEffect2003 : SkillEffect
{
    const float Reach = 10f, Angle = 120f;

    protected override Targets Struck => Enemies.InSector(Reach + master.bodyRadius, Angle);
    protected override float Warning => 0.42f;

    public override bool CanUse() => Sibling<UnitSkill13>() is { state: 2 };

    protected override Steps Act()
    {
        Play(1);
        yield return At(Warning);
        ShowBlow("BOSS_xiong_Skill01");
        foreach (var enemy in Enemies.Within(Reach))
            if (Space.Angle(enemy.position - master.position, master.transform.forward) <= Angle / 2f)
                Strike(enemy, Pct(0));
        yield return At(0.82f);
        Sibling<UnitSkill13>()?.ChangeState(1);
    }
}

/// <summary>The bear on all fours: a roar that silences nearby enemies, then it rises.</summary>
public sealed class SkillEffect2004 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(Sec(0));
    protected override float Warning => 0.5f;

    public override bool CanUse() => Sibling<UnitSkill13>() is { state: 1 } && Sibling<UnitSkill1003>() is { active: false };

    protected override Steps Act()
    {
        Play(2);
        yield return At(Warning);
        ShowBlow("BOSS_xiong_Skill02");
        foreach (var enemy in Struck)
            Give(enemy, Silence());
        yield return At(1.16f);
        Sibling<UnitSkill13>()?.ChangeState(2);
    }
}

/// <summary>The flower spirit summons a shielded unit at each rear gate.</summary>
public sealed class SkillEffect2005 : SkillEffect
{
    const int FirstGate = 6, Gates = 4, Walk = 9001, Blessing = 2103;

    protected override Steps Act()
    {
        Play(2);
        ShowCast("BOSS_huajingling_Skill02", master.position, master.transform.rotation);
        yield return At(0.8f);
        for (var gate = FirstGate; gate < FirstGate + Gates; gate++)
            Call(Gate(gate));
        Commit();
        yield return At(1.4f);
    }

    void Call(Transform gate)
    {
        var (to, from) = (gate.Position, gate.Position - gate.Forward * 10f);
        var kind = args.Length == 0 ? 1 : OneFrom(0);
        var walker = Summon(kind, from, Arrival.Entering, gate.Rotation, change: data =>
        {
            data.debutSkill = BattleCore.GetSkillData(Walk, 1);
            if (data.debutSkill != null)
                data.debutSkill.args = [from.X, from.Y, from.Z, to.X, to.Y, to.Z];
        });
        if (walker != null)
            Give(walker, Buff(Blessing).Worth(master.MagicPower));
    }
}

/// <summary>The tree demon summons three guards in front of itself.</summary>
public sealed class SkillEffect2006 : SkillEffect
{
    const float Ahead = 13.5f, Aside = 5.7f;

    protected override Steps Act()
    {
        Play(2);
        ShowCast("BOSS_shuyao_skill02", master.position, master.transform.rotation);
        yield return At(0.26f);
        Commit();
        yield return At(0.9f);
        foreach (var right in (float[])[0f, Aside, -Aside])
            Summon(Int(0), Beside(right, Ahead), Arrival.Silent, master.transform.rotation);
        yield return At(1f);
    }
}

/// <summary>A war cry that roots nearby enemies.</summary>
public sealed class SkillEffect2009() : BurstingStrike(slot: 2, hit: 0.6f, end: 0.83f, "BOSS_LizardmanWar_Skill02")
{
    protected override Targets Struck => Enemies.Within(20f);

    protected override void Hit(BattleUnit enemy) => Give(enemy, Root(Sec(0)));
}

/// <summary>Steps behind the weakest enemy and stuns him with a stab.</summary>
public sealed class SkillEffect2010 : SkillEffect
{
    BattleUnit? victim;

    protected override Targets Struck => Under(victim);

    public override bool CanUse() => (victim = Enemies.OffWall.Weakest()) != null;

    protected override Steps Act()
    {
        if (victim == null)
            yield break;
        Face(victim);
        Play(2);
        yield return At(0.01f);
        ShowCast("BOSS_LizardmanShadowAssassin_Skill02");
        StepBehind(victim);
        var end = Then(1f);
        yield return Then(0.33f);
        Commit();
        Blow(victim, Num(0), with: Stun(Sec(1)));
        yield return end;
    }
}

/// <summary>A stomp that silences nearby enemies.</summary>
public sealed class SkillEffect2011() : AimedStrike(slot: 2, hit: 0.66f, end: 1.33f)
{
    protected override Targets Struck => Enemies.Within(10f);

    protected override void Begin() => ShowHit("BOSS_LizardmanDragonHighlord_Skill02", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => Give(enemy, Silence(Sec(0)));
}

/// <summary>Summons units at the front gates. They and the caster start at full gallop (UnitSkill19).</summary>
public sealed class SkillEffect2012() : CallAtGates(slot: 1, call: 0.8f, end: 1.4f, first: 0, gates: 3, Arrival.Silent)
{
    protected override void Welcome(BattleUnit unit) => unit.GetUnitSkill<UnitSkill19>()?.AddLayer(-1);
    protected override void Close() => Sibling<UnitSkill19>()?.AddLayer(-1);
}

/// <summary>A slam that hits and stuns all enemies, and hits their wall.</summary>
public sealed class SkillEffect2013() : StrikeCast(slot: 2, hit: 0.46f, end: 1.1f)
{
    protected override Targets Struck => Enemies;

    protected override void Begin() => ShowHit("BOSS_Colossus_Skill02", master.position, master.transform.rotation);

    protected override void Hit(BattleUnit enemy)
    {
        Give(enemy, Stun(Sec(0)));
        Strike(enemy, 1);
    }

    protected override void Close()
    {
        if (master.theWallE is { } wall)
            Strike(wall, 1);
    }
}
