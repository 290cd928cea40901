using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>What a request tells of the player, for the placeholders of her replies.</summary>
public sealed partial class Situation(AumiChatRequest request, string message, ReplyBook book)
{
    /// <summary>The tag of a message in which the player tells their name.</summary>
    public const string NameTag = "#name";

    public static IReadOnlyList<string> Placeholders => ["{name}", "{day}", "{time}", "{lastDay}", "{sum}", "{choice}", "{word}"];

    /// <summary>The longest word of the message that stands nowhere in her book, or nothing.</summary>
    private string UnknownWord => field ??= LongWord().Matches(message).Select(match => match.Value).OrderByDescending(word => word.Length).FirstOrDefault(IsUnknown, "");

    public static IReadOnlyList<string> TimesOfDay => ["morning", "afternoon", "evening", "night"];

    /// <summary>The last thing that the "user" or the "assistant" said, or nothing.</summary>
    public static string LastSaid(string role, IEnumerable<AumiChatTurn> history) => history.LastOrDefault(turn => turn.Role == role)?.Text ?? "";

    public static bool Introduces(string message) => Introduction().IsMatch(message);

    public static bool HasPlaceholder(string text) => text.Contains('{', StringComparison.Ordinal);

    /// <summary>None when the text asks for something that the request doesn't tell.</summary>
    public string? Fill(string text)
    {
        foreach (var placeholder in Placeholders.Where(placeholder => text.Contains(placeholder, StringComparison.Ordinal)).ToList())
        {
            if (ValueOf(placeholder) is not { Length: > 0 } value)
            {
                return null;
            }

            text = text.Replace(placeholder, value, StringComparison.Ordinal);
        }

        return char.ToUpperInvariant(text[0]) + text[1..];
    }

    /// <summary>Whether a line of the conversation is this text, whatever its placeholders stood for then.</summary>
    public static bool WasMadeFrom(string line, string text) => !HasPlaceholder(text)
        ? line == text
        : AnyPlaceholder().Split(text).All(piece => line.Contains(piece, StringComparison.Ordinal));

    private string? ValueOf(string placeholder) => placeholder switch
    {
        "{name}" => PlayersName(),
        "{day}" => request.Chapter.ToString(CultureInfo.InvariantCulture),
        "{time}" => request.LocalTime,
        "{lastDay}" => LastSummary().Match(request.RuravSoFar ?? "").Groups[1].Value,
        "{sum}" => Sum(),
        "{word}" => UnknownWord,
        _ => SecondChoice().Match(message).Groups[1].Value,
    };

    private string? PlayersName() => request.History
        .Where(turn => turn.Role == "user")
        .Select(turn => turn.Text)
        .Append(message)
        .Select(line => Introduction().Match(line).Groups[1].Value)
        .LastOrDefault(name => name is not "") is { } said
        ? char.ToUpperInvariant(said[0]) + said[1..]
        : null;

    /// <summary>Of two numbers or fractions; a fraction comes out as one.</summary>
    private string? Sum()
    {
        if (Arithmetic().Match(message.ToLowerInvariant()) is not { Success: true, Groups: var parts })
        {
            return null;
        }

        var (left, leftOf, right, rightOf) = (Number("left", 0), Number("leftOf", 1), Number("right", 0), Number("rightOf", 1));
        var (above, below) = parts["sign"].Value switch
        {
            "+" or "plus" => ((left * rightOf) + (right * leftOf), leftOf * rightOf),
            "-" or "minus" => ((left * rightOf) - (right * leftOf), leftOf * rightOf),
            "/" or "divided by" => (left * rightOf, leftOf * right),
            _ => (left * right, leftOf * rightOf),
        };
        if (below == 0)
        {
            return null;
        }

        var common = (long)BigInteger.GreatestCommonDivisor(above, below);
        return leftOf * rightOf == 1 || below == common
            ? ((decimal)above / below).ToString("0.###", CultureInfo.InvariantCulture)
            : $"{above / common}/{below / common}";

        long Number(string name, long otherwise) => parts[name].Success ? long.Parse(parts[name].Value, CultureInfo.InvariantCulture) : otherwise;
    }

    private bool IsUnknown(string word) =>
        word.ToLowerInvariant() is var plain && !book.Knows(plain) && !book.Spellings.ContainsKey(plain) && book.Correct(plain, _ => false) == plain;

    [GeneratedRegex(@"(?<![\p{L}'’-])\p{L}{5,20}(?![\p{L}'’-])")]
    private static partial Regex LongWord();

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex AnyPlaceholder();

    // "Or is black better?" names only one.
    [GeneratedRegex(@"\w\W+or\s+(?!(?:am|is|are|was|were|do|does|did|has|have|can|could|will|would|should|not|maybe|what|something|anything|so)\b)([\w'’]+(?:\s+[\w'’]+){0,2})\W*$",
        RegexOptions.IgnoreCase)]
    private static partial Regex SecondChoice();

    [GeneratedRegex(@"Day \d+: (.+)$")]
    private static partial Regex LastSummary();

    // "Call me later" is no name.
    [GeneratedRegex(@"(?:(?i:my name is|my name['’]?s|call me|i['’]?m called)\s+"
        + @"(?!(?i:later|back|lol|crazy|when|if|maybe|now|please|today|tonight|tomorrow|a|an|the|my)\b)|\b(?i:i['’]?m|i am)\s+(?=\p{Lu}\p{Ll}))"
        + @"(\p{L}{2,20})(?=\s*(?:[.,!]|$)|\s+(?:\p{Lu}|and\b|by the way|btw))")]
    private static partial Regex Introduction();

    // Of "60 times 15 / 100" or "1,500 + 20" she'd work out only a part.
    [GeneratedRegex(@"(?<!\.|[0-9],|(?:[0-9]|[-+*/×]|[0-9]\s*x|plus|minus|times|by|(?<!sum )of)\s*)(?![0-9]+/[0-9]+/)"
        + @"(?<left>[0-9]{1,9})(?:/(?<leftOf>[0-9]{1,4}))?\s*(?<sign>[-+*/x×]|plus|minus|times|divided by|(?<=/[0-9]+\s+)of)\s*(?<right>[0-9]{1,9})(?:/(?<rightOf>[0-9]{1,4}))?"
        + @"(?!\s*[0-9]|[.,][0-9]|\s*(?:[-+*/×]|x\s*[0-9]|plus|minus|times|divided))")]
    private static partial Regex Arithmetic();
}
