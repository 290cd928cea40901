using Engine.Plugins;
using Kestrum.Sdks;

namespace Game.Shell.Notifications;

/// <summary>Opens this game's page in the system's settings. What the platform throws reaches the caller.</summary>
public static class OpenAppSettingsUtility
{
    public static void Open() => OpenAndroidSettings();

    public static void OpenAndroidSettings()
    {
        var activity = CurrentActivity.Get();
        var page =
            PluginHost.CallStatic<PluginObject>("android.net.Uri", "fromParts", "package", activity.Call<string>("getPackageName"), null);
        activity.Call("startActivity", PluginHost.New("android.content.Intent", "android.settings.APPLICATION_DETAILS_SETTINGS", page));
    }
}
