/*
 * Changes the letter case of texts, detects right-to-left characters, and strips or shortens
 * strings. ToCase is the entry for a case chosen at run time and passes the sentence and title
 * forms on to their own methods. The direction check walks a text by code points and looks each
 * one up in a fixed table of ranges. Nothing here keeps state between calls, but results depend on
 * the current culture wherever none is passed.
 */
using System.Text;

namespace Kestrum.Utility;

public enum TextCaseFormat
{
    Raw = 0,
    UpperCase = 1,
    LowerCase = 2,
    SentenceCase = 3,
    TitleCase = 4,
}

/// <summary>Letter case, direction and trimming. Without a culture, the current one applies.</summary>
public static class TextUtility
{
    /// <summary>The code points of the bidirectional classes R and AL, in order.</summary>
    private static readonly (int First, int Last)[] RightToLeft =
    [
        (0x5BE, 0x5BE), (0x5C0, 0x5C0), (0x5C3, 0x5C3), (0x5C6, 0x5C6), (0x5D0, 0x5EA), (0x5F0, 0x5F4), (0x608, 0x608), (0x60B, 0x60B),
        (0x60D, 0x60D), (0x61B, 0x61B), (0x61E, 0x64A), (0x66D, 0x66F), (0x671, 0x6D5), (0x6E5, 0x6E6), (0x6EE, 0x6EF), (0x6FA, 0x70D),
        (0x710, 0x710), (0x712, 0x72F), (0x74D, 0x7A5), (0x7B1, 0x7B1), (0x7C0, 0x7EA), (0x7F4, 0x7F5), (0x7FA, 0x7FA), (0x800, 0x815),
        (0x81A, 0x81A), (0x824, 0x824), (0x828, 0x828), (0x830, 0x83E), (0x840, 0x858), (0x85E, 0x85E), (0x200F, 0x200F),
        (0xFB1D, 0xFB1D), (0xFB1F, 0xFB28), (0xFB2A, 0xFB36), (0xFB38, 0xFB3C), (0xFB3E, 0xFB3E), (0xFB40, 0xFB41), (0xFB43, 0xFB44),
        (0xFB46, 0xFBC1), (0xFBD3, 0xFD3D), (0xFD50, 0xFD8F), (0xFD92, 0xFDC7), (0xFDF0, 0xFDFC), (0xFE70, 0xFE74), (0xFE76, 0xFEFC),
        (0x10800, 0x10805), (0x10808, 0x10808), (0x1080A, 0x10835), (0x10837, 0x10838), (0x1083C, 0x1083C), (0x1083F, 0x10855),
        (0x10857, 0x1085F), (0x10900, 0x1091B), (0x10920, 0x10939), (0x1093F, 0x1093F), (0x10A00, 0x10A00), (0x10A10, 0x10A13),
        (0x10A15, 0x10A17), (0x10A19, 0x10A33), (0x10A40, 0x10A47), (0x10A50, 0x10A58), (0x10A60, 0x10A7F), (0x10B00, 0x10B35),
        (0x10B40, 0x10B55), (0x10B58, 0x10B72), (0x10B78, 0x10B7F),
    ];

    /// <summary>
    /// ToTitleCase calls back into this method with LowerCase, an arm that ends the chain. A value
    /// outside the enum throws.
    /// </summary>
    public static string ToCase(string text, TextCaseFormat format, CultureInfo? culture = null) => format switch
    {
        TextCaseFormat.Raw => text,
        TextCaseFormat.UpperCase => text.ToUpper(culture ?? CultureInfo.CurrentCulture),
        TextCaseFormat.LowerCase => text.ToLower(culture ?? CultureInfo.CurrentCulture),
        TextCaseFormat.SentenceCase => ToSentenceCase(text, '.', culture),
        TextCaseFormat.TitleCase => ToTitleCase(text, culture),
        _ => throw new ArgumentOutOfRangeException(nameof(format), "Unsupported TextCaseFormat"),
    };

    /// <summary>
    /// Lowers the text first because TextInfo.ToTitleCase leaves words that are all capitals as
    /// they are: "HELLO world" becomes "Hello World" only by way of "hello world".
    /// </summary>
    public static string ToTitleCase(string text, CultureInfo? culture = null) =>
        CultureInfo.CurrentCulture.TextInfo.ToTitleCase(ToCase(text, TextCaseFormat.LowerCase, culture));

    public static string ToSentenceCase(string text, CultureInfo culture) => ToSentenceCase(text, '.', culture);

    public static string ToSentenceCase(string text, char delimiter = '.', CultureInfo? culture = null)
    {
        var casing = (culture ?? CultureInfo.CurrentCulture).TextInfo;
        // Each delimiter starts a new sentence, with or without a space behind it: "hello. WORLD"
        // splits into "hello" and " WORLD" and gives "Hello. World", while "example.com" gives
        // "Example.Com". Null and empty texts come back unchanged.
        return string.IsNullOrEmpty(text) ? text : string.Join(delimiter, text.Trim().Split(delimiter).Select(piece =>
        {
            var first = piece.Length - piece.TrimStart().Length;
            // Keeps the piece's leading spaces and raises the first character behind them. A blank
            // piece has no such character to index, so it becomes empty; "wait..." thus keeps its
            // three dots and gives "Wait...".
            return first == piece.Length ? "" : piece[..first] + casing.ToUpper(piece[first]) + casing.ToLower(piece[(first + 1)..]);
        }));
    }

    /// <summary>Only changes the case: the engine's text layout puts right-to-left text in order itself.</summary>
    public static string GetNonWrappedVisualStringFromBdiString(
        string text, bool rightToLeft, TextCaseFormat caseFormat, CultureInfo? culture = null) =>
        ToCase(text, caseFormat, culture);

    public static bool IsAnyCharacterRightToLeft(string? text)
    {
        try
        {
            // A null text makes the comparison false, so the loop is skipped and the answer is
            // false. A surrogate pair is one code point and takes two steps; a single step would
            // land on its second half, which IsCharacterRAndAlCat rejects with an exception.
            for (var at = 0; at < text?.Length; at += char.IsSurrogatePair(text, at) ? 2 : 1)
            {
                if (IsCharacterRAndAlCat(text, at))
                {
                    return true;
                }
            }
        }
        catch (ArgumentException failure)
        {
            // Lists the UTF-16 units in hexadecimal, since half of a pair can't be shown as a
            // character.
            var dump = new StringBuilder().AppendJoin(' ', (text ?? "").Select(unit => $"{(int)unit:X}"));
            Exceptions.Throw(new FormatException(
                $"Exception in Right-To-Left text validation.\nOriginal string:\n{text}\nHex string dump:\n{dump}\nInner exception:\n{failure.Message}"));
        }

        return false;
    }

    /// <exception cref="ArgumentException">Half of a surrogate pair stands there.</exception>
    public static bool IsCharacterRAndAlCat(string text, int position)
    {
        var code = char.ConvertToUtf32(text, position);
        // Codes below the table's first entry, such as "A" (0x41), are turned away without a
        // search. Both ends of a range belong to it: 0x5D0 and 0x5EA both match the range (0x5D0,
        // 0x5EA).
        return code >= RightToLeft[0].First && Array.Exists(RightToLeft, range => code >= range.First && code <= range.Last);
    }

    public static string RemoveWhitespaces(string text) => string.Concat(text.Where(c => !char.IsWhiteSpace(c)));

    /// <summary>
    /// Counts UTF-16 units, not visible characters. A text of exactly maxChars comes back whole.
    /// </summary>
    public static string Truncate(string text, int maxChars) => text.Length > maxChars ? text[..maxChars] : text;
}
