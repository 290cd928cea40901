using Kestrum.Advertisements;

namespace Kestrum.BusinessLogic;

/// <summary>Turns the events of the three ad units into reports, until it is disposed.</summary>
internal sealed class AdUnitWatcher : IDisposable
{
    private const string Name = nameof(BusinessLogicService);

    private readonly BasicAnalyticsTracking _tracking;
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
            rewarded.Ready += OnRewardedReady;
            _unbind += () => rewarded.Ready -= OnRewardedReady;
        }

        if (ads.GetBannerController() is { } banner)
        {
            Action onClicked = () => TrackClick(banner, "Banner");
            banner.Clicked += onClicked;
            _unbind += () => banner.Clicked -= onClicked;
        }
    }

    public void Dispose() => _unbind?.Invoke();

    private void OnRewardedReady() => _tracking.TrackAdFill(BusinessLogicService.RewardedAdType);

    // At most one click of a show counts.
    private void WatchShows<T>(IAdUnitController<T> unit, string unitName, string adType) where T : class, IAdResult
    {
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
        var provider = unit.CurrentProvider;
        _tracking.TrackAdClick(provider is ICrossPromoProvider);
        Log.InfoFormat("{0} :: {1} :: Current Provider Type => {2}", Name, unitName + "Clicked", provider?.GetType().Name);
    }
}
