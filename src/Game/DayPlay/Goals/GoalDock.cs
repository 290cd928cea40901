namespace Game.DayPlay.Goals;

/// <summary>Moves the goal panel out of the way of the home screen's big day label.</summary>
[Needs(typeof(UiRect))]
public sealed class GoalDock : Component
{
    private const float Seconds = 0.3f;

    /// <summary>At home the panel hangs here, by its top left corner.</summary>
    public required UiRect homeSpot;

    public required UiRect panel;

    /// <summary>0 in a day and on the card, 1 at home.</summary>
    private float _atHome;

    protected override void OnLateFrame()
    {
        var isAtHome = ScriptRegistry.Instance is { homeScreenManager.homeScreenOpen: true, dayCompleteHandler.isShowDayCompleteUI: false };
        _atHome = Maths.MoveTowards(_atHome, isAtHome ? 1f : 0f, GameClock.RealDelta / Seconds);
        var rect = Owner.Require<UiRect>();
        var (spot, own) = (homeSpot.BoundsIn(rect), panel.BoundsIn(rect));
        var toHome = rect.AnchoredPosition + new Vector2(spot.X - own.X, spot.Y + spot.Size.Y - (own.Y + own.Size.Y));
        rect.AnchoredPosition = _atHome == 0f ? Vector2.Zero : toHome * float.Sin(_atHome * MathF.PI / 2f);
    }
}
