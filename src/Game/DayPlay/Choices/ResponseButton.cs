namespace Game.DayPlay.Choices;

public sealed class ResponseButton : Component
{
    public void Reset() { }
}
