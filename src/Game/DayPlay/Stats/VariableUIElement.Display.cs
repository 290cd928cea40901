using System.Collections;

namespace Game.DayPlay.Stats;

public sealed partial class VariableUIElement
{
    private const float FadeSeconds = 0.5f;
    private const float BarSeconds = 0.5f;
    private const float PercentageSeconds = 0.3f;
    private const float PunchSeconds = 0.3f;
    private const float PunchShare = 0.1f;
    private const int Thousand = 1000;

    public required Label valueText;
    public required OpacityGroup canvasGroup;

    /// <summary>With a <see cref="maxValue"/> of at least 1, the counter fills this and reads "20/50".</summary>
    public Picture? progressImage;

    public int maxValue;

    /// <summary>
    /// Shows <see cref="syncPlaceholder"/> until the cloud has had its say, for at most <see cref="serverSyncTimeout"/> seconds.
    /// </summary>
    public bool hideUntilServerSync;

    public string syncPlaceholder = "";
    public float serverSyncTimeout = 8f;

    private Tween? _shake;

    public Vector3 startScale { get; private set; } = Vector3.One;

    public bool IsVisible() => canvasGroup.Opacity > 0f;

    public bool IsWaitingForServerSync() => hideUntilServerSync && !ServerSync.Current.IsSettled;

    public void PlayPunch()
    {
        Tweens.Kill(Placement);
        Placement.LocalScale = startScale;
        Placement.PunchScale(startScale * PunchShare, PunchSeconds);
    }

    /// <summary>What a loss looks like.</summary>
    public void ShakeFx()
    {
        Tweens.Kill(valueText);
        valueText.TweenColour(new Colour(1f, 0f, 0f), 0.5f).OnComplete(() => valueText.TweenColour(Colour.White, 0.3f));

        // A shake returns to where it began, so a second one must not begin in the middle of the first.
        _shake?.Complete();
        _shake = valueText.Rect.ShakeAnchoredPosition(new Vector2(5f), 1f, vibrato: 20);
        PlayPunch();
    }

    private void UpdateTextDisplay() => valueText.Text = IsWaitingForServerSync() ? syncPlaceholder
        : currentValue >= Thousand ? InThousands(currentValue)
        : Invariant($"{currentValue}");

    private void UpdateProgressBar()
    {
        if (progressImage == null || maxValue < 1)
        {
            return;
        }

        progressImage.TweenFill((float)currentValue / maxValue, BarSeconds);
        if (!IsWaitingForServerSync())
        {
            valueText.Text = maxValue >= Thousand
                ? $"{InThousands(currentValue)}/{InThousands(maxValue)}"
                : Invariant($"{currentValue}/{maxValue}");
        }
    }

    private void ShowPercentage()
    {
        progressImage.Alive()?.TweenFill(currentValue / 100f, PercentageSeconds);
        valueText.Text = Invariant($"{currentValue}%K");
    }

    private void FadeTo(float opacity)
    {
        Tweens.Kill(canvasGroup);
        canvasGroup.TweenOpacity(opacity, FadeSeconds);
    }

    private IEnumerator WaitForServerSync()
    {
        yield return ServerSync.Current.Wait(id, serverSyncTimeout);
        Set(currentValue);
    }

    private static string InThousands(int value) => Invariant($"{value / (float)Thousand:F1}K");
}
