namespace Quillmark.Lab;

/// <summary>
/// Hands out random skills, cards and triggers, with random numbers. They don't make sense, but they have to work: without an error or an
/// endless battle, and in the same way every time.
/// </summary>
public static class Kits
{
    /// <summary>Magic with a lower id is a card, all other magic is a trigger of the gun.</summary>
    const int FirstTrigger = 1000;

    static readonly int[] skills = [.. Numbers<UnitSkill>().Union(Numbers<SkillEffect>()).Order()];
    static readonly int[] cards = [.. Numbers<MagicEffect>().Where(static id => id < FirstTrigger)];
    static readonly int[] triggers = [.. Numbers<MagicEffect>().Where(static id => id >= FirstTrigger)];

    static readonly string[] effects =
    [
        "ATKPct", "MoveSpeedPct", SingleBuffEffect.Shield, SingleBuffEffect.DOTNum, "SufferDamagePct", "AttackSpeed",
        SingleBuffEffect.ROTNum, "Stun", "BKB", "DEFNum", "MagicPowerNum", "Fear", "Taunt", "Confuse", "HPNum", "WillNum", "CantAttack",
        "CauseDamagePct",
    ];

    public static SkillData Skill(int draw)
    {
        var id = skills[draw % skills.Length];
        return new SkillData
        {
            id = id, effectID = id, lv = 1, name = $"Skill {id}", firstCD = draw % 5, cd = 4 + draw % 13, damageTag = DamageTag.Range,
            showName = draw % 3, args = Numbers(draw),
        };
    }

    /// <summary>Returns as many numbers as any class may read.</summary>
    public static double[] Numbers(int draw) => [.. Enumerable.Range(1, 10).Select(i => (double)(1 + draw * i % 12))];

    public static int Card(int draw) => cards[draw % cards.Length];

    public static TriggerMagicData Trigger(int draw) => new()
    {
        triggerType = draw % 6, triggerRate = 0.3, triggerCD = 1f,
        magicData = new EquipTriggerData { id = triggers[draw % triggers.Length], value1 = 20, value2 = 3, value3 = 2, markerradius = 4f },
    };

    /// <summary>Adds five effects, because some skills set the value of the fifth.</summary>
    public static void Fill(SingleBuff buff)
    {
        for (var i = 0; i < 5; i++)
            buff.effects.Add(new SingleBuffEffect(buff, effects[(buff.buffID + i * 5) % effects.Length], 0.1, 1, 0));
    }

    /// <summary>Returns the ids of all classes of a kind that have one.</summary>
    public static IEnumerable<int> Numbers<T>() =>
        from type in typeof(T).Assembly.GetTypes()
        where !type.IsAbstract && type.IsSubclassOf(typeof(T)) && type.Name.StartsWith(typeof(T).Name, StringComparison.Ordinal)
        let id = int.TryParse(type.Name.AsSpan(typeof(T).Name.Length), out var number) ? number : 0
        where id > 0
        orderby id
        select id;
}
