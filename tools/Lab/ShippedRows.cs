using System.Reflection;

namespace Quillmark.Lab;

/// <summary>The tables with which the game is shipped, read once, for battles in the lab.</summary>
public sealed class ShippedRows
{
    readonly Dictionary<int, SingleBuff> buffs = [];
    readonly Dictionary<int, SkillData> skills = [];
    readonly Dictionary<int, BulletData> bullets = [];
    readonly Dictionary<int, Card> cards = [];
    readonly Dictionary<int, UnitData> units = [];
    readonly ProtagonistData commander;
    readonly Dictionary<(int Id, int Level), UnitData> heroes = [];

    /// <summary>The constants of the battle's formulas, which scripts set.</summary>
    readonly (FieldInfo Field, object? Value)[] constants;

    public ShippedRows()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        ReadRows(game, buffs, skills);
        constants = [.. typeof(BattleConst).GetFields().Where(static field => field.FieldType == typeof(double))
            .Select(static field => (field, field.GetValue(null)))];
        commander = BattleCore.GetPlayerBattleInfo(0)!;
        MatchLife = Convert.ToDouble(game.Script("return Balance.MatchLife"));
        foreach (var id in Ids(game, "MonsterConfig"))
            units[id] = BattleCore.GetUnitData(id)!;
        foreach (var id in Ids(game, "HeroConfig"))
        {
            units[id] = BattleCore.GetUnitData(id)!;
            foreach (var level in HeroLevels)
                heroes[(id, level)] = (UnitData)game.Script($"return NewHero({id}, {level}, {(level >= 60 ? "true" : "false")})")!;
        }
        foreach (var id in Ids(game, "BulletConfig"))
            bullets[id] = BattleCore.GetBulletData(id, 1)!;
        var owner = new SceneObject("Commander").Add<Protagonist>();
        foreach (var id in Ids(game, "CardConfig"))
        {
            game.Script($"Player.hand[1], Player.cards[1] = {id}, {{ id = {id}, level = 1 }}");
            cards[id] = BattleCore.GetMagicCardWithProtagonist(1, owner, 0)!;
            Descriptions[id] = (string)game.Script($"return GetTableData('CardConfig', {id}).description")!;
            if (game.Script($"return GetTableData('CardConfig', {id}, 'worksAlone')") is true)
                WorkAlone.Add(id);
        }
        ReadGear(game);
    }

    void ReadGear(GameRun game)
    {
        string Describe(string table, int id) =>
            Descriptions[id] =
                (string)game.Script($"local row = GetTableData('{table}', {id}) return row.name .. ': ' .. row.description")!;
        foreach (var id in Ids(game, "TriggerConfig").Where(static id => id % 1000 < 100))
        {
            var place = id / 1000 - 21;
            game.Script($"Player.triggers, Player.fitted = {{ {{ id = {id}, level = 1 }} }}, {{ 0, 0, 0 }} Player.fitted[{place}] = {id}");
            var info = BattleCore.GetPlayerBattleInfo(0)!;
            Triggers[id] = (place switch { 1 => info.triggerData1, 2 => info.triggerData2, _ => info.triggerData3 })!;
            Describe("TriggerConfig", id);
        }
        foreach (var id in Ids(game, "SetConfig"))
            Sets[id] = Describe("SetConfig", id);
        foreach (var id in Ids(game, "FairyConfig"))
        {
            game.Script($"Player.fairies, Player.beside = {{ {{ id = {id}, level = 1 }} }}, {{ {id} }}");
            Fairies[id] = BattleCore.GetFairyData(1)!;
        }
    }

    /// <summary>The gun's triggers, by id.</summary>
    public SortedDictionary<int, TriggerMagicData> Triggers { get; } = [];

    /// <summary>The descriptions of the sets of equipment, by id. Their skills have the same ids.</summary>
    public SortedDictionary<int, string> Sets { get; } = [];

    public SortedDictionary<int, FairyData> Fairies { get; } = [];

    /// <summary>The cards for heroes that also do something in battles without heroes.</summary>
    public HashSet<int> WorkAlone { get; } = [];

    /// <summary>At the last of these levels the heroes are awakened.</summary>
    public static readonly int[] HeroLevels = [1, 30, 80];

    public Dictionary<int, string> Descriptions { get; } = [];

    /// <summary>The factor for the heroes' hit points in fights against other heroes.</summary>
    public double MatchLife { get; }

    public IEnumerable<Card> Cards => cards.Values.OrderBy(static card => card.id);

    public Card Card(int id) => cards[id];
    public SkillData Skill(int id) => skills[id];
    public IEnumerable<int> Heroes => heroes.Keys.Select(static hero => hero.Id).Distinct().Order();
    public UnitData Hero(int id, int level) => Copy(heroes[(id, level)]);

    public TestField Field(BattleMode mode = BattleMode.Hero, int seed = 1)
    {
        var field = FieldWith(buffs, skills, mode, seed);
        Rule();
        return field;
    }

    /// <summary>Has the lab's battle use these rows instead of its own.</summary>
    public void Rule()
    {
        AnswerWith(Scripts.StandIns!, buffs, skills);
        Scripts.StandIns!["getBulletDataByIdAndLv"] = BulletData? (int id, int _) => bullets.GetValueOrDefault(id);
        Scripts.StandIns["getUnitDataByID"] = UnitData? (int id) => units.TryGetValue(id, out var unit) ? Copy(unit) : null;
        foreach (var (field, value) in constants)
            field.SetValue(null, value);
    }

    /// <summary>Gives the commander the strength, the wall and the gun of a new player.</summary>
    public void Arm(Protagonist owner)
    {
        Scripts.StandIns!["getPlayerBattleInfo"] = ProtagonistData? (int _) => commander;
        BattleManager.Instance.UpdatePlayerBattleInfo();
        (owner.aa.normalBulletData, owner.aa.specialBulletData) = (commander.nbulletData, commander.sbulletData);
        (owner.burstClickAdd, owner.burstEnergyNeed, owner.BurstSecCost) = (commander.burstClickAdd,
            commander.burstEnergyNeed, commander.burstSecCost);
    }

    static UnitData Copy(UnitData unit)
    {
        var copy = unit.Clone();
        copy.skills = [.. unit.skills];
        return copy;
    }

    public static void ReadRows(GameRun game, Dictionary<int, SingleBuff> buffs, Dictionary<int, SkillData> skills)
    {
        foreach (var id in Ids(game, "BuffConfig"))
            buffs[id] = SingleBuff.Get(id, default(BattleUnit))!;
        foreach (var id in Ids(game, "SkillConfig"))
            skills[id] = BattleCore.GetSkillData(id, 1)!;
    }

    public static TestField FieldWith(Dictionary<int, SingleBuff> buffs, Dictionary<int, SkillData> skills,
        BattleMode mode = BattleMode.Hero,
        int seed = 1)
    {
        var field = new TestField(mode, seed);
        AnswerWith(field.Scripts, buffs, skills);
        return field;
    }

    static void AnswerWith(Dictionary<string, Delegate> scripts, Dictionary<int, SingleBuff> buffs, Dictionary<int, SkillData> skills)
    {
        scripts["getSkillDataByIDAndLV"] = SkillData? (int id, int _) => skills.GetValueOrDefault(id);
        scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) =>
        {
            if (!buffs.TryGetValue(id, out var row))
                return null;
            var buff = new SingleBuff
            {
                buffID = id, source = source, tag = row.tag, duration = row.duration, maxLayer = row.maxLayer,
                transferBuffID = row.transferBuffID, canBeDispel = row.canBeDispel,
            };
            foreach (var effect in row.effects)
                buff.effects.Add(new SingleBuffEffect(buff, effect.effect, effect.value1, effect.value2, effect.value3));
            return buff;
        };
    }

    public static List<int> Ids(GameRun game, string table)
    {
        var ids = (string)game.Script($"local l = {{}} for id in pairs(GetTableData('{table}')) do l[#l + 1] = id end return table.concat(l, ' ')")!;
        return [.. ids.Split(' ').Select(int.Parse).Order()];
    }
}
