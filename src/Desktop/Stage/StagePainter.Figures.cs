namespace Quillmark.Desktop;

// Figures: their size, pose, outlines and shadows.

sealed partial class StagePainter
{
    public static readonly Vector4 Shadow = new(0.14f, 0.086f, 0.227f, 0.30f);

    /// <summary>Pixels for a figure height of 1.</summary>
    float HeightOf(Shown one)
    {
        var (renderer, scale) = (one.Renderer, one.Renderer.Transform.Scale.X);
        if (scale > 1f)
            scale = 1f + (scale - 1f) * one.Figure.Text.Swell;
        var height = scale * renderer.UnitsPerHeight * one.Actor.Stature * scene.SizeOf(one) * view.Unit;
        return renderer.Room == default ? height : MathF.Min(height, Fitting(one.Figure, renderer.Room * scale * view.Unit));
    }

    /// <summary>Pixels for a figure height of 1 at which the figure fits into the room, with all that it wears and holds.</summary>
    float Fitting(Figure figure, Vector2 room)
    {
        if (!extents.TryGetValue(figure, out var extent))
        {
            if (!figure.Prepare() || figure.Vertices.Length == 0)
                return float.MaxValue;
            var (min, max) = figures.ExtentOf(figure, Clip.Idle, 0.1f, 0f);
            extent = extents[figure] = new Vector2(MathF.Max(max.X, -min.X), max.Y);
        }
        return MathF.Min(room.X / extent.X, room.Y / extent.Y);
    }

    /// <summary>
    /// The name of the figure to draw. In the spotlight a boss is shown without his costume, but no longer: it may be a mask to shoot off.
    /// </summary>
    static string LookOf(FigureRenderer one) =>
        Moment.Spot > 0f && one.SceneObject.Get<Actor>() is { IsRival: true } ? one.Figure : one.Seen;

    /// <summary>Selects a figure's sprite in the pose that the scene asks for, and computes all that depends on it.</summary>
    void Portray(Shown one)
    {
        // While the camera is near for a moment, only leaders get larger sprites.
        var usual = one.Actor.Leads ? one.Height : one.Height / MathF.Max(1f, view.Zoom);
        one.Cache = view.IsLevel || scene.IsFromFront && one.Renderer.CastsShadow ? frontFigures
            : usual > figures.PixelsPerHeight * FigureCache.MostEnlarged ? largeFigures : figures;
        var plain = one.Figure;
        one.Figure = Dressed(one);
        if (one.Cache != figures)
            one.Cache.ReachSize(one.Figure, one.Height);
        one.Stance = scene.StanceOf(one);
        var (clip, phase, yaw, lean) = one.Stance;
        one.Sprite = one.Cache.Get(one.Figure, clip, phase, yaw, LinesOf(one));
        // Until the sprite with the crown is ready, the plain figure is shown.
        if (one.Sprite.IsEmpty && one.Figure != plain)
            one.Sprite = one.Cache.Get(one.Figure = plain, clip, phase, yaw, LinesOf(one));
        one.Sprite = Above(one, one.Sprite);
        one.Scale = one.Height / one.Cache.SizeOf(one.Figure);
        one.Barrel = one.HasGun ? (one.Cache.BarrelOf(one.Figure, clip, phase, yaw) * one.Height).Leaning(lean) : default;
        // A spinning figure turns around its middle, not around its feet.
        var (sin, cos) = MathF.SinCos(one.Renderer.Spin * Space.DegToRad);
        one.Place += new Vector2(-sin, cos - 1f) * (one.Tall / 2f);
        one.Presence = scene.PresenceOf(one);
        (one.Actor.Tall, one.Actor.Air, one.Actor.IsShown) = (one.Tall / view.Unit, one.Air / view.Unit, one.Presence > 0.5f);
        // Only poses without a blow count, or the camera would follow each raised weapon. The sprite is measured, since the figure's own
        // height is 0 while a boss vanishes for a moment.
        if (clip is Clip.Idle or Clip.Walk)
            one.Actor.Hat = MathF.Max(one.Actor.Hat, one.Sprite.Anchor.Y / (one.Cache.SizeOf(one.Figure) * one.Figure.Text.Height));
    }

