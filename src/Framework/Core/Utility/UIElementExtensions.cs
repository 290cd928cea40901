/*
 * Builds and styles panel elements through calls that can be chained. The label methods create an
 * element, add it to a container and pass it through the style setters. The public setters, apart
 * from SetBorder, go straight to Set, which applies a change to the element's style and hands the
 * same element back. Later calls in a chain overwrite what earlier ones set on the same property,
 * so their order matters.
 */
using Engine.Numerics;
using Engine.Ui;
using Engine.Ui.Elements;

namespace Kestrum.Utility;

/// <summary>Short forms for building the tester's panels. Each returns the element that it made or changed.</summary>
public static class UIElementExtensions
{
    private const float SmallFontSize = 10f;
    private const float HeaderFontSize = 16f;
    private const float SmallOpacity = 0.65f;
    private const float SidePadding = 4f;
    private const float BubbleSpacing = 5f;

    private static Colour BubbleColour => new(0.35f, 0.35f, 0.35f, 0.35f);

    /// <summary>Without content the label is only made.</summary>
    public static LabelElement AddLabel(this Element? content, string text)
    {
        // The container may be null, as this is an extension method and Add is skipped then; the
        // caller gets a label that it can place itself.
        var label = new LabelElement(text);
        content?.Add(label);
        return label;
    }

    public static LabelElement AddLabelSmall(this Element? content, string text) =>
        content.AddLabel(text).SetFontSize(SmallFontSize).SetOpacity(SmallOpacity).PadSides();

    public static LabelElement AddLabelHeader(this Element? content, string text) => content.AddLabel(text).SetFontSize(HeaderFontSize);

    /// <summary>
    /// The gap is an empty element with nothing but a height. Here the container must not be null,
    /// unlike with the labels.
    /// </summary>
    public static Element AddSpace(this Element content, float height) => content.Add(new Element { Style = { Height = height } });

    /// <summary>Puts the element on a rounded grey plate that cuts off its children.</summary>
    public static T MakeElementBubble<T>(this T content) where T : Element
    {
        content.Style.Background = BubbleColour;
        content.Style.Overflow = Overflow.Hidden;
        // PadSides has to come after SetPadding, which sets all four edges: the padding ends as 5
        // above and below and 4 at the sides. In the other order the sides would be 5 too.
        return content.SetBorderRadius(BubbleSpacing).SetPadding(BubbleSpacing).SetMargin(BubbleSpacing).PadSides();
    }

    public static T SetBorderRadius<T>(this T element, float radius) where T : Element =>
        element.Set(style => style.BorderRadius = new Corners(radius));

    public static T SetPadding<T>(this T element, float padding) where T : Element =>
        element.Set(style => style.Padding = new Edges(padding));

    public static T SetMargin<T>(this T element, float margin) where T : Element => element.Set(style => style.Margin = new Edges(margin));

    /// <summary>
    /// Takes whole widths only and leaves the work to SetBorderWidth.
    /// </summary>
    public static T SetBorder<T>(this T element, int width) where T : Element => element.SetBorderWidth(width);

    public static T SetBorderWidth<T>(this T element, float width) where T : Element =>
        element.Set(style => style.BorderWidth = new Edges(width));

    public static T SetBorderColor<T>(this T element, Colour colour) where T : Element => element.Set(style => style.BorderColour = colour);

    public static T SetOpacity<T>(this T element, float opacity) where T : Element => element.Set(style => style.Opacity = opacity);

    public static LabelElement SetFontSize(this LabelElement label, float size) => label.Set(style => style.FontSize = size);

    public static LabelElement SetColor(this LabelElement label, Colour colour) => label.Set(style => style.TextColour = colour);

    /// <summary>
    /// Replaces the left and right padding and carries the top and bottom over from the current
    /// value.
    /// </summary>
    private static T PadSides<T>(this T element) where T : Element =>
        element.Set(static style => style.Padding = style.Padding with { Left = SidePadding, Right = SidePadding });

    /// <summary>
    /// Returns the element as its own type T, not as Element, so that a label can still take
    /// SetFontSize or SetColor further down the chain.
    /// </summary>
    private static T Set<T>(this T element, Action<ElementStyle> change) where T : Element
    {
        change(element.Style);
        return element;
    }
}
