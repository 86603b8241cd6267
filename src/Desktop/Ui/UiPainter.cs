namespace Quillmark.Desktop;

/// <summary>Draws the interface: panel by panel, widget by widget, texts on top of their panel, effects in between.</summary>
sealed class UiPainter(Pictures pictures, StagePainter stage) : IDisposable
{
    readonly Glyphs glyphs = new();
    readonly Inscriptions inscriptions = new();
    readonly Dictionary<Camera, Canvas> views = [];
    readonly Portraits portraits = new(stage.Figures, pictures);
    float pixelsPerUnit = 1f;

    /// <summary>The visible part of the panel that is being drawn, in pixels.</summary>
    (Vector2 Min, Vector2 Max) window;

    public void Draw()
    {
        if (UIRoot.Current?.Camera is not { } camera)
            return;
        pixelsPerUnit = camera.PixelsPerUnit;
        portraits.BeginDrawing();
        inscriptions.BeginDrawing();
        DrawViews();
        var panels = Panel.All;
        stage.BeginInterface(camera);
        SpriteBatch.Begin();
        for (var i = 0; i < panels.Count; i++)
        {
            var panel = panels[i];
            if (panel.FinalAlpha <= 0.002f)
                continue;
            var isClipped = FindClip(camera, panel, out var clip, out var softness);
            window = (Vector2.Zero, new Vector2(Screen.Width, Screen.Height));
            if (isClipped)
            {
                SpriteBatch.Clip(clip, softness);
                var (middle, half) = (new Vector2(clip.X, Screen.Height - clip.Y), new Vector2(clip.Z, clip.W));
                window = (Vector2.Max(window.Min, middle - half), Vector2.Min(window.Max, middle + half));
            }
            // The list may change while it is read, as a widget that is asked for its text may change its size.
            DrawCall? call = null;
            for (var w = 0; w < panel.Widgets.Count; w++)
            {
                var widget = panel.Widgets[w];
                if (widget is TextMesh)
                    continue;
                if (widget.DrawCall is { } next && next != call)
                    DrawEffects(camera, (call = next).SortingOrder, next.RenderQueue);
                Draw(camera, widget);
            }
            DrawEffects(camera, i + 1, 3000);
            for (var w = 0; w < panel.Widgets.Count; w++)
                if (panel.Widgets[w] is TextMesh text)
                    DrawText(camera, text);
            if (isClipped)
                SpriteBatch.EndClip();
        }
        DrawEffects(camera, int.MaxValue, 0);
        SpriteBatch.End();
    }

    /// <summary>Releases the texts and portraits of the last scene.</summary>
    public void ForgetScene()
    {
        inscriptions.Forget();
        portraits.Forget();
    }

    public void Dispose()
    {
        glyphs.Dispose();
        inscriptions.Dispose();
        foreach (var canvas in views.Values)
            canvas.Dispose();
        portraits.Dispose();
    }

    /// <summary>Draws the cameras whose view a widget shows, before the interface: they can't be drawn in the middle of it.</summary>
    void DrawViews()
    {
        foreach (var (camera, canvas) in views)
            if (!camera.IsActiveAndEnabled || (canvas.Width, canvas.Height) != (Screen.Width, Screen.Height))
            {
                canvas.Dispose();
                views.Remove(camera);
            }
        foreach (var camera in Camera.Running)
        {
            if (!camera.IsForWidgets)
                continue;
            if (!views.TryGetValue(camera, out var canvas))
                views[camera] = canvas = new Canvas(Screen.Width, Screen.Height);
            stage.DrawView(camera, canvas);
        }
    }

    /// <summary>Returns the middle of a camera's view, cut to a widget's shape.</summary>
    Sprite ViewFor(TextureWidget widget)
    {
        if (!views.TryGetValue(widget.View!, out var canvas))
            return default;
        var scale = MathF.Min((float)canvas.Width / Math.Max(1, widget.Width), (float)canvas.Height / Math.Max(1, widget.Height));
        var (width, height) = (widget.Width * scale, widget.Height * scale);
        return new Sprite(canvas.Texture, (canvas.Width - width) / 2f, (canvas.Height - height) / 2f, width, height);
    }

    /// <summary>Draws the effects that are sorted below the next draw call.</summary>
    void DrawEffects(Camera camera, int order, int queue)
    {
        if (!stage.IsDue(order, queue))
            return;
        SpriteBatch.End();
        stage.DrawDue(camera, order, queue);
        SpriteBatch.Begin();
    }

