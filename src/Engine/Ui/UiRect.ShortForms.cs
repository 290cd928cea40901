namespace Engine.Ui;

// What documents write. Each builds on those before it, so "anchors" comes first and "margin" after "size".
public sealed partial class UiRect
{
    [Authored]
    private Anchors _anchors { set => Anchor(value); }

    [Authored]
    private Vector2 _position { set => AnchoredPosition = value; }

    /// <summary>Without anchors, a sized box sits in the middle of its parent.</summary>
    [Authored]
    private Vector2 _size
    {
        set
        {
            if (!_hasAnchors && (_anchorMin, _anchorMax) == (Vector2.Zero, Vector2.One))
            {
                AnchorMin = AnchorMax = new(0.5f);
            }

            SizeDelta = value;
        }
    }

    [Authored]
    private float _width { set => SizeDelta = _sizeDelta with { X = value }; }

    [Authored]
    private float _height { set => SizeDelta = _sizeDelta with { Y = value }; }

    /// <summary>The distance from the anchors inwards: from both sides of a stretched axis, else from the side that the pivot is on.</summary>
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
}
