/*
 * Picks one wording for the reminder, translates it and hands it to the notification service,
 * which also does the cancelling.
 */
using Kestrum.Notifications;

namespace Game.Shell.Notifications;

/// <summary>Words and schedules the reminder that the next day is ready.</summary>
public sealed class LevelCooldownNotifier(INotificationService notificationService)
{
    private const string Table = "Reminders";

    private static readonly NotificationData Plain = new() { title = "Level Ready!", description = "Your next level is ready to play 🚀" };

    /// <summary>
    /// Filled once on construction. A missing app, config or list gives an empty array, and null
    /// entries are dropped.
    /// </summary>
    private readonly NotificationData[] _notificationDatas =
        [.. App.GetInstance()?.notificationConfig.Alive()?.levelCoolDownNotificationData.notificationDatas?.OfType<NotificationData>()
            ?? []];

    /// <param name="time">On the device's own clock, local.</param>
    public void Schedule(DateTime time)
    {
        // With no authored wording, Plain stands in, so a reminder is scheduled either way.
        // Earlier reminders stay; RemindOfWaitEnd cancels them first.
        var reminder = _notificationDatas.Length > 0 ? Chance.Pick(_notificationDatas) : Plain;
        var title = StringTables.Translate(Table, reminder.title);
        notificationService.ScheduleLocalNotification(reminder.id, title, StringTables.Translate(Table, reminder.description), time);
        EngineLog.Info(Invariant($"---> End Time {time} <---"));
    }

    public void CancelAllNotifications() => notificationService.CancelAllNotifications();
}
