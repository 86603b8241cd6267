namespace Quillmark;

using System.Globalization;

/// <summary>
/// An update gathers beside the store and moves in when all of it is there. Whatever breaks off in between, also the move itself, leaves
/// the old version or the new one.
/// </summary>
public static class StagedUpdate
{
    public static string Folder => AssetBundleUtility.FileFolder + ".update";

    /// <summary>Stands outside of the folder, where no downloaded file can take its name.</summary>
    public static string Complete => Folder + ".complete";

    /// <summary>Forgets what isn't part of the update that begins now. False when it can't; the log says why.</summary>
    public static bool Keep(Func<string, bool> belongs) => Util.Try("What is left of an earlier update can't be deleted", () =>
    {
        if (!Directory.Exists(Folder))
            return;
        foreach (var path in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
            if (!belongs(Path.GetRelativePath(Folder, path).Replace('\\', '/')))
                File.Delete(path);
        // The longest first: a folder inside another one goes before it. A file may want the name.
        foreach (var inner in Directory.GetDirectories(Folder, "*", SearchOption.AllDirectories).OrderByDescending(static f => f.Length))
            if (!Directory.EnumerateFileSystemEntries(inner).Any())
                Directory.Delete(inner);
    });

    /// <summary>From here on the new version holds, even if the process ends before everything has moved.</summary>
    public static bool Finish(byte[] list, int version, int packagedVersion) =>
        IOManager.WriteFile($"{Folder}/{AssetBundleUtility.fileName}", list)
        && IOManager.WriteFile($"{Folder}/{AssetBundleUtility.versionFileName}",
            System.Text.Encoding.UTF8.GetBytes(version.ToString(CultureInfo.InvariantCulture)))
        && IOManager.WriteFile(Complete, [])
        && MoveIn(packagedVersion);

    /// <summary>Also at every start, for a move that broke off. True when nothing is left to move.</summary>
    public static bool MoveIn(int packagedVersion) => !File.Exists(Complete) || Util.Try("The update can't move in", () =>
    {
        DropOutdated(packagedVersion);
        if (Directory.Exists(Folder))
        {
            // The version's number comes last: until then this counts as unfinished.
            foreach (var relative in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories)
                .Select(static path => Path.GetRelativePath(Folder, path))
                .OrderBy(static path => path == AssetBundleUtility.versionFileName))
                Place(relative);
            Directory.Delete(Folder, recursive: true);
        }
        File.Delete(Complete);
    });

    /// <summary>
    /// A newer application came with newer files; what was downloaded before it must not hide them again once the store is up to date.
    /// The old number goes last, so that this happens once, before the first new file.
    /// </summary>
    static void DropOutdated(int packagedVersion)
    {
        if (!AssetBundleUtility.IsOutdated(packagedVersion))
            return;
        var bundles = AssetBundleUtility.GetAssetBundleFolder();
        if (Directory.Exists(bundles))
            foreach (var path in Directory.GetFiles(bundles, "*", SearchOption.AllDirectories))
                if (File.Exists(Path.Combine(AssetBundleUtility.GetAssetBundleFolder2(), Path.GetRelativePath(bundles, path))))
                    File.Delete(path);
        File.Delete($"{AssetBundleUtility.FileFolder}/{AssetBundleUtility.versionFileName}");
    }

    /// <summary>Where the old version has a folder, the new one may have a file, and the reverse.</summary>
    static void Place(string relative)
    {
        var target = Path.Combine(AssetBundleUtility.FileFolder, relative);
        for (var above = Path.GetDirectoryName(relative); !string.IsNullOrEmpty(above); above = Path.GetDirectoryName(above))
            if (Path.Combine(AssetBundleUtility.FileFolder, above) is var path && File.Exists(path))
                File.Delete(path);
        if (Directory.Exists(target))
            Directory.Delete(target, recursive: true);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.Move(Path.Combine(Folder, relative), target, overwrite: true);
    }
}
