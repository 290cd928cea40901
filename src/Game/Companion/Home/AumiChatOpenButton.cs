/*
 * Opens the chat on a click and, while enabled, checks every five seconds whether to show the
 * badge. OnWake builds the badge hidden; Watch then calls RefreshBadge, which compares the stored
 * time of the last open with the device clock.
 */
using System.Collections;
using System.Globalization;
using Game.Companion.Gate;
using Game.Companion.Panel;

namespace Game.Companion.Home;

/// <summary>Makes a button open the chat at once, and gives it a pulsing badge when she has been left alone for a day.</summary>
[Needs(typeof(Button))]
public sealed class AumiChatOpenButton : Component
{
    private const int MissYouHours = 24;
    private const double RefreshSeconds = 5;

    private SceneObject? _badge;

    public void RefreshBadge()
    {
        var last = long.TryParse(Preferences.GetString(ChatKeys.LastOpen), CultureInfo.InvariantCulture, out var stored) ? stored : 0;
        // Both times are Unix seconds, and the limit of 24 × 3600 = 86400 must be exceeded. A
        // missing or unreadable time counts as 0, so the badge shows.
        var show = new DateTimeOffset(GameClock.DeviceUtc).ToUnixTimeSeconds() - last > MissYouHours * TimeSpan.SecondsPerHour;
        // Leaves an unchanged badge alone; otherwise each check would start the pulse anew.
        if (_badge == null || show == _badge.ActiveSelf)
        {
            return;
        }

        _badge.SetActive(show);
        // The pulse loops forever, so it is ended by hand before hiding or starting another.
        Tweens.Kill(_badge.Placement);
        if (show)
        {
            _badge.Placement.LocalScale = Vector3.One;
            _badge.Placement.TweenScale(1.25f, 0.6f).Ease(Ease.InOutSine).Loops(Tween.Forever, Loop.BackAndForth).Clock(ClockKind.Real);
        }
    }

    protected override void OnWake()
    {
        var button = Owner.Require<Button>();
        ChatBotTapSound.AddTo(button);
        button.Click.Add(AumiChatManager.OpenAumiChat);
        BuildBadge();
    }

    protected override void OnEnabled() => StartRoutine(Watch());

    protected override void OnDisabled() => StopRoutines();

    private IEnumerator Watch()
    {
        var pause = Wait.Seconds(RefreshSeconds);
        while (true)
        {
            RefreshBadge();
            yield return pause;
        }
    }

    private void BuildBadge()
    {
        var dot = AumiUiUtil.NewDot("AumiBadge", Placement, 24f, new Colour(1f, 0.36f, 0.5f));
        dot.Rect.AnchorMin = dot.Rect.AnchorMax = Vector2.One;
        dot.Rect.AnchoredPosition = new(-4f);
        _badge = dot.Owner;
        _badge.SetActive(false);
    }
}
