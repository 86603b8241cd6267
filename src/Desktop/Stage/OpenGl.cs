namespace Quillmark.Desktop;

using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>What the drawing library calls but doesn't offer. Not every system lets one find it there.</summary>
static unsafe class OpenGl
{
    const int Texture2D = 0x0DE1, Rgba = 0x1908, UnsignedByte = 0x1401;

    static readonly delegate* unmanaged<void> flush;
    static readonly delegate* unmanaged<int, int, int, int, void*, void> getTexture;

    /// <summary>First asked for when there is a window: before, the library doesn't know them itself.</summary>
    static OpenGl()
    {
        var library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        nint Find(string name) => NativeLibrary.TryGetExport(library, "glad_" + name, out var place) ? *(nint*)place : 0;
        flush = (delegate* unmanaged<void>)Find("glFlush");
        getTexture = (delegate* unmanaged<int, int, int, int, void*, void>)Find("glGetTexImage");
    }

    /// <summary>What was told so far is drawn while the rest is worked out: without a graphics card, other cores do it.</summary>
    public static void Flush()
    {
        Rlgl.DrawRenderBatchActive();
        if (flush != null)
            flush();
    }

    /// <summary>RGBA.</summary>
    public static PixelBlock ReadTexture(Texture2D texture)
    {
        var bytes = texture.Width * texture.Height * 4;
        if (getTexture == null)
            return new PixelBlock(Rlgl.ReadTexturePixels(texture.Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8), bytes);
        var block = new PixelBlock(bytes);
        Rlgl.EnableTexture(texture.Id);
        fixed (byte* pixels = block.Pixels)
            getTexture(Texture2D, 0, Rgba, UnsignedByte, pixels);
        Rlgl.DisableTexture();
        return block;
    }
}
