namespace Game.Base.Panels;

// Stand-in
/// <summary>Stands in a day for a screen that is not built yet: says so, and hands back to the day once, however it is closed.</summary>
[Needs(typeof(UIDialogueElement))]
public sealed class DayNotice : Component
{
    /// <summary>For the line that brought the notice, which it would cover.</summary>
    private const float ReadingSeconds = 1.6f;

    public BoundEvent HandBack = new();

    private bool _holdsTheDay;

    public UIDialogueElement Panel => Owner.Require<UIDialogueElement>();

    /// <summary>Takes taps from now on, and shows a moment later.</summary>
    public void Open()
    {
        if (!_holdsTheDay)
        {
            _holdsTheDay = Panel.canvasGroup.BlocksInput = true;
            Tweens.After(ReadingSeconds, Panel.Show, ClockKind.Real).Id(this).LiveWith(this);
        }
    }

    protected override void OnWake() => Panel.FadeBegun += OnFadeBegun;

    private void OnFadeBegun(bool shows)
    {
        if (!shows && _holdsTheDay)
        {
            _holdsTheDay = false;
            Tweens.Kill(this);
            HandBack.Invoke();
        }
    }
}
