namespace Game.DayPlay.Chat;

/// <summary>Raises the chat's surface over the 3D view while the newest line and what stands under it would not fit otherwise.</summary>
public sealed class ChatHeadroom : UiComponent
{
    private const float EaseRate = 12f;

    public required UiRect bubbles;

    /// <summary>Under the bubbles: the room for the menu or the continue button.</summary>
    public required UiRect tail;

    /// <summary>Kept free above the newest line, where the list fades.</summary>
    public float topMargin;

    /// <summary>The most that the surface grows, as a share of its height.</summary>
    public float limit = 0.5f;

    private float _raised;

    protected override void OnLateFrame()
    {
        var lines = bubbles.Placement.Children;
        var newest = lines.Count > 0 && lines[^1].Owner.Get<UiRect>() is { } line ? line.Size.Y : 0f;
        var plain = Rect.Size.Y - _raised;
        var wanted = Math.Clamp(topMargin + newest + tail.Size.Y - plain, 0f, MathF.Max(0f, plain * limit));
        var raised = MathF.Abs(wanted - _raised) < 0.5f
            ? wanted
            : float.Lerp(_raised, wanted, 1f - MathF.Exp(-EaseRate * GameClock.RealDelta));
        if (MathF.Abs(raised - _raised) > 0.01f)
        {
            Rect.OffsetMax += new Vector2(0f, raised - _raised);
            _raised = raised;
        }
    }
}
