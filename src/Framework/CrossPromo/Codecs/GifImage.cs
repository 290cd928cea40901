using System.Runtime.InteropServices;
using Engine.Rendering;

namespace Kestrum.CrossPromo.Codecs;

[StructLayout(LayoutKind.Sequential)]
public readonly record struct GifColour(byte R, byte G, byte B, byte A);

/// <summary>One composed frame: the whole canvas, its bottom row first.</summary>
public sealed class GifImage
{
    public int width;
    public int height;
    public int delayInMilliseconds;
    public GifColour[] rawImage = [];

    public GifImage Clone() =>
        new() { width = width, height = height, delayInMilliseconds = delayInMilliseconds, rawImage = [.. rawImage] };

    /// <summary>A copy, which reaches the graphics card when it is first drawn.</summary>
    public Texture CreateTexture()
    {
        var texture = new Texture(width, height) { IsPixelated = true };
        texture.Fill(MemoryMarshal.AsBytes(rawImage.AsSpan()));
        return texture;
    }
}
