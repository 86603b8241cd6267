namespace Quillmark;

using System.Globalization;
using System.Security.Cryptography;

/// <summary>Turns a path that somebody else names into one below a folder, or refuses it.</summary>
public static class StorePath
{
    public static string? Resolve(string root, string relative)
    {
        if (relative.Length is 0 or > 400 || relative.Any(static c => c < ' ' || c is '\\' or ':') || relative[0] == '/'
            || relative.Split('/').Any(static part => part is "" or "." or ".."))
            return null;
        return $"{root}/{relative}";
    }
}

/// <summary>Where installed and downloaded files live, and what their lists are called.</summary>
public static class AssetBundleUtility
{
    public const string fileFolderName = "ABundles";
    public const string fileName = "file.txt";
    public const string fileNameDLC = "fileDLC.txt";
    public const string versionFileName = "version.txt";

    /// <summary>The player's own store. Its name is a folder's name, whatever the application is called.</summary>
    public static string FileFolder => $"{Device.PersistentPath}/{FolderNameOf(AppConst.AppName)}";

    /// <summary>Names the folder of bundles and their manifest.</summary>
    public static string PlatformName => "Android";

    public static string GetStreamingFileFolder() => Device.AssetsPath;

    public static string GetAssetBundleFolder() => $"{FileFolder}/{PlatformName}";

    public static string GetAssetBundleFolder2() => $"{GetStreamingFileFolder()}/{PlatformName}";

    public static string GetManifestPath() => $"{GetAssetBundleFolder()}/{PlatformName}";

    public static string GetManifestPath2() => $"{GetAssetBundleFolder2()}/{PlatformName}";

    /// <summary>A file that can't be read has a digest that no list holds.</summary>
    public static string GetMd5(string file)
    {
        try
        {
            return Util.md5file(file);
        }
        catch (IOException e)
        {
            Util.LogError(e.Message);
            return "Exception";
        }
    }

    public static string GetMd5(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    public static string GetCRC32(string path)
    {
        var register = uint.MaxValue;
        foreach (var b in File.ReadAllBytes(path))
        {
            register ^= b;
            for (var bit = 0; bit < 8; bit++)
                register = (register & 1) != 0 ? register >> 1 ^ 0xEDB88320 : register >> 1;
        }
        return (~register).ToString("X", CultureInfo.InvariantCulture);
    }

    /// <summary>The version that the store holds, 0 when it says none.</summary>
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
    /// <summary>In the order of the lines. A bad line is left out; of a path named twice, the last line counts.</summary>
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
                Util.LogWarning($"A file list has a line that can't be used: {line}");
        }
        return list;
    }

    public static string Format(IEnumerable<FileUpdateMgr.UpdateFileInfo> files) =>
        string.Concat(files.Select(static f => string.Create(CultureInfo.InvariantCulture, $"{f.md5}|{f.path}|{f.length:G7}\n")));
}

/// <summary>
/// An update gathers beside the store and moves in when all of it is there. Whatever breaks off in between, also the move itself, leaves
/// the old version or the new one.
/// </summary>
public static class StagedUpdate
{
    const string Complete = "complete";

    public static string Folder => AssetBundleUtility.FileFolder + ".update";

    /// <summary>Forgets what isn't part of the update that begins now.</summary>
    public static void Keep(Func<string, bool> belongs)
    {
        if (!Directory.Exists(Folder))
            return;
        foreach (var path in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
            if (!belongs(Path.GetRelativePath(Folder, path).Replace('\\', '/')))
                File.Delete(path);
    }

    /// <summary>From here on the new version holds, even if the process ends before everything has moved.</summary>
    public static bool Finish(byte[] list, int version) =>
        IOManager.WriteFile($"{Folder}/{AssetBundleUtility.fileName}", list)
        && IOManager.WriteFile($"{Folder}/{AssetBundleUtility.versionFileName}",
            System.Text.Encoding.UTF8.GetBytes(version.ToString(CultureInfo.InvariantCulture)))
        && IOManager.WriteFile($"{Folder}/{Complete}", [])
        && MoveIn();

    /// <summary>Also at every start, for a move that broke off. True when nothing is left to move.</summary>
    public static bool MoveIn()
    {
        if (!File.Exists($"{Folder}/{Complete}"))
            return true;
        try
        {
            foreach (var path in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
            {
                var relative = Path.GetRelativePath(Folder, path);
                if (relative == Complete)
                    continue;
                var target = Path.Combine(AssetBundleUtility.FileFolder, relative);
                Directory.CreateDirectory(Path.GetDirectoryName(target)!);
                File.Move(path, target, overwrite: true);
            }
            Directory.Delete(Folder, recursive: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Util.LogError($"The update can't move in: {e.Message}");
            return false;
        }
    }
}
