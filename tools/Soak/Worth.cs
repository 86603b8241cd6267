namespace Quillmark.Soak;

/// <summary>
/// Measures what each card is worth. Five heroes of the first level, a commander who fires twice a second and a wall fight a crowd and its
/// boss. Some units are wounded, one hero is dead, and another card follows soon. The difference between the fight with and without a card
/// is what the card does.
/// </summary>
static class Worth
{
    const int Seconds = 15, Seeds = 24, Boss = 7;

    /// <summary>The card that is played after each of them, a great strike; and the one in all other places.</summary>
    const int FollowingCard = 416, FillerCard = 303;

    const double HadMana = 60;

    /// <summary>A skill whose cooldown is measured, though it isn't cast; and how much its seconds count against a card's.</summary>
    const int Skill = 103283, SkillSecond = 2;

    /// <summary>Heroes without effects of chance: three on the ground, two on the wall.</summary>
    static readonly int[] Team = [10007, 10325, 10102, 10204, 10103];

    /// <summary>The buff that keeps a boss from being moved.</summary>
    const int NothingMoves = 99998;

    /// <summary>The buffs with which some cards mark enemies for others.</summary>
    static readonly int[] Marks = [1000621, 21368];

    /// <summary>How many hit points a card should bring per mana and per second of cooldown, and how much more by rank.</summary>
    public const double Fair = 40, Rank = 0.1;

    /// <summary>Where the card is played.</summary>
    enum Aim { Crowd, Own, Boss }

    /// <summary>What happened in a fight. The difference between two fights is what counts.</summary>
    /// <param name="Damage">Hit points that the enemies lost.</param>
    /// <param name="Life">Hit points that the own side has: healed, or never lost.</param>
    /// <param name="Sooner">Seconds by which other cards are ready sooner.</param>
    /// <param name="Mana">Mana that came back.</param>
    readonly record struct Sum(double Damage, double Life, double Sooner, double Mana)
    {
        public static Sum operator +(Sum a, Sum b) => new(a.Damage + b.Damage, a.Life + b.Life, a.Sooner + b.Sooner, a.Mana + b.Mana);
        public static Sum operator -(Sum a, Sum b) => new(a.Damage - b.Damage, a.Life - b.Life, a.Sooner - b.Sooner, a.Mana - b.Mana);
        public static Sum operator /(Sum a, double b) => new(a.Damage / b, a.Life / b, a.Sooner / b, a.Mana / b);

        public double Points => Damage + Life + Fair * (Sooner + Mana);
    }

    public static async Task<int> Show(string[] cards)
    {
        var lines = new List<string>();
        await Workers.Run(Workers.Count, i => ["work", "worth", $"{i}", $"{Workers.Count}", .. cards], line =>
        {
            lines.Add(line);
            return true;
        });
        Console.WriteLine("card                  rank mana  sec  damage   life sooner mana  worth  fair  promise");
        foreach (var line in lines.Order())
            Console.WriteLine(line);
        return 0;
    }

    public static async Task<int> ShowGear()
    {
        var rows = new List<(string Kind, string Id, string Damage, string Life, double Points, string Text)>();
        var errors = await Workers.Run(Workers.Count, i => ["work", "gear", $"{i}", $"{Workers.Count}"], line =>
        {
            if (line.Split('\t') is not [var kind, var id, var damage, var life, var points, var text])
                return false;
            rows.Add((kind, id, damage, life, Workers.Number(points), text));
            return true;
        });
        foreach (var kind in rows.GroupBy(static row => row.Kind).OrderBy(static kind => kind.Key))
        {
            var usual = kind.Average(static row => row.Points);
            Console.WriteLine($"{kind.Key,-23}damage   life  worth of the usual {usual:0}");
            foreach (var row in kind.OrderBy(static row => row.Id))
                Console.WriteLine(FormattableString.Invariant(
                    $"{row.Id,-22}{row.Damage,7}{row.Life,7}{row.Points,7:0}{row.Points / usual,6:0.00}  {row.Text}"));
        }
        return Workers.Conclude(errors);
    }

