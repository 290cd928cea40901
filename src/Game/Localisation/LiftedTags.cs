using System.Runtime.InteropServices;
using System.Text;

namespace Game.Localisation;

/// <summary>
/// A text without its tags, so that its letters can be put into another order. <see cref="PutBack"/> then gives every letter the tags
/// that were round it.
/// </summary>
internal sealed class LiftedTags
{
    /// <summary>Stands for a tag that has no end, such as a picture's.</summary>
    private const char Lone = '\uFFFC';

    private readonly List<char> _letters = [];

    /// <summary>The tags round each letter, from the outermost; for a <see cref="Lone"/>, itself comes last.</summary>
    private readonly List<string[]> _around = [];

    public LiftedTags(ReadOnlySpan<char> text)
    {
        string[] open = [];
        for (var at = 0; at < text.Length; at++)
        {
            var length = text[at] == '<' ? text[at..].IndexOf('>') + 1 : 0;
            var tag = text.Slice(at, length);
            if (tag is ['<', '/', ..])
            {
                open = open[..^Math.Min(1, open.Length)];
            }
            else if (length > 0 && text[at..].Contains(EndOf(tag), StringComparison.OrdinalIgnoreCase))
            {
                open = [.. open, tag.ToString()];
            }
            else
            {
                // The sign itself can come with a pasted text.
                var isLone = length > 0 || text[at] == Lone;
                _letters.Add(isLone ? Lone : text[at]);
                _around.Add(isLone ? [.. open, text.Slice(at, Math.Max(1, length)).ToString()] : open);
            }

            at += Math.Max(0, length - 1);
        }
    }

    public ReadOnlySpan<char> Letters => CollectionsMarshal.AsSpan(_letters);

    /// <param name="letters">In their new order; they may have changed their form.</param>
    /// <param name="places">Where each of them stands in <see cref="Letters"/>.</param>
    public string PutBack(ReadOnlySpan<char> letters, List<int> places)
    {
        var made = new StringBuilder();
        string[] open = [];
        for (var i = 0; i < letters.Length; i++)
        {
            var around = _around[places[i]];
            var isLone = letters[i] == Lone;
            var next = isLone ? around[..^1] : around;
            Change(made, open, next);
            open = next;
            made.Append(isLone ? around[^1] : letters[i].ToString());
        }

        Change(made, open, []);
        return made.ToString();
    }

    private static void Change(StringBuilder made, string[] from, string[] to)
    {
        var kept = from.AsSpan().CommonPrefixLength(to);
        foreach (var tag in from.Skip(kept).Reverse())
        {
            made.Append(EndOf(tag));
        }

        made.AppendJoin("", to.Skip(kept));
    }

    /// <summary>"&lt;/color&gt;" for "&lt;color=red&gt;".</summary>
    private static string EndOf(ReadOnlySpan<char> tag) => $"</{tag[1..tag.IndexOfAny('=', '>')]}>";
}
