using Engine.Hosting;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>Where every camera draws before its picture is laid onto the screen or a target. It grows to the largest view, until the game rests.</summary>
internal sealed class WorkBuffer : IDisposable
{
    private readonly GraphicsDevice _device;
    private readonly GL _gl;
    private readonly List<GpuObject> _owned = [];
    private readonly uint _framebuffer;
    private readonly int _usedSamples;
    private TargetBuffer? _resolved;

    public WorkBuffer(GraphicsDevice device, int width, int height, int samples)
    {
        _device = device;
        _gl = device.Gl;
        Width = width;
        Height = height;
        Samples = samples;
        _usedSamples = Math.Min(samples, _gl.GetInteger((GetPName)GLEnum.MaxSamples));
        IsMultisampled = _usedSamples > 0;
        if (IsMultisampled)
        {
            _framebuffer = _gl.GenFramebuffer();
            _owned.Add(device.Own(GpuKind.Framebuffer, _framebuffer));
            _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
            Attach(InternalFormat.Rgba8, FramebufferAttachment.ColorAttachment0);
        }
        else
        {
            _framebuffer = Resolved.Framebuffer;
        }
    }

    public int Width { get; }

    public int Height { get; }

    public int Samples { get; }

    public bool IsMultisampled { get; }

    /// <summary>Colours come first, since a software driver takes a dozen milliseconds over either. Nothing can be drawn before both are there.</summary>
    public bool HasDepth { get; private set; }

    private TargetBuffer Resolved => _resolved ??= new TargetBuffer(_device, Width, Height);

    /// <summary>In steps, so that a viewport that slides open doesn't ask for a new buffer in each frame. Few slide sideways.</summary>
    public static (int Width, int Height) RoomFor(int width, int height)
    {
        const int Step = 64, SideStep = 16;
        return ((width + SideStep - 1) / SideStep * SideStep, (height + Step - 1) / Step * Step);
    }

    public void AddDepth()
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        Attach(InternalFormat.DepthComponent24, FramebufferAttachment.DepthAttachment);
        HasDepth = true;
    }

    /// <summary>Without a background nothing is cleared.</summary>
    public void Begin(int width, int height, Colour? background)
    {
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _framebuffer);
        _gl.Viewport(0, 0, (uint)width, (uint)height);
        _gl.Enable(EnableCap.Multisample);
        _gl.DepthMask(true);
        if (background is { } colour)
        {
            _gl.ClearColor(colour.R * colour.A, colour.G * colour.A, colour.B * colour.A, colour.A);
            _gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
        }
    }

    /// <summary>Gives the texture whose lower left corner holds the finished picture.</summary>
    public uint Resolve(int width, int height)
    {
        if (IsMultisampled)
        {
            ResolveInto(Resolved.Framebuffer, 0, 0, width, height);
        }

        return Resolved.Texture;
    }

    /// <summary>Replaces a part of another framebuffer with the finished picture.</summary>
    public void ResolveInto(uint framebuffer, int x, int y, int width, int height)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _framebuffer);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, framebuffer);
        _gl.BlitFramebuffer(0, 0, width, height, x, y, x + width, y + height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    public bool Holds(int width, int height, int samples) => Width >= width && Height >= height && Samples == samples;

    /// <summary>One that this can take over from, and the reverse.</summary>
    public WorkBuffer NewFor(int width, int height) => new(_device, width, height, Samples);

    /// <summary>Takes over an area of another buffer with its depth, moved by so many pixels. <see cref="Begin"/> must follow.</summary>
    public void CopyFrom(WorkBuffer other, Rect area, Vector2 move)
    {
        var (x, y, right, top) = ((int)area.X, (int)area.Y, (int)area.Max.X, (int)area.Max.Y);
        var (moveX, moveY) = ((int)move.X, (int)move.Y);
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, other._framebuffer);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _framebuffer);
        _gl.BlitFramebuffer(
            x, y, right, top, x + moveX, y + moveY, right + moveX, top + moveY,
            ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit, BlitFramebufferFilter.Nearest);
    }

    public void Dispose()
    {
        _resolved?.Dispose();
        _owned.ForEach(static item => item.Dispose());
    }

    private void Attach(InternalFormat format, FramebufferAttachment place)
    {
        _owned.Add(_device.Own(GpuKind.Renderbuffer, _gl.GenRenderbuffer()));
        _gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, _owned[^1].Id);
        _gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, (uint)_usedSamples, format, (uint)Width, (uint)Height);
        _gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, _owned[^1].Id);
    }
}
