namespace Kestrum.Notifications;

/// <summary>The names under which the phone's notification centre is called.</summary>
public static class NotificationCenter
{
    public const string ClassName = "com.kestrum.notifications.NotificationCenter";
    public const string ListenerName = "com.kestrum.notifications.NotificationListener";
}

/// <summary>The phone's own words for whether the game may post notifications.</summary>
public enum PostPermission
{
    NotRequested = 0,
    Allowed = 1,
    Denied = 2,
    DeniedDontAskAgain = 3,
    RequestPending = 4,
    Blocked = 5,
}
