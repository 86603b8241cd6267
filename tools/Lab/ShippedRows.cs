namespace Quillmark.Lab;

/// <summary>The rows that the game is shipped with, read once, for fights in the lab.</summary>
public sealed class ShippedRows
{
    readonly Dictionary<int, SingleBuff> buffs = [];
    readonly Dictionary<int, SkillData> skills = [];
    readonly Dictionary<int, BulletData> bullets = [];
    readonly Dictionary<int, Card> cards = [];

    public ShippedRows()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        ReadRows(game, buffs, skills);
        foreach (var id in Ids(game, "BulletConfig"))
            bullets[id] = BattleCore.GetBulletData(id, 1)!;
        var owner = new SceneObject("Commander").Add<Protagonist>();
        foreach (var id in Ids(game, "CardConfig"))
        {
            game.Script($"Player.hand[1], Player.cards[1] = {id}, {{ id = {id}, level = 1 }}");
            cards[id] = BattleCore.GetMagicCardWithProtagonist(1, owner, 0)!;
            Descriptions[id] = (string)game.Script($"return GetTableData('CardConfig', {id}).description")!;
        }
    }

    public Dictionary<int, string> Descriptions { get; } = [];
    public IEnumerable<Card> Cards => cards.Values.OrderBy(static card => card.id);

    public Card Card(int id) => cards[id];
    public SkillData Skill(int id) => skills[id];

    public TestField Field(BattleMode mode = BattleMode.Hero, int seed = 1)
    {
        var field = FieldWith(buffs, skills, mode, seed);
        field.Scripts["getBulletDataByIdAndLv"] = BulletData? (int id, int _) => bullets.GetValueOrDefault(id);
        return field;
    }

    public static void ReadRows(GameRun game, Dictionary<int, SingleBuff> buffs, Dictionary<int, SkillData> skills)
    {
        foreach (var id in Ids(game, "BuffConfig"))
            buffs[id] = SingleBuff.Get(id, default(BattleUnit))!;
        foreach (var id in Ids(game, "SkillConfig"))
            skills[id] = BattleCore.GetSkillData(id, 1)!;
    }

    public static TestField FieldWith(Dictionary<int, SingleBuff> buffs, Dictionary<int, SkillData> skills, BattleMode mode = BattleMode.Hero,
        int seed = 1)
    {
        var field = new TestField(mode, seed);
        field.Scripts["getSkillDataByIDAndLV"] = SkillData? (int id, int _) => skills.GetValueOrDefault(id);
        field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) =>
        {
            if (!buffs.TryGetValue(id, out var row))
                return null;
            var buff = new SingleBuff
            {
                buffID = id, source = source, tag = row.tag, duration = row.duration, maxLayer = row.maxLayer,
                transferBuffID = row.transferBuffID,
            };
            foreach (var effect in row.effects)
                buff.effects.Add(new SingleBuffEffect(buff, effect.effect, effect.value1, effect.value2, effect.value3));
            return buff;
        };
        return field;
    }

    public static List<int> Ids(GameRun game, string table) =>
        [.. ((string)game.Script($"local l = {{}} for id in pairs(GetTableData('{table}')) do l[#l + 1] = id end return table.concat(l, ' ')")!).Split(' ').Select(int.Parse).Order()];
}
