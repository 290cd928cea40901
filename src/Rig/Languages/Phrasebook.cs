using System.Text.RegularExpressions;
using Engine.Languages;
using Engine.Loading;

namespace Rig.Languages;

/// <summary>Finds the table's text that a label was written from, and so can say the same in another language.</summary>
internal sealed partial class Phrasebook
{
    private readonly Dictionary<string, LocalisedText> _whole = [];
    private readonly List<(string[] Pieces, LocalisedText Source)> _patterns = [];

    public Phrasebook(Locale from)
    {
        var file = Assets.Require<TextAsset>(StringFile.PathOf(from.Code));
        foreach (var entry in StringFile.Read(file.Text, (_, _) => { }))
        {
            var source = new LocalisedText(entry.Table, entry.Key);
            if (Placeholder().Split(entry.Text) is { Length: > 1 } pieces)
            {
                _patterns.Add((pieces, source));
            }
            else
            {
                _whole.TryAdd(entry.Text, source);
            }
        }

        // "Day {0}: {1}" is asked before "Day {0}".
        _patterns = [.. _patterns.OrderByDescending(pattern => pattern.Pieces.Sum(piece => piece.Length))];
    }

    /// <summary>What says the text in the language that is shown when it is called. None if no table has it.</summary>
    public Func<string>? Find(string text)
    {
        if (_whole.TryGetValue(text, out var whole))
        {
            return () => whole.Get();
        }

        foreach (var (pieces, source) in _patterns)
        {
            if (ArgumentsOf(text, pieces) is { } arguments)
            {
                return () => source.Get([.. arguments.Select(value => _whole.GetValueOrDefault(value)?.Get() ?? value)]);
            }
        }

        return Coloured().Match(text) is { Success: true } tagged ? Find(tagged.Groups[1].Value) : null;
    }

    /// <param name="pieces">Words, and between them the numbers of the placeholders.</param>
    private string[]? ArgumentsOf(string text, string[] pieces)
    {
        if (!text.StartsWith(pieces[0], StringComparison.Ordinal) || !text.EndsWith(pieces[^1], StringComparison.Ordinal))
        {
            return null;
        }

        // With next to no words of its own, a pattern would fit many a sentence; then only figures and known texts may fill it.
        var value = pieces.Sum(piece => piece.Count(char.IsLetter)) < 3
            ? string.Join('|', _whole.Keys.Where(text.Contains).Select(Regex.Escape).Append("[0-9.,:]+"))
            : ".{1,30}?";
        var pattern = string.Concat(pieces.Select((piece, index) => index % 2 == 0 ? Regex.Escape(piece) : $"(?<a{piece}>{value})"));
        return Regex.Match(text, $"^{pattern}$") is { Success: true } match
            ? [.. Enumerable.Range(0, pieces.Length).Select(number => match.Groups[$"a{number}"].Value)]
            : null;
    }

    [GeneratedRegex(@"^<color=[^<>]+>([^<>]+)</color>$")]
    private static partial Regex Coloured();

    [GeneratedRegex(@"\{(\d)[^{}]*\}")]
    private static partial Regex Placeholder();
}
