using Game.Shell;

namespace Game.DayPlay.Goals;

/// <summary>
/// Moves the goal panel from its place under the day bar to where the chat, the card and the home screen have room for it.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class GoalDock : Component
{
    /// <summary>The time in which it covers about two thirds of the way.</summary>
    private const float LagSeconds = 0.08f;

    public required UiRect panel;
    public required MilestoneUIAnimator animator;

    /// <summary>At home the panel hangs below this, flush with its left edge.</summary>
    public required UiRect homeSpot;

    /// <summary>In a day the panel stands on this, on the chat's upper edge: over the 3D view it would cover faces and props.</summary>
    public required UiRect chatSpot;

    /// <summary>The card has no day bar.</summary>
    public float cardLift;

    /// <summary>A goal that is paid takes its bow this much lower while the chat is up, below the faces of those who talk.</summary>
    public float bowDrop;

    protected override void OnLateFrame()
    {
        var rect = Owner.Require<UiRect>();
        var goal = ScriptRegistry.Instance switch
        {
            { dayCompleteHandler.isShowDayCompleteUI: true } => new Vector2(0f, cardLift),
            { homeScreenManager.homeScreenOpen: true } => rect.AnchoredPosition + WayHome(rect),
            _ when !chatSpot.Owner.ActiveInTree => Vector2.Zero,
            _ when animator.IsTakingItsBow => new Vector2(0f, -bowDrop),
            _ => WayToChat(rect),
        };
        if (Vector2.Distance(rect.AnchoredPosition, goal) > 0.1f)
        {
            rect.AnchoredPosition = Vector2.Lerp(goal, rect.AnchoredPosition, MathF.Exp(-GameClock.RealDelta / LagSeconds));
        }
    }

    // From where the panel rests, not from where it is, so that its entrance and its bow are not undone.
    private Vector2 WayToChat(UiRect rect)
    {
        var spot = chatSpot.BoundsIn(rect);
        var whole = rect.BoundsIn(rect);
        var corner = whole.Centre + animator.TopStart - (panel.Size / 2f);
        return rect.AnchoredPosition + new Vector2(spot.X, spot.Y) - corner;
    }

    private Vector2 WayHome(UiRect rect)
    {
        var spot = homeSpot.BoundsIn(rect);
        var own = panel.BoundsIn(rect);
        return new Vector2(spot.X - own.X, spot.Y - (own.Y + own.Size.Y));
    }
}
