namespace Quillmark;

/// <summary>Reads and writes files that came with the application, and files of the store.</summary>
public static partial class IOManager
{
    /// <summary>Returns null if the file can't be read; the log says why.</summary>
    public static byte[]? ReadFile(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception e)
        {
            Log.Info(e.ToString());
            return null;
        }
    }

    public static void ReadFileFromStreamingAssetsPath(string path, Action<HttpRequest> done, Action<string, int>? failed)
    {
        if (StorePath.Resolve(AssetBundleUtility.GetStreamingFileFolder(), path) is { } file)
            WWWLoader.Instance.Watch(Http.ReadFile(file), done, failed);
        else
            failed?.Invoke($"\"{path}\" is no file of the application", WWWLoader.FileFailure);
    }

    /// <summary>Returns false if the file can't be written; the log says why.</summary>
    public static bool WriteFile(string path, byte[] bytes) => Util.Try(path + " can't be written", () => SafeFile.Write(path, bytes));

    /// <summary>
    /// Stores a file below a folder under its listed name. For each "aes" at the name's end, the file is decrypted once.
    /// </summary>
    public static bool WriteResource(string folder, string relative, byte[]? bytes)
    {
        while (relative.EndsWith("aes", StringComparison.Ordinal) && bytes != null)
            (bytes, relative) = (AESTool.AesDecrypt(bytes, AppConst.AESpassword), relative[..^3]);
        if (bytes != null && StorePath.Resolve(folder, relative) is { } path)
            return WriteFile(path, bytes);
        Log.Error($"\"{relative}\" can't be stored: its name or its key is wrong");
        return false;
    }
}
