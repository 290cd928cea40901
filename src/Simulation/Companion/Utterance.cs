using System.Text.RegularExpressions;

namespace Simulation.Companion;

/// <summary>A message as she hears it: plain lower-case words in clauses, and tags for what the words don't tell.</summary>
public sealed partial class Utterance
{
    /// <summary>Stands between clauses, and at both ends.</summary>
    public const string Break = "|";

    public const string AsksTag = "#asks";

    /// <summary>The sense of what is said about somebody else.</summary>
    public const string OthersTag = "#they";

    /// <summary>Too heavy for a joke.</summary>
    public const string BleakTag = "#bleak";

    /// <summary>Too heavy for a joke that was made without understanding it.</summary>
    public const string UnsureTag = "#unsure";

    /// <summary>The sense of words that are distress whatever stands around them.</summary>
    public const string UnmistakableTag = "#unmistakable";

    /// <summary>Too heavy for a phrase of distress in it to be chance.</summary>
    public const string NotLightTag = "#notlight";

    /// <summary>A question in which the player doesn't appear.</summary>
    private const string ImpersonalTag = "#impersonal";

    /// <summary>She has never met any of its words.</summary>
    public const string StrangeTag = "#strange";

    /// <summary>A few words, which tell little without what came before them.</summary>
    public const string ShortTag = "#short";

    /// <summary>Less heavy than this is a message in which a phrase of distress stands by chance.</summary>
    public const float Light = 0.05f;

    private const int ShortMessage = 2;

    private const string CrossedOut = "-";

    private const StringSplitOptions Pieces = StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries;

    private static readonly IReadOnlyList<(string Tag, Func<Impression, float> Weight, float Least)> Grades =
    [
        (UnsureTag, message => message.Heavy, 0.15f),
        (BleakTag, message => message.Heavy, 0.15f),
        (NotLightTag, message => message.IsHarmless ? 0f : message.Heavy, Light),
        ("#solemn", message => message.IsBeyondRemarks ? message.Heavy : 0f, 0.15f),
        ("#sad", message => message.Heavy, 0.5f),
        ("#heavy", message => message.Grave, 0.12f),
        ("#grave", message => message.Grave, 0.25f),
    ];

    private static readonly IReadOnlyList<(string Tag, Regex Sign)> Signs =
    [
        ("#any", new("")),
        ("#markup", new(@"</?[a-z]+[^>]*>")),
        ("#loud", new("!")),
        ("#mark", new(@"\?")),
        ("#called", new(@"^\W*rivir\W*$")),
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
        var clauses = ClausesOf(message, book.Spellings);
        if (clauses is [])
        {
            // "Really?" would be nothing at all.
            clauses = ClausesOf(message, new Dictionary<string, string>());
        }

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

        Tags.UnionWith(from sense in book.Senses
                       where sense.Value.Any(phrase => Phrase.IsMeant(phrase, this))
                       select $"#{sense.Key}");
        if (Length <= ShortMessage)
        {
            Tags.Add(ShortTag);
        }

        if (clauses is not [] && !Words.Exists(word => word != Break && book.Knows(word)))
        {
            Tags.Add(StrangeTag);
        }
    }

    public static IEnumerable<string> SignTags => [.. Signs.Select(sign => sign.Tag), .. Grades.Select(grade => grade.Tag), AsksTag, ImpersonalTag, StrangeTag, ShortTag];

    private static string[] ClausesOf(string message, IReadOnlyDictionary<string, string> spellings) =>
        string.Join(' ', Split(message, spellings)).Split(Break, Pieces);

    /// <summary>Clause by clause, the words that aren't small.</summary>
    public IReadOnlyList<string[]> TellingWords { get; }

    public List<string> Words { get; }

    /// <summary>In words.</summary>
    public int Length => Words.Count(word => word != Break);

    public HashSet<string> Tags { get; }

    /// <summary>What it means as a whole.</summary>
    public Gist Gist { get; set; } = new();

    /// <summary>The same before a "he" or "she" in it was replaced by the person whom it means.</summary>
    public Gist AsSaid { get => field ?? Gist; set; }

    /// <summary>How heavy the whole message is, and what it does.</summary>
    public Impression Impression { get; private set; } = Impression.None;

    /// <summary>The words that may be taken for misspelt.</summary>
    public HashSet<string> Slips { get; } = [];

    /// <summary>As plain text, without slips and slang.</summary>
    public override string ToString() =>
        string.Join(' ', Words.Where(word => word != CrossedOut)).Replace($" {Break}", ",", StringComparison.Ordinal).Trim(Break[0], ',', ' ') + (Tags.Contains(AsksTag) ? "?" : "");

    /// <summary>So light that a phrase of distress in it is chance.</summary>
    public bool IsLight => !Tags.Contains(NotLightTag) && !Tags.Contains(UnmistakableTag);

    /// <summary>Makes the phrases unreadable: "my feet are killing me" leaves nobody killed.</summary>
    /// <returns>Whether there were any.</returns>
    public bool CrossOut(IEnumerable<string> phrases)
    {
        var places = phrases.SelectMany(phrase => Phrase.Find(phrase, this)).ToList();
        foreach (var place in places)
        {
            Words.RemoveRange(place.Start, place.Length);
            Words.InsertRange(place.Start, Enumerable.Repeat(CrossedOut, place.Length));
        }

        return places is not [];
    }

    /// <summary>Whether a tag tells how heavy a message is.</summary>
    public static bool IsWeight(string tag) => Grades.Any(grade => grade.Tag == tag);

    /// <summary>Tags it by how heavy it is.</summary>
    public void Weigh(Impression impression)
    {
        Impression = impression;
        Tags.UnionWith(Grades.Where(grade => grade.Weight(impression) >= grade.Least).Select(grade => grade.Tag));
    }

    /// <summary>Words lose their apostrophes and drawn-out letters, and are then spelled as the book has them.</summary>
    public static IEnumerable<string> Split(string text, IReadOnlyDictionary<string, string> spellings)
    {
        text = text.ToLowerInvariant().Replace('’', '\'');
        foreach (var (typed, meant) in spellings)
        {
            if (typed.Contains(' ', StringComparison.Ordinal) && text.Contains(typed, StringComparison.Ordinal))
            {
                text = Regex.Replace(text, $@"\b{Regex.Escape(typed)}\b", meant);
            }
        }

        foreach (var piece in Tokens().Matches(text).Select(match => match.Value))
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
