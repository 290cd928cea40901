/*
 * Signs in or links a provider's credential to the PlayFab account and decides when a change may
 * be pushed to the cloud. A successful login stores the id, tells listeners, may pay the welcome
 * gems and then compares the device's save with the account's data; the result ends in the
 * conflict screen or in a later retry. Linking starts no compare. Pushing does not depend on this
 * login, only on the cloud save being on and the start-up check being over.
 */
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Accounts.Sdks;
using Game.Accounts.Store;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Shell;

namespace Game.Accounts;

/// <summary>Signs in to the player's account with a provider's credential, and owns the game's one call to save to the cloud.</summary>
public sealed class PlayFabAuthManager
{
    /// <summary>
    /// Paces the repeated compares. Each successful login resets it, so the retries of an earlier
    /// login don't use up those of the next.
    /// </summary>
    private readonly RetrySchedule _compares = new();

    public event Action? OnLoginSuccess;

    /// <summary>With the error's message.</summary>
    public event Action<string>? OnLoginFailed;

    public static PlayFabAuthManager Instance => Session.State<PlayFabAuthManager>();

    /// <summary>A sign-in has succeeded in this run.</summary>
    public bool IsLoggedIn { get; private set; }

    public string PlayFabId { get; private set; } = "";

    /// <summary>Call it after every change that matters. Before the start-up check has ended it only notes that there is one.</summary>
    public void PushAllGameDataToPlayFab_Perfectly()
    {
        EngineLog.Info("PGS Push Call*********************");
        // Comes before every early return, so a change that can't be pushed now is still on record
        // as unsynced.
        CloudSaveState.MarkUnsynced();
        EngineLog.Info("PGS Push Check for Login");
        if (!PlayGamesManager.IsCloudSaveOn)
        {
            return;
        }

        EngineLog.Info("PGS Push Check for Login available");
        // A missing handler counts as pending here, so nothing is pushed without one.
        // IsStoreCheckOver below treats that case the other way round.
        if (LoginHandler.Instance is not { isStartingFetchProcessComplete: true })
        {
            EngineLog.Info("PGS Fetch On Start Process is Pending");
            return;
        }

        // The transfer has already reported whatever is a fault.
        PlayFabAutoSync.Instance?.PushAllToGooglePlayGames(
            () => EngineLog.Info("PGS*****Push*****Saved!"), error => EngineLog.Routine(LogKind.Error, "PGS*****Push*****" + error));
    }

    public void LoginWithGoogle(string serverAuthCode) => LoginAsync(LoginProvider.Google, serverAuthCode).Forget();

    public void LoginWithFacebook(string accessToken) => LoginAsync(LoginProvider.Facebook, accessToken).Forget();

    public void LoginWithApple(string identityToken, Action<PlayFabError>? onFailed = null) =>
        LoginAsync(LoginProvider.Apple, identityToken, onFailed).Forget();

    public void LinkGoogle(string serverAuthCode) => LinkAsync(LoginProvider.Google, serverAuthCode).Forget();

    public void LinkFacebook(string accessToken) => LinkAsync(LoginProvider.Facebook, accessToken).Forget();

    public void LinkApple(string identityToken) => LinkAsync(LoginProvider.Apple, identityToken).Forget();

    /// <summary>Does nothing: the counters redraw themselves.</summary>
    public void UpdateGameDataTexts() { }

    public void RetryCompareLater()
    {
        // The overlay goes first, so the player isn't held up during the delay or after the last
        // attempt.
        LoginHandler.Overlay?.HideAnimation();
        // Retry answers with the delay of the attempt it has planned, or with null when it plans
        // none. After null no further compare starts until a new login resets the schedule.
        if (_compares.Retry(() => CompareWithServer().Forget()) is { } delay)
        {
            EngineLog.Warning(
                Invariant($"[PlayFab] Cloud save fetch failed -- comparing again in {delay}s (attempt {_compares.Attempts})."));
        }
        else
        {
            EngineLog.Error("[PlayFab] Could not fetch the cloud save to compare -- cloud sync stays off this session.");
        }
    }

