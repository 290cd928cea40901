namespace Engine.Video;

/// <summary>
/// What of a stranger's file may reach the native decoder: one description of the pictures, checked before anything is allocated by it,
/// and then only slices. A second description would have the decoder resize its buffers while they are in use.
/// </summary>
internal static class H264Units
{
    public const int MostPixels = 1920 * 1088;

    private const int Slice = 1;
    private const int KeySlice = 5;
    private const int SequenceSet = 7;
    private const int PictureSet = 8;

    private const int BaselineProfile = 66;
    private const int MainProfile = 77;
    private const int HighProfile = 100;
    private const int BlockPixels = 16 * 16;

    public static bool IsSlice(ReadOnlySpan<byte> unit) => TypeOf(unit) is Slice or KeySlice;

    /// <exception cref="InvalidDataException">With a sentence about the file.</exception>
    public static void CheckParameterSets(IReadOnlyList<ReadOnlyMemory<byte>> sets)
    {
        if (sets.Count == 0 || TypeOf(sets[0].Span) != SequenceSet || sets.Skip(1).Any(set => TypeOf(set.Span) != PictureSet))
        {
            throw new InvalidDataException("It doesn't describe its pictures exactly once.");
        }

        if (PixelsOf(new Bits(sets[0].Span[1..])) > MostPixels)
        {
            throw new InvalidDataException("Its pictures are too large.");
        }
    }

    /// <summary>None for a unit with a start code inside, behind which the decoder would find another.</summary>
    private static int? TypeOf(ReadOnlySpan<byte> unit) =>
        unit.IsEmpty || unit.IndexOf((ReadOnlySpan<byte>)[0, 0, 1]) >= 0 ? null : unit[0] & 0x1F;

    private static double PixelsOf(Bits set)
    {
        var profile = set.Read(8);
        Require(profile is BaselineProfile or MainProfile or HighProfile);
        set.Read(16); // Constraints and level.
        set.ReadNumber(); // The set's own number.
        if (profile == HighProfile)
        {
            Require(set.ReadNumber() == 1); // 4:2:0.
            Require(set.ReadNumber() == 0 && set.ReadNumber() == 0); // Eight bits of luma and of chroma.
            Require(set.Read(2) == 0); // Neither lossless, nor with matrices of its own.
        }

        set.ReadNumber(); // The width of frame numbers.
        var ordering = set.ReadNumber();
        Require(ordering is 0 or 2);
        if (ordering == 0)
        {
            set.ReadNumber(); // The width of order counts.
        }

        set.ReadNumber(); // Reference frames.
        set.Read(1); // Whether frame numbers have gaps.
        var blocks = (set.ReadNumber() + 1.0) * (set.ReadNumber() + 1.0);
        Require(set.Read(1) == 1); // Not interlaced.
        return blocks * BlockPixels;
    }

    private static void Require(bool isUsual)
    {
        if (!isUsual)
        {
            throw new InvalidDataException("Its kind of H.264 is not supported.");
        }
    }

    /// <summary>Reads from the highest bit on. A 3 behind two zeros is padding.</summary>
    private ref struct Bits(ReadOnlySpan<byte> bytes)
    {
        private readonly ReadOnlySpan<byte> _bytes = bytes;
        private int _position;

        private readonly bool IsAtPadding => _position % 8 == 0 && _position >= 16 && _bytes[((_position / 8) - 2)..] is [0, 0, 3, ..];

        public long Read(int count)
        {
            var value = 0L;
            for (; count > 0; count--, _position++)
            {
                _position += IsAtPadding ? 8 : 0;
                Require(_position / 8 < _bytes.Length);
                value = (value * 2) + ((_bytes[_position / 8] >> (7 - (_position % 8))) & 1);
            }

            return value;
        }

        /// <summary>As many zeros as it has further digits come first.</summary>
        public long ReadNumber()
        {
            var digits = 0;
            while (Read(1) == 0)
            {
                Require(++digits < 32);
            }

            return (1L << digits) - 1 + Read(digits);
        }
    }
}
