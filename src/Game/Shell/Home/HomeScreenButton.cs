namespace Game.Shell.Home;

public sealed class HomeScreenButton : Component
{
    public void EnableButton() { }
}
