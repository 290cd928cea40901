namespace Game.DayPlay.DayEnd;

public sealed class DayCompleteHandler : Component
{
}
