namespace Quillmark.Desktop;

// Grounds, streets, walls and plain pictures.

sealed partial class StagePainter
{
    void DrawPicture(PictureRenderer picture)
    {
        var place = view.ToPixels(picture);
        var colour = ColourOf(picture);
        if (picture.Painting != "")
        {
            DrawPainting(picture, place, colour);
            return;
        }
        if (picture.Texture.OrNull() is not { } texture)
            return;
        // On the ground, the z axis runs across the screen and the x axis up it.
        var scale = picture.Transform.Scale;
        var size = picture.Size * view.Camera.PixelsPerUnit * (picture.LiesOnGround ? new Vector2(scale.Z, scale.X) : new Vector2(scale.X));
        var flat = pictures.Get(texture, size.X / Math.Max(1, texture.Width));
        DrawTiles(flat, new Vector2(place.X - size.X / 2f, place.Y - (picture.LiesOnGround ? size.Y / 2f : size.Y)), size,
            picture.TextureOffset, picture.TextureScale, colour);
    }

    /// <summary>Fills a rectangle with a sprite that is repeated as often as the scale says, and moved by the offset.</summary>
    static void DrawTiles(in Sprite sprite, Vector2 corner, Vector2 size, Vector2 offset, Vector2 scale, Vector4 colour)
    {
        if (scale.X <= 0f || scale.Y <= 0f)
            return;
        // In sprites across and down; the offset counts from below.
        float startX = offset.X - MathF.Floor(offset.X), startY = -offset.Y - scale.Y;
        startY -= MathF.Floor(startY);
        for (var y = 0f; y < scale.Y - 1e-4f;)
        {
            var fromY = (startY + y) % 1f;
            var stepY = MathF.Min(1f - fromY, scale.Y - y);
            for (var x = 0f; x < scale.X - 1e-4f;)
            {
                var fromX = (startX + x) % 1f;
                var stepX = MathF.Min(1f - fromX, scale.X - x);
                var part = sprite with { X = sprite.X + sprite.Width * fromX, Y = sprite.Y + sprite.Height * fromY };
                part = part with { Width = sprite.Width * stepX, Height = sprite.Height * stepY };
                Vector2 at = corner + size * new Vector2(x, y) / scale, extent = size * new Vector2(stepX, stepY) / scale;
                SpriteBatch.Fill(part, at.X, at.Y, extent.X, extent.Y, colour);
                x += MathF.Max(stepX, 1e-3f);
            }
            y += MathF.Max(stepY, 1e-3f);
        }
    }

    /// <summary>Draws a painted picture: a street, a wall, or the ground of a battle.</summary>
    void DrawPainting(PictureRenderer picture, Vector2 place, Vector4 colour)
    {
        var (zoom, detail, painting) = (view.Camera.PixelsPerUnit / Paintings.PixelsPerUnit, Detail, paintings.PaintingOf(picture));
        var (map, size) = (paintings.MapOf(painting), new Vector2(Paintings.Width, Paintings.Height) * zoom);
        var corner = place - size / 2f;
        if (map is { Parts: > 1 })
        {
            picture.IsWhole = DrawStreet(map, painting, corner, zoom, detail);
            return;
        }
        var sprite = paintings.Get(painting, detail);
        if (zoom == 1f)
            corner = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        if (map == null)
        {
            DrawWall(picture, painting, sprite, corner, zoom, colour * limelight.OnWall);
            return;
        }
        DrawField(picture, map, sprite.IsEmpty ? paintings.SketchOf(map) : sprite, corner, zoom, colour);
        // KeptGround doesn't ask for paintings in each frame, but each frame is to paint the next band of an unfinished one.
        if (paintings.Foresee([painting], detail, IsWide && picture.GoesOn, scene.IsFromFront))
            paintings.Foresee(map.Next, detail, IsWide);
    }

