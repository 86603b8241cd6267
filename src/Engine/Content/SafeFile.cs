namespace Quillmark.Engine;

/// <summary>Writes files so that a crash leaves either the old or the new one, and reads files that other programs use, too.</summary>
public static class SafeFile
{
    /// <summary>Writes a file that only this user can read, from its first byte on.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var folder = Path.GetDirectoryName(Path.GetFullPath(path))!;
        Directory.CreateDirectory(folder);
        var beside = Path.Combine(folder, $".{Path.GetFileName(path)}.{Guid.NewGuid():N}.new");
        try
        {
            var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            using (var file = new FileStream(beside, options))
            {
                file.Write(bytes);
                file.Flush(flushToDisk: true);
            }
            Insist(() => File.Move(beside, path, overwrite: true), 1000);
        }
        finally
        {
            File.Delete(beside);
        }
    }

    public static void Write(string path, string text) => Write(path, System.Text.Encoding.UTF8.GetBytes(text));

    /// <summary>Reads a file, and waits for so many milliseconds while another program holds it.</summary>
    public static T Read<T>(string path, Func<string, T> read, int patience = 1000)
    {
        T result = default!;
        Insist(() => result = read(path), patience);
        return result;
    }

    /// <summary>
    /// Repeats an action for some milliseconds while another program, such as a virus scanner, keeps the file from being used.
    /// </summary>
    static void Insist(Action action, int patience)
    {
        for (var end = Environment.TickCount64 + patience; ; Thread.Sleep(50))
            try
            {
                action();
                return;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException
                && e is not (FileNotFoundException or DirectoryNotFoundException) && Environment.TickCount64 < end)
            {
            }
    }

    /// <summary>Deletes unfinished files that killed processes have left in a folder. No other process may be writing there.</summary>
    public static void DeleteLeftovers(string folder, SearchOption depth = SearchOption.TopDirectoryOnly)
    {
        try
        {
            if (Directory.Exists(folder))
                foreach (var file in Directory.GetFiles(folder, ".*.new", depth))
                    // Other programs' files may end in ".new", too.
                    if (file.Length > 36 && Guid.TryParseExact(file[^36..^4], "N", out _))
                        File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Old unfinished files stay in {folder}: {e.Message}");
        }
    }

    /// <summary>Moves a damaged file to a name that is still free, and returns that name.</summary>
    public static string PutAside(string path, string aside)
    {
        var free = aside;
        for (var number = 2; File.Exists(free); number++)
            free = $"{aside}{number}";
        File.Move(path, free);
        return free;
    }
}
