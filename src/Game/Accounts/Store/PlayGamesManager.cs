/*
 * Runs the sign-in at launch and the compare of device and cloud saves that follows it. The first
 * frame starts a silent sign-in; a canceled one may open the sign-in window. Both ways end in
 * OnSignInSuccess, which starts a compare through CompareAgain, or in GoOnSignedOut. While a
 * compare is open the handler's isStartingFetchProcessComplete is false, and a compare without a
 * result is tried again by RetryCompareLater. Pausing and quitting the game ask PlayFabAuthManager
 * to push the data.
 */
using Game.Accounts.CloudSave;
using Game.Accounts.Screens;
using Game.Accounts.Sdks;
using Game.Analytics;

namespace Game.Accounts.Store;

/// <summary>
/// Signs in to the store's game services at every launch and has the saves compared. Nothing is pushed between a sign-in and the end of
/// its compare.
/// </summary>
public sealed partial class PlayGamesManager : Component
{
    public const string PREF_LOGIN_SUCCESS_KEY = "PGS_LoginSuccess";
    public const string PREF_AUTO_LOGIN_KEY = "PGS_AutoLogin_Enabled";
    public const string PREF_CANCEL_COUNT_KEY = "PGS_CancelCount";
    public const string PREF_SIGNED_OUT_KEY = "PGS_SignedOut";
    public const int MAX_CANCEL_ATTEMPTS = 3;

    private readonly RetrySchedule _compares = new();
    /// <summary>
    /// Set by a wipe while cloud save is on. It holds back compares until CompareIfErased or a new
    /// sign-in clears it.
    /// </summary>
    private bool _isErased;

    public event Action? SignInChanged;

    public static PlayGamesManager? Instance => Singleton.Of<PlayGamesManager>();

    /// <summary>From a successful sign-in until a sign-out, across launches.</summary>
    public static bool IsCloudSaveOn => Preferences.GetInt(PREF_AUTO_LOGIN_KEY) == 1;

    /// <summary>A sign-in has succeeded in this run.</summary>
    public bool HasSignedIn { get; private set; }

    private static LoginHandler? Handler => LoginHandler.Instance;

    private static int CancelCount => Preferences.GetInt(PREF_CANCEL_COUNT_KEY);

    public void InitializePlayGames()
    {
        StoreSdk.Activate(debugLog: true);
        EngineLog.Info("[PlayGames] Initialized.");
        EngineLog.Info($"[PGS] Already authenticated: {IsSignedIn()}");
        ShowPGSSystemSignIn();
    }

    public void ShowPGSSystemSignIn()
    {
        // Written before the outcome is known, so from here on ShouldShowLoginPopup returns false,
        // even if this sign-in fails.
        Preferences.SetInt(PREF_LOGIN_SUCCESS_KEY, 1);
        EngineLog.Info("[PlayGames] Previous login detected. Attempting Silent Auto-Login in background...");
        AuthenticateUser(isSilentAutoLogin: true);
    }

    /// <summary>
    /// Returns before the sign-in has ended; the outcome shows in HasSignedIn, SignInChanged and
    /// the handler's flags.
    /// </summary>
    public void AuthenticateUser(bool isSilentAutoLogin)
    {
        EngineLog.Info($"[PGS] AuthenticateUser started (Silent: {isSilentAutoLogin})");
        (isSilentAutoLogin ? SignInSilentlyAsync() : SignInByWindowAsync()).Forget();
    }

    public bool IsSignedIn() => StoreSdk.IsAuthenticated;

    public bool ShouldShowLoginPopup()
    {
        var isKnown = Preferences.GetInt(PREF_LOGIN_SUCCESS_KEY) == 1;
        var mayAsk = CancelCount < MAX_CANCEL_ATTEMPTS;
        EngineLog.Info(isKnown ? "[PGS] User already logged in before — skip popup."
            : mayAsk ? Invariant($"[PGS] Should show popup. CancelCount={CancelCount}/{MAX_CANCEL_ATTEMPTS}")
            : Invariant($"[PGS] User cancelled {CancelCount} times — skip popup."));
        return !isKnown && mayAsk;
    }

