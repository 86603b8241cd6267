namespace Quillmark.Pack;

using Google.Protobuf.Reflection;

/// <summary>Checks a .proto text and turns it into the descriptor set that scripts load.</summary>
public static class ProtoCompiler
{
    public static byte[] Compile(string file, string text)
    {
        var set = new FileDescriptorSet();
        set.Add(Path.GetFileName(file), includeInOutput: true, new StringReader(text));
        set.Process();
        if (set.GetErrors().FirstOrDefault(static error => error.IsError) is { } mistake)
            throw new ContentException(file, mistake.LineNumber, mistake.Message);
        using var bytes = new MemoryStream();
        set.Serialize(FileDescriptorSet.Serializer, bytes, includeImports: false);
        return bytes.ToArray();
    }
}
