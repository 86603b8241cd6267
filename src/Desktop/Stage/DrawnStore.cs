namespace Quillmark.Desktop;

using System.Collections.Concurrent;
using System.IO.Compression;
using System.Text;

/// <summary>
/// Keeps drawn sprites on disk for the next start, under a fingerprint of their sources: a file of compressed pixels, and an index that
/// tells where each sprite lies. Both are only appended to, on another thread. A start reads the index, and each sprite when it is needed.
/// </summary>
sealed class DrawnStore
{
    /// <summary>The largest file of pixels. Sprites that come later are drawn again in each run.</summary>
    const long MostBytes = 128 << 20;

    /// <summary>Disk space that is left free for the player's progress.</summary>
    const long LeftFree = 50 << 20;

    /// <summary>Bytes of pixels that may wait to be written before the store counts as busy: they take memory.</summary>
    const long MostWaiting = 12 << 20;

    static readonly Lock enqueuing = new();

    /// <summary>The last task that writes. All stores write one after another.</summary>
    static Task writing = Task.CompletedTask;

    readonly string name, pixelFile, indexFile;
    readonly Task<Dictionary<string, Kept>> index;
    readonly ConcurrentQueue<(IReadOnlyList<(string Name, Sprite Place)> Sprites, PixelBlock Pixels, int Width)> fresh = new();

    /// <summary>Bytes of pixels that wait to be written, and bytes on disk.</summary>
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
    /// Reads a sprite's pixels. False if the file is damaged or missing, or if another run has replaced it: then all sprites are drawn
    /// again.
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
            // Again on the writing thread, with sprites that were written since.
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

    /// <summary>Stores parts of an image, each under its name. Takes over the pixels and disposes of them.</summary>
    public void Keep(IReadOnlyList<(string Name, Sprite Place)> sprites, PixelBlock pixels, int width)
    {
        Interlocked.Add(ref waiting, pixels.Pixels.Length);
        fresh.Enqueue((sprites, pixels, width));
        Enqueue(WriteFresh);
    }

    /// <summary>Waits until all is written. Called before the program ends.</summary>
    public static void Finish() => writing.Wait();

    void Enqueue(Action work)
    {
        lock (enqueuing)
            writing = writing.ContinueWith(_ =>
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
    }

    /// <summary>Writes all waiting sprites at once: a new screen can bring a hundred letters.</summary>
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
        // Read the index first: this may delete older files.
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
        // The index comes last, so that it only names pixels that are already in the file.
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
            // A folder on another machine has no drive that could be asked.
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
            // The program has ended while writing: nothing can be appended to half an entry.
            Log.Warning($"The index of {name} is damaged, all of it is drawn again: {e.Message}");
            known.Clear();
            DeleteFiles();
        }
        return known;
    }

    /// <summary>Deletes the store's files, also those with other fingerprints.</summary>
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
            // There is no folder yet; or, on Windows, another program has a file open: the next start tries again.
        }
    }
}
