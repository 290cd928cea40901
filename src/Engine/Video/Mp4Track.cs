using Microsoft.Win32.SafeHandles;

namespace Engine.Video;

/// <summary>One coded picture: where it lies in the file, and the second at which it is shown.</summary>
internal readonly record struct Mp4Sample(long Offset, int Length, double Time);

/// <summary>The index of an MP4 file's first H.264 track. No number in the file decides how much memory that takes.</summary>
internal sealed class Mp4Track
{
    private const int LargestIndex = 4 << 20;
    private const int LargestSample = 4 << 20;
    private const int MostSamples = 100_000;
    private const int MostOuterBoxes = 64;
    private const double LongestSeconds = 3600;

    // The boxes inside a sample description begin behind the fixed fields of the table and of its entry.
    private const int DescriptionsStart = 8;
    private const int VisualEntryLength = 78;

    /// <exception cref="InvalidDataException">With a sentence about the file.</exception>
    public Mp4Track(SafeFileHandle file)
    {
        var media = ReadIndex(file).All("trak").Select(track => track.Find("mdia")).Where(found => found.Find("hdlr").Says(8, "vide"));
        var video = media.Any() ? media.First() : throw new InvalidDataException("It has no video track.");
        var tables = video.Find("minf").Find("stbl");
        ReadSetUp(tables.Find("stsd").From(DescriptionsStart).Find("avc1").From(VisualEntryLength).Find("avcC"));
        Samples = Place(tables);

        // Samples that share their bytes would make hours of reading out of a small file.
        if (Samples.Sum(sample => (long)sample.Length) > RandomAccess.GetLength(file))
        {
            throw new InvalidDataException("It is shorter than its index says.");
        }

        var head = video.Find("mdhd");
        Duration = SetTimes(tables.Find("stts"), ticksASecond: head.Number(head.Number(0, 1) == 1 ? 20 : 12));
        if (Duration is not (> 0 and <= LongestSeconds))
        {
            throw new InvalidDataException("Its length can't be right.");
        }
    }

    public Mp4Sample[] Samples { get; }

    /// <summary>In seconds.</summary>
    public double Duration { get; }

    /// <summary>What a decoder must be told before the first sample.</summary>
    public List<ReadOnlyMemory<byte>> ParameterSets { get; } = [];

    /// <summary>The bytes of the length that stands before each unit of a sample.</summary>
    public int PrefixLength { get; private set; }

    private static Mp4Box ReadIndex(SafeFileHandle file)
    {
        var bytes = new byte[16];
        var head = new Mp4Box(bytes);
        long start = 0;
        for (var seen = 0; seen < MostOuterBoxes && RandomAccess.Read(file, bytes, start) >= 8; seen++)
        {
            var length = head.Number(0) == 1 ? head.Number(8, 8) : head.Number(0);
            if (length < 8 || length > RandomAccess.GetLength(file) - start)
            {
                break;
            }

            if (head.Says(4, "moov") && length <= LargestIndex)
            {
                var index = new byte[length - 8];
                RandomAccess.Read(file, index, start + 8);
                return new Mp4Box(index);
            }

            start += length;
        }

        throw new InvalidDataException("It is no MP4 file.");
    }

    /// <summary>Samples lie one behind the other in chunks, and a run of chunks holds equally many each.</summary>
    private static Mp4Sample[] Place(Mp4Box tables)
    {
        var sizes = tables.Find("stsz");
        var runs = tables.Find("stsc");
        var offsetLength = tables.Has("co64") ? 8 : 4;
        var chunks = tables.Find(offsetLength == 8 ? "co64" : "stco");
        var samples = new Mp4Sample[Within(sizes.Number(8), MostSamples)];
        for (int placed = 0, chunk = 0, run = 0; placed < samples.Length; chunk++)
        {
            run += run + 1 < runs.Number(4) && runs.Number(8 + (12 * (run + 1))) <= chunk + 1 ? 1 : 0;
            var offset = chunks.Number(8 + (offsetLength * chunk), offsetLength);
            for (var left = runs.Number(12 + (12 * run)); left > 0 && placed < samples.Length; left--)
            {
                var length = Within(sizes.Number(4) is > 0 and var shared ? shared : sizes.Number(12 + (4 * placed)), LargestSample);
                samples[placed++] = new Mp4Sample(offset, length, Time: 0);
                offset += length;
            }
        }

        return samples;
    }

    private static int Within(long count, int most) =>
        count > 0 && count <= most ? (int)count : throw new InvalidDataException($"Its index claims {count} where {most} is the limit.");

    private void ReadSetUp(Mp4Box setUp)
    {
        PrefixLength = ((int)setUp.Number(4, 1) & 3) + 1;
        ReadSets(ReadSets(5, countMask: 0x1F), countMask: 0xFF);

        long ReadSets(long at, int countMask)
        {
            for (var left = setUp.Number(at++, 1) & countMask; left > 0; left--)
            {
                ParameterSets.Add(setUp.Part(at + 2, setUp.Number(at, 2)).Bytes);
                at += 2 + ParameterSets[^1].Length;
            }

            return at;
        }
    }

    private double SetTimes(Mp4Box runs, double ticksASecond)
    {
        var time = 0.0;
        for (int timed = 0, run = 0; timed < Samples.Length; run++)
        {
            for (var left = runs.Number(8 + (8 * run)); left > 0 && timed < Samples.Length; left--, timed++)
            {
                Samples[timed] = Samples[timed] with { Time = time };
                time += runs.Number(12 + (8 * run)) / ticksASecond;
            }
        }

        return time;
    }
}
