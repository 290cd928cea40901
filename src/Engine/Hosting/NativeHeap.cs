using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>The C library's heap, which holds decoded pictures and all that a software driver keeps.</summary>
internal static class NativeHeap
{
    private const int MappingThreshold = -3;
    private const int TrimThreshold = -1;
    private const int LargeBlock = 1 << 20;

    // Setting one threshold freezes the other too, at a size where each frame's buffers would be given back and fetched again.
    private const int SpareRoom = 4 << 20;

    /// <summary>
    /// Left alone, the library stops mapping large blocks by themselves once it has seen one freed, and the pictures of past days
    /// then stay behind as holes in its arenas.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        try
        {
            _ = mallopt(MappingThreshold, LargeBlock);
            _ = mallopt(TrimThreshold, SpareRoom);
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries have no such habit.
        }
    }

    [DllImport("libc")]
    private static extern int mallopt(int option, int value);
}
