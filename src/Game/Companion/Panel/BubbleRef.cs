namespace Game.Companion.Panel;

/// <summary>A row of the message list: its child "Bubble", and in that the label "Text".</summary>
internal readonly record struct BubbleRef(LayoutHint Row, UiRect Bubble, RichLabel Label, bool User)
{
    private const float V2MaxBubble = 780f;
    private const float LeastWidth = 150f;
    private const float LeastHeight = 96f;
    private const float LeastCompanionRow = 100f;
    private const float LeastSideRoom = 68f;
    private const float VerticalRoom = 52f;

    public static BubbleRef Of(SceneObject row, bool user) =>
        row.Placement.Find("Bubble") is { } bubble && bubble.Find("Text") is { } text
            ? new(row.Require<LayoutHint>(), bubble.Owner.Require<UiRect>(), text.Owner.Require<RichLabel>(), user)
            : throw new InvalidOperationException($"\"{row.Path}\" has no Bubble/Text.");

    /// <summary>To its text. One that can't be measured yet, because its font has not come, gets the full width.</summary>
    public void SizeBubble()
    {
        if (Label == null)
        {
            return;
        }

        var inset = Label.Rect.SizeDelta.X;
        var text = Label.PreferredSize(V2MaxBubble + inset);
        var isUnsure = Label.Font?.HasAll(Label.Text) == false || (Label.Text.Length >= 4 && text.X < 24f);
        var width = isUnsure ? V2MaxBubble : Math.Clamp(Math.Max(LeastSideRoom, 8f - inset) + text.X, LeastWidth, V2MaxBubble);
        var height = Math.Max(text.Y + VerticalRoom, LeastHeight);
        Bubble.SizeDelta = new(width, height);
        Row.PreferredHeight = User ? height : Math.Max(height, LeastCompanionRow);
    }

    public void Grow(float from, float seconds)
    {
        Bubble.Placement.LocalScale = new Vector3(from);
        Bubble.Placement.TweenScale(1f, seconds).Ease(Ease.OutBack).Clock(ClockKind.Real).LiveWith(Bubble);
    }
}
