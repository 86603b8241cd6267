namespace Quillmark;

// Rules for a whole battle, carried as a skill by one of its units: what they do they do at once, again with every cast.

public abstract class DayRule : SkillEffect
{
    /// <summary>Those on the wall and those who are still coming, too.</summary>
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
    /// For what heroes have of their own: also when the player has raised something in the midst of the battle. Then his are as their
    /// records say, those who have fallen, too.
    /// </summary>
    protected void Hold(Action<List<BattleUnit>> change)
    {
        change(Heroes.ToList());
        Battle.Upgraded += () => change(Battle.heros.OfType<BattleUnit>().ToList());
    }

    /// <summary>A share more of hit points and of the three strengths.</summary>
    protected void Scale(BattleUnit unit, int buff, double share) =>
        Force(unit, Buff(buff).Worth(share * unit.baseHP, share, share, share));
}

/// <summary>The own side is stronger.</summary>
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

/// <summary>No heroes.</summary>
public sealed class SkillEffect20301 : DayRule
{
    protected override void Touch(BattleUnit hero) => hero.KillDirectly(master, false, true, true);
}

/// <summary>The commanders' guns are silent.</summary>
public sealed class SkillEffect20302 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
            commander.ctrlShoot = commander.trigger4Have = false;
    }
}

/// <summary>No cards.</summary>
public sealed class SkillEffect20303 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
            for (var place = 0; place < commander.magicCards.Count; place++)
                commander.SealMagicCard(place, 999);
    }
}

/// <summary>The fairies rest.</summary>
public sealed class SkillEffect20304 : DayRule
{
    protected override void Rule()
    {
        foreach (var commander in Commanders)
            foreach (var fairy in FairiesOf(commander))
                fairy.SetStopAutoAttack();
    }
}

/// <summary>Heroes are tired at first.</summary>
public sealed class SkillEffect20305 : DayRule
{
    protected override void Touch(BattleUnit hero) => Force(hero, Buff(2003051).For(Sec(0)).Worth(-Pct(1), -Pct(1)));
}

/// <summary>All skills come sooner.</summary>
public sealed class SkillEffect20306 : DayRule
{
    protected override IEnumerable<BattleUnit> Touched => All.ToList();
    protected override void Touch(BattleUnit unit) => unit.ReduceSkillCD(-1, true, (float)Pct(0));
}

/// <summary>The wall has exactly so many hit points.</summary>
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

/// <summary>Heroes of each side are worth more, or less.</summary>
public sealed class SkillEffect20308 : DayRule
{
    protected override void Touch(BattleUnit hero) => Scale(hero, 2003081, hero.camp == Battle.myCamp ? Pct(0) : Pct(1));
}

/// <summary>For the rest of the battle, hits of one element on the next deal exactly so much.</summary>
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

/// <summary>Heroes' hit points are a share of what they were.</summary>
public sealed class SkillEffect20313 : DayRule
{
    protected override void Rule() => Hold(heroes =>
    {
        foreach (var hero in heroes)
            hero.baseHP *= Pct(0);
    });
}

/// <summary>Heroes of one people are stronger.</summary>
public sealed class SkillEffect20314 : DayRule
{
    protected override void Touch(BattleUnit hero)
    {
        if (hero.unitTags?.Contains((UnitTag)Int(0)) == true)
            Scale(hero, 2003141, Pct(1));
    }
}

/// <summary>All heroes are as weak as the weakest, in each respect.</summary>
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

/// <summary>One element is stronger: units, cards and fairies.</summary>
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

/// <summary>After a time the boss of that moment ends it: nothing on the other side survives.</summary>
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

/// <summary>Against a monster of a higher level than the player, his side grows with the difference.</summary>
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

/// <summary>The ground takes a share of every hero's life.</summary>
public sealed class SkillEffect20331 : DayRule
{
    /// <summary>The ground glows already when the skill is made ready.</summary>
    public override void InitOK() => Show("Battlefield_Effect01", Battle.t_Center.Position);

    protected override void Touch(BattleUnit hero) =>
        BattleCore.HandlePackage(hero, new DamagePackage(master, hero.HP * Pct(0), DamageType.Real));
}
