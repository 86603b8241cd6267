namespace Quillmark.Desktop;

/// <summary>Repeatable random numbers over a plane, which make painted grounds look natural.</summary>
static class Noise
{
    /// <summary>Returns a number from 0 to 1 for a cell.</summary>
    public static float At(int x, int y, int seed)
    {
        var h = unchecked((uint)(x * 374761393 + y * 668265263 + seed * 1274126177));
        h = unchecked((h ^ h >> 13) * 1274126177);
        return ((h ^ h >> 16) & 0xffffff) / 16777216f;
    }

    public static float Value(float x, float y, int seed)
    {
        int xi = (int)MathF.Floor(x), yi = (int)MathF.Floor(y);
        float fx = x - xi, fy = y - yi;
        fx = fx * fx * (3f - 2f * fx);
        fy = fy * fy * (3f - 2f * fy);
        float a = At(xi, yi, seed), b = At(xi + 1, yi, seed), c = At(xi, yi + 1, seed), d = At(xi + 1, yi + 1, seed);
        return a + (b - a) * fx + (c - a) * fy + (a - b - c + d) * fx * fy;
    }

    /// <summary>Returns the sum of the same noise in several sizes, from 0 to 1.</summary>
    public static float Layers(float x, float y, int seed, int count = 4)
    {
        float sum = 0f, weight = 0.5f, total = 0f;
        for (var i = 0; i < count; i++)
        {
            sum += weight * Value(x, y, seed + i);
            total += weight;
            weight *= 0.5f;
            (x, y) = (x * 2.03f + 7.1f, y * 2.03f + 3.7f);
        }
        return sum / total;
    }

    /// <summary>
    /// Returns the distance to the border between irregular cells, the cell's own number from 0 to 1, and the distance to its middle. The
    /// pattern can repeat after a round of cells.
    /// </summary>
    public static (float Edge, float Cell, float Middle) Cells(float x, float y, int seed, int round = 0)
    {
        int xi = (int)MathF.Floor(x), yi = (int)MathF.Floor(y);
        float nearest = 9f, second = 9f, cell = 0f;
        for (var j = -1; j <= 1; j++)
            for (var i = -1; i <= 1; i++)
            {
                var (column, row) = round == 0 ? (xi + i, yi + j) : ((xi + i + round) % round, (yi + j + round) % round);
                float px = xi + i + 0.15f + 0.7f * At(column, row, seed), py = yi + j + 0.15f + 0.7f * At(column, row, seed + 1);
                var distance = MathF.Sqrt((px - x) * (px - x) + (py - y) * (py - y));
                if (distance < nearest)
                    (second, nearest, cell) = (nearest, distance, At(column, row, seed + 2));
                else if (distance < second)
                    second = distance;
            }
        return (second - nearest, cell, nearest);
    }
}