    /// <summary>
    /// Finds what the clipping of a panel and of all panels around it leaves: centre and half size in pixels, y up. The innermost clipping
    /// panel sets the softness. Returns false if none clips.
    /// </summary>
    static bool FindClip(Camera camera, Panel panel, out Vector4 clip, out Vector2 softness)
    {
        Vector2 min = new(float.MinValue), max = new(float.MaxValue);
        var isClipped = false;
        softness = default;
        for (var at = panel; at != null; at = at.Transform.Parent?.SceneObject.GetInParents<Panel>())
        {
            if (at.Clipping == Clipping.None)
                continue;
            var range = at.ClipRange;
            var scale = at.Transform.Scale.X * camera.PixelsPerUnit;
            var center = camera.WorldToScreen(at.Transform.TransformPoint(new Vector3(range.X, range.Y, 0f)));
            var half = new Vector2(range.Z, range.W) * scale;
            min = Vector2.Max(min, new Vector2(center.X, center.Y) - half);
            max = Vector2.Min(max, new Vector2(center.X, center.Y) + half);
            if (!isClipped)
                softness = at.ClipSoftness * scale;
            isClipped = true;
        }
        clip = new Vector4((min + max) / 2f, (max.X - min.X) / 2f, (max.Y - min.Y) / 2f);
        return isClipped;
    }

    void Draw(Camera camera, Widget widget)
    {
        switch (widget)
        {
            case Picture picture:
                DrawPicture(camera, picture);
                break;
            case Label label:
                DrawText(camera, label);
                break;
            case TextureWidget texture:
                DrawTexture(camera, texture);
                break;
        }
    }

    /// <summary>Maps a widget's own units to pixels, y down. Made once per widget, since a text asks for every letter.</summary>
    internal readonly struct PixelMap
    {
        readonly Vector2 origin, right, up;

        public PixelMap(Camera camera, Transform place)
        {
            Vector2 At(Vector3 local)
            {
                var p = camera.WorldToScreen(place.TransformPoint(local));
                return new Vector2(p.X, Screen.Height - p.Y);
            }
            origin = At(Vector3.Zero);
            (right, up) = (Straight(At(Vector3.UnitX) - origin), Straight(At(Vector3.UnitY) - origin));
        }

        /// <summary>Removes the rounding error of a turn by zero: true rectangles are drawn several times as fast.</summary>
        static Vector2 Straight(Vector2 axis)
        {
            const float nothing = 1e-3f;
            return new Vector2(MathF.Abs(axis.X) < nothing * MathF.Abs(axis.Y) ? 0f : axis.X,
                MathF.Abs(axis.Y) < nothing * MathF.Abs(axis.X) ? 0f : axis.Y);
        }

        public Vector2 At(float x, float y) => origin + right * x + up * y;

        public void Draw(in Sprite sprite, Vector2 min, Vector2 max, Vector4 tint, Paint paint) =>
            SpriteBatch.Quad(sprite, At(min.X, max.Y), At(min.X, min.Y), At(max.X, min.Y), At(max.X, max.Y), tint, paint);
    }

