/*
 * Opens the system's notification settings on request and checks the permission when the app
 * resumes. If it is granted, the screen closes itself and dismisses the panel that led here; if
 * not, it stays open. NotifyMeOffer sets one panel and clears the other before showing it, and
 * that choice also decides which screen a report names.
 */
using Game.Base.Saves;
using Game.Base.Sound;
using Game.Shell;
using Kestrum.Notifications;

namespace Game.Economy.Waits;

/// <summary>
/// Leads a player who has refused notifications to the system's settings, and looks again when they are back. Whoever opens it sets one
/// of the two panels, which is dismissed once they are allowed.
/// </summary>
public sealed class NotificationOffScreen : Component
{
    public required Button close_Button;
    public required Button goToSetting_Button;

    [NotAuthored]
    public UiRect? premiumScreenNotifyMe_RectTransform;

    [NotAuthored]
    public UiRect? endScreenNotifyMe_RectTransform;

    /// <summary>The day of the last report.</summary>
    public int currentDay { get; private set; }

    public void SetActive(bool value) => Owner.SetActive(value);

    public void OnClickClose()
    {
        SoundManager.Instance?.PlayButtonSfx();
        SetActive(false);
    }

    public void OnClickSetting()
    {
        SoundManager.Instance?.PlayButtonSfx();
        // With permission already granted, or no controller, the button only makes its sound.
        if (App.Current.notificationController is { } notifications
            && notifications.GetCurrentNotificationState() != NTPermissionStates.Granted)
        {
            notifications.OpenSetting();
            Report("setting_open");
        }
    }

    protected override void OnWake()
    {
        close_Button.Click.Add(OnClickClose);
        goToSetting_Button.Click.Add(OnClickSetting);
    }

    protected override void OnPaused(bool paused)
    {
        // Only a return to the app while this screen is visible counts; going to the background
        // does nothing.
        if (paused || !Owner.ActiveInTree || App.Current.notificationController is not { } notifications)
        {
            return;
        }

        // CheckPermission comes first, so the state read next can reflect what was changed in the
        // settings.
        notifications.CheckPermission();
        var state = notifications.GetCurrentNotificationState();
        EngineLog.Info($"Application resume - {state} ");
        if (state != NTPermissionStates.Granted)
        {
            Report("denied_setting");
            return;
        }

        SetActive(false);
        if (premiumScreenNotifyMe_RectTransform != null)
        {
            NotifyMeOffer.Dismiss(premiumScreenNotifyMe_RectTransform);
        }
        else if (endScreenNotifyMe_RectTransform != null)
        {
            // The story-end panel slides out along y, the wait screen's along x.
            NotifyMeOffer.Dismiss(endScreenNotifyMe_RectTransform, sideways: false);
        }

        Report("granted_setting");
    }

    private void Report(string step)
    {
        currentDay = RuravPlayerPrefs.CurrentDay;
        // With neither panel set, the day is noted but nothing is reported.
        if (premiumScreenNotifyMe_RectTransform != null)
        {
            WaitReports.Notification(step);
        }
        else if (endScreenNotifyMe_RectTransform != null)
        {
            WaitReports.Notification(step, WaitReports.ComingSoonScreen);
        }
    }
}
