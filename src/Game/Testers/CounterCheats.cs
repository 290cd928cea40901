using Game.Shell;

namespace Game.Testers;

internal static class CounterCheats
{
    /// <summary>Changes a counter of the stat bar as play would, and saves it.</summary>
    public static void Change(string statId, int amount)
    {
        if (ScriptRegistry.Current.textGameController.GetVariableUIElement(statId) is { } counter)
        {
            counter.UpdateUIElement(amount);
            counter.SaveData();
        }
    }
}
