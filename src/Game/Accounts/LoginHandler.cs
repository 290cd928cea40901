using Game.Shell;

namespace Game.Accounts;

// Stand-in
/// <summary>Which sign-in the player has used: none.</summary>
public sealed class LoginHandler : App.IAppController
{
    public bool isGoogleLogin { get; internal set; }

    public bool isAppleLogin { get; internal set; }
}
