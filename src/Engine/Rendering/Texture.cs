using System.Runtime.InteropServices;
using Engine.Hosting;
using Engine.Ui;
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
