namespace Quillmark.Desktop;

using System.Diagnostics.CodeAnalysis;
using Raylib_cs;

/// <summary>A texture that can be drawn on. Its rows run downwards.</summary>
sealed unsafe class Canvas : IDisposable
{
    static Canvas? target, window;

    /// <summary>Canvases that were disposed of while the window's frame is drawn: the batch may still read from them.</summary>
    static readonly List<Canvas> leaving = [];
    static bool isDrawingWindow;

    readonly uint frame;
    readonly uint depth;
    readonly int bytes;

    /// <summary>Creates an empty canvas, or one with the given pixels.</summary>
    public Canvas(int width, int height, bool hasDepth = false, ReadOnlySpan<byte> pixels = default)
    {
        using var _ = Cost.Of("canvas", Cost.IsHeard ? $"{width} x {height}" : "");
        (Width, Height) = (width, height);
        bytes = width * height * (hasDepth ? 8 : 4);
        TotalBytes += bytes;
        Texture = new Texture2D
        {
            Id = OpenGl.LoadTexture(width, height),
            Width = width,
            Height = height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        Raylib.SetTextureFilter(Texture, TextureFilter.Bilinear);
        Raylib.SetTextureWrap(Texture, TextureWrap.Clamp);
        OpenGl.EndPart();
        frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(frame);
        Rlgl.FramebufferAttach(frame, Texture.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            depth = Rlgl.LoadTextureDepth(width, height, true);
            Rlgl.FramebufferAttach(frame, depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        if (target != null)
            Rlgl.EnableFramebuffer(target.frame);
        else
            Rlgl.DisableFramebuffer();
        if (pixels.IsEmpty)
            Draw(static () => Clear(default));
        else
            Write(pixels);
    }

    /// <summary>Replaces a canvas of another size by a new, empty one. Returns whether it did.</summary>
    public static bool Fit([NotNull] ref Canvas? canvas, int width, int height, bool hasDepth = false, bool isForMoment = false)
    {
        if (canvas != null && canvas.Size == (width, height))
            return false;
        canvas?.Dispose();
        canvas = new Canvas(width, height, hasDepth) { IsForMoment = isForMoment };
        return true;
    }

    /// <summary>Graphics memory that all canvases take.</summary>
    public static long TotalBytes { get; private set; }

    /// <summary>The canvas that is drawn on now.</summary>
    public static Canvas Current => target!;

    /// <summary>Whether the current drawing is only seen for a moment, so that it may lack sprites that aren't ready yet.</summary>
    public static bool IsForNow => target is { IsForMoment: true };

    /// <summary>Whether this canvas is the window's own, or a part of it that is soon painted again.</summary>
    public bool IsForMoment { get; private init; }

    public int Width { get; }
    public int Height { get; }
    public (int Width, int Height) Size => (Width, Height);
    public Texture2D Texture { get; }

    public static void Clear(Vector4 colour)
    {
        var c = colour * 255f;
        Rlgl.ClearColor((byte)c.X, (byte)c.Y, (byte)c.Z, (byte)c.W);
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Clears the upper left corner only: clearing a large canvas takes longer than drawing a small figure.</summary>
    public static void ClearCorner(int width, int height)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, width, height);
        Clear(default);
        Rlgl.DisableScissorTest();
    }

    /// <summary>
    /// Draws the window's frame. It is drawn on a canvas first: the window's own buffer has a depth, which isn't needed here but slows down
    /// a machine without a graphics card.
    /// </summary>
    public static void DrawWindow(Action draw)
    {
        Fit(ref window, Screen.Width, Screen.Height, isForMoment: true);
        isDrawingWindow = true;
        window.Draw(draw);
        isDrawingWindow = false;
        OpenGl.Show(window.frame, window.Width, window.Height);
        foreach (var canvas in leaving)
            canvas.Dispose();
        leaving.Clear();
    }

    /// <summary>
    /// Called between two scenes to free the last one's textures. A software renderer holds the textures of a render pass until another
    /// pass waits in its place, so many small passes are queued behind a slow one here.
    /// </summary>
    public static void LetGo()
    {
        const int layers = 4, places = 16;
        window?.Draw(static () =>
        {
            SpriteBatch.Begin();
            for (var i = 0; i < layers; i++)
                SpriteBatch.Fade(0f, 0f, Screen.Width, Screen.Height, 0.5f);
            SpriteBatch.End();
        });
        using var small = new Canvas(8, 8);
        small.Draw(static () =>
        {
            for (var i = 0; i < places; i++)
            {
                Clear(default);
                OpenGl.EndPart();
            }
        });
    }

    /// <summary>Makes this canvas the target of all drawing in the callback. Afterwards the former target is restored.</summary>
    public void Draw(Action draw)
    {
        // A texture's first row is the lowest one of a render target: drawing upside down makes rows run downwards.
        var wasDrawing = SpriteBatch.IsOpen;
        if (wasDrawing)
            SpriteBatch.End();
        OpenGl.EndPart();
        var clip = SpriteBatch.ExchangeClip();
        var before = target;
        target = this;
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Width, Height);
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.PushMatrix();
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, Width, 0, Height, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.PushMatrix();
        Rlgl.LoadIdentity();
        Rlgl.DisableBackfaceCulling();
        draw();
        OpenGl.EndPart();
        // Both matrix modes share one stack: last in, first out.
        Rlgl.PopMatrix();
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.PopMatrix();
        Rlgl.MatrixMode(MatrixMode.ModelView);
        target = before;
        if (before != null)
            Rlgl.EnableFramebuffer(before.frame);
        else
            Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, before?.Width ?? Screen.Width, before?.Height ?? Screen.Height);
        SpriteBatch.ExchangeClip(clip);
        if (wasDrawing)
            SpriteBatch.Begin();
    }

