namespace Quillmark.Desktop;

// Behind two leaders each of the player's has somebody of the other team before him.

sealed partial class Tableau
{
    /// <summary>
    /// Where the weapons of two meet, one pair before the other: together they fill the ground from the leaders' heads to where it ends. The nearer two have the
    /// weapon between them that the leader below raises as he is struck.
    /// </summary>
    static readonly Spot[] meetings = [new(0.57f, 0.01f, 2.2f), new(0.45f, 0.5f, 2f)];

    /// <summary>With whom somebody fights behind the leaders; null for whoever has nobody near him.</summary>
    public FigureRenderer? FoeOf(FigureRenderer one)
    {
        var isOurs = one.Base == "base.friend";
        var number = hasGiant || formation.IsWaiting ? -1 : Array.IndexOf(isOurs ? ourRanks : theirRanks, one);
        return number < 0 ? null : (isOurs ? theirRanks : ourRanks)[number];
    }

    /// <summary>Whoever has nobody before him attacks the one whom his neighbour fights; null where there is none.</summary>
    public FigureRenderer? PreyOf(FigureRenderer one) => Array.Find(one.Base == "base.friend" ? theirRanks : ourRanks, static other => other != null);

    /// <summary>
    /// Both stand as far apart as their weapons reach, and no edge of the picture cuts them; where there is less room they are smaller. Whoever has no foe keeps to
    /// his own team's side; from the farther row he strikes past his neighbour, and comes nearer.
    /// </summary>
    void Pair(ReadOnlySpan<Crowds.Fighter> fighters, Vector2 size, float wide)
    {
        const float edge = 0.015f, farthest = 0.25f, behind = 0.008f, alone = 0.1f;
        var ground = MathF.Min(heads.Ours, heads.Theirs);
        var row = (ground - Frame.Top) / 2f;
        for (var i = 0; i < meetings.Length; i++)
        {
            var (spot, ours, theirs) = (meetings[i], IndexOf(ourRanks[i], fighters), IndexOf(theirRanks[i], fighters));
            var foot = MathF.Max(farthest, Space.Lerp(ground, Frame.Top, spot.Up));
            var (left, right) = (RoomOf(ours, fighters), RoomOf(theirs, fighters));
            var (least, most) = ((foot - row < Crowds.LowestSign ? Crowds.Signs : edge) * size.X, (1f - edge) * size.X);
            // Of two who shoot, one at a time holds out his weapon: before they are smaller, they stand nearer to each other.
            if (ours >= 0 && theirs >= 0 && (fighters[ours].Flight > 0f || fighters[theirs].Flight > 0f))
            {
                var nearest = MathF.Max(fighters[ours].Flight > 0f ? left.Ahead + right.Body : 0f, fighters[theirs].Flight > 0f ? right.Ahead + left.Body : 0f);
                var whole = left.Ahead + right.Ahead;
                var share = MathF.Min(1f, MathF.Max(nearest, most - least - left.Back - right.Back) / whole);
                (left.Ahead, right.Ahead) = (left.Ahead * share, right.Ahead * share);
            }
            var fit = MathF.Min(1f, (most - least) / (left.Back + left.Ahead + right.Back + right.Ahead));
            var aside = i > 0 ? -alone : alone;
            var middle = 0.5f + (spot.X - 0.5f + (ours < 0 ? aside : theirs < 0 ? -aside : 0f)) * wide;
            var meeting = MathF.Max(least + (left.Back + left.Ahead) * fit, MathF.Min(middle * size.X, most - (right.Back + right.Ahead) * fit));
            if (ours >= 0)
                posts[fighters[ours].Who] = (new Vector2(meeting - left.Ahead * fit, foot * size.Y) / size, left.Large * fit);
            // Whatever flies between them is seen before both.
            if (theirs >= 0)
                posts[fighters[theirs].Who] = (new Vector2(meeting + right.Ahead * fit, (foot - behind) * size.Y) / size, right.Large * fit);

            // How large he is, how far he is seen behind his feet and reaches before them, and half of his body's breadth, in pixels.
            (float Large, float Back, float Ahead, float Body) RoomOf(int index, ReadOnlySpan<Crowds.Fighter> fighters)
            {
                const float air = 0.88f, farther = 0.04f, arm = 0.65f;
                if (index < 0)
                    return default;
                ref readonly var one = ref fighters[index];
                var (room, unit) = (rooms[one.Who], UnitOf(one));
                var large = MathF.Min(spot.Size, (air - farther * i) * row * size.Y / (room.Up * unit));
                return (large, (one.IsFriend ? room.Left : room.Right) * unit * large, MathF.Max(room.Reach, MathF.Max(arm, room.Body)) * unit * large, room.Body * unit * large);
            }
        }
    }
}
