using Engine.Hosting;
using Engine.Ui.Painting;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Engine.Rendering.Drawing;

/// <summary>Draws the cameras of one kind: those with a target, or those on the screen. A picture in which nothing can have changed stays.</summary>
internal sealed class Shooting(WorldRenderer renderer, bool ofTargets)
{
    /// <summary>A frame that has taken longer before it comes to the 3D leaves it out.</summary>
    private const double LateSeconds = 0.016;

    /// <summary>But no more often than this, or the 3D would stutter on a slow machine.</summary>
    private const double SecondsBetweenPauses = 0.5;

    private readonly ChangeWatch _changes = new();
    private readonly MotionWatch _motion = new();
    private long _drawing;
    private int _cameraCount;
    private bool _isWatched;
    private double _pausedAt;

    /// <summary>What has changed behind the interface and not been drawn again, in pixels from the top left.</summary>
    private SKRect _owed;

    private Rect _place;
    private RenderQuality _quality;

    /// <summary>In the order of drawing.</summary>
    public List<Camera> Cameras { get; } = [];

    public void Gather()
    {
        Cameras.Clear();
        foreach (var camera in Stage.Current.Cameras)
        {
            if (!camera.IsMarked && !camera.PixelRect.IsEmpty && camera.Target is not null == ofTargets
                && camera.Target is not { IsDestroyed: true })
            {
                Cameras.Add(camera);
            }
        }

        Cameras.Sort(static (a, b) => (a.Order, a.InstanceId).CompareTo((b.Order, b.InstanceId)));
    }

    /// <param name="isRehearsal">A cover hides the screen.</param>
    public void Draw(GraphicsDevice device, bool isRehearsal)
    {
        _motion.Look(Cameras);
        if (GivesWay(device) || FindChange(device, isRehearsal) is not { } part)
        {
            return;
        }

        _drawing++;
        device.BeginGl();
        try
        {
            if (!ofTargets)
            {
                device.BeginWorld(part.IsEmpty ? null : part);
            }

            for (var i = 0; i < Cameras.Count; i++)
            {
                if (!IsCovered(i))
                {
                    Draw(Cameras[i], part, device, isRehearsal);
                }
            }
        }
        finally
        {
            device.EndGl();
        }
    }

    private void Draw(Camera camera, Rect part, GraphicsDevice device, bool isRehearsal)
    {
        // The first painter has shaders to compile, which is enough for one frame behind a cover.
        var isFirst = !renderer.HasPainter;
        var painter = renderer.PainterOn(device);
        if (isRehearsal && isFirst)
        {
            return;
        }

        // While everything moves, keeping any of it would be in vain.
        var target = camera.Target;
        var keepsScenery = device.IsSoftware && _isWatched && target is null or { HasDepth: true }
            && (!part.IsEmpty || (Tempo.Current.IsResting && !_changes.IsAnew));
        painter.Draw(
            camera,
            new PicturePart(
                part.IsEmpty ? camera.PixelRect : part,
                part.IsEmpty ? camera.View * camera.Projection : _changes.ViewProjection,
                keepsScenery ? _changes.FindScenery() : null),
            target is null ? device.Framebuffer : Prepare(target, device, part),
            _quality,
            isRehearsal);
    }

    /// <summary>None when the picture can stay, and an empty rectangle when all of it must be drawn. Several cameras always draw.</summary>
    private Rect? FindChange(GraphicsDevice device, bool isRehearsal)
    {
        if (Cameras is [])
        {
            _changes.LetGo();
        }

        var countBefore = _cameraCount;
        var wasWatched = _isWatched;
        var qualityBefore = _quality;
        _cameraCount = Cameras.Count;
        _quality = renderer.QualityOn(device);

        // A rehearsal leaves no picture that could be kept.
        _isWatched = Cameras.Count == 1 && !isRehearsal;
        if (!_isWatched)
        {
            _owed = default;
            return Cameras.Count + countBefore > 0 ? default(Rect) : null;
        }

        var camera = Cameras[0];
        var whole = device.IsWholeFrame || !wasWatched || _quality != qualityBefore || camera.Target is { TextureId: 0 };
        var changed = _changes.Look(camera, whole);

        // A picture in a new place is drawn at one go, since what lies round it has to be cleared.
        var isInPlace = wasWatched && camera.PixelRect == _place;
        _place = camera.PixelRect;
        if (!ofTargets && camera.IsOpaque && isInPlace)
        {
            changed = LeaveOutHidden(changed, device.Height);
        }
        else
        {
            _owed = default;
        }

        return changed.IsEmpty ? null
            : changed != camera.PixelRect && camera.IsOpaque ? changed
            : default(Rect);
    }

    /// <summary>Leaves out what the interface hides, until it shows it again.</summary>
    private Rect LeaveOutHidden(Rect changed, int height)
    {
        var area = new SKRect(changed.X, height - changed.Max.Y, changed.Max.X, height - changed.Y);
        area = changed.IsEmpty ? _owed : _owed.IsEmpty ? area : SKRect.Union(area, _owed);
        (area, _owed) = Session.State<Covers>().Part(area);
        return area.IsEmpty ? default : new Rect(area.Left, height - area.Bottom, area.Width, area.Height);
    }

    /// <summary>
    /// A processor can't draw a crowd and a fading screen smoothly at once, nor in a frame that has built a page. So the crowd holds its
    /// breath for that moment.
    /// </summary>
    private bool GivesWay(GraphicsDevice device)
    {
        if (device is not { IsSoftware: true, IsWholeFrame: false } || Session.Find<GameSetup>() is not { RealTime: true }
            || (!ofTargets && !CanStay()))
        {
            return false;
        }

        if (Tempo.Current.FrameSpent > LateSeconds && GameClock.RealNow - _pausedAt > SecondsBetweenPauses)
        {
            _pausedAt = GameClock.RealNow;
            return true;
        }

        return !ofTargets && Tempo.Current.IsInEntrance;
    }

    /// <summary>The window shows a picture of the stage in the right place, and nothing that is owed.</summary>
    private bool CanStay() =>
        _isWatched && Cameras is [var camera] && camera.PixelRect == _place && Session.State<Covers>().Part(_owed).Shown.IsEmpty;

    /// <summary>Whether a later camera paints over all that this one would draw.</summary>
    private bool IsCovered(int index)
    {
        var target = Cameras[index].Target;
        var pixels = Cameras[index].PixelRect;
        for (var i = index + 1; i < Cameras.Count; i++)
        {
            var later = Cameras[i];
            if (later.Target == target && later.IsOpaque && later.PixelRect.Intersect(pixels) == pixels)
            {
                return true;
            }
        }

        return false;
    }

    private uint Prepare(RenderTarget target, GraphicsDevice device, Rect part)
    {
        var buffer = target.BufferOn(device);
        if (buffer.DrawnIn != _drawing && part.IsEmpty)
        {
            device.Gl.BindFramebuffer(FramebufferTarget.Framebuffer, buffer.Framebuffer);
            device.Gl.ClearColor(0f, 0f, 0f, 0f);
            device.Gl.Clear(ClearBufferMask.ColorBufferBit);
        }

        buffer.DrawnIn = _drawing;
        buffer.DrawnPart = part.IsEmpty ? new Rect(0f, 0f, buffer.Width, buffer.Height) : part;
        return buffer.Framebuffer;
    }
}
