namespace Quillmark;

// Cards that hit once or a few times: an area, single enemies, or all of them.

/// <summary>Hits each enemy in the marked area once, after the given number of seconds.</summary>
public abstract class AreaStrike(string particle, float after = 0f) : MagicEffect
{
    protected override Steps Act()
    {
        ShowArea(particle);
        yield return At(after);
        foreach (var enemy in Marked(Enemies))
            Land(enemy);
    }

    protected virtual void Land(BattleUnit enemy) => Hit(enemy, value1);
}
public sealed class MagicEffect385() : AreaStrike("TreasureSkill_385_xiaoquanquan", after: 0.5f);
public sealed class MagicEffect215() : AreaStrike("TreasureSkill_215_pangxing", after: 0.2f)
{
    protected override void Land(BattleUnit enemy)
    {
        base.Land(enemy);
        Give(enemy, Buff(21215).For((float)value3).Worth(magicPower * value1));
    }
}

/// <summary>Hits and stuns the enemies in the marked area; bosses are stunned for half as long.</summary>
public sealed class MagicEffect313() : AreaStrike("TreasureSkill_313_qianjun", after: 0.4f)
{
    protected override void Land(BattleUnit enemy)
    {
        base.Land(enemy);
        Force(enemy, Stun((float)value3 * (enemy.isBoss ? 0.5f : 1f)));
    }
}

/// <summary>Stuns and hits the enemies in the marked area. From the second use on, each use lengthens the card's cooldown.</summary>
public sealed class MagicEffect379 : Instant
{
    protected override void Cast()
    {
        ShowArea("TreasureSkill_379_tianwen");
        foreach (var enemy in Marked(Enemies))
        {
            Force(enemy, Stun((float)value3 * (enemy.isBoss ? 0.5f : 1f)));
            Hit(enemy, value1);
        }
        if (InHand is { useRecord.Count: > 1 } card)
            card.cd *= (float)(1 + value2 / 100);
    }
}

/// <summary>Freezes, then strikes.</summary>
public sealed class MagicEffect381() : AreaStrike("TreasureSkill_381_fengjin")
{
    protected override void Land(BattleUnit enemy)
    {
        Give(enemy, Buff(1000638).For((float)value3));
        base.Land(enemy);
    }
}

/// <summary>Hits the enemies in a row across the field, kills the nearly dead, and refunds mana for each kill.</summary>
public sealed class MagicEffect118 : Instant
{
    protected override void Cast()
    {
        thePos.Z = Battle.t_Center.Position.Z;
        ShowArea("TreasureSkill_118_shouge");
        var kills = 0;
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            if (value2 / 100 > enemy.HP / enemy.MaxHP && Kill(enemy))
                kills++;
        }
        Refund(Math.Min(1, value3 / 100 * kills));
    }
}

/// <summary>Silences the enemies in the marked area; the higher an enemy's attack, the shorter.</summary>
public sealed class MagicEffect119() : AreaStrike("TreasureSkill_119_weixia")
{
    protected override void Land(BattleUnit enemy)
    {
        var power = value1 * magicPower;
        Give(enemy, Silence((float)Math.Max(1, power > 0 ? value3 - Math.Truncate(enemy.ATK / power) : 1)));
    }
}

/// <summary>Kills the enemies whose hit points are below the card's power, and refunds mana for each kill.</summary>
public sealed class MagicEffect202 : Instant
{
    protected override void Cast()
    {
        var kills = 0;
        ShowArea("Card_202");
        foreach (var enemy in Marked(Enemies))
            if (enemy.HP < value1 * magicPower && Kill(enemy))
            {
                kills++;
                Show("TreasureSkill_202_dianjin", enemy);
            }
        Refund(Math.Min(1, value2 / 100 * kills));
    }
}

/// <summary>Burning hits on random enemies; no enemy is hit twice before all have been hit once.</summary>
public sealed class MagicEffect209 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "TreasureSkill_209_guiyan");
        var (left, struck) = (Enemies.ToList(), new List<BattleUnit>());
        for (var i = 0; i < value2 && left.Count + struck.Count > 0; i++)
        {
            if (left.Count == 0)
                (left, struck) = (struck, left);
            var enemy = left[Battle.RandomRange(0, left.Count)];
            if (Hit(enemy, value1) is > 0 and var dealt)
                Give(enemy, Burn((float)value3).Worth(dealt / value3));
            left.Remove(enemy);
            struck.Add(enemy);
            Show("TreasureSkill_209_guiyan_1", enemy.position);
        }
    }
}

