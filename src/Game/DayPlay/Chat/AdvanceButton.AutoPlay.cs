using Game.Base.Sound;
using Game.DayPlay.AutoPlay;
using Game.DayPlay.Import;

namespace Game.DayPlay.Chat;

// The presses of auto-play. Their times are real seconds.
public sealed partial class AdvanceButton
{
    public bool autoAdvance = true;

    /// <summary>Before a press, at speed 1.</summary>
    public float autoAdvanceDelay = 0.3f;

    /// <summary>After the fill, before a line that did not move on is pressed again.</summary>
    public float autoAdvanceRetry = 1.5f;

    /// <summary>
    /// Letters in a second of game time. A bubble shows its line whole, which then counts as being typed at this pace; 0 is none.
    /// </summary>
    public float readingSpeed;

    public SceneObject[] hideWithNextWhenAuto = [];

    private DialogueLine? _line;
    private double _readAt;
    private double? _readySince;
    private DialogueEntry? _lastAutoPressedEntry;
    private double _lastAutoPressTime;
    private List<Typewriter>? _typewriters;
    private OpacityGroup[]? _parentGroups;
    private OpacityGroup? _autoPlayHideGroup;

    public static bool IsAutoAdvanceEnabled() => AutoPlaySettings.IsAutoAdvancing;

    public static void ReloadAutoAdvanceSetting() => AutoPlaySettings.Reload();

    /// <summary>A button hidden this way is still pressed by auto-play.</summary>
    public void SetHiddenForAutoPlay(bool hidden)
    {
        _autoPlayHideGroup = button.Owner.GetOrAdd<OpacityGroup>();
        _autoPlayHideGroup.SetHidden(hidden);
        foreach (var companion in hideWithNextWhenAuto)
        {
            companion.Alive()?.GetOrAdd<OpacityGroup>().SetHidden(hidden);
        }
    }

    public bool IsHiddenForAutoPlay() => _autoPlayHideGroup.Alive() is { Opacity: < 0.5f };

    protected override void OnFrame()
    {
        NoticeNewLine();
        if (!autoAdvance || !IsAutoAdvanceEnabled() || !CanAutoAdvance() || Dialogue.CurrentState?.Line.Entry is not { } entry)
        {
            _readySince = null;
            return;
        }

        if (entry == _lastAutoPressedEntry && !GameClock.HasReached(ClockKind.Real, _lastAutoPressTime + fillDuration + autoAdvanceRetry))
        {
            return;
        }

        var readySince = _readySince ??= GameClock.RealNow;
        if (GameClock.HasReached(ClockKind.Real, readySince + (autoAdvanceDelay / AutoPlaySettings.Speed)))
        {
            _readySince = null;
            _lastAutoPressedEntry = entry;
            _lastAutoPressTime = GameClock.RealNow;
            PressSilently();
        }
    }

    private void NoticeNewLine()
    {
        if (Dialogue.CurrentState?.Line is { } line && !ReferenceEquals(line, _line))
        {
            _line = line;
            _readAt = GameClock.Now + (readingSpeed > 0f && line.Entry.HasBubble() ? line.Text.Length / readingSpeed : 0f);
        }
    }

    private bool CanAutoAdvance() =>
        !IsShowingElipsis() && button.IsLive && button.Interactable
        && !OpacityGroups.AnyIsClear(_parentGroups ??= OpacityGroups.Above(button.Owner))
        && Dialogue.WaitsForContinue && GameClock.Now >= _readAt && !IsTyping();

    private bool IsTyping() =>
        (_typewriters ??= Dialogue.Ui?.Owner.AllInChildren<Typewriter>(inactive: true))?.Exists(static writer => writer.IsTyping) ?? false;

    private void PressSilently()
    {
        SoundManager.SuppressedSFX = SoundManager.ButtonEffect;
        try
        {
            button.Click.Invoke();
        }
        finally
        {
            SoundManager.SuppressedSFX = null;
        }
    }
}
