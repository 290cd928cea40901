/*
 * Shows the auto-play settings and turns clicks into changes to them. A click goes to
 * AutoPlaySettings, whose Changed event calls Refresh, which redraws the bar and applies the
 * game's speed. What can change without that event is checked every late frame: the response menu,
 * the continue button, a panel over the bar, and whether the bar is on screen. Disabling the
 * component undoes its pause, its cover, its hold on time and all it has hidden.
 */
using Game.Base.Sound;
using Game.DayPlay.Chat;
using Game.Shell;

namespace Game.DayPlay.AutoPlay;

/// <summary>
/// The auto-play bar. While on, it takes the continue button's place and sets the game's speed; it holds while a panel covers it, and
/// never leaves the game paused where the player can't reach the play button.
/// </summary>
[Needs(typeof(OpacityGroup))]
public sealed class AutoPlayController : UiComponent
{
    /// <summary>Real seconds.</summary>
    private const double CoverCheckInterval = 0.1;

    /// <summary>None: the one beside the bar, else the play screen's.</summary>
    public AdvanceButton? advanceButton;

    /// <summary>Hidden along with the continue button. Empty: all else that stands beside the bar.</summary>
    public SceneObject[] nextButtonParts = [];

    public required SceneObject toggleRoot;
    public required Toggle autoToggle;
    public required SceneObject toggleOnVisual;
    public required SceneObject toggleOffVisual;
    public required SceneObject speedRoot;
    public required Button speedDownButton;
    public required Button speedUpButton;
    public required Label speedText;
    public required Button pauseButton;
    public required Button playButton;
    public required SceneObject pausedLabel;
    public bool pauseAudio = true;

    private OpacityGroup[]? _nextGroups;
    private OpacityGroup[]? _barParentGroups;
    private double _nextCoverCheck;

    private static AutoPlayTime Time => Session.State<AutoPlayTime>();

    private static bool IsMenuOpen => DialogueContinueRelay.IsResponseMenuOpen && Dialogue.IsActive;

    private OpacityGroup BarGroup => Owner.Require<OpacityGroup>();

    /// <summary>
    /// False when a group above the bar is clear or the bar's centre lies beyond the screen; a
    /// centre right on the edge still counts as on screen.
    /// </summary>
    private bool IsOnScreen =>
        !OpacityGroups.AnyIsClear(_barParentGroups ??= OpacityGroups.Above(Owner))
        && Rect.ScreenRect.Centre is { X: >= 0f, Y: >= 0f } centre && centre.X <= Screen.Width && centre.Y <= Screen.Height;

    public void Refresh()
    {
        var on = AutoPlaySettings.IsActive;
        var paused = on && AutoPlaySettings.IsPaused;
        toggleRoot.SetActive(true);
        // ValueChanged would store the setting and lead back here through Changed, hence the quiet
        // setter.
        autoToggle.SetQuietly(on);
        toggleOnVisual.SetActive(on);
        toggleOffVisual.SetActive(!on);
        speedRoot.SetActive(on);
        pauseButton.Owner.SetActive(on && !paused);
        playButton.Owner.SetActive(paused);
        pausedLabel.SetActive(paused);
        // At either end of the list one button goes dead: with three speeds, index 0 blocks slower
        // and index 2 blocks faster.
        speedDownButton.Interactable = AutoPlaySettings.SpeedIndex > 0;
        speedUpButton.Interactable = AutoPlaySettings.SpeedIndex < AutoPlaySettings.Speeds.Count - 1;
        // The decimal sign follows the chosen language: 1.5 may read "1.5×" or "1,5×", and 1 reads
        // "1×".
        speedText.Text = AutoPlaySettings.Speed.ToString("0.#", Locales.Selected.Culture) + "×";
        HideNext(on);
        HideBar(IsMenuOpen);
        Time.Apply(pauseAudio);
    }

    protected override void OnWake()
    {
        autoToggle.ValueChanged.Add(static on => Click(() => AutoPlaySettings.SetEnabled(on)));
        speedDownButton.Click.Add(static () => Click(static () => AutoPlaySettings.ChangeSpeed(-1)));
        speedUpButton.Click.Add(static () => Click(static () => AutoPlaySettings.ChangeSpeed(1)));
        pauseButton.Click.Add(static () => Click(static () => AutoPlaySettings.SetPaused(true)));
        playButton.Click.Add(static () => Click(static () => AutoPlaySettings.SetPaused(false)));
    }

