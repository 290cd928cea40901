/*
 * Turns single values of a style sheet into enums, numbers, colours, corners and assets. The
 * keyword properties are parsers built by Choice, and OrAuto wraps another parser; the remaining
 * methods parse directly. Failures are thrown as FormatException, which StyleSheetReader catches
 * around each piece that it reads and records as a problem.
 */
using Engine.Text;
using Engine.Ui.Painting;

namespace Engine.Ui.Elements.Styling;

/// <summary>Reads the values of a style sheet. What can't be read throws a <see cref="FormatException"/> with a sentence.</summary>
internal static class StyleWords
{
    /// <summary>
    /// Built anew at each read of the property, as are the other keyword parsers.
    /// </summary>
    public static Func<string, FlexAlign> Align =>
        Choice(("stretch", FlexAlign.Stretch), ("flex-start", FlexAlign.Start), ("center", FlexAlign.Centre), ("flex-end", FlexAlign.End));

    public static Func<string, FlexJustify> Justify => Choice(
        ("flex-start", FlexJustify.Start),
        ("center", FlexJustify.Centre),
        ("flex-end", FlexJustify.End),
        ("space-between", FlexJustify.SpaceBetween));

    public static Func<string, Overflow> Clipping => Choice(("visible", Overflow.Visible), ("hidden", Overflow.Hidden));

    public static Func<string, PictureFit> Fit =>
        Choice(("stretch", PictureFit.Stretch), ("contain", PictureFit.KeepAspect), ("cover", PictureFit.Cover));

    public static Func<string, TextAlign> TextSide =>
        Choice(("left", TextAlign.Left), ("center", TextAlign.Centre), ("right", TextAlign.Right));

    /// <summary>
    /// Compares exactly, case included, and takes the first match. With "left", "center" and
    /// "right", the text "Left" throws and the message lists the three words.
    /// </summary>
    public static Func<string, T> Choice<T>(params (string Word, T Value)[] choices) => text =>
        Array.FindIndex(choices, choice => choice.Word == text) is >= 0 and var index
            ? choices[index].Value
            : throw new FormatException($"\"{text}\" is none of {string.Join(", ", choices.Select(choice => choice.Word))}.");

    /// <summary>
    /// Only the exact word "auto" gives null; other text goes to the inner parser, whose exception
    /// passes through.
    /// </summary>
    public static Func<string, T?> OrAuto<T>(Func<string, T> parse) where T : struct => text => text == "auto" ? null : parse(text);

    /// <summary>
    /// NaN fails the comparison with 0, so it is refused along with negative and infinite numbers.
    /// </summary>
    public static float Amount(string text) => ValueText.Number(text) is >= 0f and < float.PositiveInfinity and var amount
        ? amount
        : throw new FormatException($"\"{text}\" should be 0 or more.");

    /// <summary>
    /// "50%" is refused even though Length can hold it, because the result is a bare float that
    /// could not carry the percent sign.
    /// </summary>
    public static float Units(string text) => Length.Parse(text) is { IsPercent: false, Value: >= 0f and var units }
        ? units
        : throw new FormatException($"\"{text}\" should be 0 or more, and no percentage.");

    /// <summary>As in any document, and also "#RGB" and "transparent".</summary>
    public static Colour Paint(string text) => text switch
    {
        "transparent" => Colour.Clear,
        ['#', var red, var green, var blue] => Colour.FromHex($"#{red}{red}{green}{green}{blue}{blue}"),
        _ => Palette.Parse(text),
    };

    /// <summary>
    /// Each word passes Units before the count is looked at, so "4 x" complains about "x" and "4 8"
    /// about the number of radii. Blank text gives no words and throws too.
    /// </summary>
    public static Corners Radii(string text) => Array.ConvertAll(Words(text), Units) switch
    {
        [var all] => new(all),
        [var topLeft, var topRight, var bottomRight, var bottomLeft] => new(topLeft, topRight, bottomRight, bottomLeft),
        _ => throw new FormatException($"\"{text}\" should be one radius or four (from the top left, clockwise)."),
    };

    /// <summary>
    /// Null means that no picture is wanted; one that can't be found throws instead.
    /// </summary>
    public static IPictureSource? Image(string text) => text == "none" ? null : Load<Sprite>(text, "picture");

    /// <summary>
    /// Has no word for nothing: "none" would be looked up as an address.
    /// </summary>
    public static Font? Typeface(string text) => Load<Font>(text, "font");

    /// <summary>
    /// A null separator splits at any white space, and runs of it leave no empty words.
    /// </summary>
    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static T Load<T>(string text, string kind) where T : Asset
    {
        // Both url("a.png") and "a.png" come down to a.png. The brackets go first, since the
        // quotes stand inside them.
        var address = (text is ['u', 'r', 'l', '(', .. var inner, ')'] ? inner : text).Trim('"', '\'');
        return Assets.Load<T>(address) ?? throw new FormatException($"There is no {kind} at \"{address}\".");
    }
}
