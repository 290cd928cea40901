/*
 * Pushes the tracked preferences to Play Games as one JSON save, fetches that save back, and can
 * wipe cloud and device together. The public methods return at once; the outcome comes through
 * callbacks and events. Pushes are guarded by IsSyncing and fetches run in the one LoggedDownload,
 * which also takes the failures of pushes, so both share one error channel. A reset stands apart
 * from it: its failures reach only the log, the overlay and the caller's callback.
 */
using System.Globalization;
using System.Text;
using Game.Accounts.CloudSave;
using Game.Accounts.Sdks;
using Game.Accounts.Store;
using Game.Base.Saves;
using Game.Shell.Restart;
using static Game.Accounts.Store.LoggedDownload;

namespace Game.Accounts.Older;

/// <summary>
/// An older cloud save, which can also wipe an account. Place it in no shipped scene: it writes a layout of its own into the file of
/// <see cref="PlayFabAutoSync"/>, which then finds no save there.
/// </summary>
public sealed partial class PlayGamesCloudSaveManager_1 : Component
{
    public const string SAVE_FILE_NAME = PlayFabAutoSync.PGS_SAVE_FILE_NAME;

    private readonly LoggedDownload _download = new();

    /// <summary>With the number of bytes.</summary>
    public event Action<int>? OnPushComplete;

    /// <summary>With the number of keys.</summary>
    public event Action<int>? OnFetchComplete;

    public event Action<string>? OnSyncError
    {
        add => _download.Failed += value;
        remove => _download.Failed -= value;
    }

    public static PlayGamesCloudSaveManager_1? Instance => Singleton.Of<PlayGamesCloudSaveManager_1>();

    public bool IsSyncing { get; private set; }

    public bool IsFetching => _download.IsRunning;

    /// <summary>While another runs, neither is called.</summary>
    public void PushAllToGooglePlayGames(Action? onSuccess, Action<string>? onFail)
    {
        if (IsSyncing)
        {
            EngineLog.Warning("Push already in progress.");
        }
        else if (IsSignedIn(LogPrefix, onFail))
        {
            PushAsync(onSuccess, onFail).Forget();
        }
    }

    public void PushAllToGooglePlayGames_1()
    {
        // A player who is not signed in is passed over without a word here, whereas the overload
        // with callbacks would log an error and report the failure.
        if (StoreSdk.IsAuthenticated)
        {
            PushAllToGooglePlayGames(
                () => EngineLog.Info(LogPrefix + "Game saved to cloud successfully!"),
                error => EngineLog.Info(LogPrefix + "Cloud save error: " + error));
        }
    }

    public void FetchAllFromGooglePlayGames(Action? onSuccess, Action<string>? onFail) => _download.Start(onFail, answer =>
    {
        // A save of zero bytes restores nothing and raises no OnFetchComplete, yet onSuccess still
        // runs. Callers must therefore not take success as proof that any key was replaced.
        if (answer.Bytes is not [])
        {
            var count = RestoreAllPlayerPrefsFromJson(Encoding.UTF8.GetString(answer.Bytes));
            EngineLog.Info(LogPrefix + Invariant($"✅ Successfully restored {count} PlayerPrefs from Play Games!"));
            OnFetchComplete?.Invoke(count);
        }

        onSuccess?.Invoke();
    });

    public void DeleteAllCloudDataAndResetUser(Action? onSuccess, Action<string>? onFail)
    {
        if (IsSignedIn("", onFail))
        {
            ResetAsync(onSuccess, onFail).Forget();
        }
    }

    public void OnClickResetAccount() => DeleteAllCloudDataAndResetUser(
        () =>
        {
            // The boot scene is loaded again only after a full reset; after a failed one the
            // running scene stays as it is.
            EngineLog.Info("Account successfully reset to fresh user!");
            GameRestart.Reload(GameRestart.BootScene);
        },
        error => EngineLog.Info("Failed to reset account: " + error));

