using Kestrum.Utility;
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

// Choosing a provider and loading it. Each prepare cancels the one before, whose answer is then dropped.
public abstract partial class AdUnitControllerBase<T>
{
    /// <summary>A selector may wait for every provider, and one of them may never answer.</summary>
    private static readonly TimeSpan SelectorPatience = TimeSpan.FromSeconds(45);

    /// <summary>The running or the last prepare.</summary>
    protected Task prepareTask = Task.CompletedTask;

    /// <summary>That of the newest prepare. A show that has waited too long cancels it too.</summary>
    protected CancellationTokenSource? cancelTokenSource;

    protected bool IsPreparing => !prepareTask.IsCompleted;

    protected CancellationToken PrepareToken => cancelTokenSource?.Token ?? CancellationToken.None;

    protected static Task<bool> EnsureProviderReady(IAdUnitProvider<T>? provider, string placement, CancellationToken token) =>
        provider.PrepareOrTimeout(placement, token);

    /// <summary>
    /// The unit counts as preparing before any work is done. A failure may be reported inside this call, and a listener that answers
    /// it by preparing again must be refused, or the two would call each other without end.
    /// </summary>
    protected Task BeginPrepare(string placement, bool immediate)
    {
        var work = new TaskCompletionSource<Task>();
        var prepare = work.Task.Unwrap();
        prepareTask = prepare;
        work.SetResult(PrepareInternal(placement, immediate));
        return prepare;
    }

    protected async Task DelayedPrepare(string placement, bool delay)
    {
        try
        {
            await (delay ? Frames.Next() : Task.CompletedTask);
            if (!IsShowingOrPending && !IsPreparing)
            {
                await BeginPrepare(placement, immediate: false);
            }
        }
        catch (Exception failure)
        {
            Log.Error($"[Advertisements:DelayedPrepare] Exception {failure}");
        }
    }

    private async Task PrepareInternal(string placement, bool immediate)
    {
        var tag = Tag(nameof(PrepareInternal));
        if (immediate ? IsOnScreen : IsShowingOrPending)
        {
            Log.Info($"{tag} PrepareInternal called while ad is showing or pending, " +
                $"skipping provider switch (provider={NameOf(CurrentProvider)}).");
            return;
        }

        if (providers.Count == 0)
        {
            Log.Info($"{tag} No providers were found.");
            StateChangedHandler(AdState.PrepareFailed);
            return;
        }

        var watch = new TimeTracker();
        currentPlacement = placement;
        cancelTokenSource?.Cancel();
        cancelTokenSource = new();
        var token = PrepareToken;
        LogSubscription(nameof(PrepareInternal), "Detaching StateChanged from", CurrentProvider);
        CurrentProvider?.StateChanged -= StateChangedHandler;
        if (!immediate && State is AdState.PreInitialization or AdState.Finished or AdState.Default)
        {
            StateChangedHandler(AdState.Preparing);
        }

        var provider = await SelectProviderWithReadiness(placement, immediate, token);
        if (token.IsCancellationRequested)
        {
            provider?.StateChanged -= StateChangedHandler;
            Log.Info($"{tag} Ignoring stale prepare result from provider {NameOf(provider)}.");
            return;
        }

        CurrentProvider = provider;
        if (provider is null)
        {
            Log.Info($"{tag} Selector {NameOf(currentSelector)} returned null after {watch}.");
            StateChangedHandler(AdState.PrepareFailed);
        }
        else if (!immediate)
        {
            StateChangedHandler(AdState.Ready);
        }
    }

    /// <summary>Asks the selector until one of its choices has loaded. That one comes back ready, with the state handler on it.</summary>
    private async Task<IAdUnitProvider<T>?> SelectProviderWithReadiness(string placement, bool immediate, CancellationToken token)
    {
        List<IAdUnitProvider<T>> candidates = [.. providers];
        while (candidates.Count > 0 && !token.IsCancellationRequested)
        {
            if (await AskSelector(candidates, placement, immediate, token) is not { } provider || token.IsCancellationRequested)
            {
                return null;
            }

            provider.StateChanged += StateChangedHandler;
            LogSubscription(nameof(SelectProviderWithReadiness), "Attached StateChanged to", provider);
            if (await EnsureProviderReady(provider, placement, token))
            {
                return provider;
            }

            provider.StateChanged -= StateChangedHandler;
            candidates.Remove(provider);
        }

        return null;
    }

    private async Task<IAdUnitProvider<T>?> AskSelector(
        List<IAdUnitProvider<T>> candidates, string placement, bool immediate, CancellationToken token)
    {
        // Never disposed: after the answer it still has to end the loads that the selector began and no longer waits for.
        var patience = new CancellationTokenSource(SelectorPatience, GameClock.Waking);
        token.Register(patience.Cancel);
        try
        {
            return currentSelector is null ? null : await currentSelector.SelectProvider(candidates, placement, immediate, patience.Token);
        }
        catch (OperationCanceledException) when (patience.IsCancellationRequested)
        {
            return null;
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag()} SelectProvider on {NameOf(currentSelector)} threw an exception {failure}");
            return null;
        }
    }

    private void LogSubscription(string operation, string change, IAdUnitProvider<T>? provider)
    {
        if (provider is not null && DebugProviderStateChanges)
        {
            Log.Info($"{Tag(operation)} {change} provider {NameOf(provider)} " +
                $"hash={provider.GetHashCode()} subscribers={provider.SubscriberCount()}");
        }
    }
}
