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
    static bool isChanged, isRead;

    static Preferences() => World.OnReset(Forget);

    /// <summary>Drops the values in memory; the next access reads the file again.</summary>
    public static void Forget()
    {
        lock (gate)
            (values, isChanged, isRead) = (null, false, false);
    }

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

    /// <summary>Writes changed values to the file. The host does so, too, now and then and at the end.</summary>
    public static void Save()
    {
        lock (gate)
        {
            if (!isChanged)
                return;
            if (!isRead && !TryRead(Values, patience: 0))
            {
                Log.Error("Preferences can't be saved: the old ones can't be read");
                return;
            }
            try
            {
                SafeFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(Values, new JsonSerializerOptions { WriteIndented = true }));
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
        var read = new SortedDictionary<string, string>(StringComparer.Ordinal);
        TryRead(read, patience: 1000);
        return read;
    }

    /// <summary>Adds the file's values to those set meanwhile. Until this has worked, nothing is written over the file.</summary>
    static bool TryRead(SortedDictionary<string, string> into, int patience)
    {
        try
        {
            foreach (var (key, value) in Parse(SafeFile.Read(FilePath, File.ReadAllBytes, patience)))
                into.TryAdd(key, value);
            return isRead = true;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            // The first start. "File.Exists" would also return false for a folder that can't be opened just now.
            return isRead = true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Preferences can't be read: {e.Message}");
            return false;
        }
    }

    static Dictionary<string, string> Parse(byte[] file)
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, string>>(file) ?? [];
        }
        catch (JsonException e)
        {
            // The damaged file is kept: something readable may still be in it.
            var aside = SafeFile.PutAside(FilePath, FilePath.Replace(".json", ".bad"));
            Log.Error($"Preferences are damaged and start anew; the old file is kept as {aside}: {e.Message}", e);
            return [];
        }
    }
}
