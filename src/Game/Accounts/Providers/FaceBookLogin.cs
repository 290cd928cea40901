/*
 * Signs in through the Facebook SDK and shows the player's name, id and picture. Login wraps the
 * SDK's callback in a task, checks the answer and hands the token on to log in to the account or
 * link to it, while the profile loads separately. At start it waits for the SDK to be ready; a
 * session that is still open then only loads the profile and hands over no token.
 */
using Engine.Net;
using Game.Accounts.Sdks;
using Kestrum.Facebook;

namespace Game.Accounts.Providers;

/// <summary>Signs in with the social network. The framework starts and activates that SDK, once the consents allow it.</summary>
public sealed class FaceBookLogin : SocialLogin
{
    private const string NoProfile = "New Text";

    public Label? FB_userName;
    public Label? FB_userId;
    public Picture? FB_userDp;

    public event Action? OnFacebookLogin;

    public event Action? OnFacebookLogOut;

    /// <summary>
    /// False as well while the service is missing or not initialized, so callers need no check of
    /// their own before asking.
    /// </summary>
    public static bool IsLoggedIn => Sdk is { IsSdkInitialized: true, IsLoggedIn: true };

    private protected override bool IsSignedIn { set => loginHandler.isFBLogin = value; }

    private protected override Action? Listeners(bool ofSignIn) => ofSignIn ? OnFacebookLogin : OnFacebookLogOut;

    private static IFacebookService? Sdk => Kestrum.Core.GetService<IFacebookService>();

    public void Login()
    {
        EngineLog.Info("Facebook------------- login Btn pressed");
        if (IsLoggedIn)
        {
            EngineLog.Info("Facebook------------- Already logged in to Facebook");
            // Nothing is handed to the account here; the handler is merely told that its sign-in
            // has ended.
            loginHandler.EndSignIn(failed: false);
        }
        else if (Sdk is { IsSdkInitialized: true } sdk)
        {
            EngineLog.Info("Facebook------------- Trying to Login");
            LoginAsync(sdk).Forget();
        }
        else
        {
            EngineLog.Info("Failed to initialize the Facebook SDK");
            loginHandler.EndSignIn(failed: true);
        }
    }

    public void LogOut()
    {
        // Leaves before SignOut, so without a Facebook session neither the handler's flag changes
        // nor do listeners hear anything.
        if (!IsLoggedIn)
        {
            EngineLog.Info("Not logged in to Facebook");
            return;
        }

        Sdk?.FacebookLogout();
        // The profile is blanked before SignOut tells the listeners, so they don't meet the old
        // name and picture.
        ShowProfile(NoProfile, NoProfile);
        FB_userDp.Alive()?.Sprite = null;
        SignOut();
    }

    protected override void OnFirstFrame()
    {
        if (!LoginIds.IsLoginEnabled || Sdk is not { } sdk)
        {
            return;
        }

        EngineLog.Info(sdk.IsSdkInitialized ? "Facebook_LoggedIn" : "Facebook_Initialize");
        // Subscribing alone is not enough: if the SDK was ready earlier, its event may have passed
        // already, hence the direct call below.
        sdk.SdkInitialized += CheckLogin;
        if (sdk.IsSdkInitialized)
        {
            CheckLogin();
        }
    }

    /// <summary>
    /// The SDK's event would otherwise keep this component reachable and call it after its end.
    /// Removing a handler that was never added does nothing, which covers the early return in
    /// OnFirstFrame.
    /// </summary>
    protected override void OnDestroyed() => Sdk?.SdkInitialized -= CheckLogin;

    private static Task<GraphApiResult> AskAsync(string query)
    {
        var answer = new TaskCompletionSource<GraphApiResult>();
        // TrySetResult ignores a second callback, where SetResult would throw.
        Sdk?.GraphApiCall(query, GraphMethod.Get, result => answer.TrySetResult(result));
        return answer.Task;
    }

    private void CheckLogin()
    {
        EngineLog.Info(IsLoggedIn ? "Already signed in to Facebook." : "User is not logged in. Show the login button UI.");
        if (IsLoggedIn)
        {
            LoadProfileAsync().Forget();
        }
    }

    private async Task LoginAsync(IFacebookService sdk)
    {
        var answer = new TaskCompletionSource<LoginResult>();
        sdk.FacebookLogin([FacebookLoginPermissions.PublicProfile, FacebookLoginPermissions.Email], result => answer.TrySetResult(result));
        // If the SDK doesn't answer in time, this result takes the place of its answer. It is
        // neither cancelled nor logged in, so the check below ends the sign-in as failed instead
        // of leaving the handler waiting.
        var login = await answer.Task.OrWhenLate(new LoginResult { Error = ProviderAnswer.Silence.Error });
        // All four conditions must hold. An answer without an error but also without a token, for
        // instance, still counts as a failure; only a cancelled one ends without being called
        // failed.
        if (login is not { Cancelled: false, Error: null or "", IsLoggedIn: true, AccessTokenString: { } token })
        {
            EngineLog.Info(login.Cancelled ? "Facebook login cancelled" : "Facebook login error: " + login.Error);
            loginHandler.EndSignIn(failed: !login.Cancelled);
            return;
        }

        EngineLog.Info("Facebook login successful");
        // Not awaited, so a slow or failing profile request neither delays nor spoils the
        // account's sign-in.
        LoadProfileAsync().Forget();
        HandOff(LoginProvider.Facebook, link: () => Account.LinkFacebook(token), login: () => Account.LoginWithFacebook(token));
    }

    private async Task LoadProfileAsync()
    {
        var profile = await AskAsync("/me?fields=id,first_name,last_name,email");
        if (profile is not { Error: null or "", ResultDictionary: { } member })
        {
            EngineLog.Info("Error retrieving user data: " + profile.Error);
            return;
        }

        ShowProfile($"User Name : {member.GetValueOrDefault("first_name")}", $"User ID {member.GetValueOrDefault("id")}");
        var picture = await AskAsync("/me/picture?redirect=false&type=large");
        // With redirect=false the service answers with JSON instead of the image itself, and the
        // address sits one level down, as "url" within "data". If either is missing, name and id
        // stay on show without a new picture.
        if (picture.ResultDictionary?.GetValueOrDefault("data") is not IReadOnlyDictionary<string, object?> data
            || data.GetValueOrDefault("url") is not string address)
        {
            EngineLog.Info("Error retrieving profile picture: " + picture.Error);
            return;
        }

        EngineLog.Info("Profile Picture URL: " + address);
        var download = await Http.SendAsync(HttpRequest.Get(address, SdkCall.LimitSeconds), LifeToken);
        if (download.IsSuccess)
        {
            // The picture may have been destroyed during the three requests, so it is checked
            // again just before use.
            FB_userDp.Alive()?.Sprite = Sprite.Decode(download.Body);
        }
        else
        {
            EngineLog.Info("Error fetching profile picture: " + download.Error);
        }
    }

    private void ShowProfile(string name, string id)
    {
        // Names are chosen by their owners and may contain markup, so they are escaped before the
        // label reads them.
        FB_userName.Alive()?.Text = RichText.Escape(name);
        FB_userId.Alive()?.Text = RichText.Escape(id);
    }
}
