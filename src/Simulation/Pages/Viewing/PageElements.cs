using Engine.Runtime;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;
using Simulation.Pages.Reading;

namespace Simulation.Pages.Viewing;

/// <summary>Makes the engine's elements for the nodes of a page.</summary>
internal static class PageElements
{
    private const int RehearsedInFrame = 6;

    /// <param name="made">Is shown each element with its node, parents first.</param>
    public static Element Build(PageNode node, Action<Element, PageNode> made)
    {
        var element = node switch
        {
            { Text: { } text } => new LabelElement(text) { Markup = true },
            { Picture: { } picture } => new PictureElement(picture.Source),
            { Scrolls: true } => new ScrollViewElement(),
            _ => new Element(),
        };
        element.Name = node.Id ?? "";
        foreach (var declaration in node.Style)
        {
            Apply(declaration, ArrangesChildren(declaration) ? element.Content : element);
        }

        made(element, node);
        foreach (var child in node.Children)
        {
            element.Add(Build(child, made));
        }

        return element;
    }

    /// <summary>The first use of a property has the runtime compile its reader, which for a whole page is too much for one frame.</summary>
    public static async Task RehearseAsync(PageNode page)
    {
        var rehearsed = Session.State<Rehearsed>().Properties;
        var scratch = new Element();
        foreach (var some in DeclarationsOf(page).Where(declaration => rehearsed.Add(declaration.Split(':')[0])).Chunk(RehearsedInFrame))
        {
            Array.ForEach(some, declaration => Apply(declaration, scratch));
            await Frames.Next();
        }
    }

    private static IEnumerable<string> DeclarationsOf(PageNode node) => node.Style.Concat(node.Children.SelectMany(DeclarationsOf));

    /// <summary>In a box that scrolls, these belong to what moves.</summary>
    private static bool ArrangesChildren(string declaration) => declaration.Split('-', ':')
        is ["padding" or "gap" or "justify", ..] or ["flex", "direction" or "wrap", ..] or ["align", "items", ..];

    private static void Apply(string declaration, Element element)
    {
        try
        {
            element.Style.Apply(declaration);
        }
        catch (FormatException)
        {
            // As in a browser, a value that isn't understood costs only itself.
        }
    }

    private sealed class Rehearsed
    {
        public HashSet<string> Properties { get; } = [];
    }
}