    /// <summary>Ends the pushes. The store stays signed in, so the next launch takes them up again.</summary>
    public void SignOutUser()
    {
        Preferences.SetInt(PREF_AUTO_LOGIN_KEY, 0);
        // Remembered apart from the auto-login key so that a canceled silent sign-in does not open
        // the window for a player who chose to leave. The next successful sign-in clears it.
        Preferences.SetInt(PREF_SIGNED_OUT_KEY, 1);
        Preferences.Flush();
        Handler?.isGoogleLogin = false;
        EngineLog.Info("[PlayGames] Signed out and Auto-Login disabled.");
        SignInChanged?.Invoke();
    }

    public void RetryCompareLater()
    {
        // Released on each failed compare, before the wait, so that whatever the gate holds back
        // does not wait for the retries as well.
        CloudRestoreGate.Release();
        LoginHandler.Overlay?.HideAnimation();
        // Retry plans the next compare and gives its delay in seconds, or null when no further
        // attempt is to be made. LifeToken ties the wait to this component.
        if (_compares.Retry(CompareIfSignedIn, LifeToken) is not { } delay)
        {
            EngineLog.Error("[PGS] Could not read the cloud save -- cloud sync stays off this session.");
            LoginHandler.Overlay?.Tell(AccountNews.GivenUp);
            return;
        }

        EngineLog.Warning(Invariant($"[PGS] Cloud save unavailable -- comparing again in {delay}s (attempt {_compares.Attempts})."));
        // The player is told at the first failure only; later attempts go to the log until the
        // last one is given up.
        if (_compares.Attempts == 1)
        {
            LoginHandler.Overlay?.Tell(AccountNews.Unreachable);
        }
    }

    /// <summary>The device's progress was wiped. The cloud keeps its save until the player, shown both, gives it up too.</summary>
    public void NoteErased()
    {
        CloudSaveState.ForgetSync();
        KnownCopy.Current.See(null);
        // Without a sign-in in this run, or with cloud save off, there is no compare to wait for,
        // so the flag stays false and the handler is left alone.
        _isErased = HasSignedIn && IsCloudSaveOn;
        if (_isErased)
        {
            Handler?.isStartingFetchProcessComplete = false;
        }
    }

    /// <summary>For the main scene that follows a wipe.</summary>
    internal void CompareIfErased()
    {
        if (_isErased)
        {
            // Must be cleared first, since CompareAgain starts nothing while it is set.
            _isErased = false;
            CompareAgain();
        }
    }

    /// <summary>Nothing is pushed until it has ended. After a wipe the next main scene begins it, after a quit the next start.</summary>
    internal void CompareAgain()
    {
        // Set even when no compare starts below, so that nothing is pushed over the cloud save in
        // the meantime.
        Handler?.isStartingFetchProcessComplete = false;
        if (!_isErased && !GameHost.IsQuitting)
        {
            // A new compare gets the full number of attempts, whatever an earlier one has used up.
            _compares.Reset();
            CompareWithCloud();
        }
    }

    protected override void OnWake() => Singleton.ClaimForGood(this);

    protected override void OnFirstFrame() => InitializePlayGames();

    // The events come after all components' hooks, in which the game writes its last keys.
    protected override void OnEnabled()
    {
        GameHost.Paused += PushOnPause;
        GameHost.Quitting += PushOnQuit;
    }

    protected override void OnDisabled()
    {
        GameHost.Paused -= PushOnPause;
        GameHost.Quitting -= PushOnQuit;
    }

    private static void PushOnPause(bool paused)
    {
        // The event also comes when the game resumes, with false, and then there is nothing to
        // push.
        if (paused)
        {
            PushGameDataOnExit("pause");
        }
    }

    private static void PushOnQuit() => PushGameDataOnExit("quit");

    private static void PushGameDataOnExit(string reason)
    {
        EngineLog.Info($"[PGS] App {reason} — pushing game data to cloud.");
        PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly();
    }

    private async Task SignInSilentlyAsync()
    {
        var status = await StoreSdk.AuthenticateAsync();
        EngineLog.Info($"[PGS] Silent Auth status: {status}");
        if (status == SignInStatus.Success)
        {
            OnSignInSuccess();
            return;
        }

        EngineLog.Routine(LogKind.Warning, $"[PGS] Silent auto-login failed or canceled: {status}");
        CloudRestoreGate.Release();
        // Only a cancel leads to the window; other failures go on signed out. When the window
        // opens, SignInByWindowAsync takes over the clean-up, so this method stops here.
        if (status == SignInStatus.Canceled && OfferManualSignIn())
        {
            return;
        }

        GoOnSignedOut();
        // Told only to a player whose saves were being synced and who has no other successful
        // sign-in in this run.
        if (IsCloudSaveOn && !HasSignedIn)
        {
            LoginHandler.Overlay?.Tell(AccountNews.SignedOut);
        }
    }

