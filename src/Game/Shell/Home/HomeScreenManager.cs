namespace Game.Shell.Home;

public sealed class HomeScreenManager : Component
{
}
