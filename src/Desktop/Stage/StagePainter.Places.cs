namespace Quillmark.Desktop;

// Who is where: everybody by himself, then beside all others, and at last in drawing order.

sealed partial class StagePainter
{
    /// <summary>Everybody whom the camera sees.</summary>
    void Collect(Camera camera)
    {
        standing.Clear();
        hasWall = wanted.Exists(IsWall);
        isSky = wanted.Exists(renderer => renderer is PictureRenderer { LiesOnGround: true } ground && paintings.MapOf(ground.Painting) is { IsSky: true });
        if (camera == Camera.Main)
            isWon = !camera.ShowsTeams && IsVictory();
        var (corner, size) = camera.WholeOnScreen;
        foreach (var renderer in wanted)
        {
            if (renderer is not FigureRenderer shown || figures.Find(LookOf(shown)) is not { } figure)
                continue;
            var place = ToPixels(camera, renderer.PositionAt(blend));
            // Two teams stay together, however far their fight has spread.
            if (camera.ShowsTeams && Stands(renderer) || !IsBeside(place, corner, size))
                standing[renderer] = Portray(camera, shown, figure, place);
        }
        // In a street nobody fights: everybody is seen where he stands, and whatever happens there is worth a look.
        var isFight = standing.Keys.Any(static one => one is FigureRenderer { Rim.W: > 0f });
        if (isField)
            Stay();
        else if (!isLevel && isFight)
        {
            Arrange(camera);
            Serve(camera);
        }
        var rival = FindRival();
        if (camera == Camera.Main && !isField)
            MakeRoomAround(rival);
        if (!isLevel)
            FlyBesideLeaders(camera);
        fighters = isFight ? standing.Keys.Count(Stands) : 0;
        // Before a wall, who leads the enemies is a crowd by himself: one looks at him, and heroes around him wear no sign for longer than one reads it.
        if (hasWall && limelight.HasLeader)
            fighters = Math.Max(fighters, Attention.Crowd);
        Sort(camera, rival);
    }

