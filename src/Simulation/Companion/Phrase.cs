namespace Simulation.Companion;

/// <summary>
/// Finds an author's phrase in a message. Its words, parted by blanks, must come in a row: "danc*" is any word that begins so,
/// "*ing" any that ends so, "#" any number, ".." any words of the same clause, and "|" the start or end of a clause.
/// A phrase may also be one tag: "#night".
/// </summary>
public static class Phrase
{
    public const string Gap = "..";

    private const int ShortestMisspelt = 6;

    public static bool IsIn(string phrase, Utterance message)
    {
        if (IsTag(phrase))
        {
            return message.Tags.Contains(phrase);
        }

        var wanted = phrase.Split(' ');
        var words = message.Words.ToArray();
        return Enumerable.Range(0, words.Length).Any(start => StartsWith(words.AsSpan(start), wanted, message));
    }

    /// <summary>Its words, without articles, which prove nothing. A tag has none.</summary>
    public static int WeightOf(string phrase) =>
        IsTag(phrase) ? 0 : phrase.Split(' ').Count(word => word is not (Gap or Utterance.Break or "the" or "a" or "an"));

    public static bool Has(string phrase, string word, Utterance message) => phrase.Split(' ').Any(wanted => Fits(word, wanted, message));

    private static bool IsTag(string phrase) => phrase is ['#', not ' ', ..];

    private static bool StartsWith(ReadOnlySpan<string> words, ReadOnlySpan<string> wanted, Utterance message) => wanted switch
    {
        [] => true,
        _ when words.IsEmpty => false,
        [Gap, .. var rest] => StartsWith(words, rest, message)
            || (words[0] != Utterance.Break && StartsWith(words[1..], wanted, message)),
        [var first, .. var rest] => Fits(words[0], first, message) && StartsWith(words[1..], rest, message),
    };

    private static bool Fits(string word, string wanted, Utterance message) => wanted switch
    {
        "#" => char.IsDigit(word[0]),
        ['*', ..] => word.Length > wanted.Length + 1 && word.AsSpan().EndsWith(wanted.AsSpan(1..)),
        [.., '*'] => word.AsSpan().StartsWith(wanted.AsSpan(..^1)),
        _ => word == wanted || (message.Slips.Contains(word) && IsOneSlipFrom(word, wanted)),
    };

    /// <summary>One letter of a long word is wrong, missing, added or swapped, and not the first.</summary>
    private static bool IsOneSlipFrom(ReadOnlySpan<char> word, ReadOnlySpan<char> wanted)
    {
        if (wanted.Length < ShortestMisspelt || word[0] != wanted[0])
        {
            return false;
        }

        var same = word.CommonPrefixLength(wanted);
        word = word[same..];
        wanted = wanted[same..];
        return (word.Length - wanted.Length) switch
        {
            1 => word[1..].SequenceEqual(wanted),
            -1 => wanted[1..].SequenceEqual(word),
            0 => word[1..].SequenceEqual(wanted[1..])
                || (word[0] == wanted[1] && word[1] == wanted[0] && word[2..].SequenceEqual(wanted[2..])),
            _ => false,
        };
    }
}
