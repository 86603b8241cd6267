namespace Quillmark.Desktop;

using System.Diagnostics.CodeAnalysis;
using Raylib_cs;

/// <summary>A picture in graphics memory that can be drawn on. Rows run downwards, as everywhere else here.</summary>
sealed unsafe class Canvas : IDisposable
{
    static Canvas? target, window;

    /// <summary>Given back while the window's picture was drawn: something on them may still wait to be shown.</summary>
    static readonly List<Canvas> leaving = [];
    static bool isDrawingWindow;

    readonly uint frame;
    readonly uint depth;
    readonly int bytes;

    /// <summary>Empty, or with pixels for all of it.</summary>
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

    /// <summary>One of another size gives way to a new one, which is still empty: answers whether it did.</summary>
    public static bool Fit([NotNull] ref Canvas? canvas, int width, int height, bool hasDepth = false, bool isForMoment = false)
    {
        if (canvas != null && canvas.Size == (width, height))
            return false;
        canvas?.Dispose();
        canvas = new Canvas(width, height, hasDepth) { IsForMoment = isForMoment };
        return true;
    }

    /// <summary>Of all that there are.</summary>
    public static long TotalBytes { get; private set; }

    /// <summary>The one that is drawn on now.</summary>
    public static Canvas Current => target!;

    /// <summary>What is drawn now is seen at once, and only for a moment.</summary>
    public static bool IsForNow => target is { IsForMoment: true };

    /// <summary>The window's own, and parts of it that are soon painted anew.</summary>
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

    /// <summary>Only as much as is needed, from its first row: clearing a large one takes longer than drawing a small figure.</summary>
    public static void ClearCorner(int width, int height)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(0, 0, width, height);
        Clear(default);
        Rlgl.DisableScissorTest();
    }

    /// <summary>
    /// A whole picture. It is drawn on a canvas first: a window's own has a depth, which nobody needs here but a machine without a graphics card
    /// pays for.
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
    /// Between two scenes. Without a graphics card, the driver holds all that a part of a picture was drawn from until another part waits in the same
    /// place: here many small ones wait for a large one.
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

    /// <summary>Everything drawn in the call lands here; afterwards drawing goes on where it was.</summary>
    public void Draw(Action draw)
    {
        // The pixel that a texture calls its first row is the lowest one on a target: drawing upside down makes rows run downwards.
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
        // One stack serves both kinds: last in, first out.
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

    /// <summary>Over all that is there.</summary>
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
        // This also turns the drawing to the window.
        Rlgl.UnloadFramebuffer(frame);
        if (target != null && target != this)
            Rlgl.EnableFramebuffer(target.frame);
        Rlgl.UnloadTexture(Texture.Id);
        TotalBytes -= bytes;
    }
}

/// <summary>
/// Pixels in the C library's memory, for the moment between the graphics and the disk. As an array, each would stay until all objects of the
/// game are swept.
/// </summary>
sealed unsafe class PixelBlock : IDisposable
{
    /// <summary>As a page of sprites.</summary>
    const int Large = 1 << 20, Largest = 4 << 20;

    /// <summary>A large one that was given back: the system takes longer to give new memory than the game to fill it.</summary>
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