    /// <summary>On a field of two teams nobody is moved for the picture's sake.</summary>
    void Stay()
    {
        carried.Clear();
        elbows.Part(standing, seconds, unit);
        foreach (var renderer in wanted)
            if (renderer is ParticleSystem system && OwnerOf(system) is { } owner)
                carried[system] = elbows.AsideOf(owner);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer figure)
            {
                (figure.Aside, figure.Presence, figure.Nearness) = (ToWorld(drawn!, it.Place, it.Place - ToPixels(drawn!, figure.PositionAt(blend))), 1f, 1f);
                if (figure is { Clip: Clip.Attack, Foe: { } foe } && standing.TryGetValue(foe, out var other) && other.Place != it.Place)
                    standing[renderer] = Lunge(figure, it, other);
            }
    }

    /// <summary>Until the fight begins, a strip of ground under each row of three tells who stands in front.</summary>
    void DrawRows(Camera camera)
    {
        const float half = 7.4f, before = 0.9f, behind = 1.5f, faint = 0.16f;
        var white = Inner(pictures.Get("white"));
        foreach (var (renderer, _) in standing)
            if (renderer is FigureRenderer { Post: 1 or 4 or 7 } middle && middle.Transform.Position is var place)
            {
                Vector2 Corner(float x, float z) => ToPixels(camera, place with { X = place.X + x, Z = z });
                // Towards its ends it is gone.
                foreach (var end in (ReadOnlySpan<float>)[-half, half])
                    SpriteBatch.Quad(white, Corner(-behind, 0f), Corner(-behind, end), Corner(before, end), Corner(before, 0f),
                        middle.Rim with { W = faint * (4f - middle.Post / 3) }, Paint.Silhouette, 0f, middle.Rim with { W = 0f });
            }
    }

    /// <summary>Whoever strikes goes into his blow, and comes back: so one sees whom he means.</summary>
    static Standing Lunge(FigureRenderer one, in Standing it, in Standing other)
    {
        const float far = 0.24f, leaning = 10f, near = 1.6f;
        var (strike, way) = (Clip.Attack.Strike(), other.Place - it.Place);
        var force = Pose.Keys(one.Phase, 0f, 0f, 0.6f * strike, -0.3f, strike, 1f, MathF.Min(0.98f, strike + 0.3f), 0f);
        if (way.Length() > near * it.Height)
            return it;
        way = Vector2.Normalize(way) * (far * it.Height * force);
        return it with { Place = it.Place + way, Lean = leaning * MathF.Sign(way.X) * MathF.Abs(force) };
    }

    /// <summary>Beside each other, as each fight asks for it.</summary>
    void Arrange(Camera camera)
    {
        SpreadCrowd(camera);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer figure && ToPixels(camera, figure.PositionAt(blend)) is var place)
            {
                var whole = !figure.Leads ? it : it with { Place = NearTruth(camera, figure, it.Place + ShownWhole(figure, it)) };
                standing[renderer] = whole;
                figure.Aside = ToWorld(camera, place, whole.Place - place);
            }
    }

    /// <summary>What somebody eats comes before him.</summary>
    void Serve(Camera camera)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Guest: { } guest } dish && standing.TryGetValue(guest, out var eater))
            {
                // He draws it to himself.
                const float slides = 0.2f;
                if (dish != served.Dish)
                    served = (dish, seconds);
                var place = Vector2.Lerp(it.Place, ServedTo(eater), Pose.Smooth(0f, slides, seconds - served.At));
                standing[renderer] = it with { Place = place };
                dish.Aside = ToWorld(camera, it.Place, place - it.Place);
                // Whoever shoots at him strikes it.
                standing[guest] = eater with { Dish = dish, Belly = smash.IsThrown(dish) ? eater.Belly : Gunfire.Front(standing[renderer]) - eater.Place };
            }
    }

    /// <summary>In drawing order: by sorting order and queue, then from the top of the screen to the bottom.</summary>
    void Sort(Camera camera, Standing? rival)
    {
        visible.Clear();
        foreach (var renderer in wanted)
        {
            var order = renderer.SortingOrder * 1e9 + renderer.RenderQueue * 1e5;
            if (renderer is FigureRenderer figure)
                visible.Add((OrderOf(camera, figure, order, rival), renderer, WholeField));
            else if (renderer is ParticleSystem system && IsBeam(system))
                visible.Add((order + 2 * Screen.Height, renderer, WholeField));
            // In a crowd, those who fight stand before whatever is cast on them.
            else if (fighters >= Attention.Crowd && renderer is ParticleSystem { IsPlayers: false, Area.Shape: not AreaShape.None })
                visible.Add((order - 5e4, renderer, WholeField));
            else if (renderer is ParticleSystem { Area.Shape: not AreaShape.None })
                for (var row = 0; row < Rows; row++)
                    visible.Add((order + BehindGiant((row + 0.6f) * Screen.Height / Rows), renderer, row));
            else
                visible.Add((order + ToPixels(camera, renderer.PositionAt(blend)).Y + AsideOf(renderer).Y, renderer, WholeField));
        }
        visible.Sort(static (a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>Where a figure comes in that order: whatever one has to see now stands before all that would hide it.</summary>
    double OrderOf(Camera camera, FigureRenderer one, double order, in Standing? rival)
    {
        var onGround = one.RenderQueue * 1e5;
        // Nobody who fights a giant is hidden by him, nor whoever does something great by anybody.
        const float giant = 1.8f;
        if (isField)
            return order + ToPixels(camera, one.PositionAt(blend)).Y + (one.IsRipe ? 2f * Screen.Height : one.Stature > giant && standing.TryGetValue(one, out var large) ? -0.2f * large.Tall : 0f);
        // Wherever she flies past, a fairy is behind everybody, but before the wall; a rival's is still before the smoke of what strikes him.
        if (one.Escorts is { Leader: var escorted })
            return (escorted.IsRival ? escorted.SortingOrder : IsBeforeWall(one) ? escorted.SortingOrder - 0.5 : 0) * 1e9 + escorted.RenderQueue * 1e5
                + (escorted.IsRival ? 3 * Screen.Height : 0);
        var row = ToPixels(camera, one.PositionAt(blend)).Y;
        // Enemies fly past below who holds the gun.
        if (isSky && one is { Base: "", Rim.W: > 0f })
            return order + 2 * Screen.Height + row;
        // In the light of his entrance nobody and nothing on the field lies on a boss.
        if (Moment.Spot > 0f && rival != null && one is { Leads: true, IsRival: true } or { IsToTap: true })
            return onGround + row + (one.Leads ? 3 * Screen.Height : 0);
        var isPlaced = standing.TryGetValue(one, out var it);
        // Into whatever he is about to run, the blow is still seen on him alone.
        if (impact.Shown is { On.IsRival: true } && rival is { } suffering && one is { IsRooted: true, IsRipe: false } && isPlaced)
            return onGround + MathF.Min(it.Place.Y, BeforeOthers(suffering) - 1f);
        // What a tap counts on now stands before the crowd.
        if (one is { IsRipe: true, SortingOrder: >= 0, Clip: not Clip.Death })
            return order + row + 2 * Screen.Height;
        // Not even he who matters most hides what waits for a tap or a shot, though it lies on the ground.
        if (rival is { } hiding && one is { Awaits: true, Clip: not Clip.Death } && isPlaced && Covers(hiding, it))
            return Math.Max(0f, one.SortingOrder) * 1e9 + onGround + MathF.Max(BeforeOthers(it), BeforeOthers(hiding) + 0.5f);
        // No enemy covers what waits for a tap. Heroes fight beside who leads the others, and his wings don't hide them.
        if (one.IsToTap && isPlaced)
            return order + BeforeOthers(it);
        if (rival is { } met && one.Base == "base.friend" && isPlaced)
            return order + MathF.Max(it.Place.Y, BeforeOthers(met) + 1f);
        // However the commander leans, his hat and his cape hide none of those beside him.
        if (one.Base == "" && isPlaced && HoldsWall(one, it.Figure))
            return order + it.Place.Y + Screen.Height;
        return order + row + AsideOf(one).Y;

        static float BeforeOthers(in Standing one) => one.Place.Y + MathF.Max(0.4f * one.Height, 0.3f * one.Tall);
    }

    /// <summary>Who leads the enemies, where there is only one who does.</summary>
    Standing? FindRival() => !isField && standing.FirstOrDefault(static one => one.Key is FigureRenderer
        { Leads: true, Base: not ("" or "base.friend"), Clip: not Clip.Death, IsBroken: false }) is { Key: not null } leads ? leads.Value : null;

    bool IsBeforeWall(Renderer one) =>
        standing.TryGetValue(one, out var it) && it.Middle.Y + it.Sprite.Height * it.Scale / 2f > wallTop;

    static bool Covers(in Standing one, in Standing other) =>
        MathF.Abs(one.Middle.X - other.Middle.X) < (one.Sprite.Width * one.Scale + other.Sprite.Width * other.Scale) / 2f
        && MathF.Abs(one.Middle.Y - other.Middle.Y) < (one.Sprite.Height * one.Scale + other.Sprite.Height * other.Scale) / 2f;

    /// <summary>What bursts at a giant's feet doesn't hide his face: the lowest pixels before him come behind him.</summary>
    float BehindGiant(float pixel)
    {
        const float before = 0.5f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { IsGiant: true } && pixel > it.Place.Y && pixel < it.Place.Y + before * it.Height)
                return it.Place.Y - 1f;
        return pixel;
    }
}
