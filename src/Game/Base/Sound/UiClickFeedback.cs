namespace Game.Base.Sound;

/// <summary>
/// A click that also sounds before the sound manager exists. It listens to every control of the game and clicks for those
/// whose handlers did not, so no document has to bind a sound and no button clicks twice.
/// </summary>
public sealed class UiClickFeedback : Component
{
    public const string SfxEnabledKey = SoundManager.SFX_ENABLED_KEY;

    public Clip? clickClip;
    public SoundSource? source;
    public float volume = 1f;
    public bool playHaptic = true;

    private long _clickedIn = -1;

    public static UiClickFeedback? Instance => Singleton.Of<UiClickFeedback>();

    public static void Click()
    {
        if (SoundManager.Instance is { } manager)
        {
            manager.PlayButtonSfx();
        }
        else
        {
            Instance?.PlayLocal();
        }
    }

    public void PlayLocal()
    {
        NoteClick();
        if (SoundManager.IsStoredOn(SfxEnabledKey))
        {
            source.Alive()?.PlayOnce(clickClip, volume);
        }

        if (playHaptic)
        {
            HapticManager.MediumHapticTouch();
        }
    }

    internal static void NoteClick() => Instance?._clickedIn = GameClock.FrameNumber;

    protected override void OnWake()
    {
        if (Singleton.ClaimForGood(this))
        {
            source = source.Alive() ?? Owner.Add<SoundSource>();
            Control.Used += Answer;
        }
    }

    protected override void OnDestroyed() => Control.Used -= Answer;

    private void Answer(Control control)
    {
        if (_clickedIn != GameClock.FrameNumber)
        {
            Click();
        }

        // The local click and the press effect bring their own tap.
        if (control is Button && SoundManager.Instance != null && control.Owner.Get<NewButtonEffect.ButtonEffect>() == null)
        {
            HapticManager.MediumHapticTouch();
        }
    }
}