    /// <summary>A worker's share of the cards.</summary>
    public static void Play(int worker, int workers, int[] ids, Action<string> tell)
    {
        var rows = new ShippedRows();
        var plain = Enumerable.Range(0, Seeds).Select(seed => Fight(rows, null, seed, Aim.Crowd)).ToArray();
        foreach (var card in rows.Cards.Where(card => ids.Length == 0 || ids.Contains(card.id)).Where((_, i) => i % workers == worker))
        {
            Aim[] aims = card.markerType switch
            {
                MarkerType.Circle => [Aim.Crowd, Aim.Own],
                MarkerType.Direction => [Aim.Crowd, Aim.Boss],
                _ => [Aim.Crowd],
            };
            var did = aims.Select(aim => Enumerable.Range(0, Seeds)
                .Aggregate(default(Sum), (sum, seed) => sum + (Fight(rows, card, seed, aim) - plain[seed])) / Seeds)
                .MaxBy(static sum => sum.Points);
            var fair = Fair * (card.Cost + card.CD) * (1 + Rank * (card.quality - 1));
            var row = FormattableString.Invariant($"{card.id,4} {card.name,-23}{card.quality,2}{card.Cost,4:0}{card.CD,4:0}");
            var sum = FormattableString.Invariant($"{did.Damage,8:0}{did.Life,7:0}{did.Sooner,6:0.#}{did.Mana,6:0}{did.Points,7:0}");
            tell(FormattableString.Invariant($"{row}{sum}{did.Points / fair,6:0.00}  {rows.Descriptions[card.id]}"));
        }
    }

    /// <summary>
    /// Measures the other things that a player takes along: triggers, sets and fairies. He taps once a second, and in between the gun fires
    /// by itself, as a new player's does. There is no cannon, and nobody heals or strikes by chance, so things that depend on that add
    /// nothing. A worker's share; reports for each thing its kind and its points.
    /// </summary>
    public static void PlayGear(int worker, int workers, Action<string> tell)
    {
        var rows = new ShippedRows();
        const int firstOfCommander = 200100, idle = 24, steadyHand = 24000;
        var gear = new List<(string Kind, int Id, string Text, Action<Protagonist, BattleUnit> Wear)>();
        foreach (var (id, trigger) in rows.Triggers)
            gear.Add(($"magic {id / 1000}", id, rows.Descriptions[id], (commander, _) =>
            {
                (trigger.accTimeCD, trigger.accCount) = (0f, 0);
                if (id / 1000 == idle)
                    commander.trigger4Magic = trigger.magicData;
                else
                    commander.aa.equipTriggers.Add(trigger);
            }));
        foreach (var (id, text) in rows.Sets)
            gear.Add((id > firstOfCommander ? "commander's set" : "hero's set", id, text,
                (commander, hero) => (id > firstOfCommander ? commander.theUnit : hero).AddSkill(rows.Skill(id))));
        foreach (var (id, fairy) in rows.Fairies)
            gear.Add(("fairy", id, fairy.unitData.name, (commander, _) =>
                commander.fairyLeft!.Init(1, fairy.unitData.Clone(), fairy.normalBullet,
                    fairy.specialBulletTrigger, fairy.specialBulletParam, fairy.specialBullet, null, null, fairy.customTriggers, true)));
        Sum[] Fights(Action<Protagonist, BattleUnit>? wear)
        {
            void Dress(Protagonist commander, BattleUnit hero)
            {
                commander.fairyLeft!.SetStopAutoAttack();
                commander.fairyRight!.SetStopAutoAttack();
                (commander.trigger4Have, commander.trigger4NeedTime, commander.trigger4Magic) =
                    (true, .4f, rows.Triggers[steadyHand].magicData);
                wear?.Invoke(commander, hero);
            }
            return [.. Enumerable.Range(0, Seeds).Select(seed => Fight(rows, null, seed, Aim.Crowd, Dress))];
        }
        var plain = Fights(null);
        var silent = Fights(static (commander, _) => commander.trigger4Have = false);
        foreach (var (kind, id, text, wear) in gear.Where((_, i) => i % workers == worker))
        {
            var did = Fights(wear).Zip(id / 1000 == idle ? silent : plain, static (with, without) => with - without)
                .Aggregate(static (a, b) => a + b) / Seeds;
            tell(FormattableString.Invariant($"{kind}\t{id}\t{did.Damage:0}\t{did.Life:0}\t{did.Points:0}\t{text}"));
        }
    }

