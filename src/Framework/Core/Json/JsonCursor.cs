using System.Text;

namespace Kestrum.Serialization.Json;

/// <summary>A place in a JSON text, and the tokens that both readers take from it.</summary>
internal abstract class JsonCursor(string text, int start)
{
    protected const int EndOfText = -1;

    protected string Text { get; } = text;

    protected int At { get; set; } = start;

    /// <summary>The next character that is not white space; the cursor stands on it afterwards.</summary>
    protected int Peek()
    {
        for (; At < Text.Length; At++)
        {
            if (!char.IsWhiteSpace(Text[At]))
            {
                return Text[At];
            }
        }

        return EndOfText;
    }

    protected bool Take(char expected)
    {
        var found = Peek() == expected;
        At += found ? 1 : 0;
        return found;
    }

    /// <summary>An unquoted value, up to white space, a quote or the value's end.</summary>
    protected ReadOnlySpan<char> ReadWord()
    {
        var from = At;
        var end = At;
        while (end < Text.Length && Text[end] is not (',' or '}' or ']' or '"') && !char.IsWhiteSpace(Text[end]))
        {
            end++;
        }

        At = end;
        return Text.AsSpan(from, end - from);
    }

    /// <summary>Reads from an opening quote past the closing one, or to the end of the text. Copies only when it meets an escape.</summary>
    protected ReadOnlySpan<char> ReadQuoted(out bool hadEscape)
    {
        StringBuilder? unescaped = null;
        At++;
        while (true)
        {
            var rest = Text.AsSpan(Math.Min(At, Text.Length));
            var stop = rest.IndexOfAny('"', '\\');
            var piece = stop < 0 ? rest : rest[..stop];
            At += piece.Length + 1;
            if (stop < 0 || rest[stop] == '"' || At >= Text.Length)
            {
                hadEscape = unescaped is not null;
                return unescaped is null ? piece : unescaped.Append(piece).ToString();
            }

            (unescaped ??= new()).Append(piece).Append(ReadEscape());
        }
    }

    private char ReadEscape() => Text[At++] switch
    {
        ('"' or '\\' or '/') and var itself => itself,
        'b' => '\b',
        'f' => '\f',
        'n' => '\n',
        'r' => '\r',
        't' => '\t',
        'u' => ReadCodeUnit(),
        var other =>
            throw new InvalidJsonFormatException($"The incoming character '{other}' ({(int)other}) is not a valid escaped character!"),
    };

    private char ReadCodeUnit()
    {
        var digits = Text.AsSpan(At, Math.Min(4, Text.Length - At));
        At += digits.Length;
        return ushort.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var unit) || digits.Length < 4
            ? (char)unit
            : throw new InvalidJsonFormatException($"The incoming unicode sequence '0x{digits}' can not be parsed to an integer!");
    }
}
