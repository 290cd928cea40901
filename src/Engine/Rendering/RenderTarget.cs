using Engine.Rendering.Drawing;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Rendering;

/// <summary>A picture on the graphics card that cameras draw into, and that a raw picture or a material shows without a copy.</summary>
public sealed class RenderTarget : DataAsset, IPictureSource
{
    private TargetBuffer? _buffer;
    private SKImage? _filling;

    public RenderTarget()
    {
    }

    public RenderTarget(int width, int height) => (Width, Height) = (width, height);

    /// <summary>In pixels. Changing the size clears the picture.</summary>
    public int Width { get; set; } = 256;

    public int Height { get; set; } = 256;

    /// <summary>Without depth, what is drawn later covers what was drawn before, however far away it is.</summary>
    public bool HasDepth { get; set; } = true;

    /// <summary>None until a camera has drawn into it, or it is filled.</summary>
    public SKImage? Image => _filling ?? _buffer?.Image;

    /// <summary>Rises whenever cameras have drawn into it.</summary>
    internal long Frame => _buffer?.DrawnIn ?? 0;

    /// <summary>What the last of these <see cref="Frame"/>s has changed, in shares of the picture from its bottom left.</summary>
    internal Rect Change => _buffer is not { } buffer ? default : new(
        buffer.DrawnPart.X / Width, buffer.DrawnPart.Y / Height, buffer.DrawnPart.Width / Width, buffer.DrawnPart.Height / Height);

    internal uint TextureId => _buffer?.Texture ?? 0;

    /// <summary>Makes it see-through, (0, 0, 0, 0), and gives back its graphics memory until a camera draws into it again.</summary>
    public void Clear()
    {
        _buffer?.Dispose();
        _buffer = null;
        _filling?.Dispose();
        _filling = null;
    }

    /// <summary>Takes over a finished picture, such as a video's, at its own size. The UI shows it; materials don't.</summary>
    public void Fill(SKImage picture)
    {
        Clear();
        _filling = picture;
    }

    internal TargetBuffer BufferOn(Hosting.GraphicsDevice device)
    {
        if (_buffer is null || (_buffer.Width, _buffer.Height) != (Width, Height))
        {
            Clear();
            _buffer = new TargetBuffer(device, Width, Height);
        }

        return _buffer;
    }

    protected override void OnDestroyed() => Clear();
}