/// <summary>Hits the enemies in front of the wall and pushes them back; those that can't be pushed take double damage.</summary>
public sealed class MagicEffect210 : Instant
{
    protected override void Cast()
    {
        ShowOver(Marked(Enemies), "TreasureSkill_210_shenfeng");
        foreach (var enemy in Marked(Enemies))
            if (enemy.IsCantBeSetForce())
                Hit(enemy, value1 * 2);
            else
            {
                Hit(enemy, value1);
                Push(enemy, BattleCore.GetForwardByCamp(theCamp), 10f, 1f);
            }
    }
}

/// <summary>Hits the enemies in the marked area and throws them into the air; both effects weaken toward the rim.</summary>
public sealed class MagicEffect216() : AreaStrike("TreasureSkill_216_fenghuan")
{
    protected override void Land(BattleUnit enemy)
    {
        var (atRim, distance) = (value2 / 100, BattleCore.GetDistanceContainsRadius(enemy, thePos));
        var share = distance <= 0f ? 1 : atRim + (1 - atRim) * (1 - distance / effectRadius);
        Hit(enemy, value1 * share);
        enemy.SetHitFlyByTime((float)(value3 * share));
    }
}

/// <summary>Hits the enemies in front of the wall and pushes them away from it, after giving them the buff, if any.</summary>
public abstract class WallShove(string particle, int buff = 0) : Instant
{
    protected override void Cast()
    {
        Show(particle, Wall.position, Wall.transform.rotation).Over(Marked(Enemies).Area);
        foreach (var enemy in Marked(Enemies))
        {
            if (buff != 0)
                Give(enemy, Buff(buff));
            Hit(enemy, value1);
            Push(enemy, Wall.transform.forward, 20f, 2f);
        }
    }
}
public sealed class MagicEffect116() : WallShove("TreasureSkill_116_zaifeng");
public sealed class MagicEffect220() : WallShove("TreasureSkill_419_shipotianjing", buff: 21419);
public sealed class MagicEffect419() : WallShove("TreasureSkill_419_shipotianjing", buff: 21419);

/// <summary>A bolt from the wall through the tapped point that repeatedly hits the enemies around it.</summary>
public sealed class MagicEffect229 : MagicEffect
{
    protected override Steps Act()
    {
        using var bolt = Show("TreasureSkill_229_zhanshe", Wall.positionMid, seconds: Endless);
        using var lane = ShowArea("Card_229", Endless);
        var flight = new Projectile(bolt.gameObject);
        flight.Init(BattleCore.GetTargetPosByTwoPoint(Wall.positionMid, thePos), 60f, false, null);
        while (!flight.destroyed)
        {
            yield return After(0.06f);
            if (flight.destroyed)
                break;
            foreach (var enemy in Enemies.InCircle(flight.transform.position, effectRadius))
                Hit(enemy, value1);
        }
    }
}

/// <summary>Hits random enemies one after another; each hit goes to one of those hit least so far.</summary>
public abstract class FairStrikes(string particle) : MagicEffect
{
    readonly Dictionary<BattleUnit, int> struck = [];

    protected abstract int Count { get; }
    protected abstract void Land(BattleUnit enemy);

    protected override Steps Act()
    {
        using var field = ShowOver(Enemies, $"Card_{id}", Endless);
        for (var i = 0; i < Math.Max(1, Count); i++)
        {
            yield return After(0.1f);
            if (Next() is not { } enemy)
            {
                Show(particle, Battle.t_Center.Position);
                continue;
            }
            Show(particle, enemy.position);
            Land(enemy);
            struck[enemy] = struck.GetValueOrDefault(enemy) + 1;
        }
    }

