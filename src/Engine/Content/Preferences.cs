namespace Quillmark.Engine;

using System.Globalization;
using System.Text.Json;

/// <summary>
/// Small values that survive a restart: language, volumes, receipts. Readable by this user only, saved at each change that matters.
/// </summary>
public static class Preferences
{
    static readonly Lock gate = new();
    static SortedDictionary<string, string>? values;
    static bool isChanged;

    static Preferences() => World.OnReset(static () => (values, isChanged) = (null, false));

    static string FilePath => Device.PersistentPath + "/preferences.json";

    public static bool Has(string key)
    {
        lock (gate)
            return Values.ContainsKey(key);
    }

    public static string GetString(string key, string whenMissing = "")
    {
        lock (gate)
            return Values.GetValueOrDefault(key, whenMissing);
    }

    public static int GetInt(string key, int whenMissing = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : whenMissing;

    public static float GetFloat(string key, float whenMissing = 0f) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : whenMissing;

    public static void Set(string key, string value)
    {
        lock (gate)
        {
            if (Values.TryGetValue(key, out var old) && old == value)
                return;
            Values[key] = value;
            isChanged = true;
        }
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void Delete(string key)
    {
        lock (gate)
            isChanged |= Values.Remove(key);
    }

    /// <summary>Also done by the host now and then and at the end.</summary>
    public static void Save()
    {
        lock (gate)
        {
            if (!isChanged)
                return;
            try
            {
                SafeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(Values, new JsonSerializerOptions { WriteIndented = true }));
                if (!OperatingSystem.IsWindows())
                    File.SetUnixFileMode(FilePath, UnixFileMode.UserRead | UnixFileMode.UserWrite);
                isChanged = false;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"Preferences can't be saved: {e.Message}", e);
            }
        }
    }

    static SortedDictionary<string, string> Values => values ??= Load();

    static SortedDictionary<string, string> Load()
    {
        try
        {
            if (File.Exists(FilePath))
                return new(JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(FilePath)) ?? [],
                    StringComparer.Ordinal);
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            // Kept for the player's sake: something readable may still be in it.
            Log.Error($"Preferences can't be read and start anew; the old file is kept as preferences.bad: {e.Message}", e);
            try
            {
                File.Move(FilePath, FilePath.Replace(".json", ".bad"), overwrite: true);
            }
            catch (Exception inner) when (inner is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"preferences.bad can't be written: {inner.Message}");
            }
        }
        return new(StringComparer.Ordinal);
    }
}
