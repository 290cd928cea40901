namespace Engine.Ui.Arranging;

/// <summary>
/// For a rectangle that fills its anchors and whose content can't scroll. Where they leave it less than <see cref="Units"/>, it is laid out
/// that high all the same and drawn smaller, so that it covers just the same place.
/// </summary>
public sealed class LeastHeight : UiComponent
{
    public float Units { get; set; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        Fit();
    }

    protected internal override void OnSizeChanged()
    {
        base.OnSizeChanged();
        Fit();
    }

    private void Fit()
    {
        var room = (Rect.AnchorMax - Rect.AnchorMin) * (Rect.Parent?.Size ?? Vector2.Zero);
        var scale = room.Y > 0f && room.Y < Units ? room.Y / Units : 1f;
        Placement.LocalScale = new Vector3(scale, scale, 1f);
        Rect.SizeDelta = (room / scale) - room;
    }
}
