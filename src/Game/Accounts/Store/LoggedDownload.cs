using Game.Accounts.CloudSave;
using Game.Accounts.Sdks;

namespace Game.Accounts.Store;

/// <summary>One read of the cloud file at a time, for the callers that are not the cloud save itself.</summary>
internal sealed class LoggedDownload
{
    public const string LogPrefix = "***PGS***";
    public const string NotSignedIn = "User is not signed in to Google Play Games.";

    public event Action<string>? Failed;

    public bool IsRunning { get; private set; }

    /// <summary>While another runs, neither is called.</summary>
    public void Start(Action<string>? onFail, Action<SavedGameAnswer> onRead)
    {
        EngineLog.Info(LogPrefix + "IsFetching Started 1");
        if (IsRunning)
        {
            EngineLog.Warning(LogPrefix + "Fetch already in progress.");
        }
        else if (StoreSdk.IsAuthenticated)
        {
            DownloadAsync(onFail, onRead).Forget();
        }
        else
        {
            EngineLog.Error(LogPrefix + NotSignedIn);
            onFail?.Invoke(NotSignedIn);
        }
    }

    public void Fail(string error, Action<string>? onFail)
    {
        EngineLog.Error(LogPrefix + error);
        Failed?.Invoke(error);
        onFail?.Invoke(error);
    }

    private async Task DownloadAsync(Action<string>? onFail, Action<SavedGameAnswer> onRead)
    {
        IsRunning = true;
        var answer = await SavedGames.DownloadAsync(PlayFabAutoSync.PGS_SAVE_FILE_NAME);
        IsRunning = false;
        if (!answer.IsSuccess)
        {
            Fail($"Failed to {(answer.File is null ? "open cloud save file for fetch" : "read binary data")}: {answer.Status}", onFail);
            return;
        }

        if (answer.Bytes is [])
        {
            EngineLog.Info(LogPrefix + "No existing cloud save data found on Play Games.");
        }

        onRead(answer);
    }
}
