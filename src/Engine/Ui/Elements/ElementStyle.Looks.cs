using Engine.Text;
using Engine.Ui.Elements.Styling;
using Engine.Ui.Painting;

namespace Engine.Ui.Elements;

// Colours, pictures and text.
public sealed partial class ElementStyle
{
    /// <summary>Sets all four sides.</summary>
    public Colour BorderColour
    {
        get => BorderTopColour;
        set => BorderTopColour = BorderRightColour = BorderBottomColour = BorderLeftColour = value;
    }

    public Colour BorderTopColour { get => Get(StyleKeys.BorderTopColour); set => Set(StyleKeys.BorderTopColour, value); }

    public Colour BorderRightColour { get => Get(StyleKeys.BorderRightColour); set => Set(StyleKeys.BorderRightColour, value); }

    public Colour BorderBottomColour { get => Get(StyleKeys.BorderBottomColour); set => Set(StyleKeys.BorderBottomColour, value); }

    public Colour BorderLeftColour { get => Get(StyleKeys.BorderLeftColour); set => Set(StyleKeys.BorderLeftColour, value); }

    public Corners BorderRadius { get => Get(StyleKeys.BorderRadius); set => Set(StyleKeys.BorderRadius, value); }

    /// <summary>A thin ring just inside the edge, which takes no room.</summary>
    public Colour OutlineColour { get => Get(StyleKeys.OutlineColour); set => Set(StyleKeys.OutlineColour, value); }

    public Colour Background { get => Get(StyleKeys.Background); set => Set(StyleKeys.Background, value); }

    /// <summary>Drawn over the background colour.</summary>
    public IPictureSource? Picture { get => Get(StyleKeys.Picture); set => Set(StyleKeys.Picture, value); }

    public PictureFit PictureFit { get => Get(StyleKeys.PictureFit); set => Set(StyleKeys.PictureFit, value); }

    /// <summary>Multiplies the picture, and colours a mark.</summary>
    public Colour? PictureTint { get => Get(StyleKeys.PictureTint); set => Set(StyleKeys.PictureTint, value); }

    /// <summary>Shows an enlarged picture's pixels as blocks.</summary>
    public bool Pixelated { get => Get(StyleKeys.Pixelated); set => Set(StyleKeys.Pixelated, value); }

    /// <summary>Multiplies down the branch.</summary>
    public float Opacity { get => Get(StyleKeys.Opacity); set => Set(StyleKeys.Opacity, value); }

    /// <summary>About the centre, for drawing and hits. Layout ignores it.</summary>
    public float Scale { get => Get(StyleKeys.Scale); set => Set(StyleKeys.Scale, value); }

    /// <summary>None: the parent's. So for all that follow.</summary>
    public Colour? TextColour { get => Get(StyleKeys.TextColour); set => Set(StyleKeys.TextColour, value); }

    public Font? Font { get => Get(StyleKeys.Font); set => Set(StyleKeys.Font, value); }

    public float? FontSize { get => Get(StyleKeys.FontSize); set => Set(StyleKeys.FontSize, value); }

    public bool? Bold { get => Get(StyleKeys.Bold); set => Set(StyleKeys.Bold, value); }

    public bool? Italic { get => Get(StyleKeys.Italic); set => Set(StyleKeys.Italic, value); }

    public TextAlign? TextAlign { get => Get(StyleKeys.TextAlign); set => Set(StyleKeys.TextAlign, value); }

    public bool? WrapsText { get => Get(StyleKeys.WrapsText); set => Set(StyleKeys.WrapsText, value); }
}
