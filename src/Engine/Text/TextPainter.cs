/*
 * Paints an arranged layout from blobs of glyphs, split by colour and by kind of face, and from a
 * list of sprites. Draw rebuilds them only when the layout's revision or the visible count has
 * changed; ink colour, opacity and material are applied while drawing. Shadow goes first, then
 * outline, letters and sprites. After a new text the layout must be arranged before Draw, because
 * Build reads the placed runs together with the shaped text.
 */
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Text;

/// <summary>How a laid-out text is painted. A change here never lays it out again.</summary>
public readonly record struct TextInk(Colour Colour)
{
    public TextMaterial? Material { get; init; }

    /// <summary>How much of the visible text shows, in UTF-16 units.</summary>
    public int VisibleCharacters { get; init; } = int.MaxValue;
}

/// <summary>Draws one <see cref="TextLayout"/>. Its glyphs are kept as one blob a colour, so drawing it again allocates nothing.</summary>
public sealed class TextPainter(TextLayout layout) : IDisposable
{
    /// <summary>
    /// A null colour stands for the ink's, which is filled in at drawing.
    /// </summary>
    private readonly List<(GlyphBlob Blob, Colour? Colour, bool IsEmoji)> _blobs = [];
    private readonly Stack<GlyphBlob> _spare = [];
    private readonly List<(Sprite Sprite, SKRect Box)> _sprites = [];
    /// <summary>
    /// A layout's revision starts at 0 and rises, so -1 forces a build.
    /// </summary>
    private (int Revision, int Visible) _built = (-1, 0);

    /// <summary>The canvas's origin is the top left corner of the layout's box.</summary>
    public void Draw(SKCanvas canvas, in TextInk ink)
    {
        var tools = Session.State<TextTools>();
        // Counts beyond the end clamp to the text's length, so changing between them rebuilds
        // nothing.
        var wanted = (layout.Revision, Math.Clamp(ink.VisibleCharacters, 0, layout.Characters.Length));
        if (_built != wanted)
        {
            Build(tools, wanted.Item2);
            // Must follow Build, which resets it through Empty.
            _built = wanted;
        }

        var opacity = ink.Colour.A;
        var face = Colour.White;
        if (ink.Material.Alive() is { } material)
        {
            face = material.Face;
            // The shadow gets the outline's width too, so that it matches the outlined letters.
            DrawBehind(
                canvas, material.ShadowOffset, tools.Paint(material.ShadowColour, opacity, material.OutlineWidth, material.ShadowBlur));
            if (material.OutlineWidth > 0)
            {
                DrawBehind(canvas, Vector2.Zero, tools.Paint(material.OutlineColour, opacity, material.OutlineWidth));
            }
        }

        foreach (var (blob, colour, _) in _blobs)
        {
            // The ink's alpha already comes in as the opacity; left in the colour, it would count
            // twice.
            blob.Draw(canvas, Vector2.Zero, tools.Paint((colour ?? ink.Colour.WithAlpha(1)) * face, opacity));
        }

        foreach (var (sprite, box) in _sprites)
        {
            canvas.DrawImage(sprite.Image, box, TextTools.Smooth, tools.Paint(Colour.White, opacity));
        }
    }

    public void Dispose()
    {
        // Moves the blobs in use to the spares, so that the loop disposes of them too.
        Empty();
        while (_spare.TryPop(out var blob))
        {
            blob.Dispose();
        }
    }

    private void Empty()
    {
        foreach (var (blob, _, _) in _blobs)
        {
            _spare.Push(blob);
        }

        _blobs.Clear();
        _sprites.Clear();
        _built = (-1, 0);
    }

    private bool HasBlobOf(Colour? colour)
    {
        foreach (var blob in _blobs)
        {
            if (blob.Colour == colour)
            {
                return true;
            }
        }

        return false;
    }

    private void DrawBehind(SKCanvas canvas, Vector2 offset, SKPaint paint)
    {
        foreach (var (blob, _, isEmoji) in _blobs)
        {
            if (!isEmoji && paint.Color.Alpha > 0)
            {
                blob.Draw(canvas, offset, paint);
            }
        }
    }

    private void Build(TextTools tools, int visible)
    {
        Empty();
        var looks = layout.Shaped.Marked.Looks;
        for (var i = 0; i < looks.Count; i++)
        {
            var colour = looks[i].Colour;
            if (!HasBlobOf(colour))
            {
                // Coloured faces get a blob of their own, because DrawBehind leaves them without
                // shadow and outline.
                AddBlob(tools, visible, colour, isEmoji: false);
                AddBlob(tools, visible, colour, isEmoji: true);
            }
        }

        foreach (var run in layout.Runs)
        {
            if (run.Start < visible && LookOf(run).Sprite is >= 0 and var number)
            {
                AddSprite(run, Typography.Current.Sprites[number]);
            }
        }
    }

    private void AddBlob(TextTools tools, int visible, Colour? colour, bool isEmoji)
    {
        foreach (var run in layout.Runs)
        {
            if (run.Font?.Face is not { } face || face.IsColoured != isEmoji)
            {
                continue;
            }

            foreach (var glyph in layout.Glyphs.Slice(run.FirstGlyph, run.GlyphCount))
            {
                // A glyph goes by its cluster's first character: a ligature over characters 3 to 5
                // shows whole once 4 are visible. Colour is checked for each glyph, since one run
                // may hold several.
                if (glyph.Character < visible && layout.ColourAt(glyph.Character) == colour)
                {
                    tools.AddGlyph(glyph);
                }
            }

            tools.EndRun(face, run.Size, LookOf(run));
        }

        var blob = _spare.TryPop(out var spare) ? spare : new GlyphBlob();
        if (tools.EndBlob(blob))
        {
            _blobs.Add((blob, colour, isEmoji));
        }
        else
        {
            // Kept for reuse, and so that Dispose still reaches it.
            _spare.Push(blob);
        }
    }

    private void AddSprite(in GlyphRun run, string address)
    {
        if (Assets.Load<Sprite>(address) is not { } sprite)
        {
            EngineLog.Warning($"There is no picture at \"{address}\" for a sprite in a text.");
            return;
        }

        // At size 20 the edge is 22 and the advance 23.2, so the picture starts 0.6 in; its middle
        // lies 7.2 above the baseline.
        var edge = run.Size * ShapedText.SpriteSize;
        var left = layout.Shaped.Letters[run.Start].X + (((run.Size * ShapedText.SpriteAdvance) - edge) / 2);
        var middle = layout.Lines[run.Line].Baseline - (run.Size * 0.36f);
        _sprites.Add((sprite, SKRect.Create(left, middle - (edge / 2), edge, edge)));
    }

    /// <summary>
    /// Runs are cut wherever the look changes in anything but colour, so the first character
    /// answers for the whole run except in that.
    /// </summary>
    private Look LookOf(in GlyphRun run) => layout.Shaped.Marked.LookAt(run.Start);
}
