/*
 * Fetches the More Games answer, turns its click targets into ad infos and hands these with the
 * page's address to the controller. QueryForMoreGames builds the query and starts FetchContent,
 * which takes the text from the session or the server and passes it to OnContentFetched. That
 * parses it, adds one entry per game through AddGame and then informs the controller. A controller
 * attached later gets the same data from AttachController, so the two may come in either order.
 */
using Kestrum.Serialization.Json;

namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>Gets the More Games page's address and its games' links. The first answer of a run holds for all of it.</summary>
public sealed class MoreGamesWaterfallSource
{
    public const string LogPreamble = "[MoreGames Waterfall Source] ";

    /// <summary>
    /// Keyed by the identifier the answer lists a game under. Entries are only added, which is why
    /// processing a second answer meets existing keys.
    /// </summary>
    private readonly Dictionary<string, IAdInfo> _adInfos = [];
    private IMoreGamesController? _controller;
    private MoreGamesResponse? _response;
    /// <summary>
    /// QueryForMoreGames fills this before it starts FetchContent; a direct call of FetchContent
    /// sends whatever query was set last, or an empty one.
    /// </summary>
    private CrossPromoWaterfallQuery _lastQuery = new();

    public bool ContentFetched => _response is not null;

    public static CrossPromoAndroidTarget? GetAndroidStoreTarget(
        string bundleId, CrossPromoClickTarget? clickTarget, out string? vendorBundleId)
    {
        // The target and its vendor package come from one choice and so always belong together;
        // without a choice both are null.
        var choice = CrossPromoWaterfallSourceUtils.ChooseStoreTarget(clickTarget, LogPreamble);
        if (choice is null)
        {
            Log.ErrorFormat("{0} There is missing a click target. The entry will be skipped!. ProductId: {1}", LogPreamble, bundleId);
        }

        vendorBundleId = choice?.Vendor;
        return choice?.Target;
    }

    /// <summary>Before the answer or after it: the controller gets the page once.</summary>
    public void AttachController(IMoreGamesController? controller)
    {
        _controller = controller;
        if (_response is not null)
        {
            _controller?.SetMoreGamesData(_response.htmlUrl, _adInfos);
        }
    }

    public void QueryForMoreGames(string appId, string advertisingId, string? idfv)
    {
        // Without a configuration the default node is used, which means the production server.
        var node = CrossPromoWaterfallSourceConfigNode.Live ?? new();
        _lastQuery = CrossPromoWaterfallQuery.For(appId, advertisingId, ["moreGames"]);
        _lastQuery.idfv = idfv;
        FetchContent(node.MoreGamesServiceUrl, node.MoreGamesApiRoute).Forget();
    }

    public async Task FetchContent(string serverUrl, string apiRoute)
    {
        try
        {
            var answer = Session.State<Answer>();
            // A text already in the session is used again without a request. A failed request
            // leaves it null, so the next call asks the server again.
            answer.Text ??= await new NetworkHandler().SendJsonPostAsync(serverUrl, apiRoute, _lastQuery, LogPreamble);
            if (answer.Text is not null)
            {
                OnContentFetched(answer.Text);
            }
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Every change of the consent asks again, and finds the games listed already.
            var isRepeat = failure is ArgumentException && _adInfos.Count > 0;
            var line = $"{LogPreamble} Exception occured while querying for ads (More Games). Exception: {failure}.";
            // The line is written as an error in both cases; a repeat is only marked as routine.
            EngineLog.Write(new LogLine(LogKind.Error, line, "") { IsRoutine = isRepeat });
        }
    }

    /// <exception cref="ArgumentException">A game is listed already, as in every answer after the first.</exception>
    public void OnContentFetched(string text)
    {
        try
        {
            // If parsing throws, the previous response stays. If it yields null, the previous one
            // is lost and ContentFetched turns false.
            _response = Json.DeserializeFromString<MoreGamesResponse>(text);
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("{0} Error deserializing response. Error message: {1}.", LogPreamble, failure.Message);
            return;
        }

        if (_response is null)
        {
            Log.ErrorFormat("{0} Error on parsing response. Response is null.", LogPreamble);
            return;
        }

        // An answer without click targets is not an error: the loop is skipped and the controller
        // still gets the page, with the games listed so far.
        foreach (var (bundleId, clickTarget) in _response.clickTargets ?? [])
        {
            AddGame(bundleId, clickTarget, _response.analytics?.GetValueOrDefault(bundleId));
        }

        _controller?.SetMoreGamesData(_response.htmlUrl, _adInfos);
    }

    private void AddGame(string bundleId, CrossPromoClickTarget? clickTarget, CrossPromoAnalytics? analytics)
    {
        // A game without analytics gets empty lists and stays in the page; it just has nothing to
        // report to.
        var clicks = analytics?.Clicks.ConvertAll(call => call.uri) ?? [];
        var impressions = analytics?.Impressions.ConvertAll(call => call.uri) ?? [];
        // A game without a usable store target is left out, with the error logged by
        // GetAndroidStoreTarget, and the loop goes on with the next one.
        if (GetAndroidStoreTarget(bundleId, clickTarget, out var vendor) is not { } target)
        {
            return;
        }

        // Add throws on a key that is already there, which ends OnContentFetched before it calls
        // the controller again. The key is the answer's own identifier, while the entry's bundleId
        // is that of the chosen store target; the two can differ.
        _adInfos.Add(bundleId, new DisplayedAdInfo
        {
            clickTrackingUrls = clicks,
            impressionTrackingUrls = impressions,
            vendorBundleId = vendor,
            bundleId = target.bundleId,
            useDefaultPage = target.useDefaultPage,
            storeUrl = target.url,
            utmSource = target.utmSource,
        });
    }

    /// <summary>
    /// Lives in the session's state, so a new source created by a later Initialize finds the text
    /// and fills its own empty list from it.
    /// </summary>
    private sealed class Answer
    {
        public string? Text { get; set; }
    }
}
