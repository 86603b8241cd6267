namespace Quillmark.Desktop;

using System.Runtime.InteropServices;
using Raylib_cs;

/// <summary>OpenGL functions that the drawing library uses but doesn't expose. On some systems they may be missing.</summary>
static unsafe class OpenGl
{
    const int Texture2D = 0x0DE1, Rgba = 0x1908, Bgra = 0x80E1, UnsignedByte = 0x1401, ColourBuffer = 0x4000, Nearest = 0x2600;

    static readonly delegate* unmanaged<void> flush;
    static readonly delegate* unmanaged<uint, uint, nint> makeFence;
    static readonly delegate* unmanaged<nint, void> deleteFence;
    static readonly delegate* unmanaged<int, int, int, int, void*, void> getTexture;
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void> setTexture;
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> blit;

    /// <summary>Fences of the last render passes, over several frames.</summary>
    static readonly nint[] fences = new nint[128];
    static uint parts;

    /// <summary>Runs at the first use, when there is a window: before, the library hasn't loaded the functions itself.</summary>
    static OpenGl()
    {
        var library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        nint Find(string name) => NativeLibrary.TryGetExport(library, "glad_" + name, out var place) ? *(nint*)place : 0;
        flush = (delegate* unmanaged<void>)Find("glFlush");
        makeFence = (delegate* unmanaged<uint, uint, nint>)Find("glFenceSync");
        deleteFence = (delegate* unmanaged<nint, void>)Find("glDeleteSync");
        getTexture = (delegate* unmanaged<int, int, int, int, void*, void>)Find("glGetTexImage");
        setTexture = (delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>)Find("glTexImage2D");
        blit = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Find("glBlitFramebuffer");
    }

    /// <summary>
    /// Starts to draw all that was submitted so far. A software renderer does this on other cores while the rest is computed. It is fastest
    /// for parts of the screen that only have upright rectangles between two calls.
    /// </summary>
    public static void Flush()
    {
        EndPart();
        if (flush != null)
            flush();
    }

    /// <summary>
    /// Ends a render pass, before another canvas is drawn on. A software renderer frees the fence of a pass while another core may still
    /// write to it, which now and then would crash the game: a fence of our own keeps it for a while.
    /// </summary>
    public static void EndPart()
    {
        const uint whenAllIsDrawn = 0x9117;
        Rlgl.DrawRenderBatchActive();
        if (makeFence == null || deleteFence == null)
            return;
        ref var fence = ref fences[parts++ % fences.Length];
        if (fence != 0)
            deleteFence(fence);
        fence = makeFence(whenAllIsDrawn, 0);
    }

    /// <summary>
    /// Creates an empty texture with the window's order of colour channels: a software renderer copies several times as fast between equal
    /// orders.
    /// </summary>
    public static uint LoadTexture(int width, int height)
    {
        if (setTexture == null)
            return Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        // One pixel at first: the texture gets its true size below, and allocating that twice would take long.
        var texture = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(texture);
        setTexture(Texture2D, 0, Rgba, width, height, 0, Bgra, UnsignedByte, null);
        Rlgl.DisableTexture();
        return texture;
    }

    /// <summary>Copies what was drawn on a canvas, whose rows run downwards, to the window.</summary>
    public static void Show(uint frame, int width, int height)
    {
        const uint read = 0x8CA8, draw = 0x8CA9;
        Rlgl.BindFramebuffer(read, frame);
        Rlgl.BindFramebuffer(draw, 0);
        blit(0, 0, width, height, 0, height, width, 0, ColourBuffer, Nearest);
        Rlgl.DisableFramebuffer();
        EndPart();
    }

    /// <summary>Returns a texture's pixels as RGBA.</summary>
    public static PixelBlock ReadTexture(Texture2D texture)
    {
        var bytes = texture.Width * texture.Height * 4;
        if (getTexture == null)
            return new PixelBlock(Rlgl.ReadTexturePixels(
                texture.Id, texture.Width, texture.Height, PixelFormat.UncompressedR8G8B8A8), bytes);
        var block = new PixelBlock(bytes);
        Rlgl.EnableTexture(texture.Id);
        fixed (byte* pixels = block.Pixels)
            getTexture(Texture2D, 0, Rgba, UnsignedByte, pixels);
        Rlgl.DisableTexture();
        return block;
    }
}
