namespace Quillmark.Soak;

/// <summary>
/// Checks that a player can meet everything that was built. One who has won everything that the server gives goes through the battles of
/// all modes, with other heroes, cards and equipment in each, until every class that the rows name was seen at work.
/// </summary>
static class Met
{
    /// <summary>A battle of a mode at some step, and the classes that its opponents' rows name.</summary>
    sealed record Encounter(int Mode, int Step, Dictionary<string, string> Promises);

    /// <summary>Battle seconds after which a battle is left.</summary>
    const float LongEnough = 150f;

    /// <summary>The number of battles in which all cards and triggers get their turn. There are 26 triggers of each kind.</summary>
    const int Turns = 40;

    public static async Task<int> Show()
    {
        var how = new Dictionary<string, (string Text, bool IsCast)>();
        var (promised, won) = (new Dictionary<string, string>(), new Dictionary<string, string>());
        var folder = Directory.CreateTempSubdirectory("quillmark").FullName;
        Workers.Work(_ => won = Win(folder));
        if (won.Count == 0)
            return 1;
        var (classes, errors) = (Classes.ToList(), new List<string>());
        string[] missing = [];
        for (var round = 0; round < 3 && (round == 0 || missing.Length > 0); round++)
        {
            errors.AddRange(await Workers.Run(Workers.Count, i => ["work", "met", folder, $"{i}", $"{Workers.Count}", .. missing], line =>
            {
                if (line.Split('\t') is not [var name, var text, var state])
                    return false;
                if (state == "promised")
                    promised[name] = text;
                else if (!how.TryGetValue(name, out var known) || !known.IsCast)
                    how[name] = (text, state == "cast");
                return true;
            }));
            missing = [.. classes.Where(name => !how.ContainsKey(name))];
        }
        Directory.Delete(folder, recursive: true);
        foreach (var name in classes)
            Console.WriteLine($"{name,-20} {(how.TryGetValue(name, out var seen) ? seen.Text + (seen.IsCast ? "" : " (not cast yet)") : "-")}"
                + (WonAt(name, won) is { } where ? $"; won in {where}" : ""));
        // Errors are listed, but the study fails only for classes that were never met.
        Workers.Conclude(errors);
        foreach (var name in missing.Where(promised.ContainsKey))
            Console.WriteLine($"{name} is promised by {promised[name]}, but never came");
        foreach (var kind in missing.Where(name => !promised.ContainsKey(name)).GroupBy(KindOf))
            Console.WriteLine($"Nobody meets {kind.Key} {string.Join(' ', kind.Select(name => name[kind.Key.Length..]))}");
        Console.WriteLine($"{classes.Count - missing.Length} of {classes.Count} are met");
        return missing.Length == 0 ? 0 : 1;
    }

    /// <summary>The names of all numbered classes.</summary>
    static IEnumerable<string> Classes =>
        from type in typeof(Ability).Assembly.GetTypes()
        where !type.IsAbstract && type.IsSubclassOf(typeof(Ability)) && char.IsAsciiDigit(type.Name[^1])
        orderby KindOf(type.Name), NumberOf(type.Name)
        select type.Name;

    static string KindOf(string name) => name.TrimEnd([.. "0123456789"]);
    static int NumberOf(string name) => int.Parse(name.AsSpan(KindOf(name).Length));

    /// <summary>Wins every battle once, without fighting. Stores the progress in a folder, and returns where each thing was won.</summary>
    static Dictionary<string, string> Win(string folder)
    {
        using var game = Enter();
        // The campaign opens all others.
        foreach (var modes in new[] { Enumerable.Range(1, 1), Enumerable.Range(2, 17) })
            for (var step = 1; step <= 200; step++)
            {
                foreach (var mode in modes.Where(mode => step <= StepsOf(game, mode)))
                    game.Script($"Met.Win({mode}, {step})");
                // The answers bring the next promises.
                Ask(game, "Met.Ask()");
            }
        if (game.Script("return Met.Missed()") is string { Length: > 0 } missed)
            throw new InvalidOperationException($"Promised, but never given: {missed}");
        var won = ((string)game.Script("return Met.Won()")!).Split('\n').Select(static line => line.Split('\t'))
            .ToDictionary(static thing => thing[0], static thing => thing[1]);
        game.StopServices();
        Directory.CreateDirectory(folder);
        File.Copy(game.ServiceFolder + "/progress.json", folder + "/progress.json");
        return won;
    }