    static Sum Fight(ShippedRows rows, Card? row, int seed, Aim aim, Action<Protagonist, BattleUnit>? wear = null)
    {
        var field = rows.Field(BattleMode.WorldPVE, seed);
        var (battle, commander) = (field.Battle, field.Battle.protagonist!);
        foreach (var statue in battle.unitList.Where(static unit => unit.Sneak).ToArray())
            statue.KillDirectly(statue, true, true, true);
        rows.Arm(commander);
        (commander.theUnit.baseCriticalRate, commander.theUnit.baseDirectHitRate) = (0, 0);
        BattleUnit[] heroes = [.. Team.Select((id, i) =>
        {
            var data = rows.Hero(id, 1);
            data.skills = [rows.Skill(Skill)];
            (data.criticalRate, data.directHitRate, data.dodgeRate, data.blockRate, data.counterRate) = (0, 0, 0, 0, 0);
            var hero = Enter(data, 1,
                i < 3 ? new(i == 1 ? 19f : 22f, .1f, i * 5f - 5f) : new(33.8f, 2.5f, i * 13f - 45.5f), new NormalHeroAI());
            (hero.skills[0].skillEffect, hero.skills[0].accTimeForCD) = (null, 0f);
            return hero;
        })];
        foreach (var hero in heroes[3..])
            hero.SetOnWall();
        BattleUnit Come(int i) =>
            Enter(Foe(i), 2, i == Boss ? new(24f, .1f, 9f) : new(14f - i / 4 * 4f, .1f, i % 4 * 4.5f - 7f), new NormalEnemyAI());
        BattleUnit[] enemies = [.. Enumerable.Range(0, Boss + 1).Select(Come)];
        battle.boss = enemies[Boss];
        battle.boss.AddBuff(SingleBuff.Get(NothingMoves, battle.boss)!, true);
        // The boss and two of the shooters aim at the wall; some on both sides strike with magic.
        foreach (var i in (int[])[5, 6, Boss])
            enemies[i].events.On(Ev.Assault, static _ => true);
        foreach (var unit in (BattleUnit[])[enemies[4], enemies[6], heroes[0], heroes[4]])
            unit.events.On(Ev.Attack, static (blow, _) => (blow as DamagePackage)!.damageType = DamageType.Magic);
        var tapEvery = wear == null ? 25 : 50;
        BattleUnit Nearest() => battle.GetTheNearestUnit(commander.wall.position, 2, out _, false, false) ?? battle.boss;
        BattleInput.Source = step => step % tapEvery == 0 ? new BattleInput(true, true, false, true, Nearest().position, false) : default;
        wear?.Invoke(commander, heroes[0]);
        for (var slot = 0; slot < 5; slot++)
        {
            var card = (slot == 0 && row != null ? row : rows.Card(slot <= 1 ? FollowingCard : FillerCard)).Clone();
            (card.master, card.slotIndex, card.accTimeForCD) = (commander, slot, slot == 0 ? card.CD : 0f);
            commander.magicCards[slot] = card;
        }
        battle.searchRange = 12f;
        // With random wounds, no two fights turn at the same moment.
        var dice = new BattleRandom(seed);
        foreach (var unit in heroes[..2].Concat(enemies[..Boss]))
            unit.HP *= dice.NextReal() * .6 + .4;
        heroes[2].KillDirectly(heroes[2], false, true, false);
        commander.wall.HP *= .6;
        commander.magicCards[2]!.useRecord.Add((1, 0f));
        field.Ticks(75);
        foreach (var enemy in enemies[1..4])
            foreach (var mark in Marks)
                enemy.AddBuff(SingleBuff.Get(mark, commander.theUnit)!, true);
        (commander.mana, commander.manaRecoverSpd) = (HadMana, 0);

        double Life(IEnumerable<BattleUnit> units) => units.Sum(static unit => unit.IsDead ? 0 : Math.Max(unit.HP, 0));
        BattleUnit[] own = [.. heroes, commander.wall];
        var (enemiesHad, ownHad) = (Life(enemies), Life(own));
        if (row != null)
            commander.UseMagic(0,
                aim switch { Aim.Own => heroes[0].position, Aim.Boss => battle.boss.position, _ => Crowd(enemies, row.markerRadius) });
        field.Ticks(50);
        var waited = commander.magicCards.Skip(1).Sum(static card => Math.Min(card!.accTimeForCD, card.CD));
        waited += heroes.Sum(static hero => Math.Min(hero.skills[0].accTimeForCD, hero.skills[0].CD)) * SkillSecond;
        var mana = commander.mana + (row?.Cost ?? 0) - HadMana;
        (commander.mana, commander.magicCards[1]!.accTimeForCD) = (commander.maxMana, 99f);
        commander.UseMagic(1, Crowd(enemies, 7f));
        mana += commander.mana;
        BattleUnit[] late = [Come(2), Come(3)];
        enemiesHad += Life(late);
        field.Ticks(Seconds * 25 - 50);
        return new Sum(enemiesHad - Life(enemies) - Life(late), Life(own) - ownHad, waited, mana);

        BattleUnit Enter(UnitData data, int camp, Vector3 place, UnitAIController mind)
        {
            data.deathShowGrave = data.deathStay = camp == 1;
            var unit = battle.CreateOneUnit(camp, place, Space.LookRotation(BattleCore.GetForwardByCamp(camp)), data, true, null, false)!;
            unit.SetAI(mind);
            unit.prepareing = false;
            return unit;
        }
    }

