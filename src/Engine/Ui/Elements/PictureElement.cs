using Engine.Ui.Arranging;
using Engine.Ui.Painting;

namespace Engine.Ui.Elements;

/// <summary>Asks for the size of its style's picture, a unit a pixel, and for the height that keeps its shape at any other width.</summary>
public sealed class PictureElement : Element
{
    public PictureElement(IPictureSource? picture = null) => Style.Picture = picture;

    internal override LayoutSize MeasureContent(Axis axis, float width)
    {
        var size = Style.Picture.Alive() switch
        {
            Sprite sprite => sprite.Size,
            { Image: { } image } => new Vector2(image.Width, image.Height),
            _ => Vector2.Zero,
        };
        return axis == Axis.Horizontal ? new LayoutSize(0f, size.X) : LayoutSize.Exactly(size.X > 0f ? width * size.Y / size.X : 0f);
    }
}
