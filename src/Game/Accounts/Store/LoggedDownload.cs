/*
 * Reads the cloud save file on request and hands the answer to the caller, logging numbered steps
 * on the way. Start turns a request away while IsRunning is set and checks the sign-in before
 * DownloadAsync sets that flag. Errors of the read go through Fail, which a caller can also use
 * for an answer that it rejects itself.
 */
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
        LogStep(1);
        if (IsRunning)
        {
            EngineLog.Warning(LogPrefix + "Fetch already in progress.");
            return;
        }

        LogStep(2);
        if (StoreSdk.IsAuthenticated)
        {
            DownloadAsync(onFail, onRead).Forget();
        }
        else
        {
            // Being signed out is told to this caller alone; Failed is not raised, because no read
            // was begun.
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

    private static void LogStep(int step) => EngineLog.Info(Invariant($"{LogPrefix}IsFetching Started {step}"));

    private async Task DownloadAsync(Action<string>? onFail, Action<SavedGameAnswer> onRead)
    {
        LogStep(3);
        IsRunning = true;
        LogStep(4);
        var answer = await SavedGames.DownloadAsync(PlayFabAutoSync.PGS_SAVE_FILE_NAME);
        // Cleared before the callbacks run, so that onFail or onRead may call Start again at once.
        IsRunning = false;
        LogStep(5);
        if (answer.File is not null)
        {
            LogStep(6);
        }

        if (!answer.IsSuccess)
        {
            Fail($"Failed to {(answer.File is null ? "open cloud save file for fetch" : "read binary data")}: {answer.Status}", onFail);
            return;
        }

        LogStep(7);
        // An empty file still counts as a successful read and goes on to onRead, which has to
        // decide what no bytes mean.
        if (answer.Bytes is [])
        {
            EngineLog.Info(LogPrefix + "No existing cloud save data found on Play Games.");
        }

        onRead(answer);
        LogStep(8);
    }
}
