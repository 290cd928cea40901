/*
 * Recognises and measures Ogg Vorbis from its raw bytes, and decodes MP3 whole into a clip.
 * Measuring decodes no audio, so its numbers come straight from the file and are range-checked
 * before they are returned. Both routes report unusable data as InvalidDataException.
 */
using System.Buffers.Binary;
using NLayer;

namespace Engine.Sound;

internal static class SoundFormats
{
    private const int PageHeaderSize = 27;

    // A short clip is decoded whole, and its header alone says how large that is.
    private const int MostChannels = 8;
    private const int HighestRate = 192_000;

    public static bool IsOgg(ReadOnlySpan<byte> bytes) => bytes.StartsWith("OggS"u8);

    /// <summary>Reads the first and the last page only; opening a decoder would cost milliseconds for every clip of a scene.</summary>
    public static (int Channels, int SampleRate, int Frames) MeasureVorbis(ReadOnlySpan<byte> bytes)
    {
        var header = bytes[..Math.Min(bytes.Length, 512)].IndexOf("\u0001vorbis"u8);
        // The cut lets a match start no later than 27 bytes before the end, so a whole page header
        // follows it.
        var lastPage = bytes[..Math.Max(0, bytes.Length - PageHeaderSize + 5)].LastIndexOf("OggS\0"u8);
        // Keeps the channel byte at 11 and the four rate bytes at 12 to 15 ahead of the last page.
        if (header >= 0 && lastPage > header + 16)
        {
            var (channels, rate) = (bytes[header + 11], BinaryPrimitives.ReadInt32LittleEndian(bytes[(header + 12)..]));
            // The page's granule position, which in Vorbis counts frames up to there, hence the
            // length.
            var frames = BinaryPrimitives.ReadInt64LittleEndian(bytes[(lastPage + 6)..]);
            // The last test keeps frames times channels within an int.
            if (channels is > 0 and <= MostChannels && rate is > 0 and <= HighestRate && frames > 0 && frames < int.MaxValue / channels)
            {
                return (channels, rate, (int)frames);
            }
        }

        throw new InvalidDataException("The Ogg file is damaged or holds no Vorbis sound.");
    }

    public static Clip DecodeMp3(byte[] bytes)
    {
        try
        {
            using var file = new MpegFile(new MemoryStream(bytes));
            var samples = new List<float>();
            var block = new float[8192];
            for (int count; (count = file.ReadSamples(block, 0, block.Length)) > 0;)
            {
                samples.AddRange(block.AsSpan(0, count));
            }

            // Copied to an array of exactly the decoded length.
            return new Clip([.. samples], file.Channels, file.SampleRate);
        }
        catch (Exception failure)
        {
            throw new InvalidDataException("The sound is neither Ogg Vorbis nor a readable MP3.", failure);
        }
    }
}
