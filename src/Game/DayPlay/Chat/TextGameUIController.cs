namespace Game.DayPlay.Chat;

public sealed class TextGameUIController : Component
{
    public AdvanceButton advanceButton => Owner.GetOrAdd<AdvanceButton>();

    public static int ApplyCameraRectTo(SceneObject? root, float y) => 0;

    public VariableUIElement? GetVariableUIElement(string id) => null;

    public void ShowTextArea() { }

    public void HideTextArea() { }

    public void ToggleTextArea(bool hide) { }

    public void SetHalfScreenCameraRect() { }

    public void SetFullScreenCameraRect() { }

    public void ClearPrevousDayTextUIElements() { }

    public void ShowVariableUIElements() { }

    public void ScrollToBottomSmooth() { }
}
