using Engine.Hosting;
using Engine.Ui;
using Silk.NET.OpenGL;

namespace Engine.Rendering.Drawing;

/// <summary>The 3D part of the draw step. A picture in which nothing can have changed is left as it is.</summary>
internal sealed class WorldRenderer
{
    private readonly ChangeWatch _changes = new();
    private readonly MotionWatch _motion = new();
    private readonly List<Camera> _cameras = [];
    private readonly LagWatch _lag = new();
    private CameraPainter? _painter;
    private long _drawing;
    private int _cameraCount;
    private bool _isWatched;
    private (int Level, bool IsLagging) _quality;
    private int _stageBehindCover;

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

        if (GraphicsDevice.Current is not { } device)
        {
            return;
        }

        _cameras.Sort(static (a, b) => (a.Target is null, a.Order, a.InstanceId).CompareTo((b.Target is null, b.Order, b.InstanceId)));
        var isHidden = ScreenCover.IsUp;
        if (isHidden)
        {
            LeaveOutHiddenCameras();
        }

        // A camera with a target goes on filming under a cover, and may be what the machine is too slow for.
        if (_cameras.Count > 0 && !Tempo.Current.HasRested && !ScreenCover.IsRehearsing)
        {
            _lag.Count(GameClock.RealDelta);
        }

        _motion.Look(_cameras);
        if (GivesWay(device) || FindChange(device.IsWholeFrame, isHidden) is not { } part)
        {
            return;
        }

        _drawing++;
        device.BeginGl();
        try
        {
            if (part.IsEmpty)
            {
                device.BeginWorld();
            }
            else if (_cameras is [{ Target: null }])
            {
                device.BeginWorld(part);
            }

            for (var i = 0; i < _cameras.Count; i++)
            {
                if (!IsCovered(i))
                {
                    Draw(_cameras[i], part, device, isHidden);
                }
            }
        }
        finally
        {
            device.EndGl();
        }
    }

    private void Draw(Camera camera, Rect part, GraphicsDevice device, bool isHidden)
    {
        var target = camera.Target;

        // While everything moves, keeping any of it would be in vain.
        var keepsScenery = device.IsSoftware && _isWatched && target is null && (!part.IsEmpty || Tempo.Current.IsResting);
        (_painter ??= new CameraPainter(device)).Draw(
            camera,
            new PicturePart(
                part.IsEmpty ? camera.PixelRect : part,
                part.IsEmpty ? camera.View * camera.Projection : _changes.ViewProjection,
                keepsScenery ? _changes.FindScenery() : null),
            target is null ? device.Framebuffer : Prepare(target, device, keepsPicture: !part.IsEmpty),
            RenderQuality.Of(device.IsSoftware, _lag.IsLagging),
            isHidden && target is null);
    }

    /// <summary>None when the picture can stay, and an empty rectangle when all of it must be drawn. Several cameras always draw.</summary>
    private Rect? FindChange(bool whole, bool isHidden)
    {
        var (countBefore, wasWatched) = (_cameraCount, _isWatched);
        _cameraCount = _cameras.Count;

        // A rehearsal leaves no picture that could be kept.
        _isWatched = _cameras is [var only] && (only.Target is not null || !isHidden);
        if (!_isWatched)
        {
            return _cameras.Count + countBefore > 0 ? default(Rect) : null;
        }

        var camera = _cameras[0];
        whole |= camera.Target is { TextureId: 0 };
        var changed = _changes.Look(camera, whole || !wasWatched || _quality != (Screen.QualityLevel, _lag.IsLagging));
        _quality = (Screen.QualityLevel, _lag.IsLagging);
        return changed.IsEmpty ? null
            : changed != camera.PixelRect && camera.IsOpaque ? changed
            : default(Rect);
    }

    /// <summary>A processor can't draw a crowd and a fading screen smoothly at once, so the crowd holds its breath for that moment.</summary>
    private bool GivesWay(GraphicsDevice device) =>
        Tempo.Current.IsInEntrance && _isWatched && _cameras is [{ Target: null }] && device is { IsSoftware: true, IsWholeFrame: false }
        && Session.Find<GameSetup>() is { RealTime: true };

    private void LeaveOutHiddenCameras()
    {
        var stage = HashCode.Combine(Stage.Current.Renderers.Count, _cameras.Count, ScreenCover.Hurrying == null);
        if (stage != _stageBehindCover)
        {
            _stageBehindCover = stage;
            ScreenCover.RehearseAnew();
        }

        if (!ScreenCover.HasTimeToRehearse)
        {
            _cameras.RemoveAll(static camera => camera.Target is null);
        }
    }

    /// <summary>Whether a later camera paints over all that this one would draw.</summary>
    private bool IsCovered(int index)
    {
        var (target, pixels) = (_cameras[index].Target, _cameras[index].PixelRect);
        for (var i = index + 1; i < _cameras.Count; i++)
        {
            var later = _cameras[i];
            if (later.Target == target && later.IsOpaque && later.PixelRect.Intersect(pixels) == pixels)
            {
                return true;
            }
        }

        return false;
    }

    private uint Prepare(RenderTarget target, GraphicsDevice device, bool keepsPicture)
    {
        var buffer = target.BufferOn(device);
        if (buffer.DrawnIn != _drawing && !keepsPicture)
        {
            device.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer.Framebuffer);
            device.Gl.ClearColor(0f, 0f, 0f, 0f);
            device.Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        buffer.DrawnIn = _drawing;
        return buffer.Framebuffer;
    }
}
