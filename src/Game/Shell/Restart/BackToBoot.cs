namespace Game.Shell.Restart;

/// <summary>All that the scene "reset" does.</summary>
public sealed class BackToBoot : Component
{
    protected override void OnFirstFrame() => GameRestart.Reload(GameRestart.BootScene);
}
