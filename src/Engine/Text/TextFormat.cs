using System.Globalization;

namespace Engine.Text;

/// <summary>Where lines stand in their box. <see cref="Start"/> and <see cref="End"/> turn with each paragraph's direction.</summary>
public enum TextAlign
{
    Start,
    Centre,
    End,
    Left,
    Right,
}

public enum VerticalAlign
{
    Top,
    Middle,
    Bottom,
}

/// <summary>What a text does when its box is too small. None of them clips it: the preferred height tells the box to grow.</summary>
public enum TextFit
{
    /// <summary>
    /// Breaks into lines, of even length when they are centred. A word wider than the box shrinks the text if that helps, and is parted if not.
    /// </summary>
    Wrap,

    /// <summary>Stays on one line while shrinking helps, then breaks into lines of even length. For buttons and titles.</summary>
    Line,

    /// <summary>Auto size: the largest size at which all lines fit the box's width and height.</summary>
    Box,

    /// <summary>Keeps its size and breaks only at line feeds.</summary>
    Overflow,
}

[Flags]
public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    Capitals = 4,
}

/// <summary>Everything besides the text and the box that decides where glyphs stand. Lengths are canvas units.</summary>
public readonly record struct TextFormat(Font? Font, float Size)
{
    /// <summary>The smallest size that fitting may choose; 0 means 70 % of <see cref="Size"/>.</summary>
    public float MinSize { get; init; }

    /// <summary>From baseline to baseline, as a multiple of the size.</summary>
    public float LineHeight { get; init; } = 1.2f;

    /// <summary>Added after each letter, except in scripts whose letters join.</summary>
    public float LetterSpacing { get; init; }

    public FontStyle FontStyle { get; init; }

    public TextAlign Align { get; init; }

    public VerticalAlign VerticalAlign { get; init; }

    public TextFit Fit { get; init; }

    /// <summary>Whether tags are read.</summary>
    public bool Markup { get; init; }

    /// <summary>Forces the base direction. When off, a paragraph runs right to left if most of its letters do.</summary>
    public bool RightToLeft { get; init; }

    /// <summary>OpenType tags, parted by blanks, that are switched on besides the script's own: "tnum" for timers.</summary>
    public string? Features { get; init; }

    /// <summary>What the text stands on. Coloured words that would be hard to read there get a lighter or darker tone.</summary>
    public Colour? Backdrop { get; init; }

    /// <summary>Decides capitals (the Turkish i) and local letter forms.</summary>
    public CultureInfo? Culture { get; init; }
}
