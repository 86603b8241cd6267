namespace Quillmark.Engine;

using System.Text;

/// <summary>Reads a compiled descriptor set, by the field numbers of the public descriptor format.</summary>
sealed class ProtoLoader(ProtoState state)
{
    public void Read(WireReader set)
    {
        while (set.HasMore)
            switch ((set.Tag(out var wire), wire))
            {
                case (1, Wire.Bytes):
                    ReadFile(set.Part());
                    break;
                case var (number, _):
                    set.Skip(wire, number);
                    break;
            }
    }

    void ReadFile(WireReader file)
    {
        var package = Text(file, 2) is { Length: > 0 } name ? "." + name : "";
        var isProto3 = Text(file, 12) == "proto3";
        while (file.HasMore)
            switch ((file.Tag(out var wire), wire))
            {
                case (4, Wire.Bytes):
                    ReadMessage(file.Part(), package, isProto3);
                    break;
                case (5, Wire.Bytes):
                    ReadEnum(file.Part(), package);
                    break;
                case (7, Wire.Bytes):
                    ReadField(file.Part(), null, isProto3);
                    break;
                case var (number, _):
                    file.Skip(wire, number);
                    break;
            }
    }

    void ReadMessage(WireReader message, string scope, bool isProto3)
    {
        var type = state.Declare($"{scope}.{Text(message, 1)}");
        (type.IsLoaded, type.IsEnum, type.IsProto3, type.OwnDefaults) = (true, false, isProto3, null);
        type.OneOfs.Clear();
        for (var oneOfs = message; Seek(ref oneOfs, 8, Wire.Bytes);)
            type.OneOfs.Add(Text(oneOfs.Part(), 1) ?? "");
        while (message.HasMore)
            switch ((message.Tag(out var wire), wire))
            {
                case (2, Wire.Bytes):
                    ReadField(message.Part(), type, isProto3);
                    break;
                case (3, Wire.Bytes):
                    ReadMessage(message.Part(), type.Name, isProto3);
                    break;
                case (4, Wire.Bytes):
                    ReadEnum(message.Part(), type.Name);
                    break;
                case (6, Wire.Bytes):
                    ReadField(message.Part(), null, isProto3);
                    break;
                case (7, Wire.Bytes):
                    type.IsMap = Number(message.Part(), 7) == 1;
                    break;
                case var (number, _):
                    message.Skip(wire, number);
                    break;
            }
    }

    void ReadEnum(WireReader description, string scope)
    {
        var type = state.Declare($"{scope}.{Text(description, 1)}");
        (type.IsLoaded, type.IsEnum) = (true, true);
        while (Seek(ref description, 2, Wire.Bytes))
        {
            var value = description.Part();
            type.Add(new ProtoField(Text(value, 1) ?? "", (int)(Number(value, 2) ?? 0), ProtoKind.Enum));
        }
    }

    /// <summary>A field without an owner is an extension: it names the message that it belongs to.</summary>
    void ReadField(WireReader field, ProtoType? owner, bool isProto3)
    {
        const int repeated = 3;
        state.Host.Watch.Look();
        owner ??= state.Declare(Text(field, 2) ?? "");
        var kind = Number(field, 5) is { } known and <= (int)ProtoKind.SInt64 ? (ProtoKind)known : ProtoKind.None;
        var isRepeated = Number(field, 4) == repeated;
        var options = field;
        var isPacked = Seek(ref options, 8, Wire.Bytes) ? Number(options.Part(), 2) : null;
        // An optional field of version 3 is alone in a generated group, which doesn't count.
        var oneOf = Number(field, 17) == 1 ? null : Number(field, 9);
        owner.Add(new ProtoField(Text(field, 1) ?? "", (int)(Number(field, 3) ?? 0), kind)
        {
            Type = Text(field, 6) is { Length: > 0 } name ? state.Declare(name) : null,
            IsRepeated = isRepeated,
            IsPacked = isRepeated && kind.Wire() is not (Wire.Bytes or Wire.GroupStart) && (isPacked == 1 || isPacked == null && isProto3),
            HasPresence = !isProto3 || kind == ProtoKind.Message || Number(field, 9) != null,
            OneOf = oneOf < (ulong)owner.OneOfs.Count ? (owner.OneOfs[(int)oneOf], (int)oneOf) : null,
            Default = Text(field, 7),
        });
    }

    static string? Text(WireReader message, int number) =>
        Seek(ref message, number, Wire.Bytes) ? Encoding.UTF8.GetString(message.Bytes()) : null;

    static ulong? Number(WireReader message, int number) => Seek(ref message, number, Wire.Varint) ? message.Varint() : null;

    /// <summary>Moves to the next value of the field; false when there is none.</summary>
    static bool Seek(ref WireReader message, int number, Wire wire)
    {
        while (message.HasMore)
        {
            if (message.Tag(out var found) is var other && other == number && found == wire)
                return true;
            message.Skip(found, other);
        }
        return false;
    }
}
