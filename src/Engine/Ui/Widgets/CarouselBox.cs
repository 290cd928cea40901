using Engine.Ui.Interaction;

namespace Engine.Ui.Widgets;

/// <summary>One box of a <see cref="Carousel"/>. A click brings it to the middle.</summary>
public sealed class CarouselBox : UiComponent, IClickHandler
{
    /// <summary>The number that it stands for, from 1.</summary>
    public int Content { get; private set; }

    /// <summary>Its place in the endless row.</summary>
    internal int Slot { get; private set; }

    public void OnPointerClick(PointerEvent press) => Owner.InParents<Carousel>()?.TurnTo(this);

    internal void Place(int slot, int content)
    {
        Slot = slot;
        Content = content;
    }
}
