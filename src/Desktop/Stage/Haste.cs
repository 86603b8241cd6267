namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// Whoever moves so fast that one would read a jump in the picture leaves streaks in his own colours behind him, which are gone at once. Clear-edged: they are drawn,
/// as he is.
/// </summary>
sealed class Haste(Pictures pictures)
{
    /// <summary>Seconds until a streak is gone.</summary>
    const float Lasts = 0.22f;

    /// <summary>In heights: so much in a second is a leap, and so much between two pictures is another place.</summary>
    const float Fast = 5.5f, Elsewhere = 3.5f;

    /// <summary>How far beside his middle each of them begins, how broad it is, both in heights, and how much of the way it is long.</summary>
    static readonly (float Aside, float Width, float Length)[] streaks = [(-0.32f, 0.15f, 0.7f), (0f, 0.26f, 1f), (0.32f, 0.15f, 0.55f)];

    /// <summary>Where the rules had somebody in the last picture.</summary>
    readonly Dictionary<FigureRenderer, Vector2> places = [];

    /// <summary>Where somebody was, and when.</summary>
    readonly Dictionary<FigureRenderer, List<(Vector2 Place, float At)>> ways = [];
    readonly List<FigureRenderer> gone = [];
    readonly Vector2[] path = new Vector2[64];
    float last;

    /// <summary>Once for each picture. While the camera moves everything does, and nobody is fast.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, Crowds crowds, float seconds, bool isSteady)
    {
        var passed = seconds - last;
        last = seconds;
        if (!isSteady || passed is < 0f or > 0.2f)
            ways.Clear();
        foreach (var one in ways.Keys)
            if (!standing.ContainsKey(one))
                gone.Add(one);
        foreach (var one in gone)
        {
            ways.Remove(one);
            places.Remove(one);
        }
        gone.Clear();
        if (!isSteady || passed <= 0f)
            return;
        foreach (var (renderer, it) in standing)
        {
            if (renderer is not FigureRenderer { Base: not "", Clip: not Clip.Death, IsCopy: false, Escorts: null } one || it.Figure.Text.Rig == Rig.Static)
                continue;
            if (!ways.TryGetValue(one, out var way))
                ways[one] = way = [];
            var middle = it.Place - new Vector2(0f, 0.45f * it.Tall);
            var (far, slow) = way.Count == 0 ? (0f, 0f) : (Vector2.Distance(way[^1].Place, middle) / it.Height, Fast * (seconds - way[^1].At));
            // Whoever only makes room for another one doesn't leap.
            var there = it.Place - crowds.AsideOf(one);
            if (places.TryGetValue(one, out var before) && Vector2.Distance(there, before) < 0.5f * Fast * passed * it.Height)
                far = 0f;
            places[one] = there;
            // Whoever is slow again keeps the end of what he has left.
            if (far > Elsewhere || far < slow && way.Count == 1)
                way.Clear();
            if (way.Count == 0 || far >= slow)
                way.Add((middle, seconds));
            while (way.Count > 0 && way[0].At < seconds - Lasts)
                way.RemoveAt(0);
            if (way.Count == 0)
                way.Add((middle, seconds));
        }
    }

    /// <summary>Behind him.</summary>
    public void Draw(FigureRenderer one, in StagePainter.Standing it)
    {
        const float ink = 0.035f, shortest = 0.5f;
        if (!ways.TryGetValue(one, out var points) || points.Count < 2 || Vector2.Distance(points[0].Place, points[^1].Place) < shortest * it.Height)
            return;
        var way = CollectionsMarshal.AsSpan(points);
        var ahead = Vector2.Normalize(way[^1].Place - way[0].Place);
        var beside = new Vector2(-ahead.Y, ahead.X) * it.Tall;
        var palette = it.Figure.Text.Palette;
        // Pointed where he came from.
        var white = StagePainter.Inner(pictures.Get("white"));
        var main = ColourOf("main", one.Rim);
        var light = ColourOf("trim", Vector4.One);
        // It grows thin as he stands still again.
        var left = 1f - Math.Clamp((last - way[^1].At) / Lasts, 0f, 1f);
        foreach (var (aside, width, length) in streaks)
        {
            var from = (int)((1f - length) * (way.Length - 1));
            var count = 0;
            for (var i = from; i < way.Length && count < path.Length; i++)
                path[count++] = way[i].Place + beside * aside;
            // It ends at him, however slow he is by now.
            if (count is 0 || count == path.Length)
                continue;
            path[count++] = it.Place - new Vector2(0f, 0.45f * it.Tall) + beside * aside;
            var broad = width * it.Tall * left;
            Ribbon.Draw(white, path.AsSpan(0, count), broad + 2f * ink * it.Tall, StagePainter.Ink);
            Ribbon.Draw(white, path.AsSpan(0, count), broad, aside == 0f ? main : light);
            if (aside == 0f)
                Ribbon.Draw(white, path.AsSpan(0, count), broad * 0.4f, light);
        }

        Vector4 ColourOf(string part, Vector4 usual) => palette.TryGetValue(part, out var colour) ? new Vector4(colour, 1f) : usual;
    }
}
