using Game.Base.Panels;
using Game.Base.Sound;

namespace Game.Base.Back;

/// <summary>Makes its panel a dialog: from the start of its fade it covers what lies behind it, and the back key closes it.</summary>
[Needs(typeof(UIDialogueElement))]
public sealed class ClosesOnBack : Component
{
    private UIDialogueElement Panel => Owner.Require<UIDialogueElement>();

    protected override void OnWake() => Panel.FadeBegun += Follow;

    protected override void OnDisabled() => BackButtonManager.Instance?.UnRegister(Close);

    private void Follow(bool shows)
    {
        BackButtonManager.Instance?.UnRegister(Close);
        if (shows)
        {
            Panel.canvasGroup.BlocksInput = true;
            BackButtonManager.Instance?.Register(Close);
        }
        else
        {
            Panel.canvasGroup.Interactable = false;
        }
    }

    private void Close()
    {
        UiClickFeedback.Click();
        Panel.Hide();
    }
}
