/*
 * Each word of an item gives a list of choices, and the lists are multiplied from left to right.
 * Define stores a list already expanded, so an item can draw only on names defined before it.
 */
using Simulation.Companion;

namespace ContentBuild.Companion;

/// <summary>Multiplies an author's short forms out into plain <see cref="Phrase"/>s, spelled as messages will be.</summary>
internal sealed class PhraseLists(IReadOnlyDictionary<string, string> spellings)
{
    private readonly Dictionary<string, List<string>> _named = [];

    public void Define(string name, string[] items) => _named[name] = Expand(items);

    /// <summary>"@name" is any phrase of that list, "a/b" either word.</summary>
    public List<string> Expand(string[] items) =>
        items is [] ? throw new FormatException("The list is empty.") : [.. items.SelectMany(Expand)];

    private IEnumerable<string> Expand(string item) => item.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(Choices)
        .Aggregate((heads, tails) => [.. heads.SelectMany(_ => tails, (head, tail) => $"{head} {tail}".Trim())])
        .Select(phrase => phrase is "" ? throw new FormatException($"Nothing is left of \"{item}\" once it is spelled.") : phrase);

    private List<string> Choices(string word) => word switch
    {
        _ when word.Contains('/', StringComparison.Ordinal) => [.. word.Split('/').SelectMany(choice => Choices(choice) is not [""] and var choices
            ? choices
            : throw new FormatException($"\"{choice}\" counts as nothing, so \"{word}\" would be no choice."))],
        ['@', .. var name] => _named.GetValueOrDefault(name) ?? throw new FormatException($"No \"words {name}:\" comes before this line."),
        Phrase.Gap or Utterance.Break or ['#' or '*', ..] or [.., '*'] => [word],
        _ => [string.Join(' ', Utterance.Split(word, spellings))],
    };
}