    /// <summary>
    /// Draws the lit ground of a battle, with all that moves on it. Things in front of the fighters are left to drawNear, and a prize
    /// that the player has won to drawPrize.
    /// </summary>
    void DrawField(PictureRenderer picture, MapText map, Sprite sprite, Vector2 corner, float zoom, Vector4 colour)
    {
        var (origin, width) = (corner + Paintings.Origin * zoom, Paintings.Width * zoom);
        limelight.FallOn(map, colour);
        Func<Vector2, Vector4> light = limelight.At;
        // In the dark, all places have the same tint.
        if (Darkness.Current != null)
            (colour, light) = (Vector4.One, static _ => NightPainter.Tone);
        if (view.IsMain && !map.IsSky && Darkness.Current == null && (picture.GoesOn || corner.X <= 0f && corner.X + width >= Screen.Width))
            ground.Draw(sprite, new Vector4(corner, zoom, picture.TextureOffset.Y), now, DrawLand);
        else
            DrawLand();
        if (Moment.Ending == null && map.Prize is { } kept && Moment.Cheer is { } since && Scenery.IsPrizeOnField(since))
            drawPrize = () => scenery.DrawPrize(kept.Won, kept.Place, kept.Size, origin, zoom, Vector4.One, 0f, since);
        var passed = picture.TextureOffset.Y * Paintings.Height;
        drawNear = () => scenery.DrawNear(map, origin, zoom, passed, light, HidesFighter);

        void DrawLand()
        {
            if (map.IsSky)
            {
                scenery.DrawSky(map, sprite, corner, zoom, picture.TextureOffset.Y * Paintings.Height, light);
                // A wide window is darker on both sides, where nobody flies.
                DrawAside(corner.X + width / 2f, zoom, dusk, [(360f, 0f), (620f, 0.4f), (5000f, 0.4f)]);
            }
            else
            {
                DrawGround(sprite, corner, width, Paintings.Height * zoom, picture.TextureOffset.Y, colour, light);
                DrawBelow(picture, map, corner, zoom, colour, light);
                OpenGl.Flush();
                night.DrawLights(sprite, corner, new Vector2(width, Paintings.Height * zoom), view);
                if (picture.GoesOn && GoesBeyond(corner.X, width))
                    DrawBeside(picture, map, corner, zoom, colour, light);
                (var tone, motion.Tone) = (motion.Tone, colour * light(default));
                if (picture.TextureOffset.Y == 0f)
                    motion.DrawGround(map, origin, zoom, seconds);
                motion.Tone = tone;
            }
            scenery.DrawOnlookers(map, origin, zoom, seconds, light);
            areas.Draw(now, areRaised: false);
        }
    }

    /// <summary>Draws the parts below a ground's lower edge, which the camera shows when somebody flees that far.</summary>
    void DrawBelow(PictureRenderer picture, MapText map, Vector2 corner, float zoom, Vector4 colour, Func<Vector2, Vector4> light)
    {
        var size = new Vector2(Paintings.Width, Paintings.Height) * zoom;
        for (var part = Paintings.SidesPerRow; part < 2 * Paintings.SidesPerRow && corner.Y + size.Y < Screen.Height; part++)
        {
            var left = corner.X + Paintings.AsideOf(part) * size.X;
            if (left >= Screen.Width || left + size.X <= 0f)
                continue;
            var below = paintings.Get(paintings.PaintingOf(picture), Detail, part);
            SpriteBatch.DrawGround(below.IsEmpty ? paintings.SketchOf(map, part) : below, left, corner.Y + size.Y, size.X, size.Y,
                colour, light);
        }
    }

    /// <summary>The colour of the haze beside a map's ground.</summary>
    static Vector4 SoilOf(MapText map) => new(map.Deep?.Tones[0] ?? map.Grass[0], 1f);

