namespace Quillmark;

using System.Globalization;

/// <summary>
/// Collects an update in a folder beside the store, and moves it in when it is complete. Whenever this breaks off, even during the move,
/// the game has either the old version or the new one.
/// </summary>
public static class StagedUpdate
{
    public static string Folder => AssetBundleUtility.FileFolder + ".update";

    /// <summary>Marks a complete update. The file is outside of the folder, where no downloaded file can take its name.</summary>
    public static string Complete => Folder + ".complete";

    /// <summary>Deletes what isn't part of the update that begins now. Returns false if it can't; the log says why.</summary>
    public static bool Keep(Func<string, bool> belongs) => Util.Try("What is left of an earlier update can't be deleted", () =>
    {
        if (!Directory.Exists(Folder))
            return;
        foreach (var path in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
            if (!belongs(Path.GetRelativePath(Folder, path).Replace('\\', '/')))
                File.Delete(path);
        // Empty folders go, as a file may need their name. The longest path comes first: a folder goes before the one around it.
        foreach (var inner in Directory.GetDirectories(Folder, "*", SearchOption.AllDirectories).OrderByDescending(static f => f.Length))
            if (!Directory.EnumerateFileSystemEntries(inner).Any())
                Directory.Delete(inner);
    });

    /// <summary>Completes the update. From here on the new version counts, even if the process ends during the move.</summary>
    public static bool Finish(byte[] list, int version, int packagedVersion) =>
        IOManager.WriteFile($"{Folder}/{AssetBundleUtility.fileName}", list)
        && IOManager.WriteFile($"{Folder}/{AssetBundleUtility.versionFileName}",
            System.Text.Encoding.UTF8.GetBytes(version.ToString(CultureInfo.InvariantCulture)))
        && IOManager.WriteFile(Complete, [])
        && MoveIn(packagedVersion);

    /// <summary>Moves a complete update in. Called at every start, too, as a move may break off. True if nothing is left to move.</summary>
    public static bool MoveIn(int packagedVersion) => !File.Exists(Complete) || Util.Try("The update can't move in", () =>
    {
        DropOutdated(packagedVersion);
        if (Directory.Exists(Folder))
        {
            // The file with the version number comes last: until then the move counts as unfinished.
            foreach (var relative in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories)
                .Select(static path => Path.GetRelativePath(Folder, path))
                .OrderBy(static path => path == AssetBundleUtility.versionFileName))
                Place(relative);
            Directory.Delete(Folder, recursive: true);
        }
        File.Delete(Complete);
    });

    /// <summary>
    /// Deletes downloaded files that are older than the packaged ones of a newer application: they would hide these once the store is up to
    /// date. The old version number goes last, so that this happens once, before the first new file.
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

    /// <summary>Moves a file in, even if the old version has a folder where the new one has a file, or the reverse.</summary>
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
