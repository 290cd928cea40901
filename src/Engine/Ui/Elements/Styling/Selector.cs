/*
 * Parses a selector into a chain and tests elements against it. Parse reads from left to right, so
 * the last word becomes the returned selector and each one points to the word before it through
 * _outer. Matches tests the element itself and then looks among its ancestors for the rest of the
 * chain. DependsOn tells whether a change of state could matter to the same chain.
 */
using System.Text.RegularExpressions;

namespace Engine.Ui.Elements.Styling;

/// <summary>
/// Chooses elements: "Tag#name.class:state", with what must lie around them before a blank (at any depth) or a "&gt;" (directly).
/// It is a chain from the chosen element outwards.
/// </summary>
internal sealed partial class Selector
{
    private readonly List<string> _classes = [];
    private string? _tag;
    private string? _name;
    private ElementState _states;
    private Selector? _outer;
    /// <summary>
    /// Whether _outer must match the direct parent, not just some ancestor.
    /// </summary>
    private bool _outerIsParent;

    /// <summary>Of two rules the higher wins: names count before classes and states, and those before tags.</summary>
    public int Specificity { get; private set; }

    /// <exception cref="FormatException">With a sentence for the author.</exception>
    public static Selector Parse(string text)
    {
        Selector? selector = null;
        var isChild = false;
        foreach (var word in StyleWords.Words(text.Replace(">", " > ", StringComparison.Ordinal)))
        {
            // A ">" at the start or after another one fails this test, goes on to Read and is
            // refused there as no selector.
            if (word == ">" && selector is not null && !isChild)
            {
                isChild = true;
                continue;
            }

            // Starting from the outer specificity makes the last selector hold the sum of the
            // chain: "Panel > Button.big" has 1 + 1 + 100 = 102.
            selector = new Selector { _outer = selector, _outerIsParent = isChild, Specificity = selector?.Specificity ?? 0 };
            selector.Read(word);
            isChild = false;
        }

        // Refuses a text without words, and one that ends in ">".
        return selector is null || isChild ? throw new FormatException($"\"{text}\" does not say which elements it means.") : selector;
    }

    public bool Matches(Element element)
    {
        if (!element.Is(_states) || !Names(element))
        {
            return false;
        }

        // For a direct parent the loop ends after one round. Otherwise each ancestor is tried,
        // since a nearer one may fit its own word while the chain beyond it fails.
        for (var above = element.Parent; _outer is not null && above is not null; above = _outerIsParent ? null : above.Parent)
        {
            if (_outer.Matches(above))
            {
                return true;
            }
        }

        // Without an outer selector the loop is skipped and this is a match; with one, no ancestor
        // fitted.
        return _outer is null;
    }

    /// <summary>Whether that state of the element can change what is chosen.</summary>
    public bool DependsOn(Element element, ElementState state) =>
        ((_states & state) != 0 && Names(element)) || _outer?.DependsOn(element, state) == true;

    /// <summary>
    /// Both groups share one name, so the captures hold the tag and the other pieces in written
    /// order. A "*" is not captured and adds nothing to the specificity.
    /// </summary>
    [GeneratedRegex(@"^(\*|(?<piece>[A-Za-z][\w-]*))?(?<piece>[.#:][A-Za-z_][\w-]*)*$")]
    private static partial Regex Compound();

    /// <summary>
    /// Leaves the states out, so that DependsOn can ask about a state the element doesn't have at
    /// the moment. Tags ignore case; the name is compared exactly.
    /// </summary>
    private bool Names(Element element)
    {
        foreach (var name in _classes)
        {
            if (!element.HasClass(name))
            {
                return false;
            }
        }

        return (_name is null || _name == element.Name) && (_tag is null || _tag.Equals(element.Tag, StringComparison.OrdinalIgnoreCase));
    }

    private void Read(string word)
    {
        if (Compound().Match(word) is not { Success: true } match)
        {
            throw new FormatException($"\"{word}\" is no selector like Tag, #name, .class or .class:hover.");
        }

        foreach (var piece in match.Groups["piece"].Captures.Select(capture => capture.Value))
        {
            // "Button.big:hover" comes to 1 + 100 + 100 = 201, well below the 10,000 of a single
            // name.
            Specificity += piece[0] switch { '#' => 10_000, '.' or ':' => 100, _ => 1 };
            switch (piece[0])
            {
                case '#':
                    _name = piece[1..];
                    break;
                case '.':
                    _classes.Add(piece[1..]);
                    break;
                case ':':
                    // States add up, and Matches asks for them together. "None" would parse as a
                    // state too, but is refused because it asks for nothing.
                    _states |= Enum.TryParse<ElementState>(piece[1..], ignoreCase: true, out var state) && state != ElementState.None
                        ? state
                        : throw new FormatException($"\"{piece}\" is none of :hover, :active, :focus, :checked, :disabled.");
                    break;
                default:
                    _tag = piece;
                    break;
            }
        }
    }
}
