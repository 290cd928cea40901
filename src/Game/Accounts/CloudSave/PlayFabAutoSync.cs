/*
 * Sends the tracked keys to the saved game. PushAllToGooglePlayGames joins a running push or
 * starts the Push routine, which takes a snapshot, lets SendAsync upload it and polls the shared
 * Upload object frame by frame. Every path that Push runs to its end goes through EndPush, which
 * clears the state, reports and starts the queued push. CloudSaveState is marked before, during
 * and after, so that a later compare can tell what became of an interrupted push.
 */
using System.Collections;
using System.Globalization;
using Game.Accounts.Screens;
using Game.Accounts.Sdks;
using Game.Accounts.Store;
using Game.Base.Saves;

namespace Game.Accounts.CloudSave;

/// <summary>
/// Moves the tracked keys to the cloud and back. This half pushes: one push runs, and all who ask meanwhile share the one that follows.
/// </summary>
public sealed partial class PlayFabAutoSync : Component
{
    /// <summary>
    /// Push, fetch and compare all use this name and must agree on it to see the same file.
    /// </summary>
    public const string PGS_SAVE_FILE_NAME = "game_playerprefs.json";
    public const float PushTimeoutSeconds = 45f;

    private const string LogPrefix = "[PlayFabAutoSync] ";
    private const string NotSignedIn = "Not logged in to Google Play Games.";
    private const string Overtaken = "The cloud save has not been compared with this device's.";
    /// <summary>
    /// A running push renews its heartbeat each frame, so a longer silence means that its routine
    /// has stopped.
    /// </summary>
    private const int FramesUntilDead = 2;

    /// <summary>So that time in the background does not use up the limit.</summary>
    private const float LongestCountedFrame = 0.25f;

    public bool verboseLogging = true;

    /// <summary>For the log; empty means the application's own.</summary>
    public string companyName = "";

    /// <inheritdoc cref="companyName"/>
    public string productName = "";

    private Routine? pushCoroutine;
    private long _pushHeartbeatFrame = -100;
    /// <summary>
    /// Needed beside the callbacks, since a caller may queue a push without giving either.
    /// </summary>
    private bool _pushQueued;
    private Action? _queuedOnSuccess;
    private Action<string>? _queuedOnFail;

    /// <summary>With the number of keys.</summary>
    public event Action<int>? OnPushComplete;

    public event Action<string>? OnSyncError;

    public static PlayFabAutoSync? Instance => Singleton.Of<PlayFabAutoSync>();

    public bool IsSyncing { get; private set; }

    /// <summary>The keys in the last finished push, also a failed one.</summary>
    public int LastPushed { get; private set; }

    private static SavingAnimation? Overlay => LoginHandler.Overlay;

    /// <summary>Exactly one of the two is called.</summary>
    public void PushAllToGooglePlayGames(Action? onSuccess = null, Action<string>? onFail = null)
    {
        // Marked before any early return: if the push is queued, refused or fails, the next
        // compare still knows that the device holds changes. MarkSynced with a stamp clears it.
        CloudSaveState.MarkUnsynced();
        // With the last heartbeat in frame 500, a call in frame 502 still joins that push; one in
        // frame 503 takes it for dead and starts anew.
        if (IsSyncing && pushCoroutine is not null && GameClock.FrameNumber - _pushHeartbeatFrame <= FramesUntilDead)
        {
            // The running push has already taken its snapshot and may lack the newest changes, so
            // a second one must follow. The callbacks are added together and share its outcome.
            _pushQueued = true;
            _queuedOnSuccess += onSuccess;
            _queuedOnFail += onFail;
            Log("Push in progress — a fresh push follows when it lands.");
            return;
        }

        if (IsSyncing)
        {
            LogWarn("Previous push is no longer running — starting a new one.");
            IsSyncing = false;
        }

        if (!StoreSdk.IsAuthenticated)
        {
            LogWarn(NotSignedIn);
            onFail?.Invoke(NotSignedIn);
            return;
        }

        Overlay?.ShowAnimation();
        if (pushCoroutine is not null)
        {
            StopRoutine(pushCoroutine);
            EngineLog.Info("New Data Arrived");
        }

        pushCoroutine = StartRoutine(Push(onSuccess, onFail));
    }

    protected override void OnWake()
    {
        if (Singleton.ClaimForGood(this))
        {
            companyName = companyName is "" ? AppInfo.Company : companyName;
            productName = productName is "" ? AppInfo.Product : productName;
            Log($"Initialized — {companyName}/{productName}");
        }
    }

    private static void LogWarn(string message) => EngineLog.Warning(LogPrefix + message);

    private static void LogError(string message) => EngineLog.Error(LogPrefix + message);

    private void Log(string message)
    {
        if (verboseLogging)
        {
            EngineLog.Info(LogPrefix + message);
        }
    }

