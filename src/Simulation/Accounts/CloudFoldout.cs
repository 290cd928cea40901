/*
 * Builds a tester panel whose buttons drive the cloud save, the sign-ins and the community by
 * hand. FillContent only lays out the controls; the work happens in their callbacks when one is
 * pressed. Each button of the first group writes a state through CloudStates and then starts a
 * silent sign-in, which is what makes the game compare.
 */
using Engine.Plugins;
using Game.Accounts;
using Game.Accounts.Store;
using Game.Community;
using Kestrum.TesterGui;
using Simulation.Community;

namespace Simulation.Accounts;

/// <summary>The overlay's panel for the cloud, the sign-ins that no player's button reaches, and the community.</summary>
public sealed class CloudFoldout : ITesterGUIFoldout
{
    public string Name => "Cloud save";

    private static PlayGamesManager? Store => PlayGamesManager.Instance;

    private static LoginHandler? Handler => LoginHandler.Instance;

    public void FillContent(IElementFactory factory)
    {
        factory.AddCopiableValue("Folder", CloudFolder.Current.Location);
        var states = factory.AddSubFactory("Overwrite the cloud and compare");
        foreach (var state in Enum.GetValues<CloudState>())
        {
            states.AddButton(state.ToString(), () =>
            {
                // The state must be written first: Set also puts the store's account on the
                // device, without which the silent sign-in below ends in an error.
                CloudStates.Set(state);
                Store?.AuthenticateUser(isSilentAutoLogin: true);
            });
        }

        factory.AddButton("Compare now", () => Store?.AuthenticateUser(isSilentAutoLogin: true));
        // This binds the instance that exists while the panel is filled, whereas the lambdas
        // around it look theirs up at each press.
        factory.AddButton("Push now", PlayFabAuthManager.Instance.PushAllGameDataToPlayFab_Perfectly);
        factory.AddButton("Is there a cloud file?", () => Store?.FetchAllFromGooglePlayGames(() => Say("There is."), Say));
        factory.AddButton("Take the account off this device", () =>
        {
            // The game signs out first; RemoveAccount then clears the device's account, so a later
            // silent sign-in does not bring it back.
            Store?.SignOutUser();
            PluginHost.Simulated<SimulatedStoreServices>().RemoveAccount();
        });
        FillSignIns(factory.AddSubFactory("Sign-ins"));
        FillCommunity(factory.AddSubFactory("Community"));
    }

    /// <summary>
    /// Without an overlay the text is dropped.
    /// </summary>
    private static void Say(string text) => LoginHandler.Overlay?.Tell(text);

    private static void FillSignIns(IElementFactory section)
    {
        var apple = PluginHost.Simulated<SimulatedAppleSignIn>();
        section.AddButton("Google: sign in or out", () => Handler?.googleLogin_Script.LoginWithGoogle());
        section.AddButton("Guest: sign in", () => Handler?.googleLogin_Script.LoginAsGuest());
        section.AddButton("Facebook: sign out", () => Handler?.faceBookLogin_Script.LogOut());
        section.AddToggle("The device has Apple's sign-in", apple.IsSupported, isOn => apple.IsSupported = isOn);
        section.AddButton("Apple: sign in or out", () => Handler?.OnClickAppleLogin());
    }

    private static void FillCommunity(IElementFactory section)
    {
        section.AddButton("40 more unseen", () => PluginHost.Simulated<SimulatedCommunity>().Notify(40));
        section.AddButton("Next start by its notification", SimulatedCommunity.LaunchNextByNotification);
        section.AddButton("Refresh entitlements", () => OctopusModule.instance?.RefreshEntitlements());
    }
}
