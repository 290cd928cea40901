/*
 * Takes prepare requests from callers and translates provider states into events and callbacks.
 * RequestPrepareAsync lets a request through to BeginPrepare only when no show or load is under
 * way. The outcome returns through StateChangedHandler, raised by the provider or by
 * PrepareInternal, and OnReady or OnPrepareFailed then answers the queued callbacks. A failure can
 * lead to DelayedPrepareCall, which waits and calls Prepare again. The end of a show goes on to
 * HandleFinish or HandleShowFailed.
 */
using Kestrum.Advertisements.Events;
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

/// <summary>
/// An ad unit as callers see it: it turns its providers' states into events, and retries a failed load ever more slowly. A concrete
/// class for a result interface is all that it takes to add a unit to the build.
/// </summary>
public abstract partial class AdUnitController<T> : AdUnitControllerBase<T>, IAdUnitController<T> where T : class, IAdResult
{
    public const string DefaultPlacement = AdvertisementsService.DefaultPlacement;

    private const int FirstRetryDelayMs = 1000;
    private const int RetryDelayCeilingMs = 240000;

    private int _retryDelayInterval = FirstRetryDelayMs;

    /// <summary>An ad became ready during a show; that is told when the show is over.</summary>
    private bool _owesReadyNotice;

    public event Action? Ready;

    public event Action? PrepareFailed;

    /// <summary>
    /// Raised by ShowInternal just before it calls the provider, not by the provider's WillShow
    /// state, which only clears the pending flag.
    /// </summary>
    public event Action? WillShow;

    public event Action? Showing;

    /// <summary>
    /// Comes before Finished, which a failed show raises too, with WasSuccess false.
    /// </summary>
    public event Action? ShowFailed;

    public event Action? Clicked;

    public event Action<T>? Finished;

    public Action? Preparing { get; set; }

    /// <summary>
    /// True from just before the provider is asked to show, so earlier than the Showing event.
    /// </summary>
    public bool IsShowing => isCurrentlyShowing;

    /// <summary>Whether any provider has an ad, the current one or not.</summary>
    public virtual bool IsReady
    {
        get
        {
            var isReady = CurrentProvider is { IsReady: true } || providers.Exists(static provider => provider.IsReady);
            if (!isReady)
            {
                Log.Info($"[{Name}] isReady returning false, as no provider is ready (current provider: {NameOf(CurrentProvider)})");
            }

            return isReady;
        }
    }

    /// <summary>
    /// The helper is called by its class name, because this.IsProviderReady would bind to this same
    /// method and recurse.
    /// </summary>
    public bool IsProviderReady(Type? providerType, bool includeDerived = true) =>
        AdvertisementsExtensions.IsProviderReady(this, providerType, includeDerived);

    public bool IsProviderReady<TProvider>(bool includeDerived = true) => IsProviderReady(typeof(TProvider), includeDerived);

    public void Prepare() => Prepare(DefaultPlacement);

    public void Prepare(Action<bool>? prepareCallback) => Prepare(prepareCallback, DefaultPlacement);

    public void Prepare(Action<bool>? prepareCallback, string placement)
    {
        // Queued first, so that both branches can answer it. A ready provider answers the whole
        // queue at once, without a Ready event. If Prepare is refused, the callback waits for the
        // next answer.
        prepareResultCallback += prepareCallback;
        if (CurrentProvider is { IsReady: true })
        {
            SendPrepareCallback(true);
        }
        else
        {
            Prepare(placement);
        }
    }

    public virtual void Prepare(string placement) => RequestPrepareAsync(placement).Forget();

    protected static void RaiseFullscreenAdShown() => Service?.RaiseEvent<FullscreenAdShownEvent>();

    protected static void RaiseFullscreenAdHidden(T result) => Service?.RaiseEvent<FullscreenAdHiddenEvent>();

