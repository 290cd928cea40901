using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>A framebuffer of the picture's size that GL and Skia both draw into.</summary>
internal sealed class FrameSurface : IDisposable
{
    private const int StencilBits = 8;

    private readonly GL _gl;
    private readonly GRContext _skia;
    private readonly uint _colour;
    private readonly uint _depth;
    private readonly GRBackendRenderTarget _target;

    public FrameSurface(GL gl, GRContext skia, int width, int height)
    {
        (_gl, _skia, Width, Height) = (gl, skia, width, height);
        Framebuffer = gl.GenFramebuffer();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        _colour = Attach(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        _depth = Attach(InternalFormat.Depth24Stencil8, FramebufferAttachment.DepthStencilAttachment);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
        {
            throw DisplayException.NoOpenGl($"it can't hold a picture of {width} x {height}");
        }

        skia.ResetContext();
        _target =
            new GRBackendRenderTarget(width, height, 0, StencilBits, new GRGlFramebufferInfo(Framebuffer, (uint)InternalFormat.Rgba8));
        Surface = SKSurface.Create(skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw DisplayException.NoOpenGl("2D drawing can't use its framebuffer");
    }

    public int Width { get; }

    public int Height { get; }

    public uint Framebuffer { get; }

    public SKSurface Surface { get; }

    public void Dispose()
    {
        _skia.Flush();
        Surface.Dispose();
        _target.Dispose();
        _gl.DeleteFramebuffer(Framebuffer);
        _gl.DeleteRenderbuffer(_colour);
        _gl.DeleteRenderbuffer(_depth);
    }

    private uint Attach(InternalFormat format, FramebufferAttachment place)
    {
        var buffer = _gl.GenRenderbuffer();
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        _gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, format, (uint)Width, (uint)Height);
        _gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, buffer);
        return buffer;
    }
}