    /// <summary>Returns the figure with its crown, and with what sticks between its teeth.</summary>
    Figure Dressed(Shown one)
    {
        var figure = one.Actor.HasCrown ? figures.Book.FindCrowned(one.Figure) ?? one.Figure : one.Figure;
        return one is { Actor.Mouthful.Kit: var kit, IsUp: true } ? figures.Book.FindBiting(figure, kit) ?? figure : figure;
    }

    /// <summary>The share of a figure that is under water: none if it rides or floats.</summary>
    static float SubmergedShareOf(Shown one) => one.Figure.Text.Hover > 0f ? 0f : one.Renderer.Submerged;

    /// <summary>Returns the part of a figure's sprite that is above the water.</summary>
    static Sprite Above(Shown one, in Sprite sprite)
    {
        var water = SubmergedShareOf(one) * one.Figure.Text.Height * one.Cache.SizeOf(one.Figure);
        return water <= 0f ? sprite : sprite with
        {
            Height = MathF.Max(1f, MathF.Min(sprite.Height, MathF.Max(sprite.Height, sprite.Anchor.Y) - water)),
            Anchor = sprite.Anchor with { Y = MathF.Max(1f, sprite.Anchor.Y - water) },
        };
    }

    /// <summary>Returns a figure's outlines: one in the colour of its side and, for elites, a paler one of their own.</summary>
    Lines LinesOf(Shown one)
    {
        const float elite = 6f;
        // Each of the player's fairies has an outline in the colour of her glow.
        if (one.Actor is { Part: Part.Fairy, Side: Side.Own } && one.Figure.Text.Palette.TryGetValue("glow", out var light))
            return new Lines(light);
        var (side, properties) = (Rgb(one.Actor.Line), one.Renderer.Properties);
        var width = properties.GetFloat(ShaderProperty.Outline, elite);
        return !one.Actor.Leads && properties.Get(ShaderProperty.OutlineColor) is { W: > 0f } own && own.X + own.Y + own.Z > 0.1f
            ? new Lines(side, Vector3.Lerp(Rgb(own), Vector3.One, width > elite ? 0.25f : 0.55f), width * 0.4f / 77f)
            : new Lines(side);
    }

    static Vector3 Rgb(Vector4 colour) => new(colour.X, colour.Y, colour.Z);

    /// <summary>How much of an enemy the dark hides, from 0 to 1; 0 for everybody else. A boss is visible while he is introduced.</summary>
    float DarkAround(Shown one) => Darkness.Current is { } darkness && one.Renderer.CastsShadow && one.Actor.Side != Side.Own
        ? (1f - darkness.LightAt(one.Renderer.PositionAt(blend))) * (one.Actor.IsRival ? 1f - Moment.Debut : 1f) : 0f;

    void Draw(Shown one)
    {
        var renderer = one.Renderer;
        // The closing scene shows the fallen boss in the middle of the field: don't draw him twice.
        if (one.Actor.IsRival && renderer.Clip == Clip.Death && Moment.Cheer != null && Moment.Ending != null)
            return;
        if (!renderer.IsBroken)
            (one.BeatenAt, one.IsGone) = (null, false);
        else if (puffs.Pop(one, view))
            return;
        var dark = DarkAround(one);
        if (dark > 0f)
            night.DrawEyes(one, dark, seconds);
        var colour = ColourOf(renderer) * scene.LightOn(one) * Vector4.Lerp(Vector4.One, Ink, Moment.Shadow);
        // A stunned figure is fully visible even in smoke: this is the moment to hit it.
        colour.W = (renderer.Clip == Clip.Stun ? 1f : colour.W) * one.Presence * (1f - dark);
        if (colour.W <= 0f)
            return;
        scene.DrawBehind(one);
        var place = new Vector2(MathF.Round(one.Place.X), MathF.Round(one.Place.Y));
        var pressed = new Vector2(0.5f, -1f) * renderer.Press + new Vector2(0.1f, -0.1f) * renderer.Flash;
        var size = (Vector2.One + pressed) * one.Scale * Puffs.PressOn(one, seconds);
        DrawMark(one, place, size, colour.W);
        var (head, foot) = evening.IsDay || one.Actor.Part == Part.Fairy ? (colour, default(Vector4?))
            : (colour * evening.Above(one.Figure, place), colour * evening.At(one.Figure, place));
        var isGrey = renderer.Properties.GetFloat(ShaderProperty.IsGray) > 0f;
        var paint = LinesOf(one) == default ? isGrey ? Paint.Grey : Paint.Normal : isGrey ? Paint.LinedGrey : Paint.Lined;
        SpriteBatch.Draw(one.Sprite, place, size, one.Stance.Lean, head, paint, FlashOf(one), foot);
        if (SubmergedShareOf(one) > 0f)
            DrawFoam(one, colour.W);
        if (!evening.IsDay && !isGrey && one.Figure.Text.Lamp > 0f)
            evening.DrawLamps(one, place, size);
        scene.DrawBefore(one);
    }

