using Engine.Serialisation;

namespace Kestrum.Notifications;

public enum NotificationPermissionState
{
    NotRequested = 0,
    Dismissed = 1,
    Granted = 2,
    Denied = 3,
    DeniedDontAskAgain = 4,
}

/// <summary>One platform's way of posting local notifications.</summary>
public abstract class AbstractMobileNotification : Component
{
    [NotAuthored] public NotificationPermissionState currentPermissionState;
    [NotAuthored] public bool isInitialized;
    [NotAuthored] public bool isPermissionGranted;
    [NotAuthored] public List<int> notificationsIds = [];
    [NotAuthored] public Action? onInitialized;
    [NotAuthored] public Action<string>? onGameOpenFromNotification;

    public abstract void RegisterNotification();

    public abstract void CancelNotification(int id);

    public abstract void CancelNotificationAll();

    public abstract void SetNotification(NotificationData notification);

    public abstract void CheckThatAppOpenByNotification();

    public virtual void PermissionCallback(bool allowed) => isPermissionGranted = allowed;

    public abstract void InitOnly();

    public abstract void CacheNotificationPermission();

    /// <summary>Calls the action once, whatever the player answers.</summary>
    public abstract void RequestForPermission(Action? action);

    public abstract void OpenNotificationSettingPanel();

    public void OnAppFromByNotification(string data) => onGameOpenFromNotification?.Invoke(data);

    public struct NotificationData
    {
        public string? title;
        public string? text;
        public string? smallIcon;
        public string? largeIcon;

        /// <summary>Comes back when the notification is tapped. A tap on one without data goes unnoticed.</summary>
        public string? data;

        /// <summary>From now until it is shown.</summary>
        public TimeSpan timeSpan;

        public int id;

        public override readonly string ToString() => Json.Write(this);
    }

    public struct NotificationDataJson
    {
        public string? title;
        public string? text;
        public string? smallIcon;
        public string? largeIcon;
        public string? data;
        public int timeInSec;
        public int id;

        public readonly NotificationData GetNotificationData() => new()
        {
            title = title,
            text = text,
            smallIcon = smallIcon,
            largeIcon = largeIcon,
            data = data,
            timeSpan = TimeSpan.FromSeconds(timeInSec),
            id = id,
        };

        public override readonly string ToString() => Json.Write(this);
    }
}
