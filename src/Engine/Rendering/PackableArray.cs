using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine.Rendering;

/// <summary>Values that never change and are seldom read, so that they can be kept compressed. Any thread.</summary>
internal sealed class PackableArray<T>(T[] values) where T : unmanaged
{
    /// <summary>Higher ones take several times as long for a few per cent.</summary>
    private const int Quality = 1;

    private const int WindowBits = 18;

    /// <summary>The values, or their compressed bytes. One reference, so that a reader sees the one or the other.</summary>
    private volatile object _kept = values;

    public int Length { get; } = values.Length;

    public long KeptBytes => _kept is Packed packed ? packed.Bytes.Length : MemoryMarshal.AsBytes(Read()).Length;

    /// <summary>Once packed, each call makes a new copy.</summary>
    public ReadOnlySpan<T> Read()
    {
        var kept = _kept;
        if (kept is not Packed packed)
        {
            return (T[])kept;
        }

        var copy = GC.AllocateUninitializedArray<T>(Length);
        var bytes = MemoryMarshal.AsBytes(copy.AsSpan());
        var columns = GC.AllocateUninitializedArray<byte>(bytes.Length);
        if (!BrotliDecoder.TryDecompress(packed.Bytes, columns, out _))
        {
            throw new InvalidDataException("Packed values could not be read back.");
        }

        Transpose(columns, bytes, width: Length);
        return copy;
    }

    /// <summary>Values that would not get smaller stay as they are.</summary>
    public void Pack()
    {
        var plain = MemoryMarshal.AsBytes(Read());
        var (columns, room) = (new byte[plain.Length], new byte[plain.Length]);
        Transpose(plain, columns, width: Unsafe.SizeOf<T>());
        if (BrotliEncoder.TryCompress(columns, room, out var written, Quality, WindowBits))
        {
            _kept = new Packed(room[..written]);
        }
    }

    /// <summary>The same byte of neighbouring values is much alike, so each is compressed beside its kind.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Transpose(ReadOnlySpan<byte> rows, Span<byte> columns, int width)
    {
        for (int column = 0, to = 0; column < width; column++)
        {
            for (var from = column; from < rows.Length; from += width)
            {
                columns[to++] = rows[from];
            }
        }
    }

    private sealed record Packed(byte[] Bytes);
}
