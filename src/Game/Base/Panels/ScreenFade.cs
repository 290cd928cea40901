namespace Game.Base.Panels;

/// <summary>The full-screen cover that hides a change of scene. Its waits are in real time.</summary>
public sealed class ScreenFade : Component
{
    public required UIDialogueElement UIDialogueElement;

    public bool isVisible => UIDialogueElement.isOpen;

    /// <summary>Covers at once, and stays.</summary>
    public void FadeIn() => UIDialogueElement.canvasGroup.Opacity = 1f;

    public void FadeOutFast() => UIDialogueElement.canvasGroup.Opacity = 0f;

    /// <summary>Covers at once, and fades away after so many seconds.</summary>
    public void FadeInFast(float fadeDuration)
    {
        FadeIn();
        HideAfterAsync(fadeDuration).Forget();
    }

    /// <summary>Fades in, and away again after so many seconds.</summary>
    public void PlayFade(float fadeDuration)
    {
        UIDialogueElement.Show();
        HideAfterAsync(fadeDuration).Forget();
    }

    private async Task HideAfterAsync(float seconds)
    {
        await Frames.Delay(seconds, ClockKind.Real, LifeToken);
        UIDialogueElement.Hide();
    }
}