    private async Task SignInByWindowAsync()
    {
        var status = await StoreSdk.ManuallyAuthenticateAsync();
        EngineLog.Info($"[PGS] Manual Auth status: {status}");
        if (status == SignInStatus.Success)
        {
            MvnUAEvents.OnRegistrationComplete("google_play_games");
            OnSignInSuccess();
            return;
        }

        EngineLog.Routine(LogKind.Warning, $"[PGS] Manual sign-in failed or canceled: {status}");
        CloudRestoreGate.Release();
        GoOnSignedOut();
        // Only an internal error is passed on as a failure; a cancel ends the sign-in without one.
        Handler?.EndSignIn(failed: status == SignInStatus.InternalError);
    }

    /// <summary>A late failure must not end the check that another sign-in has begun.</summary>
    private void GoOnSignedOut()
    {
        if (!HasSignedIn)
        {
            // No compare will come without a sign-in, so the starting check counts as done and the
            // game can go on.
            Handler?.isStartingFetchProcessComplete = true;
        }

        LoginHandler.Overlay?.HideAnimation();
    }

    private bool OfferManualSignIn()
    {
        if (Preferences.GetInt(PREF_SIGNED_OUT_KEY) == 1)
        {
            return false;
        }

        // With a limit of 3, the stored counts 0, 1 and 2 each open the window and become 1, 2 and
        // 3; the next canceled launch stops here. A successful sign-in sets the count back to 0.
        if (CancelCount >= MAX_CANCEL_ATTEMPTS)
        {
            EngineLog.Info(
                Invariant($"[PGS] Sign-in window already offered on {CancelCount} launches -- not again; the login button still works."));
            return false;
        }

        Preferences.SetInt(PREF_CANCEL_COUNT_KEY, CancelCount + 1);
        // Written out before the window opens, so the offer is counted even if the game is closed
        // while the window shows.
        Preferences.Flush();
        EngineLog.Info("[PGS] Automatic sign-in was canceled -- opening the Play Games sign-in window "
            + Invariant($"({CancelCount}/{MAX_CANCEL_ATTEMPTS})."));
        AuthenticateUser(isSilentAutoLogin: false);
        return true;
    }

    private void OnSignInSuccess()
    {
        HasSignedIn = true;
        // The compare started below covers the wipe too. Left set, the flag would make
        // CompareAgain return without comparing.
        _isErased = false;
        // The sign-in may be another player's, so the ids are loaded afresh. This has to come
        // before ResyncAchievements.
        _unlockedAchievementIds = null;
        EngineLog.Info("[PGS] ✅ Signed in: " + StoreSdk.UserName);
        Preferences.SetInt(PREF_AUTO_LOGIN_KEY, 1);
        Preferences.SetInt(PREF_CANCEL_COUNT_KEY, 0);
        Preferences.SetInt(PREF_SIGNED_OUT_KEY, 0);
        Preferences.Flush();
        AchievementsController.Instance?.ResyncAchievements();
        Handler?.isGoogleLogin = true;
        SignInChanged?.Invoke();
        // Comes last, when the preferences and flags are in place: CompareWithCloud drops its
        // result if IsCloudSaveOn is false.
        CompareAgain();
    }

    /// <summary>A retry that is still waiting when another compare has settled the matter is dropped.</summary>
    private void CompareIfSignedIn()
    {
        // A missing handler does not count as settled, so the compare runs then too.
        if (IsSignedIn() && Handler is not { isStartingFetchProcessComplete: true })
        {
            CompareWithCloud();
        }
    }

    /// <summary>
    /// Runs one compare and sorts its outcome: dropped when cloud save was turned off, tried again
    /// when the result is null, otherwise shown to the player by the handler. Without a
    /// PGSRestoreManager nothing starts and the callback does not run.
    /// </summary>
    private void CompareWithCloud() => PGSRestoreManager.Instance?.CheckAndHandlePGSRestore(result =>
    {
        if (!IsCloudSaveOn)
        {
            // The player has paused it while the cloud was slow, or was waited for.
            LoginHandler.Overlay?.HideAnimation();
            return;
        }

        if (result is null)
        {
            RetryCompareLater();
            return;
        }

        EngineLog.Info($"[PGS] Condition: {result.condition}");
        Handler?.ShowConflictScreen(result);
    });
}
