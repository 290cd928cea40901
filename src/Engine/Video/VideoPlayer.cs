using Engine.Rendering;

namespace Engine.Video;

/// <summary>Plays a local MP4 file with H.264 into a render target, without sound. It rests while it is switched off.</summary>
public sealed class VideoPlayer : Component
{
    /// <summary>A hitch doesn't skip the film.</summary>
    private const float LongestStep = 0.1f;

    // Keeps a picture that is due exactly now from waiting a frame because of rounding.
    private const double Tolerance = 0.001;

    private VideoFeed? _feed;

    /// <summary>The video has reached its end, whether or not it loops.</summary>
    public event Action? LoopPointReached;

    /// <summary>The file can't be played any further, which has been logged. No end follows.</summary>
    public event Action? Failed;

    /// <summary>Whether this machine has the decoder.</summary>
    public static bool IsSupported => Session.State<H264Library>().Handle != 0;

    /// <summary>The file's path. Setting it plays from the start, even the same file; the last picture stays meanwhile.</summary>
    public string? Url
    {
        get;
        set
        {
            field = value;
            Rewind();
        }
    }

    public RenderTarget? Target { get; set; }

    public bool IsLooping { get; set; }

    public ClockKind Clock { get; set; } = ClockKind.Game;

    /// <summary>Seconds played.</summary>
    public double Time { get; private set; }

    /// <summary>In seconds; 0 until the file is open, and once it has stopped.</summary>
    public double Duration => _feed?.Duration ?? 0;

    /// <summary>The pictures that have reached the target, of all files together.</summary>
    public int FramesShown { get; private set; }

    public void Stop()
    {
        _feed?.Dispose();
        _feed = null;
    }

    protected internal override void OnFrame()
    {
        if (_feed is not { } feed)
        {
            return;
        }

        Time += feed.IsStarved ? 0f : MathF.Min(GameClock.DeltaOf(Clock), LongestStep);
        if (feed.Take(Time + Tolerance) is { } frame)
        {
            Show(frame);
        }
        else if (feed is { IsUsedUp: true, Failure: { } failure })
        {
            Stop();
            EngineLog.Warning($"The video {Path.GetFileName(Url)} can't be played. {failure}");
            Failed?.Invoke();
        }
        else if (feed.IsUsedUp && Time + Tolerance >= feed.Duration)
        {
            ReachEnd();
        }
    }

    protected internal override void OnDestroyed() => Stop();

    private void Rewind()
    {
        Stop();
        Time = 0;
        _feed = Url is null ? null : new VideoFeed(Url);
    }

    private void Show(VideoFrame frame)
    {
        FramesShown++;
        if (Target.Alive() is { } target)
        {
            target.Fill(frame.Picture);
        }
        else
        {
            frame.Picture.Dispose();
        }
    }

    private void ReachEnd()
    {
        Stop();
        if (IsLooping)
        {
            Rewind();
        }

        LoopPointReached?.Invoke();
    }
}