    BattleUnit? Next()
    {
        var enemies = Enemies.ToList();
        if (enemies.Count == 0)
            return null;
        var least = enemies.Min(enemy => struck.GetValueOrDefault(enemy));
        enemies.RemoveAll(enemy => struck.GetValueOrDefault(enemy) > least);
        return enemies[Battle.RandomRange(0, enemies.Count)];
    }
}
public sealed class MagicEffect230() : FairStrikes("TreasureSkill_230_lengguang")
{
    protected override int Count => (int)Math.Ceiling(value2);

    protected override void Land(BattleUnit enemy)
    {
        Hit(enemy, value1);
        Give(enemy, Buff(1000630).For((float)value3));
    }
}
public sealed class MagicEffect318() : FairStrikes("TreasureSkill_318_zhousha")
{
    protected override int Count => 6;

    protected override void Land(BattleUnit enemy) => HitFor(enemy, Math.Min(enemy.HP / 100 * value2, magicPower * value1));
}

/// <summary>Hits all enemies and pushes them back.</summary>
public sealed class MagicEffect320 : MagicEffect
{
    protected override Steps Act()
    {
        Show("TreasureSkill_320_dahongshui", Vector3.Zero, Space.AngleAxis(-90f, Vector3.UnitX)).Over(Enemies.Area);
        yield return At(1.5f);
        foreach (var enemy in Enemies)
        {
            Hit(enemy, value1);
            Push(enemy, BattleCore.GetForwardByCamp(theCamp), 15f, 1f);
        }
    }
}

/// <summary>Hits all units on the field, friend and foe, and lets them burn for as much damage again.</summary>
public sealed class MagicEffect423 : MagicEffect
{
    protected override Steps Act()
    {
        Show("TreasureSkill_423_hongshui", Vector3.Zero, Space.AngleAxis(-90f, Vector3.UnitX)).Over(Enemies.Area);
        yield return At(1.2f);
        foreach (var unit in Everyone.OffWall)
            if (Hit(unit, value1) is > 0 and var dealt)
                Give(unit, Buff(21423).Worth(dealt / 5));
    }
}

/// <summary>Eight lightning bolts on random enemies; each weakens the enemy it hits.</summary>
public sealed class MagicEffect322 : MagicEffect
{
    protected override Steps Act()
    {
        using var sky = ShowOver(Enemies, "Card_322", Endless);
        for (var i = 0; i < 8; i++)
        {
            yield return After(0.3f);
            if (Enemies.Random() is not { } enemy)
                continue;
            Show("TreasureSkill_322_baleishen", enemy.position);
            Hit(enemy, value1);
            Give(enemy, Buff(21322).For((float)value3).Worth(-value2 / 100));
        }
    }
}

/// <summary>Hits and stuns the enemies in the marked area; bosses are only weakened.</summary>
public sealed class MagicEffect323 : Instant
{
    protected override void Cast()
    {
        thePos.Y = 0f;
        ShowArea("TreasureSkill_323_shihuashengdun");
        foreach (var enemy in Marked(Enemies, length: 60f))
            if (enemy.isBoss)
                Give(enemy, Buff(21323).For((float)value3).Worth(-value2 / 100, -value2 / 100));
            else
            {
                Hit(enemy, value1);
                Give(enemy, Stun((float)value3));
            }
    }
}

/// <summary>Three physical hits on the marked area, each of which lowers the enemies' attack.</summary>
public sealed class MagicEffect328 : MagicEffect
{
    protected override Steps Act()
    {
        ShowArea("TreasureSkill_328_pojun");
        for (var i = 0; i < 3; i++)
        {
            yield return After(0.25f);
            foreach (var enemy in Marked(Enemies, length: 60f))
            {
                Hit(enemy, value1, DamageType.Physics);
                Give(enemy, Buff(21328).For((float)value3).Worth(-value2 / 100));
            }
        }
    }
}

/// <summary>Kills some random enemies with few hit points, who can't be revived; hits those that can't be killed.</summary>
public sealed class MagicEffect338 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "Card_338");
        var weak = Enemies.ToList().FindAll(enemy => enemy.HP <= Self.MagicPower * value1);
        for (var left = Math.Min((int)value2, weak.Count); left > 0; left--)
        {
            var victim = weak[Battle.RandomRange(0, weak.Count)];
            weak.Remove(victim);
            Show("TreasureSkill_338_goujue", victim.position);
            if (Kill(victim, evenSteady: true) || victim.deathTrigger)
                Doom(victim);
            else
                Hit(victim, value1, DamageType.Real);
        }
    }
}

