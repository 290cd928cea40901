/*
 * Turns a prepare request into an ad state. Prepare has the service ready its queues, notes the
 * placement, then either takes an ad at once or starts a background wait that polls IsReady. Both
 * paths get their ad from GetAndSubscribeAd, and its result picks Ready or PrepareFailed. The wait
 * reads the same placement field, so a Prepare for another placement redirects a wait in progress
 * instead of starting a second one.
 */
namespace Kestrum.Advertisements.CrossPromoProvider;

// A prepare without an ad waits for one for as long as the framework runs; mediation has time limits of its own.
public abstract partial class CrossPromoProviderBase<T>
{
    private const int RetryDelayMs = 500;

    /// <summary>
    /// Completed from the start, so that the first Prepare sees no wait in progress.
    /// </summary>
    private Task _waitTask = Task.CompletedTask;
    private CancellationTokenSource? _token;

    public void Prepare(string placement)
    {
        if (Service is not { } service)
        {
            Log.Error($"[{LogPrefix}:Prepare] No cross promo service sound, aborting");
            return;
        }

        service.PrepareQueues();
        if (State == AdState.PreInitialization)
        {
            SetState(AdState.Preparing);
        }

        Log.Info($"[{LogPrefix}:Prepare] placement : {placement}");
        if (!string.IsNullOrEmpty(_currentPlacement) && _currentPlacement != placement)
        {
            Log.InfoFormat("[{0}:{1}] CrossPromo Placement changed", LogPrefix, nameof(Prepare));
        }

        // Must come before IsReady is read, which asks the service about this placement.
        _currentPlacement = placement;
        if (IsReady)
        {
            SetState(GetAndSubscribeAd() is null ? AdState.PrepareFailed : AdState.Ready);
        }
        else if (_waitTask.IsCompleted)
        {
            // One source serves all waits of this provider, so its handlers are attached to the
            // framework's events only once.
            _token ??= UntilTheEnd();
            _waitTask = StartWaitTask(_token.Token);
        }
        else
        {
            Log.Info($"{Tag(nameof(Prepare))} Wait for Ad task was not null (still waiting).");
        }
    }

    private static CancellationTokenSource UntilTheEnd()
    {
        var end = new CancellationTokenSource();
        Core.Deinitialized += end.Cancel;
        Core.FramewrightHost?.ApplicationQuit += end.Cancel;
        return end;
    }

    /// <summary>
    /// Nobody awaits this task, so failures are logged here. It also ends normally after one, which
    /// lets the next Prepare start a new wait.
    /// </summary>
    private async Task StartWaitTask(CancellationToken token)
    {
        Log.Info($"{Tag(nameof(StartWaitTask))} Starting task.");
        try
        {
            await Frames.Until(static () => Core.IsInitialized, token);
            await WaitForAdReady(token);
        }
        catch (OperationCanceledException)
        {
            // The framework has stopped, and nobody is left to hear of a state.
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("[{0}:{1}] exception: {2}", LogPrefix, nameof(StartWaitTask), failure);
        }
    }

    private async Task WaitForAdReady(CancellationToken token)
    {
        Log.InfoFormat("[{0}:{1}] Starting wait for ad, state is {2}, isReady={3}", LogPrefix, nameof(WaitForAdReady), State, IsReady);
        SetState(AdState.Preparing);
        // Looks before it pauses, so an ad that is already there costs no delay. Only the second
        // and fourth pause are logged, which keeps a long wait from filling the log.
        for (var pause = 1; !IsReady; pause++)
        {
            await AdWaits.Delay(RetryDelayMs, token);
            token.ThrowIfCancellationRequested();
            if (pause is 2 or 4)
            {
                Log.Info($"[{LogPrefix}:WaitForAdReady] Waiting for ad.");
            }
        }

        // A Show during the wait may have taken an ad. Fetching again would cut its events off and
        // discard it if it is a WebViewAd.
        if (CurrentAd is not null)
        {
            Log.Info($"[{LogPrefix}:WaitForAdReady] Ad already set, skipping subscription refresh.");
        }
        else if (GetAndSubscribeAd() is null)
        {
            SetState(AdState.PrepareFailed);
        }
        else
        {
            Log.InfoFormat("[{0}:{1}] WaitForAdReady completed, ad is ready. isReady= {2}", LogPrefix, LogPrefix, IsReady);
            SetState(AdState.Ready);
        }
    }
}