    protected override void OnEnabled()
    {
        AutoPlaySettings.Changed += Refresh;
        Locales.SelectedChanged += OnLocaleChanged;
        Refresh();
    }

    protected override void OnLateFrame()
    {
        // Repeated here because a menu or a new continue button raises no Changed event.
        HideNext(AutoPlaySettings.IsActive);
        HideBar(IsMenuOpen);
        CheckCover();
        if (AutoPlaySettings.IsPaused && !IsOnScreen)
        {
            EngineLog.Info("[AutoPlay] The bar left the screen while paused -- un-pausing so the game can go on.");
            AutoPlaySettings.SetPaused(false);
        }

        // Refresh applies the speed only when a setting changes, so a reset in between has to be
        // answered here.
        if (AutoPlayTime.WasReset)
        {
            Time.Apply(pauseAudio);
        }
    }

    protected override void OnDisabled()
    {
        // Unsubscribes first; otherwise the two setters below would call Refresh, which hides the
        // continue button and applies the speed again.
        AutoPlaySettings.Changed -= Refresh;
        Locales.SelectedChanged -= OnLocaleChanged;
        // Pause and cover live in the session, not in this component, and would outlast it.
        AutoPlaySettings.SetPaused(false);
        AutoPlaySettings.SetCovered(false);
        Time.Restore();
        HideNext(false);
        HideBar(false);
    }

    private static void Click(Action action)
    {
        SoundManager.Instance?.PlayButtonSfx();
        action();
    }

    private void OnLocaleChanged(Locale locale) => Refresh();

    private void HideBar(bool hidden)
    {
        // Both go together, so that a hidden bar can't be clicked.
        BarGroup.SetHidden(hidden);
        BarGroup.Interactable = !hidden;
    }

    private void HideNext(bool hidden)
    {
        // The button is kept once found and looked for again only when it has been destroyed.
        advanceButton = advanceButton.Alive()
            ?? Placement.Parent.Alive()?.Owner.InChildren<AdvanceButton>(inactive: true)
            ?? ScriptRegistry.Instance?.textGameController.advanceButton;
        // The button's own state is the measure, so the call in every frame costs little and the
        // companions change only along with it.
        if (advanceButton == null || advanceButton.IsHiddenForAutoPlay() == hidden)
        {
            return;
        }

        advanceButton.SetHiddenForAutoPlay(hidden);
        // The companions are gathered at the first change and kept; an item placed beside the bar
        // later is not among them.
        foreach (var group in _nextGroups ??= FindCompanions(advanceButton))
        {
            group.SetHidden(hidden);
        }
    }

    private OpacityGroup[] FindCompanions(AdvanceButton next)
    {
        // The bar must stay visible, and the continue button is hidden by its own method, so
        // neither is a companion.
        var siblings = Placement.Parent.Alive()?.Children
            .Select(static child => child.Owner)
            .Where(item => item != Owner && item != next.button.Owner) ?? [];
        return [.. (nextButtonParts.Length > 0 ? nextButtonParts : siblings).Select(static item => item.GetOrAdd<OpacityGroup>())];
    }

    private void CheckCover()
    {
        // With auto-play off, a menu open or the toggle not showing, cover is lifted at once,
        // without waiting for the next check.
        if (!AutoPlaySettings.IsActive || IsMenuOpen || !autoToggle.Owner.ActiveInTree)
        {
            AutoPlaySettings.SetCovered(false);
            return;
        }

        // Real time, so the game's speed or a pause doesn't stretch the interval.
        if (!GameClock.HasReached(ClockKind.Real, _nextCoverCheck))
        {
            return;
        }

        _nextCoverCheck = GameClock.RealNow + CoverCheckInterval;
        // Only the centre of the toggle is tested: a panel that leaves it free doesn't count, nor
        // does a part of the bar itself.
        var cover = Pointer.TopAt(autoToggle.Rect.ScreenRect.Centre) is { } top && !top.Placement.IsWithin(Placement) ? top : null;
        if (cover is not null != AutoPlaySettings.IsCovered)
        {
            EngineLog.Info(
                cover is null ? "[AutoPlay] Popup closed -- carrying on." : $"[AutoPlay] Holding: '{cover.Name}' is open over the game.");
            AutoPlaySettings.SetCovered(cover is not null);
        }
    }
}
