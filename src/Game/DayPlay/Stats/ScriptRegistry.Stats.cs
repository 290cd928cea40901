/*
 * Gives the registry direct references to stat counters, which other code can otherwise look up by
 * id through Counters, and to the skip token panel.
 */
using Game.Base.Panels;
using Game.DayPlay.Stats;

namespace Game.Shell;

public sealed partial class ScriptRegistry
{
    public required VariableUIElement cashDisplayer;
    public required VariableUIElement HPDisplayer;
    public required VariableUIElement rpDisplayer;
    public required VariableUIElement powerDisplayer;
    public required VariableUIElement diamondCurrencyDisplayer;

    /// <summary>The panel with the balance of skip tokens.</summary>
    public required UIDialogueElement bingeCurrencyDisplayer;
}
