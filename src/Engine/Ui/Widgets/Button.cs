using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>Raises <see cref="Click"/> when the pointer goes down and up on it. No key presses a button without a <see cref="ButtonKey"/>.</summary>
public sealed class Button : Control, IClickHandler
{
    /// <summary>Invoking it from code ignores whether the button is interactable.</summary>
    public BoundEvent Click { get; set; } = new();

    public void OnPointerClick(PointerEvent press) => Press();

    internal void Press()
    {
        if (IsInteractable)
        {
            Click.Invoke();
            ReportUse();
        }
    }
}
