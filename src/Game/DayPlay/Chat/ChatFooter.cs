using Game.DayPlay.AutoPlay;

namespace Game.DayPlay.Chat;

/// <summary>The row with the continue button. It gives way to the choice menu, and lets auto-play run only while the chat is up.</summary>
public sealed class ChatFooter : Component
{
    private const float LeaveSeconds = 0.12f;

    /// <summary>It takes no tap until it is back, or a double click on the lowest answer would also continue.</summary>
    private const float ReturnSeconds = 0.35f;

    public required OpacityGroup group;
    public required ChoiceMenu menu;
    public required AutoPlayController autoPlay;

    /// <summary>With any of these hidden, the player is at home or on a ride, which run at their own speed.</summary>
    public required OpacityGroup[] panels;

    protected override void OnFrame()
    {
        group.Opacity += GameClock.RealDelta / (menu.IsOpen ? -LeaveSeconds : ReturnSeconds);
        group.Interactable = group.Opacity == 1f;
        group.BlocksInput = !menu.IsOpen;
        autoPlay.On = !OpacityGroups.AnyIsClear(panels);
    }
}
