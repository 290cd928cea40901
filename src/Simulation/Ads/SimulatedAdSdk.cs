using System.Globalization;
using Engine.Loading;
using Engine.Net;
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
    private const double BannerShare = 0.1;

    private readonly Dictionary<AdFormat, LoadedAd> _loaded = [];
    private readonly HashSet<AdFormat> _loading = [];
    private readonly HashSet<AdFormat> _soldOut = [];
    private readonly Dictionary<AdFormat, int> _turns = [];
    private bool _isShowingFullscreen;

    private static List<AdCreative> Creatives => Assets.Require<AdCatalogue>(AdCatalogue.Location).creatives;

    protected abstract void Report(AdHappening happening, LoadedAd ad);

    protected abstract void ReportLoadFailure(AdFormat format, string adUnitId, AdFailure failure);

    protected abstract void ReportShowFailure(AdFormat format, string adUnitId, AdFailure failure);

    protected bool HasAd(AdFormat format, string adUnitId) => _loaded.GetValueOrDefault(format)?.AdUnitId == adUnitId;

    protected string Describe(AdFormat format) =>
        _loaded.GetValueOrDefault(format) is { } ad ? $"{ad.Creative.id} from {ad.Creative.network}"
        : _loading.Contains(format) ? "loading"
        : _soldOut.Contains(format) ? "sold out"
        : "nothing waiting";

    /// <summary>A load that is asked for while one is under way shares its answer.</summary>
    protected void Load(AdFormat format, string adUnitId) => Load(format, adUnitId, Switches);

    protected void Show(AdFormat format, string adUnitId, string? placement)
    {
        var order = Switches.TakeNextResult();
        var isWatched = Switches.WaitsForPlayer;
        var hadAd = _loaded.Remove(format, out var ad) && ad.AdUnitId == adUnitId;
        Answer(() =>
        {
            var failure = !hadAd ? AdFailure.NotReady : _isShowingFullscreen ? AdFailure.Busy : order == "fail" ? AdFailure.Broken : null;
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

    private void Load(AdFormat format, string adUnitId, PluginSwitches switches)
    {
        if (switches.IsSilent || !_loading.Add(format))
        {
            return;
        }

        LoadAsync(format, adUnitId, switches).Forget();
    }

    // Not an owed answer: nobody is left to see an ad that loads after a pause or a quit.
    private async Task LoadAsync(AdFormat format, string adUnitId, PluginSwitches switches)
    {
        var order = switches.TakeNextResult();
        await Frames.Delay(switches.Delay, ClockKind.Real);
        var failure = Refusal(format, order);
        var ad = failure is null ? Sell(format, adUnitId, order) : null;
        if (ad is not null && (format == AdFormat.Banner || switches.WaitsForPlayer))
        {
            await Assets.PreloadAsync(format == AdFormat.Banner ? BannerAd.AddressesOf(ad) : FullscreenAd.AddressesOf(ad));
        }

        _loading.Remove(format);
        if (ad is not null)
        {
            _loaded[format] = ad;
            Report(AdHappening.Loaded, ad);
        }
        else if (failure is not null)
        {
            ReportLoadFailure(format, adUnitId, failure);
        }

        if (format == AdFormat.Banner)
        {
            OnBannerLoadEnded();
        }
    }

    private AdFailure? Refusal(AdFormat format, string? order)
    {
        if (order is "sold-out" or "fill")
        {
            _ = order == "fill" ? _soldOut.Remove(format) : _soldOut.Add(format);
        }

        return !Reachability.IsOnline ? AdFailure.Offline : order == "no-fill" || _soldOut.Contains(format) ? AdFailure.NoFill : null;
    }

    /// <summary>Each format begins with another advertiser, and not every day with the same one.</summary>
    private LoadedAd Sell(AdFormat format, string adUnitId, string? order)
    {
        var turn = _turns.TryGetValue(format, out var last) ? last + 1 : GameClock.DeviceUtc.DayOfYear + (int)format;
        _turns[format] = turn;
        var creative = Creatives[turn % Creatives.Count];
        var usual = format == AdFormat.Banner ? Math.Round(creative.revenue * BannerShare, 4) : creative.revenue;
        return new(format, adUnitId, creative, double.TryParse(order, CultureInfo.InvariantCulture, out var revenue) ? revenue : usual);
    }

    private void Display(LoadedAd ad, bool isWatched, string? order)
    {
        _isShowingFullscreen = true;
        if (isWatched)
        {
            FullscreenAd.Open(ad, happening => Tell(happening, ad));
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
        _isShowingFullscreen &= happening != AdHappening.Hidden;
        EngineLog.Guard(() => Report(happening, ad));
    }
}
