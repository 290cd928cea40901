using Kestrum.Utility;

namespace Kestrum.TesterGui;

internal static class PanelDiscovery
{
    /// <summary>One of each panel that isn't hidden, by name. One that can't be made is logged and left out.</summary>
    public static List<ITesterGUIFoldout> CreateToolInstances(FoldoutVisibility visibility)
    {
        var time = new TimeTracker();
        var types = ReflectionUtility.GetInheritingTypes(typeof(ITesterGUIFoldout));
        var hidden = types.FindAll(type => !visibility.ShouldDisplayFoldout(type));
        var panels = new List<(string Name, ITesterGUIFoldout Panel)>();
        foreach (var type in types.Except(hidden))
        {
            try
            {
                if (ReflectionUtility.CreateInstance(type) is ITesterGUIFoldout panel)
                {
                    (panel as IStartOnTesterGUIServiceInitialize)?.OnInitialize();
                    panels.Add((panel.Name, panel));
                }
            }
            catch (Exception failure)
            {
                Log.ErrorFormat("[{0}] Error while  creating foldout of type {1}: {2}.", nameof(TesterGUIService), type, failure.Message);
            }
        }

        if (hidden.Count == 0)
        {
            Log.InfoFormat("[TesterGUI] Generation for {0} foldouts took {1} ms.", types.Count, time.Millis);
        }
        else
        {
            Log.InfoFormat(
                "[TesterGUI] not displaying {0} foldouts set to hidden in ConfigNode: {1}). Generation took {2} ms.",
                hidden.Count, string.Join(",  ", hidden.Select(type => type.Name)), time.Millis);
        }

        // The invariant culture's order, also where the runtime has no tables for it and would put capitals first.
        return [.. panels.OrderBy(found => found.Name, StringComparer.InvariantCultureIgnoreCase).Select(found => found.Panel)];
    }
}
