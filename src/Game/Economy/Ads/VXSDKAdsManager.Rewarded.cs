using Game.Accounts;
using Game.Analytics;
using Game.Base.Panels;
using Game.Base.Sound;
using Kestrum.Advertisements;

namespace Game.Economy.Ads;

// Rewarded videos: one at a time, counted once, paid once.
public sealed partial class VXSDKAdsManager
{
    /// <summary>After so many real seconds, a video that never reported back no longer blocks the next.</summary>
    public const float RvShowStuckSeconds = 120f;

    public const string RvLimitReachedFallback = "You've used all free videos.\nMore in {0}";

    private static readonly LocalisedText rvLimitReached_localized = new("GenericPopUp Table", "rv_limit_reached");

    /// <summary>Game seconds after a reward in which no interstitial comes.</summary>
    public float rvCooldownDuration = 60f;

    public LocalisedText adsNotAvailable_localized = LocalisedText.Empty;
    public LocalisedText ok_localized = LocalisedText.Empty;

    /// <summary>From the request to the result. A video that a tester starts at the unit has none, and pays nothing.</summary>
    private Video? _video;

    private bool _rvShowInProgress;
    private double _rvShowStartedAt;
    private double _lastRvTime = -999;

    public bool IsRvCooldownActive() => GameClock.Now - _lastRvTime < rvCooldownDuration;

    /// <summary>
    /// Often neither callback runs: when the limit is reached or there is no video, which the player is told; when one is running; when
    /// the player closes it early. So don't lock anything until the answer.
    /// </summary>
    /// <param name="onComplete">Pays the reward.</param>
    /// <param name="placement">What analytics call this offer.</param>
    /// <param name="onFail">The video was there, and couldn't be shown.</param>
    public void ShowRewardAd(Action? onComplete, string placement, Action? onFail = null)
    {
        if (!RVCountManager.CanWatchRV)
        {
            var refill = RVCountManager.CooldownTimeFormatted;
            EngineLog.Info(Invariant(
                $"[RvCooldown] '{placement}' blocked -- {RVCountManager.MaxCount} rewarded videos watched, refills in {refill}."));
            ShowRvLimitReachedPopUp(refill);
        }
        else if (_rvShowInProgress && GameClock.RealNow - _rvShowStartedAt < RvShowStuckSeconds)
        {
            EngineLog.Info($"[Ads] Rewarded '{placement}' ignored -- a rewarded ad is already showing.");
        }
        else if (_rvController is { IsReady: true })
        {
            _video = new(placement.ToLowerInvariant(), onComplete) { OnFail = onFail };
            _rvShowInProgress = true;
            _rvShowStartedAt = GameClock.RealNow;
            SoundManager.Instance?.BG_music_OFF();
            _rvController.Show(placement);
        }
        else
        {
            ShowAdsNotAvailablePopUp();
            EngineLog.Info("ShowRewardAd failed");
            _rvController?.Prepare();
        }
    }

    private void HandleRVShowing() => _video?.CountOnce();

    private void HandleRVShowFailed() => RvCallFailed();

    private void OnPrepareRVFailed()
    {
        EngineLog.Info("No ads available Rv.");
        _rvController?.Prepare();
        RvCallFailed();
    }

    /// <summary>Loads fail all the time while there is no fill; the music is touched only for a video that was asked for.</summary>
    private void RvCallFailed()
    {
        _rvShowInProgress = false;
        if (_video is { } video)
        {
            SoundManager.Instance?.BG_music_ON();
            var onFail = video.OnFail;
            video.OnFail = null;
            onFail?.Invoke();
        }
    }

    private void HandleRewardSuccess(IRewardedAdResult result)
    {
        _rvShowInProgress = false;
        if (_video is not { } video)
        {
            return;
        }

        _video = null;
        SoundManager.Instance?.BG_music_ON();
        if (!result.WasSuccess)
        {
            EngineLog.Info("Impression failed");
            ShowAdsNotAvailablePopUp();
            return;
        }

        video.CountOnce();
        EngineLog.Info(result.WasRewarded ? "Reward granted" : "Impression successful but no reward");
        if (result.WasRewarded)
        {
            _lastRvTime = GameClock.Now;
            video.Pay();
        }
    }

    private void ShowRvLimitReachedPopUp(string refill) =>
        AlertAsync(rvLimitReached_localized, RvLimitReachedFallback.Replace("{0}", refill, StringComparison.Ordinal), refill).Forget();

    private void ShowAdsNotAvailablePopUp() => AlertAsync(adsNotAvailable_localized, "Ads not available\nPlease try again").Forget();

    private async Task AlertAsync(LocalisedText text, string fallback, params object?[] arguments)
    {
        var description = await text.GetOrAsync(fallback, arguments);
        var button = await ok_localized.GetOrAsync("OK");
        GenericPopUp.Instance?.ShowPopUp(PopUpType.Alert, description is "" ? fallback : description, button);
    }

    private sealed class Video(string placement, Action? onComplete)
    {
        /// <summary>The limit's session when this video was counted; it may be over by the time that the video is.</summary>
        private (string Id, int Left)? _session;

        public Action? OnFail { get; set; }

        public void CountOnce() => _session ??= AdReports.CountAndLogRVShown(placement);

        public void Pay()
        {
            onComplete?.Invoke();
            PlayFabAuthManager.Instance?.PushAllGameDataToPlayFab_Perfectly();
            AdReports.LogRVCompletedEvent(placement, _session?.Id, _session?.Left ?? 0);
            MvnUAEvents.OnRewardedVideoCompleted(placement);
        }
    }
}
