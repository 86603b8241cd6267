namespace Quillmark.Desktop;

using Raylib_cs;
using SkiaSharp;

/// <summary>A small window with one sentence, for what has to be said before the game can open its own.</summary>
static class NoticeWindow
{
    const int Width = 640, Height = 300, Margin = 48;
    const float LetterSize = 26f;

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
        canvas.Clear(new SKColor(0xFF2A1B3D));
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xFFF6E7C8) };
        var (glyphs, size) = TextLayout.Place(text, Device.Language, LetterSize, Width - 2 * Margin, TextAlignment.Left);
        foreach (var glyph in glyphs)
        {
            using var font = new SKFont(FontBook.FaceOf(Device.Language, glyph.Letter), LetterSize);
            canvas.DrawText(glyph.Letter.ToString(), Margin + glyph.X, (Height - size.Y) / 2f + glyph.Y, SKTextAlign.Left, font, paint);
        }
        canvas.Flush();
        return Raylib.LoadTextureFromImage(new Image { Data = (void*)bitmap.GetPixels(), Width = Width, Height = Height, Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8 });
    }
}
