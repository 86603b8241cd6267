namespace Quillmark;

// Cards that summon units: guardians, decoys, phantoms, the dead.

/// <summary>A unit at the tapped point that taunts enemies.</summary>
public abstract class Decoy(int army) : MagicEffect
{
    protected BattleUnit? decoy;

    /// <summary>Places the decoy; null when the field is full.</summary>
    protected BattleUnit? Raise(double hp, Quaternion facing)
    {
        if (BattleCore.GetUnitData(army) is not { } data)
            return null;
        (data.progress, data.dexterity, data.hp, data.deathStay) = (0, Self.baseDexterity, hp, false);
        decoy = Battle.CreateOneUnit(theCamp, thePos, facing, data, false, (DropGroup?)null, false);
        decoy?.SetAI(new FoolishAI());
        AtEnd(() => decoy?.KillDirectly(Self, true, true, true));
        return decoy;
    }

    protected void Lure(BattleUnit enemy)
    {
        if (decoy != null && SingleBuff.Get(Taunted, decoy, Endless) is { } taunt)
            Give(enemy, taunt);
    }
}

/// <summary>Places a statue, and hits and taunts the enemies in the marked area.</summary>
public sealed class MagicEffect213() : Decoy(army: 9901)
{
    protected override Steps Act()
    {
        using var dust = ShowArea("TreasureSkill_213_weilingdiaoxiang", Endless);
        yield return At(0.2f);
        Raise(magicPower * value2, Space.LookRotation(BattleCore.GetForwardByCamp(3 - theCamp)))?.modelPoints?.AddParticle(dust);
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            Lure(enemy);
        }
        yield return Then((float)value3);
    }
}

/// <summary>A straw man that withstands value2 blows of any strength and hits the enemies around it once a second.</summary>
public sealed class MagicEffect388() : Decoy(army: Straw)
{
    const int Straw = 9910;

    protected override Steps Act()
    {
        using var field = ShowOver(Enemies.InCircle(thePos, 10f), "Card_388", (float)value3);
        yield return At(0.2f);
        foreach (var ally in Allies)
            if (ally.ud.id == Straw)
                ally.KillDirectly(Self, true, true, true);
        var blows = (int)value2;
        if (Raise(magicPower * value2, Quaternion.Identity) is not { } man)
            yield break;
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            Lure(enemy);
        }
        On(man.events, Ev.SufferDamagePct, (_, _) =>
        {
            blows--;
            return 1;
        });
        var pulse = Then(0.1f);
        for (var end = Then((float)value3); age < end && !man.IsDead && blows > 0;)
        {
            yield return NextTick;
            if (age < pulse)
                continue;
            foreach (var enemy in Enemies.InCircle(man.position, 10f))
                HitFor(enemy, value1 * Self.MagicPower);
            pulse = After(1f);
        }
    }
}

/// <summary>A powder keg. It explodes with the damage it has taken, or with full power when it is destroyed.</summary>
public sealed class MagicEffect393() : Decoy(army: 9911)
{
    Targets Near => Enemies.InCircle(thePos, 10f);

    protected override Steps Act()
    {
        yield return At(0.2f);
        if (Raise(Self.MagicPower * value1, Space.LookRotation(BattleCore.GetForwardByCamp(3 - theCamp))) is not { } keg)
            yield break;
        keg.unitType = UnitType.Building;
        foreach (var enemy in Near)
            Lure(enemy);
        using (ShowOver(Near, "Card_393", (float)value3))
            for (var end = Then((float)value3); age < end && !keg.IsDead;)
                yield return NextTick;
        var power = keg.IsDead ? value1 * Self.MagicPower : keg.MaxHP - keg.HP;
        keg.KillDirectly(Self, true, true, true);
        ShowOver(Near, "TreasureSkill_393_hainabaichuan02");
        yield return After(0.3f);
        foreach (var enemy in Near)
            HitFor(enemy, power);
    }
}

/// <summary>A guardian who dodges half of all attacks and heals allies by his magic damage. A fourth one ends the oldest.</summary>
public sealed class MagicEffect330 : MagicEffect
{
    const int Guardian = 9907, Most = 3;

    BattleUnit? guardian;

    protected override Steps Act()
    {
        yield return At(0.2f);
        if (BattleCore.GetUnitData(Guardian) is not { } data)
            yield break;
        (data.progress, data.dexterity, data.hp, data.atk) = (0, Self.baseDexterity, magicPower * value1 * 100, magicPower * value1);
        guardian = Battle.CreateOneUnit(theCamp, thePos, Space.LookRotation(BattleCore.GetForwardByCamp(3 - theCamp)), data, true, null,
            true);
        if (guardian == null)
            yield break;
        guardian.SetAI(new NormalHeroAI());
        Show("Card_330", guardian, seconds: (float)value3);
        On(guardian.events, Ev.BeforeSufferDamage, static (hit, guard) =>
        {
            if (hit.damageSource == DamageSource.Attack && Chance(0.5))
                guard.immueDamageSource |= DamageSource.Attack;
        });
        On(guardian.events, Ev.Attack, static (package, _) =>
        {
            if (package is DamagePackage hit)
                hit.damageType = DamageType.Magic;
        });
        On(guardian.events, Ev.AfterCauseDamage, (hit, _, dealt) =>
        {
            if (dealt > 0)
                foreach (var ally in Allies.WithWalls)
                    BattleCore.HandlePackage(ally, new RecoverPackage(hit.source, dealt / 100 * value2, magic!));
        });
        var others = InBattle<MagicEffect330>().FindAll(static other => other.guardian is { IsDead: false });
        if (others.Count > Most)
            others[0].Leave();
        for (var end = Then((float)value3); age < end && !guardian.IsDead;)
            yield return NextTick;
        Leave();
    }

