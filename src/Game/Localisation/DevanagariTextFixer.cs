/*
 * Keeps rich labels in step with their text: those with Devanagari get a reordering preprocessor
 * and font features, and the others lose what was added. Initialize hooks the regeneration of
 * labels and the loading of scenes, then goes over the labels that exist already. Both ways lead
 * through ApplyAndRebuild to Apply, which chooses Attach or Detach and reports whether a rebuild
 * is needed. The session's state remembers what was added to which label, so that only this is
 * taken away again.
 */
using System.Text;

namespace Game.Localisation;

/// <summary>
/// Gives a rich label the <see cref="DevanagariShaper"/> and the font features for conjuncts and marks, for just as long as it holds
/// Devanagari. What the player types keeps its logical order.
/// </summary>
public static class DevanagariTextFixer
{
    private static readonly string[] Features = ["liga", "mark", "mkmk"];

    private static State Current => Session.State<State>();

    public static void Initialize()
    {
        // A second call in the same session must not subscribe again, or each event would be
        // handled twice.
        if (Current._hooked)
        {
            return;
        }

        Current._hooked = true;
        RichLabel.Regenerated += ApplyAndRebuild;
        Scenes.Loaded += (_, _) => ApplyToAll();
        ApplyToAll();
    }

    public static void ApplyToAll()
    {
        Prune();
        Finder.All<RichLabel>(inactive: true).ForEach(ApplyAndRebuild);
    }

    /// <summary>True when anything has changed.</summary>
    public static bool Apply(RichLabel? text)
    {
        if (text is null)
        {
            return false;
        }

        var changed = DevanagariShaper.HasDevanagari(text.Characters) && !IsInputFieldText(text) ? Attach(text) : Detach(text);
        if (changed)
        {
            text.MarkDirty();
        }

        return changed;
    }

    /// <summary>
    /// The answer is kept for each label, which saves the search through its parents at each
    /// regeneration.
    /// </summary>
    public static bool IsInputFieldText(RichLabel text) =>
        Current.InputFieldCache.Recall(text, static text => text.Owner.InParents<TextInput>(inactive: true) is not null);

    public static void Prune()
    {
        Current.Added.DropDestroyed();
        Current.InputFieldCache.DropDestroyed();
    }

    private static void ApplyAndRebuild(RichLabel text)
    {
        // The rebuild holds this flag by reference. While it is set, regenerations are ignored
        // here, so a rebuild does not set off another.
        if (!Current._rebuilding && Apply(text))
        {
            text.RebuildUnder(ref Current._rebuilding);
        }
    }

    private static bool Attach(RichLabel text)
    {
        var changed = text.Preprocessor is null;
        // A preprocessor that the label already has stays, and then does not count as a change.
        text.Preprocessor ??= Current.Preprocessor;
        foreach (var feature in Features)
        {
            if (!text.ActiveFeatures.Contains(feature))
            {
                text.ActiveFeatures.Add(feature);
                // Only features that were missing are noted. A label that came with "liga" has
                // just "mark" and "mkmk" under its name, and keeps "liga" after Detach.
                Current.Added.TryAdd(text, []);
                Current.Added[text].Add(feature);
                changed = true;
            }
        }

        return changed;
    }

    private static bool Detach(RichLabel text)
    {
        // Only the shared preprocessor is taken off; one from elsewhere stays.
        var changed = text.Preprocessor == Current.Preprocessor;
        if (changed)
        {
            text.Preprocessor = null;
        }

        if (!Current.Added.Remove(text, out var features))
        {
            return changed;
        }

        text.ActiveFeatures.RemoveAll(features.Contains);
        return true;
    }

    public sealed class ShapingPreprocessor : ITextPreprocessor
    {
        /// <summary>
        /// Shared by the labels of a session; Reorder empties it before each use.
        /// </summary>
        private readonly StringBuilder _scratch = new(256);

        public string PreprocessText(string text) => DevanagariShaper.Reorder(text, _scratch);
    }

    private sealed class State
    {
        public readonly ShapingPreprocessor Preprocessor = new();
        public readonly Dictionary<RichLabel, List<string>> Added = [];
        public readonly Dictionary<RichLabel, bool> InputFieldCache = [];
        public bool _hooked;
        public bool _rebuilding;
    }
}
