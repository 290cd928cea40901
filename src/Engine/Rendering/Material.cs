using Engine.Ui.Painting;

namespace Engine.Rendering;

/// <summary>The values of <see cref="ShaderNames.SourceBlend"/> and <see cref="ShaderNames.DestinationBlend"/>.</summary>
public enum BlendFactor
{
    Zero = 0,
    One = 1,
    DestinationColour = 2,
    SourceColour = 3,
    OneMinusDestinationColour = 4,
    SourceAlpha = 5,
    OneMinusSourceColour = 6,
    DestinationAlpha = 7,
    OneMinusDestinationAlpha = 8,
    SourceAlphaSaturate = 9,
    OneMinusSourceAlpha = 10,
}

/// <summary>The usual combinations of blend factors, depth writing, alpha test and draw order.</summary>
public enum Surface
{
    Opaque,
    Cutout,
    Transparent,
    Additive,
}

/// <summary>How a surface is drawn: named values (see <see cref="ShaderNames"/>) for its shader.</summary>
public sealed class Material : DataAsset
{
    /// <summary>From this draw order on, surfaces are drawn after the sky, the farthest first.</summary>
    public const int FirstSeeThroughOrder = 2501;

    /// <summary>One of <see cref="Shaders"/>.</summary>
    public string Shader { get; set; } = Shaders.Toon;

    public Dictionary<string, float> Numbers { get; set; } = [];

    public Dictionary<string, Colour> Colours { get; set; } = new() { [ShaderNames.Colour] = Colour.White };

    public Dictionary<string, IPictureSource?> Textures { get; set; } = [];

    public List<string> Switches { get; set; } = [];

    /// <summary>Low first.</summary>
    public int DrawOrder { get; set; } = 2000;

    /// <summary>Multiplies the vertex colours.</summary>
    public Colour Colour
    {
        get => Colours.GetValueOrDefault(ShaderNames.Colour, Colour.White);
        set => Colours[ShaderNames.Colour] = value;
    }

    /// <summary>1 shows the colour as it is, without light.</summary>
    public float Glow
    {
        set => Numbers[ShaderNames.Glow] = value;
    }

    public Sprite? Picture
    {
        set => Textures[ShaderNames.Texture] = value;
    }

    public bool TwoSided
    {
        set => Numbers[ShaderNames.TwoSided] = value ? 1f : 0f;
    }

    public Surface Surface
    {
        set
        {
            var (source, destination, order) = value switch
            {
                Surface.Transparent => (BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha, 3000),
                Surface.Additive => (BlendFactor.SourceAlpha, BlendFactor.One, 3000),
                _ => (BlendFactor.One, BlendFactor.Zero, value == Surface.Cutout ? 2450 : 2000),
            };
            Numbers[ShaderNames.SourceBlend] = (float)source;
            Numbers[ShaderNames.DestinationBlend] = (float)destination;
            Numbers[ShaderNames.WritesDepth] = order < FirstSeeThroughOrder ? 1f : 0f;
            SetSwitch(ShaderNames.AlphaTest, value == Surface.Cutout);
            DrawOrder = order;
        }
    }

    public bool Has(string name) => Numbers.ContainsKey(name) || Colours.ContainsKey(name) || Textures.ContainsKey(name);

    public void SetSwitch(string name, bool on)
    {
        Switches.Remove(name);
        if (on)
        {
            Switches.Add(name);
        }
    }

    /// <summary>A material of its own with the same name and values.</summary>
    public Material Copy() => new()
    {
        Name = Name,
        Shader = Shader,
        Numbers = new(Numbers),
        Colours = new(Colours),
        Textures = new(Textures),
        Switches = [.. Switches],
        DrawOrder = DrawOrder,
    };
}

/// <summary>Values that one renderer draws with instead of its materials', so that the materials can stay shared.</summary>
public sealed class RendererOverrides
{
    public Dictionary<string, float> Numbers { get; set; } = [];

    public Dictionary<string, Colour> Colours { get; set; } = [];

    public Dictionary<string, IPictureSource?> Textures { get; set; } = [];
}
