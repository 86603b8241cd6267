namespace Quillmark.Engine;

using Lua;

/// <summary>
/// A message or an enum, whose values are fields, too. It exists as soon as a field refers to it, and is loaded with its description.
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

    /// <summary>All fields in the order of their numbers, sorted when they are first needed.</summary>
    public ProtoField[] Fields => fields ??= [.. byName.Values.OrderBy(static f => f.Number)];

    /// <summary>Names of the groups of fields of which only one can be set.</summary>
    public List<string> OneOfs { get; } = [];

    public LuaValue DecodeHook, EncodeHook;

    /// <summary>Values of absent fields: given by a script, or else made from the description.</summary>
    public LuaTable? GivenDefaults { get; set; }
    public LuaTable? OwnDefaults { get; set; }

    /// <summary>Set while default messages are created within this one: a message that contains itself would have no end.</summary>
    public bool IsBeingFilled { get; set; }

    public ProtoField? Find(int number) => byNumber.GetValueOrDefault(number);

    public ProtoField? Find(string field) => byName.GetValueOrDefault(field);

    /// <summary>Adds a field in place of one of the same name or number. In an enum, names may share a number: the last counts.</summary>
    public void Add(ProtoField field)
    {
        if (Find(field.Name) is { } old)
            Remove(old);
        if (!IsEnum && Find(field.Number) is { } other)
            Remove(other);
        byName[field.Name] = byNumber[field.Number] = field;
        fields = null;
    }

    /// <summary>Forgets the description. Other messages still refer to the type, so that it can be loaded again.</summary>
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

    /// <summary>The name as a key of scripts' tables.</summary>
    public LuaValue Key { get; } = name;

    public Wire Wire { get; } = kind.Wire();

    /// <summary>The type of a message or an enum field.</summary>
    public ProtoType? Type { get; init; }

    public bool IsRepeated { get; init; }
    public bool IsPacked { get; init; }

    /// <summary>Whether zero differs from an absent value.</summary>
    public bool HasPresence { get; init; }

    /// <summary>Name of the group that the field belongs to, and its index among the type's groups.</summary>
    public (string Name, int Index)? OneOf { get; init; }

    /// <summary>The default value, as the description spells it.</summary>
    public string? Default { get; init; }

    public bool IsMap => IsRepeated && Type is { IsMap: true };

    /// <summary>Whether the field can be read and written. Groups are skipped, and so are messages whose type isn't loaded.</summary>
    public bool IsUsable => Kind is not (ProtoKind.None or ProtoKind.Group) && (Kind != ProtoKind.Message || Type is { IsLoaded: true });
}
