using Game.Base.Sound;

namespace Game.Shell.Notifications;

/// <summary>Shows a notification in the window, for desktops that have no service for it. It goes by itself, or with a tap.</summary>
public sealed class ReminderBanner : Component
{
    private const string Address = "ui/waits/reminder";
    private const float HiddenY = 400f;
    private const float SlideSeconds = 0.4f;
    private const float StaySeconds = 6f;

    public required UiRect card;
    public required Label title;
    public required Label text;

    private float _stayed;

    public static void Show(string title, string text)
    {
        var banner = Things.Clone(Assets.Require<SceneObject>(Address)).Require<ReminderBanner>();
        banner.title.Text = title;
        banner.text.Text = text;
    }

    public void Dismiss()
    {
        On = false;
        card.TweenAnchoredY(HiddenY, SlideSeconds).Ease(Ease.InBack).Clock(ClockKind.Real).OnComplete(() => Things.Destroy(Owner));
    }

    protected override void OnFirstFrame()
    {
        var rest = card.AnchoredPosition;
        card.AnchoredPosition = rest with { Y = HiddenY };
        card.TweenAnchoredY(rest.Y, SlideSeconds).Ease(Ease.OutBack).Clock(ClockKind.Real);
        SoundManager.Instance?.PlaySFX("notification");
    }

    // Only time in which the player may be looking counts.
    protected override void OnFrame()
    {
        _stayed += GameHost.HasFocus ? Math.Min(GameClock.RealDelta, GameClock.LongestDelta) : 0f;
        if (_stayed > StaySeconds)
        {
            Dismiss();
        }
    }
}
