namespace Quillmark;

/// <summary>
/// Creates skills, casts, card effects and cannon effects by their numbers. A script module of the same name can replace a class at any
/// time.
/// </summary>
public static class Behaviours
{
    /// <summary>Called with each new ability, before it has an owner. The soak counts them.</summary>
    public static Action<Ability>? Made { get; set; }

    /// <summary>Returns a plain skill if there is no class for the number.</summary>
    public static UnitSkill CreateUnitSkill(int id) => Create<UnitSkill, UnitSkillHotFix>(1, id) ?? new UnitSkill();

    public static SkillEffect? CreateSkillEffect(int id) => Create<SkillEffect, SkillEffectHotFix>(2, id);
    public static MagicEffect? CreateMagicEffect(int id) => Create<MagicEffect, MagicEffectHotFix>(3, id);
    public static CannonEffect? CreateCannonEffect(int id) => Create<CannonEffect, CannonEffectHotFix>(4, id);

    /// <summary>Whether there is a class for the number. Kinds are 1 for skills, 2 for casts, 3 for cards and 4 for cannons.</summary>
    public static bool IsWritten(int kind, int id) => kind switch
    {
        1 => Numbered<UnitSkill>.Has(id),
        2 => Numbered<SkillEffect>.Has(id),
        3 => Numbered<MagicEffect>.Has(id),
        _ => Numbered<CannonEffect>.Has(id),
    };

    static T? Create<T, TScripted>(int kind, int id) where T : Ability where TScripted : T, new()
    {
        var ability = (BattleScripts.IsSkillNeedHotFix(kind, id) ? FromScript<T, TScripted>(id) : null) ?? Numbered<T>.Create(id);
        if (ability != null)
            Made?.Invoke(ability);
        return ability;
    }

    static T? FromScript<T, TScripted>(int id) where T : Ability where TScripted : T, new()
    {
        var ability = new TScripted { id = id };
        ability.Script = ScriptBody.Make(typeof(T).Name + id, ability);
        return ability.Script != null ? ability : null;
    }
}

/// <summary>The classes of one kind, by the number at the end of their names.</summary>
static class Numbered<T> where T : Ability
{
    static readonly Dictionary<int, Type> classes = Find();

    public static bool Has(int id) => classes.ContainsKey(id);

    public static T? Create(int id) => classes.TryGetValue(id, out var type) ? (T)Activator.CreateInstance(type)! : null;

    static Dictionary<int, Type> Find()
    {
        var found = new Dictionary<int, Type>();
        var prefix = typeof(T).Name;
        foreach (var type in typeof(T).Assembly.GetTypes())
            if (!type.IsAbstract && type.IsSubclassOf(typeof(T)) && type.Name.StartsWith(prefix, StringComparison.Ordinal)
                && int.TryParse(type.Name.AsSpan(prefix.Length), out var id))
                found[id] = type;
        return found;
    }
}
