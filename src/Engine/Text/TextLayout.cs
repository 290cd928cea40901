using System.Runtime.InteropServices;

namespace Engine.Text;

/// <summary>A placed glyph. <see cref="Character"/> is its cluster's place in the visible text; the position is on the baseline.</summary>
public readonly record struct PlacedGlyph(ushort Id, int Character, Vector2 Position);

/// <summary>Glyphs of one font and size on one line, from left to right; or one sprite, which has no font.</summary>
public readonly record struct GlyphRun(
    Font? Font, float Size, int Line, int Start, int End, int FirstGlyph, int GlyphCount, bool RightToLeft);

/// <summary>A placed line: its part of the visible text, and the box of its ink at the line's full height.</summary>
public readonly record struct TextLine(int Start, int End, Rect Box, float Baseline, bool RightToLeft);

/// <summary>
/// Turns a text into placed glyphs: markup, fonts, direction, shaping, fitting and alignment. Coordinates start at the box's top
/// left corner, y down. Keep one for each text on screen: it redoes only what a change touches, and reuses its buffers.
/// </summary>
public sealed partial class TextLayout
{
    private const float UsualCapHeight = 0.7f;

    private readonly LineFitter _fitter;
    private readonly List<TextLine> _lines = [];
    private readonly List<GlyphRun> _runs = [];
    private readonly List<PlacedGlyph> _glyphs = [];
    private readonly List<(int Start, int End, int Level)> _pieces = [];
    private string? _text;
    private TextFormat _format;
    private int _fontsRevision;
    private Vector2? _box;
    private (float Width, Vector2 Extent)? _measured;
    private Vector2? _natural;

    public TextLayout() => _fitter = new LineFitter(Shaped);

    /// <summary>The visible text: no tags, capitals applied, U+FFFC for each sprite.</summary>
    public ReadOnlySpan<char> Characters => Shaped.Characters;

    /// <summary>The size that fitting chose. This and all below describe the last <see cref="Arrange"/>.</summary>
    public float FontSize { get; private set; }

    public Vector2 Extent { get; private set; }

    /// <summary>A word was wider than the box, and goes on in the next line.</summary>
    public bool PartsWord { get; private set; }

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    public ReadOnlySpan<GlyphRun> Runs => CollectionsMarshal.AsSpan(_runs);

    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    internal ShapedText Shaped { get; } = new();

    /// <summary>Rises with every new text or format.</summary>
    internal int Shapings { get; private set; }

    /// <summary>Rises with every new arrangement.</summary>
    internal int Revision { get; private set; }

    /// <summary>Shapes the first string of the text's <see cref="TextOrigin"/> chain. False when nothing has changed.</summary>
    public bool Set(string text, in TextFormat format)
    {
        text = TextOrigin.Of(text);
        var usable = format with { Size = Math.Max(format.Size, 1) };
        if (text == _text && usable == _format && _fontsRevision == Fonts.Revision)
        {
            return false;
        }

        SetCharacters(text, format);
        _text = text;
        return true;
    }

    /// <summary>Shapes them whether or not they have changed.</summary>
    public void SetCharacters(ReadOnlySpan<char> text, in TextFormat format)
    {
        _text = null;
        _format = format with { Size = Math.Max(format.Size, 1) };
        _fontsRevision = Fonts.Revision;
        _box = null;
        _measured = null;
        _natural = null;
        Shaped.Shape(text, _format);
        Shapings++;
    }

    /// <summary>Makes the next <see cref="Set"/> shape even the same text again.</summary>
    public void Forget() => _text = null;

    /// <summary>The room that the text wants when it may be so wide. An empty text is one line high.</summary>
    public Vector2 Measure(float width = float.PositiveInfinity)
    {
        if (float.IsPositiveInfinity(width))
        {
            return _natural ??= Fit(new Vector2(width));
        }

        if (_measured?.Width != width)
        {
            _measured = (width, Fit(new Vector2(width, float.PositiveInfinity)));
        }

        return _measured.Value.Extent;
    }

