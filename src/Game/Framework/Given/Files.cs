namespace Quillmark;

using System.Text;

// File and folder helpers that tolerate missing paths.

public static class FileUtility
{
    public static bool Exists(string path) => File.Exists(path);

    public static void Delete(string path)
    {
        if (File.Exists(path))
            File.Delete(path);
    }

    public static byte[] ReadAllBytes(string path)
    {
        if (File.Exists(path))
            return File.ReadAllBytes(path);
        LogUtility.LogWarning("The file doest not exists, path:" + path);
        return [];
    }

    public static void WriteAllBytes(string path, byte[] bytes) => SafeFile.Write(path, bytes);
}

public static class DirectoryUtility
{
    public static bool Exists(string path) => Directory.Exists(path);

    public static void CreateDirectory(string path) => Directory.CreateDirectory(path);

    public static void Delete(string path)
    {
        if (Directory.Exists(path))
            Directory.Delete(path, recursive: true);
    }
}

public static class PathUtility
{
    public static string ConvertDirectorySeparator(string? path) => IsEmpty(path) ? "" : path!.Replace('\\', '/');

    /// <summary>Returns a file's path below a root.</summary>
    public static string Trim(string root, string filePath) => ConvertDirectorySeparator(filePath.Replace(root, "")).TrimStart('/');

    public static string GetParentDirectory(string? path) => IsEmpty(path) ? "" : Path.GetDirectoryName(path!.TrimEnd('/')) ?? "";

    static bool IsEmpty(string? path)
    {
        if (!string.IsNullOrEmpty(path))
            return false;
        LogUtility.LogWarning("The path is null or empty!");
        return true;
    }
}

/// <summary>Finds out how a text file is encoded.</summary>
public static class EncodingType
{
    public static Encoding GetType(string fileName)
    {
        using var file = File.OpenRead(fileName);
        return GetType(file, fileName);
    }

    public static Encoding GetType(FileStream file, string fileName)
    {
        var bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        // The two-byte marks come first: some texts that begin with them would pass for UTF-8.
        if (bytes is [0xFF, 0xFE, ..])
            return Encoding.Unicode;
        if (bytes is [0xFE, 0xFF, ..])
            return Encoding.BigEndianUnicode;
        return IsUTF8Bytes(bytes, fileName) ? Encoding.UTF8 : Encoding.Default;
    }

    /// <summary>Whether the bytes are UTF-8. A text that ends within a letter counts as such, with a line in the log.</summary>
    public static bool IsUTF8Bytes(byte[] bytes, string fileName)
    {
        var following = 0;
        foreach (var b in bytes)
        {
            if (following > 0)
            {
                if ((b & 0xC0) != 0x80)
                    return false;
                following--;
                continue;
            }
            if (b < 0x80)
                continue;
            following = System.Numerics.BitOperations.LeadingZeroCount((uint)(byte)~b) - 24 - 1;
            if (following is < 1 or > 5)
                return false;
        }
        if (following > 0)
            Log.Error($"{fileName}，异常：非预期的byte格式，无法判断是否是UTF8(不带BOM)格式,已跳过");
        return true;
    }

    /// <summary>Rewrites a file as UTF-8. If the file can't be read in its encoding, it stays as it is and the call throws.</summary>
    public static void ChangeEncodingToUTF8(string fileName)
    {
        var encoding = Encoding.GetEncoding(GetType(fileName).CodePage, EncoderFallback.ExceptionFallback,
            DecoderFallback.ExceptionFallback);
        var text = encoding.GetString(File.ReadAllBytes(fileName)).TrimStart('\uFEFF');
        SafeFile.Write(fileName, [.. Encoding.UTF8.GetPreamble(), .. Encoding.UTF8.GetBytes(text)]);
    }
}

public static class StreamExtensions
{
    public static void CopyTo(Stream source, Stream destination) => source.CopyTo(destination);
}

public static partial class AssetBundleUtility
{
    public const string fileFolderNameOriginal = "ABundlesOriginal";
    public const string fileFolderNameAdd = "ABundlesAdd";
    public const string fileFolderNameDLC = "ABundlesDLC";
    public const string fileNameGUI = "fileGUI.txt";

    public static string GetFileFolder() => FileFolder;
}

public static partial class IOManager
{
    public static bool IsFolderExist(string path) => Directory.Exists(path);
    public static void CreateFolder(string path) => Directory.CreateDirectory(path);
    public static void DeleteFolder(string path) => Directory.Delete(path, recursive: true);
    public static bool IsFileExist(string path) => File.Exists(path);
    public static void DeleteFile(string path) => File.Delete(path);
    public static string GetStreamingAssetsPath() => Device.AssetsPath;

    public static byte[]? ReadFileFromPersistentDataPath(string path) => ReadFile($"{Device.PersistentPath}/{path}");

    public static bool WriteFileToPersistentDataPath(string path, byte[] bytes) =>
        WriteFile($"{AssetBundleUtility.FileFolder}/{path}", bytes);
}
