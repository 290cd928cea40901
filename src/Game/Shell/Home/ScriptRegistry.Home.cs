using Game.Shell.Home;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required InitializationManager initializationManager;
    public required HomeScreenManager homeScreenManager;
    public required SceneObject currentDayTextParent;

    /// <summary>The stat bar at the top of the screen.</summary>
    public required SceneObject statesHaderParent;
}
