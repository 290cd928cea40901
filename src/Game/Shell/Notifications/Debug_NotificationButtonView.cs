namespace Game.Shell.Notifications;

/// <summary>A row for testers who try out reminders. The game itself never shows one.</summary>
public sealed class Debug_NotificationButtonView : Component
{
    public required Label Text;
    public required Button Button;
}
