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

    /// <summary>How many words and breaks the phrase explains; −1 when it isn't there. A tag explains none.</summary>
    /// <param name="phrase">As the book has it.</param>
    /// <param name="message">What the player said.</param>
    /// <param name="forgiving">A long word may have one letter wrong, missing, added or swapped.</param>
    public static int Find(string phrase, Utterance message, bool forgiving = false)
    {
        if (phrase is ['#', not ' ', ..])
        {
            return message.Tags.Contains(phrase) ? 0 : -1;
        }

        var wanted = phrase.Split(' ');
        var words = message.Words.ToArray();
        var isThere = Enumerable.Range(0, words.Length).Any(start => StartsWith(words.AsSpan(start), wanted, forgiving));
        return isThere ? wanted.Count(word => word != Gap) : -1;
    }

    private static bool StartsWith(ReadOnlySpan<string> words, ReadOnlySpan<string> wanted, bool forgiving) => wanted switch
    {
        [] => true,
        _ when words.IsEmpty => false,
        [Gap, .. var rest] => StartsWith(words, rest, forgiving)
            || (words[0] != Utterance.Break && StartsWith(words[1..], wanted, forgiving)),
        [var first, .. var rest] => Fits(words[0], first, forgiving) && StartsWith(words[1..], rest, forgiving),
    };

    private static bool Fits(string word, string wanted, bool forgiving) => wanted switch
    {
        "#" => char.IsDigit(word[0]),
        ['*', ..] => word.Length > wanted.Length + 1 && word.AsSpan().EndsWith(wanted.AsSpan(1..)),
        [.., '*'] => word.AsSpan().StartsWith(wanted.AsSpan(..^1)),
        _ => word == wanted || (forgiving && wanted.Length >= ShortestMisspelt && word[0] == wanted[0] && IsOneSlipFrom(word, wanted)),
    };

    private static bool IsOneSlipFrom(ReadOnlySpan<char> word, ReadOnlySpan<char> wanted)
    {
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
