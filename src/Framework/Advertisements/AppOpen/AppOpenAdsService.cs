/*
 * Loads app-open ads and shows them at a cold launch, on a return to the game or on request.
 * Initialize reads the settings, and unless ads are off or the cool-down still runs, it subscribes
 * to events and requests the first ad. A launch attempt waits for a loaded ad up to a deadline and
 * then goes through ShowAdIfConditionsAreMet, which asks Objection about the gaps. When a show
 * finishes, its time is stored and the next ad is requested. Clearing IsInitialized ends waits
 * that are still running.
 */
using Engine.Hosting;
using Kestrum.Advertisements.Events;
using Kestrum.Firebase;
using Kestrum.Vantry;

namespace Kestrum.Advertisements.AppOpen;

/// <summary>A run that begins with app-open ads switched off, or within the first days, stays without them to its end.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IAdvertisementsService), typeof(IFramewrightHostService), typeof(IFirebaseRemoteConfigService))]
public sealed partial class AppOpenAdsService : IAppOpenAdsService,
    IAdEventHandler<FullscreenAdShownEvent>, IAdEventHandler<FullscreenAdHiddenEvent>
{
    private AppOpenAdsConfigNode? _configNode;
    private RemoteSettings? _remoteSettings;
    private bool _temporaryDisable;

    /// <summary>A launch waits for its ad.</summary>
    private bool _showingInProgress;

    private bool _isFullScreenAdShown;

    public bool IsInitialized { get; private set; }

    public IAppOpenAdsController? Controller { get; private set; }

    /// <summary>
    /// False while there are no remote settings yet. A remote answer during the run can change it,
    /// as the settings object updates itself.
    /// </summary>
    public bool AdsRemotelyDisabled => _remoteSettings is { EnableAppOpenAds: false };

    public bool AdsDisabled => AdsRemotelyDisabled || _temporaryDisable || (Identity.IsEditor && _configNode is { disableInEditor: true });

    /// <summary>
    /// Includes the cool-down, so a loaded ad counts as not ready during the first days.
    /// </summary>
    public bool IsAdReady => IsCooldownOver && Controller is { IsReady: true };

    public bool IsReady => IsAdReady;

    private static IAdvertisementsService? Ads => Core.GetService<IAdvertisementsService>();

    private AppOpenAdsConfiguration? Settings => _configNode?.configuration;

    public void Initialize()
    {
        _configNode = Core.Config.GetConfigNode<AppOpenAdsConfigNode>(AppOpenAdsConfigNode.ConfigKey);
        Controller = Ads?.GetAdUnitController<IAppOpenAdResult>() as IAppOpenAdsController;
        // Must exist before AdsDisabled is asked; its constructor takes over the stored switch.
        _remoteSettings = new();
        // Comes before the early return, so that the days count from the first launch even if ads
        // are disabled then.
        NoteFirstLaunch();
        if (AdsDisabled || !IsCooldownOver)
        {
            return;
        }

        // Keeps a repeated Initialize from attaching the same handlers twice, which would handle
        // each event twice.
        Unsubscribe();
        Controller?.Finished += OnAppOpenDismissedEvent;
        Ads?.FullscreenAdShown += OnFullscreenAd;
        // Set before the two tasks below, since both give up when it is false.
        IsInitialized = true;
        LoadAdIfConditionsAreMet();
        FollowFocusAsync().Forget();
        if (Settings is { showAutomaticallyOnColdLaunch: true })
        {
            AttemptAtLaunchAsync(Settings.automaticLaunchTimeoutInSeconds).Forget();
        }
    }

    public void Deinitialize()
    {
        _configNode = null;
        Unsubscribe();
        IsInitialized = false;
    }

    public void DisableAds(bool disable) => _temporaryDisable = disable;

    public void SetPlacement(string placement) => Controller?.SetPlacement(placement);

    public void LoadAdIfConditionsAreMet()
    {
        // IsCooldownOver is asked separately, because IsAdReady is false during the cool-down too
        // and would let the load through.
        if (!AdsDisabled && !IsAdReady && IsCooldownOver)
        {
            Controller?.Prepare();
        }
    }

    public void ShowAdIfConditionsAreMet()
    {
        if (AdsDisabled || !IsAdReady)
        {
            // Only asks for an ad; it is not shown when it arrives, unless a launch attempt or
            // another call follows.
            LoadAdIfConditionsAreMet();
        }
        else if (Objection() is { } objection)
        {
            Log.Info($"App Open Ad not shown. {objection}");
        }
        else
        {
            Log.Info("Showing App Open Ad");
            Controller?.Show();
        }
    }

    public void OnAdEvent(FullscreenAdShownEvent adEvent) => OnFullscreenAd(true);

    public void OnAdEvent(FullscreenAdHiddenEvent adEvent) => OnFullscreenAd(false);

    private void Unsubscribe()
    {
        Core.FramewrightHost?.ApplicationFocus -= OnApplicationFocus;
        Controller?.Finished -= OnAppOpenDismissedEvent;
        Ads?.FullscreenAdShown -= OnFullscreenAd;
    }

    /// <summary>From the next frame on: the focus that a launch itself brings is no return.</summary>
    private async Task FollowFocusAsync()
    {
        await Frames.Next();
        // Deinitialize may have run during the frame; subscribing then would leave a handler
        // behind.
        if (IsInitialized)
        {
            Core.FramewrightHost?.ApplicationFocus += OnApplicationFocus;
        }
    }

    private void OnApplicationFocus(bool hasFocus)
    {
        // Focus that comes back while a fullscreen ad is up is not a return to the game.
        if (hasFocus && !_isFullScreenAdShown && Settings is { showAutomaticallyOnWarmLaunch: true })
        {
            AttemptAtLaunchAsync(Settings.automaticLaunchTimeoutInSeconds).Forget();
        }
    }

    private async Task AttemptAtLaunchAsync(float timeout)
    {
        // One attempt at a time: focus regained during a wait starts no second one.
        if (_showingInProgress)
        {
            return;
        }

        _showingInProgress = true;
        var end = GameClock.RealNow + timeout;
        LoadAdIfConditionsAreMet();
        // Ends on the first of three: shutdown, deadline or a ready ad. With a timeout of 5 begun
        // at 100, an ad ready at 103 is shown.
        await Frames.Until(() => !IsInitialized || GameClock.RealNow >= end || IsAdReady);
        _showingInProgress = false;
        // The deadline is checked first, so an ad that gets ready only at 105 is not shown by this
        // attempt but stays loaded for a later one.
        if (GameClock.RealNow >= end)
        {
            Log.InfoFormat("Attempt to show App Open Ad timeout without showing an ad. Timeout: {0}", timeout);
        }
        else if (IsInitialized)
        {
            ShowAdIfConditionsAreMet();
        }
    }

    private void OnFullscreenAd(bool isShown)
    {
        // Objection reads both values: the flag blocks while the ad is up, the time for a while
        // afterwards.
        _isFullScreenAdShown = isShown;
        if (!isShown)
        {
            _lastFullscreenAdHiddenTime = GameClock.DeviceLocal;
        }
    }

    private void OnAppOpenDismissedEvent(IAppOpenAdResult result)
    {
        // The gap between ads runs from the end of a show, and being stored it also holds across a
        // restart of the game.
        _lastSuccessfulShowTime = StoreNow(AppOpenLastShowTimePrefsKey);
        LoadAdIfConditionsAreMet();
    }
}
