using Engine.Hosting;
using Engine.Storage;
using Kestrum.Privacy;

namespace Kestrum.Firebase;

public abstract partial class NativeFirebaseRemoteConfig<TFetchData, TProxy>
{
    private const string LastForcedFetchApplicationVersionPrefsKey = "firebaseRemoteConfig_lastForcedFetchApplicationVersion";

    /// <summary>The boot waits this long for a fetch.</summary>
    private const double AnswerLimit = Utility.PluginGuard.AnswerLimit;

    private FirebaseAsyncFetchOperation? _asyncFetchOperation;
    private TaskCompletionSource? _consentDecided;
    private bool _delayFetchUntilConsent;
    private bool _ignoreCacheForCurrentFetch;

    public bool IsFetching => _asyncFetchOperation is { IsCompleted: false };

    public void FetchRemoteConfig()
    {
        Trace(nameof(FetchRemoteConfig));
        FetchAndAnnounceAsync().Forget();
    }

    public void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? success, Action? failure)
    {
        Trace(nameof(FetchRemoteConfig));
        var operation = PrepareFetchOperation();
        operation.Succeeded += success;
        operation.Failed += failure;
        FetchRemoteConfigAsync().Forget();
    }

    public async Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync()
    {
        var operation = PrepareFetchOperation();
        if (!operation.IsRunning)
        {
            Log.InfoFormat("{0} Called {1}.", PreLog, nameof(FetchRemoteConfigAsync));
            await WaitForConsentAsync();
            operation.Start();
            FailWhenSilentAsync(operation).Forget();
        }

        return await operation.Task;
    }

    private static IConsentConsumer? FindConsentConsumer() => Core.GetService<IFirebaseService>() as IConsentConsumer;

    private static bool ShouldIgnoreCacheAfterApplicationUpdate()
    {
        if (!ConfigNode.forceFetchAfterApplicationUpdate)
        {
            return false;
        }

        if (string.IsNullOrEmpty(AppInfo.Version))
        {
            Log.WarningFormat("{0} Cannot force fetch after application update because the current application version is empty.", PreLog);
            return false;
        }

        if (Preferences.GetString(LastForcedFetchApplicationVersionPrefsKey) == AppInfo.Version)
        {
            return false;
        }

        Log.InfoFormat("{0} Ignoring cached Remote Config values for application version '{1}'.", PreLog, AppInfo.Version);
        return true;
    }

    private async Task FetchAndAnnounceAsync()
    {
        if (await FetchRemoteConfigAsync() is null)
        {
            RemoteConfigLoadingFailed?.Invoke();
            return;
        }

        ChekUseOverrideValues();
        RemoteConfigLoadingSucceeded?.Invoke(RemoteConfig);
    }

    private FirebaseAsyncFetchOperation PrepareFetchOperation()
    {
        if (_asyncFetchOperation is { IsCompleted: false } current)
        {
            return current;
        }

        var ignoreCache = _ignoreCacheForCurrentFetch = ShouldIgnoreCacheAfterApplicationUpdate();
        return _asyncFetchOperation = new FirebaseAsyncFetchOperation(() => NativeFetchCall(ignoreCache));
    }

    private async Task FailWhenSilentAsync(FirebaseAsyncFetchOperation operation)
    {
        try
        {
            await operation.Task.Within(AnswerLimit);
        }
        catch (TimeoutException)
        {
            // All who waited for consent together come here; the first ends the fetch for the others.
            if (operation.IsRunning)
            {
                OnFetchFailed(FormattableString.Invariant($"Going on without remote values: no answer within {AnswerLimit} seconds."));
            }
        }
    }

    // Without the analytics service nobody would ever decide, so nothing is waited for.
    private Task WaitForConsentAsync()
    {
        if (!_delayFetchUntilConsent || FindConsentConsumer() is not { HasAskedForConsent: false } consumer)
        {
            return Task.CompletedTask;
        }

        if (_consentDecided is null)
        {
            _consentDecided = new TaskCompletionSource();
            consumer.HasConsentChanged += StartFetchOperationOnHasConsentChanged;
            Log.WarningFormat("{0} Waiting for consent. Fetch will be started when consent is granted.", PreLog);
        }

        return _consentDecided.Task;
    }

    private void StartFetchOperationOnHasConsentChanged(bool consent)
    {
        if (FindConsentConsumer() is { HasAskedForConsent: true } consumer)
        {
            consumer.HasConsentChanged -= StartFetchOperationOnHasConsentChanged;
            var waiting = _consentDecided;
            _consentDecided = null;
            waiting?.SetResult();
        }
    }

    private void RecordForcedFetch()
    {
        if (_ignoreCacheForCurrentFetch)
        {
            Preferences.SetString(LastForcedFetchApplicationVersionPrefsKey, AppInfo.Version);
            Preferences.Flush();
            _ignoreCacheForCurrentFetch = false;
            Log.InfoFormat("{0} Forced fetch completed for application version '{1}'.", PreLog, AppInfo.Version);
        }
    }

    private void CancelFetchOperation() => _asyncFetchOperation?.Cancel();
}
