using System.Globalization;
using Engine.Loading;
using Engine.Objects;
using Engine.Runtime;
using Engine.Sound;
using Engine.Text;
using Engine.Tweening;
using Engine.Ui.Interaction;
using Engine.Ui.Painting;
using Simulation.Plugins;

namespace Simulation.Ads.Screens;

/// <summary>
/// An ad over everything. The game and its sound stand still behind it. There is always a way out: a rewarded one asks before it is
/// left, and the others can be closed after a moment.
/// </summary>
public abstract class AdScreen : Component
{
    protected const float SkipAfterSeconds = 3f;

    /// <summary>A hitch, or a window that was away, doesn't count as watching.</summary>
    private const float LongestStep = 0.1f;

    /// <summary>The close buttons lie over the game's own, which the second half of a double tap would press.</summary>
    private const float TapGuardSeconds = 0.4f;

    public required SceneObject tapGuard;
    public required SceneObject bar;
    public required SceneObject closeButton;
    public required SceneObject timer;
    public required Picture timerRing;
    public required Label timerText;
    public required SceneObject rewardNote;
    public required SceneObject question;

    private int _secondsShown;
    private bool _wasSoundPaused;

    public bool IsOpen { get; private set; }

    /// <summary>The seconds of this frame that count as watched.</summary>
    protected static float Step => Math.Min(GameClock.RealDelta, LongestStep);

    protected bool IsAsking => question.ActiveSelf;

    protected abstract bool HasRewardAtStake { get; }

    /// <summary>The close button and the back key.</summary>
    public void RequestClose()
    {
        if (HasRewardAtStake)
        {
            question.SetActive(!IsAsking);
        }
        else if (closeButton.ActiveSelf)
        {
            Close();
        }
    }

    public void KeepWatching() => question.SetActive(false);

    /// <summary>The game runs again before it hears of it.</summary>
    public void Close()
    {
        if (!IsOpen)
        {
            return;
        }

        IsOpen = false;
        EscapeKey.RemoveOverlay(RequestClose);
        GameClock.Hold(this, false);
        Mixer.Paused = _wasSoundPaused;
        LeaveTapGuard();
        OnClosed();
    }

    protected static T Open<T>(string address) where T : AdScreen
    {
        var screen = Things.Clone(Assets.Require<SceneObject>(address)).Require<T>();
        screen.Owner.Name = typeof(T).Name;
        Scenes.KeepAcrossScenes(screen.Owner);
        SdkDialog.TakePointer(screen.Owner);
        screen.IsOpen = true;
        screen._wasSoundPaused = Mixer.Paused;
        Mixer.Paused = true;
        GameClock.Hold(screen, true);
        EscapeKey.AddOverlay(screen.RequestClose);
        return screen;
    }

    protected abstract void OnClosed();

    protected void ShowTimeLeft(float time, float length)
    {
        timerRing.FillAmount = Math.Max(0f, 1f - (time / length));
        var seconds = Math.Max(1, (int)MathF.Ceiling(length - time));
        if (seconds != _secondsShown)
        {
            _secondsShown = seconds;
            timerText.Text = seconds.ToString(CultureInfo.InvariantCulture);
        }
    }

    private void LeaveTapGuard()
    {
        foreach (var part in Placement.Children)
        {
            part.Owner.SetActive(part.Owner == tapGuard);
        }

        Tweens.After(TapGuardSeconds, () => Things.Destroy(Owner), ClockKind.Real).LiveWith(this);
    }
}
