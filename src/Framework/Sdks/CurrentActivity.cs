using Engine.Plugins;

namespace Kestrum.Sdks;

/// <summary>The game's own screen on the phone.</summary>
public static class CurrentActivity
{
    /// <exception cref="PluginException">There is none.</exception>
    public static PluginObject Get() => PluginHost.GetStatic<PluginObject>("com.vantry.player.VantryPlayer", "currentActivity")
        ?? throw new PluginException("There is no current activity.");
}
