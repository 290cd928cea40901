using System.Text.RegularExpressions;

namespace Simulation.Companion;

/// <summary>
/// The player's own words, turned round: "my flight got cancelled" gives "your flight got cancelled". Only a short, plain statement
/// is: a clause that isn't surely right to say back is left alone.
/// </summary>
public static partial class Said
{
    private const int Fewest = 3, Most = 9;

    /// <summary>So many words at most stand before the verb: "the woman next door sings".</summary>
    private const int LongestSubject = 4;

    private const StringSplitOptions Pieces = StringSplitOptions.RemoveEmptyEntries;

    /// <summary>How a word is said back. Apostrophes that were left out come in again.</summary>
    private static readonly Dictionary<string, string> Turned = new[]
    {
        "i you", "i'm you're", "im you're", "i've you've", "ive you've", "i'll you'll", "i'd you'd", "am are", "me you", "my your", "mine yours", "myself yourself",
        "we you", "we're you're", "we've you've", "we'll you'll", "we'd you'd", "us you", "our your", "ours yours", "ourselves yourselves",
        "dont don't", "doesnt doesn't", "didnt didn't", "cant can't", "couldnt couldn't", "wont won't", "wouldnt wouldn't", "isnt isn't", "arent aren't",
        "wasnt wasn't", "havent haven't", "hasnt hasn't", "shes she's", "hes he's", "theyre they're", "theres there's", "thats that's", "gonna going to",
        "monday Monday", "tuesday Tuesday", "wednesday Wednesday", "thursday Thursday", "friday Friday", "saturday Saturday", "sunday Sunday",
    }.Select(pair => pair.Split(' ', 2)).ToDictionary(pair => pair[0], pair => pair[1]);

    private static readonly HashSet<string> Subjects = Words(
        "i i'm im i've ive we we're we've my our he he's hes she she's shes they they're theyre it it's there there's theres "
        + "the a an somebody someone nobody everybody everyone his her their some one two three");

    private static readonly HashSet<string> Verbs = Words(
        "is are was were has have can can't cant cannot could couldn't couldnt will won't wont would wouldn't doesn't doesnt don't dont didn't didnt "
        + "isn't isnt aren't arent wasn't wasnt weren't hasn't hasnt haven't havent keeps wants says thinks needs likes lives works makes takes goes comes");

    private static readonly HashSet<string> Past =
    [
        "ate", "became", "began", "bought", "broke", "brought", "built", "came", "caught", "chose", "did", "drank", "drew", "drove", "fell",
        "felt", "flew", "hit", "forgot", "found", "gave", "got", "grew", "had", "heard", "hid", "kept", "knew", "left", "lent", "lost", "made",
        "met", "paid", "ran", "rang", "rode", "said", "sang", "sat", "saw", "sent", "slept", "sold", "spent", "spoke", "stole", "stood",
        "swam", "taught", "thought", "threw", "told", "took", "understood", "went", "woke", "won", "wore", "wrote",
    ];

    /// <summary>They have their verb with them.</summary>
    private static readonly HashSet<string> Contracted = Words("i'm im i've ive we're we've he's hes she's shes they're theyre it's there's theres");

    /// <summary>What somebody thinks and feels sounds like a doubt when it is said back, and so does what is about her.</summary>
    private static readonly HashSet<string> Private = Words(
        "think guess mean know feel felt hope wish wonder believe suppose hate hated swear agree understand thought knew miss missed sorry sure "
        + "you your you're youre yours u ur rivir if what why how who which cause than maybe perhaps bet");

    /// <summary>After "I'm", what somebody does, where they are or what they work as, but never how they are.</summary>
    private static readonly HashSet<string> AfterAm = Words("at in on back here home off out stuck late from going moving a an the");

    private static readonly HashSet<string> Fillers = Words(
        "lol haha hahaha lmao omg ugh tho though btw ngl tbh rn fr actually honestly literally really just kinda basically so very");

    private static readonly HashSet<string> Openers = Words("and but so well anyway then also oh ok okay yeah yes no nah hey hi hm um now today because like");

    /// <summary>None when no clause can be turned round.</summary>
    /// <param name="message">As it was typed.</param>
    /// <param name="isWord">Whether a word is spelled right, and fit to be repeated.</param>
    public static string? Back(string message, Func<string, bool> isWord) => ClauseEnd().Split(message.Replace('’', '\''))
        .Select(clause => clause.Split(' ', Pieces).Where(word => !Fillers.Contains(word.ToLowerInvariant())))
        .Select(words => words.SkipWhile(word => Openers.Contains(word.ToLowerInvariant())).ToArray())
        .Where(words => IsPlain(Array.ConvertAll(words, word => word.ToLowerInvariant()), isWord))
        .Select(Turn)
        .MaxBy(clause => clause.Length);

    public static bool IsPast(string verb) => Past.Contains(verb) || (verb.Length > 3 && verb.EndsWith("ed", StringComparison.Ordinal) && verb is not "need");

    private static HashSet<string> Words(string list) => [.. list.Split(' ', Pieces)];

    private static bool IsPlain(string[] words, Func<string, bool> isWord)
    {
        if (words.Length is < Fewest or > Most
            || !Subjects.Contains(words[0])
            || words.Skip(1).Any(Contracted.Contains)
            || !words.All(word => Turned.ContainsKey(word) || (isWord(word) && !Private.Contains(word))))
        {
            return false;
        }

        var state = words switch
        {
            ["i'm" or "im" or "we're", ..] => words[1],
            ["i", "am" or "was", ..] or ["we", "are" or "were", ..] => words[2],
            _ => null,
        };
        return state is null
            ? words[0] is "i" or "we" || Contracted.Contains(words[0]) || words.Skip(1).Take(LongestSubject).Where(IsVerb).Any()
            : AfterAm.Contains(state) || state.EndsWith("ing", StringComparison.Ordinal);
    }

    /// <summary>The word after "my" or "the" is none: "my glasses".</summary>
    private static bool IsVerb(string word, int at) => Verbs.Contains(word) || IsPast(word) || (at > 0 && word is [.., not 's', 's']);

    private static string Turn(string[] words)
    {
        var said = words.Select((word, at) =>
            Turned.GetValueOrDefault(word.ToLowerInvariant()) ?? (at == 0 || word.All(char.IsUpper) ? word.ToLowerInvariant() : word));
        return string.Join(' ', said).Replace("you was", "you were", StringComparison.Ordinal);
    }

    /// <summary>A new clause begins after a sign, and after "and" with a subject of its own.</summary>
    [GeneratedRegex(@"(?<!\bm(?:r|rs))[.,!?;:…()""\n]+|\s(?:and|but|so|because|cause|bc|while|when)\s+(?=(?:i|i'm|im|he|she|it|they|we|my|the|now|then)\b)", RegexOptions.IgnoreCase)]
    private static partial Regex ClauseEnd();
}
