/*
 * Builds a panel section for a history and redraws it whenever Changed is raised. The handler is
 * removed when the factory is destroyed, so the history does not hold on to a closed panel.
 */
using Engine.Ui.Elements;
using Kestrum.TesterGui;

namespace Kestrum.BusinessLogic;

public static class EventHistoryView
{
    /// <summary>A fold-out that follows the history until the overlay closes.</summary>
    public static Element GetVisualElement(this EventHistory history, IElementFactory factory)
    {
        var section = factory.GetSubFactory(history.Title);
        // Kept in a variable because the removal below must name the same delegate that was added.
        var redraw = () => RebuildVisualElementContents(history, section);
        history.Changed += redraw;
        factory.Destroyed += () => history.Changed -= redraw;
        redraw();
        return section.Content;
    }

    private static void RebuildVisualElementContents(EventHistory history, IElementFactory section)
    {
        section.Text = history.Title;
        section.Clear();
        // Entries returns a copy made under the history's lock, so additions during the loop
        // cannot disturb it.
        var entries = history.Entries;
        if (history.EntriesRemoved > 0)
        {
            section.AddLabel($"({history.EntriesRemoved} earlier entries removed)");
        }

        if (entries.Count == 0)
        {
            section.AddLabel("Nothing logged yet.");
        }

        foreach (var (time, text) in entries)
        {
            section.AddValueLabel(time.ToString("yyyy-MM-dd  : HH:mm:ss", CultureInfo.InvariantCulture), text);
        }
    }
}
