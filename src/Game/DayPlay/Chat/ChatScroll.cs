using System.Collections;

namespace Game.DayPlay.Chat;

/// <summary>
/// Stands on the chat's scrolled content, which hangs on the bottom of its view. While it glides, whatever is added or taken away
/// leaves the older lines where they are, so the only motion is the glide. A drag or the wheel takes over at any time.
/// </summary>
public sealed class ChatScroll : UiComponent
{
    private const float GlideSeconds = 0.3f;

    public required ScrollView view;

    private Routine? _scrollToBottomRoutine;
    private float _height;

    /// <summary>How far the end of the chat lies below the view; less than 0 when it has been lifted above the view's edge.</summary>
    public float DistanceToBottom
    {
        get => -Rect.AnchoredPosition.Y;
        private set => Rect.AnchoredPosition = Rect.AnchoredPosition with { Y = -value };
    }

    /// <summary>In game time. Call it in the frame that changes the content.</summary>
    public void ScrollToBottom()
    {
        StopRoutine(_scrollToBottomRoutine);
        view.IsSteered = true;
        _scrollToBottomRoutine = StartRoutine(Glide());
    }

    public void JumpToBottom()
    {
        StopRoutine(_scrollToBottomRoutine);
        view.IsSteered = false;
        view.StopMovement();
        DistanceToBottom = 0f;
    }

    protected override void OnSizeChanged()
    {
        var grown = Rect.Size.Y - _height;
        _height = Rect.Size.Y;
        if (view.IsSteered)
        {
            DistanceToBottom += grown;
        }
    }

    protected override void OnDisabled() => JumpToBottom();

    private IEnumerator Glide()
    {
        var left = GlideSeconds;
        yield return null;
        while (view.IsSteered && left > GameClock.Delta)
        {
            DistanceToBottom *= 1f - (GameClock.Delta / left);
            left -= GameClock.Delta;
            yield return null;
        }

        if (view.IsSteered)
        {
            JumpToBottom();
        }
    }
}
