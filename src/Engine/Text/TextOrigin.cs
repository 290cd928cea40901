using System.Runtime.CompilerServices;

namespace Engine.Text;

/// <summary>Rewrites a label's text before each layout. One that only reorders or joins letters tells <see cref="TextOrigin"/>.</summary>
public interface ITextPreprocessor
{
    string PreprocessText(string text);
}

/// <summary>
/// Remembers which string a reordered or pre-joined one was made from, so that the layout shapes the logical text and nothing
/// is ordered twice. Notes go by reference and live as long as the made string: a joined or cut copy has none.
/// </summary>
public static class TextOrigin
{
    public static void Note(string made, string from)
    {
        // All empty strings are one object, and a chain must never lead back to its start.
        var first = Of(from);
        if (made.Length > 0 && !ReferenceEquals(made, first))
        {
            Session.State<Notes>().Table.AddOrUpdate(made, first);
        }
    }

    /// <summary>The first string of the chain, or the text itself when it has no note.</summary>
    public static string Of(string text)
    {
        var notes = Session.Find<Notes>();
        while (notes is not null && notes.Table.TryGetValue(text, out var earlier))
        {
            text = earlier;
        }

        return text;
    }

    private sealed class Notes
    {
        public ConditionalWeakTable<string, string> Table { get; } = [];
    }
}
