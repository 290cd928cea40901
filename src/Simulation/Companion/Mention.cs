using System.Text.RegularExpressions;

namespace Simulation.Companion;

/// <summary>
/// Finds a thing that a message names, as she would say it back: "my uncle has a parrot" gives "a parrot", "I like samba" gives "samba".
/// Without a grammar, the end of a name is sure only before a small word, a verb's past or the end of the clause.
/// </summary>
public static partial class Mention
{
    private const StringSplitOptions Pieces = StringSplitOptions.RemoveEmptyEntries;

    /// <summary>The best first: what is new to the conversation has "a", and people are seldom the point of a sentence.</summary>
    private static readonly string[] Determiners = ["a", "an", "my", "our", "those", "these", "the", "his", "her"];

    /// <summary>They name no thing, or one that is odd to hear back.</summary>
    private static readonly HashSet<string> Vague = Words(
        "lot bit little few while same best most way one other last first next whole thing day week month year time times minute minutes "
        + "second hour hours morning evening night afternoon moment kind sort couple point rest end only own real "
        + "mum mom dad mother father sister brother wife husband son daughter kid kids child friend friends boss girlfriend boyfriend uncle "
        + "aunt cousin grandma grandpa neighbour neighbor teacher guy man woman girl boy lady head life fault problem question answer idea");

    /// <summary>A name ends before them.</summary>
    private static readonly HashSet<string> Small = Words(
        "is was are were has have had will would can could just keeps does did do now too here there yet though lol of off out up down about "
        + "or because when while where who which in on at to for with from by and but than that this so today tomorrow tonight yesterday "
        + "again last next i you he she it we they my me him her us them looks smells sounds says tastes like without after before until "
        + "maybe perhaps every all if not still always never really very till since say mean do go come get look work taste cost need want know think make take");

    /// <summary>What follows them is a thing even without an article.</summary>
    private static readonly HashSet<string> Tellers = Words(
        "like love enjoy hate prefer play played playing learning eating making cooking baking ordered thinking got bought eat ate drinking");

    public static string? In(string message) => Clause().Split(message.ToLowerInvariant())
        .Select(clause => clause.Split(' ', Pieces))
        .SelectMany(words => words.Select((_, at) => At(words, at)))
        .OfType<(int Order, string Name)>()
        .OrderBy(thing => thing.Order)
        .Select(thing => thing.Name)
        .FirstOrDefault();

    /// <summary>The thing of hers that the player takes up: "cable" in "Which cable?" after "The dog lies on my cable".</summary>
    public static string? Again(string message, string herLast) => TakenUp().Matches(herLast)
        .Select(match => match.Groups[1].Value)
        .FirstOrDefault(word => !Vague.Contains(word) && !Small.Contains(word) && Regex.IsMatch(message, $@"\b{word}\b", RegexOptions.IgnoreCase));

    private static HashSet<string> Words(string list) => [.. list.Split(' ', Pieces)];

    private static (int Order, string Name)? At(string[] words, int at)
    {
        var order = Array.IndexOf(Determiners, words[at]);
        var isBare = order < 0 && Tellers.Contains(words[at]);
        var name = words[(at + 1)..].TakeWhile(word => !EndsName(word)).ToArray();
        var isVerbLast = name is [_, [.., not 's', 's']] || Determiners.Contains(words.ElementAtOrDefault(at + 3));
        if (name is [var noun, _] && isVerbLast)
        {
            name = [noun]; // "a plane lands", "my ears ring a little"
        }

        if ((order < 0 && !isBare) || name.Length is 0 or > 2 || (isBare && name.Length > 1) || name.Any(word => Vague.Contains(word) || word.Length < 3))
        {
            return null;
        }

        var determiner = words[at] switch
        {
            "my" or "our" => "your ",
            _ when isBare => "",
            _ => words[at] + " ",
        };
        return (isBare ? Determiners.Length : order, determiner + string.Join(' ', name));
    }

    private static bool EndsName(string word) => Small.Contains(word) || Determiners.Contains(word) || Said.IsPast(word) || !Letters().IsMatch(word);

    [GeneratedRegex(@"\b(?:an?|the|my|your|his|her|their|some|no|two|three)\s+(?:[a-z]+\s+)?([a-z]{3,})\b")]
    private static partial Regex TakenUp();

    [GeneratedRegex(@"[.,!?;:…()""]+")]
    private static partial Regex Clause();

    [GeneratedRegex(@"^[\p{L}'’-]+$")]
    private static partial Regex Letters();
}
