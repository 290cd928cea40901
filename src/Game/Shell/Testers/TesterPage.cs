/*
 * Gives the testers' page its own actions: a sample alert, a business bubble in the chat, a
 * readout of days and a reminder test. TesterKey spawns and shows the page; the reminder button is
 * bound on waking. The chat and the readout go through ScriptRegistry.Current, so they need the
 * main scene.
 */
using Game.Base.Clock;
using Game.Base.Panels;
using Game.Base.Saves;
using Game.DayPlay.Chat;
using Game.DayPlay.Runner;
using Game.DayPlay.Stats;
using Game.Economy.Waits;
using Game.Shell.Notifications;
using Kestrum.Notifications;

namespace Game.Shell.Testers;

/// <summary>What the testers' page needs beyond the calls that its document can bind by itself.</summary>
public sealed class TesterPage : Component
{
    private const int ReminderDelaySeconds = 10;

    public required Debug_NotificationButtonView reminder;
    public required Sprite businessIcon;

    /// <summary>Says what the game answered.</summary>
    public required Label readout;

    private static TextGameUIController Chat => ScriptRegistry.Current.textGameController;

    public void ShowAlert() =>
        GenericPopUp.Instance?.ShowBtn(PopUpType.Alert, "No video is available right now. Try again in a moment.", "OK");

    public void AddBusinessBubble()
    {
        Chat.CreateBusinessDialogueElement("The jam stand had a good morning.", businessIcon, out var bubble);
        bubble.ShowBadge(StatId.Cash, 40);
    }

    /// <summary>
    /// Puts three values from three different managers side by side, so that a tester can see when
    /// they don't agree.
    /// </summary>
    public void ShowDays() => readout.Text = Invariant(
        $"Counter {LevelManager.Current.CurrentDay()} · dialogue {ScriptRegistry.Current.initializationManager.GetDay()}")
        + Invariant($" · card {ScriptRegistry.Current.dayCompleteHandler.startConversationId}");

    protected override void OnWake() => reminder.Button.Click.Add(AskForReminder);

    private void AskForReminder()
    {
        // Without a controller the button only says so: no permission is asked and no wait is
        // stored.
        if (App.Current.notificationController is not { } controller)
        {
            reminder.Text.Text = "Reminders are off";
            return;
        }

        controller.AskPermission(state =>
        {
            reminder.Text.Text = state == NTPermissionStates.Granted ? "Now minimise the game" : $"Reminder: {state}";
            // Written whatever the answer was, not only when granted. An answer at 12:00:00 stores
            // 12:00:10, in the round-trip format "o".
            PlayerPrefsTracked.SetString(WaitKeys.WaitEnd, Invariant($"{CooldownClock.UtcNow.AddSeconds(ReminderDelaySeconds):o}"));
        });
    }
}
