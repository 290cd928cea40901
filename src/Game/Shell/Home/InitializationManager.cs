namespace Game.Shell.Home;

public sealed class InitializationManager : Component
{
}
