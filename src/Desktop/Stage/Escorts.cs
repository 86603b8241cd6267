namespace Quillmark.Desktop;

/// <summary>
/// Fairies hide nobody. Each looks for a calm spot beside her commander, glides there, and leaves it only when somebody has truly taken it. Where there is no room
/// at his side, she flies a little farther away, or is smaller. One sees her as a whole or not at all: where somebody else is, and at the picture's edge, she is gone.
/// </summary>
sealed class Escorts
{
    /// <summary>The picture is looked at in squares: so many from its top to its bottom.</summary>
    const int Rows = 80;

    /// <summary>Seconds between two looks, and until nobody remembers who was at a place.</summary>
    const float Pause = 0.1f, Memory = 1.2f;

    /// <summary>Whoever fights beside the commander soon swings his weapon there again: his place counts as taken until this has faded to 1.</summary>
    const float Friend = 20f;

    /// <summary>Of her spot, as much may be touched by others; and for how long more of it, until she leaves.</summary>
    const float Touched = 0.04f, Patience = 0.25f;

    /// <summary>When so much of her is behind somebody, she goes.</summary>
    const float Covered = 0.12f;

    /// <summary>A place that is so much better, in heights of her commander, is worth the way; she thinks about it every few seconds.</summary>
    const float Worth = 0.75f, Thought = 3f;

    static readonly float[] sizes = [1f, 0.85f, 0.7f];

    sealed class Flight
    {
        /// <summary>Before a wall she has a place of its land, however he steps aside there. Who moves takes her along: then it is one from his feet, in his heights.</summary>
        public (Vector2 Corner, float Size) Land;
        public Vector2 Goal, Spot, Speed;

        /// <summary>Half of her breadth and height with her wings spread, in her heights.</summary>
        public Vector2 Half;
        public float GoalSize = 1f, Size = 1f, Crowded, Rested, Presence;
        public bool HasSpot, IsCovered;

        public Vector2 Place => Land.Corner + Goal * Land.Size;
        public Vector2 Now => Land.Corner + Spot * Land.Size;
    }

    readonly Dictionary<Renderer, Flight> flights = [];

    /// <summary>Who is where now, who was there lately, and the sum of that over all squares left of and above each.</summary>
    float[] taken = [], lately = [], sums = [];
    int columns;
    float square, last, looked;

    /// <summary>1 for a fairy whom one sees, 0 while somebody is where she is, and until it has been calm there for a moment. Half of her would be a ghost.</summary>
    public float PresenceOf(Renderer fairy) => flights.TryGetValue(fairy, out var flight) && flight.Presence == 1f ? 1f : 0f;

