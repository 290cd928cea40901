namespace Engine.Documents;

/// <summary>The colours that documents and code may call by name. The game's palette is the data asset "ui/palette".</summary>
public sealed class Palette : DataAsset
{
    public const string Location = "ui/palette";

    [Items]
    public Dictionary<string, Colour> Colours { get; set; } = [];

    /// <summary>
    /// Reads "#RRGGBB(AA)", "white", "black", "clear" or a palette name; "/78" behind any of them sets the opacity in percent.
    /// </summary>
    public static Colour Parse(string text)
    {
        if (text.Split('/') is [var name, var percent])
        {
            return Parse(name).WithAlpha(ValueText.Number(percent) / 100f);
        }

        return text switch
        {
            ['#', ..] => Colour.FromHex(text),
            "white" => Colour.White,
            "black" => Colour.Black,
            "clear" => Colour.Clear,
            _ when Assets.Load<Palette>(Location) is { } palette && palette.Colours.TryGetValue(text, out var colour) => colour,
            _ => throw new FormatException($"\"{text}\" is neither a colour like #RRGGBB nor a name in {Location}."),
        };
    }
}
