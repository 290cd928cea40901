namespace Game.Base.Panels;

/// <summary>Swallows taps while shown, without changing what is seen.</summary>
[Needs(typeof(OpacityGroup))]
public sealed class UIBlocker : Component
{
    public OpacityGroup canvasGroup => Owner.Require<OpacityGroup>();

    public void Show() => canvasGroup.Interactable = canvasGroup.BlocksInput = true;

    public void Hide() => canvasGroup.Interactable = canvasGroup.BlocksInput = false;
}
