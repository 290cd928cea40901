namespace Game.Accounts.Screens;

/// <summary>A text on a plate that fades in and out in real time, and is switched off in between.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class FadingNote : Component
{
    private const float FadeSeconds = 0.2f;

    public required Label label;

    private OpacityGroup Group => Owner.Require<OpacityGroup>();

    public void Write(string text)
    {
        label.Text = text;
        label.Owner.SetActive(text is not "");
    }

    public void Show(string text)
    {
        Tweens.Kill(this);
        Tweens.Kill(Group);
        Owner.SetActive(true);
        Write(text);
        Group.TweenOpacity(1f, FadeSeconds).Clock(ClockKind.Real);
    }

    public void Hide(float afterSeconds)
    {
        Tweens.Kill(this);
        Tweens.Chain()
            .Gap(afterSeconds)
            .Then(Group.TweenOpacity(0f, FadeSeconds))
            .Call(() => Owner.SetActive(false))
            .Clock(ClockKind.Real)
            .Id(this);
    }
}
