/*
 * Loads ads for every format and hands them out from one slot per format. Load notes that someone
 * wants an answer and calls Fetch, which starts FetchAsync unless one is running; that waits,
 * decides on a refusal, picks a creative, prepares it and fills _loaded. Display calls Fetch
 * directly, so its refill stays unreported unless a Load joins it meanwhile. Show and
 * PresentBanner empty the slot again.
 */
using System.Globalization;
using Engine.Loading;
using Engine.Net;
using Engine.Plugins;
using Engine.Runtime;
using Simulation.Ads.Screens;

namespace Simulation.Ads;

// Each format holds one ad at most.
public abstract partial class SimulatedAdSdk
{
    private const double BannerShare = 0.1;

    /// <summary>Until so long after the launch, the workers belong to the game's own start.</summary>
    private const double FirstFilmSeconds = 3;

    private readonly Dictionary<AdFormat, LoadedAd> _loaded = [];
    /// <summary>
    /// The switches of the latest Load, kept because the refill after a show has to go by them and
    /// not by those of the show.
    /// </summary>
    private readonly Dictionary<AdFormat, PluginSwitches> _loadSwitches = [];

    /// <summary>Someone waits to hear how the load went.</summary>
    private readonly HashSet<AdFormat> _asked = [];

    private readonly HashSet<AdFormat> _loading = [];
    private readonly HashSet<AdFormat> _soldOut = [];
    private readonly Dictionary<AdFormat, int> _turns = [];

    private static List<AdCreative> Creatives => Assets.Require<AdCatalogue>(AdCatalogue.Location).creatives;

    /// <summary>
    /// An ad held for another unit id doesn't count, and a load for this id then replaces it.
    /// </summary>
    protected bool HasAd(AdFormat format, string adUnitId) => _loaded.GetValueOrDefault(format)?.AdUnitId == adUnitId;

    protected string Describe(AdFormat format) =>
        _loaded.GetValueOrDefault(format) is { } ad ? $"{ad.Creative.id} from {ad.Creative.network}"
        : _loading.Contains(format) ? "loading"
        : _soldOut.Contains(format) ? "sold out"
        : "nothing waiting";

    /// <summary>A load that is asked for while one is under way shares its answer.</summary>
    protected void Load(AdFormat format, string adUnitId) => Load(format, adUnitId, Switches);

    private void Load(AdFormat format, string adUnitId, PluginSwitches switches)
    {
        _loadSwitches[format] = switches;
        _asked.Add(format);
        Fetch(format, adUnitId);
    }

    private void Fetch(AdFormat format, string adUnitId)
    {
        // A silent load isn't marked as loading, so it gets no answer but doesn't block a later
        // one. The indexer needs an earlier Load, which any ad that reaches Display has had.
        if (_loadSwitches[format] is { IsSilent: false } switches && _loading.Add(format))
        {
            FetchAsync(format, adUnitId, switches).Forget();
        }
    }

    // Not an owed answer: nobody is left to see an ad that loads after a pause or a quit.
    private async Task FetchAsync(AdFormat format, string adUnitId, PluginSwitches switches)
    {
        var order = switches.TakeNextResult();
        var isFilm = format != AdFormat.Banner && switches.WaitsForPlayer;
        // A film asked for 1 s after launch with a delay of 0.5 waits 2 s; at 10 s the difference
        // is negative and the delay of 0.5 counts.
        await Frames.Delay(Math.Max(switches.Delay, isFilm ? FirstFilmSeconds - GameClock.RealNow : 0), ClockKind.Real);
        var failure = Refusal(format, order);
        // An ad already held for this unit is kept, and the load reports it again instead of
        // selling another.
        if (failure is null && !HasAd(format, adUnitId))
        {
            var ad = Sell(format, adUnitId, order);
            _loaded[format] = format == AdFormat.Banner ? await BannerAd.PrepareAsync(ad)
                : isFilm ? await FullscreenAd.PrepareAsync(ad)
                : ad;
        }

        _loading.Remove(format);
        if (_asked.Remove(format))
        {
            ReportLoad(format, adUnitId, failure);
        }
    }

    private void ReportLoad(AdFormat format, string adUnitId, AdFailure? failure)
    {
        // A held ad wins over a refusal: with one still in the slot, even an offline load is
        // answered with Loaded.
        if (_loaded.GetValueOrDefault(format) is { } ad)
        {
            Report(AdHappening.Loaded, ad);
        }
        else
        {
            ReportLoadFailure(format, adUnitId, failure ?? AdFailure.NoFill);
        }

        if (format == AdFormat.Banner)
        {
            OnBannerLoadEnded();
        }
    }

    private AdFailure? Refusal(AdFormat format, string? order)
    {
        // "sold-out" and "fill" change the lasting state even when offline, while "no-fill"
        // refuses this one load.
        if (order == "sold-out")
        {
            _soldOut.Add(format);
        }
        else if (order == "fill")
        {
            _soldOut.Remove(format);
        }

        return !Reachability.IsOnline ? AdFailure.Offline : order == "no-fill" || _soldOut.Contains(format) ? AdFailure.NoFill : null;
    }

    /// <summary>Each format begins with another advertiser, and not every start with the same one.</summary>
    private LoadedAd Sell(AdFormat format, string adUnitId, string? order)
    {
        // At 10:15 a format whose enum value is 2 starts at 615 + 2 = 617, which picks index 2 of
        // five creatives; its next turn, 618, picks index 3. The catalogue must not be empty, as
        // the remainder divides by its count.
        var turn = _turns.TryGetValue(format, out var last) ? last + 1 : (int)GameClock.DeviceUtc.TimeOfDay.TotalMinutes + (int)format;
        _turns[format] = turn;
        var creative = Creatives[turn % Creatives.Count];
        var usual = format == AdFormat.Banner ? Math.Round(creative.revenue * BannerShare, 4) : creative.revenue;
        // Parsed the same in any locale: "0.05" sets the revenue, while null or "fill" doesn't
        // parse and leaves the usual one.
        return new(format, adUnitId, creative, double.TryParse(order, CultureInfo.InvariantCulture, out var revenue) ? revenue : usual);
    }
}
