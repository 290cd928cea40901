using Engine.Hosting;

namespace Engine.Ui.Arranging;

/// <summary>Moves a rectangle that hangs from the top of the picture down by as much as the safe area has lost there.</summary>
public sealed class BelowNotch : UiComponent
{
    private float _drop;

    protected internal override void OnEnabled()
    {
        Screen.Changed += Follow;
        Follow();
    }

    protected internal override void OnDisabled() => Screen.Changed -= Follow;

    // By the difference, so that the place stays the document's or an animation's.
    private void Follow()
    {
        var drop = (Screen.Height - Screen.SafeArea.Max.Y) / (Rect.RootCanvas.Alive()?.ScaleFactor ?? 1f);
        Rect.AnchoredPosition += new Vector2(0f, _drop - drop);
        _drop = drop;
    }
}
