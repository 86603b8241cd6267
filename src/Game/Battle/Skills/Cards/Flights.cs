namespace Quillmark;

// Cards whose projectile crosses the field and hits the units in its way.

/// <summary>Bolts that seek the enemies nearest to the wall and stun them.</summary>
public sealed class MagicEffect113 : MagicEffect
{
    protected override Steps Act()
    {
        var flying = 0;
        foreach (var enemy in Enemies.ToList().OrderBy(enemy => Battle.GetTheWallDistance(enemy, theCamp))
            .Take((int)Math.Ceiling(Math.Max(0, value2))))
        {
            flying++;
            Show("Card_113", enemy, seconds: 1.5f);
            Throw("Hero_NeZha_qkq_dd", Self.positionMid, enemy, null, 30f, then: () =>
            {
                if (!enemy.IsDead)
                {
                    Hit(enemy, value1);
                    Give(enemy, Stun((float)value3));
                }
                Show("TreasureSkill_113_qiankunyizhi", enemy.position, enemy.transform.rotation);
                flying--;
            });
        }
        while (flying > 0)
            yield return NextTick;
    }
}

/// <summary>A shackle that binds the first enemy it touches to those near him: they share damage, and a death hurts the rest.</summary>
public sealed class MagicEffect206 : MagicEffect
{
    protected override Steps Act()
    {
        var shackle = Launch("TreasureSkill_206_linghunliaokao_2", 60f);
        var victim = default(BattleUnit);
        using (ShowOver(Enemies.InMarker(MarkerType.Direction, thePos, 2f, 100f), "Card_lane", Endless))
            while (victim == null)
            {
                yield return NextTick;
                if (shackle.destroyed)
                    yield break;
                foreach (var enemy in Enemies)
                    if (victim == null && Touches(shackle, enemy))
                        victim = enemy;
            }
        shackle.BeEliminated();
        using var bond = ShowOver(victim.Friends.Within(5f), "Card_206", (float)value3);
        Bind(victim);
        yield return After((float)value3);
    }

    void Bind(BattleUnit victim)
    {
        var bound = victim.Friends.Within(5f).ToList();
        bound.Add(victim);
        var chains = new Dictionary<BattleUnit, Particle>();
        var shared = new HashSet<DamagePackage>();
        foreach (var unit in bound)
        {
            Give(unit, Buff(21206).For((float)value3));
            On(unit.events, Ev.AfterSufferDamage, (hit, guard, _) => Spread(bound, shared, hit, guard.Unit));
            if (unit != victim)
                chains[unit] = Chain(victim, unit);
        }
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (!bound.Contains(dead))
                return;
            if (chains.TryGetValue(dead, out var chain))
                chain.Delete();
            foreach (var other in bound)
                if (other != dead && !other.IsDead)
                    Share(shared, other, HitOf(0, magicPower * value1));
        });
    }

    void Spread(List<BattleUnit> bound, HashSet<DamagePackage> shared, DamagePackage hit, BattleUnit struck)
    {
        if (shared.Contains(hit))
            return;
        foreach (var other in bound)
        {
            if (other == struck || other.IsDead)
                continue;
            var part = new DamagePackage(hit) { source = Self };
            part.AdjustDamagePct(value2 / 100);
            Share(shared, other, part);
        }
    }

    static void Share(HashSet<DamagePackage> shared, BattleUnit unit, DamagePackage part)
    {
        shared.Add(part);
        BattleCore.HandlePackage(unit, part);
    }

    Particle Chain(BattleUnit from, BattleUnit to)
    {
        var way = (to.position - from.position) with { Y = 0f };
        var chain = Show("TreasureSkill_206_linghunliaokao", from.positionMid, Space.LookRotation(way), Endless);
        chain.gameObject.Transform.LocalScale = new Vector3(1f, Math.Max(0.1f, Space.Length(way) / 5f), 1f);
        AtEnd(chain.Delete);
        return chain;
    }
}

/// <summary>A seal that marks the first unmarked enemy it touches and raises the magic damage he takes.</summary>
public sealed class MagicEffect334 : MagicEffect
{
    const int Seal = 213341, Sealed = 213342;

    protected override Steps Act()
    {
        var seal = Launch("TreasureSkill_334_misuo_1", 50f);
        using var lane = ShowArea("Card_lane", Endless);
        while (true)
        {
            yield return NextTick;
            if (seal.destroyed)
                yield break;
            foreach (var enemy in Enemies)
            {
                if (enemy.IsTheBuffExist(Sealed) || !Touches(seal, enemy))
                    continue;
                seal.BeEliminated();
                var mark = Buff(Seal).For((float)value3)
                    .With(Ev.SufferDamageNum, (hit, _, _) => hit.damageType == DamageType.Magic ? -(magicPower * value1) : 0);
                Force(enemy, mark);
                Show("Card_334", enemy, seconds: (float)value3);
                if (enemy.IsTheBuffExist(mark))
                    Force(enemy, Buff(Sealed));
                yield break;
            }
        }
    }
}