    /// <summary>Replaces all pixels.</summary>
    public void Write(ReadOnlySpan<byte> pixels)
    {
        OpenGl.EndPart();
        fixed (byte* data = pixels)
            Rlgl.UpdateTexture(Texture.Id, 0, 0, Width, Height, PixelFormat.UncompressedR8G8B8A8, data);
    }

    public PixelBlock ReadPixels()
    {
        using var _ = Cost.Of("reading back");
        OpenGl.EndPart();
        return OpenGl.ReadTexture(Texture);
    }

    public void Dispose()
    {
        if (isDrawingWindow)
        {
            leaving.Add(this);
            return;
        }
        // This also makes the window the render target.
        Rlgl.UnloadFramebuffer(frame);
        if (target != null && target != this)
            Rlgl.EnableFramebuffer(target.frame);
        Rlgl.UnloadTexture(Texture.Id);
        TotalBytes -= bytes;
    }
}

/// <summary>
/// Pixels in native memory, for the moment between graphics memory and disk. A managed array would stay in memory until the next full
/// garbage collection.
/// </summary>
sealed unsafe class PixelBlock : IDisposable
{
    /// <summary>Sizes of blocks that are worth reusing, in bytes: about that of a page of sprites.</summary>
    const int Large = 1 << 20, Largest = 4 << 20;

    /// <summary>The last disposed block, for reuse: the system takes longer to provide memory than the game to fill it.</summary>
    static PixelBlock? spare;

    readonly int bytes, room;
    void* data;

    public PixelBlock(int bytes)
    {
        this.bytes = room = bytes;
        if (bytes is >= Large and <= Largest && Interlocked.Exchange(ref spare, null) is { } found)
        {
            if (found.room >= bytes)
            {
                data = found.data;
                room = found.room;
                return;
            }
            Raylib.MemFree(found.data);
        }
        data = Raylib.MemAlloc((uint)bytes);
    }

    public PixelBlock(void* data, int bytes)
    {
        this.data = data;
        this.bytes = room = bytes;
    }

    public Span<byte> Pixels => new(data, bytes);

    public void Dispose()
    {
        if (data == null)
            return;
        var unneeded = room is < Large or > Largest ? this : Interlocked.Exchange(ref spare, new PixelBlock(data, room));
        if (unneeded != null)
            Raylib.MemFree(unneeded.data);
        data = null;
    }
}
