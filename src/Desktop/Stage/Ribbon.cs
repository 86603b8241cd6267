namespace Quillmark.Desktop;

/// <summary>Draws a band of one colour along a path, broadest right before its pointed end: the trail of something that flies.</summary>
static class Ribbon
{
    /// <summary>Thinnest is the breadth at the start as a share of the width, 1 for an even band. Barbs stand on both sides.</summary>
    public static void Draw(in Sprite white, ReadOnlySpan<Vector2> path, float width, Vector4 colour, float thinnest, bool hasBarbs = false)
    {
        var last = path.Length - 1;
        Vector2 left = path[0], right = path[0];
        for (var i = 1; i <= last; i++)
        {
            var ahead = path[i] - path[i - 1];
            if (ahead.LengthSquared() < 0.01f)
                continue;
            ahead = Vector2.Normalize(ahead);
            var share = i == last ? 0f : MathF.Max(thinnest, i / (last - 1f));
            var half = new Vector2(-ahead.Y, ahead.X) * (width / 2f * share);
            SpriteBatch.Quad(white, left, right, path[i] + half, path[i] - half, colour, Paint.Silhouette);
            if (hasBarbs && i % 2 == 0)
            {
                DrawBarb(white, path[i], half, ahead * half.Length(), colour);
                DrawBarb(white, path[i], -half, ahead * half.Length(), colour);
            }
            (left, right) = (path[i] - half, path[i] + half);
        }
    }

    static void DrawBarb(in Sprite white, Vector2 middle, Vector2 edge, Vector2 back, Vector4 colour)
    {
        var foot = middle + edge * 0.8f;
        SpriteBatch.Wedge(white, (foot, default), (foot - back * 1.4f, default), (middle + edge * 2.1f - back * 2.2f, default),
            colour, Paint.Silhouette);
    }
}
