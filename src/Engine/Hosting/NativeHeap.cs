using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>The C library's heap, which holds decoded pictures and all that a software driver keeps.</summary>
internal static unsafe class NativeHeap
{
    private const int MappingThreshold = -3;
    private const int TrimThreshold = -1;
    private const int MostArenas = -8;

    // Larger than what frames fetch and give back, which would cost a page fault for every 4 KB.
    private const int LargeBlock = 128 << 10;

    // They take 32 KB less the library's own few bytes.
    private const int ShaderBlock = 30 << 10;

    // Setting one threshold freezes the other too, at a size where each frame's buffers would be given back and fetched again.
    private const int SpareRoom = 4 << 20;

    private const int Arenas = 4;

    /// <summary>In the library's word before a block.</summary>
    private const int IsMappedFlag = 2;

    /// <summary>Enough for 60 MB of holes.</summary>
    private static readonly nint[] Fillers = new nint[2000];

    private static int _fillerCount;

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

    /// <summary>
    /// Until <see cref="UseHoles"/>, this thread's larger blocks are mapped by themselves, and cost nothing where they are never written.
    /// For the thread that draws.
    /// </summary>
    public static void AvoidHoles() => Attempt(static () =>
    {
        // The library maps a block only when no hole has room for it, so something has to lie in them meanwhile.
        _ = mallopt(MappingThreshold, ShaderBlock);
        var isMapped = false;
        while (!isMapped && _fillerCount < Fillers.Length)
        {
            var filler = (nint*)NativeMemory.Alloc(ShaderBlock);
            Fillers[_fillerCount++] = (nint)filler;
            isMapped = (filler[-1] & IsMappedFlag) != 0;
        }
    });

    public static void UseHoles() => Attempt(static () =>
    {
        while (_fillerCount > 0)
        {
            NativeMemory.Free((void*)Fillers[--_fillerCount]);
        }

        _ = mallopt(MappingThreshold, LargeBlock);
    });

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
