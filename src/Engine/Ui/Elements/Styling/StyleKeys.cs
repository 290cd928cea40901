/*
 * Registers the style properties in one table when the class is initialised. Each field calls Key,
 * which hands out the next index and enters the property under its sheet name. Declaration finds
 * keys by name, and Cascade keeps an element's values in an array by index. A null default marks a
 * property that can be unset, which the text properties use to ask the elements further out.
 */
using Engine.Text;
using Engine.Ui.Painting;
using static Engine.Ui.Elements.Styling.StyleWords;

namespace Engine.Ui.Elements.Styling;

/// <summary>Every property of a style: its name in a sheet, its default, what a change touches, and how a sheet writes it.</summary>
internal static class StyleKeys
{
    // First, since the fields below enter themselves into it.
    private static readonly Dictionary<string, StyleKey> ByName = [];

    /// <summary>
    /// "flex" and "block" mean the same here: the element is shown.
    /// </summary>
    public static readonly StyleKey<bool> Displayed =
        Key("display", true, StyleEffect.Presence, Choice(("flex", true), ("block", true), ("none", false)));
    public static readonly StyleKey<FlexDirection> Direction = Key(
        "flex-direction", FlexDirection.Column, StyleEffect.Layout, Choice(("column", FlexDirection.Column), ("row", FlexDirection.Row)));
    /// <summary>
    /// Concerns the children of an element; the wrapping of text is WrapsText.
    /// </summary>
    public static readonly StyleKey<bool> Wraps = Key("flex-wrap", false, StyleEffect.Layout, Choice(("wrap", true), ("nowrap", false)));
    public static readonly StyleKey<FlexAlign> AlignItems = Key("align-items", FlexAlign.Stretch, StyleEffect.Layout, Align);
    public static readonly StyleKey<FlexAlign?> AlignSelf = Key<FlexAlign?>("align-self", null, StyleEffect.Layout, OrAuto(Align));
    /// <summary>
    /// The class name is needed, since the field Justify hides the imported method within this
    /// class.
    /// </summary>
    public static readonly StyleKey<FlexJustify> Justify =
        Key("justify-content", FlexJustify.Start, StyleEffect.Layout, StyleWords.Justify);
    public static readonly StyleKey<float> Gap = Key("gap", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> Grow = Key("flex-grow", 0f, StyleEffect.Layout, Amount);
    /// <summary>
    /// The number is reduced to yes or no: "0" gives false, "2" gives true, and null remains for an
    /// element that doesn't say.
    /// </summary>
    public static readonly StyleKey<bool?> Shrinks = Key<bool?>("flex-shrink", null, StyleEffect.Layout, text => Amount(text) > 0f);
    /// <summary>
    /// Null stands for no length given, which differs from a length of 0. Length.Parse also lets
    /// these keys hold percentages.
    /// </summary>
    public static readonly StyleKey<Length?> Width = Key<Length?>("width", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> Height = Key<Length?>("height", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> MinWidth = Key<Length?>("min-width", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> MinHeight = Key<Length?>("min-height", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> MaxWidth = Key<Length?>("max-width", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> MaxHeight = Key<Length?>("max-height", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<bool> IsAbsolute =
        Key("position", false, StyleEffect.Layout, Choice(("absolute", true), ("relative", false)));
    public static readonly StyleKey<Length?> Top = Key<Length?>("top", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> Right = Key<Length?>("right", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> Bottom = Key<Length?>("bottom", null, StyleEffect.Layout, OrAuto(Length.Parse));
    public static readonly StyleKey<Length?> Left = Key<Length?>("left", null, StyleEffect.Layout, OrAuto(Length.Parse));
    /// <summary>
    /// The type argument is spelled out so that 0f converts to a Length of 0 units. Margins can be
    /// percentages, while paddings and border widths are plain floats and can't carry one.
    /// </summary>
    public static readonly StyleKey<Length> MarginTop = Key<Length>("margin-top", 0f, StyleEffect.Layout, Length.Parse);
    public static readonly StyleKey<Length> MarginRight = Key<Length>("margin-right", 0f, StyleEffect.Layout, Length.Parse);
    public static readonly StyleKey<Length> MarginBottom = Key<Length>("margin-bottom", 0f, StyleEffect.Layout, Length.Parse);
    public static readonly StyleKey<Length> MarginLeft = Key<Length>("margin-left", 0f, StyleEffect.Layout, Length.Parse);
    public static readonly StyleKey<float> PaddingTop = Key("padding-top", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> PaddingRight = Key("padding-right", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> PaddingBottom = Key("padding-bottom", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> PaddingLeft = Key("padding-left", 0f, StyleEffect.Layout, Units);
    /// <summary>
    /// Border widths redo the layout, but the border colours below need no more than painting.
    /// </summary>
    public static readonly StyleKey<float> BorderTopWidth = Key("border-top-width", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> BorderRightWidth = Key("border-right-width", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> BorderBottomWidth = Key("border-bottom-width", 0f, StyleEffect.Layout, Units);
    public static readonly StyleKey<float> BorderLeftWidth = Key("border-left-width", 0f, StyleEffect.Layout, Units);
    /// <summary>
    /// The enum is reached through its namespace, because the field Overflow hides it in here; the
    /// same goes for PictureFit.
    /// </summary>
    public static readonly StyleKey<Overflow> Overflow =
        Key("overflow", Elements.Overflow.Visible, StyleEffect.Layout, Clipping);
    public static readonly StyleKey<Colour> BorderTopColour = Key("border-top-color", Colour.Clear, StyleEffect.Paint, Paint);
    public static readonly StyleKey<Colour> BorderRightColour = Key("border-right-color", Colour.Clear, StyleEffect.Paint, Paint);
    public static readonly StyleKey<Colour> BorderBottomColour = Key("border-bottom-color", Colour.Clear, StyleEffect.Paint, Paint);
    public static readonly StyleKey<Colour> BorderLeftColour = Key("border-left-color", Colour.Clear, StyleEffect.Paint, Paint);
    public static readonly StyleKey<Corners> BorderRadius = Key<Corners>("border-radius", default, StyleEffect.Paint, Radii);
    public static readonly StyleKey<Colour> OutlineColour = Key("outline-color", Colour.Clear, StyleEffect.Paint, Paint);
    public static readonly StyleKey<Colour> Background = Key("background-color", Colour.Clear, StyleEffect.Paint, Paint);
    /// <summary>
    /// Touches the layout because PictureElement takes its size from the picture.
    /// </summary>
    public static readonly StyleKey<IPictureSource?> Picture = Key<IPictureSource?>("background-image", null, StyleEffect.Layout, Image);
    public static readonly StyleKey<PictureFit> PictureFit = Key("background-size", Painting.PictureFit.Stretch, StyleEffect.Paint, Fit);
    /// <summary>
    /// The lambda turns the Colour into a nullable one; the method itself doesn't convert to a
    /// function that returns a nullable struct.
    /// </summary>
    public static readonly StyleKey<Colour?> PictureTint = Key<Colour?>("tint-color", null, StyleEffect.Paint, text => Paint(text));
    public static readonly StyleKey<bool> Pixelated =
        Key("image-rendering", false, StyleEffect.Paint, Choice(("pixelated", true), ("auto", false)));
    public static readonly StyleKey<float> Opacity = Key("opacity", 1f, StyleEffect.Paint, Amount);
    /// <summary>
    /// Counts as paint, so a change of scale does not lay the element out again.
    /// </summary>
    public static readonly StyleKey<float> Scale = Key("scale", 1f, StyleEffect.Paint, Amount);
    /// <summary>
    /// Null keeps "no colour given" apart from a colour that was set to clear.
    /// </summary>
    public static readonly StyleKey<Colour?> TextColour = Key<Colour?>("color", null, StyleEffect.Paint, text => Paint(text));
    /// <summary>
    /// A change reaches the whole branch, since labels below read the inherited font. If no element
    /// sets one, the label takes that of the typography's default style.
    /// </summary>
    public static readonly StyleKey<Font?> Font = Key<Font?>("font-family", null, StyleEffect.Branch, Typeface);
    public static readonly StyleKey<float?> FontSize = Key<float?>("font-size", null, StyleEffect.Branch, text => Units(text));
    /// <summary>
    /// Three states are needed: null asks the elements above, while "normal" gives false and so
    /// ends a bold set further out.
    /// </summary>
    public static readonly StyleKey<bool?> Bold =
        Key<bool?>("font-weight", null, StyleEffect.Branch, Choice<bool?>(("bold", true), ("normal", false)));
    public static readonly StyleKey<bool?> Italic =
        Key<bool?>("font-style", null, StyleEffect.Branch, Choice<bool?>(("italic", true), ("normal", false)));
    public static readonly StyleKey<TextAlign?> TextAlign =
        Key<TextAlign?>("text-align", null, StyleEffect.Branch, text => TextSide(text));
    /// <summary>
    /// A label wraps where this is unset all the way up; "nowrap" lets its text overflow.
    /// </summary>
    public static readonly StyleKey<bool?> WrapsText =
        Key<bool?>("white-space", null, StyleEffect.Branch, Choice<bool?>(("normal", true), ("nowrap", false)));

    /// <summary>
    /// Complete once the fields above are initialised. Cascade sizes its arrays by it, so each
    /// key's index must stay below it.
    /// </summary>
    public static int Count => ByName.Count;

    /// <summary>
    /// Names must match in case. An unknown one gives null, which Declaration turns into an error
    /// for the sheet's author.
    /// </summary>
    public static StyleKey? Named(string name) => ByName.GetValueOrDefault(name);

    private static StyleKey<T> Key<T>(string name, T fallback, StyleEffect effect, Func<string, T> parse)
    {
        // The count before adding is the index, so the first key gets 0, the next 1, without gaps.
        // Moving a field changes the indices, which is harmless as long as they aren't stored
        // beyond the run.
        var key = new StyleKey<T>(ByName.Count, fallback, effect, parse);
        // Add throws on a name already taken, so a duplicate property makes the initialisation of
        // the class fail.
        ByName.Add(name, key);
        return key;
    }
}
