using System.Buffers.Binary;

namespace Engine.Video;

/// <summary>The inside of one box of an MP4 file. Whatever lies beyond its end is an <see cref="InvalidDataException"/>.</summary>
internal readonly record struct Mp4Box(ReadOnlyMemory<byte> Bytes)
{
    private const int HeadLength = 8;

    public Mp4Box From(long start) => Part(start, Bytes.Length - start);

    public Mp4Box Part(long start, long length) => start >= 0 && length >= 0 && start + length <= Bytes.Length
        ? new(Bytes.Slice((int)start, (int)length))
        : throw new InvalidDataException("Its index ends too early.");

    /// <summary>An unsigned number of up to eight bytes, the highest first.</summary>
    public long Number(long start, int length = 4)
    {
        Span<byte> padded = stackalloc byte[sizeof(long)];
        Part(start, length).Bytes.Span.CopyTo(padded[^length..]);
        return BinaryPrimitives.ReadInt64BigEndian(padded);
    }

    public bool Says(long start, string type) => System.Text.Ascii.Equals(Part(start, type.Length).Bytes.Span, type);

    public IEnumerable<Mp4Box> All(string type)
    {
        for (long start = 0; start + HeadLength <= Bytes.Length; start += Number(start))
        {
            var inside = Part(start + HeadLength, Number(start) - HeadLength);
            if (Says(start + 4, type))
            {
                yield return inside;
            }
        }
    }

    public bool Has(string type) => All(type).Any();

    public Mp4Box Find(string type) => Has(type) ? All(type).First() : throw new InvalidDataException($"Its index has no \"{type}\".");
}
