/*
 * Turns H.264 units into images through a native library, calling the decoder's functions by their
 * place in its table. The constructor creates and initialises the native object, Decode feeds it,
 * and Flush asks for pictures it still holds after the last Decode. Both pass the planes they get
 * to PictureOf, which converts them to RGBA in memory of its own. Dispose must be called to free
 * the native object, as there is no finaliser.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Video;

/// <summary>One native decoder, for one thread at a time. The object is C++: its first word points to its table of functions.</summary>
internal sealed unsafe class H264Decoder : IDisposable
{
    /// <summary>
    /// The slots are positions in the native table, so a wrong number would call another function
    /// with the wrong arguments.
    /// </summary>
    private const int InitialiseSlot = 0;
    private const int DecodeSlot = 3;
    private const int FlushSlot = 5;
    private const int SetOptionSlot = 8;
    private const int EndOfStreamOption = 1;
    private const int TraceLevelOption = 9;

    private readonly nint _library = Session.State<H264Library>().Handle;
    private void*** _decoder;

    /// <exception cref="NotSupportedException">The machine has no decoder.</exception>
    public H264Decoder()
    {
        void*** made = null;
        // With no library the test stops here, before an export is looked up in it.
        if (_library == 0 || ((delegate* unmanaged<void****, int>)NativeLibrary.GetExport(_library, "WelsCreateDecoder"))(&made) != 0)
        {
            throw new NotSupportedException("There is no H.264 decoder. On Debian it is the package libopenh264.");
        }

        // SetOption goes through this field, so it is set before the first call.
        _decoder = made;
        SetOption(TraceLevelOption, 0);
        var settings = new Settings { TopLayer = byte.MaxValue };
        ((delegate* unmanaged<void*, Settings*, int>)(*_decoder)[InitialiseSlot])(_decoder, &settings);
    }

    /// <summary>Takes units with start codes. None when they were damaged, or the decoder holds the picture back for now.</summary>
    public SKImage? Decode(ReadOnlySpan<byte> units)
    {
        var planes = stackalloc byte*[3];
        Outcome outcome = default;
        var decode = (delegate* unmanaged<void*, byte*, int, byte**, Outcome*, int>)(*_decoder)[DecodeSlot];
        // The bytes are pinned only for the call. An empty span gives a null pointer and length 0.
        fixed (byte* first = units)
        {
            decode(_decoder, first, units.Length, planes, &outcome);
        }

        return PictureOf(outcome, planes);
    }

    /// <summary>After the last sample: the next picture that was held back, if any.</summary>
    public SKImage? Flush()
    {
        var planes = stackalloc byte*[3];
        Outcome outcome = default;
        SetOption(EndOfStreamOption, 1);
        ((delegate* unmanaged<void*, byte**, Outcome*, int>)(*_decoder)[FlushSlot])(_decoder, planes, &outcome);
        return PictureOf(outcome, planes);
    }

    public void Dispose()
    {
        if (_decoder != null)
        {
            ((delegate* unmanaged<void*, void>)NativeLibrary.GetExport(_library, "WelsDestroyDecoder"))(_decoder);
            // Makes a second Dispose do nothing.
            _decoder = null;
        }
    }

    private static SKImage? PictureOf(Outcome outcome, byte** planes)
    {
        if (outcome.HasPicture != 1 || planes[0] == null || planes[1] == null || planes[2] == null)
        {
            return null;
        }

        // Multiplied as long, because 65536 x 65536 would wrap to 0 as int and pass the check.
        if (outcome is not { Width: > 0, Height: > 0 } || (long)outcome.Width * outcome.Height > H264Units.MostPixels)
        {
            throw new InvalidDataException($"Its pictures have {outcome.Width} x {outcome.Height} pixels.");
        }

        using var pixels = new SKBitmap(new SKImageInfo(outcome.Width, outcome.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var rows = (uint*)pixels.GetPixels();
        for (var y = 0; y < outcome.Height; y++)
        {
            // Two rows of luma share one of chroma: rows 4 and 5 both read chroma row 2. Strides
            // are the decoder's and may be wider than the picture.
            var chroma = y / 2 * outcome.ChromaStride;
            var luma = y * outcome.LumaStride;
            Yuv.ToRgba(planes[0] + luma, planes[1] + chroma, planes[2] + chroma, rows + (y * outcome.Width), outcome.Width);
        }

        // An immutable bitmap lets the image share its pixels instead of copying them; they
        // outlive the bitmap's disposal.
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    private void SetOption(int option, int value) =>
        ((delegate* unmanaged<void*, int, int*, int>)(*_decoder)[SetOptionSlot])(_decoder, option, &value);

    [StructLayout(LayoutKind.Explicit, Size = 64)]
    private struct Settings
    {
        [FieldOffset(12)] public byte TopLayer;
    }

    /// <summary>
    /// Native code writes the whole struct, so Size must not be smaller than its own. Only the
    /// fields read here are declared, at their native offsets.
    /// </summary>
    [StructLayout(LayoutKind.Explicit, Size = 128)]
    private struct Outcome
    {
        [FieldOffset(0)] public int HasPicture;
        [FieldOffset(24)] public int Width;
        [FieldOffset(28)] public int Height;
        [FieldOffset(36)] public int LumaStride;
        [FieldOffset(40)] public int ChromaStride;
    }
}
