/*
 * Plays a sequence of video ads on a single player, with one object standing for whichever
 * creative is on. Show checks and stores its arguments and gets to ShowInternal on the main
 * thread, which sets up the player and, in automatic mode, reports the impression. At a video's
 * end, or some seconds after a failure, Next asks the service for another square, takes over its
 * values and runs ShowInternal again on the same host. When there is no further ad, Hide ends it
 * for good.
 */
using Engine.Rendering;
using Engine.Video;
using Kestrum.Utility;

namespace Kestrum.CrossPromo;

/// <summary>
/// A video ad inside the game's own screens. It plays into a render target, and at each end takes over the next ad of its queue. Once
/// hidden it is never used again.
/// </summary>
public sealed partial class EmbeddedSquare(string? assetUrl, bool isVideo, IAdInfo adInfo) : AdBase, IAd
{
    /// <summary>A video that can't be played has no end. Without a pause, a queue of such would count impressions all the time.</summary>
    private const float NextAfterFailureSeconds = 3f;

    private string? _assetUrl = assetUrl;
    private VideoPlayer? _videoPlayer;
    private SceneObject? _hostGameObject;
    private RenderTarget? _renderTexture;
    private Action<EmbeddedSquare>? _hideElementDisplayingAd;

    /// <summary>Of the creative that plays now; no copy.</summary>
    public IAdInfo DisplayedAdInfo { get; private set; } = adInfo;

    public bool IsVideo { get; private set; } = isVideo;

    public bool AutoExecuteImpression { get; set; } = true;

    public bool AutoDisplayNextCreation { get; set; } = true;

    /// <summary>Without <see cref="AutoDisplayNextCreation"/>: whether the video loops, or the square hides at its end.</summary>
    public bool LoopCreationInManualMode { get; set; } = true;

    /// <summary>Any thread.</summary>
    /// <param name="host">Gets the video player.</param>
    /// <param name="hideElementDisplayingAdHandler">Takes the picture away when the square hides.</param>
    public void Show(RenderTarget? targetTexture, SceneObject? host, Action<EmbeddedSquare>? hideElementDisplayingAdHandler)
    {
        if (!CanBeUsed)
        {
            RaiseShowFailed();
            return;
        }

        // Names one missing argument at a time, in the order handler, host, texture.
        var missing = hideElementDisplayingAdHandler is null ? nameof(hideElementDisplayingAdHandler)
            : host == null ? nameof(host)
            : targetTexture == null ? nameof(targetTexture)
            : null;
        if (missing is not null)
        {
            Exceptions.Throw(new ArgumentNullException(missing));
            return;
        }

        _renderTexture = targetTexture;
        _hostGameObject = host;
        _hideElementDisplayingAd = hideElementDisplayingAdHandler;
        if (ThreadUtility.IsMainThread)
        {
            ShowInternal();
        }
        else
        {
            ThreadUtility.ExecuteOnMainThread(ShowInternal);
        }
    }

    void IAd.Show() => Exceptions.Throw(new NotSupportedException("Use the square's own Show, with a render texture and a host object."));

    public void Hide()
    {
        if (!CanBeUsed)
        {
            return;
        }

        // A NextAfterAsync that is still waiting looks at this flag when it wakes, and then leaves
        // the square alone.
        IsDestroyed = true;
        _videoPlayer.Alive()?.Stop();
        Things.Destroy(_videoPlayer.Alive());
        // Called before RaiseHidden, so the owner has been told to take the picture away by the
        // time the listeners hear of it.
        _hideElementDisplayingAd?.Invoke(this);
        _hostGameObject = null;
        _renderTexture = null;
        RaiseHidden();
        // Only after the event, or these listeners would miss it.
        DropHiddenListeners();
        _hideElementDisplayingAd = null;
        Log.Info("[CP] Hiding embedded square.");
    }

    public void Destroy() => Hide();

    /// <summary>
    /// Does nothing in automatic mode, where ShowInternal reports the impression itself. A second
    /// report would also move the queue on once more.
    /// </summary>
    public void Impress()
    {
        if (CanBeUsed && !AutoExecuteImpression)
        {
            ExecuteImpression();
        }
    }

