namespace Quillmark;

using System.Globalization;
using System.Security.Cryptography;

/// <summary>Turns a path that comes from outside into one below a folder, or refuses it.</summary>
public static class StorePath
{
    public static string? Resolve(string root, string relative)
    {
        if (relative.Length is 0 or > 400 || relative.Any(static c => c < ' ' || c is '\\' or ':') || relative[0] == '/'
            || relative.Split('/').Any(static part => part is "" or "." or ".."))
            return null;
        return $"{root}/{relative}";
    }

    /// <summary>Returns the plain form of an archive entry's name, however the packer wrote it; null if it leads elsewhere.</summary>
    public static string? Fold(string name)
    {
        name = name.Replace('\\', '/');
        if (name.StartsWith('/') || name.Length > 2 && char.IsAsciiLetter(name[0]) && name[1..3] == ":/")
            return null;
        var parts = new List<string>();
        foreach (var part in name.Split('/'))
            if (part is not ("" or "." or ".."))
                parts.Add(part);
            else if (part == ".." && parts.Count == 0)
                return null;
            else if (part == "..")
                parts.RemoveAt(parts.Count - 1);
        return string.Join('/', parts);
    }
}

/// <summary>Paths of installed and downloaded files, and of their lists.</summary>
public static partial class AssetBundleUtility
{
    public const string fileFolderName = "ABundles";
    public const string fileName = "file.txt";
    public const string fileNameDLC = "fileDLC.txt";
    public const string versionFileName = "version.txt";

    static readonly uint[] crc32Table = [.. Enumerable.Range(0, 256).Select(static index =>
    {
        var register = (uint)index;
        for (var bit = 0; bit < 8; bit++)
            register = (register & 1) != 0 ? register >> 1 ^ 0xEDB88320 : register >> 1;
        return register;
    })];

    /// <summary>The player's own store. Its name is valid for a folder, whatever the application is called.</summary>
    public static string FileFolder => $"{Device.PersistentPath}/{FolderNameOf(AppConst.AppName)}";

    /// <summary>Name of the folder of bundles, and of their manifest.</summary>
    public static string PlatformName => "Android";

    public static string GetStreamingFileFolder() => Device.AssetsPath;

    public static string GetAssetBundleFolder() => $"{FileFolder}/{PlatformName}";

    public static string GetAssetBundleFolder2() => $"{GetStreamingFileFolder()}/{PlatformName}";

    public static string GetManifestPath() => $"{GetAssetBundleFolder()}/{PlatformName}";

    public static string GetManifestPath2() => $"{GetAssetBundleFolder2()}/{PlatformName}";

    /// <summary>Returns a file's digest. For a file that can't be read it is one that no list holds.</summary>
    public static string GetMd5(string file)
    {
        try
        {
            return Util.md5file(file);
        }
        catch (IOException e)
        {
            Log.Error(e.Message);
            return "Exception";
        }
    }

    public static string GetMd5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    public static string GetCRC32(string path) => GetCRC32(File.ReadAllBytes(path)).ToString("X", CultureInfo.InvariantCulture);

    [ScriptHidden]
    public static uint GetCRC32(ReadOnlySpan<byte> bytes)
    {
        var register = uint.MaxValue;
        foreach (var b in bytes)
            register = crc32Table[(byte)(register ^ b)] ^ register >> 8;
        return ~register;
    }

    /// <summary>Returns the version of the store, or 0 if it has none.</summary>
    public static int ReadVersion()
    {
        try
        {
            return ParseVersion(File.ReadAllText($"{FileFolder}/{versionFileName}"));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return 0;
        }
    }

    /// <summary>Whether the store holds files of an older application than this one.</summary>
    public static bool IsOutdated(int packagedVersion) => ReadVersion() is var version && version > 0 && version < packagedVersion;

    public static int ParseVersion(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var version) ? version : 0;

    static string FolderNameOf(string name)
    {
        name = string.Concat(name.ToLowerInvariant().Where(static c => char.IsLetterOrDigit(c) || c is ' ' or '-' or '_')).Trim();
        return name == "" ? "store" : name;
    }
}

/// <summary>File lists: one line per file, "digest|path|size".</summary>
public static class FileList
{
    /// <summary>Parses a list in the order of its lines. Bad lines are left out; if a path is named twice, the last line counts.</summary>
    public static OrderedDictionary<string, FileUpdateMgr.UpdateFileInfo> Parse(string text)
    {
        var list = new OrderedDictionary<string, FileUpdateMgr.UpdateFileInfo>();
        foreach (var line in text.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            var fields = line.Split('|', StringSplitOptions.TrimEntries);
            if (fields.Length >= 3 && float.TryParse(fields[2], NumberStyles.Float, CultureInfo.InvariantCulture, out var size)
                && StorePath.Resolve("", fields[1]) != null)
                list[fields[1]] = new(fields[1], size, fields[0]);
            else
                Log.Warning($"A file list has a line that can't be used: {line}");
        }
        return list;
    }

    public static string Format(IEnumerable<FileUpdateMgr.UpdateFileInfo> files) =>
        string.Concat(files.Select(static f => string.Create(CultureInfo.InvariantCulture, $"{f.md5}|{f.path}|{f.length:G7}\n")));
}
