namespace Quillmark.Desktop;

using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;

/// <summary>
/// What was drawn once, on the disk for the next start under a fingerprint of what it was made from: packed pixels, and an index that
/// tells where each picture lies. Both only grow, beside the game. A start reads the index alone, and then what it shows.
/// </summary>
sealed class DrawnStore
{
    /// <summary>What comes later is drawn anew each time.</summary>
    const long MostBytes = 128 << 20;

    /// <summary>The last of a small disk is for the player's progress.</summary>
    const long LeftFree = 50 << 20;

    /// <summary>More that waits in memory to be written would be felt there.</summary>
    const long MostWaiting = 12 << 20;

    /// <summary>Of all stores: one after another.</summary>
    static Task writing = Task.CompletedTask;

    readonly string name, pixelFile, indexFile;
    readonly Task<Dictionary<string, Kept>> index;
    readonly ConcurrentQueue<(IReadOnlyList<(string Name, Sprite Place)> Sprites, PixelBlock Pixels, int Width)> fresh = new();

    /// <summary>Bytes of pixels that wait, and those on the disk.</summary>
    long waiting, written;

    public DrawnStore(string name, string fingerprint)
    {
        this.name = name;
        (pixelFile, indexFile) = ($"{Device.CachePath}/{name}-{fingerprint}.drawn", $"{Device.CachePath}/{name}-{fingerprint}.index");
        index = Task.Run(ReadIndex);
    }

    public readonly record struct Kept(string Name, long Place, int Length, int Width, int Height, Vector2 Anchor)
    {
        public int Bytes => Width * Height * 4;
    }

    public bool TryFind(string picture, out Kept kept)
    {
        var known = index.GetAwaiter().GetResult();
        lock (known)
            return known.TryGetValue(picture, out kept);
    }

    /// <summary>
    /// Into memory for its bytes. False when the file is damaged or gone, or another run has begun it anew and something else lies there: then all is
    /// drawn again.
    /// </summary>
    public bool Read(in Kept kept, Span<byte> pixels)
    {
        try
        {
            using var file = new FileStream(pixelFile, FileMode.Open, FileAccess.Read, FileShare.ReadWrite, bufferSize: 0);
            file.Position = kept.Place;
            using var deflate = new DeflateStream(file, CompressionMode.Decompress);
            var label = new byte[Encoding.UTF8.GetByteCount(kept.Name)];
            deflate.ReadExactly(label);
            if (Encoding.UTF8.GetString(label) != kept.Name)
                throw new InvalidDataException($"{kept.Name} isn't where it was");
            deflate.ReadExactly(pixels[..kept.Bytes]);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Warning($"What was kept of {name} can't be read, all of it is drawn again: {e.Message}");
            Forget();
            // With what was written since somebody found them damaged.
            Enqueue(() =>
            {
                Forget();
                DeleteFiles();
            });
            return false;
        }
    }

    public bool IsBusy => Interlocked.Read(ref waiting) > MostWaiting;

    public bool IsFull => Interlocked.Read(ref written) > MostBytes;

    /// <summary>Parts of one picture, each under its name. Its pixels are disposed of here.</summary>
    public void Keep(IReadOnlyList<(string Name, Sprite Place)> sprites, PixelBlock pixels, int width)
    {
        Interlocked.Add(ref waiting, pixels.Pixels.Length);
        fresh.Enqueue((sprites, pixels, width));
        Enqueue(WriteFresh);
    }

    /// <summary>Before the program ends.</summary>
    public static void Finish() => writing.Wait();

    void Enqueue(Action work) => writing = writing.ContinueWith(_ =>
    {
        try
        {
            work();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The drawn pictures can't be kept for the next start: {e.Message}");
        }
    }, TaskScheduler.Default);

    /// <summary>All that came meanwhile at once: a window brings a hundred letters.</summary>
    void WriteFresh()
    {
        var pictures = new List<(IReadOnlyList<(string, Sprite)>, PixelBlock Pixels, int)>();
        while (fresh.TryDequeue(out var next))
            pictures.Add(next);
        try
        {
            if (pictures.Count > 0)
                Write(pictures);
        }
        finally
        {
            foreach (var (_, pixels, _) in pictures)
            {
                Interlocked.Add(ref waiting, -pixels.Pixels.Length);
                pixels.Dispose();
            }
        }
    }

