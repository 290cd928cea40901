/*
 * Pulls pictures out of a file one at a time, as Next is called. The constructor has the file
 * indexed and its parameter sets checked before a decoder exists, then queues those sets. Next
 * repacks samples and decodes them until a picture comes. Nothing here locks: VideoFeed runs one
 * worker at a time and disposes the reader only when none is working.
 */
using System.Buffers;
using Microsoft.Win32.SafeHandles;
using SkiaSharp;

namespace Engine.Video;

/// <summary>A picture and the second at which it is shown. Whoever takes it disposes it.</summary>
internal readonly record struct VideoFrame(SKImage Picture, double Time);

/// <summary>Gives the pictures of an MP4 file one after the other, on a worker. Damaged ones are left out.</summary>
internal sealed class VideoReader : IDisposable
{
    private readonly SafeFileHandle _file;
    private readonly Mp4Track _track;
    private readonly H264Decoder _decoder;
    private readonly ArrayBufferWriter<byte> _units = new();
    private byte[] _sample = [];
    private int _samplesRead;
    private int _framesGiven;

    /// <exception cref="InvalidDataException">Here and in <see cref="Next"/>, with a sentence about the file.</exception>
    public VideoReader(string path)
    {
        _file = File.OpenHandle(path, share: FileShare.Read | FileShare.Delete);
        try
        {
            _track = new Mp4Track(_file);
            H264Units.CheckParameterSets(_track.ParameterSets);
            _decoder = new H264Decoder();
        }
        catch
        {
            _file.Dispose();
            throw;
        }

        // The sets wait in the buffer, which is emptied only after a decode, and so go out in
        // front of the first sample's slices.
        _track.ParameterSets.ForEach(set => AddUnit(set.Span));
    }

    public double Duration => _track.Duration;

    private static ReadOnlySpan<byte> StartCode => [0, 0, 0, 1];

    /// <summary>None at the end.</summary>
    public VideoFrame? Next()
    {
        if (_framesGiven == _track.Samples.Length)
        {
            return null;
        }

        SKImage? picture = null;
        while (picture is null && _samplesRead < _track.Samples.Length)
        {
            AddSample(_track.Samples[_samplesRead++]);
            picture = _units.WrittenCount > 0 ? _decoder.Decode(_units.WrittenSpan) : null;
            _units.ResetWrittenCount();
        }

        // Still null only when the samples are used up; each call then gets one picture the
        // decoder held back.
        picture ??= _decoder.Flush();
        if (picture is null)
        {
            return _framesGiven > 0 ? null : throw new InvalidDataException("None of its pictures can be decoded.");
        }

        return new VideoFrame(picture, _track.Samples[_framesGiven++].Time);
    }

    public void Dispose()
    {
        _decoder.Dispose();
        _file.Dispose();
    }

    private void AddSample(Mp4Sample sample)
    {
        if (_sample.Length < sample.Length)
        {
            _sample = new byte[sample.Length];
        }

        // An eight-byte offset can come out negative and counts as nothing read. Only the bytes
        // just read are parsed, since the reused buffer may hold an older sample behind them.
        var read = sample.Offset < 0 ? 0 : RandomAccess.Read(_file, _sample.AsSpan(0, sample.Length), sample.Offset);
        for (var rest = new Mp4Box(_sample.AsMemory(0, read)); rest.Bytes.Length > _track.PrefixLength;)
        {
            // A length that runs past the sample is cut: with a prefix of 4, 10 bytes left and 20
            // claimed, the unit has 6. A length of 0 still moves on by the prefix, so the loop
            // ends.
            var length = Math.Min(rest.Number(0, _track.PrefixLength), rest.Bytes.Length - _track.PrefixLength);
            var unit = rest.Part(_track.PrefixLength, length).Bytes.Span;
            if (H264Units.IsSlice(unit))
            {
                AddUnit(unit);
            }

            rest = rest.From(_track.PrefixLength + length);
        }
    }

    private void AddUnit(ReadOnlySpan<byte> unit)
    {
        _units.Write(StartCode);
        _units.Write(unit);
    }
}
