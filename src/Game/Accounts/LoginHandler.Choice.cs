/*
 * Turns the result of a compare between the device's save and a cloud save into an end, a push, a
 * restore or a question to the player. ShowConflictScreen stores the result and branches on its
 * condition; only a new device or a conflict opens the screen with both sides. There Select notes
 * the picked side and asks for confirmation, and OnClickLoadData acts on that side and the stored
 * result.
 */
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Accounts.Sdks;
using Game.Analytics;
using Game.Base.Saves;
using Game.Companion;
using Game.Shell;

namespace Game.Accounts;

// From the result of a compare to the player's confirmed choice.
public sealed partial class LoginHandler
{
    /// <summary>The last that <see cref="ShowConflictScreen"/> was given.</summary>
    public DataCompareResult? result { get; private set; }

    /// <summary>What the cloud's column shows. Each compare fills it before its result arrives.</summary>
    public Dictionary<string, string>? serverData { get; internal set; }

    /// <summary>
    /// Written by Select and read by OnClickLoadData; a cancel leaves it as it was until the next
    /// pick.
    /// </summary>
    public bool isLocalSelect { get; private set; }

    /// <summary>The one place where the result of a compare becomes an action.</summary>
    public void ShowConflictScreen(DataCompareResult compared)
    {
        result = compared;
        CloudRestoreGate.Release();
        if (compared.trouble == CloudTrouble.FromNewerVersion)
        {
            // The check stays open, so that nothing is pushed over that save in this run.
            CloseLoginScreens();
            savingAnimation.HideAnimation();
            savingAnimation.Tell(AccountNews.NewerVersion);
            return;
        }

        if (compared.trouble == CloudTrouble.Damaged)
        {
            // There is no return here: the condition below still decides what happens to the
            // saves.
            savingAnimation.Tell(AccountNews.Damaged);
        }
        else if (compared is { condition: RestoreCondition.NoAction, fromPlayFab: false } && ShowsOptions)
        {
            savingAnimation.Tell(AccountNews.CloudIsOn);
        }

        // The news above has to come first: NoAction closes the login screens in EndCheck, and the
        // test for CloudIsOn asks whether the options are still showing.
        switch (compared.condition)
        {
            case RestoreCondition.NoAction:
                EndCheck();
                savingAnimation.HideAnimation();
                break;
            case RestoreCondition.NewDevice or RestoreCondition.DataConflict:
                HandleConflict();
                break;
            case RestoreCondition.ServerIsNewer:
                RestoreWhenGameReady(replaceLocal: true, compared.fromPlayFab).Forget();
                break;
            case RestoreCondition.LocalIsNewer:
                KeepLocalAndPushToServer();
                break;
        }
    }

    public void OnSelectLocalData() => Select(isLocal: true);

    public void OnSelectRemoteData() => Select(isLocal: false);

    public void OnClickCancelLoadData()
    {
        Click();
        Screens.Show(Screens.dataConflictScreen);
    }

    /// <summary>The screens go at once: a slow push can't be taken back by choosing the other side meanwhile.</summary>
    public void OnClickLoadData()
    {
        Click();
        CloseLoginScreens();
        if (!isLocalSelect)
        {
            RestoreAfterPlayerChoseCloudAsync(result?.fromPlayFab ?? false).Forget();
            return;
        }

        if (result is { fromPlayFab: true })
        {
            // Only a PlayFab save that the player turned down is dismissed, by its own stamp; a
            // save without a stamp passes null.
            CloudSaveState.DismissLegacyPlayFabSave(result.serverData.GetValueOrDefault(SaveKey.SaveStamp));
        }

        KeepLocalAndPushToServer();
    }

    /// <summary>
    /// Raises the flag that lets pushes begin. A failed restore does not come through here, so the
    /// flag keeps its value while a retry or a new choice is pending.
    /// </summary>
    private void EndCheck()
    {
        CloseLoginScreens();
        isStartingFetchProcessComplete = true;
    }

    private void HandleConflict()
    {
        savingAnimation.HideAnimation();
        SetupConflictScreen().Forget();
        ReportConflict("conflict_show");
    }

    private async Task SetupConflictScreen()
    {
        // Only null leads to a fetch; an empty dictionary counts as an answer. After an error the
        // screen still opens, with an empty cloud side if no data came.
        if (serverData is null)
        {
            var answer = await AccountClient.GetUserDataAsync();
            serverData = answer.Data;
            if (answer.Error is { } error)
            {
                EngineLog.Error("[RestoreManager] Fetch error: " + error.ErrorMessage);
            }
        }

        // The chat would cover the screen, and stand still with the game.
        await Frames.Until(() => !AumiChatManager.IsChatOpen, LifeToken);
        // Read after the wait, so that the summaries show the device's save as it is when the
        // screen opens.
        var local = PlayerPrefsTracked.ToDictionary();
        var remote = SaveSummary.OfCloud(serverData ?? [], local);
        EngineLog.Info($"[Conflict] Cloud: {remote}");
        Screens.Show(Screens.dataConflictScreen);
        Screens.dataConflictScreen.Fill(SaveSummary.OfDevice(local, serverData ?? []), remote, result);
    }

    private void Select(bool isLocal)
    {
        Click();
        isLocalSelect = isLocal;
        var conflict = Screens.dataConflictScreen;
        Screens.Show(Screens.loginConfirmationScreen);
        Screens.loginConfirmationScreen.SetUpConfirmationScreen((isLocal ? conflict.local : conflict.remote).Shown, isLocal);
        ReportConflict(isLocal ? "localdata" : "remotedata");
    }

    /// <summary>
    /// Sends one event for each provider flag that is set, so there may be none or two. With
    /// isGoogleLogin alone, "localdata" goes out as "google_localdata".
    /// </summary>
    private void ReportConflict(string what)
    {
        var analytics = App.GetInstance()?.FindController<GAAnalyticsController>();
        if (isGoogleLogin)
        {
            analytics?.SocialConflict_firebaseEvent("google_" + what);
        }

        if (isAppleLogin)
        {
            analytics?.SocialConflict_firebaseEvent("apple_" + what);
        }
    }
}
