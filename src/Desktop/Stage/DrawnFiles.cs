namespace Quillmark.Desktop;

using System.IO.Compression;

/// <summary>
/// What was drawn once is kept on the disk for the next start, under a fingerprint of what it was made from. Packed and written beside
/// the game, which goes on meanwhile.
/// </summary>
static class DrawnFiles
{
    static Task writing = Task.CompletedTask;

    /// <summary>Null when there is none from these sources.</summary>
    public static BinaryReader? Open(string name, string fingerprint)
    {
        var file = PathOf(name, fingerprint);
        return File.Exists(file) ? new BinaryReader(new DeflateStream(new MemoryStream(File.ReadAllBytes(file)),
            CompressionMode.Decompress)) : null;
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
                using (var writer = new BinaryWriter(new DeflateStream(memory, CompressionLevel.Fastest, leaveOpen: true)))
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
