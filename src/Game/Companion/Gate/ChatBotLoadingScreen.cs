namespace Game.Companion.Gate;

/// <summary>The bar of the home button's opening sequence. It lies where she will appear.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class ChatBotLoadingScreen : Component
{
    public required Picture fillImage;
    public required Label fillPercentageText;

    private int _shownPercent = -1;

    /// <summary>While she is to be seen, the bar runs on unseen.</summary>
    public void GiveWay(bool givesWay) => Owner.Require<OpacityGroup>().Opacity = givesWay ? 0f : 1f;

    public void SetActive(bool active) => Owner.SetActive(active);

    public void ResetFill() => ShowFill(0f);

    public void FillImageTo(float target, float seconds)
    {
        Tweens.Kill(fillImage);
        Tweens.Value(() => fillImage.FillAmount, ShowFill, target, seconds, fillImage).Ease(Ease.OutQuad);
    }

    protected override void OnDisabled() => Tweens.Kill(fillImage);

    private void ShowFill(float amount)
    {
        fillImage.FillAmount = amount;
        var percent = (int)MathF.Round(amount * 100f, MidpointRounding.ToEven);
        if (percent != _shownPercent)
        {
            _shownPercent = percent;
            fillPercentageText.Text = Invariant($"{percent}%");
        }
    }
}
