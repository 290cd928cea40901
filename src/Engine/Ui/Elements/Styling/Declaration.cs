/*
 * Turns one line of a sheet into declarations whose values are already parsed. Read splits name
 * from value and spreads short forms over the four sides; each resulting name is looked up in
 * StyleKeys, whose key parses the text. A bad name or value therefore fails here and not when the
 * style is applied.
 */
namespace Engine.Ui.Elements.Styling;

/// <summary>One property with its value, in the box of its <see cref="StyleKey"/>.</summary>
internal readonly record struct Declaration(StyleKey Key, object Value)
{
    /// <summary>Reads "name: value". A short form such as "margin: 2 4" gives one for each side.</summary>
    /// <exception cref="FormatException">With a sentence for the author.</exception>
    public static Declaration[] Read(string text)
    {
        // Splitting into two parts at most leaves later colons in the value: "a: b:c" gives "a"
        // and "b:c".
        if (text.Split(':', 2, StringSplitOptions.TrimEntries) is not [var name, { Length: > 0 } value])
        {
            throw new FormatException($"\"{text}\" should be a property, a colon and a value.");
        }

        // A border takes "1 red" or "1 solid red" and becomes eight declarations, a width and a
        // colour for each side; the word "solid" is dropped.
        return name switch
        {
            "margin" or "padding" => Sides(name, "", value),
            "border-width" => Sides("border", "-width", value),
            "border-color" => Sides("border", "-color", value),
            "border" => StyleWords.Words(value) is [var width, .. [] or ["solid"], var colour]
                ? [.. Sides("border", "-width", width), .. Sides("border", "-color", colour)]
                : throw new FormatException($"\"{value}\" should be a width and a colour."),
            "background" => [One("background-color", value)],
            _ => [One(name, value)],
        };
    }

    private static Declaration One(string name, string value) => StyleKeys.Named(name) is { } key
        ? new Declaration(key, key.Read(value))
        : throw new FormatException($"There is no style property \"{name}\".");

    /// <summary>
    /// One value serves all sides. "2 4" gives top and bottom 2, right and left 4; "1 2 3" gives
    /// top 1, right and left 2, bottom 3.
    /// </summary>
    private static Declaration[] Sides(string prefix, string suffix, string value)
    {
        var (top, right, bottom, left) = StyleWords.Words(value) switch
        {
            [var all] => (all, all, all, all),
            [var vertical, var horizontal] => (vertical, horizontal, vertical, horizontal),
            [var above, var horizontal, var below] => (above, horizontal, below, horizontal),
            [var first, var second, var third, var fourth] => (first, second, third, fourth),
            _ => throw new FormatException($"\"{value}\" has more than four sides."),
        };
        return [Side("top", top), Side("right", right), Side("bottom", bottom), Side("left", left)];

        // The side goes between prefix and suffix: "border", "top" and "-width" make
        // "border-top-width".
        Declaration Side(string side, string text) => One($"{prefix}-{side}{suffix}", text);
    }
}
