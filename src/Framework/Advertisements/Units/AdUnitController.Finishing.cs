using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

// The end of a show, which reaches the selector, the subscribers and the callbacks exactly once.
public abstract partial class AdUnitController<T>
{
    private IAdUnitProvider<T>? _showProvider;
    private bool _showCompletionHandled;

    protected override void HandleShowFailed(string reason)
    {
        ClearShowGuardState();
        _showCompletionHandled = true;
        EngineLog.GuardEach(ShowFailed);
        if (CurrentProvider?.CurrentResult is { } result)
        {
            result.WasSuccess = false;
            result.ErrorDescription += $"{reason} Provider was: {NameOf(CurrentProvider)}";
            HandleFinish(result);
        }
        else
        {
            Log.Info($"{Tag()} Show failed with reason: {reason}");
            HandleFinish(GetFailedResult(reason));
        }
    }

    protected override void HandleFinish(T? result)
    {
        ClearShowGuardState();
        result ??= GetDefaultResult();
        result.ProviderType = (_showProvider ?? CurrentProvider)?.GetType() ?? result.ProviderType;
        Log.Info($"{Tag()} Finished state reached with result :{result}");
        _showProvider?.StateChanged -= StateChangedHandler;
        if (_showProvider == CurrentProvider)
        {
            CurrentProvider = null;
        }

        DetachShowStateHandler();
        currentSelector?.OnFinished(result);
        EmitFinished(result);
        RunDelayedExecutions().Forget();
    }

    /// <summary>Every subscriber is called, since one of them may owe the player a reward. After an error the callbacks wait on.</summary>
    protected void EmitFinished(T result)
    {
        var isUndisturbed = true;
        foreach (var subscriber in Delegate.EnumerateInvocationList(Finished))
        {
            isUndisturbed &= TryTell(subscriber, result);
        }

        if (isUndisturbed)
        {
            TryTell(SendResultCallback, result);
        }

        StateChanged?.Invoke(AdState.Finished);
    }

    private bool TryTell(Action<T> listener, T result)
    {
        try
        {
            listener(result);
            return true;
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag()} Exception while invoking finish callbacks: {failure}");
            return false;
        }
    }

    private async Task RunDelayedExecutions()
    {
        try
        {
            await Frames.Next();
            if (_owesReadyNotice)
            {
                OnReady();
            }

            await Frames.Next();
            if (prepareOnFinished)
            {
                await DelayedPrepareCall(currentPlacement);
            }
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag(nameof(RunDelayedExecutions))} Exception while executing delayed events {failure}");
        }
    }

    /// <summary>The watcher ends a show whose provider lost the state handler to a prepare that began just before.</summary>
    private void AttachShowStateHandler(IAdUnitProvider<T> provider)
    {
        DetachShowStateHandler();
        _showProvider = provider;
        _showCompletionHandled = false;
        provider.StateChanged += HandleShowProviderStateChanged;
    }

    private void DetachShowStateHandler()
    {
        _showProvider?.StateChanged -= HandleShowProviderStateChanged;
        _showProvider = null;
    }

    private void HandleShowProviderStateChanged(AdState state)
    {
        // Whoever heard of this ending may have begun the next show with the same provider, which has moved on since.
        if (_showCompletionHandled || _showProvider?.State != state)
        {
            return;
        }

        if (state == AdState.Finished)
        {
            _showCompletionHandled = true;
            HandleFinish(_showProvider.CurrentResult);
        }
        else if (state == AdState.ShowFailed)
        {
            HandleShowFailed("Show Failed");
        }
    }
}
