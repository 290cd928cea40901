namespace Engine.Text;

/// <summary>A named look for a label or for the <c>style</c> tag. What it leaves out stays as it is.</summary>
public sealed class TextStyle
{
    public Font? Font { get; set; }

    public float? Size { get; set; }

    /// <summary>From baseline to baseline at <see cref="Size"/>, in canvas units.</summary>
    public float? Line { get; set; }

    public float? LetterSpacing { get; set; }

    public FontStyle? FontStyle { get; set; }

    public TextAlign? Align { get; set; }

    public VerticalAlign? VerticalAlign { get; set; }

    public TextFit? Fit { get; set; }

    public string? Features { get; set; }

    public TextMaterial? Material { get; set; }

    /// <summary>For the tag only: a label's colour depends on what it stands on, so each label names its own.</summary>
    public Colour? Colour { get; set; }
}

/// <summary>What belongs to a font besides its file.</summary>
public sealed class FontSetup
{
    public Font? Font { get; set; }

    public Font? Bold { get; set; }

    public Font? Italic { get; set; }

    public float Scale { get; set; } = 1;

    public List<Font> Fallbacks { get; set; } = [];
}

/// <summary>The game's fonts, text styles, named text colours and inline sprites: the data asset "ui/typography".</summary>
public sealed class Typography : DataAsset
{
    public const string Location = "ui/typography";

    /// <summary>An empty one when the game has none.</summary>
    public static Typography Current => Session.State<Holder>().Value;

    public List<FontSetup> Fonts { get; set; } = [];

    /// <summary>What <see cref="Text.Fonts.ProjectFallbacks"/> starts with.</summary>
    public List<Font> ProjectFallbacks { get; set; } = [];

    public Dictionary<string, TextStyle> Styles { get; set; } = [];

    /// <summary>The style and the colour of a label that names none.</summary>
    public string DefaultStyle { get; set; } = "";

    public Colour DefaultColour { get; set; } = Colour.White;

    /// <summary>The names that the <c>color</c> tag knows.</summary>
    public Dictionary<string, Colour> Colours { get; set; } = [];

    /// <summary>A label that names no backdrop is taken to stand on whichever of these two shows it better.</summary>
    public Colour DarkPage { get; set; } = Colour.Black;

    public Colour LightPage { get; set; } = Colour.White;

    /// <summary>The addresses of the pictures that the <c>sprite</c> tag counts from 0; each is loaded when first drawn.</summary>
    public List<string> Sprites { get; set; } = [];

    internal FontList? InstalledFallbacks { get; set; }

    public TextStyle? FindStyle(ReadOnlySpan<char> name) =>
        Styles.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var style) ? style : null;

    /// <summary>A name in any case, #RRGGBB or #RRGGBBAA.</summary>
    public Colour? FindColour(ReadOnlySpan<char> text)
    {
        foreach (var (name, named) in Colours)
        {
            if (text.Equals(name, StringComparison.OrdinalIgnoreCase))
            {
                return named;
            }
        }

        return Colour.TryFromHex(text, out var colour) ? colour : null;
    }

    private void Install()
    {
        foreach (var setup in Fonts)
        {
            if (setup.Font is { } font)
            {
                font.Bold = setup.Bold;
                font.Italic = setup.Italic;
                font.Scale = setup.Scale;
                font.Fallbacks.Clear();
                setup.Fallbacks.ForEach(font.Fallbacks.Add);
            }
        }

        InstalledFallbacks = ProjectFallbacks.Count > 0 ? [.. ProjectFallbacks] : null;
    }

    private sealed class Holder
    {
        private Typography? _value;
        private AssetFile? _file;

        public Typography Value
        {
            get
            {
                // After the content was reloaded, the file is another one, and so is every font.
                var file = Assets.Find(Location);
                if (_value is null || !ReferenceEquals(file, _file))
                {
                    _file = file;
                    _value = Assets.Load<Typography>(Location) ?? new Typography();
                    _value.Install();
                }

                return _value;
            }
        }
    }
}