/// <summary>Lightning that resets the card's cooldown if it hits an enemy.</summary>
public sealed class MagicEffect347 : MagicEffect
{
    protected override Steps Act()
    {
        var struck = Enemies.InCircle(thePos, 5f);
        ShowOver(struck, "TreasureSkill_347_honglei");
        yield return At(1.2f);
        var hasHit = false;
        foreach (var enemy in struck)
        {
            Hit(enemy, value1);
            hasHit = true;
        }
        if (hasHit && InHand is { } card)
            master.ReduceCD(magic, card, true, 1);
    }
}

/// <summary>Three waves from the wall, each with a longer reach than the last.</summary>
public sealed class MagicEffect350 : MagicEffect
{
    protected override Steps Act()
    {
        Show("TreasureSkill_350_jingtaohailang", Wall.position - Vector3.UnitX * 20f).Over(Enemies.Area);
        foreach (var (moment, reach) in new[] { (0.6f, 10f), (1.4f, 30f) })
        {
            yield return At(moment);
            foreach (var enemy in Enemies.InMarker(MarkerType.WallForward, thePos, reach, 100f))
            {
                Hit(enemy, value1);
                Push(enemy, Wall.transform.forward, 20f, 2f);
            }
        }
        yield return At(2.2f);
        foreach (var enemy in Enemies)
            Hit(enemy, value1);
    }
}

/// <summary>Lightning after two seconds, with a capped share of the target's maximum hit points as extra damage.</summary>
public sealed class MagicEffect359 : MagicEffect
{
    protected override Steps Act()
    {
        var struck = Enemies.InCircle(thePos, 5f);
        ShowOver(struck, "TreasureSkill_359_poyuleiguang");
        yield return At(2f);
        foreach (var enemy in struck)
            HitFor(enemy, value1 * magicPower + Math.Min(value2 / 100 * enemy.MaxHP, value3 * Self.MagicPower));
    }
}

/// <summary>Spends all mana on one hit of real damage along a line from the wall.</summary>
public sealed class MagicEffect360 : Instant
{
    protected override void Cast()
    {
        var struck = Enemies.InMarker(MarkerType.Direction, thePos, 3f, 100f, Battle.wall!.position);
        ShowOver(struck, "TreasureSkill_360_poshenjian");
        var times = PayAgain() + 1;
        foreach (var enemy in struck)
            Hit(enemy, value1 * times, DamageType.Real);
    }
}

/// <summary>Two lines close in on the tapped row and push the enemies toward it; those near it at the end are hit.</summary>
public sealed class MagicEffect362 : MagicEffect
{
    protected override Steps Act()
    {
        thePos.Z = 0f;
        ShowOver(Enemies, "TreasureSkill_362_qiankunhuandong");
        var (left, right, step) = (thePos.X - 72f, thePos.X + 72f, 120f * BattleConst.deltaTime2);
        var herded = new HashSet<BattleUnit>();
        while (true)
        {
            yield return NextTick;
            (left, right) = (left + step, right - step);
            if (left >= right)
                break;
            foreach (var enemy in Enemies)
            {
                if (herded.Contains(enemy) || enemy.position.X >= left && enemy.position.X <= right)
                    continue;
                herded.Add(enemy);
                Push(enemy, BattleCore.GetForwardByCamp(enemy.position.X < left ? 2 : 1), 20f, 1f);
            }
        }
        foreach (var enemy in Enemies)
            if (Math.Abs(enemy.position.X - thePos.X) < enemy.bodyRadius + 3f)
                Hit(enemy, value1);
    }
}

/// <summary>Hits all enemies, those marked by MagicEffect368 for double damage.</summary>
public sealed class MagicEffect370 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "Card_370");
        foreach (var enemy in Enemies)
        {
            Hit(enemy, enemy.IsTheBuffExist(21368) ? value1 * 2 : value1);
            Show("TreasureSkill_370_jingshiqu", enemy);
        }
    }
}

