/*
 * Types a text out letter by letter while its markup stays whole. The constructor walks the text
 * once and stores, for each letter, where to cut and which closing tags to append there. Show then
 * only turns a progress into an index into those cuts, so no text is parsed again during the
 * tween.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine.Tweening;

/// <summary>The beginnings of a marked-up text, one for each letter as a reader counts them.</summary>
internal sealed partial class TypedText
{
    /// <summary>As texts write it: a backslash and a letter.</summary>
    private const string LineBreak = @"\n";

    private readonly List<(int Length, string Closing)> _cuts = [(0, "")];
    private readonly string _text;
    private readonly Action<string> _write;
    /// <summary>
    /// Starts at −1 so that the first Show writes even when no letter is due, which clears what
    /// stood there before.
    /// </summary>
    private int _shown = -1;

    public TypedText(string text, Action<string> write)
    {
        _text = text;
        _write = write;
        var open = new List<string>();
        for (var at = 0; at < text.Length;)
        {
            if (Tag().Match(text, at) is { Success: true } tag)
            {
                at += tag.Length;
                var closing = $"</{tag.Groups["name"].Value}>";
                if (tag.Value[1] == '/')
                {
                    open.Remove(closing);
                }
                else if (text.IndexOf(closing, at, StringComparison.Ordinal) >= 0)
                {
                    // Innermost goes first, so joining the list closes tags in the right order. An
                    // opening tag with no closing tag later in the text never gets here, and
                    // nothing is appended for it.
                    open.Insert(0, closing);
                }
            }
            else
            {
                at += string.CompareOrdinal(text, at, LineBreak, 0, LineBreak.Length) == 0
                    ? LineBreak.Length
                    : StringInfo.GetNextTextElementLength(text, at);
                _cuts.Add((at, string.Concat(open)));
            }
        }
    }

    public void Show(float share)
    {
        // For "&lt;b>Hi&lt;/b>" there are two letters, so a share of 0.5 gives one and writes
        // "&lt;b>H&lt;/b>".
        var letters = Maths.Round(Maths.Clamp01(share) * (_cuts.Count - 1));
        if (letters != _shown)
        {
            _shown = letters;
            _write(letters == _cuts.Count - 1 ? _text : string.Concat(_text.AsSpan(0, _cuts[letters].Length), _cuts[letters].Closing));
        }
    }

    [GeneratedRegex(@"\G</?(?<name>[a-zA-Z]+)([= ][^<>]*)?>")]
    private static partial Regex Tag();
}
