/*
 * Turns a marked text into runs and glyphs measured in ems, which the layout multiplies by a font
 * size. Shape reads the markup, then takes each paragraph between line feeds: FindDirections puts
 * levels into Letters, and FindRuns needs them to cut runs by font, look, script and level. Only
 * then is each run shaped, which appends to Glyphs and sums advances in Letters. FindBreaks works
 * on what the last Shape left.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using HarfBuzzSharp;

namespace Engine.Text;

/// <summary>A glyph in its run; lengths in ems of the label's size, y up.</summary>
internal readonly record struct ShapedGlyph(ushort Id, int Cluster, float Advance, Vector2 Offset);

/// <summary>A stretch with one font, size, script and direction. Its glyphs are kept from left to right.</summary>
internal record struct ShapedRun(int Start, int End, Font? Font, Look Look, Script Script, byte Level)
{
    /// <summary>
    /// Set once the runs are known; a run without a font face, such as a sprite, has a count of 0.
    /// </summary>
    public int FirstGlyph;
    public int GlyphCount;

    /// <summary>
    /// Level 1 runs right to left, but a number inside it at level 2 does not.
    /// </summary>
    public readonly bool IsRightToLeft => (Level & 1) != 0;
}

/// <summary>A text turned into glyphs. Nothing here depends on the size or the box, so fitting never shapes twice.</summary>
internal sealed class ShapedText
{
    /// <summary>A sprite's edge and its advance, in ems.</summary>
    public const float SpriteSize = 1.1f;

    public const float SpriteAdvance = 1.16f;

    private bool _breaksFound;

    public MarkedText Marked { get; } = new();

    public List<ShapedRun> Runs { get; } = [];

    public List<ShapedGlyph> Glyphs { get; } = [];

    public ReadOnlySpan<char> Characters => Marked.Characters;

    public Span<Letter> Letters => Marked.Letters;

    public void Shape(ReadOnlySpan<char> text, in TextFormat format)
    {
        Marked.Read(text, format);
        Runs.Clear();
        Glyphs.Clear();
        _breaksFound = false;
        for (var start = 0; start < Characters.Length;)
        {
            var feed = Characters[start..].IndexOf('\n');
            var end = feed < 0 ? Characters.Length : start + feed;
            FindDirections(start, end, format.RightToLeft);
            FindRuns(start, end);
            if (feed >= 0)
            {
                // The line feed belongs to no run, so it is marked here; without this,
                // NextCharacter would step over it.
                Letters[end].StartsCluster = Letters[end].StartsGrapheme = true;
            }

            start = end + 1;
        }

        // The span writes the counts into the list itself, so shaping must not add runs meanwhile.
        foreach (ref var run in CollectionsMarshal.AsSpan(Runs))
        {
            run.FirstGlyph = Glyphs.Count;
            Shape(run, format);
            run.GlyphCount = Glyphs.Count - run.FirstGlyph;
        }
    }

    /// <summary>Only a text that overflows a line needs its breaks, so short labels never load ICU's rules.</summary>
    public void FindBreaks()
    {
        if (!_breaksFound && !Characters.IsEmpty)
        {
            _breaksFound = true;
            Session.State<Icu>().FindBreaks(Characters, Letters);
        }
    }

    private void FindDirections(int start, int end, bool forced)
    {
        var (any, most) = Scripts.RightToLeftIn(Characters[start..end]);
        if (end > start && (any || forced))
        {
            Session.State<Icu>().FindLevels(Characters[start..end], most || forced, Letters[start..end]);
        }

        // Takes in the line feed, so that an empty paragraph has a direction too; the last
        // paragraph has none, hence the minimum.
        foreach (ref var letter in Letters[start..Math.Min(end + 1, Letters.Length)])
        {
            letter.InRightToLeftParagraph = most || forced;
        }
    }

    private void FindRuns(int start, int end)
    {
        var script = Script.Common;
        // Leading digits and signs take the script of the first letter after them: all of "12 abc"
        // becomes Latin. Later common characters keep the script before them.
        for (var i = start; i < end && script == Script.Common; i++)
        {
            script = Scripts.Of(Characters[i..end]);
        }

        for (int at = start, next; at < end; at = next)
        {
            // Colour is left out of the look, so that a coloured letter still joins and kerns with its neighbours.
            var look = Marked.LookAt(at) with { Colour = null };
            next = at + (look.Sprite >= 0 ? 1 : StringInfo.GetNextTextElementLength(Characters[at..end]));
            var cluster = Characters[at..next];
            var own = Scripts.Of(cluster);
            script = own == Script.Common ? script : own;
            var font = look.Sprite >= 0 ? null : look.Font?.Choose(cluster, look.Bold, look.Italic);

            // A joiner or direction mark between two letters must not tear their run apart.
            font = at > start && cluster.Length == 1 && Scripts.IsInvisible(cluster[0]) ? Runs[^1].Font ?? font : font;
            var run = new ShapedRun(at, next, font, look, script, Letters[at].Level);
            // A run never crosses a line feed, and a sprite has a run to itself even beside an
            // equal one.
            if (at > start && look.Sprite < 0 && Continues(Runs[^1], run))
            {
                Runs[^1] = Runs[^1] with { End = next };
            }
            else
            {
                Runs.Add(run);
            }

            Letters[at].StartsGrapheme = true;
            foreach (ref var letter in Letters[at..next])
            {
                letter.Run = Runs.Count - 1;
            }
        }
    }

    private static bool Continues(in ShapedRun run, in ShapedRun next) =>
        ReferenceEquals(run.Font, next.Font) && run.Level == next.Level && run.Script == next.Script && run.Look == next.Look;

    private void Shape(in ShapedRun run, in TextFormat format)
    {
        var letters = Letters;
        letters[run.Start].StartsCluster = true;
        if (run.Font?.Face is not { } face)
        {
            // No glyphs come of this run, so its first letter carries the width: 1.16 em for a
            // sprite of scale 1, nothing for text without a face.
            letters[run.Start].Advance = run.Look.Sprite >= 0 ? SpriteAdvance * run.Look.Scale : 0;
            return;
        }

        // In ems: 2 units at size 40 are 0.05. TextLayout keeps the size at 1 or more, so this
        // never divides by zero.
        var spacing = Scripts.IsJoinedOrStacked(run.Script) ? 0 : format.LetterSpacing / format.Size;
        var buffer = Session.State<Shaper>().Shape(face, Characters, run, format, spacing != 0);
        var glyphs = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        // From font units to ems: 600 in a face of 1000 units is 0.6 at scale 1.
        var scale = run.Look.Scale * run.Font.Scale / face.UnitsPerEm;
        for (var i = 0; i < glyphs.Length; i++)
        {
            var cluster = (int)glyphs[i].Cluster;
            var advance = positions[i].XAdvance * scale;
            // Spacing follows the last glyph of a cluster, so a letter with a separate accent gets
            // it once; a cluster without width gets none.
            if (i == glyphs.Length - 1 || glyphs[i + 1].Cluster != cluster)
            {
                advance += advance + letters[cluster].Advance > 0 ? spacing : 0;
            }

            Glyphs.Add(new ShapedGlyph(
                (ushort)glyphs[i].Codepoint, cluster, advance, new Vector2(positions[i].XOffset, positions[i].YOffset) * scale));
            letters[cluster].Advance += advance;
            letters[cluster].StartsCluster = true;
        }
    }
}
