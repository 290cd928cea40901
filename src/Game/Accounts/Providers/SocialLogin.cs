using Game.Accounts.Sdks;
using Game.Analytics;
using Game.Shell;

namespace Game.Accounts.Providers;

/// <summary>What the providers share: their credential signs in to an account, or joins the one that is signed in.</summary>
public abstract class SocialLogin : Component
{
    public required LoginHandler loginHandler;

    /// <summary>Somebody is signed in with this provider. The handler's flag can't tell: the store's own sign-in raises one, too.</summary>
    public bool IsConnected { get; private set; }

    private protected static PlayFabAuthManager Account => PlayFabAuthManager.Instance;

    private protected static GAAnalyticsController? Analytics => App.GetInstance()?.FindController<GAAnalyticsController>();

    /// <summary>The provider's flag on the <see cref="loginHandler"/>.</summary>
    private protected abstract bool IsSignedIn { set; }

    /// <summary>Who hears of a sign-in, or of a sign-out.</summary>
    private protected abstract Action? Listeners(bool ofSignIn);

    private protected void HandOff(LoginProvider provider, Action link, Action login)
    {
        var joins = AccountClient.IsClientLoggedIn;
        EngineLog.Info($"{(joins ? "Already logged" : "Trying to log")} into PlayFab_{provider}");
        (joins ? link : login)();
        Announce(isSignedIn: true);
    }

    /// <summary>The last provider to go takes the account's credentials with it.</summary>
    private protected void SignOut()
    {
        IsSignedIn = false;
        if (!loginHandler.isGoogleLogin && !loginHandler.isFBLogin && !loginHandler.isAppleLogin)
        {
            AccountClient.ForgetAllCredentials();
        }

        Announce(isSignedIn: false);
        loginHandler.EndSignIn(failed: false);
    }

    private protected void Announce(bool isSignedIn)
    {
        IsSignedIn = isSignedIn;
        IsConnected = isSignedIn;
        Listeners(ofSignIn: isSignedIn)?.Invoke();
    }
}
