namespace Game.Shell.Settings;

public sealed class FollowUsScreen : Component
{
    public required SceneObject followUsBtnHomeScreen;

    public void OpenScreen() { }
}
