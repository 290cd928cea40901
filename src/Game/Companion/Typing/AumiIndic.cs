using System.Text;

namespace Game.Companion.Typing;

/// <summary>Devanagari writes the vowel sign I before the consonants that it is spoken after.</summary>
public static class AumiIndic
{
    private const char SignI = '\u093F';
    private const char Nukta = '\u093C';
    private const char Virama = '\u094D';

    public static bool IsConsonant(char unit) => unit is >= '\u0915' and <= '\u0939' || (unit & 0xFFD8) == 0x0958;

    /// <summary>Where the joined consonants before the sign at this index begin; -1 if it follows none.</summary>
    public static int ClusterStart(StringBuilder text, int sign)
    {
        var start = ConsonantBefore(text, sign);
        while (start > 0 && text[start - 1] == Virama && ConsonantBefore(text, start - 1) is >= 0 and var joined)
        {
            start = joined;
        }

        return start;
    }

    /// <summary>The layout is told the logical text, and shapes that: no later pass can move a sign twice.</summary>
    public static string ForDisplay(string text)
    {
        if (!text.Contains(SignI, StringComparison.Ordinal))
        {
            return text;
        }

        var ordered = new StringBuilder(text);
        for (var i = 0; i < ordered.Length; i++)
        {
            if (ordered[i] == SignI && ClusterStart(ordered, i) is >= 0 and var start)
            {
                ordered.Remove(i, 1).Insert(start, SignI);
            }
        }

        var shown = ordered.ToString();
        TextOrigin.Note(shown, text);
        return shown;
    }

    private static int ConsonantBefore(StringBuilder text, int index)
    {
        var at = index > 0 && text[index - 1] == Nukta ? index - 2 : index - 1;
        return at >= 0 && IsConsonant(text[at]) ? at : -1;
    }
}
