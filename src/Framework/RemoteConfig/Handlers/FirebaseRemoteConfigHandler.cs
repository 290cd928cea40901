/*
 * Fetches the remote values, picks the one under the configured key and applies it as a permanent
 * patch. Initialize chooses the path: if the services wait, StartSdks brings the client up and
 * fetches as soon as it is ready; otherwise Fetch is handed to CoreStart. Fetch ends in OnFetched
 * or OnFailed, and both run the completion callback, so a missing value or a failed download does
 * not hold up the start.
 */
using Kestrum.Config;
using Kestrum.Initialization;

namespace Kestrum.Firebase;

/// <summary>Takes the patch from one remote value, once a start: before the services if they wait for it, else behind them.</summary>
public sealed class FirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    private const string NoKey = "Core remote config key is empty in Firebase Remote Config Config Node. Cannot download remote diff.";

    private readonly IFirebase _firebase = FirebaseWrapper.Firebase;
    private readonly IFirebaseRemoteConfig _firebaseRemoteConfig = FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;
    private string _coreDiffKey = "";
    private Action? _coreConfigPatchingCompletedCallback;

    public bool IsAwaitable => !FirebaseRemoteConfigConfigNode.Current.delayFetchUntilConsent;

    public void Initialize(Action? configDownloaded)
    {
        _coreConfigPatchingCompletedCallback = configDownloaded;
        _coreDiffKey = FirebaseRemoteConfigConfigNode.Current.coreDiffKey ?? "";
        // Null if the node is absent. Neither comparison with true holds then, so an absent node
        // counts as not waiting.
        var servicesWait = Core.Config.GetConfigNode<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey)?.waitForRemoteConfig;
        if (_coreDiffKey.Length == 0)
        {
            if (servicesWait == true)
            {
                // An empty key is an error only when the services wait for the patch; otherwise it
                // is a warning and completion is reported at once.
                throw new InvalidOperationException(NoKey);
            }

            Log.Warning(NoKey);
            configDownloaded?.Invoke();
        }
        else if (servicesWait == true)
        {
            StartSdks();
        }
        else
        {
            CoreStart.Then(Fetch);
        }
    }

    public void Deinitialize(Action? callback)
    {
        StopWaiting();
        callback?.Invoke();
    }

    public void ApplyPatchFromRemoteConfig(string? diff)
    {
        // An empty value leaves the config as it is.
        if (!string.IsNullOrEmpty(diff))
        {
            ConfigTools.ApplyPatch(diff, permanent: true);
        }
    }

    private void StartSdks()
    {
        Log.Info("Waiting for config.");
        _firebase.Initialize();

        // After a failed start the client may be up already, and would never report again.
        if (_firebaseRemoteConfig.IsInitialized)
        {
            Fetch();
            return;
        }

        // Subscribed before the client is started, so that a report from within Initialize is not
        // missed.
        _firebaseRemoteConfig.FirebaseRemoteConfigInitializedSuccessful += Fetch;
        _firebaseRemoteConfig.Initialize();
    }

    private void StopWaiting()
    {
        Core.InitializationSucceeded -= Fetch;
        _firebaseRemoteConfig.FirebaseRemoteConfigInitializedSuccessful -= Fetch;
    }

    private void Fetch()
    {
        // Detaches first, so that a repeated event cannot begin a second fetch. Removing a handler
        // that was not attached does nothing, so both events can be cleared whichever path led
        // here.
        StopWaiting();
        Log.Info("Fetching remote config.");
        _firebaseRemoteConfig.FetchRemoteConfig(OnFetched, OnFailed);
    }

    private void OnFetched(IReadOnlyDictionary<string, string> values)
    {
        if (values.TryGetValue(_coreDiffKey, out var diff))
        {
            ApplyPatchFromRemoteConfig(diff);
            Log.Info("Core Config patched with remote diff from Firebase Remote Config.");
        }
        else
        {
            Log.WarningFormat("Cannot apply remote diff from Firebase Remote Config. No Core Config diff with key: {0}", _coreDiffKey);
        }

        // Comes after the patch, so that whoever waits reads the patched values.
        _coreConfigPatchingCompletedCallback?.Invoke();
    }

    private void OnFailed()
    {
        Log.Error("Downloading Firebase Remote Config failed.");
        // A failed download completes the wait too, and the start goes on with the config it has.
        _coreConfigPatchingCompletedCallback?.Invoke();
    }
}
