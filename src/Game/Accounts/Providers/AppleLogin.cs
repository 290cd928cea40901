/*
 * Signs in with Apple and keeps user id, names, address and token on the device, so that a later
 * start can sign in without asking. A pressed button leads through SignInAsync to HandOff, which
 * logs in to the account or links to it. At start, RestoreAsync first asks whether the saved
 * credential still holds and then hands over the stored token. Only this saved login has a failure
 * handler, which either retries or clears everything.
 */
using Game.Accounts.Sdks;

namespace Game.Accounts.Providers;

/// <summary>Signs in with the device maker's account, where the platform has one. What it saves stays on the device.</summary>
public sealed class AppleLogin : SocialLogin
{
    public const string EmailKey = "AppleEmail";

    /// <summary>
    /// Its presence decides at start whether a saved login is restored at all.
    /// </summary>
    private const string UserIdKey = "AppleUserId";
    private const string GivenNameKey = "AppleGivenName";
    private const string FamilyNameKey = "AppleFamilyName";
    private const string TokenKey = "identityToken";
    private const string AskAgain = "Please login again";

    public Label? userIdText;
    public Label? emailText;
    public Label? givenNameText;
    public Label? familyNameText;
    public Label? statusText;

    private readonly RetrySchedule _savedLogins = new();

    public event Action? OnAppleLogin;

    public event Action? OnAppleLogOut;

    public string Status
    {
        get;
        // The value is kept even when there is no living label to show it.
        private set
        {
            field = value;
            statusText.Alive()?.Text = value;
        }
    } = "";

    private protected override bool IsSignedIn { set => loginHandler.isAppleLogin = value; }

    private protected override Action? Listeners(bool ofSignIn) => ofSignIn ? OnAppleLogin : OnAppleLogOut;

    /// <summary>Signs out a player who is signed in.</summary>
    public void LoginWithApple()
    {
        EngineLog.Info("Apple Login Button Pressed");
        Status = "Logging into Apple...";
        if (loginHandler.isAppleLogin)
        {
            LogOut();
        }
        else if (LoginIds.IsLoginEnabled && AppleSignIn.IsCurrentPlatformSupported)
        {
            SignInAsync().Forget();
        }
        else
        {
            // Ends the handler's sign-in here as well, because no request starts that could do so
            // later.
            loginHandler.EndSignIn(failed: true);
        }
    }

    public void LogOut()
    {
        // Cleared before SignOut, which tells the listeners, so that they no longer find the old
        // data.
        ClearSavedAppleData();
        SignOut();
        Analytics?.SocialLogout_firebaseEvent("apple_logout");
    }

    protected override void OnFirstFrame()
    {
        if (!LoginIds.IsLoginEnabled)
        {
            return;
        }

        var isSupported = AppleSignIn.IsCurrentPlatformSupported;
        Status = isSupported ? "Apple Login Ready" : "Apple Login Not Supported";
        AdjustAllTexts();
        if (isSupported && Preferences.HasKey(UserIdKey))
        {
            RestoreAsync().Forget();
        }
    }

    private static void ClearSavedAppleData()
    {
        Array.ForEach([UserIdKey, EmailKey, GivenNameKey, FamilyNameKey], Preferences.DeleteKey);
        // The token lies in the secure store and the other values in the preferences, so both have
        // to be cleared together; otherwise a pending retry could still find a token after a
        // sign-out.
        SecureStore.Set(TokenKey, null);
        Preferences.Flush();
    }

    private async Task SignInAsync()
    {
        var answer = await AppleSignIn.SignInAsync();
        if (answer.User is not { } user)
        {
            Status = "Apple Login Failed";
            // No user and no error means that the player cancelled, which ends the sign-in without
            // counting as a failure.
            loginHandler.EndSignIn(failed: answer.Error is not null);
            EngineLog.Info(answer.Error ?? "Apple login cancelled");
            return;
        }

        Keep(UserIdKey, user.UserId);
        Keep(EmailKey, user.Email);
        Keep(GivenNameKey, user.GivenName);
        Keep(FamilyNameKey, user.FamilyName);
        SecureStore.Set(TokenKey, user.Credential);
        Preferences.Flush();
        // Reads the texts back from the preferences, so it has to follow the Keep calls. That way
        // a name from an earlier sign-in shows even when this answer brought none.
        AdjustAllTexts();
        // Without a handler, a refused fresh token neither clears the saved data nor starts the
        // retries; the account manager alone reports it.
        HandOff(user.Credential, onFailed: null);

        // Name and address come with the first sign-in only.
        static void Keep(string key, string? value)
        {
            // An empty value must not overwrite a stored one: if the first sign-in gave an address
            // and the second gives null, the stored address stays.
            if (!string.IsNullOrEmpty(value))
            {
                Preferences.SetString(key, value);
            }
        }
    }

