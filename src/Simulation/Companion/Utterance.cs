using System.Text.RegularExpressions;

namespace Simulation.Companion;

/// <summary>A message as she hears it: plain lower-case words in clauses, and tags for what the words don't tell.</summary>
public sealed partial class Utterance
{
    /// <summary>Stands between clauses, and at both ends.</summary>
    public const string Break = "|";

    private const string AsksTag = "#asks";

    /// <summary>A question in which the player doesn't appear.</summary>
    private const string ImpersonalTag = "#impersonal";

    /// <summary>She has never met any of its words.</summary>
    private const string StrangeTag = "#strange";

    private const StringSplitOptions Pieces = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private static readonly IReadOnlyList<(string Tag, Regex Sign)> Signs =
    [
        ("#any", new("")),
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

    public Utterance(string message, ReplyBook book)
    {
        var clauses = string.Join(' ', Split(message, book.Spellings)).Split(Break, Pieces);
        Words = [Break, .. string.Join($" {Break} ", clauses).Split(' ', Pieces), Break];
        TellingWords = [.. clauses.Select(clause => clause.Split(' ').Except(book.SmallWords).ToArray()).Where(words => words is not [])];
        Tags = [.. Signs.Where(sign => sign.Sign.IsMatch(message.ToLowerInvariant())).Select(sign => sign.Tag)];
        if (message.Contains('?', StringComparison.Ordinal) || book.Questions.Exists(phrase => Phrase.IsIn(phrase, this)))
        {
            Tags.Add(AsksTag);
            if (!Words.Exists(word => word is "i" or "me" or "my" or "we"))
            {
                Tags.Add(ImpersonalTag);
            }
        }

        if (clauses is not [] && !Words.Exists(book.Knows))
        {
            Tags.Add(StrangeTag);
        }
    }

    public static IEnumerable<string> SignTags => [.. Signs.Select(sign => sign.Tag), AsksTag, ImpersonalTag, StrangeTag];

    /// <summary>Clause by clause, the words that aren't small.</summary>
    public IReadOnlyList<string[]> TellingWords { get; }

    public List<string> Words { get; }

    public HashSet<string> Tags { get; }

    /// <summary>The words that may be taken for misspelt.</summary>
    public HashSet<string> Slips { get; } = [];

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