    void Write(List<(IReadOnlyList<(string, Sprite)> Sprites, PixelBlock Pixels, int Width)> pictures)
    {
        // First: it deletes older files.
        var known = index.GetAwaiter().GetResult();
        var folder = Directory.CreateDirectory(Path.GetDirectoryName(pixelFile)!);
        if (!HasRoom(folder.FullName))
            return;
        using var file = new FileStream(pixelFile, FileMode.Append);
        using var entries = new MemoryStream();
        using var writer = new BinaryWriter(entries);
        var added = new List<Kept>();
        foreach (var (sprites, pixels, width) in pictures)
            foreach (var (picture, sprite) in sprites)
                if (file.Position <= MostBytes)
                    added.Add(Write(file, picture, sprite, pixels.Pixels, width));
        foreach (var kept in added)
        {
            writer.Write(kept.Name);
            writer.Write(kept.Place);
            foreach (var number in (ReadOnlySpan<int>)[kept.Length, kept.Width, kept.Height])
                writer.Write(number);
            writer.Write(kept.Anchor.X);
            writer.Write(kept.Anchor.Y);
        }
        Interlocked.Exchange(ref written, file.Position);
        // Last: what the index names is there, also for whoever asks during this run.
        file.Flush();
        lock (known)
            foreach (var kept in added)
                known[kept.Name] = kept;
        using var end = new FileStream(indexFile, FileMode.Append);
        end.Write(entries.GetBuffer(), 0, (int)entries.Length);
    }

    static bool HasRoom(string folder)
    {
        try
        {
            return new DriveInfo(folder).AvailableFreeSpace > LeftFree;
        }
        catch (ArgumentException)
        {
            // Another machine's folder has no drive that could be asked.
            return true;
        }
    }

    static Kept Write(FileStream file, string picture, in Sprite sprite, ReadOnlySpan<byte> pixels, int width)
    {
        var place = file.Position;
        using (var deflate = new DeflateStream(file, CompressionLevel.Fastest, leaveOpen: true))
        {
            deflate.Write(Encoding.UTF8.GetBytes(picture));
            for (var row = 0; row < (int)sprite.Height; row++)
                deflate.Write(pixels.Slice((((int)sprite.Y + row) * width + (int)sprite.X) * 4, (int)sprite.Width * 4));
        }
        return new Kept(picture, place, (int)(file.Position - place), (int)sprite.Width, (int)sprite.Height, sprite.Anchor);
    }

    void Forget()
    {
        var known = index.GetAwaiter().GetResult();
        lock (known)
            known.Clear();
    }

    Dictionary<string, Kept> ReadIndex()
    {
        var known = new Dictionary<string, Kept>(StringComparer.Ordinal);
        try
        {
            if (!File.Exists(indexFile))
            {
                DeleteFiles();
                return known;
            }
            using var file = new MemoryStream(SafeFile.Read(indexFile, File.ReadAllBytes));
            using var reader = new BinaryReader(file);
            while (file.Position < file.Length)
            {
                var picture = reader.ReadString();
                known[picture] = new Kept(picture, reader.ReadInt64(), reader.ReadInt32(), reader.ReadInt32(), reader.ReadInt32(),
                    new Vector2(reader.ReadSingle(), reader.ReadSingle()));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or FormatException)
        {
            // Ended while writing: nothing can be put behind half a line.
            Log.Warning($"The index of {name} is damaged, all of it is drawn again: {e.Message}");
            known.Clear();
            DeleteFiles();
        }
        return known;
    }

    /// <summary>Its own, and what other sources gave.</summary>
    void DeleteFiles()
    {
        try
        {
            foreach (var kind in (ReadOnlySpan<string>)["index", "drawn"])
                foreach (var old in Directory.GetFiles(Path.GetDirectoryName(pixelFile)!, $"{name}-????????????.{kind}"))
                    File.Delete(old);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // There is no folder yet. Or another program has one of them open, on Windows: the next start looks again.
        }
    }
}
