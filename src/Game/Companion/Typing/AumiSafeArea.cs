namespace Game.Companion.Typing;

/// <summary>Fits its rectangle to the part of the screen that no notch or home bar covers.</summary>
public sealed class AumiSafeArea : UiComponent
{
    private Rect _applied;

    protected override void OnWake() => Apply();

    protected override void OnFrame()
    {
        if (Screen.SafeArea != _applied)
        {
            Apply();
        }
    }

    private void Apply()
    {
        _applied = Screen.SafeArea;
        Rect.AnchorMin = _applied.Min / Screen.Size;
        Rect.AnchorMax = _applied.Max / Screen.Size;
        Rect.SetOffsets(Vector2.Zero, Vector2.Zero);
    }
}
