/*
 * Carries a show request from the public overloads to the provider's Show. RequestShowAsync
 * refuses a request while another is showing or pending, and otherwise runs ShowAsync. That gives
 * a running prepare a limited time, begins an immediate one if the current provider is still not
 * ready, and hands over to ShowInternal, which attaches the state watcher and calls the provider.
 * A timeout, a missing provider or an exception in the show call goes to HandleShowFailed.
 */
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

// From a request to the ad on the screen. A show waits for a load only briefly: someone is looking at the button.
public abstract partial class AdUnitController<T>
{
    private Task _showTask = Task.CompletedTask;
    private int _showIgnoredCount;

    protected string? CurrentCustomData { get; private set; }

    protected virtual bool UseImmediateShowPrepareTimeout => true;

    /// <summary>
    /// A configured 0 or negative value still gives 1 ms. The limit holds for each wait separately:
    /// with 3000, a show may wait 3000 ms for a running prepare and 3000 ms more for its own.
    /// </summary>
    private int ShowPrepareLimitMs => UseImmediateShowPrepareTimeout ? Math.Max(1, ConfigNode.timeoutShowPrepareAfterMs) : int.MaxValue;

    public void Show() => Show(DefaultPlacement, null);

    public void Show(string placement) => Show(placement, null);

    public void Show(string placement, string? customData) => RequestShowAsync(placement, customData).Forget();

    public void Show(Action<T>? resultCallback) => Show(resultCallback, DefaultPlacement, null);

    public void Show(Action<T>? resultCallback, string placement) => Show(resultCallback, placement, null);

    public void Show(Action<T>? resultCallback, string placement, string? customData)
    {
        Log.Info($"{Tag()} Received Show with callback");
        // Queued before Show, because a request can fail before Show returns. If the request is
        // refused, the callback stays queued and gets the next result that is sent.
        finishedCallback += resultCallback;
        Show(placement, customData);
    }

    protected virtual async Task ShowAsync(string placement)
    {
        // Set before the first await, so that another Show or Prepare is refused while this one
        // waits.
        isShowPending = true;
        try
        {
            await WaitForPendingPrepareBeforeImmediateShow();
            if (CurrentProvider is not { IsReady: true } && !await PrepareForShowAsync(placement))
            {
                return;
            }
        }
        catch (Exception failure)
        {
            // The show goes on after an exception, so that ShowInternal can report a failure if
            // there is no provider.
            Log.Error($"{Tag(nameof(Show))}: Exception while preparing {failure.Message}. Stack {failure.StackTrace}");
        }

        ShowInternal(placement);
    }

    protected virtual void ShowInternal(string placement)
    {
        if (CurrentProvider is not { } provider)
        {
            Log.Info($"[Advertisements:ShowInternal:{Name}] Current provider is null " +
                $"(returned from selector {NameOf(currentSelector)}), cannot show.");
            HandleShowFailed("No provider available");
            return;
        }

        var tag = Tag(nameof(ShowInternal));
        try
        {
            Log.Info(provider.IsReady
                ? $"{tag} Calling Show() using provider '{NameOf(provider)}'."
                : $"{tag} Warning: Calling Show() when provider '{NameOf(provider)}' is not ready. " +
                    "Please check .IsReady or use Prepare callback before calling Show().");
            // The watcher comes first, to hear states that the provider reports from inside Show.
            // The flag is set before WillShow is raised, so a listener that calls Show or Prepare
            // there is refused.
            AttachShowStateHandler(provider);
            isCurrentlyShowing = true;
            WillShow?.Invoke();
            ShowProvider(provider, placement, CurrentCustomData);
        }
        catch (Exception failure)
        {
            Log.Error($"{tag} Exception while showing {failure.Message}. Stack {failure.StackTrace}");
            HandleShowFailed("Exception while showing: " + failure.Message);
        }
    }

    private async Task RequestShowAsync(string placement, string? customData)
    {
        if (IsShowingOrPending)
        {
            _showIgnoredCount++;
            Log.Info($"{Tag(nameof(Show))} Show was called while showing or pending, ignoring (count={_showIgnoredCount}).");
            return;
        }

        currentPlacement = placement;
        CurrentCustomData = customData;
        // The guard flags can be clear while the task still runs: when ShowInternal fails after a
        // wait, a Finished subscriber that calls Show at once gets this far and is turned away.
        if (!_showTask.IsCompleted)
        {
            Log.Error("[Advertisements] Show called while another Show was running. This error can be ignored.");
            return;
        }

        try
        {
            _showTask = ShowAsync(placement);
            await _showTask;
        }
        catch (Exception failure)
        {
            Log.Error($"[Advertisements] Exception when calling Show {failure}");
        }
    }

    private async Task WaitForPendingPrepareBeforeImmediateShow()
    {
        if (!IsPreparing)
        {
            return;
        }

        var tag = Tag(nameof(ShowAsync));
        Log.Info($"{tag} Waiting for pending prepare before immediate show.");
        if (!await EndsInTimeAsync(prepareTask, CancellationToken.None))
        {
            Log.Info($"{tag} Pending prepare timed out after {ShowPrepareLimitMs}ms; switching to immediate show selection.");
            // PrepareInternal drops a provider that arrives after this. No failure is reported,
            // since ShowAsync can still try an immediate prepare.
            cancelTokenSource?.Cancel();
        }
    }

    /// <summary>False when the show ends here: it took too long, which is reported, or its prepare was cancelled, which is not.</summary>
    private async Task<bool> PrepareForShowAsync(string placement)
    {
        // Begun before the token is read, because PrepareInternal puts a new token source in place
        // before its first await.
        var prepare = BeginPrepare(placement, immediate: true);

        // Without providers no prepare has begun, and the token is an older one's.
        var token = providers.Count > 0 ? PrepareToken : CancellationToken.None;
        var isInTime = await EndsInTimeAsync(prepare, token);
        // Checked before the time limit, since a cancelled prepare also completes and would pass
        // as in time.
        if (token.IsCancellationRequested)
        {
            isShowPending = false;
            return false;
        }

        if (!isInTime)
        {
            Log.Info($"{Tag(nameof(ShowAsync))} Immediate prepare timed out after {ShowPrepareLimitMs}ms.");
            cancelTokenSource?.Cancel();
            // With no current provider, HandleShowFailed builds a fresh failed result instead of
            // writing into that of a provider chosen earlier.
            CurrentProvider = null;
            HandleShowFailed($"Show prepare timed out after {ShowPrepareLimitMs}ms");
        }

        // True means only that the prepare ended. If it found no provider, ShowInternal reports
        // that.
        return isInTime;
    }

    private async Task<bool> EndsInTimeAsync(Task prepare, CancellationToken token)
    {
        await AdWaits.Until(() => prepare.IsCompleted, ShowPrepareLimitMs, token);
        // Awaiting the faulted task rethrows its exception for the catch in ShowAsync.
        if (prepare.IsFaulted)
        {
            await prepare;
        }

        return prepare.IsCompleted;
    }
}