    /// <summary>
    /// A worker's share of the battles. Reports each class when it is first seen, and again when it is cast: its name, how it was met, and
    /// "cast" or "ready". The first worker also reports what the rows promise.
    /// </summary>
    public static void Play(string folder, int worker, int workers, string[] missing, Action<string> tell)
    {
        using var game = Enter(folder);
        var all = AllFights(game);
        if (worker == 0 && missing.Length == 0)
            foreach (var (name, who) in all.SelectMany(static fight => fight.Promises).DistinctBy(static promise => promise.Key))
                tell($"{name}\t{who}\tpromised");
        var fights = missing.Length == 0 ? Choose(all).ToList() : Seek(all, missing);
        var commands = 0;
        var magic = missing.Where(static name => KindOf(name) == "MagicEffect").Select(NumberOf);
        var heroes = missing.Select(static name => NumberOf(name) / 10).Where(static id => id is > 10000 and < 10600).Distinct();
        game.Script($"Met.wanted, Met.wantedHeroes = {{ {string.Join(", ", magic)} }}, {{ {string.Join(", ", heroes)} }}");
        var told = new Dictionary<string, bool>();
        for (var i = 0; i < fights.Count; i++)
        {
            if (game.Script($"return Met.HasCommander({fights[i].Mode})") is true)
                commands++;
            if (i % workers != worker)
                continue;
            var made = new List<Ability>();
            Behaviours.Made = made.Add;
            Ask(game, $"Met.Fit({i}, {commands})");
            Watch(game, fights[i], i, i >= fights.Count / 2, missing.Length == 0 ? 8 : i * 3 % 10 - 2);
            Behaviours.Made = null;
            foreach (var ability in made)
            {
                var name = ability.GetType().Name;
                var isCast = ability is not SkillEffect cast || cast.HasStarted;
                if (told.TryGetValue(name, out var wasCast) && (wasCast || !isCast))
                    continue;
                told[name] = isCast;
                tell($"{name}\t{Owner(ability)}, {game.Script("return Met.where")}\t{(isCast ? "cast" : "ready")}");
            }
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    /// <summary>Returns where the player wins the thing that the class belongs to; null if nowhere.</summary>
    static string? WonAt(string name, Dictionary<string, string> won)
    {
        var id = NumberOf(name);
        string[] things = [$"cards{id}", $"triggers{id}", $"sets{id}", $"heroes{id / 10}", $"cannons{id}"];
        return things.Select(won.GetValueOrDefault).FirstOrDefault(static where => where != null);
    }

    static GameRun Enter(string? folder = null)
    {
        var game = new GameRun();
        if (folder != null)
        {
            Directory.CreateDirectory(game.ServiceFolder);
            File.Copy(folder + "/progress.json", game.ServiceFolder + "/progress.json");
        }
        game.StartServices().Start().LogIn("Ada");
        game.Load("Steps.lua");
        game.Load("Met.lua");
        return game;
    }

    static int StepsOf(GameRun game, int mode) => Convert.ToInt32(game.Script($"return Steps.Count({mode})"));

    static void Ask(GameRun game, string question)
    {
        game.Script(question);
        game.Until(() => game.Script("return Met.isAnswered") is true, "the server has answered");
    }

    static string Owner(Ability ability) => ability switch
    {
        UnitSkill skill => Of(skill.master),
        SkillEffect cast => Of(cast.master),
        MagicEffect { trigger: not null } trigger => $"trigger {trigger.id}",
        MagicEffect magic => $"card {magic.magic?.name ?? magic.passiveMagic?.name}",
        CannonEffect shot => $"cannon {shot.id}",
        _ => "",
    };

    static string Of(BattleUnit unit) => $"{unit.unitName} ({unit.armyID})";

    static void Watch(GameRun game, Encounter fight, int number, bool isLate, int lead)
    {
        BattleManager.TimeSeed = _ => number;
        game.Script($"Met.Go({fight.Mode}, {fight.Step}, {(isLate ? "true" : "false")}, {lead})");
        var before = BattleManager.Instance;
        game.Until(() => BattleManager.Instance.Exists() && BattleManager.Instance != before, "the battle is there");
        var (battle, hud) = (BattleManager.Instance, new SilentHud());
        BattleUIManager.Instance = hud;
        BattleInput.Source = Player(battle);
        game.Until(() =>
        {
            GameData.battleSpeed = 25;
            return hud.ResultScreen != null || battle.BattleTime > LongEnough;
        }, "the battle ends");
    }

    /// <summary>Pauses between volleys, because some triggers wait for that, and saves mana for one card at a time.</summary>
    static Func<int, BattleInput> Player(BattleManager battle) => step =>
    {
        if (step % 12 > 5 || battle.protagonist is not { } commander)
            return default;
        var target = battle.GetTheNearestUnit(commander.theUnit.position, battle.enemyCamp, out _, false, false)?.position ?? Vector3.Zero;
        if (step % 12 == 0)
            commander.UseMagic(step / 600 % 5, target);
        if (step == 1500)
            commander.UseCannon(target);
        return step % 1000 < 700 ? new BattleInput(step % 12 == 0, step % 12 == 0, step % 12 == 5, true, target, false) : default;
    };

    static List<Encounter> AllFights(GameRun game)
    {
        var fights = new List<Encounter>();
        var skills = new Dictionary<int, (string, string)[]>();
        for (var mode = 1; mode <= 18; mode++)
            for (var step = 1; step <= StepsOf(game, mode); step++)
            {
                var ids = ((string)game.Script($"return Met.Foes({mode}, {step})")!).Split(';', StringSplitOptions.RemoveEmptyEntries)
                    .Select(int.Parse).ToHashSet();
                if (mode is 1 or 11)
                {
                    var groups = new List<MonsterGroup>();
                    BattleScripts.GetMonsterGroups(step, groups);
                    ids.UnionWith(groups.SelectMany(static group => group.monsterIDs));
                }
                var rules = ((string)game.Script("return Met.Rules()")!).Split(';').Select(int.Parse);
                var promises = new Dictionary<string, string>();
                foreach (var (name, who) in ids.SelectMany(SkillsOf)
                    .Concat(rules.SelectMany(Classes).Select(static name => (name, "the rule"))))
                    promises.TryAdd(name, $"{who} in {game.Script($"return Steps.Name({mode}, {step})")}");
                fights.Add(new Encounter(mode, step, promises));
            }
        return fights;

        (string Name, string Who)[] SkillsOf(int monster)
        {
            if (!skills.TryGetValue(monster, out var known))
                skills[monster] = known = BattleCore.GetUnitData(monster) is { } unit
                    ? [.. unit.skills.Append(unit.debutSkill).OfType<SkillData>().SelectMany(WithNext).SelectMany(Classes)
                        .Select(name => (name, $"{unit.name} ({monster})"))] : [];
            return known;
        }

        // Some skills use others, whose ids are among their numbers.
        static IEnumerable<int> WithNext(SkillData skill)
        {
            yield return skill.effectID;
            foreach (var number in skill.args)
                if (number > skill.id && number < skill.id + 10 && BattleCore.GetSkillData((int)number, 1) is { } next)
                    foreach (var id in WithNext(next))
                        yield return id;
        }

        static IEnumerable<string> Classes(int id) =>
            new[] { (1, "UnitSkill"), (2, "SkillEffect") }.Where(kind => Behaviours.IsWritten(kind.Item1, id))
                .Select(kind => kind.Item2 + id);
    }

    /// <summary>
    /// Chooses more battles for the classes that didn't come the first time, in all modes and at all strengths. Some skills hand over to
    /// the next id, which no row names. Classes of the player's own heroes and cards can come in any battle, so one of each mode is enough.
    /// </summary>
    static List<Encounter> Seek(List<Encounter> fights, string[] missing)
    {
        const int Tries = 2;
        var found = new List<Encounter>();
        foreach (var name in missing)
        {
            string[] names = [name, KindOf(name) + (NumberOf(name) - 1)];
            found.AddRange(fights.Where(fight => names.Any(fight.Promises.ContainsKey)).GroupBy(static fight => fight.Mode)
                .SelectMany(static mode => mode.Take(Tries)));
        }
        return found.Count > 0 ? found : [.. fights.GroupBy(static fight => fight.Mode).Select(static mode => mode.ElementAt(9))];
    }

    /// <summary>
    /// Chooses one battle of each mode, then those that show most new classes, and then stages until every card and trigger has had its
    /// turn.
    /// </summary>
    static IEnumerable<Encounter> Choose(List<Encounter> fights)
    {
        var open = fights.SelectMany(static fight => fight.Promises.Keys).ToHashSet();
        foreach (var mode in fights.GroupBy(static fight => fight.Mode))
        {
            open.ExceptWith(mode.First().Promises.Keys);
            yield return mode.First();
        }
        while (open.Count > 0)
        {
            var best = fights.MaxBy(fight => fight.Promises.Keys.Count(open.Contains))!;
            open.ExceptWith(best.Promises.Keys);
            yield return best;
        }
        for (var turn = 0; turn < Turns; turn++)
            yield return fights[turn * 6 % 200];
    }
}
