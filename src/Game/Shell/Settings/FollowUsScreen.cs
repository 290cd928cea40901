namespace Game.Shell.Settings;

public sealed class FollowUsScreen : Component
{
}
