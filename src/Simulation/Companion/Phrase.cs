namespace Simulation.Companion;

/// <summary>
/// Finds an author's phrase in a message. Its words, parted by blanks, must come in a row: "danc*" is any word that begins so,
/// "*ing" any that ends so, "#" any number, ".." any words of the same clause, and "|" the start or end of a clause.
/// A phrase may also be one tag: "#night".
/// </summary>
public static class Phrase
{
    public const string Gap = "..";

    /// <summary>Shorter words are too much like others. Two swapped letters are a sure sign, so they are taken from the second on.</summary>
    private const int ShortestMisspelt = 5, ShortestSwapped = 3;

    /// <summary>How far before a word its "not" stands at most: "not a very good day", once "very" counts as nothing.</summary>
    private const int NegationReach = 2;

    public static bool IsIn(string phrase, Utterance message) =>
        IsTag(phrase) ? message.Tags.Contains(phrase) : Find(phrase, message).Any();

    /// <summary>As <see cref="IsIn"/>, but "not bad" has no "bad".</summary>
    public static bool IsMeant(string phrase, Utterance message) => Find(phrase, message).Any(place =>
        !message.Words.Take(place.Start).Reverse().TakeWhile(word => word != Utterance.Break).Take(NegationReach).Any(IsNegation));

    /// <summary>Where the phrase stands in the message. Most phrases are turned away by their first word.</summary>
    public static IEnumerable<(int Start, int Length)> Find(string phrase, Utterance message)
    {
        var end = phrase.IndexOf(' ');
        return MayBegin(end > 0 ? phrase.AsSpan(0, end) : phrase, message) ? FindWhole(phrase.Split(' '), message) : [];
    }

    /// <summary>Its words, without articles, which prove nothing. A tag has none.</summary>
    public static int WeightOf(string phrase) =>
        IsTag(phrase) ? 0 : phrase.Split(' ').Count(word => word is not (Gap or Utterance.Break or "the" or "a" or "an"));

    public static bool Has(string phrase, string word, Utterance message) => phrase.Split(' ').Any(wanted => Fits(word, wanted, message));

    private static IEnumerable<(int Start, int Length)> FindWhole(string[] phrase, Utterance message)
    {
        var words = message.Words.ToArray();
        return from start in Enumerable.Range(0, words.Length)
               let length = LengthAt(words.AsSpan(start), phrase, message)
               where length >= 0
               select (start, length);
    }

    private static bool MayBegin(ReadOnlySpan<char> first, Utterance message)
    {
        if (first is Gap)
        {
            return true;
        }

        foreach (var word in message.Words)
        {
            if (Fits(word, first, message))
            {
                return true;
            }
        }

        return false;
    }

    private static bool IsTag(string phrase) => phrase is ['#', not ' ', ..];

    public static bool IsNegation(string word) => word is "not" or "no" or "never" or "hardly" or "without" or "nothing";

    /// <summary>How many words the phrase takes up if it begins with the first; else -1.</summary>
    private static int LengthAt(ReadOnlySpan<string> words, ReadOnlySpan<string> wanted, Utterance message)
    {
        if (wanted.IsEmpty)
        {
            return 0;
        }

        if (words.IsEmpty)
        {
            return -1;
        }

        var isGap = wanted[0] == Gap;
        var rest = isGap ? LengthAt(words, wanted[1..], message) : -1;
        if (rest >= 0)
        {
            return rest;
        }

        var goesOn = isGap ? words[0] != Utterance.Break : Fits(words[0], wanted[0], message);
        rest = goesOn ? LengthAt(words[1..], isGap ? wanted : wanted[1..], message) : -1;
        return rest < 0 ? -1 : rest + 1;
    }

    private static bool Fits(string word, ReadOnlySpan<char> wanted, Utterance message) => wanted switch
    {
        "#" => char.IsDigit(word[0]),
        ['*', ..] => word.Length > wanted.Length + 1 && word.AsSpan().EndsWith(wanted[1..]),
        [.., '*'] => word.AsSpan().StartsWith(wanted[..^1]),
        _ => wanted.SequenceEqual(word) || (message.Slips.Count > 0 && message.Slips.Contains(word) && IsOneSlipFrom(word, wanted)),
    };

    /// <summary>One letter is wrong, missing, added or swapped, and not the first.</summary>
    public static bool IsOneSlipFrom(ReadOnlySpan<char> word, ReadOnlySpan<char> wanted)
    {
        if (wanted.Length < ShortestSwapped || word[0] != wanted[0])
        {
            return false;
        }

        var same = word.CommonPrefixLength(wanted);
        var isLong = wanted.Length >= ShortestMisspelt;
        word = word[same..];
        wanted = wanted[same..];
        return (word.Length - wanted.Length) switch
        {
            1 => isLong && word[1..].SequenceEqual(wanted),
            -1 => isLong && wanted[1..].SequenceEqual(word),
            0 => (isLong && word[1..].SequenceEqual(wanted[1..]))
                || (word.Length > 1 && word[0] == wanted[1] && word[1] == wanted[0] && word[2..].SequenceEqual(wanted[2..])),
            _ => false,
        };
    }
}
