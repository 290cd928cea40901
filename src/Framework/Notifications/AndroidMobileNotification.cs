using Engine.Hosting;
using Engine.Plugins;

namespace Kestrum.Notifications;

/// <summary>Notifications through the phone's notification centre. A call that fails there is logged and never stops the caller.</summary>
public sealed class AndroidMobileNotification : AbstractMobileNotification
{
    public const string ChannelID = "In Game Notifications";

    private const string PostNotifications = "android.permission.POST_NOTIFICATIONS";
    private const int DefaultImportance = 3;
    private const int LastApiLevelWithoutPermission = 32;

    public override void InitOnly()
    {
        if (!isInitialized)
        {
            Call("initialize", PluginHost.Listener(NotificationCenter.ListenerName, new ReceivedListener()));
        }

        isInitialized = true;
        onInitialized?.Invoke();
    }

    public override void RegisterNotification() =>
        Call("registerChannel", ChannelID, "Default Channel", "Generic notifications", DefaultImportance);

    /// <summary>The phone assigns the id; the record's own is not used.</summary>
    public override void SetNotification(NotificationData notification)
    {
        var sent = Call(
            "sendNotification", ChannelID, notification.title ?? "", notification.text ?? "", notification.smallIcon ?? "",
            notification.largeIcon ?? "", "BigText", notification.data ?? "", GameClock.DeviceLocal + notification.timeSpan);
        if (sent is int id)
        {
            notificationsIds.Add(id);
            if (AppInfo.IsDebugBuild)
            {
                EngineLog.Info($"notification status {id} => {Call("checkScheduledStatus", id)}");
            }
        }
    }

    public override void CancelNotification(int id)
    {
        notificationsIds.Remove(id);
        Call("cancelNotification", id);
    }

    public override void CancelNotificationAll()
    {
        notificationsIds.Clear();
        Call("cancelAllNotifications");
    }

    public override void CheckThatAppOpenByNotification()
    {
        if (Call("getLastNotificationData") is string { Length: > 0 } data)
        {
            OnAppFromByNotification(data);
        }
    }

    public override void CacheNotificationPermission()
    {
        var status = Call("getPermissionStatus") as int?;
        currentPermissionState = (PostPermission?)status switch
        {
            null => currentPermissionState,
            PostPermission.NotRequested => NotificationPermissionState.NotRequested,
            PostPermission.Allowed => NotificationPermissionState.Granted,
            PostPermission.DeniedDontAskAgain => NotificationPermissionState.DeniedDontAskAgain,
            _ => NotificationPermissionState.Denied,
        };
    }

    public override void RequestForPermission(Action? action)
    {
        if (ApiLevel() <= LastApiLevelWithoutPermission)
        {
            PermissionCallback(allowed: true);
            action?.Invoke();
            return;
        }

        try
        {
            var listener = PluginHost.Listener(NotificationCenter.ListenerName, new PermissionListener(OnAnswer));
            PluginHost.CallStatic(NotificationCenter.ClassName, "requestPermission", PostNotifications, listener);
        }
        catch (PluginException failure)
        {
            EngineLog.Exception(failure);
            OnAnswer(allowed: false);
        }

        void OnAnswer(bool allowed)
        {
            currentPermissionState = allowed ? NotificationPermissionState.Granted : NotificationPermissionState.Denied;
            PermissionCallback(allowed);
            action?.Invoke();
        }
    }

    public override void OpenNotificationSettingPanel() => Call("openNotificationSettings");

    private static int ApiLevel()
    {
        try
        {
            return PluginHost.GetStatic<int>("android.os.Build$VERSION", "SDK_INT");
        }
        catch (PluginException)
        {
            return 0;
        }
    }

    private static object? Call(string method, params object?[] args)
    {
        try
        {
            return PluginHost.CallStatic<object>(NotificationCenter.ClassName, method, args);
        }
        catch (PluginException failure)
        {
            EngineLog.Exception(failure);
            return null;
        }
    }

    private sealed class ReceivedListener
    {
        public void OnNotificationReceived(int id, string title, string text, string channel) =>
            EngineLog.Info(
                $"Notification received : {id}\n\n Notification received: \n .Title: {title}\n .Body: {text}\n .Channel: {channel}");
    }

    private sealed class PermissionListener(Action<bool> answered)
    {
        public void OnPermissionGranted(string permission) => answered(true);

        public void OnPermissionDenied(string permission) => answered(false);
    }
}
