using Kestrum.Localization;

namespace Kestrum.UI;

/// <summary>What a label of a UI service's window says.</summary>
public sealed class LabelContent : LocalizedText
{
    public LocalizedEntry labelText { get => localizedEntry; set => localizedEntry = value; }

    public List<LocalizedEntry> labelTextParams { get => localizedTextParams; set => localizedTextParams = value; }
}
