using System.Collections;
using Kestrum.CrossPromo.WaterfallSource;

namespace Kestrum.CrossPromo;

// Asking the source for queues, at first and then again every few hours.
public sealed partial class CrossPromoService
{
    private const float SecondsPerHour = 3600f;

    private bool _areQueuesPrepared;
    private double _preparedAt;

    /// <summary>Stands for the running refresh routine. One that wakes and finds another's, or none, ends.</summary>
    private object? _refreshLoop;

    /// <summary>
    /// A game that will call <see cref="PrepareQueues"/> itself sets this. The selectors then wait for as long as that takes: once
    /// they gave up, their providers would begin with the queues, and the server's patterns would be lost for the run.
    /// </summary>
    public static bool IsHeldBack
    {
        get => Session.State<Hold>().IsOn;
        set => Session.State<Hold>().IsOn = value;
    }

    /// <summary>Once for each start of the service.</summary>
    public void PrepareQueues()
    {
        if (_areQueuesPrepared || _configNode is not { } node || WaterfallsSource is not { IsInitialized: false } source)
        {
            return;
        }

        Log.Info("[CP] Queues preparation has been requested...");
        _areQueuesPrepared = true;
        _preparedAt = GameClock.RealNow;
        source.Initialize(GetAdUnitController);
        RequestQueues(source, node.additionalQueues ?? []);
        if (source is IMoreGamesWaterfallSource moreGames)
        {
            moreGames.AttachMoreGamesController(_moreGamesController);
        }
        else
        {
            Log.Info("[CP] current waterfallSource does not support MoreGames.");
        }

        StartRefreshLoop(node.waterfallsRefreshDelayHours * SecondsPerHour);
    }

    public async Task<SelectorData?> GetPatternSelectorDataAsync(AdUnit adUnit, CancellationToken token, TimeSpan? timeout = null)
    {
        // Mediation starts with the first look-up of a unit, which may come before this service's turn.
        await Frames.Until(() => IsInitialized || !Core.IsInitializing, CancellationToken.None);
        return await GetPatternSelectorDataAsync(adUnit, DefaultPlacementOf(adUnit), token, timeout);
    }

    public async Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null)
    {
        if (WaterfallsSource is null)
        {
            Log.Error("[CP] Waterfall source is not initialized.");
            return null;
        }

        var werePrepared = _areQueuesPrepared;
        var data = await WaterfallsSource.GetPatternSelectorDataAsync(adUnit, queueName, token, timeout);
        if (data is null && IsHeldBack && await AwaitPreparationAsync(timeout) is { Ticks: > 0 } rest)
        {
            // The caller's patience may have run out meanwhile, but it asks only once.
            data = await WaterfallsSource.GetPatternSelectorDataAsync(adUnit, queueName, CancellationToken.None, rest);
        }

        if (data is null)
        {
            // A start without the boot, such as the gallery's, prepares no queues.
            Action<string> warn = werePrepared || IsHeldBack ? line => Log.Warning(line) : Log.RoutineWarning;
            warn($"[CP] Waterfall source returned null selector data for ad unit {adUnit} and queue {queueName}.");
        }

        return data;
    }

    private static void RequestQueues(IWaterfallsSource source, IEnumerable<string?> names)
    {
        foreach (var name in names.Distinct())
        {
            source.PrepareQueueByName(name, cache: false);
        }

        source.PrepareQueueByName(CrossPromoConfigNode.OfflineQueueName, cache: true);
    }

    /// <summary>What is left of a time limit that counts from the queues' preparation; nothing once the service has stopped.</summary>
    private async Task<TimeSpan> AwaitPreparationAsync(TimeSpan? timeout)
    {
        await Frames.Until(() => _areQueuesPrepared || !IsInitialized, CancellationToken.None);
        var limit = timeout?.TotalSeconds ?? CrossPromoWaterfallSource.SelectorDataLimitSeconds;
        return TimeSpan.FromSeconds(IsInitialized ? _preparedAt + limit - GameClock.RealNow : 0);
    }

    private void StartRefreshLoop(float period)
    {
        if (period <= 0f)
        {
            Log.Info("[CP] Waterfall refresh loop is disabled.");
        }
        else if (Core.FramewrightHost is not { } host)
        {
            Log.Warning("[CP] Waterfall refresh loop could not start. Host service is missing.");
        }
        else
        {
            _refreshLoop = new();
            host.StartCoroutine(RefreshLoop(_refreshLoop, period));
        }
    }

    private IEnumerator RefreshLoop(object self, float period)
    {
        var pause = Wait.RealSeconds(period);
        yield return pause;
        while (_refreshLoop == self && _configNode is { } node && WaterfallsSource is { } source)
        {
            var names = (node.additionalQueues ?? []).Concat(_controllers.Keys.Select(DefaultPlacementOf));
            RequestQueues(source, names.Where(static name => name != CrossPromoConfigNode.OfflineQueueName));
            yield return pause;
        }
    }

    private sealed class Hold
    {
        public bool IsOn { get; set; }
    }
}