    /// <summary>
    /// Whether the rectangle is in sight, or soon will be when the player scrolls. Others are skipped: rows of a long list, and what only a
    /// wide window shows.
    /// </summary>
    bool IsSeen(in PixelMap map, Vector2 min, Vector2 max)
    {
        const float soon = 100f;
        Vector2 a = map.At(min.X, min.Y), b = map.At(max.X, min.Y), c = map.At(max.X, max.Y), d = map.At(min.X, max.Y);
        Vector2 from = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), to = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return from.X < window.Max.X + soon && to.X > window.Min.X - soon && from.Y < window.Max.Y + soon && to.Y > window.Min.Y - soon;
    }

    void DrawPicture(Camera camera, Picture picture)
    {
        if (picture.SpriteName == "" || picture.Width == 0 || picture.Height == 0)
            return;
        var alpha = picture.FinalAlpha;
        if (alpha <= 0.002f)
            return;
        var name = picture.ResolvedName;
        var tint = picture.Color with { W = alpha };
        var paint = picture.LooksGray ? Paint.Grey : Paint.Normal;
        var (min, max) = picture.LocalRect;
        var map = new PixelMap(camera, picture.Transform);
        if (!IsSeen(map, min, max))
            return;
        var scale = pixelsPerUnit * picture.Transform.Scale.X;
        if (portraits.Find(name, scale * picture.Width) is { } portrait)
        {
            map.Draw(portrait, min, max, tint, paint);
            return;
        }
        if (PictureBook.Shared.Find(name) is not { } source)
            return;
        if (picture.Style == PictureStyle.Sliced && source.Slice > 0)
        {
            DrawSliced(map, picture, pictures.Get(name, scale), source, min, max, tint, paint);
            return;
        }
        if (picture.Style != PictureStyle.Tiled)
            scale *= MathF.Max(1f, MathF.Min((float)picture.Width / source.Width, (float)picture.Height / source.Height));
        var sprite = pictures.Get(name, scale);
        switch (picture.Style)
        {
            case PictureStyle.Filled when picture.FillDirection == FillDirection.Radial:
                DrawRadial(map, picture, sprite, min, max, tint, paint);
                break;
            case PictureStyle.Filled:
                DrawBar(map, picture, sprite, min, max, tint, paint);
                break;
            case PictureStyle.Tiled:
                DrawTiles(map, sprite.Inner, source, min, max, tint, paint);
                break;
            case PictureStyle.Simple when picture.Width > source.Width * 4 && sprite.Width > 4f:
                // Enlarged, the sprite's soft rim would become a wide one.
                map.Draw(sprite.Inner, min, max, tint, paint);
                break;
            default:
                map.Draw(sprite, min, max, tint, paint);
                break;
        }
    }

    /// <summary>Draws as much of the picture as is full: it is cropped, not squeezed.</summary>
    static void DrawBar(in PixelMap map, Picture picture, in Sprite sprite, Vector2 min, Vector2 max, Vector4 tint, Paint paint)
    {
        var share = Math.Clamp(picture.FillAmount, 0f, 1f);
        if (share <= 0f)
            return;
        var start = picture.FillsBackwards ? 1f - share : 0f;
        Vector2 size = max - min, from = min + size * start, to = min + size * (start + share);
        if (picture.FillDirection == FillDirection.Horizontal)
            map.Draw(sprite with { X = sprite.X + sprite.Width * start, Width = sprite.Width * share },
                min with { X = from.X }, max with { X = to.X }, tint, paint);
        else
            map.Draw(sprite with { Y = sprite.Y + sprite.Height * (1f - start - share), Height = sprite.Height * share },
                min with { Y = from.Y }, max with { Y = to.Y }, tint, paint);
    }

    static void DrawTiles(in PixelMap map, in Sprite sprite, PictureSource source, Vector2 min, Vector2 max, Vector4 tint, Paint paint)
    {
        for (var y = max.Y; y > min.Y; y -= source.Height)
            for (var x = min.X; x < max.X; x += source.Width)
            {
                float width = MathF.Min(source.Width, max.X - x), height = MathF.Min(source.Height, y - min.Y);
                var part = sprite with { Width = sprite.Width * width / source.Width, Height = sprite.Height * height / source.Height };
                map.Draw(part, new Vector2(x, y - height), new Vector2(x + width, y), tint, paint);
            }
    }

    static void DrawSliced(in PixelMap map, Picture picture, in Sprite sprite, PictureSource source, Vector2 min, Vector2 max,
        Vector4 tint, Paint paint)
    {
        // A border wider than half of the widget shrinks with it; pictures that are all border stretch only sideways.
        var isStrip = source.Slice * 2 >= source.Height;
        var size = max - min;
        var border = MathF.Min(source.Slice, size.X / 2f);
        var edge = isStrip ? 0f : MathF.Min(source.Slice, size.Y / 2f);
        float pixel = sprite.Width / source.Width, cut = source.Slice * pixel, cutY = isStrip ? 0f : cut;
        Span<float> x = [min.X, min.X + border, max.X - border, max.X], y = [max.Y, max.Y - edge, min.Y + edge, min.Y];
        Span<float> u = [0f, cut, sprite.Width - cut, sprite.Width], v = [0f, cutY, sprite.Height - cutY, sprite.Height];
        // A bar that isn't full is cut off: its round end never shrinks.
        var end = picture.FillAmount >= 1f ? max.X : min.X + size.X * MathF.Max(0f, picture.FillAmount);
        for (var column = 0; column < 3; column++)
        {
            float width = x[column + 1] - x[column], shown = MathF.Min(width, end - x[column]);
            if (shown < 0.01f)
                continue;
            for (var row = 0; row < 3; row++)
            {
                if (y[row] - y[row + 1] < 0.01f || v[row + 1] - v[row] < 0.01f)
                    continue;
                var (left, top, cutWidth) = (sprite.X + u[column], sprite.Y + v[row], (u[column + 1] - u[column]) * shown / width);
                var part = new Sprite(sprite.Texture, left, top, cutWidth, v[row + 1] - v[row]);
                map.Draw(part, new Vector2(x[column], y[row + 1]), new Vector2(x[column] + shown, y[row]), tint, paint);
            }
        }
    }

    /// <summary>Draws a sector from the top clockwise, in wedges.</summary>
    static void DrawRadial(in PixelMap map, Picture picture, in Sprite sprite, Vector2 min, Vector2 max, Vector4 tint, Paint paint)
    {
        const int wedges = 32;
        var share = Math.Clamp(picture.FillAmount, 0f, 1f);
        var last = (int)MathF.Ceiling(share * wedges);
        for (var i = 0; i < last; i++)
        {
            float from = i / (float)wedges, to = MathF.Min(share, (i + 1) / (float)wedges);
            if (picture.FillsBackwards)
                (from, to) = (1f - to, 1f - from);
            // Points on the rectangle's edge, 0 to 1 from the upper left.
            Vector2 p = EdgeAt(from), q = EdgeAt(to), middle = new(0.5f, 0.5f);
            SpriteBatch.Wedge(sprite, (Pixel(map, middle), middle), (Pixel(map, q), q), (Pixel(map, p), p), tint, paint);
        }

        Vector2 Pixel(in PixelMap map, Vector2 share01) => map.At(min.X + (max.X - min.X) * share01.X, max.Y - (max.Y - min.Y) * share01.Y);

        static Vector2 EdgeAt(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            var reach = 0.5f / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return new Vector2(0.5f + sin * reach, 0.5f - cos * reach);
        }
    }

    void DrawTexture(Camera camera, TextureWidget widget)
    {
        var alpha = widget.FinalAlpha;
        var (min, max) = widget.LocalRect;
        var map = new PixelMap(camera, widget.Transform);
        if (alpha <= 0.002f || !IsSeen(map, min, max))
            return;
        var painting = widget.Texture.OrNull() is { Painting: not "" } painted ? painted.Painting : widget.Painting;
        var sprite = widget.View.Exists() ? ViewFor(widget)
            : painting != "" ? portraits.Find(painting, pixelsPerUnit * widget.Transform.Scale.X * widget.Width)
                ?? stage.ViewOf(painting, (float)widget.Height / Math.Max(1, widget.Width), widget.Down)
            : widget.Texture.OrNull() is { } texture ? pictures.Get(texture, pixelsPerUnit * widget.Width / Math.Max(1, texture.Width))
            : default;
        if (sprite.IsEmpty)
            return;
        map.Draw(sprite, min, max, widget.Color with { W = alpha }, Paint.Normal);
    }

    /// <summary>
    /// Returns the size in which letters are drawn. A text at rest has exactly its own; one that swells or shrinks for a moment borrows a
    /// near one, as letters are drawn once per size.
    /// </summary>
    static int DrawnSize(float atRest, float zoom) =>
        (int)MathF.Round(zoom is > 0.85f and < 1.12f ? atRest : MathF.Pow(2f, MathF.Ceiling(MathF.Log2(atRest * zoom) * 3f) / 3f));

    void DrawText(Camera camera, Label label)
    {
        var alpha = label.FinalAlpha;
        if (label.Text == "" || alpha <= 0.002f)
            return;
        var map = new PixelMap(camera, label.Transform);
        var (min, max) = label.LocalRect;
        // The text may be larger than its widget.
        if (!IsSeen(map, min - label.TextSize, max + label.TextSize))
            return;
        var language = label.Font.OrNull()?.Language ?? FontBook.DefaultLanguage;
        var shown = label.ShownSize;
        var zoom = label.Transform.Scale.X;
        var size = Math.Clamp(DrawnSize(shown * pixelsPerUnit, zoom), 6, 160);
        var fit = shown * pixelsPerUnit * zoom / size;
        // Texts stand in the middle of their widget's height.
        var top = max.Y - MathF.Max(0f, (max.Y - min.Y - label.TextSize.Y) / 2f);
        var turn = label.Transform.EulerAngles.Z;
        inscriptions.Draw(new Lettering(label, glyphs.Of(language, size), map, new Vector2(min.X, top), fit, turn, alpha));
    }
}
