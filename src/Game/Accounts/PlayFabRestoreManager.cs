using Game.Accounts.CloudSave;
using Game.Accounts.Sdks;
using Game.Base.Saves;

namespace Game.Accounts;

/// <summary>Tells the game of a restore, and compares the device's save with an account's legacy data, which is never written.</summary>
public sealed class PlayFabRestoreManager
{
    /// <summary>
    /// The tracked keys have been replaced. The main scene is loaded afresh at the end of the frame, and what it writes until then is
    /// dropped; whatever outlives scenes and remembers such keys must read them again here.
    /// </summary>
    public event Action? OnRestoreComplete;

    public event Action<DataCompareResult>? OnCompareComplete;

    /// <summary>For whoever waits until the device's save has been kept and pushed. No road leads there so far, so nothing raises it.</summary>
    public event Action OnPushComplete
    {
        add { }
        remove { }
    }

    /// <inheritdoc cref="OnPushComplete"/>
    public event Action OnNoActionNeeded
    {
        add { }
        remove { }
    }

    public static PlayFabRestoreManager Instance => Session.State<PlayFabRestoreManager>();

    /// <summary>Answers with none when the data can't be fetched.</summary>
    public void CheckAndHandleRestore(Action<DataCompareResult?> onResult) => CompareAsync(onResult).Forget();

    public void NotifyRestoreComplete() => EngineLog.GuardEach(OnRestoreComplete);

    internal void NotifyCompareComplete(DataCompareResult result) => OnCompareComplete?.Invoke(result);

    private static Dictionary<string, string> WithoutPrefixes(Dictionary<string, string> save) =>
        save.ToDictionary(pair => pair.Key, pair => PlayerPrefsTracked.StripTypePrefix(pair.Value) ?? "");

    private async Task CompareAsync(Action<DataCompareResult?> onResult)
    {
        EngineLog.Info("[RestoreManager] Checking local vs server data...");
        LoginHandler.Overlay?.UpdateStatus(LoginHandler.Overlay.checking_localize);
        var result = new DataCompareResult { fromPlayFab = true, localData = WithoutPrefixes(PlayerPrefsTracked.ToDictionary()) };
        var answer = await AccountClient.GetUserDataAsync();
        if (answer.Error is { } error)
        {
            EngineLog.Error("[RestoreManager] Fetch error: " + error.ErrorMessage);
            EngineLog.Error("[RestoreManager] Could not compare — fetch failed.");
            onResult(null);
            return;
        }

        if (answer.Data is { } data)
        {
            LoginHandler.Instance?.serverData = data;
            result.serverData = WithoutPrefixes(data);
        }

        var serverStamp = result.serverData.GetValueOrDefault(SaveKey.SaveStamp, "");
        EngineLog.Info($"Local key - {result.localData.GetValueOrDefault(SaveKey.SaveStamp)}, Server key - {serverStamp}");
        result.condition = CloudSaveCompare.DecideLegacyPlayFab(result.localData, result.serverData, serverStamp);
        EngineLog.Info($"[RestoreManager] Condition: {result.condition}");
        NotifyCompareComplete(result);
        onResult(result);
    }
}
