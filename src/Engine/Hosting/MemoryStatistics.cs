using System.Runtime.InteropServices;

namespace Engine.Hosting;

/// <summary>What the process holds, in bytes.</summary>
/// <param name="Reserved">Taken from the system by native code: pictures, fonts, sound, and a software driver.</param>
/// <param name="Graphics">The UI's textures and buffers; drivers don't tell the rest.</param>
public readonly record struct MemoryStatistics(long Reserved, long Allocated, long ManagedSize, long ManagedUsed, long Graphics)
{
    public long UnusedReserved => Reserved - Allocated;

    public static MemoryStatistics Read()
    {
        var managedUsed = GC.GetTotalMemory(forceFullCollection: false);
        var managedSize = Math.Max(managedUsed, GC.GetGCMemoryInfo().TotalCommittedBytes);
        long graphics = 0;
        GraphicsDevice.Current?.Skia.GetResourceCacheUsage(out _, out graphics);
        var (reserved, allocated) = ReadNativeHeap(managedSize);
        return new MemoryStatistics(reserved, allocated, managedSize, managedUsed, graphics);
    }

    private static (long Reserved, long Allocated) ReadNativeHeap(long managedSize)
    {
        try
        {
            var heap = mallinfo2();
            return ((long)(heap.Arenas + heap.Mapped), (long)(heap.InUse + heap.Mapped));
        }
        catch (Exception failure) when (failure is DllNotFoundException or EntryPointNotFoundException)
        {
            // Other C libraries keep no such account.
            var rest = Math.Max(0, Environment.WorkingSet - managedSize);
            return (rest, rest);
        }
    }

    [DllImport("libc")]
    private static extern HeapAccount mallinfo2();

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct HeapAccount(
        nuint Arenas, nuint FreeChunks, nuint FastChunks, nuint MappedRegions, nuint Mapped,
        nuint Unused, nuint FastFree, nuint InUse, nuint Free, nuint Releasable);
}