/// <summary>Hits the enemy with the fewest hit points; each kill gives mana and causes the next hit.</summary>
public sealed class MagicEffect372 : MagicEffect
{
    protected override Steps Act()
    {
        while (true)
        {
            yield return After(0.1f);
            if (Enemies.OffWall.Weakest() is not { } victim)
                yield break;
            Show("TreasureSkill_372_xiuluozhan", victim);
            yield return After(0.35f);
            if (victim.deathTrigger || victim.IsDead)
                yield break;
            Hit(victim, value1, DamageType.Physics);
            if (!victim.deathTrigger)
                yield break;
            master.RecoverMana(false, value2, magic);
        }
    }
}

/// <summary>Hits the enemies on a line from the wall, then keeps hitting and slowing those on it until the effect ends.</summary>
public sealed class MagicEffect376 : MagicEffect
{
    Targets Cut => Enemies.InMarker(MarkerType.Direction, thePos, 5f, 100f, Battle.wall!.position);

    protected override Steps Act()
    {
        ShowOver(Cut, "TreasureSkill_376_xukongduan", (float)value3);
        foreach (var enemy in Cut)
            Hit(enemy, value1);
        var end = At((float)value3);
        for (var pulse = After(0.33f); pulse <= end; pulse = After(0.33f))
        {
            yield return pulse;
            foreach (var enemy in Cut)
            {
                Hit(enemy, value2);
                Give(enemy, Slow());
            }
        }
        yield return end;
    }
}

/// <summary>Explodes after two seconds: with full damage inside the marker, with a share of it farther out.</summary>
public sealed class MagicEffect377 : MagicEffect
{
    protected override Steps Act()
    {
        using (ShowArea("TreasureSkill_377_chuangshixingbao01", Endless))
            yield return At(2f);
        var around = Enemies.InCircle(thePos, 15f);
        ShowOver(around, "TreasureSkill_377_chuangshixingbao02");
        var inside = Enemies.InCircle(thePos, effectRadius).ToList();
        foreach (var enemy in inside)
            Hit(enemy, value1);
        foreach (var enemy in around)
            if (!inside.Contains(enemy))
                Hit(enemy, value1 * value2 / 100);
    }
}

/// <summary>A line that sweeps from the wall over the field and hits each enemy once; all mana left adds to the damage.</summary>
public abstract class Sweep(string particle) : MagicEffect
{
    const float Speed = 40f, Lasts = 2f;

    protected override Steps Act()
    {
        var line = Wall.position.X;
        ShowOver(Enemies, particle, Lasts);
        var layers = PayAgain() + 1;
        var struck = new HashSet<BattleUnit>();
        for (int tick = 0, last = Ticks(Lasts); tick < last; tick++)
        {
            yield return NextTick;
            line -= Speed * BattleConst.deltaTime2;
            foreach (var enemy in Enemies)
                if (!enemy.deathTrigger && Math.Abs(enemy.position.X - line) <= 2f && struck.Add(enemy))
                {
                    Hit(enemy, value1 * layers);
                    if (enemy.deathTrigger)
                        Fell();
                }
        }
    }

    protected virtual void Fell() { }
}
public sealed class MagicEffect378() : Sweep("TreasureSkill_378_mieshi");

/// <summary>Each kill gives mana and a layer of a shield for the wall.</summary>
public sealed class MagicEffect403() : Sweep("TreasureSkill_403_rongweiyilu")
{
    protected override void Fell()
    {
        master.RecoverMana(false, value2, magic);
        Give(Wall, Buff(21403).Worth(magicPower * value1));
    }
}

/// <summary>Two hits in front of the wall; the second deals more damage the more hit points its target has lost.</summary>
public sealed class MagicEffect380 : MagicEffect
{
    Targets Ahead => Enemies.InMarker(MarkerType.WallForward, thePos, effectRadius, 100f);

    protected override Steps Act()
    {
        ShowOver(Ahead, "TreasureSkill_380_yanyue");
        yield return At(0.1f);
        foreach (var enemy in Ahead)
            Hit(enemy, value1, DamageType.Physics);
        yield return At(0.6f);
        foreach (var enemy in Ahead)
            HitFor(enemy, Math.Min(value2 * (enemy.MaxHP - enemy.HP) / 100, magicPower * value3), DamageType.Physics);
    }
}

