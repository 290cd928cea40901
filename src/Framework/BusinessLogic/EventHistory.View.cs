using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Kestrum.BusinessLogic;

// Main thread.
public partial class EventHistory
{
    private IElementFactory? _elementFactory;
    private FoldoutElement? _contentsFoldout;

    /// <summary>Follows the history until the overlay closes or another is asked for. The caller places it.</summary>
    public FoldoutElement GetVisualElement(IElementFactory factory)
    {
        var foldout = factory.GetSubFoldout("");
        _elementFactory = factory;
        _contentsFoldout = foldout;
        factory.Destroyed += () => _contentsFoldout = null;
        RebuildVisualElementContents();
        return foldout;
    }

    /// <summary>Happens by itself after each event.</summary>
    public void RebuildVisualElementContents()
    {
        if (_elementFactory is not { } factory || _contentsFoldout is not { } foldout)
        {
            return;
        }

        // Other threads may add to it meanwhile, and the count must fit the entries.
        lock (_entries)
        {
            foldout.Text = Title;
            foldout.Clear();
            if (EntriesRemoved > 0)
            {
                foldout.Add(factory.GetLabel(FormattableString.Invariant($"({EntriesRemoved} earlier entries removed)")));
            }

            if (_entries.Count == 0)
            {
                foldout.Add(factory.GetLabel("Nothing logged yet."));
            }

            foreach (var (time, text) in _entries)
            {
                foldout.Add(factory.GetValueLabel(time.ToString("yyyy-MM-dd  : HH:mm:ss", CultureInfo.InvariantCulture), text, false));
            }
        }
    }
}