    /// <summary>Places the glyphs in a box. False when they stand there already.</summary>
    public bool Arrange(Vector2 box)
    {
        if (_box == box)
        {
            return false;
        }

        Extent = Fit(box);
        FontSize = _fitter.Size;
        _box = box;
        PartsWord = _fitter.PartsWord;
        Revision++;
        _lines.Clear();
        _runs.Clear();
        _glyphs.Clear();
        var room = new Vector2(float.IsFinite(box.X) ? box.X : Extent.X, float.IsFinite(box.Y) ? box.Y : Extent.Y);
        var top = (room.Y - Extent.Y) * _format.VerticalAlign switch { VerticalAlign.Middle => 0.5f, VerticalAlign.Bottom => 1, _ => 0 };
        foreach (var line in _fitter.Lines)
        {
            Place(line, top, room.X);
            top += line.Height * FontSize;
        }

        return true;
    }

    /// <summary>The colour that a tag gave to a character of the visible text, if any.</summary>
    public Colour? ColourAt(int character) => Shaped.Marked.LookAt(character).Colour;

    private Vector2 Fit(Vector2 box)
    {
        _fitter.Fit(_format, Vector2.Max(box, Vector2.Zero));
        return _fitter.Extent;
    }

    private void Place(in BrokenLine line, float top, float room)
    {
        var letters = Shaped.Letters;
        var turned = letters.IsEmpty ? _format.RightToLeft : letters[Math.Min(line.Start, letters.Length - 1)].InRightToLeftParagraph;
        var share = _format.Align switch
        {
            TextAlign.Centre => 0.5f,
            TextAlign.Right => 1,
            TextAlign.Start when turned => 1,
            TextAlign.End when !turned => 1,
            _ => 0,
        };

        // Capitals and digits stand in the very middle of the line, so that a caption looks centred on its button.
        var box = new Rect((room - (line.Width * FontSize)) * share, top, line.Width * FontSize, line.Height * FontSize);
        var baseline = box.Centre.Y + ((_format.Font?.Face?.CapHeight ?? UsualCapHeight) * line.Scale * FontSize / 2);
        var pen = new Vector2(box.X, baseline);
        foreach (var (start, end, _) in InVisualOrder(line))
        {
            PlaceRun(start, end, ref pen);
        }

        // Blanks at the end are not drawn, but a caret may stand among them.
        var x = turned ? box.X : box.Max.X;
        foreach (ref var blank in letters[line.InkEnd..line.End])
        {
            var advance = blank.Advance * FontSize;
            blank.X = turned ? x - advance : x;
            x += turned ? -advance : advance;
        }

        _lines.Add(new TextLine(line.Start, line.End, box, baseline, turned));
    }

    /// <summary>The parts of runs on a line, with every stretch at or above each level reversed, from the highest level down.</summary>
    private List<(int Start, int End, int Level)> InVisualOrder(in BrokenLine line)
    {
        _pieces.Clear();
        var highest = 0;
        for (var at = line.Start; at < line.InkEnd; at = _pieces[^1].End)
        {
            var run = Shaped.Runs[Shaped.Letters[at].Run];
            _pieces.Add((at, Math.Min(run.End, line.InkEnd), run.Level));
            highest = Math.Max(highest, run.Level);
        }

        for (var level = highest; level > 0; level--)
        {
            for (int first = 0, last; first < _pieces.Count; first = last + 1)
            {
                last = first;
                while (last < _pieces.Count && _pieces[last].Level >= level)
                {
                    last++;
                }

                _pieces.Reverse(first, last - first);
            }
        }

        return _pieces;
    }

    private void PlaceRun(int start, int end, ref Vector2 pen)
    {
        var letters = Shaped.Letters;
        var run = Shaped.Runs[letters[start].Run];
        var first = _glyphs.Count;
        var cluster = -1;
        if (run.GlyphCount == 0)
        {
            letters[start].X = pen.X;
            pen.X += letters[start].Advance * FontSize;
        }

        foreach (var glyph in CollectionsMarshal.AsSpan(Shaped.Glyphs).Slice(run.FirstGlyph, run.GlyphCount))
        {
            if (glyph.Cluster >= start && glyph.Cluster < end)
            {
                if (glyph.Cluster != cluster)
                {
                    letters[cluster = glyph.Cluster].X = pen.X;
                }

                _glyphs.Add(new PlacedGlyph(glyph.Id, cluster, pen + (glyph.Offset * new Vector2(FontSize, -FontSize))));
                pen.X += glyph.Advance * FontSize;
            }
        }

        var size = FontSize * run.Look.Scale * (run.Font?.Scale ?? 1);
        _runs.Add(new GlyphRun(run.Font, size, _lines.Count, start, end, first, _glyphs.Count - first, run.IsRightToLeft));
    }
}
