using System.Collections;
using Engine.Hosting;
using static Kestrum.Notifications.AbstractMobileNotification;

namespace Kestrum.Notifications;

/// <summary>
/// The boot scene's one door to local notifications; it outlives the scene. Starting it clears all of the game's notifications, so
/// reminders exist only while the player is away.
/// </summary>
public sealed class MobileNotificationManager : Component
{
    private const string NotSupported = "MobileNotificationManager : not supported platform";

    [NotAuthored] public Action? onInitialized;

    private readonly List<NotificationData> _pending = [];
    private AbstractMobileNotification? _notifier;

    /// <summary>The game was opened by a tap on a notification; carries that notification's data.</summary>
    public event Action<string>? onAppFromByNotificationAndDataReceived;

    public static MobileNotificationManager? Instance => Singleton.Of<MobileNotificationManager>();

    /// <summary>Until then, scheduling is ignored.</summary>
    public bool IsNotificationManagerAvailable { get; private set; }

    public bool IsInitialized => _notifier != null && _notifier.isInitialized;

    public void Init()
    {
        if (IsNotificationManagerAvailable)
        {
            return;
        }

        if (Identity.RunsOnAndroid)
        {
            _notifier = Owner.GetOrAdd<AndroidMobileNotification>();
            _notifier.onGameOpenFromNotification = OnAppFromByNotification;
            _notifier.InitOnly();
        }

        ClearList();
        StartRoutine(Register());
    }

    public void CheckPermissionStatus() => NotifierOrComplain()?.CacheNotificationPermission();

    public NotificationPermissionState GetPermissionState() =>
        _notifier.Alive()?.currentPermissionState ?? NotificationPermissionState.NotRequested;

    public void RequestPermission(Action? action) => NotifierOrComplain()?.RequestForPermission(action);

    public void ScheduleNotificationInstance(NotificationData notification)
    {
        if (_notifier == null)
        {
            EngineLog.Info("MobileNotificationManager :: return => _abstractMobileNotification == null");
        }
        else if (!_notifier.isInitialized)
        {
            EngineLog.Info("MobileNotificationManager :: return => isInitialized false");
        }
        else if (IsNotificationManagerAvailable)
        {
            SetNotification(notification);
        }
    }

    public void SetNotification(NotificationData notification) => NotifierOrComplain()?.SetNotification(notification);

    public void CancelNotificationInstant(int id) => NotifierForCancelling()?.CancelNotification(id);

    public void CancelAllNotification() => NotifierForCancelling()?.CancelNotificationAll();

    public void OpenNotificationPanel() => NotifierOrComplain()?.OpenNotificationSettingPanel();

    /// <summary>Only notes the record; nothing schedules what is noted.</summary>
    public void AddToNotificationList(NotificationData notification) => _pending.Add(notification);

    public void ClearList() => _pending.Clear();

    protected override void OnWake() => Singleton.ClaimForGood(this);

    private IEnumerator Register()
    {
        if (NotifierOrComplain() is not { } notifier)
        {
            yield break;
        }

        EngineLog.Info("RegisterNotification");
        notifier.RegisterNotification();
        while (!notifier.isInitialized)
        {
            yield return null;
        }

        IsNotificationManagerAvailable = true;
        EngineLog.Info("RegisterNotification done");
        CancelAllNotification();
        notifier.CheckThatAppOpenByNotification();
        onInitialized?.Invoke();
    }

    private void OnAppFromByNotification(string data)
    {
        EngineLog.Info("OnAppFromByNotification : " + data);
        onAppFromByNotificationAndDataReceived?.Invoke(data);
    }

    private AbstractMobileNotification? NotifierOrComplain()
    {
        if (_notifier == null)
        {
            EngineLog.Info(NotSupported);
        }

        return _notifier.Alive();
    }

    private AbstractMobileNotification? NotifierForCancelling()
    {
        EngineLog.Info("CancelNotificationAll");
        return IsInitialized ? _notifier : null;
    }
}
