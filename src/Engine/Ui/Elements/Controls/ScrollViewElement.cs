using Engine.Ui.Arranging;

namespace Engine.Ui.Elements.Controls;

/// <summary>
/// Scrolls its children up and down where it gets less height than they ask for. They are as wide as the view, so it never scrolls
/// sideways.
/// </summary>
public sealed class ScrollViewElement : ScrollerElement
{
    private readonly ScrollBar _bar;
    private Element? _wanted;

    public ScrollViewElement()
    {
        var content = Add(new Element { Class = "ui-scroll-content" });
        _bar = Add(new ScrollBar(this));
        Content = content;
    }

    /// <summary>The units of content above the view.</summary>
    public float Offset
    {
        get => -Content.Node.Shift.Y;
        set => Content.Node.Shift = new Vector2(0f, -Math.Clamp(value, 0f, Range));
    }

    public override float Position { get => Range > 0f ? Offset / Range : 0f; set => Offset = value * Range; }

    public override float ShareInView => Range > 0f ? ViewHeight / (ViewHeight + Range) : 1f;

    private float Range => Content.Layout.Height - ViewHeight is > 0.01f and var hidden ? hidden : 0f;

    public override bool ScrollBy(float distance)
    {
        var wanted = Offset + distance;
        Offset = wanted;
        return Offset == wanted;
    }

    /// <summary>Scrolls as little as shows the element, or the top of one that is too tall, once the next layout has placed it.</summary>
    public void ScrollTo(Element element) => _wanted = element;

    internal override LayoutSize MeasureContent(Axis axis, float width) => Content.Node.Ask(axis, room: null);

    private protected override void Settle()
    {
        if (_wanted is { IsDisplayedInTree: true } && _wanted.IsWithin(Content))
        {
            var top = 0f;
            for (var element = _wanted; element is not null && element != Content; element = element.Parent)
            {
                top += element.Layout.Y;
            }

            StopMoving();
            Offset = MathF.Min(top, MathF.Max(Offset, top + _wanted.Layout.Height - ViewHeight));
        }

        _wanted = null;
        ScrollBy(0f);
        _bar.Follow();
    }
}
