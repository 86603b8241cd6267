namespace Quillmark.Engine;

/// <summary>One game a home: two would save over each other. The system frees the lock when the process ends, however it ends.</summary>
public sealed class HomeLock : IDisposable
{
    readonly FileStream? file;

    HomeLock(FileStream? file) => this.file = file;

    /// <summary>Null while another game runs on this home.</summary>
    public static HomeLock? Take(string home)
    {
        try
        {
            Directory.CreateDirectory(home);
            var file = new FileStream(home + "/lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            // Another game may have changed them since they were read.
            Preferences.Forget();
            return new HomeLock(file);
        }
        catch (IOException e) when (IsHeld(e))
        {
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Where no lock can be written, no progress can be replaced either.
            Log.Warning($"The game's folder can't be written: {e.Message}");
            return new HomeLock(null);
        }
    }

    public void Dispose() => file?.Dispose();

    /// <summary>The system's own number for "somebody else has it": Linux, macOS, Windows.</summary>
    static bool IsHeld(IOException e) => e.HResult is 11 or 35 or unchecked((int)0x80070020);
}
