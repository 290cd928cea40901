using Engine.Ui.Arranging;
using Engine.Ui.Painting;
using SkiaSharp;

namespace Engine.Ui;

/// <summary>What a node shows and offers to the pointer.</summary>
internal interface INodePainter
{
    /// <summary>How far beyond the box it may draw.</summary>
    float Overhang { get; }

    /// <summary>None when it can't tell, and must be painted in every frame.</summary>
    PaintedLook? Look { get; }

    /// <summary>So far inside its box it hides all that lies behind it, where it isn't faded; none if that can be seen.</summary>
    float? OpaqueInset => null;

    void Paint(SKCanvas canvas, Vector2 size, float opacity);

    bool Catches(Rect box, Vector2 point);
}

/// <summary>How a node cuts off its children: at its box, with round corners, fading out towards the top and bottom.</summary>
internal readonly record struct NodeClip(Corners Radius, float FadeTop, float FadeBottom);

/// <summary>
/// The plain element that layout, painting and hits work on. Whoever owns it says where its box is and which children it has.
/// A change marks the way up to the root, and layout follows only those marks.
/// </summary>
internal abstract class UiNode
{
    private readonly List<UiNode> _children = [];
    private bool _childrenAreStale = true;
    private LayoutSize? _width;
    private LayoutSize? _height;
    private bool _widthsAreStale = true;
    private bool _heightsAreStale = true;

    public abstract UiNode? Parent { get; }

    /// <summary>The object whose components get the pointer's events.</summary>
    public abstract SceneObject Receiver { get; }

    /// <summary>In the node's own space, y up.</summary>
    public Rect Box { get; set; }

    public abstract Matrix3x2 ToParent { get; }

    /// <summary>The shown children, back to front.</summary>
    public List<UiNode> Children
    {
        get
        {
            if (_childrenAreStale)
            {
                _childrenAreStale = false;
                _children.Clear();
                ListChildren(_children);
            }

            return _children;
        }
    }

    public IArranger? Arranger { get; set; }

    public INodePainter[] Painters { get; set; } = [];

    public NodeClip? Clip { get; set; }

    public float Opacity { get; set; } = 1f;

    public bool BlocksInput { get; set; } = true;

    public bool Interactable { get; set; } = true;

    /// <summary>Neither drawn nor hit with its parent: it is hidden, or sorted by itself.</summary>
    public bool StandsApart { get; set; }

    /// <summary>Shrinks the drawing about its centre and leaves hits alone, so that a press near the edge stays on its button.</summary>
    public float DrawnScale { get; set; } = 1f;

    public bool PacesFirstDraws { get; set; }

    /// <summary>The nearest node from this one upwards that paces the first draws on and under it.</summary>
    public UiNode? Pacer => PacesFirstDraws ? this : Parent?.Pacer;

    /// <summary>The real time at which something large last appeared on or under a pacer.</summary>
    public double EntranceBegan { get; set; }

    public bool HasBeenDrawn { get; set; }

    /// <summary>False for a child that its parent's arranger leaves where it is.</summary>
    public abstract bool IsArranged { get; }

    public bool NeedsLayout => _widthsAreStale || _heightsAreStale;

    public LayoutSize Measure(Axis axis) => axis == Axis.Horizontal ? _width ??= MeasureAnew(axis) : _height ??= MeasureAnew(axis);

    /// <summary>The length that it has when its arranger only moves it.</summary>
    public abstract float OwnLength(Axis axis);

    /// <summary>The arranger's answer, counted from the parent's left or top edge.</summary>
    public abstract void Assign(Axis axis, float start, float length);

    public void InvalidateChildren()
    {
        _childrenAreStale = true;
        Invalidate();
    }

    /// <summary>What the node asks for has changed.</summary>
    public void Invalidate()
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            node._width = node._height = null;
            node._widthsAreStale = node._heightsAreStale = true;
        }
    }

    /// <summary>The box has a new size: the children need new places, and with a new width, text needs a new height.</summary>
    public void InvalidateForSize(bool widthChanged)
    {
        for (var node = this; node is not null; node = node.Parent)
        {
            node._heightsAreStale = true;
            if (widthChanged)
            {
                node._height = null;
                node._widthsAreStale = true;
            }
        }
    }

    public void Lay(Axis axis)
    {
        ref var isStale = ref axis == Axis.Horizontal ? ref _widthsAreStale : ref _heightsAreStale;
        if (!isStale)
        {
            return;
        }

        FitSelf(axis);
        Arranger?.Arrange(axis);
        var children = Children;
        for (var i = 0; i < children.Count; i++)
        {
            children[i].Lay(axis);
        }

        // Cleared last: the sizes given out above have marked this node again, and have been followed.
        isStale = false;
    }

    protected abstract void ListChildren(List<UiNode> children);

    protected abstract LayoutSize MeasureAnew(Axis axis);

    /// <summary>Lets a node that sizes itself do so before its children are placed.</summary>
    protected abstract void FitSelf(Axis axis);
}
