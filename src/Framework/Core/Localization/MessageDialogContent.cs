namespace Kestrum.UI.PredefinedWindows;

/// <summary>What a UI service's message dialog says.</summary>
public sealed class MessageDialogContent
{
    public LabelContent title = new();
    public LabelContent text = new();
    public List<LabelContent> buttons = [];

    /// <summary>The button that counts as pressed when the dialog is hidden; −1 for none.</summary>
    public int buttonToPressOnHide = -1;
}
