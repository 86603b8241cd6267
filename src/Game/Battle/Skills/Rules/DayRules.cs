namespace Quillmark;

// Rules for a whole battle, each a skill of one of its units. They take effect at once, and again with every cast.

public abstract class DayRule : SkillEffect
{
    /// <summary>All units of both sides, also those on the wall and those that are still coming.</summary>
    protected Targets All => Everyone.WithComing;

    protected IEnumerable<BattleUnit> Heroes => All.ToList().Where(static unit => unit.isHero);

    protected static IEnumerable<Protagonist> Commanders
    {
        get
        {
            for (var camp = 1; camp <= 2; camp++)
                if (Battle.GetProtagonist(camp).OrNull() is { } commander)
                    yield return commander;
        }
    }

    protected static IEnumerable<AutoAttack> FairiesOf(Protagonist commander) =>
        new[] { commander.fairyLeft, commander.fairyLeft2, commander.fairyRight, commander.fairyRight2 }.OfType<AutoAttack>()
            .Where(static fairy => fairy.Exists());

    protected override bool IsThreat => false;

    public override void StartUp()
    {
        Commit();
        Rule();
        RemoveSelf();
    }

    protected virtual void Rule()
    {
        foreach (var unit in Touched)
            Touch(unit);
    }

    protected virtual IEnumerable<BattleUnit> Touched => Heroes;
    protected virtual void Touch(BattleUnit unit) { }

    /// <summary>
    /// Changes the heroes' base values, and again after each upgrade during the battle, which resets them for the player's heroes, also the
    /// fallen ones.
    /// </summary>
    protected void Hold(Action<List<BattleUnit>> change)
    {
        change(Heroes.ToList());
        Battle.Upgraded += () => change(Battle.heros.OfType<BattleUnit>().ToList());
    }

    /// <summary>Raises a unit's hit points, attack, magic power and dexterity by a share.</summary>
    protected void Scale(BattleUnit unit, int buff, double share) =>
        Force(unit, Buff(buff).Worth(share * unit.baseHP, share, share, share));
}

/// <summary>Strengthens the player's side.</summary>
public sealed class SkillEffect20001 : DayRule
{
    protected override void Rule()
    {
        foreach (var unit in All)
            if (unit.camp == Battle.myCamp)
            {
                BattleUIManager.Instance?.ShowSkillNameLabel(name, unit);
                Scale(unit, 2003141, Pct(0));
            }
    }
}

/// <summary>Removes all heroes.</summary>
public sealed class SkillEffect20301 : DayRule
{
    protected override void Touch(BattleUnit hero) => hero.KillDirectly(master, false, true, true);
}

/// <summary>Disables the commanders' guns, also one that has begun to fire by itself.</summary>
public sealed class SkillEffect20302 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
        {
            commander.ctrlShoot = commander.trigger4Have = false;
            commander.DisableTrigger4Effect();
        }
    }
}

/// <summary>Seals all cards.</summary>
public sealed class SkillEffect20303 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
            for (var place = 0; place < commander.magicCards.Count; place++)
                commander.SealMagicCard(place, 999);
    }
}

/// <summary>Stops the fairies' attacks.</summary>
public sealed class SkillEffect20304 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
            foreach (var fairy in FairiesOf(commander))
                fairy.SetStopAutoAttack();
    }
}

/// <summary>Lowers the heroes' attack and magic power for a while.</summary>
public sealed class SkillEffect20305 : DayRule
{
    protected override void Touch(BattleUnit hero) => Force(hero, Buff(2003051).For(Sec(0)).Worth(-Pct(1), -Pct(1)));
}

/// <summary>Shortens the current skill cooldowns of all units.</summary>
public sealed class SkillEffect20306 : DayRule
{
    protected override IEnumerable<BattleUnit> Touched => All.ToList();
    protected override void Touch(BattleUnit unit) => unit.ReduceSkillCD(-1, true, (float)Pct(0));
}

/// <summary>Sets the hit points of the player's wall.</summary>
public sealed class SkillEffect20307 : DayRule
{
    protected override void Rule()
    {
        if (Battle.GetWall(Battle.myCamp) is not { } wall)
            return;
        wall.ResetBaseHp(Num(0), true);
        Battle.Upgraded += () => wall.baseHP = Num(0);
    }
}

/// <summary>Strengthens or weakens the heroes, each side by its own share.</summary>
public sealed class SkillEffect20308 : DayRule
{
    protected override void Touch(BattleUnit hero) => Scale(hero, 2003081, hero.camp == Battle.myCamp ? Pct(0) : Pct(1));
}

/// <summary>For the rest of the battle, heroes' hits of the element after the target's (see Partner) deal a fixed damage.</summary>
public sealed class SkillEffect20311 : SkillEffect
{
    protected override bool IsThreat => false;

