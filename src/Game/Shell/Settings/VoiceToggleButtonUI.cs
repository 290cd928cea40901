/*
 * Slides the voice-over button in and out sideways and keeps its icon and label in step with
 * VoiceOverAudio. Show and Hide both go through Slide, and Hide switches the object off only on
 * arrival. While enabled, it also refreshes when the voice-over or the language changes. A click
 * goes to VoiceOverAudio first, then to SoundManager, then to the toggle in the settings.
 */
using Game.Base.Sound;

namespace Game.Shell.Settings;

/// <summary>The voice-over switch that slides in beside the chat during a day.</summary>
public sealed class VoiceToggleButtonUI : Component
{
    public required Button toggleButton;
    public required Picture iconImage;
    public required Label label;
    public required Sprite voiceOnSprite;
    public required Sprite voiceOffSprite;
    public LocalisedText voiceOnText = LocalisedText.Empty;
    public LocalisedText voiceOffText = LocalisedText.Empty;

    /// <summary>Real time.</summary>
    public float slideDuration = 0.35f;

    public Ease slideCurve = Ease.InOutSine;
    public SoundToggleUI? voiceOverToggleFromSetting;

    private Vector2? _shownPos;
    private Tween? _slide;

    /// <summary>What slides. Unless written, this object.</summary>
    public UiRect panelRect { get => field.Alive() ?? Owner.Require<UiRect>(); set; }

    /// <summary>
    /// Read once and kept, because a reading in mid-slide would give a place in between. The first
    /// use must therefore come while the panel stands in its shown place.
    /// </summary>
    private Vector2 ShownPos => _shownPos ??= panelRect.AnchoredPosition;

    /// <summary>
    /// One panel width to the right: shown at x 100 with a width of 300, it hides at 400.
    /// </summary>
    private Vector2 HiddenPos => ShownPos + new Vector2(MathF.Abs(panelRect.Size.X), 0f);

    public void Show()
    {
        Refresh();
        // Must come before Slide, which does nothing on an inactive object.
        Owner.SetActive(true);
        Slide(HiddenPos, ShownPos, null);
    }

    public void Hide() => Slide(ShownPos, HiddenPos, () => Owner.SetActive(false));

    protected override void OnWake() => toggleButton.Click.Add(OnClick);

    protected override void OnEnabled()
    {
        SoundManager.OnVoiceOverChanged += Refresh;
        Locales.SelectedChanged += OnLanguageChanged;
        Refresh();
    }

    protected override void OnDisabled()
    {
        SoundManager.OnVoiceOverChanged -= Refresh;
        Locales.SelectedChanged -= OnLanguageChanged;
    }

    protected override void OnDestroyed() => toggleButton.Click.Remove(OnClick);

    private void OnLanguageChanged(Locale locale) => Refresh();

    private void Refresh()
    {
        iconImage.Sprite = VoiceOverAudio.IsMuted ? voiceOffSprite : voiceOnSprite;
        label.Text = (VoiceOverAudio.IsMuted ? voiceOffText : voiceOnText).Get();
    }

    private void OnClick()
    {
        VoiceOverAudio.Toggle();
        Refresh();
        SoundManager.Instance?.ToggleVoiceOver();
        voiceOverToggleFromSetting.Alive()?.UpdateToggleState();
    }

    private void Slide(Vector2 from, Vector2 to, Action? arrived)
    {
        if (!Owner.ActiveSelf)
        {
            return;
        }

        // Ends a slide that is still running, so that two tweens don't move the panel at once. The
        // new one starts from its own end, even if the panel was halfway.
        _slide?.Kill();
        panelRect.AnchoredPosition = from;
        _slide = panelRect.TweenAnchoredX(to.X, slideDuration).Ease(slideCurve).Clock(ClockKind.Real).OnComplete(() => arrived?.Invoke());
    }
}
