namespace Quillmark.Soak;

/// <summary>
/// How a player comes to meet what was built. Someone who has won everything that the server gives goes through the battles of all modes, with
/// other heroes, cards and equipment in each, until every class that the rows promise was seen at work.
/// </summary>
static class Met
{
    /// <summary>A battle of a mode: how far the player has come there, and the numbers of the classes that its opponents' rows name.</summary>
    sealed record Fight(int Mode, int Step, HashSet<string> Promises);

    /// <summary>Battle seconds after which a battle has shown what it has.</summary>
    const float LongEnough = 150f;

    /// <summary>Every numbered class there is.</summary>
    public static IEnumerable<Type> Classes =>
        from type in typeof(Ability).Assembly.GetTypes()
        where !type.IsAbstract && type.IsSubclassOf(typeof(Ability)) && char.IsAsciiDigit(type.Name[^1])
        orderby KindOf(type), NumberOf(type)
        select type;

    static string KindOf(Type type) => type.Name.TrimEnd([.. "0123456789"]);
    static int NumberOf(Type type) => int.Parse(type.Name.AsSpan(KindOf(type).Length));

    /// <summary>
    /// One of several workers. A line for each class at its first sight and once more when it was cast: name, how, and "cast" or "ready".
    /// </summary>
    public static void Play(int worker, int workers, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Met.lua")));
        var fights = Choose(AllFights(game)).ToList();
        var told = new Dictionary<string, bool>();
        for (var i = worker; i < fights.Count; i += workers)
        {
            var made = new List<Ability>();
            Behaviours.Made = made.Add;
            game.Script($"Met.Fit({i})");
            game.Until(() => game.Script("return Met.IsAnswered") is true, "the server has answered");
            Watch(game, fights[i], i);
            Behaviours.Made = null;
            foreach (var ability in made)
            {
                var name = ability.GetType().Name;
                var isCast = ability is not SkillEffect cast || cast.conjured;
                if (told.TryGetValue(name, out var wasCast) && (wasCast || !isCast))
                    continue;
                told[name] = isCast;
                tell($"{name}\t{Owner(ability)}, {game.Script("return Met.Where()")}\t{(isCast ? "cast" : "ready")}");
            }
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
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

    static void Watch(GameRun game, Fight fight, int number)
    {
        BattleManager.TimeSeed = () => number;
        game.Script($"Met.Go({fight.Mode}, {fight.Step})");
        var before = BattleManager.Instance;
        game.Until(() => BattleManager.Instance.Exists() && BattleManager.Instance != before, "the battle is there");
        var (battle, hud) = (BattleManager.Instance, new SilentHud());
        BattleUIManager.Instance = hud;
        BattleInput.Source = BattleLab.Player(battle, 12);
        game.Until(() =>
        {
            GameData.battleSpeed = 25;
            return hud.ResultScreen != null || battle.BattleTime > LongEnough;
        }, "the battle ends");
    }

    static List<Fight> AllFights(GameRun game)
    {
        var fights = new List<Fight>();
        var skills = new Dictionary<int, string[]>();
        for (var mode = 1; mode <= 18; mode++)
            for (var step = 1; step <= Convert.ToInt32(game.Script($"return Met.Steps({mode})")); step++)
            {
                var ids = ((string)game.Script($"return Met.Foes({mode}, {step})")!).Split(';', StringSplitOptions.RemoveEmptyEntries)
                    .Select(int.Parse).ToHashSet();
                if (mode is 1 or 11)
                {
                    var groups = new List<MonsterGroup>();
                    BattleScripts.GetMonsterGroups(step, groups);
                    ids.UnionWith(groups.SelectMany(static group => group.monsterIDs));
                }
                var rule = Convert.ToInt32(game.Script("return Met.Rule()"));
                fights.Add(new Fight(mode, step, [.. ids.SelectMany(SkillsOf), .. Classes(rule)]));
            }
        return fights;

        string[] SkillsOf(int monster)
        {
            if (!skills.TryGetValue(monster, out var known))
                skills[monster] = known = [.. (BattleCore.GetUnitData(monster)?.skills ?? []).SelectMany(static skill => Classes(skill.effectID))];
            return known;
        }

        static IEnumerable<string> Classes(int id) =>
            new[] { (1, "UnitSkill"), (2, "SkillEffect") }.Where(kind => Behaviours.IsWritten(kind.Item1, id)).Select(kind => kind.Item2 + id);
    }

    /// <summary>One battle of each mode, then whichever shows most that is new.</summary>
    static IEnumerable<Fight> Choose(List<Fight> fights)
    {
        var open = fights.SelectMany(static fight => fight.Promises).ToHashSet();
        foreach (var mode in fights.GroupBy(static fight => fight.Mode))
        {
            open.ExceptWith(mode.First().Promises);
            yield return mode.First();
        }
        while (open.Count > 0)
        {
            var best = fights.MaxBy(fight => fight.Promises.Count(open.Contains))!;
            open.ExceptWith(best.Promises);
            yield return best;
        }
    }
}
