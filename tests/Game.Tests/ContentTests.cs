namespace Quillmark.Game.Tests;

using System.Reflection;

/// <summary>Checks the shipped tables and scripts through the calls that a battle makes.</summary>
public sealed class ContentTests
{
    /// <summary>Rows have names in English and Chinese; Words.lua has those of the other languages.</summary>
    [Fact]
    public void EveryNameIsTranslatedIntoEveryLanguage()
    {
        using var heard = new Heard(Engine.LogLevel.Warning);
        using var game = new GameRun("ja").StartServices().Start();
        game.LogIn("Ada");
        Assert.DoesNotContain(heard.Lines, static line => line.StartsWith("Words.lua lacks "));
        var words = (string)game.Script("return require 'Words'")!;
        Assert.All(words.Split('\n', StringSplitOptions.RemoveEmptyEntries), static line =>
            Assert.Equal(5, line.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries).Length));
    }

    [Fact]
    public void EveryRowBecomesAValidRecordOfTheBattle()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Empty(game.Errors);
        var wrong = new List<string>();

        foreach (var id in ShippedRows.Ids(game, "MonsterConfig").Concat(ShippedRows.Ids(game, "HeroConfig")))
        {
            var unit = BattleCore.GetUnitData(id);
            if (unit is not { name.Length: > 0, hp: > 0, prefabScale: > 0, will: > 0, toughness: > 0, block: > 0 } || unit.id != id
                || unit.attacktime < unit.atkfrontswing || !HasModel(unit.prefabName))
                wrong.Add($"unit {id}");
            else if (unit.skills.FirstOrDefault(static s => s is not { name.Length: > 0, args: not null, effectID: > 0 }) is { } skill)
                wrong.Add($"skill {skill?.id} of unit {id}");
            if (ReferenceEquals(unit, BattleCore.GetUnitData(id)))
                wrong.Add($"unit {id} is made once only");
        }
        foreach (var id in ShippedRows.Ids(game, "SkillConfig"))
            if (BattleCore.GetSkillData(id, 1) is not { icon.Length: > 0, name.Length: > 0 } skill || skill.args.Any(double.IsNaN))
                wrong.Add($"skill {id}");
        foreach (var id in ShippedRows.Ids(game, "BuffConfig"))
            if (SingleBuff.Get(id, default(BattleUnit)) is not { effects.Count: > 0, duration: not 0 } buff || buff.buffID != id
                || !buff.effects.TrueForAll(static effect => Ev.IsKnownToBuffs(effect.effect)))
                wrong.Add($"buff {id}");
            // A buff without a limit of layers could be renewed throughout a battle and grow without end.
            else if (buff.maxLayer == -1
                && buff.effects.Exists(static effect => effect.effect is not ("mark" or "num" or "BKB" or "CantBePush")))
                wrong.Add($"buff {id} piles up without end");
        foreach (var id in ShippedRows.Ids(game, "BulletConfig"))
            if (BattleCore.GetBulletData(id, 1) is not { trigger: not null, scale: > 0, speed: > 0 } bullet
                || !HasParticle(bullet.bulletParticle) || !HasParticle(BattleCore.GetBulletHitParticleName(bullet.bulletParticle)))
                wrong.Add($"bullet {id}");
        var magic = ShippedRows.Ids(game, "CardConfig").Concat(ShippedRows.Ids(game, "TriggerConfig")).ToHashSet();
        var skills = ShippedRows.Ids(game, "SkillConfig").ToHashSet();
        foreach (var type in typeof(Ability).Assembly.GetTypes().Where(static t => t.IsSubclassOf(typeof(Ability)) && !t.IsAbstract))
            if (int.TryParse(type.Name.AsSpan(type.Name.IndexOfAnyInRange('0', '9') is var at and > 0 ? at : type.Name.Length), out var id)
                && !(type.IsSubclassOf(typeof(MagicEffect)) ? magic : skills).Contains(id) && !type.IsSubclassOf(typeof(CannonEffect)))
                wrong.Add($"{type.Name} has no row");
        foreach (var id in ShippedRows.Ids(game, "CardConfig"))
            if (game.Script($"return GetTableData('CardConfig', {id}).icon") is not string icon || PictureBook.Shared.Find(icon) == null)
                wrong.Add($"icon of card {id}");
        foreach (var id in ShippedRows.Ids(game, "TriggerConfig"))
            if (BattleCore.GetEquipTriggerData(id, 1)?.id != id)
                wrong.Add($"trigger {id}");

        Assert.Empty(wrong);
        Assert.Empty(game.Errors);
    }

    /// <summary>Compares all that stands side by side in lists, among prizes and on a hero's page. The rarity only colours the frame.</summary>
    [Fact]
    public void NoTwoThingsOfAKindHaveTheSamePicture()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Equal("", game.Script("""
            local seen, twins = {}, {}
            local function look(among, one)
              local picture = among .. one.icon:gsub("/%d", "/")
              twins[#twins + 1] = seen[picture] and one.name .. " = " .. seen[picture] or nil
              seen[picture] = one.name
            end
            for _, list in ipairs { "heroes", "cards", "equipment", "triggers", "cannons", "sets", "fairies" } do
              for _, one in ipairs(Kinds[list].All()) do
                look(list, one)
              end
            end
            for id in pairs(GetTableData("HeroConfig")) do
              for _, isAwake in ipairs { false, true } do
                for _, skill in ipairs(Kinds.heroes.Abilities { id = id, thing = { awake = isAwake } }) do
                  look(("%d %s "):format(id, isAwake), skill)
                end
              end
            end
            return table.concat(twins, ", ")
            """));
    }

    /// <summary>
    /// With the shipped rows: no card, trigger or skill makes an enemy stronger, unless it makes him fight his own side. No skill has a bad
    /// effect on its own caster, reads a number that its row lacks, or has one that isn't read.
    /// </summary>
    [Fact]
    public void NoCardTriggerOrSkillHelpsTheEnemy()
    {
        var buffs = new Dictionary<int, SingleBuff>();
        var cards = new Dictionary<int, double[]>();
        var triggers = new List<EquipTriggerData>();
        var skills = new Dictionary<int, SkillData>();
        using (var game = new GameRun().StartServices().Start())
        {
            game.LogIn("Ada");
            ShippedRows.ReadRows(game, buffs, skills);
            foreach (var id in ShippedRows.Ids(game, "CardConfig"))
                cards[id] = [.. ((string)game.Script($"return table.concat(GetTableData('CardConfig', {id}).values, ' ')")!).Split(' ')
                    .Select(double.Parse)];
            foreach (var id in ShippedRows.Ids(game, "TriggerConfig"))
                triggers.Add(BattleCore.GetEquipTriggerData(id, 1)!);
        }
        var wrong = new List<string>();

        void Watch(string name, TestField field, Action<BattleUnit> use)
        {
            foreach (var statue in field.Battle.unitList.Where(static unit => unit.Sneak))
                statue.prepareing = true;
            var enemy = field.Add(2, 2f, change: static data => (data.hp, data.dexterity) = (1e5, 100));
            field.Ticks(1);
            double[] Strength() => [enemy.ATK, enemy.MagicPower, enemy.Dexterity, enemy.MaxHP, enemy.MoveSpeed, enemy.Shield];
            var before = Strength();
            use(enemy);
            for (var tick = 0; tick < 150 && enemy is { IsDead: false, IsConfuse: false }; tick++)
            {
                field.Ticks(1);
                if (enemy.IsConfuse || !Strength().Zip(before).Any(static now => now.First > now.Second))
                    continue;
                wrong.Add($"{name}: buffs {string.Join(' ', enemy.buffManager.buffList.Select(static buff => buff.buffID))}");
                break;
            }
        }

        void Command(string name, Action<Protagonist, BattleUnit> use)
        {
            var field = ShippedRows.FieldWith(buffs, skills, BattleMode.WorldPVE);
            var commander = field.Battle.protagonist!;
            BattleInput.Source = static _ => default;
            (commander.theUnit.baseMagicPower, commander.theUnit.baseWill) = (100, 100);
            commander.theUnit.RefreshData();
            field.Add(1, 4f, 3f, static data => data.id = 10999);
            Watch(name, field, enemy => use(commander, enemy));
        }

        foreach (var (id, values) in cards)
            Command($"Card {id}", (commander, _) => BattleManager.Instance.UseMagic(new Card
            {
                id = id, master = commander, markerType = MarkerType.Circle, markerRadius = 8f, value1 = values[0], value2 = values[1],
                value3 = values[2],
            }, Vector3.Zero));
        foreach (var trigger in triggers)
            Command($"Trigger {trigger.id}", (commander, enemy) => BattleManager.Instance.TriggerMagic(trigger, enemy, commander));
        var read = new HashSet<(int Skill, int Number)>();
        Ability.NumberRead = (ability, number) => read.Add((ability.id, number));
        foreach (var (id, skill) in skills)
        {
            if (id is 9001 or > 10000 and < 100000)
                continue;
            var field = ShippedRows.FieldWith(buffs, skills);
            var hero = field.Add(1, change: static data => (data.id, data.dexterity, data.hp) = (10999, 100, 1e5));
            Watch($"Skill {id}", field, enemy =>
            {
                hero.AddSkill(skill);
                hero.targetUnit = enemy;
                if (hero.skills[^1].skillEffect is { } cast && cast.CanUse())
                    hero.ConjureSkillMandatory(cast);
            });
            if (hero.buffManager.buffList.Find(buff => buff.tag == BuffTag.Negative && buff.source == hero) is { } curse)
                wrong.Add($"Skill {id} curses its own caster: {curse.buffID}");
        }
        Ability.NumberRead = null;
        foreach (var (id, skill) in skills)
            foreach (var (_, number) in read.Where(one => one.Skill == skill.effectID && one.Number >= skill.args.Length))
                wrong.Add($"Skill {id} asks for number {number + 1}, which its row lacks");
        // A 0 only fills a position.
        foreach (var (id, skill) in skills)
            if (NumbersRead.By(skill.effectID) is { } asked)
                for (var number = 0; number < skill.args.Length; number++)
                    if (skill.args[number] != 0 && !asked.Contains(number))
                        wrong.Add($"Nobody reads number {number + 1} of skill {id}: {skill.args[number]}");
        Assert.Empty(wrong);
    }

    /// <summary>With the shipped rows: heroes give themselves only good buffs, and a boss only bad ones.</summary>
    [Fact]
    public void BuffsOfHeroesHelpThemAndHarmEnemies()
    {
        var buffs = new Dictionary<int, SingleBuff>();
        var skills = new Dictionary<int, SkillData>();
        UnitData statue;
        using (var game = new GameRun().StartServices().Start())
        {
            game.LogIn("Ada");
            ShippedRows.ReadRows(game, buffs, skills);
            statue = BattleCore.GetUnitData(9909)!;
        }

        (TestField, BattleUnit Hero, BattleUnit Enemy) Meet(int learnt)
        {
            var field = ShippedRows.FieldWith(buffs, skills);
            var hero = field.Add(1, change: static data => (data.id, data.canRebornTimes, data.deathStay) = (10999, 1, true));
            var enemy = field.Add(2, 2f);
            hero.AddSkill(skills[learnt]);
            return (field, hero, enemy);
        }

        // Xuanwu draws the enemies' attacks, and they must be able to hit him.
        var (field, hero, enemy) = Meet(103281);
        hero.ConjureSkillMandatory(SkillEffect.Create(skills[103283], hero)!);
        field.Ticks(1);
        BattleCore.HandlePackage(hero, new DamagePackage(enemy));
        Assert.Equal((888, true), (hero.HP, enemy.IsTheBuffExist(1032811)));

        // Zhuque comes back from death stronger.
        (field, hero, _) = Meet(103274);
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        field.Until(() => !hero.IsDead);
        field.Ticks(1);
        Assert.Equal((120, 120), (hero.ATK, hero.MagicPower));

        // Each of White Dragon's casts replaces his scales' shield instead of adding to it.
        (field, hero, _) = Meet(103031);
        for (var cast = 0; cast < 3; cast++)
            hero.events.Raise(Ev.UseSkill, null!);
        field.Ticks(1);
        Assert.Equal(100, hero.Shield);

        // The blessing of Tessarin's fish has a limit.
        (field, hero, _) = Meet(103151);
        for (var fish = 0; fish < 20; fish++)
            hero.GetUnitSkill<UnitSkill103151>()!.DoFish(new Vector3(0f, 0f, 5f));
        field.Ticks(1);
        Assert.Equal(250, hero.ATK, 6);

        // Longji's swords do more damage to a wounded enemy.
        (field, hero, enemy) = Meet(103161);
        enemy.HP = 500;
        hero.ConjureSkillMandatory(SkillEffect.Create(skills[103163], hero)!);
        field.Ticks(100);
        Assert.True(enemy.HP < 300);

        // The Lady of Yaochi weakens a boss as much as any other enemy.
        (field, hero, enemy) = Meet(103071);
        field.Battle.boss = enemy;
        enemy.baseATK = 500;
        hero.ConjureSkillMandatory(SkillEffect.Create(skills[103072], hero)!);
        field.Ticks(70);
        Assert.Equal(400, enemy.ATK);

        // Oyamatsumi, Makami and Garuda get a shield from their casts.
        foreach (var shelter in (int[])[104063, 104212, 105132])
        {
            (field, hero, _) = Meet(shelter);
            field.Add(1, 4f);
            hero.ConjureSkillMandatory(Ready(skills[shelter], hero));
            field.Ticks(40);
            Assert.True(hero.Shield > 0, $"{shelter}");
        }

        // Moon Bear's shield doesn't grow with each roar.
        (field, hero, _) = Meet(105112);
        for (var roar = 0; roar < 3; roar++)
        {
            hero.ConjureSkillMandatory(SkillEffect.Create(skills[105112], hero)!);
            field.Ticks(40);
        }
        Assert.Equal(200, hero.Shield);

        // Dorvanek's mark adds the damage that its text promises, and only once.
        (field, hero, enemy) = Meet(105121);
        BattleCore.HandlePackage(enemy, new DamagePackage(hero));
        var before = enemy.HP;
        BattleCore.HandlePackage(enemy, new DamagePackage(hero));
        Assert.Equal(105, before - enemy.HP, 6);

        // Odin's blows renew his shield instead of adding to it.
        (field, hero, _) = Meet(100011);
        hero.baseDexterity = 100;
        field.Ticks(1);
        for (var blow = 0; blow < 3; blow++)
            hero.events.Raise(Ev.Attack, new DamagePackage(hero), hero);
        field.Ticks(1);
        Assert.Equal(100, hero.Shield);

        // Loki's mark mustn't renew itself.
        (field, hero, enemy) = Meet(100041);
        hero.events.On(Ev.CantAttack, static _ => true);
        BattleCore.HandlePackage(enemy, new DamagePackage(hero));
        field.Ticks(190);
        Assert.Equal(1, enemy.GetBuffById(1000411)!.layer);
        field.Ticks(20);
        Assert.False(enemy.IsTheBuffExist(1000411));

        // Even an enemy who is immune to control stays charmed for the whole time.
        (field, hero, enemy) = Meet(100044);
        enemy.events.On(Ev.BKB, static _ => true);
        field.Ticks(1);
        hero.ConjureSkillMandatory(Ready(skills[100045], hero));
        field.Ticks(25 + 175);
        Assert.True(enemy.IsTheBuffExist(1000421));
        field.Ticks(15);
        Assert.False(enemy.IsTheBuffExist(1000421));

        // An enemy attacks the statue of Nephthys however strong his will is.
        (field, hero, enemy) = Meet(101101);
        field.Scripts["getUnitDataByID"] = UnitData? (int _) => statue.Clone();
        enemy.baseWill = 5000;
        field.Ticks(1);
        hero.ConjureSkillMandatory(Ready(skills[101102], hero));
        field.Ticks(20);
        Assert.Equal(9909, enemy.LockedUnit?.armyID);

        // An enemy pulled by Freya may be slowed to a standstill, but mustn't walk backward.
        (field, hero, enemy) = Meet(100031);
        enemy.AddBuff(SingleBuff.Get(2101, hero, 3), true);
        field.Ticks(1);
        Assert.Equal(0f, enemy.MoveSpeed);
    }

    static SkillEffect Ready(SkillData skill, BattleUnit caster)
    {
        var cast = SkillEffect.Create(skill, caster)!;
        Assert.True(cast.CanUse());
        return cast;
    }

    [Fact]
    public void ASplittingMonsterLeavesAnother()
    {
        var buffs = new Dictionary<int, SingleBuff>();
        var skills = new Dictionary<int, SkillData>();
        UnitData splitting;
        using (var game = new GameRun().StartServices().Start())
        {
            game.LogIn("Ada");
            ShippedRows.ReadRows(game, buffs, skills);
            splitting = BattleCore.GetUnitData(1011)!;
        }
        var field = ShippedRows.FieldWith(buffs, skills);
        var monster = field.Add(2, change: data => (data.skills, data.canRebornTimes) = (splitting.skills, splitting.canRebornTimes));
        monster.KillDirectly(monster, false, true, false);
        field.Ticks(1);
        Assert.Contains(field.Battle.unitList, static unit => unit.armyID == 511);
    }

    /// <summary>Every function that battles call exists and works, and the server understands every report.</summary>
    [Fact]
    public void EveryScriptFunctionThatABattleCallsExists()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        GameData.normalBattleInfo = GameData.skyPVEBattleInfo = GameData.guardWallBattleInfo = new NormalBattleInfo(1, 1, 1, 0, 100, 0);
        using var missing = new Heard(Engine.LogLevel.Warning);

        var functions = typeof(BattleScripts).GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
            .Where(static m => !m.IsSpecialName && m.Name is not ("Report" or "Row" or "Int" or "PlayMusic" or "ShowMessageBox")).ToArray();
        foreach (var function in functions)
            function.Invoke(null, [.. function.GetParameters().Select(static p => Sample(p.ParameterType))]);
        Assert.NotEmpty(functions);
        // The server answers in order: all earlier reports have been answered when this one has.
        game.Script("Network.On(ProtoMsgDefine.S2C_REALTIME, function() IsAnswered = true end) Network.Send(ProtoMsgDefine.C2S_HEARTBEAT, {})");
        game.Until(() => game.Script("return IsAnswered") is true, "the server has answered");

        Assert.All(missing.Lines, static line => Assert.Contains("no battle was running", line));
    }

    [Fact]
    public void CommanderAndHeroesHaveWhatEachModeNeeds()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        for (var place = 1; place <= 9; place++)
            Assert.True(BattleCore.GetHeroData(2, place) is { id: > 10000, skills.Count: 3, unitTags.Count: 3 }, $"hero {place}");
        Assert.Equal(BattleCore.GetHeroData(2, 2)!.id, BattleCore.GetHeroData(3, 3)!.id);
        Assert.Null(BattleCore.GetHeroData(3, 10));
        // Nuwa and Bishamonten strengthen only heroes of certain groups.
        foreach (var (hero, group) in new[] { (10301, UnitTag.Satyr), (10401, UnitTag.Beast), (10501, UnitTag.Elemental) })
            Assert.Contains(group, BattleCore.GetUnitData(hero)!.unitTags);

        var owner = new SceneObject("Commander").Add<Protagonist>();
        for (var kind = 0; kind <= 4; kind++)
            Assert.True(BattleCore.GetPlayerBattleInfo(kind) is
                { unitData.hp: > 0, manaMax: > 0, exploreAdd: 1, expGainAdd: 1, burstEnergyNeed: > 0, burstSecCost: > 0,
                    nbulletData: not null, sbulletData: not null }, $"commander {kind}");
        Assert.True(BattleCore.GetMagicCardWithProtagonist(1, owner, 0) is { cost: > 0, cd: > 0, desc.Length: > 0, slotIndex: 0 }
            && BattleScripts.GetMagicValues(1) is { Item1: > 0 });
        Assert.Null(BattleCore.GetMagicCardWithProtagonist(2, owner, 0));
        Assert.True(BattleCore.GetCannon(owner) is { id: >= 11 and <= 15, args.Length: 6, markerRadius: > 0 });
        Assert.All([1, 2, 5, 6], static place =>
            Assert.True(BattleCore.GetFairyData(place) is { normalBullet: not null, unitData.attacktime: > 0 }, $"fairy {place}"));
        Assert.Null(BattleCore.GetFairyData(3));
        Assert.True(BattleCore.GetPlayerLvExpInfo() is { lv: 1, levelUpExp: > 0 } level && level.exp < level.levelUpExp);
        Assert.Equal((1.0, "12.3K", "999"),
            (BattleCore.GetExpDecay(0), BattleCore.TransLateNumberToGString(12345, 2), BattleCore.TransLateNumberToGString(999.7, 0)));
        Assert.True(Math.Min(Math.Min(BattleConst.CDReduceA, BattleConst.CostReduceA),
            Math.Min(BattleConst.CDReduceB, BattleConst.CostReduceB)) > 0);
    }

    [Fact]
    public void NamesAreInThePlayersLanguage()
    {
        using var game = new GameRun();
        Device.Language = "zh-Hans";
        game.StartServices().Start().LogIn("Ada");
        Assert.Equal(("奥丁", "枪雨"), (BattleCore.GetUnitData(10001)!.name, BattleCore.GetSkillData(100013, 1)!.name));
    }

    /// <summary>
    /// Everything that can be raised gets better with each level, and its page shows by how much. If that takes several levels, the page names
    /// the one that counts.
    /// </summary>
    [Fact]
    public void EveryLevelMakesAThingBetter()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Equal("", game.Script("""
            local idle = {}
            local function number(text)
              return tonumber((tostring(text):match("[%d.]+%%?$"):gsub("%%", "")))
            end
            for _, pages in ipairs(Growth.tabs) do
              for _, page in ipairs(pages or {}) do
                local kind = page.kind
                for _, one in ipairs(not page.spots and kind.item and kind.list ~= "sets" and kind.All() or {}) do
                  one.thing = { id = one.id, level = 5 }
                  local gain, facts = 0, kind.Facts(one)
                  for _, fact in ipairs(facts) do
                    local now, next = fact.now, fact.next
                    if fact.name:match("^Level %d+$") then
                      now, next = facts[1].now, fact.now
                    end
                    gain = math.max(gain, next and math.abs(number(next) / number(now) - 1) or 0)
                  end
                  if gain < .015 then
                    idle[#idle + 1] = kind.list .. " " .. one.id
                  end
                end
              end
            end
            return table.concat(idle, ", ")
            """));
    }

    /// <summary>The server takes the price and stores the level. It refuses what the player can't pay or doesn't own.</summary>
    [Fact]
    public void TheServerChecksAndStoresUpgrades()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        var before = BattleCore.GetHeroData(2, 1)!;
        game.Script("InBattleHeroLvUpBtnClick(99999, 1) InBattleHeroLvUpBtnClick(10002, 2)");
        game.Until(() => game.Script("return Player.HeroOf(10002).level") is 3.0, "the hero has grown");
        Assert.True(BattleCore.GetHeroData(2, 1)!.hp > before.hp * 1.1);
        var left = game.Script("local _, _, ore, rows = getStrengthenDataByTab(1) return ore - rows[1].needItemNum2");
        game.Script("InBattleEquipLvUpBtnClick(1, -1)");
        game.Until(() => game.Script("return Player.equipment[1].level > 1 and select(3, getStrengthenDataByTab(1)) < 10") is true,
            "all ore is spent");
        Assert.Equal(left, game.Script("return (select(3, getStrengthenDataByTab(1)))"));
        Assert.Equal(2.0, game.Script("return select(4, getStrengthenDataByTab(1))[1].btnType"));

        // At the highest level a row promises nothing more, and has no price.
        Assert.Equal("Highest level 0", game.Script("""
            for _, thing in ipairs(Player.equipment) do
              thing.needs = -1
            end
            local row = select(4, getStrengthenDataByTab(1))[1]
            return ("%s %d"):format(row.name:match("Highest level"), row.needItemNum1)
            """));

        // Not every card's gain is a number: the next level of this one only makes it cheaper.
        game.Script("table.insert(Player.cards, { id = 373, level = 3, price = 10, priceOfAll = 0 })");
        for (var tab = 1; tab <= 4; tab++)
            Assert.True(Util.CallMethod("getStrengthenDataByTab", [tab]) is [double and > 0, double and > 100, double and >= 0,
                ScriptTable], $"tab {tab}");

        // The result counts up from the stars that the player had before.
        game.Script("GameData.normalBattleInfo = NewStage { difficulty = 1, big = 1, small = 1 } Network.SendOverNormalBattle(2, BattleGainData())");
        game.Until(() => game.Script("return Player.stars['1-1']") is 2.0, "the stars are kept");
        Assert.True(Util.CallMethod("GetStageStarDatasBy3Id", [1, 1, 1]) is [0.0, 0.0, false, false, false, 10.0, 20.0, 30.0]);

        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        game.Click("LoginPanel/Start");
        game.UntilScreen("MainPanel");
        Assert.Equal(3.0, game.Script("return Player.HeroOf(10002).level"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Every stage and step has a level, a boss and valid groups, and no stage repeats the one before it.</summary>
    [Fact]
    public void EveryStageHasItsWavesAndItsBoss()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        var (bossBefore, wavesBefore) = (0, "");
        for (var stage = 1; stage <= 200; stage++)
        {
            var groups = new List<MonsterGroup>();
            BattleScripts.GetMonsterGroups(stage, groups);
            var (boss, waves) = (BattleScripts.Int("StageSmallConfig", stage, "bossID"),
                string.Join(' ', groups.Select(static g => $"{g.progress} {string.Join(',', g.debutPos)} {g.repeatTime} {g.nextWave}")));
            Assert.True(boss != bossBefore && waves != wavesBefore, $"stage {stage} is like the one before");
            (bossBefore, wavesBefore) = (boss, waves);
            Assert.Contains(groups, static g => g.progress == 0);
            Assert.All(groups, g => Assert.True(g.extraCD > 0 && g.debutPos.Max() < 19
                && g.monsterIDs.All(static id => BattleCore.GetUnitData(id) is { progress: > 0 }), $"group {g.id} of stage {stage}"));
            Assert.True(BattleCore.GetUnitData(boss) is { atk: > 0 },
                $"boss of stage {stage}");
        }
        // The first ten stages have ten different bosses and grounds.
        foreach (var own in new Func<int, object?>[]
        {
            static s => BattleScripts.Int("StageSmallConfig", s, "bossID"),
            static s => BattleScripts.Row("StageSmallConfig", s)!.Text("ground")
        })
            Assert.Equal(10, Enumerable.Range(1, 10).Select(own).Distinct().Count());
        foreach (var (table, boss, level) in new[]
        {
            ("StageChallengeConfig", "bossId", "monsterLevel"), ("PeakHardChallengeConfig", "bossId", "monsterLevel"),
            ("AbyssConfig", "monsterId", "monsterLv"), ("HuntConfig", "monsterId", "monsterLv"),
            ("FestivalStageConfig", "bossID", "level"), ("GodTowerConfig", "bossId", "level"), ("WorldBossConfig", "bossId", "level"),
        })
            for (var step = 1; step <= 30; step++)
            {
                Assert.True(BattleCore.GetUnitData(BattleScripts.Int(table, step, boss)) is { atk: > 0 }, $"{table} {step}");
                Assert.NotNull(BattleScripts.Row("MonsterPowerConfig", BattleScripts.Int(table, step, level)));
            }
        Assert.Empty(game.Errors);
    }

    /// <summary>The player wins with shots and cards, and the server stores the reward.</summary>
    [Fact]
    public void NewPlayerWinsTheFirstStage()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.Until(static () => BattleManager.Instance.Exists(), "the battle is there");
        var hud = new SilentHud();
        BattleUIManager.Instance = hud;
        BattleInput.Source = Bot.Hand(BattleManager.Instance, 12);
        game.Until(() =>
        {
            GameData.battleSpeed = 50;
            return hud.ResultScreen != null;
        }, "the battle ends");
        Assert.True(hud.Won);
        Assert.True(game.Script("return Player.gold > 500 and Player.level > 1 and Player.stage.small == 2 and Player.stars['1-1'] >= 1") is true);
        Assert.Empty(game.Errors);
    }

    /// <summary>Returns a sample value of each type that a battle passes to scripts.</summary>
    static object? Sample(Type type) => type switch
    {
        _ when type == typeof(int) => 1,
        _ when type == typeof(float) => 1f,
        _ when type == typeof(double) => 0.5,
        _ when type == typeof(bool) => true,
        _ when type == typeof(string) => "x",
        _ when type == typeof(int[]) => new int[18],
        _ when type == typeof(double[]) => new double[18],
        _ when type == typeof(Dictionary<int, int>) => new Dictionary<int, int> { [1101] = 2 },
        _ when type == typeof(BattleGainData) => new BattleGainData { exp = 5, items = { new C_Item { id = 101, num = 2 } } },
        _ when type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) => Activator.CreateInstance(type),
        _ => null,
    };

    static bool HasModel(string name) => Managers.Resources!.LoadObject(AppConst.CharacterPrefabPath + name) is SceneObject model
        && model.GetInChildren<FigureRenderer>(true) != null;

    static bool HasParticle(string name) => Managers.Resources!.LoadObject(AppConst.ParticlePrefabPath + name) != null;
}
