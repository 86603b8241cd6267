namespace Quillmark.Desktop;

using System.IO.Compression;

/// <summary>
/// What was drawn once, on the disk for the next start under a fingerprint of what it was made from: packed pixels, and an index that
/// tells where each picture lies. Both only grow, beside the game. A start reads the index alone, and then what it shows.
/// </summary>
sealed class DrawnStore
{
    /// <summary>What comes later is drawn anew each time.</summary>
    const long MostBytes = 128 << 20;

    /// <summary>Of all stores: one after another.</summary>
    static Task writing = Task.CompletedTask;

    readonly string name, pixelFile, indexFile;
    readonly Task<Dictionary<string, Kept>> index;

    public DrawnStore(string name, string fingerprint)
    {
        this.name = name;
        (pixelFile, indexFile) = ($"{Device.CachePath}/{name}-{fingerprint}.drawn", $"{Device.CachePath}/{name}-{fingerprint}.index");
        index = Task.Run(ReadIndex);
    }

    public readonly record struct Kept(long Place, int Length, int Width, int Height, Vector2 Anchor)
    {
        public int Bytes => Width * Height * 4;
    }

    public bool TryFind(string picture, out Kept kept)
    {
        var known = index.GetAwaiter().GetResult();
        lock (known)
            return known.TryGetValue(picture, out kept);
    }

    /// <summary>Into memory for its bytes. False when the file is damaged: it is drawn again then.</summary>
    public bool Read(in Kept kept, Span<byte> pixels)
    {
        try
        {
            using var file = new FileStream(pixelFile, FileMode.Open, FileAccess.Read, FileShare.ReadWrite, bufferSize: 0);
            file.Position = kept.Place;
            using var deflate = new DeflateStream(file, CompressionMode.Decompress);
            deflate.ReadExactly(pixels[..kept.Bytes]);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"What was kept of {name} is damaged and is drawn again: {e.Message}");
            return false;
        }
    }

    /// <summary>Parts of one picture, each under its name. Its pixels are disposed of here.</summary>
    public void Keep(IReadOnlyList<(string Name, Sprite Place)> sprites, PixelBlock pixels, int width) =>
        writing = writing.ContinueWith(_ =>
        {
            using var own = pixels;
            try
            {
                Write(sprites, pixels.Pixels, width);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The drawn pictures can't be kept for the next start: {e.Message}");
            }
        }, TaskScheduler.Default);

    /// <summary>Before the program ends.</summary>
    public static void Finish() => writing.Wait();

    void Write(IReadOnlyList<(string Name, Sprite Place)> sprites, ReadOnlySpan<byte> pixels, int width)
    {
        // First: it deletes older files.
        var known = index.GetAwaiter().GetResult();
        Directory.CreateDirectory(Path.GetDirectoryName(pixelFile)!);
        using var file = new FileStream(pixelFile, FileMode.Append);
        using var entries = new MemoryStream();
        using var writer = new BinaryWriter(entries);
        var added = new List<(string, Kept)>();
        foreach (var (picture, sprite) in sprites)
        {
            if (file.Position > MostBytes)
                break;
            var place = file.Position;
            using (var deflate = new DeflateStream(file, CompressionLevel.Fastest, leaveOpen: true))
                for (var row = 0; row < (int)sprite.Height; row++)
                    deflate.Write(pixels.Slice((((int)sprite.Y + row) * width + (int)sprite.X) * 4, (int)sprite.Width * 4));
            var kept = new Kept(place, (int)(file.Position - place), (int)sprite.Width, (int)sprite.Height, sprite.Anchor);
            added.Add((picture, kept));
            writer.Write(picture);
            writer.Write(kept.Place);
            foreach (var number in (ReadOnlySpan<int>)[kept.Length, kept.Width, kept.Height])
                writer.Write(number);
            writer.Write(kept.Anchor.X);
            writer.Write(kept.Anchor.Y);
        }
        // Last: what the index names is there, also for whoever asks during this run.
        file.Flush();
        lock (known)
            foreach (var (picture, kept) in added)
                known[picture] = kept;
        using var end = new FileStream(indexFile, FileMode.Append);
        end.Write(entries.GetBuffer(), 0, (int)entries.Length);
    }

    Dictionary<string, Kept> ReadIndex()
    {
        var known = new Dictionary<string, Kept>(StringComparer.Ordinal);
        try
        {
            if (!File.Exists(indexFile))
            {
                DeleteOlder();
                return known;
            }
            using var file = new MemoryStream(File.ReadAllBytes(indexFile));
            using var reader = new BinaryReader(file);
            while (file.Position < file.Length)
                known[reader.ReadString()] = new Kept(reader.ReadInt64(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(),
                    new Vector2(reader.ReadSingle(), reader.ReadSingle()));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Ended while writing: nothing can be put behind half a line.
            Log.Warning($"The index of {name} is damaged, all of it is drawn again: {e.Message}");
            known.Clear();
            File.Delete(indexFile);
        }
        return known;
    }

    /// <summary>What other sources gave.</summary>
    void DeleteOlder()
    {
        var folder = Path.GetDirectoryName(pixelFile)!;
        if (Directory.Exists(folder))
            foreach (var kind in (ReadOnlySpan<string>)["drawn", "index"])
                foreach (var old in Directory.GetFiles(folder, $"{name}-????????????.{kind}"))
                    File.Delete(old);
    }
}