    /// <summary>
    /// Draws the parts to the left and to the right of a ground in a wide window. Haze in the land's colour hides them until all are
    /// painted, and always lies beyond their ends.
    /// </summary>
    void DrawBeside(PictureRenderer picture, MapText map, Vector2 corner, float zoom, Vector4 colour, Func<Vector2, Vector4> light)
    {
        const float lifting = 0.6f;
        var size = new Vector2(Paintings.Width, Paintings.Height) * zoom;
        for (var part = Paintings.LeftSide; part <= Paintings.RightSide; part++)
        {
            var beside = paintings.Get(paintings.PaintingOf(picture), Detail, part);
            if (beside.IsEmpty)
                hazyUntil = now + lifting;
            else
                DrawGround(beside, corner with { X = corner.X + Paintings.AsideOf(part) * size.X }, size.X, size.Y, picture.TextureOffset.Y,
                    colour, light);
        }
        var (middle, soil) = (corner.X + size.X / 2f, SoilOf(map) * colour * light(new Vector2(0f, Screen.Height / 2f)));
        DrawAside(middle, zoom, soil, [(1400f, 0f), (1440f, 0.12f), (1520f, 0.88f), (1560f, 1f), (5000f, 1f)]);
        if (Pose.Smooth(0f, lifting, hazyUntil - now) is > 0f and var haze)
            DrawAside(middle, zoom, soil with { W = soil.W * haze }, [(360f, 0f), (400f, 0.12f), (480f, 0.88f), (520f, 1f), (5000f, 1f)]);
    }

    /// <summary>The scale of paintings. It grows in steps with the window, and is higher in team fights, whose camera is nearer.</summary>
    float Detail => (view.Camera.PixelsPerUnitAtRest / Paintings.PixelsPerUnit) switch
    {
        > 1.45f => 2f,
        > 1.3f => 1.4f,
        _ => 1f,
    };

    /// <summary>Draws the player's wall with its damage, its flags and the prize of the land's story.</summary>
    void DrawWall(PictureRenderer picture, string painting, in Sprite sprite, Vector2 corner, float zoom, Vector4 colour)
    {
        var origin = corner + Paintings.Origin * zoom;
        wall.Draw(sprite, corner + new Vector2(0f, (Paintings.Origin.Y + Paintings.WallTop) * zoom), zoom, picture.Soundness,
            (view.ToPixels(picture.Wound).X - origin.X) / zoom, colour, seconds, DrawShadowsOnWall);
        motion.DrawFlags(paintings.WallOf(painting), origin, zoom, seconds);
        if (land is not { Prize: { } prize })
            return;
        var (fallen, wonFor) = (MathF.Min(1f, wall.FallenFor / 0.5f), Moment.Ending == null ? Moment.Cheer ?? 0f : 0f);
        if (wonFor > 0f && Scenery.IsPrizeOnField(wonFor))
            return;
        var isRobbed = BattleManager.Instance.OrNull()?.Land is { IsRobbed: true }
            || Moment.Ending is { } ending && Scenery.LiesOnThief(ending.How);
        var figure = wonFor > 0f ? prize.Won : isRobbed ? prize.Robbed : prize.Figure;
        scenery.DrawPrize(figure, prize.Place, prize.Size, origin, zoom, colour, fallen, wonFor);
        if (fallen == 0f && wonFor == 0f)
            motion.Enliven(land, prize.Figure, prize.Place, prize.Size, origin, zoom, seconds);
    }

    /// <summary>Whether a ground as tall as the window leaves room beside it.</summary>
    static bool IsWide => Screen.Width > Paintings.Width * Screen.Height / Paintings.ViewHeight;

    /// <summary>Whether the window is wider than a painting that lies there.</summary>
    static bool GoesBeyond(float left, float width) => left > 0f || left + width < Screen.Width;