/// <summary>A blade that flies to the farthest enemy; if it kills him, the card's mana is refunded and its cooldown reset.</summary>
public sealed class MagicEffect386 : MagicEffect
{
    public override void StartUp()
    {
        if (Battle.GetTheFarthestUnit(Battle.GetWall(master.camp)!, 3 - theCamp, out _, true, true) is not { } target)
        {
            RemoveSelf();
            return;
        }
        Show("Card_386", target, seconds: 1.5f);
        var blade = Show("TreasureSkill_386_zonghengwanli", Self.positionMid, seconds: Endless);
        new Projectile(blade.gameObject).Init(target, null, 50f, false, null, null, () => Arrive(target, blade));
    }

    void Arrive(BattleUnit target, Particle blade)
    {
        if (!target.IsDead)
        {
            Hit(target, Enemies.Count() == 1 ? value1 * 2 : value1);
            if (target.deathTrigger && InHand is { } card)
            {
                master.ReduceCD(magic, card, true, 1);
                Refund(1);
            }
        }
        blade.Delete();
        Show("TreasureSkill_386_zonghengwanli_02", target.position);
        RemoveSelf();
    }
}

/// <summary>One hit whose damage is shared among the enemies in the marked area.</summary>
public sealed class MagicEffect394 : Instant
{
    protected override int Side => master.camp;

    protected override void Cast()
    {
        ShowArea("TreasureSkill_394_bixuedanxin");
        var share = Math.Max(1, Marked(Enemies).Count());
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1 / share, DamageType.Physics);
    }
}

/// <summary>Removes the enemies' positive buffs and deals damage for each; then hits all but bosses.</summary>
public sealed class MagicEffect396() : AreaStrike("TreasureSkill_396_powangshenyan")
{
    protected override int Side => master.camp;

    protected override void Land(BattleUnit enemy)
    {
        var before = Blessings(enemy);
        enemy.DispelAllBuffs(BuffTag.Positive);
        if (before - Blessings(enemy) is > 0 and var lost)
            Hit(enemy, value2 * lost);
        if (!enemy.isBoss)
            Hit(enemy, value1);
    }

    static int Blessings(BattleUnit unit) => unit.buffManager.buffList.Count(static buff => buff.tag == BuffTag.Positive);
}

/// <summary>Hits one random enemy; waits until there is one.</summary>
public sealed class MagicEffect397 : MagicEffect
{
    protected override Steps Act()
    {
        while (true)
        {
            yield return NextTick;
            if (Enemies.Random() is not { } enemy)
                continue;
            Show("TreasureSkill_397_dapoqiankun", enemy.position);
            Hit(enemy, value1);
            yield break;
        }
    }
}

/// <summary>Stars aimed at random enemies; each hits and stuns the enemies around its landing point.</summary>
public sealed class MagicEffect405 : MagicEffect
{
    protected override Steps Act()
    {
        var falling = new Queue<(int Lands, Vector3 Place)>();
        for (int left = (int)value2, next = After(0.1f), pause = 0; ;)
        {
            yield return NextTick;
            if (age == next)
            {
                // The tick in which no further star is aimed delays the stars in the air by one tick.
                if (left-- <= 0 || Enemies.Random() is not { } enemy)
                {
                    pause = 1;
                    continue;
                }
                next = After(0.1f);
                falling.Enqueue((Then(0.8f), enemy.position));
                ShowOver(Enemies.InCircle(enemy.position, 5f), "TreasureSkill_405_qunxingyunluo");
            }
            while (falling.Count > 0 && falling.Peek().Lands + pause <= age)
                foreach (var struck in Enemies.InCircle(falling.Dequeue().Place, 5f))
                {
                    Hit(struck, value1);
                    Give(struck, Stun((float)value3));
                }
            if (falling.Count == 0 && pause > 0)
                yield break;
        }
    }
}

/// <summary>Hits a band along one axis of the field, and again those who are also in the last band along the other axis.</summary>
public abstract class Crossing(int own, int other, string particle) : Instant
{
    const int MostLayers = 9;

