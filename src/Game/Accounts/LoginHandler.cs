using Game.Accounts.Providers;
using Game.Accounts.Screens;
using Game.Accounts.Store;
using Game.Base.Back;
using Game.Base.Sound;
using Game.Shell;

namespace Game.Accounts;

/// <summary>
/// Owns the account screens, which are built when one is first needed, and knows who is signed in. This part is the screen of sign-in
/// options; the others turn a compare into a choice, and a choice into a push or a restore.
/// </summary>
public sealed partial class LoginHandler : Component, App.IAppController
{
    public bool isGoogleLoginEnable = true;
    public bool isFacebookLoginEnable;

    /// <summary>The gems for a newly created account.</summary>
    public int gem_LoginRewardSucess = 2;

    public required GoogleLogin googleLogin_Script;
    public required FaceBookLogin faceBookLogin_Script;
    public required AppleLogin appleLogin_Script;
    public required SavingAnimation savingAnimation;
    public ContentRef<SceneObject> screens = new();

    private AccountScreens? _screens;

    /// <summary>A provider has signed somebody in.</summary>
    public static event Action? OnLoginSuccess
    {
        add => Session.State<Listeners>().LoginSucceeded += value;
        remove => Session.State<Listeners>().LoginSucceeded -= value;
    }

    /// <summary>None before the first main scene.</summary>
    public static LoginHandler? Instance => Singleton.Of<LoginHandler>();

    public static SavingAnimation? Overlay => Instance?.savingAnimation;

    /// <summary>The start-up compare and whatever followed from it are over. Until then nothing is pushed.</summary>
    public bool isStartingFetchProcessComplete { get; internal set; }

    /// <summary>Also set by the store's sign-in.</summary>
    public bool isGoogleLogin { get; internal set; }

    public bool isFBLogin { get; internal set; }

    public bool isAppleLogin { get; internal set; }

    private AccountScreens Screens => _screens == null ? _screens = BuildScreens() : _screens;

    private bool ShowsOptions => _screens.Alive()?.loginOptionScreen.Owner.ActiveInTree == true;

    private static bool SavesToCloud => PlayGamesManager.Instance is { HasSignedIn: true } && PlayGamesManager.IsCloudSaveOn;

    public void OnClickLoginButton()
    {
        if (LoginIds.IsLoginEnabled)
        {
            Click();
            Screens.Show(Screens.loginOptionScreen);
            FillOptions();
        }
    }

    public void OnClickClose_LoginOptionScreen()
    {
        Click();
        CloseLoginScreens();
    }

    /// <summary>The first press switches the store's cloud save on, the second connects an account.</summary>
    public void OnClickGoogleLogin() => BeginSignIn(() =>
    {
        if (SavesToCloud)
        {
            googleLogin_Script.SignInForSavedProgress();
        }
        else
        {
            PlayGamesManager.Instance?.AuthenticateUser(isSilentAutoLogin: false);
        }
    });

    public void OnClickFBLogin() => BeginSignIn(faceBookLogin_Script.Login);

    public void OnClickAppleLogin() => BeginSignIn(appleLogin_Script.LoginWithApple);

    public void CloseLoginScreens() => _screens.Alive()?.Show(null);

    /// <summary>For every end of a sign-in that no compare follows. Only a player who has asked for it hears of a failure.</summary>
    internal void EndSignIn(bool failed)
    {
        savingAnimation.HideAnimation();
        if (failed && ShowsOptions)
        {
            savingAnimation.Tell(AccountNews.SignInFailed);
        }
    }

    protected override void OnWake()
    {
        Singleton.Set(this);
        EngineLog.Info("Script Name - LoginHandler");
        App.GetInstance()?.AddController(this);
    }

    protected override void OnEnabled()
    {
        googleLogin_Script.OnGoogleLogin += OnProviderLogin;
        googleLogin_Script.OnGoogleLogOut += FillOptions;
        faceBookLogin_Script.OnFacebookLogin += OnProviderLogin;
        faceBookLogin_Script.OnFacebookLogOut += FillOptions;
        appleLogin_Script.OnAppleLogin += OnProviderLogin;
        appleLogin_Script.OnAppleLogOut += FillOptions;
    }

    protected override void OnFirstFrame() => PlayGamesManager.Instance?.SignInChanged += FillOptions;

    protected override void OnDisabled()
    {
        googleLogin_Script.OnGoogleLogin -= OnProviderLogin;
        googleLogin_Script.OnGoogleLogOut -= FillOptions;
        faceBookLogin_Script.OnFacebookLogin -= OnProviderLogin;
        faceBookLogin_Script.OnFacebookLogOut -= FillOptions;
        appleLogin_Script.OnAppleLogin -= OnProviderLogin;
        appleLogin_Script.OnAppleLogOut -= FillOptions;
    }

    private static void Click() => SoundManager.Instance?.PlayButtonSfx();

    /// <summary>One road at a time: while the overlay waits for one, further presses are ignored.</summary>
    private void BeginSignIn(Action signIn)
    {
        Click();
        if (!savingAnimation.IsBusy)
        {
            savingAnimation.ShowAnimation();
            savingAnimation.UpdateStatus("");
            signIn();
        }
    }

    private void OnProviderLogin()
    {
        FillOptions();
        Session.State<Listeners>().LoginSucceeded?.Invoke();
    }

    private void FillOptions()
    {
        if (!ShowsOptions)
        {
            return;
        }

        var options = Screens.loginOptionScreen;
        options.ShowCloud(SavesToCloud, gem_LoginRewardSucess);
        options.google_LoginObj.Show(isGoogleLoginEnable, isSignedIn: SavesToCloud && googleLogin_Script.IsConnected);
        options.fb_LoginObj.Show(isFacebookLoginEnable, isSignedIn: FaceBookLogin.IsLoggedIn);
        options.apple_LoginObj.Show(isOffered: false, appleLogin_Script.IsConnected);
    }

    private AccountScreens BuildScreens()
    {
        var built = Things.Clone(Assets.Require<SceneObject>(screens.Address), Placement).Require<AccountScreens>();
        var options = built.loginOptionScreen;
        options.closeButton.Click.Add(OnClickClose_LoginOptionScreen);
        options.Owner.Require<BackKeyAction>().Pressed.Add(OnClickClose_LoginOptionScreen);
        options.google_LoginObj.button.Click.Add(OnClickGoogleLogin);
        options.fb_LoginObj.button.Click.Add(OnClickFBLogin);
        options.apple_LoginObj.button.Click.Add(OnClickAppleLogin);
        options.pauseButton.Click.Add(() => PlayGamesManager.Instance?.SignOutUser());

        built.dataConflictScreen.localDataButton.Click.Add(OnSelectLocalData);
        built.dataConflictScreen.serverDataButton.Click.Add(OnSelectRemoteData);

        var confirmation = built.loginConfirmationScreen;
        confirmation.loadAccountButton.Click.Add(OnClickLoadData);
        confirmation.cancelButton.Click.Add(OnClickCancelLoadData);
        confirmation.Owner.Require<BackKeyAction>().Pressed.Add(OnClickCancelLoadData);
        return built;
    }

    private sealed class Listeners
    {
        public Action? LoginSucceeded;
    }
}
