namespace Quillmark.Engine;

using Lua;

/// <summary>
/// A message or an enum, whose values are fields, too. It is there as soon as a field speaks of it, and loaded when its own description
/// comes.
/// </summary>
sealed class ProtoType(string name)
{
    readonly Dictionary<string, ProtoField> byName = new(StringComparer.Ordinal);
    readonly Dictionary<int, ProtoField> byNumber = [];
    ProtoField[]? fields;

    /// <summary>Begins with a dot.</summary>
    public string Name => name;

    public string BaseName => name[(name.LastIndexOf('.') + 1)..];

    public bool IsLoaded { get; set; }
    public bool IsEnum { get; set; }
    public bool IsMap { get; set; }
    public bool IsProto3 { get; set; }

    /// <summary>By number; put in order when somebody asks.</summary>
    public ProtoField[] Fields => fields ??= [.. byName.Values.OrderBy(static f => f.Number)];

    /// <summary>Names of groups of fields of which only one can be there.</summary>
    public List<string> OneOfs { get; } = [];

    public LuaValue DecodeHook, EncodeHook;

    /// <summary>What absent fields count as: given by a script, or else made from the description.</summary>
    public LuaTable? GivenDefaults { get; set; }
    public LuaTable? OwnDefaults { get; set; }

    /// <summary>While a message gets its absent messages: one that holds itself would have no end.</summary>
    public bool IsBeingFilled { get; set; }

    public ProtoField? Find(int number) => byNumber.GetValueOrDefault(number);

    public ProtoField? Find(string field) => byName.GetValueOrDefault(field);

    /// <summary>What is described again counts as it stands last. An enum may have several names for a number: the last counts.</summary>
    public void Add(ProtoField field)
    {
        if (Find(field.Name) is { } old)
            Remove(old);
        if (!IsEnum && Find(field.Number) is { } other)
            Remove(other);
        byName[field.Name] = byNumber[field.Number] = field;
        fields = null;
    }

    /// <summary>Other messages still know it by name: it can be loaded again.</summary>
    public void Unload()
    {
        byName.Clear();
        byNumber.Clear();
        fields = null;
        (IsLoaded, DecodeHook, EncodeHook, GivenDefaults, OwnDefaults) = (false, default, default, null, null);
    }

    public void Remove(ProtoField field)
    {
        byName.Remove(field.Name);
        (fields, OwnDefaults) = (null, null);
        if (Find(field.Number) == field)
            byNumber.Remove(field.Number);
    }
}

sealed class ProtoField(string name, int number, ProtoKind kind)
{
    public string Name => name;
    public int Number => number;
    public ProtoKind Kind => kind;

    /// <summary>The name as scripts' tables know it.</summary>
    public LuaValue Key { get; } = name;

    public Wire Wire { get; } = kind.Wire();

    /// <summary>Of a message or an enum.</summary>
    public ProtoType? Type { get; init; }

    public bool IsRepeated { get; init; }
    public bool IsPacked { get; init; }

    /// <summary>Whether zero says something else than nothing at all.</summary>
    public bool HasPresence { get; init; }

    /// <summary>The group that it belongs to, and its place among the type's.</summary>
    public (string Name, int Index)? OneOf { get; init; }

    /// <summary>As the description spells it.</summary>
    public string? Default { get; init; }

    public bool IsMap => IsRepeated && Type is { IsMap: true };

    /// <summary>Groups are passed over, and so are messages whose type isn't loaded.</summary>
    public bool IsUsable => Kind is not (ProtoKind.None or ProtoKind.Group) && (Kind != ProtoKind.Message || Type is { IsLoaded: true });
}
