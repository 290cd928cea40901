namespace Game.DayPlay.Chat;

/// <summary>The row with the continue button. It gives way to the choice menu, and lets auto-play run only while the chat is up.</summary>
public sealed class ChatFooter : Component
{
    private const float FadeSeconds = 0.15f;

    public required OpacityGroup group;
    public required ChoiceMenu menu;
    public required AutoPlayController autoPlay;

    /// <summary>With any of these hidden, the player is at home or on a ride, which run at their own speed.</summary>
    public required OpacityGroup[] panels;

    protected override void OnFrame()
    {
        group.Opacity = Maths.MoveTowards(group.Opacity, menu.IsOpen ? 0f : 1f, GameClock.RealDelta / FadeSeconds);
        group.BlocksInput = !menu.IsOpen;
        autoPlay.On = !OpacityGroups.AnyIsClear(panels);
    }
}
