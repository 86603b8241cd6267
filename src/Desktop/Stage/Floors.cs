namespace Quillmark.Desktop;

/// <summary>What a place for fights is made of: each kind is told from all others at a glance, and none of them is as loud as those who fight on it.</summary>
static class Floors
{
    /// <summary>All but cracked paving, which any road has.</summary>
    public static readonly string[] Kinds = ["sand", "grass", "snow", "planks", "marble", "basalt", "blocks"];

    /// <summary>Place in heights of a figure; the relief is 0 in a joint and 1 on a board or stone.</summary>
    public static (Vector3 Colour, float Relief) At(string kind, MapText map, float x, float z)
    {
        Vector3 dark = map.Road[0], bright = map.Road[1];
        var soft = Noise.Layers(x * 0.7f, z * 0.7f, 201, 3);
        switch (kind)
        {
            case "planks":
                var board = (int)MathF.Floor(x / 0.62f);
                var plank = Joint(x, z + 4.2f * Noise.At(board, 0, 202), 0.62f, 4.2f);
                var grain = Noise.Value(x * 16f, z * 0.9f, 203);
                return (Vector3.Lerp(dark, bright, Noise.At(board, plank.Row, 204)) * (0.93f + 0.12f * grain) * (plank.IsJoint ? 0.66f : 1f), plank.IsJoint ? 0f : 1f);
            case "blocks":
                var course = (int)MathF.Floor(z / 1.05f);
                var block = Joint(x + (course & 1) * 0.95f, z, 1.9f, 1.05f);
                return (Vector3.Lerp(dark, bright, Noise.At(block.Column, block.Row, 205)) * (0.96f + 0.08f * soft) * (block.IsJoint ? 0.74f : 1f), block.IsJoint ? 0f : 1f);
            case "marble":
                // Tiles on their corners, with thin veins.
                var tile = Joint(x + z, x - z, 1.5f, 1.5f);
                var vein = MathF.Abs(Noise.Layers(x * 0.9f + z * 0.5f, z * 0.9f, 206, 3) - 0.5f) < 0.006f;
                return (((tile.Column + tile.Row) & 1) == 0 ? dark : bright) is var stone && tile.IsJoint ? (stone * 0.88f, 0.8f) : (stone * (vein ? 0.94f : 1f), 1f);
            case "basalt":
                // Broad plates; in some of the cracks it still glows.
                var (edge, cell) = Noise.Cells(x * 0.85f, z * 0.85f, 207);
                var glow = Pose.Smooth(0.44f, 0.54f, soft);
                var crack = Vector3.Lerp(dark * 0.6f, new Vector3(1f, 0.62f, 0.22f), glow);
                var plate = Vector3.Lerp(dark, bright, cell) * (0.95f + 0.1f * Noise.Value(x * 9f, z * 9f, 208));
                plate = Vector3.Lerp(plate, new Vector3(0.86f, 0.30f, 0.16f), 0.6f * glow * Pose.Smooth(0.14f, 0.05f, edge));
                return edge < 0.05f ? (crack, 0f) : (plate, 1f);
            case "grass":
                // Blades in tufts, and here and there a daisy.
                var tuft = Vector3.Lerp(dark, bright, Pose.Smooth(0.47f, 0.49f, soft)) * (Noise.Value(x * 13f, z * 4f, 209) > 0.72f ? 0.92f : 1f);
                var (heart, flower) = Noise.Cells(x * 2.4f, z * 2.4f, 210);
                return (flower > 0.86f && heart > 0.72f ? heart > 0.84f ? new Vector3(0.98f, 0.80f, 0.34f) : new Vector3(1f, 0.98f, 0.92f) : tuft, 0.5f);
            case "snow":
                // Drifts with a blue side.
                return (Vector3.Lerp(dark, bright, Pose.Smooth(0.44f, 0.50f, soft)), Pose.Smooth(0.40f, 0.54f, soft));
            default:
                // The wind has combed it.
                var comb = MathF.Sin((z + 1.6f * Noise.Value(x * 0.45f, z * 0.3f, 211)) * 8f);
                return (Vector3.Lerp(dark, bright, 0.5f + 0.5f * comb) * (0.97f + 0.06f * Noise.Value(x * 30f, z * 30f, 9)), 0.5f + 0.25f * comb);
        }
    }

    /// <summary>Which one of a grid it is, and whether the place lies between two.</summary>
    static (int Column, int Row, bool IsJoint) Joint(float x, float z, float width, float depth)
    {
        const float half = 0.022f;
        float column = MathF.Floor(x / width), row = MathF.Floor(z / depth);
        float across = x - column * width, down = z - row * depth;
        return ((int)column, (int)row, MathF.Min(MathF.Min(across, width - across), MathF.Min(down, depth - down)) < half);
    }
}
