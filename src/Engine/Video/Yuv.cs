using System.Runtime.CompilerServices;

namespace Engine.Video;

/// <summary>Video colours as screen colours, by BT.601 with its limited range. The factors are 256ths.</summary>
internal static unsafe class Yuv
{
    /// <summary>One row, in which two neighbours share their chroma.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void ToRgba(byte* luma, byte* blueness, byte* redness, uint* pixels, int width)
    {
        for (var x = 0; x < width; x++)
        {
            var light = (298 * (luma[x] - 16)) + 128;
            var blue = blueness[x >> 1] - 128;
            var red = redness[x >> 1] - 128;
            pixels[x] = 0xFF000000
                | Channel(light + (409 * red))
                | (Channel(light - (100 * blue) - (208 * red)) << 8)
                | (Channel(light + (516 * blue)) << 16);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint Channel(int value) => (uint)value <= ushort.MaxValue ? (uint)value >> 8 : value < 0 ? 0u : byte.MaxValue;
}
