using Engine.Ui.Arranging;

namespace Engine.Ui.Elements;

/// <summary>
/// A box in a <see cref="UiDocument"/>, built by code and no scene object. It lines its children up as its <see cref="Style"/> says.
/// </summary>
public class Element
{
    private readonly List<Element> _children = [];

    public Element() => (Node, Style) = (new ElementNode(this), new ElementStyle(this));

    public ElementStyle Style { get; }

    public Element? Parent { get; private set; }

    public IReadOnlyList<Element> Children => _children;

    /// <summary>Where the last layout put it, margins left out: in document units from the parent's top left corner, y down.</summary>
    public Rect Layout => Node.Place;

    internal ElementNode Node { get; }

    /// <summary>Appends the child, which leaves its former parent, and returns it.</summary>
    /// <exception cref="ArgumentException">The child is this element or holds it.</exception>
    public T Add<T>(T child) where T : Element
    {
        for (var above = this; above is not null; above = above.Parent)
        {
            if (above == child)
            {
                throw new ArgumentException("An element can't be put inside itself.", nameof(child));
            }
        }

        child.RemoveFromParent();
        child.Parent = this;
        _children.Add(child);
        child.Remeasure();
        Node.InvalidateChildren();
        return child;
    }

    public void RemoveFromParent()
    {
        Parent?._children.Remove(this);
        Parent?.Node.InvalidateChildren();
        Parent = null;
        Release();
    }

    /// <summary>Removes all children.</summary>
    public void Clear()
    {
        while (_children.Count > 0)
        {
            _children[^1].RemoveFromParent();
        }
    }

    /// <summary>For a change to what the whole branch inherits.</summary>
    internal void Remeasure()
    {
        Node.Invalidate();
        _children.ForEach(static child => child.Remeasure());
    }

    /// <summary>What the element's own content asks for, padding left out. The width is known for the vertical axis only.</summary>
    internal virtual LayoutSize MeasureContent(Axis axis, float width) => LayoutSize.Nothing;

    /// <summary>The canvas's origin is the top left corner inside the padding.</summary>
    internal virtual void PaintContent(SkiaSharp.SKCanvas canvas, Vector2 size, float opacity)
    {
    }

    /// <summary>Frees what the branch holds for drawing. It can be shown again afterwards.</summary>
    internal virtual void Release() => _children.ForEach(static child => child.Release());
}
