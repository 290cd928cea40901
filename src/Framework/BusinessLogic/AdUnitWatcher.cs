/*
 * Listens to the interstitial, rewarded and banner units and passes their clicks, results and
 * fills to the analytics tracking. The constructor subscribes to whichever controllers exist, and
 * each subscription adds its own undoing to _unbind, which Dispose runs. The flags that limit what
 * is counted are locals captured by the handlers, so one unit's state never touches another's.
 */
using Kestrum.Advertisements;

namespace Kestrum.BusinessLogic;

/// <summary>Turns the events of the three ad units into reports, until it is disposed.</summary>
internal sealed class AdUnitWatcher : IDisposable
{
    private const string Name = nameof(BusinessLogicService);

    private readonly BasicAnalyticsTracking _tracking;
    /// <summary>
    /// Grows by one delegate per subscription and stays null when there is no unit, in which case
    /// Dispose does nothing.
    /// </summary>
    private Action? _unbind;

    public AdUnitWatcher(IAdvertisementsService ads, BasicAnalyticsTracking tracking)
    {
        _tracking = tracking;
        if (ads.GetInterstitialController() is { } interstitial)
        {
            WatchShows(interstitial, "Interstitial", BusinessLogicService.InterstitialAdType);
        }

        if (ads.GetRewardedController() is { } rewarded)
        {
            WatchShows(rewarded, "Rewarded", BusinessLogicService.RewardedAdType);
            WatchFills(rewarded);
        }

        if (ads.GetBannerController() is { } banner)
        {
            // Held in a variable because removal needs the same delegate; a second lambda with the
            // same body would not match. Banner clicks all count, as no show limits them.
            Action onClicked = () => TrackClick(banner, "Banner");
            banner.Clicked += onClicked;
            _unbind += () => banner.Clicked -= onClicked;
        }
    }

    public void Dispose() => _unbind?.Invoke();

    // A unit says Ready for its provider's load, again for its own prepare, and to every caller who asks while the ad waits.
    private void WatchFills(IRewardedController unit)
    {
        // True from the first Ready until the ad is shown or a prepare fails. Ready, Ready,
        // WillShow, Ready therefore gives two fills, not three.
        var isCounted = false;
        unit.Ready += OnReady;
        unit.WillShow += OnAdGone;
        unit.PrepareFailed += OnAdGone;
        _unbind += () =>
        {
            unit.Ready -= OnReady;
            unit.WillShow -= OnAdGone;
            unit.PrepareFailed -= OnAdGone;
        };

        void OnReady()
        {
            if (!isCounted)
            {
                isCounted = true;
                _tracking.TrackAdFill(BusinessLogicService.RewardedAdType);
            }
        }

        void OnAdGone() => isCounted = false;
    }

    // At most one click of a show counts.
    private void WatchShows<T>(IAdUnitController<T> unit, string unitName, string adType) where T : class, IAdResult
    {
        // Opened by WillShow and closed by the first click or by the end of the show. WillShow,
        // click, click, Finished reports one click, and a click outside a show reports none.
        var countsClick = false;
        unit.WillShow += OnWillShow;
        unit.Clicked += OnClicked;
        unit.Finished += OnFinished;
        _unbind += () =>
        {
            unit.WillShow -= OnWillShow;
            unit.Clicked -= OnClicked;
            unit.Finished -= OnFinished;
        };

        void OnWillShow()
        {
            Log.InfoFormat("{0} :: {1}", Name, unitName + "WillShow");
            countsClick = true;
        }

        void OnClicked()
        {
            if (countsClick)
            {
                countsClick = false;
                TrackClick(unit, unitName);
            }
        }

        void OnFinished(T result)
        {
            Log.InfoFormat("{0} :: {1}", Name, unitName + "Finished");
            countsClick = false;
            // A display is reported when the show has ended well, not when it begins, so one show
            // gives either a display or a failure.
            if (result.WasSuccess)
            {
                _tracking.TrackAdDisplay(adType, result.Placement);
            }
            else
            {
                _tracking.TrackAdFail(adType, result.Placement);
            }
        }
    }

    private void TrackClick<T>(IAdUnitController<T> unit, string unitName) where T : class, IAdResult
    {
        // Read at the moment of the click. Without a provider the click counts as not being cross
        // promotion.
        var provider = unit.CurrentProvider;
        _tracking.TrackAdClick(provider is ICrossPromoProvider);
        Log.InfoFormat("{0} :: {1} :: Current Provider Type => {2}", Name, unitName + "Clicked", provider?.GetType().Name);
    }
}
