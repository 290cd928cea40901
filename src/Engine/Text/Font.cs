using System.Globalization;

namespace Engine.Text;

/// <summary>One weight of a typeface. Its file is opened when a text first asks it for a character.</summary>
public sealed class Font : Asset
{
    private const char AsEmoji = '\uFE0F';

    private AssetFile? _unopened;
    private FontFace? _face;
    private TextMaterial? _material;
    private Dictionary<(uint, uint), PairAdjustment> _pairs = [];

    public Font(AssetFile file) => _unopened = file;

    /// <summary>Asked in order for what this font lacks. Their own fallbacks are not asked.</summary>
    public FontList Fallbacks { get; } = [];

    /// <summary>Stands in for bold text; without it the outlines are thickened.</summary>
    public Font? Bold { get; set; }

    /// <summary>Stands in for italic text; without it the outlines are slanted.</summary>
    public Font? Italic { get; set; }

    /// <summary>Evens out a fallback that looks larger or smaller than the font it helps.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>What labels in this font are drawn with unless they have another.</summary>
    public TextMaterial Material => _material.Alive() ?? (_material = new TextMaterial { Name = $"{Name} Material" });

    /// <summary>Kerning records for code that keeps its own. They start empty, and drawing takes its kerning from the file.</summary>
    public List<PairAdjustment> PairAdjustments { get; } = [];

    /// <summary>None when the file can't be read, which is logged once.</summary>
    internal FontFace? Face
    {
        get
        {
            if (_unopened is { } file)
            {
                _unopened = null;
                try
                {
                    _face = new FontFace(file);
                }
                catch (Exception failure) when (failure is IOException or InvalidDataException or UnauthorizedAccessException)
                {
                    EngineLog.Error($"{file.Path} can't be read: {failure.Message}");
                }
            }

            return _face;
        }
    }

    /// <summary>Whether the text can be shown without boxes: by this font alone, or with its own and the project's fallbacks.</summary>
    public bool HasAll(string text, bool withFallbacks = true)
    {
        for (var rest = TextOrigin.Of(text).AsSpan(); !rest.IsEmpty;)
        {
            var cluster = rest[..StringInfo.GetNextTextElementLength(rest)];
            if (withFallbacks ? Find(cluster, coloured: false) == null : !Holds(cluster, coloured: false))
            {
                return false;
            }

            rest = rest[cluster.Length..];
        }

        return true;
    }

    /// <summary>Makes <see cref="FindPairAdjustment"/> see the changes to <see cref="PairAdjustments"/>.</summary>
    public void RereadPairAdjustments() =>
        _pairs = PairAdjustments
            .DistinctBy(pair => (pair.First.Glyph, pair.Second.Glyph))
            .ToDictionary(pair => (pair.First.Glyph, pair.Second.Glyph));

    public PairAdjustment? FindPairAdjustment(uint first, uint second) => _pairs.TryGetValue((first, second), out var pair) ? pair : null;

    /// <summary>The font that draws a cluster. When none holds it, this one does, as a box.</summary>
    internal Font Choose(ReadOnlySpan<char> cluster, bool bold, bool italic)
    {
        var font = (cluster.Contains(AsEmoji) ? Find(cluster, coloured: true) : null) ?? Find(cluster, coloured: false) ?? this;
        font = bold && font.Bold != null && font.Bold.Holds(cluster, coloured: false) ? font.Bold : font;
        return italic && font.Italic != null && font.Italic.Holds(cluster, coloured: false) ? font.Italic : font;
    }

    private static Font? FirstOf(FontList? fonts, ReadOnlySpan<char> cluster, bool coloured)
    {
        for (var i = 0; i < fonts?.Count; i++)
        {
            if (fonts[i] != null && fonts[i].Holds(cluster, coloured))
            {
                return fonts[i];
            }
        }

        return null;
    }

    private Font? Find(ReadOnlySpan<char> cluster, bool coloured)
    {
        // Read first: the project's list comes with the typography, which also fills this font's own.
        var project = Fonts.ProjectFallbacks;
        return Holds(cluster, coloured) ? this : FirstOf(Fallbacks, cluster, coloured) ?? FirstOf(project, cluster, coloured);
    }

    private bool Holds(ReadOnlySpan<char> cluster, bool coloured) =>
        Face is { } face && (face.IsColoured || !coloured) && face.Holds(cluster);
}

public readonly record struct GlyphAdjustment(uint Glyph, float XPlacement, float YPlacement, float XAdvance, float YAdvance);

public readonly record struct PairAdjustment(GlyphAdjustment First, GlyphAdjustment Second);

[AssetImporter(".ttf", ".otf")]
internal sealed class FontImporter : IAssetImporter
{
    public Asset Import(AssetFile file) => new Font(file);
}
