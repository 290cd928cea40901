namespace Engine.Text;

/// <summary>
/// How glyphs are painted, as a bag of named properties; labels share one until they are given their own. Lengths are canvas
/// units. The painter reads the typed properties; the others describe a glyph atlas for code that copies them between fonts.
/// </summary>
public sealed class TextMaterial : DataAsset
{
    private readonly Dictionary<string, object?> _properties = new()
    {
        [nameof(Face)] = Colour.White,
        [nameof(OutlineWidth)] = 0f,
        [nameof(OutlineColour)] = Colour.Black,
        [nameof(ShadowColour)] = Colour.Clear,
        [nameof(ShadowOffset)] = Vector2.Zero,
        [nameof(ShadowBlur)] = 0f,
        ["_MainTex"] = null,
        ["_GradientScale"] = 10f,
        ["_TextureWidth"] = 1024f,
        ["_TextureHeight"] = 1024f,
        ["_WeightNormal"] = 0f,
        ["_WeightBold"] = 0.75f,
    };

    private int _changes;

    /// <summary>Multiplies the colour of the letters.</summary>
    public Colour Face { get => Get<Colour>(nameof(Face)); set => Set(nameof(Face), value); }

    /// <summary>How far the outline reaches beyond the letters.</summary>
    public float OutlineWidth { get => Get<float>(nameof(OutlineWidth)); set => Set(nameof(OutlineWidth), value); }

    public Colour OutlineColour { get => Get<Colour>(nameof(OutlineColour)); set => Set(nameof(OutlineColour), value); }

    public Colour ShadowColour { get => Get<Colour>(nameof(ShadowColour)); set => Set(nameof(ShadowColour), value); }

    /// <summary>To the right and down.</summary>
    public Vector2 ShadowOffset { get => Get<Vector2>(nameof(ShadowOffset)); set => Set(nameof(ShadowOffset), value); }

    public float ShadowBlur { get => Get<float>(nameof(ShadowBlur)); set => Set(nameof(ShadowBlur), value); }

    /// <summary>Short for documents: "6 n950" is the width and the colour.</summary>
    public string Outline
    {
        set => (OutlineWidth, OutlineColour) = value.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var width, var colour]
            ? (ValueText.Number(width), Palette.Parse(colour))
            : throw new FormatException($"\"{value}\" should be a width and a colour.");
    }

    /// <summary>Short for documents: "0 6 12 black/50" is the offset, the blur and the colour.</summary>
    public string Shadow
    {
        set => (ShadowOffset, ShadowBlur, ShadowColour) =
            value.Split(' ', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, var blur, var colour]
            ? (new Vector2(ValueText.Number(x), ValueText.Number(y)), ValueText.Number(blur), Palette.Parse(colour))
            : throw new FormatException($"\"{value}\" should be two offsets, a blur and a colour.");
    }

    /// <summary>Differs whenever the material is another, or has been changed.</summary>
    internal int LookHash => HashCode.Combine(InstanceId, _changes);

    public bool Has(string property) => _properties.ContainsKey(property);

    /// <summary>The type's default when the property is missing or of another type.</summary>
    public T? Get<T>(string property) => _properties.GetValueOrDefault(property) is T value ? value : default;

    public void Set<T>(string property, T value)
    {
        _properties[property] = value;
        _changes++;
    }

    /// <summary>A material with the same name and properties, and an instance id of its own.</summary>
    public TextMaterial Copy()
    {
        var copy = new TextMaterial { Name = Name };
        copy._properties.Clear();
        foreach (var (property, value) in _properties)
        {
            copy._properties[property] = value;
        }

        return copy;
    }
}
