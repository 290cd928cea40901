using Game.Base.Back;
using Game.Base.Sound;

namespace Game.Shell.Notifications;

/// <summary>Shows a notification in the window, for desktops that have no service for it. It makes room for any screen that opens, and goes by itself or with a tap.</summary>
public sealed class ReminderBanner : Component
{
    private const string Address = "ui/waits/reminder";
    private const float HiddenY = 400f;
    private const float SlideSeconds = 0.4f;
    private const float StaySeconds = 6f;

    public required UiRect card;
    public required Label title;
    public required Label text;

    private float _restY;
    private bool _isOut;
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
        Slide(HiddenY, Ease.InBack).OnComplete(() => Things.Destroy(Owner));
    }

    protected override void OnFirstFrame()
    {
        _restY = card.AnchoredPosition.Y;
        card.AnchoredPosition = card.AnchoredPosition with { Y = HiddenY };
        SoundManager.Instance?.PlaySFX("notification");
    }

    protected override void OnFrame()
    {
        var hasRoom = !BackButtonManager.IsAnyOpen;
        if (hasRoom != _isOut)
        {
            _isOut = hasRoom;
            Slide(hasRoom ? _restY : HiddenY, hasRoom ? Ease.OutBack : Ease.InBack);
        }

        // Only time in which the player may be looking counts.
        _stayed += _isOut && GameHost.HasFocus ? Math.Min(GameClock.RealDelta, GameClock.LongestDelta) : 0f;
        if (_stayed > StaySeconds)
        {
            Dismiss();
        }
    }

    private Tween Slide(float y, Ease ease)
    {
        Tweens.Kill(card);
        return card.TweenAnchoredY(y, SlideSeconds).Ease(ease).Clock(ClockKind.Real);
    }
}
