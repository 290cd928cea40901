/*
 * Chooses a text size and cuts shaped text into lines for a box. Fit first measures the text
 * unwrapped, then picks a size and calls Break, directly or through Shrink or Balance, when the
 * box asks for it. Lengths are in ems, so a new size only changes the limit, box width over size,
 * and needs no new shaping. Break overwrites Lines, Width, Height and _partedWord, so the results
 * are those of its last call and are to be read after Fit.
 */
namespace Engine.Text;

/// <summary>One line before it is placed: its characters without the line feed, where its ink ends, and its lengths in ems.</summary>
internal readonly record struct BrokenLine(int Start, int End, int InkEnd, float Width, float Height, float Scale);

/// <summary>Chooses the size and the line breaks of a shaped text for a box, by the rules of <see cref="TextFit"/>.</summary>
internal sealed class LineFitter(ShapedText text)
{
    private const float SmallestShare = 0.7f;
    private const float TallScriptLine = 1.15f;

    /// <summary>In ems. A box made from the preferred width must hold the text after any rounding on the way.</summary>
    private const float Slack = 0.002f;

    private float _lineHeight;
    private bool _partedWord;

    public List<BrokenLine> Lines { get; } = [];

    public float Size { get; private set; }

    public bool PartsWord => _partedWord;

    public Vector2 Extent => new Vector2(Width, Height) * Size;

    private float Width { get; set; }

    private float Height { get; set; }

    public void Fit(in TextFormat format, Vector2 box)
    {
        Size = format.Size;
        _lineHeight = format.LineHeight;
        // A MinSize above Size counts as Size, so the floor can't enlarge the text.
        var smallest = Math.Min(format.Size, format.MinSize > 0 ? format.MinSize : format.Size * SmallestShare);
        Break(float.PositiveInfinity);
        if (format.Fit == TextFit.Box)
        {
            Shrink(box, smallest);
        }
        else if (format.Fit != TextFit.Overflow && Width > (box.X / Size) + Slack)
        {
            if (format.Fit == TextFit.Line)
            {
                // At size 44 in a box 200 wide, 8 ems of text would need 200 / 8 = 25, but the
                // floor of 30.8 holds; the limit is then about 6.5 ems and the text wraps after
                // all.
                Size = Math.Max(smallest, box.X / Width);
                Balance(box.X / Size);
            }
            else
            {
                var forLongestWord = box.X / LongestWord();
                // Shrinks only if that keeps the longest word whole: at 44 in a width of 200, 5
                // ems bring the size to 40, while 8 ems would need 25, below 30.8, so the size
                // stays.
                Size = forLongestWord >= smallest ? Math.Min(Size, forLongestWord) : Size;
                if (format.Align == TextAlign.Centre)
                {
                    Balance(box.X / Size);
                }
                else
                {
                    Break(box.X / Size);
                }
            }
        }
    }

    /// <summary>In ems.</summary>
    public float LongestWord()
    {
        text.FindBreaks();
        var longest = 0f;
        var word = 0f;
        for (var i = 0; i < text.Letters.Length; i++)
        {
            word = (MayBreakBefore(i) ? 0 : word) + text.Letters[i].Advance;
            longest = Hangs(text.Characters[i]) ? longest : Math.Max(longest, word);
        }

        return longest;
    }

    /// <summary>Blanks at the end of a line take no room.</summary>
    private static bool Hangs(char sign) => sign is ' ' or '\u3000' or '\n';

    /// <summary>
    /// A cluster's whole advance lies on its first unit, so a break inside one would part it from
    /// its width.
    /// </summary>
    private bool MayBreakBefore(int index) => text.Letters[index] is { BreakBefore: true, StartsCluster: true };

