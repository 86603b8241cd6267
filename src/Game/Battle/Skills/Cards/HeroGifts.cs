namespace Quillmark;

// Cards that only certain heroes bring.

/// <summary>Hits of the gun weaken enemies; those it kills rise for the own side, three at most.</summary>
public sealed class MagicEffect1301 : MagicEffect
{
    const int Risen = 501, Most = 3;

    /// <summary>The risen units of the current battle, oldest first, including those that have fallen.</summary>
    static readonly List<BattleUnit> risen = [];
    static BattleManager? whose;

    protected override Steps Act()
    {
        using var call = Show("Card_1301", Self, seconds: Endless);
        On(Ev.AfterCauseDamage, (shot, guard, _) =>
        {
            if (shot.damageSource != DamageSource.Attack)
                return;
            if (guard.Unit.deathTrigger)
                Raise(guard.Unit.position);
            else
                Give(guard.Unit, Buff(21344).For(1f).Worth(-value1 / 100, -value1 / 100));
        });
        yield return At((float)value2);
    }

    void Raise(Vector3 place)
    {
        var facing = Space.LookRotation(BattleCore.GetForwardByCamp(3 - theCamp));
        if (Summon(Risen, place, Arrival.Entering | Arrival.Regardless, facing, change: static data => data.skills = []) is not { } unit)
            return;
        unit.SetAI(new NormalHeroAI());
        if (whose != Battle)
            risen.Clear();
        whose = Battle;
        risen.Add(unit);
        if (risen.Count <= Most)
            return;
        risen[0].KillDirectly(Self, true, true, true);
        risen.RemoveAt(0);
    }
}

/// <summary>The wall takes the first hits on each ally. Below half of its hit points it only weakens them.</summary>
public sealed class MagicEffect1302 : MagicEffect
{
    protected override Steps Act()
    {
        var left = new Dictionary<BattleUnit, int>();
        using var bond = ShowAtWall("Card_1302", Endless);
        foreach (var ally in Allies.WithComing.OffWall)
        {
            left[ally] = (int)value1;
            On(ally.events, Ev.SufferDamageNum, (hit, _, amount) => left[ally]-- > 0 ? PassOn(hit, amount) : 0);
        }
        yield return At((float)value3);
    }

    double PassOn(DamagePackage hit, double amount)
    {
        if (Wall.HPPct < 0.5)
            return value2 / 100 * amount;
        var part = new DamagePackage(hit);
        part.AdjustDamagePct(1 - value2 / 100);
        BattleCore.HandlePackage(Wall, part);
        return amount;
    }
}

/// <summary>Base of the cards for the enemy with the highest attack.</summary>
public abstract class Challenge : Instant
{
    protected BattleUnit? Strongest => Enemies.ToList().MaxBy(static enemy => enemy.ATK);

    /// <summary>Marks the enemy with a buff of the commander, which shows on no card.</summary>
    protected void Mark(BattleUnit enemy) => Give(enemy, CommanderBuff(1000621).For((float)value3));
}

/// <summary>Marks the enemy with the highest attack and hits all enemies around him.</summary>
public sealed class MagicEffect1303 : Challenge
{
    protected override void Cast()
    {
        var enemy = Strongest;
        var around = Enemies.InCircle(enemy?.position ?? Battle.centerPosition, 15f);
        ShowOver(around, "Hero_Yukionna_Tskill01");
        if (enemy != null)
        {
            Mark(enemy);
            foreach (var near in around)
                Hit(near, value1);
        }
    }
}

/// <summary>Hits the enemies in the area that are marked already, and marks the others.</summary>
public sealed class MagicEffect1304 : Challenge
{
    protected override void Cast()
    {
        thePos.Y = 0f;
        ShowArea("Hero_Yukionna_Tskill02");
        foreach (var enemy in Marked(Enemies))
            if (enemy.IsTheBuffExist(1000621))
                Hit(enemy, value1);
            else
                Mark(enemy);
    }
}

