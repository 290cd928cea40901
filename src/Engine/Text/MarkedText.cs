/*
 * Reads a string into parallel lists: the visible characters, and for each a Letter with its
 * source index and an index into Looks. Read clears everything, adds the base look and walks the
 * string. ReadTag changes the open tags through Open or Close, then StartLook appends the
 * resulting look, which Add gives to the characters that follow. What is no known tag shows as
 * text. The spans given out cover the reused lists, so they hold only until the next Read.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine.Text;

/// <summary>How the tags around a stretch of text make it look. <see cref="Scale"/> is relative to the label's size.</summary>
internal readonly record struct Look(Font? Font, float Scale, bool Bold, bool Italic, Colour? Colour = null, int Sprite = -1);

/// <summary>A text with its tags read: the visible characters, each with its look. Reused from one text to the next.</summary>
internal sealed class MarkedText
{
    public const char SpriteCharacter = '\uFFFC';

    /// <summary>
    /// Counted from after the '&lt;', with the '&gt;' included. It keeps a stray '&lt;' from
    /// searching the whole text and bounds the buffer in Named.
    /// </summary>
    private const int LongestTag = 64;

    private readonly List<char> _characters = [];
    private readonly List<Letter> _letters = [];
    /// <summary>
    /// In order of opening; where two tags set the same thing, StartLook lets the later one win.
    /// </summary>
    private readonly List<(Tag Tag, Look Change)> _open = [];
    private TextFormat _format;

    private enum Tag
    {
        None,
        Bold,
        Italic,
        Size,
        Colour,
        Style,
        Sprite,
    }

    public ReadOnlySpan<char> Characters => CollectionsMarshal.AsSpan(_characters);

    public Span<Letter> Letters => CollectionsMarshal.AsSpan(_letters);

    public List<Look> Looks { get; } = [];

    /// <summary>The length of the string that was read.</summary>
    public int SourceLength { get; private set; }

    /// <summary>
    /// Null, 0 and false stand for what a tag leaves as it was.
    /// </summary>
    private static Look Unchanged => new(null, 0, false, false);

    public Look LookAt(int character) => Looks[_letters[character].Look];

    public void Read(ReadOnlySpan<char> text, in TextFormat format)
    {
        _format = format;
        SourceLength = text.Length;
        _characters.Clear();
        _letters.Clear();
        _open.Clear();
        Looks.Clear();
        StartLook();
        for (var i = 0; i < text.Length; i++)
        {
            var sign = text[i];
            var next = i + 1 < text.Length ? text[i + 1] : '\0';
            // The guard makes the sign plain text and is itself dropped. Add gets the sign's own
            // index, then i++ skips the second unit.
            if (format.Markup && sign is '<' or '\\' && next == RichText.Guard)
            {
                Add(sign, i++);
            }
            else if ((sign == '\r' && next == '\n') || (format.Markup && sign == '\\' && next == 'n'))
            {
                Add('\n', i++);
            }
            else if (format.Markup && sign == '<' && ReadTag(text, i) is > 0 and var length)
            {
                // The loop adds the last step: "<b>" has length 3, so i moves by 2 here.
                i += length - 1;
            }
            else
            {
                AddShown(sign, i);
            }
        }
    }

    private static Tag Named(ReadOnlySpan<char> name)
    {
        Span<char> lower = stackalloc char[LongestTag];
        return lower[..name.ToLowerInvariant(lower)] switch
        {
            "b" => Tag.Bold,
            "i" => Tag.Italic,
            "size" => Tag.Size,
            "color" => Tag.Colour,
            "style" => Tag.Style,
            "sprite" => Tag.Sprite,
            _ => Tag.None,
        };
    }

    private void AddShown(char sign, int source)
    {
        if (sign is '\r' or '\u0085' or '\u2028' or '\u2029')
        {
            Add('\n', source);
        }
        else if (sign != '\n' && char.IsControl(sign))
        {
            // Control characters other than a tab become the invisible guard, so they still hold a
            // place in the text.
            Add(sign == '\t' ? ' ' : RichText.Guard, source);
        }
        else if ((_format.FontStyle & FontStyle.Capitals) == 0)
        {
            Add(sign, source);
        }
        else if (sign == 'ß')
        {
            // char.ToUpper turns one unit into one and would leave ß as it is. Both letters point
            // to the same source index.
            Add('S', source);
            Add('S', source);
        }
        else
        {
            Add(char.ToUpper(sign, _format.Culture ?? CultureInfo.InvariantCulture), source);
        }
    }

    private void Add(char sign, int source)
    {
        _characters.Add(sign);
        // Takes the newest look, so StartLook must have run before the first character.
        _letters.Add(new Letter { Source = source, Look = Looks.Count - 1, Run = -1 });
    }

    /// <summary>The tag's length, or 0 when what stands there is no tag and shows as text.</summary>
    private int ReadTag(ReadOnlySpan<char> text, int start)
    {
        var rest = text.Slice(start + 1, Math.Min(LongestTag, text.Length - start - 1));
        var end = rest.IndexOf('>');
        // -1 means that no '>' is within reach, 0 that the brackets are empty.
        if (end <= 0)
        {
            return 0;
        }

        var body = rest[..end];
        var equals = body.IndexOf('=');
        var known = body[0] == '/' ? Close(Named(body[1..]))
            : equals < 0 ? Open(Named(body), default, start)
            : Open(Named(body[..equals]), body[(equals + 1)..].Trim("\"'"), start);
        if (!known)
        {
            return 0;
        }

        // A sprite needs this too, or the characters after it would carry its index.
        StartLook();
        return end + 2;
    }

    private bool Close(Tag tag)
    {
        // Removes the nearest tag of that kind and leaves the rest, so tags may overlap: in
        // "<b><i>x</b>y", y stays italic.
        for (var i = _open.Count - 1; i >= 0; i--)
        {
            if (_open[i].Tag == tag)
            {
                _open.RemoveAt(i);
                break;
            }
        }

        // A stray "</b>" is swallowed even if nothing was open, while "</sprite>" shows as text.
        return tag is not (Tag.None or Tag.Sprite);
    }

    private bool Open(Tag tag, ReadOnlySpan<char> value, int source)
    {
        // NumberStyles.None takes digits only, so the index can't be negative. The sprite's look
        // serves one character and nothing is left open.
        if (tag == Tag.Sprite && int.TryParse(value, NumberStyles.None, CultureInfo.InvariantCulture, out var sprite)
            && sprite < Typography.Current.Sprites.Count)
        {
            Looks.Add(Looks[^1] with { Sprite = sprite });
            Add(SpriteCharacter, source);
            return true;
        }

        // Null makes the tag show as text, as for "<b=1>", an unknown colour or a size over 20
        // times the label's.
        Look? change = tag switch
        {
            Tag.Bold when value.IsEmpty => Unchanged with { Bold = true },
            Tag.Italic when value.IsEmpty => Unchanged with { Italic = true },
            Tag.Size when ReadScale(value) is > 0 and <= 20 and var scale => Unchanged with { Scale = scale },
            Tag.Colour when Typography.Current.FindColour(value) is { } colour => Unchanged with { Colour = colour },
            Tag.Style when Typography.Current.FindStyle(value) is { } style => LookOf(style),
            _ => null,
        };
        if (change is not null)
        {
            _open.Add((tag, change.Value));
        }

        return change is not null;
    }

    private Look LookOf(TextStyle style)
    {
        // Of the style's bits only bold and italic reach the look. A style without a size gives
        // scale 0, which leaves the size alone.
        var bits = style.FontStyle ?? FontStyle.Normal;
        return new Look(
            style.Font, (style.Size ?? 0) / _format.Size, (bits & FontStyle.Bold) != 0, (bits & FontStyle.Italic) != 0, style.Colour);
    }

    /// <summary>Reads 40, +6, -6 and 150%.</summary>
    private float ReadScale(ReadOnlySpan<char> value)
    {
        if (!float.TryParse(value.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out var number))
        {
            return 0;
        }

        // In a label of size 44, "22" gives 0.5, "+11" 1.25, "-11" 0.75 and "150%" 1.5. An empty
        // value has failed to parse above, so both ends can be indexed.
        return value[^1] == '%' ? number / 100 : (number / _format.Size) + (value[0] is '+' or '-' ? 1 : 0);
    }

    private void StartLook()
    {
        // Built up from the format each time, as Close may take a tag out of the middle. An inner
        // size replaces the outer one instead of multiplying it, and no tag can switch bold or
        // italic off.
        var look = new Look(_format.Font, 1, (_format.FontStyle & FontStyle.Bold) != 0, (_format.FontStyle & FontStyle.Italic) != 0);
        foreach (var (_, change) in _open)
        {
            look = new Look(
                change.Font ?? look.Font,
                change.Scale > 0 ? change.Scale : look.Scale,
                change.Bold || look.Bold,
                change.Italic || look.Italic,
                change.Colour ?? look.Colour);
        }

        // Toned last, so only the colour that won is fitted to the backdrop; without a backdrop it
        // stays as written.
        var tone = look.Colour is { } word && _format.Backdrop is { } backdrop ? Contrast.ToneOn(word, backdrop) : look.Colour;
        Looks.Add(look with { Colour = tone });
    }
}
