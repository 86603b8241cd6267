namespace Quillmark;

using System.Security.Cryptography;
using System.Text;
using SharpCompress.Archives;

/// <summary>
/// AES-128 in ECB mode, as resource files use it. It hides content, but doesn't prove where a file comes from.
/// </summary>
public static class AESTool
{
    const int KeyLength = 16;

    /// <summary>Returns the key, cut or filled up to 16 characters.</summary>
    public static string CheckKey(string key) => key.Length >= KeyLength ? key[..KeyLength] : key.PadRight(KeyLength, '1');

    /// <summary>Returns the plain bytes, or null if they weren't encrypted with this key.</summary>
    public static byte[]? AesDecrypt(byte[] bytes, string key)
    {
        try
        {
            using var aes = Create(key);
            return aes.DecryptEcb(bytes, PaddingMode.PKCS7);
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    public static byte[] AesEncrypt(byte[] bytes, string key)
    {
        using var aes = Create(key);
        return aes.EncryptEcb(bytes, PaddingMode.PKCS7);
    }

    /// <summary>Returns the encrypted text as Base64.</summary>
    public static string? AesEncrypt(string text, string key) =>
        string.IsNullOrEmpty(text) ? null : Convert.ToBase64String(AesEncrypt(Encoding.UTF8.GetBytes(text), key));

    public static string? AesDecrypt(string text, string key)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        var bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out var length) && AesDecrypt(bytes[..length], key) is { } plain
            ? Encoding.UTF8.GetString(plain) : "";
    }

    static Aes Create(string key)
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(CheckKey(key))[..KeyLength];
        return aes;
    }
}

public static class ZipFile
{
    /// <summary>The most bytes that an archive may hold: no honest one has more.</summary>
    const long LargestContent = 2L << 30;

    /// <summary>Unpacks an archive into a folder, over existing files. Returns false if something fails; the log says what.</summary>
    public static bool Unzip(string zipFilePath, string destDirectory)
    {
        if (!File.Exists(zipFilePath))
        {
            Log.Error("There is no archive " + zipFilePath);
            return false;
        }
        try
        {
            using var archive = ArchiveFactory.OpenArchive(zipFilePath);
            var total = 0L;
            foreach (var entry in archive.Entries)
            {
                if (StorePath.Fold(entry.Key ?? "") is not { } name || entry.LinkTarget != null)
                {
                    Log.Warning($"{zipFilePath}: the entry \"{entry.Key}\" leads elsewhere and is left out");
                    continue;
                }
                if (name == "")
                    continue;
                var path = StorePath.Resolve(destDirectory, name) ?? throw new InvalidDataException($"no file can be called \"{name}\"");
                if (entry.IsDirectory)
                {
                    Directory.CreateDirectory(path);
                    continue;
                }
                using var content = new MemoryStream();
                using var source = entry.OpenEntryStream();
                var buffer = new byte[1 << 16];
                for (int count; (count = source.Read(buffer)) > 0;)
                {
                    if ((total += count) > LargestContent)
                        throw new InvalidDataException("it holds too much");
                    content.Write(buffer, 0, count);
                }
                if (content.Length != entry.Size)
                    throw new InvalidDataException($"\"{name}\" is cut off");
                // Archives of a kind without checksums have 0 here.
                if (entry.Crc != 0 && entry.Crc != AssetBundleUtility.GetCRC32(content.GetBuffer().AsSpan(0, (int)content.Length)))
                    throw new InvalidDataException($"\"{name}\" was altered");
                SafeFile.Write(path, content.GetBuffer().AsSpan(0, (int)content.Length));
            }
            return true;
        }
        catch (Exception e)
        {
            // A damaged archive can make the reader throw nearly anything, and nothing else on this thread would catch it.
            Log.Error($"The archive {zipFilePath} can't be unpacked: {e.Message}");
            return false;
        }
    }
}

/// <summary>
/// Unpacks every archive of the store, and then deletes them, on a thread of its own. The main thread reads the progress, and may stop the
/// work between two archives.
/// </summary>
public sealed class UnpackPass
{
    volatile float progress = 1f;
    volatile bool stopDecompress;

    public float Progress => progress;

    /// <summary>Why an archive couldn't be unpacked; null if nothing has failed.</summary>
    public string? Failure { get; private set; }

    /// <summary>Stops the thread and waits for its end. A later run does everything again.</summary>
    public void Stop(Thread thread)
    {
        stopDecompress = true;
        thread.Join();
        stopDecompress = false;
    }

    public void Run(string store)
    {
        try
        {
            if (!Directory.Exists(store))
                return;
            string[] archives = [.. Directory.EnumerateFiles(store, "*.zip", SearchOption.AllDirectories)
                .Select(static path => path.Replace('\\', '/'))];
            for (var i = 0; i < archives.Length; i++)
            {
                if (stopDecompress)
                    return;
                if (!ZipFile.Unzip(archives[i], Path.GetDirectoryName(archives[i])!.Replace('\\', '/')))
                    Failure = $"{Path.GetFileName(archives[i])} is damaged";
                progress = (i + 1f) / archives.Length;
            }
            foreach (var archive in archives)
            {
                if (stopDecompress)
                    return;
                File.Delete(archive);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Failure = e.Message;
            Log.Error("DecompressFile failed: " + e.Message);
        }
    }
}
