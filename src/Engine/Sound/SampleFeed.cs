/*
 * Supplies decoded audio as a forward stream that can be repositioned. Fill is the shared loop: it
 * calls the subclass's Read until the block is full, and MoveTo(0) when a looping clip runs out.
 * MemoryFeed walks an array that is already decoded, while VorbisFeed decodes as it reads.
 * Positions count frames, one sample per channel; block lengths and return values count single
 * floats. Each feed keeps its own unlocked position, so one caller at a time may use it.
 */
using NVorbis;

namespace Engine.Sound;

/// <summary>Reads a clip's interleaved samples from front to back.</summary>
internal abstract class SampleFeed : IDisposable
{
    /// <summary>Fills the block, going on at the first sample after the last if asked. Returns how many samples there were.</summary>
    public int Fill(Span<float> block, bool loop)
    {
        var filled = 0;
        for (var justRewound = false; filled < block.Length;)
        {
            var count = Read(block[filled..]);
            // A second empty read straight after a rewind means the clip has no samples; without
            // this check a loop would spin forever.
            if (count == 0 && (!loop || justRewound))
            {
                break;
            }

            filled += count;
            justRewound = count == 0;
            if (justRewound)
            {
                MoveTo(0);
            }
        }

        return filled;
    }

    public abstract void MoveTo(long frame);

    public virtual void Dispose()
    {
    }

    protected abstract int Read(Span<float> block);
}

internal sealed class MemoryFeed(float[] samples, int channels, long frame) : SampleFeed
{
    /// <summary>
    /// Counted in floats and capped at the array's end, where Read returns 0.
    /// </summary>
    private int _at = (int)Math.Min(frame * channels, samples.Length);

    public override void MoveTo(long frame) => _at = (int)Math.Min(frame * channels, samples.Length);

    protected override int Read(Span<float> block)
    {
        var count = Math.Min(block.Length, samples.Length - _at);
        samples.AsSpan(_at, count).CopyTo(block);
        _at += count;
        return count;
    }
}

internal sealed class VorbisFeed : SampleFeed
{
    private readonly byte[] _bytes;
    private readonly int _channels;
    private readonly int _frames;
    private VorbisReader _reader;
    private long _frame;

    public VorbisFeed(byte[] bytes, int channels, int frames, long frame)
    {
        _bytes = bytes;
        _channels = channels;
        _frames = frames;
        _reader = OpenReader();
        MoveTo(frame);
    }

    // Decoding up to the frame is exact to the sample, which a loop's seam needs.
    public override void MoveTo(long frame)
    {
        // The reader is only run forwards, so going back means a new one from frame 0.
        if (frame < _frame)
        {
            _reader.Dispose();
            _reader = OpenReader();
            _frame = 0;
        }

        Span<float> skipped = stackalloc float[256 * _channels];
        // Decodes and discards up to 256 frames at a time: 0 to 600 takes 256, 256, then 88. An
        // early end stops it.
        while (_frame < frame && Read(skipped[..((int)Math.Min(256, frame - _frame) * _channels)]) > 0)
        {
        }
    }

    public override void Dispose()
    {
        _reader.Dispose();
        base.Dispose();
    }

    protected override int Read(Span<float> block)
    {
        // Never reads past the stated frame count, even if the decoder has more; at the end this
        // is 0, which Fill takes as the end.
        var wanted = (int)Math.Min(block.Length, (_frames - _frame) * _channels);
        var count = wanted > 0 ? _reader.ReadSamples(block[..wanted]) : 0;
        _frame += count / _channels;
        return count;
    }

    private VorbisReader OpenReader() => new(new MemoryStream(_bytes), closeOnDispose: true);
}