    private IEnumerator Push(Action? onSuccess, Action<string>? onFail)
    {
        IsSyncing = true;
        Log("▶ PGS Push started...");
        Overlay?.UpdateStatus(Overlay.saving_data_localize);
        var save = PlayerPrefsTracked.ToDictionary();
        // With no tracked keys this ends as a success without touching the cloud, so an empty
        // device does not overwrite a save there.
        if (save.Count == 0)
        {
            Log("No data to push.");
            EndPush(onSuccess);
            yield break;
        }

        // The stamp in this package is also stored at the start and at the end of the push;
        // DecidePlayGames recognises the device's own copy by it.
        var upload = new Upload(TrackedPrefsPackage.Of(save, GameClock.DeviceUtc), save.Count);
        SendAsync(upload).Forget();
        // A frame counts for at most 0.25 seconds, so the limit of 45 takes at least 180 frames,
        // and a pause of a minute costs a quarter of a second.
        for (var waited = 0f; !upload.IsDone && waited < PushTimeoutSeconds; waited += Math.Min(GameClock.RealDelta, LongestCountedFrame))
        {
            _pushHeartbeatFrame = GameClock.FrameNumber;
            yield return null;
        }

        LastPushed = save.Count;
        // Tested before the error, because SendAsync sets none for a refused upload and it would
        // otherwise pass as a success.
        if (upload.IsRefused)
        {
            GiveWayToCompare(onFail);
            yield break;
        }

        // Giving up does not cancel the upload. It may still land, and the start stamp then shows
        // the next compare whose copy it is.
        if ((upload.IsDone ? upload.Error : PushError("Timed out waiting for Google Play Games.")) is { } error)
        {
            Overlay?.UpdateStatus(Overlay.saving_fail_localize);
            Overlay?.Tell(AccountNews.NotSaved);
            EndPush(() => ReportError(error, onFail));
            yield break;
        }

        // For an upload that is no longer current the stamp is null, and MarkSynced then leaves
        // the unsynced mark standing.
        CloudSaveState.MarkSynced(upload.IsCurrent ? upload.Package.timestamp : null);
        Log(Invariant($"✅ Push complete — {save.Count} keys saved to Google Play Games."));
        Overlay?.UpdateStatus(Overlay.saving_complete_localize);
        EndPush((() => OnPushComplete?.Invoke(save.Count)) + onSuccess);
    }

    /// <summary>
    /// Push does not await this; the outcome travels through the fields of the upload.
    /// </summary>
    private async Task SendAsync(Upload upload)
    {
        CloudSaveState.MarkPushStarted(upload.Package.timestamp ?? "");
        var description = "Saved at: " + GameClock.DeviceUtc.ToString(CultureInfo.CurrentCulture);
        var answer = await SavedGames.UploadAsync(PGS_SAVE_FILE_NAME, description, upload.Package.ToBytes(), upload.MayReplace);
        // No await may come between this and the setting of Error, or Push could see a finished
        // upload without its error and report success.
        upload.IsDone = true;
        if (upload.IsRefused)
        {
            return;
        }

        if (upload.IsCurrent && answer.File is not null)
        {
            KnownCopy.Current.See(answer.File);
        }

        if (answer.IsSuccess)
        {
            Log(Invariant($"✅ PGS Commit Success! {upload.Count} keys pushed."));
        }
        else
        {
            upload.Error = PushError($"Failed to {(answer.File is null ? "open cloud" : "commit")} save: {answer.Status}");
        }
    }

    /// <summary>
    /// Logs the error and returns it, so that it can be used inside an expression.
    /// </summary>
    private static string PushError(string error)
    {
        LogError("❌ PGS " + error);
        return error;
    }

    private void ReportError(string error, Action<string>? onFail)
    {
        OnSyncError?.Invoke(error);
        onFail?.Invoke(error);
    }

    /// <summary>The queued push fails with this one, since it would find the same file.</summary>
    private void GiveWayToCompare(Action<string>? onFail)
    {
        Log(Overtaken);

        // Else a copy that another device wrote seconds ago would pass for this push.
        CloudSaveState.MarkPushStarted("");
        // Taking the queue also lowers _pushQueued; otherwise EndPush would start the waiting push
        // against the same file.
        var waiting = onFail + TakeQueued().OnFail;
        EndPush(() => ReportError(Overtaken, waiting));
        PlayGamesManager.Instance?.CompareAgain();
    }

    private void EndPush(Action? report)
    {
        // Cleared before the report, so that a callback which pushes again starts a new push
        // instead of queueing behind a finished one.
        IsSyncing = false;
        pushCoroutine = null;
        Overlay?.HideAnimation();
        EngineLog.GuardEach(report);
        if (_pushQueued)
        {
            // The queue is emptied before the call, which may itself fill it again if a callback
            // has just started a push.
            var (onSuccess, onFail) = TakeQueued();
            PushAllToGooglePlayGames(onSuccess, onFail);
        }
    }

    private (Action? OnSuccess, Action<string>? OnFail) TakeQueued()
    {
        var callbacks = (_queuedOnSuccess, _queuedOnFail);
        _pushQueued = false;
        _queuedOnSuccess = null;
        _queuedOnFail = null;
        return callbacks;
    }
}
