using Engine.Rendering.Drawing;
using Engine.Ui.Painting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Hosting;

/// <summary>The orders within <see cref="FrameStep.Draw"/>.</summary>
public static class DrawOrder
{
    public const int Clear = -1000;

    /// <summary>Cameras whose pictures the interface shows.</summary>
    public const int Films = 100;

    public const int Ui = 200;
    public const int World = 300;
    public const int Present = 1000;
}

/// <summary>
/// The one GL context, shared by the 3D renderer and Skia, and the picture that both draw into. Skia has the context
/// by default; raw GL calls stand between <see cref="BeginGl"/> and <see cref="EndGl"/>. The picture outlasts the frame:
/// whoever changes a part of it begins with <see cref="BeginWorld"/> or <see cref="BeginInterface"/>.
/// </summary>
public sealed class GraphicsDevice
{
    // Left alone, Skia keeps every picture that it has ever drawn until they are 256 MB.
    private const long UnusedPictureMilliseconds = 3000;

    // The same goes for 32 MB of unpacked pictures, which nobody asks for again once the card has them.
    private const long UnpackedPictureBytes = 4 << 20;

    // The first text takes half of this at once, and more than five thousand letters fit in.
    private const int GlyphBytes = 2 << 20;

    private static readonly string[] SoftwareRenderers = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "Basic Render"];

    private readonly GRGlInterface _skiaFunctions;
    private FrameSurface? _frame;
    private long _drawsBeforeFrame;
    private bool _wantsWholeFrame = true;
    private bool _hasRepaintedAll;
    private bool _goesOnWithShown;
    private ((int X, int Y) Origin, Colour Page) _frameOfWindow;
    private double _frameBegan;

    internal GraphicsDevice(Func<string, nint> findFunction)
    {
        Gl = GL.GetApi(name => DrawCounter.Wrap(name, ShaderLinks.Wrap(name, findFunction)));

        // A GLX context answers every name with an address, and Skia would call those of EGL.
        _skiaFunctions = GRGlInterface.CreateOpenGl(name =>
            name.StartsWith("egl", StringComparison.Ordinal) ? 0 : DrawCounter.Wrap(name, ShaderLinks.Wrap(name, findFunction)))
            ?? throw DisplayException.NoOpenGl("the driver lacks functions that 2D drawing needs");
        var limits = new GRContextOptions { GlyphCacheTextureMaximumBytes = GlyphBytes };
        Skia = GRContext.CreateGl(_skiaFunctions, limits) ?? throw DisplayException.NoOpenGl("2D drawing could not be started on it");
        Renderer = Gl.GetStringS(StringName.Renderer);
        Version = Gl.GetStringS(StringName.Version);
        SKGraphics.SetResourceCacheTotalByteLimit(UnpackedPictureBytes);
        IsSoftware = SoftwareRenderers.Any(name => Renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Always there inside the draw step. Elsewhere it may be none: a test gets one with its first screenshot.</summary>
    public static GraphicsDevice? Current => Session.Find<GraphicsDevice>();

    public GL Gl { get; }

    public GRContext Skia { get; }

    /// <summary>The picture's lower layer: RGBA8 holding sRGB values. Cameras bring their own depth. Replaced with the screen's size.</summary>
    public uint Framebuffer => Frame.World.Framebuffer;

    /// <summary>Its upper layer, in pixels from the top left. Ask for it in every frame.</summary>
    public SKCanvas Canvas => Frame.Surface.Canvas;

    /// <summary>Both layers were emptied for this frame, so everybody draws everything.</summary>
    public bool IsWholeFrame { get; private set; }

    /// <summary>What the window doesn't show yet, in pixels from the top left.</summary>
    internal Damage News { get; } = new();

    /// <summary>When the interface was last drawn all over, as when a screen comes or goes.</summary>
    internal double RepaintedAllAt { get; private set; }

    public int Width => Frame.Width;

    public int Height => Frame.Height;

    public string Renderer { get; }

    public string Version { get; }

    /// <summary>The processor does the drawing, so every pixel counts.</summary>
    public bool IsSoftware { get; }

    // The window's first picture needs none of it.
    private FrameSurface Frame => _frame ??= new FrameSurface(this, Screen.Width, Screen.Height);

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
        Gl.Disable(EnableCap.DepthTest);
        Gl.Disable(EnableCap.CullFace);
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

    /// <summary>Empties the lower layer, or says which part of it will be replaced, in pixels from the bottom left. After <see cref="BeginGl"/>.</summary>
    public void BeginWorld(Rect? part = null)
    {
        if (part is { } area)
        {
            News.Add(new SKRect(area.X, Height - area.Max.Y, area.Max.X, Height - area.Y));
            return;
        }

        News.Add(SKRect.Create(Width, Height));
        ClearToPage();
    }

    /// <summary>Empties an area of the upper layer, and gives the canvas clipped to it.</summary>
    public SKCanvas BeginInterface(SKRectI area)
    {
        News.Add(area);
        _hasRepaintedAll |= area.Width >= Width && area.Height >= Height;
        Canvas.RestoreToCount(1);
        Canvas.ResetMatrix();
        Canvas.Save();
        Canvas.ClipRect(area);
        Canvas.Clear(SKColors.Transparent);
        return Canvas;
    }

    /// <summary>The next frame begins with an empty picture.</summary>
    public void ForgetPicture() => _wantsWholeFrame = true;

    /// <summary>Ties a GL object to a managed one: it is deleted once that has been disposed or collected.</summary>
    public GpuObject Own(GpuKind kind, uint id) => new(Garbage, kind, id);

    public GraphicsLimits ReadLimits() => GraphicsLimits.Of(Gl);

    /// <summary>A copy of the last frame.</summary>
    public SKBitmap ReadPicture()
    {
        BeginGl();
        using var joined = new TargetBuffer(this, Width, Height);
        Frame.JoinInto(joined.Framebuffer, 0, 0);
        return Read(joined.Framebuffer, (0, 0));
    }

    /// <summary>What the window will show next, or after a swap whatever the driver goes on with.</summary>
    internal SKBitmap ReadWindow()
    {
        BeginGl();
        return Read(0, Screen.Origin);
    }

    internal void BeginFrame()
    {
        Tempo.Current.BeginDrawing();
        _drawsBeforeFrame = DrawCounter.Total;
        _frameBegan = FramePacer.Now;
        if ((Width, Height) != (Screen.Width, Screen.Height))
        {
            BeginGl();
            _frame?.Dispose();
            _frame = null;
            _wantsWholeFrame = true;
        }

        Garbage.Empty(Gl);
        IsWholeFrame = _wantsWholeFrame;
        _wantsWholeFrame = false;
        if (IsWholeFrame)
        {
            BeginGl();
            BeginWorld();
            EndGl();
            BeginInterface(SKRectI.Create(Width, Height));
        }
    }

    /// <summary>The window may have lost what it showed.</summary>
    internal void ShowAnew()
    {
        _frameOfWindow = default;
        News.Add(SKRect.Create(Width, Height));
    }

    /// <summary>Before anything else is drawn.</summary>
    internal void ClearWindow()
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        ClearTo(Screen.FirstPageColour);
        EndGl();
    }

    /// <summary>
    /// Shows the window's first picture, and learns from it whether the driver goes on with what it has shown, as software does, or hands
    /// out an older picture.
    /// </summary>
    internal void ShowFirst(GameWindow window)
    {
        Gl.Finish();
        var drawn = ReadRow();
        window.Swap();
        _goesOnWithShown = IsSoftware && ReadRow().AsSpan().SequenceEqual(drawn);

        byte[] ReadRow()
        {
            var row = new byte[4 * window.PixelSize.Width];
            Gl.ReadPixels<byte>(0, window.PixelSize.Height / 2, (uint)window.PixelSize.Width, 1, PixelFormat.Rgba, PixelType.UnsignedByte, row);
            return row;
        }
    }

    /// <summary>Puts what has changed of the picture into the window's back buffer.</summary>
    internal void EndFrame()
    {
        DrawCalls = 0;
        if (News.Areas is [])
        {
            return;
        }

        BeginGl();
        DrawCalls = (int)(DrawCounter.Total - _drawsBeforeFrame);
        var (x, y) = Screen.Origin;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        if (!_goesOnWithShown || _frameOfWindow != (Screen.Origin, Screen.PageColour))
        {
            _frameOfWindow = (Screen.Origin, Screen.PageColour);
            News.Add(SKRect.Create(Width, Height));
            ClearToPage();
        }

        Gl.Enable(EnableCap.ScissorTest);
        foreach (var area in News.Areas)
        {
            Gl.Scissor(x + area.Left, y + Height - area.Bottom, (uint)area.Width, (uint)area.Height);
            Frame.JoinInto(0, x, y);
        }

        Gl.Disable(EnableCap.ScissorTest);
        EndGl();

        // Only now is it known what the screen still needs.
        if (_hasRepaintedAll)
        {
            _hasRepaintedAll = false;
            RepaintedAllAt = _frameBegan;
            Skia.PurgeUnusedResources(UnusedPictureMilliseconds);
        }
    }

    /// <summary>Frees the pictures that the last repaint of the whole screen did not need.</summary>
    internal void DropHiddenPictures() => Skia.PurgeUnusedResources((long)((FramePacer.Now - RepaintedAllAt) * 1000));

    /// <summary>
    /// A software driver has several pictures under way. Each of those places holds on to what it last worked at, even to deleted pictures,
    /// until it is needed again. So one gets plenty to do, namely what the window shows already, and meanwhile the others a pixel each.
    /// </summary>
    internal void LetGoOfDeleted()
    {
        const int Places = 8, PicturesToBeBusy = 10;
        if (!IsSoftware)
        {
            return;
        }

        BeginGl();
        using var pixel = new TargetBuffer(this, 1, 1);
        using var other = new TargetBuffer(this, 1, 1);

        // Without blending, the driver would only draw the last picture.
        Gl.Enable(EnableCap.Blend);
        Gl.BlendFunc(BlendingFactor.One, BlendingFactor.Zero);
        for (var picture = 0; picture < PicturesToBeBusy; picture++)
        {
            Frame.JoinInto(0, Screen.Origin.X, Screen.Origin.Y);
        }

        for (var place = 0; place < Places; place++)
        {
            Gl.BindFramebuffer(FramebufferTarget.Framebuffer, (place % 2 == 0 ? pixel : other).Framebuffer);
            Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        // Else the next frame would find them all taken, and open more.
        Gl.Finish();
        EndGl();
    }

    /// <summary>After the session has ended, so that whatever it held could still reach GL while it was disposed.</summary>
    internal void Close()
    {
        _frame?.Dispose();
        Garbage.Empty(Gl);
        Skia.AbandonContext(releaseResources: true);
        Skia.Dispose();
        _skiaFunctions.Dispose();
        Gl.Dispose();
    }

    private unsafe SKBitmap Read(uint framebuffer, (int X, int Y) corner)
    {
        var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var rows = new byte[picture.ByteCount];
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Gl.ReadPixels<byte>(corner.X, corner.Y, (uint)Width, (uint)Height, PixelFormat.Rgba, PixelType.UnsignedByte, rows);
        EndGl();

        var pixels = new Span<byte>((void*)picture.GetPixels(), picture.ByteCount);
        for (var y = 0; y < Height; y++)
        {
            rows.AsSpan(y * picture.RowBytes, picture.RowBytes).CopyTo(pixels[((Height - 1 - y) * picture.RowBytes)..]);
        }

        return picture;
    }

    private void ClearToPage() => ClearTo(Screen.PageColour);

    private void ClearTo(Colour page)
    {
        Gl.ClearColor(page.R, page.G, page.B, 1f);
        Gl.Clear(ClearBufferMask.ColorBufferBit);
    }
}