    protected override Steps Act()
    {
        Commit();
        using var rule = new Aura(() => Everyone.OffWall.WithComing).Gives(Ev.SufferDamageNum, (hit, guard, amount) =>
            hit.source.camp == GameData.HeroBattleCamp && hit.property == Partner(guard.Unit.property) ? amount - Num(0) : 0);
        while (true)
        {
            yield return After(0.1f);
            rule.Refresh();
        }
    }
}

public sealed class SkillEffect20312 : DayRule
{
    protected override void Touch(BattleUnit hero) => Force(hero, Buff(2003121).Worth(Pct(0)));
}

/// <summary>Reduces the heroes' hit points to a share.</summary>
public sealed class SkillEffect20313 : DayRule
{
    protected override void Rule() => Hold(heroes =>
    {
        foreach (var hero in heroes)
            hero.baseHP *= Pct(0);
    });
}

/// <summary>Strengthens the heroes with a certain tag.</summary>
public sealed class SkillEffect20314 : DayRule
{
    protected override void Touch(BattleUnit hero)
    {
        if (hero.unitTags?.Contains((UnitTag)Int(0)) == true)
            Scale(hero, 2003141, Pct(1));
    }
}

/// <summary>Lowers each base value of all heroes to that of the weakest.</summary>
public sealed class SkillEffect20319 : DayRule
{
    protected override void Rule() => Hold(static heroes =>
    {
        if (heroes.Count == 0)
            return;
        var (hp, attack) = (heroes.Min(static hero => hero.baseHP), heroes.Min(static hero => hero.baseATK));
        var (magic, quickness) = (heroes.Min(static hero => hero.baseMagicPower), heroes.Min(static hero => hero.baseDexterity));
        foreach (var hero in heroes)
            (hero.baseHP, hero.baseATK, hero.baseMagicPower, hero.baseDexterity) = (hp, attack, magic, quickness);
    });
}

/// <summary>Strengthens the units, cards and fairies of one element.</summary>
public sealed class SkillEffect20320 : DayRule
{
    const int Strength = 2003201;

    protected override void Rule()
    {
        foreach (var unit in All)
            Strengthen(unit);
        foreach (var commander in Commanders)
        {
            foreach (var card in commander.magicCards)
                if (card?.property == Int(0))
                    card.magicPower *= 1 + Pct(1);
            foreach (var fairy in FairiesOf(commander))
                Strengthen(fairy.theUnit);
        }
    }

    void Strengthen(BattleUnit unit)
    {
        if (unit.property == Int(0))
            Scale(unit, Strength, Pct(1));
    }
}

/// <summary>After a time limit, the current boss kills all enemies and destroys their wall.</summary>
public sealed class SkillEffect20326 : SkillEffect
{
    public override void StartUp()
    {
        if (master.isBoss)
        {
            base.StartUp();
            return;
        }
        Commit();
        In(Sec(0), () =>
        {
            if (Battle.boss is { } boss)
                Compel(boss, skillId, level);
        });
        RemoveSelf();
    }

    protected override Steps Act()
    {
        FaceAhead();
        Play(1);
        yield return At(0.5f);
        foreach (var enemy in Enemies.WithWalls.OffWall)
            Strike(enemy, 0, plus: (enemy.MaxHP + enemy.Shield) * 10);
    }
}

/// <summary>Strengthens the player's side by the number of levels that the world monster is above him.</summary>
public sealed class SkillEffect20329 : DayRule
{
    const int Strength = 2003291;

    protected override void Rule()
    {
        if (!Battle.Rules.HasWorldMonster)
            return;
        var share = Math.Min(Pct(1), Pct(0) * (GameData.worldMonsterLV - BattleScripts.PlayerLevel));
        if (share <= 0)
            return;
        var receivers = Battle.GetUnitsByCamp(GameData.HeroBattleCamp, false, false, false);
        if (Battle.protagonist.OrNull() is { } commander)
        {
            foreach (var card in commander.magicCards)
                if (card != null)
                    card.magicPower *= 1 + share;
            receivers.Add(commander.theUnit);
            receivers.AddRange(FairiesOf(commander).Select(static fairy => fairy.theUnit));
        }
        foreach (var unit in receivers)
            Scale(unit, Strength, share);
    }
}

/// <summary>Takes a share of each hero's hit points.</summary>
public sealed class SkillEffect20331 : DayRule
{
    /// <summary>Shows the glow of the ground as soon as the skill is prepared.</summary>
    public override void InitOK() => Show("Battlefield_Effect01", Battle.t_Center.Position);

    protected override void Touch(BattleUnit hero) =>
        BattleCore.HandlePackage(hero, new DamagePackage(master, hero.HP * Pct(0), DamageType.Real));
}
