using Kestrum.TesterGui;

namespace Kestrum.Facebook;

public sealed class FacebookFoldout : ITesterGUIFoldout
{
    public string Name => "Facebook";

    public void FillContent(IElementFactory factory)
    {
        if (Core.GetService<IFacebookService>() is not { } service)
        {
            factory.AddLabel("Facebook service not available.");
            return;
        }

        factory.AddSubFactory("Initialize").AddButton("Initialize", service.InitializeSdk);
        var login = factory.AddSubFactory("Login");
        login.AddButton("Is Login In", () => LogState(service.IsLoggedIn));
        login.AddButton("Login", () => service.FacebookLogin([], static result => LogState(result.IsLoggedIn)));
        login.AddButton("Logout", service.FacebookLogout);
        factory.AddSubFactory("Events").AddButton("Send test event", () => service.LogEvent("Test event"));
    }

    /// <summary>Nothing else of a result: it holds the token.</summary>
    private static void LogState(bool isLoggedIn) => Log.Info($"FACEBOOK LOGGED IN? :: {isLoggedIn}");
}
