using System.Text.Json;
using Game.Analytics;
using Game.Shell.Notifications;
using Game.Shell.RemoteConfig;
using Kestrum.Firebase;
using Kestrum.Notifications;

namespace Game.Shell;

// What the boot starts once the remote values are in.
public sealed partial class App
{
    /// <summary>None before the boot has started it, and when reminders are switched off.</summary>
    public NotificationController? notificationController { get; private set; }

    public NotificationConfig? notificationConfig { get; private set; }

    /// <summary>Lays the remote values over the game's data.</summary>
    public void OnSdkInitialized()
    {
        new UpdateScriptableUsingRC().Execute();
        new UpdateLevelInterstitialsRemoteConfig().Execute();
        new UpdateCooldownScreenRemoteConfig().Execute();
        try
        {
            new UpdateGACustomDimension3FromRC().Execute();
            ReportFirstOpen();
        }
        catch (Exception failure)
        {
            EngineLog.Error(failure.ToString());
        }
    }

    /// <summary>Give it a copy: a remote value replaces the configuration's data. A controller that already runs stays.</summary>
    public void InitializeNotificationController(NotificationConfig config)
    {
        notificationConfig = config;
        if (GetController<RemoteConfigController>()?.GetConfig(config.key) is { Length: > 0 } json)
        {
            try
            {
                config.levelCoolDownNotificationData = Json.Read<LevelCoolDownNotificationData>(json)
                    ?? config.levelCoolDownNotificationData;
            }
            catch (JsonException failure)
            {
                EngineLog.Warning($"{config.key} can't be read: {failure}");
            }
        }

        if (config.levelCoolDownNotificationData.isEnable && notificationController is null
            && MobileNotificationManager.Instance is { } manager)
        {
            var local = new RealLocalNotificationService(GetController<GAAnalyticsController>(), manager);
            notificationController = new NotificationController(local, new RealPushNotificationService());
            notificationController.Init(CancellationToken.None).Forget();
            AddController(notificationController);
        }
    }

    // A boot that is retried comes here twice.
    private void ReportFirstOpen()
    {
        if (GameAnalyticsController.AppState == GameAnalyticsController.AppStateType.First_Open && !_hasReportedFirstOpen)
        {
            _hasReportedFirstOpen = true;
            Kestrum.Core.GetService<FirebaseService>()?.LogEvent("first_game_open");
        }
    }
}
