namespace Quillmark.Gallery;

using SkiaSharp;

static class Snapshot
{
    public static SKBitmap ToBitmap(this Canvas canvas)
    {
        var bitmap = new SKBitmap(new SKImageInfo(canvas.Width, canvas.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        using var pixels = canvas.ReadPixels();
        pixels.Pixels.CopyTo(bitmap.GetPixelSpan());
        return bitmap;
    }

    public static SKBitmap Shrunk(this SKBitmap bitmap, int width, int height) =>
        bitmap.Resize(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
}
