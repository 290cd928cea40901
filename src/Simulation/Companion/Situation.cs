using System.Globalization;
using System.Text.RegularExpressions;
using Game.Companion.Wire;

namespace Simulation.Companion;

/// <summary>What a request tells of the player, for the placeholders of her replies.</summary>
public sealed partial class Situation(AumiChatRequest request, string message)
{
    /// <summary>The tag of a message in which the player tells their name.</summary>
    public const string NameTag = "#name";

    public static IReadOnlyList<string> Placeholders => ["{name}", "{day}", "{time}", "{lastDay}", "{sum}", "{choice}"];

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

    private string? Sum()
    {
        if (Arithmetic().Match(message.ToLowerInvariant()) is not { Success: true, Groups: var parts })
        {
            return null;
        }

        var left = decimal.Parse(parts[1].Value, CultureInfo.InvariantCulture);
        var right = decimal.Parse(parts[3].Value, CultureInfo.InvariantCulture);
        decimal? result = parts[2].Value switch
        {
            "+" or "plus" => left + right,
            "-" or "minus" => left - right,
            "/" or "divided by" => right == 0 ? null : left / right,
            _ => left * right,
        };
        return result?.ToString("0.##", CultureInfo.InvariantCulture);
    }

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

    [GeneratedRegex(@"(?<![0-9.]|[-+*/]\s*)([0-9]{1,9})\s*([-+*/x×]|plus|minus|times|divided by)\s*([0-9]{1,9})"
        + @"(?![0-9]|\.[0-9]|\s*[-+*/])")]
    private static partial Regex Arithmetic();
}
