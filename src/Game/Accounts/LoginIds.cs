using Game.Accounts.Sdks;
using Game.Shell.Boot;

namespace Game.Accounts;

/// <summary>The names under which the game is known to the account service and to a sign-in provider. Neither is a secret.</summary>
public sealed class LoginIds : Component
{
    public string TitleID = "";
    public string webClientId = "";

    public static LoginIds? Instance => Singleton.Of<LoginIds>();

    /// <summary>The remote switch over accounts and their screen. The store's cloud save does not depend on it.</summary>
    public static bool IsLoginEnabled => GameInit.instance?.isLoginEnable ?? true;

    protected override void OnWake() => Singleton.Set(this);

    protected override void OnFirstFrame()
    {
        if (IsLoginEnabled)
        {
            AccountClient.SetTitleId(TitleID);
        }
    }
}
