/*
 * Turns the text of a style sheet into rules sorted by specificity. Read walks the text block by
 * block: it finds the braces, splits selectors at commas and declarations at semicolons, and goes
 * on behind the closing brace. Everything works with offsets into one comment-free text, from
 * which Report derives line numbers, so start has to stay exact.
 */
using System.Text.RegularExpressions;

namespace Engine.Ui.Elements.Styling;

internal sealed record StyleRule(Selector Selector, List<Declaration> Declarations);

/// <summary>Reads the text of a style sheet. A mistake costs only the selector or declaration that it stands in.</summary>
internal sealed partial class StyleSheetReader(string file, string source)
{
    // Comments give way to their line breaks, so that the lines keep their numbers.
    private readonly string _text = Comment().Replace(source, comment => " " + new string('\n', comment.ValueSpan.Count('\n')));

    public List<DocumentProblem> Problems { get; } = [];

    /// <summary>The rules from the weakest to the strongest.</summary>
    public StyleRule[] Read()
    {
        // An empty rest counts as white space, so the loop also ends when a brace is the last
        // character.
        var rules = new List<StyleRule>();
        for (var start = 0; !_text.AsSpan(start).IsWhiteSpace();)
        {
            var open = _text.IndexOf('{', start);
            var close = open < 0 ? -1 : ClosingBrace(open);
            if (close < 0)
            {
                Report(start, open < 0 ? "A rule needs its declarations between { and }." : "This rule's { is never closed.");
                break;
            }

            // The closing brace was matched by depth, so the outer block is skipped whole, with
            // all that is nested in it.
            if (_text.IndexOf('{', open + 1, close - open - 1) >= 0)
            {
                Report(start, "Rules can't stand inside each other.");
            }
            else
            {
                var selectors = ReadEach(start, open, ',', Selector.Parse);
                var declarations = ReadEach(open + 1, close, ';', Declaration.Read).SelectMany(sides => sides).ToList();
                // "a, b { … }" gives two rules that share one list of declarations; changing it
                // for one changes it for both.
                rules.AddRange(selectors.Select(selector => new StyleRule(selector, declarations)));
            }

            start = close + 1;
        }

        // OrderBy is stable, so rules of equal specificity keep the order of the sheet.
        return [.. rules.OrderBy(rule => rule.Selector.Specificity)];
    }

    [GeneratedRegex(@"/\*.*?\*/", RegexOptions.Singleline | RegexOptions.NonBacktracking)]
    private static partial Regex Comment();

    /// <summary>
    /// Expects open to stand on a brace. For "{ a { } }" the depth runs 1, 2, 1, 0, and the last
    /// brace is returned.
    /// </summary>
    private int ClosingBrace(int open)
    {
        var depth = 0;
        for (var at = open; at < _text.Length; at++)
        {
            depth += _text[at] switch { '{' => 1, '}' => -1, _ => 0 };
            if (depth == 0)
            {
                return at;
            }
        }

        return -1;
    }

    private List<T> ReadEach<T>(int start, int end, char separator, Func<string, T> read)
    {
        var items = new List<T>();
        foreach (var piece in _text[start..end].Split(separator))
        {
            try
            {
                // Blank declarations are skipped, as after a final semicolon, but a blank selector
                // still goes to the parser.
                if (separator == ',' || !string.IsNullOrWhiteSpace(piece))
                {
                    items.Add(read(piece.Trim()));
                }
            }
            catch (FormatException mistake)
            {
                Report(start, mistake.Message);
            }

            // Counts blank and failed pieces too, plus the separator: the pieces of "a,,b" start
            // at 0, 2 and 3.
            start += piece.Length + 1;
        }

        return items;
    }

    private void Report(int start, string sentence)
    {
        // Skips leading white space, so that the line is that of the first letter and not of the
        // break before it.
        var firstLetter = _text.Length - _text.AsSpan(start).TrimStart().Length;
        Problems.Add(new DocumentProblem(file, _text.AsSpan(0, firstLetter).Count('\n') + 1, sentence));
    }
}
