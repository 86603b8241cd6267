namespace Quillmark.Desktop;

using Raylib_cs;
using SkiaSharp;

/// <summary>A small window with one sentence, for what has to be said before the game can open its own.</summary>
static class NoticeWindow
{
    const int Width = 640, Height = 300, Margin = 48;

    /// <summary>Stays until the player closes it, or until there is no more reason for it.</summary>
    public static unsafe void Show(string text, Func<bool> isSettled)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Host.HearRaylib);
        Raylib.InitWindow(Width, Height, "Quillmark");
        Raylib.SetTargetFPS(10);
        var picture = Paint(text);
        try
        {
            while (!Raylib.WindowShouldClose() && !isSettled())
            {
                Raylib.BeginDrawing();
                Raylib.DrawTexture(picture, 0, 0, Color.White);
                Raylib.EndDrawing();
            }
        }
        finally
        {
            Raylib.UnloadTexture(picture);
            Raylib.CloseWindow();
        }
    }

    static unsafe Texture2D Paint(string text)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0f, Height), [new SKColor(0xFF3B2470), new SKColor(0xFF8E3F77)],
            SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
        paint.Shader = null;
        Write("QUILLMARK", 54f, 74f, new SKColor(0xFFFFD98A));
        Write(text, 26f, 190f, new SKColor(0xFFFFF3DA));
        canvas.Flush();
        return Raylib.LoadTextureFromImage(new Image { Data = (void*)bitmap.GetPixels(), Width = Width, Height = Height, Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8 });

        void Write(string words, float letterSize, float middle, SKColor color)
        {
            var (glyphs, size) = TextLayout.Place(words, Device.Language, letterSize, Width - 2 * Margin, TextAlignment.Center);
            foreach (var isOutline in new[] { true, false })
                foreach (var glyph in glyphs)
                {
                    using var font = new SKFont(FontBook.FaceOf(Device.Language, glyph.Letter), letterSize);
                    (paint.Color, paint.StrokeWidth) = (isOutline ? new SKColor(0xFF2B1B3D) : color, letterSize / 5f);
                    paint.Style = isOutline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
                    canvas.DrawText(glyph.Letter.ToString(), Margin + glyph.X, middle - size.Y / 2f + glyph.Y, SKTextAlign.Left, font, paint);
                }
        }
    }
}
