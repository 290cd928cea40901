namespace Game.Shell.Home;

public sealed class HomeScreenManager : Component
{
    public bool isGamePlaying;

    public bool homeScreenOpen;

    public SceneObject homeScreenButtonParent => Owner;

    public HomeScreenButton? GetButton(string id) => null;

    public void UnlockButton(string id) { }
}
