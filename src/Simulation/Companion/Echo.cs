/*
 * Makes a short listening question from what the player said. The words are joined, cut into
 * clauses and tried from the last to the first; OfClause gives a question or null, and the first
 * question wins. When no clause gives one, the answer is "Really?".
 */
namespace Simulation.Companion;

/// <summary>The little question by which people show that they listen: "he offered me one" gives "Did he?".</summary>
public static class Echo
{
    /// <summary>It fits whatever was said, so it stands in wherever the grammar isn't plain.</summary>
    private const string Safe = "Really?";

    private static readonly string[] Openers = ["and", "but", "then", "well", "now", "yes", "no", "okay", "because", "today", "yesterday", "or"];

    /// <summary>
    /// Turns the speaker into the one spoken to. A clause that begins with any other word, "you"
    /// included, yields no question.
    /// </summary>
    private static readonly Dictionary<string, string> Subjects = new()
    {
        ["i"] = "you", ["we"] = "you", ["he"] = "he", ["she"] = "she", ["they"] = "they", ["it"] = "it",
    };

    private static readonly HashSet<string> Past =
    [
        "ate", "became", "began", "bought", "broke", "brought", "built", "came", "caught", "chose", "did", "drank", "drew", "drove", "fell",
        "felt", "flew", "hit", "forgot", "found", "gave", "got", "grew", "had", "heard", "hid", "kept", "knew", "left", "lent", "lost", "made",
        "met", "paid", "ran", "rang", "rode", "said", "sang", "sat", "saw", "sent", "slept", "sold", "spent", "spoke", "stole", "stood",
        "swam", "taught", "thought", "threw", "told", "took", "understood", "went", "woke", "won", "wore", "wrote",
    ];

    /// <summary>Of the last clause that begins with a pronoun and a verb.</summary>
    public static string Of(Utterance message)
    {
        var clauses = string.Join(' ', message.Words).Split(Utterance.Break, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // Leading openers are dropped first, so "but then he left" is read as "he left" and gives
        // "Did he?".
        return clauses.Reverse().Select(clause => OfClause([.. clause.Split(' ').SkipWhile(Openers.Contains)])).OfType<string>().FirstOrDefault(Safe);
    }

    private static string? OfClause(string[] words)
    {
        // A negated clause is passed over, since "he is not here" would wrongly give "Is he?".
        if (words is not [var subject, var verb, ..] || !Subjects.TryGetValue(subject, out var said) || words.ElementAtOrDefault(2) is "not" or "never")
        {
            return null;
        }

        var follows = words.ElementAtOrDefault(2) ?? "";
        // The order matters. "She has left" gives "Has she?", but "she has a dog" falls through to
        // "Does she?". "Is" and "was" must be caught before the test for a final "s".
        var asked = verb switch
        {
            "am" => "Are",
            "was" => said is "you" ? "Were" : "Was",
            "has" or "have" when follows is "been" or "got" || IsPast(follows) => verb,
            "is" or "are" or "were" or "can" or "could" or "will" or "would" or "should" or "might" or "must" => verb,
            _ when IsPast(verb) => "Did",
            _ when verb is "has" || (said is "he" or "she" or "it" && verb.EndsWith('s')) => "Does",
            _ => null,
        };
        return asked is null ? null : $"{char.ToUpperInvariant(asked[0])}{asked[1..]} {said}?";
    }

    /// <summary>
    /// Irregular forms come from the table. Otherwise "ed" counts only in words of four letters or
    /// more, so "asked" is past and "red" is not.
    /// </summary>
    public static bool IsPast(string verb) => Past.Contains(verb) || (verb.Length > 3 && verb.EndsWith("ed", StringComparison.Ordinal) && verb is not "need");
}
