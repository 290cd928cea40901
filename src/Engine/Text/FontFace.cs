/*
 * Opens a font file once and gives the same bytes to HarfBuzz, for shaping and glyph lookup, and
 * to Skia, for drawing. The constructor reads the metrics and style facts up front; the Skia
 * typeface waits until it is asked for.
 */
using System.Buffers.Binary;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine.Text;

/// <summary>An opened font file, shared by the shaper and the painter. A file on disk is mapped, so unused glyphs cost no memory.</summary>
internal sealed class FontFace
{
    private const int BoldWeight = 650;

    /// <summary>
    /// The shaper reads this memory without a copy of its own, so it must live as long as the
    /// shaper does.
    /// </summary>
    private readonly SKData _data;
    private readonly HarfBuzzSharp.Font _shaper;
    private SKTypeface? _typeface;

    /// <summary>Throws <see cref="IOException"/> or <see cref="InvalidDataException"/>.</summary>
    public FontFace(AssetFile file)
    {
        using var stream = file.Open();
        // Data that can't be made becomes the empty one, which has no glyphs and so ends in the
        // exception below.
        _data = (stream is FileStream onDisk ? SKData.Create(onDisk.Name) : SKData.CreateCopy(file.ReadAllBytes())) ?? SKData.Empty;
        using var blob = new Blob(_data.Data, (int)_data.Size, MemoryMode.ReadOnly);
        using var face = new Face(blob, 0);
        if (face.GlyphCount == 0)
        {
            throw new InvalidDataException("It is not a font.");
        }

        UnitsPerEm = face.UnitsPerEm;
        _shaper = new HarfBuzzSharp.Font(face);
        // Shaped positions come out in font units; a cap height of 1400 at 2000 units per em gives
        // 0.7.
        _shaper.SetScale(UnitsPerEm, UnitsPerEm);
        CapHeight = _shaper.OpenTypeMetrics.TryGetPosition(OpenTypeMetricsTag.CapHeight, out var height) && height > 0
            ? (float)height / UnitsPerEm
            : null;

        using var facts = face.ReferenceTable(Tag.Parse("OS/2"));
        // The weight class stands at byte 4 and the italic bit in byte 63, hence the 64 bytes. A
        // weight of 700 is bold, 600 is not; without the table both are false.
        IsBold = facts.Length >= 64 && BinaryPrimitives.ReadUInt16BigEndian(facts.AsSpan()[4..]) >= BoldWeight;
        IsItalic = facts.Length >= 64 && (facts.AsSpan()[63] & 1) != 0;
        IsColoured = face.Tables.Any(table => table.ToString() is "COLR" or "CBDT" or "sbix");
    }

    public int UnitsPerEm { get; }

    /// <summary>In ems.</summary>
    public float? CapHeight { get; }

    public bool IsBold { get; }

    public bool IsItalic { get; }

    public bool IsColoured { get; }

    /// <summary>Made at the first drawing.</summary>
    public SKTypeface Typeface => _typeface ??= SKTypeface.FromData(_data) ?? SKTypeface.Empty;

    /// <summary>
    /// Invisible characters need no glyph, so they can't send a cluster to a fallback. An empty
    /// cluster counts as held.
    /// </summary>
    public bool Holds(ReadOnlySpan<char> cluster)
    {
        foreach (var rune in cluster.EnumerateRunes())
        {
            if (!Scripts.IsInvisible(rune.Value) && !_shaper.TryGetNominalGlyph(rune.Value, out _))
            {
                return false;
            }
        }

        return true;
    }

    public unsafe void Shape(HarfBuzzSharp.Buffer buffer, Feature[] features)
    {
        fixed (Feature* first = features)
        {
            hb_shape(_shaper.Handle, buffer.Handle, first, (uint)features.Length);
        }
    }

    // The package's own wrapper copies the features for every run.
    [DllImport("libHarfBuzzSharp")]
    private static extern unsafe void hb_shape(nint font, nint buffer, Feature* features, uint count);
}
