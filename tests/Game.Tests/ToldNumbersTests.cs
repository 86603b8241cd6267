namespace Quillmark.Game.Tests;

using System.Globalization;
using System.Text.RegularExpressions;

/// <summary>What a card or the gun's magic tells of its power is what a battle shows.</summary>
public sealed partial class ToldNumbersTests
{
    const double Power = 1000;

    /// <summary>
    /// Cards whose power shows only when something happens that this battle lacks: a blow, a shot, a kill, somebody who rises or enters.
    /// </summary>
    static readonly int[] later =
    [
        121, 123, 202, 206, 212, 213, 224, 305, 317, 319, 326, 334, 338, 359, 363, 368, 369, 371, 380, 401, 409, 1304, 1306, 1308,
    ];

    /// <summary>Each amount of damage, healing, shield or strength that somebody got, and the sum that he got of each.</summary>
    readonly List<double> amounts = [];

    [Fact]
    public void EachCardAndMagicIsAsStrongAsItsTextSays()
    {
        var (rows, wrong) = (new ShippedRows(), new List<string>());
        foreach (var row in rows.Cards)
            if (!later.Contains(row.id))
                Check(row.id, rows.Descriptions[row.id], [row.value1, row.value2, row.value3],
                    (battle, _) => battle.UseMagic(With(row.Clone(), battle.protagonist!), new Vector3(20.5f, 0f, 0f)));
        // The third kind of magic fires the gun.
        foreach (var (id, trigger) in rows.Triggers.Where(static magic => magic.Key < 24000))
            Check(id, rows.Descriptions[id], [trigger.magicData!.value2 / 100],
                (battle, enemy) => battle.TriggerMagic(trigger.magicData, enemy, battle.protagonist!));
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        void Check(int id, string text, double[] values, Action<BattleManager, BattleUnit> use)
        {
            var told = Powers().Matches(text).Select(match => values[match.Value[1] - 'x'] * Power).ToArray();
            if (told.Length == 0)
                return;
            Watch(rows, use);
            wrong.AddRange(from power in told
                where !amounts.Exists(amount => Math.Abs(amount - power) < power * .03)
                select $"{id}, {text} Told {power:0.#}, seen {string.Join(' ', amounts.Select(static amount => $"{amount:0.#}").Distinct())}");
        }
    }

    /// <summary>
    /// Cards are four times as strong against the world's boss, but not those that cast themselves behind another card. The gun fires only in
    /// whole ticks.
    /// </summary>
    [Fact]
    public void ABattlesListNamesThePowerOfCardsThereAndSteadyHandTheTruePace()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        // The player's own magic would change the pace, too.
        game.Script("Player.fitted[3] = nil");
        game.Script("Player.cards[#Player.cards + 1], Player.passives[1] = setmetatable({ id = 110 }, { __index = Player.cards[1] }), 110");
        game.Fight(BattleMode.WorldPVE);
        game.UntilBattle();
        var (battle, commander) = (BattleManager.Instance, BattleManager.Instance.protagonist!);
        var card = commander.magicCards[0]!;
        foreach (var (power, id) in new[] { (card.value1 * 4, card.id), (card.passiveCard!.value1, card.passiveCard.id) })
            Assert.Equal(power * commander.theUnit.baseMagicPower, Convert.ToDouble(game.Script($"""
                local _, _, _, rows = getStrengthenDataByTab(3)
                for _, row in ipairs(rows) do
                  if row.instanceID == {id} then return row.magicPower end
                end
                """)), precision: 3);

        var hits = new HashSet<string>();
        // Without what this battle's rule adds to everybody's attack.
        battle.unitList.ForEach(unit => unit.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
            hits.Add($"{hit.source.unitName} {hit.damageNum / hit.source.ATK * hit.source.baseATK:0}")));
        var shots = 0;
        commander.aa.events.On(Ev.Shoot, (_, _) => shots++);
        game.Until(static () => BattleManager.Instance.boss is { prepareing: false }, "the gun has a target");
        // His skills would slow the gun down.
        battle.boss!.SetAI(new FoolishAI());
        foreach (var level in (int[])[1, 30, 100])
        {
            commander.SetStartAutoAttack((float)(1 / (double)game.Script($"return getEquipTriggerDataByIdAndLv(24001, {level}).value1")!));
            var (start, first) = (battle.BattleTime, shots);
            game.Until(() => battle.BattleTime >= start + 10f, "ten seconds have passed");
            var told = double.Parse((string)game.Script($"return Kinds.triggers.Facts({{ id = 24001, level = {level} }})[1].now")!,
                CultureInfo.InvariantCulture);
            Assert.InRange(shots - first, told * 10 - 1, told * 10 + 1.5);
        }
        // The first fairy and the gun strike for what their pages say.
        foreach (var (who, number) in new[] { (commander.fairyLeft!.theUnit, "Kinds.fairies.Facts(Player.Own('fairies', Player.beside[1]))[1].now"),
            (commander.theUnit, "Kinds.equipment.Facts({ id = 1, thing = Player.equipment[1] })[2].now") })
            Assert.Contains($"{who.unitName} {game.Script($"return {number}"):0}", hits);
    }

