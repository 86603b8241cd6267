namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>The C library's heap, where textures lie when no graphics card has them.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, MapThreshold = -3, MostArenas = -8;

    /// <summary>
    /// What is large gets pages of its own and gives them back at once. By itself the library learns from the first large thing that is
    /// freed to put all later ones among the small, where their room stays taken.
    /// </summary>
    public static void KeepLargeApart()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetOption(MapThreshold, 1 << 18);
            SetOption(TrimThreshold, 4 << 20);
            // By itself each thread has a heap of its own, and each keeps what it once needed.
            SetOption(MostArenas, 2);
        }
        catch (EntryPointNotFoundException)
        {
            // Only one of the system's C libraries learns such a thing.
        }
    }

    /// <summary>Gives back what is free between things in use.</summary>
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
            // As above.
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
