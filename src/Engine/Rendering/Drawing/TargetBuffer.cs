using Engine.Hosting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Rendering.Drawing;

/// <summary>A framebuffer of one premultiplied colour texture, which starts see-through.</summary>
internal sealed class TargetBuffer : IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly GpuObject _framebuffer;
    private readonly GpuObject _texture;
    private SKImage? _image;

    public unsafe TargetBuffer(GraphicsDevice device, int width, int height)
    {
        var gl = device.Gl;
        _device = device;
        Width = width;
        Height = height;
        _texture = TextureCache.Create(device, width, height, null);
        _framebuffer = device.Own(GpuKind.Framebuffer, gl.GenFramebuffer());
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture, 0);
        gl.ClearColor(0f, 0f, 0f, 0f);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    // Skia's objects may be let go of on the drawing thread only.
    ~TargetBuffer() => ReleaseImage();

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer => _framebuffer.Id;

    public uint Texture => _texture.Id;

    /// <summary>The very texture, lent to Skia.</summary>
    public SKImage Image => _image ??= Lend();

    /// <summary>The frame's drawing in which a camera last drew into it.</summary>
    public long DrawnIn { get; set; }

    /// <summary>Which pixels that was, from the bottom left.</summary>
    public Rect DrawnPart { get; set; }

    public void Dispose()
    {
        ReleaseImage();
        _framebuffer.Dispose();
        _texture.Dispose();
        GC.SuppressFinalize(this);
    }

    private SKImage Lend()
    {
        using var texture = new GRBackendTexture(Width, Height, false,
            new GRGlTextureInfo((uint)TextureTarget.Texture2D, Texture, (uint)InternalFormat.Rgba8));
        var image = SKImage.FromTexture(_device.Skia, texture, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888, SKAlphaType.Premul);
#pragma warning disable CA1816 // The image's own finaliser would run on the wrong thread; this object's hands it to the right one.
        GC.SuppressFinalize(image);
#pragma warning restore CA1816
        return image;
    }

    private void ReleaseImage()
    {
        if (Interlocked.Exchange(ref _image, null) is { } image)
        {
            _device.Garbage.Add(image);
        }
    }
}
