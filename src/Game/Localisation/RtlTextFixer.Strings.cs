/*
 * Turns logical text into the order in which it is drawn, by one of two ways. ForLegacyText serves
 * plain labels and shapes only the Arabic stretches, while RtlPreprocessor serves rich labels and
 * shapes the whole text with its tags lifted out. Both let ArabicShaper fill a list of letters and
 * a list of their places, then register the result with its source in TextOrigin. The lists are
 * reused from call to call, so a result must be copied out before the next one.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Game.Localisation;

// What happens to a string. Each result notes its origin, so a label shapes the logical text and nothing is ordered twice.
public static partial class RtlTextFixer
{
    /// <summary>
    /// Only a starting size: a longer text makes the lists grow.
    /// </summary>
    private const int BufferCapacity = 2048;

    /// <summary>
    /// The last two ranges are presentation forms, so text that has already been shaped counts as
    /// Arabic too.
    /// </summary>
    public static bool IsArabic(char c) => c is (>= '\u0600' and <= '\u06FF') or (>= '\u0750' and <= '\u077F')
        or (>= '\u08A0' and <= '\u08FF') or (>= '\uFB50' and <= '\uFDFF') or (>= '\uFE70' and <= '\uFEFC');

    public static bool HoldsArabic(ReadOnlySpan<char> text)
    {
        foreach (var c in text)
        {
            if (IsArabic(c))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>For a plain label: each stretch of Arabic words joined and ordered from the left, all else as it stands.</summary>
    public static string ForLegacyText(string value)
    {
        if (!HoldsArabic(value) || !IsRtl(Locales.Selected))
        {
            return value;
        }

        var made = new StringBuilder(value.Length);
        for (int at = 0, end; at < value.Length; at = end)
        {
            if (IsArabic(value[at]))
            {
                end = EndOfArabicRun(value, at);
                ArabicShaper.Shape(value.AsSpan(at..end), Current.LegacyOutput, Current.LegacyPlaces);
                made.Append(CollectionsMarshal.AsSpan(Current.LegacyOutput));
            }
            else
            {
                // A tag is copied whole, so Arabic inside its angle brackets is not shaped. A "<"
                // that is never closed passes as a single character.
                end = value[at] == '<' && value.IndexOf('>', at) is > 0 and var close ? close + 1 : at + 1;
                made.Append(value.AsSpan(at..end));
            }
        }

        var shaped = made.ToString();
        TextOrigin.Note(shaped, value);
        return shaped;
    }

    /// <summary>
    /// Spaces between Arabic words belong to the run, those after the last word do not. Two words
    /// of two letters, then " 12": the run ends at 5, before the second space. The start must be
    /// Arabic, or the end would not move and the caller's loop would stand still.
    /// </summary>
    private static int EndOfArabicRun(string value, int start)
    {
        var end = start;
        for (var i = start; i < value.Length && (value[i] == ' ' || IsArabic(value[i])); i++)
        {
            end = value[i] == ' ' ? end : i + 1;
        }

        return end;
    }

    public sealed class RtlPreprocessor : ITextPreprocessor
    {
        private readonly List<char> _output = new(BufferCapacity);
        private readonly List<int> _places = new(BufferCapacity);

        public string PreprocessText(string text)
        {
            if (string.IsNullOrEmpty(text))
            {
                return text;
            }

            // A backslash followed by "n" becomes a real line break before the tags are lifted, so
            // the shaper and the noted origin both see the break.
            var withBreaks = text.Replace("\\n", "\n", StringComparison.Ordinal);
            var lifted = new LiftedTags(withBreaks);
            ArabicShaper.Shape(lifted.Letters, _output, _places);
            // The label itself runs from the right, so the shaped order is turned round for it.
            // Both lists must be reversed together, because PutBack finds the tags of letter i
            // through place i.
            _output.Reverse();
            _places.Reverse();
            var shaped = lifted.PutBack(CollectionsMarshal.AsSpan(_output), _places);
            TextOrigin.Note(shaped, withBreaks);
            return shaped;
        }
    }
}
