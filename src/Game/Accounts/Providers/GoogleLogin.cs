/*
 * Signs in with Google and hands the credential on to log in to the account or link to it. Both
 * the button and the silent attempt at start run through SignInAsync and end in
 * OnGoogleLoginFinished. The stored address is the link between runs: a successful sign-in writes
 * it, its presence starts the silent attempt, and Logout deletes it. The guest login goes its own
 * way, straight to the account client.
 */
using Engine.Net;
using Game.Accounts.Sdks;
using Game.Base.Saves;

namespace Game.Accounts.Providers;

/// <summary>Signs in with the store's account. The address travels with the save, so a restored device signs in by itself.</summary>
public sealed class GoogleLogin : SocialLogin
{
    public const string EmailKey = "GoogleEmail";

    /// <summary>
    /// Stays false while logins are disabled, so that every attempt ends as failed before it
    /// reaches the SDK.
    /// </summary>
    private bool isInitialized;

    public event Action? OnGoogleLogin;

    public event Action? OnGoogleLogOut;

    private protected override bool IsSignedIn { set => loginHandler.isGoogleLogin = value; }

    private protected override Action? Listeners(bool ofSignIn) => ofSignIn ? OnGoogleLogin : OnGoogleLogOut;

    public void SignInForSavedProgress()
    {
        if (isInitialized)
        {
            SignInAsync(silently: false).Forget();
            return;
        }

        EngineLog.Error("Google not initialized");
        loginHandler.EndSignIn(failed: true);
    }

    /// <summary>Signs out a player who is signed in.</summary>
    public void LoginWithGoogle()
    {
        // Signing out needs both: the flag alone, without the set-up, leads to
        // SignInForSavedProgress, which reports the failure.
        if (isInitialized && loginHandler.isGoogleLogin)
        {
            Logout();
        }
        else
        {
            SignInForSavedProgress();
        }
    }

    public void Logout()
    {
        GoogleSignIn.SignOut();
        EngineLog.Info("Google Logout");
        // Without this the next start would find the key and sign the player in again silently.
        PlayerPrefsTracked.DeleteKey(EmailKey);
        SignOut();
        Analytics?.SocialLogout_firebaseEvent("google_logout");
    }

    public void LoginAsGuest() => LoginAsGuestAsync().Forget();

    protected override void OnFirstFrame()
    {
        if (!LoginIds.IsLoginEnabled)
        {
            return;
        }

        // Has to come before the silent sign-in below, which needs the client id, and before the
        // flag that opens the way for the button.
        GoogleSignIn.Configure(LoginIds.Instance?.webClientId ?? "");
        isInitialized = true;
        EngineLog.Info("Google Initialized");
        if (PlayerPrefsTracked.HasKey(EmailKey))
        {
            SignInAsync(silently: true).Forget();
            EngineLog.Info("Silent Login Started");
        }
    }

    private static async Task LoginAsGuestAsync()
    {
        // Bypasses PlayFabAuthManager, so a guest login sets no IsLoggedIn there, raises no event,
        // pays no gems and starts no compare.
        var answer = await AccountClient.LoginAsync(LoginProvider.CustomId, AppInfo.DeviceId);
        EngineLog.Info(answer.Error?.ToString() ?? "Guest Login Success");
    }

    private static async Task LoadPictureAsync(string address)
    {
        // Asks for a larger version of the picture by its address: "s96-c" becomes "s512-c". An
        // address without that part is used unchanged.
        var large = address.Replace("s96-c", "s512-c", StringComparison.Ordinal);
        var picture = await Http.SendAsync(HttpRequest.Get(large, SdkCall.LimitSeconds));
        EngineLog.Info(picture.IsSuccess ? "Profile Image Loaded" : $"{picture.Error}\nImage Load Failed");
    }

    private async Task SignInAsync(bool silently) => OnGoogleLoginFinished(await GoogleSignIn.SignInAsync(silently));

    private void OnGoogleLoginFinished(ProviderAnswer answer)
    {
        if (answer.User is not { } user)
        {
            EngineLog.Info(answer.Error is null ? "Google Login Cancelled" : "Google Login Failed");
            // A missing user without an error is a cancelled sign-in and isn't counted as failed.
            // A silent attempt ends the same way as one from the button.
            loginHandler.EndSignIn(failed: answer.Error is not null);
            if (answer.Error is not null)
            {
                EngineLog.Error("Message - " + answer.Error);
            }

            return;
        }

        EngineLog.Info($"===== GOOGLE PROFILE =====\n{user.DisplayName}\n{user.GivenName}\n{user.FamilyName}\n{user.UserId}\n"
            + $"{user.ImageUrl}\n==========================");
        if (user.ImageUrl is { Length: > 0 } address)
        {
            LoadPictureAsync(address).Forget();
        }

        // Written before the hand-off, so the next start tries silently even if the account
        // refuses this login. OnFirstFrame looks only at whether the key exists, not at its value.
        PlayerPrefsTracked.SetString(EmailKey, user.Email ?? "");
        PlayerPrefsTracked.Save();
        HandOff(LoginProvider.Google, link: () => Account.LinkGoogle(user.Credential), login: () =>
        {
            Account.LoginWithGoogle(user.Credential);
            Analytics?.SocialLogin_firebaseEvent("google_login");
        });
        // Tells only that Google's part is done. The account's login or link has just been started
        // and may still fail.
        EngineLog.Info("Google Login Success");
        EngineLog.Info("Google Success");
    }
}
