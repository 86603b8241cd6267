namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

// A hero's copies, whom the rules call to one spot.

sealed partial class Crowds
{
    /// <summary>A hero's copies, and on which place around him each is; -1 for whom there is none.</summary>
    readonly Dictionary<Renderer, int> copies = [];

    /// <summary>Where a hero's copies may stand around him, in heights, the nearest places first; and so many of them are seen.</summary>
    static readonly Vector2[] around =
    [
        new(-1.05f, 0.1f), new(1.05f, 0.1f), new(-0.5f, 0.95f), new(0.5f, 0.95f), new(-1.5f, 0.95f), new(1.5f, 0.95f), new(-0.55f, -1.4f), new(0.55f, -1.4f),
        new(-2.05f, 0.1f), new(2.05f, 0.1f), new(-1.55f, -0.75f), new(1.55f, -0.75f), new(0f, 1.8f), new(-1f, 1.8f), new(1f, 1.8f), new(-2.5f, 0.95f), new(2.5f, 0.95f),
        new(-2.55f, -0.75f), new(2.55f, -0.75f), new(-3.05f, 0.1f), new(3.05f, 0.1f), new(-2f, 1.8f), new(2f, 1.8f),
    ];
    const int MostCopies = 7;

    /// <summary>The rules call them all to one spot. Each keeps his place as long as he hides nobody there.</summary>
    void SetApart(Dictionary<Renderer, StagePainter.Standing> standing, float speed)
    {
        foreach (var (renderer, it) in standing)
        {
            if (renderer is not FigureRenderer { IsCopy: true, Base: "base.friend", Clip: not Clip.Death } copy)
                continue;
            var (original, middle, height) = MidstOf(copy, it);
            if (!copies.TryGetValue(copy, out var number) || number < 0 || !Fits(number, kept: true))
            {
                copies.Remove(copy);
                number = copies.Values.Count(static taken => taken >= 0) < MostCopies ? 0 : around.Length;
                while (number < around.Length && (copies.ContainsValue(number) || !Fits(number, kept: false)))
                    number++;
                copies[copy] = number = number < around.Length ? number : -1;
            }
            if (number < 0)
                continue;
            var wanted = (middle + around[number] * height - it.Place) / unit;
            asides[copy] = asides.TryGetValue(copy, out var aside) ? aside + (wanted - aside) * speed : wanted;

            bool Fits(int number, bool kept)
            {
                const float slim = 0.35f, broad = 0.45f, tall = 1.1f, less = 0.8f, more = 1.1f;
                var (foot, share) = (middle + around[number] * height, kept ? less : more);
                var half = new Vector2(slim, tall / 2f) * it.Height;
                var body = foot - new Vector2(0f, half.Y);
                if (body.X - half.X < corner.X + Signs * size.X || body.X + half.X > corner.X + size.X || body.Y - half.Y < corner.Y + Told * size.Y)
                    return false;
                foreach (var (there, its) in held)
                    if (Covers(there, its))
                        return false;
                foreach (var (there, its) in shown)
                    if (Covers(there, its))
                        return false;
                foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
                    if ((one.IsFriend || one.Leads) && one.Who != original && one.BodyAt(one.True + AsideOf(one.Who)) is var (there, its)
                        && Covers(there, one.Leads ? new Vector2(one.Breadth * broad, its.Y) : its))
                        return false;
                return true;

                bool Covers(Vector2 there, Vector2 its) =>
                    MathF.Abs(body.X - there.X) < (half.X + its.X) * share && MathF.Abs(body.Y - there.Y) < (half.Y + its.Y) * share;
            }
        }

        // When he has fallen, they stand around the spot to which he has called them.
        (Renderer? Original, Vector2 Middle, float Height) MidstOf(FigureRenderer copy, in StagePainter.Standing its)
        {
            foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
                if (one.IsFriend && one.Who is FigureRenderer hero && hero.Seen == copy.Seen)
                    return (one.Who, one.True + AsideOf(one.Who), one.Height);
            var (sum, count) = (Vector2.Zero, 0);
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { IsCopy: true, Base: "base.friend", Clip: not Clip.Death } other && other.Seen == copy.Seen)
                    (sum, count) = (sum + it.Place, count + 1);
            return (null, sum / count, its.Height);
        }
    }

    /// <summary>There is no place for him around whom he copies.</summary>
    public bool IsSpare(Renderer copy) => copies.TryGetValue(copy, out var number) && number < 0;
}
