using Engine.Plugins;

namespace Game.Shell.Notifications;

/// <summary>Opens this game's page in the system's settings. What the platform throws reaches the caller.</summary>
public static class OpenAppSettingsUtility
{
    public static void Open() => OpenAndroidSettings();

    public static void OpenAndroidSettings()
    {
        var activity = PluginHost.GetStatic<PluginObject>("com.vantry.player.VantryPlayer", "currentActivity")
            ?? throw new PluginException("The game has no activity.");
        var page =
            PluginHost.CallStatic<PluginObject>("android.net.Uri", "fromParts", "package", activity.Call<string>("getPackageName"), null);
        activity.Call("startActivity", PluginHost.New("android.content.Intent", "android.settings.APPLICATION_DETAILS_SETTINGS", page));
    }
}
