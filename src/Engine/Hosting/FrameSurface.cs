/*
 * Holds the two GL framebuffers that a frame is drawn into and wraps the interface's one as a Skia
 * surface. The constructor makes both layers, gives the interface a stencil buffer and hands its
 * framebuffer to Skia. JoinInto then draws both textures into a framebuffer of the caller's
 * choice. GL and Skia share one context here, so the order of calls matters wherever one takes
 * over from the other.
 */
using Engine.Rendering.Drawing;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>The picture in two layers that outlast the frame: the 3D world, which GL draws, and over it the interface, which Skia does.</summary>
internal sealed class FrameSurface : IDisposable
{
    /// <summary>
    /// Must agree with the 8 stencil bits of Depth24Stencil8 below, since Skia is told this number.
    /// </summary>
    private const int StencilBits = 8;

    private readonly GraphicsDevice _device;
    private readonly GL _gl;
    private readonly GpuObject _stencil;
    private readonly GRBackendRenderTarget _target;

    public FrameSurface(GraphicsDevice device, int width, int height)
    {
        _device = device;
        _gl = device.Gl;
        // The size has to be set before NewLayer, which reads it.
        Width = width;
        Height = height;
        _gl.Disable(EnableCap.ScissorTest);
        World = NewLayer();
        // Made last so that its framebuffer is still the bound one: the stencil buffer is attached
        // to that, and the completeness check looks at that alone.
        Interface = NewLayer();
        _stencil = device.Own(GpuKind.Renderbuffer, _gl.GenRenderbuffer());
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _stencil.Id);
        _gl.RenderbufferStorage(RenderbufferTarget.Renderbuffer, InternalFormat.Depth24Stencil8, (uint)width, (uint)height);
        _gl.FramebufferRenderbuffer(
            FramebufferTarget.Framebuffer, FramebufferAttachment.DepthStencilAttachment, RenderbufferTarget.Renderbuffer, _stencil.Id);
        if (_gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) != GLEnum.FramebufferComplete)
        {
            throw DisplayException.NoOpenGl($"it can't hold a picture of {width} x {height}");
        }

        // Skia remembers GL's state, and the calls above changed it behind its back.
        device.Skia.ResetContext();
        _target = new GRBackendRenderTarget(
            width, height, 0, StencilBits, new GRGlFramebufferInfo(Interface.Framebuffer, (uint)InternalFormat.Rgba8));
        Surface = SKSurface.Create(device.Skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw DisplayException.NoOpenGl("2D drawing can't use its framebuffer");
    }

    public int Width { get; }

    public int Height { get; }

    public TargetBuffer World { get; }

    public TargetBuffer Interface { get; }

    /// <summary>The <see cref="Interface"/> for Skia.</summary>
    public SKSurface Surface { get; }

    private ShaderProgram Joiner => field ??= new ShaderProgram(_device, "screen", "layers");

    private GpuObject NoVertices => field ??= _device.Own(GpuKind.VertexArray, _gl.GenVertexArray());

    /// <summary>Draws both layers as one into a framebuffer, with their lower left corner at that place.</summary>
    public void JoinInto(uint framebuffer, int x, int y)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        _gl.Viewport(x, y, (uint)Width, (uint)Height);
        Joiner.Use();
        // The interface is read from texture unit 1. No unit is set for the world, because a
        // sampler starts out at unit 0.
        Joiner.Set("u_interface", 1);
        _gl.ActiveTexture(TextureUnit.Texture1);
        _gl.BindTexture(TextureTarget.Texture2D, Interface.Texture);
        _gl.ActiveTexture(TextureUnit.Texture0);
        _gl.BindTexture(TextureTarget.Texture2D, World.Texture);
        // A core profile draws nothing without a vertex array, even when the vertices carry no
        // data.
        _gl.BindVertexArray(NoVertices.Id);
        _gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }

    public void Dispose()
    {
        // Drawing that Skia still holds back must reach GL while the framebuffer exists; its
        // wrappers go next, and the GL objects under them last.
        _device.Skia.Flush();
        Surface.Dispose();
        _target.Dispose();
        World.Dispose();
        Interface.Dispose();
        _stencil.Dispose();
    }

    // It is only ever read pixel for pixel, which a software driver does far sooner without a filter.
    private TargetBuffer NewLayer()
    {
        var layer = new TargetBuffer(_device, Width, Height);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Nearest);
        _gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Nearest);
        return layer;
    }
}
