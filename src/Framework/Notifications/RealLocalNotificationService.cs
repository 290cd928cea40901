namespace Kestrum.Notifications;

public enum NTPermissionStates
{
    NotRequested = 0,
    NotDetermined = 1,
    Granted = 2,
    Denied = 3,
}

/// <summary>Reminders on this device, as the game sees them.</summary>
public interface INotificationService
{
    /// <summary>What <see cref="GetPermissionState"/> gave last.</summary>
    NTPermissionStates LastPermissionState { get; }

    bool IsInitialized { get; }

    void Initialize();

    /// <summary>Asks the phone again; <see cref="GetPermissionState"/> only reads what is known.</summary>
    void CheckPermissionStatus();

    NTPermissionStates GetPermissionState();

    void RequestPermission(Action<NTPermissionStates>? callback);

    /// <param name="triggerTimeUtc">Compared with the device's local time as it is, whatever its kind.</param>
    void ScheduleLocalNotification(int id, string title, string message, DateTime triggerTimeUtc);

    void CancelAllNotifications();

    void OpenSettingPanel();
}

/// <summary>The game's analytics, as far as the framework reports to them.</summary>
public interface IGameAnalyticsAnalyticsController
{
    void TriggerNewDesignEvent(string eventText);
}

/// <summary>Dispose it to stop hearing of tapped notifications.</summary>
public sealed class RealLocalNotificationService(
    IGameAnalyticsAnalyticsController? analyticsController, MobileNotificationManager mobileNotificationManager)
        : INotificationService, IDisposable
{
    public NTPermissionStates LastPermissionState { get; private set; }

    public bool IsInitialized => mobileNotificationManager.IsInitialized;

    public void Initialize()
    {
        mobileNotificationManager.onAppFromByNotificationAndDataReceived += OnOpenedFromNotification;
        mobileNotificationManager.Init();
    }

    public void CheckPermissionStatus() => mobileNotificationManager.CheckPermissionStatus();

    public NTPermissionStates GetPermissionState() => LastPermissionState = mobileNotificationManager.GetPermissionState() switch
    {
        NotificationPermissionState.NotRequested => NTPermissionStates.NotRequested,
        NotificationPermissionState.Granted => NTPermissionStates.Granted,
        _ => NTPermissionStates.Denied,
    };

    public void RequestPermission(Action<NTPermissionStates>? callback) => mobileNotificationManager.RequestPermission(() =>
    {
        var state = GetPermissionState();
        callback?.Invoke(state);
    });

    public void ScheduleLocalNotification(int id, string title, string message, DateTime triggerTimeUtc)
    {
        Log.InfoFormat("[RealLocalNotificationService] Scheduled {0} at {1}", title, triggerTimeUtc);
        mobileNotificationManager.ScheduleNotificationInstance(new AbstractMobileNotification.NotificationDataJson
        {
            title = title,
            text = message,
            smallIcon = "notification_icon_small",
            largeIcon = "notification_icon_large",

            // Without data, a tap on the reminder would not be reported.
            data = id.ToString(CultureInfo.InvariantCulture),
            timeInSec = (int)(triggerTimeUtc - GameClock.DeviceLocal).TotalSeconds,
            id = id,
        }.GetNotificationData());
    }

    public void CancelAllNotifications() => mobileNotificationManager.CancelAllNotification();

    public void OpenSettingPanel() => mobileNotificationManager.OpenNotificationPanel();

    public void Dispose() => mobileNotificationManager.onAppFromByNotificationAndDataReceived -= OnOpenedFromNotification;

    private void OnOpenedFromNotification(string data) =>
        EngineLog.Guard(() => analyticsController?.TriggerNewDesignEvent("notification:notification_clicked"));
}
