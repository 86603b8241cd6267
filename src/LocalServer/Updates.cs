namespace Quillmark.LocalServer;

using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

/// <summary>
/// Answers version checks and serves downloads. A folder "updates/7" beside the players' progress publishes version 7: its files replace
/// or add to the game's own below "Android", at the same paths, and the player is shown its "message.txt". "optional" holds files that are
/// fetched on demand.
/// </summary>
sealed class Updates(string folder, string address)
{
    const string Message = "message.txt";

    public string Answer(string playersVersion)
    {
        _ = int.TryParse(playersVersion, NumberStyles.Integer, CultureInfo.InvariantCulture, out var has);
        string[] published = Directory.Exists($"{folder}/updates") ? Directory.GetDirectories($"{folder}/updates") : [];
        var missing = published
            .Select(static path => (Version: int.TryParse(Path.GetFileName(path), NumberStyles.None, null, out var n) ? n : 0, Path: path))
            .Where(update => update.Version > has).Order().ToArray();
        if (missing.Length > 0)
        {
            // Versions follow one after the other, as the newest needn't hold the changes before it. Only the newest message is shown.
            var (version, next) = missing[0];
            var message = $"{missing[^1].Path}/{Message}";
            return JsonSerializer.Serialize(new
            {
                result = 0,
                version,
                configFilePath = $"{address}/updates/{Path.GetFileName(next)}/",
                configFileMD5 = Convert.ToHexStringLower(MD5.HashData(ListOf(next))),
                message = File.Exists(message) ? File.ReadAllText(message).Trim() : "",
            });
        }
        if (!Directory.Exists($"{folder}/optional"))
            return "0";
        return JsonSerializer.Serialize(new
        {
            result = 1,
            dlcFilePath = $"{address}/optional/",
            dlcConfigMD5 = Convert.ToHexStringLower(MD5.HashData(ListOf($"{folder}/optional"))),
        });
    }

    /// <summary>Returns a published file, or the list of a folder's files.</summary>
    public byte[]? Read(string path)
    {
        var parts = Uri.UnescapeDataString(path).Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < 2 || parts[0] is not ("updates" or "optional") || parts.Any(static p => p is "." or ".." || p.Contains('\\')))
            return null;
        var file = $"{folder}/{string.Join('/', parts)}";
        if (parts is ["updates", _, "file.txt"] or ["optional", "fileDLC.txt"])
            return Directory.Exists(Path.GetDirectoryName(file)) ? ListOf(Path.GetDirectoryName(file)!) : null;
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }

    /// <summary>Lists a folder's files, except the lists and the version number that a build's output brings along.</summary>
    static byte[] ListOf(string root)
    {
        var list = new StringBuilder();
        foreach (var file in Directory.GetFiles(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            if (Path.GetRelativePath(root, file).Replace('\\', '/')
                is not (Message or "file.txt" or "fileDLC.txt" or "version.txt") and var name)
                list.Append(CultureInfo.InvariantCulture,
                    $"{Convert.ToHexStringLower(MD5.HashData(File.ReadAllBytes(file)))}|{name}|{new FileInfo(file).Length}\n");
        return Encoding.UTF8.GetBytes(list.ToString());
    }
}
