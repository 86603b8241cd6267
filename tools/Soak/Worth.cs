namespace Quillmark.Soak;

/// <summary>
/// What each card is worth. Two wounded heroes, one who has fallen and the wall stand against four enemies; everybody strikes once a second. The
/// commander's gun fires at a boss who stands apart, so that nobody is pushed into its way. The same fight with and without the card tells what it did, at a magic power of 100.
/// </summary>
static class Worth
{
    const int Seconds = 12;

    /// <summary>A card that waits longer than the fight lasts.</summary>
    const int Slow = 401;

    /// <summary>A skill that nobody casts here, but whose time runs.</summary>
    const int Skill = 103283;

    /// <summary>Chance evens out over as many fights.</summary>
    const int Fights = 6;

    /// <summary>What one fight came to; of two fights the difference counts.</summary>
    /// <param name="Damage">Hit points that the enemies lost.</param>
    /// <param name="Life">Hit points that the own side has: healed, or never lost.</param>
    /// <param name="Shield">The most that shields held at once.</param>
    /// <param name="Held">Seconds in which enemies could do nothing.</param>
    /// <param name="Sooner">Seconds by which cards and skills are nearer.</param>
    /// <param name="Mana">Mana that is there in the end, and what the card cost.</param>
    readonly record struct Sum(double Damage, double Life, double Shield, double Held, double Sooner, double Mana)
    {
        public static Sum operator +(Sum a, Sum b) =>
            new(a.Damage + b.Damage, a.Life + b.Life, a.Shield + b.Shield, a.Held + b.Held, a.Sooner + b.Sooner, a.Mana + b.Mana);

        public static Sum operator /(Sum a, double b) => new(a.Damage / b, a.Life / b, a.Shield / b, a.Held / b, a.Sooner / b, a.Mana / b);

        public static Sum operator -(Sum a, Sum b) =>
            new(a.Damage - b.Damage, a.Life - b.Life, a.Shield - b.Shield, a.Held - b.Held, a.Sooner - b.Sooner, a.Mana - b.Mana);

        /// <summary>In hit points: a second without an enemy saves a blow of 100, and so does a second of a card.</summary>
        public double Points => Damage + Life + 100 * (Held + Sooner) + 20 * Mana;
    }

    public static void Show(Action<string> tell)
    {
        var rows = new ShippedRows();
        var plain = Average(rows, null);
        tell($"{"card",-28}{"damage",8}{"life",7}{"shield",7}{"held",6}{"sooner",7}{"mana",6}{"per mana",10}{"per second",11}  promise");
        foreach (var card in rows.Cards)
        {
            var did = Average(rows, card) - plain;
            tell($"{card.id,4} {card.name,-23}{did.Damage,8:0}{did.Life,7:0}{did.Shield,7:0}{did.Held,6:0.#}{did.Sooner,7:0.#}{did.Mana,6:0}"
                + $"{did.Points / Math.Max(card.Cost, 1),10:0.0}{did.Points / card.CD,11:0.0}  {rows.Descriptions[card.id]}");
        }
    }

    static Sum Average(ShippedRows rows, Card? row) =>
        Enumerable.Range(1, Fights).Aggregate(default(Sum), (sum, seed) => sum + Fight(rows, row, seed)) / Fights;

    static Sum Fight(ShippedRows rows, Card? row, int seed)
    {
        var field = rows.Field(BattleMode.WorldPVE, seed);
        var (battle, commander) = (field.Battle, field.Battle.protagonist!);
        (commander.theUnit.baseMagicPower, commander.theUnit.baseWill, commander.theUnit.baseATK) = (100, 100, 20);
        commander.theUnit.RefreshData();
        BattleUnit[] statues = [.. battle.unitList.Where(static unit => unit.Sneak)];
        BattleUnit[] heroes = [.. Enumerable.Range(0, 3).Select(i => field.Add(1, 20f, i * 3f - 3f, data =>
            (data.id, data.hp, data.deathStay, data.canRebornTimes) = (10999 - i, 3000, true, -1)))];
        BattleUnit[] enemies = [.. Enumerable.Range(0, 5).Select(i => field.Add(2, 17f, i == 4 ? 9f : i * 2f - 3f, data => data.hp = i == 0 ? 800 : 5000 * i))];
        battle.boss = enemies[4];
        foreach (var statue in statues)
            statue.KillDirectly(statue, true, true, true);
        BattleInput.Source = step => new BattleInput(step % 25 == 0, step % 25 == 0, step % 25 == 5, true, battle.boss.position, false);
        for (var slot = 0; slot < 5; slot++)
        {
            var card = (slot == 0 && row != null ? row : rows.Card(Slow)).Clone();
            (card.master, card.slotIndex, card.accTimeForCD) = (commander, slot, slot == 0 ? card.CD : 0f);
            commander.magicCards[slot] = card;
        }
        foreach (var hero in heroes)
            hero.AddSkill(rows.Skill(Skill));
        heroes[0].HP = 1000;
        heroes[1].HP = 2000;
        heroes[2].KillDirectly(heroes[2], false, true, false);
        commander.wall.baseHP = 2e4;
        field.Ticks(75);
        (commander.mana, commander.manaRecoverSpd, commander.wall.HP) = (60, 0, 1e4);

        double Life(IEnumerable<BattleUnit> units) => units.Sum(static unit => unit.IsDead ? 0 : Math.Max(unit.HP, 0));
        BattleUnit[] own = [.. heroes, commander.wall];
        var (enemiesHad, ownHad, shield, held) = (Life(enemies), Life(own), 0.0, 0.0);
        if (row != null)
            commander.UseMagic(0, enemies[1].position);
        for (var tick = 1; tick <= Seconds * 25; tick++)
        {
            field.Ticks(1);
            shield = Math.Max(shield, own.Sum(static unit => unit.Shield));
            held += enemies.Count(static enemy => !enemy.IsDead && (enemy.IsStun || enemy.IsFear || enemy.IsConfuse || enemy.CantAttack)) / 25.0;
            if (tick % 25 != 0)
                continue;
            for (var i = 0; i < enemies.Length; i++)
            {
                var (enemy, target) = (enemies[i], enemies[i].LockedUnit ?? (i < 3 ? heroes[i] : commander.wall));
                if (!enemy.IsDead && !enemy.IsStun)
                    BattleCore.HandlePackage(target.IsDead ? commander.wall : target, new DamagePackage(enemy));
                if (i < 3 && !heroes[i].IsDead)
                    BattleCore.HandlePackage(enemy.IsDead ? battle.boss : enemy, new DamagePackage(heroes[i]));
            }
        }
        return new Sum(enemiesHad - Life(enemies), Life(own) - ownHad, shield, held,
            commander.magicCards.Skip(1).Sum(static card => Math.Min(card!.accTimeForCD, card.CD))
                + heroes.Take(2).Sum(static hero => hero.skills[0].accTimeForCD), commander.mana + (row?.Cost ?? 0));
    }
}
