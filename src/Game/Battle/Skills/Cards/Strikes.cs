namespace Quillmark;

// Cards that strike once, or a few times: at a place, at somebody, or at everybody.

/// <summary>One strike on everybody in the marked area, at once or after a moment.</summary>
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

/// <summary>Stuns whoever it strikes; bosses recover in half the time.</summary>
public sealed class MagicEffect313() : AreaStrike("TreasureSkill_313_qianjun", after: 0.4f)
{
    protected override void Land(BattleUnit enemy)
    {
        base.Land(enemy);
        Force(enemy, Stun((float)value3 * (enemy.isBoss ? 0.5f : 1f)));
    }
}

/// <summary>Stuns first, and takes longer to come back with each use.</summary>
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

/// <summary>A reaper goes along the middle of the field: the nearly dead fall, and each gives mana back.</summary>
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

/// <summary>Disarms; the weaker they are, the longer.</summary>
public sealed class MagicEffect119() : AreaStrike("TreasureSkill_119_weixia")
{
    protected override void Land(BattleUnit enemy)
    {
        var power = value1 * magicPower;
        Give(enemy, Silence((float)Math.Max(1, power > 0 ? value3 - Math.Truncate(enemy.ATK / power) : 1)));
    }
}

/// <summary>All with less life than this fall at once, and give mana back.</summary>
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

/// <summary>Strikes that fall on everybody once before they fall on anybody twice, and burn.</summary>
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

/// <summary>A wind along the march; who can't be moved is struck twice as hard.</summary>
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

/// <summary>A blast that is weaker farther out, and throws up.</summary>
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

/// <summary>A shove from the wall, as far as it looks.</summary>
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

/// <summary>A bolt that burns all near its way, again and again.</summary>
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

/// <summary>Strikes that always seek those whom they have struck least.</summary>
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

/// <summary>A flood washes all enemies back.</summary>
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

/// <summary>A flood that spares nobody, and leaves them cold.</summary>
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

/// <summary>Eight thunderbolts on whomever they find.</summary>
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

/// <summary>A gaze that turns to stone; bosses only grow weak.</summary>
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

/// <summary>Three blows that break the ranks.</summary>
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

/// <summary>Ends some of the weak, for good.</summary>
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

/// <summary>Thunder that is soon ready again when it hits.</summary>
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

/// <summary>Three waves, each farther than the last.</summary>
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

/// <summary>Thunder after two seconds; it also takes a share of the struck one's life.</summary>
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

/// <summary>All the mana in one blow that nothing stops.</summary>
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

/// <summary>Two walls close in and herd the enemies to the middle, where they are struck.</summary>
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

/// <summary>Strikes all; the marked twice as hard.</summary>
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

/// <summary>Strikes the weakest; as long as they fall it goes on, and gives mana.</summary>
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

/// <summary>A cut from the wall that stays open.</summary>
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

/// <summary>A star gathers and bursts.</summary>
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

/// <summary>A line sweeps from the wall over the field; spare mana makes it heavier.</summary>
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

/// <summary>Whoever falls gives mana and a layer for the wall.</summary>
public sealed class MagicEffect403() : Sweep("TreasureSkill_403_rongweiyilu")
{
    protected override void Fell()
    {
        master.RecoverMana(false, value2, magic);
        Give(Wall, Buff(21403).Worth(magicPower * value1));
    }
}

/// <summary>Two cuts before the wall; the second hurts the wounded more.</summary>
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

/// <summary>A blade that seeks the farthest enemy; when he falls the card costs nothing.</summary>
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

/// <summary>One blow, shared by all whom it hits.</summary>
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

/// <summary>Strips them of what strengthens them; each loss hurts.</summary>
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

/// <summary>Strikes somebody, as soon as there is anybody.</summary>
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

/// <summary>Stars aimed at enemies. They land where those stood, and stun.</summary>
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
                // The stars in the air hang still for the moment in which no other is aimed.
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

/// <summary>
/// A strike along one of the field's axes. Where it crosses the last one along the other, nothing stops it. Spare mana makes it heavier.
/// </summary>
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
        // One that is still there would keep the place of the strike before.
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

/// <summary>Each kill strengthens the commander.</summary>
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

/// <summary>Strikes the strongest, stripped of his blessings.</summary>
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

/// <summary>All small enemies fall; the bosses pay for each.</summary>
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

/// <summary>A gift for somebody: a friend is strengthened, an enemy hurt.</summary>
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
