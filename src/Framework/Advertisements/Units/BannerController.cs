/*
 * Runs the banner unit on the swap timer of its base class, and takes banners away while a
 * fullscreen ad is up. Two flags steer it: _wasBannerShown holds the wish for a banner,
 * _isFullscrenAdShown whether an ad covers the screen. ShowAsync leads to ShowInternal, which
 * records the wish and starts the timer unless an ad is up. The fullscreen events change the
 * second flag first and then call Hide or ShowInternal, which both read it.
 */
using Kestrum.Advertisements.Events;
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements.Banners;

/// <summary>
/// The banner unit. Nothing is loaded ahead: a show starts a loop that chooses a provider again and again. The banner makes way for
/// a fullscreen ad, and comes back after it.
/// </summary>
public sealed partial class BannerController : AdUnitController<IBannerAdResult>, IBannerController,
    IAdEventHandler<FullscreenAdShownEvent>, IAdEventHandler<FullscreenAdHiddenEvent>
{
    private const string LogPreamble = "[Advertisements:BannerController]";

    /// <summary>
    /// Read once, when the controller is built. It decides whether ListenToHost follows the focus;
    /// a lost focus then goes through Hide, not Destroy.
    /// </summary>
    private readonly bool _destroyBannersOnFocusLost = ConfigNode.destroyBannersOnFocusLost;

    /// <summary>The game asked for a banner and hasn't hidden it since.</summary>
    private bool _wasBannerShown;

    private bool _isFullscrenAdShown;

    /// <summary>Also logs why banners go and come back. Off unless somebody looks for just that.</summary>
    public bool verboseBannerLogs { get; set; }

    public BannerController()
    {
        Core.InitializationSucceeded += ListenToHost;
        if (Core.IsInitialized)
        {
            ListenToHost();
        }
    }

    public override void Prepare(string placement) => currentPlacement = placement;

    public override void Deinitialize()
    {
        CancelAndUnsubscribe();
        base.Deinitialize();
    }

    public void Hide()
    {
        // The wish outlives a hide only while a fullscreen ad is up. When such an ad appears, true
        // and true stay true and the banner can return; without an ad, true and false give false,
        // and the end of a later ad brings nothing back.
        _wasBannerShown &= _isFullscrenAdShown;
        LogVerbosely("Hiding all banners");
        ClearShowGuardState();
        HideExcluding(null);
        CancelSwapTimer(clearShowGuardState: false);
    }

    /// <summary>A provider needn't report this. Were it still the current one, the unit would count as showing for ever.</summary>
    public void Destroy()
    {
        LogVerbosely("Destroying banner");
        TellProviders<IDestroyableAdProvider>("destroying", except: null, static provider => provider.Destroy());
        Follow(null);
        CancelSwapTimer(clearShowGuardState: true);
    }

    public void OnAdEvent(FullscreenAdShownEvent adEvent)
    {
        LogVerbosely($"Fullscreen Ad Shown event, hiding {_wasBannerShown}");
        // Set before Hide, which would otherwise clear the wish and leave the hidden event nothing
        // to restore.
        _isFullscrenAdShown = true;
        Hide();
    }

    public void OnAdEvent(FullscreenAdHiddenEvent adEvent)
    {
        LogVerbosely($"Fullscreen Ad Hidden event wasBannerShown={_wasBannerShown} ");
        // Cleared first, since ShowInternal starts nothing while it is set.
        _isFullscrenAdShown = false;
        if (_wasBannerShown)
        {
            ShowInternal(currentPlacement);
        }
    }

    protected override IBannerAdResult GetDefaultResult() => new BannerAdResult(currentPlacement);

    protected override Task ShowAsync(string placement)
    {
        if (IsPreparing)
        {
            Log.Info($"{Tag(nameof(ShowAsync))} Cancelling pending prepare before immediate show.");
            cancelTokenSource?.Cancel();
        }

        isShowPending = true;
        ShowInternal(placement);
        return Task.CompletedTask;
    }

    protected override void ShowInternal(string placement)
    {
        // Recorded before the check, so a show asked for during a fullscreen ad is only put off:
        // the hidden event calls this again, with currentPlacement.
        _wasBannerShown = true;
        if (_isFullscrenAdShown)
        {
            Log.Info($"{Tag(nameof(ShowInternal))} Not showing banner because isFullscreenAdShown is true");
            ClearShowGuardState();
            return;
        }

        isCurrentlyShowing = true;
        RestartSwapTimer(placement);
    }

    protected override void HandleFinish(IBannerAdResult? result)
    {
        result ??= GetDefaultResult();
        // The current provider's type wins; the type already in the result stays only when there
        // is no provider.
        result.ProviderType = CurrentProvider?.GetType() ?? result.ProviderType;
        CurrentProvider?.StateChanged -= HandleBannerProviderStateChanged;
        currentSelector?.OnFinished(result);
        EmitFinished(result);
    }

    private void LogVerbosely(string what)
    {
        if (verboseBannerLogs)
        {
            Log.Info($"{LogPreamble} {what}");
        }
    }

    private void HideExcluding(IAdUnitProvider<IBannerAdResult>? shown) =>
        TellProviders<IHideableAdProvider>("hiding", shown, static provider => provider.Hide());

    private void TellProviders<TAbility>(string doing, object? except, Action<TAbility> tell) where TAbility : class
    {
        foreach (var provider in providers.OfType<TAbility>().Where(provider => provider != except))
        {
            // Caught for each provider, so one that throws doesn't keep the rest from being told.
            try
            {
                tell(provider);
            }
            catch (Exception failure)
            {
                Log.Info($"[{LogPreamble}] Exception while {doing} {NameOf(provider)}: {failure.Message}");
            }
        }
    }

    private void ListenToHost()
    {
        if (_destroyBannersOnFocusLost)
        {
            Core.FramewrightHost?.ApplicationFocus += OnApplicationFocus;
        }
    }

    private void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus)
        {
            Hide();
        }
        else if (State is AdState.Showing or AdState.Hidden)
        {
            Log.Info($"{LogPreamble} Showing banner again");
            ShowInternal(currentPlacement);
        }
    }

    private void CancelAndUnsubscribe()
    {
        // Taking off a handler that was never added does nothing, so this also works when the
        // focus isn't followed.
        Core.InitializationSucceeded -= ListenToHost;
        Core.FramewrightHost?.ApplicationFocus -= OnApplicationFocus;
        CancelSwapTimer(clearShowGuardState: true);
    }
}