    protected override void OnWake() => Singleton.Set(this);

    /// <summary>
    /// Does the reporting as well as the check: when it returns false, the error has been logged
    /// and onFail called, so callers just stop. The prefix goes into the log only, and onFail gets
    /// the bare message.
    /// </summary>
    private static bool IsSignedIn(string logPrefix, Action<string>? onFail)
    {
        var isSignedIn = StoreSdk.IsAuthenticated;
        if (!isSignedIn)
        {
            EngineLog.Error(logPrefix + NotSignedIn);
            onFail?.Invoke(NotSignedIn);
        }

        return isSignedIn;
    }

    private static void Finish(string status)
    {
        LoginHandler.Overlay?.UpdateStatus(status);
        LoginHandler.Overlay?.HideAnimation();
    }

    private static async Task ResetAsync(Action? onSuccess, Action<string>? onFail)
    {
        LoginHandler.Overlay?.UpdateStatus("Deleting cloud save data...");
        var listing = await SavedGames.FetchAllAsync();
        // These deletions come before the save is opened by name, so that second step also catches
        // the main save when the listing failed and this loop had nothing to go through.
        foreach (var file in listing.Files)
        {
            SavedGames.Delete(file);
            EngineLog.Info("[CloudSave] Deleted cloud save file: " + file.Filename);
        }

        var opened = await SavedGames.OpenAsync(SAVE_FILE_NAME, DataSource.ReadCacheOrNetwork, ConflictStrategy.UseLastKnownGood);
        if (opened.File is { } primary)
        {
            SavedGames.Delete(primary);
            EngineLog.Info("[CloudSave] Deleted primary save: " + SAVE_FILE_NAME);
        }
        else if (!listing.IsSuccess)
        {
            // The reset fails only if the listing failed and the main save could not be opened
            // either. Listing failed but save opened: it goes on. Listing fine but no such save:
            // it goes on too, as there is nothing left to delete. The return keeps the local data
            // untouched.
            var error = $"Failed to delete cloud data: {listing.Status}";
            EngineLog.Error(error);
            Finish("Delete Failed!");
            onFail?.Invoke(error);
            return;
        }

        // Local data goes last, behind the failure exit above, so a player whose cloud data could
        // not be reached still has the progress on the device.
        Preferences.DeleteAll();
        PlayerPrefsTracked.DeleteAll();
        EngineLog.Info("[CloudSave] All local preferences were wiped.");
        Finish("Account Reset Complete!");
        EngineLog.Info("✅ Cloud and local data deleted! You are now a fresh user.");
        onSuccess?.Invoke();
    }

    private async Task PushAsync(Action? onSuccess, Action<string>? onFail)
    {
        // Set before the first await, thus still within the caller's own call, so a second push in
        // the same frame already finds it raised.
        IsSyncing = true;
        LoginHandler.Overlay?.UpdateStatus("Saving data to Play Games...");
        var bytes = Encoding.UTF8.GetBytes(ExportAllPlayerPrefsToJson());
        var description = "Saved at: " + GameClock.DeviceUtc.ToString(CultureInfo.CurrentCulture);
        var answer = await SavedGames.UploadAsync(SAVE_FILE_NAME, description, bytes);
        // Lowered before any callback or event runs, so that a listener may start the next push
        // from there.
        IsSyncing = false;
        Finish(answer.IsSuccess ? "Save Complete!" : "Save Failed!");
        if (!answer.IsSuccess)
        {
            // The file tells the two failures apart: without one the save never opened, with one
            // the commit went wrong.
            _download.Fail($"Failed to {(answer.File is null ? "open cloud" : "commit")} save: {answer.Status}", onFail);
            return;
        }

        EngineLog.Info(LogPrefix + "✅ Saved to Google Play Games successfully!");
        // Counts UTF-8 bytes, not characters: an "é" in the JSON adds two.
        OnPushComplete?.Invoke(bytes.Length);
        onSuccess?.Invoke();
    }
}
