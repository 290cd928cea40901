using Engine.Plugins;
using Engine.Runtime;
using Simulation.Ads.Screens;

namespace Simulation.Ads;

/// <summary>
/// What both ad SDKs do behind their own names. Every format loads and shows by methods of its own, so each has its own switches.
/// A load answers "no-fill", "sold-out" (no fill until a load answers "fill"), or a number, which is the ad's revenue.
/// A show answers "fail", "click" or "close-early"; the last two are what the absent player does.
/// </summary>
public abstract partial class SimulatedAdSdk : Plugin
{
    private bool _isShowingFullscreen;

    protected abstract void Report(AdHappening happening, LoadedAd ad);

    protected abstract void ReportLoadFailure(AdFormat format, string adUnitId, AdFailure failure);

    protected abstract void ReportShowFailure(AdFormat format, string adUnitId, AdFailure failure);

    protected void Show(AdFormat format, string adUnitId, string? placement)
    {
        var order = Switches.TakeNextResult();
        var isWatched = Switches.WaitsForPlayer;
        var hadAd = _loaded.Remove(format, out var ad) && ad.AdUnitId == adUnitId;
        Answer(() =>
        {
            var failure = !hadAd ? AdFailure.NotReady
                : _isShowingFullscreen ? AdFailure.Busy
                : order == "fail" ? AdFailure.Broken
                : null;
            if (failure is not null)
            {
                ReportShowFailure(format, adUnitId, failure);
            }
            else if (ad is not null)
            {
                Display(ad with { Placement = placement }, isWatched, order);
            }
        });
    }

    private void Display(LoadedAd ad, bool isWatched, string? order)
    {
        _isShowingFullscreen = true;
        if (isWatched)
        {
            FullscreenAd.Open(ad, happening => Tell(happening, ad));

            // Unasked, so that a player who wants another video right after this one gets it.
            Fetch(ad.Format, ad.AdUnitId);
        }
        else
        {
            MainThread.Post(() => PlayAbsentPlayer(ad, order));
        }

        Tell(AdHappening.Displayed, ad);
        Tell(AdHappening.RevenuePaid, ad);
    }

    private void PlayAbsentPlayer(LoadedAd ad, string? order)
    {
        if (order == "click")
        {
            Tell(AdHappening.Clicked, ad);
        }

        if (ad.Format == AdFormat.Rewarded && order != "close-early")
        {
            Tell(AdHappening.Rewarded, ad);
        }

        Tell(AdHappening.Hidden, ad);
    }

    /// <summary>Whatever a listener throws, the ad goes on to its end.</summary>
    private void Tell(AdHappening happening, LoadedAd ad)
    {
        if (happening == AdHappening.Hidden)
        {
            _isShowingFullscreen = false;
        }

        EngineLog.Guard(() => Report(happening, ad));
    }
}
