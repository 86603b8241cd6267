namespace Quillmark;

/// <summary>Tsukuyomi, slots 1 and 4: dexterity by magic power; dodges more on the ground, more critical hits on the wall.</summary>
public abstract class TsukuyomiCalm : UnitSkill
{
    public override void InitOK()
    {
        var quickness = Pct(3) * master.MagicPower;
        On(Ev.DexterityNum, _ => quickness);
        On(Ev.ExtraDodgeRate, _ => master.onWall ? 0 : Pct(1));
        On(Ev.ExtraCriticalRate, _ => master.onWall ? Pct(2) : 0);
    }
}
public sealed class UnitSkill104021 : TsukuyomiCalm;

/// <summary>Also gets a share of the magic power of all allies present at the start.</summary>
public sealed class UnitSkill104024 : TsukuyomiCalm
{
    double drawn;

    public override void InitOK()
    {
        base.InitOK();
        On(Ev.MagicPowerNum, _ => drawn);
        In(0.01f, () =>
        {
            foreach (var ally in Allies.WithComing)
                drawn += ally.MagicPower * Pct(4);
        });
    }
}

/// <summary>Slots 2 and 5: moonlight on the three foremost allies, which heals the allies and hits the enemies there.</summary>
public abstract class TsukuyomiArrows : SkillEffect
{
    const int AtMost = 3;

    protected override Steps Act()
    {
        Play(1);
        var foremost = Allies.OffWall.ToList().Where(ally => ally != master).OrderByDescending(ally => ally.position.X * Onward.X)
            .Take(AtMost).ToList();
        foreach (var ally in foremost)
            ShowHit("Hero_Read_Skill01_1", master.position, Space.LookRotation(WayTo(ally)));
        yield return At(0.5f);

        foreach (var ally in foremost)
            Land(ally.position);
        yield return At(1.8f);
    }

    protected virtual void Help(BattleUnit ally) => Heal(ally, master.MagicPower * Pct(0));
    protected virtual void Harm(BattleUnit enemy) => Strike(enemy, Pct(1));

    void Land(Vector3 place)
    {
        ShowHit("Hero_Read_Skill01_2", place);
        var lit = Everyone.InCircle(place, 5f);
        Over(lit);
        foreach (var unit in lit)
            if (unit.camp == master.camp)
                Help(unit);
            else
                Harm(unit);
    }
}
public sealed class SkillEffect104022 : TsukuyomiArrows;

/// <summary>Also shortens the cooldowns of the allies it heals, and stuns the enemies it hits.</summary>
public sealed class SkillEffect104025 : TsukuyomiArrows
{
    protected override void Help(BattleUnit ally)
    {
        base.Help(ally);
        ally.ReduceSkillCD(-1, false, Sec(2));
    }

    protected override void Harm(BattleUnit enemy)
    {
        base.Harm(enemy);
        Give(enemy, Stun().Worth(Num(3)));
    }
}

/// <summary>Slots 3 and 6: a circle of moonlight. Allies in it heal and gain dexterity, enemies are hit and lose dexterity.</summary>
public abstract class TsukuyomiMoon(float radius) : SkillEffect
{
    protected const float WholeField = 99f;

    BattleUnit? FarthestAlly => Battle.GetTheFarthestUnit(master.theWall!, master.camp, out _, true, true);

    protected virtual double Blessing => Pct(0);

    public override bool CanUse() => !master.onWall || FarthestAlly != null;

    protected override Steps Act()
    {
        Play(2);
        var middle = (master.onWall ? FarthestAlly : null)?.position ?? master.position;
        yield return At(0.01f);

        ShowHit("Hero_Read_Skill02", middle, seconds: Endless);
        Targets Under() => Everyone.InCircle(middle, radius);
        Over(radius < WholeField ? Under() : Everyone, Sec(2));
        using var light = new Aura(Under)
            .Gives(Ev.DexterityNum, unit => master.MagicPower * (unit.camp == master.camp ? Blessing : -Pct(1)));
        for (int tick = 1, last = Ticks(Sec(2)); tick <= last; tick++)
        {
            if (IsThird(tick))
                light.Refresh();
            if (EndsSecond(tick))
                foreach (var unit in Under())
                    if (unit.camp == master.camp)
                        Heal(unit, master.MagicPower * Blessing);
                    else
                        Burn(unit);
            if (tick < last)
                yield return NextTick;
        }
    }

    protected virtual void Burn(BattleUnit enemy) => Strike(enemy, Pct(1));
}
public sealed class SkillEffect104023() : TsukuyomiMoon(radius: 10f);

/// <summary>The moonlight covers the whole field, and also deals real damage to enemies.</summary>
public sealed class SkillEffect104026() : TsukuyomiMoon(radius: WholeField)
{
    protected override double Blessing => Pct(0) + Pct(3);

    protected override void Burn(BattleUnit enemy)
    {
        base.Burn(enemy);
        Strike(enemy, 0, plus: master.MagicPower * Pct(4), DamageType.Real);
    }
}
