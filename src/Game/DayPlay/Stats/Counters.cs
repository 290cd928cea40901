using Game.Shell;

namespace Game.DayPlay.Stats;

/// <summary>The play screen's counters by <see cref="StatId"/>.</summary>
public static class Counters
{
    /// <summary>None outside the main scene, and for an unknown id.</summary>
    public static VariableUIElement? Find(string id) => ScriptRegistry.Instance?.textGameController.GetVariableUIElement(id);

    public static VariableUIElement Of(string id) =>
        Find(id) ?? throw new InvalidOperationException($"The play screen has no counter \"{id}\".");
}
