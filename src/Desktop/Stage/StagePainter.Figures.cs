namespace Quillmark.Desktop;

// Those who stand there, their shadows and lines, and the moments that are all about them.

sealed partial class StagePainter
{
    void DrawShadows()
    {
        var blob = pictures.Get("shadow", 2f);
        foreach (var (renderer, it) in standing)
        {
            if (!Stands(renderer) || renderer is FigureRenderer { IsBroken: true } or FigureRenderer { Spin: not 0f } || DarkAround(renderer) == 1f)
                continue;
            var width = it.Figure.Text.Radius * 2.5f * it.Height * (it.Figure.Text.Hover > 0f ? 0.8f : 1f);
            // However high somebody flies, one sees whose disc it is.
            var foot = renderer is FigureRenderer { Lift: > 0f and var lift }
                ? it.Place + new Vector2(0f, MathF.Min(-ToPixels(Vector3.UnitY * lift).Y, it.Height * 0.2f)) : it.Place;
            foot.Y += it.Air - 0.7f * it.Figure.Text.Hover * it.Height;
            var tint = Vector4.One with { W = ColourOf(renderer).W * PresenceOf(renderer, it) };
            if (renderer is FigureRenderer { Depth: > 0f })
            {
                width *= 1.2f + 0.1f * MathF.Sin(seconds * 4f + foot.X);
                SpriteBatch.Fill(pictures.Get("ripple", 1.5f), foot.X - width * 0.5f, foot.Y - width * 0.25f, width, width * 0.5f, tint);
                continue;
            }
            if (renderer is FigureRenderer one && WalksAlone(one, it.Figure))
                DrawFooting(foot, it.Height);
            // The large ones stand firmly on their ground.
            SpriteBatch.Fill(blob, foot.X - width / 2f + 2f, foot.Y - width * 0.23f + 1f, width, width * 0.46f, tint);
        }
        // The sprite itself, laid down towards the upper right, looks like a true shadow. Page by page: a stream that stays on one is cheaper.
        casting.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer.CastsShadow && renderer.SortingOrder <= 0 && DarkAround(renderer) == 0f
                && renderer is not (FigureRenderer { IsBroken: true } or FigureRenderer { Depth: > 0f } or FigureRenderer { Lift: > 0.5f })
                && PresenceOf(renderer, it) > 0.5f)
                casting.Add(it with { Place = it.Place + new Vector2(0f, it.Air) });
        OpenGl.Flush();
        casting.Sort(static (a, b) => a.Sprite.Texture.Id.CompareTo(b.Sprite.Texture.Id));
        foreach (var (figure, sprite, place, scale, _) in casting)
        {
            // A house's is shorter, or it would lie across the street.
            var length = figure.Text.Rig == Rig.Static ? 0.55f : 1f;
            Vector2 Lay(float x, float high) =>
                new(place.X + (x + high * 0.62f * length) * scale, place.Y - high * 0.42f * length * scale);
            float left = -sprite.Anchor.X, end = sprite.Width - sprite.Anchor.X, top = sprite.Anchor.Y,
                bottom = sprite.Anchor.Y - sprite.Height;
            SpriteBatch.Quad(sprite, Lay(left, top), Lay(left, bottom), Lay(end, bottom), Lay(end, top),
                shadowColour with { W = shadowColour.W * (1f - 0.7f * evening.Lamps) }, Paint.Silhouette);
        }
    }

    /// <summary>Of those who hold it: one sees that they stand on its stones.</summary>
    void DrawShadowsOnWall()
    {
        const float breadth = 0.86f, flat = 0.32f, right = 0.05f;
        var blob = pictures.Get("shadow", 2f);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f, IsBroken: false, Escorts: null } && it.Place.Y + it.Tread.Y >= wallTop && it.Figure.Text.Rig != Rig.Static)
            {
                var (foot, width) = (it.Place + it.Tread + new Vector2(right * it.Height, it.Air), breadth * it.Height);
                for (var layer = 0; layer < 3; layer++)
                    SpriteBatch.Fill(blob, foot.X - width / 2f, foot.Y - width * flat / 2f, width, width * flat, Vector4.One with { W = ColourOf(renderer).W });
            }
    }

    /// <summary>Where the ground burns, one sees on which spot of it the player counts.</summary>
    void DrawFooting(Vector2 foot, float height)
    {
        const float breadth = 0.7f;
        var ring = pictures.Get("foot.ring", 1.5f).Centred;
        SpriteBatch.Draw(ring, foot, breadth * height / ring.Width, 0f, Vector4.One);
    }

    /// <summary>Of those who fly: small and pale, on the clouds far below.</summary>
    void DrawFarShadows(Camera camera)
    {
        var aside = new Vector2(70f, 150f) * camera.PixelsPerUnit / 25.6f;
        foreach (var (renderer, it) in standing)
            if (renderer.CastsShadow)
                SpriteBatch.Draw(it.Sprite, it.Place + aside, new Vector2(it.Scale * 0.7f), 0f, shadowColour with { W = 0.07f }, Paint.Silhouette);
    }

    /// <summary>1 for an enemy whom one can't see, 0 for everybody else. Once, as he comes, one sees who leads them.</summary>
    float DarkAround(Renderer renderer) => Darkness.Current is { } darkness && Stands(renderer) && renderer is not FigureRenderer { Base: "base.friend" }
        ? (1f - darkness.LightAt(renderer.PositionAt(blend))) * (renderer is FigureRenderer { IsRival: true } ? 1f - Moment.Spot : 1f) : 0f;

    /// <summary>1 in the light of a great moment, 0 far from it.</summary>
    float LightOn(Camera camera, Vector2 place) =>
        1f - Moment.Spot * Pose.Smooth(0f, 1f, (Vector2.Distance(place, ToPixels(camera, Moment.SpotPlace)) / unit - Moment.SpotReach) / 4f);

    /// <summary>
    /// While the camera is near to somebody, nobody beside him is cut by the picture's edge: whoever isn't whole in it fades.
    /// </summary>
    float PresenceOf(Renderer renderer, in Standing it)
    {
        const float topStrip = 0.07f, bottomStrip = 0.09f;
        if (renderer is FigureRenderer { Escorts: not null })
            return escorts.PresenceOf(renderer) * (1f - nearness);
        if (renderer is FigureRenderer { IsCopy: true } copy)
            return Moment.Hush > 0.5f ? 0f : copy.Presence;
        // In the sky nobody hangs half behind the strip at the bottom: whoever has passed the gunner is gone.
        if (isSky && renderer is FigureRenderer { Base: not "" })
            return 1f - Pose.Smooth(0.74f, 0.80f, it.Place.Y / Screen.Height);
        var presence = renderer is not FigureRenderer figure ? 1f : figure.Presence;
        if (nearness == 0f || !Stands(renderer))
            return presence;
        float high = it.Height * it.Figure.Text.Height, half = it.Height * 0.45f;
        var beside = MathF.Max(half - it.Place.X, it.Place.X + half - Screen.Width) / half;
        var above = (topStrip * Screen.Height + high - it.Place.Y) / high;
        var below = (it.Place.Y - (1f - bottomStrip) * Screen.Height) / high;
        return presence * (1f - nearness * Math.Clamp(MathF.Max(beside, MathF.Max(above, below)) * 4f - 0.6f, 0f, 1f));
    }

    /// <summary>
    /// Whoever can be struck is seen. Beside who leads the enemies only things may go that take no part: while a great blow is seen, whatever lies before him; and
    /// nobody walks out half cut by the picture's edge.
    /// </summary>
    void MakeRoomAround(Standing? leader)
    {
        const float returns = 10f, great = 0.2f, stays = 0.15f, comes = 0.02f;
        var passed = Math.Clamp(seconds - clearedAt, 0f, 0.25f);
        clearedAt = seconds;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer figure)
            {
                var isFree = !hasWall || figure.Rim.W > 0f || it.Figure.Text.Rig != Rig.Static || Moment.Hush < great || leader is not { } struck || it.Place.Y < struck.Place.Y;
                // A beast that has got away is still on its way out.
                if (hasWall && figure is { Base: "", Rim.W: 0f, Escorts: null, Clip: Clip.Walk } && it.Figure.Text.Rig != Rig.Static)
                    isFree = !IsCut(it, figure.Presence > 0.5f ? stays : comes);
                // Heroes who fight out there wait in the dark until a boss has come into the light: his entrance is his alone.
                if (leader != null && Moment.Spot > 0f && figure is { Base: "base.friend", Leads: false })
                    isFree = false;
                // Never half: one would take him for a ghost.
                figure.Presence = isFree ? MathF.Min(1f, figure.Presence + returns * passed) : 0f;
            }
    }

    /// <summary>More than that share of him is beside the picture.</summary>
    static bool IsCut(in Standing it, float share) =>
        MathF.Abs(it.Middle.X - Screen.Width / 2f) > Screen.Width / 2f - (0.5f - share) * it.Sprite.Width * it.Scale;

    void DrawFigure(Camera camera, FigureRenderer renderer)
    {
        if (!standing.TryGetValue(renderer, out var shown))
            return;
        // What becomes of him is shown in the midst of the field: nobody sees him twice.
        if (renderer is { IsRival: true, Clip: Clip.Death } && Moment.Cheer != null && Moment.Ending != null)
            return;
        if (!renderer.IsBroken)
            puffs.Mend(renderer);
        else if (puffs.Pop(renderer, shown, ToWorld(camera, shown.Place), unit, seconds))
            return;
        if (smash.IsThrown(renderer))
        {
            smash.Draw(shown, standing);
            return;
        }
        var (_, sprite, place, scale, _) = shown;
        place = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
        var colour = ColourOf(renderer);
        // Whom nobody can strike is half air, and whoever fights on after his death has a ghost's colour; but as a boss comes nobody would know why.
        const float far = 0.7f, amongIsles = 0.85f, swell = 0.06f, beats = 6f;
        if (renderer.Clip != Clip.Death && Moment.Spot > 0f && renderer.IsRival)
            colour = Vector4.One;
        if (renderer is { IsCopy: true, Clip: not Clip.Death })
            colour.W = 1f;
        colour.W *= PresenceOf(renderer, shown);
        if (renderer is { Clip: Clip.Death, Leads: false } && impact.AgeOn(renderer) >= Impact.Lasts)
            colour.W *= 1f - Moment.Hush;
        if (colour.W <= 0f)
            return;
        if (DarkAround(renderer) is > 0f and var dark)
        {
            night.DrawEyes(renderer, shown, dark, seconds);
            if (dark == 1f)
                return;
            colour.W *= 1f - dark;
        }
        var brightness = renderer.Properties.GetFloat(ShaderProperty.Brightness, 1f);
        var isGrey = renderer.Properties.GetFloat(ShaderProperty.IsGray) > 0f;
        var squash = renderer.Flash * 0.10f;
        var size = new Vector2(1f + squash, 1f - squash) * scale * puffs.PressOn(renderer, seconds);
        float? beat = renderer is { IsRipe: true, Clip: not Clip.Death } && Moment.Spot <= 0f && !IsBurst(renderer) ? 0.5f + 0.5f * MathF.Sin(beats * seconds) : null;
        size *= 1f + swell * (beat ?? 0f);
        if (Moment.Spot <= 0f)
            fury.DrawBehind(renderer, shown, seconds);
        if (colour.W > 0.5f)
            haste.Draw(renderer, shown);
        var dent = DentOn(renderer, shown);
        // Nothing bursts behind somebody of whom one sees hardly more than air.
        if (dent is { } force && colour.W > 0.5f)
            impact.DrawBehind(shown, force, isSky && !IsPilot(renderer, shown.Figure) ? amongIsles : 1f, land == null ? null : limelight.Around(land, shown.Middle));
        // Whoever is struck goes back a little.
        if (renderer is { Blow: { Age: > 0.1f } blow, Leads: false } && standing.TryGetValue(blow.By, out var striker) && striker.Place != shown.Place)
            place += Vector2.Normalize(shown.Place - striker.Place) * (shown.Height * 0.2f * MathF.Exp(-12f * (blow.Age - 0.1f)));
        Vector4? foot = null;
        // What shines needs no other light.
        var shines = renderer.Escorts != null;
        if (!evening.IsDay && !shines)
            // Down to his feet whoever is struck stands in the light of the blow.
            (colour, foot) = (colour * evening.Above(shown.Figure, place), Vector4.Lerp(colour * evening.At(shown.Figure, place), colour, dent?.Force ?? 0f));
        // However tall or bright he is, the light is for the boss; but whoever meets one alone never loses sight of himself.
        var isInDark = Moment.Spot > 0f && !renderer.IsRival && (hasWall || renderer.Base != "");
        if (isInDark)
            colour *= Vector4.Lerp(beside, Vector4.One, LightOn(camera, place));
        // What takes no part is lit as the ground on which it stands.
        if (camera == Camera.Main && !isSky && !shines && (renderer.Rim.W == 0f || renderer.Base == "" && shown.Figure.Text.Rig == Rig.Static))
            // But never a black hole in the picture.
            colour *= Vector4.Max(darkest, Vector4.Lerp(Vector4.One, limelight.At(place), 0.7f) * (limelight.HasLeader && !renderer.Awaits ? thing : Vector4.One));
        // Light falls on those who lead; the others are hardly more than their company, and so are the lines around them.
        var isCompany = renderer is { Base: not "", Leads: false } && limelight.HasLeader && !IsInTheOpen && renderer.Base != "base.friend";
        if (isCompany)
            colour *= company;
        else if (renderer is { Base: "base.friend", Leads: false } && limelight.HasLeader)
            colour *= amongMany;
        // What takes no part is already as dark as its ground.
        var light = renderer.Rim.W == 0f ? Vector4.One : ShadeOn(renderer);
        colour *= light * Vector4.Lerp(Vector4.One, Ink, Moment.Shadow);
        var paint = isCompany || isInDark || light.X < 0.8f || LinesOf(renderer) == default ? isGrey ? Paint.Grey : Paint.Normal : isGrey ? Paint.LinedGrey : Paint.Lined;
        // Pale, somebody in the shade would be taken for a ghost.
        var flash = MathF.Min(1f, renderer.Flash * (renderer.Leads || isCompany ? 0.08f : 0.55f) + MathF.Max(0f, brightness - 1f) * 0.5f) * (1f - Moment.Shadow);
        // One knows him from his copies.
        const float lighter = 0.2f;
        if (renderer.IsCopy)
            flash = MathF.Max(flash, lighter);
        // An isle behind who leads is far away: his head has calm sky around it. The player's own fire at him from beside.
        if (isSky && limelight.HasLeader && shown.Figure.Text.Rig == Rig.Static && renderer.Rim != FigureRenderer.Blue)
            (flash, paint) = (far, Paint.Normal);
        if (beat is { } shining)
            DrawEdge(shown, place, size, shining, colour.W);
        if (dent is { } blown)
            SpriteBatch.Draw(sprite, place, size, shown.Lean, colour, paint, flash, foot, blown);
        else
            SpriteBatch.Draw(sprite, place, size, shown.Lean, colour, paint, flash, foot);
        if (!evening.IsDay && !isGrey && shown.Figure.Text.Lamp > 0f)
            evening.DrawLamps(shown, place, size);
        if (isSky && renderer.Rim.W > 0f && shown.Figure.Text is { Rig: not (Rig.Fly or Rig.Static), Attack: not "gun" })
            DrawCloud(shown, renderer.Leads ? 0.8f : 1.15f, colour.W);
    }

    /// <summary>What is left of his colours beside a great blow. What waits for a tap or is aimed at is always seen, and so are those who hold the wall.</summary>
    Vector4 ShadeOn(FigureRenderer one) => one.Guest != null ? Vector4.One : Vector4.Lerp(Vector4.One, inShade, impact.ShadeOn(one)
        * (one.IsToTap || one.IsAimedAt || one is { Base: "", Rim.W: > 0f } ? 0.4f : 1f));

    /// <summary>A great blow, his own or another's, moves somebody, but not far.</summary>
    void ThrowBack(Camera camera)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer one && (Moment.Spot > 0f ? default : onslaught.LeapOf(one, it)) + impact.PushOn(one, it) is var thrown && thrown != Vector2.Zero)
            {
                var moved = it with { Place = it.Place + thrown };
                moved = moved with { Place = NearTruth(camera, one, moved.Place + ShownWhole(one, moved)) };
                // What is told of him goes along. Whoever is thrown up leaves his shadow on the ground.
                one.Aside += ToWorld(camera, it.Place, moved.Place - it.Place);
                standing[renderer] = moved with { Air = it.Air + MathF.Max(0f, it.Place.Y - moved.Place.Y) };
            }
    }

    /// <summary>Whatever moves him on the picture, he stays where he is struck. In the light of his entrance nobody strikes him yet.</summary>
    Vector2 NearTruth(Camera camera, FigureRenderer one, Vector2 place)
    {
        const float entrance = 12f;
        var (foot, farthest) = (ToPixels(camera, one.PositionAt(blend)), (Crowds.FarthestOf(one) + entrance * Moment.Spot) * unit);
        return foot + (place - foot) * MathF.Min(1f, farthest / MathF.Max(1f, Vector2.Distance(place, foot)));
    }

    /// <summary>What a blow that one sees now does to his body.</summary>
    Dent? DentOn(FigureRenderer one, in Standing it) => impact.DentOn(one, it, standing);

    /// <summary>How far who leans or is thrown back has to be moved so that the picture's edge cuts nothing of him, and no news lie on his head.</summary>
    Vector2 ShownWhole(FigureRenderer one, in Standing it)
    {
        const float signsAbove = 0.122f;
        var news = Moment.Spot > 0f ? signsAbove : 0.114f;
        if (one is not { Base: not "", Clip: not Clip.Death } || nearness > 0f && !(hasWall && one.IsRival))
            return default;
        var (sin, cos) = MathF.SinCos(it.Lean * Space.DegToRad);
        var signs = Crowds.Signs * Screen.Width;
        var half = MathF.Min(Screen.Width - signs, (it.Sprite.Width * cos + it.Sprite.Height * MathF.Abs(sin)) * it.Scale) / 2f;
        // The blow that bends him drives his head up.
        var top = it.Middle.Y - it.Sprite.Height * it.Scale / 2f + MathF.Min(0f, impact.DentOn(one, it, standing)?.Way.Y ?? 0f);
        return new Vector2(Math.Clamp(it.Middle.X, signs + half, Screen.Width - half) - it.Middle.X, MathF.Max(0f, news * Screen.Height - top));
    }

    /// <summary>In the midst of all, between his jaws and the gun: it is what they fight for.</summary>
    internal static Vector2 ServedTo(in Standing eater)
    {
        const float before = 0.4f;
        return eater.Place + new Vector2(0f, before * eater.Height);
    }

    /// <summary>Whoever has no wings rides on it. It doesn't grow with a weapon that he thrusts forward.</summary>
    void DrawCloud(in Standing it, float breadth, float share)
    {
        var cloud = pictures.Get("p.cloud", 2f).Centred;
        var (width, drift) = (breadth * MathF.Min(it.Sprite.Width * it.Scale, 0.75f * it.Height), 0.03f * it.Height * MathF.Sin(seconds * 2f + it.Height));
        SpriteBatch.Draw(cloud, new Vector2(it.Middle.X + drift, it.Place.Y), width / cloud.Width, 0f, Vector4.One with { W = share });
    }

    /// <summary>
    /// Around those on the ground or on the wall, all at once: light has no edge that could hide somebody. Whoever has come up to the wall still stands before
    /// it: his own light would lie on him.
    /// </summary>
    void DrawLights(bool areOnWall)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { IsBroken: false } figure && (figure.Base == "" && it.Place.Y >= wallTop) == areOnWall)
                DrawLightBehind(figure, it, ColourOf(figure).W * PresenceOf(figure, it) * (1f - DarkAround(figure)));
    }

    /// <summary>Around who leads, who casts, and whoever is told by the light of his element.</summary>
    void DrawLightBehind(FigureRenderer one, in Standing it, float share)
    {
        if (share <= 0f)
            return;
        if (one is { Leads: true, Clip: not Clip.Death })
            DrawHalo(it, share);
        if (one is { IsRipe: true, Clip: not Clip.Death } && Moment.Spot <= 0f)
            DrawGlow(it.Place, 1.3f * it.Size, FigureRenderer.Gold with { W = 0.3f * share });
        if (one is { Casting: > 0, Clip: not Clip.Death })
            throws.DrawGlow(one, it);
        else if (one is { Element: > 0, IsCopy: false } && one.Rim.W > 0f && one.Base is "" or "base.friend" && it.Figure.Text.Attack != "gun")
            DrawAura(one, it);
    }

    /// <summary>One tells heroes apart by the light of their elements.</summary>
    void DrawAura(FigureRenderer hero, in Standing it) =>
        DrawGlow(it.Middle, 1.9f * it.Height, Throws.LookOf(hero.Element).Light with { W = 0.6f * attention.ShareOf(Rank.Rest) });

    /// <summary>A broad golden edge around what a tap counts on now: no light of it lies on whoever stands behind.</summary>
    static void DrawEdge(in Standing it, Vector2 place, Vector2 size, float beat, float share)
    {
        const int sides = 8;
        const float thin = 0.028f, thick = 0.018f, ink = 0.014f, largest = 0.2f;
        // A giant's is no broader than a large enemy's: else it would be lumpy, and the first thing that one sees.
        var tall = MathF.Min(it.Size, largest * Screen.Height);
        var width = (thin + thick * beat) * tall;
        // In ink first: gold needs a dark line on a light ground.
        foreach (var (far, colour) in (ReadOnlySpan<(float, Vector4)>)[(width + ink * tall, Ink), (width, FigureRenderer.Gold)])
            for (var i = 0; i < sides; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / sides);
                SpriteBatch.Draw(it.Sprite, place + new Vector2(cos, sin) * far, size, it.Lean, colour with { W = share }, Paint.Silhouette);
            }
    }

    /// <summary>Behind the one who matters most the air is bright, so that his outline stands out.</summary>
    void DrawHalo(in Standing it, float share) => DrawGlow(it.Middle, 2.2f * it.Height, halo with { W = halo.W * share });

    /// <summary>Light in the air behind somebody.</summary>
    void DrawGlow(Vector2 middle, float width, Vector4 colour)
    {
        var glow = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(glow, middle, width / glow.Width, 0f, colour, Paint.Glow);
    }

    /// <summary>
    /// Elites carry one of their own, paler than asked: gold is the player's. Whoever burns has a wider one, in the colour of his fire.
    /// </summary>
    Lines LinesOf(FigureRenderer renderer)
    {
        const float elite = 6f;
        static Vector3 Rgb(Vector4 colour) => new(colour.X, colour.Y, colour.Z);
        // A fairy's is of her own light.
        if (renderer.Escorts != null && figures.Find(renderer.Seen) is { Text: var fairy } && fairy.Palette.TryGetValue("glow", out var light))
            return new Lines(light);
        var side = renderer.Rim.W > 0f ? Rgb(renderer.Rim) : default;
        var width = renderer.Properties.GetFloat(ShaderProperty.Outline, elite);
        // Who leads has a crown, and needs no second line; nor does anybody behind whom a blow bursts.
        return !renderer.Leads && !IsBurst(renderer) && renderer.Properties.Get(ShaderProperty.OutlineColor) is { W: > 0f } own && own.X + own.Y + own.Z > 0.1f
            ? new Lines(side, Vector3.Lerp(Rgb(own), Vector3.One, width > elite ? 0.25f : 0.55f), width * 0.4f / 77f)
            : new Lines(side);
    }

    /// <summary>Everybody looks at him, whatever else he bears.</summary>
    bool IsBurst(FigureRenderer one) => impact.Shown is { } blow && blow.On == one;

    /// <summary>
    /// For a moment the stage is a play of shadows: rays behind, everybody black. Or one round of light in the dark, for who comes in.
    /// </summary>
    void DrawMoment(Camera camera)
    {
        var white = Inner(pictures.Get("white"));
        if (Moment.Spot is > 0f and var dim)
        {
            var spot = Inner(pictures.Get("spot", 2f)).Centred;
            const float usual = 4f;
            var (place, size) = (ToPixels(camera, Moment.SpotPlace), 2600f * MathF.Max(1f, Moment.SpotReach / usual) * Screen.Height / 1280f);
            SpriteBatch.Draw(spot, place, new Vector2(size, size * 0.8f) / spot.Width, 0f, Vector4.One with { W = dim * 0.8f });
            // A wide window is as dark beside the picture as at its edge.
            var (left, right, dark) = (place.X - size / 2f, place.X + size / 2f, new Vector4(0.086f, 0.043f, 0.149f, dim * 0.76f));
            if (left > 0f)
                SpriteBatch.Fill(white, 0f, 0f, left, Screen.Height, dark, Paint.Silhouette);
            if (right < Screen.Width)
                SpriteBatch.Fill(white, right, 0f, Screen.Width - right, Screen.Height, dark, Paint.Silhouette);
        }
        if (Moment.Shadow is not (> 0f and var bright))
            return;
        var from = ToPixels(camera, Moment.ShadowPlace);
        var (ground, light) = Moment.IsGood ? (new Vector4(0.98f, 0.62f, 0.24f, bright), new Vector4(1f, 0.95f, 0.72f, bright))
            : (new Vector4(0.42f, 0.47f, 0.72f, bright), new Vector4(0.74f, 0.80f, 0.95f, bright));
        SpriteBatch.Fill(white, 0f, 0f, Screen.Width, Screen.Height, ground, Paint.Silhouette);
        var ray = pictures.Get("ray", 1f);
        ray = ray with { Anchor = new Vector2(ray.Width / 2f, ray.Height) };
        for (var i = 0; i < 14; i++)
            SpriteBatch.Draw(ray, from, new Vector2(2.6f, 5.5f) * Screen.Height / 1280f, i * 360f / 14f + seconds * 40f, light);
    }

    /// <summary>Without its outermost pixels: enlarged, they would be a soft edge.</summary>
    public static Sprite Inner(in Sprite sprite) =>
        sprite with { X = sprite.X + 1f, Y = sprite.Y + 1f, Width = sprite.Width - 2f, Height = sprite.Height - 2f };

    public static readonly Vector4 Ink = new(0.169f, 0.106f, 0.239f, 1f);

    static readonly Vector4[] snipColours =
    [
        new(0.91f, 0.34f, 0.29f, 1f), new(0.25f, 0.63f, 0.91f, 1f), new(0.97f, 0.72f, 0.20f, 1f), new(0.33f, 0.72f, 0.42f, 1f),
        new(1f, 0.95f, 0.85f, 1f),
    ];

    /// <summary>A level is won: both towers fire paper snips, which come down slowly, turning.</summary>
    void DrawSnips(float since)
    {
        var zoom = Screen.Height / 1280f;
        var white = pictures.Get("white").Centred;
        for (var i = 0; i < 170; i++)
        {
            float own = Noise.At(i, 1, 33), far = Noise.At(i, 2, 33), age = since - own * 0.25f;
            if (age <= 0f)
                continue;
            // Shot up fast, braked by the air, then sinking.
            var flown = 1f - MathF.Exp(-3.2f * age);
            var side = i % 2 == 0 ? 1f : -1f;
            var x = 360f - side * 338f + side * flown * (40f + 560f * far) + MathF.Sin(age * 3f + i) * 14f;
            var y = 930f - flown * (330f + 560f * own) + age * (70f + 60f * far);
            var colour = snipColours[i % snipColours.Length] with { W = Math.Clamp((3.5f - since) * 1.6f, 0f, 1f) };
            SpriteBatch.Draw(white, new Vector2(Screen.Width / 2f + (x - 360f) * zoom, y * zoom),
                new Vector2(1.25f, 0.85f * MathF.Cos(age * (5f + 6f * own) + i)) * 11f * zoom / white.Width, i * 40f + age * 90f * side,
                colour, Paint.Silhouette);
        }
    }

    static Vector4 ColourOf(Renderer renderer)
    {
        var colour = (renderer.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * renderer.Color;
        colour.W *= renderer.Properties.GetFloat(ShaderProperty.PanelAlpha, 1f);
        // In the interface it comes and goes with what it stands on.
        if (renderer.SceneObject.Layer == interfaceLayer)
            colour.W *= Fading.From(renderer.Transform);
        return colour;
    }

    static readonly int interfaceLayer = TemplateReader.LayerOf(UIRoot.Layer);
    static readonly Vector2[] outlineSides = [new(-1f, 0f), new(1f, 0f), new(0f, -1f), new(0f, 1f)];
}