    void Leave() => guardian?.KillDirectly(Self, true, true, true);
}

/// <summary>Revives the fallen allies as ghosts.</summary>
public sealed class MagicEffect342 : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_342");
        foreach (var fallen in Battle.GetDeadUnitsByCamp(theCamp))
        {
            Show("TreasureSkill_342_mingjieqinshi", fallen.position);
            Battle.RebornTheUnit(fallen, Self, false, value1 * Self.MagicPower);
            fallen.EnterGhostState((float)value3);
        }
    }
}

/// <summary>Revives all fallen allies whole and shielded, and makes the wall invulnerable. Each use raises the cost.</summary>
public sealed class MagicEffect401 : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_401");
        foreach (var fallen in Battle.GetDeadUnitsByCamp(theCamp))
        {
            Battle.RebornTheUnit(fallen, Self, true, 1);
            Give(fallen, Buff(21401).For((float)value3).Worth(magicPower * value1));
        }
        Give(Wall, CommanderBuff(214012).For((float)value3));
        MakeDearer(value2);
    }
}

/// <summary>Copies of the own heroes, for a while.</summary>
public abstract class Echoes : MagicEffect
{
    protected override Steps Act()
    {
        var copies = new List<BattleUnit>();
        foreach (var hero in Allies.WithComing.ToList().FindAll(static ally => ally is { isHero: true, isPhantom: false }))
            if (Phantom(hero, Weaken) is { } copy)
            {
                copies.Add(copy);
                Show("Card_echo", copy, seconds: (float)value3);
                Equip(hero, copy);
            }
        Begin();
        yield return At((float)value3);
        foreach (var copy in copies)
            Kill(copy, evenSteady: true);
    }

    protected abstract void Begin();
    protected virtual void Weaken(UnitData data) { }
    protected abstract void Equip(BattleUnit hero, BattleUnit copy);
}

/// <summary>Copies with value2 percent of the heroes' stats and all their skills.</summary>
public sealed class MagicEffect402 : Echoes
{
    protected override void Begin() => ShowOver(Allies, "TreasureSkill_402_jinghuashuiyue01");

    protected override void Weaken(UnitData data)
    {
        var share = value2 / 100;
        (data.hp, data.atk, data.magicPower, data.dexterity) = (data.hp * share, data.atk * share, data.magicPower * share,
            data.dexterity * share);
    }

    protected override void Equip(BattleUnit hero, BattleUnit copy)
    {
        foreach (var skill in hero.ud.skills)
            copy.AddSkill(skill);
        Show("TreasureSkill_402_jinghuashuiyue", copy);
    }
}

/// <summary>Neither the copies nor their heroes can fall.</summary>
public sealed class MagicEffect424 : Echoes
{
    protected override void Begin() => ShowOver(Allies, "Card_424");

    protected override void Equip(BattleUnit hero, BattleUnit copy)
    {
        Give(hero, Undying());
        Give(copy, Undying());
    }

    SingleBuff Undying()
    {
        var power = magicPower * value1;
        return Buff(21424).For((float)value3).Worth(power, power, power).With(Ev.AfterSufferDamage, Survive);
    }
}

/// <summary>Phantoms of the six strongest on the field, of whichever side, fight for the commander.</summary>
public sealed class MagicEffect395 : MagicEffect
{
    const int Bond = 21395, Most = 6;

    readonly List<BattleUnit> phantoms = [];

    protected override int Side => master.camp;

    protected override Steps Act()
    {
        foreach (var older in InBattle<MagicEffect395>())
            if (older != this)
                older.Dismiss(static _ => true);
        ShowOver(Everyone, "Card_395");
        foreach (var unit in Everyone.WithComing.OffWall.ToList().OrderByDescending(Strength).Take(Most))
            Copy(unit);
        for (var end = At((float)value3 + 0.5f); age < end;)
        {
            yield return NextTick;
            Dismiss(static phantom => !phantom.IsTheBuffExist(Bond));
        }
    }

    static double Strength(BattleUnit unit) => unit.ATK + unit.MagicPower + unit.Dexterity + unit.HP + unit.DEF + unit.Recovery;

    void Copy(BattleUnit unit)
    {
        var data = unit.ud.Clone();
        (data.hp, data.atk, data.dexterity) = (value1 / 100 * magicPower, unit.ATK * value2 / 100, unit.Dexterity * value2 / 100);
        (data.isPhantom, data.deathShowGrave, data.deathStay, data.exp, data.progress) = (true, false, false, 0, 0);
        (data.deadParticles, data.debutSkill, data.skills) = ([], null, []);
        var place = unit.position + new Vector3(Battle.RandomRange(-2f, 2f), 0f, Battle.RandomRange(-2f, 2f));
        Show("TreasureSkill_395_qingshihuanshu", place, seconds: 2f);
        if (Battle.CreateOneUnit(Side, place, Space.LookRotation(Self.transform.forward), data, true, null, false) is not { } phantom)
            return;
        Give(phantom, CommanderBuff(Bond).For((float)value3));
        Show("Card_echo", phantom, seconds: (float)value3);
        phantoms.Add(phantom);
    }

    void Dismiss(Predicate<BattleUnit> which)
    {
        foreach (var phantom in phantoms)
            if (which(phantom))
                phantom.KillDirectly(Self, false, true, true);
        phantoms.RemoveAll(which);
    }
}
