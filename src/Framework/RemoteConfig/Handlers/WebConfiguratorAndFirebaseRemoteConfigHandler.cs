/*
 * Merges two config diffs from independent downloads. Initialize hands Download to CoreStart, and
 * Download attaches the update handlers and starts both requests. Web answers lead to ApplyMerged,
 * while remote ones are stored in the preferences by OnRemoteFetched and applied by
 * OnRemoteFinished. Each side sets its own finished flag, and CheckCompletion runs the collected
 * callbacks once both are set. Because the remote diff is stored, one from an earlier run can take
 * part before the new one arrives.
 */
using Engine.Storage;
using Kestrum.Config;
using Kestrum.Firebase;
using Kestrum.Initialization;

namespace Kestrum.WebConfigurator;

/// <summary>
/// Applies the web configurator's diff with the remote value's diff laid over it, whenever either arrives. For the one that is late or
/// fails, the last one that came stands in. Nobody waits for it.
/// </summary>
public sealed class WebConfiguratorAndFirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    public const string FirebaseDiffCacheKey = "firebaseConfigDiffHandlerCache";

    private const string Name = "Web Configurator and Firebase Remote Config Handler";

    /// <summary>
    /// Neither flag is reset, so an Initialize call after both are set runs its callback at once.
    /// </summary>
    private bool _webConfigDownloadedFinished;
    private bool _firebaseConfigDownloadedFinished;
    private string _firebaseDiffKey = "";
    private bool _wasInitialized;
    private Action? _initializationCallback;

    public bool IsAwaitable => false;

    private static WebConfiguratorService? Web => Core.GetService<WebConfiguratorService>();

    private static IFirebaseRemoteConfigService? Remote => Core.GetService<IFirebaseRemoteConfigService>();

    private static string LastFirebaseConfigDiff
    {
        get => Preferences.GetString(FirebaseDiffCacheKey);
        set => Preferences.SetString(FirebaseDiffCacheKey, value);
    }

    public void Initialize(Action? configDownloaded)
    {
        // Added and not assigned, so the callbacks of several calls all run at completion.
        _initializationCallback += configDownloaded;
        if (_wasInitialized)
        {
            Log.Info(Name + " config already initializing");
            CheckCompletion();
            return;
        }

        Log.Info(Name + " starting initialization");
        _wasInitialized = true;
        CoreStart.Then(Download);
    }

    public void Deinitialize(Action? callback)
    {
        Core.InitializationSucceeded -= Download;
        FirebaseRemoteConfigWrapper.FirebaseRemoteConfig.RemoteConfigUpdated -= OnRemoteUpdated;
        Web?.ConfigDiffDownloaded -= ApplyMerged;
        callback?.Invoke();
    }

    /// <summary>
    /// The remote value wins where both set the same entry: web {"a":1,"b":1} under remote {"b":2}
    /// gives {"a":1,"b":2}.
    /// </summary>
    private static string? GetMergedConfigDiff() => ConfigDiff.Merge(Web?.GetLastDownloadedConfigDiff(), over: LastFirebaseConfigDiff);

    /// <summary>
    /// The argument is there only to fit the event. The diff is read back from the service, which
    /// is why OnWebFinished can pass null.
    /// </summary>
    private static void ApplyMerged(string? downloaded) => Web?.ApplyConfigDiff(GetMergedConfigDiff());

    private void Download()
    {
        Core.InitializationSucceeded -= Download;
        if (Remote is { } remote)
        {
            _firebaseDiffKey = remote.GetCoreDiffKey();
            remote.RemoteConfigUpdated += OnRemoteUpdated;
        }
        else
        {
            Log.Warning("Web Configurator and Firebase remote handler could not find Firebase remote config service. "
                + "It is recommended to either install Firebase or use another remote config handler.");
            // With no service to ask, no remote answer will come, so that side counts as finished
            // here.
            _firebaseConfigDownloadedFinished = true;
        }

        // The handler of a start that failed is still waiting when the next one succeeds: the diff is applied once all the same.
        Web?.ConfigDiffDownloaded -= ApplyMerged;
        // ApplyMerged is static, so its delegates are equal whichever handler made them, and the
        // removal just before also takes off one that another handler attached. Attached ahead of
        // the download so that its event is not missed.
        Web?.ConfigDiffDownloaded += ApplyMerged;
        Web?.DownloadConfigDiff(OnWebFinished);
        Remote?.FetchRemoteConfig(OnRemoteFetched, OnRemoteFinished);
    }

    private void OnWebFinished(bool success, string? text)
    {
        // A success needs nothing here, since ApplyMerged listens to ConfigDiffDownloaded. A
        // failure applies the last diff that the service kept.
        if (!success)
        {
            ApplyMerged(null);
        }

        _webConfigDownloadedFinished = true;
        CheckCompletion();
    }

    private void OnRemoteUpdated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> changedKeys) => OnRemoteFetched(values);

    private void OnRemoteFetched(IReadOnlyDictionary<string, string> values)
    {
        // An absent key counts as an empty diff, that is, as one that was withdrawn.
        var diff = values.GetValueOrDefault(_firebaseDiffKey, "");
        var last = LastFirebaseConfigDiff;
        // Only a changed and readable diff is stored. An unreadable one is logged and the stored
        // one stays, so the merge below still has the last good value.
        if (diff != last && ConfigDiff.IsReadable(diff))
        {
            // An empty text patches nothing, so a withdrawn diff is kept as the one that undoes it.
            LastFirebaseConfigDiff = diff.Length == 0 ? ConfigDiff.NoChanges : diff;
        }
        else if (diff != last)
        {
            Log.ErrorFormat("Going on without the remote value {0}: it is no JSON object.", _firebaseDiffKey);
        }

        OnRemoteFinished();
    }

    /// <summary>
    /// Also the failure callback of the fetch, in which case the stored diff is merged. It runs
    /// again at each later update.
    /// </summary>
    private void OnRemoteFinished()
    {
        if (GetMergedConfigDiff() is { Length: > 0 } merged)
        {
            ConfigTools.ApplyPatch(merged, permanent: true);
        }

        _firebaseConfigDownloadedFinished = true;
        CheckCompletion();
    }

    private void CheckCompletion()
    {
        if (_webConfigDownloadedFinished && _firebaseConfigDownloadedFinished)
        {
            var callback = _initializationCallback;
            // Cleared before the call, because updates lead here again and must not repeat it, and
            // so that a callback added from within is not wiped.
            _initializationCallback = null;
            callback?.Invoke();
        }
    }
}
