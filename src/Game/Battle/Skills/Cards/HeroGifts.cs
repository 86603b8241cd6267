namespace Quillmark;

// Cards that only certain heroes bring.

/// <summary>The gun weakens whom it hits; whom it kills rises for the own side, three at most.</summary>
public sealed class MagicEffect1301 : MagicEffect
{
    const int Risen = 501, Most = 3;

    /// <summary>Of one battle, oldest first; those who have fallen count, too.</summary>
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

/// <summary>The wall takes the allies' first wounds, as long as it is strong itself.</summary>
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

/// <summary>Cards for whoever of the enemies has the strongest arm.</summary>
public abstract class Challenge : Instant
{
    protected BattleUnit? Strongest => Enemies.ToList().MaxBy(static enemy => enemy.ATK);

    /// <summary>By the commander's own hand, not the card's.</summary>
    protected void Mark(BattleUnit enemy) => Give(enemy, CommanderBuff(1000621).For((float)value3));
}

/// <summary>He is marked, and all around him are struck.</summary>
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

/// <summary>The marked are struck; the others are marked.</summary>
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

/// <summary>Every attack on him hurts twice; if he falls in time, the card is ready again.</summary>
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

/// <summary>Whoever strikes the weakest ally is struck first.</summary>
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

/// <summary>A shield that strikes all around it, with what is left of it.</summary>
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

/// <summary>The strongest of the whole field: a friend strikes harder, an enemy is brought down.</summary>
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

/// <summary>Allies are cleansed and stronger.</summary>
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