    private void Shrink(Vector2 box, float smallest)
    {
        Break(box.X / Size);
        // Each step down widens the limit in ems, so the lines are broken anew. At the smallest
        // size it stops, whether or not the text fits.
        while (Size > smallest && (_partedWord || Width > (box.X / Size) + Slack || Height > (box.Y / Size) + Slack))
        {
            Size = Math.Max(smallest, Size - 1);
            Break(box.X / Size);
        }
    }

    /// <summary>Breaks at the narrowest width that needs no more lines and parts no word that was whole.</summary>
    private void Balance(float width)
    {
        Break(width);
        var count = Lines.Count;
        var parted = _partedWord;
        var narrow = 0f;
        for (var i = 0; i < 10 && count > 1; i++)
        {
            // Halves the gap between a limit that failed, narrow, and one that passed, width. From
            // 10, 5 is tried; if that needs another line, 7.5 is next.
            var tried = (narrow + width) / 2;
            Break(tried);
            (narrow, width) = Lines.Count > count || (_partedWord && !parted) ? (tried, width) : (narrow, tried);
        }

        // The last try may have failed, so the lines are made again at the limit that passed.
        Break(width);
    }

    private void Break(float limit)
    {
        Lines.Clear();
        Width = 0;
        Height = 0;
        _partedWord = false;
        var characters = text.Characters;
        var letters = text.Letters;
        var start = 0;
        var width = 0f;
        for (var i = 0; i < characters.Length; i++)
        {
            if (characters[i] == '\n')
            {
                AddLine(start, i);
                start = i + 1;
                width = 0;
                continue;
            }

            width += letters[i].Advance;
            // Blanks may stick out past the limit. If BreakFor finds no place after start, the
            // line runs on, since an empty line would bring no progress.
            if (width > limit + Slack && i > start && letters[i].Advance > 0 && !Hangs(characters[i])
                && BreakFor(start, i) is var end && end > start)
            {
                AddLine(start, end);
                start = end;
                width = 0;
                // Letters carried over are measured again. With 1 em each and a limit of 4, "aa
                // bbb" overflows at index 4, breaks at 3 and resumes there.
                i = end - 1;
            }
        }

        // Runs for an empty text too, so there is at least one line, and a closing line feed
        // leaves an empty one after it.
        AddLine(start, characters.Length);
    }

    /// <summary>Where the line ends when the cluster at <paramref name="overflow"/> no longer fits it.</summary>
    private int BreakFor(int start, int overflow)
    {
        text.FindBreaks();
        for (var i = overflow; i > start; i--)
        {
            if (MayBreakBefore(i))
            {
                return i;
            }
        }

        _partedWord = true;
        // Goes back to where a grapheme and a cluster both start, so no accent or ligature is
        // torn. It may reach start, which Break takes as no place.
        while (overflow > start && text.Letters[overflow] is not { StartsGrapheme: true, StartsCluster: true })
        {
            overflow--;
        }

        return overflow;
    }

    private void AddLine(int start, int end)
    {
        var inkEnd = end;
        while (inkEnd > start && Hangs(text.Characters[inkEnd - 1]))
        {
            inkEnd--;
        }

        var width = 0f;
        // A line without ink keeps scale 1 and thus its height; otherwise 0 lets a line of only
        // small text be lower.
        var scale = inkEnd > start ? 0f : 1f;
        var tall = false;
        var lastRun = -1;
        foreach (ref var letter in text.Letters[start..inkEnd])
        {
            width += letter.Advance;
            if (letter.Run != lastRun)
            {
                var run = text.Runs[lastRun = letter.Run];
                scale = Math.Max(scale, run.Look.Scale);
                tall |= Scripts.IsJoinedOrStacked(run.Script);
            }
        }

        // With a line height of 1.2, a line at scale 1 is 1.2 ems high, or 1.38 if it holds a
        // joined or stacked script.
        var line = new BrokenLine(start, end, inkEnd, width, scale * _lineHeight * (tall ? TallScriptLine : 1), scale);
        Lines.Add(line);
        Width = Math.Max(Width, width);
        Height += line.Height;
    }
}
