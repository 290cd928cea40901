namespace Game.Companion.Typing;

/// <summary>Lets a field grow upwards with its text while it is edited. The bar behind it and the chips above it go along.</summary>
[Needs(typeof(TextInput))]
public sealed class AumiInputAutoGrow : UiComponent
{
    public UiRect? chips;
    public UiRect? inputBar;
    public int maxLines = 4;

    /// <summary>How much it has grown.</summary>
    public float Extra { get; private set; }

    public float ExtraHeight()
    {
        if (Owner.Require<TextInput>() is not { Text.Length: > 0, Label: { Rect.Size: { X: > 1f } room } label })
        {
            return 0f;
        }

        var height = label.PreferredSize(room.X).Y;
        var line = height / Math.Max(1, label.LineCount);
        return Math.Clamp(height - (room.Y - Extra) + (0.25f * line), 0f, line * Math.Max(0, maxLines - 1));
    }

    protected override void OnLateFrame()
    {
        var extra = Owner.Require<TextInput>().IsEditing ? ExtraHeight() : 0f;
        if (MathF.Abs(extra - Extra) >= 0.5f)
        {
            Apply(extra);
        }
    }

    protected override void OnDisabled() => Apply(0f);

    private void Apply(float extra)
    {
        var change = new Vector2(0f, extra - Extra);
        Extra = extra;
        Rect.OffsetMax += change;
        chips.Alive()?.AnchoredPosition += change;
        inputBar.Alive()?.OffsetMax += change;
    }
}
