namespace Quillmark.Desktop;

/// <summary>
/// Decides which effects are heard. In a crowded fight most stay silent: the same effect plays at most three times, not at once, and a few
/// voices are kept for important ones. Blows and shots come all the time, so an effect that was silent for a while may start beside them.
/// </summary>
sealed class SoundDesk(int seed = 1)
{
    const int Voices = 16;
    const int KeptForImportant = 4;
    const int MostAlike = 3;

    /// <summary>Seconds of silence after which an effect counts as rare.</summary>
    const double Rare = 5;

    readonly List<(string Name, double Start, double End)> playing = [];
    readonly Dictionary<string, (int Version, double Start)> last = [];
    readonly Random random = new(seed);
    double lastStart = -1;

    /// <summary>Returns the version to play and its volume, or null to stay silent.</summary>
    public (int Version, float Volume)? Ask(string name, int versions, double now, double length, bool isImportant)
    {
        if (versions == 0)
            return null;
        playing.RemoveAll(p => p.End <= now);
        var alike = 0;
        foreach (var p in playing)
            if (p.Name == name)
            {
                if (now - p.Start < 0.09 && !isImportant)
                    return null;
                alike++;
            }
        var (turn, start) = last.GetValueOrDefault(name, (-1, -Rare));
        var isRare = now - start >= Rare;
        if (playing.Count >= Voices || !isImportant && (alike >= MostAlike || !isRare && now - lastStart < 0.04
            || playing.Count >= Voices - KeptForImportant))
            return null;
        var version = (turn + 1) % versions;
        last[name] = (version, now);
        playing.Add((name, now, now + length));
        lastStart = now;
        return (version, MathF.Pow(0.7f, alike) * (0.88f + 0.12f * random.NextSingle()));
    }
}
