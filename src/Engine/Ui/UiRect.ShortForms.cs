namespace Engine.Ui;

// What documents write. Each builds on those before it, so "anchors" comes first and "margin" after "size".
public sealed partial class UiRect
{
    [Authored]
    private Anchors _anchors { set => Anchor(value); }

    [Authored]
    private Vector2 _position { set => AnchoredPosition = value; }

    [Authored]
    private Vector2 _size { set => (_width, _height) = (value.X, value.Y); }

    [Authored]
    private float _width { set => WriteLength(0, value); }

    [Authored]
    private float _height { set => WriteLength(1, value); }

    /// <summary>
    /// The distance from the anchors inwards: from both sides of a stretched axis, else from the side that the pivot is on.
    /// </summary>
    [Authored]
    private Edges _margin
    {
        set
        {
            var (low, high) = (new Vector2(value.Left, value.Bottom), new Vector2(value.Right, value.Top));
            SizeDelta = new(
                _anchorMin.X == _anchorMax.X ? _sizeDelta.X : -value.Both(Axis.Horizontal),
                _anchorMin.Y == _anchorMax.Y ? _sizeDelta.Y : -value.Both(Axis.Vertical));
            AnchoredPosition = (low * (Vector2.One - _pivot)) - (high * _pivot);
        }
    }

    // Without anchors, a box with a length of its own sits in the middle of its parent on that axis.
    private void WriteLength(int axis, float length)
    {
        if (!_hasAnchors && (_anchorMin[axis], _anchorMax[axis]) == (0f, 1f))
        {
            AnchorMin = _anchorMin.WithElement(axis, 0.5f);
            AnchorMax = _anchorMax.WithElement(axis, 0.5f);
        }

        SizeDelta = _sizeDelta.WithElement(axis, length);
    }
}
