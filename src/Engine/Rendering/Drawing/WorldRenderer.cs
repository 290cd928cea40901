using Engine.Hosting;
using Engine.Ui;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>The 3D part of the draw step. Without a camera that shows something it doesn't touch the graphics card.</summary>
internal sealed class WorldRenderer
{
    private readonly List<Camera> _cameras = [];
    private readonly LagWatch _lag = new();
    private CameraPainter? _painter;
    private long _drawing;

    public WorldRenderer()
    {
        FrameLoop.Register(FrameStep.Draw, Draw, DrawOrder.World);
    }

    private void Draw()
    {
        _cameras.Clear();
        foreach (var camera in Stage.Current.Cameras)
        {
            if (!camera.IsMarked && !camera.PixelRect.IsEmpty && camera.Target is not { IsDestroyed: true })
            {
                _cameras.Add(camera);
            }
        }

        if (_cameras.Count == 0 || GraphicsDevice.Current is not { } device)
        {
            return;
        }

        _cameras.Sort(static (a, b) => (a.Target is null, a.Order, a.InstanceId).CompareTo((b.Target is null, b.Order, b.InstanceId)));
        _drawing++;
        var isHidden = ScreenCover.IsUp;
        if (!isHidden)
        {
            _lag.Count(GameClock.RealDelta);
        }
        else if (!ScreenCover.HasTimeToRehearse)
        {
            _cameras.RemoveAll(static camera => camera.Target is null);
        }

        var quality = RenderQuality.Of(device.IsSoftware, _lag.IsLagging);
        device.BeginGl();
        try
        {
            _painter ??= new CameraPainter(device);
            for (var i = 0; i < _cameras.Count; i++)
            {
                if (!IsCovered(i))
                {
                    var target = _cameras[i].Target;
                    _painter.Draw(
                        _cameras[i], target is null ? device.Framebuffer : Prepare(target, device), quality, isHidden && target is null);
                }
            }
        }
        finally
        {
            device.EndGl();
        }
    }

    /// <summary>Whether a later camera paints over all that this one would draw.</summary>
    private bool IsCovered(int index)
    {
        var (target, pixels) = (_cameras[index].Target, _cameras[index].PixelRect);
        for (var i = index + 1; i < _cameras.Count; i++)
        {
            var later = _cameras[i];
            if (later.Target == target && (later.Background == CameraBackground.Sky || later.ClearColour.A >= 1f)
                && later.PixelRect.Intersect(pixels) == pixels)
            {
                return true;
            }
        }

        return false;
    }

    private uint Prepare(RenderTarget target, GraphicsDevice device)
    {
        var buffer = target.BufferOn(device);
        if (buffer.ClearedIn != _drawing)
        {
            buffer.ClearedIn = _drawing;
            device.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer.Framebuffer);
            device.Gl.ClearColor(0f, 0f, 0f, 0f);
            device.Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        return buffer.Framebuffer;
    }
}
