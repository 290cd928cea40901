/*
 * Writes JSON into a StringBuilder through extension methods that return the builder, so calls can
 * be chained. AppendTree recurses through a tree and hands leaves to AppendLeaf and keys to
 * AppendQuoted; quoted text then passes through AppendEscaped. One table of ranges decides which
 * characters need an escape.
 */
using System.Buffers;
using System.Text;

namespace Kestrum.Serialization.Json;

/// <summary>The pieces that both writers put into their buffer.</summary>
internal static class JsonText
{
    /// <summary>
    /// Must stay sorted and free of overlaps, because NeedsEscape stops at the first range that
    /// ends at or after the character.
    /// </summary>
    private static readonly (int First, int Last)[] EscapedRanges =
    [
        (0, 0x1F), ('"', '"'), ('\\', '\\'), (0x7F, 0x9F), (0xAD, 0xAD), (0x600, 0x604), (0x70F, 0x70F), (0x17B4, 0x17B5),
        (0x200C, 0x200F), (0x2028, 0x202F), (0x2060, 0x206F), (0xFEFF, 0xFEFF), (0xFFF0, 0xFFFF),
    ];

    /// <summary>
    /// Must stay below EscapedRanges: static fields are initialized in textual order, and
    /// NeedsEscape reads that table.
    /// </summary>
    private static readonly SearchValues<char> PlainAscii =
        SearchValues.Create([.. Enumerable.Range(0, 128).Select(code => (char)code).Where(c => !NeedsEscape(c))]);

    public static StringBuilder AppendQuoted(this StringBuilder json, ReadOnlySpan<char> text) =>
        json.Append('"').AppendEscaped(text).Append('"');

    public static StringBuilder AppendEscaped(this StringBuilder json, ReadOnlySpan<char> text)
    {
        // Copies plain runs in one piece. A character beyond ASCII stops the search too, but one
        // outside the ranges, such as é, is written as it is.
        while (text.IndexOfAnyExcept(PlainAscii) is >= 0 and var at)
        {
            json.Append(text[..at]);
            _ = text[at] switch
            {
                '"' => json.Append("\\\""),
                '\\' => json.Append(@"\\"),
                '\b' => json.Append(@"\b"),
                '\f' => json.Append(@"\f"),
                '\n' => json.Append(@"\n"),
                '\r' => json.Append(@"\r"),
                '\t' => json.Append(@"\t"),
                var c when NeedsEscape(c) => json.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"),
                var c => json.Append(c),
            };
            text = text[(at + 1)..];
        }

        return json.Append(text);
    }

    public static StringBuilder AppendTree(this StringBuilder json, PropertyTree tree)
    {
        json.Append(tree.HasSequentialLayout ? '[' : '{');
        // The length just behind the bracket; once the buffer is longer, an entry exists and the
        // next one needs a comma.
        var first = json.Length;
        foreach (var (key, leaf) in tree.Properties)
        {
            BeginEntry(key).AppendLeaf(leaf);
        }

        foreach (var (key, subTree) in tree.PropertyTrees)
        {
            BeginEntry(key).AppendTree(subTree);
        }

        return json.Append(tree.HasSequentialLayout ? ']' : '}');

        StringBuilder BeginEntry(string key)
        {
            json.Separate(first);
            return tree.HasSequentialLayout ? json : json.AppendQuoted(key).Append(':');
        }
    }

    /// <summary>
    /// A null value gives the bare word in an unquoted leaf, but an empty quoted text in any other.
    /// </summary>
    public static StringBuilder AppendLeaf(this StringBuilder json, SmartProperty<string> leaf) =>
        leaf is JsonProperty { EnquoteValue: false } ? json.Append(leaf.Value ?? PropertyTree.NullText) : json.AppendQuoted(leaf.Value);

    /// <summary>A comma, unless nothing was written since the container began at <paramref name="first"/>.</summary>
    public static StringBuilder Separate(this StringBuilder json, int first) => json.Length > first ? json.Append(',') : json;

    private static bool NeedsEscape(char c)
    {
        foreach (var (first, last) in EscapedRanges)
        {
            // For 'A' (0x41) the search stops at the backslash (0x5C) and answers no, since 0x41
            // lies before that range.
            if (c <= last)
            {
                return c >= first;
            }
        }

        return false;
    }
}
