namespace Game.Companion.Typing;

/// <summary>The list's lower edge follows the lifted input row. Its upper edge rises rather than let it get too low.</summary>
public sealed class AumiScrollAboveKeyboard : UiComponent
{
    public UiRect? inputRow;

    /// <summary>The list also makes room for a field that has grown, or the chips would hide her last answer.</summary>
    public AumiInputAutoGrow? growth;

    public float minVisibleHeight = 320f;

    private (Vector2 Min, Vector2 Max, float RowY)? _rest;
    private float _applied;

    protected override void OnLateFrame()
    {
        if (inputRow == null)
        {
            return;
        }

        _rest ??= (Rect.OffsetMin, Rect.OffsetMax, inputRow.AnchoredPosition.Y);
        var lift = Math.Max(0f, inputRow.AnchoredPosition.Y - _rest.Value.RowY) + (growth.Alive()?.Extra ?? 0f);
        if (MathF.Abs(lift - _applied) < 0.5f)
        {
            return;
        }

        Apply(lift);
        if (lift > 0f)
        {
            Owner.Get<ScrollView>()?.VerticalPosition = 0f;
        }
    }

    protected override void OnDisabled() => Apply(0f);

    private void Apply(float lift)
    {
        if (_rest is not var (min, max, _))
        {
            return;
        }

        _applied = lift;
        var span = (Rect.Parent.Alive()?.Size.Y ?? 0f) * (Rect.AnchorMax.Y - Rect.AnchorMin.Y);
        var visible = max.Y + span - (min.Y + lift);
        var rise = lift > 0f ? Math.Max(0f, minVisibleHeight - visible) : 0f;
        Rect.SetOffsets(min + new Vector2(0f, lift), max + new Vector2(0f, rise));
    }
}