    protected override void Cast()
    {
        thePos = OnAxis(thePos);
        ShowArea(particle);
        var layers = PayAgain(MostLayers) + 1;
        var struck = Marked(Enemies).ToList();
        foreach (var enemy in struck)
            Hit(enemy, value1 * layers);
        // Added to a buff that is still there, the new one would keep the old position.
        Unbuff(Self, own);
        Force(Self, Buff(own).Worth(thePos.X, thePos.Y, thePos.Z, effectRadius, (int)markerType));
        if (Self.GetBuffById(other) is { effects: [var x, var y, var z, var range, var shape, ..] })
        {
            var last = new Vector3((float)x.value1, (float)y.value1, (float)z.value1);
            foreach (var enemy in Enemies.InMarker((MarkerType)(int)shape.value1, last, (float)range.value1, 100f, Battle.wall!.position))
                if (struck.Contains(enemy))
                    Hit(enemy, value1, DamageType.Real);
            Show("TreasureSkill_406_huntianduanjie_2", thePos + last with { Y = -thePos.Y });
        }
    }

    protected abstract Vector3 OnAxis(Vector3 place);
}
public sealed class MagicEffect406() : Crossing(own: 21406, other: 21411, "TreasureSkill_406_huntianduanjie_1")
{
    protected override Vector3 OnAxis(Vector3 place) => place with { Z = 0f };
}
public sealed class MagicEffect411() : Crossing(own: 21411, other: 21406, "TreasureSkill_411_kaitianpijie")
{
    protected override Vector3 OnAxis(Vector3 place) => place with { X = 0f };
}

/// <summary>Hits the enemies in the area; each kill strengthens the commander.</summary>
public sealed class MagicEffect415 : Instant
{
    protected override void Cast()
    {
        ShowArea("TreasureSkill_415_sifangshazhen");
        foreach (var enemy in Enemies.WithWalls.OffWall.InCircle(thePos, effectRadius))
        {
            Hit(enemy, value1);
            if (enemy.deathTrigger)
                Give(Self, Buff(21415).For((float)value3).Worth(value2 / 100));
        }
    }
}

/// <summary>Removes the positive buffs of the enemy with the most hit points, then hits and weakens him.</summary>
public sealed class MagicEffect416 : Instant
{
    protected override void Cast()
    {
        if (Enemies.WithWalls.OffWall.Strongest() is { } enemy)
        {
            Show("TreasureSkill_416_pozhouyinzhen", enemy.position);
            enemy.DispelAllBuffs(BuffTag.Positive);
            Hit(enemy, value1);
            Give(enemy, Buff(21416).For((float)value2));
        }
    }
}

/// <summary>Kills all enemies but the bosses, then hits the bosses once for each kill, up to value2 times.</summary>
public sealed class MagicEffect422 : MagicEffect
{
    protected override Steps Act()
    {
        ShowOver(Enemies, "TreasureSkill_422_zhigaoshenquan");
        var (blows, bosses) = (0, new List<BattleUnit>());
        foreach (var enemy in Enemies.OffWall)
            if (enemy.isBoss)
                bosses.Add(enemy);
            else if (Kill(enemy, evenSteady: true))
                blows++;
        for (blows = Math.Min(blows, (int)value2); blows > 0; blows--)
        {
            yield return After(0.2f);
            foreach (var boss in bosses)
            {
                Hit(boss, value1);
                Show("TreasureSkill_422_zhigaoshenquan_1", boss.position, seconds: 2f);
            }
        }
    }
}

/// <summary>Throws a gift at a random unit: strengthens an ally, hits an enemy.</summary>
public sealed class MagicEffect427 : Instant
{
    protected override void Cast()
    {
        if (Everyone.Random() is { } unit)
        {
            var isFriend = unit.camp == theCamp;
            var gift = isFriend ? null : HitOf(0, value1 * magicPower);
            Show("Card_427", unit, seconds: 1.5f);
            Throw("Hero_10514_Tskill1", Self.position, unit, gift, 30f,
                then: isFriend ? () => Give(unit, Buff(21427).Worth(value1 * magicPower)) : null);
        }
    }
}
