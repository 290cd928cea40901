using System.Runtime.InteropServices;
using Engine.Hosting;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Rendering;

/// <summary>A picture that code paints, for a raw picture or a material. It starts see-through.</summary>
public sealed class Texture(int width, int height) : Asset, IPictureSource
{
    private readonly SKColor[] _pixels = new SKColor[width * height];
    private SKImage? _image;
    private bool _isRepainted;

    public int Width => width;

    public int Height => height;

    /// <summary>A raw picture that enlarges it shows its pixels as blocks.</summary>
    public bool IsPixelated { get; init; }

    /// <summary>Good until it is asked for again after a repaint: don't keep it.</summary>
    public SKImage Image
    {
        get
        {
            if (_isRepainted)
            {
                DropPicture();
            }

            var layout = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
            return _image ??= SKImage.FromPixelCopy(layout, MemoryMarshal.AsBytes(_pixels.AsSpan()));
        }
    }

    /// <summary>The copy of <see cref="Image"/> that materials draw with.</summary>
    internal GpuObject? Uploaded { get; set; }

    /// <summary>Counts from the bottom left.</summary>
    public void SetPixel(int x, int y, Colour colour)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)x, (uint)width);
        _pixels[((height - 1 - y) * width) + x] = new SKColor(colour.ToArgb());
        _isRepainted = true;
    }

    /// <summary>Row by row, the bottom one first.</summary>
    public void Fill(ReadOnlySpan<Colour> colours)
    {
        for (var i = 0; i < colours.Length; i++)
        {
            SetPixel(i % width, i / width, colours[i]);
        }
    }

    /// <summary>The same with four bytes a pixel: red, green, blue and alpha.</summary>
    public void Fill(ReadOnlySpan<byte> rgba)
    {
        for (var y = 0; y < height; y++)
        {
            var row = rgba.Slice(4 * width * (height - 1 - y), 4 * width);
            for (var x = 0; x < width; x++)
            {
                _pixels[(y * width) + x] = new SKColor(row[4 * x], row[(4 * x) + 1], row[(4 * x) + 2], row[(4 * x) + 3]);
            }
        }

        _isRepainted = true;
    }

    protected override void OnDestroyed() => DropPicture();

    // The collector sees only two small handles, and would let hundreds of pictures pile up behind them.
    private void DropPicture()
    {
        _image?.Dispose();
        _image = null;
        Uploaded?.Dispose();
        Uploaded = null;
        _isRepainted = false;
    }
}
