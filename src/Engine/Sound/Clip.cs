namespace Engine.Sound;

/// <summary>
/// A sound. Loading reads only its length: a short one is decoded when first heard, a long one while it plays.
/// Samples run from −1 to 1, channels interleaved; a frame is one sample of each channel.
/// </summary>
public sealed class Clip : Asset
{
    private const float LongestKeptDecoded = 20f;

    private readonly Lazy<float[]> _samples;
    private readonly Func<byte[]>? _readVorbis;

    /// <summary>A clip over these very samples.</summary>
    public Clip(float[] samples, int channels, int sampleRate)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(channels);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(sampleRate);
        Channels = channels;
        SampleRate = sampleRate;
        FrameCount = samples.Length / channels;
        _samples = new(samples);
    }

    private Clip(byte[] vorbis, Func<byte[]> readAgain)
    {
        _readVorbis = readAgain;
        (Channels, SampleRate, FrameCount) = SoundFormats.MeasureVorbis(vorbis);
        _samples = new(DecodeWhole);
    }

    public int Channels { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    /// <summary>In seconds.</summary>
    public float Length => (float)FrameCount / SampleRate;

    public override long MemorySize => _samples.IsValueCreated ? (long)_samples.Value.Length * sizeof(float) : 0;

    /// <summary>All samples, to read or to change for everyone who plays the clip. Asking decodes the whole clip.</summary>
    public Span<float> Samples => _samples.Value;

    /// <summary>Reads Ogg Vorbis or MP3, whichever it is. Any thread.</summary>
    /// <exception cref="InvalidDataException">It is neither, or it is damaged.</exception>
    public static Clip Decode(byte[] bytes) => Decode(bytes, () => bytes);

    /// <param name="bytes">The whole file.</param>
    /// <param name="readAgain">Gives them again whenever the clip begins to play, so that silent music takes no memory.</param>
    internal static Clip Decode(byte[] bytes, Func<byte[]> readAgain) =>
        SoundFormats.IsOgg(bytes) ? new Clip(bytes, readAgain) : SoundFormats.DecodeMp3(bytes);

    /// <summary>A reader of its own that stands at a frame. May decode for a while. Any thread.</summary>
    internal SampleFeed Open(long frame) => _readVorbis is not null && Length > LongestKeptDecoded && !_samples.IsValueCreated
        ? new VorbisFeed(_readVorbis(), Channels, FrameCount, frame)
        : new MemoryFeed(_samples.Value, Channels, frame);

    private float[] DecodeWhole()
    {
        var samples = new float[FrameCount * Channels];
        using var feed = new VorbisFeed(_readVorbis!(), Channels, FrameCount, 0); // Only a clip with Vorbis bytes decodes.
        feed.Fill(samples, loop: false);
        return samples;
    }
}

[AssetImporter(".ogg", ".mp3")]
internal sealed class ClipImporter : IAssetImporter
{
    // What lies in a bundle may have left the machine by the time it is played.
    public Asset Import(AssetFile file)
    {
        var bytes = file.ReadAllBytes();
        return file.IsLoose ? Clip.Decode(bytes, file.ReadAllBytes) : Clip.Decode(bytes);
    }
}
