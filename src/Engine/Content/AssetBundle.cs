namespace Quillmark.Engine;

using System.IO.Compression;
using System.Text;

public enum AssetKind : byte
{
    Text,
    Template,
    Scene,
    Data,
    Texture,
    Sound,
    Manifest,
}

/// <summary>One asset as it stands in a bundle. The path is the lower-case source path without its ending.</summary>
public readonly record struct AssetEntry(string Name, string Path, AssetKind Kind, byte[] Bytes);

/// <summary>
/// A file of assets that are made on demand. Data only: a damaged or forged file gives an error line, never code or a foreign type.
/// Layout: "QB1\n", then deflated: count, and per asset name, path, kind, length, bytes.
/// </summary>
public sealed class AssetBundle : EngineObject
{
    public const string Extension = ".qb";
    const int LargestBundle = 256 << 20;
    static readonly byte[] signature = "QB1\n"u8.ToArray();
    static readonly Dictionary<string, AssetBundle> open = new(StringComparer.Ordinal);

    readonly string file;
    readonly Dictionary<string, AssetEntry> entries = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, EngineObject> made = new(StringComparer.OrdinalIgnoreCase);

    static AssetBundle() => World.OnReset(static () => open.Clear());

    AssetBundle(string file, IEnumerable<AssetEntry> content)
    {
        (this.file, Name) = (file, System.IO.Path.GetFileName(file));
        foreach (var entry in content)
            entries[entry.Name] = entry;
    }

    /// <summary>Opens a bundle. Returns null if there is no file, and with a log line if it is damaged or open already.</summary>
    public static AssetBundle? Open(string file) => Admit(file, () => Read(file));

    /// <summary>Opens a bundle in the background; the request's result is null when that fails.</summary>
    public static BundleRequest OpenAsync(string file)
    {
        var request = new BundleRequest();
        var reading = Task.Run(() => Read(file));
        request.WaitFor(reading, () => Admit(file, reading.GetAwaiter().GetResult));
        return request;
    }

    /// <summary>Returns an asset, in any letter case, or null. It is the same object each time, until it is unloaded.</summary>
    public EngineObject? Load(string name)
    {
        if (IsDestroyed)
            return null;
        if (made.TryGetValue(name, out var asset) && asset.Exists())
            return asset;
        if (!entries.TryGetValue(name, out var entry))
            return null;
        try
        {
            return made[name] = AssetMaker.Make(entry);
        }
        catch (Exception e) when (e is InvalidDataException or FormatException or System.Xml.XmlException)
        {
            Log.Error($"The asset \"{name}\" in {Name} is damaged: {e.Message}", e);
            return null;
        }
    }

    public T? Load<T>(string name) where T : EngineObject => Load(name) as T;

    /// <summary>Requests an asset, which is ready in the next frame.</summary>
    public AssetRequest LoadAsync(string name)
    {
        var request = new AssetRequest();
        request.WaitFor(Task.CompletedTask, () => Load(name));
        return request;
    }

    /// <summary>Closes the bundle. With its objects, everything made from it is destroyed, too.</summary>
    public void Unload(bool withObjects)
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        open.Remove(file);
        if (!withObjects)
            return;
        foreach (var asset in made.Values)
            if (asset is SceneObject template)
                template.DestroyNow();
            else
                asset.IsDestroyed = true;
    }

    /// <summary>Returns an asset of any open bundle by its source path, as templates name their pictures and sounds.</summary>
    internal static EngineObject? Find(string path)
    {
        foreach (var bundle in open.Values)
            foreach (var entry in bundle.entries.Values)
                if (entry.Path.Equals(path, StringComparison.OrdinalIgnoreCase))
                    return bundle.Load(entry.Name);
        return null;
    }

    public static byte[] Write(IReadOnlyCollection<AssetEntry> assets)
    {
        using var stream = new MemoryStream();
        stream.Write(signature);
        // Sounds are compressed already: deflating them again would only cost time at the start.
        var level = assets.Any(static a => a.Kind is AssetKind.Sound) ? CompressionLevel.NoCompression : CompressionLevel.Optimal;
        using (var writer = new BinaryWriter(new DeflateStream(stream, level, leaveOpen: true), Encoding.UTF8))
        {
            writer.Write(assets.Count);
            foreach (var asset in assets)
            {
                writer.Write(asset.Name);
                writer.Write(asset.Path);
                writer.Write((byte)asset.Kind);
                writer.Write(asset.Bytes.Length);
                writer.Write(asset.Bytes);
            }
        }
        return stream.ToArray();
    }

    static AssetBundle? Admit(string file, Func<List<AssetEntry>> read)
    {
        file = System.IO.Path.GetFullPath(file);
        try
        {
            var content = read();
            if (!open.ContainsKey(file))
                return open[file] = new AssetBundle(file, content);
            Log.Error($"The bundle {file} is open already");
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
        }
        catch (Exception e) when (e is IOException or InvalidDataException or FormatException or UnauthorizedAccessException)
        {
            Log.Error($"The bundle {file} can't be opened: {e.Message}");
        }
        return null;
    }

    static List<AssetEntry> Read(string file)
    {
        var bytes = SafeFile.Read(file, File.ReadAllBytes);
        if (!bytes.AsSpan().StartsWith(signature))
            throw new InvalidDataException("it doesn't begin like a bundle");
        using var reader = new BinaryReader(new DeflateStream(new MemoryStream(bytes, signature.Length, bytes.Length - signature.Length),
            CompressionMode.Decompress), Encoding.UTF8);
        var total = 0L;
        var assets = new List<AssetEntry>();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var (name, path, kind, length) = (reader.ReadString(), reader.ReadString(), (AssetKind)reader.ReadByte(), reader.ReadInt32());
            total += length;
            if (length < 0 || total > LargestBundle || kind > AssetKind.Manifest)
                throw new InvalidDataException($"the entry \"{name}\" is damaged");
            var content = reader.ReadBytes(length);
            if (content.Length != length)
                throw new InvalidDataException($"it ends within \"{name}\"");
            assets.Add(new AssetEntry(name, path, kind, content));
        }
        return assets;
    }
}

/// <summary>Work on another thread whose result is taken over on the main thread, between frames.</summary>
public abstract class ResultRequest<T> : Request where T : EngineObject
{
    Task work = Task.CompletedTask;
    Func<T?> take = static () => null;

    public T? Result { get; private set; }

    /// <summary>Waits for the result and returns it.</summary>
    public T? FinishNow()
    {
        if (IsDone)
            return Result;
        ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        Result = take();
        Complete();
        return Result;
    }

    internal void WaitFor(Task task, Func<T?> result)
    {
        (work, take) = (task, result);
        Pending.Add(task, () => FinishNow());
    }
}

public sealed class BundleRequest : ResultRequest<AssetBundle>;

public sealed class AssetRequest : ResultRequest<EngineObject>;

/// <summary>Finished background work, handed to the main thread once per frame in the order in which it was begun.</summary>
public static class Pending
{
    static readonly List<(Task Task, Action Finish)> waiting = [];

    static Pending() => World.OnReset(static () => waiting.Clear());

    public static void Add(Task task, Action finish) => waiting.Add((task, finish));

    internal static void RunFinished()
    {
        for (var i = 0; i < waiting.Count; i++)
        {
            var (task, finish) = waiting[i];
            if (!task.IsCompleted)
                continue;
            waiting.RemoveAt(i--);
            try
            {
                finish();
            }
            catch (Exception e)
            {
                Log.Error($"Finished work can't be taken over: {e.Message}", e);
            }
        }
    }
}