    /// <summary>Two weak enemies, two strong ones, three with a long range, and a boss.</summary>
    static UnitData Foe(int i)
    {
        var (hp, atk, reach) = i switch
        {
            < 2 => (600, 32, 2.5f), < 4 => (2500, 50, 2.5f), < Boss => (1500, 60, 14f), _ => (22000, 300, 2.5f)
        };
        return new UnitData
        {
            id = 2001 + i, name = $"Foe {i}", prefabName = "foe", prefabScale = 1f, unitType = UnitType.Unit,
            radius = i == Boss ? 2f : .6f, movespeed = 4f,
            attacktype = reach > 3f ? AttackType.Ranged : AttackType.Melee, attackRange = reach, atkfrontswing = .45f, attacktime = 1.4f,
            hp = hp, atk = atk, magicPower = 100, dexterity = 40, will = 100,
            directHit = 100, critical = 100, toughness = 100, block = 100, counter = 100, cdReduceMax = 0.5,
            deadTime = 0.5f, canRebornTimes = 0,
        };
    }

    /// <summary>The place where most enemies stand together.</summary>
    static Vector3 Crowd(BattleUnit[] enemies, float radius)
    {
        var standing = Array.FindAll(enemies, static enemy => !enemy.IsDead);
        return standing.Length == 0 ? Vector3.Zero
            : standing.MaxBy(enemy => standing.Count(other => Space.Length(other.position - enemy.position) < radius))!.position;
    }
}
