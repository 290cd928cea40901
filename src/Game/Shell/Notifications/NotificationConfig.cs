using Game.Shell.RemoteConfig;

namespace Game.Shell.Notifications;

/// <summary>The reminders as authored; the remote value named by <see cref="GameConfig.key"/> replaces them whole.</summary>
public sealed class NotificationConfig : GameConfig
{
    public LevelCoolDownNotificationData levelCoolDownNotificationData = new();
}

public sealed class LevelCoolDownNotificationData
{
    public bool isEnable = true;

    [Items]
    public List<NotificationData>? notificationDatas = [];
}

/// <summary>One way of saying that the next day is ready.</summary>
public sealed class NotificationData
{
    public int id;
    public string title = "";
    public string description = "";
    public string ga_event = "";
}