    /// <summary>Once for each picture. The land is the pixel of its corner and its height; null where nobody holds a wall.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, (Vector2 Corner, float Height)? land)
    {
        const float bob = 0.03f, comes = 4f;
        var passed = Math.Clamp(seconds - last, 0f, 0.1f);
        last = seconds;
        foreach (var fairy in flights.Keys)
            if (!standing.ContainsKey(fairy))
                flights.Remove(fairy);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Escorts: var (leader, number) } && standing.TryGetValue(leader, out var led))
            {
                if (!flights.TryGetValue(renderer, out var flight))
                    flights[renderer] = flight = new Flight();
                flight.Land = land ?? (led.Place, led.Height);
                // Whom one doesn't see is there at once.
                if (flight.Presence < 1f)
                    (flight.Spot, flight.Size, flight.Speed) = (flight.Goal, flight.GoalSize, default);
                Glide(flight, passed);
                flight.Presence = flight.HasSpot && !flight.IsCovered ? MathF.Min(1f, flight.Presence + comes * passed) : 0f;
                var middle = flight.Now + new Vector2(0f, bob * led.Height * MathF.Sin(2.6f * seconds + 1.9f * number));
                var small = it with { Scale = it.Scale * flight.Size, Height = it.Height * flight.Size };
                standing[renderer] = small with { Place = middle - (small.Middle - small.Place) };
            }
    }

    /// <summary>She starts and arrives softly.</summary>
    static void Glide(Flight flight, float passed)
    {
        const float haste = 5f, step = 1f / 60f;
        for (; passed > 0f; passed -= step)
        {
            var time = MathF.Min(step, passed);
            flight.Speed += (haste * haste * (flight.Goal - flight.Spot) - 2f * haste * flight.Speed) * time;
            flight.Spot += flight.Speed * time;
            flight.Size += (flight.GoalSize - flight.Size) * haste / 2f * time;
        }
    }

    public bool IsTimeToLook(float seconds) => flights.Count > 0 && MathF.Abs(seconds - looked) >= Pause;

    /// <summary>
    /// When everybody is where one sees him. The floor is the lowest row in which one sees fairies; others are people who take no part, and things: their middles,
    /// and half of their breadth and height.
    /// </summary>
    public void Look(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float floor, IEnumerable<(Vector2 Middle, Vector2 Half)> others)
    {
        var since = Math.Clamp(seconds - looked, Pause, Memory);
        looked = seconds;
        LookAround(standing, MathF.Exp(-since / Memory), others);
        foreach (var (renderer, flight) in flights)
            if (renderer is FigureRenderer { Escorts: var (leader, number) } && standing.TryGetValue(leader, out var led)
                && standing.TryGetValue(renderer, out var it) && !it.Sprite.IsEmpty)
            {
                // With a little air around her.
                const float air = 1.18f;
                flight.Half = Vector2.Max(flight.Half, new Vector2(it.Sprite.Width, it.Sprite.Height) * (it.Scale * air / 2f / it.Height));
                var half = flight.Half * it.Height / flight.Size;
                var isFree = flight.HasSpot && IsInside(flight.Place, half * (flight.GoalSize * 0.9f), floor) && ShareTaken(flight.Place, half * flight.GoalSize) <= Touched;
                flight.Crowded = isFree ? 0f : flight.Crowded + since;
                flight.Rested += since;
                flight.IsCovered = !IsInside(flight.Now, half * (flight.Size * 0.8f), floor) || ShareTaken(flight.Now, half * flight.Size) > Covered;
                if (flight.Crowded >= Patience || flight.Rested >= Thought)
                    Settle(flight, half, led, number % 2 == 0 ? -1f : 1f, floor);
            }
    }

    /// <summary>Finds her the best spot that there is now.</summary>
    void Settle(Flight flight, Vector2 half, in StagePainter.Standing led, float side, float floor)
    {
        const float beside = 0.95f, high = 0.95f, away = 1.5f, hidden = 12f, smaller = 1.2f, farthest = 1.45f, together = 8f, crossed = 0.25f;
        var (foot, height) = (led.Place.X, led.Height);
        var ideal = led.Place + new Vector2(side * beside, -high) * height;
        // Whoever has a place that is still free keeps it, unless another one is much better.
        var isFree = flight.HasSpot && flight.Crowded < Patience;
        var (least, best, size) = (isFree ? CostOf(flight.Place, flight.GoalSize) - Worth : float.MaxValue, flight.Place, flight.GoalSize);
        foreach (var share in sizes)
            for (var y = square / 2f; y < floor; y += square)
                for (var x = square / 2f; x < columns * square; x += square)
                {
                    var place = new Vector2(x, y);
                    if (Vector2.Distance(place, ideal) < MathF.Min(least / away, farthest) * height && IsInside(place, half * share, floor)
                        && CostOf(place, share) is var cost && cost < least)
                        (least, best, size) = (cost, place, share);
                }
        (flight.Crowded, flight.Rested) = (0f, 0f);
        flight.HasSpot = least < float.MaxValue && ShareTaken(best, half * size) <= Touched;
        if (flight.HasSpot)
            (flight.Goal, flight.GoalSize) = ((best - flight.Land.Corner) / flight.Land.Size, size);

        float CostOf(Vector2 place, float share)
        {
            var cost = away * Vector2.Distance(place, ideal) / height + smaller * (1f - share) + hidden * SummedShare(place, half * share)
                + ((place.X - foot) * side < 0f ? crossed : 0f);
            foreach (var other in flights.Values)
                if (other != flight && other.HasSpot && Vector2.Abs(other.Place - place) / half is { X: < 2.1f, Y: < 2.1f })
                    cost += together;
            return cost;
        }
    }

    /// <summary>In the picture, below its news, and beside the signs at its left edge.</summary>
    static bool IsInside(Vector2 middle, Vector2 half, float floor)
    {
        // Lowest at the right there is the cannon.
        const float news = 0.12f, low = 0.775f, cannon = 0.86f;
        var ((left, top), (right, bottom)) = ((middle.X - half.X, middle.Y - half.Y), (middle.X + half.X, middle.Y + half.Y));
        return left >= (top < Crowds.LowestSign * Screen.Height ? Crowds.Signs * Screen.Width : 0f) && right <= (bottom < low * Screen.Height ? 1f : cannon) * Screen.Width
            && top >= news * Screen.Height && bottom <= floor;
    }

    void LookAround(Dictionary<Renderer, StagePainter.Standing> standing, float left, IEnumerable<(Vector2 Middle, Vector2 Half)> others)
    {
        const float point = 0.04f;
        square = Screen.Height / (float)Rows;
        columns = (int)MathF.Ceiling(Screen.Width / square);
        if (taken.Length != columns * Rows)
            (taken, lately, sums) = (new float[columns * Rows], new float[columns * Rows], new float[(columns + 1) * (Rows + 1)]);
        Array.Clear(taken);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Escorts: null, Clip: not Clip.Death, IsBroken: false, Presence: > 0f } && !it.Sprite.IsEmpty)
            {
                Take(it, renderer is FigureRenderer { Base: "" or "base.friend" } && it.Barrel == default ? Friend : 1f);
                // Nobody is seen on the point of a hero's sword.
                if (it.Cache != null && it.Barrel == default && renderer is FigureRenderer { Base: "base.friend" } or FigureRenderer { Base: "", Rim.W: > 0f })
                    Take(Gunfire.TipOf(it), new Vector2(point * Screen.Height), 0f, Friend);
                if (it.Barrel != default)
                    TakeWay(it.Muzzle, it.Barrel.Ahead);
            }
        foreach (var (middle, half) in others)
            Take(middle, half);
        for (var i = 0; i < taken.Length; i++)
            lately[i] = MathF.Max(taken[i], lately[i] * left);
        Sum();
    }

    /// <summary>Of whoever is large, only what he truly fills: there is room between a gun and a hat.</summary>
    void Take(in StagePainter.Standing it, float share)
    {
        const float large = 0.1f;
        Take(it.Middle, new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f, it.Lean, share,
            it.Size > large * Screen.Height ? it.Cache?.ShapeOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw) : null);
    }

    /// <summary>Where the next shots fly.</summary>
    void TakeWay(Vector2 muzzle, Vector2 ahead)
    {
        const float far = 0.1f, breadth = 0.05f;
        Take(muzzle + ahead * far * Screen.Height, new Vector2(breadth, far) * Screen.Height, MathF.Atan2(ahead.X, -ahead.Y) * Space.RadToDeg);
    }

    /// <summary>All squares of a turned rectangle that its shape fills, or else something round.</summary>
    void Take(Vector2 middle, Vector2 half, float lean = 0f, float share = 1f, uint[]? shape = null)
    {
        const float round = 1.2f;
        var (sin, cos) = MathF.SinCos(lean * Space.DegToRad);
        var reach = new Vector2(half.X * MathF.Abs(cos) + half.Y * MathF.Abs(sin), half.X * MathF.Abs(sin) + half.Y * MathF.Abs(cos));
        var (from, to) = ((middle - reach) / square, (middle + reach) / square);
        for (var row = Math.Max(0, (int)from.Y); row <= Math.Min(Rows - 1, (int)to.Y); row++)
            for (var column = Math.Max(0, (int)from.X); column <= Math.Min(columns - 1, (int)to.X); column++)
            {
                var way = new Vector2(column + 0.5f, row + 0.5f) * square - middle;
                var place = new Vector2(way.X * cos + way.Y * sin, way.Y * cos - way.X * sin) / half;
                if (MathF.Abs(place.X) <= 1f && MathF.Abs(place.Y) <= 1f
                    && (shape == null ? place.LengthSquared() < round : (shape[Part(place.Y)] >> Part(place.X) & 1) != 0))
                    taken[row * columns + column] = MathF.Max(share, taken[row * columns + column]);
            }

        static int Part(float along) => Math.Clamp((int)((along + 1f) / 2f * FigureCache.Parts), 0, FigureCache.Parts - 1);
    }

    (int Left, int Top, int Right, int Bottom) SquaresOf(Vector2 middle, Vector2 half) =>
        (Math.Clamp((int)MathF.Round((middle.X - half.X) / square), 0, columns - 1), Math.Clamp((int)MathF.Round((middle.Y - half.Y) / square), 0, Rows - 1),
            Math.Clamp((int)MathF.Round((middle.X + half.X) / square), 1, columns), Math.Clamp((int)MathF.Round((middle.Y + half.Y) / square), 1, Rows));

    float ShareTaken(Vector2 middle, Vector2 half)
    {
        var (left, top, right, bottom) = SquaresOf(middle, half);
        var sum = 0f;
        for (var row = top; row < bottom; row++)
            for (var column = left; column < right; column++)
                sum += MathF.Min(1f, taken[row * columns + column]);
        return sum / MathF.Max(1, (right - left) * (bottom - top));
    }

    void Sum()
    {
        var wide = columns + 1;
        for (var row = 1; row <= Rows; row++)
            for (var column = 1; column <= columns; column++)
                sums[row * wide + column] = MathF.Min(1f, lately[(row - 1) * columns + column - 1]) + sums[(row - 1) * wide + column] + sums[row * wide + column - 1]
                    - sums[(row - 1) * wide + column - 1];
    }

    float SummedShare(Vector2 middle, Vector2 half)
    {
        var ((left, top, right, bottom), wide) = (SquaresOf(middle, half), columns + 1);
        return (sums[bottom * wide + right] - sums[top * wide + right] - sums[bottom * wide + left] + sums[top * wide + left])
            / MathF.Max(1, (right - left) * (bottom - top));
    }
}