    /// <summary>Draws the parts of a street that are in sight, those beside it last. Returns whether the whole street is painted.</summary>
    bool DrawStreet(MapText map, string painting, Vector2 corner, float zoom, float detail)
    {
        corner = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        float Row(float pixels) => corner.Y + MathF.Round(pixels * zoom);
        var width = MathF.Round(Paintings.Width * zoom);
        var isWide = GoesBeyond(corner.X, width);
        var parts = map.Parts * (isWide ? 1 + Paintings.RightSide : 1);
        var isWhole = true;
        for (var number = 0; number < parts; number++)
        {
            // Paintings overlap: each shows only its own view, but the first one also all above it, and the last one all below.
            var (side, part) = (number / map.Parts, number % map.Parts);
            float from = part == 0 ? 0f : Paintings.Origin.Y,
                to = part == map.Parts - 1 ? Paintings.Height : Paintings.Origin.Y + Paintings.ViewHeight;
            float top = Row(part * Paintings.ViewHeight + from), bottom = Row(part * Paintings.ViewHeight + to);
            if (bottom <= 0f || top >= Screen.Height)
                continue;
            var left = corner.X + Paintings.AsideOf(side) * width;
            var sprite = paintings.Get(painting, detail, number);
            // The parts beside the street only have the hour's tint: no lamp reaches them.
            var tone = side == 0 ? Vector3.One : evening.Tone;
            if (side == 0)
                sprite = evening.Light(sprite, part, corner + new Vector2(0f, part * Paintings.ViewHeight * zoom), zoom);
            isWhole &= !sprite.IsEmpty;
            if (sprite.IsEmpty)
                (sprite, tone) = (paintings.SketchOf(map, number), evening.Tone);
            var fine = sprite.Height / Paintings.Height;
            DrawGround(sprite with { Y = from * fine, Height = (to - from) * fine }, new Vector2(left, top), width, bottom - top, 0f,
                new Vector4(tone, 1f));
        }
        // Prepares parts that aren't in sight yet: their paintings and, one in each frame, their ground in the light of the hour.
        isWhole &= paintings.Foresee([painting, .. map.Next], detail, isWide);
        var next = (int)(seconds * 10f) % parts;
        var prepared = paintings.Prepare(painting, detail, next);
        if (next < map.Parts)
            evening.Light(prepared, next, corner + new Vector2(0f, next * Paintings.ViewHeight * zoom), zoom);
        motion.DrawGround(map, corner + Paintings.Origin * zoom, zoom, seconds);
        if (isWide)
            drawNear = () => DrawDusk(corner.X + width / 2f, zoom);
        return isWhole;
    }

    static readonly Vector4 dusk = new(0.11f, 0.07f, 0.22f, 1f);

    /// <summary>Darkens a street towards the edges of a wide window, and fully where its paintings end.</summary>
    void DrawDusk(float middle, float zoom) => DrawAside(middle, zoom, dusk,
        [(480f, 0f), (700f, 0.07f), (920f, 0.22f), (1140f, 0.42f), (1400f, 0.6f), (1560f, 1f), (5000f, 1f)]);

    /// <summary>Draws a colour that gets denser towards both edges of the window, in steps from the middle.</summary>
    void DrawAside(float middle, float zoom, Vector4 colour, ReadOnlySpan<(float Aside, float Density)> steps)
    {
        var white = pictures.Get("white").Inner;
        for (var i = 1; i < steps.Length; i++)
            foreach (var side in (ReadOnlySpan<float>)[-zoom, zoom])
            {
                float near = middle + steps[i - 1].Aside * side, far = middle + steps[i].Aside * side;
                SpriteBatch.Quad(white, new Vector2(near, 0f), new Vector2(far, 0f),
                    new Vector2(far, Screen.Height), new Vector2(near, Screen.Height),
                    colour with { W = colour.W * steps[i - 1].Density }, Paint.Silhouette, 0f,
                    colour with { W = colour.W * steps[i].Density });
            }
    }

    /// <summary>Draws a ground that has moved down by an offset in its own heights. It goes on as its mirror image.</summary>
    static void DrawGround(in Sprite sprite, Vector2 corner, float width, float height, float offset, Vector4 colour,
        Func<Vector2, Vector4>? light = null)
    {
        var passed = (int)MathF.Floor(offset);
        var shift = MathF.Round((offset - passed) * height);
        for (var row = 0; row <= (shift > 0f ? 1 : 0); row++)
        {
            var part = (passed + row) % 2 == 0 ? sprite : sprite with { Y = sprite.Y + sprite.Height, Height = -sprite.Height };
            SpriteBatch.DrawGround(part, corner.X, corner.Y + shift - row * height, width, height, colour, light);
        }
    }
}