/// <summary>Each attack on the enemy with the highest attack hits twice. If he falls in time, the card is ready again.</summary>
public sealed class MagicEffect1305 : Challenge
{
    protected override void Cast()
    {
        if (Strongest is { } enemy)
        {
            Show("Card_1305", enemy, seconds: (float)value3);
            Hit(enemy, value1);
            Give(enemy, Buff(211305).For((float)value3)
                .With(Ev.AfterSufferDamage, (hit, guard, _) =>
                {
                    if (hit.damageSource == DamageSource.Attack)
                        BattleCore.HandlePackage(guard.Unit, new DamagePackage(hit.source, 0, magicPower * value1, this));
                })
                .With(Ev.Dead, () =>
                {
                    if (InHand is { } card)
                        master.ReduceCD(magic, card, true, 1);
                }));
        }
    }
}

/// <summary>Units that attack the weakest ally are hit before their own hit lands.</summary>
public sealed class MagicEffect1306 : Instant
{
    protected override void Cast()
    {
        if (Allies.OffWall.Weakest() is { } ally)
        {
            Show("Card_1306", ally, seconds: (float)value3);
            Give(ally, Buff(211306).For((float)value3).With(Ev.BeforeSufferDamage, (hit, _) =>
            {
                if (!hit.isAnswer)
                    BattleCore.HandlePackage(hit.source, new DamagePackage(Self, 0, magicPower * value1, this) { isAnswer = true });
            }));
        }
    }
}

/// <summary>Shields the weakest ally. Once a second, a share of what is left of the shield hits the enemies around him.</summary>
public sealed class MagicEffect1307 : MagicEffect
{
    protected override Steps Act()
    {
        if (Allies.OffWall.Weakest() is not { } ally)
            yield break;
        var shield = Buff(211307).For((float)value3).Worth(value1 * magicPower);
        Give(ally, shield);
        using var glow = Show("Card_1307", ally, seconds: Endless);
        for (var pulse = At(1f); ally.IsTheBuffExist(shield);)
        {
            yield return NextTick;
            if (age < pulse || !ally.IsTheBuffExist(shield))
                continue;
            var (near, power) = (ally.Foes.Within(8f), shield.effects[0].remainShield * value2 / 100);
            ShowOver(near, "Hero_QingJi_Tskill1");
            foreach (var enemy in near)
                HitFor(enemy, power);
            pulse = After(1f);
        }
    }
}

/// <summary>The unit with the highest attack on the field deals extra damage as an ally, or takes it over time as an enemy.</summary>
public sealed class MagicEffect1308 : Instant
{
    const int Humbled = 2113081, Crowned = 2113082;

    protected override void Cast()
    {
        var all = Everyone.WithComing.ToList();
        foreach (var unit in all)
            Unbuff(unit, unit.camp == theCamp ? Crowned : Humbled);
        if (all.MaxBy(static unit => unit.ATK) is { } king)
        {
            Show("Card_1308", king, seconds: (float)value3);
            Give(king, king.camp != theCamp ? Buff(Humbled).Worth(value1 * magicPower)
                : CommanderBuff(Crowned).With(Ev.AfterCauseDamage, (hit, guard, _) =>
            {
                if (hit.damageSource == DamageSource.Attack)
                    BattleCore.HandlePackage(guard.Unit, new DamagePackage(king, 0, magicPower * value1, this));
            }));
        }
    }
}

/// <summary>Removes the allies' negative buffs and raises their attack.</summary>
public sealed class MagicEffect1309 : Instant
{
    protected override void Cast()
    {
        ShowArea("Hero_10513_Tskill2");
        foreach (var ally in Marked(Allies))
        {
            ally.DispelAllBuffs(BuffTag.Negative);
            Give(ally, Buff(211309).Worth(magicPower * value1));
        }
    }
}
