namespace Quillmark.Engine;

/// <summary>Lock on the player's folder: two games would overwrite each other's progress. It ends with the process.</summary>
public sealed class HomeLock : IDisposable
{
    readonly FileStream? file;

    HomeLock(FileStream? file) => this.file = file;

    /// <summary>Takes the lock, or returns null while another game has it.</summary>
    public static HomeLock? Take(string home)
    {
        try
        {
            Directory.CreateDirectory(home);
            var file = new FileStream(home + "/lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            // Another game may have changed the preferences since they were read.
            Preferences.Forget();
            return new HomeLock(file);
        }
        catch (IOException e) when (IsHeld(e))
        {
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // In a folder that can't be written no progress can be overwritten either: the game may run without a lock.
            Log.Warning($"The game's folder can't be written: {e.Message}");
            return new HomeLock(null);
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>Whether another process holds the file: the error numbers of Linux, macOS and Windows.</summary>
    static bool IsHeld(IOException e) => e.HResult is 11 or 35 or unchecked((int)0x80070020);
}
