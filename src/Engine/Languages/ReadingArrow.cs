using Engine.Ui;

namespace Engine.Languages;

/// <summary>
/// For a sign that points on, to what follows. In a right-to-left language it points to the left; one that hangs on its parent's right
/// side then hangs on the left.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class ReadingArrow : Component
{
    private static readonly Quaternion HalfTurn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI);

    private bool _isTurned;

    protected internal override void OnEnabled()
    {
        Locales.SelectedChanged += Follow;
        Follow(Locales.Selected);
    }

    protected internal override void OnDisabled() => Locales.SelectedChanged -= Follow;

    private void Follow(Locale locale)
    {
        if (_isTurned == Locales.Shown.IsRightToLeft)
        {
            return;
        }

        _isTurned = !_isTurned;
        var rect = Owner.Require<UiRect>();
        (rect.AnchorMin, rect.AnchorMax) =
            (rect.AnchorMin with { X = 1f - rect.AnchorMax.X }, rect.AnchorMax with { X = 1f - rect.AnchorMin.X });
        rect.AnchoredPosition *= new Vector2(-1f, 1f);
        Placement.LocalRotation = _isTurned ? HalfTurn : Quaternion.Identity;
    }
}
