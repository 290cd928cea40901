/*
 * Downloads the saved game, compares it with the tracked keys on the device and hands the verdict
 * to a callback. CheckAsync does the waiting and the checks that need loaded stories; EvaluateData
 * turns bytes and file details into a DataCompareResult through CloudSaveCompare. On the way the
 * cloud's keys go to LoginHandler, and the file becomes the KnownCopy that later pushes are
 * measured against.
 */
using System.Text.Json;
using Game.Accounts.Sdks;
using Game.Base.Saves;

namespace Game.Accounts.CloudSave;

/// <summary>Says how the store's saved game stands to the device's save. It changes neither.</summary>
public sealed class PGSRestoreManager : Component
{
    public static PGSRestoreManager? Instance => Singleton.Of<PGSRestoreManager>();

    /// <summary>Answers exactly once; with none when the file can't be reached.</summary>
    public void CheckAndHandlePGSRestore(Action<DataCompareResult?> onComplete) => CheckAsync(onComplete).Forget();

    public DataCompareResult EvaluateData(byte[] bytes, SavedGameMetadata? metadata)
    {
        var result = new DataCompareResult { localData = PlayerPrefsTracked.ToDictionary() };
        var cloudTime = DateTime.MinValue;
        try
        {
            // If this throws, serverData stays empty, so the decision treats an unreadable file
            // like a cloud without a save, and TroubleOf reports it as damaged.
            var package = TrackedPrefsPackage.Read(bytes);
            result.serverData = package.ToDictionary();
            cloudTime = CloudSaveCompare.ParseSaveTime(package.timestamp);
        }
        catch (JsonException failure)
        {
            EngineLog.Error("[PGS Restore] JSON parse error: " + failure.Message);
        }

        // A package without a readable stamp is dated by the file's own modification time instead.
        if (cloudTime == DateTime.MinValue && metadata is not null)
        {
            cloudTime = metadata.LastModified.ToUniversalTime();
        }

        PopulateLoginHandlerServerData(result.serverData);
        var lastSync = CloudSaveCompare.ParseSaveTime(CloudSaveState.LastSync);
        result.condition = CloudSaveCompare.DecidePlayGames(result.localData, result.serverData, lastSync, cloudTime);
        // An empty cloud is damaged only if something should be there: no bytes and no earlier
        // sync is simply a new account, but no bytes after a sync is a loss.
        result.trouble = TroubleOf(result.serverData, wasWritten: bytes.Length > 0 || lastSync != DateTime.MinValue, cloudTime);
        // A stamp from the future beats any last sync, so it must not lead to a restore without a
        // question.
        if (result is { trouble: CloudTrouble.FromTheFuture, condition: RestoreCondition.ServerIsNewer })
        {
            result.condition = RestoreCondition.DataConflict;
        }

        EngineLog.Info($"<color=cyan>[PGS Restore Result] Condition: {result.condition}</color>");
        return result;
    }

    public void PopulateLoginHandlerServerData(Dictionary<string, string> cloud) => LoginHandler.Instance?.serverData = cloud;

    protected override void OnWake()
    {
        if (!Singleton.Claim(this))
        {
            Things.Destroy(Owner);
        }
    }

    private static CloudTrouble TroubleOf(Dictionary<string, string> cloud, bool wasWritten, DateTime cloudTime) =>
        cloud.Count == 0 ? wasWritten ? CloudTrouble.Damaged : CloudTrouble.None
        : SaveChecks.IsFromTheFuture(cloudTime) ? CloudTrouble.FromTheFuture
        : CloudTrouble.None;

    private async Task CheckAsync(Action<DataCompareResult?> onComplete)
    {
        if (!StoreSdk.IsAuthenticated)
        {
            EngineLog.Error("[PGS Restore] User is not authenticated.");
            onComplete(null);
            return;
        }

        EngineLog.Info("[PGS Restore] Opening cloud save file to inspect data...");
        var answer = await SavedGames.DownloadAsync(PlayFabAutoSync.PGS_SAVE_FILE_NAME);
        if (!answer.IsSuccess)
        {
            var what = answer.File is null ? "Open save failed" : "Failed to read binary data";
            EngineLog.Warning($"[PGS Restore] {what}: {answer.Status}");
            onComplete(null);
            return;
        }

        var result = EvaluateData(answer.Bytes, answer.File);
        // Must come before the version check, which cannot measure a story that is not loaded and
        // would let its day pass.
        await SaveChecks.LoadStoriesAhead(result.serverData);
        if (SaveChecks.IsFromNewerVersion(result.serverData))
        {
            result.trouble = CloudTrouble.FromNewerVersion;
        }

        // Recorded before the callback, so that a push started from there finds this file already
        // known.
        KnownCopy.Current.See(answer.File);
        onComplete(result);
    }
}
