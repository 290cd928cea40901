using System.Text.RegularExpressions;

namespace Simulation.Companion;

/// <summary>A message as she hears it: plain lower-case words in clauses, and tags for what the words don't tell.</summary>
public sealed partial class Utterance
{
    /// <summary>Stands between clauses, and at both ends.</summary>
    public const string Break = "|";

    private const StringSplitOptions Pieces = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private static readonly IReadOnlyList<(string Tag, Regex Sign)> Signs =
    [
        ("#any", new("")),
        ("#asks", new(@"\?|^(?:is|are|was|does|did|can|could|should|will|would|(?:do|have) (?:you|u|i|we))\b")),
        ("#markup", new(@"</?[a-z]+[^>]*>")),
        ("#mash", new(@"[b-df-hj-np-tv-xz]{6}|asdf|qwer|zxc|hjk|sdf|\b([b-df-hj-np-tv-z])\1\1|^[^\p{L}\p{N}]*$")),
        ("#ru", new(@"\p{IsCyrillic}")),
        ("#hi", new(@"\p{IsDevanagari}")),
        ("#ar", new(@"\p{IsArabic}")),
        ("#th", new(@"\p{IsThai}")),
        ("#ko", new(@"\p{IsHangulSyllables}")),
        ("#ja", new(@"[\p{IsHiragana}\p{IsKatakana}]")),
        ("#zh", new(@"^(?!.*[\p{IsHiragana}\p{IsKatakana}]).*\p{IsCJKUnifiedIdeographs}")),
    ];

    public Utterance(string message, IReadOnlyDictionary<string, string> spellings)
    {
        var clauses = string.Join(' ', Split(message, spellings)).Split(Break, Pieces);
        Words = [Break, .. string.Join($" {Break} ", clauses).Split(' ', Pieces), Break];
        Tags = [.. Signs.Where(sign => sign.Sign.IsMatch(message.ToLowerInvariant())).Select(sign => sign.Tag)];
    }

    public static IEnumerable<string> SignTags => Signs.Select(sign => sign.Tag);

    public List<string> Words { get; }

    public HashSet<string> Tags { get; }

    /// <summary>Words lose their apostrophes and drawn-out letters, and are then spelled as the book has them.</summary>
    public static IEnumerable<string> Split(string text, IReadOnlyDictionary<string, string> spellings)
    {
        foreach (var piece in Tokens().Matches(text.ToLowerInvariant().Replace('’', '\'')).Select(match => match.Value))
        {
            var word = DrawnOut().Replace(piece.Replace("'", "", StringComparison.Ordinal), "$1");
            var spelled = spellings.GetValueOrDefault(piece)
                ?? spellings.GetValueOrDefault(word)
                ?? (piece.EndsWith("'s", StringComparison.Ordinal) ? piece[..^2] : word);
            foreach (var part in spelled.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                yield return ".,!?;:…".Contains(part[0], StringComparison.Ordinal) ? Break : part;
            }
        }
    }

    [GeneratedRegex(@"(?:mrs?|dr)\.|[\p{L}\p{M}]+(?:'\p{L}+)?|\p{N}+|[.,!?;:…]+|\+")]
    private static partial Regex Tokens();

    [GeneratedRegex(@"(\p{L})\1{2,}")]
    private static partial Regex DrawnOut();
}
