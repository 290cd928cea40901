using System.Globalization;
using Game.Base.Clock;
using Game.Base.Saves;
using Game.Economy.Waits;
using Kestrum.Notifications;

namespace Game.Shell.Notifications;

/// <summary>Owns the permission to notify, and reminds a player who leaves during the wait between days when that wait is over.</summary>
public sealed class NotificationController(INotificationService notificationService, IPushNotificationService pushNotificationService)
    : App.IAppController, App.IVantryPauseCallback
{
    private LevelCooldownNotifier? _cooldownNotifier;

    /// <summary>True from <see cref="Init"/> on, before the service is ready.</summary>
    public bool IsInitialized { get; private set; }

    public Kestrum.SmartProperty<NTPermissionStates> permissionStates { get; } = new(NTPermissionStates.NotRequested);

    public Task Init(CancellationToken token)
    {
        Initialize(token).Forget();
        IsInitialized = true;
        return Task.CompletedTask;
    }

    public async Task Initialize(CancellationToken token)
    {
        notificationService.Initialize();
        await Frames.Until(() => notificationService.IsInitialized, token);
        CheckPermission();
        if (notificationService.LastPermissionState == NTPermissionStates.Granted)
        {
            pushNotificationService.Initialize();
        }

        _cooldownNotifier = new LevelCooldownNotifier(notificationService);

        // The application object passes on pauses only, and a player who is back needs no reminder.
        GameHost.Paused += OnResumed;

        // On a desktop, leaving is mostly turning to another window.
        GameHost.FocusChanged += focused => OnApplicationPauseCallback(paused: !focused);
    }

    /// <summary>After a refusal only the system's settings can allow it, so those are opened and the callback is not called.</summary>
    public void AskPermission(Action<NTPermissionStates>? callback = null)
    {
        CheckPermission();
        switch (permissionStates.Value)
        {
            case NTPermissionStates.Granted:
                pushNotificationService.Initialize();
                callback?.Invoke(permissionStates.Value);
                break;
            case NTPermissionStates.Denied:
                OpenAppSettingsUtility.OpenAndroidSettings();
                break;
            default:
                notificationService.RequestPermission(_ =>
                {
                    permissionStates.Value = notificationService.LastPermissionState;
                    callback?.Invoke(permissionStates.Value);
                });
                break;
        }
    }

    public void CheckPermission()
    {
        notificationService.CheckPermissionStatus();
        permissionStates.Value = notificationService.GetPermissionState();
    }

    public NTPermissionStates GetCurrentNotificationState() => permissionStates.Value;

    public void OpenSetting() => notificationService.OpenSettingPanel();

    public void OnApplicationPauseCallback(bool paused)
    {
        if (permissionStates.Value != NTPermissionStates.Granted && notificationService.IsInitialized)
        {
            notificationService.CheckPermissionStatus();
        }
        else if (paused)
        {
            RemindOfWaitEnd();
        }
        else
        {
            _cooldownNotifier?.CancelAllNotifications();
        }
    }

    private void OnResumed(bool paused)
    {
        if (!paused)
        {
            OnApplicationPauseCallback(paused: false);
        }
    }

    private void RemindOfWaitEnd()
    {
        EngineLog.Info("---> App Paush <---");
        if (!DateTime.TryParse(
            PlayerPrefsTracked.GetString(WaitKeys.WaitEnd), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var end))
        {
            return;
        }

        EngineLog.Info(Invariant($"---> Timer Found {end} <---"));
        if (_cooldownNotifier is null)
        {
            EngineLog.Info("---> cool down notifier null <---");
            return;
        }

        _cooldownNotifier.CancelAllNotifications();
        _cooldownNotifier.Schedule(CooldownClock.ToDeviceLocal(end.Kind == DateTimeKind.Local ? end.ToUniversalTime() : end));
    }
}