    /// <summary>Draws foam around a wading figure, which hides the straight lower edge of its sprite.</summary>
    void DrawFoam(Shown one, float share)
    {
        const float broad = 1.5f, flat = 0.2f;
        var size = new Vector2(broad, broad * flat) * one.Sprite.Width * one.Scale;
        var corner = one.Place
            + new Vector2(one.Sprite.Width / 2f - one.Sprite.Anchor.X, one.Sprite.Height - one.Sprite.Anchor.Y) * one.Scale - size / 2f;
        SpriteBatch.Fill(pictures.Get("p.dot", 4f), corner.X, corner.Y, size.X, size.Y, new Vector4(0.78f, 0.94f, 1f, 1f) * share);
    }

    /// <summary>How much brighter a figure is drawn: for a moment after a blow, and always if it is a copy.</summary>
    static float FlashOf(Shown one)
    {
        // Low enough that figures keep their colours even if a spell strikes all of them at once.
        const float struck = 0.2f, copied = 0.2f;
        var brightness = one.Renderer.Properties.GetFloat(ShaderProperty.Brightness, 1f);
        var flash = one.Renderer.Flash * struck + MathF.Max(0f, brightness - 1f) * 0.5f;
        return MathF.Max(one.Actor.Part == Part.Copy ? copied : 0f, MathF.Min(1f, flash) * (1f - Moment.Shadow));
    }

    /// <summary>Draws the outline of a figure that the player shall tap or stop, if this is one.</summary>
    void DrawMark(Shown one, Vector2 place, Vector2 size, float share)
    {
        if (one.Actor.IsRipe)
            DrawEdge(one, place, size, share);
        // A locked door is sought, too, so that it is drawn before all, but nobody has to stop it.
        else if (one.Actor is { IsSought: true, Side: Side.Foe })
            DrawRim(one, place, size, Vector4.One with { W = share });
    }

    /// <summary>Draws a broad, pulsing golden outline around a figure to tap. A glow would brighten others behind it.</summary>
    void DrawEdge(Shown one, Vector2 place, Vector2 size, float share)
    {
        const float broad = 0.075f, largest = 0.2f, grows = 0.04f, beats = 6f;
        // A giant's would be lumpy and distract, so it is limited. Rounded, as each breadth needs a sprite of its own.
        var breadth = MathF.Round(broad * one.Figure.Text.Height * MathF.Min(1f, largest * Screen.Height / one.Tall), 2);
        var (clip, phase, yaw, lean) = one.Stance;
        // With an ink outline: gold needs a dark line on a light ground.
        var lines = new Lines(Rgb(Ink), Rgb(Actor.Gold), breadth);
        var edge = Above(one, one.Cache.Get(one.Figure, clip, phase, yaw, lines));
        // While another pose stands in for a missing sprite, the two don't match: one would see a second figure behind the first.
        if (!one.Cache.Has(one.Figure, clip, phase, yaw, lines) || !one.Cache.Has(one.Figure, clip, phase, yaw, LinesOf(one)))
        {
            DrawRim(one, place, size, Actor.Gold with { W = share });
            return;
        }
        var grown = 1f + grows * (0.5f + 0.5f * MathF.Sin(beats * seconds));
        SpriteBatch.Draw(edge, Vector2.Lerp(one.Middle, place, grown), size * grown, lean, Vector4.One with { W = share });
    }

