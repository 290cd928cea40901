/*
 * Carries out what a compare or the player has decided: pushes the device's save, or fetches the
 * cloud's and reloads the running game with it. Both kinds of restore wait until a day stands,
 * then meet in RestoreFromServerAndApply, which hands the fetch its two callbacks and a last check
 * of the fetched save. A push ends the start-up check whether it succeeds or fails; a restore ends
 * it only on success.
 */
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Accounts.Store;
using Game.DayPlay.Runner;

namespace Game.Accounts;

// The two roads behind a compare: the device's save goes to the cloud, or the cloud's into the running game.
public sealed partial class LoginHandler
{
    private const float StatusSeconds = 0.2f;

    /// <summary>
    /// True from the confirmed choice until its fetch has been started, so that a second
    /// confirmation during the wait does not start another restore.
    /// </summary>
    private bool _cloudRestoreChosen;

    private static LevelManager? Runner => LevelManager.Instance;

    public void KeepLocalAndPushToServer()
    {
        savingAnimation.UpdateStatus(savingAnimation.updating_server_data_localize);
        PlayFabAutoSync.Instance?.PushAllToGooglePlayGames(
            () =>
            {
                EngineLog.Info("[PGS] Local data pushed to Google Play Games successfully!");
                savingAnimation.UpdateStatus(savingAnimation.updating_server_data_updated_localize);
                savingAnimation.HideAnimation(after: StatusSeconds);
                EndCheck();
            },
            error =>
            {
                EngineLog.Error("[PGS] Push error: " + error);
                savingAnimation.HideAnimation();
                // The device's save is the one being kept, so a failed push leaves nothing to
                // decide and the check ends as after a success.
                EndCheck();
            });
    }

    public async Task RestoreWhenGameReady(bool replaceLocal, bool fromPlayFab)
    {
        await Frames.Until(IsDayStanding, LifeToken);
        // No callback is needed: OnFailed calls it only for a restore that the player chose.
        RestoreFromServerAndApply(replaceLocal, automatic: true, fromPlayFab, onChosenRestoreFailed: null);
    }

    public async Task RestoreAfterPlayerChoseCloudAsync(bool fromPlayFab)
    {
        if (_cloudRestoreChosen)
        {
            return;
        }

        _cloudRestoreChosen = true;
        try
        {
            // A day that is being built has its own loading screen up, and may need it to ask for a retry.
            CloseLoginScreens();
            await Frames.Until(IsDayStanding, LifeToken);
            // Comes after the wait, when no build is using the loading screen;
            // GiveChoiceBackAfterFailedRestore hides it again.
            LevelManager.Current.ShowLoadingScreen();
            RestoreFromServerAndApply(replaceLocal: true, automatic: false, fromPlayFab, GiveChoiceBackAfterFailedRestore);
        }
        finally
        {
            // In a finally, so that a wait or a start that throws does not block later choices.
            _cloudRestoreChosen = false;
        }
    }

    /// <summary>
    /// False also while there is no level manager, so the waits last through a change of scene.
    /// </summary>
    private static bool IsDayStanding() => Runner is { isReady: true, IsBuilding: false };

    /// <summary>
    /// Objection names the first reason to refuse the fetched save, or gives null to accept it.
    /// Unsynced changes on the device stop an automatic restore only: a player who chose the cloud
    /// has already agreed to lose them.
    /// </summary>
    private void RestoreFromServerAndApply(bool replaceLocal, bool automatic, bool fromPlayFab, Action? onChosenRestoreFailed)
    {
        savingAnimation.ShowAnimation();
        savingAnimation.UpdateStatus(savingAnimation.fetching_data_from_server_localize);
        if (fromPlayFab)
        {
            PlayFabAutoSync.Instance?.FetchAllFromPlayFab(OnFetched, OnFailed, replaceLocal, Objection);
        }
        else
        {
            PlayFabAutoSync.Instance?.FetchAllFromGooglePlayGames(OnFetched, OnFailed, replaceLocal, Objection);
        }

        // Both saves may have changed since the compare: a slow fetch leaves time to finish a day.
        string? Objection(Dictionary<string, string> save) =>
            save.Count == 0 ? "The cloud save is empty."
            : SaveChecks.FindMistypedKey(save) is { } key ? $"{key} is no whole number."
            : SaveChecks.IsFromNewerVersion(save) ? "The cloud save is from a newer version."
            : Runner is null ? "The game is starting over."
            : automatic && (CloudSaveState.HasUnsyncedChanges || CloudSaveState.IsFreshInstall) ? "This device has played on."
            : null;

        void OnFetched()
        {
            EngineLog.Info("[PGS] Data restored from Google Play Games cloud!");
            ApplyRestoredSaveToRunningGame();
        }

        void OnFailed(string error)
        {
            EngineLog.Error("[PGS] Restore error: " + error);
            savingAnimation.HideAnimation();
            // A chosen restore goes back to the player. An automatic one has nobody to ask, so the
            // service it was to fetch from is told to compare again later.
            if (!automatic)
            {
                onChosenRestoreFailed?.Invoke();
            }
            else if (fromPlayFab)
            {
                PlayFabAuthManager.Instance.RetryCompareLater();
            }
            else
            {
                PlayGamesManager.Instance?.RetryCompareLater();
            }

            savingAnimation.Tell(AccountNews.NotRestored);
        }
    }

    private void GiveChoiceBackAfterFailedRestore()
    {
        // The level manager may be gone by now; that is one of the grounds on which Objection
        // refuses.
        Runner?.HideLoadingScreen();
        Screens.Show(Screens.dataConflictScreen);
    }

    private void ApplyRestoredSaveToRunningGame()
    {
        // The reload is not awaited, so the steps below may run before the new scene stands.
        RestoredGame.ReloadScene().Forget();
        PlayFabRestoreManager.Instance.NotifyRestoreComplete();
        savingAnimation.UpdateStatus(savingAnimation.restore_data_completed_localize);
        savingAnimation.HideAnimation(after: StatusSeconds);
        EndCheck();
    }
}
