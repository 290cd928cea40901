using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>The C library's heap, which holds decoded pictures and all that a software driver keeps.</summary>
internal static class NativeHeap
{
    private const int MappingThreshold = -3;
    private const int TrimThreshold = -1;
    private const int MostArenas = -8;
    private const int LargeBlock = 1 << 20;

    // Setting one threshold freezes the other too, at a size where each frame's buffers would be given back and fetched again.
    private const int SpareRoom = 4 << 20;

    private const int Arenas = 4;

    /// <summary>
    /// Left alone, the library stops mapping large blocks by themselves once it has seen one freed, and the pictures of past days
    /// then stay behind as holes in its arenas; and each of forty threads gets an arena of its own. Call it before they start.
    /// </summary>
    public static void Restrain()
    {
        Attempt(static () =>
        {
            _ = mallopt(MappingThreshold, LargeBlock);
            _ = mallopt(TrimThreshold, SpareRoom);
            _ = mallopt(MostArenas, Arenas);
        });
    }

    /// <summary>Gives whole pages back that lie free between blocks in use.</summary>
    public static void Trim() => Attempt(static () => _ = malloc_trim(0));

    // Other C libraries have neither the habit nor the functions.
    private static void Attempt(Action action)
    {
        try
        {
            action();
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
        }
    }

    [DllImport("libc")]
    private static extern int mallopt(int option, int value);

    [DllImport("libc")]
    private static extern int malloc_trim(nuint spareRoom);
}