    private async Task RestoreAsync()
    {
        var answer = await AppleSignIn.GetCredentialStateAsync(Preferences.GetString(UserIdKey));
        if (answer.Error is not null)
        {
            // A failed check says nothing about the credential itself, so the saved data stays and
            // the next start can ask again.
            EngineLog.Error(answer.Error);
            Status = "Apple Login Check Failed";
        }
        else if (answer.State == CredentialState.Authorized)
        {
            Status = "Apple Login Restored";
            Announce(isSignedIn: true);
            // The handler matters only when HandOff logs in. If another provider has already
            // signed in to the account, the token is linked instead and the handler is never
            // called.
            HandOff(SecureStore.Get(TokenKey) ?? "", OnSavedLoginFailed);
        }
        else
        {
            // Every state but Authorized ends here, and the saved login is given up.
            EngineLog.Warning($"Apple credential state: {answer.State}. Clearing saved login.");
            ClearSavedAppleData();
            Status = AskAgain;
        }
    }

    private void HandOff(string token, Action<PlayFabError>? onFailed) =>
        HandOff(LoginProvider.Apple, link: () => Account.LinkApple(token), login: () =>
        {
            Account.LoginWithApple(token, onFailed);
            // Sent when a login is started, whatever its outcome, and not at all when the
            // credential is only linked.
            Analytics?.SocialLogin_firebaseEvent("apple_login");
        });

    private void OnSavedLoginFailed(PlayFabError error)
    {
        if (!error.IsTransient)
        {
            // Repeating the same token would not help against a lasting error, so it is thrown
            // away and the player asked anew.
            EngineLog.Warning($"[AppleLogin] Saved Apple sign-in was rejected ({error.Error}: {error.ErrorMessage}) "
                + "-- signing out; the player has to sign in again.");
            ClearSavedAppleData();
            Status = AskAgain;
            // Announces instead of calling SignOut, so the account's credentials are not forgotten
            // here. The failed login has already ended the handler's sign-in.
            Announce(isSignedIn: false);
        }
        else if (_savedLogins.Retry(RetrySavedLogin, LifeToken) is { } delay)
        {
            EngineLog.Warning(Invariant($"[AppleLogin] Saved sign-in failed ({error.ErrorMessage}) -- retrying in {delay}s."));
        }
        else
        {
            // The saved data is kept on purpose of a later start: only a refusal clears it, not a
            // run of passing failures.
            EngineLog.Error("[AppleLogin] Saved sign-in kept failing -- cloud sync stays off this session.");
        }
    }

    private void RetrySavedLogin()
    {
        // During the delay another provider may have signed in, or a sign-out may have cleared the
        // token. In both cases this retry is void.
        if (!AccountClient.IsClientLoggedIn && SecureStore.Get(TokenKey) is { Length: > 0 } token)
        {
            Account.LoginWithApple(token, OnSavedLoginFailed);
        }
    }

    private void AdjustAllTexts()
    {
        Write(userIdText, "Apple User ID", UserIdKey);
        Write(emailText, "Email", EmailKey);
        Write(givenNameText, "Given Name", GivenNameKey);
        Write(familyNameText, "Family Name", FamilyNameKey);

        static void Write(Label? label, string caption, string key)
        {
            if (Preferences.GetString(key) is { Length: > 0 } value)
            {
                // Escaped because the text comes from the provider and would otherwise be read as
                // markup. A given name "Ann" shows as "Given Name:" with "Ann" on the next line; a
                // missing value leaves the label as it was.
                label.Alive()?.Text = $"{caption}:\n{RichText.Escape(value)}";
            }
        }
    }
}
