namespace Quillmark.Desktop;

/// <summary>
/// Whoever is struck shows it: he is thrown up and back, and his eyes are shut; but an enemy who leads defies the blow. Of a hail of small ones one sees it
/// now and then, so that nobody trembles; of a great one always, and for longer.
/// </summary>
sealed class Reactions(Impact impact)
{
    /// <summary>Seconds that somebody is seen to suffer a small blow, and until he does again.</summary>
    const float Lasts = 0.45f, Pause = 1.6f;

    /// <summary>When each was last struck.</summary>
    readonly Dictionary<FigureRenderer, float> since = [];
    float now;

    /// <summary>Once for each picture.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        const float moment = 0.1f;
        now = seconds;
        foreach (var (one, struck) in since)
            if (struck > now || now - struck > Lasts + Pause)
                since.Remove(one);
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer { Leads: false, Blow: { Age: < moment } } one)
                since.TryAdd(one, now);
    }

    /// <summary>What he does, and how far he is in it, from 0 to 1; null for whoever suffers nothing, or strikes himself.</summary>
    public (Clip Clip, float Phase)? Of(FigureRenderer one)
    {
        var isGreat = impact.AgeOn(one) < Impact.Lasts;
        var phase = isGreat ? impact.AgeOn(one) / Impact.Lasts : since.TryGetValue(one, out var struck) ? (now - struck) / Lasts : 1f;
        // Nobody forgets his own blow for a small one, and commanders feel only great ones.
        var isFree = isGreat ? one.Clip is not (Clip.Death or Clip.Win) : one is { Base: not "", Clip: Clip.Idle or Clip.Walk or Clip.Guard or Clip.Hit };
        return phase < 1f && isFree ? (one.IsRival ? Clip.Defy : Clip.Hit, phase) : null;
    }
}
