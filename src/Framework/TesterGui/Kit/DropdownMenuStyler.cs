using Engine.Numerics;
using Engine.Ui;
using Engine.Ui.Elements;
using Engine.Ui.Elements.Controls;

namespace Kestrum.TesterGui;

/// <summary>Gives the open menu of a drop-down the kit's look, whatever the document's style sheet says.</summary>
internal static class DropdownMenuStyler
{
    private const float MarkSize = 14f;

    private static Edges ItemPadding => new(4f, 0f, 4f, 0f);

    public static void Apply(DropDownElement field)
    {
        if (field.Document.Alive()?.Root?.Children is not [_, var menu]
            || menu.Find<Element>(withClass: DropDownMenu.ListClass) is not { } list)
        {
            return;
        }

        list.Style.PaddingTop = list.Style.PaddingBottom = 0f;
        list.Style.Background = new Colour(0f, 0.15f, 0.07f);
        foreach (var item in menu.FindAll<Element>(withClass: DropDownMenu.ItemClass))
        {
            StyleItem(item);
        }
    }

    private static void StyleItem(Element item)
    {
        var style = item.Style;
        style.TextColour = Colour.White;
        style.Margin = default;
        style.Padding = ItemPadding;
        style.BorderWidth = new Edges(1f);
        style.BorderLeftColour = style.BorderRightColour = new Colour(0.5f, 0.5f, 0.5f);
        style.BorderTopColour = style.BorderBottomColour = new Colour(0.5f, 0.5f, 0.5f, 0.5f);
        if (item.Find<LabelElement>()?.Style is { } label)
        {
            label.Margin = default;
            label.Padding = ItemPadding;
        }

        if (item.Find<MarkElement>()?.Style is { } mark)
        {
            mark.MinWidth = mark.MinHeight = mark.Width = mark.Height = MarkSize;
            mark.MarginLeft = 2f;
            mark.PictureTint = Colour.White;
        }
    }
}
