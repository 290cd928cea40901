using Game.Base.Sound;
using Game.Shell;
using Kestrum.Notifications;

namespace Game.Economy.Waits;

/// <summary>The offer to say when a wait is over or new days have come, for players who have not allowed notifications.</summary>
public sealed class NotifyMeOffer : Component
{
    /// <summary>Where a notify-me panel waits, along the axis on which it slides.</summary>
    internal const float Away = 120f;

    internal const float SlideSeconds = 1f;

    public float shownX = -100f;

    /// <summary>It stands on the screen of a story that has run out of days, not on the wait screen.</summary>
    public bool isAtStoryEnd;

    public required UiRect notifyPanel_RectTransform;
    public required Button notifyMe_Button;
    public ContentRef<SceneObject> notificationOffScreenPrefab = new();

    private NotificationOffScreen? notificationOffScreen;

    /// <summary>Slides a panel out along x, or y, and switches it off.</summary>
    internal static void Dismiss(UiRect panel, bool sideways = true)
    {
        Tweens.Kill(panel);
        var slide = sideways ? panel.TweenAnchoredX(Away, SlideSeconds) : panel.TweenAnchoredY(Away, SlideSeconds);
        slide.OnComplete(() => panel.Owner.SetActive(false));
        panel.Owner.Get<OpacityGroup>()?.TweenOpacity(0f, SlideSeconds).Id(panel);
    }

    /// <summary>At each opening of the screen.</summary>
    public void SetUp()
    {
        var panel = notifyPanel_RectTransform;
        Tweens.Kill(panel);
        panel.Owner.SetActive(false);
        if (App.Current is not { notificationConfig.levelCoolDownNotificationData.isEnable: true }
            || App.Current.notificationController is not { } notifications)
        {
            return;
        }

        var state = notifications.GetCurrentNotificationState();
        if (state != NTPermissionStates.Granted)
        {
            var fade = panel.Owner.Require<OpacityGroup>();
            fade.Opacity = 0f;
            panel.AnchoredPosition = panel.AnchoredPosition with { X = Away };
            panel.Owner.SetActive(true);
            panel.TweenAnchoredX(shownX, SlideSeconds);
            fade.TweenOpacity(1f, SlideSeconds).Id(panel);
        }

        Report($"status_{WaitReports.NameOf(state)}");
    }

    public void OnClickNotifyMe()
    {
        SoundManager.Instance?.PlayButtonSfx();
        if (App.Current.notificationController is not { } notifications)
        {
            return;
        }

        if (notifications.GetCurrentNotificationState() > NTPermissionStates.NotDetermined)
        {
            ShowPrompt();
        }
        else
        {
            notifications.AskPermission(OnAnswer);
        }

        Report("notify_clicked");
    }

    protected override void OnWake() => notifyMe_Button.Click.Add(OnClickNotifyMe);

    // The prompt is about this wait, and goes with it.
    protected override void OnDisabled() => notificationOffScreen.Alive()?.SetActive(false);

    protected override void OnDestroyed() => Things.Destroy(notificationOffScreen.Alive()?.Owner);

    private void Report(string step) =>
        WaitReports.Notification(step, isAtStoryEnd ? WaitReports.ComingSoonScreen : WaitReports.WaitScreen);

    private void ShowPrompt()
    {
        notificationOffScreen = notificationOffScreen.Alive()
            ?? Things.Clone(Assets.Require<SceneObject>(notificationOffScreenPrefab.Address)).Require<NotificationOffScreen>();
        notificationOffScreen.premiumScreenNotifyMe_RectTransform = isAtStoryEnd ? null : notifyPanel_RectTransform;
        notificationOffScreen.endScreenNotifyMe_RectTransform = isAtStoryEnd ? notifyPanel_RectTransform : null;
        notificationOffScreen.SetActive(true);
    }

    private void OnAnswer(NTPermissionStates answer)
    {
        if (answer == NTPermissionStates.Granted && notifyPanel_RectTransform != null)
        {
            Dismiss(notifyPanel_RectTransform);
        }

        Report($"{WaitReports.NameOf(answer)}_direct");
    }
}