    private static async Task LinkAsync(LoginProvider provider, string credential)
    {
        var answer = await AccountClient.LinkAsync(provider, credential);
        if (answer.Error is { } error)
        {
            EngineLog.Error(error.ToString());
        }
        else
        {
            EngineLog.Info(provider.ToString().ToUpperInvariant() + " LINKED SUCCESSFULLY");
        }

        LoginHandler.Instance?.EndSignIn(failed: answer.Error is not null);
    }

    private static async Task PayWelcomeGemsAsync()
    {
        EngineLog.Info("First time login");

        // Before the first day stands, the counter does not hold the balance yet.
        await Frames.Until(() => LevelManager.Instance is { isReady: true });
        // Handler and counter are looked up after the wait, since scenes may have changed
        // meanwhile; if either is missing, nothing is paid or announced. Counter and message use
        // the same amount, so the news matches what was paid.
        if (LoginHandler.Instance is { } handler && ScriptRegistry.Current.textGameController.GetVariableUIElement(StatId.Gems) is { } gems)
        {
            gems.UpdateUIElement(handler.gem_LoginRewardSucess);
            gems.SaveData();
            handler.savingAnimation.Tell(AccountNews.Welcome, handler.gem_LoginRewardSucess, LoginOptionScreen.GemSprite);
        }
    }

    private async Task LoginAsync(LoginProvider provider, string credential, Action<PlayFabError>? onFailed = null)
    {
        var answer = await AccountClient.LoginAsync(provider, credential);
        if (answer.Error is { } error)
        {
            EngineLog.Error(error.ToString());
            // The handler ends its sign-in before anyone else hears of the failure. Listeners then
            // get the message only, while the caller's own callback gets the whole error, which
            // AppleLogin needs to tell a passing failure from a refusal.
            LoginHandler.Instance?.EndSignIn(failed: true);
            OnLoginFailed?.Invoke(error.ErrorMessage);
            onFailed?.Invoke(error);
            return;
        }

        LoginSuccess(answer);
        if (provider == LoginProvider.Apple)
        {
            RegistrationReport.ReportAppleRegistrationOnce(answer);
        }
    }

    private void LoginSuccess(AccountAnswer answer)
    {
        // Flag and id are set before the event is raised, so that listeners can already read both.
        IsLoggedIn = true;
        PlayFabId = answer.PlayFabId;
        EngineLog.Info("PLAYFAB LOGIN SUCCESS");
        EngineLog.Info("PLAYFAB ID : " + PlayFabId);
        OnLoginSuccess?.Invoke();
        if (answer.NewlyCreated)
        {
            PayWelcomeGemsAsync().Forget();
        }

        // Must precede the compare, whose failure may ask for a retry at once.
        _compares.Reset();
        CompareWithServer().Forget();
    }

    /// <summary>The store's compare goes first, also one that begins while this one waits for its answer.</summary>
    private async Task CompareWithServer()
    {
        if (!IsStoreCheckOver())
        {
            // The store's check may have been given up for this run, and the overlay must not stay up for it.
            LoginHandler.Overlay?.HideAnimation();
            await Frames.Until(IsStoreCheckOver);
        }

        // The credentials may have been forgotten during the wait, as SocialLogin.SignOut does
        // when the last provider leaves. The compare is then dropped without a retry.
        if (AccountClient.IsClientLoggedIn)
        {
            PlayFabRestoreManager.Instance.CheckAndHandleRestore(OnCompared);
        }

        // Without a handler there is no check to wait for, so it counts as over; otherwise the
        // wait above could go on for as long as no handler exists.
        static bool IsStoreCheckOver() => LoginHandler.Instance is not { isStartingFetchProcessComplete: false };

        void OnCompared(DataCompareResult? result)
        {
            // Null means that the account's data could not be fetched, not that it was empty.
            if (result is null)
            {
                RetryCompareLater();
            }
            else if (!IsStoreCheckOver())
            {
                // A store check began while the request was under way. The result holds a copy of
                // the local save taken before the request, which that check may have outdated, so
                // it is dropped and a new compare waits for the check to end.
                CompareWithServer().Forget();
            }
            else
            {
                EngineLog.Info($"Result - {result.condition}");
                LoginHandler.Instance?.ShowConflictScreen(result);
            }
        }
    }
}
