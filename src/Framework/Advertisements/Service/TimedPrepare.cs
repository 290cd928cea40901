using Kestrum.Utility;
using static Kestrum.Advertisements.AdvertisementsExtensions;

namespace Kestrum.Advertisements;

/// <summary>One load of one provider: turns its state reports into an answer that comes within a time limit.</summary>
internal sealed class TimedPrepare<T>(IAdUnitProvider<T> provider, CancellationToken token) where T : class, IAdResult
{
    private const string Tag = "[Advertisements:PrepareOrTimeout]";
    private const string SpacedTag = "[Advertisements : PrepareOrTimeout]";

    private readonly TimeTracker _watch = new();
    private bool _isAnswered;

    private string Subject => $"{typeof(T).Name}, provider: {NameOf(provider)}";

    public async Task<bool> RunAsync(string placement, long timeoutMs)
    {
        Log.Info($"{SpacedTag} Calling Prepare on {NameOf(provider)} with timeout={timeoutMs} {TimeSinceStartup}");
        provider.StateChanged += OnProviderStateChanged;
        try
        {
            provider.Prepare(placement);
            await AdWaits.Until(() => _isAnswered, timeoutMs, token);
            LogIfCutShort(timeoutMs);
        }
        catch (Exception failure)
        {
            LogFailure(Tag, failure);
        }
        finally
        {
            provider.StateChanged -= OnProviderStateChanged;
        }

        return provider.IsReady;
    }

    private static void LogFailure(string tag, Exception failure)
    {
        if (failure is OperationCanceledException)
        {
            Log.Info($"[Advertisements] Prepare or timeout was cancelled. {failure.Message}");
        }
        else
        {
            Log.Error($"{tag} Exception: {failure.Message}. StackTrace: {failure.StackTrace}");
        }
    }

    private void LogIfCutShort(long timeoutMs)
    {
        if (provider.IsReady)
        {
            return;
        }

        if (token.IsCancellationRequested)
        {
            Log.Info($"{SpacedTag} Cancellation requested  {Subject} {TimeSinceStartup}");
        }
        else if (!_isAnswered)
        {
            Log.Info($"{Tag} Prepare TIMEOUT {timeoutMs}ms passed for {Subject} {TimeSinceStartup} IsReady=false (took {_watch})");
        }
    }

    private void OnProviderStateChanged(AdState state)
    {
        if (state is AdState.Preparing or AdState.Default)
        {
            return;
        }

        provider.StateChanged -= OnProviderStateChanged;
        _isAnswered = true;
        try
        {
            Log.Info(Describe(state));
        }
        catch (Exception failure)
        {
            LogFailure("[AdvertisementsExtensions:OnProviderStateChanged]", failure);
        }
    }

    private string Describe(AdState state)
    {
        if (token.IsCancellationRequested)
        {
            return $"[Advertisements:OnProviderStateChanged] Cancellation requested {Subject}";
        }

        var after = $"after {_watch} {TimeSinceStartup}";
        if (provider.IsReady)
        {
            return $"{Tag} Prepare SUCCESS for {Subject} is ready {after}";
        }

        return state == AdState.PrepareFailed
            ? $"{Tag} Prepare FAILED for {NameOf(provider)}, state:{state} {after}."
            : $"{Tag} Prepare FAILED - didn't result with provider {NameOf(provider)}  being ready, state:{state}, returning null {after}.";
    }
}
