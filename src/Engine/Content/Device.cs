namespace Quillmark.Engine;

using System.Globalization;
using System.Runtime.InteropServices;

/// <summary>Facts about the machine, and the folders the game may use.</summary>
public static class Device
{
    static string? persistentPath, language;
    static string? assetsPath;

    static Device() => World.OnReset(static () => (persistentPath, assetsPath) = (null, null));

    /// <summary>Read-only files that come with the game.</summary>
    public static string AssetsPath
    {
        get => assetsPath ??= FindAssets().Replace('\\', '/');
        set => assetsPath = value.Replace('\\', '/').TrimEnd('/');
    }

    /// <summary>Where this player's files live: preferences, progress, updates. QUILLMARK_HOME moves it.</summary>
    public static string PersistentPath
    {
        get => persistentPath ??= (Environment.GetEnvironmentVariable("QUILLMARK_HOME") is { Length: > 0 } home
            ? Path.GetFullPath(home)
            // Without "Create", the path of a missing folder is empty, and files would land beside the program.
            : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
                Environment.SpecialFolderOption.Create), "Quillmark")).Replace('\\', '/');
        set => persistentPath = value.Replace('\\', '/').TrimEnd('/');
    }

    /// <summary>Things that can be made again at any time: baked sprites, rasterised pictures.</summary>
    public static string CachePath => PersistentPath + "/Cache";

    /// <summary>The user's language as a two-letter code; "zh-Hant" and "zh-Hans" tell the Chinese scripts apart.</summary>
    public static string Language
    {
        get => language ??= ReadLanguage();
        set => language = value;
    }

    /// <summary>Returns the system's locale, as "zh-TW"; used when no environment variable names a language.</summary>
    public static Func<string> FindLocale { get; set; } = static () => "";

    public static int PointerSize => IntPtr.Size;
    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static string Model => RuntimeInformation.ProcessArchitecture + " " + Environment.MachineName;
    public static int MemoryMegabytes => (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);
    public static int ProcessorCount => Environment.ProcessorCount;

    /// <summary>Null where the system doesn't say.</summary>
    public static string? ProcessorMegahertz => File.Exists("/proc/cpuinfo") ? File.ReadLines("/proc/cpuinfo")
        .FirstOrDefault(static line => line.StartsWith("cpu MHz"))?.Split(':')[1].Trim() : null;

    /// <summary>Beside the program when installed, in the build's "out" folder when run from the sources.</summary>
    static string FindAssets()
    {
        for (var at = new DirectoryInfo(AppContext.BaseDirectory); at != null; at = at.Parent)
            foreach (var folder in new[] { "Assets", "out/Assets" })
                if (File.Exists(Path.Combine(at.FullName, folder, "version.txt")))
                    return Path.Combine(at.FullName, folder);
        return Path.Combine(AppContext.BaseDirectory, "Assets");
    }

    static string ReadLanguage()
    {
        var name = Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 0 } all ? all
            : Environment.GetEnvironmentVariable("LANG") is { Length: > 0 } lang ? lang
            : FindLocale();
        name = name.Replace('_', '-').ToLowerInvariant();
        if (!name.StartsWith("zh"))
            return name.Length >= 2 && char.IsAsciiLetter(name[0]) && name is not ("posix" or "c.utf-8") ? name[..2] : "en";
        return name.Contains("tw") || name.Contains("hk") || name.Contains("hant") ? "zh-Hant" : name.Contains('-') ? "zh-Hans" : "zh";
    }
}