    [GeneratedRegex(@"\{[xyz]\}")]
    private static partial Regex Powers();

    static Card With(Card card, Protagonist master)
    {
        card.master = master;
        return card;
    }

    void Watch(ShippedRows rows, Action<BattleManager, BattleUnit> use)
    {
        var field = rows.Field(BattleMode.WorldPVE);
        var (battle, commander) = (field.Battle, field.Battle.protagonist!);
        BattleInput.Source = static _ => default;
        foreach (var gun in (AutoAttack?[])[commander.aa, commander.fairyLeft, commander.fairyRight, commander.fairyLeft2,
            commander.fairyRight2])
            gun?.SetStopAutoAttack();
        (commander.theUnit.baseMagicPower, commander.theUnit.baseWill, commander.theUnit.baseCriticalRate) = (Power, 1e6, 0);
        // The statues would be the weakest on the field.
        foreach (var statue in battle.unitList.Where(static unit => unit.Sneak))
            statue.HP = statue.baseHP = 1e9;
        BattleUnit[] all =
        [
            .. Enumerable.Range(0, 4).Select(i => field.Add(2, 19f + i, i - 1f, static data => (data.hp, data.will) = (1e6, .001))),
            .. Enumerable.Range(0, 2).Select(i => field.Add(1, 22f, i, static data => (data.id, data.hp) = (10999, 1e5))), battle.wall!,
            commander.theUnit,
        ];
        (battle.boss, all[4].HP) = (all[3], all[4].HP - 1);
        field.Ticks(2);
        // With mana left, some cards would strike more than once.
        commander.mana = 0;
        amounts.Clear();
        var sums = new double[all.Length * 2];
        void Note(int who, double amount)
        {
            amounts.Add(amount);
            sums[who] += amount;
        }
        for (var i = 0; i < all.Length; i++)
        {
            var who = i;
            all[i].events.On(Ev.AfterSufferDamage, (_, _, dealt) => Note(who, dealt));
            all[i].events.On(Ev.GetRecover, heal => Note(all.Length + who, heal.ATk));
        }
        var before = all.Select(static unit => (unit.ATK, unit.MagicPower)).ToArray();
        use(battle, all[0]);
        for (var tick = 0; tick < 250; tick++)
        {
            field.Ticks(1);
            for (var i = 0; i < all.Length; i++)
                amounts.AddRange([all[i].Shield, Math.Abs(all[i].ATK - before[i].ATK), Math.Abs(all[i].MagicPower - before[i].MagicPower)]);
        }
        amounts.AddRange([.. sums, sums[..all.Length].Sum()]);
    }
}
