using Engine.Ui.Arranging;

namespace Engine.Ui;

/// <summary>A component that gives its own rectangle a length.</summary>
internal interface ISelfSizer
{
    bool Sizes(Axis axis);

    /// <summary>Asked only for an axis that it sizes.</summary>
    float LengthOn(Axis axis);
}

/// <summary>The node of a <see cref="UiRect"/>: its tree is the tree of scene objects, and its sizes come from their components.</summary>
internal sealed class RectNode(UiRect rect) : UiNode
{
    private Matrix3x2 _toParent;
    private int _placementVersion = -1;

    public override SceneObject Receiver => rect.Owner;

    public LayoutHint? Hint { get; set; }

    public ISelfSizer? Sizer { get; set; }

    /// <summary>The root of a tree of another kind, which stands before the object's children.</summary>
    public UiNode? Guest
    {
        get;
        set
        {
            field = value;
            InvalidateChildren();
        }
    }

    public override UiNode? Parent => rect.Parent is { } parent ? parent.Node : null;

    public override bool IsArranged => Hint is not { IgnoreLayout: true };

    public override Matrix3x2 ToParent
    {
        get
        {
            var placement = rect.Placement;
            if (_placementVersion != placement.Version)
            {
                _placementVersion = placement.Version;
                var local = Matrix4x4.CreateScale(placement.LocalScale) * Matrix4x4.CreateFromQuaternion(placement.LocalRotation);
                _toParent = new Matrix3x2(local.M11, local.M12, local.M21, local.M22, placement.LocalPosition.X, placement.LocalPosition.Y);
            }

            return _toParent;
        }
    }

    public override float OwnLength(Axis axis) => FittedLength(axis) ?? MathF.Max(0f, rect.SizeDelta[(int)axis]);

    public override void Assign(Axis axis, float start, float length) => rect.TakeSlot(axis, start, length);

    protected override void ListChildren(List<UiNode> children)
    {
        if (Guest is not null)
        {
            children.Add(Guest);
        }

        foreach (var child in rect.Placement.ChildList)
        {
            if (child.Owner is { ActiveSelf: true, IsMarked: false } item && item.Get<UiRect>() is { IsMarked: false } childRect)
            {
                children.Add(childRect.Node);
            }
        }
    }

    // A hint wins over a written size, and that over the content. Where the rectangle sizes itself, the written size is its least.
    protected override LayoutSize MeasureAnew(Axis axis)
    {
        var size = LayoutSize.Exactly(MathF.Max(0f, rect.SizeDelta[(int)axis]));
        if (size.Min == 0f || Sizer?.Sizes(axis) == true)
        {
            var components = rect.Owner.Components;
            for (var i = 0; i < components.Count; i++)
            {
                if (components[i] is ILayoutSize content and Component { On: true, IsMarked: false })
                {
                    var asked = content.Measure(axis);
                    size = new(
                        MathF.Max(size.Min, asked.Min),
                        MathF.Max(size.Preferred, asked.Preferred),
                        MathF.Max(size.Flexible, asked.Flexible));
                }
            }
        }

        size = Hint is { } hint ? hint.Apply(axis, size) : size;
        return size with { Preferred = MathF.Max(size.Min, size.Preferred) };
    }

    protected override void FitSelf(Axis axis) => rect.TakeFittedLength(axis, FittedLength(axis));

    private float? FittedLength(Axis axis) => Sizer is { } sizer && sizer.Sizes(axis) ? sizer.LengthOn(axis) : null;
}
