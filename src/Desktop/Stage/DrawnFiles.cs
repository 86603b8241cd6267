namespace Quillmark.Desktop;

using System.IO.Compression;

/// <summary>
/// What was drawn once is kept on the disk for the next start, under a fingerprint of what it was made from. Packed and written beside
/// the game, which goes on meanwhile; unpacked on all cores.
/// </summary>
static class DrawnFiles
{
    static Task writing = Task.CompletedTask;

    /// <summary>Null when there is none from these sources.</summary>
    public static BinaryReader? Open(string name, string fingerprint)
    {
        var file = PathOf(name, fingerprint);
        return File.Exists(file) ? new BinaryReader(new MemoryStream(File.ReadAllBytes(file))) : null;
    }

    /// <summary>Pixels as one packed block.</summary>
    public static void WritePixels(BinaryWriter writer, ReadOnlySpan<byte> pixels)
    {
        using var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            deflate.Write(pixels);
        writer.Write((int)packed.Length);
        writer.Write(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>So many bytes, on another thread.</summary>
    public static Task<byte[]> ReadPixels(BinaryReader reader, int size)
    {
        var packed = reader.ReadBytes(reader.ReadInt32());
        return Task.Run(() =>
        {
            var pixels = new byte[size];
            using var deflate = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
            deflate.ReadExactly(pixels);
            return pixels;
        });
    }

    /// <summary>The action may not touch the graphics memory: it runs on another thread. What older sources gave is deleted.</summary>
    public static void Keep(string name, string fingerprint, Action<BinaryWriter> write)
    {
        var folder = Device.CachePath;
        writing = writing.ContinueWith(_ =>
        {
            try
            {
                using var memory = new MemoryStream();
                using (var writer = new BinaryWriter(memory, System.Text.Encoding.UTF8, leaveOpen: true))
                    write(writer);
                var file = PathOf(name, fingerprint);
                SafeFile.Write(file, memory.GetBuffer().AsSpan(0, (int)memory.Length));
                foreach (var old in Directory.GetFiles(folder, Path.GetFileName(PathOf(name, "*"))))
                    if (Path.GetFileName(old) != Path.GetFileName(file))
                        File.Delete(old);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The drawn pictures can't be kept for the next start: {e.Message}");
            }
        }, TaskScheduler.Default);
    }

    /// <summary>Before the program ends.</summary>
    public static void Finish() => writing.Wait();

    static string PathOf(string name, string fingerprint) => $"{Device.CachePath}/{name.Replace(':', '-')}-{fingerprint}.drawn";
}