/// <summary>Seven arrows in a fan; each hit refunds mana and shortens the card's cooldown.</summary>
public sealed class MagicEffect336 : MagicEffect
{
    protected override Steps Act()
    {
        var arrows = new List<Projectile>();
        var (from, tap) = (Self.position with { Y = 3f }, thePos);
        foreach (var turn in (float[])[0f, -8f, 8f, -16f, 16f, -24f, 24f])
        {
            thePos = from + Space.Rotate(Space.AngleAxis(turn, Vector3.UnitY), (tap - from) with { Y = 0f });
            arrows.Add(Launch("TreasureSkill_336_chihun", 50f));
        }
        thePos = tap;
        using var fan = ShowOver(Area.Sector(Self.position with { Y = 0f }, tap - from, 50f, 54f), "Card_336", Endless);
        while (arrows.Exists(static arrow => !arrow.destroyed))
        {
            yield return NextTick;
            foreach (var arrow in arrows)
                if (!arrow.destroyed && Enemies.ToList().Find(enemy => Touches(arrow, enemy)) is { } enemy)
                    Land(arrow, enemy);
        }
    }

    void Land(Projectile arrow, BattleUnit enemy)
    {
        arrow.BeEliminated();
        HitFor(enemy, Math.Min(enemy.HP / 100 * value2, magicPower * value1));
        Refund(value3 / 100);
        if (InHand is { } card)
            master.ReduceCD(magic, card, false, (card.CD - card.accTimeForCD) * value3 / 100);
    }
}

/// <summary>A car that hits each enemy near its way once and explodes at the first one that can't be pushed.</summary>
public abstract class Car(string particle, float crashRadius) : MagicEffect
{
    const float Reach = 3f;

    protected override Steps Act()
    {
        var car = Launch(particle, 50f);
        using var lane = ShowArea($"Card_{id}", Endless);
        var way = Aim(car.transform.position);
        var touched = new HashSet<BattleUnit>();
        while (true)
        {
            yield return NextTick;
            if (car.destroyed)
                yield break;
            var hasCrashed = false;
            foreach (var unit in Touchable)
            {
                if (!Touches(car, unit, Reach) || !touched.Add(unit))
                    continue;
                if (unit.camp == theCamp)
                {
                    Help(unit, 1);
                    continue;
                }
                Hit(unit, value1);
                if (unit.IsCantBeSetForce())
                    hasCrashed = true;
                else
                    Push(unit, way, 10f, 0.3f);
            }
            if (!hasCrashed)
                continue;
            foreach (var unit in Touchable.InCircle(car.transform.position, crashRadius))
                if (unit.camp == theCamp)
                    Help(unit, 2);
                else
                {
                    Hit(unit, value1 * 2);
                    Give(unit, Stun((float)value3));
                }
            ShowOver(Touchable.InCircle(car.transform.position, crashRadius), "TreasureSkill_340_huangyefeiche_1");
            car.BeEliminated();
        }
    }

    protected virtual Targets Touchable => Enemies;
    protected virtual void Help(BattleUnit ally, double times) { }
}
public sealed class MagicEffect340() : Car("TreasureSkill_340_huangyefeiche", crashRadius: 5f);

/// <summary>Also shields the allies on its way.</summary>
public sealed class MagicEffect1310() : Car("Hero_10513_Tskill1", crashRadius: 8f)
{
    protected override Targets Touchable => Everyone;
    protected override void Help(BattleUnit ally, double times) => Give(ally, Buff(211310).Worth(magicPower * value1 * times));
}

/// <summary>Hits and stuns the enemies in front of the wall, then charges across the field toward the tap.</summary>
public sealed class MagicEffect363 : MagicEffect
{
    const float Speed = 104f;

    Targets Ahead => Enemies.InMarker(MarkerType.WallForward, thePos, 5f, 100f);

    protected override Steps Act()
    {
        var place = Self.position with { Y = 3f };
        var way = Space.Normalize(Aim(place));
        var goal = BattleCore.GetTargetPosByTwoPoint(place, thePos);
        ShowOver(Ahead, "TreasureSkill_363_shizipaoxiao");
        yield return At(0.1f);
        foreach (var enemy in Ahead)
        {
            Hit(enemy, value1);
            Give(enemy, CommanderBuff(Stunned).For((float)value3));
        }
        yield return At(0.5f);
        ShowArea("Card_363");
        var overrun = new HashSet<BattleUnit>();
        while (true)
        {
            place += way * Speed * BattleConst.deltaTime2;
            if (Space.Length(goal - place) <= 5f)
                yield break;
            foreach (var enemy in Enemies)
                if (BattleCore.GetDistanceContainsRadius(enemy, place) <= 3f && overrun.Add(enemy))
                {
                    Hit(enemy, value2);
                    if (!enemy.IsCantBeSetForce())
                        Push(enemy, way, 10f, 0.3f);
                }
            yield return NextTick;
        }
    }
}
