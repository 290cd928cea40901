using Game.Base.Clock;
using Game.Base.Saves;
using Game.Economy.Waits;
using Game.Shell;
using Game.Shell.Notifications;
using Kestrum.Notifications;

namespace Game.Testers;

/// <summary>Lets a wait end in a few seconds, so that the game plans a reminder when it is next minimised.</summary>
public sealed class ReminderTrial : Component
{
    private const int ReminderDelaySeconds = 10;

    public required Debug_NotificationButtonView reminder;

    /// <summary>Where a player is sent who has refused reminders and asks for them again.</summary>
    public void OpenSystemSettings() => OpenAppSettingsUtility.Open();

    protected override void OnWake() => reminder.Button.Click.Add(AskForReminder);

    private void AskForReminder()
    {
        if (App.Current.notificationController is not { } controller)
        {
            reminder.Text.Text = "Reminders are off";
            return;
        }

        controller.AskPermission(state =>
        {
            reminder.Text.Text = state == NTPermissionStates.Granted ? "Now minimise the game" : $"Reminder: {state}";
            PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, Invariant($"{CooldownClock.UtcNow.AddSeconds(ReminderDelaySeconds):o}"));
        });
    }
}
