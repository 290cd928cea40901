using AngleSharp.Css.Dom;
using AngleSharp.Css.Parser;
using AngleSharp.Dom;

namespace Simulation.Pages.Reading;

/// <summary>Which declarations of a page's sheets hold for an element. Inheriting is left to the engine's elements.</summary>
internal sealed class PageCascade
{
    // The parser recurses into every bracket, and a stack overflow can't be caught.
    private const int MostBrackets = 400;

    // Matching goes back and tries again at each combinator and inside each :has(): among the ancestors, and for ~ among all siblings.
    private const int MostSelectorParts = 4;
    private const double MostWork = 50e6;

    private const string BrowserSheet = """
        body { margin: 8px; color: #000000; font-size: 16px; background-color: #ffffff }
        h1 { font-size: 32px; font-weight: bold; margin: 21px 0 }
        h2 { font-size: 24px; font-weight: bold; margin: 20px 0 }
        h3 { font-size: 19px; font-weight: bold; margin: 19px 0 }
        p, ul, ol { margin: 16px 0 }
        """;

    private readonly CssParser _parser = new(new CssParserOptions { IsIncludingUnknownDeclarations = true });
    private readonly ICssStyleRule[] _browserRules;
    private readonly ICssStyleRule[] _pageRules;
    private readonly string[] _selectors;
    private double _work;

    public PageCascade(IDocument document)
    {
        _browserRules = RulesOf(BrowserSheet);
        _pageRules = RulesOf(string.Join('\n', document.GetElementsByTagName("style").Select(style => style.TextContent)));
        _selectors = [.. _pageRules.SelectMany(rule => rule.SelectorText.Split(','))];
    }

    /// <summary>By property, short forms taken apart.</summary>
    public Dictionary<string, string> ValuesOf(IElement element)
    {
        Spend(depth: element.GetAncestors().Count());
        var inline = element.GetAttribute("style") is { } text ? _parser.ParseDeclaration(Shallow(text)) : null;
        var declared = Matching(_browserRules, element).Concat(Matching(_pageRules, element)).Concat(inline?.AsEnumerable() ?? []);
        var values = new Dictionary<string, string>();
        foreach (var property in declared.OrderBy(property => property.IsImportant))
        {
            values[property.Name] = property.Value;
        }

        return values;
    }

    private static IEnumerable<ICssProperty> Matching(ICssStyleRule[] rules, IElement element) => rules
        .Select(rule => (Rule: rule, Matches: rule.TryMatch(element, null, out var specificity), Specificity: specificity))
        .Where(tried => tried.Matches)
        .OrderBy(tried => tried.Specificity)
        .SelectMany(tried => tried.Rule.Style);

    private static string Shallow(string css) =>
        css.Count(letter => letter is '(' or '{' or '[') <= MostBrackets ? css : throw new PageException("Its style sheet is too large.");

    private static bool IsCheap(string? selectors) => selectors is not null
        && selectors.AsSpan().IndexOfAny("([~") < 0
        && selectors.Split(',').All(selector => PartsOf(selector) <= MostSelectorParts);

    private static int PartsOf(string selector) => selector.Split([' ', '>', '+'], StringSplitOptions.RemoveEmptyEntries).Length;

    /// <summary>Counts the letters that matching one element may have to compare.</summary>
    private void Spend(int depth)
    {
        _work += _selectors.Sum(selector => selector.Length * Math.Pow(depth, PartsOf(selector) - 1));
        if (_work > MostWork)
        {
            throw new PageException("Its style sheet is too intricate.");
        }
    }

    private ICssStyleRule[] RulesOf(string css) =>
        [.. _parser.ParseStyleSheet(Shallow(css)).Rules.OfType<ICssStyleRule>().Where(rule => IsCheap(rule.SelectorText))];
}
