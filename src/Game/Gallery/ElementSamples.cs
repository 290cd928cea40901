/*
 * Builds a sample page in code each time the component is enabled: a list of the framework's
 * modules, then boxes that show borders, opacity and clipping. OnEnabled sets the text colour on
 * the document's root and passes that root to AddModules and AddBoxes, which append to it in turn,
 * so the order of calls is the order on the page.
 */
using Engine.Ui.Elements;
using Kestrum.ModuleInfo;
using Kestrum.Utility;

namespace Game.Gallery;

/// <summary>Fills the document before it on the same object with what the framework's element helpers can do.</summary>
internal sealed class ElementSamples : Component
{
    public required UiDocument Document { get; set; }

    public Colour Ink { get; set; } = Colour.White;

    public Colour Accent { get; set; } = Colour.White;

    protected override void OnEnabled()
    {
        // A document without a root at this moment is left empty, and nothing tries again before
        // the next enabling.
        if (Document.Root is { } root)
        {
            root.Style.TextColour = Ink;
            AddModules(root);
            root.AddSpace(12);
            AddBoxes(root);
        }
    }

    private static Element AddRow(Element parent) => parent.Add(new Element { Style = { Direction = FlexDirection.Row } });

    private void AddModules(Element root)
    {
        root.AddLabelHeader("Modules");
        root.AddLabelSmall(
            "Built in code, a row a module. A small label like this one wraps at the width that it is given, and the rest moves down.");
        foreach (var module in CoreModuleInfo.ModulesSorted)
        {
            var row = AddRow(root).MakeElementBubble();
            // Growing takes up the row's spare width, which pushes the version to the far end.
            row.AddLabel(module.displayName).Style.Grow = 1;
            row.AddLabel(module.version).SetColor(Accent);
        }
    }

    private void AddBoxes(Element root)
    {
        root.AddLabelHeader("Boxes");
        var borders = AddRow(root);
        foreach (var (width, radius) in new[] { (0.5f, 0f), (2f, 6f), (4f, 16f) })
        {
            borders.AddLabel(Invariant($"Border {width}\nRadius {radius}"))
                .SetMargin(5).SetPadding(8).SetBorderWidth(width).SetBorderColor(Accent).SetBorderRadius(radius).Style.Grow = 1;
        }

        // The inner bubble is a child of the faded one, so it shows at 0.5 × 0.6 = 0.3.
        var faded = root.Add(new Element()).MakeElementBubble().SetOpacity(0.5f);
        faded.AddLabel("Opacity multiplies down,");
        faded.Add(new Element()).MakeElementBubble().SetOpacity(0.6f).AddLabel("so this is fainter still.");

        // The fixed height is what makes the four lines overflow; without it the bubble would grow
        // to hold them.
        var cut = root.Add(new Element { Style = { Height = 44 } }).MakeElementBubble();
        cut.AddLabel("A bubble with a height of its own\ncuts off the lines\nthat don't fit into it,\nlike this one.");
    }
}
