namespace Quillmark.Desktop;

using SDL;
using SkiaSharp;
using static SDL.SDL3;

/// <summary>A small window with one sentence, for what has to be said before the game can open its own.</summary>
static class NoticeWindow
{
    /// <summary>Ids of built-in texts.</summary>
    public const int AlreadyOpen = 31, LacksOpenGl = 34;

    const int Width = 640, Height = 300, Margin = 48;

    /// <summary>Shows a text until the player closes the window, or until isSettled returns true.</summary>
    public static unsafe void Show(int text, Func<bool> isSettled)
    {
        AppConst.lang = Main.ChooseLanguage(Device.Language);
        GameWindow.Begin();
        var window = SDL_CreateWindow("Quillmark", Width, Height, 0);
        using var bitmap = Paint(LocalizationManager.Get(text));
        var picture = SDL_CreateSurfaceFrom(Width, Height, SDL_PIXELFORMAT_RGBA32, bitmap.GetPixels(), bitmap.RowBytes);
        SDL_Event what = default;
        for (; window != null && what.Type != SDL_EventType.SDL_EVENT_QUIT && !isSettled(); SDL_WaitEventTimeout(&what, 100))
        {
            SDL_BlitSurface(picture, null, SDL_GetWindowSurface(window), null);
            SDL_UpdateWindowSurface(window);
        }
        SDL_DestroySurface(picture);
        SDL_Quit();
    }

    static SKBitmap Paint(string text)
    {
        var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0f, Height), [new SKColor(0xFF3B2470), new SKColor(0xFF8E3F77)],
            SKShaderTileMode.Clamp);
        canvas.DrawPaint(paint);
        paint.Shader = null;
        Write("QUILLMARK", 54f, 74f, new SKColor(0xFFFFD98A));
        Write(text, 26f, 190f, new SKColor(0xFFFFF3DA));
        canvas.Flush();
        return bitmap;

        void Write(string words, float letterSize, float middle, SKColor color)
        {
            var (glyphs, size) = TextLayout.Place(words, Device.Language, letterSize, Width - 2 * Margin, TextAlignment.Center);
            foreach (var isOutline in new[] { true, false })
                foreach (var glyph in glyphs)
                {
                    using var font = new SKFont(FontBook.FaceOf(Device.Language, glyph.Letter), letterSize);
                    (paint.Color, paint.StrokeWidth) = (isOutline ? new SKColor(0xFF2B1B3D) : color, letterSize / 5f);
                    paint.Style = isOutline ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
                    canvas.DrawText(glyph.Letter.ToString(), Margin + glyph.X, middle - size.Y / 2f + glyph.Y,
                        SKTextAlign.Left, font, paint);
                }
        }
    }
}
