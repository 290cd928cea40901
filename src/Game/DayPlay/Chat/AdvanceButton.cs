namespace Game.DayPlay.Chat;

public sealed class AdvanceButton : Component
{
    public void ToggleShowElipsis(bool show) { }
}