    /// <summary>
    /// Reaches the ad info that is on show at the time of the call; Next puts another in its place.
    /// </summary>
    public void AddTrackingParam(string key, string value) => DisplayedAdInfo.TrackingEvents?.AddParameter(key, value);

    public void Next()
    {
        Log.Info("[CP] Attempt to create the next ad in Embedded square.");
        if (!CanBeUsed)
        {
            RaiseShowFailed();
        }
        else if (Service?.GetAd(AdUnit.EmbeddedSquare, DisplayedAdInfo.PlacementIdentifier) is EmbeddedSquare next)
        {
            // The square from the service only carries these values and is not shown itself, so
            // this one keeps its host, player, texture and listeners.
            _assetUrl = next._assetUrl;
            DisplayedAdInfo = next.DisplayedAdInfo;
            IsVideo = next.IsVideo;
            ShowInternal();
        }
        else
        {
            OnNoAdAvailable();
        }
    }

    public void DelayedNext(float delayInSeconds)
    {
        if (delayInSeconds < 0f)
        {
            EngineLog.Warning("[CP] Delay has been set to be less than 0!");
        }

        // True for zero and for negative delays, which get no more than the warning above.
        // Anything positive waits, in whole milliseconds: 1.5 becomes 1500, and 0.0004 is cut to
        // 0.
        if (delayInSeconds < float.Epsilon)
        {
            Next();
        }
        else
        {
            NextAfterAsync((int)(delayInSeconds * 1000f)).Forget();
        }
    }

    private async Task NextAfterAsync(int milliseconds)
    {
        await Frames.Delay(milliseconds / 1000.0, ClockKind.Real);

        // Leaving the screen meanwhile is the player's right, and no programming error.
        if (!IsDestroyed)
        {
            Next();
        }
    }

    private void ShowInternal()
    {
        // The host may have been destroyed since Show, while the call waited for the main thread
        // or an earlier video was playing.
        if (_hostGameObject.Alive() is not { } host)
        {
            return;
        }

        // Made once and kept for the creatives that follow, so Failed gets a single listener. A
        // failure leads to Next after the pause, since no end of the video would.
        if (_videoPlayer == null)
        {
            _videoPlayer = host.Add<VideoPlayer>();
            _videoPlayer.Failed += () => DelayedNext(NextAfterFailureSeconds);
        }

        _videoPlayer.Target = _renderTexture;
        // The handler removes itself at a video's end, but after a Next before the end it is still
        // attached. Adding it again would then make one end call Next twice, so it is removed
        // first.
        _videoPlayer.LoopPointReached -= VideoPlayerOnLoopPointReached;
        _videoPlayer.LoopPointReached += VideoPlayerOnLoopPointReached;
        // Loops in manual mode only. With both properties false the video plays once, and its end
        // hides the square.
        _videoPlayer.IsLooping = !AutoDisplayNextCreation && LoopCreationInManualMode;
        _videoPlayer.Url = _assetUrl;
        // Raised for each creative that is taken over, not just for the first.
        RaiseShown();
        Log.InfoFormat("[CP] Show embedded square with promoted app id {0}.", DisplayedAdInfo.PromotedAppId);
        if (AutoExecuteImpression)
        {
            ExecuteImpression();
        }
    }

    /// <summary>
    /// A looping video matches neither branch, so its first end merely detaches this handler and it
    /// plays on.
    /// </summary>
    private void VideoPlayerOnLoopPointReached()
    {
        _videoPlayer.Alive()?.LoopPointReached -= VideoPlayerOnLoopPointReached;
        if (AutoDisplayNextCreation)
        {
            Next();
        }
        else if (!LoopCreationInManualMode)
        {
            OnNoAdAvailable();
        }
    }

    private void OnNoAdAvailable()
    {
        Log.Info("[CP] No ad is available for embedded square.");
        Hide();
    }

    /// <summary>
    /// The queue moves on within this call, before any link is sent, so a Next that follows asks
    /// from the new position.
    /// </summary>
    private void ExecuteImpression() => Service?.ExecuteImpression(AdUnit.EmbeddedSquare, DisplayedAdInfo, advanceQueue: true);
}
