using System.Runtime.InteropServices;
using Engine.Ui;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Rendering;

/// <summary>A picture that code paints, for a raw picture or a material. It starts see-through.</summary>
public sealed class Texture(int width, int height) : Asset, IPictureSource
{
    private readonly SKColor[] _pixels = new SKColor[width * height];
    private SKImage? _image;

    public int Width => width;

    public int Height => height;

    public SKImage Image => _image ??=
        SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Unpremul),
            MemoryMarshal.AsBytes(_pixels.AsSpan()));

    /// <summary>Counts from the bottom left.</summary>
    public void SetPixel(int x, int y, Colour colour)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)x, (uint)width);
        (_pixels[((height - 1 - y) * width) + x], _image) = (new SKColor(colour.ToArgb()), null);
    }

    /// <summary>Row by row, the bottom one first.</summary>
    public void Fill(ReadOnlySpan<Colour> colours)
    {
        for (var i = 0; i < colours.Length; i++)
        {
            SetPixel(i % width, i / width, colours[i]);
        }
    }
}
