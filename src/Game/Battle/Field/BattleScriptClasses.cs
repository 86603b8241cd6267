namespace Quillmark;

/// <summary>
/// Binds handler and timer classes for scripts. The class names list the argument types and, for functions, the result type:
/// BattleFunc_BattleUnit_double takes a unit and returns a number.
/// </summary>
static class BattleScriptClasses
{
    static readonly Type[] classes =
    [
        typeof(BattleAction<BattleUnit>), typeof(BattleAction<BattleUnit, BattleUnit>), typeof(BattleAction<BasePackage, BattleUnit>),
        typeof(BattleAction<DamagePackage>), typeof(BattleAction<DamagePackage, DefensePackage>),
        typeof(BattleAction<DamagePackage, DefensePackage, double>), typeof(BattleAction<RecoverPackage>),
        typeof(BattleAction<RecoverPackage, BattleUnit>), typeof(BattleAction<SkillEffect>), typeof(BattleAction<MagicEffect>),
        typeof(BattleFunc<bool>), typeof(BattleFunc<BattleUnit, bool>), typeof(BattleFunc<BattleUnit, double>),
        typeof(BattleFunc<BattleUnit, BuffTag>), typeof(BattleFunc<BattleUnit, DamageType>),
        typeof(BattleFunc<BattleUnit, SingleBuff, bool>),
        typeof(BattleFunc<DamagePackage, DefensePackage, double>), typeof(BattleFunc<DamagePackage, DefensePackage, double, double>),
    ];

    public static void Bind(ScriptHost host)
    {
        foreach (var type in classes)
            host.Classes.Bind(type, type.Name.Split('`')[0] + "_" + string.Join('_', type.GetGenericArguments().Select(NameOf)));
        host.Classes.Bind(typeof(BattleConst.AnimAtorParamName));
        host.DoString("BattleConst.AnimAtorParamName = AnimAtorParamName");
    }

    static string NameOf(Type type) => type == typeof(bool) ? "bool" : type == typeof(double) ? "double" : type.Name;
}