    protected override void StateChangedHandler(AdState newState)
    {
        if (newState is AdState.WillShow or AdState.Showing or AdState.Finished && DebugProviderStateChanges)
        {
            Log.Info($"{Tag()} StateChangedHandler newState={newState} provider={NameOf(CurrentProvider)} " +
                $"hash={(object?)CurrentProvider?.GetHashCode() ?? "null"} showPending={isShowPending} isShowing={isCurrentlyShowing}");
        }

        switch (newState)
        {
            // A load during a show is kept from Preparing, but StateChanged still reports it.
            case AdState.Preparing when !isCurrentlyShowing:
                Preparing?.Invoke();
                break;
            case AdState.PrepareFailed:
                OnPrepareFailed();
                break;
            case AdState.Ready:
                OnReady();
                break;
            case AdState.WillShow:
                isShowPending = false;
                break;
            case AdState.Showing:
                isCurrentlyShowing = true;
                isShowPending = false;
                Showing?.Invoke();
                break;
            case AdState.ShowFailed:
                HandleShowFailed("Show Failed");
                break;
            case AdState.Clicked:
                Clicked?.Invoke();
                break;
            case AdState.Finished:
                // The watcher may be subscribed to the same provider and be called next for this
                // same state. The flag keeps it from finishing the show a second time.
                _showCompletionHandled = true;
                HandleFinish(CurrentProvider?.CurrentResult);
                // Returns early because EmitFinished has already raised StateChanged for Finished.
                return;
        }

        StateChanged?.Invoke(newState);
    }

    private void OnPrepareFailed()
    {
        PrepareFailed?.Invoke();
        SendPrepareCallback(false);
        // An empty provider list, as Deinitialize leaves it, ends the retries.
        if (retryPrepareOnFailed && providers.Count > 0)
        {
            DelayedPrepareCall(currentPlacement).Forget();
        }
    }

    private void OnReady()
    {
        _retryDelayInterval = FirstRetryDelayMs;
        // During a show the notice is only noted. RunDelayedExecutions calls this method again a
        // frame after the finish, and if another show has begun by then, the notice stays owed.
        _owesReadyNotice = isCurrentlyShowing;
        if (!isCurrentlyShowing)
        {
            SendPrepareCallback(true);
            Ready?.Invoke();
        }
    }

    private async Task RequestPrepareAsync(string placement)
    {
        if (IsShowingOrPending)
        {
            Log.Info($"{Tag(nameof(Prepare))} Prepare was called while showing or pending, is not allowed");
            return;
        }

        // Stored before the check below, so a request refused during a load still decides which
        // placement a retry uses.
        currentPlacement = placement;
        if (IsPreparing)
        {
            Log.Info($"{Tag(nameof(Prepare))} Prepare() was already running, doing nothing");
            return;
        }

        try
        {
            await BeginPrepare(placement, immediate: false);
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag()}: Exception while preparing:{failure.Message}. Stack:{failure.StackTrace}");
        }
    }

    /// <summary>One failed load is reported twice. The first retry cancels the token of both, so the wait doubles only once.</summary>
    private async Task DelayedPrepareCall(string placement)
    {
        // Taken before the wait, because a new prepare replaces the source, and PrepareToken would
        // then give a token that is not cancelled.
        var token = PrepareToken;
        var waited = _retryDelayInterval;
        await AdWaits.Delay(waited, token);
        if (token.IsCancellationRequested)
        {
            return;
        }

        // The waits run 1000, 2000, 4000 and so on up to 128000 ms. Twice that is 256000, above
        // the ceiling of 240000, so the wait stays at 128000 until OnReady resets it.
        if (_retryDelayInterval * 2 > RetryDelayCeilingMs)
        {
            Log.Info($"{Tag()} Retrying prepare after {waited} ms.");
        }
        else
        {
            _retryDelayInterval *= 2;
            Log.Info($"{Tag()} Retrying prepare after {waited} ms, increasing time to {_retryDelayInterval}");
        }

        // Passes the same checks as a caller's request, so the retry is dropped if a show or a
        // load has begun meanwhile.
        Prepare(placement);
    }
}
