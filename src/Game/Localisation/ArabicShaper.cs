namespace Game.Localisation;

/// <summary>Arabic for whoever draws one character after the other from the left: joined forms, in visual order.</summary>
public static class ArabicShaper
{
    private const char FirstLetter = '\u0621';
    private const char FirstForm = '\uFE80';
    private const char FirstLamAlef = '\uFEF5';
    private const char Lam = '\u0644';
    private const char Tatweel = '\u0640';
    private const string Alefs = "\u0622\u0623\u0625\u0627";
    private const string InsideNumbers = ".,:/-";
    private const string Brackets = "()[]{}<>«»";

    /// <summary>
    /// How many forms each letter from <see cref="FirstLetter"/> on has. They follow each other from <see cref="FirstForm"/> on:
    /// isolated, final, initial, medial.
    /// </summary>
    private const string FormCounts = "122224242444442222444444440000004444444224";

    /// <summary>Latin words and numbers keep their reading order.</summary>
    /// <param name="text">In logical order, without tags.</param>
    /// <param name="output">Emptied first.</param>
    /// <param name="places">Emptied first: where each letter of the output stands in the text.</param>
    public static void Shape(ReadOnlySpan<char> text, List<char> output, List<int> places)
    {
        output.Clear();
        places.Clear();
        for (int at = 0, length; at < text.Length; at += length)
        {
            if (RunsLeftToRight(text[at]))
            {
                length = LeftToRightLength(text[at..]);
                for (var i = at + length - 1; i >= at; i--)
                {
                    output.Add(text[i]);
                    places.Add(i);
                }
            }
            else
            {
                output.Add(FormAt(text, at, out length));
                places.Add(at);
            }
        }

        output.Reverse();
        places.Reverse();
    }

    private static char FormAt(ReadOnlySpan<char> text, int at, out int length)
    {
        length = 1;
        var letter = text[at];
        var forms = FormsOf(letter);
        if (forms == 0)
        {
            return Brackets.IndexOf(letter) is >= 0 and var bracket ? Brackets[bracket ^ 1] : letter;
        }

        var before = Neighbour(text, at, -1);
        var after = Neighbour(text, at, 1);
        var joinsBefore = forms > 1 && (FormsOf(before) == 4 || before == Tatweel) ? 1 : 0;
        if (letter == Lam && at + 1 < text.Length && Alefs.IndexOf(text[at + 1]) is >= 0 and var alef)
        {
            length = 2;
            return (char)(FirstLamAlef + (2 * alef) + joinsBefore);
        }

        var joinsAfter = forms == 4 && (FormsOf(after) > 1 || after == Tatweel) ? 2 : 0;
        var isolated = FirstForm;
        for (var earlier = FirstLetter; earlier < letter; earlier++)
        {
            isolated += (char)FormsOf(earlier);
        }

        return (char)(isolated + joinsBefore + joinsAfter);
    }

    private static int FormsOf(char c) => c >= FirstLetter && c - FirstLetter < FormCounts.Length ? FormCounts[c - FirstLetter] - '0' : 0;

    /// <summary>Letters join across their vowel marks.</summary>
    private static char Neighbour(ReadOnlySpan<char> text, int at, int step)
    {
        for (at += step; at >= 0 && at < text.Length; at += step)
        {
            if (text[at] is (< '\u064B' or > '\u065F') and not '\u0670')
            {
                return text[at];
            }
        }

        return ' ';
    }

    private static bool RunsLeftToRight(char c) =>
        char.IsDigit(c) || char.IsSurrogate(c) || (char.IsLetter(c) && !RtlTextFixer.IsArabic(c));

    /// <summary>Words with all signs and numbers between them, or a number with the signs inside it, as in 12:30.</summary>
    private static int LeftToRightLength(ReadOnlySpan<char> text)
    {
        var isNumber = char.IsDigit(text[0]);
        var length = 1;
        for (var i = 1; i < text.Length && text[i] != '\n' && (char.IsDigit(text[i]) || !RtlTextFixer.IsArabic(text[i])); i++)
        {
            if (RunsLeftToRight(text[i]) && (!isNumber || i == length || char.IsDigit(text[i])))
            {
                isNumber &= char.IsDigit(text[i]);
                length = i + 1;
            }
            else if (isNumber && (i > length || !InsideNumbers.Contains(text[i])))
            {
                break;
            }
        }

        return length;
    }
}
