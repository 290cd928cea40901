namespace Game.DayPlay.DayEnd;

public sealed class DayCompleteHandler : Component
{
    public int startConversationId;

    public static bool isStartButtonClick { get; set; }

    public Task ShowDayCompleteUI() => Task.CompletedTask;

    public void PlayWakeUp() { }

    public void CheckStartWalkingSimulator() { }

    public static event Action? OnDayComplete { add { } remove { } }
}
