namespace Quillmark.Desktop;

// Where there is no wall: those who charge the player.

sealed partial class Crowds
{
    /// <summary>Who comes at the player in the open, where an enemy leads, and on which of their places; and to which side of him they are, 1 being the right.</summary>
    readonly Dictionary<Renderer, int> company = [];
    float comesFrom;

    /// <summary>Where there is room enough, those who were called in a row don't stay in it; and who leads them sends them at the player.</summary>
    void Scatter(Span<Fighter> fighters, Func<Vector2, bool>? isDeep)
    {
        const float far = 0.9f;
        foreach (var who in company.Keys)
            if (!asides.ContainsKey(who) || who is FigureRenderer { Clip: Clip.Death })
                company.Remove(who);
        foreach (ref readonly var one in fighters)
            if (one is { Leads: true, IsFriend: false })
            {
                Charge(fighters, isDeep);
                return;
            }
        foreach (ref var one in fighters)
            if (!one.IsFriend && MathF.SinCos(GaitOf(one.Who) * MathF.Tau) is var (sin, cos))
                one.Wanted += new Vector2(cos, sin) * (far * one.Height);
    }

    /// <summary>Where they come, between his great blows and what stands before the ground: the middle, and half of its breadth and height.</summary>
    public (Vector2 Middle, Vector2 Half) ChargeAt => (corner + new Vector2(0.5f + 0.27f * comesFrom, 0.6f) * size, new Vector2(0.2f, 0.2f) * size);

    /// <summary>Whom he charges together with all others: where that one is, and which of them he is himself, from 0 on.</summary>
    public (Vector2 Prey, int Number)? ChargeOf(Renderer who) =>
        company.TryGetValue(who, out var post) && holders.Count > 0 ? (holders[0].Foot, post) : null;

    /// <summary>To which side of whom they charge they are, 1 being the right; 0 while there is nobody.</summary>
    public float ComesFrom => company.Count > 0 ? comesFrom : 0f;

    /// <summary>Where they come, from his feet towards their side, in heights of the picture: around him, with air between them.</summary>
    static readonly Vector2[] charges = [new(0.145f, -0.005f), new(0.155f, -0.135f), new(0.245f, -0.07f), new(0.25f, -0.205f), new(0.16f, -0.24f)];

    /// <summary>
    /// They come at the player from the side where there is more ground, each for himself: so he sees all of them. When somebody has fallen, another one comes up.
    /// </summary>
    void Charge(Span<Fighter> fighters, Func<Vector2, bool>? isDeep)
    {
        const float turns = 0.06f, highest = 0.64f, lowest = 0.735f, nearest = 0.14f, farthest = 0.25f, sole = 0.03f, walks = 0.25f;
        if (holders.Count == 0)
            return;
        var foot = holders[0].Foot;
        var beside = (foot.X - corner.X) / size.X - 0.5f;
        if (comesFrom == 0f || MathF.Abs(beside) > turns)
            comesFrom = beside > 0f ? -1f : 1f;
        foot.Y = Math.Clamp(foot.Y, corner.Y + highest * size.Y, corner.Y + lowest * size.Y);
        // Where there is less ground they are closer together.
        var room = nearest;
        while (room < farthest && IsGround(foot.X + comesFrom * (room + sole) * size.Y))
            room += 0.01f;
        foreach (ref var one in fighters)
            if (one is { Leads: false, IsFriend: false })
            {
                var (free, end) = (0, company.TryGetValue(one.Who, out var post) ? post : charges.Length);
                while (free < end && company.ContainsValue(free))
                    free++;
                if (free == charges.Length)
                    continue;
                company[one.Who] = free;
                var (far, low) = (charges[free].X, charges[free].Y);
                far = far < nearest ? far : nearest + (far - nearest) * (room - nearest) / (farthest - nearest);
                (one.IsCompany, one.Wanted) = (true, foot + new Vector2(comesFrom * far, low) * size.Y);
                // Who has just come, comes there.
                if (asides.TryAdd(one.Who, (one.Wanted - one.True) / unit))
                    one.Place = one.Wanted;
                one.Place += (one.Wanted - one.Place) * walks;
            }

        bool IsGround(float x) => x > corner.X && x < corner.X + size.X && isDeep?.Invoke(new Vector2(x, foot.Y)) != true;
    }
}
