/*
 * Asks the promotion server for queues of ads by name and gives their selector data to callers
 * that wait for it. Initialize comes first, as it sets the configuration and the app identifier
 * that every request reads. PrepareQueueByName and GetPatternSelectorDataAsync both go through
 * RequestQueueWhenAllowed, which filters the names and starts RequestQueueAsync without waiting
 * for it. The text that comes back passes through Process, while a selector call polls
 * _lastResponses until the name of its queue is there. With the cache flag, an answer is also kept
 * in a file, which is read when a later request brings no text.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Engine.Hosting;
using Kestrum.Metadata;
using Kestrum.Utility;

namespace Kestrum.CrossPromo.WaterfallSource;

/// <summary>
/// Gets the queues from the promotion server. All but "offline" wait until the player has answered the question about the advertising
/// identifier, so that no query carries one that they have not allowed. Main thread.
/// </summary>
public sealed partial class CrossPromoWaterfallSource : IWaterfallsSource, IMoreGamesWaterfallSource
{
    public const string LogPreamble = "[CPWaterfallSource]";
    public const string OfflineQueueName = CrossPromoConfigNode.OfflineQueueName;

    /// <summary>
    /// The service counts the same limit from the moment the queues were prepared, so a change here
    /// moves both waits.
    /// </summary>
    internal const double SelectorDataLimitSeconds = 30;

    /// <summary>
    /// The presence of a key ends the wait for selector data, even if its value is null; the caller
    /// then gets null at once instead of a timeout.
    /// </summary>
    private readonly Dictionary<string, CrossPromoWaterfallResponse?> _lastResponses = [];
    /// <summary>
    /// Names are added when a request starts and stay after a failure, so a selector call doesn't
    /// send a second one. PrepareQueueByName doesn't look here, which lets the periodic refresh ask
    /// again.
    /// </summary>
    private readonly HashSet<string> _requestedQueues = [];
    private readonly HashSet<string> _pendingQueues = [];
    private Func<AdUnit, IAdUnitController?>? _getAdController;
    private CrossPromoWaterfallSourceConfigNode? _configNode;
    private MoreGamesWaterfallSource? _moreGamesWaterfallSource;
    private string? _appId;

    public bool IsInitialized { get; private set; }

    /// <summary>The text of each queue's latest request; none where that failed.</summary>
    public static Dictionary<string, string?> CachedWaterfallsResponsesDict => Session.State<Answers>().Texts;

    /// <summary>
    /// True only for a configuration with every unit switched off. Without a configuration the list
    /// is null, which doesn't match the empty pattern, so callers have to test _configNode for
    /// themselves.
    /// </summary>
    private bool AreAllAdUnitsDisabled => _configNode?.GetSupportedAdUnits() is [];

    public void Initialize(Func<AdUnit, IAdUnitController?> getAdController)
    {
        _moreGamesWaterfallSource = new MoreGamesWaterfallSource();
        _getAdController = getAdController;
        _configNode = CrossPromoWaterfallSourceConfigNode.Live;
        // An empty store identifier counts as a missing one; both fall back to the package
        // identifier.
        _appId = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier is { Length: > 0 } id ? id : AppInfo.PackageId;
        FollowConsent();
    }

    public void PrepareQueueByName(string? queueName, bool cache) => RequestQueueWhenAllowed(queueName, cache);

    public void Deinitialize()
    {
        _getAdController = null;
        _configNode = null;
        _lastResponses.Clear();
        _requestedQueues.Clear();
        _pendingQueues.Clear();
        _shouldDeferNonOfflineQueueRequests = true;
    }

    /// <summary>
    /// Does nothing before Initialize, which creates the receiver; the service therefore attaches
    /// its controller after that call.
    /// </summary>
    public void AttachMoreGamesController(IMoreGamesController controller) => _moreGamesWaterfallSource?.AttachController(controller);

    /// <summary>Always an empty one: no platform of this build signs its ads.</summary>
    public Task<IAdSignature> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType) =>
        Task.FromResult<IAdSignature>(new SignResponse());

    /// <summary>
    /// Returns null for an empty name, when all units are disabled, on timeout or cancellation, and
    /// when the answer holds no queue for the unit. It starts the request itself if none has been
    /// sent for this name.
    /// </summary>
    public async Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null)
    {
        if (string.IsNullOrEmpty(queueName))
        {
            Log.InfoFormat("{0} Selector data requested for ad unit {1}, but queue name was empty.", LogPreamble, adUnit);
            return null;
        }

        if (AreAllAdUnitsDisabled)
        {
            Log.InfoFormat("{0} Selector data requested for ad unit {1}, but all ad units are disabled in config.", LogPreamble, adUnit);
            return null;
        }

        if (!_requestedQueues.Contains(queueName))
        {
            RequestQueueWhenAllowed(queueName, cache: false);
        }

        // The limit runs on the real clock. Without a timeout, a call at 100 seconds gives up at
        // 130.
        var end = GameClock.RealNow + (timeout?.TotalSeconds ?? SelectorDataLimitSeconds);
        // The caller's token is part of the condition and isn't passed to the wait, so
        // cancellation leads to a null result and not to an exception.
        await Frames.Until(
            () => _lastResponses.ContainsKey(queueName) || token.IsCancellationRequested || GameClock.HasReached(ClockKind.Real, end),
            CancellationToken.None);
        // The answer is looked up before the reason for waking is judged, so one that arrives just
        // as the time runs out still counts.
        if (_lastResponses.TryGetValue(queueName, out var response))
        {
            return response is null ? null : CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, adUnit)?.selectorData;
        }

        Log.Info(GameClock.HasReached(ClockKind.Real, end)
            ? $"{LogPreamble} Timeout waiting for selector data for queue {queueName}"
            : $"{LogPreamble} Cancellation requested, stopping waiting for selector data.");
        return null;
    }

    /// <summary>The framework's own reader makes the best of half an answer, and doesn't tell.</summary>
    private static bool IsWhole(string text)
    {
        // A text that was cut short throws and gives false. Valid JSON that isn't an object, such
        // as "[1]" or "null", gives false too.
        try
        {
            return JsonNode.Parse(text) is JsonObject;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private void RequestQueueWhenAllowed(string? queueName, bool cache)
    {
        // The offline queue passes this test even with all units disabled, and so reaches the
        // warning below; other names are dropped silently in that case.
        if (string.IsNullOrEmpty(queueName) || (queueName != OfflineQueueName && (AreAllAdUnitsDisabled || IsHeldBack(queueName))))
        {
            return;
        }

        if (_configNode is null || AreAllAdUnitsDisabled)
        {
            Log.WarningFormat("{0} No ad units are supported. Please check the configuration.", LogPreamble);
            return;
        }

        RequestQueueAsync(_configNode, queueName, cache).Forget();
    }

    private async Task RequestQueueAsync(CrossPromoWaterfallSourceConfigNode node, string queueName, bool cache)
    {
        try
        {
            // This runs before the first await, so the name is already listed when the call that
            // started the request returns.
            _requestedQueues.Add(queueName);
            Log.InfoFormat("{0} Querying for ad units, queueName: {1}.", LogPreamble, queueName);
            var query = CrossPromoWaterfallQuery.For(_appId, _advertisingId, node.GetSupportedAdUnits());
            query.queueName = queueName;
            query.osVersion = AppInfo.OperatingSystem;
            var text = await new NetworkHandler().SendJsonPostAsync(node.ServiceUrl, node.QueueApiRoute, query, LogPreamble, cache);
            if (cache)
            {
                await ProcessThroughCacheAsync(queueName, text);
            }
            else
            {
                Process(queueName, text);
            }
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // Nobody awaits this task, so a failure has to be logged here. Cancellation is let
            // through and isn't reported as an error.
            Log.ErrorFormat("{0} Exception occured while querying for ads. Exception: {1}.", LogPreamble, failure);
        }
    }

    /// <summary>Only a whole answer replaces the stored one: a garbled one would cost the next start its ads.</summary>
    private async Task ProcessThroughCacheAsync(string queueName, string? text)
    {
        const TargetDirectory folder = TargetDirectory.PersistentDataPath;
        // Escaping keeps a name with a separator in it to a single file name: "a/b" becomes
        // "cross-promo-a%2Fb-cached-response.json".
        var file = $"cross-promo-{Uri.EscapeDataString(queueName)}-cached-response.json";
        if (text is null)
        {
            // Without an answer, the stored text of an earlier run takes its place, and is also
            // what CachedWaterfallsResponsesDict then shows.
            Process(queueName, await BackgroundWork.Run(() => FileUtility.ReadTextFile(file, folder)));
            return;
        }

        // The check and the write run in the background and aren't awaited. The text is processed
        // either way; IsWhole decides only whether it reaches the file.
        BackgroundWork.Run(() => IsWhole(text) && FileUtility.WriteTextFile(file, text, folder)).Forget();
        Process(queueName, text);
    }

    private void Process(string queueName, string? text)
    {
        // A null is recorded as well, and replaces the text of an earlier request, but it isn't
        // processed any further.
        CachedWaterfallsResponsesDict[queueName] = text;
        if (text is not null)
        {
            ProcessQueueResponse(queueName, text);
        }
    }

    /// <summary>
    /// Kept in the session's state and not in an instance, so Deinitialize leaves these texts in
    /// place.
    /// </summary>
    private sealed class Answers
    {
        public Dictionary<string, string?> Texts { get; } = [];
    }
}
