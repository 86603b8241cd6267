namespace Quillmark.Game.Tests;

using System.Reflection;
using System.Reflection.Emit;

/// <summary>Finds the numbers of its row that a skill reads in its compiled code. A battle would run only a part of that.</summary>
static class NumbersRead
{
    const BindingFlags All =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> codes = typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static code => code.Value);

    static readonly ILookup<int, Type> classes = typeof(Ability).Assembly.GetTypes()
        .Where(static type => !type.IsAbstract && (type.IsSubclassOf(typeof(UnitSkill)) || type.IsSubclassOf(typeof(SkillEffect))))
        .ToLookup(static type =>
            int.TryParse(type.Name.AsSpan(type.Name.TakeWhile(static c => !char.IsDigit(c)).Count()), out var id) ? id : 0);

    /// <summary>Returns the indexes of the numbers; null if a class computes an index, and so may read any of them.</summary>
    public static HashSet<int>? By(int effectId)
    {
        var read = new HashSet<int>();
        foreach (var type in classes[effectId])
            for (var at = type; at != null && at != typeof(Ability); at = at.BaseType)
                foreach (var part in at.GetNestedTypes(All).SelectMany(static inner => inner.GetNestedTypes(All).Append(inner)).Append(at))
                    foreach (var method in part.GetMethods(All).Concat<MethodBase>(part.GetConstructors(All)))
                        if (!Scan(method, read))
                            return null;
        return read;
    }

    /// <summary>Returns false if the method reads a number whose index isn't a constant.</summary>
    static bool Scan(MethodBase method, HashSet<int> read)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return true;
        // The constants before a call: two if a condition chooses between them.
        var constants = new List<int>();
        for (var at = 0; at < code.Length;)
        {
            var op = codes[code[at] == 0xFE ? BitConverter.ToInt16([code[at + 1], code[at]]) : code[at]];
            at += op.Size;
            if (op.OperandType is OperandType.InlineMethod or OperandType.InlineField)
            {
                var member = method.Module.ResolveMember(BitConverter.ToInt32(code, at),
                    method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null,
                    method.IsGenericMethod ? method.GetGenericArguments() : null);
                if (op != OpCodes.Stfld && member?.DeclaringType == typeof(Ability)
                    && member.Name is "Num" or "Pct" or "Int" or "Sec" or "OneFrom" or nameof(Ability.args))
                {
                    if (constants.Count == 0 || member.Name == nameof(Ability.args))
                        return false;
                    read.UnionWith(member.Name == "OneFrom" ? Enumerable.Range(constants.Min(), 99) : constants);
                }
            }
            if (op.Name is "ldc.i4.s")
                constants.Add(code[at]);
            else if (op.Name is { Length: 8 } name && name.StartsWith("ldc.i4.") && char.IsDigit(name[7]))
                constants.Add(name[7] - '0');
            else if (op != OpCodes.Br_S)
                constants.Clear();
            at += op.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
        return true;
    }
}
