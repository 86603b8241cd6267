namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>The C library's heap, where textures lie when no graphics card has them.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8;

    /// <summary>
    /// Gives large blocks pages of their own, which return to the system when the block is freed. By default the library stops doing so
    /// after the first large block is freed: later ones go among the small ones, where their room stays taken.
    /// </summary>
    public static void KeepLargeApart()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MapThreshold, 1 << 18);
            SetOption(TrimThreshold, 4 << 20);
            // By default each thread has a heap of its own, which keeps what it once needed.
            SetOption(MostArenas, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Not every C library has this function.
        }
    }

    /// <summary>Returns free memory between blocks in use to the system.</summary>
    public static void Trim()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            GiveBack(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Not every C library has this function.
        }
    }

    /// <summary>Bytes in use, and bytes that the library holds for later.</summary>
    public static (long Used, long Free) Size()
    {
        if (!OperatingSystem.IsLinux())
            return default;
        try
        {
            var info = ReadInfo();
            return ((long)(info.Used + info.Mapped), (long)info.Free);
        }
        catch (EntryPointNotFoundException)
        {
            return default;
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Info
    {
        public readonly nuint Arena, FreeBlocks, FastBlocks, MappedBlocks, Mapped, Unused, FastFree, Used, Free, Releasable;
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int GiveBack(nuint kept);

    [LibraryImport("libc", EntryPoint = "mallinfo2")]
    private static partial Info ReadInfo();

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