    /// <summary>
    /// Draws a pulsing rim around a figure. It consists of silhouettes: an outline would need a new sprite for each pose.
    /// </summary>
    void DrawRim(Shown one, Vector2 place, Vector2 size, Vector4 colour)
    {
        const float broad = 0.04f, grows = 0.03f, beats = 6f;
        var breadth = one.Height * (broad + grows * (0.5f + 0.5f * MathF.Sin(beats * seconds)));
        foreach (var side in outlineSides)
            SpriteBatch.Draw(one.Sprite, place + side * breadth, size, one.Stance.Lean, colour, Paint.Silhouette);
    }

    void DrawShadows()
    {
        foreach (var one in cast.All)
            if (one is { Renderer: { IsBroken: false, Spin: 0f, SortingOrder: <= 0 } } && HasDisc(one) && DarkAround(one) < 1f)
                DrawDisc(one);
        // The sprite itself, laid down towards the upper right, serves as a cast shadow.
        OpenGl.Flush();
        foreach (var one in cast.All)
            if (one.Presence > 0.5f
                && one.Renderer is { CastsShadow: true, SortingOrder: <= 0, IsBroken: false, Submerged: 0f, Lift: <= 0.5f }
                && DarkAround(one) == 0f)
                DrawCastShadow(one);
    }

    /// <summary>Whether a figure has a shadow disc: on the ground, but not in the interface.</summary>
    static bool HasDisc(Shown one) => one.Renderer.CastsShadow || one.Actor.Part != Part.Thing;

    /// <summary>Draws a shadow disc on the ground below a figure, even if it flies. In water, draws rings around it.</summary>
    void DrawDisc(Shown one)
    {
        var (text, renderer) = (one.Figure.Text, one.Renderer);
        var width = text.Radius * 2.5f * one.Height * (text.Hover > 0f ? 0.8f : 1f);
        var below = MathF.Min(-view.WayOf(Vector3.UnitY * MathF.Max(0f, renderer.Lift)).Y, one.Height * 0.2f);
        var foot = one.Place + new Vector2(0f, below - 0.7f * text.Hover * one.Height);
        var tint = Vector4.One with { W = ColourOf(renderer).W * one.Presence };
        if (renderer.Submerged > 0f)
        {
            width *= 1.2f + 0.1f * MathF.Sin(seconds * 4f + foot.X);
            SpriteBatch.Fill(pictures.Get("ripple", 1.5f), foot.X - width * 0.5f, foot.Y - width * 0.25f, width, width * 0.5f, tint);
        }
        else
            SpriteBatch.Fill(pictures.Get("shadow", 2f), foot.X - width / 2f + 2f, foot.Y - width * 0.23f + 1f, width, width * 0.46f, tint);
    }

    void DrawCastShadow(Shown one)
    {
        // A house's shadow is shorter, or it would lie across the street.
        var (sprite, length) = (one.Sprite, one.IsStatic ? 0.55f : 1f);
        Vector2 Lay(float x, float high) => one.Place + new Vector2(x + high * 0.62f * length, -high * 0.42f * length) * one.Scale;
        var (left, top) = (-sprite.Anchor.X, sprite.Anchor.Y);
        var (end, bottom) = (left + sprite.Width, top - sprite.Height);
        SpriteBatch.Quad(sprite, Lay(left, top), Lay(left, bottom), Lay(end, bottom), Lay(end, top),
            Shadow with { W = Shadow.W * (1f - 0.7f * evening.Lamps) }, Paint.Silhouette);
    }

    /// <summary>Draws the shadow discs of figures that stand on a wall.</summary>
    void DrawShadowsOnWall()
    {
        foreach (var one in cast.All)
            if (one is { Renderer.SortingOrder: > 0, Fights: true, Actor.Part: not Part.Fairy })
                DrawDisc(one);
    }

    static Vector4 ColourOf(Renderer renderer)
    {
        var colour = (renderer.Properties.Get(ShaderProperty.Color) ?? Vector4.One) * renderer.Color;
        colour.W *= renderer.Properties.GetFloat(ShaderProperty.PanelAlpha, 1f);
        // In the interface, a renderer fades with the widget that contains it.
        if (renderer.SceneObject.Layer == interfaceLayer)
            colour.W *= Fading.From(renderer.Transform);
        return colour;
    }
}
