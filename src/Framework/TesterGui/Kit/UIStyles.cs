/*
 * Holds the strings and colours that tie the overlay's code to its style sheet and layout.
 * UIStyles has class names to put on elements, and colours for text set directly; UIObjectNames
 * has the names by which elements are looked up in the shown document. A string changed here alone
 * raises no compile error: the style or the lookup just stops matching.
 */
using Engine.Numerics;

namespace Kestrum.TesterGui;

/// <summary>The classes that content/TesterGUI/overlay.css styles, and the colours that code gives to text.</summary>
public static class UIStyles
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so those must be rebuilt after a
    /// change. The values follow no single spelling; don't derive one from the constant's name.
    /// </summary>
    public const string confirmButton = "confirm-button";
    public const string cancelButton = "cancel-button";
    public const string onClass = "onButton";
    public const string offClass = "offButton";
    public const string outputPanel = "output-panel";
    public const string valueDescriptionClass = "valueDescription";
    public const string valueTextClass = "valueText";
    public const string valueCopyClass = "valueCopy";
    public const string toggleClass = "toggleNested";
    public const string dropdownFieldClass = "dropdownField";
    public const string sliderClass = "sliderValue";
    public const string sliderLabelClass = "sliderLabel";
    public const string sliderValueClass = "sliderValueLabel";
    public const string valueBoxClass = "valueBox";
    public const string rowClass = "rowClass";
    public const string statusBoxInactive = "boolStatusBox";
    public const string statusBoxActive = "boolStatusBoxActive";
    public const string roundedBox = "roundedBox";
    public const string logRow = "logRow";
    public const string logLabel = "logLabel";
    public const string dimText = "dimText";
    public const string consoleLine = "consoleLine";
    public const string label = "value-label";
    public const string toolbarFoldout = "foldout-toolbar";
    public const string subFoldout = "sub-foldout";
    public const string outputFoldout = "output_foldout";
    /// <summary>
    /// StatusDisplayer gives this class to the label that it adds when the status bar has none.
    /// </summary>
    public const string statusText = "warning";
    public const string logContent = "logContent";

    /// <summary>The grey of the overlay's background.</summary>
    public const float baseBgLuma = 0.14f;

    public static readonly Colour warningColor = new(1f, 1f, 0f);
    /// <summary>
    /// Equal to exceptionColor but used apart: this one marks module versions with status 3, the
    /// other what a panel has thrown.
    /// </summary>
    public static readonly Colour errorColor = new(1f, 0.2f, 0.4f);
    public static readonly Colour exceptionColor = new(1f, 0.2f, 0.4f);
    public static readonly Colour normalColor = new(1f, 1f, 1f);
    /// <summary>
    /// Its alpha is 0.7 too, so the background shows through the text.
    /// </summary>
    public static readonly Colour dimColor = new(0.7f, 0.7f, 0.7f, 0.7f);
}

/// <summary>The elements that the overlay's layout must have.</summary>
public static class UIObjectNames
{
    public const string Background = "background";
    /// <summary>
    /// The container of the status line, not the label itself.
    /// </summary>
    public const string StatusBar = "statusBar";
    public const string ConsolePosSliderName = "ConsolePosSlider";
    public const string ScreenScaleSliderName = "ScreenScaleSlider";
    /// <summary>
    /// Its scroll view, or the panel itself if it has none, is emptied and filled with the
    /// fold-outs.
    /// </summary>
    public const string ToolbarPanelName = "ToolbarPanel";
    public const string CloseButtonName = "CloseButton";
    public const string OutputPanelName = "OutputPanel";
    public const string AppHeaderLabel = "appHeader";
    public const string EventSystemActiveWarning = "EventSystemActive";
}
