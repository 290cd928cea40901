/*
 * Takes the CSS values of one element by property name and gives back declarations for the
 * engine's style sheets. Each pair goes through one switch, which picks a converter by the
 * property's name, and a null from that converter drops the declaration. Numbers and colours are
 * parsed and written anew rather than copied. Only the row of a flex box and the corner radius are
 * handled outside the switch.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Simulation.Pages.Reading;

/// <summary>
/// Puts a browser's CSS into the words of the engine's sheets. Only what is listed here passes: the engine's own
/// <c>background-image</c> and <c>font-family</c> would let a page load the game's files.
/// </summary>
internal static partial class PageStyle
{
    private const string PosterFont = "fonts/barlow-condensed-800";
    private const float LongestLength = 4096f;
    private const float LargestFont = 160f;

    public static List<string> Translate(Dictionary<string, string> values)
    {
        // The engine lines children up in a column unless told otherwise; a flex box does so in a row.
        List<string> style = values.GetValueOrDefault("display") == "flex" ? ["flex-direction: row"] : [];
        // The row is first in the list, so a flex-direction of the page's own follows it and is
        // applied later.
        style.AddRange(values.Select(pair => Translate(pair.Key, pair.Value)).OfType<string>());
        // The top left corner speaks for all four. A radius of 0px comes back from Length as 0 and
        // adds nothing, 12px gives 12, and 50% gives 4096.
        if (Length(values.GetValueOrDefault("border-top-left-radius", "0"), LongestLength) is { } radius and not "0")
        {
            style.Add($"border-radius: {(radius.EndsWith('%') ? LongestLength : radius)}");
        }

        return style;
    }

    /// <summary>
    /// A keyword passes only if it consists of letters and hyphens, so a value with a bracket, a
    /// digit or a space is dropped.
    /// </summary>
    private static string? Translate(string name, string value) => name switch
    {
        "flex-direction" or "flex-wrap" or "align-items" or "align-self" or "justify-content" or "position" or "text-align"
            or "white-space" or "font-style" => Say(name, value.All(letter => char.IsAsciiLetter(letter) || letter == '-') ? value : null),
        "flex-grow" or "flex-shrink" or "opacity" => Say(name, Length(value, LongestLength)),
        "gap" or "row-gap" or "column-gap" => Say("gap", Length(value, LongestLength)),
        "font-size" => Say(name, Length(value, LargestFont)),
        "font-weight" => Say(name, value is "bold" or "600" or "700" or "800" or "900" ? "bold" : "normal"),
        "font-family" => Say(name, value.Contains("fantasy", StringComparison.Ordinal) ? PosterFont : null),
        "overflow" or "overflow-x" or "overflow-y" => Say("overflow", value is "hidden" ? value : null),
        "object-fit" => Say("background-size", value is "cover" or "contain" ? value : "stretch"),
        _ when ColourProperty().IsMatch(name) => Say(name, Colour(value)),
        _ when LengthProperty().IsMatch(name) => Say(name, Length(value, LongestLength)),
        _ => null,
    };

    private static string? Say(string name, string? value) => value is null ? null : $"{name}: {value}";

    /// <summary>
    /// Only the first number counts: "12px 8px" gives 12, 50% stays 50%, 5000px is cut to 4096, and
    /// auto or 2em gives null.
    /// </summary>
    private static string? Length(string value, float most) => Number().Match(value) is { Success: true, Groups: var parts }
        ? FormattableString.Invariant($"{Math.Clamp(Read(parts[1]), -most, most)}{parts[2].Value}")
        : null;

    // The parser writes every colour in this form.
    private static string? Colour(string value) => Rgba().Match(value) is { Success: true, Groups: var parts }
        ? $"#{Hex(Read(parts[1]))}{Hex(Read(parts[2]))}{Hex(Read(parts[3]))}{Hex(Read(parts[4]) * 255f)}"
        : null;

    private static float Read(Group number) => float.Parse(number.ValueSpan, CultureInfo.InvariantCulture);

    /// <summary>
    /// Rounds, then saturates: a channel of 300 gives FF, and an alpha of 0.5, which arrives as
    /// 127.5, gives 80.
    /// </summary>
    private static string Hex(float channel) => byte.CreateSaturating(MathF.Round(channel)).ToString("X2", CultureInfo.InvariantCulture);

    [GeneratedRegex("^(background-|border-(top|right|bottom|left)-)?color$")]
    private static partial Regex ColourProperty();

    /// <summary>
    /// Matches longhands such as margin-left, but not the shorthand margin.
    /// </summary>
    [GeneratedRegex("^((min-|max-)?(width|height)|(margin-|padding-)?(top|right|bottom|left)|border-(top|right|bottom|left)-width)$")]
    private static partial Regex LengthProperty();

    [GeneratedRegex(@"^(-?[0-9]+(?:\.[0-9]+)?)(?:px|(%))?(?: .*)?$")]
    private static partial Regex Number();

    [GeneratedRegex(@"^rgba\(([0-9]+), ([0-9]+), ([0-9]+), ([0-9]+(?:\.[0-9]+)?)\)$")]
    private static partial Regex Rgba();
}
