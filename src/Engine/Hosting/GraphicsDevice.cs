using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>The orders within <see cref="FrameStep.Draw"/>.</summary>
public static class DrawOrder
{
    public const int Clear = -1000;
    public const int World = 100;
    public const int Ui = 200;
    public const int Present = 1000;
}

/// <summary>
/// The one GL context, shared by the 3D renderer and Skia, and the picture that both draw into. Skia has the context
/// by default; raw GL calls stand between <see cref="BeginGl"/> and <see cref="EndGl"/>.
/// </summary>
public sealed class GraphicsDevice
{
    // Left alone, Skia keeps every picture that it has ever drawn until they are 256 MB.
    private const long UnusedPictureMilliseconds = 3000;

    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "Basic Render"];

    private readonly GRGlInterface _skiaFunctions;
    private FrameSurface _frame;
    private long _drawsBeforeFrame;

    internal GraphicsDevice(Func<string, nint> findFunction)
    {
        Gl = GL.GetApi(name => DrawCounter.Wrap(name, findFunction(name)));

        // A GLX context answers every name with an address, and Skia would call those of EGL.
        _skiaFunctions = GRGlInterface.CreateOpenGl(name =>
            name.StartsWith("egl", StringComparison.Ordinal) ? 0 : DrawCounter.Wrap(name, findFunction(name)))
            ?? throw DisplayException.NoOpenGl("the driver lacks functions that 2D drawing needs");
        Skia = GRContext.CreateGl(_skiaFunctions) ?? throw DisplayException.NoOpenGl("2D drawing could not be started on it");
        Renderer = Gl.GetStringS(StringName.Renderer);
        Vendor = Gl.GetStringS(StringName.Vendor);
        Version = Gl.GetStringS(StringName.Version);
        IsSoftware = SoftwareRenderers.Any(name => Renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
        _frame = new FrameSurface(Gl, Skia, Screen.Width, Screen.Height);
    }

    /// <summary>Always there inside the draw step. Elsewhere it may be none: a test gets one with its first screenshot.</summary>
    public static GraphicsDevice? Current => Session.Find<GraphicsDevice>();

    public GL Gl { get; }

    public GRContext Skia { get; }

    /// <summary>
    /// The picture: RGBA8 holding sRGB values, with a stencil for Skia; cameras bring their own depth. Replaced when the screen's size changes.
    /// </summary>
    public uint Framebuffer => _frame.Framebuffer;

    /// <summary>The same picture for Skia, in pixels from the top left. Ask for it in every frame.</summary>
    public SKCanvas Canvas => _frame.Surface.Canvas;

    /// <summary>The surface behind <see cref="Canvas"/>, for effects that read what has been drawn so far.</summary>
    public SKSurface Surface => _frame.Surface;

    public int Width => _frame.Width;

    public int Height => _frame.Height;

    public string Renderer { get; }

    public string Vendor { get; }

    public string Version { get; }

    /// <summary>The processor does the drawing, so every pixel counts.</summary>
    public bool IsSoftware { get; }

    /// <summary>The GL draw calls of the last finished frame, Skia's included. They are counted where they reach the driver.</summary>
    public int DrawCalls { get; private set; }

    public GpuGarbage Garbage { get; } = new();

    /// <summary>
    /// Sends off what Skia has recorded and hands over plain GL state, with the picture bound and the viewport on all of it.
    /// </summary>
    public void BeginGl()
    {
        Skia.Flush();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, Framebuffer);
        Gl.Viewport(0, 0, (uint)Width, (uint)Height);
        Gl.Disable(EnableCap.ScissorTest);
        Gl.Disable(EnableCap.StencilTest);
        Gl.Disable(EnableCap.Blend);
        Gl.Disable(EnableCap.FramebufferSrgb);
        Gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        Gl.ColorMask(true, true, true, true);
        Gl.DepthMask(true);
        Gl.StencilMask(0xFF);
        Gl.BindVertexArray(0);
        Gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        Gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        Gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        Gl.PixelStore(PixelStoreParameter.PackRowLength, 0);
        Gl.ActiveTexture(TextureUnit.Texture0);

        // Skia leaves sampler objects bound, and they win over a texture's own filter and wrap.
        for (var unit = 0u; unit < 16; unit++)
        {
            Gl.BindSampler(unit, 0);
        }
    }

    /// <summary>Gives the context back to Skia, which then assumes nothing about its state.</summary>
    public void EndGl() => Skia.ResetContext();

    /// <summary>Ties a GL object to a managed one: it is deleted once that has been disposed or collected.</summary>
    public GpuObject Own(GpuKind kind, uint id) => new(Garbage, kind, id);

    public GraphicsLimits ReadLimits() => GraphicsLimits.Of(Gl);

    /// <summary>A copy of the last frame.</summary>
    public unsafe SKBitmap ReadPicture()
    {
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var rows = new byte[picture.ByteCount];
        BeginGl();
        Gl.ReadPixels<byte>(0, 0, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        EndGl();

        // The window ignores the picture's alpha, so the copy does too.
        for (var alpha = 3; alpha < rows.Length; alpha += 4)
        {
            rows[alpha] = byte.MaxValue;
        }

        var pixels = new Span<byte>((void*)picture.GetPixels(), picture.ByteCount);
        for (var y = 0; y < Height; y++)
        {
            rows.AsSpan(y * picture.RowBytes, picture.RowBytes).CopyTo(pixels[((Height - 1 - y) * picture.RowBytes)..]);
        }

        return picture;
    }

    internal void BeginFrame()
    {
        _drawsBeforeFrame = DrawCounter.Total;
        if ((Width, Height) != (Screen.Width, Screen.Height))
        {
            _frame.Dispose();
            _frame = new FrameSurface(Gl, Skia, Screen.Width, Screen.Height);
        }

        Garbage.Empty(Gl);
        Skia.PurgeUnusedResources(UnusedPictureMilliseconds);
        BeginGl();
        ClearToPage();
        EndGl();
        Canvas.RestoreToCount(1);
        Canvas.ResetMatrix();
    }

    internal void ClearWindow()
    {
        BeginGl();
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        ClearToPage();
        EndGl();
    }

    /// <summary>Copies the picture into the window's back buffer.</summary>
    internal void EndFrame()
    {
        BeginGl();
        DrawCalls = (int)(DrawCounter.Total - _drawsBeforeFrame);
        var (x, y) = Screen.Origin;
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, 0);
        ClearToPage();
        Gl.BlitFramebuffer(0, 0, Width, Height, x, y, x + Width, y + Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        EndGl();
    }

    /// <summary>After the session has ended, so that whatever it held could still reach GL while it was disposed.</summary>
    internal void Close()
    {
        Garbage.Empty(Gl);
        _frame.Dispose();
        Skia.AbandonContext(releaseResources: true);
        Skia.Dispose();
        _skiaFunctions.Dispose();
        Gl.Dispose();
    }

    private void ClearToPage()
    {
        var page = Screen.PageColour;
        Gl.ClearColor(page.R, page.G, page.B, 1f);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }
}
