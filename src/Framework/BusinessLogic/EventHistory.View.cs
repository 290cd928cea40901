using Engine.Ui.Elements.Controls;
using Kestrum.TesterGui;

namespace Kestrum.BusinessLogic;

public sealed partial class EventHistory
{
    /// <summary>A fold-out that follows the history until the overlay closes. The caller places it. Main thread.</summary>
    public FoldoutElement GetVisualElement(IElementFactory factory)
    {
        var foldout = factory.GetSubFoldout(Title);
        Rebuild();
        Changed += Rebuild;
        factory.Destroyed += () => Changed -= Rebuild;
        return foldout;

        void Rebuild()
        {
            foldout.Text = Title;
            foldout.Clear();
            var entries = Entries;
            if (EntriesRemoved > 0)
            {
                foldout.Add(factory.GetLabel(FormattableString.Invariant($"({EntriesRemoved} earlier entries removed)")));
            }

            if (entries.Count == 0)
            {
                foldout.Add(factory.GetLabel("Nothing logged yet."));
            }

            foreach (var (time, text) in entries)
            {
                foldout.Add(factory.GetValueLabel(time.ToString("yyyy-MM-dd  : HH:mm:ss", CultureInfo.InvariantCulture), text, false));
            }
        }
    }
}
